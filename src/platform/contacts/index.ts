import { Contact, ContactField } from 'expo-contacts';
import { presentContactPickerAsync } from 'expo-contacts/legacy';
import { Platform } from 'react-native';
import { wait } from '../clock';
import { type GetContacts, type GetEmail, pickedText } from './types';

/** In ms. An iPhone answers as its picker begins to slide away, and opens no sheet until that has gone. */
const SLIDES_AWAY = 700;

/** This picker gives what it shows. The newer one gives an id, and iOS may keep that contact from the app. */
export const getEmail: GetEmail = async () => {
  const contact = await presentContactPickerAsync();
  if (contact && Platform.OS === 'ios') await wait(SLIDES_AWAY);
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
    emailAddresses: [...new Set((emails ?? []).flatMap(({ address }) => address || []))].map((email) => ({ email })),
    thumbnailPath: thumbnail ?? undefined,
  }));
};
