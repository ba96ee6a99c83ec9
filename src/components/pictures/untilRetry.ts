import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { getIsOnline, getToken } from '@/store/selectors';

export const NO_ANSWER = 0;
export const UNAUTHORIZED = 401;

const PAUSE = 5_000;
const TOKEN_PAUSE = 1_000;
const MOST_RETRIES = 11;

export interface Failure {
  /** The HTTP status, or `NO_ANSWER`. */
  readonly status: number;
  /** The token that the request carried. */
  readonly token: string | undefined;
  /** How many requests for this picture have failed so far. */
  readonly failures: number;
}

export const currentToken = () => getToken(store.getState());

const pause = (milliseconds: number, signal: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    const timer = setTimeout(resolve, milliseconds);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      // A phone's signal carries no reason.
      reject(new Error('The picture is no longer wanted'));
    });
  });

/**
 * Waits until it is worth asking for a failed picture again, and tells whether it ever is: without an answer a few times,
 * while the phone is online; after a refusal, once the token is another one; after any other status never.
 */
export async function untilRetry({ status, token, failures }: Failure, signal: AbortSignal) {
  if (status === UNAUTHORIZED) {
    // Where only pictures are asked for, nobody else would notice that the token has expired.
    if (token) store.dispatch(session.onRefreshToken(undefined, { path: 'pictures' }));
    while (currentToken() === token) await pause(TOKEN_PAUSE, signal);
    return true;
  }
  if (status !== NO_ANSWER || failures > MOST_RETRIES) return false;
  do await pause(PAUSE, signal);
  while (!getIsOnline(store.getState()));
  return true;
}
