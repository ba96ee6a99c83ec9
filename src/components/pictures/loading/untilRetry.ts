import { UNAVAILABLE } from '@/net/http/errors';
import { isFresh } from '@/net/http/tokens';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { getIsOnline, getToken } from '@/store/selectors';

export const NO_ANSWER = 0;
export const UNAUTHORIZED = 401;
/** With these a relay answers for a box that it cannot reach, which says nothing about the picture. */
const WITHOUT_BOX: readonly number[] = [502, UNAVAILABLE, 504];

const PAUSE = 5_000;
const LONGEST_PAUSE = 30_000;
/** How often a picture that waits looks at the token or the network. */
const GLANCE = 1_000;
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
    const giveUp = () => {
      clearTimeout(timer);
      // A phone's signal carries no reason.
      reject(new Error('The picture is no longer wanted'));
    };
    const timer = setTimeout(() => {
      signal.removeEventListener('abort', giveUp);
      resolve();
    }, milliseconds);
    if (signal.aborted) giveUp();
    else signal.addEventListener('abort', giveUp);
  });

const isOnline = () => getIsOnline(store.getState());
/** Another record each time that the phone tells its network, as on each return to the app. */
const toldNetwork = () => store.getState().connectionInfo;

/**
 * Waits until it is worth asking for a failed picture again: after a refusal, once the token is another one; ever more
 * seldom while a relay cannot reach the box, which may take minutes to start; else soon when no answer came, and otherwise
 * when the phone has been offline and is back. After a few times it waits for news of the network, as a phone also counts as
 * online before the login page of a hotel.
 */
export async function untilRetry({ status, token, failures }: Failure, signal: AbortSignal) {
  // A new token is not renewed: a box whose clock is behind takes it a little later, and would take none that is newer.
  const isTokenNew = status === UNAUTHORIZED && !!token && isFresh(token);
  if (isTokenNew || WITHOUT_BOX.includes(status)) return pause(Math.min(failures * PAUSE, LONGEST_PAUSE), signal);
  if (status === UNAUTHORIZED) {
    // Where only pictures are asked for, nobody else would notice that the token has expired.
    if (token) store.dispatch(session.onRefreshToken(undefined, { path: 'pictures' }));
    while (currentToken() === token) await pause(GLANCE, signal);
    return;
  }
  const told = toldNetwork();
  while (failures > MOST_RETRIES && toldNetwork() === told) await pause(GLANCE, signal);
  while (status !== NO_ANSWER && isOnline()) await pause(GLANCE, signal);
  while (!isOnline()) await pause(GLANCE, signal);
  await pause(PAUSE, signal);
}
