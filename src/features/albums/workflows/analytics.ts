/*
 * Gathers the attributes of album events and hands them to localyticsTagEvent. The selectors read
 * whichever album is open, so both sagas first have asIfOpen build a copy of the state in which
 * the given album is the selected one; the store itself is not changed. localyticsAlbum covers
 * creation, editing and other album events, while sendAlbumShareActionAnalytics covers links and
 * invitations and sends nothing when the album has no files list.
 */
import { select } from 'typed-redux-saga';
import { ALBUM_FIELDS, ALBUM_SHARING, LOCALYTICS_EVENT_TYPE as EVENT } from '@/config/constants';
import { yesOrNo } from '@/store/analytics/kinds';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { getAllAlbumsData } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import {
  getAlbumAnalyticsAttributes,
  getIsFirstAlbum,
  getIsPubliclyShared,
  getIsShared,
  getOpenAlbum,
  getSelectedAlbum,
} from '../selectors';

/**
 * What the caller knows and the state can't tell. Left out, the edit flags go through yesOrNo as
 * undefined and source becomes an empty string.
 */
interface Extra {
  /** Those that an album had which is gone by now. */
  readonly files?: readonly FileRecord[];
  readonly editedName?: boolean;
  readonly editedHeroShot?: boolean;
  readonly source?: string;
}

/** The selectors tell of the open album. By the time that the box has answered, the person may have left this one. */
const asIfOpen = (state: RootState, id: string, files = getAllAlbumsData(state)?.[id]?.files ?? []): RootState => ({
  ...state,
  albums: { ...state.albums, selectedAlbumId: id, selectedAlbumFiles: files },
});

function attributesOf(current: RootState, event: string, id: string, extra: Extra) {
  const { files, editedName, editedHeroShot, source = '' } = extra;
  // Without extra.files this passes undefined, so the default of asIfOpen applies: the stored
  // files of the album, or an empty list.
  const state = asIfOpen(current, id, files);
  const shared = { [ALBUM_FIELDS.isShared]: getIsShared(state) };
  if (event === EVENT.notification_edit_album) {
    const edits = {
      [ALBUM_FIELDS.editedName]: yesOrNo(editedName),
      [ALBUM_FIELDS.editedCoverPhoto]: yesOrNo(editedHeroShot),
    };
    return { ...edits, ...shared };
  }
  // 'Custom' stands before the spread, so a cover attribute from the selector would replace it.
  const album = { [ALBUM_FIELDS.coverPhoto]: 'Custom', ...getAlbumAnalyticsAttributes(state) };
  // Only a creation goes on from here, and it carries no isShared.
  if (event !== EVENT.notification_create_album) return { ...album, ...shared };
  const { minTime = '', maxTime = '' } = getSelectedAlbum(state);
  return {
    ...album,
    [ALBUM_FIELDS.isFirstAlbum]: getIsFirstAlbum(state),
    [ALBUM_FIELDS.source]: source,
    [ALBUM_FIELDS.oldestFile]: minTime,
    [ALBUM_FIELDS.newestFile]: maxTime,
  };
}

/** Tags an event of an album. */
export function* localyticsAlbum(event: string, id: string, extra: Extra = {}) {
  yield* localyticsTagEvent(event, yield* select(attributesOf, event, id, extra));
}

/**
 * For these two events isShared follows from the user count: 1 gives no, 2 gives yes. Other events
 * report isPubliclyShared instead.
 */
const OF_LINKS: readonly string[] = [EVENT.notification_get_link_for_album, EVENT.notification_delete_link_for_album];
const WITH_TIMES: readonly string[] = [EVENT.notification_get_link_for_album, EVENT.notification_invite_to_album];

export function* sendAlbumShareActionAnalytics(
  event: string,
  albumId: string,
  existingUsersCount: number,
  emails: readonly string[] = [],
) {
  const state = yield* select(asIfOpen, albumId);
  // The count can exceed the files at hand, so the larger is sent: count 120 with 50 files gives
  // 120.
  const { files, count = 0 } = getOpenAlbum(state);
  if (!files) return;
  const { cTime = '', minTime = '', maxTime = '' } = getSelectedAlbum(state);
  // The length check matters because every() is true for an empty list, which would make an empty
  // album both all photos and all videos. One file without a mimeType makes both answers false.
  const areAll = (kind: string) => files.length > 0 && files.every(({ mimeType }) => mimeType?.startsWith(kind));
  const [photos, videos] = [areAll('image/'), areAll('video/')];
  yield* localyticsTagEvent(event, {
    [ALBUM_SHARING.existingUsersCount]: String(existingUsersCount),
    [ALBUM_SHARING.numberOfEmails]: String(emails.length),
    [ALBUM_SHARING.totalFilesCount]: String(Math.max(count, files.length)),
    [ALBUM_FIELDS.isPhotos]: yesOrNo(photos),
    [ALBUM_FIELDS.isVideos]: yesOrNo(videos),
    [ALBUM_FIELDS.isPhotosAndVideos]: yesOrNo(files.length > 0 && !photos && !videos),
    ...(OF_LINKS.includes(event)
      ? { [ALBUM_FIELDS.isShared]: yesOrNo(existingUsersCount > 1) }
      : { [ALBUM_SHARING.isPubliclyShared]: yesOrNo(getIsPubliclyShared(state)) }),
    ...(WITH_TIMES.includes(event) && {
      [ALBUM_FIELDS.fileGroupCreateTime]: cTime,
      [ALBUM_FIELDS.oldestFile]: minTime,
      [ALBUM_FIELDS.newestFile]: maxTime,
    }),
  });
}
