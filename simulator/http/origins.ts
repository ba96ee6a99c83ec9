import type { IncomingMessage } from 'node:http';

/** The names of this computer. No foreign site can have one, whatever address it gives to its own name. */
const THIS_COMPUTER = /^(([\w-]+\.)*localhost|127(\.\d{1,3}){3})$/;
/** What the Android emulator calls the computer that it runs on. */
const FROM_EMULATOR = '10.0.2.2';

const parse = (address: string) => (URL.canParse(address) ? new URL(address) : undefined);

/** Whether an address is the server's under any name of this computer. A page at another port is somebody else's. */
export function isSameServer(address: string, server: string): boolean {
  const [given, own] = [parse(address), new URL(server)];
  if (given?.protocol !== own.protocol || given.port !== own.port) return false;
  return given.hostname === own.hostname || THIS_COMPUTER.test(given.hostname);
}

/**
 * A foreign page gives itself away by its `Origin`, or by the `Host` when it has pointed its own name at this computer.
 * A phone sends no `Origin`.
 */
export function isForeign({ url, headers: { host = '', origin } }: IncomingMessage, server: string): boolean {
  const name = parse(`http://${host}`)?.hostname ?? '';
  if (!THIS_COMPUTER.test(name) && name !== FROM_EMULATOR) return true;
  // The map is public, and its page has no origin of its own.
  if (parse(`http://${host}${url}`)?.pathname.startsWith('/map/')) return false;
  return origin !== undefined && !isSameServer(origin, server);
}
