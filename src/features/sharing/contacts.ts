// The phone's contacts, as lists of people show them.
import { getPersonName } from '@/i18n/currentLanguage';
import { getContacts } from '@/platform/contacts';
import type { PhoneContactRecord } from '@/store/state/content/people';

/** One entry for each address. `showEmail` is set where a contact has several. */
export const readContactEntries = async (): Promise<PhoneContactRecord[]> =>
  (await getContacts()).flatMap((contact) =>
    contact.emailAddresses.map(({ email }) => ({
      ...contact,
      email,
      showEmail: contact.emailAddresses.length > 1,
      userFullName: getPersonName(contact),
      picture: contact.thumbnailPath,
    })),
  );
