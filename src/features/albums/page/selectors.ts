// What the page of the open album shows.
import { createSelector } from 'reselect';
import { isWholeAlbum } from '@/features/viewer/actions/removal';
import { getChosenFiles } from '@/features/viewer/state/currentFiles';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { getOpenAlbum } from '../selectors';

/** Until its files have come an album shows those of its last opening, and a new one those chosen for it. */
export function getFilesOnShow(state: RootState) {
  if (select.getCreatingAnAlbumMode(state)) return getChosenFiles(state);
  const loaded = select.getSelectedAlbumFiles(state);
  return loaded.length > 0 ? loaded : (getOpenAlbum(state).files ?? getChosenFiles(state));
}

export const getIsLoading = (state: RootState) =>
  select.getAlbumFilesLoading(state) || select.getAlbumsDataLoading(state) || select.getIsOpenAlbumGrowing(state);

export const getIsRefreshing = (state: RootState) =>
  !!(select.getAlbumRefreshing(state) || select.getAlbumDataRefreshing(state));

export const getHasFailed = (state: RootState) =>
  select.getAlbumFilesErrored(state) || select.getAlbumsDataLoadingErrored(state);

/** The same under the last file, which also tells of a further page that did not come. */
export const getHasEndFailed = (state: RootState) => getHasFailed(state) || select.getMoreAlbumFilesErrored(state);

/** What the store holds of the album is what the box has last said, and nothing newer is on its way. */
export const getIsSettled = (state: RootState) =>
  !!getOpenAlbum(state).files &&
  !!select.getIsOnline(state) &&
  !!select.getDeviceCloudConnectedStatus(state) &&
  ![getIsLoading, getIsRefreshing, getHasFailed, select.getCreatingAnAlbumMode, select.getAlbumCreationStarted].some(
    (holds) => holds(state),
  );

/**
 * The token is undefined until the album has begun to load, and null while all that is known is from an earlier time or from
 * its making. A refresh is about to tell more then.
 */
export function getHasNextPage(state: RootState) {
  const pageToken = select.getSelectedAlbumPageToken(state);
  return !!select.getIsOnline(state) && (pageToken === null ? !select.getAlbumRefreshing(state) : !!pageToken);
}

/** How many files the album holds, if that is all of them. */
export function getTotal(state: RootState) {
  const files = getFilesOnShow(state);
  const isWhole = isWholeAlbum({
    files,
    pageToken: select.getSelectedAlbumPageToken(state),
    count: getOpenAlbum(state).count,
    isAwaitingUploads: select.getIsAwaitingUploads(state, select.getSelectedAlbumId(state)),
  });
  return getIsSettled(state) && isWhole ? files.length : undefined;
}

export function getIsCreator(state: RootState) {
  const creatorId = getOpenAlbum(state).creatorEntity?.id;
  return !!creatorId && creatorId === select.getUserId(state);
}

/** By user id, the other people whose files carry their picture. */
export const getCreators = createSelector(
  [select.getAlbumAvatarsEnabled, select.getAlbumSharedWithUsers, select.getUserId],
  (isOn, users, ownId) => {
    const others = (isOn && users?.filter(({ user_id }) => user_id && user_id !== ownId)) || [];
    return new Map(others.map((user) => [user.user_id ?? '', user]));
  },
);
