import { HYDRATE } from '../rootReducer';
import type { RootState } from '../state';
import { action } from './action';

/** Puts a loaded state into the store, or some slices of one. */
export const onLoadedState = (state: Partial<RootState>) => action(HYDRATE, state);
