// What a ulo box offers over Bluetooth, byte for byte.
import type { Box } from '../box/box';
import type { World } from '../world/world';
import { type Station, stationOf } from './station';

const uuid = (part: string) => `0c97${part}-a555-11e7-abc4-cec278b6b50a`;

export const ONBOARDING_SERVICE = uuid('e182');

export const UUIDS = {
  time: uuid('f1f6'),
  connection: uuid('edd0'),
  networks: uuid('e52e'),
  reset: uuid('e32e'),
  key: uuid('e72c'),
  credentials: uuid('ec2c'),
  id: uuid('f0e6'),
};

export type CharacteristicName = keyof typeof UUIDS;
export const characteristicNames = Object.keys(UUIDS) as CharacteristicName[];

const END_OF_LIST = [8, 0];
const NOT_READY = '0001';

/** The id by which phones know a box over Bluetooth. */
export const radioIdOf = (boxId: string) => `radio-${boxId}`;

export class Peripheral {
  /** In dBm. */
  signal = -55;
  isAdvertising = true;
  isNameless = false;
  /** It parts fields with "&", and ends a value with nothing. */
  hasOldFirmware = false;
  /** Where it keeps its characteristics. It advertises the usual service all the same. */
  service = ONBOARDING_SERVICE;
  omitted?: CharacteristicName;
  /** It joins, or fails to, without a word. */
  isMute = false;
  /** What the next reads give in place of the truth, as lists of fields. */
  readonly scripts: Partial<Record<CharacteristicName, (readonly string[])[]>> = {};
  /** Every value that was written, the earliest first. */
  readonly received: { readonly characteristic: CharacteristicName; readonly bytes: readonly number[] }[] = [];
  /** Set while a phone has asked for notifications. */
  subscriber?: (value: readonly number[]) => void;
  #cursor = 0;

  constructor(
    readonly box: Box,
    readonly station: Station,
  ) {}

  get id(): string {
    return radioIdOf(this.box.id);
  }

  get advertisement() {
    return { id: this.id, name: this.isNameless ? '' : this.box.serialNumber.slice(-8), rssi: this.signal };
  }

  get characteristics() {
    const offered = characteristicNames.filter((name) => name !== this.omitted);
    return offered.map((name) => ({ name, service: this.service, characteristic: UUIDS[name] }));
  }

  read(name: CharacteristicName): readonly number[] {
    const scripted = this.scripts[name]?.shift();
    if (scripted) return this.#encode(scripted);
    const { box, station } = this;
    if (name === 'connection') return this.#encode(this.#connection());
    if (name === 'id') return this.#encode(station.isOnline ? [box.id, box.localCode] : [NOT_READY]);
    if (name === 'key')
      return [...Buffer.from(station.keys.publicKey.export({ type: 'spki', format: 'der' }).toString('base64'))];
    if (name !== 'networks') throw new Error('This characteristic cannot be read');
    const network = station.seen[this.#cursor++];
    return network ? this.#encode([network.name, network.capabilities, String(network.level)]) : END_OF_LIST;
  }

  /** Assumed: a write is answered before anything is notified, and the box stays connected after a refusal. */
  write(characteristic: CharacteristicName, bytes: readonly number[]): void {
    if (!['time', 'reset', 'credentials'].includes(characteristic)) throw new Error('This characteristic is read-only');
    this.received.push({ characteristic, bytes });
    const text = Buffer.from(bytes).toString();
    if (characteristic === 'reset' && text === 'reset') this.#cursor = 0;
    if (characteristic !== 'credentials') return;
    if (!this.hasOldFirmware && !text.endsWith('\0')) throw new Error('The value has no end');
    const [name = '', encrypted] = this.hasOldFirmware ? text.split('&') : text.slice(0, -1).split('\b');
    this.station.join(name, encrypted, () => this.isMute || this.notify());
  }

  notify(fields: readonly string[] = this.#connection()): void {
    this.subscriber?.(this.#encode(fields));
  }

  /** The phone has gone. */
  part(): void {
    this.subscriber = undefined;
    this.#cursor = 0;
  }

  #connection() {
    const { joined, attempt, isOnline, errorCode } = this.station;
    const [ip, signal] = joined ? [this.box.network.localIpAddress, '-48'] : ['0.0.0.0', '0'];
    return [ip, (joined ?? attempt)?.name ?? '', signal, isOnline ? '1' : '0', errorCode];
  }

  #encode(fields: readonly string[]) {
    return [...Buffer.from(this.hasOldFirmware ? fields.join('&') : `${fields.join('\b')}\0`)];
  }
}

const peripherals = () => new Map<Box, Peripheral>();

export function peripheralOf(world: World, box: Box): Peripheral {
  const all = world.state(peripherals);
  if (!all.has(box)) all.set(box, new Peripheral(box, stationOf(world, box)));
  return all.get(box) as Peripheral;
}
