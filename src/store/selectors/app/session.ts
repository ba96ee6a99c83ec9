import { path } from '../path';
import { structured } from '../structured';
import { getDeviceService } from './configuration';

export const getToken = path('session', 'token', 'idToken');
export const getOnboardingToken = getToken;
export const getRefreshToken = path('session', 'token', 'refreshToken');
export const getTokenTtl = path('session', 'token', 'expiresIn');
export const getSessionId = path('session', 'sessionId');
export const getIsSigningOut = path('session', 'isEnding');
export const getNotificationPermissionShownDate = path('session', 'notificationPermissionShownDate');

export const getUser = path('session', 'user');
export const getUserId = path('session', 'user', 'user_id');
export const getUserEmail = path('session', 'user', 'email');
export const getUserNickName = path('session', 'user', 'nickname');
export const getUserClientId = path('session', 'user', 'clientID');
export const getUserCurrentRegion = path('session', 'user', 'region');
export const getUserMetadata = path('session', 'user', 'user_metadata');
/** The first name. */
export const getUserName = path('session', 'user', 'user_metadata', 'first_name');
export const getUserLastName = path('session', 'user', 'user_metadata', 'last_name');
export const getPipStatusForUser = path('session', 'user', 'user_metadata', 'client_pip_accepted');
export const getPrivacyStatementVersion = path('session', 'user', 'user_metadata', 'privacy_statement_version');

/** What the registry of the boxes asks for. */
export const getDeviceServiceCredentials = structured({
  deviceUrl: getDeviceService,
  idToken: getToken,
  userId: getUserId,
});

export const getPreSession = path('createAccountA0', 'preSession');
export const getPreSessionToken = path('createAccountA0', 'preSession', 'id_token');
export const getIsUpdatingUserRequest = path('createAccountA0', 'updatingUserRequest');

export const getIsHydrateComplete = path('isHydrateComplete');
