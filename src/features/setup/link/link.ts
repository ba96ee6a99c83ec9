// The way to a box over Bluetooth: readiness, scan and connection. A flow steers it, and decides what shows.
import { isAndroid } from '@/config/checks';
import {
  AP_LIST_CHARACTERISTIC_UUID,
  CONNECT_WIFI_INFO_CHARACTERISTIC_UUID,
  CONNECT_WIFI_KEY_CHARACTERISTIC_UUID,
  CONNECTION_INFO_CHARACTERISTIC_UUID,
  DEVICE_ID_CHARACTERISTIC_UUID,
  DEVICE_TIME_CHARACTERISTIC_UUID,
  RESET_AP_LIST_CHARACTERISTIC_UUID,
  RETRIEVE_SERVICES_TIMEOUT,
  ZEPH_IOS_CONNECTION_TIMEOUT,
  ZEPH_RSSI_LIMIT,
  ZEPH_RSSI_MAX_LIMIT,
  ZEPH_UUID,
} from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { onAppStateChange } from '@/platform/app-state';
import { bluetooth } from '@/platform/bluetooth';
import type { BluetoothListeners, Characteristic, Peripheral } from '@/platform/bluetooth/types';
import { createExchange, type Exchange, type ExchangeOptions } from './exchange';
import { type ConnectionInfoRecord, parseNotificationEventCharCodeArrayToString } from './formats';
import { createReadiness, type Obstacle } from './readiness';
import { createScope } from './scope';

// A phone that cannot start it reports no state, and is then taken to have Bluetooth off.
if (IS_ULO) bluetooth.start().catch(() => {});

const CHARACTERISTICS = [
  AP_LIST_CHARACTERISTIC_UUID,
  CONNECT_WIFI_INFO_CHARACTERISTIC_UUID,
  CONNECT_WIFI_KEY_CHARACTERISTIC_UUID,
  CONNECTION_INFO_CHARACTERISTIC_UUID,
  DEVICE_ID_CHARACTERISTIC_UUID,
  DEVICE_TIME_CHARACTERISTIC_UUID,
  RESET_AP_LIST_CHARACTERISTIC_UUID,
];

const MTU = 512;
const PAUSE_AFTER_MTU = 400;
/** From the connection until the box has told how it fares. A phone may never hear the end of a single read or write. */
const GREETING_TIMEOUT = 60_000;

export const checkDeviceCharacteristics = (listed: readonly Characteristic[]) =>
  CHARACTERISTICS.every((uuid) => listed.filter(({ characteristic }) => characteristic === uuid).length === 1);

/** A box that was heard. Its name is the tail of its serial number. */
export type ZephPeripheral = Peripheral & { readonly name: string };

const isNear = (peripheral: Peripheral): peripheral is ZephPeripheral =>
  !!peripheral.name && peripheral.rssi > ZEPH_RSSI_LIMIT && peripheral.rssi < ZEPH_RSSI_MAX_LIMIT;

export type LinkEvent =
  /** Without an obstacle, what was last in the way has been put right. */
  | { readonly type: 'obstacle'; readonly obstacle?: Obstacle }
  /** Nothing is in the way of a scan. */
  | { readonly type: 'ready' }
  /** A box advertises. The scan goes on. */
  | { readonly type: 'heard'; readonly peripheral: ZephPeripheral }
  /** Not for a scan that the flow has stopped. */
  | { readonly type: 'scanned'; readonly found: readonly ZephPeripheral[]; readonly elapsed: number }
  /** The box is ready to be spoken to, and has told how it fares. */
  | { readonly type: 'connected'; readonly exchange: Exchange; readonly record: ConnectionInfoRecord }
  | { readonly type: 'connectFailed' }
  /**
   * The phone lacks Bluetooth LE, or on Android the box has taken too long or lacks a characteristic, and has been let go.
   */
  | { readonly type: 'unusable' }
  | { readonly type: 'notified'; readonly record: ConnectionInfoRecord }
  /** The connection has ended, and not through `release`. */
  | { readonly type: 'lost'; readonly peripheral: string };

interface LinkOptions extends ExchangeOptions {
  readonly constructorId: number;
  readonly scanSeconds: number;
  /** How long Android lets a new connection settle before it asks for the services. */
  readonly discoveryPause: number;
  readonly writesTime: boolean;
  /** On Android a box whose services cannot be listed counts as unusable, and not as lost. */
  readonly givesUpWithoutServices: boolean;
  report(event: LinkEvent): void;
}

export function createLink(options: LinkOptions) {
  const { log, report } = options;
  const connecting = createScope();
  /** Peripherals whose end is awaited, however late the phone tells of it. */
  const released = new Set<string>();
  let scan: { readonly startedAt: number; readonly found: Map<string, ZephPeripheral> } | undefined;
  let connectedId: string | undefined;
  /** The box that the phone is still trying to reach. It would connect even after the flow has gone. */
  let attemptedId: string | undefined;
  let exchange: Exchange | undefined;
  let ends: (() => void)[] = [];

  const readiness = createReadiness({
    ...options,
    isScanning: () => !!scan,
    onObstacle: (obstacle) => report({ type: 'obstacle', obstacle }),
    onUnsupported: () => report({ type: 'unusable' }),
    onReady: () => report({ type: 'ready' }),
    onOff() {
      stopScan();
      halt();
      attemptedId = undefined;
      if (isAndroid) drop();
    },
  });

  function startScan() {
    const started = { startedAt: performance.now(), found: new Map() };
    scan = started;
    bluetooth.scan([ZEPH_UUID], options.scanSeconds).catch(() => scan === started && listeners.onScanStopped());
  }

  function stopScan() {
    if (!scan) return;
    scan = undefined;
    bluetooth.stopScan().catch(() => {});
    log('bleStopScanBle');
  }

  function endSearch() {
    readiness.clear();
    stopScan();
  }

  /** Ends what is under way with the box. The connection stays. */
  function halt() {
    connecting.clear();
    exchange?.clear();
  }

  /** Ends a connection that has gone wrong. The flow hears that it is lost. */
  function drop(peripheralId = connectedId) {
    if (!peripheralId) return;
    bluetooth.disconnect(peripheralId).then(
      () => log('bleDisconnectHandler', { peripheralId }),
      (error) => {
        log('bleDisconnectHandlerError', { peripheralId, error });
        // No event follows a refusal.
        if (ends.length > 0) listeners.onDisconnect(peripheralId);
      },
    );
  }

  /** Lets go of the box on purpose. */
  function release(peripheralId = connectedId ?? attemptedId) {
    halt();
    connectedId = undefined;
    attemptedId = undefined;
    if (peripheralId) released.add(peripheralId);
    drop(peripheralId);
  }

  function giveUp(peripheralId: string, tag: string, body?: object) {
    log(tag, body);
    release(peripheralId);
    report({ type: 'unusable' });
  }

  function lose(peripheralId: string) {
    release(peripheralId);
    report({ type: 'lost', peripheral: peripheralId });
  }

  async function retrieveServices(peripheralId: string) {
    const answer = bluetooth.retrieveServices(peripheralId);
    const onLate = () => giveUp(peripheralId, 'bleRetrieveServicesTimedOutProceedWithSoftAp');
    try {
      const peripheralInfo = await (isAndroid
        ? connecting.within(RETRIEVE_SERVICES_TIMEOUT, answer, onLate)
        : connecting.heed(answer));
      log('bleRetrieveServices', { peripheralId, peripheralInfo });
      return peripheralInfo.characteristics;
    } catch (error) {
      const body = { peripheralId, error };
      if (isAndroid && options.givesUpWithoutServices) return giveUp(peripheralId, 'bleErrorRetrieveServices', body);
      log('bleErrorRetrieveServices', body);
      throw error;
    }
  }

  /** The service under which the box keeps its characteristics; none if it cannot be used. */
  async function discover(peripheralId: string) {
    if (!isAndroid) return retrieveServices(peripheralId).then(() => ZEPH_UUID);

    await connecting.wait(options.discoveryPause);
    const characteristics = await retrieveServices(peripheralId);
    if (!characteristics) return undefined;
    if (!checkDeviceCharacteristics(characteristics)) {
      return giveUp(peripheralId, 'bleErrorMissingDeviceCharacteristics', { characteristics, peripheralId });
    }
    const service = characteristics.find((one) => one.characteristic === CONNECTION_INFO_CHARACTERISTIC_UUID)?.service;
    if (service !== ZEPH_UUID) log('bleNewDeviceServiceUuidDetected', { peripheralId });
    await connecting.heed(bluetooth.requestMTU(peripheralId, MTU)).then(
      (mtu) => log('bleMTUChanged', { peripheralId, mtu }),
      (error) => log('bleErrorRequestMTU', { peripheralId, error }),
    );
    await connecting.wait(PAUSE_AFTER_MTU);
    return service;
  }

  async function greet(peripheralId: string) {
    const service = await discover(peripheralId);
    if (!service) return;
    const opened = createExchange(peripheralId, service, options);
    exchange = opened;
    if (options.writesTime) await opened.writeTime();
    await opened.subscribe();
    report({ type: 'connected', exchange: opened, record: await opened.readConnection() });
  }

  async function connect(peripheralId: string) {
    halt();
    attemptedId = peripheralId;
    function onLate() {
      if (isAndroid) giveUp(peripheralId, 'bleConnectToDeviceTimedOutProceedWithSoftAp');
      else lose(peripheralId);
    }
    try {
      const limit = isAndroid ? RETRIEVE_SERVICES_TIMEOUT : ZEPH_IOS_CONNECTION_TIMEOUT;
      await connecting.within(limit, bluetooth.connect(peripheralId), onLate);
    } catch (error) {
      log('bleErrorConnectToDevice', { peripheralId, error });
      return report({ type: 'connectFailed' });
    } finally {
      attemptedId = undefined;
    }
    connectedId = peripheralId;
    // A phone tells no end of a connection that it did not have. Still awaited, that end would hide the loss of this one.
    released.delete(peripheralId);
    log('bleConnectedToPeripheral', { peripheralId });
    await connecting.within(GREETING_TIMEOUT, greet(peripheralId), () => lose(peripheralId)).catch(() => drop());
  }

  const listeners: BluetoothListeners = {
    onState: readiness.hear,
    onDiscover(peripheral) {
      if (!scan || !isNear(peripheral)) return;
      scan.found.set(peripheral.id, peripheral);
      report({ type: 'heard', peripheral });
    },
    onScanStopped() {
      if (!scan) return;
      const { found, startedAt } = scan;
      scan = undefined;
      report({ type: 'scanned', found: [...found.values()], elapsed: performance.now() - startedAt });
    },
    onValue(peripheralId, characteristic, value) {
      if (peripheralId !== connectedId || characteristic !== CONNECTION_INFO_CHARACTERISTIC_UUID) return;
      report({ type: 'notified', record: parseNotificationEventCharCodeArrayToString(value) });
    },
    onDisconnect(peripheralId) {
      if (released.delete(peripheralId)) return;
      // Android tells an end also of an attempt that has failed, and whoever has attempted it knows already.
      if (peripheralId !== connectedId) return;
      halt();
      connectedId = undefined;
      report({ type: 'lost', peripheral: peripheralId });
    },
  };

  return {
    /** Begins to listen to the phone. */
    open() {
      released.clear();
      ends = [bluetooth.listen(listeners), onAppStateChange((state) => state === 'active' && readiness.checkAgain())];
    },
    /** Stops listening, and ends every timer. The connection stays. */
    close() {
      for (const end of ends.splice(0)) end();
      endSearch();
      halt();
    },
    /** Reports that it is ready, or an obstacle. */
    check: readiness.check,
    requestPermission: readiness.request,
    startScan,
    stopScan,
    /** Also what was still to be found out before a scan. */
    endSearch,
    connect: (peripheralId: string) => void connect(peripheralId),
    halt,
    drop: () => drop(),
    release: () => release(),
  };
}
