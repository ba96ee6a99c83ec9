// What people are called, and how they are recognised and ordered: account users and the phone's contacts alike.
import { LASTNAME_FIRSTNAME_LANGUAGES } from '@/config/constants';
import type { UserRecord } from '../state/app/users';
import type { PhoneContactRecord } from '../state/content/people';

/** As much as is known of an account user or of a contact. */
export type Person = Partial<UserRecord> & Partial<PhoneContactRecord>;

const joined = (...parts: readonly (string | undefined)[]) => parts.filter(Boolean).join(' ');

export const getFullName = (user?: Person | null) =>
  joined(user?.user_metadata?.first_name, user?.user_metadata?.last_name);

export const getContactName = (contact?: Person | null) =>
  joined(contact?.givenName, contact?.middleName, contact?.familyName);

export const extendUserWithFullName = <User extends Person>(user: User) => ({
  ...user,
  userFullName: getFullName(user).trim(),
});

/** Some languages put the last name first. A name of more or fewer words than two stays as it is. */
export function inNameOrderOf(language: string, name: string): string {
  const [first, last, ...more] = name.split(' ');
  const isSwapped = last !== undefined && !more.length && LASTNAME_FIRSTNAME_LANGUAGES.includes(language);
  return isSwapped ? `${last} ${first}` : name;
}

/** Two records are of one person when they have the same id, or the same address in any case. */
export const matchesUser = (one?: Person | null) => (other?: Person | null) =>
  (!!one?.user_id && one.user_id === other?.user_id) ||
  (!!one?.email && one.email.toLowerCase() === other?.email?.toLowerCase());

export const extendWithIsDeviceUser = <User extends Person>(people: readonly User[], deviceUsers: readonly Person[]) =>
  people.map((person) => ({ ...person, isDeviceUser: deviceUsers.some(matchesUser(person)) }));

/** One collator for all: making one for each comparison is too slow for thousands of contacts. */
// biome-ignore lint/style/noRestrictedGlobals: the collator is one of the parts that every phone has
const collator = new Intl.Collator();

export const inLocaleOrder = (one = '', other = '') => collator.compare(one, other);

/** By name and then by address; those without a name come last. */
export const sortContacts = <Contact extends Person>(contacts: readonly Contact[]) =>
  [...contacts].sort(
    (one, other) =>
      Number(!one.userFullName) - Number(!other.userFullName) ||
      inLocaleOrder(one.userFullName, other.userFullName) ||
      inLocaleOrder(one.email, other.email),
  );
