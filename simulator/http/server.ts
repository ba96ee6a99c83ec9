import { createReadStream } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { pipeline } from 'node:stream/promises';
import { type Call, toCall } from './call';
import { isForeign } from './origins';
import { bytesOf, hangUp, json, Refusal, type Reply, silence } from './reply';
import type { Answer, Handler } from './routes';

const FOREIGN = json({ key: 'forbidden', message: 'The simulator answers its own pages and phones only' }, 403);

/** The page may be open under another name of this computer than the box and the cloud have. */
const openTo = (origin: string | undefined, reply: Reply): Reply => ({
  ...reply,
  headers: {
    ...reply.headers,
    vary: [reply.headers.vary, 'origin'].filter(Boolean).join(', '),
    ...(origin && {
      'access-control-allow-origin': origin,
      'access-control-expose-headers': 'location, etag, content-disposition, content-range',
    }),
  },
});

/** Only the simulator's own pages get this far, and they may send whatever headers a phone may. */
const preflight = ({ headers }: IncomingMessage): Reply => ({
  status: 204,
  headers: {
    'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
    'access-control-allow-headers': headers['access-control-request-headers'] ?? '',
    'access-control-max-age': '600',
  },
  body: '',
});

async function answer(handler: Handler, request: IncomingMessage): Promise<Answer> {
  if (request.method === 'OPTIONS') return preflight(request);
  try {
    const call: Call = toCall(request);
    return await handler(call.method === 'HEAD' ? { ...call, method: 'GET' } : call);
  } catch (error) {
    if (error instanceof Refusal) return error.reply;
    if (error instanceof URIError || (error as NodeJS.ErrnoException).code === 'ERR_INVALID_URL')
      return json({ key: 'badRequest', message: 'The address cannot be read' }, 400);
    console.error(error);
    return json({ key: 'internalError', message: 'The simulator failed; its output says why' }, 500);
  }
}

async function send(
  { status, headers, body, isCut }: Reply,
  response: ServerResponse,
  withBody: boolean,
): Promise<void> {
  if (typeof body === 'object' && 'open' in body) {
    if (isCut) return send({ status, headers, body: await bytesOf(body), isCut }, response, withBody);
    response.writeHead(status, headers);
    return withBody ? pipeline(body.open(), response) : void response.end();
  }
  const length =
    typeof body === 'object' && 'file' in body ? Math.max(0, body.end - body.start + 1) : Buffer.byteLength(body);
  response.writeHead(status, status === 304 ? headers : { ...headers, 'content-length': length });
  if (!withBody || length === 0) response.end();
  else if (isCut) response.write((await bytesOf(body)).subarray(0, length >> 1), () => response.destroy());
  else if (typeof body === 'object' && 'file' in body)
    await pipeline(createReadStream(body.file, { start: body.start, end: body.end }), response);
  else response.end(body);
}

/** Opens a port of this computer, to this computer only; `0` stands for any free one. */
export async function listen(port: number): Promise<{ readonly server: Server; readonly url: string }> {
  // A caller that reuses its connection would now and then meet the moment at which this side gives it up.
  const server = createServer({ keepAliveTimeout: 0 });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, '127.0.0.1', resolve);
  });
  return { server, url: `http://localhost:${(server.address() as AddressInfo).port}` };
}

export function answerWith(server: Server, url: string, handler: Handler): void {
  server.on('request', async (request, response) => {
    const reply = isForeign(request, url) ? FOREIGN : await answer(handler, request);
    if (reply === hangUp) return request.socket.destroy();
    if (reply === silence) return;
    const sent = reply === FOREIGN ? reply : openTo(request.headers.origin, reply);
    // A reader that goes away in the middle of a file is no fault of ours.
    await send(sent, response, request.method !== 'HEAD').catch(() => response.destroy());
  });
}

export async function close(server: Server): Promise<void> {
  const closed = new Promise((resolve) => server.close(resolve));
  server.closeAllConnections();
  await closed;
}
