// The Wi-Fi side of a ulo box: the networks that it sees, its key, and its attempts to join one.
import { constants, generateKeyPairSync, type KeyPairKeyObjectResult, privateDecrypt } from 'node:crypto';
import { type Box, ways } from '../box/box';
import { HOME_NETWORK } from '../phones/record';
import type { World } from '../world/world';

export interface WifiNetwork {
  readonly name: string;
  readonly capabilities: string;
  /** From 0 to 4. */
  readonly level: number;
  /** In MHz. */
  readonly frequency?: number;
  /** None for an open network. */
  readonly password?: string;
  readonly hasNoInternet?: boolean;
  /** It is listed without its name, by which it can be joined. */
  readonly isHidden?: boolean;
}

export const HOME_PASSWORD = 'cinnamon-buns';

const WPA2 = '[WPA2-PSK-CCMP][ESS]';

const NEIGHBOURHOOD: readonly WifiNetwork[] = [
  { name: 'Bergström 5G', capabilities: WPA2, level: 3, frequency: 5500, password: 'not-for-you' },
  { name: HOME_NETWORK.name, capabilities: WPA2, level: 4, frequency: 5180, password: HOME_PASSWORD },
  { name: 'Garden shed', capabilities: WPA2, level: 3, password: HOME_PASSWORD, hasNoInternet: true },
  { name: 'Café Solsidan', capabilities: '[ESS]', level: 1 },
  { name: 'Old printer', capabilities: '[WEP][ESS]', level: 2, password: '12345' },
  { name: 'Attic', capabilities: WPA2, level: 3, password: HOME_PASSWORD, isHidden: true },
];

const LOWER_BAND = 2437;
const JOINING_TIME = 1000;
const WRONG_PASSWORD = '-1001';
const NO_SUCH_NETWORK = '-1002';

export class Station {
  networks = NEIGHBOURHOOD;
  /** The network that it is in. */
  joined?: WifiNetwork = NEIGHBOURHOOD.find(({ name }) => name === HOME_NETWORK.name);
  /** What it was last told to join, with the password as it has decrypted it. */
  attempt?: { readonly name: string; readonly password?: string };
  errorCode = '';
  #keys?: KeyPairKeyObjectResult;
  #joining?: NodeJS.Timeout;

  constructor(readonly box: Box) {}

  get keys(): KeyPairKeyObjectResult {
    this.#keys ??= generateKeyPairSync('rsa', { modulusLength: 1024 });
    return this.#keys;
  }

  /** The networks as the box lists them. */
  get seen(): readonly WifiNetwork[] {
    return this.networks.map((network) => (network.isHidden ? { ...network, name: '' } : network));
  }

  get isOnline(): boolean {
    return !!this.joined && !this.joined.hasNoInternet;
  }

  /** Without the Internet nobody finds or reaches the box. */
  enter(network?: WifiNetwork): void {
    this.joined = network;
    if (network && network.name !== this.box.ssid) this.#moveInto(network);
    this.box.isAtHome = network?.name === HOME_NETWORK.name;
    for (const way of ways) this.box.openWays[this.isOnline ? 'add' : 'delete'](way);
  }

  /** Assumed: after a refusal it is in no network. The password comes as Base64 of its ciphertext. */
  join(name: string, encrypted: string | undefined, onDone: () => void): void {
    const password = encrypted && this.#decrypt(encrypted);
    this.attempt = { name, password };
    this.errorCode = '';
    this.enter(undefined);
    clearTimeout(this.#joining);
    this.#joining = setTimeout(() => {
      if (!this.box.isPlugged) return;
      const network = this.networks.find((seen) => seen.name === name);
      if (!network) this.errorCode = NO_SUCH_NETWORK;
      else if (network.password && network.password !== password) this.errorCode = WRONG_PASSWORD;
      else this.enter(network);
      onDone();
    }, JOINING_TIME);
  }

  /** Another router gives the box another local address. */
  #moveInto({ name, level, frequency = LOWER_BAND }: WifiNetwork) {
    Object.assign(this.box, { ssid: name, frequency, signalLevel: (2 * level + 1) / 10 });
    this.box.move('name');
    this.box.move('local');
  }

  /** Assumed: PKCS#1 v1.5 over UTF-8. Node.js no longer takes that padding off by itself. */
  #decrypt(encrypted: string) {
    try {
      const key = { key: this.keys.privateKey, padding: constants.RSA_NO_PADDING };
      const block = privateDecrypt(key, Buffer.from(encrypted, 'base64'));
      const end = block.indexOf(0, 2);
      return block.readUInt16BE() === 2 && end >= 10 ? block.subarray(end + 1).toString() : undefined;
    } catch {
      return undefined;
    }
  }
}

const stations = () => new Map<Box, Station>();

export function stationOf(world: World, box: Box): Station {
  const all = world.state(stations);
  if (!all.has(box)) all.set(box, new Station(box));
  return all.get(box) as Station;
}
