import { readFile } from 'node:fs/promises';
import type { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';

export type Headers = Readonly<Record<string, string | number>>;

/** A stretch of a file on disk, `end` included. */
interface FilePart {
  readonly file: string;
  readonly start: number;
  readonly end: number;
}

/** Bytes that are made while they are sent, so that their number is not known. */
export interface Live {
  readonly open: () => Readable;
}

export interface Reply {
  readonly status: number;
  readonly headers: Headers;
  readonly body: string | Buffer | FilePart | Live;
  /** The line goes dead after half of the body. */
  readonly isCut?: boolean;
}

export async function bytesOf(body: Reply['body']): Promise<Buffer> {
  if (typeof body === 'string' || Buffer.isBuffer(body)) return Buffer.from(body);
  return 'open' in body ? buffer(body.open()) : (await readFile(body.file)).subarray(body.start, body.end + 1);
}

/** Thrown where a call cannot go on: whoever made it receives the reply. */
export class Refusal extends Error {
  constructor(readonly reply: Reply) {
    super(`Refused with ${reply.status}`);
  }
}

/** In place of a reply: the line goes dead, as with a box without power. */
export const hangUp = Symbol('hang up');

/** In place of a reply: the line stays open, and nothing ever comes. */
export const silence = Symbol('silence');

export const json = (value: unknown, status = 200, headers: Headers = {}): Reply => ({
  status,
  headers: { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store', ...headers },
  body: JSON.stringify(value),
});

export const page = (html: string, status = 200): Reply => ({
  status,
  headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' },
  body: html,
});

/** Sends the browser on with a GET, whatever method brought it here. */
export const redirect = (location: string): Reply => ({
  status: 303,
  headers: { location, 'cache-control': 'no-store' },
  body: '',
});

export const asDownload = (name: string): Headers => ({
  'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
});
