// Keeps what a person has begun to write.
import type { ActionOf } from './actions';
import { on, type Rule, reducer } from './reducer';
import { type Draft, type DraftName, type DraftsState, drafts as initial } from './state/content/drafts';
import { REHYDRATE } from './types/app/session';
import { DRAFTS } from './types/content/drafts';

/** A rule for the one draft that the action names. A change that gives nothing removes it. */
const onDraft = <const Type extends (typeof DRAFTS)[keyof typeof DRAFTS]>(
  type: Type,
  change: (draft: Draft | undefined, payload: ActionOf<Type>['payload']) => Draft | undefined,
): Rule<DraftsState> =>
  on(type, (state, { payload }) => {
    const { name } = payload as { readonly name: DraftName };
    const { [name]: draft, ...others } = state;
    const changed = change(draft, payload);
    return changed ? { ...others, [name]: changed } : others;
  });

const isFree = (field?: Draft) => !field?.commentID && !field?.text.trim();

/** A refused comment goes back into the field, or waits behind what has been typed there since. */
const queued = (first: Draft | undefined, refused: Draft): Draft =>
  first && !isFree(first) ? { ...first, next: queued(first.next, refused) } : { ...refused, next: first?.next };

const withoutSent = ({ sent: _, ...draft }: Draft): Draft => draft;

export const drafts = reducer<DraftsState>(
  initial,
  onDraft(DRAFTS.TYPED, (draft, { text }) => (text === undefined ? draft?.next : { ...draft, text })),
  onDraft(DRAFTS.SENT, (draft, { text }) => ({ ...draft, text, sent: text })),
  onDraft(DRAFTS.ANSWERED, (draft, { text, isTaken }) => {
    if (!isTaken) return draft ? withoutSent(draft) : { text };
    return draft && draft.text !== text ? withoutSent(draft) : undefined;
  }),
  // A comment that was begun waits. An earlier edit is given up.
  onDraft(DRAFTS.COMMENT_EDITED, (draft, { commentID, text }) => ({
    commentID,
    text,
    next: isFree(draft) || draft?.commentID ? draft?.next : draft,
  })),
  onDraft(DRAFTS.COMMENT_REFUSED, (draft, { commentID, text }) => queued(draft, { commentID, text })),
  // No answer comes to what was sent before the app ended.
  on(REHYDRATE.DONE, (state) =>
    Object.fromEntries(Object.entries(state).map(([name, draft]) => [name, draft && withoutSent(draft)])),
  ),
);
