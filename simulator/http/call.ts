import type { IncomingHttpHeaders, IncomingMessage } from 'node:http';

const LONGEST_TEXT = 1024 * 1024;
const LONGEST_FILE = 256 * 1024 * 1024;

/** A request as the parts of the simulator see it. */
export interface Call {
  readonly method: string;
  /** As it was sent, with everything still encoded. */
  readonly path: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  /** The parts of the path that its route names, decoded. */
  readonly params: Readonly<Record<string, string>>;
  /** The body, which can be read once: as a text, as it came, or piece by piece. */
  readonly text: () => Promise<string>;
  readonly bytes: () => Promise<Buffer>;
  readonly chunks: () => AsyncIterable<Buffer> | Iterable<Buffer>;
}

async function readBody(request: IncomingMessage, longest: number): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let length = 0;
  for await (const chunk of request as AsyncIterable<Buffer>) {
    length += chunk.length;
    if (length > longest) throw new Error('The body of the request is too long');
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

export function toCall(request: IncomingMessage): Call {
  const url = new URL(`http://localhost${request.url}`);
  return {
    method: request.method ?? 'GET',
    path: url.pathname,
    query: url.searchParams,
    headers: request.headers,
    params: {},
    text: async () => (await readBody(request, LONGEST_TEXT)).toString('utf8'),
    bytes: () => readBody(request, LONGEST_FILE),
    chunks: () => request,
  };
}

/** The fields of a body, sent as JSON or as a form; anything else has none. */
export async function readFields(call: Call): Promise<Readonly<Record<string, unknown>>> {
  const text = await call.text();
  if (call.headers['content-type']?.startsWith('application/x-www-form-urlencoded'))
    return Object.fromEntries(new URLSearchParams(text));
  try {
    const value: unknown = JSON.parse(text || '{}');
    return value !== null && typeof value === 'object' ? (value as Record<string, unknown>) : {};
  } catch {
    return {};
  }
}
