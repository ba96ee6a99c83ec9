import { randomUUID } from 'node:crypto';
import type { Routes } from '../http/routes';
import type { SocketTaker } from '../http/sockets';
import { ELSEWHERE_SCRIPT } from './elsewhere';
import { PHONE_COOKIE, type Phones, phoneIdOf } from './phones';

/** The script that opens the channel, and the socket behind it. */
export const CHANNEL_SCRIPT = '/simulator/phone.js';
export const CHANNEL_SOCKET = '/simulator/phone';

const YEAR = 365 * 24 * 3600;

/**
 * A `PhoneChannel` for the page. It is a socket, because a request that stays open would take one of the six
 * connections that all tabs of a browser share.
 */
const script = (id: string, record: unknown) => `{
  const listeners = [];
  const unsent = [];
  let socket;
  const flush = () => {
    while (socket.readyState === WebSocket.OPEN && unsent.length) socket.send(unsent.shift());
  };
  const connect = () => {
    socket = new WebSocket('ws://' + location.host + '${CHANNEL_SOCKET}?id=${id}');
    socket.onopen = flush;
    socket.onclose = () => setTimeout(connect, 2000);
    socket.onmessage = ({ data }) => {
      const message = JSON.parse(data);
      Object.assign(__PHONE__.record, message.changes);
      for (const listener of listeners) listener(message);
    };
  };
  globalThis.__PHONE__ = {
    address: location.origin,
    settingsPage: location.origin + '/simulator',
    record: ${JSON.stringify(record)},
    listen: (listener) => void listeners.push(listener),
    send(message) {
      unsent.push(JSON.stringify(message));
      flush();
    },
  };
  connect();
  ${ELSEWHERE_SCRIPT}
}`;

export const phoneRoutes = (phones: Phones): Routes => ({
  'GET /phone.js': (call) => {
    const { id, record } = phones.of(phoneIdOf(call) ?? randomUUID().slice(0, 8));
    const headers = {
      'content-type': 'text/javascript; charset=utf-8',
      'cache-control': 'no-store',
      'set-cookie': `${PHONE_COOKIE}=${id}; Path=/; Max-Age=${YEAR}; SameSite=Strict`,
    };
    return { status: 200, headers, body: script(id, record) };
  },
});

/** The socket of a page, which names its phone. */
export const channelTaker =
  (phones: Phones): SocketTaker =>
  ({ url = '' }) => {
    const id = new URLSearchParams(url.split('?')[1]).get('id');
    if (!id) return undefined;
    return (socket) => {
      const phone = phones.of(id);
      const send = (message: unknown) => socket.send(JSON.stringify(message));
      socket.on('close', phone.listen(send));
      socket.on('message', (text) => {
        try {
          phone.hear(JSON.parse(String(text)));
        } catch {
          socket.terminate();
        }
      });
      // The record may have changed since the page was given it.
      send({ changes: phone.record });
    };
  };
