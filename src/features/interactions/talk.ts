// How a description, a comment or a reaction changes an album, a post or a file, for the reducers that hold such items.
import type { ActionRecord } from '@/store/actions/action';
import type { Matcher } from '@/store/match';
import { on, type Rule } from '@/store/reducer';
import { getObjectKey } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { CommentRecord, FileRecord } from '@/store/state/content/records';
import { INTERACTIONS } from '@/store/types/content/interactions';

type Talk = Pick<FileRecord, 'description' | 'previousDescription' | 'commentsCount' | 'myReactions' | 'reactions'>;
export type Change = (item: Talk) => Talk;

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
  readonly pageToken?: string;
}

type Told = ActionRecord<string, unknown, About | undefined>;

const GIVING: readonly string[] = [INTERACTIONS.CREATE_FILE_GROUP_REACTION, INTERACTIONS.CREATE_FILE_REACTION];

/** Whether a reaction is given, and not taken back. */
export const isGiving = (type: string) => GIVING.includes(type);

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

/** Shows at once. What the box holds stays beside it until the box has answered. */
export const describe =
  (description = ''): Change =>
  (item) => ({ description, previousDescription: item.previousDescription ?? item.description ?? '' });

/** The person has written yet another one since, whose own answer is to come. */
const isOutdated = (answered: string, { description, previousDescription: held }: Talk) =>
  held !== undefined && description !== held && description !== answered;

export const confirmDescription =
  (description = ''): Change =>
  (item) =>
    isOutdated(description, item)
      ? { previousDescription: description }
      : { description, previousDescription: undefined };

export const refuseDescription =
  (description = ''): Change =>
  (item) =>
    isOutdated(description, item)
      ? {}
      : { description: item.previousDescription ?? item.description, previousDescription: undefined };

export const countComments =
  (step: number): Change =>
  ({ commentsCount = 0 }) => ({
    commentsCount: Math.max(0, (Number.isInteger(commentsCount) ? commentsCount : 0) + step),
  });

/** Until the last page has come, there may be more than those that are loaded. */
export function countLoadedComments({ payload, meta }: Told, before: RootState): Change {
  const page = (payload ?? {}) as { readonly comments?: readonly CommentRecord[]; readonly pageToken?: string };
  const key = getObjectKey(meta?.fileGroupID, meta?.fileID) ?? '';
  const earlier = (meta?.pageToken && before.comments.commentsList[key]) || [];
  const loaded = new Set([...earlier, ...(page.comments ?? [])].map(({ id }) => id)).size;
  return ({ commentsCount = 0 }) => ({ commentsCount: page.pageToken ? Math.max(commentsCount, loaded) : loaded });
}

export function showLoadedReactions(item: unknown): Change {
  const { reactions = [], myReactions = [] } = (item ?? {}) as Talk;
  return () => ({ reactions, myReactions });
}

/** Finds an item in a slice and changes it. Without `fileId` the item is the album or the post itself. */
export type Apply<State> = (state: State, item: { groupId: string; fileId?: string }, change: Change) => State;

export function talkRule<State>(
  apply: Apply<State>,
  types: readonly string[],
  changeOf: (about: About, action: Told, before: RootState) => Change | false,
): Rule<State> {
  const matcher: Matcher<Told> = { types, test: () => true };
  return on(matcher, (state, action, before) => {
    const about = ((/_(SUCCEEDED|ERRORED)$/.test(action.type) ? action.meta : action.payload) ?? {}) as About;
    const change = changeOf(about, action, before);
    const item = { groupId: about.fileGroupID ?? about.fileGroupId ?? '', fileId: about.fileID ?? about.fileId };
    return change ? apply(state, item, change) : state;
  });
}

export const descriptionRules = <State>(apply: Apply<State>): Rule<State>[] => [
  talkRule(apply, [INTERACTIONS.SET_FILE_GROUP_DESCRIPTION, INTERACTIONS.SET_FILE_DESCRIPTION], ({ description }) =>
    describe(description),
  ),
  talkRule(
    apply,
    [INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_SUCCEEDED, INTERACTIONS.SET_FILE_DESCRIPTION_SUCCEEDED],
    ({ description }) => confirmDescription(description),
  ),
  talkRule(
    apply,
    [INTERACTIONS.SET_FILE_GROUP_DESCRIPTION_ERRORED, INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED],
    ({ description }) => refuseDescription(description),
  ),
];

const ADDING = [
  INTERACTIONS.CREATE_FILE_GROUP_REACTION,
  INTERACTIONS.DELETE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_FILE_REACTION,
  INTERACTIONS.DELETE_FILE_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_REACTION_ERRORED,
];
const REMOVING = [
  INTERACTIONS.DELETE_FILE_GROUP_REACTION,
  INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_FILE_REACTION,
  INTERACTIONS.CREATE_FILE_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_REACTION_ERRORED,
];

/** A reaction shows at once and is taken back when the box refuses it. Each scene keeps only those given on it. */
export function reactionRules<State>(apply: Apply<State>, scene: string): Rule<State>[] {
  const rule = (types: readonly string[], react: typeof addReaction) =>
    talkRule(
      apply,
      types,
      ({ path, reactionName = '', currentUserId = '' }) => path === scene && react(reactionName, currentUserId),
    );
  return [rule(ADDING, addReaction), rule(REMOVING, removeReaction)];
}
