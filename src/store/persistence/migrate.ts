import { initialState, type RootState } from '../state';

/**
 * Every change of the state's layout so far starts afresh: a stored state older than this build's layout is replaced whole.
 * One that does not tell its layout is taken as current, so that one unreadable entry signs nobody out.
 */
export function migrate(restored: Partial<RootState>): Partial<RootState> {
  const { version = initialState.version } = restored;
  return version < initialState.version ? initialState : restored;
}
