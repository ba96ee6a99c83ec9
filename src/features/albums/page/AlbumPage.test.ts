/*
 * Drives the album page in a running app against a simulated box. Each test starts through
 * `startAlbumPage`, which hands out the app, the box's library and photos, and helpers that open
 * albums, choose from the menu, tap photos and answer questions. What other people do is written
 * to the library or sent through `app.controls`, and `app.advance` lets time pass, often 31 or 35
 * seconds so that the app looks at the box again by itself. Results are read from the screen, the
 * store and the box's own `album` object, whose `files` and `coverId` change with it.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { expect, onTestFinished, test } from 'vitest';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';
import { getSelectedAlbumFiles } from '@/store/selectors';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { neighbour, owner, partner } from '../../../../simulator/family';
import type { Item } from '../../../../simulator/library/items';
import { getIsRefreshing } from './selectors';

/**
 * Undefined while no question is open, which tests use to show that nothing is asked.
 */
const question = () => screen.queryByRole('alertdialog')?.textContent;
/**
 * Counts the cells that are rendered, which in a long album can be fewer than its files. It throws
 * when the grid itself is not on the page.
 */
const cells = () => within(screen.getByTestId('album-grid')).queryAllByTestId(/-thumbnail$/);
const SORT = t('albums-sorting.sort-photos');

test('the menu goes by the album, its maker and its origin', async () => {
  const { app, change, makeAlbum, open, choose } = await startAlbumPage();
  const album = makeAlbum(3);
  await open(album);
  async function menuWith(fields: object, albums: object = {}) {
    // Read anew on each call, so fields that an earlier call has put in are carried on into the
    // next menu.
    const held = app.state.albums.allAlbums?.[album.id];
    await change({ albums: { ...albums, allAlbums: { [album.id]: { ...held, ...fields } as never } } });
    await choose();
    // Noted before the sheet is closed, as a closed sheet has nothing in `shown`.
    const options = app.phone.sheet.shown?.options;
    await app.settle(app.phone.sheet.close);
    return options;
  }
  const always = ['Share album', 'Remove items', 'Add photos', 'Rename'];
  expect(await menuWith({})).toEqual([...always, 'Set cover', SORT, 'Remove album']);

  const guest = { creatorEntity: { id: 'other', type: 'user' } };
  const albumSharedWithUsers = ['one', 'other'].map((user_id) => ({ user_id, user_metadata: {} }));
  const selectedAlbumFiles = app.state.albums.selectedAlbumFiles.slice(0, 1);
  // For somebody else's album with a single loaded file, the entries for cover, order and removal
  // are gone, and hiding people comes in.
  expect(await menuWith(guest, { albumSharedWithUsers, selectedAlbumFiles })).toEqual([...always, t('hide-people')]);

  expect(await menuWith({ cloudProvider: 'cloud', cloudFilesystemID: 'fs' })).toEqual([SORT, 'Share album']);
  expect(screen.queryByTestId('album-page-action-button')).toBeNull();
});

test('a photo shows as soon as the box has looked into it', async () => {
  const { app, library, photos, makeAlbum, open } = await startAlbumPage();
  const [photo] = photos;
  const body = photo?.body;
  if (!photo || !body) throw new Error('The box has no photo');
  // The same `body` is written back further down, so the picture is all that changes between the
  // two looks at the page.
  library.write(photo, { ...body, picture: undefined });
  await open(makeAlbum(2));
  await app.advance(31_000);
  expect(screen.queryAllByTestId('photo-placeholder')).toHaveLength(1);
  library.write(photo, body);
  // Nothing tells the app of the change. The picture has to come with its next regular look at the
  // box.
  await app.advance(31_000);
  expect(screen.queryAllByTestId('photo-placeholder')).toEqual([]);
});

test('closes when its album is no longer shared with the person, and not for a refusal that is over', async () => {
  const { app, makeAlbum, open } = await startAlbumPage({ person: partner });
  const album = makeAlbum(2);
  const share = { person: owner.id, item: album.id, receiver: partner.id };
  // With a `right` this shares the album; the call further down without one takes it back.
  await app.controls.shareItem({ ...share, right: 'ReadFileGroup' });
  await app.controls.addFault({ match: album.id, status: 403 });
  await open(album);
  expect(app.nav.getCurrentScene()).toBe('albumPage');

  // The refusal set up above has no limit of times and is not cleared, so the share is what
  // differs between the two openings.
  await app.controls.shareItem(share);
  await open(album);
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
});

test('an album that is taken back and shared again opens under its name, and keeps its cover', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage({ person: partner });
  const album = makeAlbum(3, { coverId: photos[1]?.id });
  const share = { person: owner.id, item: album.id, receiver: partner.id };
  await app.controls.shareItem({ ...share, right: 'FileGroupAll' });
  // The wait lets the app notice each change before the next one comes. After the last change
  // there is none, so the name has to be right from the opening alone.
  await app.advance(31_000);
  await app.controls.shareItem(share);
  await app.advance(31_000);
  await app.controls.shareItem({ ...share, right: 'FileGroupAll' });
  await open(album);
  expect(screen.queryAllByRole('heading', { name: 'Lake' })).toHaveLength(1);
  // The page gives an album without a cover its first file. Had it taken this one for such an
  // album, the cover would now be `photos[0]`.
  expect(album.coverId).toBe(photos[1]?.id);
});

test('a new album does not spin while the app reads it, as nobody has pulled it down', async () => {
  const { app, photos } = await startAlbumPage();
  const { albums } = app.actions;
  const ids = photos.slice(0, 2).map(({ id }) => id);
  await app.dispatch(albums.onSaveSelectedFiles(ids), albums.onCreatingAlbumMode(true));
  // The page opens in creating mode before the album exists, with the two selected photos in its
  // grid.
  await app.settle(() => app.nav.navToScene('albumPage'));
  // Keeps the reading of the new album going for a second, so that it is still under way when the
  // expectations run.
  await app.controls.addFault({ match: '/fileGroups/', method: 'GET', delayMs: 1000 });
  await app.dispatch(albums.onCreateAlbum('Lake', ids[0], ids, 'Albums', ''));
  // Both have to hold at once: the store says that a refresh runs, and yet the grid shows no
  // spinner.
  expect([cells().length, app.select(getIsRefreshing)]).toEqual([2, true]);
  expect(within(screen.getByTestId('album-grid')).queryByRole('progressbar')).toBeNull();
});

test('only the album that photos are on their way into says so', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage();
  const [lake, sea] = [makeAlbum(1), makeAlbum(1, { name: 'Sea' })];
  const isWaiting = () => !!within(screen.getByTestId('album-grid')).queryByRole('progressbar');
  await open(lake);
  // The photo stays on its way into the first album for 20 seconds, long enough to visit the other
  // album and come back.
  await app.controls.addFault({ match: `${lake.id}/files/`, method: 'PUT', isPart: true, delayMs: 20_000 });
  await app.dispatch(app.actions.albums.onAddFilesToAlbum(photos.slice(1, 2).map(({ id }) => id)));
  const seen = [isWaiting()];
  for (const album of [sea, lake]) {
    await open(album);
    seen.push(isWaiting());
  }
  await app.advance(20_000);
  // In order: the first album right after adding, the second album, the first one again, and the
  // first once the photo has arrived.
  expect([...seen, isWaiting()]).toEqual([true, false, true, false]);
});

test('a name is changed without its marker, and a cover only for another', async () => {
  const { app, photos, makeAlbum, open, choose, tap, type, answer } = await startAlbumPage();
  // The name ends in a control character. The text field has to leave it out, and the new name is
  // stored without it and without the spaces typed around it.
  const album = makeAlbum(3, { name: 'Lake\b' });
  await open(album);
  await choose('Rename');
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('Lake');
  await type('  Sea ');
  await answer('confirm');
  // `getByRole` throws when there is no such heading, so `expect.anything()` is enough for the
  // second value.
  expect([album.name, screen.getByRole('heading', { name: 'Sea' })]).toEqual(['Sea', expect.anything()]);

  await choose('Set cover');
  // The first photo is the cover already, so choosing it leaves the button disabled. Another photo
  // has to be tapped before it can be pressed.
  await tap(0);
  expect(screen.getByTestId('album-page-edit').ariaDisabled).toBe('true');
  await tap(2);
  await app.press('CONTINUE');
  expect([album.coverId, screen.queryByTestId('album-page-edit')]).toEqual([photos[2]?.id, null]);
});

test('a name that the box refuses waits for the next try', async () => {
  const { app, makeAlbum, open, choose, type, answer } = await startAlbumPage();
  const album = makeAlbum(1);
  await open(album);
  // Refuses one request only, so the second try can go through.
  await app.controls.addFault({ match: '/patch', status: 403, times: 1 });
  await choose('Rename');
  await type('Summer');
  await answer('confirm');
  // Nothing is typed this time. That the album ends up as 'Summer' shows that the refused name was
  // still in the field.
  await choose('Rename');
  await answer('confirm');
  expect(album.name).toBe('Summer');
});

test('a cover that the box refuses gives way to the one it has', async () => {
  const { app, photos, makeAlbum, open, choose, tap } = await startAlbumPage();
  await open(makeAlbum(3));
  await app.controls.addFault({ match: '/patch', status: 403 });
  await choose('Set cover');
  await tap(2);
  await app.press('CONTINUE');
  // Opens the choice again to see which photo is marked as the cover. It has to be the first,
  // which the box still has, and not the third, which it refused.
  await choose('Set cover');
  expect(screen.getByRole('checkbox', { checked: true }).ariaLabel).toBe(photos[0]?.name);
});

test('… and so does one that did not reach the box before the network went', async () => {
  const { app, photos, makeAlbum, open, choose, tap } = await startAlbumPage({ os: 'ios' });
  await open(makeAlbum(3));
  await choose('Set cover');
  await tap(2);
  // The one change of the cover meets a silent fault, and the network goes right after. So the app
  // has no refusal to go by, unlike in the test before.
  await app.controls.addFault({ match: '/patch', isSilent: true, times: 1 });
  await app.press('CONTINUE');
  await app.controls.setNetwork({ type: 'none' });
  // The first wait passes without a network, the second gives the app time to find the box again
  // before the choice is opened.
  await app.advance(200_000);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  await choose('Set cover');
  expect(screen.getByRole('checkbox', { checked: true }).ariaLabel).toBe(photos[0]?.name);
});

test('a double tap answers one question, and not the one that takes its place', async () => {
  const { app, makeAlbum, open, choose, tap } = await startAlbumPage();
  const album = makeAlbum(4);
  // A love on the photo makes its removal ask twice, so a second question follows the first under
  // the same button.
  [...album.files.values()][0]?.loves.add('somebody');
  await open(album);
  await choose('Remove items');
  await tap(0);
  await app.press('Remove');
  // `detail` is the browser's count of clicks in quick succession, so the two clicks arrive as one
  // double tap. The second has to be ignored: the next question is open and all 4 files are still
  // there.
  for (const detail of [1, 2])
    await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal'), { detail }));
  expect([question(), album.files.size]).toEqual([expect.stringContaining(t('ftue.are-you-sure')), 4]);
});

test("the phone's back button ends a selection, and only then leaves the album", async () => {
  const { app, makeAlbum, open, choose, tap } = await startAlbumPage();
  await open(makeAlbum(3));
  await choose('Remove items');
  await tap(0, 1);
  await app.pressBack();
  // The first press takes away the selection's toolbar and stays on the page; the second one
  // leaves it.
  expect([app.nav.getCurrentScene(), screen.queryByRole('toolbar')]).toEqual(['albumPage', null]);
  await app.pressBack();
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
});

test('photos that are selected in an album stay so through a moment without a network', async () => {
  // On Android the grid goes away without a network, while on iOS the loaded album stays, so only
  // here is the selection put to the test.
  const { app, photos, makeAlbum, open, choose, tap, answer } = await startAlbumPage({ os: 'android' });
  const album = makeAlbum(4);
  await open(album);
  await choose('Remove items');
  await tap(0, 1);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  // Makes sure that the grid has really been taken down, since a selection kept inside it would be
  // lost at this point.
  expect(screen.queryByTestId('album-grid')).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  await app.press('Remove');
  await answer('confirm');
  expect([...album.files.keys()]).toEqual(photos.slice(2));
});

test('files that people have talked about are asked for twice, and the next one becomes the cover', async () => {
  const { app, photos, makeAlbum, open, choose, tap, answer } = await startAlbumPage();
  const album = makeAlbum(4);
  [...album.files.values()][1]?.loves.add('somebody');
  await open(album);
  await choose('Remove items');
  // The last photo is tapped twice and so is not selected any more, which leaves the 2 items of
  // the question.
  await tap(0, 1, 3, 3);
  await app.press('Remove');
  expect(question()).toContain('Remove 2 items?');
  await answer('confirm');
  // The first answer removes nothing yet. One of the two files has a love, so a second question
  // has to be confirmed before any file goes.
  expect([question(), album.files.size]).toEqual([expect.stringContaining(t('remove-files-confirm-description')), 4]);
  await answer('confirm');
  // The old cover, `photos[0]`, was among the removed files. The first of those that remain,
  // `photos[2]`, takes its place on the box.
  expect([[...album.files.keys()], album.coverId]).toEqual([photos.slice(2), photos[2]?.id]);
  expect([cells().length, screen.queryByRole('toolbar')]).toEqual([2, null]);
});

test('removing every file asks about the album, unless the box has more than is loaded', async () => {
  const { app, change, library, makeAlbum, open, choose, tap, answer } = await startAlbumPage();
  const album = makeAlbum(2);
  await open(album);
  await choose('Remove items');
  await tap(0, 1);
  // A page token means that the box has files beyond the loaded ones. Both loaded files are
  // selected, yet the question has to be about 2 items and not about the album.
  await change({ albums: { selectedAlbumPageToken: 'more' } });
  await app.press('Remove');
  expect(question()).toContain('Remove 2 items?');
  await answer('cancel');

  // Cancelling has kept the selection, so the same button can be pressed again. Without a token
  // the two files are the whole album, and the question changes to that.
  await change({ albums: { selectedAlbumPageToken: '' } });
  await app.press('Remove');
  expect(question()).toContain(t('remove-album-description-2'));
  await answer('confirm');
  expect([library.groups.has(album.id), app.state.albums.selectedAlbumId]).toEqual([false, '']);
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
});

test('an album whose photos are all taken out stays for the pictures that are on their way into it', async () => {
  const { app, library, makeAlbum, open, choose, tap, answer } = await startAlbumPage();
  const album = makeAlbum(2);
  await open(album);
  // Holds the upload back for 10 seconds, so it is still under way when both photos are taken out.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 10_000 });
  app.phone.disk.put('/library/new.jpg', Buffer.from('The bytes of a picture'));
  const items = [{ id: 'new.jpg', uri: '/library/new.jpg' }];
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  await app.advance(2000);
  await choose('Remove items');
  await tap(0, 1);
  await app.press('Remove');
  // All the photos of the album are selected, but with a picture on its way the question is about
  // items, and confirming it must not delete the album.
  expect(question()).toContain('Remove 2 items?');
  await answer('confirm');
  await app.advance(40_000);
  // Two photos taken out and one arrived leave a single file, both on the box and in the grid.
  expect([...album.files.keys()].map(({ name }) => name)).toEqual(['new.jpg']);
  expect([library.groups.has(album.id), cells().length]).toEqual([true, 1]);
});

test('an album whose last photos go while others are being picked for it stays, and takes those', async () => {
  const { app, photos, makeAlbum, open, choose, tap } = await startAlbumPage({ edition: 'ulo' });
  const album = makeAlbum(2);
  await open(album);
  // Each removal takes 3 seconds, so both are still running when the person goes off to pick other
  // photos.
  await app.controls.addFault({ match: '/files/', method: 'DELETE', isPart: true, delayMs: 3000 });
  for (const { id } of photos.slice(0, 2)) await app.dispatch(app.actions.albums.onDeleteFilesFromAlbum([id]));
  await choose('Add photos', 'From your ulo');
  await app.advance(10_000);
  // The album is empty on the box while the picker is open. It has to be there still, or the
  // picked photo would have nowhere to go.
  expect(album.files.size).toBe(0);
  await tap(2);
  await app.press('Add photos');
  await app.advance(1000);
  expect([...album.files.keys()]).toEqual([photos[2]]);
  expect([app.nav.getCurrentScene(), cells().length]).toEqual(['albumPage', 1]);
});

test('an album goes without a question only when it is known to be empty', async () => {
  const { app, library, makeAlbum, open, choose, answer } = await startAlbumPage();
  const [full, empty] = [makeAlbum(2), makeAlbum(0, { coverId: undefined })];
  await open(empty);
  // No answer follows: the album is known to have no files and goes at once.
  await choose('Remove album');
  expect(library.groups.has(empty.id)).toBe(false);
  await app.advance(500);

  // The files take 3 seconds to come, so the page does not know yet what the album holds. Nothing
  // loaded is not the same as empty, and the question has to be asked.
  await app.controls.addFault({ match: 'filesSearch/fileGroup', delayMs: 3000 });
  await open(full);
  await choose('Remove album');
  expect(question()).toContain('Remove album?');
  await answer('cancel');
  expect(library.groups.has(full.id)).toBe(true);
});

test('an emptied grid deletes the album only once the box agrees', async () => {
  const { app, library, photos, makeAlbum, open } = await startAlbumPage();
  const { albums } = app.actions;
  const album = makeAlbum(1);
  await open(album);
  const removeLast = async () => {
    await app.dispatch(albums.onDeleteFilesFromAlbum([photos[0]?.id ?? '']));
    await app.advance(1000);
  };

  // A successful reply without any files empties the grid although the box still holds the photo.
  // That alone must not delete the album; the refresh after it brings the photo back.
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 200, body: {}, times: 1 });
  await app.dispatch(albums.onRefreshAlbumData());
  expect([cells().length, library.groups.has(album.id)]).toEqual([0, true]);
  await app.dispatch(albums.onRefreshAlbumData());

  // The box refuses the removal, so the photo is back in the grid and the album stays. Only the
  // next try, which the box accepts, takes the album with it.
  await app.controls.addFault({ match: '/files/', isPart: true, status: 403, times: 1 });
  await removeLast();
  expect([cells().length, library.groups.has(album.id)]).toEqual([1, true]);

  await removeLast();
  expect(library.groups.has(album.id)).toBe(false);
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
});

test('an album without a cover is given its first file, and a box that refuses is asked once', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(2, { coverId: undefined });
  album.coverId = undefined;
  await app.controls.addFault({ match: '/patch', status: 403 });
  await open(album);
  await app.advance(3000);
  // The box refuses the cover, and 3 seconds later there is still one request. The page does not
  // repeat it for as long as it is open.
  expect(app.box.requests('/patch')).toHaveLength(1);

  await app.controls.clearFaults({});
  // Leaving and opening the album again allows a new try, which succeeds now that the fault is
  // cleared.
  await app.press('Back');
  await open(album);
  expect(album.coverId).toBe(photos[0]?.id);
});

test('a failed load does not speak of a creation, and can be tried again', async () => {
  const { app, makeAlbum, open } = await startAlbumPage();
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 403, times: 1 });
  await open(makeAlbum(2));
  expect(screen.getByText(t('media-list.error-list-header'))).toBeTruthy();
  await app.press(/retry|try again|refresh/i);
  expect(cells()).toHaveLength(2);
});

test('an album that goes with its last photo in the viewer takes its page with it', async () => {
  const { app, photos, library, makeAlbum, open, answer } = await startAlbumPage();
  const album = makeAlbum(1);
  // The album is opened from this tab, so this is the scene to come back to once viewer and album
  // page are both gone.
  await app.press('Albums', 'tab');
  await open(album);
  await app.press(photos[0]?.name ?? '');
  await app.press('LATER');
  await app.press('More');
  await app.settle(() => app.phone.sheet.choose('Remove'));
  await answer('confirm');
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), library.groups.has(album.id)]).toEqual(['albumsTab', false]);
  // Long enough for another look at the box, which no longer has the album. No question may come
  // of that.
  await app.advance(40_000);
  expect(question()).toBeUndefined();
});

test('an album of which only a part is known stays when that part is removed in the viewer', async () => {
  const { app, photos, library, makeAlbum, open, answer } = await startAlbumPage({ photos: 6 });
  const album = makeAlbum(2);
  await open(album);
  await app.pressBack();
  // The app has seen the album with 2 files and left it. These are added on the box alone, which
  // then holds 6.
  for (const photo of photos.slice(2)) library.putIn(album, photo);
  // It opens with what it held the last time.
  await app.controls.addFault({ match: 'ileGroup', delayMs: 30_000, times: 9 });
  await open(album);
  await app.press(photos[0]?.name ?? '');
  await app.press('LATER');
  // After the first removal the viewer is still open with the other known photo. That one is the
  // last the app knows of, and the question still has to be about an item, not the album.
  for (let times = 0; times < 2; times++) {
    await app.press('More');
    await app.settle(() => app.phone.sheet.choose('Remove'));
    expect(question()).toContain('Remove 1 item?');
    await answer('confirm');
  }
  await app.advance(60_000);
  // Six files on the box less the two that were removed.
  expect(library.groups.get(album.id)?.files.size).toBe(4);
});

test('an album to which others add while its only photo is open does not go with that photo', async () => {
  const { app, photos, library, makeAlbum, open, answer } = await startAlbumPage();
  const album = makeAlbum(1);
  await app.press('Albums', 'tab');
  await open(album);
  await app.press(photos[0]?.name ?? '');
  await app.press('LATER');
  // Others add to the album on the box while the viewer was opened with a single photo. What the
  // viewer started with must not decide whether the album goes.
  for (const photo of photos.slice(1)) library.putIn(album, photo);
  await app.advance(60_000);
  await app.press('More');
  await app.settle(() => app.phone.sheet.choose('Remove'));
  await answer('confirm');
  await app.advance(1000);
  expect([library.groups.has(album.id), album.files.size]).toEqual([true, 4]);
  // The list of albums has to give the same count as the box, and a toast tells the person that
  // something went wrong.
  expect(app.state.albums.albums?.map(({ name, count }) => [name, count])).toEqual([['Lake', 4]]);
  expect(app.toasts()).toEqual([t('something-went-wrong')]);
});

test("the phone's photos show in their album as they arrive, one by one and without the spinner of a pull", async () => {
  const { app, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(2);
  await open(album);
  const items = ['a.jpg', 'b.jpg'].map((id) => ({ id, uri: `/library/${id}` }));
  for (const { uri } of items) app.phone.disk.put(uri, Buffer.from(uri));
  // Each upload takes 25 seconds and the test watches for 45, so one photo has arrived and the
  // second has not: 2 + 1 = 3. Sent side by side, both would be there.
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 25_000 });
  // Makes a reading of the album last a second, so that looking at the flag once a second would
  // catch one that counts as a refresh.
  await app.controls.addFault({ match: album.id, method: 'GET', delayMs: 1000 });
  await app.dispatch(app.actions.importItems.onAlbumOptimisticUpdate(items, album.id));
  // A set keeps each value once, so a single `false` at the end means that the flag was never seen
  // as true.
  const spinners = new Set<boolean>();
  for (let second = 0; second < 45; second++) {
    await app.advance(1000);
    spinners.add(app.select(getIsRefreshing));
  }
  expect([album.files.size, cells().length, ...spinners]).toEqual([3, 3, false]);
});

test('an album shows that photos are on their way into it', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(1);
  await open(album);
  await app.controls.addFault({ match: '/batch', delayMs: 30_000, times: 1 });
  await app.dispatch(app.actions.albums.onAddFilesToAlbum([photos[1]?.id ?? ''], album.id));
  // `queryByRole` throws on more than one match, so this also says that there is just one such
  // sign.
  expect(screen.queryByRole('progressbar')).toBeTruthy();
  await app.advance(31_000);
  expect([album.files.size, screen.queryByRole('progressbar')]).toEqual([2, null]);
});

test('an album that is opened again does not wait for more photos where the box names a further page that is empty', async () => {
  const { app, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(2);
  await open(album);
  // Kept in the form of the store, to be given back below as the box's reply for the first page.
  const files = app.select(getSelectedAlbumFiles);
  await app.pressBack();
  // The further page comes with neither files nor a token, so nothing more is to be expected after
  // it, and the sign for photos to come has to go.
  app.box.answer('pageToken=more', {});
  app.box.answer('filesSearch/fileGroup', { files, pageToken: 'more' });
  await open(album);
  expect(cells()).toHaveLength(2);
  expect(screen.queryByRole('progressbar')).toBeNull();
});

test('a further page that fails leaves the photos on show, and can be asked for again', async () => {
  const { app, library, makeAlbum, open } = await startAlbumPage({ photos: 1010 });
  const album = makeAlbum(1010);
  await open(album);
  // Set only after the opening, so that it meets the further page and not the first.
  await app.controls.addFault({ match: 'filesSearch/fileGroup', status: 403, times: 1 });
  const shown = () => app.state.albums.selectedAlbumFiles.length;
  await app.dispatch(app.actions.albums.onMediaGetMoreAlbumFiles());
  // The first page brought 1000 of the 1010 files. They stay on show after the failure, and trying
  // again brings the last 10.
  expect([shown(), cells().length > 0, library.groups.has(album.id)]).toEqual([1000, true, true]);
  await app.press('Try again');
  expect([shown(), screen.queryByTestId('list-end.retry')]).toEqual([1010, null]);
});

test.each([
  ['ios', true],
  ['android', false],
] as const)('without a network the menu closes, and on %s the album stays: %s', async (os, stays) => {
  const { app, makeAlbum, open, choose } = await startAlbumPage({ os });
  await open(makeAlbum(2));
  await choose();
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  // The network goes while the menu is open. The sheet closes on both systems, but the grid stays
  // only on iOS.
  expect([app.phone.sheet.shown, !!screen.queryByTestId('album-grid')]).toEqual([undefined, stays]);
  if (!stays) return;
  // With the album still on show, the menu can be asked for again; without a network an alert
  // takes its place.
  await choose();
  expect(app.phone.alert.shown?.message).toBe(t('offline-alert-album-menu-text'));
});

test('an album opens at its top in another order', async () => {
  const { app, makeAlbum, open, choose } = await startAlbumPage({ photos: 60 });
  await open(makeAlbum(60));
  const grid = () => screen.getByTestId('album-grid');
  // The position is set and the event fired by hand, so that the page hears of the scrolling as it
  // would from a finger.
  await app.settle(() => {
    grid().scrollTop = 1500;
    fireEvent.scroll(grid());
  });
  // The files in the new order take a second, so there is a time in which the old ones are still
  // there. The list has to be at its top once the new ones are in.
  await app.controls.addFault({ match: 'filesSearch/fileGroup', delayMs: 1000, times: 1 });
  await choose(SORT, t('albums-sorting.date-added'));
  await app.advance(2000);
  expect(grid().scrollTop).toBe(0);
});

test('an album that is open while the box upgrades itself can be left, also on an iPhone', async () => {
  const { app, makeAlbum, open } = await startAlbumPage({ os: 'ios' });
  await open(makeAlbum(2));
  await app.controls.reportTrouble({ key: 'migrating' });
  await app.dispatch(app.actions.albums.onRefreshAlbumData());
  expect(screen.getByRole('heading', { name: t('device-update.updating') })).toBeTruthy();
  // The notice of the update takes the place of the photos and not of the page, so the button that
  // leads back is still there to press.
  expect(screen.getByTestId('album-page')).toBeTruthy();
  await app.press('Back');
  expect(app.nav.getCurrentScene()).not.toBe('albumPage');
});

test('a love is given and taken back, and a photo opens in the viewer', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage();
  await open(makeAlbum(2));
  await app.press(t('icon-like-a11y'), 'checkbox');
  // The text of the checkbox is the number of loves, here the one just given.
  expect(screen.getByRole('checkbox', { checked: true }).textContent).toBe('1');
  await app.press(t('icon-like-a11y'), 'checkbox');
  // Taking the love back has to be reported exactly once.
  expect(app.told.filter(({ type }) => type === INTERACTIONS.DELETE_FILE_GROUP_REACTION)).toHaveLength(1);

  await app.press(photos[1]?.name ?? '');
  expect(app.nav.getCurrentScene()).toBe('fileSlider');
});

test('what others have taken back from an album is gone here too, though the box only leaves it out', async () => {
  const { app, library, makeAlbum, open } = await startAlbumPage();
  const { around } = app.box.faults;
  // Takes an empty text, a zero and an empty list for empty, but neither null nor false.
  const isEmpty = (value: unknown) => value === '' || value === 0 || (Array.isArray(value) && value.length === 0);
  // Wraps the handler that was there before, so the box works as usual and only its replies about
  // albums are changed.
  app.box.faults.around = async (call, handler) => {
    const reply = await around(call, handler);
    if (typeof reply !== 'object' || !call.path.includes('/fileGroups')) return reply;
    // A property for which the replacer returns undefined is left out of the JSON. With nobody
    // loving the album any more, the reply has no such field at all instead of an empty one.
    const body = JSON.stringify(JSON.parse(`${reply.body}`), (_, value) => (isEmpty(value) ? undefined : value));
    return { ...reply, body };
  };
  const album = makeAlbum(2);
  album.loves.add(partner.id);
  library.changeGroup(album, { description: 'Our summer' });
  await app.controls.addComments({ group: album.id, person: partner.id, text: 'Lovely' });
  await open(album);
  const talk = () => [screen.getByRole('button', { name: t('icon-comment-a11y') }), screen.getByRole('checkbox')];
  // Comments first, loves second, then whether the description is on the page.
  const shown = () => [...talk().map(({ textContent }) => textContent), !!screen.queryByText('Our summer')];
  expect(shown()).toEqual(['1', '1', true]);

  await app.press('Back');
  album.loves.clear();
  album.comments.length = 0;
  library.changeGroup(album, { description: '' });
  await open(album);
  // The second reply does not mention what was cleared. Laying it over the album known from before
  // would leave the old counts and the description in place.
  expect(shown()).toEqual(['', '', false]);
});

test('a link to a photo that is open in its album can be taken back there', async () => {
  // Puts a share function on the browser's object, which resolves at once as if the person had
  // sent the link.
  Object.assign(navigator, { share: () => Promise.resolve() });
  // The object outlives the test, so the function is taken off again, also when the test fails.
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'share'));
  const { app, photos, makeAlbum, open, answer } = await startAlbumPage();
  const entry = t('delete-share-link');
  const hasEntry = async () => {
    await app.press('More');
    const options = app.phone.sheet.shown?.options;
    // Closes the sheet after each look, so that the next press on the menu button finds the page
    // free.
    await app.settle(app.phone.sheet.close);
    return options?.includes(entry);
  };
  await open(makeAlbum(2));
  await app.press(photos[0]?.name ?? '');
  await app.advance(1000);
  expect(await hasEntry()).toBe(false);

  await app.press('Share');
  await app.settle(() => app.phone.sheet.choose(t('send-link')));
  await app.advance(1000);
  // The entry appears once a link has been made and is gone again after the link is taken back,
  // all without leaving the viewer.
  expect(await hasEntry()).toBe(true);

  await app.press('More');
  await app.settle(() => app.phone.sheet.choose(entry));
  await answer('confirm');
  await app.advance(1000);
  expect(await hasEntry()).toBe(false);
});

test('who is let in from the notice of their request is among the people of the open album', async () => {
  const { app, makeAlbum, open } = await startAlbumPage();
  const album = makeAlbum(2);
  await app.controls.addNeighbours({});
  await open(album);
  const faces = () => screen.getByLabelText(t('albums-private-share-button')).querySelectorAll('img').length;
  expect(faces()).toBe(0);
  const accessPushLink = await app.controls.requestAccess({ person: neighbour.id, item: album.id });
  const request = { body: 'Oskar asks.', accessPushLink, fileGroupId: album.id };
  // Brings the request in as a notice while the album is open. It is approved from there, and the
  // page is not opened again before the faces are counted.
  await app.dispatch(app.actions.onesignal.onShareAuthorizationRequest(request));
  await app.advance(500);
  await app.press(t('approve'));
  await app.advance(1000);
  expect(faces()).toBe(2);
});

test('who has removed their portrait has the picture of their account on their photos', async () => {
  const { app, change, makeAlbum, open } = await startAlbumPage();
  await open(makeAlbum(1));
  const picture = 'https://example.com/jonas.png';
  // The portrait is an empty text, not an absent field. It has to count as no portrait, so that
  // the picture of the account is used.
  const user_metadata = { first_name: 'Jonas', profile_picture_data: '' };
  const creatorEntity = { id: partner.id, type: 'user' as const };
  const selectedAlbumFiles = app.state.albums.selectedAlbumFiles.map((file) => ({ ...file, creatorEntity }));
  const albumSharedWithUsers = [{ user_id: partner.id, picture, user_metadata }];
  await change({ albums: { selectedAlbumFiles, albumSharedWithUsers } });
  expect(screen.getByRole('button', { name: 'Jonas' }).querySelector('img')?.src).toBe(picture);
});

test('whoever looks at the middle of an album stays there while others add the photos of the evening, or take some out', async () => {
  const { app, library, photos, makeAlbum, open } = await startAlbumPage({ photos: 240 });
  const album = makeAlbum(0);
  // The album starts with the last 180 photos. The first 60 are kept back and come in above them
  // later.
  for (const photo of photos.slice(60)) library.putIn(album, photo);
  await open(album);
  const grid = screen.getByTestId('album-grid');
  await app.settle(() => {
    grid.scrollTop = 2600;
    fireEvent.scroll(grid);
  });
  await app.advance(1000);
  /** How far below the top of the window a photo stands. */
  function placeOf(name: string) {
    // Looks for the row that carries the cell by its inline position. A photo that is not rendered
    // gives undefined, which the callers below turn into a failing number.
    const row = within(grid).queryByLabelText(name)?.closest<HTMLElement>('[style*="top:"][style*="height:"]');
    return row && Number.parseFloat(row.style.top) - grid.scrollTop;
  }
  // Takes the first photo whose row starts at or below the top of the window; -1 stands for one
  // that is not found and so rules it out.
  const [name = ''] = cells().flatMap((cell) => {
    const label = cell.closest('[aria-label]')?.getAttribute('aria-label') ?? '';
    return (placeOf(label) ?? -1) >= 0 ? label : [];
  });
  const before = placeOf(name);
  for (const photo of photos.slice(0, 60)) library.putIn(album, photo);
  await app.advance(35_000);
  expect(app.state.albums.selectedAlbumFiles).toHaveLength(240);
  // Sixty photos have come in above and the total is 240, yet the photo stands exactly where it
  // stood, because the list has scrolled along with it.
  expect(placeOf(name)).toBe(before);

  // One by one they move the others by a cell each, and none out of sight: a row is 260 px high.
  const strays: number[] = [];
  for (const change of ['takeOut', 'putIn'] as const) {
    for (const photo of photos.slice(0, 6)) {
      library[change](album, photo);
      await app.advance(35_000);
      // A photo that is no longer rendered gives NaN, which `Math.max` passes on and the
      // comparison then fails.
      strays.push(Math.abs((placeOf(name) ?? Number.NaN) - (before ?? 0)));
    }
  }
  expect(Math.max(...strays)).toBeLessThanOrEqual(260);

  // Whoever removes what they have selected on their way, down to the top of the screen, goes on with what follows.
  const end = photos.findIndex((photo) => photo.name === name) + 3;
  // Removes everything from the top down to two photos past the one that was watched. The photo
  // that follows has to stand within one row of the top of the window.
  await app.dispatch(app.actions.albums.onDeleteFilesFromAlbum(photos.slice(0, end).map(({ id }) => id)));
  expect(Math.abs(placeOf(photos[end]?.name ?? '') ?? Number.NaN)).toBeLessThanOrEqual(260);
});

test('an album that comes in another order than it was last seen in does not lead to its end', async () => {
  const { app, photos, makeAlbum, open } = await startAlbumPage({ photos: 90 });
  const album = makeAlbum(photos.length);
  await open(album);
  await app.press('Back');
  await app.dispatch(app.actions.multiSort.onAlbumsOrderByChanged('cTime', 'ALBUM_PAGE'));
  // Leaves 4 seconds in which the photos are still shown as they were last seen, so the scrolling
  // below happens in the old order.
  await app.controls.addFault({ match: 'filesSearch/fileGroup', delayMs: 4000 });
  await open(album);
  const grid = screen.getByTestId('album-grid');
  await app.settle(() => {
    grid.scrollTop = 500;
    fireEvent.scroll(grid);
  });
  await app.advance(6000);
  expect(app.state.albums.selectedAlbumFiles[0]?.id).toBe(photos.at(-1)?.id);
  // The order is turned round, so the photo that was on top of the window is now near the end.
  // Following it there would carry the person away; the position stays instead.
  expect(grid.scrollTop).toBe(500);
});

test('no photo moves under the finger of somebody who selects some to remove, however many others add', async () => {
  const { app, library, photos, makeAlbum, open, choose, tap, answer } = await startAlbumPage({ photos: 40 });
  const album = makeAlbum(0);
  // The album starts with `photos[10]` to `photos[39]`, 30 in all.
  for (const photo of photos.slice(10)) library.putIn(album, photo);
  await open(album);
  const shown = () => cells().map((cell) => cell.closest('[aria-label]')?.getAttribute('aria-label'));
  const before = shown();
  await choose('Remove items');
  // Goes by the photo's place in `photos` and not by its cell: this is `photos[11]`, the second
  // one on show.
  await tap(11);
  for (const photo of photos.slice(0, 10)) library.putIn(album, photo);
  library.takeOut(album, photos[12] as Item);
  await app.advance(35_000);
  // 30 and 10 added, less 1 taken out. The store has them all, though the grid does not show the
  // new ones yet.
  expect(app.state.albums.selectedAlbumFiles).toHaveLength(39);
  // During the selection the ten new photos are held back from the grid, so nothing is pushed
  // down. The one that others took out does go, which is why `before[2]` is skipped.
  expect(shown().slice(0, 3)).toEqual([before[0], before[1], before[3]]);

  await app.press(t('remove-photo'));
  await answer('confirm');
  // With the selection over, the new photos are at the top. `photos[11]` was removed here and
  // `photos[12]` by others, so `photos[13]` follows `photos[10]`.
  expect(shown().slice(0, 12)).toEqual([...photos.slice(0, 11), photos[13]].map((photo) => photo?.name));
});

test('who selects from an album that is still being opened gets all of its photos as they come', async () => {
  const { app, library, photos, makeAlbum, choose } = await startAlbumPage({ photos: 70 });
  const album = makeAlbum(0);
  // The list of albums comes with the first that were put in, which are the last here.
  for (const photo of [...photos].reverse()) library.putIn(album, photo);
  await app.press('Albums', 'tab');
  // Time for the list of albums to learn of the album and of the few photos it comes with.
  await app.advance(31_000);
  await app.controls.addFault({ match: 'filesSearch/fileGroup', delayMs: 4000 });
  // Pressed in the list itself, so that the selection begins while the files are still 4 seconds
  // away.
  await app.press(/^Lake/);
  await choose('Remove items');
  // Makes sure that the selection has started before any file of the album has come.
  expect(app.state.albums.selectedAlbumFiles).toEqual([]);
  await app.advance(5000);
  // A selection otherwise keeps new photos out of the grid. Those of the first load have to come
  // in all the same, or the person could choose only from the few that the list knew.
  expect(cells()[0]?.closest('[aria-label]')?.getAttribute('aria-label')).toBe(photos[0]?.name);
});
