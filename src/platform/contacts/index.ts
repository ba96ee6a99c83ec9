import { Contact, ContactField } from 'expo-contacts';
import { type GetContacts, type GetEmail, pickedText } from './types';

export const getEmail: GetEmail = async () => {
  const contact = await Contact.presentPicker();
  const emails = await contact?.getEmails();
  return pickedText(emails?.map(({ address }) => address));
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
