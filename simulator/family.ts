import { createHash } from 'node:crypto';

export interface Person {
  /** The id of the account. */
  readonly id: string;
  readonly email: string;
  /** Absent until a new account is given a name. */
  readonly firstName?: string;
  readonly lastName?: string;
}

export const nameOf = ({ firstName, lastName, email }: Pick<Person, 'firstName' | 'lastName' | 'email'>) =>
  [firstName, lastName].filter(Boolean).join(' ') || email;

/** An address always has the same account, so none has to be stored. An id names the service that vouches for it. */
function accountId(email: string) {
  const address = email.toLowerCase();
  const id = createHash('sha256').update(address).digest('hex').slice(0, 24);
  return address.endsWith('@google.example') ? `google-oauth2|${id}` : id;
}

const member = (firstName: string, lastName: string): Person => {
  const email = `${firstName}.${lastName}@example.com`.toLowerCase();
  return { id: accountId(email), email, firstName, lastName };
};

/** Owns the box and is offered on the sign-in page. */
export const owner = member('Mira', 'Lindholm');
export const partner = member('Jonas', 'Lindholm');

/** Has left the family, and one post behind. */
export const formerMember = member('Elsa', 'Sandberg');

/** Everyone who may use the box. */
export const family: readonly Person[] = [owner, partner];

/** These have an account once they sign in or the neighbours are added. The first waits to join the family's box. */
export const applicant = member('Elin', 'Lindholm');
export const neighbour = member('Oskar', 'Nyberg');
export const stranger = member('Vera', 'Holm');

const named = [...family, applicant, neighbour, stranger];

/** The person of an address: one who is named here, or someone whose account is new. */
export const personOf = (email: string): Person =>
  named.find((person) => person.email === email.toLowerCase()) ?? { id: accountId(email), email };

/** Is offered on the sign-up page: an account without a name and without a box. */
export const newcomer = personOf('new.member@example.com');
