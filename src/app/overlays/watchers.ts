// When the alerts that wait get their turn.
import { call, delay } from 'typed-redux-saga';
import { dropAlerts, dropAlertsOfBox, onAppReturned, showNextAlert } from '@/components/prompts/alertQueue';
import { ROUTER } from '@/navigation/router/actions';
import { getAppState, onAppStateChange } from '@/platform/app-state';
import { SESSION } from '@/store/types/app/session';
import { SETTINGS } from '@/store/types/app/settings';
import { every, everyEvent } from '@/store/workflows/watch';

/** On a return the lock comes first. */
const LOCKED = 1000;

export const alertWatchers = [
  every(SESSION.LOGOUT_CLEAR_STATE, function* () {
    yield* call(dropAlerts);
  }),
  every(SETTINGS.DEVICE_SWITCHED, function* () {
    yield* call(dropAlertsOfBox);
  }),
  /** Among others, the lock has gone. */
  every(ROUTER.FOCUS, function* () {
    yield* call(showNextAlert);
  }),
  everyEvent(onAppStateChange, function* () {
    if (getAppState() !== 'active') return;
    yield* delay(LOCKED);
    yield* call(onAppReturned);
  }),
];
