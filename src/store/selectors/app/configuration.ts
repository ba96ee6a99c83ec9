import { isIOS } from '@/config/checks';
import { APP_STORE_FRONT_PAGE, PLAY_STORE_FRONT_PAGE } from '@/config/constants';
import type { RootState } from '../../state';
import { path } from '../path';

// The addresses of the cloud services, unset until the configuration service has answered once.
export const getBaseUrls = path('context');
/** The address of the invitations. */
export const getAccessRequests = path('context', 'accessRequestsUrl');
export const getAppCatalogUrl = path('context', 'appCatalogUrl');
export const getAuthRedirectUrl = path('context', 'authRedirectUrl');
export const getAuthService = path('context', 'auth');
export const getAuthServiceOld = path('context', 'authCloud');
export const getClientService = path('context', 'client');
export const getDeviceNetworkUrl = path('context', 'deviceNetwork');
export const getDeviceService = path('context', 'device');
export const getExpirationTime = path('context', 'expirationTime');
export const getOTAUrl = path('context', 'ota');
export const getSharedFilesUrl = path('context', 'sharedFiles');
export const getShareService = path('context', 'share');
export const getSumoLogicUrl = path('context', 'sumoLogicUrl');

export const getCurrentAvailableVersion = path('forceUpdate', 'availableAppVersion');
export const getIsUpdateAvailableCardVisible = path('forceUpdate', 'updateAvailableCardVisible');
export const getLastSkipUpdateTime = path('forceUpdate', 'skipUpdateTime');
export const getIsUpdateAvailableBreadcrumbsSet = path('forceUpdate', 'updateAvailableBreadcrumbs');
export const getAppUrls = path('forceUpdate', 'appUrls');
/** Where the app is updated: its page in the phone's store, or else the store itself. */
export const getUloUpdateUrl = (state: RootState): string =>
  isIOS
    ? getAppUrls(state)?.appStoreUrl || APP_STORE_FRONT_PAGE
    : getAppUrls(state)?.playMarketUrl || PLAY_STORE_FRONT_PAGE;
export const getAvailableAppVersionWhatsNew = path('forceUpdate', 'availableAppVersionWhatsNew');
export const getIsShowWhatsNewPopUp = path('whatsNew', 'showWhatsNewPopUp');
export const getWhatsNewPopUpBody = path('whatsNew', 'whatsNewBody');

export const getIsShowEolPopUp = path('eol', 'showEolPopUp');
export const getEolPopUpContent = path('eol', 'eolPopUp');
export const getEolCardContent = path('eol', 'eolCard');
export const getShowEndOfLife = path('eol', 'showEndOfLife');
export const getIsEndOfSupport = path('eol', 'isEndOfSupport');
export const getEolPipStatus = path('eol', 'eolPipStatus');

export const getRemoteMessagePopUpContent = path('remoteMessage', 'remoteMessagePopUp');
export const getRemoteMessageCardContent = path('remoteMessage', 'remoteMessageCard');
export const getIsShowRemoteMessageCard = path('remoteMessage', 'showRemoteMessageCard');
export const getRemoteMessageAppVersion = path('remoteMessage', 'appVersion');
export const getDismissedRemoteMessages = path('remoteMessage', 'dismissedRemoteMessages');
export const getIsShowRemoteMessagePopUp = path('popup', 'showRemoteMessagePopUp');

export const getAppThemeEnabled = path('appTheme', 'appThemeEnabled');
export const getAppTheme = path('appTheme', 'theme');
