// Whether an app's own page answers, before the person is sent there.
import { call, delay, put, race } from 'typed-redux-saga';
import { apiCheckAppUrl, apiCheckAppUrlV2 } from '@/net/endpoints/apps';
import type { ActionOf } from '@/store/actions';
import { appsActions, appsActionsV2 } from '@/store/actions/box/deviceApps';
import { when } from '@/store/match';
import { hasSucceeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import { APPS, APPS_V2 } from '@/store/types/box/deviceApps';
import { latest, untilReset } from '@/store/workflows/watch';

/** The box answers so for an app that is still starting. */
const STARTING = 502;
const STARTING_PAUSE = 5000;
const LONGEST_CHECK = 60_000;

type Check = ActionOf<typeof APPS.APP_CONFIGURE_CHECK_IN_PROGRESS | typeof APPS_V2.CHECK_CONFIG_URL_IN_PROGRESS>;

function ping(check: Check) {
  if (check.type === APPS.APP_CONFIGURE_CHECK_IN_PROGRESS) {
    const { appId = '' } = check.payload;
    return requestSequence([apiCheckAppUrl, appId], { activity: 'OPEN_APP_CONFIGURE', path: appId });
  }
  const { id = '' } = check.payload;
  return requestSequence([apiCheckAppUrlV2, { ...check.payload, id }], { activity: 'OPEN_APP_CONFIGURE_V2', path: id });
}

function* pingConfigureURL(check: Check) {
  while (true) {
    const outcome = yield* ping(check);
    const status = hasSucceeded(outcome) ? outcome.payload.status : 0;
    if (status !== STARTING) return status >= 200 && status < 400;
    yield* delay(STARTING_PAUSE);
  }
}

function* appCheckConfigureURL(check: Check | ActionOf<typeof APPS.APP_CONFIGURE_CLEAR_STATE>) {
  if (check.type === APPS.APP_CONFIGURE_CLEAR_STATE) return;
  const { answers } = yield* race({
    answers: call(pingConfigureURL, check),
    configureCheckTimedOut: delay(LONGEST_CHECK),
  });
  if (!answers) yield* put(appsActions.onAppConfigureErrored(true));
  const isFirst = check.type === APPS.APP_CONFIGURE_CHECK_IN_PROGRESS;
  yield* put(isFirst ? appsActions.onCheckAppConfigureURL(false) : appsActionsV2.onCheckAppConfigureURLV2(false));
}

/** A new check ends the one before with its timer, and so does the closing of the page. */
export const appCheckConfigure = latest(
  when(
    [APPS.APP_CONFIGURE_CHECK_IN_PROGRESS, APPS_V2.CHECK_CONFIG_URL_IN_PROGRESS, APPS.APP_CONFIGURE_CLEAR_STATE],
    ({ payload }) => !payload || payload.status,
  ),
  untilReset(appCheckConfigureURL),
);
