// Keeps what a person has begun to write.
import type { ActionOf } from './actions';
import { carrying, when } from './match';
import { withoutAddresses } from './people/emails';
import { on, type Rule, reducer } from './reducer';
import { getUserId } from './selectors/app/session';
import { getObjectKey } from './selectors/content/interactions';
import {
  type Draft,
  type DraftName,
  type DraftsState,
  drafts as initial,
  NEW_ALBUM_DESCRIPTION,
  NEW_ALBUM_NAME,
} from './state/content/drafts';
import type { CommentWritingsState } from './state/content/interactions';
import type { CommentRecord } from './state/content/records';
import { REHYDRATE } from './types/app/session';
import { SETTINGS } from './types/app/settings';
import { UI } from './types/app/ui';
import { ALBUMS } from './types/content/albums';
import { DRAFTS } from './types/content/drafts';
import { INTERACTIONS } from './types/content/interactions';

/** A rule for the one draft that the action names. A change that gives nothing removes it. */
const onDraft = <const Type extends (typeof DRAFTS)[keyof typeof DRAFTS]>(
  type: Type,
  change: (draft: Draft | undefined, payload: ActionOf<Type>['payload']) => Draft | undefined,
): Rule<DraftsState> =>
  on(type, (state, { payload }) => {
    const { name } = payload as { readonly name: DraftName };
    const { [name]: draft, ...others } = state;
    const changed = change(draft, payload);
    if (changed === draft) return state;
    return changed ? { ...others, [name]: changed } : others;
  });

const isFree = (field?: Draft) => !field?.commentID && !field?.text.trim();

/** A refused comment goes back into the field, or waits behind what has been typed there since. */
const queued = (first: Draft | undefined, refused: Draft): Draft =>
  first && !isFree(first) ? { ...first, next: queued(first.next, refused) } : { ...refused, next: first?.next };

const without = (state: DraftsState, isGone: (name: string) => boolean): DraftsState =>
  Object.keys(state).some(isGone) ? Object.fromEntries(Object.entries(state).filter(([name]) => !isGone(name))) : state;

const withoutSent = ({ sent: _, ...draft }: Draft): Draft => draft;

/** No answer comes any more to what was sent. */
const withoutAnswers = (state: DraftsState): DraftsState =>
  Object.fromEntries(Object.entries(state).map(([name, draft]) => [name, draft && withoutSent(draft)]));

/** Comments whose answer will not be heard any more go back into their fields. */
function withUnanswered(state: DraftsState, writings: CommentWritingsState = {}): DraftsState {
  const drafts: { [Name in DraftName]?: Draft } = { ...state };
  for (const [key, ofItem = []] of Object.entries(writings)) {
    for (const { text, commentID, twins, isTaken } of ofItem)
      if (text && !isTaken)
        drafts[`comment ${key}`] = queued(drafts[`comment ${key}`], { text, commentID, twins, isUnsure: true });
  }
  return drafts;
}

/** Without those that the box had taken after all. */
function withoutTaken(draft: Draft | undefined, own: readonly CommentRecord[]): Draft | undefined {
  if (!draft) return undefined;
  const next = withoutTaken(draft.next, own);
  const { text, commentID, twins = [], isUnsure } = draft;
  const isIt = (comment: CommentRecord) => (commentID ? comment.id === commentID : !twins.includes(comment.id));
  if (isUnsure && own.some((comment) => comment.text === text && isIt(comment))) return next;
  return next === draft.next ? draft : { ...draft, next };
}

interface Answered {
  readonly name: DraftName;
  /** What was sent. */
  readonly text: string;
}

/** Each address waits until it is invited. Any other field holds one text. */
const hasAddresses = ({ name }: Answered) => name.startsWith('invitation');

/** What has been typed since stays. An emptied field is a text like any other, but holds no address. */
function withRefused(draft: Draft | undefined, answered: Answered): Draft {
  const isTypedOver = draft && (draft.text || !hasAddresses(answered));
  return isTypedOver ? withoutSent(draft) : { text: answered.text };
}

function withoutAccepted(draft: Draft | undefined, answered: Answered): Draft | undefined {
  const { text } = answered;
  if (!draft || draft.text === text) return undefined;
  // What has been typed since changes the text that the box has now.
  if (!hasAddresses(answered)) return { ...withoutSent(draft), over: text };
  // Who was typed meanwhile waits for an invitation of their own.
  const left = withoutAddresses(draft.text, text);
  return left ? { ...withoutSent(draft), text: left } : undefined;
}

const commentsRead = carrying<
  { readonly comments?: readonly CommentRecord[] } | undefined,
  { readonly fileGroupID?: string; readonly fileID?: string }
>(INTERACTIONS.GET_COMMENTS_SUCCEEDED);

export const drafts = reducer<DraftsState>(
  initial,
  // While an earlier text is on its way, it shows as if the box had it.
  onDraft(DRAFTS.TYPED, (draft, { text, over }) =>
    text === undefined
      ? draft?.next
      : { ...draft, text, over: draft?.sent === undefined ? over : draft.over, isUnsure: undefined },
  ),
  onDraft(DRAFTS.SENT, (draft, { text }) => ({
    ...draft,
    text,
    sent: text,
    everSent: [...(draft?.everSent ?? []), text],
  })),
  onDraft(DRAFTS.ANSWERED, (draft, answer) =>
    answer.isTaken ? withoutAccepted(draft, answer) : withRefused(draft, answer),
  ),
  // A comment that was begun waits. An earlier edit is given up.
  onDraft(DRAFTS.COMMENT_EDITED, (draft, { commentID, text }) => ({
    commentID,
    text,
    over: text,
    next: isFree(draft) || draft?.commentID ? draft?.next : draft,
  })),
  onDraft(DRAFTS.COMMENT_REFUSED, (draft, { refused }) => queued(draft, { ...refused, isUnsure: true })),
  on([UI.CREATE_FOLDER_CANCELLED, UI.CREATE_SHARED_FOLDER_CANCELLED], (state) =>
    without(state, (name) => name.startsWith('folder name')),
  ),
  on(
    when(ALBUMS.CREATING_ALBUM_MODE, ({ payload: isOn }) => !isOn),
    (state) => without(state, (name) => name === NEW_ALBUM_NAME || name === NEW_ALBUM_DESCRIPTION),
  ),
  on(SETTINGS.DEVICE_SWITCHED, (state, _, { commentWritings }) =>
    withUnanswered(withoutAnswers(state), commentWritings),
  ),
  on(REHYDRATE.DONE, (state, { payload }) => withUnanswered(withoutAnswers(state), payload?.commentWritings)),
  on(commentsRead, (state, { payload, meta }, before) => {
    const name = `comment ${getObjectKey(meta.fileGroupID, meta.fileID)}` as const;
    const own = payload?.comments?.filter(({ creatorEntity }) => creatorEntity?.id === getUserId(before)) ?? [];
    const { [name]: draft, ...others } = state;
    const left = withoutTaken(draft, own);
    if (left === draft) return state;
    return left ? { ...others, [name]: left } : others;
  }),
);
