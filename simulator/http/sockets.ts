import type { IncomingMessage, Server } from 'node:http';
import WebSocket from 'ws';
import { isForeign } from './origins';

/** Below this path lie the simulator's own sockets. Any other may be a bundler's. */
export const OWN_SOCKETS = '/simulator/';

/** Gives what is to be done with the socket that a request asks for, or nothing to refuse it. */
export type SocketTaker = (request: IncomingMessage) => ((socket: WebSocket) => void) | undefined;

/** Takes sockets by their paths. Gives what ends them all, without which the server would not close. */
export function takeSockets(
  server: Server,
  address: string,
  takers: Readonly<Record<string, SocketTaker>>,
  isOnlyTaker: boolean,
): () => void {
  const sockets = new WebSocket.Server({ noServer: true });
  server.on('upgrade', (request, line, head) => {
    const [path = ''] = (request.url ?? '').split('?');
    const isOwn = path.startsWith(OWN_SOCKETS);
    if (!isOwn && !isOnlyTaker) return;
    const take = isOwn && !isForeign(request, address) && takers[path]?.(request);
    if (!take) return line.destroy();

    sockets.handleUpgrade(request, line as never, head, (socket) => {
      socket.on('error', () => socket.terminate());
      take(socket);
    });
  });
  return () => {
    for (const socket of sockets.clients) socket.terminate();
  };
}
