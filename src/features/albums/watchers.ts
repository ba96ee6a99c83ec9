import { all, call, put, select } from 'typed-redux-saga';
import { callToTop } from '@/components/rows/callToTop';
import { APPTENTIVE_EVENTS } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { onApptentiveEngageEvent } from '@/features/rating/question';
import { BOX_REACHED } from '@/features/uploads/imports/ownBox';
import { whenFilled } from '@/features/uploads/queue/arrivals';
import { filesUploaded } from '@/features/uploads/queue/state';
import type { ActionRecord } from '@/store/actions/action';
import type { RequestMeta } from '@/store/actions/app/requests';
import { albums } from '@/store/actions/content/albums';
import { media } from '@/store/actions/content/timeline';
import { anyOf, carrying, when } from '@/store/match';
import { errored, succeeded } from '@/store/requests/outcomes';
import { requestTypes } from '@/store/requests/request';
import { getCurrentScene } from '@/store/scenes';
import { getAllAlbums, getAllAlbumsData, getOrderOnAlbumsTab, getSelectedAlbumId, getUserId } from '@/store/selectors';
import type { ChangeRecord } from '@/store/state/content/changes';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { ALBUM_SHARE, ALBUMS } from '@/store/types/content/albums';
import { MULTI_SORT } from '@/store/types/content/files';
import { ACCESS_ANSWERS } from '@/store/types/content/notifications';
import { MEDIA } from '@/store/types/content/timeline';
import { every, first, latest } from '@/store/workflows/watch';
import { isListedTo } from './album';
import type { AlbumsPage } from './state/list';
import { setAwaitedCover, setMissedCovers } from './workflows/covers';
import { saveAlbumFtueModalSeen, watchCreateAlbum } from './workflows/creating';
import { deleteMediaAlbum } from './workflows/deletion';
import { addFilesToAlbum, addFilesToExistingAlbum, deleteFilesFromAlbum, editAlbum } from './workflows/editing';
import { getAlbumShared, getAlbumShareLink, removeAlbumShareLinks } from './workflows/links';
import {
  clearAlbumLater,
  getAlbumDataRequest,
  getAlbumFiles,
  getMoreAlbumFiles,
  pullAlbumsShares,
  pullMediaAlbums,
  refreshAlbum,
  refreshMediaAlbums,
  rereadAlbum,
  rereadAlbumFiles,
  updateFileGroupsOnSort,
} from './workflows/loading';
import { initializeAlbumShare, onApproveRequest, onCreatePermissions, onRemovePermission } from './workflows/people';
import { everyForAlbum, firstPerAlbum, latestPerAlbum, queued } from './workflows/turns';

const { ADD_FILES_TO_ALBUM, ADD_FILES_TO_EXISTING_ALBUM, DELETE_ALBUM, DELETE_FILES_FROM_ALBUM } = ALBUMS;
const EDIT = requestTypes(ALBUMS.EDIT_ALBUM);

/** A creation looks after its own requests. */
const isNoCreation = ({ meta }: ActionRecord) => !(meta as RequestMeta | undefined)?.onCreateAlbum;

const ADDITIONS = [ADD_FILES_TO_ALBUM, ADD_FILES_TO_EXISTING_ALBUM];
const CHANGES = [...ADDITIONS, DELETE_FILES_FROM_ALBUM];
const CHANGES_AND_LINKS = [...CHANGES, ALBUMS.REMOVE_ALBUM_SHARE_LINKS];
const LINK_STEPS = [ALBUMS.GET_ALBUM_SHARE_IDS, ALBUMS.GET_ALBUM_SHARE_LINK, ALBUMS.CREATE_SHARE_ON_DEVICE];

/** After a change the record has another count; after a failure it tells whether the album still exists. */
const recordIsStale = when(
  anyOf(
    carrying<unknown, RequestMeta | undefined>([ALBUMS.GET_ALBUM_DATA, EDIT.succeeded, EDIT.errored]),
    succeeded({ activity: CHANGES_AND_LINKS }),
    errored({ activity: [...CHANGES_AND_LINKS, DELETE_ALBUM, ...LINK_STEPS] }),
  ),
  isNoCreation,
);

const watchGetAlbumData = latestPerAlbum(recordIsStale, function* (id, { type, meta }) {
  yield* getAlbumDataRequest(id, { doNotRefresh: type === EDIT.succeeded && !meta?.refresh });
  if (meta?.activity !== DELETE_FILES_FROM_ALBUM) return;
  // The page deletes an album that it sees emptied. One that was left before that goes as the list is read.
  const isLeft = id !== (yield* select(getSelectedAlbumId));
  const isEmptied = !(yield* select(getAllAlbumsData))?.[id]?.count;
  if (isLeft && isEmptied) yield* refreshMediaAlbums();
});

/** A change that failed may have been made in part, so only the box knows what the album holds, and its cover. */
const filesAreStale = when(
  anyOf(EDIT.errored, succeeded({ activity: ADDITIONS }), errored({ activity: CHANGES })),
  isNoCreation,
);

const watchAlbumFilesChanged = latestPerAlbum(filesAreStale, function* (id) {
  if (id === (yield* select(getSelectedAlbumId))) yield* rereadAlbumFiles(id);
});

const feedBringsAlbums = carrying<AlbumsPage>(MEDIA.GET_MEDIA_ALBUMS_SUCCEEDED, ({ payload }) => !payload.fileGroups);

const watchOpenAlbumInFeed = every(feedBringsAlbums, function* ({ payload }) {
  const id = yield* select(getSelectedAlbumId);
  if (payload.delete?.includes(id) || payload.add?.some((album) => album.id === id)) yield* rereadAlbum(id);
});

const watchOpenAlbumFilled = whenFilled(function* (places) {
  const id = yield* select(getSelectedAlbumId);
  if (id && places.has(id)) yield* rereadAlbum(id);
});

/** A new album has no cover until it is read, and the chosen one may be the last to arrive. */
const watchNewAlbumsFilled = whenFilled(function* (places) {
  const listed = (yield* select(getAllAlbums)) ?? [];
  const filled = listed.filter(({ id, previewFile }) => !previewFile && places.has(id));
  yield* all(filled.map(({ id }) => call(getAlbumDataRequest, id)));
});

/** An album that is neither new nor listed yet has its place further down, which only the box can tell. */
const watchUnlistedAlbumsInFeed = every(feedBringsAlbums, function* ({ payload: { add = [] } }) {
  const [userId, list] = [yield* select(getUserId), yield* select(getAllAlbums)];
  const listed = new Set(list?.map(({ id }) => id));
  if (add.some((album) => !listed.has(album.id) && isListedTo(userId, album))) yield* refreshMediaAlbums();
});

/**
 * Of an album that the feed itself has brought no other permissions are known, so all are asked for. One that is not
 * listed was shared with the person just now.
 */
const watchAlbumSharesInFeed = every(
  succeeded<readonly ChangeRecord[]>({ path: 'mediaAlbumsDelta' }),
  function* ({ payload }) {
    const ids = [...new Set(payload.flatMap(({ fileGroupPerm }) => fileGroupPerm?.fileGroupID ?? []))];
    if (ids.length === 0) return;
    const listed = yield* select(getAllAlbums);
    const fresh = listed ? ids.filter((id) => !listed.some((album) => album.id === id)) : [];
    yield* all([call(pullAlbumsShares, ids), ...fresh.map((id) => call(getAlbumDataRequest, id, { isRefresh: true }))]);
  },
);

/** A request for access may be answered in the notice that has brought it, while the album's page is open. */
const watchAccessRequestAnswered = every(
  succeeded({ activity: ACCESS_ANSWERS }),
  function* ({ meta: { fileGroupId } }) {
    if (fileGroupId && fileGroupId === (yield* select(getSelectedAlbumId))) yield* put(albums.onGetAlbumShared());
  },
);

const watchGetAlbums = every([MEDIA.GET_MEDIA_ALBUMS, ALBUMS.LOAD_MORE], pullMediaAlbums);
const watchRefreshAlbums = first(MEDIA.REFRESH_MEDIA_ALBUMS, ({ meta }) =>
  refreshMediaAlbums({ isManualRefresh: !!meta?.isManualRefresh }, !!meta?.isRefreshUnderTheHood),
);
const watchAlbumDeleted = every(succeeded({ activity: ALBUMS.DELETE_ALBUM }), () => refreshMediaAlbums());
/** A press on the tab before the box is known loads nothing, and would leave it saying that there are no albums. */
const watchTabOpenedBeforeLaunch = latest(SETTINGS.APP_LAUNCHED, function* () {
  if (getCurrentScene() === 'albumsTab' && !(yield* select(getAllAlbums))) yield* put(media.onMediaRefreshAlbums());
});
const watchFileGroupsSortOrderChanged = latest(MULTI_SORT.FILE_GROUPS_SET_ORDER_BY, updateFileGroupsOnSort);

const watchGetDetailedAlbumInfo = firstPerAlbum(ALBUMS.GET_ALBUM_FILES, (id) => getAlbumFiles(id));
const watchGetMoreAlbumFiles = firstPerAlbum(ALBUMS.GET_MORE_ALBUM_FILES, (id) => getMoreAlbumFiles(id));
const watchRefreshDetailedAlbumInfo = firstPerAlbum(ALBUMS.REFRESH_ALBUM_FILES, refreshAlbum);

/**
 * The box may take long to make the album, and by then the person may be reading further down. The list begins with the
 * newest unless it is turned around.
 */
const watchNewAlbum = every(ALBUMS.CREATE_ALBUM, function* () {
  if ((yield* select(getOrderOnAlbumsTab)) !== 'asc') yield* call(() => callToTop('albums'));
});

const watchAlbumCreated = latest(IS_ULO ? [] : [ALBUMS.ALBUM_CREATED], () =>
  onApptentiveEngageEvent(APPTENTIVE_EVENTS.notification_album_create_completed),
);
const watchAlbumPubliclyShared = latest(
  when(UI.GET_LINK_CLOSED, () => getCurrentScene(true) === 'albumPage'),
  () => onApptentiveEngageEvent(APPTENTIVE_EVENTS.album_public_share),
);

export const albumWatchers = [
  watchGetAlbums,
  watchRefreshAlbums,
  watchAlbumDeleted,
  watchTabOpenedBeforeLaunch,
  watchFileGroupsSortOrderChanged,
  watchNewAlbum,

  watchGetAlbumData,
  watchGetDetailedAlbumInfo,
  watchGetMoreAlbumFiles,
  watchRefreshDetailedAlbumInfo,
  watchAlbumFilesChanged,
  watchOpenAlbumInFeed,
  watchOpenAlbumFilled,
  watchNewAlbumsFilled,
  watchUnlistedAlbumsInFeed,
  watchAlbumSharesInFeed,
  latest(ALBUMS.CLEAR_SELECTED_ALBUM_DATA_LATER, clearAlbumLater),

  queued(ALBUMS.EDIT_ALBUM, editAlbum),
  queued(ADD_FILES_TO_ALBUM, addFilesToAlbum),
  queued(DELETE_FILES_FROM_ALBUM, deleteFilesFromAlbum),
  every(ADD_FILES_TO_EXISTING_ALBUM, addFilesToExistingAlbum),
  firstPerAlbum(ALBUMS.DELETE_ALBUM, deleteMediaAlbum),

  watchCreateAlbum,
  every(filesUploaded, setAwaitedCover),
  latest(BOX_REACHED, setMissedCovers),
  first(ALBUMS.SEEN_ALBUM_FTUE_MODAL, saveAlbumFtueModalSeen),
  watchAlbumCreated,

  // The box may still be granting the first link when the next is wanted.
  everyForAlbum(ALBUMS.GET_ALBUM_SHARE_LINK, getAlbumShareLink),
  latestPerAlbum(ALBUMS.GET_ALBUM_SHARE_IDS, getAlbumShared),
  firstPerAlbum(ALBUMS.REMOVE_ALBUM_SHARE_LINKS, removeAlbumShareLinks),
  watchAlbumPubliclyShared,
  watchAccessRequestAnswered,

  latest(ALBUM_SHARE.INITIALIZE, initializeAlbumShare),
  latest(ALBUM_SHARE.ACCESS_REQUEST, onApproveRequest),
  every(ALBUM_SHARE.ADD_EMAILS, onCreatePermissions),
  every(ALBUM_SHARE.REMOVE_PERMISSION, onRemovePermission),
];
