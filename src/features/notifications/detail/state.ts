// The item that a tapped notification is about.
import { getMediaType } from '@/features/interactions/state';
import {
  type Apply,
  addReaction,
  type Change,
  descriptionRules,
  reactionRules,
  removeReaction,
} from '@/features/interactions/talk';
import type { Item } from '@/features/interactions/workflows/item';
import { carrying } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { notificationsCenter, type PushData } from '@/store/state/content/notifications';
import type { ItemRecord } from '@/store/state/content/records';
import { INTERACTIONS } from '@/store/types/content/interactions';

const closed = notificationsCenter.notificationDetailedView;
type View = typeof closed;

function mediaTypeOf({ mimeType, isPost, isAlbum }: PushData) {
  if (mimeType) return getMediaType(mimeType);
  if (isPost) return 'post';
  return isAlbum ? 'album' : null;
}

const answered = (type: string) => carrying<ItemRecord | undefined, Item>(type, ({ meta }) => !!meta?.fileGroupID);

/** A refusal may be about an item that was on show before. */
const toShownItem: Apply<View> = (view, { groupId, fileId }, change) => {
  const isShown = fileId ? fileId === view.fileIDInFileGroup : groupId === view.fileGroupID && !view.fileIDInFileGroup;
  return isShown && view.itemData ? { ...view, itemData: { ...view.itemData, ...change(view.itemData) } } : view;
};

/** A kind of reaction that the box's list lacks is counted only by the next poll. */
const react =
  (name: string, userId: string): Change =>
  (item) =>
    item.reactions?.every((reaction) => reaction.name !== name)
      ? { myReactions: [name] }
      : addReaction(name, userId)(item);

export const notificationDetailedView = reducer<View>(
  closed,
  on(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW, (view, { payload }) => {
    if (!payload) return view;
    const { deviceId, fileGroupId: fileGroupID, fileId: fileIDInFileGroup, isPost, isAlbum } = payload;
    return { deviceId, fileGroupID, fileIDInFileGroup, mediaType: mediaTypeOf(payload), isPost, isAlbum };
  }),
  on(answered(INTERACTIONS.GET_NOTIFICATION_DETAILED_VIEW_DATA_SUCCEEDED), (view, { payload }) =>
    payload ? { ...view, isErrored: false, itemData: payload } : view,
  ),
  on(answered(INTERACTIONS.GET_NOTIFICATION_DETAILED_VIEW_DATA_ERRORED), (view, { meta }) =>
    meta.fileID ? view : { ...view, isErrored: true },
  ),
  ...descriptionRules(toShownItem),
  ...reactionRules(toShownItem, undefined, { add: react, remove: removeReaction }),
  on(
    [INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE, INTERACTIONS.NOTIFICATION_DETAILED_VIEW_ANOTHER_DEVICE],
    () => closed,
  ),
);
