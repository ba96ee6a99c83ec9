import { UNAVAILABLE } from '@/net/http/errors';
import { isFresh, refresh } from '@/net/http/tokens';
import { store } from '@/store/access';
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

/** Waits until it is worth asking for a failed picture again. */
export async function untilRetry({ status, token, failures }: Failure, signal: AbortSignal) {
  async function until(isSo: () => boolean) {
    while (!isSo()) await pause(GLANCE, signal);
  }

  // A new token is not renewed: a box whose clock is behind takes it a little later, and would take none that is newer.
  const isTokenNew = !!token && isFresh(token);
  if (status === UNAUTHORIZED && !isTokenNew) {
    // Where only pictures are asked for, nobody else would notice that the token has expired.
    if (token && token === currentToken()) void refresh('pictures');
    return until(() => currentToken() !== token);
  }
  // A box that starts may take minutes, so it is asked ever more seldom.
  if (status === UNAUTHORIZED || WITHOUT_BOX.includes(status))
    return pause(Math.min(failures * PAUSE, LONGEST_PAUSE), signal);

  // A phone also counts as online before the login page of a hotel, so after a few times only news of the network helps.
  const told = toldNetwork();
  if (failures > MOST_RETRIES) await until(() => toldNetwork() !== told);
  // A box that has answered would do so again in the same way, at least until the phone has been offline and is back.
  if (status !== NO_ANSWER) await until(() => !isOnline());
  await until(isOnline);
  await pause(PAUSE, signal);
}
