import { NativeModules, Platform } from 'react-native';
import { BleScanMode } from 'react-native-ble-manager';
import { _encrypt, parsePublicKey } from '@/features/setup/link/rsa';
import { bluetooth } from '@/platform/bluetooth';
import { forceWifiUsage } from '@/platform/network-info';
import { permissions } from '@/platform/permissions';

const { generateKeyPairSync } = require('node:crypto');
const location = require('expo-location/build/ExpoLocation');

const { BleManager: central, WifiManager } = NativeModules;
const at = { service: 'ab01', characteristic: 'cd02' };

test('a scan listens without a pause and hears repeats, a value goes out whole, and UUIDs come in lower case', async () => {
  await bluetooth.scan(['ab01'], 15);
  expect(central.scan.mock.calls[0][0]).toMatchObject({
    serviceUUIDs: ['ab01'],
    seconds: 15,
    allowDuplicates: true,
    scanMode: BleScanMode.LowLatency,
  });

  const value = Array(182).fill(65);
  await bluetooth.write('box', at, value);
  expect(central.write).toHaveBeenCalledWith('box', 'ab01', 'cd02', value, 182, expect.any(Function));

  const characteristics = [{ service: 'AB01', characteristic: 'CD02', properties: {} }];
  central.retrieveServices.mockImplementation((_id, _services, answer) => answer(null, { characteristics }));
  expect((await bluetooth.retrieveServices('box')).characteristics).toEqual([at]);

  central.getConnectedPeripherals.mockImplementation((_services, answer) => answer(null, [{ id: 'box' }]));
  expect([await bluetooth.isConnected('box'), await bluetooth.isConnected('other')]).toEqual([true, false]);
});

test('events are heard until the listener leaves', () => {
  const heard = [];
  const hear =
    (name) =>
    (...values) =>
      heard.push([name, ...values]);
  const leave = bluetooth.listen(new Proxy({}, { get: (_, name) => hear(name) }));
  central.emit('DidUpdateState', { state: 'on' });
  central.emit('DiscoverPeripheral', { id: 'box', name: '1234', rssi: -50, advertising: {} });
  central.emit('DiscoverPeripheral', { id: 'own', name: 'ulo', rssi: -50, advertising: { localName: '5678' } });
  central.emit('DiscoverPeripheral', { id: 'own', name: 'ulo', rssi: -60, advertising: {} });
  central.emit('StopScan', { status: 10 });
  central.emit('DidUpdateValueForCharacteristic', { peripheral: 'box', characteristic: 'CD02', value: [1] });
  central.emit('DisconnectPeripheral', { peripheral: 'box' });
  leave();
  central.emit('DidUpdateState', { state: 'off' });
  expect(heard).toEqual([
    ['onState', 'on'],
    ['onDiscover', { id: 'box', name: '1234', rssi: -50 }],
    ['onDiscover', { id: 'own', name: '5678', rssi: -50 }],
    ['onDiscover', { id: 'own', name: '5678', rssi: -60 }],
    ['onScanStopped'],
    ['onValue', 'box', 'cd02', [1]],
    ['onDisconnect', 'box'],
  ]);
});

test.each([
  [{ granted: true, status: 'granted', canAskAgain: true }, 'authorized'],
  [{ granted: true, status: 'granted', canAskAgain: true, android: { accuracy: 'coarse' } }, 'denied'],
  [
    { granted: true, status: 'granted', canAskAgain: true, ios: { scope: 'whenInUse', accuracy: 'full' } },
    'authorized',
  ],
  [{ granted: true, status: 'granted', canAskAgain: true, ios: { scope: 'whenInUse', accuracy: 'reduced' } }, 'denied'],
  // A phone that was never asked may name the accuracy all the same.
  [{ granted: false, status: 'undetermined', canAskAgain: true, ios: { accuracy: 'reduced' } }, 'undetermined'],
  [{ granted: false, status: 'denied', canAskAgain: true }, 'denied'],
  [{ granted: false, status: 'denied', canAskAgain: false }, 'restricted'],
])('the answer %j about the place is "%s"', async (answer, status) => {
  location.requestForegroundPermissionsAsync.mockResolvedValue(answer);
  expect(await permissions.request('location')).toBe(status);
});

test('whoever keeps the rough place is led to the settings, as Android may not ask again', async () => {
  const rough = { granted: true, status: 'granted', canAskAgain: true, android: { accuracy: 'coarse' } };
  location.requestForegroundPermissionsAsync.mockResolvedValue(rough);
  expect(await permissions.request('location')).toBe('denied');
  location.getForegroundPermissionsAsync.mockResolvedValueOnce(rough);
  expect(await permissions.request('location')).toBe('restricted');
});

test('only Android has to be held on a Wi-Fi without Internet, and is let go where it finds it too late', async () => {
  const { forceWifiUsageWithOptions: hold } = WifiManager;
  let find;
  hold.mockImplementationOnce(() => new Promise((resolve) => (find = resolve)));
  const held = forceWifiUsage(true);
  await forceWifiUsage(false);
  find?.();
  await held;
  expect(hold.mock.calls.map(([isForced]) => isForced)).toEqual(Platform.OS === 'android' ? [true, false, false] : []);
});

test('the encryption loads and works on a phone', async () => {
  const { publicKey } = generateKeyPairSync('rsa', { modulusLength: 1024 });
  const key = await parsePublicKey(publicKey.export({ type: 'spki', format: 'der' }).toString('base64'));
  expect(await _encrypt('cinnamon-buns', key)).toHaveLength(172);
});
