// Whether the phone may scan: location services and permissions on Android, and the adapter everywhere.
import { isAndroid, phoneSystem } from '@/config/checks';
import { BLE_STATE } from '@/config/constants';
import { bluetooth } from '@/platform/bluetooth';
import type { AdapterState } from '@/platform/bluetooth/types';
import { permissions } from '@/platform/permissions';
import { createScope } from './scope';

export type Log = (operation: string, body?: object) => void;

/** Each with the name that the phone knows it by, and the tags of its log records. */
const PERMISSIONS = {
  locationPermission: { name: 'location', tag: 'LocationPermissions', checkTag: 'bleCheckLocationPermissions' },
  connectPermission: { name: 'bluetooth_connect', tag: 'ConnectPermissions', checkTag: 'bleConnectPermissions' },
  scanPermission: { name: 'bluetooth_scan', tag: 'ScanPermissions', checkTag: 'bleScanPermissions' },
} as const;

export type NeededPermission = keyof typeof PERMISSIONS;

/** What the person has to put right before a scan. */
export type Obstacle = NeededPermission | 'locationServices' | 'bluetoothAccess' | 'bluetoothOff';

const ADAPTER_TIMEOUT = 10_000;
/** An adapter that has only just come on would miss a scan. */
const WARM_UP = 1000;
const NEEDS_BLUETOOTH_PERMISSIONS = phoneSystem.apiLevel >= 31;

interface Options {
  readonly log: Log;
  /** Marks the log records of one visit. */
  readonly constructorId: number;
  readonly isScanning: () => boolean;
  /** Without one, what was last in the way has been put right. */
  readonly onObstacle: (obstacle?: Obstacle) => void;
  /** The adapter is off or on its way there, whatever else is in the way. */
  readonly onOff: () => void;
  /** The phone has no radio for this. */
  readonly onUnsupported: () => void;
  readonly onReady: () => void;
}

export function createReadiness({
  log,
  constructorId,
  isScanning,
  onObstacle,
  onOff,
  onUnsupported,
  onReady,
}: Options) {
  const checking = createScope();
  const guard = createScope();
  const asking = createScope();
  let adapter: AdapterState = '';
  let obstacle: Obstacle | undefined;

  const waitsForLocation = () => obstacle === 'locationServices' || obstacle === 'locationPermission';
  /** The adapter tells of its own changes; of these the phone says nothing. */
  const waitsForPerson = () => !!obstacle && obstacle !== 'bluetoothOff' && obstacle !== 'bluetoothAccess';

  function meet(next?: Obstacle) {
    obstacle = next;
    onObstacle(next);
  }

  async function has(needed: NeededPermission) {
    const { name, tag, checkTag } = PERMISSIONS[needed];
    const status = (await checking.heed(permissions.check(name)).catch(() => 'denied')) === 'authorized';
    log(checkTag, { status });
    if (!status) {
      log(`bleShow${tag}NeededScreen`);
      meet(needed);
    }
    return status;
  }

  async function hasLocationServices() {
    try {
      const status = await checking.heed(bluetooth.areLocationServicesOn());
      log('bleLocationServicesStatus', { status });
      return status;
    } catch (status) {
      // They may well be on, and a scan will show.
      log('bleLocationServicesStatusErrored', { status });
      return true;
    }
  }

  async function check() {
    checking.clear();
    guard.clear();
    if (isAndroid) {
      if (!(await hasLocationServices())) return meet('locationServices');
      if (!(await has('locationPermission'))) return;
      if (waitsForLocation()) meet();
    }
    log('bleCallCheckStateWithLogging', { constructorId });
    guard.after(ADAPTER_TIMEOUT, () => {
      log('bleErrorCheckBleState', { bluetoothState: adapter });
      hear(BLE_STATE.OFF);
    });
    bluetooth.checkState().catch(() => {});
  }

  async function proceed(wasCold: boolean) {
    checking.clear();
    if (NEEDS_BLUETOOTH_PERMISSIONS && !((await has('connectPermission')) && (await has('scanPermission')))) return;
    if (isAndroid && wasCold) await checking.wait(WARM_UP);
    obstacle = undefined;
    onReady();
  }

  function goOff() {
    onOff();
    if (waitsForLocation()) return;
    checking.clear();
    log('bleShowBluetoothOffScreen');
    meet('bluetoothOff');
  }

  function hear(state: AdapterState) {
    guard.clear();
    if (state === BLE_STATE.UNAUTHORIZED) {
      log('bleUnauthorizedBluetoothState');
      return meet('bluetoothAccess');
    }
    if (state === BLE_STATE.UNSUPPORTED) return onUnsupported();
    const before = adapter;
    adapter = state;
    if (state === BLE_STATE.OFF || (state === BLE_STATE.TURNING_OFF && before === BLE_STATE.ON)) return goOff();
    if (state === BLE_STATE.ON && !waitsForLocation() && !isScanning())
      void proceed(before === BLE_STATE.OFF || before === BLE_STATE.TURNING_ON);
  }

  /** The person may have changed something in the phone's settings. */
  function checkAgain() {
    if (waitsForPerson()) void check();
  }

  async function request(needed: NeededPermission) {
    const { name, tag } = PERMISSIONS[needed];
    try {
      const result = await asking.heed(permissions.request(name));
      log(`ble${tag}RequestResult`, { result });
      if (result === 'authorized') checkAgain();
      if (result === 'restricted') await permissions.openSettings();
    } catch (error) {
      log(`bleError${tag}RequestResult`, { error });
    }
  }

  function clear() {
    for (const scope of [checking, guard, asking]) scope.clear();
    obstacle = undefined;
  }

  return { check: () => void check(), checkAgain, hear, request, clear };
}
