import { nameOf, type Person } from '../family';
import type { Call } from '../http/call';
import type { Television } from '../television/television';
import type { Radio } from '../wifi/radio';
import {
  type CastCommand,
  type FromApp,
  HOME_NETWORK,
  NEW_PHONE,
  type PhoneRecord,
  type PhoneReports,
  type ToApp,
} from './record';

/** The cookie by which a browser is known again. */
export const PHONE_COOKIE = 'simulated-phone';

export const phoneIdOf = ({ headers }: Pick<Call, 'headers'>) =>
  new RegExp(`(?:^|; )${PHONE_COOKIE}=([\\w-]+)`).exec(headers.cookie ?? '')?.[1];

/** The phone that one browser stands for, in all of its tabs. */
export class Phone {
  /** Who was last signed in on it. */
  person?: Person;
  /** What its stand-ins were handed, the earliest first. */
  reports: { readonly kind: string; readonly what: unknown }[] = [];
  readonly #listeners = new Set<(message: ToApp) => void>();

  constructor(
    readonly id: string,
    public record: PhoneRecord,
    private readonly television?: Television,
    private readonly radio?: Radio,
  ) {}

  get isAtHome(): boolean {
    const { type, name } = this.record.network;
    return type === HOME_NETWORK.type && name === HOME_NETWORK.name;
  }

  get name(): string {
    return this.person ? `Phone of ${nameOf(this.person)}` : 'Phone of nobody yet';
  }

  get isOpen(): boolean {
    return this.#listeners.size > 0;
  }

  set(changes: Partial<PhoneRecord>): void {
    this.record = { ...this.record, ...changes };
    this.tell({ changes });
  }

  tell(message: ToApp): void {
    for (const listener of [...this.#listeners]) listener(message);
  }

  hear(message: FromApp): void {
    if ('changes' in message) this.set(message.changes);
    else if (message.kind === 'cast') this.television?.obey(this, message.what as CastCommand);
    else if (message.kind === 'radio') this.radio?.obey(this, message.what as PhoneReports['radio']);
    else this.reports.push(message);
  }

  /** Until the returned function is called. */
  listen(listener: (message: ToApp) => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }
}

export class Phones {
  readonly #byId = new Map<string, Phone>();
  /** What a phone is like when it is first seen. */
  #fresh = NEW_PHONE;

  constructor(
    private readonly television?: Television,
    private readonly radio?: Radio,
  ) {}

  get all(): readonly Phone[] {
    return [...this.#byId.values()];
  }

  /** The phone of an id, which is made if need be. */
  of(id: string): Phone {
    if (!this.#byId.has(id)) this.#byId.set(id, new Phone(id, this.#fresh, this.television, this.radio));
    return this.#byId.get(id) as Phone;
  }

  /** The phone that makes a call. A real phone, or a test, has no record here. */
  calling(call: Pick<Call, 'headers'>): Phone | undefined {
    return this.#byId.get(phoneIdOf(call) ?? '');
  }

  /** The record of one phone; or, without one, what all of them were last set to. */
  recordOf(phone?: Phone): PhoneRecord {
    return phone?.record ?? this.#fresh;
  }

  /** Changes one phone; or, without one, all of them and those yet to come. */
  set(changes: Partial<PhoneRecord>, phone?: Phone): void {
    if (!phone) this.#fresh = { ...this.#fresh, ...changes };
    for (const each of phone ? [phone] : this.all) each.set(changes);
  }

  /** Forgets the browsers that have gone, and makes the others new. */
  reset(): void {
    for (const phone of this.all) {
      phone.reports = [];
      if (!phone.isOpen) this.#byId.delete(phone.id);
    }
    this.set(NEW_PHONE);
  }
}
