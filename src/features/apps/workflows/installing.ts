// What the buttons of an app do. The box is asked until it is done, whichever page is open by then.
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { openURL } from '@/components/links/openURL';
import { APPS_FLAGS, APPS_FLAGS_V2, LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { getRequestContext } from '@/net/binder';
import { apiGetAppConfigUrlV2, apiGetAppUrl, getApp as askForApp, handleApp } from '@/net/endpoints/apps';
import type { RawResponse } from '@/net/http';
import { isSilence } from '@/net/http/errors';
import type { ActionRecord } from '@/store/actions/action';
import { error } from '@/store/actions/app/diagnostics';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { settingsActions } from '@/store/actions/app/settings';
import { appsActions as creators } from '@/store/actions/box/deviceApps';
import { localyticsTagEvent } from '@/store/analytics/localyticsTagEvent';
import { when } from '@/store/match';
import { memory } from '@/store/memory';
import { hasSucceeded, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { getToken } from '@/store/selectors';
import type { AppRecord } from '@/store/state/box/deviceApps';
import { REQUEST } from '@/store/types/app/requests';
import { APPS, APPS_V2 } from '@/store/types/box/deviceApps';
import { accepts, every, untilReset } from '@/store/workflows/watch';
import { factsOf, isChanging, isCloudApp } from '../records';
import { getApp } from '../selectors';

const { INSTALL, DELETE, OPEN_CONFIG_URL, OPEN_LAUNCH_URL } = APPS_FLAGS;
const { INSTALLED, INSTALLING, UNINSTALLED, OPEN_EXTERNAL_URL } = APPS_FLAGS_V2;

/** The box is at work on another app. */
const BUSY = 409;
const BUSY_PAUSE = 1500;
const POLL_PAUSE = 6000;
const RELIST_PAUSE = 15_000;

type Press = ActionRecord<string, string, string>;
type Report = ActionRecord<string, unknown, RequestMeta>;

const listed = succeeded<readonly AppRecord[]>({ activity: APPS.LISTED });

const isAccepted = (status?: number) => status === 200 || status === 204;

const tagConnection = (appId: string) =>
  fork(localyticsTagEvent, LOCALYTICS_EVENT_TYPE.notification_connect_service, { appId });

/** Address and token as they are now, for a request may be repeated for a long time. */
function* boxOfNow() {
  const { deviceUrl = '', token = '' } = yield* select(getRequestContext);
  return [deviceUrl, token] as const;
}

/** Waits its turn, and yields the status of the last reply, if there was one. Only the first request begins an activity. */
function* change(id: string, flag: typeof INSTALL | typeof DELETE, msgid: string, begun: string) {
  for (let activity = begun; ; activity = flag) {
    const box = yield* boxOfNow();
    const method = flag === INSTALL ? 'PUT' : 'DELETE';
    const outcome = yield* requestSequence([handleApp, ...box, id, method, msgid, false], { activity, path: id });
    const status = hasSucceeded(outcome) ? (outcome.payload as RawResponse).status : undefined;
    if (status !== BUSY) return status;
    yield* delay(BUSY_PAUSE);
  }
}

/** A missing link may come with a fresh record of the box. */
function* open(link: string | undefined, kind: 'launch' | 'configure') {
  if (link) return yield* call(openURL, link);
  yield* put(error.onCatch(`app ${kind} link missing`));
  yield* put(settingsActions.onRefreshRequested(false));
}

function* openSite(id: string) {
  const app = yield* select(getApp, id);
  const site = app && factsOf(app).site;
  if (site) yield* tagConnection(id);
  yield* open(site, 'launch');
}

/** Nobody knows how an app stands, so a listing has to tell. The box may be out of reach for longer than one takes. */
function* relist() {
  do yield* put(creators.onGetAppCatalog());
  while ((yield* race({ isListed: take(accepts(listed)), isLate: delay(RELIST_PAUSE) })).isLate);
}

// The first catalogue.

const reportOn = (id: string, flag?: string) => ({ activity: APPS.ACTION_COMPLETED, path: id, flag });

function* appActions({ payload: id, meta: flag }: Press) {
  const msgid = `${flag}_${APPS.ACTION_COMPLETED}`;
  if (flag === OPEN_LAUNCH_URL) yield* openSite(id);
  if (flag === OPEN_CONFIG_URL) yield* open(apiGetAppUrl(id), 'configure');
  if (flag !== INSTALL && flag !== DELETE) return;

  if (flag === INSTALL) yield* tagConnection(id);
  let status = yield* change(id, flag, msgid, flag);
  const wasLost = !status;
  if (wasLost) {
    // The box may be at work all the same. It says so when it is asked again, whereas the maker's list does not.
    yield* delay(BUSY_PAUSE);
    status = yield* change(id, flag, msgid, flag);
  }
  const report = isAccepted(status) ? request.onSuccess : request.onError;
  yield* put(report(undefined, reportOn(id, flag === INSTALL ? INSTALLING : undefined)));
  // What is refused the second time may have been done the first time.
  if (wasLost && !isAccepted(status)) yield* relist();
}

/** An app is up once it has a port. Until then each report starts this anew. */
function* waitForPort({ meta: { path: id = '' } }: Report) {
  const activity = APPS.WAITING_TO_BE_INSTALLED;
  const box = yield* boxOfNow();
  const outcome = yield* requestSequence([askForApp, ...box, id, `INSTALLING_${activity}_${id}`], {
    activity,
    path: id,
  });
  if (hasSucceeded(outcome)) {
    yield* put(request.onSuccess(undefined, reportOn(id, outcome.payload.port ? INSTALLED : INSTALLING)));
    return;
  }
  // The maker's list does not tell of an install that is under way, so a box that says nothing is asked again.
  if (isSilence(outcome.payload)) {
    yield* delay(POLL_PAUSE);
    yield* put(request.onSuccess(undefined, reportOn(id, INSTALLING)));
    return;
  }
  yield* put(request.onError(undefined, reportOn(id, INSTALLING)));
  yield* relist();
}

// The second catalogue.

const { APP_INSTALL_IN_PROGRESS, APP_UNINSTALL_IN_PROGRESS, APP_STATE_COMPLETED } = APPS_V2;

const failureOf = (id: string, activity: string) =>
  request.onError(undefined, {
    activity: APP_STATE_COMPLETED,
    path: id,
    flag: activity === APP_INSTALL_IN_PROGRESS ? UNINSTALLED : INSTALLED,
  });

function* appActionsV2({ payload: id, meta: flag }: Press) {
  if (flag === OPEN_EXTERNAL_URL) yield* openSite(id);
  if (flag === OPEN_CONFIG_URL) {
    const app = yield* select(getApp, id);
    if (app && !isCloudApp(app)) yield* open(apiGetAppConfigUrlV2(app, yield* select(getToken)), 'configure');
  }
  if (flag !== INSTALL && flag !== DELETE) return;

  const activity = flag === INSTALL ? APP_INSTALL_IN_PROGRESS : APP_UNINSTALL_IN_PROGRESS;
  const [devicePath] = yield* boxOfNow();
  if (!devicePath) return yield* recover(id, activity);
  if (flag === INSTALL) yield* tagConnection(id);
  const status = yield* change(id, flag, flag, activity);
  if (!status) return yield* recover(id, activity);
  yield* put(
    isAccepted(status) ? request.onSuccess(undefined, { activity, path: id, devicePath }) : failureOf(id, activity),
  );
}

function* recover(id: string, activity: string) {
  yield* put(failureOf(id, activity));
  yield* relist();
}

const followed = memory(() => new Set<string>());

function* fetchAppState({ meta: { activity = '', path: id = '', devicePath } }: Report) {
  if (typeof devicePath !== 'string' || followed.current.has(id)) return;
  followed.current.add(id);
  const hasEnded = yield* waitForEnd(devicePath, id, activity);
  followed.current.delete(id);
  if (hasEnded) yield* put(request.onSuccess(undefined, { activity: APP_STATE_COMPLETED, path: id }));
  else yield* recover(id, activity);
}

/** Yields false when the box cannot be asked. */
function* waitForEnd(devicePath: string, id: string, activity: string) {
  while (true) {
    const token = (yield* select(getToken)) ?? '';
    const outcome = yield* requestSequence([askForApp, devicePath, token, id, `WAITING_${activity}_${id}`], {
      activity: APPS_V2.WAITING_PROGRESS_STATE,
      path: id,
    });
    if (!hasSucceeded(outcome)) return false;
    if (!isChanging(outcome.payload.state)) return true;
    yield* delay(POLL_PAUSE);
  }
}

/** The box may be at work since before the app was opened, or for somebody else. */
function* followListed({ payload: apps }: { readonly payload: readonly AppRecord[] }) {
  const [devicePath] = yield* boxOfNow();
  for (const app of apps) {
    if (isCloudApp(app) || !isChanging(app.state)) continue;
    const activity = app.state === INSTALLING ? APP_INSTALL_IN_PROGRESS : APP_UNINSTALL_IN_PROGRESS;
    yield* put(request.onSuccess(undefined, { activity, path: app.id, devicePath }));
  }
}

const isAppInstallingAction = when(
  REQUEST.SUCCEEDED,
  ({ meta }) => meta?.activity === APPS.ACTION_COMPLETED && meta.flag === INSTALLING,
);
const isAppActionInProgress = succeeded({ activity: [APP_INSTALL_IN_PROGRESS, APP_UNINSTALL_IN_PROGRESS] });

const appAction = every(APPS.ACTION_STARTED, untilReset(appActions));
const appInstalling = every(isAppInstallingAction, untilReset(waitForPort));
const appActionV2 = every(APPS_V2.ACTION_STARTED, untilReset(appActionsV2));
const appActionInProgress = every(isAppActionInProgress, untilReset(fetchAppState));
const watchAppsListed = every(listed, followListed);

export const installingWatchers = [appAction, appInstalling, appActionV2, appActionInProgress, watchAppsListed];
