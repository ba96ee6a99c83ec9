// The native side of Bluetooth and of the Wi-Fi. A test lets Bluetooth speak through `emit`.
const { NativeModules } = require('react-native');

const listeners = new Set();
const EVENTS = [
  'DidUpdateState',
  'DiscoverPeripheral',
  'StopScan',
  'DidUpdateValueForCharacteristic',
  'DisconnectPeripheral',
];
const OPERATIONS = [
  'start',
  'scan',
  'stopScan',
  'connect',
  'disconnect',
  'retrieveServices',
  'requestMTU',
  'read',
  'write',
  'startNotification',
  'getConnectedPeripherals',
  'checkState',
];

const subscribe = (event) => (listener) => {
  const entry = { event, listener };
  listeners.add(entry);
  return { remove: () => listeners.delete(entry) };
};

NativeModules.BleManager = {
  ...Object.fromEntries(EVENTS.map((event) => [`on${event}`, subscribe(event)])),
  ...Object.fromEntries(OPERATIONS.map((name) => [name, jest.fn((...given) => given.at(-1)(null))])),
  emit(event, value) {
    for (const entry of listeners) if (entry.event === event) entry.listener(value);
  },
};
NativeModules.WifiManager = { forceWifiUsageWithOptions: jest.fn(async () => {}) };
