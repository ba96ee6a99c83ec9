import { createHash } from 'node:crypto';
import { statfs } from 'node:fs/promises';
import type { Edition } from '../editions';
import type { Person } from '../family';
import type { Library } from '../library/library';
import { HOME_NETWORK } from '../phones/record';

/** The ways to a box. The first two lead there from the home network only. */
export const ways = ['name', 'local', 'forwarded', 'relay'] as const;
export type Way = (typeof ways)[number];

export const memberships = ['APPROVED', 'PENDING_APPROVAL', 'DENIED'] as const;
export type Membership = (typeof memberships)[number];

export interface BoxParts {
  readonly world: { readonly url: string; readonly edition: Edition; readonly data: string };
  /** Which box of its world this is, counted from 1. */
  readonly number: number;
  /** None for a box that is still to be set up. */
  readonly owner?: Person;
  readonly content: Library;
  readonly name?: string;
  readonly model?: string;
  readonly firmware?: string;
}

const SHUT_DOWN_TIME = 10_000;

/** In dBm: the signal at level 0, and how much more it has at level 1. */
const FAINTEST = -93;
const SIGNAL_RANGE = 50;

/** What keeps a box from serving anything, as its refusal tells it. */
export interface Trouble {
  readonly key: 'migrating' | 'recovering';
  readonly stepProgress?: number;
}

/** Stands for the owner of a box that has none, so that no caller is taken for them. */
export const NOBODY: Person = { id: 'nobody', email: '' };

/** Without the characters that are easily taken for one another. */
const CODE_CHARACTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

const codeOf = (seed: string, length: number) =>
  [...createHash('sha256').update(seed).digest().subarray(0, length)]
    .map((byte) => CODE_CHARACTERS[byte % CODE_CHARACTERS.length])
    .join('');

/** Of a box that needs no update. */
export const API_VERSION = '2.14.0-1700';

export class Box {
  readonly id: string;
  model: string;
  readonly serialNumber: string;
  /** Printed on the box. */
  readonly securityCode: string;
  /** Told only to those who are near the box. */
  readonly localCode: string;
  owner = NOBODY;
  /** By the ids of their accounts, the owner included. */
  readonly members = new Map<string, Membership>();
  /** The ways on which the box can be reached while it has power. It names the others all the same. */
  readonly openWays = new Set<Way>(ways);
  name: string;
  firmware: string;
  apiVersion = API_VERSION;
  content: Library;
  /** It stands in the family's house, whatever its network. */
  isInHouse = true;
  /** It is on the home network. */
  isAtHome = true;
  /** It takes every call and answers none. */
  isSilent = false;
  isInvitationOnly = false;
  /** Its firmware has to be updated before it takes an owner. */
  isBlocked = false;
  diskMode: 'single' | 'span' | 'mirror';
  /** In bytes. What is not set is that of the disk that holds the simulator's data. */
  storage: { capacity?: number; used?: number } = {};
  hasWifi: boolean;
  /** The Wi-Fi that it is in, or was last in. */
  ssid: string = HOME_NETWORK.name;
  /** In MHz. */
  frequency = 5180;
  /** From 0 to 1. */
  signalLevel = 0.9;
  /** In milliseconds. */
  restartTime = 30_000;
  trouble?: Trouble;
  readonly #parts: BoxParts;
  #boot = { type: 'none', time: new Date().toISOString(), startedAt: 0 };
  #offAt = Number.POSITIVE_INFINITY;
  /** How often each address has changed. */
  readonly #moves: Record<Way, number> = { name: 0, local: 0, forwarded: 0, relay: 0 };

  constructor(parts: BoxParts) {
    const { key, productName, model } = parts.world.edition;
    this.id = `${key}-box-${String(parts.number).padStart(4, '0')}`;
    this.name = parts.name ?? (parts.number > 1 ? `${productName} ${parts.number}` : productName);
    this.model = parts.model ?? model;
    this.diskMode = this.model.startsWith('briskal') ? 'mirror' : 'single';
    this.hasWifi = this.model.startsWith('zeph');
    this.firmware = parts.firmware ?? '9.6.0-104';
    this.serialNumber = codeOf(`serial ${this.id}`, 12);
    this.securityCode = codeOf(`security ${this.id}`, 9);
    this.localCode = codeOf(`local ${this.id}`, 16);
    if (parts.owner) this.claim(parts.owner);
    this.content = parts.content;
    this.#parts = parts;
  }

  /** Also false once a shut-down is through. */
  get isPlugged(): boolean {
    return Date.now() < this.#offAt;
  }

  set isPlugged(isPlugged: boolean) {
    this.#offAt = isPlugged ? Number.POSITIVE_INFINITY : 0;
    this.#boot.type = 'none';
  }

  /** In the middle third of a restart nothing on the box is running. */
  get isBetweenBoots(): boolean {
    return this.#boot.type === 'reboot' && Math.floor(3 * this.#restartProgress()) === 1;
  }

  get isCloudConnected(): boolean {
    return this.isPlugged && this.openWays.has('relay');
  }

  /** False for a box that is new or has been erased. */
  get isOwned(): boolean {
    return this.members.size > 0;
  }

  claim(owner: Person): void {
    this.owner = owner;
    this.members.set(owner.id, 'APPROVED');
  }

  admits(userId: string): boolean {
    return this.members.get(userId) === 'APPROVED';
  }

  /** The last part of an address. The count of moves stands in front, so that no address begins with an older one. */
  doorOf(way: Way): string {
    return this.#moves[way] > 0 ? `${this.#moves[way]}-${way}` : way;
  }

  addressOf(way: Way): string {
    return `${this.#parts.world.url}/box/${this.id}/${this.doorOf(way)}`;
  }

  /** For a while the box says that it restarts, since the time that it was told. */
  reboot(time: string): void {
    this.#boot = { type: 'reboot', time, startedAt: Date.now() };
  }

  /** For a while the box says that it shuts down. Then only its plug brings it back. */
  shutDown(): void {
    this.#boot = { type: 'shutdown', time: new Date().toISOString(), startedAt: Date.now() };
    this.#offAt = Date.now() + SHUT_DOWN_TIME;
  }

  /** Gives a way another address; the old one leads nowhere. */
  move(way: Way): void {
    this.#moves[way]++;
  }

  get network() {
    return {
      internalDNSName: this.addressOf('name'),
      internalURL: this.addressOf('local'),
      portForwardURL: this.addressOf('forwarded'),
      proxyURL: this.addressOf('relay'),
      localIpAddress: '127.0.0.1',
      lastSSID: this.ssid,
    };
  }

  /** What the device registry knows of the box. */
  registryRecord(userId: string) {
    return {
      deviceId: this.id,
      ...this.#description(),
      attachedStatus: this.members.get(userId),
      ownerAccess: userId === this.owner.id,
      cloudConnected: this.isCloudConnected,
    };
  }

  /** What the box says of itself. */
  async ownRecord() {
    const { blocks, bfree, bsize } = await statfs(this.#parts.world.data);
    const { capacity = blocks * bsize, used = (blocks - bfree) * bsize } = this.storage;
    const { type, time } = this.#boot;
    return {
      id: this.id,
      ...this.#description(),
      boot: { type: type === 'reboot' && this.#restartProgress() >= 1 ? 'none' : type, time },
      disk: { mode: this.diskMode },
      features: { wifi: this.hasWifi },
      storage: { capacity, used: Math.min(used, capacity) },
    };
  }

  #restartProgress() {
    return (Date.now() - this.#boot.startedAt) / this.restartTime;
  }

  #description() {
    const { ssid, frequency, signalLevel } = this;
    const rssi = Math.round(FAINTEST + signalLevel * SIGNAL_RANGE);
    return {
      name: this.name,
      type: this.model,
      serialNumber: this.serialNumber,
      apiVersion: this.apiVersion,
      firmware: { wiri: this.firmware },
      network: this.network,
      wifi: { ssid, frequency, rssi, rssiAverage: rssi - 2, signalLevel },
    };
  }
}
