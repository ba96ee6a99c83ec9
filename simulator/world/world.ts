import { Box, type BoxParts, NOBODY } from '../box/box';
import { registerContent } from '../cloud/shares';
import type { Edition } from '../editions';
import { owner, type Person, partner } from '../family';
import type { Faults } from '../http/faults';
import type { Tokens } from '../identity/tokens';
import type { Library } from '../library/library';
import type { Seed, Stock } from '../library/samples/stock';
import { Phones } from '../phones/phones';
import { Television } from '../television/television';
import { Radio } from '../wifi/radio';
import { People } from './people';

export interface WorldParts {
  /** Where the simulator answers. */
  readonly url: string;
  readonly edition: Edition;
  /** The folder in which the simulator keeps what it makes. */
  readonly data: string;
  readonly tokens: Tokens;
  readonly faults: Faults;
  readonly stock: Stock;
  /** What the family's box holds at the start. */
  readonly seed: Seed;
  /** Adds what else is there at the start. */
  readonly populate?: (world: World) => Promise<void>;
}

export type NewBox = Pick<BoxParts, 'owner'> & Partial<Pick<BoxParts, 'name' | 'model' | 'firmware'>> & Seed;

/** All that exists around the app: people, their boxes and their phones. It stands empty until its first `reset`. */
export class World {
  readonly url: string;
  readonly edition: Edition;
  readonly data: string;
  readonly tokens: Tokens;
  readonly faults: Faults;
  readonly boxes = new Map<string, Box>();
  readonly television = new Television();
  readonly radio = new Radio(this);
  readonly phones = new Phones(this.television, this.radio);
  people = new People();
  readonly #stock: Stock;
  readonly #seed: Seed;
  readonly #populate: WorldParts['populate'];
  readonly #states = new Map<() => unknown, unknown>();
  #boxesAdded = 0;

  constructor(parts: WorldParts) {
    this.url = parts.url;
    this.edition = parts.edition;
    this.data = parts.data;
    this.tokens = parts.tokens;
    this.faults = parts.faults;
    this.#stock = parts.stock;
    this.#seed = parts.seed;
    this.#populate = parts.populate;
  }

  /** The family's box, which is there from the start. */
  get box(): Box {
    return this.boxes.values().next().value as Box;
  }

  /** The boxes that a person is attached to, or waits for. */
  boxesOf({ id }: Person): Box[] {
    return [...this.boxes.values()].filter(({ members }) => members.has(id) && members.get(id) !== 'DENIED');
  }

  /** Whom an access token stands for; nobody when it is not to be trusted. */
  callerOf(token: string): Person | undefined {
    const claims = this.tokens.read('access', token);
    return claims && (this.people.find(claims.sub) ?? this.people.ofEmail(claims.email));
  }

  tokenFor({ id, email }: Person): string {
    return this.tokens.issue('access', { sub: id, email, aud: 'simulator' });
  }

  /** What a service remembers. `make` names it and gives its first value, at the start and after every reset. */
  state<State>(make: () => State): State {
    if (!this.#states.has(make)) this.#states.set(make, make());
    return this.#states.get(make) as State;
  }

  /** The content of a box of this edition for some people, the owner first. */
  fill(people: readonly string[], seed: Seed): Promise<Library> {
    return this.#stock({ ...seed, people: people as [string], hasShares: this.edition.key === 'pvo' });
  }

  async addBox({ photos, folder, ...given }: NewBox): Promise<Box> {
    const idPrefix = `b${++this.#boxesAdded}-`;
    const content = await this.fill([(given.owner ?? NOBODY).id], { photos, folder, idPrefix });
    return this.#place({ ...given, content });
  }

  /** Back to the start: the family, its box and no faults. Tokens that were expired or revoked stay so. */
  async reset(): Promise<void> {
    // Made first, so that no call finds a world without a box.
    const content = await this.fill([owner.id, partner.id], this.#seed);
    this.faults.clear();
    this.television.reset();
    this.radio.reset();
    this.phones.reset();
    this.people = new People();
    this.#states.clear();
    this.boxes.clear();
    this.#place({ owner, content }).members.set(partner.id, 'APPROVED');
    await this.#populate?.(this);
  }

  #place(parts: Omit<BoxParts, 'world' | 'number'>): Box {
    const box = new Box({ ...parts, world: this, number: this.boxes.size + 1 });
    this.boxes.set(box.id, box);
    registerContent(this, box);
    return box;
  }
}
