// The camera, the photo library and the picture tools. A test sets what they answer.
const mockNeverAsked = async () => ({ status: 'undetermined', granted: false, canAskAgain: true, expires: 'never' });

jest.mock('expo-image-picker/src/ExponentImagePicker', () => ({
  getCameraPermissionsAsync: jest.fn(mockNeverAsked),
  requestCameraPermissionsAsync: jest.fn(mockNeverAsked),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));

jest.mock('../../node_modules/expo-media-library/src/ExpoMediaLibraryNext', () => ({
  Query: class {},
  Asset: Object.assign(class {}, { create: jest.fn(async () => ({})) }),
  Album: class {},
  addListener: jest.fn(() => ({ remove() {} })),
  getPermissionsAsync: jest.fn(mockNeverAsked),
  requestPermissionsAsync: jest.fn(mockNeverAsked),
}));

jest.mock('expo-image-manipulator/src/NativeImageManipulatorModule', () => ({ manipulate: jest.fn() }));

jest.mock('expo-haptics/src/ExpoHaptics', () => ({
  notificationAsync: jest.fn(async () => {}),
  impactAsync: jest.fn(async () => {}),
}));
