// A WebSocket without a port, for an app that runs in the simulator's own process.
import type { Phone } from '../phones/phones';
import type { World } from '../world/world';
import { ACCESS_POINT_SOCKET, type AccessPoint, reachAccessPoint } from './accessPoint';

const [CONNECTING, OPEN, CLOSED] = [0, 1, 3];
/** An app that calls again at once would otherwise keep the clock from ever moving. */
const REFUSAL_TIME = 100;

/**
 * Makes a class bound to one world and phone, so that the app can construct it with a URL alone,
 * as it would a WebSocket.
 */
export const socketClassFor = (world: World, phone: Phone) =>
  class {
    readyState = CONNECTING;
    onopen?: (() => void) | null;
    onmessage?: ((event: { data: string }) => void) | null;
    onerror?: ((event: object) => void) | null;
    onclose?: ((event: { code: number; reason?: string }) => void) | null;
    #box?: ReturnType<AccessPoint['accept']>;

    constructor(url: string) {
      const accept = new URL(url).pathname === ACCESS_POINT_SOCKET && reachAccessPoint(world, phone);
      if (!accept) {
        // Waiting also gives the app time to set its handlers, which it can do only once the
        // constructor has returned.
        setTimeout(() => {
          this.onerror?.({});
          this.#end();
        }, REFUSAL_TIME);
        return;
      }
      this.#box = accept({
        // Replies come in a microtask, so `onmessage` does not run inside the app's own call to
        // `send`.
        send: (data) => queueMicrotask(() => this.onmessage?.({ data })),
        close: (...how) => queueMicrotask(() => this.#end(...how)),
      });
      queueMicrotask(() => {
        // The app may have closed the socket in the meantime, and a closed one must not open
        // again.
        if (this.readyState !== CONNECTING) return;
        this.readyState = OPEN;
        this.onopen?.();
      });
    }

    send(text: string) {
      if (this.readyState === OPEN) this.#box?.hear(text);
    }

    close() {
      this.#box?.part();
      this.#end();
    }

    #end(reason?: string, code = 1000) {
      // Both ends can close the socket, but `onclose` is called once.
      if (this.readyState === CLOSED) return;
      this.readyState = CLOSED;
      this.onclose?.({ code, reason });
    }
  };
