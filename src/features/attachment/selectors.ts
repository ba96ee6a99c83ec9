import { createSelector } from 'reselect';
import { DEVICE_TYPE } from '@/config/constants';
import { getCurrentScene } from '@/navigation/nav';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import { ONBOARDING } from '@/store/types/box/onboarding';

export const getIsLocalCodeAttachmentRequestRunning = (state: RootState) =>
  !!select.getOnGoingRequests(state)[ONBOARDING.LOCAL_CODE_ATTACHMENT];

const ZEPH_TYPES: readonly unknown[] = [DEVICE_TYPE.ZEPH, DEVICE_TYPE.ZEPH_PLUS, DEVICE_TYPE.ZEPH_PLUS2];

const getZephLocalDevicesFound = createSelector(select.getLocalDevicesFound, select.getDevices, (found, own) =>
  found.filter(({ type, deviceId }) => ZEPH_TYPES.includes(type) && !own?.some((box) => box.deviceId === deviceId)),
);

const getSerialNumbers = createSelector(select.getDevices, (devices) =>
  (devices ?? []).flatMap(({ serialNumber }) => serialNumber || []),
);

/** What the screens that set up a box need to know. It is the same record until one of its values changes. */
export const onboardingSelector = structured({
  alreadyOnboardedError: select.getAlreadyOnboardedLocalDiscoveryError,
  alreadyOnboardedErrorSecurityCode: select.getAlreadyOnboardedSecurityCodeError,
  appState: select.getCurrentAppState,
  currentScene: () => getCurrentScene(true),
  currentUserEmail: select.getUserEmail,
  /** One that lets the person in. Of those that are only asked for, one is the current box too. */
  hasBox: (state: RootState) => select.getApprovedDevices(state).length > 0,
  hasCurrentDeviceId: (state: RootState) => !!select.getCurrentDeviceID(state),
  isAttachingZeph: (state: RootState) => ONBOARDING.CONNECT_ZEPH_TO_CLOUD in select.getOnGoingRequests(state),
  isAttachZephToClientErrored: (state: RootState) =>
    ONBOARDING.CONNECT_ZEPH_TO_CLOUD in select.getErroredRequests(state),
  isAttachZephToClientSucceed: select.getZephBoarding,
  isLocalCodeAttachmentRequestRunning: getIsLocalCodeAttachmentRequestRunning,
  isOnboardingBlockedError: select.getIsOnboardingBlockedError,
  isOnline: select.getIsOnline,
  isWifiConnected: select.isConnectedOverWifi,
  localAttachmentSpinner: select.getLocalAttachmentSpinner,
  localDevicesFound: select.getLocalDevicesFound,
  localPingOngoing: select.getLocalDeviceSearchInProgress,
  multiDeviceDeviceId: select.getMultiDeviceAddDeviceId,
  proxyURL: select.getSelectedDeviceProxyUrl,
  serialNumberOfCurrentDevice: (state: RootState) => select.getCurrentDeviceObject(state).serialNumber ?? '',
  serialNumbersOfAttachedDevices: getSerialNumbers,
  sessionId: select.getSessionId,
  urlType: select.getUrlType,
  userId: select.getUserId,
  zephLocalDevicesFound: getZephLocalDevicesFound,
});
