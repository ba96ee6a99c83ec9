import { expect, test } from 'vitest';
import { bindStore } from '../../access';
import { bindScenes } from '../../scenes';
import { initialState } from '../../state';
import type { ActionRecord } from '../action';
import { albums } from './albums';
import { familyTab } from './family';
import { files } from './files';
import { interactions } from './interactions';
import { sharedByMe } from './shareTab';
import { media } from './timeline';
import { imagePicker, uploads } from './uploads';

const photo = { fileGroupID: 'album', fileID: 'photo', folderId: 'f', isManualRefresh: true, name: 'n' };
const { fileGroupID, fileID } = photo;
const failed = { type: 'REQUEST_ERRORED', payload: 'gone', meta: { ids: ['a'], parentID: 'f' } };

test.each<[what: string, made: ActionRecord, expected: object]>([
  [
    'only what the timeline knows of a record',
    media.onRefreshMedia(photo),
    { type: 'MEDIA_REFRESH_MEDIA', payload: { isManualRefresh: true } },
  ],
  [
    'only what the uploads know of a record',
    uploads.onDestinationFolderNotFound(photo),
    { type: 'UPLOADS_DESTINATION_FOLDER_NOT_FOUND', payload: { folderId: 'f' } },
  ],
  [
    'the item apart, and a payload that is null but there',
    interactions.onCommentThresholdReached(photo),
    { type: 'INTERACTIONS_COMMENT_SCROLL_THRESHOLD_REACHED', payload: null, meta: { fileGroupID, fileID } },
  ],
  [
    'the files of a post apart from where it was started',
    familyTab.onPostToFamily('FAB', ['a']),
    { type: 'FAMILY_TAB_POST_TO_FAMILY', payload: ['a'], meta: { source: 'FAB' } },
  ],
  [
    'the outcome of a deletion under a type of its own',
    files.onDeleteErrored(failed),
    { ...failed, type: 'FILES_DELETE_ERRORED' },
  ],
  [
    'the same for what the person shares',
    sharedByMe.onDeleteErrored(failed),
    { ...failed, type: 'SBM_DELETE_ERRORED' },
  ],
  [
    'nothing of an empty selection',
    files.onRenameSelectedFileSelected([]),
    { type: 'FILES_RENAME_SELECTED_FILE_SELECTED' },
  ],
  ['nothing, when somebody deletes an album', albums.onDeleteAlbum(), { type: 'ALBUMS_DELETE_ALBUM' }],
])('an action carries %s', (_, made, expected) => {
  expect(made).toEqual(expected);
});

const comment = { newComment: 'Nice', ...photo };

test.each<[what: string, isDrawerOpen: boolean, make: () => ActionRecord, expected: object]>([
  ['picks photos', false, imagePicker.onStartedPickingImages, { payload: 'albumPage' }],
  ['picks photos in the drawer', true, imagePicker.onStartedPickingImages, { payload: 'DrawerOpen' }],
  ['takes a photo in the drawer', true, () => imagePicker.onStartedTakingPhoto('f'), { meta: 'albumPage' }],
  ['comments', false, () => interactions.onCreateComment(comment), { payload: { source: 'albumPage' } }],
  [
    'comments on a notification',
    false,
    () => interactions.onCreateComment({ ...comment, sourceFromNotification: 'activity' }),
    { payload: { source: 'activity' } },
  ],
  ['changes a comment', false, () => interactions.onChangeComment('c', 'Nicer'), { payload: { source: 'albumPage' } }],
])('the scene on show goes along when the person %s', (_, isDrawerOpen, make, expected) => {
  const state = { ...initialState, nav: { ...initialState.nav, isDrawerOpen } };
  bindStore({ getState: () => state } as Parameters<typeof bindStore>[0]);
  bindScenes((underDrawer) => (isDrawerOpen && !underDrawer ? 'DrawerOpen' : 'albumPage'));
  expect(make()).toMatchObject(expected);
});
