/*
 * Runs the app on a simulated phone and checks when people are asked whether they love it, where
 * their answers lead, and when a review in the online shop is offered. A test calls start, shifts
 * the two stored dates with agoBy, dispatches a good moment, and lets timesAsked wait, count and
 * decline. The dates must be set before the moment, because whether the question is due is decided
 * before the wait and not after it. The review tests restart the app instead, since there the
 * number of the launch decides.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { LAUNCH, startCounting } from '@/app/testing/starts/startCounting';
import { partner } from '../../../simulator/family';

const DAY = 86_400_000;

// The spy on window.open would otherwise outlive its test, and opened() could return addresses
// from an earlier one.
afterEach(() => void vi.restoreAllMocks());

async function start({ before, ...setting }: Setting = {}) {
  const started = await startCounting({
    ...setting,
    // The hook of a test is taken out of its setting and run after the permission is set, so a
    // test can still override that permission.
    async before(world) {
      // Otherwise the offer to back up the phone would be the first alert.
      await world.box.controls.setPermission({ name: 'photo', status: 'authorized' });
      await before?.(world);
    },
  });
  const { app } = started;
  // Nothing really opens; the calls are only recorded, in order, for opened().
  const opened = vi.spyOn(window, 'open').mockReturnValue(null);
  // Read from the state at each call, so it follows the photos the app has by then. It gives at
  // most one id, and an empty list before any files are there.
  const photoIds = () => app.state.media.files?.slice(0, 1).map(({ id }) => id) ?? [];
  return {
    ...started,
    opened: () => opened.mock.calls.map(([url]) => url),
    photoIds,
    makeAlbum: () => app.dispatch(app.actions.albums.onCreateAlbum('Lake', photoIds()[0], photoIds(), 'Photos')),
    backUp: (hadItems = true) =>
      app.dispatch(app.actions.autoBackupNotification.onAutoBackupCompleteReceived(hadItems)),
  };
}

/** Makes as if the first launch, and perhaps the last question, were so long ago. */
function agoBy(app: TestApp, firstLaunch: number | string, lastShown?: number | string) {
  // A number is an age in milliseconds and becomes a timestamp, while a string is stored as it is,
  // which lets a test plant a broken value.
  const stored = (ago: number | string) => (typeof ago === 'string' ? ago : String(Date.now() - ago));
  app.phone.storage.set('FIRST_LAUNCH_DATE', stored(firstLaunch));
  if (lastShown === undefined) app.phone.storage.delete('PROMPT_SHOWN');
  else app.phone.storage.set('PROMPT_SHOWN', stored(lastShown));
}

/** Waits for the question, declines everything, and tells how often it was asked. */
async function timesAsked(app: TestApp) {
  // One second more than the five that the question waits, so a question that is due is on the
  // screen by now.
  await app.advance(6000);
  let times = 0;
  while (app.phone.alert.shown) {
    const { title, buttons } = app.phone.alert.shown;
    if (title.startsWith('Do you love')) times++;
    // The first button declines. A no to the question brings the feedback alert, so one question
    // takes two rounds of this loop but is counted once, by its title.
    app.phone.alert.press(buttons[0]?.text ?? '');
  }
  return times;
}

test('the question comes a week after the first launch, five seconds after an album, and leads to the store', async () => {
  const { app, makeAlbum, opened } = await start();
  const firstLaunch = app.phone.storage.get('FIRST_LAUNCH_DATE');
  await makeAlbum();
  expect(await timesAsked(app)).toBe(0);

  // Exactly seven days after the stored launch, the first instant at which the question is due.
  vi.setSystemTime(Number(firstLaunch) + 7 * DAY);
  await app.restart();
  await app.advance(LAUNCH);
  // A later launch must not overwrite the date, or the week would begin anew with each start.
  expect(app.phone.storage.get('FIRST_LAUNCH_DATE')).toBe(firstLaunch);
  await makeAlbum();
  await app.advance(4900);
  expect(app.phone.alert.shown).toBeUndefined();
  // 4900 and 100 make the full 5000 milliseconds, which pins the wait from both sides.
  await app.advance(100);
  expect(app.phone.alert.shown).toMatchObject({ title: 'Do you love Cirrova Tamsel?', cancelable: false });
  // The date is written when the question appears, before any button is pressed, so leaving it
  // unanswered counts too.
  expect(app.phone.storage.get('PROMPT_SHOWN')).toBe(String(Date.now()));

  for (const label of ['Yes', 'Rate Cirrova Tamsel']) await app.settle(() => app.phone.alert.press(label));
  expect(opened()).toEqual([expect.stringMatching(/\/play-store$/)]);
});

// Both limits are tried one millisecond short and exactly met: 7 days since the first launch if
// never asked, 30 days since the last question otherwise. An unreadable last date counts as never
// asked, so the 90 days since the launch decide and the question comes. A last date that can be
// read but is no number blocks it, and so does an unreadable first launch.
test('the two stored times decide whether a good moment brings the question', async () => {
  const { app, backUp } = await start();
  for (const [times, firstLaunch, lastShown] of [
    [0, 7 * DAY - 1],
    [1, 7 * DAY],
    [0, 'unreadable'],
    [0, 90 * DAY, 30 * DAY - 1],
    [1, 90 * DAY, 30 * DAY],
    [1, 90 * DAY, 'unreadable'],
    [0, 90 * DAY, '"no number"'],
  ] as const) {
    // Also clears the date that the round before may have written by asking.
    agoBy(app, firstLaunch, lastShown);
    await backUp();
    expect(await timesAsked(app), `${firstLaunch} ${lastShown}`).toBe(times);
  }
});

// Both moments find the question due, as its date is stored only after the wait. The second one is
// stopped by the counter in question.ts, which the first has raised in the meantime.
test('two good moments within the wait bring one question', async () => {
  const { app, makeAlbum, backUp } = await start();
  agoBy(app, 7 * DAY);
  await makeAlbum();
  await backUp();
  expect(await timesAsked(app)).toBe(1);
});

test('nobody is asked after a sign-out, and the next person can be', async () => {
  const { app, backUp } = await start();
  agoBy(app, 7 * DAY);
  await backUp();
  // Two of the five seconds have passed, so the sign-out falls within the wait and ends it.
  await app.advance(2000);
  await app.dispatch(app.actions.session.onLogout());
  expect(await timesAsked(app)).toBe(0);
  await app.signIn(partner);
  // The dates need no new setting: the cancelled question stored none, and the first launch still
  // lies a week back.
  await backUp();
  expect(await timesAsked(app)).toBe(1);
});

test.each([
  ['crh', 'android', '/#/crhfeedback', 'market://details'],
  ['pvo', 'ios', '/#/cirrovafeedback', 'itms-apps://apps.example.com/us/app/'],
] as const)('%s on %s: a no leads to %s, and a yes without configuration to %s', async (edition, os, page, store) => {
  // Without this file the app knows no store addresses of its own and falls back on the built-in
  // ones.
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: 'force-update.json', status: 404 });
  const { app, backUp, opened } = await start({ edition, os, before });
  for (const answers of [
    [0, 0],
    [0, 1],
    [1, 0],
    [1, 1],
  ]) {
    agoBy(app, 7 * DAY);
    await backUp();
    // timesAsked would decline everything, so the wait is done here and the buttons are pressed by
    // their position, 0 for no and 1 for yes.
    await app.advance(5000);
    const { alert } = app.phone;
    for (const nth of answers) await app.settle(() => alert.press(alert.shown?.buttons[nth]?.text ?? ''));
  }
  // Four rounds open just two addresses: 0 then 1 leads to the feedback page, 1 then 1 to the
  // store. The rounds that end with 0 open nothing.
  expect(opened()).toEqual([expect.stringContaining(page), store]);
});

test('on ulo sharing, inviting and posting are good moments, but neither an album nor a backup is', async () => {
  const { app, makeAlbum, backUp, photoIds } = await start({ edition: 'ulo' });
  const { albums, albumShare, familyTab, importItems, invite, privateShare, ui } = app.actions;
  // Each action is settled before the next is dispatched, since the later ones build on what the
  // earlier ones set up.
  const inOrder = async (...actions: Parameters<TestApp['dispatch']>) => {
    for (const action of actions) await app.dispatch(action);
  };
  const id = await app.controls.addAlbum({ name: 'Lake', photos: 2 });
  const folder = await app.controls.addItem({ kind: 'folder', name: 'Trip' });
  // The file that importedPost names by its uri has to exist on the phone's disk.
  app.phone.disk.put('/library/a.jpg', Buffer.from('A photo'));

  const moments = {
    album: makeAlbum,
    backup: backUp,
    link: () => inOrder(ui.onGetLinkClosed()),
    post: () => inOrder(familyTab.onPostToFamily('Photos tab', photoIds())),
    importedPost: () => inOrder(importItems.onImportAndCreatePost({ items: [{ id: 'a', uri: '/library/a.jpg' }] })),
    invitation: () => inOrder(invite.onAddInviteEmails('aunt@example.com'), invite.onInviteSendEmail()),
    sharedFolder: () =>
      inOrder(privateShare.onSetPrivateShareIDs(folder.id), privateShare.onPrivateShareAddEmails(partner.email)),
    sharedAlbum: () =>
      inOrder(
        albums.onOpenAlbum(id),
        albums.onGetAlbumData({ id }),
        albumShare.onAlbumShareInit(id),
        albumShare.onAlbumShareAddEmails(partner.email),
      ),
    // The same action as in link, but on the album page. The scene alone makes it a good moment,
    // so link has to run before this one changes the scene.
    async albumLink() {
      await app.settle(() => app.nav.navToScene('albumPage'));
      await inOrder(ui.onGetLinkClosed());
    },
  };
  const good: string[] = [];
  for (const [name, moment] of Object.entries(moments)) {
    agoBy(app, 7 * DAY);
    await moment();
    // Besides counting, this closes the alerts, so the next moment starts without one.
    if (await timesAsked(app)) good.push(name);
  }
  expect(good).toEqual(['post', 'importedPost', 'invitation', 'sharedFolder', 'sharedAlbum', 'albumLink']);
});

// Only the second launch invites, and only in a country with a shop link; Japan stands for those
// without one.
test.each([
  ['Germany', [false, true, false]],
  ['Japan', [false, false, false]],
])('in %s the first three launches of crh invite a review: %j', async (region, expected) => {
  const { app } = await start({ before: ({ box }) => box.controls.setRegion({ region }) });
  const isInvited = () => app.nav.getCurrentScene() === 'amazonReview';
  // The start itself is the first launch, so two restarts complete the three.
  const launches = [isInvited()];
  while (launches.length < 3) {
    await app.restart();
    await app.advance(LAUNCH);
    launches.push(isInvited());
  }
  expect(launches).toEqual(expected);
});

// The country and the launch number would both allow the invitation here; the unfinished first run
// alone holds it back, and its scene stays.
test('whose second launch comes amid the first run is not asked for a review there', async () => {
  const { app } = await start({ isFirstRun: true, before: ({ box }) => box.controls.setRegion({ region: 'Germany' }) });
  await app.restart();
  await app.advance(LAUNCH);
  expect(app.nav.getCurrentScene()).toBe('ftue');
});

test('the invitation leads to the shop of the country, and either answer is counted', async () => {
  const { app, countedBy, opened } = await start({
    screens: true,
    before: ({ box }) => box.controls.setRegion({ region: 'Germany' }),
  });
  await app.restart();
  await app.advance(LAUNCH);
  expect(await countedBy(() => app.press(/^Leave a review$/i))).toEqual([
    ['engagement_amazon_review', { Clicked: 'Y' }],
  ]);
  expect(opened()).toEqual([
    expect.stringMatching(/^https:\/\/de\..+\/review\/create-review\/\?channel=glance-detail&asin=/),
  ]);

  // The scene is opened directly with the same address, because a further launch would not invite
  // again.
  await app.settle(() => app.nav.navToScene('amazonReview', { url: opened()[0] }));
  await app.advance(500);
  expect(await countedBy(() => app.press('Close'))).toEqual([['engagement_amazon_review', { Clicked: 'N' }]]);
});
