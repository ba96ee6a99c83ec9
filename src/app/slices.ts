import { media } from '@/features/timeline/state';
import { eula } from '@/legal/licence/state';
import { backButtonExitedApp, backButtonRecentScene, nav } from '@/navigation/state';
import { on, reducer } from '@/store/reducer';
import { requests } from '@/store/requests/state';
import type { SliceReducers } from '@/store/rootReducer';
import type { AppState } from '@/store/state/app';
import { REHYDRATE, SETTINGS } from '@/store/types/session';
import { connectionInfo } from './connection/state';
import { session } from './session/state';
import { context } from './start/context';

/** Who reduces which slice. The order is the order in which they see an action. */
export const slices: SliceReducers = {
  appLaunched: reducer(
    0,
    on(SETTINGS.APP_LAUNCHED, () => Date.now()),
  ),
  appState: reducer<AppState>(
    'active',
    on(SETTINGS.APP_STATE_CHANGED, (_, { payload }) => payload),
  ),
  backButtonExitedApp,
  backButtonRecentScene,
  connectionInfo,
  context,
  eula,
  isHydrateComplete: reducer(
    false,
    on(REHYDRATE.DONE, () => true),
  ),
  media,
  nav,
  requests,
  session,
};
