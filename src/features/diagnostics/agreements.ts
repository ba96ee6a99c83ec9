// Where an answer to the question about analytics goes: to all that depends on it on this phone, then to the person's
// account, then to the boxes that they own, each of which has an agreement of its own.
import { call, put, select, spawn } from 'typed-redux-saga';
import { AUTH0, ONBOARDING_MSGIDS } from '@/config/constants';
import { FETCH_EOL_CONFIG, IS_PVO } from '@/config/flags';
import { updateUserMetadata } from '@/net/endpoints/cloud/account';
import { adminPIPAgreement } from '@/net/endpoints/cloud/attachment';
import { getAgreementStatus, setAgreementStatus } from '@/net/endpoints/cloud/registry';
import { inTurn } from '@/storage/inTurn';
import { store } from '@/store/access';
import { pip } from '@/store/actions/app/agreements';
import { session } from '@/store/actions/app/session';
import { hasErrored, hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAuthServiceOld,
  getDeviceIdViaLocalAttachment,
  getDeviceServiceCredentials,
  getDevices,
  getIsPipEnabled,
  getOnGoingRequests,
  getUnansweredBoxes,
  getUnsavedConsent,
  getUserId,
  getZephBoardingUserFinishedPip,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { SETTINGS } from '@/store/types/app/settings';
import { every, latest } from '@/store/workflows/watch';
import { isUserReceived } from './state';
import { followConsent } from './workflows';

const activity = SETTINGS.PIP_STATUS_UPDATED;
const CHECK = `${activity}_getAgreementStatus`;
const TOGGLE = `${activity}_setAgreementStatus`;
/** Told apart from the person's own press, whose failure they are told of. */
const SAVING_AGAIN = 'unsavedConsent';

/** Makes the calls of one service wait for each other. A write that was given up may still be on its way. */
export const oneAtATime =
  <Args extends readonly unknown[], Result>(service: 'account' | 'boxes', run: (...args: Args) => Promise<Result>) =>
  (...args: Args) =>
    inTurn(`consent at ${service}`, () => run(...args));

const saveInAccount = oneAtATime('account', updateUserMetadata);
const readAgreement = oneAtATime('boxes', getAgreementStatus);
const changeAgreement = oneAtATime('boxes', setAgreementStatus);
const firstAgreements = oneAtATime('boxes', adminPIPAgreement);

/** A new box gets its first agreements: the answer, and a yes to automatic updates. */
export function* agreeFor(deviceId: string, accepted: boolean) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const msgid = ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_PIP_AND_AUTOUPDATE;
  const meta = { activity: PRODUCT_IMPROVEMENT.ADMIN_ACCOUNT_PIP, deviceId };
  return yield* requestSequence([firstAgreements, deviceUrl, idToken, deviceId, accepted, msgid], meta);
}

/** The set-up of the box has been left before the question. What the person has answered before holds for it, too. */
function isLeftUnanswered(state: RootState, deviceId: string) {
  const isBeingAsked = getDeviceIdViaLocalAttachment(state) === deviceId && !getZephBoardingUserFinishedPip(state);
  return getUnansweredBoxes(state).includes(deviceId) && !isBeingAsked;
}

/** False when the session ended on the way. */
function* alignOwnedDevices(msgid: string) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const meta = { activity, path: 'device' };
  for (const { deviceId, ownerAccess } of yield* select(getDevices)) {
    if (!ownerAccess || !deviceId) continue;
    const read = yield* requestSequence([readAgreement, deviceUrl, idToken, deviceId, msgid], { ...meta, msgid });
    if (wasCancelled(read)) return;
    // Read only now, so that a slow check does not undo what the person has just chosen.
    const accepted = yield* select(getIsPipEnabled);
    if (hasErrored(read) || typeof accepted !== 'boolean') continue;
    const agreement = read.payload;
    if (!agreement && (yield* select(isLeftUnanswered, deviceId))) yield* agreeFor(deviceId, accepted);
    if (!agreement || agreement.accepted === accepted) continue;
    const { agreementId } = agreement;
    const write = yield* requestSequence([changeAgreement, deviceUrl, idToken, agreementId, accepted, msgid], meta);
    if (wasCancelled(write)) return;
  }
}

export const onPipCheckStatus = () => alignOwnedDevices(CHECK);

/** The answer holds from now on, whatever becomes of the app or of the services that are told. */
export function* holdToAnswer(accepted: boolean) {
  const userId = yield* select(getUserId);
  if (userId) yield* put(pip.onAnswered({ userId, accepted }));
  yield* followConsent();
  yield* spawn(function* () {
    yield* call(() => store.persistor.flush().catch(() => {}));
  });
}

function* tellAccount(accepted: boolean, path: string) {
  const { idToken = '', userId = '' } = yield* select(getDeviceServiceCredentials);
  const authCloud = (yield* select(getAuthServiceOld)) ?? '';
  const consent = { client_pip_accepted: accepted };
  const outcome = yield* requestSequence([saveInAccount, authCloud, idToken, userId, consent, 'v1', TOGGLE], {
    activity,
    path,
  });
  if (hasSucceeded(outcome)) yield* put(pip.onAnswerSaved({ userId, accepted }));
  return outcome;
}

function* onPipToggled() {
  // The press has turned what the account says. An answer that the account does not have is turned here.
  const unsaved = yield* select(getUnsavedConsent);
  const accepted = unsaved === undefined ? !!(yield* select(getIsPipEnabled)) : !unsaved;
  yield* holdToAnswer(accepted);
  if (FETCH_EOL_CONFIG) yield* put(session.onUpdateUserPipStatus({ client_pip_accepted: accepted }));
  const outcome = yield* tellAccount(accepted, AUTH0);
  if (!IS_PVO && !wasCancelled(outcome)) yield* alignOwnedDevices(TOGGLE);
}

/** Whenever the account is read, it is told an answer that has not reached it. */
function* saveAgain() {
  const accepted = yield* select(getUnsavedConsent);
  const saving = yield* select(getOnGoingRequests);
  const isUnderWay = [AUTH0, SAVING_AGAIN, PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP].some((path) => path in saving);
  if (accepted !== undefined && !isUnderWay) yield* tellAccount(accepted, SAVING_AGAIN);
}

export const agreementWatchers = [latest(SETTINGS.PIP_TOGGLE, onPipToggled), every(isUserReceived, saveAgain)];
