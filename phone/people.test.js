/*
 * Checks how the app turns the answers of the phone's sensor, contact picker and address book into
 * its own results. The native modules are mocked, and each answer is queued for one call, so a
 * test has to queue it before it calls the app's function. Failures come back differently: a scan
 * resolves to a word, while getEmail rejects.
 */
import sensor from 'expo-local-authentication/build/ExpoLocalAuthentication';
import { Platform } from 'react-native';
import { biometrics } from '@/platform/biometrics';
import { getContacts, getEmail } from '@/platform/contacts';
import { permissions } from '@/platform/permissions';
import book from '../node_modules/expo-contacts/src/ExpoContactsNext';
import picker from '../node_modules/expo-contacts/src/legacy/ExpoContacts';

const scan = () => biometrics.scan({ reason: 'Unlock', cancel: 'Use passcode' });

test('a sensor counts once it has been set up, and tells its kind', async () => {
  // Before anything is queued, the mocked sensor counts as not set up.
  expect([await biometrics.isAvailable(), await biometrics.getType()]).toEqual([false, 'Unsupported']);
  sensor.isEnrolledAsync.mockResolvedValueOnce(true);
  sensor.supportedAuthenticationTypesAsync.mockResolvedValueOnce([2]);
  expect([await biometrics.isAvailable(), await biometrics.getType()]).toEqual([true, 'FaceID']);
});

// A cancelled scan has no outcome of its own and becomes 'UNKNOWN', just as a sensor that throws
// does.
test.each([
  [{ success: true }, 'SUCCESS'],
  [{ success: false, error: 'user_cancel' }, 'UNKNOWN'],
  [{ success: false, error: 'lockout' }, 'LOCKED_OUT'],
  [{ success: false, error: 'authentication_failed' }, 'AUTHENTICATION_FAILED'],
])('a scan that ends with %j is %s, and asks for no code and no press besides', async (result, outcome) => {
  sensor.authenticateAsync.mockResolvedValueOnce(result);
  expect(await scan()).toBe(outcome);
  expect(sensor.authenticateAsync.mock.lastCall[0]).toMatchObject({
    promptMessage: 'Unlock',
    disableDeviceFallback: true,
    requireConfirmation: false,
  });
});

test('a sensor that throws opens nothing', async () => {
  sensor.authenticateAsync.mockRejectedValueOnce(new Error('No activity'));
  expect(await scan()).toBe('UNKNOWN');
});

test('a contact gives the addresses that the picker shows, once the phone allows it', async () => {
  // Queuing returns the mock itself, which is truthy, so getEmail() runs next and its promise is
  // the result.
  const pick = (contact) => picker.presentContactPickerAsync.mockResolvedValueOnce(contact) && getEmail();
  const having = (...emails) => ({ id: '7', name: 'Ada', emails: emails.map((email) => ({ email, label: 'work' })) });

  // The check comes first, since it has to see the state before anybody was asked.
  expect([await permissions.check('contacts'), await permissions.request('contacts')]).toEqual([
    'undetermined',
    'authorized',
  ]);
  // The repeated address appears once, the order stays, and a space joins them.
  expect(await pick(having('a@example.com', 'b@example.com', 'a@example.com'))).toBe('a@example.com b@example.com');
  // A contact without addresses fails with another message than a picker that was closed, which
  // gives null or undefined.
  await expect(pick({ id: '7', name: 'Ada' })).rejects.toThrow('no e-mail address');
  await expect(pick(null)).rejects.toThrow('Cancelled');
  await expect(pick(undefined)).rejects.toThrow('Cancelled');
});

test('an iPhone tells the contact once its picker has gone, beneath which no sheet opens', async () => {
  const emails = [{ email: 'a@example.com' }, { email: 'b@example.com' }];
  picker.presentContactPickerAsync.mockResolvedValueOnce({ id: '7', name: 'Ada', emails });
  const told = jest.fn();
  const picked = getEmail().then(told);
  // Waits in real time: after 400 ms Android has told the contact already, while iOS still holds
  // it back.
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(told).toHaveBeenCalledTimes(Platform.OS === 'ios' ? 0 : 1);
  await picked;
  expect(told).toHaveBeenCalledWith('a@example.com b@example.com');
});

test('the address book is read at once, with the addresses that are filled in', async () => {
  // Of three entries one remains: the one without an address is dropped, and the repeated one is
  // merged.
  const emails = [{ address: 'ada@example.com' }, { label: 'work' }, { address: 'ada@example.com' }];
  book.Contact.getAllDetails.mockResolvedValueOnce([{ id: '7', givenName: 'Ada', familyName: null, emails }]);
  expect(await getContacts()).toEqual([
    { recordID: '7', givenName: 'Ada', emailAddresses: [{ email: 'ada@example.com' }] },
  ]);
});
