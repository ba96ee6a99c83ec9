// The archive of a box's logs, and the object storage that takes it for support.
import { randomBytes } from 'node:crypto';
import { Readable } from 'node:stream';
import { gzipSync } from 'node:zlib';
import type { Box } from '../box/box';
import type { Call } from '../http/call';
import { hangUp, json, page } from '../http/reply';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { boxAround } from './accessPoint';

const BLOCK = 512;
const PIECE = 64 * 1024;
const USUAL_SIZE = 300_000;
/** The build record names it among the storage's fields. */
const POLICY = 'box-logs';

export const logArchives = () => ({ ofBoxes: new Map<Box, Buffer>(), stored: new Map<string, Buffer>() });

/** A tar.gz with one file of noise, so that it is about as large as it was asked to be and like no other. */
export function packLogs(size: number): Buffer {
  const header = Buffer.alloc(BLOCK);
  const octal = (value: number, digits: number) => value.toString(8).padStart(digits, '0');
  header.write('journal.bin');
  header.write(`0000644\0${octal(0, 7)}\0${octal(0, 7)}\0${octal(size, 11)}\0${octal(0, 11)}\0        0`, 100);
  const sum = header.reduce((all, byte) => all + byte, 0);
  header.write(`${octal(sum, 6)}\0`, 148);
  const end = Buffer.alloc(((BLOCK - (size % BLOCK)) % BLOCK) + 2 * BLOCK);
  return gzipSync(Buffer.concat([header, randomBytes(size), end]), { level: 0 });
}

export function logsOf(world: World, box: Box): Buffer {
  const { ofBoxes } = world.state(logArchives);
  if (!ofBoxes.has(box)) ofBoxes.set(box, packLogs(USUAL_SIZE));
  return ofBoxes.get(box) as Buffer;
}

function* piecesOf(bytes: Buffer) {
  for (let at = 0; at < bytes.length; at += PIECE) yield bytes.subarray(at, at + PIECE);
}

/** At home all simulated boxes have one address, so the newest answers there. */
function boxAsked(world: World, call: Call) {
  const phone = world.phones.calling(call);
  if (phone?.isAtHome === false) return boxAround(world, phone);
  return [...world.boxes.values()].findLast(({ isAtHome, isPlugged }) => isAtHome && isPlugged);
}

export const boxLogsRoutes = (world: World): Routes => ({
  'GET /logs.sh': (call) => {
    const box = boxAsked(world, call);
    if (!box) return hangUp;
    const headers = { 'content-type': 'application/gzip', 'cache-control': 'no-store' };
    return { status: 200, headers, body: { open: () => Readable.from(piecesOf(logsOf(world, box))) } };
  },
});

/** Assumed: one multipart POST with the build's fields, `key` and `file`, which is answered with 201. */
export const storageRoutes = (world: World): Routes => ({
  'POST /logs': async (call) => {
    const headers = { 'content-type': call.headers['content-type'] ?? '' };
    const form = await new Response((await call.bytes()) as BodyInit, { headers }).formData().catch(() => undefined);
    const { key, file, policy } = Object.fromEntries((form ?? []) as Iterable<[string, string | Blob]>);
    if (typeof key !== 'string' || !file || typeof file === 'string') return page('A key and a file are needed', 400);
    if (policy !== POLICY) return page('Access denied', 403);
    world.state(logArchives).stored.set(key, Buffer.from(await file.arrayBuffer()));
    return json({ postResponse: { key } }, 201);
  },
});
