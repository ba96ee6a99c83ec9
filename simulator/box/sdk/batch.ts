/*
 * Takes a `multipart/mixed` body apart, reads each part as the text of an HTTP request and packs
 * the replies into one multipart reply. The parts go one at a time through the `answer` callback,
 * in the order sent. The whole reply has status 200 whatever the parts got; an error that is no
 * refusal and no bad path rejects the whole batch.
 */
import { STATUS_CODES } from 'node:http';
import type { Call } from '../../http/call';
import { Refusal, type Reply } from '../../http/reply';
import { badParameter, refusal } from './ask';

const BOUNDARY = '7f3a9c0e5b8d41f2a6c4e1d09b7352e8c6a0f4d1';

/** What stands before the first empty line, and what follows it. */
function halves(text: string): [string, string] {
  const gap = /\r?\n\r?\n/.exec(text);
  // Only the first empty line divides, so later ones stay in the body. Without one, everything is
  // head.
  return gap ? [text.slice(0, gap.index), text.slice(gap.index + gap[0].length)] : [text, ''];
}

/**
 * Cuts at the first colon, so `Content-Id: a:1` keeps the value `a:1`.
 */
const headersOf = (lines: readonly string[]): Record<string, string> =>
  Object.fromEntries(
    lines.map((line) => [line.slice(0, line.indexOf(':')).toLowerCase(), line.slice(line.indexOf(':') + 1).trim()]),
  );

function innerCall(request: string): Call {
  const [head, body] = halves(request);
  const [first = '', ...lines] = head.split(/\r?\n/);
  const [, method, address] = /^([A-Z]+) (\/sdk\/\S+) HTTP\/1\.1$/.exec(first) ?? [];
  if (!method) throw refusal(400, 'badRequest', 'This part is no request');
  // The host only makes the address complete for `URL`; just the path and the query are used.
  const { pathname: path, searchParams: query } = new URL(`http://box${address}`);
  const [text, bytes] = [async () => body, async () => Buffer.from(body)];
  return { method, path, query, headers: headersOf(lines), params: {}, text, bytes, chunks: () => [Buffer.from(body)] };
}

const capitalised = (name: string) => name.replace(/\b[a-z]/g, (letter) => letter.toUpperCase());

/** A body goes as one chunk behind its size. */
function replyPart(id: string | undefined, { status, headers, body }: Reply): string {
  const text = typeof body === 'string' ? body : '';
  const lines = Object.entries({ ...headers, ...(text && { 'transfer-encoding': 'chunked' }) });
  // The size is in bytes and hexadecimal: a text of 26 bytes goes behind `1a`, and `0` ends it.
  return [
    `--${BOUNDARY}`,
    ...(id === undefined ? [] : [`Content-Id: ${id}`]),
    '',
    `HTTP/1.1 ${status} ${STATUS_CODES[status] ?? ''}`,
    ...lines.map(([name, value]) => `${capitalised(name)}: ${value}`),
    '',
    ...(text ? [Buffer.byteLength(text).toString(16), text, '0', ''] : []),
    '',
    '',
  ].join('\r\n');
}

/** Answers the parts one after the other. What one of them is refused does not touch the others. */
export async function answerBatch(call: Call, answer: (part: Call) => Promise<Reply>): Promise<Reply> {
  const [, boundary] = /^multipart\/mixed;\s*boundary="?([^";]+)/.exec(call.headers['content-type'] ?? '') ?? [];
  // With the boundary `b`, two parts give four pieces: what precedes the first `--b`, the two
  // parts, and the closing `--`.
  const pieces = (await call.bytes()).toString().split(`--${boundary}`);
  // A batch that was cut short is refused before any part has been answered.
  if (!boundary || !pieces.at(-1)?.startsWith('--')) throw badParameter('boundary');

  let body = '';
  for (const piece of pieces.slice(1, -1)) {
    const [head, request] = halves(piece);
    // The async wrapper turns a throw from `innerCall` into a rejection, so that one `catch`
    // serves both.
    const reply = await (async () => answer(innerCall(request)))().catch((error) => {
      if (error instanceof URIError) return badParameter('path').reply;
      return error instanceof Refusal ? error.reply : Promise.reject(error);
    });
    body += replyPart(headersOf(head.split(/\r?\n/))['content-id'], reply);
  }
  const headers = { 'content-type': `multipart/mixed; boundary=${BOUNDARY}`, 'cache-control': 'no-store' };
  return { status: 200, headers, body: `${body}--${BOUNDARY}--\r\n` };
}
