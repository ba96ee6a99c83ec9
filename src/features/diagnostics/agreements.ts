// Where an answer to the question about analytics goes: to all that depends on it on this phone, then to the person's
// account, then to the boxes that they own, each of which has an agreement of its own.
import { call, put, select, spawn } from 'typed-redux-saga';
import { AUTH0, ONBOARDING_MSGIDS } from '@/config/constants';
import { FETCH_EOL_CONFIG, IS_PVO } from '@/config/flags';
import { sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock } from '@/navigation/nav';
import { updateUserMetadata } from '@/net/endpoints/cloud/account';
import { adminPIPAgreement } from '@/net/endpoints/cloud/attachment';
import { getUser } from '@/net/endpoints/cloud/identity';
import { getAgreementStatus, setAgreementStatus } from '@/net/endpoints/cloud/registry';
import { inTurn } from '@/storage/inTurn';
import { store } from '@/store/access';
import { pip } from '@/store/actions/app/agreements';
import { session } from '@/store/actions/app/session';
import { memory } from '@/store/memory';
import { hasSucceeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAuthServiceOld,
  getDeviceIdViaLocalAttachment,
  getDeviceServiceCredentials,
  getDevices,
  getIsNewOwner,
  getIsOnline,
  getIsPipEnabled,
  getOnGoingRequests,
  getUnsavedConsent,
  getUserId,
  getZephBoardingUserFinishedPip,
  isFtueFinishedByUser,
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
/** Two checks may have found the box without an agreement, and only the first of them gives it one. */
const firstAgreements = oneAtATime('boxes', async (...call: Parameters<typeof adminPIPAgreement>) => {
  const [registry, token, deviceId, , msgid] = call;
  if (!(await getAgreementStatus(registry, token, deviceId, msgid))) await adminPIPAgreement(...call);
});

/** What the account was told last. Each time it is another record. */
const savedAnswer = memory<{ readonly accepted: boolean } | undefined>(() => undefined);

/** The person's account. An answer that it was told while it was being read is newer than what was read. */
export const readAccount: typeof getUser = async (...call) => {
  const before = savedAnswer.current;
  const account = await getUser(...call);
  const latest = savedAnswer.current;
  if (!latest || latest === before) return account;
  return { ...account, user_metadata: { ...account.user_metadata, client_pip_accepted: latest.accepted } };
};

/** A new box gets its first agreements: the answer, and a yes to automatic updates. */
function* agreeFor(deviceId: string, accepted: boolean) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const msgid = ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_PIP_AND_AUTOUPDATE;
  const meta = { activity: PRODUCT_IMPROVEMENT.ADMIN_ACCOUNT_PIP };
  return yield* requestSequence([firstAgreements, deviceUrl, idToken, deviceId, accepted, msgid], meta);
}

/** The person's own boxes. No list names the one that has just been attached. */
function getOwnBoxes(state: RootState): ReadonlySet<string> {
  const listed = getDevices(state).filter(({ ownerAccess }) => ownerAccess);
  const attached = getIsNewOwner(state) && getDeviceIdViaLocalAttachment(state);
  return new Set([...listed.map(({ deviceId }) => deviceId), attached || ''].filter(Boolean));
}

/** The question shows, or is still to come: it is asked before the first run. */
const isBeingAsked = (state: RootState) =>
  !getZephBoardingUserFinishedPip(state) &&
  (!isFtueFinishedByUser(state) || getSceneBeneathLock() === sceneKeys.productImprovement);

function* readAgreementOf(deviceId: string, msgid: string) {
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  return yield* requestSequence([readAgreement, deviceUrl, idToken, deviceId, msgid], {
    activity,
    path: 'device',
    msgid,
  });
}

/** Whether one of the person's own boxes has no agreement yet, however it came to that. */
export function* lacksAgreement() {
  for (const deviceId of yield* select(getOwnBoxes)) {
    const read = yield* readAgreementOf(deviceId, CHECK);
    if (hasSucceeded(read) && !read.payload) return true;
  }
  return false;
}

/** Brings the agreement of a box in line with the person's answer. False when the session ended on the way. */
function* alignDevice(deviceId: string, msgid: string) {
  const read = yield* readAgreementOf(deviceId, msgid);
  if (!hasSucceeded(read)) return !wasCancelled(read);
  const agreement = read.payload;
  // Read only now, so that a slow check does not undo what the person has just chosen.
  const accepted = yield* select(getIsPipEnabled);
  if (!agreement) {
    // Whoever has left the question is held to what they have answered before, and without that to a no.
    const isDue = !IS_PVO && !(yield* select(isBeingAsked));
    return !isDue || !wasCancelled(yield* agreeFor(deviceId, !!accepted));
  }
  if (typeof accepted !== 'boolean' || agreement.accepted === accepted) return true;
  const { deviceUrl = '', idToken = '' } = yield* select(getDeviceServiceCredentials);
  const change = [changeAgreement, deviceUrl, idToken, agreement.agreementId, accepted, msgid] as const;
  return !wasCancelled(yield* requestSequence(change, { activity, path: 'device' }));
}

function* alignOwnedDevices(msgid: string) {
  for (const deviceId of yield* select(getOwnBoxes)) {
    if (!(yield* alignDevice(deviceId, msgid))) return;
  }
}

export const onPipCheckStatus = () => alignOwnedDevices(CHECK);

/** The answer holds from now on, whatever becomes of the app or of the services that are told. */
export function* holdToAnswer(accepted: boolean, before?: boolean | null) {
  const userId = yield* select(getUserId);
  if (userId) yield* put(pip.onAnswered({ userId, accepted }));
  yield* followConsent(before);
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
  yield* holdToAnswer(accepted, !accepted);
  if (FETCH_EOL_CONFIG) yield* put(session.onUpdateUserPipStatus({ client_pip_accepted: accepted }));
  const outcome = yield* tellAccount(accepted, AUTH0);
  if (!IS_PVO && !wasCancelled(outcome)) yield* alignOwnedDevices(TOGGLE);
}

/** Tells of an answer that has not reached the account: whenever that is read, and as soon as there is a network again. */
export function* saveAgain() {
  if (!(yield* select(getIsOnline))) return;
  const accepted = yield* select(getUnsavedConsent);
  const saving = yield* select(getOnGoingRequests);
  const isUnderWay = [AUTH0, SAVING_AGAIN, PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP].some((path) => path in saving);
  if (accepted === undefined || isUnderWay) return;
  if (!hasSucceeded(yield* tellAccount(accepted, SAVING_AGAIN))) return;
  // At a start this may come before the account is read, which then brings nothing new.
  yield* followConsent();
  yield* onPipCheckStatus();
}

export const agreementWatchers = [
  latest(SETTINGS.PIP_TOGGLE, onPipToggled),
  every(isUserReceived, saveAgain),
  every(PRODUCT_IMPROVEMENT.ANSWER_SAVED, function* ({ payload }) {
    savedAnswer.current = payload;
  }),
];
