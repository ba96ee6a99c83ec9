/*
 * Runs the reducer over hand-made actions and checks what the shared-with-me state holds
 * afterwards. The actions are folded in order over start, mostly as requests that have succeeded,
 * built by page and top. The cases cover how further pages join the list and an album, and how a
 * refused name is taken back. No request is sent, so meta must spell out what the rules match on.
 */
import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { actions } from '@/store/actions';
import { action } from '@/store/actions/action';
import { REQUEST } from '@/store/types/app/requests';
import { RENAME_SHARED_ITEM, SWM } from '@/store/types/content/shareTab';

const start = reduce(undefined, action(''));
const page = (payload: object, meta: object) => action(REQUEST.SUCCEEDED, payload, meta);

const entry = (fileID: string) => ({ fileID, deviceID: 'box', deviceNetwork: { cloudConnected: true } });
const top = (meta: object, ...sharedFiles: object[]) =>
  page(
    { sharedFiles, pageToken: 't' },
    { folderId: 'sharedWithMeRoot', path: SWM.GET_PARENTS_FROM_SHARE_SERVICE, ...meta },
  );

// The first page leaves the token 't'. A page asked for with 't', or with no token told, joins
// after a; one asked for with 's' belongs to an older list and is left out; isAnew lets b replace
// a.
test.each([
  ['a further page', { pageToken: 't' }, ['a', 'b']],
  ['a further page without its token', {}, ['a', 'b']],
  ['a page of the list as it was before', { pageToken: 's' }, ['a']],
  ['a list that starts anew', { isRefresh: true, isAnew: true }, ['b']],
])('what others share, after %s', (_, meta, rows) => {
  const first = reduce(start, top({ isRefresh: true }, entry('a')));
  const { folders, sharedFiles } = reduce(first, top(meta, entry('b'))).sharedWithMe;
  expect([...(folders.sharedWithMeRoot?.keys() ?? [])]).toEqual(rows);
  expect(sharedFiles.map(({ fileID }) => fileID)).toEqual(rows);
});

test('a further page of a shared album follows what is loaded, also without its token', () => {
  const items = (id: string, meta: object) =>
    page({ files: [{ id }], pageToken: 't' }, { activity: SWM.GET_ALBUM_ITEMS_FROM_DEVICE, albumId: 'album', ...meta });
  // This counts only after the top page, which makes 'box' known in devicesContext; without that
  // the record would be dropped.
  const album = page(
    { results: [{ _status: 200, content: { id: 'album' } }] },
    { path: SWM.GET_ALBUMS_FROM_DEVICE, deviceId: 'box', folderId: 'sharedWithMeRoot' },
  );
  const { fileID: fileGroupID, ...rest } = entry('album');
  const { albumItems } = [
    top({ isRefresh: true }, { fileGroupID, ...rest }),
    album,
    actions.sharedWithMe.onOpenAlbum('album'),
    items('a', { isRefresh: true }),
    items('b', {}),
  ].reduce(reduce, start).sharedWithMe;
  expect(albumItems.map(({ id }) => id)).toEqual(['a', 'b']);
});

// With newName told, the row goes back because it still shows 'new'. Without it the row's own name
// stands in for the comparison, so it goes back as well.
test.each([{ newName: 'new' }, {}])('a name that is refused with %j gives way to the one before', (told) => {
  const details = { path: SWM.GET_FILES_FROM_DEVICE, deviceId: 'box', folderId: 'sharedWithMeRoot' };
  const item = { id: 'a', name: 'old', parentID: 'sharedWithMeRoot' };
  const refused = { path: RENAME_SHARED_ITEM.RENAME, itemId: 'a', parentID: item.parentID, name: 'old', ...told };
  const { folders } = [
    top({ isRefresh: true }, entry('a')),
    page({ results: [{ _status: 200, content: item }] }, details),
    action(RENAME_SHARED_ITEM.RENAME, { itemId: 'a', newName: 'new' }),
    action(REQUEST.ERRORED, undefined, refused),
  ].reduce(reduce, start).sharedWithMe;
  expect(folders.sharedWithMeRoot?.get('a')).toMatchObject({ name: 'old' });
});
