import { statfs } from 'node:fs/promises';
import type { Edition } from '../editions';
import { owner } from '../family';
import type { Library } from '../library/library';
import type { Previews } from '../library/previews';

export interface BoxParts {
  readonly edition: Edition;
  readonly server: string;
  /** The disk with this folder is the disk of the box. */
  readonly data: string;
  readonly library: Library;
  readonly previews: Previews;
}

/** The relay reaches the box from everywhere, the other address only at home. */
export const boxPaths = { relay: '/box/relay', local: '/box/local' };

export class Box {
  isPlugged = true;
  library: Library;
  readonly id: string;
  readonly previews: Previews;
  readonly #parts: BoxParts;
  readonly #started = new Date();

  constructor(parts: BoxParts) {
    this.id = `${parts.edition.key}-box-0001`;
    this.library = parts.library;
    this.previews = parts.previews;
    this.#parts = parts;
  }

  /** What the device registry knows of the box. */
  registryRecord(userId: string) {
    return {
      deviceId: this.id,
      ...this.#description(),
      attachedStatus: 'APPROVED',
      ownerAccess: userId === owner.id,
      cloudConnected: this.isPlugged,
    };
  }

  /** What the box says of itself. */
  async ownRecord() {
    const { blocks, bfree, bsize } = await statfs(this.#parts.data);
    return {
      id: this.id,
      ...this.#description(),
      boot: { type: 'none', time: this.#started.toISOString() },
      storage: { capacity: blocks * bsize, used: (blocks - bfree) * bsize },
    };
  }

  #description() {
    const { edition, server } = this.#parts;
    return {
      name: edition.productName,
      type: edition.model,
      apiVersion: '2.14.0-1700',
      firmware: { wiri: '9.6.0-104' },
      network: {
        proxyURL: server + boxPaths.relay,
        internalURL: server + boxPaths.local,
        localIpAddress: '127.0.0.1',
      },
      wifi: { frequency: 5180, rssi: -48, signalLevel: 4 },
    };
  }
}
