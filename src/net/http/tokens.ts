// Keeps requests going across the end of the identity token's life.
import { TIMEOUT_TOKEN_REFRESH, TOKEN_MARGIN } from '@/config/constants';
import { isRecent, wait } from '@/platform/clock';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';
import { getSessionId, getToken, getTokenTtl } from '@/store/selectors';
import type { RawResponse, Request, RequestOptions } from './send';

/** A token that is refused this soon after it was issued will not be helped by another. */
const FRESH_FOR = 60_000;
/** How long a person waits for a token that is only needed later. */
const PATIENCE = 5000;

export const bearer = (token: string) => `Bearer ${token}`;

interface Renewal {
  readonly token: string;
  /** The one before it, which a longer task may still hold. */
  readonly former?: string;
  readonly at: number;
  readonly seemsExpired: boolean;
}

let renewed: Renewal | undefined;

const isPastExpiry = (inSeconds = 0) =>
  Date.now() / 1000 + inSeconds > (getTokenTtl(store.getState()) || Number.POSITIVE_INFINITY);

/** A phone whose clock is ahead takes every new token for an expired one. There only a refusal tells that it is. */
export const isTokenExpired = (inSeconds = 0): boolean =>
  isPastExpiry(inSeconds) && !(renewed?.seemsExpired && renewed.token === getToken(store.getState()));

/** No box takes it any more. Until then an error has nothing to do with the token, though another is due. */
export const hasTokenEnded = () => isTokenExpired(-TOKEN_MARGIN);

let isRefreshRequested = false;

/** Asks once for each expiry. The request that noticed goes on with its token, which is good for ten more minutes. */
export function refreshIfExpired() {
  const wasRequested = isRefreshRequested;
  isRefreshRequested = isTokenExpired();
  if (isRefreshRequested && !wasRequested) {
    store.dispatch(session.onRefreshToken(undefined, { path: 'fetch-logger:80' }));
  }
}

let awaited: Promise<void> | undefined;
let endWait: (() => void) | undefined;

/** The session tells here how a refresh ended: with the new token, once that is stored, or with none. */
export function refreshEnded(token?: string, former?: string) {
  if (token) renewed = { token, former, at: Date.now(), seemsExpired: isPastExpiry() };
  endWait?.();
}

/** All who are refused meanwhile wait for the same refresh, because asking again would start it anew. */
export function refresh(operation: string): Promise<void> {
  if (awaited) return awaited;
  const outcome = new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer);
      awaited = endWait = undefined;
      resolve();
    };
    const timer = setTimeout(end, TIMEOUT_TOKEN_REFRESH);
    endWait = end;
  });
  awaited = outcome;
  store.dispatch(session.onRefreshToken(undefined, { path: 'fetch-logger.util:284', operation }));
  return outcome;
}

export const isFresh = (token: string) => renewed?.token === token && isRecent(renewed.at, FRESH_FOR);

/** For whoever keeps an address for so long, with the token in it. An old one that is still good does for a start. */
export async function renewIfExpired(inSeconds = 0) {
  if (!isTokenExpired(inSeconds) || isFresh(getToken(store.getState()) ?? '')) return;
  const renewal = refresh('renewIfExpired');
  await (hasTokenEnded() ? renewal : Promise.race([renewal, wait(PATIENCE)]));
}

/** Each part of a batch carries the token in a line of its own. */
function withToken({ headers, body, ...options }: RequestOptions, old: string, token: string): RequestOptions {
  const line = (of: string) => `\nAuthorization: ${bearer(of)}\n`;
  return {
    ...options,
    headers: { ...headers, Authorization: bearer(token) },
    body: typeof body === 'string' ? body.split(line(old)).join(line(token)) : body,
  };
}

/** The token that a request carries, if it is this session's. */
function ownTokenOf({ headers }: RequestOptions) {
  const stored = getToken(store.getState());
  const own = [stored, renewed?.token === stored ? renewed?.former : undefined];
  return own.find((token) => token && headers?.Authorization === bearer(token));
}

/** Sends a request, and once more with a new token when its own is refused. Yields the last attempt. */
export async function sendRenewing(request: Request, send: (request: Request) => Promise<RawResponse>) {
  const before = store.getState();
  const sent = ownTokenOf(request.options);
  const first = { request, reply: await send(request) };
  if (first.reply.status !== 401 || !sent) return first;

  // What one person asked for is never sent with the token of the next.
  const storedToken = () => (getSessionId(store.getState()) === getSessionId(before) ? getToken(store.getState()) : '');
  if (storedToken() === sent && !isFresh(sent)) await refresh(request.options.operation);
  const token = storedToken();
  if (!token || token === sent) return first;

  const again = { ...request, options: withToken(request.options, sent, token) };
  return { request: again, reply: await send(again) };
}
