// The answer to the question about analytics: where it is saved, and where the person goes from there.

import { delay, put, select } from 'typed-redux-saga';
import { LOCALYTICS_EVENT_TYPE, ONBOARDING_MSGIDS } from '@/config/constants';
import { holdToAnswer, oneAtATime, onPipCheckStatus, saveAgain } from '@/features/diagnostics/agreements';
import { clientRegistration } from '@/features/notifications/registration';
import { navToScene } from '@/navigation/nav';
import { isSettingUp } from '@/navigation/setUp';
import { updateUserAccount } from '@/net/endpoints/cloud/account';
import { encodeUserId } from '@/net/http';
import { bleLogs } from '@/net/logs/records';
import type { ActionOf } from '@/store/actions';
import { pip } from '@/store/actions/app/agreements';
import { onCreateAccount } from '@/store/actions/app/session';
import { enterSecurityCodeAction } from '@/store/actions/box/onboarding';
import { localyticsEventTagWithPayload } from '@/store/analytics/bridge';
import { yesOrNo } from '@/store/analytics/kinds';
import { connectivityChanged, hasSucceeded, succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getApprovedDevices,
  getAuthServiceOld,
  getCurrentDeviceID,
  getDeviceIdViaLocalAttachment,
  getDeviceServiceCredentials,
  getDevices,
  getIsNewOwner,
  getIsPipEnabled,
  isFtueFinishedByUser,
} from '@/store/selectors';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { every, latest } from '@/store/workflows/watch';
import { moveToNewBox } from '../session/routing';
import { devices } from '../session/signIn';

const { AGREEMENT_STATUS, AUTH0_ACCOUNT_PIP } = PRODUCT_IMPROVEMENT;
const MSGID = ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_PIP_AND_AUTOUPDATE;
const FIRST_RUN_DELAY = 500;
/** The first run has the screen to itself by then, so nobody sees the set-up being emptied. */
const CLEAR_DELAY = 1000;

const saveAnswer = oneAtATime('account', updateUserAccount);

function* auth0AccountPIPUpdate(accepted: boolean) {
  const { idToken = '', userId = '' } = yield* select(getDeviceServiceCredentials);
  const authCloud = (yield* select(getAuthServiceOld)) ?? '';
  const account = { user_metadata: { client_pip_accepted: accepted } };
  const outcome = yield* requestSequence([saveAnswer, authCloud, idToken, encodeUserId(userId), account, 'v2', MSGID], {
    activity: AUTH0_ACCOUNT_PIP,
    path: AUTH0_ACCOUNT_PIP,
  });
  if (hasSucceeded(outcome)) {
    yield* put(pip.onAnswerSaved({ userId, accepted }));
    // Only now, so that an answer which has not reached the account is asked for again.
    yield* put(pip.onAnalyticsVersionSaved(userId));
  }
  return outcome;
}

function* userAgreedToPIP({ payload }: ActionOf<typeof AGREEMENT_STATUS>) {
  const accepted = !!payload?.status;
  const existing = yield* select(getIsPipEnabled);
  const tagAnswer = () => {
    if (!payload?.updatedAnalyticsScreen || !(existing || accepted)) return;
    localyticsEventTagWithPayload(LOCALYTICS_EVENT_TYPE.notification_analytics_update, {
      existing: yesOrNo(existing),
      changed: yesOrNo(accepted),
    });
  };
  // Analytics hear of it only while they are on: before a no, and after a yes.
  if (!accepted) tagAnswer();
  if (accepted) bleLogs('onboardingUserId');
  yield* holdToAnswer(accepted, existing);
  if (accepted) tagAnswer();
  if (hasSucceeded(yield* auth0AccountPIPUpdate(accepted))) yield* onPipCheckStatus();
}

function* forgetSetUp() {
  yield* put(onCreateAccount.onClearState());
  yield* put(enterSecurityCodeAction.onClearState());
}

/** Somebody who has asked to join goes wherever the list of boxes leads. */
function* goOnAsMember(hadBox: boolean) {
  yield* devices();
  if (hadBox) return;
  yield* onPipCheckStatus();
  yield* clientRegistration();
}

function* goOnWithFirstBox() {
  navToScene('ftue');
  yield* devices();
  yield* clientRegistration();
  yield* delay(CLEAR_DELAY);
  yield* forgetSetUp();
}

function* goOnWithFurtherBox() {
  // Read first: the list may start the move by itself, and the store then forgets the set-up.
  const deviceId = yield* select(getDeviceIdViaLocalAttachment);
  const isNew = deviceId !== (yield* select(getCurrentDeviceID));
  yield* devices();
  const isListed = (yield* select(getDevices)).some((device) => device.deviceId === deviceId);
  if (isNew && isListed) yield* moveToNewBox(deviceId, 'pushFTUE');
}

function* pushFTUE() {
  yield* delay(FIRST_RUN_DELAY);
  // The question is also asked over other scenes, and then leads nowhere.
  if (!isSettingUp()) return yield* devices();
  const newDeviceId = yield* select(getDeviceIdViaLocalAttachment);
  // After a restart the new box may be listed already.
  const hadBox = (yield* select(getApprovedDevices)).some(({ deviceId }) => deviceId !== newDeviceId);
  if (!(yield* select(getIsNewOwner))) return yield* goOnAsMember(hadBox);
  if (!hadBox) return yield* goOnWithFirstBox();
  if (yield* select(isFtueFinishedByUser)) return yield* goOnWithFurtherBox();
  navToScene('ftue');
  yield* forgetSetUp();
}

const isPIPAuth0AccountSuccess = succeeded({ activity: AUTH0_ACCOUNT_PIP });

const watchForPIPAccept = latest(AGREEMENT_STATUS, userAgreedToPIP);
const watchForPIPAuth0AccountSuccess = latest(isPIPAuth0AccountSuccess, pushFTUE);

export const consentWatchers = [
  watchForPIPAccept,
  watchForPIPAuth0AccountSuccess,
  every(connectivityChanged, saveAgain),
];
