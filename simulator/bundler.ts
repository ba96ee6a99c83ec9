import type { Server } from 'node:http';
import { connect } from 'node:net';
import { pipeline } from 'node:stream';
import { isForeign } from './http/origins';
import { page } from './http/reply';
import type { Routes } from './http/routes';
import { OWN_SOCKETS } from './http/sockets';
import { inject } from './webApp';

export const isBundler = (web: string) => web.startsWith('http://');

/** The app from a running bundler, but at the simulator's address: a sign-in comes back to no other. */
export const bundlerRoutes = (bundler: string, build: unknown): Routes => ({
  'GET /': async () => page(inject(await (await fetch(bundler)).text(), build)),
  'GET /*': async ({ path, query }) => {
    const reply = await fetch(`${bundler}${path}?${query}`);
    const headers = { 'content-type': reply.headers.get('content-type') ?? '', 'cache-control': 'no-store' };
    return { status: reply.status, headers, body: Buffer.from(await reply.arrayBuffer()) };
  },
});

/** The sockets by which the bundler sends changes to the page. */
export function passSockets(server: Server, address: string, bundler: string): void {
  const { hostname, port } = new URL(bundler);
  server.on('upgrade', (request, socket) => {
    if (request.url?.startsWith(OWN_SOCKETS)) return;
    if (isForeign(request, address)) return socket.destroy();
    const { url, headers } = request;
    const onward = connect(Number(port), hostname);
    const lines = Object.entries(headers).map(([name, value]) => `${name}: ${value}\r\n`);
    onward.write(`GET ${url} HTTP/1.1\r\n${lines.join('')}\r\n`);
    pipeline(socket, onward, socket, () => {});
  });
}
