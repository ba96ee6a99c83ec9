import { IS_FORCE_UPDATE_ON } from '@/config/flags';
import type { AppState } from '@/platform/app-state';
import type { eol, forceUpdate, remoteMessage } from '@/store/actions/app/configuration';
import type { network } from '@/store/actions/app/connection';
import type { settingsActions } from '@/store/actions/app/settings';

export type AppStateActions = Pick<typeof settingsActions, 'onAppStateChange'> &
  Pick<typeof eol, 'onFetchEolConfig'> &
  Pick<typeof remoteMessage, 'onFetchRemoteMessageConfig'> &
  Pick<typeof network, 'requestInternetConnectivityInfo'> &
  Pick<typeof forceUpdate, 'onCheckUpdateAvailable'>;

/** The state before. It outlives the view of the app, which Android may take away and bring back. */
let previous: AppState | undefined;

/** What the app does when it comes to the front or leaves it. */
export const appStateHandler = (actions: AppStateActions) => (next: AppState) => {
  actions.onAppStateChange(next);
  if (next === 'active' && previous) {
    actions.onFetchEolConfig();
    actions.onFetchRemoteMessageConfig();
    actions.requestInternetConnectivityInfo();
  }
  if (next === 'active' && next !== previous && IS_FORCE_UPDATE_ON) actions.onCheckUpdateAvailable();
  previous = next;
};
