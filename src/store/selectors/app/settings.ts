import { isTheme } from '@/config/constants';
import type { RootState } from '../../state';
import { SETTINGS } from '../../types/app/settings';
import { path } from '../path';
import { getUserId } from './session';

export const getAutoBackupSettings = path('settings', 'cameraAutoBackup');
export const getCameraAutoBackupFolders = path('settings', 'cameraAutoBackupFolders');
export const getCameraAutoBackupTo = path('settings', 'cameraAutoBackupTo');
export const getCameraDeviceIdAutoBackupTo = path('settings', 'cameraAutoBackupTo', 'deviceId');
export const getCameraRootIdAutoBackupTo = path('settings', 'cameraAutoBackupTo', 'rootId');
export const getUseCellDataSettings = path('settings', 'useCellData');
export const getUseLocationServicesSettings = path('settings', 'useLocationServices');
export const getStopCaching = path('settings', 'cache', 'stopCaching');
export const getTermsOfServiceVisibility = path('settings', 'termsOfService');
/** The scene to return to once the lock is open. */
export const getPrevScene = path('settings', 'prevScene');

export const getPassCodeSet = path('settings', 'passcode', 'set');
export const getPassNeedConfirm = path('settings', 'passcode', 'passNeedConfirm');
export const getIsPassTakingPhoto = path('settings', 'passcode', 'takingPhoto');
export const getIsTouchIdEnabled = path('settings', 'touchID', 'enabled');
export const getIsTouchIdAvailable = path('settings', 'touchID', 'available');
export const getIsTurnOffPasscode = path('settings', 'touchID', 'turnOffPasscode');

const getUnsavedConsents = path('unsavedConsent');
const getSavedConsent = path('settings', 'pip', 'accepted');
/** The person's latest answer to the question about analytics, if their account does not have it yet. */
export const getUnsavedConsent = (state: RootState) => getUnsavedConsents(state)?.[getUserId(state) ?? ''];
/** The consent to analytics. The latest answer given on this phone wins over what the account says. */
export const getIsPipEnabled = (state: RootState) => getUnsavedConsent(state) ?? getSavedConsent(state);
export const getPreviousIsPipEnabled = path('settings', 'pip', 'previousAcceptedStatus');
export const getPipAgreementId = path('settings', 'pip', 'agreementId');
export const getShowUpdatedAnalyticsScreen = path('settings', 'pip', 'showUpdatedAnalyticsScreen');

/** The box whose users are on show, which need not be the current one. */
export const getDeviceId = path('settings', 'deviceUsers', 'selectedDevice');
export const getDeviceUsers = path('settings', 'deviceUsers', 'deviceUsers');
export const getDeviceUsersSelector = getDeviceUsers;
export const getSelectedUserDetails = path('settings', 'deviceUsers', 'selectedUserDetails');
export const getIsUsersDetailsUpdated = path('settings', 'deviceUsers', 'usersDetailsUpdated');
export const getUserToRemove = path('settings', 'deviceUsers', 'userToRemoveFromDevice');
/** The list of users is being refreshed. */
export const getIsSpinnerShown = path('settings', 'deviceUsers', 'showSpinner');

export const getUpdateDeviceName = path('settings', 'updateDeviceName');
export const getIsUpdatingDeviceInfo = path('requests', 'onGoing', SETTINGS.GET_DEVICE_DETAILED_INFO);
export const getIsUpdatingDeviceInfoBool = (state: RootState) => !!getIsUpdatingDeviceInfo(state);

export const getIsTroubleshootComplete = path('settings', 'troubleShooting', 'pingDeviceSuccess');
export const getIsTroubleshootingTimeout = path('settings', 'troubleShooting', 'timeoutReached');
export const getIsZephTurnedOff = path('settings', 'troubleShooting', 'shutDownDevice');
/** Nothing keeps track of it. */
export const getIsZephConnected = () => undefined;

export const getWifiData = path('settings', 'wifi');
export const getIsCheckDeviceFwEnabled = path('settings', 'wifi', 'isCheckDeviceFwEnabled');
export const getMinCheckDeviceFwTimeout = path('settings', 'wifi', 'minCheckDeviceFwTimeout');
export const getCheckDeviceFirmwareTimestamp = path('settings', 'wifi', 'checkDeviceFirmwareTimestamp');

export const getCurrentAppState = path('appState');
export const getAppLaunchSource = path('appLaunchSource');
export const getAppLaunched = path('appLaunched');

/** An update may have taken away the theme that is stored. */
const orBlack = (getName: (state: RootState) => unknown) => (state: RootState) => {
  const name = getName(state);
  return isTheme(name) ? name : 'black';
};
export const getThemeColor = orBlack(path('themeColor', 'themeColor'));
export const getPersistedTheme = orBlack(path('themeColor', 'persistedTheme'));
export const getAutoDarkMode = path('themeColor', 'autoDarkMode');

export const getLanguage = path('language');
export const getLanguageIso = path('languageIso');
