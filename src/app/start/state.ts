// How and when the app was launched. None of it outlives the process.
import { APP_LAUNCH_SOURCE as SOURCE } from '@/config/constants';
import type { AppState } from '@/platform/app-state';
import { on, reducer } from '@/store/reducer';
import type { AppLaunchSource } from '@/store/state/app/settings';
import { REHYDRATE } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { UI } from '@/store/types/app/ui';
import { NOTIFICATIONS } from '@/store/types/content/notifications';

/**
 * Stays 0 until the launch is reported, so it also serves as a yes or no. An action without a time
 * takes the moment at which it is reduced.
 */
export const appLaunched = reducer(
  0,
  on(SETTINGS.APP_LAUNCHED, (_, { payload = Date.now() }) => payload),
);

/**
 * REHYDRATE.DONE keeps otherApp and turns any other source into direct. A notification therefore
 * counts only if its action comes after that one, while an opened extension may come before it.
 */
export const appLaunchSource = reducer<AppLaunchSource>(
  SOURCE.direct,
  on(REHYDRATE.DONE, (source) => (source === SOURCE.otherApp ? source : SOURCE.direct)),
  on(NOTIFICATIONS.APP_LAUNCHED, (_, { payload }) =>
    payload.payload?.custom ? SOURCE.notificationLocal : SOURCE.notificationPush,
  ),
  on(UI.CIRROVA_EXTENSION_WAS_OPENED, (_, { payload }) => (payload ? SOURCE.otherApp : SOURCE.direct)),
);

export const appState = reducer<AppState>(
  'active',
  on(SETTINGS.APP_STATE_CHANGED, (_, { payload }) => payload),
);

/**
 * No action sets this back to false.
 */
export const isHydrateComplete = reducer(
  false,
  on(REHYDRATE.DONE, () => true),
);
