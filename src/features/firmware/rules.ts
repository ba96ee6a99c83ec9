// Which page of the helper follows on a change in the store.
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceStorage, OtaStatus } from '@/store/state/box/devices';

export type ScreenName =
  | 'updateYourDeviceScreen'
  | 'spinnerScreen'
  | 'checkDeviceScreen'
  | 'checkLightScreen'
  | 'deviceIsUpdatingScreen'
  | 'deviceOfflineScreen'
  | 'notEnoughSpaceScreen'
  | 'rebootRequiredScreen'
  | 'customerSupportScreen';

export const getFacts = (state: RootState) => ({
  otaDetailsSpinner: !!select.getOtaDetailsSpinner(state),
  otaStatus: select.getOtaStatus(state),
  deviceNotFound: !!select.getDeviceNotFoundScreen(state),
  deviceStorage: select.getDeviceStorage(state),
  availableStorage: select.getDeviceAvailableStorage(state),
  isDeviceCloudConnected: select.getDeviceCloudConnectedStatus(state),
  isDeviceOtaDetailsRequest: 'getDeviceOtaDetails' in select.getOnGoingRequests(state),
});

export type Facts = ReturnType<typeof getFacts>;

export interface Position {
  readonly screen: ScreenName;
  /** Whether the box has once failed to come back since the helper was opened. */
  readonly wasMissed: boolean;
}

export interface Move {
  readonly screen: ScreenName;
  readonly log: readonly [operation: string, body?: object];
  /** What the update service is to be told. */
  readonly report?: OtaStatus;
}

const NEEDED_BYTES = 5_000_000_000;
const FAILURES: readonly unknown[] = ['downloadFail', 'unzipFail', 'updateFail'];
/** The update is on its way to the box, or there. */
const GOOD: readonly unknown[] = ['SENT_TO_DEVICE', 'updateOk'];

const hasRoom = ({ capacity, used }: DeviceStorage) =>
  typeof capacity === 'number' && typeof used === 'number' && capacity - used > NEEDED_BYTES;

const move = (screen: ScreenName, ...log: Move['log']): Move => ({ screen, log });

function moveByStatus(facts: Facts, prevScreenName: ScreenName): Move {
  const { otaStatus, deviceStorage, availableStorage } = facts;
  if (!facts.isDeviceCloudConnected) return move('checkDeviceScreen', 'deviceDetectedNotCloudConnected');
  if (otaStatus === 'rebootPending' || otaStatus === 'updateReboot')
    return move('rebootRequiredScreen', 'rebootRequiredScreen', { otaStatus });
  if (FAILURES.includes(otaStatus) && deviceStorage) {
    const room = { storage: deviceStorage, availableStorage };
    if (!hasRoom(deviceStorage)) return move('notEnoughSpaceScreen', 'notEnoughSpaceScreen', room);
    const restart = move('rebootRequiredScreen', 'onEnoughSpaceScreen', room);
    return otaStatus === 'updateFail' ? { ...restart, report: 'downloadFail' } : restart;
  }
  if (GOOD.includes(otaStatus))
    return move('deviceIsUpdatingScreen', 'deviceIsUpdatingScreen', { otaStatus, prevScreenName });
  return move('customerSupportScreen', 'unhandledConditionDetected', { otaStatus, prevScreenName, deviceStorage });
}

export function nextMove(before: Facts, now: Facts, { screen, wasMissed }: Position): Move | undefined {
  const { otaStatus } = now;
  const begins = (fact: keyof Facts) => !before[fact] && !!now[fact];
  const ends = (fact: keyof Facts) => !!before[fact] && !now[fact];

  const isAnswered = ends('otaDetailsSpinner');
  // Only the free space tells what a failure is about, and a full box may be slow to say.
  const isExplained = screen === 'customerSupportScreen' && FAILURES.includes(otaStatus) && begins('deviceStorage');
  if (otaStatus && (isAnswered || isExplained)) return moveByStatus(now, screen);
  if (begins('deviceNotFound')) {
    return wasMissed
      ? move('deviceOfflineScreen', 'deviceNotDiscoveredAfterSecondAttempt')
      : move('checkLightScreen', 'deviceNotDiscoveredAfterFirstAttempt');
  }
  if (screen === 'spinnerScreen') {
    const body = { otaStatus, prevScreenName: screen };
    if (GOOD.includes(otaStatus)) return move('deviceIsUpdatingScreen', 'setDeviceIsUpdatingScreen', body);
    if (ends('isDeviceOtaDetailsRequest'))
      return move('customerSupportScreen', 'otaStatusUnsuccessfulAfterReboot', body);
  }
  return isAnswered ? move('checkDeviceScreen', 'deviceDetectedNotCloudConnectedNoOtaStatus') : undefined;
}
