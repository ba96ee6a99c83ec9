import { LASTNAME_FIRSTNAME_LANGUAGES } from '@/config/constants';
import type { UserRecord } from '../../state/app/users';

/** A picture that the person has chosen, never one drawn from the initials. */
export const getNonGeneratedAvatar = ({ user_metadata, profile_image, picture }: Partial<UserRecord>): string | null =>
  user_metadata?.profile_picture || user_metadata?.profile_picture_data || profile_image || picture || null;

/** The first and the last name, the first name alone, or else the nickname. */
export function getNameOrNickname({ user_metadata, nickname }: Partial<UserRecord>): string | undefined {
  const { first_name, last_name } = user_metadata ?? {};
  if (!first_name) return nickname;
  return last_name ? `${first_name} ${last_name}` : first_name;
}

/** Some languages put the last name first. A name of more or fewer words than two stays as it is. */
export function inNameOrderOf(language: string, name: string): string {
  const [first, last, ...more] = name.split(' ');
  const isSwapped = last !== undefined && !more.length && LASTNAME_FIRSTNAME_LANGUAGES.includes(language);
  return isSwapped ? `${last} ${first}` : name;
}
