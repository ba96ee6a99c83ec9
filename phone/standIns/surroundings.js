jest.mock('expo-screen-orientation/build/ExpoScreenOrientation', () => ({ lockAsync: jest.fn(async () => {}) }));

jest.mock('expo-store-review/build/ExpoStoreReview', () => ({
  isAvailableAsync: jest.fn(async () => true),
  requestReview: jest.fn(async () => {}),
}));
