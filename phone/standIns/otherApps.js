// The ways to other apps. A test sets what they answer.
jest.mock('expo-intent-launcher/build/ExpoIntentLauncher', () => ({
  startActivity: jest.fn(async () => ({ resultCode: 0 })),
  getApplicationIcon: jest.fn(async () => ''),
}));

jest.mock('expo-sharing/build/SharingNativeModule', () => ({
  shareAsync: jest.fn(async () => {}),
  getSharedPayloads: jest.fn(() => []),
  getResolvedSharedPayloadsAsync: jest.fn(async () => []),
  clearSharedPayloads: jest.fn(),
}));
