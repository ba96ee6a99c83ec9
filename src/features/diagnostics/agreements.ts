// The account holds a person's consent. Each box that they own has an agreement of its own, which follows it.
import { put, select, spawn } from 'typed-redux-saga';
import { AUTH0 } from '@/config/constants';
import { FETCH_EOL_CONFIG, IS_PVO } from '@/config/flags';
import { updateUserMetadata } from '@/net/endpoints/cloud/account';
import { getAgreementStatus, setAgreementStatus } from '@/net/endpoints/cloud/registry';
import { session } from '@/store/actions/app/session';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAuthServiceOld, getDeviceServiceCredentials, getDevices, getIsPipEnabled } from '@/store/selectors';
import { REQUEST } from '@/store/types/app/requests';
import { SETTINGS } from '@/store/types/app/settings';
import { latest } from '@/store/workflows/watch';
import { applyAnswer, crashReporterConfig, onPipUpdated } from './workflows';

const activity = SETTINGS.PIP_STATUS_UPDATED;
const CHECK = `${activity}_getAgreementStatus`;
const TOGGLE = `${activity}_setAgreementStatus`;

/** False when the session ended on the way. */
function* alignOwnedDevices(msgid: string) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const meta = { activity, path: 'device' };
  for (const { deviceId, ownerAccess } of yield* select(getDevices)) {
    if (!ownerAccess || !deviceId) continue;
    const read = yield* requestSequence([getAgreementStatus, deviceUrl, idToken, deviceId, msgid], { ...meta, msgid });
    if (read.type === REQUEST.CANCELLED) return false;
    // Read only now, so that a slow check does not undo what the person has just chosen.
    const accepted = yield* select(getIsPipEnabled);
    const agreement = read.type === REQUEST.SUCCEEDED && read.payload;
    if (!agreement || typeof accepted !== 'boolean' || agreement.accepted === accepted) continue;
    const { agreementId } = agreement;
    const write = yield* requestSequence([setAgreementStatus, deviceUrl, idToken, agreementId, accepted, msgid], meta);
    if (write.type === REQUEST.CANCELLED) return false;
  }
  return true;
}

export const onPipCheckStatus = () => alignOwnedDevices(CHECK);

/** The switch is back where it was, and so is all that had followed it. The next check brings the boxes in line. */
function* takeBack(client_pip_accepted: boolean) {
  if (FETCH_EOL_CONFIG) yield* put(session.onUpdateUserPipStatus({ client_pip_accepted }));
  yield* applyAnswer(client_pip_accepted);
}

function* onPipToggled() {
  const consent = { client_pip_accepted: !!(yield* select(getIsPipEnabled)) };
  const prevValue = !consent.client_pip_accepted;
  // A no holds at once, and does not wait for the boxes and the account.
  if (consent.client_pip_accepted) yield* spawn(crashReporterConfig);
  else yield* applyAnswer(false);
  if (!IS_PVO && !(yield* alignOwnedDevices(TOGGLE))) return;
  if (FETCH_EOL_CONFIG) yield* put(session.onUpdateUserPipStatus(consent));

  const { idToken = '', userId = '' } = yield* select(getDeviceServiceCredentials);
  const authCloud = (yield* select(getAuthServiceOld)) ?? '';
  const outcome = yield* requestSequence([updateUserMetadata, authCloud, idToken, userId, consent, 'v1', TOGGLE], {
    activity,
    path: AUTH0,
    prevValue,
  });
  if (outcome.type === REQUEST.SUCCEEDED) yield* spawn(onPipUpdated);
  if (outcome.type === REQUEST.ERRORED) yield* takeBack(prevValue);
}

export const watchPipToggled = latest(SETTINGS.PIP_TOGGLE, onPipToggled);
