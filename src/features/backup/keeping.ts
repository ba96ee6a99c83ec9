// A choice that the person sees at work must still hold after the next start.
import { call, delay, put } from 'typed-redux-saga';
import { UnreadableError } from '@/storage/perUser';
import { backupActions } from '@/store/actions/content/uploads';
import { guarded } from '@/store/workflows/watch';

const BEFORE_NEXT_TRY = 30_000;

/** The last choices that are not stored yet. An earlier one is not tried again. */
const waiting = new Map<string, { readonly choice: unknown }>();

/** Stores a choice. While the phone has no room for it the person is told, and it is tried again. */
export const keep = guarded(function* (what: string, choice: unknown, write: () => Promise<unknown>) {
  const latest = { choice };
  waiting.set(what, latest);
  for (let tries = 0; waiting.get(what) === latest; tries++) {
    try {
      yield* call(write);
    } catch (failure) {
      // Nobody's choices can be read there, so a "no" is there already.
      if (!(failure instanceof UnreadableError)) {
        if (tries === 0) yield* put(backupActions.onChoiceNotStored());
        yield* delay(BEFORE_NEXT_TRY);
        continue;
      }
    }
    if (waiting.get(what) === latest) waiting.delete(what);
  }
});

/** What was chosen last. As long as that waits for room, the phone has an older choice. */
export const lastChoice = async <Choice>(what: string, read: () => Promise<Choice>) =>
  waiting.has(what) ? (waiting.get(what)?.choice as Choice) : read();
