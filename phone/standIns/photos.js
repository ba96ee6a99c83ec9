// The camera and the picture tools. A test sets what they answer.
const mockNeverAsked = async () => ({ status: 'undetermined', granted: false, canAskAgain: true, expires: 'never' });

// Asking changes nothing either, so a test that needs the camera sets the grant itself. The
// launchers give undefined until told otherwise.
jest.mock('expo-image-picker/src/ExponentImagePicker', () => ({
  getCameraPermissionsAsync: jest.fn(mockNeverAsked),
  requestCameraPermissionsAsync: jest.fn(mockNeverAsked),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));

jest.mock('expo-image-manipulator/src/NativeImageManipulatorModule', () => ({ manipulate: jest.fn() }));

// These return promises, so that a caller can wait for them or chain to them.
jest.mock('expo-haptics/src/ExpoHaptics', () => ({
  notificationAsync: jest.fn(async () => {}),
  impactAsync: jest.fn(async () => {}),
}));
