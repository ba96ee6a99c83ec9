// Descriptions, comments and reactions show at once, and are taken back when the box refuses them.
import { sceneKeys } from '@/config/sceneKeys';
import type { ActionRecord } from '@/store/actions/action';
import type { Matcher } from '@/store/match';
import { on, type Rule } from '@/store/reducer';
import type { AlbumsState } from '@/store/state/content/albums';
import type { FileRecord } from '@/store/state/content/records';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { withFields } from './list';

type Talk = Pick<FileRecord, 'description' | 'previousDescription' | 'commentsCount' | 'myReactions' | 'reactions'>;
type Change = (item: Talk) => Talk;

/** What an action says of its item: a wish in its payload, the outcome of a request in its meta. */
interface About {
  readonly fileGroupID?: string;
  readonly fileGroupId?: string;
  readonly fileID?: string;
  readonly fileId?: string;
  readonly path?: string;
  readonly description?: string;
  readonly reactionName?: string;
  readonly currentUserId?: string;
}

export const addReaction =
  (name: string, userId: string): Change =>
  ({ reactions = [] }) => {
    const all = reactions.some((each) => each.name === name) ? reactions : [...reactions, { name, count: 0 }];
    return {
      myReactions: [name],
      reactions: all.map((reaction) => {
        if (reaction.name !== name) return reaction;
        const { count, entities = [] } = reaction;
        const isThere = entities.some(({ id }) => id === userId);
        return { name, count: count + 1, entities: isThere ? entities : [...entities, { id: userId, type: 'user' }] };
      }),
    };
  };

export const removeReaction =
  (name: string, userId: string): Change =>
  ({ reactions = [] }) => ({
    myReactions: [],
    reactions: reactions.map((reaction) => {
      if (reaction.name !== name) return reaction;
      const entities = reaction.entities?.filter(({ id }) => id !== userId) ?? [];
      return { name, count: Math.max(0, reaction.count - 1), entities };
    }),
  });

function changeAlbum(state: AlbumsState, id: string, change: Change) {
  const album = state.allAlbums?.[id];
  return album ? withFields(state, id, change(album)) : state;
}

function changeFile(state: AlbumsState, fileId: string, change: Change) {
  if (!state.selectedAlbumFiles.some(({ id }) => id === fileId)) return state;
  const files = state.selectedAlbumFiles.map((file) => (file.id === fileId ? { ...file, ...change(file) } : file));
  const changed = { ...state, selectedAlbumFiles: files };
  return state.allAlbums?.[state.selectedAlbumId]?.files
    ? withFields(changed, state.selectedAlbumId, { files })
    : changed;
}

type Told = ActionRecord<string, unknown, About | undefined>;

function rule(types: readonly string[], changeOf: (about: About, action: Told) => Change | false): Rule<AlbumsState> {
  const matcher: Matcher<Told> = { types, test: () => true };
  return on(matcher, (state, action) => {
    const about = ((/_(SUCCEEDED|ERRORED)$/.test(action.type) ? action.meta : action.payload) ?? {}) as About;
    const change = changeOf(about, action);
    if (!change) return state;
    const fileId = about.fileID ?? about.fileId;
    if (fileId) return changeFile(state, fileId, change);
    return changeAlbum(state, about.fileGroupID ?? about.fileGroupId ?? '', change);
  });
}

/** The feed and the albums of other people keep their own reactions. */
const onAlbumPage =
  (react: typeof addReaction) =>
  ({ path, reactionName = '', currentUserId = '' }: About) =>
    path === sceneKeys.albumPage && react(reactionName, currentUserId);

const countComments =
  (step: number) =>
  (): Change =>
  ({ commentsCount = 0 }) => ({
    commentsCount: Math.max(0, (Number.isInteger(commentsCount) ? commentsCount : 0) + step),
  });

export const talkRules = [
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION, INTERACTIONS.SET_FILE_DESCRIPTION], ({ description }) => (item) => ({
    description,
    previousDescription: item.description ?? '',
  })),
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_SUCCEEDED], ({ description = '' }) => () => ({
    description,
    previousDescription: undefined,
  })),
  rule([INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED], () => (item) => ({
    description: item.previousDescription ?? '',
    previousDescription: undefined,
  })),

  rule([INTERACTIONS.GET_COMMENTS_SUCCEEDED], (_, { payload }) => () => {
    const comments = (payload as { comments?: unknown } | undefined)?.comments;
    return { commentsCount: Array.isArray(comments) ? comments.length : 0 };
  }),
  rule([INTERACTIONS.CREATE_COMMENT_SUCCEEDED], countComments(1)),
  rule([INTERACTIONS.DELETE_COMMENT_SUCCEEDED], countComments(-1)),

  rule(
    [
      INTERACTIONS.CREATE_FILE_GROUP_REACTION,
      INTERACTIONS.DELETE_FILE_GROUP_REACTION_ERRORED,
      INTERACTIONS.CREATE_FILE_REACTION,
      INTERACTIONS.DELETE_FILE_REACTION_ERRORED,
    ],
    onAlbumPage(addReaction),
  ),
  rule(
    [
      INTERACTIONS.DELETE_FILE_GROUP_REACTION,
      INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED,
      INTERACTIONS.DELETE_FILE_REACTION,
      INTERACTIONS.CREATE_FILE_REACTION_ERRORED,
    ],
    onAlbumPage(removeReaction),
  ),
];
