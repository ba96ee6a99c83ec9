// Tells the store the news of a page, in the actions that the app's own requests would have dispatched.
import { delay, put, select } from 'typed-redux-saga';
import { FOLDER_MIME_TYPE_1 } from '@/config/constants';
import { statusPathOf } from '@/features/files/workflows/listing';
import { type ActionRecord, action } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { changes } from '@/store/actions/content/changes';
import { fileSystems, files } from '@/store/actions/content/files';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { LINK_PATHS } from '@/store/requests/outcomes';
import {
  getPermissions,
  getPostUploadsCount,
  getSelectedMediaType,
  getSWMFiles,
  getUserId,
  isFolder,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ChangeRecord } from '@/store/state/content/changes';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';
import { MEDIA } from '@/store/types/content/timeline';
import { refreshGroups } from './lists';
import { getIsFreshIdsThatRequireRefresh, getOpenSharedFolder, type News, POST_NAME } from './news';

/** Time for the explorer's root to be listed again. */
const RELIST_PAUSE = 4000;

const POSTS = {
  activity: FAMILY_TAB.GET_POSTS,
  delta: true,
  isRefresh: false,
  pageToken: '',
  path: 'familyTabPagination',
};
const ALBUM_SHARES = { activity: MEDIA.GET_MEDIA_ALBUMS_SHARES, path: 'mediaAlbumsDelta' };
const ALBUMS = {
  activity: MEDIA.GET_MEDIA_ALBUMS,
  albumCreation: false,
  isRefresh: false,
  loadMore: false,
  path: 'mediaAlbums',
};

type Lists = { readonly add: readonly unknown[]; readonly remove: readonly unknown[] };
const hasAny = ({ add, remove }: Lists) => add.length + remove.length > 0;

/** A list is sent along only when it holds something. */
const filled = (name: string, list: readonly unknown[]) => list.length > 0 && { [name]: list };

function* sharingActions(state: RootState, news: News): Generator<ActionRecord> {
  const { permissions, shareTab, posts, albumShares, albums } = news;
  if (news.fileSystems) yield fileSystems.onFileSystemsWithPermsLoaded(news.fileSystems, 'CHANGES');
  if (hasAny(permissions)) yield changes.onManagePermissions(permissions);
  if (hasAny(shareTab)) yield changes.onSharedTabUpdate(shareTab);
  if (hasAny(posts)) {
    const meta = { ...POSTS, uploadsCount: getPostUploadsCount(state) };
    yield request.onSuccess({ fileGroups: posts.add, ...filled('remove', posts.remove) }, meta);
  }
  if (albumShares.length > 0) yield request.onSuccess(albumShares, ALBUM_SHARES);
  if (hasAny(albums)) {
    const payload = { ...filled('add', albums.add), ...filled('delete', albums.remove) };
    yield action(MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED, payload, ALBUMS);
  }
  if (permissions.remove.length > 0) {
    const ids = permissions.remove.flatMap(({ filePermID = '' }) => getPermissions(state).get(filePermID)?.id ?? []);
    yield request.onSuccess(undefined, { ids, path: LINK_PATHS.deleted });
    yield changes.onManagePermissions(null);
  }
}

function* newFileActions(state: RootState, news: News): Generator<ActionRecord> {
  const added = [...news.added.values()];
  // A film that has still to reach the phone before it is deleted would come back into the timeline.
  const media = [...news.media.values()].filter(({ id }) => !state.files.get(id)?.isBeingDeleted);
  const viewer = { selectedMediaType: getSelectedMediaType(state), currentUserID: getUserId(state) ?? '' };
  if (media.length > 0) yield changes.onMTGCheck(media, viewer);
  if (added.length === 0) return;
  yield changes.onFilesUpdated(added.map((file) => ({ file })));
  yield changes.onAddFiles(added);
  for (const folderId of new Set(added.flatMap(({ parentID }) => parentID || []))) {
    const meta = { folderId, isRefresh: true, path: statusPathOf(folderId) };
    yield action(FILES.FETCH_FILE_SUCCEEDED, { files: added.filter(({ parentID }) => parentID === folderId) }, meta);
  }
}

/** The root is listed anew before an item leaves it for a folder that has no list. */
function* applyUpdates(updated: readonly ChangeRecord[]) {
  const { history, folders } = yield* select((state: RootState) => state);
  const root = history.first('');
  const leavesRoot = ({ file }: ChangeRecord) =>
    !!file?.parentID && !folders.has(file.parentID) && !!folders.get(root)?.includes(file.id);
  if (history.size === 1 && updated.some(leavesRoot)) {
    yield* put(files.onRefreshRequested(root));
    yield* delay(RELIST_PAUSE);
  }
  yield* put(changes.onFilesUpdated(updated));
}

export function* applyNews(news: News) {
  const state = yield* select((all: RootState) => all);
  for (const each of [...sharingActions(state, news), ...newFileActions(state, news)]) yield* put(each);
  if (news.foldersToLeave.length > 0) yield* put(files.onBackSelected(news.foldersToLeave));
  if (news.updated.length > 0) yield* applyUpdates(news.updated);
  // A folder of thousands may be gone, and to take them out one by one would hold up the app.
  for (const parentID of new Set(news.deleted.values())) {
    const ids = [...news.deleted.keys()].filter((id) => news.deleted.get(id) === parentID);
    yield* put(files.onDeleteMultipleSelected(ids, parentID, true));
  }
  // One that is no longer shared looks deleted, but what was posted from it, or put into an album, still shows there.
  if ([...news.deleted.keys()].some((id) => isFolder(state.files.get(id)?.mimeType))) {
    for (const each of refreshGroups(yield* select((all: RootState) => all))) yield* put(each);
  }
}

export function* followUpOnShareTab(news: News, entries: readonly ChangeRecord[]) {
  function* refreshOpenFolder() {
    yield* put(sharedWithMe.onRefreshShareTabFolder(yield* select(getOpenSharedFolder)));
  }
  if (news.isShareTabStale) yield* refreshOpenFolder();
  if (!news.shareTabDelay) return;
  yield* delay(news.shareTabDelay);
  const deviceFolders = (yield* select(getSWMFiles)).filter(
    (item) => 'mimeType' in item && item.mimeType === FOLDER_MIME_TYPE_1,
  );
  const named = entries.filter(({ filePerm }) => filePerm?.file?.name !== POST_NAME);
  // An album lies in no folder, so the check of the folders passes it over.
  const userId = yield* select(getUserId);
  const hasNewAlbum = news.albumShares.some(({ fileGroupPerm }) => fileGroupPerm?.entity?.id === userId);
  if (hasNewAlbum || getIsFreshIdsThatRequireRefresh(named, deviceFolders) > 0) yield* refreshOpenFolder();
}
