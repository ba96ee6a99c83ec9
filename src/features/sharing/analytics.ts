import { select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE as EVENT, SHARE_TYPE, SHARING } from '@/config/constants';
import { summarizeKinds } from '@/store/analytics/kinds';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { typeFromMimeType } from '@/store/mediaKinds';
import { getFiles } from '@/store/selectors';

type ShareKind = (typeof SHARE_TYPE)[keyof typeof SHARE_TYPE];

/** Tells how many files and folders are being shared, and of which kinds. Items that are not known do not count. */
export function* sendShareAnalytics(ids: readonly string[], kind: ShareKind, emailCount = 0) {
  const records = yield* select(getFiles);
  const items = ids.flatMap((id) => records.get(id)?.mimeType || []);
  const files = items.filter((mimeType) => typeFromMimeType(mimeType) !== 'folder');
  const kinds = summarizeKinds(files);
  const isPrivate = kind === SHARE_TYPE.private_share;
  yield* localyticsTagEvent(isPrivate ? EVENT.notification_private_share : EVENT.notification_public_share, {
    [SHARING.numberOfFiles]: String(files.length),
    [SHARING.numberOfFolders]: String(items.length - files.length),
    [SHARING.music]: kinds.music,
    [SHARING.document]: kinds.document,
    [SHARING.photos]: kinds.photos,
    [SHARING.videos]: kinds.videos,
    [SHARING.isPhotosAndVideos]: kinds.photosAndVideos,
    [SHARING.other]: kinds.other,
    ...(isPrivate && { [SHARING.numberOfEmails]: String(emailCount) }),
  });
}
