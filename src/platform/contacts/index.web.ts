import { readPhone } from '../simulatedPhone';
import { type GetContacts, type GetEmail, pickedText } from './types';

/** Only browsers on phones have it. */
interface ContactsManager {
  select(properties: ['email']): Promise<{ readonly email: readonly string[] }[]>;
}

const PICKER_STYLE = 'display:grid;gap:4px;min-width:240px;padding:12px;border:0;border-radius:16px';
const CHOICE_STYLE = 'padding:14px;border:0;border-radius:8px;background:none;font:16px system-ui;cursor:pointer';

/** Stands in for the phone's own picker, with the contacts of the simulator's phone. */
const pickSimulated = () =>
  new Promise<readonly string[] | undefined>((resolve) => {
    const picker = Object.assign(document.createElement('dialog'), { ariaLabel: 'Contacts', style: PICKER_STYLE });
    for (const { name, emails } of [...(readPhone('contacts') ?? []), { name: 'Cancel', emails: undefined }]) {
      const choice = Object.assign(document.createElement('button'), { textContent: name, style: CHOICE_STYLE });
      choice.addEventListener('click', () => {
        resolve(emails);
        picker.close();
      });
      picker.append(choice);
    }
    picker.addEventListener('close', () => {
      picker.remove();
      resolve(undefined);
    });
    document.body.append(picker);
    picker.showModal();
  });

export const getEmail: GetEmail = async () => {
  const { contacts } = navigator as { readonly contacts?: ContactsManager };
  return pickedText(contacts ? (await contacts.select(['email']))[0]?.email : await pickSimulated());
};

/** No browser lets a page read the address book, so it is that of the simulator's phone. */
export const getContacts: GetContacts = async () =>
  (readPhone('contacts') ?? []).map(({ name, emails }, index) => {
    const [givenName, ...rest] = name.split(' ');
    const emailAddresses = emails.map((email) => ({ email }));
    return { recordID: String(index), givenName, familyName: rest.join(' '), emailAddresses };
  });
