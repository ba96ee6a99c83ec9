// What is said to a box over an open connection.
import {
  AP_LIST_CHARACTERISTIC_UUID,
  CONNECT_WIFI_INFO_CHARACTERISTIC_UUID,
  CONNECT_WIFI_KEY_CHARACTERISTIC_UUID,
  CONNECTION_INFO_CHARACTERISTIC_UUID,
  DELIMITER,
  DEVICE_ID_CHARACTERISTIC_UUID,
  DEVICE_TIME_CHARACTERISTIC_UUID,
  RESET,
  RESET_AP_LIST_CHARACTERISTIC_UUID,
  RETRIEVE_AP_LIST_TIMEOUT,
  ZEPH_AP_LIST_LIMIT,
} from '@/config/constants';
import { bluetooth } from '@/platform/bluetooth';
import type { Bytes } from '@/platform/bluetooth/types';
import { getSSID } from '@/platform/network-info';
import {
  accessPointOf,
  addNetwork,
  bytesOf,
  charCodeArrayToWifiObj,
  credentialRecord,
  detectDelimiter,
  idAndLocalCodeFromByteArray,
  isNamed,
  parseNotificationEventCharCodeArrayToString,
  textOf,
  type ZephAccessPoint,
} from './formats';
import type { Log } from './readiness';
import { _encrypt, parsePublicKey, type ZephPublicKey } from './rsa';
import { createScope } from './scope';

/** A phone may never hear the end of a read. */
const KEY_TIMEOUT = 10_000;

export interface Credentials {
  readonly name: string;
  /** Empty for an open network. */
  readonly password: string;
  /** The name was typed, and not chosen from the list. */
  readonly isManual: boolean;
}

export interface ExchangeOptions {
  readonly log: Log;
  /** A listing whose read has failed ends only when its time is up, and not at once. */
  readonly outwaitsFailedListing: boolean;
}

export type Exchange = ReturnType<typeof createExchange>;

/** A step that fails is logged here, and rejects. Once the exchange is cleared, no step that was under way settles. */
export function createExchange(peripheralId: string, service: string, options: ExchangeOptions) {
  const scope = createScope();
  const listing = createScope();
  let delimiter: string = DELIMITER;
  let phoneWifi = '';
  /** Whoever is quick with their password waits for it. */
  let publicKey: Promise<ZephPublicKey | undefined> | undefined;

  const log: Log = (operation, body) => options.log(operation, { peripheralId, ...body });
  const read = (characteristic: string) => bluetooth.read(peripheralId, { service, characteristic });
  const write = (characteristic: string, value: Bytes) =>
    bluetooth.write(peripheralId, { service, characteristic }, value);

  const step = <Value>(answer: Promise<Value>, errorTag: string, within = scope) =>
    within.heed(answer).catch((error) => {
      log(errorTag, { error });
      throw error;
    });

  async function writeTime() {
    const phoneTime = String(Math.round(Date.now() / 1000));
    const body = { phoneTime, phoneTimeByteArray: bytesOf(phoneTime) };
    log('bleWritePhoneTime', body);
    await step(write(DEVICE_TIME_CHARACTERISTIC_UUID, body.phoneTimeByteArray), 'bleErrorWritePhoneTime');
    log('bleSuccessWritePhoneTime', body);
  }

  async function subscribe() {
    getSSID().then(
      (name) => (phoneWifi = name),
      () => {},
    );
    const at = { service, characteristic: CONNECTION_INFO_CHARACTERISTIC_UUID };
    await step(bluetooth.startNotification(peripheralId, at), 'bleErrorSubscribeConnectionInfo');
    log('bleSubscribeConnectionInfo');
  }

  async function readConnection() {
    const bytes = await step(read(CONNECTION_INFO_CHARACTERISTIC_UUID), 'bleErrorReadConnectionInfo');
    delimiter = detectDelimiter(bytes);
    const network = parseNotificationEventCharCodeArrayToString(bytes);
    log('bleReadConnectionInfo', { network });
    return network;
  }

  async function readEntries(networks: ZephAccessPoint[]) {
    for (;;) {
      const bytes = await step(read(AP_LIST_CHARACTERISTIC_UUID), 'bleErrorReadAPListCharacteristic', listing);
      const entry = charCodeArrayToWifiObj(bytes);
      if (!(entry.name || entry.capabilities) || networks.length >= ZEPH_AP_LIST_LIMIT) break;
      if (isNamed(entry)) addNetwork(networks, accessPointOf(entry, phoneWifi));
    }
    log('bleApListLength', { apListLength: networks.length });
  }

  async function rewind() {
    await step(write(RESET_AP_LIST_CHARACTERISTIC_UUID, bytesOf(RESET)), 'bleErrorResetAPListCharacteristic', listing);
    log('bleResetAPListCharacteristic');
  }

  async function readKey() {
    const data = await step(read(CONNECT_WIFI_KEY_CHARACTERISTIC_UUID), 'bleErrorReadPublicKeyCharacteristic', listing);
    const key = await step(parsePublicKey(textOf(data)), 'bleErrorDecodePublicKey', listing).catch(() => {
      rewind().catch(() => {});
      return undefined;
    });
    log('bleReadPublicKeyCharacteristic', { publicKey: key, data: JSON.stringify(data) });
    return key;
  }

  /** The key is read while the person chooses. Without a rewind there is none, and the next listing tries again. */
  async function endListing() {
    publicKey = undefined;
    await rewind();
    publicKey = new Promise((resolve) => {
      const giveUp = () => resolve(undefined);
      listing.within(KEY_TIMEOUT, readKey(), giveUp).then(resolve, giveUp);
    });
  }

  /** The networks that the box sees, or as many as it has told when it fails or takes too long. It never rejects. */
  function listNetworks(): Promise<readonly ZephAccessPoint[]> {
    listing.clear();
    const networks: ZephAccessPoint[] = [];
    const afterFailure = options.outwaitsFailedListing ? () => new Promise<void>(() => {}) : endListing;
    const whole = readEntries(networks).then(endListing, afterFailure);
    return new Promise((resolve) => {
      const show = () => resolve(networks);
      const giveUp = () => {
        listing.clear();
        log('bleForceResetAPListCharacteristic', { apListLength: networks.length });
        endListing().catch(() => {});
        show();
      };
      listing.within(RETRIEVE_AP_LIST_TIMEOUT, whole, giveUp).then(show, show);
    });
  }

  async function encrypt(password: string) {
    const key = await publicKey;
    if (!key) throw new Error('The box has given no key');
    return _encrypt(password, key);
  }

  async function writeCredentials({ name: ssid, password, isManual }: Credentials) {
    const encrypted = password ? await step(encrypt(password), 'bleErrorWriteWifiToDevice') : undefined;
    log('bleStartWriteWifiToDevice', { isManual, ssid, encrypted: !!publicKey });
    if (!(await step(bluetooth.isConnected(peripheralId), 'bleIsPeripheralConnectedWriteWifiToDevice'))) {
      log('bleErrorWriteWifiToDevicePeripheralDisconnected');
      throw new Error('The box is no longer connected');
    }
    const record = credentialRecord(ssid, encrypted, delimiter);
    await step(write(CONNECT_WIFI_INFO_CHARACTERISTIC_UUID, record), 'bleErrorWriteWifiToDevice');
    log('bleSuccessWriteWifiToDevice', { isManual, ssid });
  }

  async function readDeviceId() {
    log('bleReadDeviceId');
    return idAndLocalCodeFromByteArray(await step(read(DEVICE_ID_CHARACTERISTIC_UUID), 'bleErrorReadDeviceId'));
  }

  function clear() {
    scope.clear();
    listing.clear();
  }

  return {
    peripheralId,
    /** Names the peripheral in every record. */
    log,
    writeTime,
    subscribe,
    readConnection,
    listNetworks,
    writeCredentials,
    readDeviceId,
    clear,
  };
}
