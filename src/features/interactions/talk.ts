// How a description, a comment or a reaction changes an album, a post or a file, for the reducers that hold such items.
import type { ActionRecord } from '@/store/actions/action';
import type { Matcher } from '@/store/match';
import { on, type Rule } from '@/store/reducer';
import { getCommentsList, getCommentsPageTokens, getObjectKey, notIn } from '@/store/selectors';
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
  readonly commentID?: string;
  readonly newComment?: string;
  readonly userID?: string;
  readonly twins?: readonly string[];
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

/** The box may count more people than it names, so the person need not be among them. */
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

type React = typeof addReaction;

function isHeld({ myReactions, reactions }: Talk, name: string, userId: string) {
  const people = reactions?.find((reaction) => reaction.name === name)?.entities;
  return myReactions?.includes(name) ?? !!people?.some(({ id }) => id === userId);
}

// Another press may have settled it since.
const ifHeld =
  (react: React): React =>
  (name, userId) =>
  (item) =>
    isHeld(item, name, userId) ? react(name, userId)(item) : item;
const unlessHeld =
  (react: React): React =>
  (name, userId) =>
  (item) =>
    isHeld(item, name, userId) ? item : react(name, userId)(item);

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
  (description?: string): Change =>
  (item) =>
    description !== undefined && isOutdated(description, item)
      ? {}
      : { description: item.previousDescription ?? item.description, previousDescription: undefined };

/** The comments of the action's item as they are loaded, and whether these are all of them. */
function getLoaded(state: RootState, { meta }: Told) {
  const key = getObjectKey(meta?.fileGroupID, meta?.fileID) ?? '';
  return { list: getCommentsList(state)?.[key] ?? [], isWhole: getCommentsPageTokens(state)?.[key] === '' };
}

/** Counts a comment that the box has taken or deleted, unless a list that came before the answer has told so already. */
function countWrittenComment(told: Told, before: RootState): Change {
  const { commentID, newComment: text, ...writing } = told.meta ?? {};
  const { list, isWhole } = getLoaded(before, told);
  const isDeleted = told.type === INTERACTIONS.DELETE_COMMENT_SUCCEEDED;
  const isToldByList = isDeleted
    ? list.every(({ id }) => id !== commentID)
    : notIn(list, [{ ...writing, text }]).length === 0;
  if (isWhole && isToldByList) return (item) => item;
  const step = isDeleted ? -1 : 1;
  return ({ commentsCount = 0 }) => ({
    commentsCount: Math.max(0, (Number.isInteger(commentsCount) ? commentsCount : 0) + step),
  });
}

/** Until the last page has come, there may be more than those that are loaded. */
function countLoadedComments(told: Told, before: RootState): Change {
  const page = (told.payload ?? {}) as { readonly comments?: readonly CommentRecord[]; readonly pageToken?: string };
  const { list, isWhole } = getLoaded(before, told);
  // The last comments join the list, however much of it is loaded.
  const isLast = told.type === INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED;
  const earlier = isLast || told.meta?.pageToken ? list : [];
  const loaded = new Set([...earlier, ...(page.comments ?? [])].map(({ id }) => id)).size;
  const isAll = isLast ? isWhole : !page.pageToken;
  return ({ commentsCount = 0 }) => ({ commentsCount: isAll ? loaded : Math.max(commentsCount, loaded) });
}

function showLoadedReactions(item: unknown): Change {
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

const TAKING = [INTERACTIONS.DELETE_FILE_GROUP_REACTION, INTERACTIONS.DELETE_FILE_REACTION];
const TAKING_REFUSED = [
  INTERACTIONS.DELETE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_FILE_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.DELETE_SHARED_FILE_REACTION_ERRORED,
];
const GIVING_REFUSED = [
  INTERACTIONS.CREATE_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_FILE_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_GROUP_REACTION_ERRORED,
  INTERACTIONS.CREATE_SHARED_FILE_REACTION_ERRORED,
];

const PRESSES = { add: addReaction, remove: removeReaction };

const namesAll = (name: string, { reactions = [] }: Talk) =>
  reactions.every((each) => each.name !== name || each.count <= (each.entities?.length ?? 0));

/** For a list that may be older than the press: where everybody is named, only the names count. */
export const BY_NAMES: typeof PRESSES = {
  add: unlessHeld(addReaction),
  remove: (name, userId) => (item) =>
    (namesAll(name, item) ? ifHeld(removeReaction) : removeReaction)(name, userId)(item),
};

/**
 * A reaction shows at once and is taken back when the box refuses it. A scene keeps only those given on it, and without
 * one all count.
 */
export function reactionRules<State>(apply: Apply<State>, scene?: string, { add, remove } = PRESSES): Rule<State>[] {
  const rule = (types: readonly string[], react: React) =>
    talkRule(
      apply,
      types,
      ({ path, reactionName = '', currentUserId = '' }) =>
        (!scene || path === scene) && react(reactionName, currentUserId),
    );
  return [
    rule(GIVING, add),
    rule(TAKING, remove),
    rule(GIVING_REFUSED, ifHeld(remove)),
    rule(TAKING_REFUSED, unlessHeld(add)),
  ];
}

/** What lists and answers tell of an item's comments and reactions. */
export const conversationRules = <State>(apply: Apply<State>, scene: string): Rule<State>[] => [
  talkRule(apply, [INTERACTIONS.GET_COMMENTS_SUCCEEDED, INTERACTIONS.GET_LAST_COMMENTS_SUCCEEDED], (_, ...told) =>
    countLoadedComments(...told),
  ),
  talkRule(
    apply,
    [INTERACTIONS.GET_REACTIONS_SUCCEEDED, INTERACTIONS.GET_NOTIFICATION_DETAILED_VIEW_DATA_SUCCEEDED],
    (_, { payload }) => showLoadedReactions(payload),
  ),
  talkRule(apply, [INTERACTIONS.CREATE_COMMENT_SUCCEEDED, INTERACTIONS.DELETE_COMMENT_SUCCEEDED], (_, ...told) =>
    countWrittenComment(...told),
  ),
  ...reactionRules(apply, scene),
];
