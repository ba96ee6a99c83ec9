import type { RootState } from '../../state';
import { getIsOffline } from '../app/connection';
import { getErroredRequests } from '../app/requests';
import { getToken, getUserId } from '../app/session';
import { getAppLaunched } from '../app/settings';
import { path } from '../path';
import { getIsNetworkInDoubt, getSelectedDeviceConnectionStatus } from './devices';

/** A box of which the cloud has not told anything yet counts as connected. */
export const getDeviceCloudConnectedStatus = (state: RootState) => getSelectedDeviceConnectionStatus(state) ?? true;

export const getAttachmentRefreshState = path('attachmentStatus', 'isRefreshing');

export const getIsDeviceRebooting = path('deviceReboot', 'rebootInProgress');
export const getIsDeviceRebooted = path('deviceReboot', 'rebootDone');
export const getRebootTimeStamp = path('deviceReboot', 'rebootTimeStamp');
export const getRebootTimedOut = path('deviceReboot', 'rebootTimedOut');
export const getIsDeviceShuttingDown = path('deviceReboot', 'shuttingDown');
export const getUserIdStartedReboot = path('deviceReboot', 'userIdStartedReboot');
/** A reboot shows only to the person who started it. */
export const getIsDeviceRebootingSelector = (state: RootState) =>
  !!getIsDeviceRebooting(state) && getUserId(state) === getUserIdStartedReboot(state);
/** In ms. A restart takes some minutes. A box that checks its drives or installs an update meanwhile must keep its power. */
export const LONGEST_RESTART = 600_000;
const getIsRestartAwaited = (state: RootState) =>
  getIsDeviceRebootingSelector(state) &&
  !getRebootTimedOut(state) &&
  Date.now() - getRebootTimeStamp(state) < LONGEST_RESTART;
export const getUpdateDeviceStatus = path('updateDeviceStatus');

export const getIsDeviceMigrating = path('isDeviceMigrating');
export const getDeviceMigratingProgress = path('deviceMigratingProgress', 'stepProgress');
export const getIsDbRecovering = path('isDbRecovering');
/** It refuses everything meanwhile, or restarts and answers nowhere, and is expected back. */
export const getIsBoxAtWork = (state: RootState) => getIsDeviceMigrating(state) || getIsDbRecovering(state);

/**
 * Whether people are told that the box is off, for which they look for its plug. The cloud also loses touch with one that is
 * at work on itself, or that restarts because they have asked for it.
 */
export const getIsBoxOff = (state: RootState) =>
  !getDeviceCloudConnectedStatus(state) && !getIsBoxAtWork(state) && !getIsRestartAwaited(state);

/** The token could not be renewed since the start, and without one no box can be reached. It says nothing about the box. */
export const getIsKeptOut = (state: RootState) =>
  !getAppLaunched(state) && !!getToken(state) && !!getErroredRequests(state).token;

/** The phone has no network, or one over which it reaches nobody. */
export const getIsCutOff = (state: RootState) =>
  getIsOffline(state) || getIsKeptOut(state) || getIsNetworkInDoubt(state);

const BUSY = [getIsDeviceRebootingSelector, getIsDeviceShuttingDown, getIsDbRecovering, getIsDeviceMigrating];

/** Why the box cannot answer; nothing while it can. */
export function getConnectionTrouble(state: RootState) {
  if (getIsOffline(state) || getIsKeptOut(state)) return 'offline';
  if (getIsBoxOff(state)) return 'unreachable';
  return BUSY.some((isBusy) => isBusy(state)) ? 'offline' : undefined;
}

export const getIsFirmwareUpgradeNeededModalVisible = path('firmwareUpgrade', 'firmwareUpgradeNeededModalVisible');
export const getIsShowFwUpdateHelper = path('firmwareUpgrade', 'showFwUpdateHelper');
export const getOtaStatusDetails = path('firmwareUpgrade', 'otaStatusDetails');
export const getOtaStatus = path('firmwareUpgrade', 'otaStatusDetails', 'status');
export const getOtaSentVersion = path('firmwareUpgrade', 'otaStatusDetails', 'sentVersion');
export const getOtaDetailsSpinner = path('firmwareUpgrade', 'otaDetailsSpinner');
export const getDeviceNotFoundScreen = path('firmwareUpgrade', 'deviceNotFound');
export const getDeviceStorage = path('firmwareUpgrade', 'storage');
export const getLastSetDeviceToOtaTime = path('firmwareUpgrade', 'lastSetDeviceToOtaTime');
/** All boxes that were sent there, by id. */
export const getIsDeviceIdSentToOTABucket = path('deviceIdSentToOTABucket');
