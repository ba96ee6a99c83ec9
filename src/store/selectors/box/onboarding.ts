/*
 * Reads the progress of setting up a box, mostly from the `onboarding` branch. That branch keeps a
 * separate record for each way in: the security code, the search for local devices and
 * `zephBoarding`, with `attachedDevice` beside them for the result. Similar facts, such as a
 * device id or an admin flag, therefore exist several times, and a caller has to pick the selector
 * of the flow it is in. The last selectors tell who has finished the first steps.
 */
import type { RootState } from '../../state';
import { getUserId } from '../app/session';
import { path } from '../path';

/** Whichever way the box was attached. */
export const getDeviceIdViaLocalAttachment = path('onboarding', 'attachedDevice', 'deviceId');
export const getAttachedDeviceType = path('onboarding', 'attachedDevice', 'type');
/** The person became the owner of that box. */
export const getIsNewOwner = path('onboarding', 'attachedDevice', 'adminFlag');
/**
 * Comes from a branch of its own, so it can differ from the ids under `onboarding`.
 */
export const getMultiDeviceAddDeviceId = path('multiDeviceOnboarding', 'deviceId');

export const getSecurityCode = path('onboarding', 'enterSecurityCode', 'securityCode');
/**
 * The request is described by separate flags for its start, its failure and the various errors,
 * not by one status, so a reader may have to look at several of them.
 */
export const getSecurityCodeRequestStarted = path('onboarding', 'enterSecurityCode', 'requestStart');
export const getSecurityCodeRequestFailed = path('onboarding', 'enterSecurityCode', 'requestFailed');
export const getSecurityCodeUnknownError = path('onboarding', 'enterSecurityCode', 'unknownError');
export const getIsInvalidSecurityCode = path('onboarding', 'enterSecurityCode', 'isInvalidSecurityCode');
/**
 * Belongs to the security code step and is read from its record. It is not derived from the
 * connection status of the current box.
 */
export const getIsDeviceOffline = path('onboarding', 'enterSecurityCode', 'isDeviceOffline');
export const getSecurityCodeDeviceOfflineLoop = path('onboarding', 'enterSecurityCode', 'deviceOfflineLoopCompleted');
export const getIsUserAlreadyAttached = path('onboarding', 'enterSecurityCode', 'userAlreadyAttached');
export const getAlreadyOnboardedSecurityCodeError = path('onboarding', 'enterSecurityCode', 'alreadyOnboardedError');
export const getIsOnboardingBlockedError = path('onboarding', 'enterSecurityCode', 'onboardingBlockedError');
/**
 * What `ownerStatus` says during the code step. `getIsNewOwner` reads the flag of the attached box
 * instead.
 */
export const getAdminFlag = path('onboarding', 'enterSecurityCode', 'ownerStatus', 'adminFlag');
export const getOnboardingDeviceId = path('onboarding', 'enterSecurityCode', 'ownerStatus', 'deviceId');
export const getOnboardingUserAgreement = path('onboarding', 'enterSecurityCode', 'userAgreementStatus');

export const getLocalDevicesToSearch = path('onboarding', 'localDeviceDiscovery', 'localDevicesToSearch');
export const getLocalDevicesFound = path('onboarding', 'localDeviceDiscovery', 'localDevicesFound');
export const getLocalDeviceSearchInProgress = path('onboarding', 'localDeviceDiscovery', 'localDeviceSearchInProgress');
export const getLocalDevicesSearchRetry = path('onboarding', 'localDeviceDiscovery', 'localDevicesSearchRetry');
export const getLocalAttachmentSpinner = path('onboarding', 'localDeviceDiscovery', 'localAttachmentSpinner');
/**
 * The same key exists under `enterSecurityCode`, so each of the two flows has its own error.
 */
export const getAlreadyOnboardedLocalDiscoveryError = path(
  'onboarding',
  'localDeviceDiscovery',
  'alreadyOnboardedError',
);
export const getSoreloOnboardingAdminFlag = path(
  'onboarding',
  'localDeviceDiscovery',
  'localAttachmentDevice',
  'adminFlag',
);
/**
 * The key is `deviceType` here, but `type` in `attachedDevice`.
 */
export const getSoreloOnboardingAttachedDeviceType = path(
  'onboarding',
  'localDeviceDiscovery',
  'localAttachmentDevice',
  'deviceType',
);

export const getZephBoarding = path('onboarding', 'zephBoarding', 'boarding');
export const getZephBoardingDeviceId = path('onboarding', 'zephBoarding', 'device', 'deviceId');
export const getZephBoardingDeviceStatus = path('onboarding', 'zephBoarding', 'device', 'status');
export const getZephBoardingDeviceAdminFlag = path('onboarding', 'zephBoarding', 'device', 'adminFlag');
export const getZephBleId = path('onboarding', 'zephBoarding', 'bleConnectedUloId');
export const getZephBoardingUserFinishedPip = path('onboarding', 'zephBoarding', 'userFinishedPip');
export const getZephKinfoldScreenShowed = path('onboarding', 'zephBoarding', 'kinfoldPage');

/** Everyone who has gone through the first steps on this phone, by id. */
export const getFtueFinished = path('finishedFtue');
/**
 * The record is indexed without a check, so it has to exist. A person without an entry counts as
 * not finished.
 */
export const isFtueFinishedByUser = (state: RootState) => !!getFtueFinished(state)[getUserId(state) ?? ''];
/**
 * The counter lies under a fixed key in the same record as the entries by user id, so code that
 * goes through all its keys meets the counter too.
 */
export const getAbAndroidAlertCounter = path('finishedFtue', 'abAndroidAlertCounter');
