/** One of `BLE_STATE`, or another that a phone names while it does not know yet. */
export type AdapterState = string;

export interface Peripheral {
  readonly id: string;
  readonly name?: string;
  /** In dBm. */
  readonly rssi: number;
}

/** Both UUIDs are in lower case. */
export interface Characteristic {
  readonly service: string;
  readonly characteristic: string;
}

interface PeripheralInfo extends Peripheral {
  readonly characteristics: readonly Characteristic[];
}

export type Bytes = readonly number[];

export interface BluetoothListeners {
  onState(state: AdapterState): void;
  /** Once for every advertisement that is heard. */
  onDiscover(peripheral: Peripheral): void;
  /** The scan has run its time, or was ended by the phone. */
  onScanStopped(): void;
  onValue(peripheralId: string, characteristic: string, value: Bytes): void;
  /** Whether it was asked for or not. */
  onDisconnect(peripheralId: string): void;
}

export type SettingsPage = 'bluetooth' | 'location' | 'wifi';

/** The phone's radio, over which a ulo box learns its Wi-Fi. */
export interface Bluetooth {
  /** Once, before all else. The system shows no alerts of its own. */
  start(): Promise<void>;
  /** The answer comes through `onState`. */
  checkState(): Promise<void>;
  scan(services: readonly string[], seconds: number): Promise<void>;
  stopScan(): Promise<void>;
  connect(peripheralId: string): Promise<void>;
  disconnect(peripheralId: string): Promise<void>;
  isConnected(peripheralId: string): Promise<boolean>;
  retrieveServices(peripheralId: string): Promise<PeripheralInfo>;
  /** Android only. Gives the size that was granted. */
  requestMTU(peripheralId: string, size: number): Promise<number>;
  read(peripheralId: string, at: Characteristic): Promise<Bytes>;
  /** The value goes out in one piece. */
  write(peripheralId: string, at: Characteristic, value: Bytes): Promise<void>;
  startNotification(peripheralId: string, at: Characteristic): Promise<void>;
  /** Until the returned function is called. */
  listen(listeners: BluetoothListeners): () => void;
  /** Without them Android finds nothing. */
  areLocationServicesOn(): Promise<boolean>;
  /** Android only. */
  openSettings(page: SettingsPage): Promise<void>;
}
