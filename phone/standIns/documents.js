// The native views of a PDF, a map and a web page, and the geocoder.
const mockView = (name) => ({ __esModule: true, default: name });

jest.mock('react-native-pdf/fabric/RNPDFPdfNativeComponent', () => mockView('RNPDFPdfView'));
jest.mock('react-native-maps', () => ({ ...mockView('NativeMap'), Marker: 'Marker' }));
jest.mock('react-native-webview', () => mockView('WebView'));
jest.mock('expo-location/build/ExpoLocation', () => ({ reverseGeocodeAsync: jest.fn(async () => []) }));
