import type { OnboardingState } from './box/onboarding';
import type { CommentsState } from './content/interactions';

/** The stored slices by name, as an earlier version wrote them. Any of them may be missing. */
export type Stored = Readonly<Record<string, unknown>>;

interface Layout10 extends Stored {
  readonly comments?: Partial<CommentsState> & { readonly refusedTexts?: Readonly<Record<string, string>> };
  readonly onboarding?: Partial<OnboardingState>;
}

/** Refused comments have become drafts. What is known of a box that was attached ends with its set-up, which it outlived. */
function toLayout11({ comments = {}, onboarding, ...others }: Layout10): Stored {
  const { refusedTexts = {}, ...lists } = comments;
  const drafts = Object.entries(refusedTexts).map(([item, text]) => [`comment ${item}`, { text }]);
  return {
    drafts: Object.fromEntries(drafts),
    ...others,
    // The lists also held comments that were still being sent.
    comments: { ...lists, commentsList: {} },
    onboarding: onboarding?.zephBoarding?.boarding ? onboarding : undefined,
  };
}

/**
 * The migrations: each takes over what one release has renamed, removed or given another form. They are only ever added,
 * at the end. A new field needs none, as it comes with its initial value.
 */
export const steps: readonly ((stored: Stored) => Stored)[] = [toLayout11];

/** An older state is replaced whole. */
export const OLDEST_LAYOUT = 10;

/** The number of the layout that this build stores. */
export const version = OLDEST_LAYOUT + steps.length;
