/*
 * Drives the app through its screen against a simulated box, from the moment another app shares
 * files to the alert that ends the extension. The start helper builds on that of the upload tests:
 * it grants the photo permission, shares files, waits out the connecting phase and presses buttons
 * inside the dialog alone. The tests then bring in faults, a lock, a restart or a second share at
 * a chosen moment of that path. Time moves only as far as a test advances it, so the delays of the
 * faults decide what is still under way at the next step.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { START_PAUSE, startUploading, whole } from '@/app/testing/starts/startUploading';
import { partner } from '../../../../simulator/family';

/**
 * Milliseconds that share() lets pass, so that connecting is over and the boxes are listed before
 * a test presses one.
 */
const CONNECTING = 5300;
const fileOf = (name: string) => ({ name, text: `The bytes of ${name}` });
/**
 * Judged by the dialog on the screen, not by the flag in the store, which answer() compares
 * separately.
 */
const isOpen = () => !!screen.queryByRole('dialog', { name: 'Add to' });

async function startSharing(setting: Setting = {}) {
  const run = await startUploading({ screens: true, ...setting });
  const { app } = run;
  // The offer to back up the phone would come between.
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  // Looks only inside the dialog, as the app beneath has buttons of its own. A button that is
  // missing makes getByRole throw, so each press also proves that its button is on show.
  async function press(...names: (string | RegExp)[]) {
    for (const name of names) {
      await app.advance(350);
      await app.settle(
        () =>
          void fireEvent.click(within(screen.getByRole('dialog', { name: 'Add to' })).getByRole('button', { name })),
      );
    }
  }
  async function share(...names: string[]) {
    await app.controls.shareFiles({ files: names.map(fileOf) });
    await app.advance(CONNECTING);
  }
  // Read once at the start, so it goes on naming the first box when a test adds another.
  const box = `Open ${app.state.session.devices?.[0]?.name}`;
  return {
    ...run,
    box,
    press,
    share,
    async shareToInbox(...names: string[]) {
      await share(...names);
      await press(box, 'Open Inbox');
    },
    // The copies made for a share are told from other files on the disk by the '±' in their path.
    staged: () => [...app.phone.disk.stored.keys()].filter((path) => path.includes('±')),
    /** Answers the alert, which has to be the only one and to end the extension. */
    async answer(button = 'OK') {
      // Taken before the press, because the press removes the alert.
      const { title, message } = app.phone.alert.shown ?? {};
      await app.settle(() => app.phone.alert.press(button));
      // Every use of answer() thus also proves that the dialog is gone, that the flag in the store
      // is down and that no second alert was waiting. An alert that leaves the share open has to
      // be pressed directly instead.
      expect([isOpen(), app.state.ui.cirrovaExtensionWasOpen, app.phone.alert.shown]).toEqual([
        false,
        false,
        undefined,
      ]);
      return `${title}: ${message}`;
    },
  };
}

test.each(['android', 'ios'] as const)('shared files land in the chosen folder on %s', async (os) => {
  const { app, box, share, press, onBox, staged, answer } = await startSharing({ os });
  await share('a.txt', '../b.pdf');
  // The first 'Upload here' comes at the list of boxes, where the button is disabled, and must do
  // nothing. Going back and into Inbox again checks that the upload takes the folder that is open
  // at the last press.
  await press('Upload here', box, 'Open Inbox', 'Back', 'Open Inbox', 'Upload here');
  expect(screen.getByText('Left to upload: 2')).toBeTruthy();
  await app.advance(START_PAUSE);

  // The name '../b.pdf' arrives as '_b.pdf', so a name given by another app cannot point to a
  // place outside the chosen folder.
  expect(await onBox()).toEqual(expect.arrayContaining([whole('a.txt'), whole('../b.pdf', '_b.pdf')]));
  expect(await answer()).toBe('Upload complete: ');
  expect(staged()).toEqual([]);
});

test('shared files land in the chosen folder of a box that is too old to sort', async () => {
  const { app, shareToInbox, press, onBox, answer } = await startSharing();
  // Without a limit on its times the fault refuses each sorted listing, so the folders can only
  // appear if they are also asked for unsorted.
  await app.controls.addFault({ match: '&orderBy=', status: 400 });
  await shareToInbox('a.txt');
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect([await onBox(), await answer()]).toEqual([[whole('a.txt')], 'Upload complete: ']);
});

test('a document keeps its whole name, however long, and also a name of emoji arrives', async () => {
  const { shareToInbox, press, app, onBox, staged } = await startSharing();
  // Each statement has 27 × 8 + 8 = 224 characters, and the two differ only in the year near the
  // end, so names cut at the end would clash. The family emoji takes 25 bytes in UTF-8, and twenty
  // of them make 500.
  const names = ['2023', '2024'].map((year) => `${'Statement of the insurance '.repeat(8)}${year}.pdf`);
  names.push(`${'👩‍👩‍👧‍👦'.repeat(20)}.jpg`, `${'Λογαριασμός '.repeat(9)}\ud83d.pdf`);
  await shareToInbox(...names);
  // The copy on the phone has to bear a short name, counted in bytes and not in characters. The
  // full name must therefore travel apart from the path.
  for (const path of staged()) expect(Buffer.byteLength(path.split('/').at(-1) ?? '')).toBeLessThan(143);
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect((await onBox()).map(({ name }) => name)).toEqual(names.map((name) => name.replace(/\ud83d\./, '_.')));
});

test('a document is called on the box as people type it, though an iPhone takes letters apart', async () => {
  const { shareToInbox, press, app, onBox } = await startSharing({ os: 'ios' });
  const names = ['Übersicht.pdf', 'Συμβόλαιο.pdf', '계약서.pdf', 'ガス.pdf'];
  // NFD splits 'Ü' into 'U' and a combining mark, and 'ガ' into 'カ' and its sound mark. The box
  // must get the composed forms, or a search for the name as typed would miss it.
  await shareToInbox(...names.map((name) => name.normalize('NFD')));
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect((await onBox()).map(({ name }) => name)).toEqual(names);
});

test('a photo is one on the box, though the other app says only that it is a file', async () => {
  const { app, press, library, folder } = await startSharing();
  // The first two say nothing of the content, so the ending '.jpg' has to decide and gives
  // 'image/jpeg'. The third is precise and must win over the ending.
  const given = ['*/*', 'application/octet-stream', 'image/webp'];
  await app.controls.shareFiles({ files: given.map((mimeType) => ({ ...fileOf('Lake.jpg'), mimeType })) });
  await app.advance(CONNECTING);
  await press(/^Open Cirrova/, 'Open Inbox', 'Upload here');
  await app.advance(START_PAUSE);
  const types = library.tree.children(folder).map(({ body }) => body?.mimeType);
  expect(types.sort()).toEqual(['image/jpeg', 'image/jpeg', 'image/webp']);
});

test('a phone without room for the copies says so', async () => {
  const { app, share, answer } = await startSharing();
  await app.controls.setPhone({ changes: { freeSpace: 10 } });
  // Only the next write fails, which is the copy of the shared file.
  vi.spyOn(app.phone.disk.files, 'write').mockRejectedValueOnce(new Error('No space left on device'));
  await share('a.txt');
  // The text joins the title of the PHONE_FULL alert with the message that its callback supplies,
  // since that entry names no message of its own.
  expect(await answer()).toBe('Upload failed: Your phone’s storage is full');
});

test('a box that the backup has filled ends the uploads to it, and no share to another box', async () => {
  const { app, upload, share, press, onBox, answer, states } = await startSharing();
  const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: app.box.world.box.id }));
  const hearOfFullBox = () =>
    app.dispatch(app.actions.autoBackupNotification.onAutoBackupProgress({ isDeviceFull: true }));

  // Keeps own.jpg under way, so that there is an upload to the first box when the news of the full
  // box comes.
  await app.controls.spoilUploads({ how: 'stall' });
  await upload(['own.jpg']);
  await share('a.txt');
  expect(states()).toHaveLength(1);
  await hearOfFullBox();
  // The news comes while the share still asks for a folder. It concerns the box of the backup, and
  // must not put an alert over the share.
  expect(app.phone.alert.shown).toBeUndefined();
  await press('Open Attic', 'Upload here');
  await hearOfFullBox();
  expect(states()).toEqual([]);
  await app.advance(START_PAUSE);
  expect(await answer()).toBe('Upload complete: ');
  // No folder was opened in Attic, so the file lies at the top level of that box.
  expect(await onBox({ box: id, folder: undefined })).toEqual([whole('a.txt')]);
});

test.each([
  ['asks for a folder', false],
  ['uploads', true],
])('a file that finds the box full is told of, also while a second share %s', async (_, isUploading) => {
  const { app, shareToInbox, press, answer, states } = await startSharing();
  // The box answers 507, the HTTP status for insufficient storage, but only after 20 s and only
  // once. The refusal of film.mov therefore falls into the time of the second share.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507, delayMs: 20_000, times: 1 });
  await shareToInbox('film.mov');
  await press('Upload here');
  await app.advance(START_PAUSE);
  // Holds b.txt for 60 s, so the second share is still uploading when the first one fails.
  if (isUploading) await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 60_000 });
  await shareToInbox('b.txt');
  if (isUploading) await press('Upload here');
  await app.advance(20_000);

  if (isUploading) expect(await answer()).toMatch(/device is full/);
  const told = screen.queryAllByRole('alertdialog').map(({ textContent }) => textContent);
  // During an upload the alert was answered above and none may be left. While a folder is being
  // chosen, exactly one dialog has to remain, and it must name the box.
  expect(told).toEqual(isUploading ? [] : [expect.stringContaining(app.state.session.devices?.[0]?.name ?? '')]);
  expect(states()).toEqual([]);
});

test('of several boxes the one that has no room for a shared file is named', async () => {
  const { app, share, press } = await startSharing();
  await app.controls.addBox({ name: 'Attic', photos: 0 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507, delayMs: 20_000, times: 1 });
  await share('film.mov');
  await press('Open Attic', 'Upload here');
  await app.advance(START_PAUSE);
  await share('b.txt');
  await app.advance(20_000);
  // Attic is the second box, so a message that took the name of the first in the list would fail
  // here.
  expect(screen.getByRole('alertdialog').textContent).toMatch(/^Attic is full/);
});

test('a folder that was lost to an earlier share does not close the one that is open', async () => {
  const { app, folder, shareToInbox, press } = await startSharing();
  // Keeps a.txt on its way for 20 s, long enough to open the second share and delete the folder
  // beneath the first.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000, times: 1 });
  await shareToInbox('a.txt');
  await press('Upload here');
  await app.advance(START_PAUSE);
  await shareToInbox('b.txt');
  await app.controls.deleteItem({ item: folder.id });
  await app.advance(20_000);
  // The alert belongs to the share of a.txt. Pressed directly and not through answer(), which
  // would expect the extension to close.
  await app.settle(() => app.phone.alert.press('OK'));
  expect(isOpen()).toBe(true);
});

test('the answer to an earlier share leaves the one open that has come since', async () => {
  const { app, shareToInbox, press, onBox } = await startSharing();
  await shareToInbox('a.txt');
  await press('Upload here');
  await app.advance(START_PAUSE);
  await shareToInbox('b.txt');
  // The alert of a.txt still stands when the second share opens. It remembers the number of its
  // own share, so its answer finds another number and closes nothing.
  expect(app.phone.alert.shown?.title).toBe('Upload complete');
  await app.settle(() => app.phone.alert.press('OK'));
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect(await onBox()).toEqual([whole('a.txt'), whole('b.txt')]);
});

test.each(['Cancel', 'Back'])('"%s" on a second share leaves the first to arrive', async (button) => {
  const { app, shareToInbox, press, onBox } = await startSharing();
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000, times: 1 });
  await shareToInbox('film.mov');
  await press('Upload here');
  await app.advance(START_PAUSE);
  await shareToInbox('b.txt');
  if (button === 'Cancel') await press('Cancel');
  else await app.settle(() => void dispatchEvent(new PopStateEvent('popstate', { state: { spare: -1 } })));
  // The system's back button goes up from Inbox to the box, so the dialog stays, while Cancel
  // closes it. Neither may touch film.mov, whose upload is held for 20 s.
  expect(isOpen()).toBe(button === 'Back');
  await app.advance(20_000);
  expect(await onBox()).toEqual([whole('film.mov')]);
});

test.each(['asks for a folder', 'is cancelled'])(
  'a post that the box makes while a share is open gets its picture, and the share %s',
  async (then) => {
    const { app, stage, share, press, library } = await startSharing({ edition: 'ulo' });
    // Holds the answer that makes the post for 10 s. Connecting alone takes 5.3 s of that, so the
    // share opens while the post is still unfinished.
    await app.controls.addFault({ match: '/fileGroups', method: 'POST', delayMs: 10_000, times: 1 });
    await app.dispatch(app.actions.importItems.onImportAndCreatePost({ items: [await stage('a.jpg')] }));
    await share('b.txt');
    await app.advance(5000);
    if (then === 'is cancelled') await press('Cancel');
    await app.advance(10_000);
    expect([isOpen(), app.phone.alert.shown]).toEqual([then !== 'is cancelled', undefined]);
    // A group with one file shows that the picture found its post, and that cancelling the share
    // did not take it along.
    expect([...library.groups.values()].map(({ files }) => files.size)).toContain(1);
  },
);

/**
 * Gives the functions in the table below the same helpers that the test itself gets, without a
 * second list of their types.
 */
type Sharing = Awaited<ReturnType<typeof startSharing>>;

// Each row spoils the upload in its own way and names the words that the alert must contain. The
// vanished copy hits only the first of two files, so a half success also has to be told as a
// failure.
test.each<[string, (run: Sharing) => unknown, RegExp]>([
  ['the box is full', ({ app }) => app.controls.setCapacity({ bytes: 1 }), /device is full/],
  [
    'the box refuses',
    ({ app }) => app.controls.addFault({ match: '/content', method: 'PUT', status: 403 }),
    /read.only|permission|access/i,
  ],
  [
    'the folder is gone',
    ({ app }) => app.controls.addFault({ match: '/sdk/v2/files', method: 'POST', status: 404 }),
    /folder not found/,
  ],
  ['the phone is offline', ({ app }) => app.controls.setNetwork({ type: 'none' }), /^No internet/],
  ['a copy has vanished', ({ app, staged }) => app.phone.disk.files.remove(staged()[0] ?? ''), /weren’t uploaded/],
])('one alert says so, and none reports success, when %s', async (_, spoil, said) => {
  const run = await startSharing();
  await run.shareToInbox('a.txt', 'b.txt');
  // Comes after Inbox has been opened and before the upload, so the fault meets the upload and not
  // the listing of folders.
  await spoil(run);
  await run.press('Upload here');
  await run.app.advance(10_000);

  const alert = await run.answer();
  expect(alert).toMatch(said);
  expect(alert).not.toMatch(/complete/);
  // Two files may fail for the same reason, yet the person must have only one alert to answer.
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(run.staged()).toEqual([]);
});

test('a file that is too large lets the others arrive, and is no success', async () => {
  const { app, shareToInbox, press, onBox, staged, answer } = await startSharing();
  await shareToInbox('film.mov', 'b.txt');
  // An empty buffer that reports a length of 6e9 makes a film of 6 GB without taking the memory
  // for it.
  app.phone.disk.put(staged()[0] ?? '', Object.defineProperty(Buffer.of(), 'length', { value: 6e9 }));
  await press('Upload here');
  await app.advance(START_PAUSE);

  expect(await onBox()).toEqual([whole('b.txt')]);
  expect(await answer()).toMatch(/weren’t uploaded/);
});

test.each([
  ['android', 'a failure'],
  ['ios', 'Cancel'],
] as const)('on %s %s leaves the app its own uploads', async (os, end) => {
  const { app, upload, shareToInbox, press, staged, states } = await startSharing({ os });
  // This upload belongs to the app, cannot be read and ends as an error. It has to be kept however
  // the share ends, for the app still has to show it.
  await upload([{ id: 'own', uri: '/library/unreadable.jpg' }]);
  await shareToInbox('a.txt');
  if (end === 'a failure') await app.phone.disk.files.remove(staged()[0] ?? '');
  await press('Upload here');
  if (end === 'Cancel') await press('Cancel');
  await app.advance(START_PAUSE);

  expect(states()).toEqual(['ERRORED']);
  // After a failure the alert is left unanswered, so the extension is still open beneath it. After
  // Cancel there is neither a dialog nor an alert.
  expect([isOpen(), app.phone.alert.shown?.title]).toEqual(
    end === 'Cancel' ? [false, undefined] : [true, 'Upload failed'],
  );
  expect(staged()).toEqual([]);
});

test('what cannot be read, and a phone without a sign-in, end the extension', async () => {
  const { app, share, staged, answer } = await startSharing({ person: null });
  // This refusal has no entry of its own in the map of refusals, so it falls back to the alert for
  // an unsupported app.
  await app.controls.shareFiles({ refusal: 'NOT_SUPPORTED' });
  expect(await answer()).toMatch(/isn’t supported/);

  await app.controls.shareFiles({ refusal: 'PERMISSION_DENIED' });
  // The second button leads to the settings, and its press must end the share as well. The report
  // read below proves that the settings were opened.
  expect(await answer(app.phone.alert.shown?.buttons[1]?.text)).toMatch(/^Storage access needed/);
  expect(await app.controls.readReports({ kind: 'settings' })).toEqual(['app']);

  await share('a.txt');
  // Refusals are told even without a sign-in. Files that can be read get as far as connecting, and
  // then their copies are removed.
  expect(await answer()).toMatch(/^Sign-in required/);
  expect(staged()).toEqual([]);
});

test('a restart removes the copies that still waited for a folder, and none that are on their way', async () => {
  const { app, share, shareToInbox, press, staged, onBox } = await startSharing();
  // The stall keeps a.txt unfinished until the restart, after which its copy is needed to send it
  // again.
  await app.controls.spoilUploads({ how: 'stall' });
  await shareToInbox('a.txt');
  await press('Upload here');
  await app.advance(START_PAUSE);
  await app.restart();
  await app.advance(10_000);
  expect(await onBox()).toEqual([whole('a.txt')]);

  await share('b.txt');
  // The copy of b.txt exists but no folder was chosen for it, so after a restart nothing could
  // ever send it.
  expect(staged()).toHaveLength(1);
  await app.restart();
  expect(staged()).toEqual([]);
});

test('a restart spares the copies of an upload, though a full phone has kept the note that they wait for a folder', async () => {
  const { app, shareToInbox, press, onBox } = await startSharing();
  await app.controls.spoilUploads({ how: 'stall' });
  await shareToInbox('a.txt');
  // Taken while a.txt still waits for a folder, when the note rightly lists its copy.
  const note = app.phone.storage.get('shared_copies') ?? '';
  await press('Upload here');
  await app.advance(START_PAUSE);
  // Puts the old note back as if its removal had failed. It now calls a copy waiting that an
  // upload needs, and the restart must believe the upload.
  app.phone.storage.set('shared_copies', note);
  await app.restart();
  await app.advance(10_000);
  expect(await onBox()).toEqual([whole('a.txt')]);
});

test.each([
  ['that is still on its way, finds the app, and no page with nothing but "Cancel"', 20_000],
  ['that has arrived meanwhile, is told so', 0],
])('who comes back to the app after a share %s', async (_, delayMs) => {
  const { app, shareToInbox, press, onBox, answer } = await startSharing();
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs });
  await shareToInbox('a.jpg', 'film.mov');
  await press('Upload here');
  // Sends the app to the background and back, with a pause before each step so that the upload can
  // start or finish in between.
  for (const state of ['background', 'active'] as const) {
    await app.advance(START_PAUSE);
    await app.settle(() => app.phone.appState.set(state));
  }
  await app.advance(1000);
  if (delayMs) {
    expect([isOpen(), app.phone.appState.get()]).toEqual([false, 'active']);
    screen.getByRole('button', { name: /^Importing 2 items/ });
    // Two files held for 20 s each need up to 40 s when they go one after the other.
    await app.advance(2 * delayMs);
  } else expect(await answer()).toBe('Upload complete: ');
  expect(await onBox()).toEqual([whole('a.jpg'), whole('film.mov')]);
});

test.each([
  ['android', 'hundreds of photos', 8, 4000],
  ['ios', 'hundreds of photos', 8, 4000],
  ['android', 'a long film', 1, 90_000],
] as const)('on %s a box that is away for a while does not end the share of %s', async (os, _, count, delayMs) => {
  const { app, shareToInbox, press, onBox } = await startSharing({ os });
  const names = Array.from({ length: count }, (_, index) => `${index}.jpg`);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs });
  await shareToInbox(...names);
  await press('Upload here');
  await app.advance(20_000);
  await app.controls.unplug();
  await app.advance(40_000 + delayMs);
  // While the box is away, the app shows the items as not imported. After it returns they must
  // arrive without any press.
  screen.getByRole('button', { name: /^Items not imported/ });
  await app.controls.plug();
  await app.advance(240_000);
  // Eight files keep the numbers to one digit, so the sorted names have the order in which they
  // were made.
  expect((await onBox()).map(({ name }) => name).sort()).toEqual(names);
});

test('whoever watches their photos over the lock is told that one has failed, and not left with a page that asks for the code', async () => {
  const { app, shareToInbox, press, answer, sends } = await startSharing();
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await shareToInbox('a.jpg', 'b.jpg');
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 1000, times: 1 });
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect(sends()).toHaveLength(1);
  // Without a limit on its times this refuses each later attempt too, so trying again cannot save
  // the file.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 500 });
  await app.advance(30_000);
  expect(await answer()).toMatch(/weren’t uploaded/);
});

test('it works above the lock, and leaves the app locked', async () => {
  const { app, answer } = await startSharing();
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.controls.shareFiles({ refusal: 'PERMISSION_DENIED' });
  // Cancel ends the share just as the way to the settings does, through the cancelAction of that
  // alert.
  await answer('Cancel');
  expect(app.nav.isLocked()).toBe(true);
});

test('what the locked app was asking waits for the code, and not above a share', async () => {
  const { app, shareToInbox, press, answer } = await startSharing();
  const { showAlert } = await import('@/components/prompts/showAlert');
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  // Asked without isOfShare, so it belongs to the app. It has to wait behind the lock, while the
  // alerts of the share may appear above it.
  await app.settle(() => showAlert({ title: 'Forget Farmhouse?' }));
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await shareToInbox('a.txt');
  expect(app.phone.alert.shown).toBeUndefined();
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect(await answer()).toBe('Upload complete: ');

  await app.settle(app.nav.unlock);
  // The question was held back and not dropped, so it appears as soon as the app is unlocked.
  expect(app.phone.alert.shown?.title).toBe('Forget Farmhouse?');
});

test('the back button walks the extension, whatever lies beneath it', async () => {
  const { app, shareToInbox, staged } = await startSharing();
  await app.settle(() => app.nav.navToScene('settings'));
  await shareToInbox('a.txt');
  // The history holds the list of boxes, the box and Inbox. Two presses take away one level each,
  // and the third, with one level left, ends the extension and removes its copies.
  for (const levels of [3, 2, 1]) {
    expect([isOpen(), app.state.cirrovaExtension.history.length]).toEqual([true, levels]);
    await app.settle(() => void dispatchEvent(new PopStateEvent('popstate', { state: { spare: levels - 4 } })));
    await app.advance(600);
  }
  expect([isOpen(), app.nav.getCurrentScene(), staged()]).toEqual([false, 'settings', []]);
});

test('a photo that was left open turns with an iPhone again once the share has closed', async () => {
  const { app, share, press } = await startSharing({ os: 'ios', photos: 1 });
  const isHeld = () => app.box.phone.record.isHeldUpright;
  await app.press('Photos', 'tab');
  await app.press(/^IMG/);
  await share('a.txt');
  // Opening the extension holds a phone upright. Closing it must give the photo beneath its
  // freedom to turn back.
  expect(isHeld()).toBe(true);
  await press('Cancel');
  expect([app.nav.getCurrentScene(), isHeld()]).toEqual(['fileSlider', false]);
});

test('a box that is chosen again shows its folders while they are read anew', async () => {
  const { app, box, share, press } = await startSharing();
  await share('a.txt');
  await press(box, 'Back');
  // Slows the second reading of the box by 5 s. 'Open Inbox' can then only come from what the
  // first reading left.
  await app.controls.addFault({ match: 'filesSearch', delayMs: 5000, times: 1 });
  await press(box);
  screen.getByRole('button', { name: 'Open Inbox' });
  await press('Open Inbox', 'Back', 'Upload here');
  screen.getByText('Left to upload: 1');
});

test('nobody waits until a folder of thousands of files is read to put another into it, nor is it read on afterwards', async () => {
  const { app, box, share, press, answer } = await startSharing();
  const folder = await app.controls.fillFolder({ name: 'Many', files: 8000 });
  // Counts the requests for the contents of this folder, which shows whether reading goes on.
  const pages = () => app.box.requests(`ids=${folder}`).length;
  await share('a.txt');
  await press(box);
  // At 1000 files a page the folder has eight pages. Each is held for 2 s, so 'Upload here' is
  // pressed while the first is still being read.
  await app.controls.addFault({ match: 'limit=1000', delayMs: 2000 });
  await press('Open Many', 'Upload here');
  await app.advance(START_PAUSE);
  expect([await answer(), pages()]).toEqual(['Upload complete: ', 1]);
  await app.advance(20_000);
  // Still one page after 20 s more, so the reading stopped with the share. The 8001 files are the
  // 8000 from before and the shared one.
  expect([pages(), (await app.controls.readFolder({ folder })).length]).toEqual([1, 8001]);
});

function slowCopyOf({ phone }: TestApp, ms: number) {
  const { files } = phone.disk;
  // Kept before the spy replaces it, so the delayed call still writes the file. Later calls go
  // straight to the original.
  const write = files.write;
  vi.spyOn(files, 'write').mockImplementationOnce(async (...how) => {
    await new Promise((resolve) => setTimeout(resolve, ms));
    return write(...how);
  });
}

test('a press on "Upload here" counts, though a long film is still being copied from the other app', async () => {
  const { app, folder, share, press, onBox } = await startSharing();
  slowCopyOf(app, 20_000);
  await share('film.mov');
  // By the last press about 6.4 s have passed of the 20 s that the copy takes. The choice is
  // therefore made before the page has any files, and must be kept until they come.
  await press(`Open ${app.state.session.devices?.[0]?.name}`, 'Open Inbox', 'Upload here');
  await app.advance(20_000);
  expect(await onBox({ folder: folder.id })).toEqual([whole('film.mov')]);
});

test('a share without any file leaves the list of folders on show', async () => {
  const { shareToInbox, press, app, states } = await startSharing();
  await shareToInbox();
  // The second press finds its button only if the empty share has taken the first choice back and
  // the list has returned.
  await press('Upload here', 'Upload here');
  expect([isOpen(), app.phone.alert.shown, states()]).toEqual([true, undefined, []]);
});

test.each([
  ['copied', 30_000],
  ['sent', 0],
])('a share that is being %s is not called a failure because the cloud fails to list the boxes', async (_, ms) => {
  const { app, share, press, onBox, answer } = await startSharing();
  const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
  await app.controls.unplug();
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  if (ms) slowCopyOf(app, ms);
  await share('film.mov');
  await press('Open Attic', 'Upload here');
  await app.controls.addFault({ match: '/device/v1/user/', status: 500 });
  // Falls within the work in both cases: about 21 s of a copy that takes 30 s, or 15 s of an
  // upload that is held for 20 s. The failed listing must raise no alert in that time.
  await app.advance(15_000);
  expect(app.phone.alert.shown).toBeUndefined();
  await app.advance(10_000 + ms);
  expect(await onBox({ box: id, folder: undefined })).toEqual([whole('film.mov')]);
  expect(await answer()).toBe('Upload complete: ');
});

test.each([false, true])(
  'a share finds its folder though the cloud fails to list the boxes, also when it starts the app: %s',
  async (startsApp) => {
    const { app, share, press, onBox } = await startSharing();
    const { id } = await app.controls.addBox({ name: 'Attic', photos: 0 });
    await app.controls.unplug();
    await app.dispatch(app.actions.session.onUpdateDevicesStatus());
    await app.controls.addFault({ match: '/device/v1/user/', status: 500 });
    // After a restart the app cannot get a fresh list of boxes, so Attic must come from what it
    // kept from before.
    if (startsApp) await app.restart();
    await share('film.mov');
    await app.advance(15_000);
    expect(app.phone.alert.shown).toBeUndefined();
    await press('Open Attic', 'Upload here');
    await app.advance(START_PAUSE);
    expect(await onBox({ box: id, folder: undefined })).toEqual([whole('film.mov')]);
  },
);

test.each([
  ['crh', 'Inbox'],
  ['pvo', 'Family'],
] as const)(
  'in %s a share goes on though the app beneath it fails to list the network shares of its box',
  async (edition, place) => {
    const { app, box, folder, library, share, press, onBox } = await startSharing({ edition });
    await share('a.txt');
    await press(box);
    await app.controls.addFault({ match: '/v1/filesystems', status: 400 });
    // This refresh comes from the app and not from the extension, so its failure must not end a
    // share that has its own list already.
    await app.dispatch(app.actions.fileSystems.onRefreshFileSystems());
    await app.advance(1000);
    expect(app.phone.alert.shown).toBeUndefined();
    await press(`Open ${place}`, 'Upload here');
    await app.advance(START_PAUSE);
    // Where a network share bears the name, its root is the destination. Otherwise the place is
    // the Inbox folder.
    const chosen = library.fileSystems.find(({ name }) => name === place)?.root ?? folder;
    expect(await onBox({ folder: chosen.id })).toContainEqual(whole('a.txt'));
  },
);

test.each([
  ['crh', ['/sdk/v2/files']],
  ['pvo', ['/v1/filesystems', '/v1/volumes', '/batch', '/sdk/v2/files']],
] as const)(
  'in %s a share, for which hundreds of photos may have been picked, does not end with one lost answer',
  async (edition, calls) => {
    const { app, box, share, press } = await startSharing({ edition });
    await share('a.txt');
    // Cuts the first answer to each kind of call in turn. In pvo four kinds of call lie on the way
    // to the folders and each must be repeated, as one that gave up would end the share.
    for (const match of calls) await app.controls.addFault({ match, isCut: true, times: 1 });
    await press(box);
    await press(edition === 'pvo' ? 'Open Family' : 'Open Inbox', 'Upload here');
    await app.advance(START_PAUSE);
    expect(app.phone.alert.shown?.title).toBe('Upload complete');
  },
);

test('nor does a share end with one lost page of a folder of thousands of files', async () => {
  const { app, box, share, press } = await startSharing();
  await app.controls.fillFolder({ name: 'Many', files: 8000 });
  await share('a.txt');
  await press(box);
  await app.controls.addFault({ match: 'limit=1000', delayMs: 2000, times: 6 });
  // Loses one page in the middle of a long reading. The 20 s below leave time to ask for it again,
  // and the extension must stay open without an alert.
  await app.controls.addFault({ match: 'limit=1000', isCut: true, times: 1 });
  await press('Open Many');
  await app.advance(20_000);
  expect([isOpen(), app.phone.alert.shown]).toEqual([true, undefined]);
});

test('in pvo a share is chosen first, a read-only one says so, and a failed listing ends it', async () => {
  const { app, box, share, press, answer } = await startSharing({ edition: 'pvo', person: partner });
  await share('a.txt');
  await press(box, /, Read.only$/i);
  expect(app.phone.alert.shown?.message).toMatch(/Cannot upload/);
  // Pressed directly, since this alert leaves the share open and answer() would expect it to end.
  app.phone.alert.press('OK');
  await press('Upload here');
  // Neither the read-only row nor the button, which is disabled at this level, may add to the
  // history.
  expect(app.state.cirrovaExtension.history).toEqual(['devicesScreen', 'fileSystems']);

  await app.controls.addFault({ match: 'filesSearch', status: 400 });
  await press('Open Family');
  expect(await answer()).toMatch(/^Something went wrong/);
});

test('in pvo a share ends when the network shares of the chosen box cannot be listed', async () => {
  const { app, box, share, press, answer } = await startSharing({ edition: 'pvo' });
  await share('a.txt');
  // Here the extension itself asks for the list and has no earlier one to show, so the same
  // failure that a share survives under a refresh of the app ends it.
  await app.controls.addFault({ match: '/v1/filesystems', status: 400 });
  await press(box);
  expect(await answer()).toMatch(/^Something went wrong/);
});

test('in pvo the folders of a share that was chosen by mistake do not stand under the next', async () => {
  const { app, box, library, share, press, onBox } = await startSharing({ edition: 'pvo' });
  const [family, usb] = ['Family', 'USB'].map(
    (name) => library.fileSystems.find((each) => each.name === name)?.root.id,
  );
  library.create({ name: 'Letters', ownerId: app.box.world.box.owner.id, parentID: family });
  await share('a.txt');
  await press(box, 'Open Family', 'Open Letters', 'Back', 'Back');
  // Holds the contents of USB for 5 s. In that time the page has nothing of its own to show, and
  // the folders of Family must not fill the gap.
  await app.controls.addFault({ match: `ids=${usb}`, delayMs: 5000, times: 1 });
  await press('Open USB');
  expect(screen.queryByRole('button', { name: 'Open Letters' })).toBeNull();
  await app.advance(5000);
  await press('Upload here');
  await app.advance(START_PAUSE);
  expect(await onBox({ folder: usb })).toContainEqual(expect.objectContaining({ name: 'a.txt' }));
});
