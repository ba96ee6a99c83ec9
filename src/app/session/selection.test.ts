/*
 * Runs the app against simulated boxes and people, and checks which box stays selected, which
 * scene or alert is shown and what becomes of the backup while access is pending, refused or taken
 * back. A test changes the world through the controls, lets the app find out by a new list, a
 * restart or a refused call, and then moves time on before it looks. That order matters, because
 * the sagas under test wait on timers and a change in the world does not by itself alter the
 * store.
 */
import { screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { settingsActions } from '@/store/actions/app/settings';
import { media } from '@/store/actions/content/timeline';
import { getAutoBackupSettings, getCurrentDeviceID, getMediaFiles, getToken } from '@/store/selectors';
import { owner, partner } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';
import { ada, startSetUp } from '../testing/starts/startSetUp';

const FAMILY = 'crh-box-0001';
/**
 * Takes the last heading in document order, and gives undefined instead of throwing when there is
 * none.
 */
const title = () => screen.queryAllByRole('heading').at(-1)?.textContent;
const readBoxes = async (app: TestApp) => {
  await app.dispatch(settingsActions.onRefreshRequested());
  // Long enough for the answer and for the 1000 ms that `leaveLostDevice` waits before it signs
  // somebody out.
  await app.advance(3000);
};

/** A box of Jonas's in another house, which Mira may use or has asked to use. */
async function addCabin({ controls }: Pick<TestApp, 'controls'>, status: 'APPROVED' | 'PENDING_APPROVAL') {
  // One photo, where other tests give the family box two, so the number of media files tells which
  // box has been loaded.
  const { id } = await controls.addBox({ owner: partner.email, name: 'Cabin', photos: 1 });
  await controls.setMember({ box: id, person: owner.email, status });
  return id;
}

describe('somebody whose own box is off, and who waits for another', () => {
  test.each(['crh', 'ulo', 'pvo'] as const)(
    'is told so on %s, and gets their photos once it is back',
    async (edition) => {
      const box = `${edition}-box-0001`;
      const app = await startApp({
        edition,
        screens: true,
        photos: 2,
        async before(world) {
          await addCabin(world.box, 'PENDING_APPROVAL');
          await world.box.controls.unplug({ box });
        },
      });
      await app.press('Photos', 'tab');
      // Being offline does not cost a box its selection: the app must not go over to the cabin,
      // which has not let Mira in yet.
      expect([app.select(getCurrentDeviceID), title()]).toEqual([box, expect.stringMatching(/offline/)]);

      await app.controls.plug({ box });
      await app.advance(12_000);
      expect(app.select(getMediaFiles)).toHaveLength(2);
    },
  );

  test.each(['crh', 'ulo', 'pvo'] as const)('is not asked about analytics by a start on %s', async (edition) => {
    const app = await startApp({ edition });
    await addCabin(app, 'PENDING_APPROVAL');
    await app.controls.unplug({ box: `${edition}-box-0001` });
    await readBoxes(app);
    await app.restart();
    // The question would show as `productImprovement`, so ending on `activity` proves that it was
    // not asked.
    expect(app.nav.getCurrentScene()).toBe('activity');
  });

  test('is led from the one to the other, where an earlier start had chosen the wrong one', async () => {
    const app = await startApp({ photos: 2 });
    const cabin = await addCabin(app, 'PENDING_APPROVAL');
    // Forces a selection that still awaits approval. On the next list `checkSelection` moves to
    // the family box, and as the cabin is still listed, nothing is treated as lost.
    await app.dispatch(settingsActions.switchDevice({ deviceId: cabin }));
    await app.restart();
    await app.advance(5000);
    expect([app.select(getCurrentDeviceID), app.select(getMediaFiles)?.length]).toEqual([FAMILY, 2]);
  });
});

test('whoever waits for a box and sets up their own first begins with that', async () => {
  const { app, send, scene } = await startSetUp({
    isFirstRun: true,
    before: (world) => world.box.controls.askToJoin({ person: ada.email }),
  });
  expect(scene()).toBe('attachmentStatus');
  const own = await app.controls.addNewBox();
  await send(own.securityCode);
  await app.advance(2000);
  // Until this answer the question holds the person back. After it `destinationOfWaiting` finds
  // their own box approved among the two, and with the first run still to do the result is
  // `firstRun`, hence `ftue`.
  await app.press('Don’t share');
  await app.advance(2000);
  expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['ftue', own.id]);
});

test('whoever is refused is told that, and not that they have lost access, also on the question about analytics and after a restart', async () => {
  const { app, send } = await startSetUp();
  await send(app.box.world.box.securityCode);
  await app.restart();
  await app.advance(3000);
  await app.controls.setMember({ person: ada.email, status: 'DENIED' });
  await readBoxes(app);
  // `destinationOf` counts this scene as waiting only once the question is answered, so the
  // refusal leads nowhere yet.
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['productImprovement', undefined]);
  await app.press('Don’t share');
  await app.advance(2000);
  expect(title()).toBe('Request denied');

  // The `denied` case has cleared the onboarding state, so the refusal is not told again and the
  // start leads to the set-up.
  await app.restart();
  await app.advance(5000);
  expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['soreloOnBoarding', undefined]);
});

test('whoever has asked for two boxes and is refused by one still waits for the other when they open the app again', async () => {
  const { app, scene } = await startSetUp({
    async before({ box: { controls } }) {
      const { id } = await controls.addBox({ owner: partner.email, name: 'Cabin', photos: 1 });
      for (const box of [FAMILY, id]) await controls.askToJoin({ box, person: ada.email });
    },
  });
  await app.controls.setMember({ person: ada.email, status: 'DENIED' });
  await readBoxes(app);
  await app.restart();
  await app.advance(5000);
  // Where the refused box was the selected one, `leaveLostDevice` returns early: it had never let
  // the person in, and another is still listed.
  expect([scene(), app.phone.alert.shown]).toEqual(['productImprovement', undefined]);
});

describe('a box that takes its access back', () => {
  const GONE = 'You no longer have access to Cirrova Tamsel';
  const BACKUP_ENDED = 'Your photos were backed up there, so auto backup is now off.';

  /** Jonas uses Mira's box and, unless it is his only one, another of his own. */
  async function startAsGuest({ hasOther = true, ...setting }: Setting & { readonly hasOther?: boolean } = {}) {
    let other = '';
    const app = await startApp({
      ...setting,
      person: partner,
      async before({ box }) {
        await box.controls.setPhone({
          changes: { permissions: { photo: 'authorized', media_location: 'authorized' } },
        });
        if (hasOther) other = (await box.controls.addBox({ owner: partner.email, name: 'Cabin', photos: 1 })).id;
      },
    });
    // Selects the family box explicitly, so that losing it later concerns the selected box even
    // when there is a cabin.
    await app.dispatch(settingsActions.switchDevice({ deviceId: FAMILY }));
    await app.advance(10_000);
    return {
      app,
      other,
      // Sets the target before switching the backup on. `endBackupTo` reports an ended backup only
      // if both hold, which decides the alert's message.
      backUpTo: (deviceId: string) =>
        app.dispatch(
          app.actions.backupActions.onSetBackupToDevice({ deviceId }),
          app.actions.backupActions.onAutoBackupSet(true),
        ),
      async loseFamily() {
        await app.controls.setMember({ person: partner.email, status: 'NONE' });
        await readBoxes(app);
      },
    };
  }

  test('leaves the person with their other box, and says what has gone', async () => {
    const { app, other, loseFamily } = await startAsGuest();
    await loseFamily();
    await app.advance(4000);
    expect([app.select(getCurrentDeviceID), app.select(getMediaFiles)?.length]).toEqual([other, 1]);
    // The message is empty because no backup went to the lost box. The alert appears all the same,
    // as the person had been approved there.
    expect(app.phone.alert.shown).toMatchObject({ title: GONE, message: '' });
  });

  test('signs out whoever has no other one at the first refused call, and says why', async () => {
    const { app, backUpTo } = await startAsGuest({ hasOther: false });
    await app.advance(150_000); // the search for the best address is over
    await backUpTo(FAMILY);
    await app.controls.setMember({ person: partner.email, status: 'NONE' });
    // No list is requested by the test here, so the refusal of this call has to bring the loss to
    // light.
    await app.dispatch(media.onRefreshMedia());
    await app.advance(3000);
    expect([app.select(getToken), app.nav.getCurrentScene()]).toEqual([undefined, 'landing']);
    expect(app.phone.alert.shown).toMatchObject({ title: GONE, message: BACKUP_ENDED });
  });

  test('says so at the next start if the app has ended just as the list came', async () => {
    const { app } = await startAsGuest({ hasOther: false });
    await app.controls.setMember({ person: partner.email, status: 'NONE' });
    await app.dispatch(settingsActions.onRefreshRequested());
    // Shorter than the 1000 ms before the sign-out, so the restart falls into that wait. The token
    // checked next proves that the sign-out had not happened yet.
    await app.advance(500);
    expect(app.select(getToken)).toBeTruthy();
    await app.restart({ atOnce: true });
    await app.advance(3000);
    expect([app.select(getToken), app.phone.alert.shown]).toEqual([
      undefined,
      expect.objectContaining({ title: GONE }),
    ]);
  });

  test.each([true, false])('tells of it once, also on an iPhone, with another box: %s', async (hasOther) => {
    const { app, loseFamily, backUpTo } = await startAsGuest({ hasOther, os: 'ios' });
    await backUpTo(FAMILY);
    await loseFamily();
    await app.advance(4000);
    expect(app.phone.alert.shown).toMatchObject({ title: GONE, message: BACKUP_ENDED });
    await app.settle(() => app.phone.alert.press('OK'));
    // Leaves time for a second alert, since both the check of the selection and that of the backup
    // could report the same box.
    await app.advance(1000);
    expect(app.phone.alert.shown).toBeUndefined();
  });

  test('ends the backup to it while another is selected, also when that comes to light at a sign-in', async () => {
    const { app, other, loseFamily, backUpTo } = await startAsGuest();
    await app.dispatch(settingsActions.switchDevice({ deviceId: other }));
    await backUpTo(FAMILY);
    await app.dispatch(app.actions.session.onLogout());
    await loseFamily();
    await app.signIn(partner);
    // The backup check does nothing while the backup setting is still null after a sign-in, so its
    // status has to arrive first.
    await app.advance(20_000);
    // The selected box is still listed, so only the check of the backup can notice the loss. It
    // alerts just because photos were going there.
    expect([app.select(getCurrentDeviceID), app.select(getAutoBackupSettings)]).toEqual([other, false]);
    expect(app.phone.alert.shown).toMatchObject({ message: BACKUP_ENDED });

    // From now on the photos go to the box that is left.
    const { switchBackupOn } = await import('@/components/prompts/switchBackupOn');
    await app.settle(() => void switchBackupOn({ chooseShare() {}, chooseFolders() {} }));
    expect(app.state.settings).toMatchObject({ cameraAutoBackup: true, cameraAutoBackupTo: { deviceId: other } });
  });
});
