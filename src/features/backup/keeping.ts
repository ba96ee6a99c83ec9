// A choice that the person sees at work must still hold after the next start.
import { call, delay, put } from 'typed-redux-saga';
import { UnreadableError } from '@/storage/perUser';
import { backupActions } from '@/store/actions/content/uploads';
import { guarded } from '@/store/workflows/watch';

const BEFORE_NEXT_TRY = 30_000;

/** By what is chosen, the last choice. An earlier one is not tried again. */
const last = new Map<string, symbol>();

/** Stores a choice. While the phone has no room for it the person is told, and it is tried again. */
export const keep = guarded(function* (what: string, write: () => Promise<unknown>) {
  const choice = Symbol();
  last.set(what, choice);
  for (let tries = 0; last.get(what) === choice; tries++) {
    try {
      return yield* call(write);
    } catch (failure) {
      // Nobody's choices can be read there, so a "no" is there already.
      if (failure instanceof UnreadableError) return;
      if (tries === 0) yield* put(backupActions.onChoiceNotStored());
      yield* delay(BEFORE_NEXT_TRY);
    }
  }
});
