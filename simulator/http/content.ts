import { stat } from 'node:fs/promises';
import type { Call } from './call';
import type { Headers, Reply } from './reply';

export interface Content {
  /** The bytes themselves, or the file that holds them. */
  readonly source: Buffer | string;
  readonly type: string;
  /** Changes whenever the bytes do. */
  readonly tag: string;
  readonly headers?: Headers;
}

/** The first and last byte that a `Range` header asks for: undefined for all of them, null for none that exist. */
function askedRange(header: string | undefined, size: number) {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (first === undefined || last === undefined || first + last === '') return undefined;
  const start = first === '' ? Math.max(0, size - Number(last)) : Number(first);
  const end = first === '' || last === '' ? size - 1 : Math.min(Number(last), size - 1);
  return start <= end ? { start, end } : null;
}

/** Content as a browser wants it: not again when it has it, and in parts on request. */
export async function serve(call: Call, { source, type, tag, headers }: Content): Promise<Reply> {
  const etag = `"${tag}"`;
  const common = { 'cache-control': 'private, no-cache', 'accept-ranges': 'bytes', etag, ...headers };
  if (call.headers['if-none-match']?.includes(etag)) return { status: 304, headers: common, body: '' };

  const size = typeof source === 'string' ? (await stat(source)).size : source.length;
  const range = askedRange(call.headers.range, size);
  if (range === null) return { status: 416, headers: { ...common, 'content-range': `bytes */${size}` }, body: '' };

  const { start, end } = range ?? { start: 0, end: size - 1 };
  return {
    status: range ? 206 : 200,
    headers: { ...common, 'content-type': type, ...(range && { 'content-range': `bytes ${start}-${end}/${size}` }) },
    body: typeof source === 'string' ? { file: source, start, end } : source.subarray(start, end + 1),
  };
}
