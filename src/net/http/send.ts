// One exchange with a server, with its log record. What a reply means is decided elsewhere.
import { type Operation, TIMEOUT_FAKE_FOR_ALL_REQUESTS } from '@/config/constants';
import { startSumo } from '../logs/startSumo';
import { messageOf, NO_REPLY, TIMED_OUT } from './errors';
import { setPrettyToFalse } from './urls';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

export interface RequestOptions {
  readonly method?: Method;
  /** Names the request in its log record, and decides its route and the rules that differ by it. */
  readonly operation: Operation | 'getRefreshedToken' | 'getDevicesForRetryLogic503';
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | Uint8Array<ArrayBuffer> | Blob | FormData;
  /** Past the browser's cache, where a call would also wait for a like one that is still under way. */
  readonly cache?: 'no-store';
  /** Whether the request changes nothing. Without this, a GET counts as a read and everything else as a write. */
  readonly isRead?: boolean;
  /** The box tells the answer to one caller only, as the end of a copy, so it is never asked at two addresses at once. */
  readonly isToldOnce?: boolean;
}

export interface RawResponse<Body = unknown> {
  readonly headers: Headers;
  /** Of JSON its value, or `NO_JSON`. Of any other type its text, or `{ error }` when it could not be read. */
  readonly body: Body;
  readonly status: number;
  /** The length of the body as JSON text, computed when it is asked for. */
  readonly size: number;
  /** A batch reply as it came, because its chunks are measured in bytes and may end within a character. */
  readonly bytes?: Uint8Array;
}

export interface Request {
  readonly url: string;
  readonly options: RequestOptions;
  /** How the reply is read. It is not sent. */
  readonly contentType: string;
  /** Tells that nobody waits for the reply any more. Only a read has one. */
  readonly signal?: AbortSignal;
}

export const JSON_TYPE = 'application/json';
export const BATCH_TYPE = 'multipart/mixed';
/** What browsers call a text without a type. An iPhone would call it a form, and a server might take it for one. */
const TEXT_TYPE = { 'Content-Type': 'text/plain;charset=UTF-8' };

/** What a text counts as that is no JSON: an empty record, known by being this one. */
export const NO_JSON = Object.freeze({});

/** How a phone tells of a server that it has reached, and that has then been silent for too long. */
const SILENCE = /\btimeout\b|timed out/;

/** Far above any honest reply, and below what would end the app for lack of memory when parsed. */
const LARGEST_REPLY = 32 * 1024 * 1024;

export const isRead = ({ method = 'GET', isRead = method === 'GET' }: RequestOptions) => isRead;
export const isSuccess = (status: number) => status >= 200 && status <= 299;

/** A header of a reply by its name in any case; the empty text when it is not there. */
export const headerOf = (reply: Pick<RawResponse, 'headers'>, name: string): string => reply.headers.get(name) ?? '';

function refuseIfHuge(length: number) {
  if (length > LARGEST_REPLY) throw new Error('The reply is too large');
}

async function readBody(reply: Response, contentType: string): Promise<Pick<RawResponse, 'body' | 'bytes'>> {
  try {
    refuseIfHuge(Number(headerOf(reply, 'content-length')));
    if (contentType === BATCH_TYPE) {
      const bytes = new Uint8Array(await reply.arrayBuffer());
      refuseIfHuge(bytes.length);
      return { bytes, body: new TextDecoder().decode(bytes) };
    }
    const text = await reply.text();
    refuseIfHuge(text.length);
    return { body: contentType === JSON_TYPE ? JSON.parse(text) : text };
  } catch (error) {
    return { body: contentType === JSON_TYPE ? NO_JSON : { error } };
  }
}

async function exchange({ url, contentType, signal }: Request, options: RequestOptions): Promise<RawResponse> {
  const { method = 'GET', headers: given, body, cache } = options;
  const headers = typeof body === 'string' ? { ...TEXT_TYPE, ...given } : given;
  const connection = new AbortController();
  const abort = () => connection.abort();
  const timer = setTimeout(abort, TIMEOUT_FAKE_FOR_ALL_REQUESTS);
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort);
  try {
    // The phone's types know no `cache`, and accept it only from a record that is made beforehand.
    const init = { method, headers, body, cache, signal: connection.signal };
    const reply = await fetch(url, init);
    const read = await readBody(reply, contentType);
    if (connection.signal.aborted) throw new Error('Aborted');
    // What is left of a body that was refused need not be fetched.
    if (!reply.bodyUsed) abort();
    return {
      ...read,
      headers: reply.headers,
      status: reply.status,
      get size() {
        return JSON.stringify(read.body).length;
      },
    };
  } catch (cause) {
    if (signal?.aborted) throw new Error('Request cancelled');
    const timedOut = `${TIMED_OUT} in ${TIMEOUT_FAKE_FOR_ALL_REQUESTS / 1000}s`;
    const isSilent = connection.signal.aborted || SILENCE.test(String(cause));
    throw new Error(isSilent ? timedOut : NO_REPLY, { cause });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}

/** Yields the reply of any status, and fails when none arrives. No request waits for ever. */
export async function send(request: Request): Promise<RawResponse> {
  const { sumoOptions, endSumo } = startSumo(setPrettyToFalse(request.url), request.options);
  const reply = await exchange(request, sumoOptions).catch((failure) => {
    // A read that was cancelled says nothing about the connection, and its record would count as a time-out.
    if (!request.signal?.aborted) endSumo({ err: true, body: { errorMessage: messageOf(failure) } });
    throw failure;
  });
  endSumo(reply);
  return reply;
}
