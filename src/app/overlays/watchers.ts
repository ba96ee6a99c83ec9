// When the alerts that wait get their turn, and when alerts and sheets have lost their sense.
import { call, delay } from 'typed-redux-saga';
import { dropAlerts, dropAlertsOfBox, onAppReturned, showNextAlert } from '@/components/prompts/alertQueue';
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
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
    yield* call(dismissOverflowSheet);
  }),
  every(SETTINGS.DEVICE_SWITCHED, function* () {
    yield* call(dropAlertsOfBox);
    yield* call(dismissOverflowSheet);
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
