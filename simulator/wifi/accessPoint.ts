// The Wi-Fi that a ulo box opens itself, and the socket on which it takes five commands there.
import type { Box } from '../box/box';
import type { SocketTaker } from '../http/sockets';
import type { Phone } from '../phones/phones';
import { HOME_NETWORK } from '../phones/record';
import type { World } from '../world/world';
import { UUIDS } from './peripheral';
import { type Station, stationOf } from './station';

export const ACCESS_POINT_SOCKET = '/simulator/access-point';

const NAME_START = 'ulo™-';
const HELLO = '0c97f1e6-a555-11e7-abc4-cec278b6b50a';
const ID_LENGTH = 36;

/** The box's end of one socket. */
export interface Line {
  send(text: string): void;
  close(reason?: string, code?: number): void;
}

export class AccessPoint {
  /** It takes no new socket. */
  isRefusing = false;
  /** It answers no frame. */
  isSilent = false;
  /** Every frame so far, the earliest first. */
  readonly frames: string[] = [];
  /** The open sockets, each with what ends the watch on its phone. */
  readonly lines = new Map<Line, () => void>();

  constructor(readonly station: Station) {}

  get name(): string {
    return NAME_START + this.station.box.serialNumber.slice(-8);
  }

  /** Gives what the socket's events are told to. The socket ends when its phone leaves the network. */
  accept(phone: Phone, line: Line) {
    const followPhone = () => phone.record.network.name !== this.name && this.#end(line);
    this.lines.set(line, phone.listen(followPhone));
    return { hear: (frame: string) => this.#hear(phone, line, frame), part: () => this.#forget(line) };
  }

  drop(...how: Parameters<Line['close']>): void {
    for (const line of [...this.lines.keys()]) this.#end(line, ...how);
  }

  #forget(line: Line) {
    this.lines.get(line)?.();
    this.lines.delete(line);
  }

  #end(line: Line, ...how: Parameters<Line['close']>) {
    this.#forget(line);
    line.close(...how);
  }

  /** Assumed: the form of the key, and that neither the time nor the credentials get a reply. */
  #hear(phone: Phone, line: Line, frame: string) {
    this.frames.push(frame);
    if (this.isSilent) return;
    const { station } = this;
    const reply = (type: string, payload: unknown) => line.send(JSON.stringify({ type, payload }));

    if (frame === HELLO) reply('serialNumber', station.box.serialNumber);
    if (frame === UUIDS.key) {
      const { n = '' } = station.keys.publicKey.export({ format: 'jwk' });
      const modulus = Buffer.from(n, 'base64url').toString('hex');
      reply('connectionKey', `RSAPublicKey{modulus=${modulus},publicExponent=10001}`);
    }
    if (frame === UUIDS.networks) {
      const entries = station.seen.map(({ name, level, capabilities }) => ({ name, level, capabilities }));
      reply('apList', entries);
    }
    if (frame.startsWith(`${UUIDS.credentials}&`)) {
      const [name = '', encrypted] = frame.slice(ID_LENGTH + 1).split('\b');
      station.join(name, encrypted, () => {});
      // The access point is gone, and the phone falls back on the network that it knows.
      phone.set({ network: HOME_NETWORK });
    }
  }
}

const accessPoints = () => new Map<Box, AccessPoint>();

export function accessPointOf(world: World, box: Box): AccessPoint {
  const all = world.state(accessPoints);
  if (!all.has(box)) all.set(box, new AccessPoint(stationOf(world, box)));
  return all.get(box) as AccessPoint;
}

/** Such a network leads to no cloud. */
export const isOnAccessPoint = (phone?: Phone) => !!phone?.record.network.name?.startsWith(NAME_START);

/** The box on whose own network a phone is. */
export const boxAround = (world: World, phone?: Phone) =>
  [...world.boxes.values()].find(
    (box) => box.isPlugged && accessPointOf(world, box).name === phone?.record.network.name,
  );

/** Nothing where a phone's socket is refused. */
export function reachAccessPoint(world: World, phone?: Phone) {
  const box = boxAround(world, phone);
  const accessPoint = box && accessPointOf(world, box);
  return phone && accessPoint && !accessPoint.isRefusing ? (line: Line) => accessPoint.accept(phone, line) : undefined;
}

export const accessPointTaker =
  (world: World): SocketTaker =>
  (request) => {
    const accept = reachAccessPoint(world, world.phones.calling(request));
    if (!accept) return undefined;
    return (socket) => {
      const { hear, part } = accept({ send: (text) => socket.send(text), close: (why) => socket.close(1000, why) });
      socket.on('message', (text) => hear(String(text)));
      socket.on('close', part);
    };
  };
