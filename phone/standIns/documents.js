// The native views of a PDF, a map and a web page, and the geocoder. A test finds each view by its name.
const mockView = (name) => (props) => require('react').createElement(name, props);

jest.mock('react-native-pdf/fabric/RNPDFPdfNativeComponent', () => ({ __esModule: true, default: 'RNPDFPdfView' }));
jest.mock('react-native-maps', () => ({ __esModule: true, default: mockView('Map'), Marker: mockView('Marker') }));
jest.mock('react-native-webview', () => {
  const isFileUploadSupported = jest.fn(async () => true);
  return { __esModule: true, default: Object.assign(mockView('WebView'), { isFileUploadSupported }) };
});
jest.mock('expo-location/build/ExpoLocation', () => ({
  reverseGeocodeAsync: jest.fn(async () => []),
  getForegroundPermissionsAsync: jest.fn(async () => ({ granted: false, status: 'undetermined', canAskAgain: true })),
  requestForegroundPermissionsAsync: jest.fn(),
}));
