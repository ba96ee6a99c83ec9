import { call, delay, put, select } from 'typed-redux-saga';
import { LOGGED_OUT } from '@/config/constants';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { getCurrentScene } from '@/navigation/nav';
import { authorize, getUser } from '@/net/endpoints/cloud/identity';
import { getUserDevices } from '@/net/endpoints/cloud/registry';
import { saveUserName } from '@/storage/person';
import { type RequestMeta, request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { media } from '@/store/actions/content/timeline';
import { succeeded } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getAllAlbums,
  getAppLaunched,
  getAuthRedirectUrl,
  getAuthService,
  getDeviceService,
  getIsOnline,
  getLanguage,
  getSessionId,
  getToken,
  getZephBoardingDeviceId,
} from '@/store/selectors';
import { REQUEST } from '@/store/types/app/requests';
import { SESSION } from '@/store/types/app/session';
import { latest } from '@/store/workflows/watch';

const SIGN_IN = { activity: SESSION.LOGIN_PRESSED, path: 'session', auth0UiLogin: true };

function* signIn() {
  yield* put(request.onStart(SIGN_IN));
  try {
    const credentials = yield* call(authorize, yield* select(getLanguage), yield* select(getAuthRedirectUrl));
    yield* put(credentials ? request.onSuccess(credentials, SIGN_IN) : request.onCancel(SIGN_IN));
  } catch (error) {
    yield* put(request.onError(error, { ...SIGN_IN, error }));
  }
}

/** Reads who the person is and which boxes they have. Without a label it is the start of an app already signed in. */
export function* loggedIn(activity?: string) {
  const token = yield* select(getToken);
  if (!token) {
    if ((yield* select(getSessionId)) !== LOGGED_OUT) yield* put(session.onLogout());
    return;
  }
  if (!(yield* select(getIsOnline))) {
    // Whoever shows a spinner for this read must learn that it will not come.
    yield* put(request.onCancel({ activity, path: 'user' }));
    return;
  }

  const label = activity ?? 'COLD_START';
  const auth = (yield* select(getAuthService)) ?? '';
  const user = yield* requestSequence([getUser, auth, token, `${label}_user`], { activity, path: 'user' });
  if (user.type !== REQUEST.SUCCEEDED || !user.payload) return;
  const { user_id, nickname, user_metadata } = user.payload;
  const name = user_metadata?.first_name ?? nickname;
  if (name) yield* call(saveUserName, name);
  if (!user_id) {
    yield* put(session.onLogout());
    return;
  }

  const registry = (yield* select(getDeviceService)) ?? '';
  const readDevices = () =>
    requestSequence([getUserDevices, registry, user_id, token, `${label}_devices`], { activity, path: 'devices' });
  const devices = yield* readDevices();
  if (devices.type !== REQUEST.ERRORED) return;
  const again = yield* readDevices();
  if (again.type === REQUEST.ERRORED) yield* put(session.onInitDeviceNotCloudConnected());
}

const SETUP_SCENES: readonly SceneKey[] = [
  sceneKeys.enterDeviceCode,
  sceneKeys.zephOnBoarding,
  sceneKeys.soreloOnBoarding,
  sceneKeys.attachmentStatus,
  sceneKeys.secondaryUserDenied,
  sceneKeys.zephSoftApOnboarding,
];

/** A network that has just come up is given this long to hold. */
const NETWORK_SETTLED = 10_000;

/** Makes up, once the network is back, for what could not be read without it. */
export function* logInComplete({ meta }: { readonly meta: RequestMeta }) {
  const scene = getCurrentScene();
  if (meta.isColdStart || SETUP_SCENES.includes(scene) || (yield* select(getZephBoardingDeviceId))) return;
  yield* delay(NETWORK_SETTLED);
  if (!(yield* select(getIsOnline))) return;
  if (!(yield* select(getAppLaunched))) yield* loggedIn('DELAYED_LOGIN');
  else if (scene === sceneKeys.albumsTab && !(yield* select(getAllAlbums))) yield* put(media.onMediaRefreshAlbums());
}

export const watchLoginPressed = latest(SESSION.LOGIN_PRESSED, signIn);

export const watchAuth0LoginSuccess = latest(succeeded({ activity: SESSION.LOGIN_PRESSED }), () =>
  loggedIn(SESSION.LOGIN),
);
