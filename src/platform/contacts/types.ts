/** The message of the failure with which a pick ends when the person chooses nobody. */
export const CANCELLED = 'Cancelled';

/** Opens the phone's contacts, and gives the addresses of the chosen one with blanks between. Fails if there is none. */
export type GetEmail = () => Promise<string>;

interface PhoneContact {
  readonly recordID: string;
  readonly givenName?: string;
  readonly middleName?: string;
  readonly familyName?: string;
  readonly emailAddresses: readonly { readonly email: string }[];
  readonly thumbnailPath?: string;
}

/** The whole address book. The permission must have been given. */
export type GetContacts = () => Promise<readonly PhoneContact[]>;

/**
 * What a pick ends with, given the addresses of the chosen contact if one was chosen. Android joins the contacts of several
 * accounts to one, which then has the same address from each of them.
 */
export function pickedText(addresses: readonly (string | undefined)[] | undefined): string {
  if (!addresses) throw new Error(CANCELLED);
  const text = [...new Set(addresses.filter(Boolean))].join(' ');
  if (!text) throw new Error('The contact has no e-mail address');
  return text;
}
