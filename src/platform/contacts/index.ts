import { Contact } from 'expo-contacts';
import { type GetEmail, pickedText } from './types';

export const getEmail: GetEmail = async () => {
  const contact = await Contact.presentPicker();
  const emails = await contact?.getEmails();
  return pickedText(emails?.map(({ address }) => address));
};
