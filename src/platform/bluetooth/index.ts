import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { hasServicesEnabledAsync } from 'expo-location';
import type { Bluetooth } from './types';

/** Loaded by its first use: only a ulo app has its native part, without which the package throws. */
const central = () => (require('react-native-ble-manager') as typeof import('react-native-ble-manager')).default;

/** Android only. By itself the package lets the radio listen a tenth of the time, and a box that seldom calls goes unheard. */
const WITHOUT_A_PAUSE = 2;

const PAGES = {
  bluetooth: ActivityAction.BLUETOOTH_SETTINGS,
  location: ActivityAction.LOCATION_SOURCE_SETTINGS,
  wifi: ActivityAction.WIFI_SETTINGS,
};

export const bluetooth: Bluetooth = {
  start: () => central().start({ showAlert: false }),
  checkState: async () => void (await central().checkState()),
  scan: (services, seconds) =>
    central().scan({ serviceUUIDs: [...services], seconds, allowDuplicates: true, scanMode: WITHOUT_A_PAUSE }),
  stopScan: () => central().stopScan(),
  connect: (id) => central().connect(id),
  disconnect: (id) => central().disconnect(id),
  isConnected: (id) => central().isPeripheralConnected(id, []),
  async retrieveServices(id) {
    const { name, rssi, characteristics = [] } = await central().retrieveServices(id);
    // iOS writes UUIDs in capitals.
    const inLowerCase = characteristics.map(({ service, characteristic }) => ({
      service: service.toLowerCase(),
      characteristic: characteristic.toLowerCase(),
    }));
    return { id, name, rssi, characteristics: inLowerCase };
  },
  requestMTU: (id, size) => central().requestMTU(id, size),
  read: (id, { service, characteristic }) => central().read(id, service, characteristic),
  write: (id, { service, characteristic }, value) =>
    central().write(id, service, characteristic, [...value], value.length),
  startNotification: (id, { service, characteristic }) => central().startNotification(id, service, characteristic),
  listen(listeners) {
    const advertisedNames = new Map<string, string>();
    const subscriptions = [
      central().onDidUpdateState(({ state }) => listeners.onState(state)),
      // Only the advertised name tells the serial number, and it need not come with each advertisement. Once connected, a box
      // may go by another on this phone.
      central().onDiscoverPeripheral(({ id, name, rssi, advertising }) => {
        if (advertising?.localName) advertisedNames.set(id, advertising.localName);
        listeners.onDiscover({ id, name: advertisedNames.get(id) ?? name, rssi });
      }),
      central().onStopScan(() => listeners.onScanStopped()),
      central().onDidUpdateValueForCharacteristic(({ peripheral, characteristic, value }) =>
        listeners.onValue(peripheral, characteristic.toLowerCase(), value),
      ),
      central().onDisconnectPeripheral(({ peripheral }) => listeners.onDisconnect(peripheral)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  },
  areLocationServicesOn: () => hasServicesEnabledAsync(),
  openSettings: async (page) => void (await startActivityAsync(PAGES[page])),
};
