// The item whose view is open, and the comments and reactions of the items that have been opened.

import { COMMENTS_FETCH_LIMIT, EMPTY } from '@/config/constants';
import { ROUTER } from '@/navigation/router/actions';
import { joined } from '@/store/lists/rules';
import { carrying, when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { requestTypes } from '@/store/requests/request';
import { getObjectKey } from '@/store/selectors';
import * as initial from '@/store/state/content/interactions';
import type { CommentRecord, ItemRecord } from '@/store/state/content/records';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { BY_NAMES, reactionRules } from './talk';

type Comments = initial.CommentsState;
type List = readonly CommentRecord[];

interface Meta {
  readonly fileGroupID?: string | null;
  readonly fileID?: string | null;
  readonly pageToken?: string | null;
  readonly isChanges?: boolean;
  readonly commentID?: string;
  readonly newComment?: string;
  readonly newText?: string;
  readonly userID?: string;
  readonly twins?: readonly string[];
}

export interface CommentsPage {
  readonly comments?: readonly CommentRecord[];
  readonly pageToken?: string;
}

export const getMediaType = (mimeType?: string) =>
  (['image', 'video'] as const).find((kind) => mimeType?.includes(kind));

/** A rule for the one item that the action's meta names. */
function onItem<State, Payload>(
  type: string,
  handle: (state: State, key: string, meta: Meta, payload: Payload | undefined) => State,
) {
  return on(carrying<Payload | undefined, Meta>(type), (state: State, { meta, payload }) => {
    const key = getObjectKey(meta?.fileGroupID, meta?.fileID);
    return key ? handle(state, key, meta, payload) : state;
  });
}

type Entries = { [Map in keyof Comments]?: NonNullable<Comments[Map]>[string] };

/** Sets an item's entry in each of the named maps, and removes it where the entry is undefined. */
function withEntries(state: Comments, key: string, entries: Entries): Comments {
  const maps = Object.entries(entries).map(([name, entry]) => {
    const { [key]: _, ...others } = state[name as keyof Comments] ?? {};
    return [name, entry === undefined ? others : { ...others, [key]: entry }];
  });
  return { ...state, ...Object.fromEntries(maps) };
}

const shownOf = ({ commentsList, commentsListCache }: Comments, key: string) =>
  commentsList[key] ?? commentsListCache[key];

const cached = (list: List) => ({ commentsList: list, commentsListCache: list.slice(0, COMMENTS_FETCH_LIMIT) });

function withPage(state: Comments, key: string, meta: Meta, { comments = [], pageToken = EMPTY }: CommentsPage = {}) {
  const list = state.commentsList[key];
  // A first page that is not the last holds comments. Without them it tells nothing of those that are known.
  if (shownOf(state, key)?.length && pageToken && !meta.pageToken && comments.length === 0) return state;
  const token = state.pageTokens[key] ?? null;
  const ask = { pageToken: meta.pageToken || undefined };
  const after = joined(list ? { items: list, pageToken: token } : undefined, { items: comments, pageToken }, ask);
  const isSame = after.pageToken === token && JSON.stringify(after.items) === JSON.stringify(list);
  return isSame ? state : withEntries(state, key, { ...cached(after.items), pageTokens: after.pageToken });
}

/** A rule for the one comment that the box has changed. A change that gives nothing removes it. */
const onComment = (type: string, change: (comment: CommentRecord, meta: Meta) => CommentRecord | undefined) =>
  onItem(type, (state: Comments, key, meta) => {
    const old = shownOf(state, key);
    if (!meta.commentID || !old?.some(({ id }) => id === meta.commentID)) return state;
    const list = old.flatMap((comment) => (comment.id === meta.commentID ? (change(comment, meta) ?? []) : comment));
    return withEntries(state, key, cached(list));
  });

export const comments = reducer<Comments>(
  initial.comments,
  onItem<Comments, CommentsPage>(INTERACTIONS.GET_COMMENTS_SUCCEEDED, withPage),
  onItem(requestTypes(INTERACTIONS.GET_COMMENTS).started, (state, key, { pageToken }) =>
    pageToken ? withEntries(state, key, { pageFailures: undefined }) : state,
  ),
  // What is known stays on show.
  onItem(INTERACTIONS.GET_COMMENTS_ERRORED, (state, key, { pageToken }) => {
    if (pageToken) return withEntries(state, key, { pageFailures: true });
    return shownOf(state, key) ? state : withEntries(state, key, { commentsList: null, commentsListCache: null });
  }),
  onItem<Comments, CommentsPage>(INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED, (state, key, _, page) => {
    const old = shownOf(state, key) ?? [];
    const unlisted = (page?.comments ?? []).filter(({ id }) => !old.some((comment) => comment.id === id));
    return withEntries(state, key, cached([...unlisted, ...old]));
  }),
  onComment(INTERACTIONS.DELETE_COMMENT_SUCCEEDED, () => undefined),
  onComment(INTERACTIONS.CHANGE_COMMENT_SUCCEEDED, (comment, { newText: text }) =>
    text ? { ...comment, text, mTime: new Date().toISOString() } : comment,
  ),

  onItem<Comments, boolean | null>(INTERACTIONS.VIEW_OPENED, (state, key, _, isOpen) =>
    isOpen === false
      ? withEntries(state, key, {
          commentsList: undefined,
          commentsListCache: state.commentsListCache[key] ?? undefined,
          pageTokens: undefined,
          pageFailures: undefined,
        })
      : state,
  ),
  on(INTERACTIONS.RESET_COMMENTS, () => initial.comments),
  onItem(INTERACTIONS.COMMENTS_REFRESH, (state, key) =>
    withEntries(state, key, { commentsList: null, commentsListCache: null, pageTokens: null, pageFailures: undefined }),
  ),
);

export const reactions = reducer<initial.ReactionsState>(
  initial.reactions,
  onItem<initial.ReactionsState, ItemRecord>(INTERACTIONS.GET_REACTIONS_SUCCEEDED, (state, key, _, item) => {
    const { [key]: _before, ...others } = state.reactionsEntities;
    // The latest stands last, as among the comments, or the phone would not store it.
    return { reactionsEntities: { ...others, [key]: item?.reactions ?? [] } };
  }),
  ...reactionRules<initial.ReactionsState>(
    (state, { groupId, fileId }, change) => {
      const key = getObjectKey(groupId, fileId);
      const reactions = key && state.reactionsEntities[key];
      if (!key || !reactions) return state;
      return { reactionsEntities: { ...state.reactionsEntities, [key]: change({ reactions }).reactions } };
    },
    undefined,
    BY_NAMES,
  ),
);

const noItem = initial.interactions.activeItem;

const activeItem = reducer(
  noItem,
  on(INTERACTIONS.VIEW_OPENED, (_, { payload, meta }) => {
    if (payload === false || !meta?.fileGroupID) return noItem;
    const { fileGroupID, fileID, mediaType = EMPTY, isFromCommentBtn, sharedAlbumData = null } = meta;
    return { fileGroupID, fileIDInFileGroup: fileID || null, mediaType, isFromCommentBtn, sharedAlbumData };
  }),
  on(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_SHOW, (state, { payload }) => {
    if (!payload) return state;
    const { deviceId, fileGroupId, fileId, mimeType, network } = payload;
    if (!fileGroupId) return noItem;
    return {
      ...noItem,
      fileGroupID: fileGroupId,
      fileIDInFileGroup: fileId || null,
      mediaType: getMediaType(mimeType),
      sharedAlbumData: deviceId && network?.proxyUrl ? { deviceId, network: { proxyURL: network.proxyUrl } } : null,
    };
  }),
  on(
    [INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE, INTERACTIONS.NOTIFICATION_DETAILED_VIEW_ANOTHER_DEVICE],
    () => noItem,
  ),
  on(
    when(ROUTER.BACK, ({ payload }) => payload === 'close-file-slider'),
    () => noItem,
  ),
);

/**
 * Only the active item has a view, so none stays open without it, whichever scene lies on top. A lost network and a feed
 * that does not come close it through `closeOpenViews`, so that all that belongs to a view ends.
 */
const interactionsViewVisible = reducer(
  initial.interactions.interactionsViewVisible,
  on(INTERACTIONS.VIEW_OPENED, (state, { payload, meta }) => {
    if (payload !== true) return initial.interactions.interactionsViewVisible;
    return meta?.sceneName ? { ...state, [meta.sceneName]: true } : state;
  }),
);

type Writings = initial.CommentWritingsState;
type Writing = initial.CommentWriting;

const onWriting = (type: string, change: (writings: readonly Writing[], meta: Meta) => readonly Writing[]) =>
  onItem(type, (state: Writings, key, meta) => ({ ...state, [key]: change(state[key] ?? [], meta) }));

const begun = (writings: readonly Writing[], { commentID, newComment, newText, userID, twins }: Meta) => [
  ...writings,
  { commentID, text: newComment ?? newText, userID, twins },
];

/** Of two with the same text, either may stand for the other. */
const ended = (writings: readonly Writing[], { commentID, newComment, newText }: Meta) => {
  const ending = writings.find(
    (each) => !each.isTaken && each.commentID === commentID && each.text === (newComment ?? newText),
  );
  return writings.filter((each) => each !== ending);
};

const untaken = (writings: readonly Writing[]) => writings.filter(({ isTaken }) => !isTaken);

const commentWritings = reducer<Writings>(
  initial.commentWritings,
  // Their texts are drafts again.
  on([REHYDRATE.DONE, SETTINGS.DEVICE_SWITCHED], () => initial.commentWritings),
  ...['CREATE', 'CHANGE', 'DELETE'].flatMap((act) => [
    onWriting(`INTERACTIONS_${act}_COMMENT_STARTED`, begun),
    onWriting(`INTERACTIONS_${act}_COMMENT_ERRORED`, ended),
  ]),
  onWriting(INTERACTIONS.CHANGE_COMMENT_SUCCEEDED, ended),
  onWriting(INTERACTIONS.DELETE_COMMENT_SUCCEEDED, ended),
  // It stays on show until a list holds it.
  onWriting(INTERACTIONS.CREATE_COMMENT_SUCCEEDED, (writings, { newComment: text, userID, twins }) => [
    ...ended(writings, { newComment: text }),
    { text, userID, twins, isTaken: true },
  ]),
  onWriting(INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED, untaken),
  onWriting(INTERACTIONS.GET_COMMENTS_SUCCEEDED, (writings, { pageToken }) =>
    pageToken ? writings : untaken(writings),
  ),
);

export const interactionsSlices = {
  comments,
  reactions,
  commentWritings,
  interactions: record<initial.InteractionsState>({ activeItem, interactionsViewVisible }),
};
