import { family, formerMember, type Person, personOf } from '../family';

/** Everyone who has an account. An address that signs in for the first time gets one. */
export class People {
  readonly #byId = new Map<string, Person>([...family, formerMember].map((person) => [person.id, person]));

  get all(): readonly Person[] {
    return [...this.#byId.values()];
  }

  find(id: string): Person | undefined {
    return this.#byId.get(id);
  }

  /** The person of an address, whose account is made if need be. */
  ofEmail(email: string): Person {
    const fresh = personOf(email);
    if (!this.#byId.has(fresh.id)) this.#byId.set(fresh.id, fresh);
    return this.#byId.get(fresh.id) as Person;
  }

  update(id: string, changes: Partial<Omit<Person, 'id'>>): Person {
    const known = this.#byId.get(id);
    if (!known) throw new Error(`Nobody has the id ${id}`);
    const person = { ...known, ...changes };
    this.#byId.set(id, person);
    return person;
  }
}
