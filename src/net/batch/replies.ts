// Reads the box's answer to a batch. The work is done on bytes, one to a character, because chunks are measured in them.

export interface BatchResponseItem<Content = unknown> {
  /** The id or the index that the part of the request carried. */
  readonly itemID?: string;
  readonly _status: number;
  /** Where what a 201 created is found. */
  readonly createdUrl?: string;
  /** The body's JSON, or its text when it is none. */
  readonly content?: Content;
}

export interface BatchResults<Content = unknown> {
  readonly success: true;
  readonly results: readonly BatchResponseItem<Content>[];
}

type Reply = string | Uint8Array;

/** A function takes only so many arguments. */
const AT_ONCE = 8192;

function toByteText(reply: Reply): string {
  const bytes = typeof reply === 'string' ? new TextEncoder().encode(reply) : reply;
  let text = '';
  for (let at = 0; at < bytes.length; at += AT_ONCE) {
    text += Reflect.apply(String.fromCharCode, null, bytes.subarray(at, at + AT_ONCE));
  }
  return text;
}

const utf8 = new TextDecoder();

function fromByteText(text: string): string {
  if (!/[\x80-\xff]/.test(text)) return text;
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at);
  return utf8.decode(bytes);
}

function joinChunks(body: string): string {
  const sizeLine = /(?:^|\r?\n)([0-9a-f]+)(?:;.*)?(?:\r?\n|\r?$)/iy;
  let joined = '';
  for (let line = sizeLine.exec(body); line; line = sizeLine.exec(body)) {
    const size = Number.parseInt(line[1] ?? '', 16);
    if (size === 0) return joined;
    joined += body.slice(sizeLine.lastIndex, sizeLine.lastIndex + size);
    sizeLine.lastIndex += size;
  }
  // Not every size is that of its chunk: a box may count letters. Then the last chunk tells that the body is whole, unless
  // that is a line of JSON that is cut.
  const whole = /^[^\n]*\n(.*?)[\r\n]+0[\r\n]*$/s.exec(body)?.[1];
  if (whole === undefined) throw new Error('A part of the batch reply is cut');
  if (/^[[{]/.test(whole)) JSON.parse(whole);
  return whole;
}

function contentOf(body: string): unknown {
  const text = fromByteText(/^[0-9a-f]+(;.*)?\r?\n/i.test(body) ? joinChunks(body) : body.trim());
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

const CONTENT_ID = /^Content-Id: *(.*)/m;
const LOCATION = /^Location: *(.*)/im;
/** The status line with the headers below it, and the empty line that ends them. */
const HEAD = /^HTTP\S* (\d+).*((?:\r?\n.+)*)(?:\r?\n){0,2}/m;

function parsePart(part: string): BatchResponseItem {
  const head = HEAD.exec(part);
  if (!head) throw new Error('A part of the batch reply has no status');
  const _status = Number(head[1]);
  const id = CONTENT_ID.exec(part.slice(0, head.index))?.[1];
  const createdUrl = _status === 201 ? LOCATION.exec(head[2] ?? '')?.[1] : undefined;
  const content = contentOf(part.slice(head.index + head[0].length));
  return {
    ...(id !== undefined && { itemID: fromByteText(id) }),
    _status,
    ...(createdUrl && { createdUrl }),
    ...(content !== undefined && { content }),
  };
}

/** Every part with its status. It fails on a reply that is cut. */
export function parseShareBatchResponse(reply: Reply): BatchResults | { readonly success: false } {
  const text = toByteText(reply);
  const delimiter = /^--[a-z0-9-]+/i.exec(text)?.[0];
  if (!delimiter) return { success: false };
  // A delimiter counts only at the start of a line, since a file's name may hold the same text.
  const parts = text.slice(delimiter.length).split(`\n${delimiter}`);
  if (!parts.pop()?.startsWith('--')) throw new Error('The batch reply is cut');
  return { success: true, results: parts.map(parsePart) };
}

export const contentsOf = <Content>({ results }: BatchResults<Content>) =>
  results.map(({ content }) => content ?? null);

/** The bodies alone; null for a part without one. */
export function parseBatchResponse(reply: Reply): unknown[] {
  const parsed = parseShareBatchResponse(reply);
  return parsed.success ? contentsOf(parsed) : [];
}
