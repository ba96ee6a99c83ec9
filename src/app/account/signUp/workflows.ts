// From the hosted sign-up page to a session. The tokens wait as a pre-session until the account has a first name.

import { put, select } from 'typed-redux-saga';
import { isIOS } from '@/config/checks';
import { AUTH0_CLIENT_ID, DEFAULT_DEVICE_NAME } from '@/config/constants';
import { IS_CRH, PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT } from '@/config/flags';
import { PRIVACY_STATEMENT_VERSION } from '@/config/legal';
import { getCurrentLanguage } from '@/i18n/currentLanguage';
import { dayjs } from '@/i18n/dates';
import { navToScene } from '@/navigation/nav';
import { updateUserAccount } from '@/net/endpoints/cloud/account';
import { getUser, PASSWORD_CONNECTION } from '@/net/endpoints/cloud/identity';
import { writeOrLook } from '@/net/http';
import { messageOf } from '@/net/http/errors';
import { logSignIn } from '@/net/logs/records';
import type { ActionOf } from '@/store/actions';
import { privacyStatement } from '@/store/actions/app/agreements';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { onCreateAccount } from '@/store/actions/app/session';
import { appBecomes, when } from '@/store/match';
import { on, reducer } from '@/store/reducer';
import { errored, hasErrored, hasSucceeded, succeeded, wasCancelled } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAuthService,
  getAuthServiceOld,
  getEULAVersion,
  getLanguageIso,
  getOnGoingRequests,
  getPreSession,
  getPreSessionToken,
  getToken,
} from '@/store/selectors';
import { type CreateAccountState, createAccountA0 as nobody } from '@/store/state/app/session';
import { CREATE_ACCOUNT } from '@/store/types/app/session';
import { every, latest } from '@/store/workflows/watch';
import { devices, passHostedPage } from '../../session/signIn';

/**
 * Writes false and not null, because the name page takes null as a part of its sign that the
 * account is named. A failed save must not look like that.
 */
const saveEnded = (state: CreateAccountState) => ({ ...state, updatingUserRequest: false });

/**
 * The save begins with reading the account, so an error of USER_INFO ends it too; otherwise the
 * name page would stay busy. A successful read is not listed, as the write is still to come.
 */
export const createAccountA0 = reducer<CreateAccountState>(
  nobody,
  on(CREATE_ACCOUNT.CREATED, (state, { payload }) => ({ ...state, preSession: payload })),
  on(CREATE_ACCOUNT.CLEAR_PRE_SESSION, () => nobody),
  on(CREATE_ACCOUNT.UPDATE_USER_ACC, (state) => ({ ...state, updatingUserRequest: true })),
  on(succeeded({ activity: CREATE_ACCOUNT.UPDATE_USER_ACC }), saveEnded),
  on(errored({ activity: [CREATE_ACCOUNT.UPDATE_USER_ACC, CREATE_ACCOUNT.USER_INFO] }), saveEnded),
);

/**
 * Starting and ending the request must use the same path. The return to the app on iOS looks it up
 * under 'session', too.
 */
const AT_HOSTED_PAGE = { activity: CREATE_ACCOUNT.PRESSED, path: 'session' };

function* signUp() {
  const source = 'CreateAccountA0';
  logSignIn('userSelectCreateAccount', { action: 'createAccount', source });
  yield* put(request.onStart(AT_HOSTED_PAGE));
  try {
    // Comes back without credentials when the person leaves the hosted page. That is no error, so
    // no failure page is shown.
    const credentials = yield* passHostedPage(AT_HOSTED_PAGE, yield* select(getLanguageIso), 'signup');
    if (!credentials) return logSignIn('accountCreationCancelledByUser', { source });
    logSignIn('accountCreated', { action: 'checkUserFirstName', source });
    // Stores the tokens as the pre-session and sets off `getNewUserInfo`, which needs them.
    yield* put(onCreateAccount.onCreated(credentials));
  } catch (error) {
    logSignIn('accountCreationFailed', { error: messageOf(error), source });
    // An invalid state leaves the person on the current page. The failure is still dispatched
    // below.
    if (messageOf(error) !== 'a0.state.invalid') navToScene('createAccountA0Failed');
    yield* put(onCreateAccount.onFailed(error));
  } finally {
    // Runs after success, the early return, an error and a cancelled saga alike, so the request
    // cannot stay open.
    yield* put(request.onCancel(AT_HOSTED_PAGE));
  }
}

/** iOS lets a person leave the hosted page without closing it. The app stops waiting, but still takes a late answer. */
function* stopWaitingForHostedPage() {
  const activity = (yield* select(getOnGoingRequests)).session;
  // Cancels whatever activity holds the path 'session', not just a sign-up. With nothing under way
  // there is no string here, and nothing happens.
  if (typeof activity === 'string') yield* put(request.onCancel({ activity, path: 'session' }));
}

/** In ms. Whoever signs up waits no longer than that for what is asked again because the first answer was lost. */
const ASKING_AGAIN = 5000;

/**
 * Reading changes nothing, so the second attempt is simply the same call again. The save further
 * down has to pass two different functions.
 */
function* readUser(token: string, msgid: string, meta: RequestMeta) {
  const auth = (yield* select(getAuthService)) ?? '';
  const ask = () => getUser(auth, token, msgid);
  const read = yield* requestSequence([writeOrLook, ask, ask, ASKING_AGAIN], meta);
  const userId = hasSucceeded(read) && read.payload?.user_id;
  // Who signs up has accepted the statement on the way to the hosted page. Who merely lacks a name has not.
  if (IS_CRH && userId && (yield* select(getPreSessionToken)))
    yield* put(privacyStatement.onPrivacyStatementSave(userId));
  // The whole outcome is returned, since the callers must tell a cancelled read from a failed one.
  return read;
}

/**
 * Somebody new has a pre-session and no session, so the pre-session becomes the session. Somebody
 * already signed in keeps their session, and only the update is announced. Either action makes the
 * watchers load the devices.
 */
function* activateSession(isSignedIn = false) {
  const preSession = yield* select(getPreSession);
  yield* put(
    preSession && !isSignedIn
      ? onCreateAccount.onActivateUserSession(preSession)
      : onCreateAccount.onUpdateExistingUserAcc(),
  );
  // Comes last: the pre-session was read above and travels in the action, so it may be dropped
  // from the state now.
  yield* put(onCreateAccount.onClearPreSession());
}

function* getNewUserInfo() {
  const source = 'getNewUserInfo';
  const activity = CREATE_ACCOUNT.GET_USER_AUTH0_INFO;
  logSignIn(source, { source });
  const token = (yield* select(getPreSessionToken)) ?? '';
  const read = yield* readUser(token, 'AUTH-GET_USER_BY_ACCESS_TOKEN', { activity, path: activity });
  // A cancelled read says nothing about the name, so it must not lead to the name page.
  if (wasCancelled(read)) return;

  const user = hasSucceeded(read) ? read.payload : undefined;
  // A failed read, a missing name and an empty one all take the other branch and ask for the name.
  if (user?.user_metadata?.first_name) {
    logSignIn('getUserDevices', { action: 'first_name found for the user, get user devices', source });
    yield* activateSession();
  } else {
    logSignIn('addUserNameA0', { action: `NO first_name detected on ${source}, navToScene(addUserNameA0)`, source });
    navToScene('addUserNameA0');
  }
}

/**
 * A licence of null becomes ''. With the flag off, the spread adds nothing, so the privacy version
 * is absent and not undefined.
 */
const newAccount = (first_name: string, last_name: string, licence: string | null) => ({
  client_id: AUTH0_CLIENT_ID,
  connection: PASSWORD_CONNECTION,
  user_metadata: {
    brand: DEFAULT_DEVICE_NAME.toUpperCase(),
    eula_accepted_version: licence ?? '',
    first_name,
    lang: getCurrentLanguage(),
    last_name,
    time_zone_name: dayjs.tz.guess(),
    ...(PRIVACY_STATEMENT_WITH_CLOUD_SUPPORT && { privacy_statement_version: PRIVACY_STATEMENT_VERSION }),
  },
});

/**
 * Leaves the pre-session in place; the failure page clears it on the next try. Being no generator,
 * it can be returned directly without `yield*`.
 */
function giveUp(step: string, details: object) {
  logSignIn(step, details);
  navToScene('createAccountA0Failed');
}

function* updateUserAccountAddName({ payload: name }: ActionOf<typeof CREATE_ACCOUNT.UPDATE_USER_ACC>) {
  const source = 'updateUserAccountAddName';
  // Serves twice: as the token for somebody without a pre-session, and below as the sign that the
  // person is already signed in.
  const sessionToken = yield* select(getToken);
  const token = (yield* select(getPreSessionToken)) ?? sessionToken ?? '';

  const read = yield* readUser(token, CREATE_ACCOUNT.USER_INFO, { activity: CREATE_ACCOUNT.USER_INFO });
  if (wasCancelled(read)) return;
  const user = hasSucceeded(read) ? read.payload : undefined;
  const userId = user?.user_id;
  // The id is needed to address the write, so without one nothing is sent.
  if (!userId) return giveUp('getUserIdFailed', { source });

  const activity = CREATE_ACCOUNT.UPDATE_USER_ACC;
  const authCloud = (yield* select(getAuthServiceOld)) ?? '';
  // Somebody whose account could not be read is asked for a name, too. What they leave out must not go from it.
  const lastName = name.lastName || (user.user_metadata?.last_name ?? '');
  // With 'Berg' stored and the last name left blank, 'Berg' is sent again. With neither, it is ''.
  const account = newAccount(name.firstName, lastName, yield* select(getEULAVersion));
  // Gives undefined for an answer without a first name and leaves it to the caller whether that is
  // a failure.
  const save = async () => {
    const answer = await updateUserAccount(authCloud, token, userId, account, 'v2', activity);
    return answer?.data?.user_metadata?.first_name ? answer : undefined;
  };
  // An answer without the name may have been cut short, so it is saved once more. The second such answer counts.
  const saveFirst = async () => {
    // Throwing turns the nameless answer into a failed attempt, which is what brings on the second
    // one. `save` itself does not throw for it, so a second nameless answer passes as success.
    const saved = await save();
    if (!saved) throw new Error('The answer has no name');
    return saved;
  };
  const write = yield* requestSequence([writeOrLook, saveFirst, save], { activity });
  if (wasCancelled(write)) return;
  // Checked after the cancellation, which ends the saga silently, while an error leads to the
  // failure page.
  if (hasErrored(write)) return giveUp('userNameAddedAndMetadataUpdateFailed', { error: source });
  yield* activateSession(!!sessionToken);
  logSignIn(`userNameAddedAndMetadataUpdatedSucceed${sessionToken ? 'ForExistingUser' : ''}`, { source });
}

/**
 * Does not match on Android, where coming to the front leaves the request alone.
 */
const isBackOnIOS = when(appBecomes('active'), () => isIOS);

/**
 * The steps are linked by actions, not by calls: pressing leads to CREATED, that to reading the
 * account, and from there either straight to activation or by way of the name page. Both kinds of
 * activation end in `devices`.
 */
export const signUpWatchers = [
  latest(CREATE_ACCOUNT.PRESSED, signUp),
  every(isBackOnIOS, stopWaitingForHostedPage),
  latest(CREATE_ACCOUNT.CREATED, getNewUserInfo),
  latest(CREATE_ACCOUNT.UPDATE_USER_ACC, updateUserAccountAddName),
  latest([CREATE_ACCOUNT.ACTIVATE_USER_SESSION, CREATE_ACCOUNT.UPDATED_EXISTING_USER_ACC], devices),
];
