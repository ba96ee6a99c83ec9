import { createReadStream } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { pipeline } from 'node:stream/promises';
import { type Call, toCall } from './call';
import { hangUp, json, Refusal, type Reply } from './reply';
import type { Answer, Handler } from './routes';

/** The app may be served from another address than the box and the cloud; a browser then asks before it calls. */
const OPEN_TO_ALL = {
  'access-control-allow-origin': '*',
  'access-control-expose-headers': 'location, etag',
};
const PREFLIGHT: Reply = {
  status: 204,
  headers: {
    'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
    'access-control-allow-headers':
      'authorization, accept, content-type, msgid, x-correlation-id, if-none-match, accept-language',
    'access-control-max-age': '600',
  },
  body: '',
};

async function answer(handler: Handler, request: IncomingMessage): Promise<Answer> {
  if (request.method === 'OPTIONS') return PREFLIGHT;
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

async function send({ status, headers, body }: Reply, response: ServerResponse, withBody: boolean): Promise<void> {
  const length =
    typeof body === 'object' && 'file' in body ? Math.max(0, body.end - body.start + 1) : Buffer.byteLength(body);
  const all = { ...headers, ...OPEN_TO_ALL };
  response.writeHead(status, status === 304 ? all : { ...all, 'content-length': length });
  if (!withBody || length === 0) response.end();
  else if (typeof body === 'object' && 'file' in body)
    await pipeline(createReadStream(body.file, { start: body.start, end: body.end }), response);
  else response.end(body);
}

/** Opens a port of this computer, to this computer only; `0` stands for any free one. */
export async function listen(port: number): Promise<{ readonly server: Server; readonly url: string }> {
  const server = createServer();
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, '127.0.0.1', resolve);
  });
  return { server, url: `http://localhost:${(server.address() as AddressInfo).port}` };
}

export function answerWith(server: Server, handler: Handler): void {
  server.on('request', async (request, response) => {
    const reply = await answer(handler, request);
    if (reply === hangUp) return request.socket.destroy();
    // A reader that goes away in the middle of a file is no fault of ours.
    await send(reply, response, request.method !== 'HEAD').catch(() => response.destroy());
  });
}

export async function close(server: Server): Promise<void> {
  const closed = new Promise((resolve) => server.close(resolve));
  server.closeAllConnections();
  await closed;
}
