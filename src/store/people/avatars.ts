import { AUTH0_AVATAR_URL } from '@/config/constants';
import type { Person } from './names';

const postfix = '.png';

/** The identity service has a picture for one or two plain letters, and this one for all other names. */
export const defaultImage = `${AUTH0_AVATAR_URL}default${postfix}`;

function makeUrlFromArgs(first: string, second = '') {
  const initials = second ? first.charAt(0) + second.charAt(0) : first.slice(0, 2);
  return /^[a-z]+$/i.test(initials) ? `${AUTH0_AVATAR_URL}${initials.toLowerCase()}${postfix}` : defaultImage;
}

/** A picture that the person has chosen, never one drawn from the initials. */
export const getNonGeneratedAvatar = ({ user_metadata, profile_image, picture }: Person): string | null =>
  user_metadata?.profile_picture || user_metadata?.profile_picture_data || profile_image || picture || null;

/** The address of a person's own picture, else of one with their initials; null when nothing is known of them. */
export function getAvatarSource(person?: Person | null): string | null {
  if (!person) return null;
  const { user_metadata, givenName, familyName, email } = person;
  const names = [[user_metadata?.first_name, user_metadata?.last_name], [givenName, familyName], [email]];
  const [first, second] = names.map((parts) => parts.filter(Boolean)).find((parts) => parts.length > 0) ?? [];
  return getNonGeneratedAvatar(person) ?? (first ? makeUrlFromArgs(first, second) : null);
}
