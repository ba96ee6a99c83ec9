import type { ActionRecord } from './actions/action';
import { action } from './actions/action';
import { type PartReducer, type Reducer, record, reducer } from './reducer';
import { KEPT_ON_DEVICE_SWITCH, KEPT_ON_SIGN_OUT } from './slices';
import { initialState, type RootState } from './state';
import { SESSION } from './types/app/session';
import { SETTINGS } from './types/app/settings';

/** Puts a loaded state into the store: every slice that its payload names is replaced whole. */
export const HYDRATE = 'HYDRATE';

export type SliceReducers = { readonly [Name in keyof RootState]?: Reducer<RootState[Name]> };

const RESETS: Readonly<Record<string, ReadonlySet<string>>> = {
  [SESSION.LOGOUT_CLEAR_STATE]: KEPT_ON_SIGN_OUT,
  [SETTINGS.DEVICE_SWITCHED]: KEPT_ON_DEVICE_SWITCH,
};

/** The kept slices, and of the push registration what belongs to the phone itself, or to a person who stays. */
function keep(state: RootState, kept: ReadonlySet<string>) {
  const slices = Object.fromEntries(Object.entries(state).filter(([name]) => kept.has(name)));
  const { userId, pushToken, clientDetails } = state.onesignal;
  return { ...slices, onesignal: { userId, pushToken, ...(kept.has('session') && { clientDetails }) } } as RootState;
}

/**
 * The reset of a sign-out or a switch to another box comes first, then a loaded state, then every slice's own reducer:
 * a slice sees the reset action with its state already reset. A slice that no feature has claimed holds its initial value.
 */
export function createRootReducer(reducers: SliceReducers): Reducer<RootState> {
  const names = Object.keys(initialState) as (keyof RootState)[];
  const slices = names.map((name) => [name, reducers[name] ?? reducer(initialState[name])]);
  const combined: PartReducer<RootState> = record<RootState>(Object.fromEntries(slices));

  return (state, action: ActionRecord) => {
    const kept = RESETS[action.type];
    const before = state && kept ? keep(state, kept) : state;
    const loaded = action.type === HYDRATE ? { ...before, ...(action.payload as RootState) } : before;
    return combined(loaded, action, loaded);
  };
}

/** Puts a loaded state into the store, or some slices of one. */
export const onLoadedState = (state: Partial<RootState>) => action(HYDRATE, state);
