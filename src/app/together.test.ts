// Two people, each with an app of their own, on a box that takes five seconds for an answer and refuses one call in ten.
import { expect, onTestFinished, test, vi } from 'vitest';
import { answeredPrompts, HINTED } from '@/app/testing/introduced';
import { launch } from '@/app/testing/launch';
import { createPhone } from '@/app/testing/phone/phone';
import { startApp } from '@/app/testing/startApp';
import type { BuildConfig } from '@/config/build';
import { EULA_VERSION } from '@/config/legal';
import { loadAs } from '@/config/loadAs';
import type { ActionRecord } from '@/store/actions/action';
import { owner, partner } from '../../simulator/family';

const ANSWER = 5000;
/** Until a change is made, refused or found out about. */
const OUTCOME = 45_000;
/**
 * Tested against the start of a message, and with the curly apostrophe, so “Couldn’t” written with
 * a straight one would not count as a refusal.
 */
const REFUSED = /^(Couldn’t|Something went wrong)/;

/**
 * The owner's app comes first and brings the box. The partner's app is then launched on a second
 * phone against that same box, and both are signed in and have their media loaded before `rough`
 * is handed back still switched off.
 */
async function startTwo() {
  const rough = { isOn: false, calls: 0 };
  const app = await startApp({
    photos: 12,
    before({ box }) {
      // The stub replaces the global `fetch`, so the calls of both apps run through one counter.
      vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
        if (!rough.isOn || !url.includes('/sdk/')) return box.fetch(url, init);
        // Counted before the wait, so the order of asking decides: calls 10, 20 and 30 are
        // refused, whoever made them.
        const isRefused = ++rough.calls % 10 === 0;
        await new Promise((resolve) => setTimeout(resolve, ANSWER));
        // A refused call never reaches the box, so nothing has changed there when the 403 arrives.
        return isRefused ? new Response('{}', { status: 403 }) : box.fetch(url, init);
      });
    },
  });
  const phone = createPhone(app.box.phone, (page) => app.box.passSignIn(page, partner.email), false);
  // Stored before the launch, so that the second app starts with the agreement and the hints
  // already in place.
  phone.storage.set('EULAAgreed', EULA_VERSION);
  phone.storage.set(HINTED, JSON.stringify([partner.id]));
  const build = app.box.build as Partial<BuildConfig>;
  const run = await loadAs({ build }, () =>
    launch({ screens: false, state: { engagements: answeredPrompts }, tell: () => {} }),
  );
  onTestFinished(() => run.end());
  await app.advance(1800);

  // All the actions go out within one settle, in the order given.
  const dispatch = (...told: ActionRecord[]) => app.settle(() => told.map((each) => run.store.dispatch(each as never)));
  const { actions } = run;
  await dispatch(actions.privacyStatement.onPrivacyStatementSave(partner.id));
  await dispatch(actions.onBoarding.onFtueFinished(partner.id));
  await dispatch(actions.session.onLoginPressed());
  for (let photo = 0; photo < 6; photo++)
    await app.controls.addItem({ kind: 'photo', person: partner.id, name: `Jonas ${photo}.jpg` });
  await app.advance(3000);

  const people = [
    {
      person: owner,
      other: partner,
      actions: app.actions,
      nav: app.nav,
      dispatch: app.dispatch,
      // A function, so that each read gets the state of that moment and not that of the start.
      state: () => app.state,
    },
    { person: partner, other: owner, actions, nav: run.nav, dispatch, state: () => run.store.getState() },
  ];
  for (const { dispatch: send, actions: own } of people)
    await send(own.media.onRefreshMedia(), own.media.onMediaRefreshAlbums());
  await app.advance(3000);
  return { app, people, rough };
}

test('two people who make, fill, rename, share and remove albums see what the box holds, and each refusal is told', async () => {
  const { app, people, rough } = await startTwo();
  const { groups } = app.box.world.box.content;
  // Read from the box itself and afresh at each call, so it is the measure for what the apps show.
  const albumsOf = (id: string) => [...groups.values()].filter((group) => !group.isPost && group.ownerId === id);
  // Only now, so that the set-up is neither slowed nor refused, and the count begins at zero.
  rough.isOn = true;

  const silent: string[] = [];
  for (let round = 0; round < 3; round++) {
    for (const { person, other, actions, nav, dispatch, state } of people) {
      const { albums, albumShare, interactions } = actions;
      const photos = state().media.files?.map(({ id }) => id) ?? [];
      const name = `${person.email} ${round}`;
      // Matches by the beginning, because the rename turns “… 0” into “… 0!”.
      const made = () => albumsOf(person.id).find((album) => album.name.startsWith(name));

      /** Either the box has the change, or the person is told that it has not. */
      async function change(what: string, isDone: () => unknown, ...told: ActionRecord[]) {
        const isRefusal = () => state().ui.notifications.some(({ message }) => REFUSED.test(message ?? ''));
        // Notices of earlier changes are cleared first, or an old refusal would excuse a silent
        // failure of this change.
        for (const { key } of state().ui.notifications) await dispatch(actions.ui.onNotificationComplete(key));
        await dispatch(...(told as never[]));
        await app.advance(OUTCOME);
        if (!isDone() && !isRefusal()) silent.push(`${name}: ${what}`);
      }

      await dispatch(albums.onSaveSelectedFiles(photos.slice(0, 3)), albums.onCreatingAlbumMode(true));
      await app.settle(() => nav.navToScene('albumPage'));
      await change('make', made, albums.onCreateAlbum(name, photos[0], photos.slice(0, 3), 'Albums'));
      const album = made();
      // When the making was refused, there is no album for the later steps to work on.
      if (!album) continue;

      const { id } = album;
      const has = (at: number) => [...album.files.keys()].some((file) => file.id === photos[at]);
      // The album began with photos 0 to 2. This adds 3 and 4, and the last of them stands for
      // both.
      await change('fill', () => has(4), albums.onAddFilesToAlbum(photos.slice(3, 5), id));
      await change('take out', () => !has(1), albums.onDeleteFilesFromAlbum([photos[1] ?? '']));
      await change('rename', () => album.name !== name, albums.onMediaEditAlbum({ name: `${name}!` }));
      await dispatch(albumShare.onAlbumShareInit(id));
      await app.advance(OUTCOME);
      const isShared = () => app.box.world.box.content.rights.on(id).some(({ entity }) => entity.id === other.id);
      await change('share', isShared, albumShare.onAlbumShareAddEmails(other.email));
      const item = { fileGroupID: id, sceneName: 'albumPage' as const };
      await dispatch(interactions.onInteractionsViewVisibility(true, item));
      const comment = interactions.onCreateComment({ fileGroupID: id, newComment: 'Hello' } as never);
      await change('comment', () => album.comments.length === 1, comment);
      await dispatch(interactions.onInteractionsViewVisibility(false, item));
      // Only the middle round removes its album, so those of rounds 0 and 2 remain for the
      // comparison at the end.
      if (round === 1) await change('remove', () => !groups.has(id), albums.onDeleteAlbum());
    }
  }
  expect(silent).toEqual([]);

  // Calls are answered at once again, and the apps get two minutes to catch up with the box.
  rough.isOn = false;
  await app.advance(120_000);
  for (const { person, state } of people) {
    const onBox = albumsOf(person.id).map(({ id, name, files }) => [id, name, files.size]);
    const shown = state().albums.albums?.map(({ id, name, count }) => [id, name, count]);
    // Both lists are sorted, as their order may differ. The box's side holds only the person's own
    // albums, so one shared by the other would fail here if it appeared in this list.
    expect(shown?.sort()).toEqual(onBox.sort());
  }
}, 120_000);
