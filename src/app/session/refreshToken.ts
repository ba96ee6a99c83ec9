import { call, delay, put, select } from 'typed-redux-saga';
import { refreshToken } from '@/net/endpoints/cloud/identity';
import { refreshEnded } from '@/net/http/tokens';
import { request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { getRefreshToken } from '@/store/selectors';
import { SESSION } from '@/store/types/app/session';
import { latest } from '@/store/workflows/watch';

const UNKNOWN_TOKEN = 'Unknown or invalid refresh token.';
const META = { activity: SESSION.REFRESH_TOKEN, auth0UiLogin: true, path: 'token' };

/** Trades the stored refresh token for a fresh token. One that the identity service does not know ends the session. */
export function* getNewToken() {
  const stored = yield* select(getRefreshToken);
  if (!stored) return refreshEnded();
  try {
    const credentials = yield* call(refreshToken, stored);
    yield* put(request.onSuccess(credentials, META));
    refreshEnded(credentials.id_token);
  } catch (error) {
    if (String(error).includes(UNKNOWN_TOKEN)) yield* put(session.onLogout());
    else yield* put(request.onError(error, META));
    refreshEnded();
  }
}

/** Requests that find the token expired come in bursts; one refresh serves them all. */
export const watchForUnauthorizedAndGetNewToken = latest(SESSION.REFRESH_TOKEN, function* () {
  yield* delay(1000);
  yield* getNewToken();
});
