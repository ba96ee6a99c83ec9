import { Contact, ContactField } from 'expo-contacts';
import { presentContactPickerAsync } from 'expo-contacts/legacy';
import { type GetContacts, type GetEmail, pickedText } from './types';

/** This picker gives what it shows. The newer one gives an id, and iOS may keep that contact from the app. */
export const getEmail: GetEmail = async () => {
  const contact = await presentContactPickerAsync();
  return pickedText(contact ? (contact.emails ?? []).map(({ email }) => email) : undefined);
};

export const getContacts: GetContacts = async () => {
  const { GIVEN_NAME, MIDDLE_NAME, FAMILY_NAME, EMAILS, THUMBNAIL } = ContactField;
  const contacts = await Contact.getAllDetails([GIVEN_NAME, MIDDLE_NAME, FAMILY_NAME, EMAILS, THUMBNAIL] as const);
  return contacts.map(({ id, givenName, middleName, familyName, emails, thumbnail }) => ({
    recordID: id,
    givenName: givenName ?? undefined,
    middleName: middleName ?? undefined,
    familyName: familyName ?? undefined,
    emailAddresses: (emails ?? []).flatMap(({ address }) => (address ? { email: address } : [])),
    thumbnailPath: thumbnail ?? undefined,
  }));
};
