/*
 * Runs whole backups from a simulated phone to a simulated box and compares what arrived, what was
 * sent and what the progress says. startBackup gives the app and the helpers; startWithItems
 * builds an iPhone library on it, and startWithFilms, startWithFilmInCloud and startBesidePad
 * build on that in turn. Phone library, box content and capacity are plain shared state of the
 * simulated world, which tests may change directly. After such a change something must make the
 * app look again, such as a return to it, a restart, a library event or the passing of time.
 * Faults and limits that are to meet the first run are set before switchOn.
 */
import { createHash } from 'node:crypto';
import { screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { SETTLED, startBackup } from '@/app/testing/starts/startBackup';
import { START_PAUSE } from '@/app/testing/starts/startUploading';
import { SCROLL_DOWN } from '@/config/constants';
import { getCurrentDeviceID, getSelectedDeviceConnectionStatus } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { homeOf, itemAt } from '../../../simulator/controls/content/content';
import { owner, partner } from '../../../simulator/family';
import { bodyOf, type Item } from '../../../simulator/library/items';
import type { Library } from '../../../simulator/library/library';
import { drawnItem, phoneLibraryOf } from '../../../simulator/phones/library';

const DAY = 86_400_000;
/**
 * Compared with toMatchObject, so it says nothing of the other fields. A test that cares about a
 * full or an offline box adds that field itself.
 */
const DONE = { isCompleted: true, isScanning: false, ImagesLeft: 0, VideosLeft: 0 };
/**
 * Sorted, so that the order of arrival does not matter. A file without a hash stays in the list as
 * undefined, so an unfinished file on the box makes the comparison fail.
 */
const hashes = (files: readonly { hash?: string }[]) => files.map(({ hash }) => hash).sort();

/** As on a new phone. */
function forgetBackup({ phone: { storage } }: TestApp) {
  // Removes only what the transfers have stored; sign-in and settings stay. The callers restart
  // the app afterwards so that it starts from the emptied storage.
  for (const key of storage.keys()) if (key.startsWith('transfers:')) storage.delete(key);
}

// Fourteen items make fourteen sends, and the first, which stalls, has to be begun a second time:
// fifteen in all. A higher count would mean that a restart or the lost box made something go
// twice.
test('iOS: the whole library arrives once through a restart, an unplugged box and a cellular network', async () => {
  const { app, switchOn, onBox, onPhone, progress, sends } = await startBackup({ os: 'ios', onPhone: 14 });
  await app.controls.spoilUploads({ how: 'stall' });
  await switchOn();
  expect(await progress()).toMatchObject({ isCompleted: false, ImagesLeft: 13, VideosLeft: 1 });

  await app.controls.setNetwork({ type: 'cellular' });
  await app.restart({ atOnce: true });
  await app.advance(SETTLED);
  // Still the one send from before the restart: on a cellular network the stalled upload must not
  // be taken up again.
  expect(sends()).toBe(1);

  await app.controls.unplug({});
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(60_000);
  expect(await progress()).toMatchObject({ isDeviceOffline: true, isCompleted: false });

  await app.controls.plug({});
  await app.advance(60_000);
  expect(hashes(onBox())).toEqual(hashes(await onPhone()));
  expect([sends(), await progress()]).toMatchObject([15, { ...DONE, isDeviceOffline: false }]);
});

// The box is away before the backup is switched on, so the first run starts with a failure.
test('once the app has found a box that was away, the card no longer calls it offline', async () => {
  const { app, switchOn, onBox, progress } = await startBackup();
  await app.controls.unplug({});
  await switchOn();
  await app.advance(50_000);
  await app.controls.plug({});
  // Waits for the app's own discovery of the box instead of a fixed time. From then on the backup
  // has one second, so it must react to the discovery and cannot rely on a slow retry of its own.
  while (!app.select(getSelectedDeviceConnectionStatus)) await app.advance(1000);
  await app.advance(1000);
  expect([onBox().length, await progress()]).toMatchObject([3, { ...DONE, isDeviceOffline: false }]);
});

// Of the seven photos, number 3 lies in Messages and number 6 in Holidays, so the camera roll
// alone brings five.
test('Android: the camera roll goes, and a folder ten seconds after it was chosen', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup({ onPhone: 7 });
  await switchOn();
  const all = await onPhone();
  expect(onBox()).toEqual(all.filter((_, at) => at !== 3 && at !== 6));

  const { onSetAutoBackupFolder } = app.actions.backupActions;
  // The same action chooses the folder and, sent a second time, takes it out again. That is why
  // number 3 is still missing at the end.
  const messages = onSetAutoBackupFolder('storage1', 'Messages', '/storage/emulated/0/Pictures/Messages');
  await app.dispatch(messages);
  await app.advance(6000);
  await app.dispatch(messages);
  await app.dispatch(onSetAutoBackupFolder('1A2B-3C4D', 'Holidays', '/storage/1A2B-3C4D/Pictures/Holidays'));
  // Twelve seconds after the first choice but only six after the last: each change starts the ten
  // seconds anew, so nothing more has gone yet. Five seconds later eleven have passed, and the
  // three changes together have caused a single restart of the backup.
  await app.advance(6000);
  expect(onBox()).toHaveLength(5);
  await app.advance(5000);
  expect(onBox()).toEqual(all.filter((_, at) => at !== 3));
  expect(app.phone.transfers.calls.filter(([name]) => name === 'restartCameraRollBackup')).toHaveLength(1);
});

test('a first backup begins at once on a box that says by an empty record that it has no folder yet', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup();
  // The question for the folder is answered once with success and an empty object instead of a
  // refusal. An answer without an id has to be read as "no folder", or the photos would have
  // nowhere to go.
  await app.controls.addFault({ match: 'parentAndName', status: 200, body: {}, times: 1 });
  await switchOn();
  expect(onBox()).toEqual(await onPhone());
});

// Each row gives the phone, the folders that are already on the box and the one that must be used.
// Slashes become underscores, but a folder in which only the first slash was replaced is
// recognised and kept in use instead of a second one being made beside it.
test.each([
  ['ios', { name: 'Ada/Ben/home' }, [], 'Ada_Ben_home Camera Roll Backup'],
  ['ios', { name: 'Ada/Ben/home' }, ['Ada_Ben/home Camera Roll Backup'], 'Ada_Ben/home Camera Roll Backup'],
  ['android', { manufacturer: 'Acme', model: 'One/Two' }, [], 'Acme One_Two Camera Backup'],
] as const)(
  '%s: a phone with slashes in its name %o is backed up (folders: %j)',
  async (os, device, earlier, folder) => {
    const { app, switchOn, comeBack } = await startBackup({ os, device });
    const { box } = app.box.world;
    const home = homeOf(box, owner);
    for (const name of earlier) box.content.create({ name, ownerId: owner.id, parentID: home.id });
    await switchOn();
    await app.controls.addPhonePhoto({});
    await comeBack();
    const { tree } = box.content;
    // Lists everything in the home folder, so a second folder would show up. Four files are the
    // three of the first run and the one added later, which proves that the later run found the
    // same folder.
    expect(tree.children(home).map((item) => [item.name, tree.children(item).length])).toEqual([[folder, 4]]);
  },
);

// The menu is not opened at all here, so the timeline cannot owe its new photos to anything that
// opening it would set off.
test('photos show in the timeline within five seconds of their arrival, also with the menu closed', async () => {
  const { app, switchOn, onBox } = await startBackup({ screens: true });
  const shown = () => app.state.media.files?.map(({ name }) => name) ?? [];
  await switchOn();
  await app.advance(5000);
  expect(onBox()).toHaveLength(3);
  expect(shown()).toHaveLength(3);
  const late = await app.controls.addPhonePhoto({});
  await app.advance(5000);
  expect(shown()).toContain(late.name);
});

test('a first backup shows as soon while the person scrolls, and no photo falls between two pages', async () => {
  const { app, switchOn, onBox } = await startBackup({ photos: 600, onPhone: 50 });
  const files = () => app.state.media.files ?? [];
  // Names on the box that the timeline does not show. The tests below expect an empty list, which
  // names the culprits if it fails.
  const missing = () => {
    const shown = new Set(files().map(({ name }) => name));
    return onBox().filter(({ name }) => !shown.has(name));
  };
  // One scroll event a second keeps the timeline loading further pages while new photos arrive at
  // its top.
  const scroll = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      await app.dispatch(app.actions.media.onScrollThresholdReachedMedia(SCROLL_DOWN));
      await app.advance(1000);
    }
  };
  // The pages of the timeline come in slowly, so arrivals from the backup fall into the middle of
  // loading.
  await app.controls.addFault({ match: 'mediaTime', trickleMs: 2000 });
  await switchOn();
  await scroll(5);
  expect([onBox().length, missing()]).toEqual([35, []]);

  // Finds a date just beyond what is loaded. If the oldest file shown is 9.3 days old, this gives
  // 10, and the new photo is dated 11 days back. It therefore belongs to a page that has not been
  // read yet, where a shifted page border could swallow it.
  const daysLoaded = Math.ceil((Date.now() - Date.parse(files().at(-1)?.image?.date ?? '')) / DAY);
  await app.controls.addPhonePhoto({ daysAgo: daysLoaded + 1 });
  await scroll(8);
  expect([onBox().length, missing()]).toEqual([36, []]);
});

test('late, edited and namesake photos follow, and nothing that was stored once is sent again', async () => {
  const { app, switchOn, onBox, onPhone, sends, comeBack, folder, progress } = await startBackup();
  await switchOn();
  const [first, second, third] = await onPhone();
  if (!first || !second || !third) throw new Error('The phone has too few photos');

  // The namesake shares only its name with the first photo and must arrive beside it. The edited
  // photo arrives in its new form while the earlier form stays, so five files are expected from
  // three photos.
  const namesake = await app.controls.addPhonePhoto({ daysAgo: 900, name: first.name });
  const edited = await app.controls.editPhonePhoto({ name: second.name });
  expect(hashes(onBox())).toEqual([first.hash, second.hash, third.hash, namesake.sha256, edited.sha256].sort());

  // Empties the folder on the box. From here on a photo that is sent again can only mean that the
  // phone has forgotten what it had sent; a deletion on the box is no reason to send.
  for (const { name } of onBox()) await app.controls.deleteItem({ item: `${folder}/${name}` });
  // Touching changes the time of the photo and not its bytes, so the backup looks at it again and
  // must find its hash among those already sent.
  await app.controls.editPhonePhoto({ name: third.name, isOnlyTouched: true });
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(2000);
  await app.signIn();
  await app.advance(SETTLED);
  await comeBack();
  expect([sends(), onBox(), await progress()]).toMatchObject([5, [], DONE]);

  // Shows that the empty folder above was not simply a backup that had stopped: a photo that is
  // really new still arrives, and alone.
  const { name, sha256: hash } = await app.controls.addPhonePhoto({});
  expect(onBox()).toEqual([{ name, hash }]);
});

test('an edited photo is backed up again by a phone that tells no sizes, as real ones do', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup({ onPhone: 1 });
  const { photoLibrary } = await import('@/platform/photo-library');
  // Taken before the spy is set, so the mock can ask the real function and only strip the sizes
  // from its answer.
  const { getPhotos } = photoLibrary;
  vi.spyOn(photoLibrary, 'getPhotos').mockImplementation(async (wanted) => {
    const page = await getPhotos(wanted);
    return { ...page, assets: page.assets.map((item) => ({ ...item, size: undefined })) };
  });
  await switchOn();
  const [{ name, hash } = { name: '', hash: '' }] = await onPhone();
  // Without sizes a changed size cannot give the edit away; the new form still has to be noticed
  // and sent.
  const edited = await app.controls.editPhonePhoto({ name });
  expect(hashes(onBox())).toEqual([hash, edited.sha256].sort());
});

test.each([
  ['hashes', false],
  ['name, size and time', true],
])('a phone that has lost its storage finds its photos on the box by %s', async (_, isHashless) => {
  // Three photos are sent first. Found by their hashes, none goes again and the count stays 3;
  // found by name, size and time, all but one are recognised and it becomes 4.
  const { app, switchOn, sends, progress, folder, onPhone } = await startBackup();
  await switchOn();
  const { box } = app.box.world;
  const files = box.content.tree.children(itemAt(box, owner, folder));
  for (const [at, file] of files.entries()) {
    // Each row leaves only one way to recognise a photo. Renaming removes the match by name and
    // keeps the hash; the other row spoils the hash and keeps the name. The first file also grows
    // by one byte, so its size no longer fits.
    if (!isHashless) box.content.change(file, { name: `Renamed ${at}.jpg` });
    else if (file.body)
      box.content.write(file, { ...file.body, hash: 'unknown', size: file.body.size + Number(at === 0) });
  }

  // Switched off before the storage is cleared, so that after the restart the backup begins only
  // with the explicit switchOn, like on a phone that is set up anew.
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  forgetBackup(app);
  await app.restart();
  await app.advance(SETTLED);
  await switchOn();
  // One of the files without a hash has only the name in common with a photo.
  expect([sends(), await progress()]).toMatchObject([(await onPhone()).length + Number(isHashless), DONE]);
});

test('a phone that has lost its storage sends again what was emptied on the box, though that still tells its old hash', async () => {
  const { app, switchOn, sends, folder, onPhone } = await startBackup();
  await switchOn();
  const { box } = app.box.world;
  const [file] = box.content.tree.children(itemAt(box, owner, folder));
  // Size 0 with the old hash still in place. A match by hash alone would take this file for the
  // photo, and the only copy on the box would be empty.
  if (file?.body) box.content.write(file, { ...file.body, size: 0 });
  forgetBackup(app);
  await app.restart();
  await app.advance(SETTLED);
  await switchOn();
  expect(sends()).toBe((await onPhone()).length + 1);
});

test.each([
  ['just now', 0],
  ['while the app was closed', 5],
])('a photo that was taken %s is sent without a look through the thousands that were sent before', async (_, hours) => {
  const { app, switchOn, onBox, onPhone, comeBack, folder } = await startBackup();
  await switchOn();
  const { world } = app.box;
  const parentID = homeOf(world.box, owner).id;
  const old = world.box.content.create({ name: 'Acme Zero Camera Backup', ownerId: owner.id, parentID });
  // Counts the requests for the contents of each of the two backup folders: the one of another
  // phone and this phone's own. Equal counts before and after mean that neither was listed.
  const listings = () => [old, itemAt(world.box, owner, folder)].map(({ id }) => app.box.requests(`ids=${id}`).length);
  const before = listings();
  // A day later, so that a folder listing kept for a short time cannot be the reason why none is
  // requested.
  vi.setSystemTime(Date.now() + DAY);
  const library = phoneLibraryOf(world);
  // Some cameras begin their numbers anew.
  const [{ name: usedName = '' } = {}] = await onPhone();
  // The new photo reuses a name that is already on the box. It has to be told from its namesake
  // without listing the folder, and is dated now or five hours back according to the row.
  const photo = { ...drawnItem(world, 50, Date.now() - hours * 3_600_000), name: usedName };
  library.items = [photo, ...(library.items ?? [])];
  await comeBack();
  await app.advance(SETTLED);
  expect([onBox().length, listings()]).toEqual([4, before]);

  // No other phone has one that is edited.
  const [{ name } = { name: '' }] = await onPhone();
  // Requests for a full page of a thousand entries. For an edited photo the phone may ask about
  // its own folder in a smaller way, but must neither read it whole nor look into the other
  // phone's.
  const whole = () => app.box.requests('filesSearch/parents').filter(({ address }) => address.includes('limit=1000'));
  const wholeBefore = whole().length;
  await app.controls.editPhonePhoto({ name });
  // Only the first of the two counts is compared here, as questions to the phone's own folder are
  // allowed for an edited photo.
  expect([onBox().length, listings()[0], whole().length]).toEqual([5, before[0], wholeBefore]);
});

test('a photo that is edited, taken back and edited just so again is on the box once in each form', async () => {
  const { app, switchOn, onBox, sends } = await startBackup({ onPhone: 1 });
  await switchOn();
  const library = phoneLibraryOf(app.box.world);
  const [original] = library.items ?? [];
  await app.controls.editPhonePhoto({ name: original?.name ?? '' });
  const [edited] = library.items ?? [];
  // Puts back the first form and then the edited one, each with a new time of editing. Both have
  // been sent before, so neither may go again.
  for (const form of [original, edited]) {
    vi.setSystemTime(Date.now() + DAY);
    library.items = form && [{ ...form, edited: { firstId: original?.id ?? '', at: Date.now() } }];
    // It counts as a change of the library.
    await app.controls.addPhonePhoto({});
    await app.advance(SETTLED);
  }
  // Four files: the two forms and the two photos added only to announce a change. As many sends
  // show that neither form was sent a second time.
  expect([onBox().length, sends()]).toEqual([4, 4]);
});

test('a new phone of another model sends nothing again that the old one has backed up', async () => {
  const { app, folder, switchOn, sends, onPhone, onBox, progress, comeBack } = await startBackup();
  await switchOn();
  const { box } = app.box.world;
  // Giving the folder another model's name turns it into the folder of the old phone. The new
  // phone has to look for its photos there, too, although it would itself write elsewhere.
  box.content.change(itemAt(box, owner, folder), { name: 'Acme Zero Camera Backup' });
  forgetBackup(app);
  await app.restart();
  await app.advance(SETTLED);
  await switchOn();
  expect([sends(), await progress()]).toMatchObject([(await onPhone()).length, DONE]);

  const { name, sha256: hash } = await app.controls.addPhonePhoto({});
  await comeBack();
  // Only the new photo stands in the folder of this phone: the old files were recognised where
  // they are, neither copied nor moved.
  expect(onBox()).toEqual([{ name, hash }]);
});

// The other person's file has the very bytes of this phone's newest photo. Its hash would fit, but
// it belongs to somebody else, so the photo must be sent all the same.
test.each(['android', 'ios'] as const)(
  'pvo: what somebody else has backed up into the same share is no backup of this %s phone',
  async (os) => {
    const { app, switchOn, onPhone, folder } = await startBackup({ edition: 'pvo', os });
    const { content } = app.box.world.box;
    const share = content.create({ name: 'Phones', ownerId: owner.id, parentID: homeOf(app.box.world.box, owner).id });
    const theirs = content.create({ name: 'Acme Two Camera Backup', ownerId: partner.id, parentID: share.id });
    const sample = phoneLibraryOf(app.box.world).items?.[0];
    content.create({ name: 'Theirs.jpg', ownerId: partner.id, parentID: theirs.id, body: sample?.body });
    await switchOn(share.id);
    const own = content.tree.named(share, folder);
    // If the phone has made no folder of its own the list is empty, and the comparison fails
    // instead of throwing.
    expect(hashes(own ? content.tree.children(own).map(({ body }) => ({ hash: body?.hash })) : [])).toEqual(
      hashes(await onPhone()),
    );
  },
);

test('a pause, power saving and a cellular network each stop a send, which then goes on into the same file', async () => {
  const { app, switchOn, onBox, onPhone, progress, sends } = await startBackup({ onPhone: 1 });
  const { transfers } = await import('@/platform/transfers');
  // Each entry turns one obstacle on or off. The last is lifted in another way than it is set up:
  // the phone stays on the cellular network, and the setting that allows its use is switched on.
  const holds = [
    (isOn: boolean) => app.settle(() => transfers.toggleBackupPaused(isOn)),
    (isOn: boolean) => app.controls.setLowPower({ isOn }),
    (isOn: boolean) =>
      isOn
        ? app.controls.setNetwork({ type: 'cellular' })
        : app.dispatch(app.actions.backupActions.onUseCellDataForBackupSet(true)),
  ];
  // One stall for each obstacle, so that an unfinished upload is at hand every time one is set up.
  await app.controls.spoilUploads({ how: 'stall', times: holds.length });
  await switchOn();

  for (const [before, hold] of holds.entries()) {
    await hold(true);
    await app.advance(10_000);
    // In the first round one send has been made, and lifting the obstacle makes it two, which
    // stalls again for the next round. After three rounds the fourth send completes. As the box
    // then holds exactly one file, all four went into the same one.
    expect([sends(), await progress()]).toMatchObject([before + 1, { isCompleted: false, ImagesLeft: 1 }]);
    await hold(false);
    expect(sends()).toBe(before + 2);
  }
  expect(onBox()).toEqual(await onPhone());
});

test('power saving is said to hold up the backup only while a photo waits', async () => {
  const { app, switchOn } = await startBackup({ screens: true });
  await switchOn();
  await app.press('Menu');
  await app.controls.setLowPower({ isOn: true });
  await app.advance(5000);
  // getByText throws when nothing matches, so these calls are assertions in themselves. With all
  // photos sent, power saving must not change the text.
  screen.getByText(/^Photos backed up/);
  await app.controls.addPhonePhoto({});
  await app.advance(5000);
  screen.getByText(/charge it above 20%/);
  await app.controls.setLowPower({ isOn: false });
  await app.advance(5000);
  screen.getByText(/^Photos backed up/);
});

test.each([
  ['is rotated on the phone', 1000],
  ['shows its place to the app from now on', 0],
])('a photo that %s while it is on its way arrives as it then is, and once', async (_, later) => {
  const { app, switchOn, onBox, progress, sends } = await startBackup({ onPhone: 1 });
  await switchOn();
  // After the restart the new photo is met by a fresh run, with the first one already stored; the
  // two sends expected below are one for each photo.
  await app.restart();
  await app.advance(SETTLED);
  // Holds back the creation of the file on the box for a second, which gives the test time to
  // change the photo while its upload is under way.
  await app.controls.addFault({ match: '/sdk/v2/files', method: 'POST', delayMs: 1000, times: 1 });
  const { name } = await app.controls.addPhonePhoto({});
  const [path = '', file] = [...app.phone.disk.stored].find(([each]) => each.endsWith(name)) ?? [];
  // Keeps the first nine bytes and sets the rest to zero, so the length stays the same and only
  // the content tells the two forms apart.
  const bytes = Buffer.from(file?.content ?? '').fill(0, 9);
  // With 0 the clock stands still between the two forms, so a comparison of times finds no
  // difference either.
  vi.setSystemTime(Date.now() + later);
  app.phone.disk.put(path, bytes);
  await app.advance(SETTLED);
  const hash = createHash('sha256').update(bytes).digest('hex');
  expect([onBox()[0], sends(), await progress()]).toMatchObject([{ name, hash }, 2, DONE]);
});

test.each(['and the run goes on', 'and power saving then stops the run'])(
  'one that is rotated to and fro meanwhile stays on the box, too, %s',
  async (what) => {
    const { app, switchOn, onBox, progress } = await startBackup({ onPhone: 1 });
    await switchOn();
    // Two delays, one for creating the file and one for its content, so that the changes below
    // fall into different stages of the upload.
    await app.controls.addFault({ match: '/sdk/v2/files', method: 'POST', delayMs: 1000, times: 1 });
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 1000, times: 1 });
    const { name } = await app.controls.addPhonePhoto({});
    const [path = '', file] = [...app.phone.disk.stored].find(([each]) => each.endsWith(name)) ?? [];
    const upright = Buffer.from(file?.content ?? '');
    const rotated = Buffer.from(upright).fill(0, 9);
    const library = phoneLibraryOf(app.box.world);
    // The photo ends in the form that it took first. A backup that remembers this form as sent,
    // but then removes or overwrites the file because of the one in between, would leave the box
    // without it.
    for (const bytes of [rotated, upright, rotated]) {
      app.phone.disk.put(path, bytes);
      library.items = library.items?.map((item) =>
        item.name === name ? { ...item, edited: { firstId: item.id, at: Date.now() } } : item,
      );
      // Slightly longer than one delay of the box, so each change meets the upload one stage
      // further on.
      await app.advance(1200);
    }
    // Stops the run after the last change and lets it go again, so that whatever was still to be
    // tidied up is left to a later run.
    if (what.includes('stops')) {
      await app.controls.setLowPower({ isOn: true });
      await app.advance(2000);
      await app.controls.setLowPower({ isOn: false });
    }
    await app.advance(60_000);
    const hash = createHash('sha256').update(rotated).digest('hex');
    expect([onBox()[0], await progress()]).toMatchObject([{ name, hash }, DONE]);
  },
);

test('one that was sent by hand and rotated meanwhile stays there, too, when that upload is stopped', async () => {
  const { app, switchOn, onBox, folder, progress } = await startBackup({ onPhone: 1 });
  const { world } = app.box;
  await switchOn();
  // Power saving holds the backup back, so the photo can first be sent by hand.
  await app.controls.setLowPower({ isOn: true });
  await app.controls.addPhonePhoto({});
  const [{ id = '', name = '' } = {}] = phoneLibraryOf(world).items ?? [];
  // The upload by hand goes into the backup's own folder, where both could take the same file for
  // theirs.
  const selectedFolder = world.box.content.tree.named(homeOf(world.box, owner), folder)?.id;
  const items = [{ id, uri: `http://simulator.test/simulator/library/items/${id}/${name}` }];
  // Spoils the upload by hand; the photo is then changed on the phone to what has arrived.
  await app.controls.spoilUploads({ how: 'corrupt' });
  await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder, items }));
  await app.advance(START_PAUSE + 500);

  // What has arrived is how the phone now has it.
  const [path = '', file] = [...app.phone.disk.stored].find(([each]) => each.endsWith(name)) ?? [];
  const rotated = Buffer.from(file?.content ?? '');
  // Inverts the first byte, which changes it whatever it was: 255 becomes 0, for example. The rest
  // stays as it is.
  app.phone.disk.put(path, rotated.fill(~rotated.readUInt8(), 0, 1));
  await app.controls.setLowPower({ isOn: false });
  expect(await progress()).toMatchObject(DONE);
  // Kept before the upload is stopped and compared after it. Stopping removes what the upload has
  // made, and must spare the file that the backup now counts as its own.
  const backedUp = onBox();
  await app.dispatch(app.actions.uploads.onCancelUploads(true));
  await app.advance(5000);
  expect([backedUp.length, onBox()]).toEqual([2, backedUp]);
});

test('items that fail stay left while the rest goes on, and only a new failure is news', async () => {
  const { app, switchOn, onBox, onPhone, progress, comeBack } = await startBackup();
  const all = await onPhone();
  const spoil = (at: number, isSpoiled: boolean) =>
    app.controls.spoilPhonePhoto({ name: all[at]?.name ?? '', isSpoiled });
  await spoil(0, true);
  await switchOn();
  // A run counts as completed although one item is left: the spoiled photo has been tried and must
  // not hold up the other two.
  expect([onBox(), await progress()]).toMatchObject([all.slice(1), { isCompleted: true, ImagesLeft: 1 }]);

  // Marks the failure as seen. The same photo fails again after the restart and the return, and
  // that must not count as something new to tell.
  await app.dispatch(app.actions.backupActions.onErrorStateWasShown(true));
  await app.restart();
  await comeBack();
  expect(app.state.autoBackupProgress.isErrorStateWasShown).toBe(true);

  // Spoils enough uploads for the new photo to fail for good in this run. Now a second item is
  // left, and this failure does clear the mark.
  await app.controls.spoilUploads({ how: 'corrupt', times: 3 });
  await app.controls.addPhonePhoto({});
  await app.advance(8000);
  expect(await progress()).toMatchObject({ isCompleted: true, ImagesLeft: 2 });
  expect(app.state.autoBackupProgress.isErrorStateWasShown).toBe(false);

  // With the cause gone, the photo that failed first is sent, and so is the second, whose spoiled
  // uploads are used up.
  await spoil(0, false);
  expect([onBox(), await progress()]).toMatchObject([await onPhone(), DONE]);
});

test('on a phone without room a run with an item left ends all the same', async () => {
  const { app, switchOn, onPhone, progress } = await startBackup();
  const { store } = await import('@/store/access');
  // Saving the state fails each time. The run must not wait for it or end with it, or the progress
  // would stay unfinished.
  vi.spyOn(store.persistor, 'flush').mockRejectedValue(new Error('No space left'));
  const [photo] = await onPhone();
  await app.controls.spoilPhonePhoto({ name: photo?.name ?? '', isSpoiled: true });
  await switchOn();
  expect(await progress()).toMatchObject({ isCompleted: true, ImagesLeft: 1 });
});

test('a scan that sees only some photos is never complete', async () => {
  const { app, switchOn, progress, comeBack } = await startBackup();
  await switchOn();
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: true } });
  await comeBack();
  // The scan has ended, yet completion is withheld, because the photos that the app may not see
  // cannot be known to be stored.
  expect(await progress()).toMatchObject({ isCompleted: false, isScanning: false });
});

test('an item for which the box has no room is sent again after the others', async () => {
  const { app, switchOn, onBox, onPhone, progress, sends } = await startBackup();
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507, times: 1 });
  await switchOn();
  // Four sends for three photos: the one that was refused goes a second time. The fault applies
  // once, so the box takes it then.
  expect([onBox(), sends()]).toEqual([await onPhone(), 4]);
  expect(await progress()).toMatchObject(DONE);
});

test('a full box says so and is left without an empty file, and the backup goes on once there is room', async () => {
  const { app, switchOn, onBox, onPhone, progress } = await startBackup();
  // Ten bytes are less than any of the photos needs, so each is refused. The file that was created
  // before its content was refused must be gone again.
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  expect(await progress()).toMatchObject({ isDeviceFull: true, isCompleted: false, ImagesLeft: 3 });
  expect(onBox()).toEqual([]);

  await app.controls.setCapacity({});
  // No hint is given that there is room, so the backup has to try again by itself within this
  // minute.
  await app.advance(60_000);
  expect([onBox(), await progress()]).toMatchObject([await onPhone(), { ...DONE, isDeviceFull: false }]);
});

test('who makes room on a box that has long been full sees the backup go on', async () => {
  const { app, switchOn, progress } = await startBackup({ photos: 3 });
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  // After three hours the tries may lie far apart. Deleting through the app must start one at once
  // instead of leaving the person to wait for the next.
  await app.advance(3 * 3_600_000);
  expect(await progress()).toMatchObject({ isDeviceFull: true });

  const [film] = app.state.media.files ?? [];
  await app.controls.setCapacity({});
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([film?.id ?? '']));
  await app.advance(SETTLED);
  expect(await progress()).toMatchObject({ ...DONE, isDeviceFull: false });
});

test('room that somebody else makes on a box that has long been full is found within a minute', async () => {
  const { app, switchOn, progress } = await startBackup();
  // setHardware is what the box tells of its disk, setCapacity what it really takes. Both are set,
  // as the app can read the first without sending anything.
  await app.controls.setHardware({ capacity: 1e9, used: 1e9 });
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  await app.advance(3 * 3_600_000);
  expect(await progress()).toMatchObject({ isDeviceFull: true });

  await app.controls.setCapacity({});
  await app.controls.setHardware({ capacity: 1e9, used: 5e8 });
  // Nothing happens in the app itself here, so the room can only be noticed by asking the box
  // again about its disk.
  await app.advance(65_000);
  expect(await progress()).toMatchObject({ ...DONE, isDeviceFull: false });
});

test('a box that tells that it is full is sent no film in vain, each time that the app is opened', async () => {
  const { app, switchOn, progress, sends, comeBack } = await startWithItems(...Array(9).fill(true));
  await app.controls.setHardware({ capacity: 1e9, used: 1e9 });
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  // Taken after the first run, in which a send may have been needed to find the box full. Three
  // visits and a restart must then add none, as the box itself tells that it has no room.
  const before = sends();
  for (let visit = 0; visit < 3; visit++) await comeBack();
  await app.restart();
  await app.advance(SETTLED);
  expect([await progress(), sends()]).toMatchObject([{ isDeviceFull: true, VideosLeft: 9 }, before]);

  await app.controls.setCapacity({});
  await app.controls.setHardware({ capacity: 1e9, used: 5e8 });
  await comeBack();
  expect(await progress()).toMatchObject(DONE);
});

/** An iPhone that holds only films, of these sizes, and a box that tells of 100 free bytes. */
async function startWithFilms(...sizes: number[]) {
  const backup = await startWithItems(...sizes.map(() => true));
  const library = phoneLibraryOf(backup.app.box.world);
  library.items = library.items?.map((item, at) => {
    // Each film has exactly the wanted length and consists of its own number: the fourth of 50
    // bytes is fifty times the character 3.
    const bytes = Buffer.alloc(sizes[at] ?? 0, `${at}`);
    return { ...item, body: { ...item.body, ...bodyOf('video/mp4', bytes) } };
  });
  // Used space is the whole less 100, so the box tells of 100 free bytes, and the next line makes
  // it accept just as many. Tests that want a box to take less than it tells lower the second
  // value afterwards.
  await backup.app.controls.setHardware({ capacity: 1e9, used: 1e9 - 100 });
  await backup.app.controls.setCapacity({ bytes: 100 });
  return backup;
}

// stored gives positions in the library, so 4 is the film of ten bytes behind four of 9000 that
// cannot fit into 100.
test('a short film that fits into the last room is backed up, though longer ones stand before it', async () => {
  const { app, switchOn, stored } = await startWithFilms(9000, 9000, 9000, 9000, 10);
  await switchOn();
  await app.advance(600_000);
  expect(stored()).toEqual([4]);
});

test('a short film is backed up at once into the last room, though dozens of long ones stand before it', async () => {
  const { app, switchOn, sends, stored } = await startWithFilms(...Array(29).fill(9000), 10);
  await switchOn();
  await app.advance(SETTLED);
  // Two sends in all, though 29 films stand before the short one. Trying each of them first would
  // take thirty, so sizes have to be compared with the room that the box tells of.
  expect([stored(), sends()]).toEqual([[29], 2]);
});

test('a box that takes less than it tells is not sent one short film after the other', async () => {
  const { app, switchOn, sends, progress } = await startWithFilms(9000, ...Array(29).fill(50));
  // The box still tells of 100 bytes but takes ten, so every film of 50 looks as if it would fit
  // and is refused. After two sends the backup must believe the refusals, or it would try all 29.
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  await app.advance(SETTLED);
  expect([await progress(), sends()]).toMatchObject([{ isDeviceFull: true, VideosLeft: 30 }, 2]);
});

test('a full box is told within two minutes, though hundreds of films are yet to be compared', async () => {
  const { app, switchOn, progress, stored } = await startWithFilms(...Array(99).fill(9000), 10);
  const { photoLibrary } = await import('@/platform/photo-library');
  const fileOf = photoLibrary.fileOf;
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation(async (...how) => {
    // Every file takes five seconds to come. A hundred of them need 500 seconds, far more than the
    // two minutes within which the person has to be told.
    await new Promise((resolve) => setTimeout(resolve, 5000));
    return fileOf(...how);
  });
  await switchOn();
  let seconds = 0;
  // Looks every five seconds and stops as soon as the box is reported full. If it is not, the
  // count reaches 120 and the next line fails.
  for (; seconds < 120 && !(await progress())?.isDeviceFull; seconds += 5) await app.advance(5000);
  expect(seconds).toBeLessThan(120);
  // The comparing has hours to end, and the one film that fits must then still have found its way
  // to the box.
  await app.advance(4 * 3_600_000);
  expect(stored()).toEqual([99]);
});

test('room that is made while a full box still refuses is found at once', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup({ photos: 3 });
  const deleteOne = () =>
    app.dispatch(app.actions.files.onDeleteMultipleSelected([app.state.media.files?.[0]?.id ?? '']));
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  await app.advance(3 * 3_600_000);

  // Answers the next two attempts with a refusal after three seconds. The first deletion starts
  // one, and two seconds later, while it still waits, the room really appears.
  await app.controls.addFault({ match: '/sdk/v2/files', method: 'POST', status: 507, delayMs: 3000, times: 2 });
  await deleteOne();
  await app.advance(2000);
  await app.controls.setCapacity({});
  // This second deletion falls into the running attempt. It must be remembered beyond the refusal
  // that follows, or the backup would go back to its long pause.
  await deleteOne();
  await app.advance(SETTLED);
  expect(onBox()).toEqual(await onPhone());
});

test('a film that a full box refuses at its end is not sent again and again', async () => {
  const { app, switchOn, sends } = await startBackup();
  // Long enough for the box to tell in its news of the empty file, and then that it is gone.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507, delayMs: 45_000 });
  await switchOn();
  await app.advance(3 * 3_600_000);
  const before = sends();
  await app.advance(3 * 3_600_000);
  // With 45 seconds for each refusal, sending without a pause would make up to 240 attempts in
  // three hours. The box's own news of the file that comes and goes must not be taken for new
  // room, as that would start each next attempt.
  expect(sends() - before).toBeLessThan(15);
});

/** An iPhone whose library holds these, the newest first. */
async function startWithItems(...areFilms: boolean[]) {
  const backup = await startBackup({ os: 'ios' });
  const { world } = backup.app.box;
  // The position serves as the number of the item and as its age in days, so item 0 is from now
  // and item 2 from two days ago.
  const items = areFilms.map((isFilm, daysAgo) => drawnItem(world, daysAgo, Date.now() - daysAgo * DAY, isFilm));
  phoneLibraryOf(world).items = items;
  // Turns the finished files on the box back into positions in the library. Files without a hash
  // are still unfinished and drop out, and a file whose name belongs to none of the items gives
  // -1. It compares with the items of the start, even if the library is changed later.
  const stored = () =>
    backup.onBox().flatMap(({ name, hash }) => (hash ? items.findIndex((item) => item.name === name) : []));
  return { ...backup, stored };
}

test('a film that is too large is fetched from the cloud of an iPhone once, and not each time that the app is opened', async () => {
  const { app, switchOn, comeBack, progress, stored } = await startWithItems(true, false);
  const library = phoneLibraryOf(app.box.world);
  const [film, photo] = library.items ?? [];
  if (!film || !photo) throw new Error('The phone has too few items');
  // Only the stated size is six billion bytes; the content stays as it was.
  library.items = [{ ...film, body: { ...film.body, size: 6e9 } }, photo];
  const { openSource } = app.phone.disk;
  let fetches = 0;
  // Counts how often the film is opened and reports the size that the library gives at that
  // moment, so cutting the film later takes effect here, too. Other files pass through unchanged.
  app.phone.disk.openSource = async (path) => {
    const source = await openSource(path);
    if (!path.endsWith(film.name)) return source;
    fetches++;
    return { ...source, size: library.items?.[0]?.body.size ?? 0 };
  };
  await switchOn();
  await comeBack();
  await app.restart();
  await app.advance(SETTLED);
  // One fetch has to last for the first run, the return and the restart, so the verdict must be
  // kept in storage. The photo behind the film is stored meanwhile.
  expect([await progress(), fetches, stored()]).toMatchObject([{ isCompleted: true, VideosLeft: 1 }, 1, [1]]);

  // It is cut.
  library.items = [film, photo];
  // The library was changed directly, and touching the film is what announces it. The film now has
  // its normal size and must be looked at again.
  await app.controls.editPhonePhoto({ name: film.name, isOnlyTouched: true });
  await app.advance(SETTLED);
  expect([await progress(), stored().sort()]).toMatchObject([DONE, [0, 1]]);
});

test.each([
  ['comes after ten minutes', 600_000],
  ['comes only if it is asked for anew', undefined],
])(
  'a photo that %s from the cloud of an iPhone keeps others waiting for minutes, and counts as left',
  async (_, time) => {
    const { app, switchOn, comeBack, progress, stored } = await startWithItems(false, false, false);
    const { photoLibrary } = await import('@/platform/photo-library');
    const { fileOf } = photoLibrary;
    const late = phoneLibraryOf(app.box.world).items?.[0]?.name ?? '';
    let asked = 0;
    vi.spyOn(photoLibrary, 'fileOf').mockImplementation(async (uri) => {
      // Only the first request for this photo waits. Without a time no timer is set and the
      // promise stays open for good, as with a phone that has lost the request.
      if (uri.endsWith(late) && asked++ === 0) await new Promise<void>((resolve) => time && setTimeout(resolve, time));
      return fileOf(uri);
    });
    const left = { isCompleted: true, ImagesLeft: 1 };
    await switchOn();
    await app.advance(180_000);
    // After three minutes the two others are stored, while the late photo has been asked for once
    // and counts as left.
    expect([stored().sort(), await progress(), asked]).toMatchObject([[1, 2], left, 1]);

    // Coming back while the phone may still be fetching must not ask for the photo a second time.
    await comeBack();
    await app.advance(60_000);
    expect([await progress(), asked]).toMatchObject([left, 1]);
    // In the first row the answer now comes by itself. In the second the clock is moved twelve
    // hours ahead, after which the old request is given up and the photo is asked for anew.
    if (time) await app.advance(time);
    else vi.setSystemTime(Date.now() + 43_200_000);
    await comeBack();
    await app.advance(SETTLED);
    expect([stored().sort(), await progress()]).toMatchObject([[0, 1, 2], DONE]);
  },
);

/** An iPhone with two photos, on which somebody has picked a film that lies in the phone's cloud until it is told to `come`. */
async function startWithFilmInCloud() {
  const backup = await startWithItems(false, false);
  const { app } = backup;
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  let come = (_: string) => {};
  // The function given to Promise runs at once, so come is already the real resolver when it is
  // returned below.
  const film = new Promise<string>((resolve) => (come = resolve));
  // Only the address "film" leads to the open promise; the two photos of the library are fetched
  // as usual.
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation((uri) => (uri === 'film' ? film : fileOf(uri)));
  async function pick(uri: string, isVideo: boolean) {
    const items = [{ id: uri, uri, isVideo }];
    await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: 'root', items }));
    // Waits until the upload by hand has begun, so that callers start with the phone already
    // fetching.
    await app.advance(START_PAUSE);
  }
  await pick('film', true);
  return { ...backup, come, pick };
}

test('the backup goes on while the phone fetches a film that was picked by hand, and gives way once that is sent', async () => {
  const { app, switchOn, comeBack, progress, come } = await startWithFilmInCloud();
  await switchOn();
  await app.advance(20_000);
  // The upload by hand is open all this time, but as it is only fetching, it uses no connection
  // and the backup may finish.
  expect(await progress()).toMatchObject(DONE);

  // The file is put in place before its path is announced, as the upload opens it right away. The
  // stall then keeps that upload busy while the new photo waits.
  app.phone.disk.put('/library/film.mov', Buffer.from('It moves'));
  await app.controls.spoilUploads({ how: 'stall' });
  come('/library/film.mov');
  await app.advance(20_000);
  await app.controls.addPhonePhoto({});
  await comeBack();
  await app.advance(20_000);
  // The photo is held back as long as the upload by hand is being sent, and goes within the next
  // minute.
  expect(await progress()).toMatchObject({ ImagesLeft: 1 });
  await app.advance(60_000);
  expect(await progress()).toMatchObject(DONE);
});

test.each([
  ['a photo that is picked while the phone fetches a film', false],
  ['a film that is picked after another was cancelled, which the phone still fetches', true],
])('the backup gives way to %s', async (_, isCancelled) => {
  const { app, switchOn, progress, pick } = await startWithFilmInCloud();
  await app.advance(10_000);
  // Cancelling does not end the phone's own fetching. The backup must not take that forgotten
  // fetch for the state of the film picked next.
  if (isCancelled) await app.dispatch(app.actions.uploads.onCancelUploads());
  app.phone.disk.put('/library/next', Buffer.from('The next'));
  await app.controls.spoilUploads({ how: 'stall' });
  await pick('/library/next', isCancelled);
  await app.advance(10_000);
  await switchOn();
  await app.advance(5000);
  // Both photos are still left, as the upload by hand is really being sent, even though the phone
  // is fetching something at the same time.
  expect(await progress()).toMatchObject({ ImagesLeft: 2 });
  await app.advance(90_000);
  expect(await progress()).toMatchObject(DONE);
});

test('no photo waits for long for the moving half of another, and one that comes too late is not kept', async () => {
  const { app, switchOn, comeBack, progress, stored } = await startWithItems(false, false);
  const { photoLibrary } = await import('@/platform/photo-library');
  const late = phoneLibraryOf(app.box.world).items?.[0]?.name ?? '';
  const made: string[] = [];
  // The first request for the moving half takes ten minutes, later ones answer at once. Each path
  // that was handed out is noted, so the end of the test can see whether a file was left behind at
  // any of them.
  const takeMovingHalf = async (_: string, placeFor: (extension: string) => string) => {
    const path = placeFor('.mov');
    made.push(path);
    if (made.length === 1) await new Promise((resolve) => setTimeout(resolve, 600_000));
    app.phone.disk.put(path, Buffer.from('It moves'));
    return path;
  };
  Object.assign(photoLibrary, { livePhotos: { has: async (uri: string) => uri.endsWith(late), takeMovingHalf } });
  await switchOn();
  await app.advance(100_000);
  // The newest picture itself is stored, but still counts as left while its moving half is
  // awaited, and so does the photo behind it.
  expect([stored(), await progress()]).toMatchObject([[0], { ImagesLeft: 2 }]);
  await app.advance(60_000);
  // The -1 is the moving half, whose name is not among the items. It comes from a later request;
  // the first is still waiting.
  expect([stored().sort(), await progress()]).toMatchObject([[-1, 0, 1], DONE]);
  // Lets the first request end at last. It writes its file long after the photo was dealt with,
  // and that file has to be removed from the phone.
  await app.advance(600_000);
  await comeBack();
  expect(made.filter((path) => app.phone.disk.stored.has(path))).toEqual([]);
});

/** An iPhone that has just taken one photo, of these bytes. `put` lays what an iPad sends beside its folder. */
async function startBesidePad(bytes: Buffer) {
  const backup = await startWithItems(false);
  const { world } = backup.app.box;
  const { content } = world.box;
  // Takes the hash from the actual bytes, so the same picture has the same hash on the phone and
  // in the iPad's folder.
  const bodyWith = (sent: Buffer) => ({
    ...bodyOf('image/jpeg', sent),
    hash: createHash('sha256').update(sent).digest('hex'),
  });
  const library = phoneLibraryOf(world);
  library.items = library.items?.map((item) => ({ ...item, body: { ...item.body, ...bodyWith(bytes) } }));
  const [{ name = '', takenAt = 0 } = {}] = library.items ?? [];
  const ownerId = owner.id;
  const { id: parentID } = content.create({
    name: 'iPad Camera Roll Backup',
    ownerId,
    parentID: homeOf(world.box, owner).id,
  });
  // Lays a file into the iPad's folder under the name of the phone's photo unless told otherwise,
  // and dates it that many days before the photo. The order of the calls is the order in which the
  // iPad has sent.
  function put(sent: Buffer, daysAgo = 0, as = name) {
    const cTime = takenAt - daysAgo * DAY;
    return content.create({ name: as, ownerId, parentID, takenAt: cTime, cTime, body: bodyWith(sent) });
  }
  // Here folder is the id of the iPad's folder, while the helper of startBackup gives the name of
  // the phone's own.
  return { ...backup, folder: parentID, put };
}

test.each([
  ['an earlier form', 0],
  ['one of years ago', 1000],
])('a photo that an iPad has sent beside %s is not sent again by the iPhone that has taken it', async (_, daysAgo) => {
  const bytes = Buffer.from('A cake');
  const { app, folder, switchOn, put, sends, progress } = await startBesidePad(bytes);
  put(Buffer.from('Another'), daysAgo);
  // Fills the folder between the namesake and the wanted file, so that the wanted one cannot be
  // found merely by reading the first entries in order of arrival.
  for (let file = 0; file < 400; file++) put(Buffer.from(`${file}`), 500, `${file}.jpg`);
  put(bytes);
  await switchOn();
  expect([sends(), await progress()]).toMatchObject([0, DONE]);
  // Tens of thousands may lie there.
  const pages = app.box.requests(`ids=${folder}`);
  // One request must be enough in spite of 402 files, so the box has to be asked for the latest
  // ones and not for page after page.
  expect(pages).toHaveLength(1);
});

test.each([
  ['refuses, as an old one does,', { status: 400 }, 0],
  ['finds nothing when it is asked', { status: 404 }, 0],
  ['takes too long', { isSilent: true }, 60_000],
])('a box that %s to tell what an iPad has sent last gets the photo all the same', async (_, fault, after) => {
  const { app, switchOn, put, sends, progress } = await startBesidePad(Buffer.from('A cake'));
  put(Buffer.from('Another'));
  // Strikes only the question for the latest files. The row with silence needs a minute more, as
  // the question has to time out before the photo goes.
  await app.controls.addFault({ match: 'orderBy=mTime', ...fault });
  await switchOn();
  await app.advance(after);
  // The iPad's only file is another picture of the same name, so the one send is right. A failed
  // question must not count as proof that the photo is there.
  expect([sends(), await progress()]).toMatchObject([1, DONE]);
});

/** Each photo of the phone is a live one from now on, with this moving half. */
async function makeLive({ phone }: TestApp, moving: Buffer, onAsked = async () => {}) {
  const { photoLibrary } = await import('@/platform/photo-library');
  // onAsked runs before the answer is given, so a test can set something up at the moment when the
  // app asks whether a photo is live.
  const has = () => onAsked().then(() => true);
  const takeMovingHalf = async (_: string, placeFor: (extension: string) => string) => {
    const path = placeFor('.mov');
    phone.disk.put(path, moving);
    return path;
  };
  Object.assign(photoLibrary, { livePhotos: { has, takeMovingHalf } });
}

test('the iPhone leaves the moving half of a live photo to the iPad that has just sent the picture', async () => {
  const bytes = Buffer.from('A cake');
  const moving = Buffer.from('It moves');
  const { app, switchOn, put, sends, progress } = await startBesidePad(bytes);
  await makeLive(app, moving);
  put(Buffer.from('Another'), 1000);
  const { name } = put(bytes);
  // The moving half lands on the box three seconds after the picture, in simulated time that
  // switchOn and the advance let pass. The iPhone has to allow for this delay instead of sending
  // its own half at once.
  setTimeout(() => put(moving, 0, name.replace('.jpg', '.mov')), 3000);
  await switchOn();
  await app.advance(SETTLED);
  expect([sends(), await progress()]).toMatchObject([0, DONE]);
});

// The last value of each row is how many halves must be on the box in the end: 2 for picture and
// movement, 1 for the picture alone.
test.each<[string, (app: TestApp) => Promise<unknown>, number]>([
  ['goes on into the same file', (app) => app.advance(120_000), 2],
  ['leaves the box with a sign-out', (app) => app.dispatch(app.actions.session.onLogout()), 1],
])('the moving half of a live photo that was cut off %s', async (_, act, whole) => {
  const moving = Buffer.from('It moves');
  const { app, switchOn, onBox, onPhone } = await startBackup({ os: 'ios', onPhone: 1 });
  let isCut = false;
  // The stall is ordered only when the app asks for the moving half, so it hits that one and not
  // the picture. The flag keeps a later question from cutting the upload again.
  await makeLive(app, moving, async () => {
    if (!isCut) await app.box.controls.spoilUploads({ how: 'stall' });
    isCut = true;
  });
  await switchOn();
  expect(onBox()).toHaveLength(2);
  await act(app);
  const halves = [...(await onPhone()), { hash: createHash('sha256').update(moving).digest('hex') }];
  // The list has the picture first and the movement second, so cutting it to 1 leaves the picture.
  // The sign-out may remove the unfinished half but not the finished picture.
  expect(hashes(onBox())).toEqual(hashes(halves.slice(0, whole)));
});

test.each<[string, (library: Library, film: Item) => void]>([
  ['deleted', (library, film) => library.remove(film)],
  ['emptied', (library, film) => film.body && library.write(film, { ...film.body, size: 0 })],
])('a film %s on the box while the phone fetched another for hours does not count as there', async (_, change) => {
  const { app, switchOn, put, onBox, comeBack, progress } = await startBesidePad(Buffer.from('A cake'));
  const { world } = app.box;
  await switchOn();
  await app.advance(SETTLED);
  const films = ['First', 'Second', 'Third'].map((text, at) => {
    const film = drawnItem(world, at, Date.now() - at * 1000, true);
    return { ...film, body: { ...film.body, ...bodyOf('video/mp4', Buffer.from(text)) } };
  });
  const [first, second] = films;
  // Makes the first film look like one that the iPad may already have sent, so the iPad's folder
  // is consulted. The file put next has the bytes of the third film, which is found there.
  put(Buffer.from('Another'), 1000, first?.name);
  const sent = put(Buffer.from('Third'));
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  let hours = 2;
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation(async (uri) => {
    const isSlow = uri.includes(second?.name ?? '');
    // The second film holds up the run for two hours, but only the first time. The third is dealt
    // with after it, long after the folder was read.
    if (isSlow && hours) await new Promise((resolve) => setTimeout(resolve, hours * 3_600_000));
    if (isSlow) hours = 0;
    return fileOf(uri);
  });
  phoneLibraryOf(world).items = films;
  await comeBack();
  await app.advance(60_000);
  // Changes the iPad's file while the phone is still fetching. What was read from the folder two
  // hours earlier must not be trusted any more when the turn of the third film comes.
  change(world.box.content, sent);
  await app.advance(3 * 3_600_000);
  // Four files are the photo from the start and all three films, the third now sent by the phone
  // itself.
  expect([onBox().length, await progress()]).toMatchObject([4, DONE]);
});

test('a long film keeps no photo waiting, and once it was cut off no other film', async () => {
  const { app, switchOn, stored } = await startWithItems(true, true, false, false);
  // Each upload takes 30 seconds, so the two photos are through after 60 and a film has just been
  // begun at 65.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 30_000 });
  await switchOn();
  await app.advance(65_000);
  expect(stored()).toEqual([2, 3]);
  // The restart cuts off that film. There is then time for only one upload, and it has to be the
  // other film, or a long one could be begun again at each start.
  await app.restart();
  await app.advance(SETTLED + 30_000);
  expect(stored()).toEqual([1, 2, 3]);
});

test('of the last month’s films the shortest are backed up first, as there may be Wi-Fi for minutes only, and then older ones', async () => {
  const { app, switchOn, stored } = await startWithItems(true, true, true, true);
  const library = phoneLibraryOf(app.box.world);
  const seconds = [900, 120, 60, 1];
  // The last film is the shortest but is dated sixty days further back, so it falls out of the
  // last month and must wait behind the film of 900 seconds.
  library.items = library.items?.map((item, at) => ({
    ...item,
    takenAt: at === 3 ? item.takenAt - 60 * DAY : item.takenAt,
    body: { ...item.body, duration: seconds[at] },
  }));
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 30_000 });
  await switchOn();
  const arrived: number[] = [];
  // Each round is one second longer than an upload, so one film arrives in each and the order can
  // be read off. The lengths 60, 120 and 900 belong to items 2, 1 and 0, with the old item 3 after
  // them.
  for (let sends = 0; sends < 4; sends++) {
    await app.advance(31_000);
    arrived.push(...stored().filter((film) => !arrived.includes(film)));
  }
  expect(arrived).toEqual([2, 1, 0, 3]);
});

test('a film that was cut off keeps no other waiting for whoever has left home and come back', async () => {
  const { app, switchOn, stored } = await startWithItems(true, true);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 30_000 });
  await switchOn();
  // The loss of Wi-Fi cuts off the film that is being sent. Once it is back, the other film goes
  // first, without any restart of the app.
  for (const type of ['cellular', 'wifi'] as const) {
    await app.advance(SETTLED);
    await app.controls.setNetwork({ type });
  }
  await app.advance(SETTLED + 30_000);
  expect(stored()).toContain(1);
});

test('nor does it for ever if they have left while the phone fetched the other from its cloud', async () => {
  const { app, switchOn, stored } = await startWithItems(true, true);
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  let first = '';
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation(async (uri) => {
    // The first file that is asked for comes at once; any other takes ten seconds. Each loss of
    // Wi-Fi can therefore strike while the second film is still being fetched, and that must not
    // give the first one precedence for good.
    first ||= uri;
    if (uri !== first) await new Promise((resolve) => setTimeout(resolve, 10_000));
    return fileOf(uri);
  });
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 30_000 });
  await switchOn();
  for (const type of ['cellular', 'wifi', 'cellular', 'wifi', 'cellular', 'wifi'] as const) {
    await app.advance(SETTLED);
    await app.controls.setNetwork({ type });
  }
  await app.advance(60_000);
  expect(stored()).toContain(1);
});

test('a film that the phone fetches from its cloud for longer than the app is open keeps no other waiting for ever', async () => {
  const { app, switchOn, stored } = await startWithItems(true, true, true);
  let longest = '';
  // A spy would be lost with the restart, which loads the modules anew, so the module itself is
  // replaced beforehand. The name of the endless film is kept outside and stays the same through
  // the second restart.
  vi.doMock(import('@/platform/photo-library'), async (original) => {
    const { photoLibrary } = await original();
    const fileOf = (uri: string) => {
      longest ||= uri;
      return uri === longest ? new Promise<never>(() => {}) : photoLibrary.fileOf(uri);
    };
    return { photoLibrary: { ...photoLibrary, fileOf } };
  });
  // A replaced module stays so beyond the test, so it is given back here even if an assertion
  // fails.
  onTestFinished(() => vi.doUnmock('@/platform/photo-library'));
  await app.restart();
  await switchOn();
  await app.advance(SETTLED);
  // In the first session the endless film still blocks the two others. The next session has to
  // know that it was begun in vain and put it behind them.
  expect(stored()).toEqual([]);
  await app.restart();
  await app.advance(SETTLED);
  expect(stored()).toHaveLength(2);
});

test('neither a new photo nor the first film waits until a slow box was asked for each film that was begun', async () => {
  const { app, switchOn, onBox, progress } = await startWithItems(...Array(8).fill(true));
  // The box creates each file and then fails to take its content, so eight unfinished files are
  // left, each remembered as begun.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 502 });
  await switchOn();
  await app.advance(60_000);
  expect([onBox().length, await progress()]).toMatchObject([8, { VideosLeft: 8, isCompleted: true }]);

  await app.controls.clearFaults({});
  // Asking about one begun file now takes five seconds. Eight in a row would take 40, more than
  // the 30 that are given below, so neither the photo nor a film may wait for all the answers.
  await app.controls.addFault({ match: '/sdk/v2/files/', method: 'GET', delayMs: 5000 });
  await app.restart({ atOnce: true });
  const { name } = await app.controls.addPhonePhoto({});
  await app.advance(30_000);
  const arrived = onBox().filter(({ hash }) => hash);
  // Unfinished files have no hash and are left out. Within the thirty seconds exactly one film and
  // the new photo have arrived.
  expect(arrived.map((file) => file.name)).toEqual([expect.stringMatching(/^VID/), name]);
});

test('a first backup of weeks goes on with its bar each time that the app is opened, and the next one begins anew', async () => {
  const { app, switchOn, progress } = await startBackup({ screens: true, onPhone: 13 });
  // Reads the percentage from the accessible value of the bar, as a screen reader would.
  const bar = () => Number(screen.getByRole('progressbar', { name: /left/ }).getAttribute('aria-valuenow'));
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 10_000 });
  await switchOn();
  await app.advance(55_000);
  await app.restart();
  await app.press('Menu');
  // Ten of the items belong to this backup, and at ten seconds each five have gone after 55. The
  // bar stands at 5 of 10, that is 50, and must not begin again at 0 of 5 because of the restart.
  expect([bar(), await progress()]).toMatchObject([50, { ImagesLeft: 5, ImagesTotal: 10 }]);

  await app.advance(60_000);
  expect(await progress()).toMatchObject(DONE);
  await app.restart();
  await app.press('Menu');
  await app.controls.addPhonePhoto({});
  // The first backup had ended, so its ten no longer count: one new photo makes 0 of 1.
  expect([bar(), await progress()]).toMatchObject([0, { ImagesLeft: 1, ImagesTotal: 1 }]);
});

test('a folder that is taken out of a first backup again does not count as sent, also after a restart', async () => {
  const { app, switchOn, progress } = await startBackup({ onPhone: 10 });
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await switchOn();
  const { onSetAutoBackupFolder } = app.actions.backupActions;
  // The first round chooses Messages and raises the total from the 7 of the camera roll to 9, the
  // second sends the same action and takes the folder out again. Each waits past the ten seconds
  // after which a change of folders takes effect.
  for (const ImagesTotal of [9, 7]) {
    await app.dispatch(onSetAutoBackupFolder('storage1', 'Messages', '/storage/emulated/0/Pictures/Messages'));
    await app.advance(15_000);
    expect(await progress()).toMatchObject({ ImagesTotal });
  }
  await app.restart();
  // The total must come back from storage as 7. Were it still 9, the two photos that were taken
  // out would look as if they had been sent.
  expect(await progress()).toMatchObject({ ImagesTotal: 7 });
});

test('who looks in the files whether a film is on the box reads that it is still on its way', async () => {
  const { app, switchOn, folder, onPhone } = await startBackup({ screens: true });
  const { world } = app.box;
  phoneLibraryOf(world).items = [drawnItem(world, 0, Date.now(), true)];
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 60_000 });
  await switchOn();
  await app.advance(5000);
  // Opens the folder itself in the files, where the unfinished film already has a row although its
  // content is not there yet.
  await app.dispatch(app.actions.files.onFolderSelected(await app.controls.findItem({ item: folder })));
  await app.advance(1000);
  const [film] = await onPhone();
  const row = () => screen.getByTestId(`link-to-open-${film?.name}`).textContent;
  expect(row()).toContain('Uploading…');
  // The delay of 60 seconds ends in this time, and the row has to change without being opened
  // again.
  await app.advance(70_000);
  expect(row()).not.toContain('Uploading…');
});

test('photos that are taken while a film is on its way do not wait for its end', async () => {
  const { app, switchOn, onBox, onPhone, progress } = await startWithItems(true);
  // The fault applies to one upload, which the film takes. The photos therefore meet a box of
  // normal speed, and their three rounds of five seconds end well before the film does.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 50_000, times: 1 });
  await switchOn();
  const arrived = () => onBox().filter(({ hash }) => hash).length;
  for (const count of [1, 2, 3]) {
    await app.controls.addPhonePhoto({});
    await app.advance(5000);
    expect([arrived(), await progress()]).toMatchObject([count, { ImagesLeft: 0, VideosLeft: 1, isCompleted: false }]);
  }
  await app.advance(50_000);
  expect([hashes(onBox()), await progress()]).toMatchObject([hashes(await onPhone()), DONE]);
});

test('a photo that is taken during a long first backup goes next, and none is sent twice', async () => {
  const { app, switchOn, onBox, onPhone, sends, progress } = await startBackup({ os: 'ios', onPhone: 40 });
  const [first] = await onPhone();
  // The first two contents are stored but their answers are cut off, so the phone does not learn
  // that they arrived. The uploads after them take twenty seconds each.
  await app.controls.addFault({ match: '/content', method: 'PUT', times: 2, isCut: true });
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await switchOn();
  await app.advance(360_000);
  // The box has two, but the answers were lost. Then the phone changes one by itself, and the other is moved.
  const library = phoneLibraryOf(app.box.world);
  // Gives the second item the mark of an edit and leaves its bytes alone. Its earlier identity is
  // lost to the backup, which has to recognise it on the box by what it contains.
  library.items = library.items?.map((item, at) =>
    at === 1 ? { ...item, edited: { firstId: 'moved', at: item.takenAt } } : item,
  );
  await app.controls.editPhonePhoto({ name: first?.name ?? '', isOnlyTouched: true });
  const { name } = await app.controls.addPhonePhoto({});
  // The upload that is under way ends within 20 seconds and the new photo needs 20 more, so 45 are
  // enough only if it goes next and not at the end of the line.
  await app.advance(45_000);
  expect(onBox().find((file) => file.name === name)?.hash).toBeDefined();
  await app.advance(600_000);
  // Forty items and the new photo make 41 sends, so neither of the two with lost answers went a
  // second time.
  expect([hashes(onBox()), sends(), await progress()]).toMatchObject([hashes(await onPhone()), 41, DONE]);
});

test('a film that has arrived does not count as left again while many photos are still sent beside it', async () => {
  const { app, switchOn, progress } = await startWithItems(true);
  const library = phoneLibraryOf(app.box.world);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 100_000 });
  await switchOn();
  const photos = [1, 2, 3, 4, 5].map((number) => drawnItem(app.box.world, number, Date.now() - number * 1000));
  // The photos are laid into the library while the film is being sent. The photo added in each
  // round below announces the change, and every upload is slow enough to keep the run open.
  library.items = [...photos, ...(library.items ?? [])];
  for (const seconds of [150, 300]) {
    await app.controls.addPhonePhoto({});
    await app.advance(seconds * 1000);
    // The total still names the film and none is left: new photos that join the run must not bring
    // back the count with which it began.
    expect(await progress()).toMatchObject({ VideosLeft: 0, VideosTotal: 1, isCompleted: false });
  }
});

test('a photo that is taken just before a film is sent goes beside it', async () => {
  const { app, switchOn, onBox } = await startWithItems(false, true);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await switchOn();
  await app.controls.addPhonePhoto({});
  // Three uploads of 20 seconds one after another would take 60. All three are complete after 45
  // only if the new photo is sent at the same time as the film.
  await app.advance(45_000);
  expect(onBox().map(({ hash }) => !!hash)).toEqual([true, true, true]);
});

test('a photo that is taken while a slow box makes the folder for a film goes into the same one', async () => {
  const { app, switchOn, stored } = await startWithItems(true);
  // The folder takes four seconds to be made, and the photo is added while that request is open.
  // Both runs have to wait for the same answer, or each would make a folder of its own and only
  // one item would be found in either.
  await app.controls.addFault({ match: '/sdk/v2/files', method: 'POST', delayMs: 4000 });
  await switchOn();
  await app.controls.addPhonePhoto({});
  await app.advance(30_000);
  expect(stored()).toHaveLength(2);
});

test('films for which a box has no room keep back no photo', async () => {
  const { app, switchOn, onBox, progress } = await startBackup({ os: 'ios' });
  const { world } = app.box;
  const [film, longFilm, ...photos] = [true, true, false, false].map((isVideo, daysAgo) =>
    drawnItem(world, daysAgo, Date.now() - daysAgo * DAY, isVideo),
  );
  phoneLibraryOf(world).items = [film, longFilm, ...photos].filter((item) => item !== undefined);
  // The room is exactly what the two photos need, so neither film can be stored without taking it
  // from them. The films are newer and stand first in the library.
  await app.controls.setCapacity({ bytes: photos.reduce((sum, { body }) => sum + body.size, 0) });
  await switchOn();
  expect(onBox().map(({ name }) => name)).toEqual(photos.map(({ name }) => name));
  expect(await progress()).toMatchObject({ isDeviceFull: true, ImagesLeft: 0, VideosLeft: 2 });
});

test('of several films, one that fits is backed up though two before it have no room', async () => {
  const { app, switchOn, onBox, progress } = await startBackup({ os: 'ios' });
  const { world } = app.box;
  const films = [0, 1, 2].map((daysAgo) => drawnItem(world, daysAgo, Date.now() - daysAgo * DAY, true));
  phoneLibraryOf(world).items = films.filter((item) => item !== undefined);
  // Only two refusals are prepared, and they are enough for the box to be reported full with all
  // three films left.
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507, times: 2 });
  await switchOn();
  expect(await progress()).toMatchObject({ isDeviceFull: true, VideosLeft: 3 });
  // Exactly one of the next uploads is accepted, the very first, and the rest are refused again.
  // It must be the third film's, so the next attempt may not simply start with the two that were
  // refused before.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 1, times: 1 });
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 507 });
  await app.advance(40_000);
  expect(onBox().map(({ name }) => name)).toEqual([films[2]?.name]);
  expect(await progress()).toMatchObject({ isDeviceFull: true, VideosLeft: 2 });
});

test('once a full box has room again, the newest photo comes first', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup({ os: 'ios', onPhone: 6 });
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  // The room appears before the uploads are made slow. In the 55 seconds that follow only a few
  // can end, and the newest photo must be among them.
  await app.controls.setCapacity({});
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await app.advance(55_000);
  const [newest] = await onPhone();
  expect(onBox()[0]?.hash).toBe(newest?.hash);
});

test('a film for which the backup finds no room ends no upload of a photo, though the menu is open', async () => {
  const { app, switchOn, progress } = await startBackup({ screens: true });
  const { world } = app.box;
  phoneLibraryOf(world).items = [drawnItem(world, 0, Date.now(), true)].filter((item) => item !== undefined);
  await app.controls.setCapacity({ bytes: 1000 });
  // The first slow upload is the film of the backup, the second the photo sent by hand. The film
  // is refused after five seconds, while the photo is still on its way for some seconds more.
  for (const delayMs of [5000, 10_000])
    await app.controls.addFault({ match: '/content', method: 'PUT', delayMs, times: 1 });
  await app.press('Menu');
  await switchOn();
  app.phone.disk.put('/library/one.jpg', Buffer.from('One'));
  const items = [{ id: 'one', uri: '/library/one.jpg' }];
  await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: 'root', items }));
  await app.advance(6000);
  // The box counts as full for the backup, but the menu stays as it is and the page about missing
  // room does not open.
  expect([await progress(), app.nav.getCurrentScene()]).toMatchObject([{ isDeviceFull: true }, 'DrawerOpen']);
  await app.advance(10_000);
  // Its three bytes are there in full, so the upload by hand was neither ended nor cut short.
  expect(await app.controls.readFolder()).toContainEqual(expect.objectContaining({ name: 'one.jpg', size: 3 }));
});

test('who opens the menu during an upload is not told of a box that was full before', async () => {
  const { app, switchOn, progress } = await startBackup({ screens: true });
  await app.controls.setCapacity({ bytes: 10 });
  await switchOn();
  await app.advance(600_000);
  expect(await progress()).toMatchObject({ isDeviceFull: true });

  // The box has room again but the backup has not noticed yet, so its last word is still that the
  // box is full. Opening the menu must not apply that old word to the upload that is going on.
  await app.controls.setCapacity({});
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000, times: 1 });
  app.phone.disk.put('/library/one.jpg', Buffer.from('One'));
  const items = [{ id: 'one', uri: '/library/one.jpg' }];
  await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: 'root', items }));
  await app.advance(1500);
  await app.press('Menu');
  expect(app.nav.getCurrentScene()).not.toBe('outOfSpace');
  await app.advance(20_000);
  expect(await app.controls.readFolder()).toContainEqual(expect.objectContaining({ name: 'one.jpg' }));
});

// Both rows end the backup in the middle of its first upload, whose file stands on the box without
// its content.
test.each([
  ['a sign-out', ({ actions }: TestApp) => actions.session.onLogout()],
  ['switching off', ({ actions }: TestApp) => actions.backupActions.onAutoBackupSet(false)],
])('%s takes the unfinished file off the box', async (_, end) => {
  const { app, switchOn, onBox } = await startBackup();
  await app.controls.spoilUploads({ how: 'stall' });
  await switchOn();
  expect(onBox()).toHaveLength(1);
  await app.dispatch(end(app));
  expect(onBox()).toEqual([]);
});

test('a box that is away when the backup is switched off loses the unfinished file once it is back', async () => {
  const { app, switchOn, onBox } = await startBackup();
  await app.controls.spoilUploads({ how: 'stall' });
  await switchOn();
  await app.controls.unplug({});
  // The file cannot be removed now, as the box is away. The restart that follows shows that the
  // duty to remove it is kept in storage and not only in memory.
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  await app.restart();
  await app.advance(SETTLED);
  // The box is still away, so this looks at its content directly and shows that the file is really
  // there to be removed.
  expect(onBox()).toHaveLength(1);
  await app.controls.plug({});
  await app.advance(60_000);
  expect(onBox()).toEqual([]);
});

test('an unfinished file leaves its box, though an earlier one lies on a box that is away', async () => {
  const { app, switchOn, onBox } = await startBackup({ before: ({ box }) => box.controls.addBox({}) });
  const { boxes } = app.box.world;
  const selected = app.select(getCurrentDeviceID);
  const other = [...boxes.values()].find(({ id }) => id !== selected);
  await app.controls.spoilUploads({ how: 'stall' });
  await switchOn();
  // The first unfinished file stays behind on a box that cannot be reached, and the second is
  // begun on the other. Removing them strictly in order would leave the second waiting for a box
  // that may not come back.
  await app.controls.unplug({ box: selected });
  await app.controls.spoilUploads({ how: 'stall' });
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: other?.id ?? '' }));
  await app.advance(SETTLED);
  expect([onBox(boxes.get(selected)), onBox(other)]).toMatchObject([{ length: 1 }, { length: 1 }]);

  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  await app.advance(SETTLED);
  expect([onBox(boxes.get(selected)), onBox(other)]).toMatchObject([{ length: 1 }, { length: 0 }]);
});

test('a photo that somebody edits on the box after its answer was lost is neither written over nor removed', async () => {
  const { app, switchOn, onBox, onPhone, folder } = await startBackup({ onPhone: 1 });
  const { box } = app.box.world;
  const [photo] = await onPhone();
  const edited = { name: photo?.name, hash: undefined };
  async function loseAnswerAndEdit() {
    // The box stores the content and the answer is lost, so the phone does not know whether its
    // file is complete.
    app.box.faults.add({ match: '/content', method: 'PUT', times: 1, isCut: true });
    await switchOn();
    const arrived = box.content.tree
      .children(itemAt(box, owner, folder))
      .find(({ body }) => body?.hash === photo?.hash);
    // The new content comes without a hash, which is how the edited file is told from the photo
    // further down.
    if (arrived) box.content.write(arrived, bodyOf('image/jpeg', Buffer.from('edited')));
  }
  await loseAnswerAndEdit();
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(false));
  // Switching off removes unfinished files, and this one is unfinished in the phone's view. It has
  // to be checked first, as the file now holds somebody else's work.
  expect(onBox()).toEqual([edited]);

  await loseAnswerAndEdit();
  await app.advance(2000);
  // Two edited files and one whole photo: the first edit was left alone, the second happened to a
  // further upload, and the photo was then sent once more into a file of its own.
  expect(onBox().map(({ hash }) => hash)).toEqual([undefined, photo?.hash, undefined]);
});

test('the backup keeps to its own box, and only uploads to that box end when it is full', async () => {
  const { app, switchOn, onBox, onPhone } = await startBackup({ before: ({ box }) => box.controls.addBox({}) });
  const own = app.box.world.boxes.get(app.select(getCurrentDeviceID));
  const other = [...app.box.world.boxes.values()].find((box) => box !== own);
  await switchOn();

  // Starts an upload by hand that stalls, then reports the backup's box as full. It returns how
  // many uploads by hand are left and whether the page about missing room has opened.
  async function uploadsAfterFullBackup() {
    await app.controls.spoilUploads({ how: 'stall' });
    app.phone.disk.put('/library/one.jpg', Buffer.from('One'));
    const items = [{ id: 'one', uri: '/library/one.jpg' }];
    await app.dispatch(app.actions.imagePicker.onLibraryItemsSelected({ selectedFolder: 'root', items }));
    await app.advance(1500);
    await app.dispatch(app.actions.autoBackupNotification.onAutoBackupProgress({ isDeviceFull: true }));
    return [app.state.uploads.uploadFiles.size, app.nav.getCurrentScene() === 'outOfSpace'];
  }
  // The upload goes to the same box as the backup, so it is ended as well. After the switch to the
  // other box the same report must leave it alone, which gives 1 and no page.
  expect(await uploadsAfterFullBackup()).toEqual([0, true]);

  await app.settle(() => app.nav.close('outOfSpace'));
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: other?.id ?? '' }));
  await app.advance(SETTLED);
  expect(app.told.map(({ type }) => type)).toContain(SETTINGS.DEVICE_SWITCHED);
  await app.controls.addPhonePhoto({});
  // The app now shows the other box, but the backup has not moved: its new photo goes to the first
  // one.
  expect([onBox(own), onBox(other)]).toEqual([await onPhone(), []]);

  expect(await uploadsAfterFullBackup()).toEqual([1, false]);
  // The person's own upload goes first.
  await app.controls.addPhonePhoto({ daysAgo: 1 });
  await app.advance(5000);
  // Still four, though a fifth photo is there: the stalled upload by hand has precedence even if
  // it goes to another box. Cancelling it lets the photo go within a second.
  expect(onBox(own)).toHaveLength(4);
  await app.dispatch(app.actions.uploads.onCancelUploads());
  await app.advance(1000);
  expect(onBox(own)).toEqual(await onPhone());
});

test('a box that was erased and set up anew while the app was closed gets every photo again', async () => {
  const { app, switchOn, onBox, onPhone, progress } = await startBackup();
  await switchOn();
  const { box } = app.box.world;
  // Replaces the content by that of a new box with other ids. The phone still has its record of
  // what it sent and must see that this no longer describes the box.
  box.content = await app.box.world.fill([owner.id], { idPrefix: 'new-' });
  await app.restart();
  await app.advance(SETTLED);
  expect([onBox(), await progress()]).toMatchObject([await onPhone(), DONE]);
});

test('the backup goes on to a box that is not on show and has moved house, though the app was open all the time', async () => {
  const { app, onBox } = await startBackup({ before: ({ box }) => box.controls.addBox({ owner: owner.email }) });
  const other = [...app.box.world.boxes.values()].find(({ id }) => id !== app.select(getCurrentDeviceID));
  const box = other?.id;
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: box ?? '' }));
  await app.dispatch(app.actions.backupActions.onAutoBackupSet(true));
  // This box is chosen for the backup only; the app keeps showing the other one. Its connection is
  // therefore not renewed by whatever the person looks at.
  expect(onBox(other)).toHaveLength(3);

  await app.controls.unplug({ box });
  await app.controls.addPhonePhoto({});
  await app.advance(60_000);
  // The box comes back under another way of reaching it. The address that the running app knows
  // leads nowhere, so it must be looked up again without a restart or a return to the app.
  await app.controls.moveWay({ box, way: 'relay' });
  await app.controls.plug({ box });
  await app.advance(61_000);
  expect(onBox(other)).toHaveLength(4);
});

test('whoever chooses another box for the backup because theirs no longer answers sees it go there at once', async () => {
  const { app, switchOn, onBox } = await startBackup({
    before: ({ box }) => box.controls.addBox({ owner: owner.email }),
  });
  const silent = app.select(getCurrentDeviceID);
  const other = [...app.box.world.boxes.values()].find(({ id }) => id !== silent);
  await switchOn();
  // The box does not refuse but stays silent, so the request for the new photo hangs. Choosing
  // another box has to break that off and not wait for it to time out.
  await app.controls.addFault({ match: `/box/${silent}/`, isSilent: true });
  await app.controls.addPhonePhoto({});
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: other?.id ?? '' }));
  await app.advance(1000);
  // All four have to arrive within that second: the three that the silent box already had and the
  // new one.
  expect(onBox(other)).toHaveLength(4);
});

test('a film that is long in coming from the phone’s cloud does not keep the backup from another box', async () => {
  const { app, switchOn, onBox } = await startWithItems(true, false, false);
  const { id } = await app.controls.addBox({ owner: owner.email });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  const { photoLibrary } = await import('@/platform/photo-library');
  const { fileOf } = photoLibrary;
  // The film stays with the phone for good and blocks the first run. The change of box must end
  // that run, or the two photos would not reach the new destination.
  vi.spyOn(photoLibrary, 'fileOf').mockImplementation((uri, ...how) =>
    uri.endsWith('.mp4') ? new Promise(() => {}) : fileOf(uri, ...how),
  );
  await switchOn();
  await app.dispatch(app.actions.backupActions.onSetBackupToDevice({ deviceId: id }));
  expect(onBox(app.box.world.boxes.get(id))).toHaveLength(2);
});

test('who erases the box of their backup and has another is told that the backup is off', async () => {
  const { app, switchOn } = await startBackup({ before: ({ box }) => box.controls.addBox({ owner: owner.email }) });
  await switchOn();
  // Erasing takes away the destination of the backup. It is not moved to the other box by itself;
  // the person is told instead.
  await app.dispatch(app.actions.settingsActions.onFactoryResetDevice(''));
  await app.advance(SETTLED);
  expect(app.phone.alert.shown?.message).toMatch(/auto backup is now off/);
});

test('a box that leaves the account takes the destination and the ledger with it', async () => {
  const { app, switchOn } = await startBackup({ person: partner });
  await switchOn();
  // Leaves an unfinished upload behind, so that the storage also holds the record of a begun file
  // for this box.
  await app.controls.spoilUploads({ how: 'stall' });
  await app.controls.addPhonePhoto({});
  const box = app.select(getCurrentDeviceID);
  // Counts the stored entries that belong to the backup and name this box in their key or their
  // text. More than two at first proves that there is something to remove.
  const mentions = () =>
    [...app.phone.storage].filter((entry) => /backup/.test(entry[0]) && entry.join().includes(box)).length;
  expect(mentions()).toBeGreaterThan(2);

  await app.controls.setMember({ box, person: partner.id, status: 'NONE' });
  // The membership ended while the app could not act on it, so the cleaning has to happen when it
  // starts and finds the box gone.
  await app.restart();
  await app.advance(SETTLED);
  expect(mentions()).toBe(0);
});

// The second value is whether a run that was stopped like this counts as completed, which differs
// between the two editions.
test.each([
  ['pvo', false],
  ['crh', true],
] as const)(
  '%s: a refusal stops the run with its items left, and Android tells of it',
  async (edition, isCompleted) => {
    const { app, switchOn, progress, comeBack } = await startBackup({ edition });
    const { box } = app.box.world;
    const root = box.content.create({ name: 'Phones', ownerId: owner.id, parentID: homeOf(box, owner).id });
    // In the background there is no screen to tell the person, so the refusal has to show up as a
    // notice of the phone.
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.addFault({ method: 'PUT', match: '/content', status: 403 });
    await switchOn(root.id);
    expect(await progress()).toMatchObject({ isAccessDenied: true, isCompleted, ImagesLeft: 3 });
    expect([...app.phone.notices.values()]).toMatchObject([{ title: 'Backup has stopped' }]);

    await app.controls.clearFaults({});
    // Returning to the app is enough to try again: the share takes files now, and both the error
    // and the items left must clear.
    await comeBack();
    expect(await progress()).toMatchObject({ ...DONE, isAccessDenied: false });

    // A missing folder is reported apart from a refusal. All three items count as left again, as
    // the copies went with the folder.
    await app.controls.deleteItem({ item: root.id });
    await comeBack();
    expect(await progress()).toMatchObject({ isRootNotFound: true, isCompleted, ImagesLeft: 3 });
  },
);

test('pvo: a backup without its share stays "stopped" after the box was away for a moment', async () => {
  const { app, switchOn, comeBack } = await startBackup({ edition: 'pvo', screens: true });
  const { box } = app.box.world;
  const root = box.content.create({ name: 'Phones', ownerId: owner.id, parentID: homeOf(box, owner).id });
  await switchOn(root.id);
  await app.controls.deleteItem({ item: root.id });
  await app.controls.addPhonePhoto({});
  await comeBack();
  await app.press('Menu');
  screen.getByText(/Backup has stopped/);
  await app.pressBack();
  // Tells the app that its boxes can be reached, as after a short absence. This may clear an
  // offline state but not the error about the missing share.
  await app.dispatch(app.actions.session.onDevicePingedOnlineOverProxy(app.state.session.devices));
  await app.advance(SETTLED);
  await app.press('Menu');
  screen.getByText(/Backup has stopped/);
});

test('the phone knows where it has each photo that it sent, and keeps no entry of its own for any', async () => {
  const { app, switchOn, onPhone } = await startBackup({ os: 'ios', onPhone: 14 });
  await switchOn();
  const { storage } = app.phone;
  // Matches keys that end in a whole hash of 64 characters, that is, one entry for each photo.
  // Normally there are none, as the sent photos are stored in groups.
  const entries = () => [...storage.keys()].filter((key) => /:sent:\w{64}$/.test(key));
  async function find() {
    // Imported on each call, as find is used before and after a restart and has to ask the
    // transfers of the running app.
    const { transfers } = await import('@/platform/transfers');
    return Promise.all((await onPhone()).map(({ hash }) => transfers.getFileByHash(hash)));
  }
  const found = await find();
  // The set would have fewer than 14 members if photos shared a file or if several were not found,
  // as undefined counts only once.
  expect([new Set(found).size, entries()]).toEqual([14, []]);

  // As earlier versions have stored it.
  for (const [key, text] of [...storage]) {
    // Picks the groups, whose keys end in two characters, and walks over a copy of the storage
    // because entries are removed and added on the way.
    if (!/:sent:\w\w$/.test(key)) continue;
    storage.delete(key);
    for (const [hash, sent] of Object.entries(JSON.parse(text))) {
      // Cuts the two characters off and puts the whole hash in their place, so a group ending in
      // "ab" gives one key ending in the full hash for each photo that it holds.
      storage.set(key.slice(0, -2) + hash, JSON.stringify(sent));
    }
  }
  expect(entries()).toHaveLength(14);
  await app.restart();
  await app.advance(SETTLED);
  // After the restart every photo still leads to the same file, and the single entries have been
  // gathered into groups again.
  expect([await find(), entries()]).toEqual([found, []]);
});
