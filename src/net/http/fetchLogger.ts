import type { Operation } from '@/config/constants';
import { store } from '@/store/access';
import { session } from '@/store/actions/app/session';

export interface RequestOptions {
  readonly method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** Names the operation for the rules that differ by it. */
  readonly operation: Operation | 'getRefreshedToken';
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  /** Past the browser's cache, where a call would also wait for a like one that is still under way. */
  readonly cache?: 'no-store';
}

export interface RawResponse {
  readonly headers: Headers;
  readonly body: unknown;
  readonly status: number;
}

/** No request waits for ever. */
const TIME_LIMIT = 60_000;

async function send(url: string, { operation: _, ...options }: RequestOptions): Promise<RawResponse> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT);
  try {
    const reply = await fetch(url, { ...options, signal: limit.signal });
    const text = await reply.text();
    return { headers: reply.headers, status: reply.status, body: parsed(text) };
  } finally {
    clearTimeout(timer);
  }
}

/** What a text counts as that is no JSON: an empty record, known by being this one. */
export const NO_JSON = Object.freeze({});

const parsed = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return NO_JSON;
  }
};

/** The form in which every failed request reaches its caller: a message of JSON that tells `msg` and `status`. */
const requestError = ({ body, status }: RawResponse) =>
  new Error(JSON.stringify({ msg: `Network error with code ${status} and body :${JSON.stringify(body)}`, status }));

/** Every call to the box and to the cloud goes through here. It yields the reply's body and fails on an error status. */
export async function fetchLogger<Body>(url: string, options: RequestOptions): Promise<Body> {
  if (!/^https?:\/\//i.test(url)) throw new Error('Invalid Url');
  const reply = await send(url, options);
  if (reply.status === 401) {
    store.dispatch(session.onRefreshToken(undefined, { path: 'fetchLogger', operation: options.operation }));
  }
  if (reply.status < 200 || reply.status > 299) throw requestError(reply);
  return reply.body as Body;
}
