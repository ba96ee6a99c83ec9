import { NativeModules } from 'react-native';

jest.mock('expo-mail-composer/build/ExpoMailComposer', () => ({
  isAvailableAsync: jest.fn(async () => true),
  composeAsync: jest.fn(),
}));

describe('the mail composer', () => {
  const native = require('expo-mail-composer/build/ExpoMailComposer');
  const { openMail } = require('@/platform/mail');
  const mail = { subject: 'Logs', body: 'Hello', recipients: [], attachment: '/documents/my logs.txt' };

  test('counts as open while the person writes, and tells of a later failure', async () => {
    let fail;
    // The composer stays open until fail is called.
    native.composeAsync.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
    const onError = jest.fn();
    // Must resolve while the native call is still pending, or the test would hang here.
    await openMail(mail, onError);
    // The plain path becomes a file address, with its space as %20.
    expect(native.composeAsync).toHaveBeenLastCalledWith(
      expect.objectContaining({ subject: 'Logs', attachments: ['file:///documents/my%20logs.txt'] }),
    );
    fail(new Error('Not sent'));
    // Lets the rejection travel through its promise handlers before onError is checked.
    await new Promise(setImmediate);
    expect(onError).toHaveBeenCalledTimes(1);
  });

  test('fails without an account, and when it does not open', async () => {
    native.isAvailableAsync.mockResolvedValueOnce(false);
    await expect(openMail(mail, () => {})).rejects.toThrow('no mail account');
    native.composeAsync.mockRejectedValueOnce(new Error('No activity'));
    await expect(openMail(mail, () => {})).rejects.toThrow('No activity');
  });
});

test('the crash reporter starts with a yes, without sessions or breadcrumbs, and is closed by a no', async () => {
  const native = {
    initNativeSdk: jest.fn(async () => true),
    closeNativeSdk: jest.fn(async () => {}),
    setUser: jest.fn(),
    setTag: jest.fn(),
  };
  const anyOther = async () => undefined;
  // Set before the reporter is loaded. Native methods not listed above answer with nothing instead
  // of being missing.
  NativeModules.RNSentry = new Proxy(native, { get: (own, name) => own[name] ?? anyOther });
  const { crashReporter } = require('@/platform/crash-reporter');

  // A no before any yes must not start the native side, even when a user is named.
  await crashReporter.setCollectionEnabled(false);
  await crashReporter.setUserId('nobody');
  expect(native.initNativeSdk).not.toHaveBeenCalled();

  await crashReporter.setCollectionEnabled(true);
  await crashReporter.setUserId('a1b2');
  await crashReporter.setAttributes({ device: 'c3d4' });
  expect(native.initNativeSdk.mock.calls).toEqual([
    [
      expect.objectContaining({
        dsn: __BUILD__.CRASH_REPORTS_URL,
        maxBreadcrumbs: 0,
        enableAutoSessionTracking: false,
      }),
    ],
  ]);
  expect(native.setUser.mock.calls.map(([user]) => user)).toEqual([{ id: 'a1b2' }]);
  expect(native.setTag).toHaveBeenCalledWith('device', 'c3d4');

  await crashReporter.setCollectionEnabled(false);
  expect(native.closeNativeSdk).toHaveBeenCalledTimes(1);
});
