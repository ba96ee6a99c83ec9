// The item whose view is open, and the comments and reactions of the items that have been opened.

import { COMMENTS_FETCH_LIMIT, EMPTY } from '@/config/constants';
import { ROUTER } from '@/navigation/router/actions';
import { carrying, when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { getObjectKey } from '@/store/selectors';
import * as initial from '@/store/state/content/interactions';
import type { CommentRecord, EntityRecord, ItemRecord } from '@/store/state/content/records';
import { INTERACTIONS } from '@/store/types/content/interactions';

type Comments = initial.CommentsState;
type List = readonly initial.ShownComment[];

interface Meta {
  readonly fileGroupID?: string | null;
  readonly fileID?: string | null;
  readonly pageToken?: string | null;
  readonly isChanges?: boolean;
  readonly commentID?: string;
  readonly newComment?: string;
  readonly newText?: string;
  readonly userID?: string;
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

const cached = (list: List) => ({ commentsList: list, commentsListCache: list.slice(0, COMMENTS_FETCH_LIMIT) });

function withPage(state: Comments, key: string, meta: Meta, { comments, pageToken }: CommentsPage = {}) {
  const old = state.commentsList[key];
  const replacedBy = (list: List) =>
    withEntries(state, key, { commentsList: list, commentsListCache: list, pageTokens: pageToken });

  if (meta.isChanges) {
    const list = comments ?? [];
    return old?.length === list.length && JSON.stringify(old) === JSON.stringify(list) ? state : replacedBy(list);
  }
  if (!comments) return pageToken === EMPTY && !state.pageTokens[key] ? replacedBy([]) : state;
  if (!meta.pageToken) return replacedBy(comments);
  // A comment written since the first page pushes that page's last one onto the next.
  const known = new Set(old?.map(({ id }) => id));
  const commentsList = [...(old ?? []), ...comments.filter(({ id }) => !known.has(id))];
  return withEntries(state, key, { commentsList, pageTokens: pageToken });
}

/** Each stored comment stands in for one placeholder, also when the same text was sent twice. */
function withoutPlaceholders(list: List, newest: readonly CommentRecord[]): List {
  const unlisted = newest.filter(({ id }) => !list.some((comment) => comment.id === id));
  return list.map((comment, index) => {
    if (comment.id || index >= newest.length) return comment;
    const match = unlisted.findIndex(({ text }) => text === comment.text);
    return match < 0 ? comment : (unlisted.splice(match, 1)[0] as CommentRecord);
  });
}

/** A rule for one comment. A change that gives nothing removes it, and only what the box has accepted is cached. */
const onComment = (
  type: string,
  change: (comment: initial.ShownComment, meta: Meta) => Partial<initial.ShownComment> | undefined,
) =>
  onItem(type, (state: Comments, key, meta) => {
    const old = state.commentsList[key];
    if (!meta.commentID || !old?.some(({ id }) => id === meta.commentID)) return state;
    const list = old.flatMap((comment) => {
      if (comment.id !== meta.commentID) return comment;
      const changes = change(comment, meta);
      return changes ? { ...comment, ...changes } : [];
    });
    return withEntries(state, key, type.endsWith('_SUCCEEDED') ? cached(list) : { commentsList: list });
  });

export const comments = reducer<Comments>(
  initial.comments,
  onItem<Comments, CommentsPage>(INTERACTIONS.GET_COMMENTS_SUCCEEDED, withPage),
  onItem(INTERACTIONS.GET_COMMENTS_ERRORED, (state, key) =>
    withEntries(state, key, { commentsList: null, commentsListCache: null }),
  ),
  onItem(INTERACTIONS.CREATE_COMMENT_STARTED, (state, key, { newComment: text, userID: id }) => {
    if (!text || !id) return state;
    const old = state.commentsList[key];
    const placeholder = { text, processing: true, creatorEntity: { type: 'user', id } } as const;
    return withEntries(state, key, { commentsList: old && [placeholder, ...old], refusedTexts: undefined });
  }),
  onItem(INTERACTIONS.CREATE_COMMENT_ERRORED, (state, key, { newComment }) => {
    const without = (list?: List | null) => {
      const refused = list?.filter(({ id, text }) => !id && text === newComment).at(-1);
      return list?.filter((comment) => comment !== refused);
    };
    return withEntries(state, key, {
      commentsList: without(state.commentsList[key]),
      commentsListCache: without(state.commentsListCache[key]),
      refusedTexts: newComment,
    });
  }),
  onItem<Comments, CommentsPage>(INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED, (state, key, _, page) => {
    const [old, newest = []] = [state.commentsList[key], page?.comments];
    return withEntries(state, key, cached(old?.length ? withoutPlaceholders(old, newest) : newest));
  }),

  onComment(INTERACTIONS.DELETE_COMMENT_STARTED, () => ({ processing: true })),
  onComment(INTERACTIONS.DELETE_COMMENT_SUCCEEDED, () => undefined),
  onComment(INTERACTIONS.DELETE_COMMENT_ERRORED, () => ({ processing: false })),
  onComment(INTERACTIONS.CHANGE_COMMENT_STARTED, ({ text }, { newText }) =>
    newText ? { text: newText, oldText: text, processing: true } : {},
  ),
  onComment(INTERACTIONS.CHANGE_COMMENT_SUCCEEDED, (_, { newText }) =>
    newText ? { text: newText, oldText: null, mTime: new Date().toISOString(), processing: false } : {},
  ),
  // A poll may have replaced the comment meanwhile, and then there is no old text.
  onComment(INTERACTIONS.CHANGE_COMMENT_ERRORED, ({ text, oldText }) => ({ text: oldText ?? text, processing: false })),

  onItem<Comments, boolean | null>(INTERACTIONS.VIEW_OPENED, (state, key, _, isOpen) =>
    isOpen === false
      ? withEntries(state, key, { commentsList: undefined, pageTokens: undefined, refusedTexts: undefined })
      : state,
  ),
  on(INTERACTIONS.NOTIFICATION_DETAILED_VIEW_HIDE, (state) =>
    state.refusedTexts ? { ...state, refusedTexts: undefined } : state,
  ),
  on(INTERACTIONS.RESET_COMMENTS, () => initial.comments),
  onItem(INTERACTIONS.COMMENTS_REFRESH, (state, key) =>
    withEntries(state, key, { commentsList: null, commentsListCache: null, pageTokens: null }),
  ),
);

export const reactions = reducer<initial.ReactionsState>(
  initial.reactions,
  onItem<initial.ReactionsState, ItemRecord>(INTERACTIONS.GET_REACTIONS_SUCCEEDED, (state, key, _, item) => ({
    reactionsEntities: { ...state.reactionsEntities, [key]: item?.reactions ?? [] },
  })),
  on(
    [
      INTERACTIONS.CREATE_FILE_GROUP_REACTION,
      INTERACTIONS.CREATE_FILE_REACTION,
      INTERACTIONS.DELETE_FILE_GROUP_REACTION,
      INTERACTIONS.DELETE_FILE_REACTION,
    ],
    (state, { type, payload }) => {
      const { fileGroupId, reactionName: name, currentUserId: id } = payload;
      const key = getObjectKey(fileGroupId, 'fileId' in payload ? payload.fileId : undefined);
      const old = key && state.reactionsEntities[key];
      if (!id || !key || !old) return state;
      const isGiven = type === INTERACTIONS.CREATE_FILE_GROUP_REACTION || type === INTERACTIONS.CREATE_FILE_REACTION;
      const others = old[0]?.entities?.filter((entity) => entity.id !== id) ?? [];
      const entities: EntityRecord[] = isGiven ? [...others, { type: 'user', id }] : others;
      return { reactionsEntities: { ...state.reactionsEntities, [key]: [{ name, count: entities.length, entities }] } };
    },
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

/** A lost network and a failed feed close the views through `closeOpenViews`, so that all that belongs to a view ends. */
const interactionsViewVisible = reducer(
  initial.interactions.interactionsViewVisible,
  on(INTERACTIONS.VIEW_OPENED, (state, { payload, meta }) =>
    meta?.sceneName ? { ...state, [meta.sceneName]: payload === true } : state,
  ),
);

export const interactionsSlices = {
  comments,
  reactions,
  interactions: record<initial.InteractionsState>({ activeItem, interactionsViewVisible }),
};
