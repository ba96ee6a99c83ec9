/*
 * Builds the store actions for opening an item's comments and for changing its descriptions,
 * reactions and comments. A creator gathers its arguments into a payload, sometimes with a meta
 * object beside it, and hands them to `action` with a type from `INTERACTIONS`. Creating or
 * changing a comment also reads the current scene during the call, so those two results depend on
 * when they are made and not on the arguments alone. The two album reactions come from one
 * factory, which keeps their payloads alike, while the file reactions are written out because they
 * also carry a file id.
 */
import type { INTERACTIONS_SOURCE } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { getCurrentScene } from '../../scenes';
import type { SharedAlbumData } from '../../state/content/interactions';
import type { PushData } from '../../state/content/notifications';
import type { FileRecord, ItemRecord } from '../../state/content/records';
import { INTERACTIONS } from '../../types/content/interactions';
import { action } from '../action';

/** An album or post, or one file of it. */
interface Item {
  /**
   * Null and a missing id are both accepted, and nothing here demands that one of the two ids is
   * set. A consumer has to cope with an album without a file, a file without an album, and
   * neither.
   */
  readonly fileGroupID?: string | null;
  readonly fileID?: string | null;
}

/**
 * With no required field, an empty object is a valid value, which is what lets the view be opened
 * or closed without naming an item.
 */
interface OpenedItem extends Item {
  readonly mediaType?: string;
  readonly sceneName?: SceneKey | '';
  readonly isFromCommentBtn?: boolean;
  readonly sharedAlbumData?: SharedAlbumData | null;
}

interface NewComment extends Item {
  readonly newComment: string;
  readonly itemInfo?: ItemRecord;
  /** The scene that the comment counts for when it is written over a notification. */
  readonly sourceFromNotification?: SceneKey | '';
}

/** The item of a deleted comment, and where and when that was written. */
type DeletedCommentInfo = ItemRecord & {
  /**
   * These are optional additions to the record, so a plain `ItemRecord` also fits where a deleted
   * comment is described.
   */
  readonly cTimeComment?: string;
  readonly pathForSliderItem?: SceneKey | null;
  readonly source?: SceneKey | '';
};

/** The scene that shows the item of a reaction. */
type Path = SceneKey | '';
/**
 * The union of the value types of that constant. It follows the constant when an entry is added
 * there, with no edit here.
 */
type AlbumSource = (typeof INTERACTIONS_SOURCE)[keyof typeof INTERACTIONS_SOURCE];

/** `fileGroupURL` is the address of the item's box when that is not the selected one. */
const fileGroupReaction =
  <const Type extends string>(type: Type) =>
  (
    fileGroupId: string,
    reactionName: string,
    path: Path,
    currentUserId?: string,
    info?: ItemRecord,
    fileGroupURL?: string,
  ) =>
    action(type, { fileGroupId, reactionName, path, currentUserId, info, fileGroupURL });

/**
 * The factory runs twice while this object is built, once for creating and once for deleting an
 * album reaction. Its type parameter keeps the literal action type, so the two results stay
 * distinguishable to the compiler.
 */
export const interactions = {
  /** Null loads the comments of the item without showing them. */
  onInteractionsViewVisibility: (
    isVisible: boolean | null,
    { fileGroupID, fileID, mediaType, sceneName, isFromCommentBtn, sharedAlbumData }: OpenedItem = {},
  ) => {
    // Copied field by field, so other properties of the argument stay out of the action. Called
    // with just `false`, the payload is `false` and the meta has these six keys, with undefined in
    // them.
    const meta = { fileGroupID, fileID, mediaType, sceneName, isFromCommentBtn, sharedAlbumData };
    return action(INTERACTIONS.VIEW_OPENED, isVisible, meta);
  },
  onNotificationDetailedViewShow: (data: PushData) => action(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW, data),
  onNotificationDetailedViewHide: () => action(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE),
  onNotificationDetailedViewAnotherDevice: () => action(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_ANOTHER_DEVICE),

  // Arguments are positional: the source comes before the record here, but after it in
  // `onSetFileGroupDescription`.
  onSetFileDescription: (
    fileID: string,
    description: string,
    source?: SceneKey | null,
    file?: ItemRecord,
    fileGroupId?: string,
  ) => action(INTERACTIONS.SET_FILE_DESCRIPTION, { fileID, description, source, file, fileGroupId }),
  onSetSharedFileDescription: (fileID: string, description: string, source?: SceneKey | null, file?: ItemRecord) =>
    action(INTERACTIONS.SET_SHARED_FILE_DESCRIPTION, { fileID, description, source, file }),
  onSetFileGroupDescription: (fileGroupID: string, description: string, info?: ItemRecord, source?: AlbumSource) =>
    action(INTERACTIONS.SET_FILE_GROUP_DESCRIPTION, { fileGroupID, description, info, source }),
  onSetSharedFileGroupDescription: (fileGroupID: string, description: string, fileGroup?: Partial<ItemRecord>) =>
    action(INTERACTIONS.SET_SHARED_FILE_GROUP_DESCRIPTION, { fileGroupID, description, fileGroup }),

  onCreateFileInFileGroupReaction: (
    fileGroupId: string,
    fileId: string,
    reactionName: string,
    path: Path,
    currentUserId?: string,
    fileGroupURL?: string,
    info?: FileRecord,
  ) => {
    // The address is the sixth argument and the record the seventh. For an album the record is
    // fifth and the address sixth, so a call cannot be moved from one to the other by just adding
    // the file id.
    const reaction = { fileGroupId, fileId, reactionName, path, currentUserId, fileGroupURL, info };
    return action(INTERACTIONS.CREATE_FILE_REACTION, reaction);
  },
  onDeleteFileInFileGroupReaction: (
    fileGroupId: string,
    fileId: string,
    reactionName: string,
    path: Path,
    currentUserId?: string,
    fileGroupURL?: string,
  ) => {
    // Unlike creation, deletion carries no record of the file, so a handler has just the ids and
    // the address to go by.
    const reaction = { fileGroupId, fileId, reactionName, path, currentUserId, fileGroupURL };
    return action(INTERACTIONS.DELETE_FILE_REACTION, reaction);
  },
  onCreateFileGroupReaction: fileGroupReaction(INTERACTIONS.CREATE_FILE_GROUP_REACTION),
  onDeleteFileGroupReaction: fileGroupReaction(INTERACTIONS.DELETE_FILE_GROUP_REACTION),

  onCreateComment: ({ fileGroupID, fileID, newComment, itemInfo, sourceFromNotification }: NewComment) => {
    // `||` rather than `??` matters, because the type allows an empty string. With '' the current
    // scene is used, just as when the field is missing; a named scene wins over the current one.
    const source = sourceFromNotification || getCurrentScene(true);
    return action(INTERACTIONS.CREATE_COMMENT, { fileGroupID, fileID, newComment, itemInfo, source });
  },
  // The ids travel in the meta and the payload is null, so a handler must read the meta to know
  // whose comments to continue. `onRefreshComments` follows the same pattern with true as payload.
  onCommentThresholdReached: ({ fileGroupID, fileID }: Item) =>
    action(INTERACTIONS.COMMENT_SCROLL_THRESHOLD_REACHED, null, { fileGroupID, fileID }),
  // The scene is taken at the time of the call and cannot be overridden, unlike in
  // `onCreateComment`. Create the action while the scene of the edit is still the current one.
  onChangeComment: (commentID: string, newText: string, itemInfo?: ItemRecord) =>
    action(INTERACTIONS.CHANGE_COMMENT, { commentID, newText, itemInfo, source: getCurrentScene(true) }),
  // No scene is read here: the source is whatever `info` carries, and without `info` there is
  // none.
  onDeleteComment: (commentID: string, info?: DeletedCommentInfo) =>
    action(INTERACTIONS.DELETE_COMMENT, { commentID, info }),
  onGetCommentsCreatorInfoByAuth0Id: (userIds: readonly string[]) =>
    action(INTERACTIONS.GET_COMMENTS_CREATOR_INFO_BY_AUTH0_ID, userIds),
  onRefreshComments: ({ fileGroupID, fileID }: Item) =>
    action(INTERACTIONS.COMMENTS_REFRESH, true, { fileGroupID, fileID }),
  onResetComments: () => action(INTERACTIONS.RESET_COMMENTS),
};
