/*
 * Builds the actions for signing in and out, creating an account, changing its data and following
 * whether the box can be reached. Most of them carry their data as payload; the results of the
 * hosted sign-up also carry `meta` that describes the request. The functions keep no state and do
 * no work of their own.
 */
import type { Credentials } from '../../state/app/session';
import type { UserMetadata } from '../../state/app/users';
import type { DeviceRecord } from '../../state/box/devices';
import { CREATE_ACCOUNT, RESET_PASSWORD, SESSION } from '../../types/app/session';
import { action } from '../action';

/** What the person can change of the account. */
type AccountField = 'first_name' | 'last_name' | 'profile_picture_data';

export const session = {
  // Has the same payload as `onUpdateUserAccount`, namely the field and its new value, so a
  // handler has to go by the type.
  onAccountChanged: (type: AccountField, data: string) => action(SESSION.ACCOUNT_CHANGED, { type, data }),
  onDeleteUserAvatar: () => action(SESSION.DELETE_USER_AVATAR),
  onDeviceDetectedOffline: (cloudConnected: boolean) => action(SESSION.DEVICE_DETECTED_OFFLINE, cloudConnected),
  onDeviceDetectedOnline: (cloudConnected: boolean) => action(SESSION.DEVICE_DETECTED_ONLINE, cloudConnected),
  onDeviceFellSilent: () => action(SESSION.DEVICE_FELL_SILENT),
  // The payload is either an object with the progress, which may be null, or just true. Check for
  // true before reading `stepProgress`.
  onDeviceMigratingError: (progress: { stepProgress: number | null } | true) =>
    action(SESSION.DEVICE_MIGRATING_ERROR, progress),
  onDevicePingedOfflineOverProxy: (devices: readonly DeviceRecord[]) => action(SESSION.DEVICE_PINGED_OFFLINE, devices),
  onDevicePingedOnlineOverProxy: (devices: readonly DeviceRecord[]) => action(SESSION.DEVICE_PINGED_ONLINE, devices),
  // Without an argument there is no payload, so a handler sees undefined rather than false.
  onInitDeviceNotCloudConnected: (isInDoubt?: boolean) => action(SESSION.INIT_DEVICE_NOT_CLOUD_CONNECTED, isInDoubt),
  /** Opens the hosted sign-in page. */
  onLoginPressed: () => action(SESSION.LOGIN_PRESSED),
  onLogout: () => action(SESSION.LOGOUT),
  // A type of its own beside `onLogout`, so clearing the state can be handled apart from the
  // logout itself.
  onLogoutClearState: () => action(SESSION.LOGOUT_CLEAR_STATE),
  // The entered password travels in the payload as `data`, so whatever sees this action sees the
  // password in plain text.
  onPasswordEntered: (type: string, data: string) => action(SESSION.PASSWORD_ENTERED, { type, data }),
  onPasswordsCleanup: () => action(SESSION.PASSWORD_CLEANUP),
  // Both arguments are optional, and with `meta` given but no payload the record has only `type`
  // and `meta`.
  onRefreshToken: (payload?: unknown, meta?: { path: string; operation?: string }) =>
    action(SESSION.REFRESH_TOKEN, payload, meta),
  onUpdateUserAccount: (type: AccountField, data: string) => action(SESSION.UPDATE_USER_ACCOUNT, { type, data }),
  onUpdateUserAvatar: (picture: { path: string; mime: string }) => action(SESSION.UPDATE_USER_AVATAR, picture),
  onUpdateWifiName: (name: string) => action(SESSION.UPDATE_CURRENT_DEVICE_WIFI_NAME, name),
  onUpdateDevicesStatus: () => action(SESSION.UPDATE_DEVICES_STATUS),
  onUpdateUserPipStatus: (consent: Pick<UserMetadata, 'client_pip_accepted'>) =>
    action(SESSION.UPDATE_USER_PIP_STATUS, consent),
  /** The day as "YYYY-MM-DD". */
  onUpdateNotificationPermissionShownDate: (shown: { date: string }) =>
    action(SESSION.UPDATE_NOTIFICATION_PERMISSION_SHOWN_ON, shown),
};

/**
 * What both outcomes of the hosted sign-up have in common. It is spread into a new object for each
 * action, so the constant itself stays unchanged.
 */
const HOSTED_PAGE = { path: 'session', auth0UiLogin: true };

export const onCreateAccount = {
  /** Opens the hosted sign-up page. */
  onSignUpPressed: () => action(CREATE_ACCOUNT.PRESSED),
  // The credentials are the payload, and the meta becomes { path: "session", auth0UiLogin: true,
  // activity: CREATE_ACCOUNT.CREATED, login: true }.
  onCreated: (credentials: Credentials) =>
    action(CREATE_ACCOUNT.CREATED, credentials, { ...HOSTED_PAGE, activity: CREATE_ACCOUNT.CREATED, login: true }),
  // The error travels in `meta.error`, and because the payload is undefined the record has no
  // `payload` key. This differs from `request.onError`, which puts its error in the payload.
  onFailed: (error: unknown) =>
    action(CREATE_ACCOUNT.FAILED, undefined, { ...HOSTED_PAGE, activity: CREATE_ACCOUNT.FAILED, error }),
  onClearState: () => action(CREATE_ACCOUNT.CLEAR_STATE),
  onUpdateUserAcc: (name: { firstName: string; lastName: string }) => action(CREATE_ACCOUNT.UPDATE_USER_ACC, name),
  onUpdateExistingUserAcc: () => action(CREATE_ACCOUNT.UPDATED_EXISTING_USER_ACC),
  // Takes credentials as `onCreated` does, but without any meta.
  onActivateUserSession: (preSession: Credentials) => action(CREATE_ACCOUNT.ACTIVATE_USER_SESSION, preSession),
  onClearPreSession: () => action(CREATE_ACCOUNT.CLEAR_PRE_SESSION),
};

export const resetPasswordAction = {
  onCallResetPasswordAuth0WithEmail: () => action(RESET_PASSWORD.SEND_EMAIL),
};
