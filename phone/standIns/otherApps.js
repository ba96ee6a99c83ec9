// The ways to other apps. A test sets what they answer.
jest.mock('../../node_modules/expo-intent-launcher/src/ExpoIntentLauncher', () => ({
  startActivity: jest.fn(async () => ({ resultCode: 0 })),
  getApplicationIcon: jest.fn(async () => ''),
}));

jest.mock('expo-sharing/src/SharingNativeModule', () => ({ shareAsync: jest.fn(async () => {}) }));
