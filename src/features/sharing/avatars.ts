import { AUTH0_AVATAR_URL } from '@/config/constants';
import { getNonGeneratedAvatar } from '@/store/selectors';
import type { UserRecord } from '@/store/state/app/users';

/** The identity service has a picture for one or two plain letters, and this one for all other names. */
const NO_INITIALS = 'default';

function makeUrlFromArgs(first: string, second = '') {
  const initials = second ? first.charAt(0) + second.charAt(0) : first.slice(0, 2);
  return `${AUTH0_AVATAR_URL}${/^[a-z]+$/i.test(initials) ? initials.toLowerCase() : NO_INITIALS}.png`;
}

/** The address of a person's own picture, else of one with their initials; null when nothing is known of them. */
export function getAvatarSource(person: Partial<UserRecord>) {
  const { first_name, last_name } = person.user_metadata ?? {};
  const [first = person.email, second] = [first_name, last_name].filter(Boolean);
  return getNonGeneratedAvatar(person) ?? (first ? makeUrlFromArgs(first, second) : null);
}
