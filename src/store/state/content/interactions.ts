// Comments and reactions. Maps by item are keyed by the id of the album or post, followed by a blank and the file's id when one file of it is meant.
import type { CommentRecord, ReactionRecord } from './records';

/** A comment as the app shows it; one that is new has neither id nor time yet. */
export interface ShownComment
  extends Omit<CommentRecord, 'id' | 'cTime'>,
    Partial<Pick<CommentRecord, 'id' | 'cTime'>> {
  /** Being sent, changed or deleted. */
  readonly processing?: boolean;
  /** What the box still holds while a new text is on its way. */
  readonly oldText?: string;
}

/** Null after a failure, which is not the same as empty. */
type CommentLists = Readonly<Record<string, readonly CommentRecord[] | null | undefined>>;

/** The comments as the box has told them. */
export interface CommentsState {
  readonly commentsList: CommentLists;
  /** Shown until the first page has arrived. */
  readonly commentsListCache: CommentLists;
  readonly pageTokens: Readonly<Record<string, string | null | undefined>>;
  /** Whether the next page could not be loaded. */
  readonly pageFailures: Readonly<Record<string, boolean | undefined>>;
}

export const comments: CommentsState = { commentsList: {}, commentsListCache: {}, pageTokens: {}, pageFailures: {} };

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

/** What is on its way to the box: a new comment, a new text for the one with the id or, without a text, its deletion. */
export interface CommentWriting {
  readonly commentID?: string;
  readonly text?: string;
  readonly userID?: string;
  /** The person's comments that had the same text before. */
  readonly twins?: readonly string[];
  /** The box has it, and tells its id in a moment. */
  readonly isTaken?: boolean;
}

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

/** By item, the earliest first. */
export type CommentWritingsState = Readonly<Record<string, readonly CommentWriting[] | undefined>>;

export const commentWritings: CommentWritingsState = {};
