import type { Task } from 'redux-saga';
import { join, select, spawn } from 'typed-redux-saga';
import { CLOUD_CONFIG_SERVICE_URL_CACHE_TIME, CONFIG_URL_LIST } from '@/config/constants';
import { getServiceUrls } from '@/net/endpoints/cloud/serviceUrls';
import { on, reducer } from '@/store/reducer';
import { connectivityChanged, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getBaseUrls, getExpirationTime } from '@/store/selectors';
import { context as initial, type ServiceUrls } from '@/store/state/app/configuration';
import { SESSION } from '@/store/types/app/session';
import { latest } from '@/store/workflows/watch';

/** The addresses of the cloud services. A failed fetch leaves the last good map in force. */
export const context = reducer<ServiceUrls>(
  initial,
  on(succeeded<ServiceUrls>({ activity: SESSION.SERVICES }), (_, { payload }) => payload),
);

export const checkConfigURL = (services: ServiceUrls): boolean =>
  CONFIG_URL_LIST.every((name) => /^https?:\/\//i.test(services[name] ?? ''));

let fetching: Task | undefined;
let hasReconnected = false;

/** What was asked for over one connection may fail with it, and is then asked for over the next. */
function* fetchOverEachConnection() {
  do {
    hasReconnected = false;
    yield* requestSequence([getServiceUrls], { activity: SESSION.SERVICES, path: 'context' });
  } while (hasReconnected && !checkConfigURL(yield* select(getBaseUrls)));
}

/** All who need the addresses while they are being fetched wait for the same answer. */
function* fetchServiceUrls() {
  if (!fetching?.isRunning()) fetching = yield* spawn(fetchOverEachConnection);
  yield* join(fetching);
}

/** Asks for the addresses of the cloud services where the app cannot work with those it has. */
export function* checkContext() {
  if (!checkConfigURL(yield* select(getBaseUrls))) yield* fetchServiceUrls();
}

/**
 * Asks for them again when they are a day old, or were fetched while the phone's clock was ahead. Until the answer is there
 * the old ones stay in use.
 */
export function* checkConfigURLExpiration() {
  const expirationTime = yield* select(getExpirationTime);
  if (!expirationTime) return;
  const timeLeft = expirationTime - Date.now();
  if (timeLeft < 0 || timeLeft > CLOUD_CONFIG_SERVICE_URL_CACHE_TIME) yield* fetchServiceUrls();
}

export const watchConnectionChangedContext = latest(connectivityChanged, function* () {
  hasReconnected = true;
  yield* checkContext();
});
