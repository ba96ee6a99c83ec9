import { call, put, select } from 'typed-redux-saga';
import { EOL_ATTRIBUTES, LOCALYTICS_EVENT_TYPE } from '@/config/constants';
import { FETCH_EOL_CONFIG } from '@/config/flags';
import { getEolJSON } from '@/net/remoteConfig/requests';
import { keyValue } from '@/platform/key-value';
import { eol } from '@/store/actions/app/configuration';
import { session } from '@/store/actions/app/session';
import { localyticsEnabled, localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { request } from '@/store/requests/request';
import {
  getEolPipStatus,
  getIsEndOfSupport,
  getPipStatusForUser,
  getUnsavedConsent,
  getUserId,
} from '@/store/selectors';
import { EOL } from '@/store/types/app/configuration';
import { guarded, latest, type Workflow } from '@/store/workflows/watch';
import { fileOf, textsOf } from '../files';

// What people do at the end of support is counted on the phone: by then nobody is signed in.
export const EOS_POP_UP_VIEW_COUNT = 'eosPopUpViewCount';
export const EOS_KBA_CLICK_COUNT = 'eosKbaClickCount';

export const getCount = (key: string) => keyValue.get(key).catch(() => null);

export async function incrementCount(key: string): Promise<void> {
  const count = Number.parseInt((await getCount(key)) ?? '', 10) || 0;
  await keyValue.set(key, String(count + 1)).catch(() => {});
}

async function logEolBlockerViewedEvent() {
  await incrementCount(EOS_POP_UP_VIEW_COUNT);
  localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.eol_blocking_screen_viewed, {
    [EOL_ATTRIBUTES.number_of_views]: await getCount(EOS_POP_UP_VIEW_COUNT),
  });
}

/** Shows the notice, which stays, and signs out whoever is signed in. */
function* endSupport(isNews: boolean) {
  yield* put(eol.onShowEolPopUp());
  if (!(yield* select(getUserId))) return;
  const eolPipStatus = (yield* select(getUnsavedConsent)) ?? (yield* select(getPipStatusForUser));
  yield* put(eol.onSetEolPipStatus({ eolPipStatus }));
  yield* put(session.onLogout());
  if (isNews && eolPipStatus) yield* call(logEolBlockerViewedEvent);
}

export function* fetchEolConfig() {
  const wasEndOfSupport = yield* select(getIsEndOfSupport);
  const meta = { activity: 'getEolJSON', path: 'getEolJSON' };
  const file = fileOf(yield* request('GET_EOL_JSON', [getEolJSON], meta));
  if (!file) return;
  const { showEndOfLife, isEndOfSupport, texts } = file;
  const { eolCard = {}, eolPopUp = {} } = textsOf(texts) ?? {};
  yield* put(eol.onSetEolConfig({ showEndOfLife, isEndOfSupport, eolCard, eolPopUp }));
  if (isEndOfSupport) yield* endSupport(!wasEndOfSupport);
}

/** The stored notice shows again at every launch. It is counted for people who had agreed to analytics. */
function* launchFetchEolConfig() {
  const isCounted = (yield* select(getIsEndOfSupport)) && (yield* select(getEolPipStatus));
  if (isCounted) {
    yield* call(localyticsEnabled, true);
    yield* call(logEolBlockerViewedEvent);
  }
  yield* fetchEolConfig();
}

/** Only the editions whose product can reach its end have the file. */
export const watchEndOfLife: readonly Workflow[] = FETCH_EOL_CONFIG
  ? [guarded(launchFetchEolConfig), latest(EOL.FETCH_CONFIG, fetchEolConfig)]
  : [];
