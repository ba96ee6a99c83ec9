// What endpoint functions are written with.
import type { Shape } from './fetchHandler';
import { fetchLogger } from './fetchLogger';
import { JSON_TYPE, type RequestOptions } from './send';
import { bearer } from './tokens';
import { type Query, toQueryString } from './urls';

export interface Question extends Omit<RequestOptions, 'operation'> {
  readonly token?: string;
  /** Names the request in its log record, and is sent as a header. */
  readonly msgid?: string;
  readonly query?: Query;
  /** The body, as JSON. Its `Content-Type` is "application/json" unless `headers` name another. */
  readonly json?: unknown;
  /** The reply is read as text when this is anything but "application/json". */
  readonly replyType?: string;
}

export const ACCEPT_JSON = { Accept: JSON_TYPE };
/** Some calls name the type of the body even where there is none. */
export const SEND_JSON = { 'Content-Type': JSON_TYPE };
export const BOTH_JSON = { ...ACCEPT_JSON, ...SEND_JSON };

type Operation = RequestOptions['operation'];

function withQuery(url: string, query: Query = {}) {
  const text = toQueryString(query);
  return text ? `${url}${url.includes('?') ? '&' : '?'}${text}` : url;
}

function optionsOf<Asked extends Question>(operation: Operation, question: Asked) {
  const { token, msgid, json, headers, body, method = 'GET', query: _, replyType: __, ...options } = question;
  return {
    ...options,
    method,
    operation,
    headers: {
      ...(token && { Authorization: bearer(token) }),
      ...(json !== undefined && { 'Content-Type': JSON_TYPE }),
      ...headers,
      ...(msgid && { msgid }),
    },
    body: json === undefined ? body : JSON.stringify(json),
  };
}

/** ask<FileRecord>('getFile', url`${base}/sdk/v2/files/${id}`, { token, msgid }) yields the body of a good reply. */
export const ask = <Body = unknown>(
  operation: Operation,
  url: string,
  question: Question & { readonly shape?: Shape<Body> } = {},
) => fetchLogger<Body>(withQuery(url, question.query), optionsOf(operation, question), true, question.replyType);

/** Yields the reply whatever its status, for a caller that judges the status or needs a header. */
export const askRaw = <Body = unknown>(operation: Operation, url: string, question: Question = {}) =>
  fetchLogger<Body>(withQuery(url, question.query), optionsOf(operation, question), false, question.replyType);
