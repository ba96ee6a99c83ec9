// Comments and reactions. Maps by item are keyed by the id of the album or post, followed by a blank and the file's id when one file of it is meant.
import type { CommentRecord, ReactionRecord } from './records';

/** A comment as the app shows it; one that is being sent has neither id nor time yet. */
export interface ShownComment
  extends Omit<CommentRecord, 'id' | 'cTime'>,
    Partial<Pick<CommentRecord, 'id' | 'cTime'>> {
  /** Being sent, changed or deleted. */
  readonly processing?: boolean;
  /** Shown again when a change is refused. */
  readonly oldText?: string | null;
}

/** Null after a failure, which is not the same as empty. */
type CommentLists = Readonly<Record<string, readonly ShownComment[] | null | undefined>>;

export interface CommentsState {
  readonly commentsList: CommentLists;
  /** Shown until the first page has arrived. */
  readonly commentsListCache: CommentLists;
  readonly pageTokens: Readonly<Record<string, string | null | undefined>>;
  /** The comment that the box did not take, which goes back into the field. */
  readonly refusedTexts?: Readonly<Record<string, string | undefined>>;
}

export const comments: CommentsState = { commentsList: {}, commentsListCache: {}, pageTokens: {} };

export interface ReactionsState {
  readonly reactionsEntities: Readonly<Record<string, readonly ReactionRecord[] | undefined>>;
}

export const reactions: ReactionsState = { reactionsEntities: {} };

/** The box of an item that is not on the selected one. */
export interface SharedAlbumData {
  readonly deviceId: string;
  readonly network: { readonly proxyURL: string };
}

/** The scenes over which comments and reactions can be opened. */
export type InteractionsScene = 'activity' | 'albumPage' | 'fileSlider' | 'sharedAlbumPage';

export interface InteractionsState {
  /** The item whose comments and reactions are open. */
  readonly activeItem: {
    readonly fileGroupID: string | null;
    readonly fileIDInFileGroup: string | null;
    readonly mediaType?: string;
    readonly isFromCommentBtn?: boolean;
    readonly sharedAlbumData: SharedAlbumData | null;
  };
  readonly interactionsViewVisible: Readonly<Record<InteractionsScene, boolean>>;
}

export const interactions: InteractionsState = {
  activeItem: {
    fileGroupID: null,
    fileIDInFileGroup: null,
    mediaType: '',
    isFromCommentBtn: false,
    sharedAlbumData: null,
  },
  interactionsViewVisible: { activity: false, albumPage: false, fileSlider: false, sharedAlbumPage: false },
};
