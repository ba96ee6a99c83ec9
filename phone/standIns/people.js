// Describes a phone that can check a face or finger but has none enrolled, and whose contacts
// nobody has asked for yet.
jest.mock('expo-local-authentication/build/ExpoLocalAuthentication', () => ({
  hasHardwareAsync: jest.fn(async () => true),
  isEnrolledAsync: jest.fn(async () => false),
  supportedAuthenticationTypesAsync: jest.fn(async () => []),
  authenticateAsync: jest.fn(),
  cancelAuthenticate: jest.fn(async () => {}),
}));

// By its path, as the package lets nobody import its inner files.
jest.mock('../../node_modules/expo-contacts/src/legacy/ExpoContacts', () => ({ presentContactPickerAsync: jest.fn() }));
// Nothing is remembered between the two: after a granted request, `getPermissionsAsync` still says
// 'undetermined' unless a test changes it.
jest.mock('../../node_modules/expo-contacts/src/ExpoContactsNext', () => ({
  Contact: Object.assign(class {}, { getAllDetails: jest.fn() }),
  getPermissionsAsync: jest.fn(async () => ({ granted: false, status: 'undetermined' })),
  requestPermissionsAsync: jest.fn(async () => ({ granted: true, status: 'granted' })),
}));
