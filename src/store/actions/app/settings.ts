/*
 * Builds the actions behind the settings screens: the chosen device and its users, restarts and
 * shutdowns, logs, passcode and fingerprint, theme and language. Many are bare signals, so
 * whatever handles them has to take the device or the present setting from elsewhere. Apart from
 * `onAppLaunched`, which reads the clock, the same arguments give the same record. Several types
 * are named differently from their creators, so look a handler up by its type.
 */
import type { DRIVE_MODE, ThemeName } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type { AppState } from '@/platform/app-state';
import type { DeviceLogFileDetails } from '../../state/app/diagnostics';
import type { WifiCheckState } from '../../state/app/settings';
import type { DeviceUser, UserRecord } from '../../state/app/users';
import type { DeviceRecord, PowerChange } from '../../state/box/devices';
import type { Breadcrumb } from '../../state/content/notifications';
import { SESSION } from '../../types/app/session';
import { SETTINGS } from '../../types/app/settings';
import { action } from '../action';

export const settingsActions = {
  addDevice: () => action(SETTINGS.ADD_DEVICE),
  onAddDevicesToOtaBucket: () => action(SETTINGS.ADD_DEVICE_TO_OTA_BUCKET),
  onCheckDeviceRssiLevel: (payload?: unknown) => action(SETTINGS.CHECK_DEVICE_RSSI_LEVEL, payload),
  // Makes the same record as `session.onLogout`, so handlers cannot tell which of the two was
  // used.
  onLogout: () => action(SESSION.LOGOUT),
  onUpdateDeviceName: (name: string) => action(SETTINGS.DEVICE_NAME_UPDATED, name),
  onUserDetailSelect: (user: DeviceUser) => action(SETTINGS.SELECT_USER_DETAIL, user),
  onRemoveUserFromDevice: (user: DeviceUser) => action(SETTINGS.REMOVE_USER_FROM_DEVICE, user),
  // Takes the whole change as payload, whereas `onUpdateDeviceData` below carries nothing.
  onUpdateDeviceStatus: (change: PowerChange) => action(SETTINGS.UPDATE_DEVICE_STATUS, change),
  onUpdateDeviceData: () => action(SETTINGS.UPDATE_DEVICE_DATA),
  onUpdateDeviceDetailedSettings: () => action(SETTINGS.GET_DEVICE_DETAILED_INFO),
  /** With a mode for its drives the box is erased and set to it. */
  onFactoryResetDevice: (diskMode?: keyof typeof DRIVE_MODE | '') => action(SETTINGS.FACTORY_RESET_DEVICE, diskMode),
  // The type speaks of feedback, not of a web view; listen for that one.
  onWebViewClosed: (payload?: unknown) => action(SETTINGS.FEEDBACK_CLOSED, payload),
  // The device may be partial, so a handler must not count on any of its fields being there.
  selectDevice: (device: Partial<DeviceRecord>, user: UserRecord) => action(SETTINGS.SELECT_DEVICE, { device, user }),
  // `navToSettings` sits in the payload beside the device. When it is left out the key is still
  // there with the value undefined, since `action` drops only a payload that is undefined as a
  // whole.
  switchDevice: (device: { readonly deviceId?: string }, navToSettings?: boolean) =>
    action(SETTINGS.DEVICE_SWITCHED, { device, navToSettings }),
  onSelectDeviceRow: () => action(SETTINGS.SELECT_DEVICE_ROW),
  onSendLogsPressed: () => action(SETTINGS.SEND_LOGS_PRESSED),
  onSendLogs: () => action(SETTINGS.SEND_LOGS_STARTED),
  onSendLogsErrored: () => action(SETTINGS.SEND_LOGS_ERRORED),
  // Takes just the two limits of the Wi-Fi check, not the rest of that state.
  onSetWifiData: (limits: Pick<WifiCheckState, 'minAvgRssi' | 'minRssiAlertTimeout'>) =>
    action(SETTINGS.SET_WIFI_DATA, limits),
  onPassCodeNeedConfirm: (passNeedConfirm: boolean) => action(SETTINGS.PASSCODE_NEED_CONFIRM, passNeedConfirm),
  // Neither this nor the other passcode actions carry the code itself. The payload is at most a
  // flag, which keeps the code out of the store and out of anything that records actions.
  onPassCodeSet: () => action(SETTINGS.PASSCODE_SET),
  onPassCodeLoaded: () => action(SETTINGS.PASSCODE_LOADED),
  onPassCodeRemove: () => action(SETTINGS.PASSCODE_REMOVE),
  // Carries the scene the app was on, under a type named for the previous scene.
  onAppBackground: (scene: SceneKey) => action(SETTINGS.PREV_SCENE, scene),
  onTroubleshootingShutDownDevice: () => action(SETTINGS.TROUBLESHOOTING_SHUTDOWN_DEVICE),
  onTroubleshootingDeviceTurnedOff: () => action(SETTINGS.TROUBLESHOOTING_SET_DEVICE_OFF),
  onTroubleShootingPingZephStart: () => action(SETTINGS.TROUBLESHOOTING_PING_ZEPH_START),
  // Despite its name it also reports failure: the payload is false when the box has not answered.
  onTroubleShootingPingZephSuccess: (hasAnswered: boolean) =>
    action(SETTINGS.TROUBLESHOOTING_PING_SUCCESS, hasAnswered),
  onTroubleShootingComplete: () => action(SETTINGS.TROUBLESHOOTING_COMPLETE),
  onTroubleShootingTimeout: () => action(SETTINGS.TROUBLESHOOTING_TIMEOUT_REACHED),
  // Says only that the switch was turned, not to which side, so a handler needs the present
  // setting. Dispatching it twice is therefore not the same as once.
  onTouchIdSwitch: () => action(SETTINGS.TOUCH_ID_TOGGLED),
  // Whether the phone can do it is kept apart from whether the person has turned it on, which
  // `onTouchIdStateLoaded` reports.
  onTouchIdSupported: (isSupported: boolean) => action(SETTINGS.TOUCH_ID_SUPPORTED, isSupported),
  onTouchIdStateLoaded: (isEnabled: boolean) => action(SETTINGS.TOUCH_ID_STATE_LOADED, isEnabled),
  onTurnOffPasscode: () => action(SETTINGS.PASSCODE_TURN_OFF),
  // False and no argument differ: false is carried as the payload, while leaving it out gives a
  // record without one.
  onRefreshRequested: (showSpinner?: boolean) => action(SETTINGS.REFRESH_REQUESTED, showSpinner),
  onRefreshDevicesRequested: (payload?: unknown) => action(SETTINGS.REFRESH_DEVICES_REQUESTED, payload),
  onRefreshUsersRequested: () => action(SETTINGS.REFRESH_USERS_REQUESTED),
  // The user id goes into `meta`, so the payload stays a plain boolean with or without it.
  onDeviceIsRebooting: (isRebooting: boolean, meta?: { readonly userId?: string }) =>
    action(SETTINGS.DEVICE_IS_REBOOTING, isRebooting, meta),
  // The restart is told by three separate flags: under way, timed out and done. Setting one says
  // nothing about the others, so each has to be set back by an action of its own type unless a
  // handler does so.
  onDeviceIsRebootingTimedOut: (hasTimedOut: boolean) => action(SETTINGS.DEVICE_REBOOTING_TIMED_OUT, hasTimedOut),
  onDeviceIsRebooted: (isDone: boolean) => action(SETTINGS.DEVICE_IS_REBOOTED, isDone),
  /** In milliseconds since the epoch. */
  onDeviceRebootDate: (time: number) => action(SETTINGS.DEVICE_REBOOT_DATE, time),
  onDeviceShuttingDown: (isShuttingDown: boolean) => action(SETTINGS.DEVICE_IS_SHUTTING_DOWN, isShuttingDown),
  onCheckFingerPrint: () => action(SETTINGS.CHECK_FINGERPRINT),
  onAppStateChange: (state: AppState) => action(SETTINGS.APP_STATE_CHANGED, state),
  // Like `onTouchIdSwitch`, it does not carry the new value.
  onPipToggled: () => action(SETTINGS.PIP_TOGGLE),
  onTermsOfServiceShow: (isDue: boolean) => action(SETTINGS.TERMS_OF_SERVICE_VISIBLE, isDue),
  // The device id goes along in the payload, so the breadcrumbs can be removed for a device that
  // is named rather than assumed.
  onRemoveBreadcrumbs: (breadcrumbs: Breadcrumb, deviceId: string) =>
    action(SETTINGS.REMOVE_BREADCRUMBS, { breadcrumbs, deviceId }),
  /** It brings its time, because two slices keep that and must agree on it. */
  onAppLaunched: () => action(SETTINGS.APP_LAUNCHED, Date.now()),
  onClearCache: () => action(SETTINGS.CLEAR_CACHE),
  onBackButtonExitApp: (exited: boolean) => action(SETTINGS.BACK_BUTTON_EXIT_APP, exited),
  onChangeProfileImageErrored: () => action(SETTINGS.CHANGE_PROFILE_IMAGE),
  onSetAutoDarkMode: (isOn: boolean) => action(SETTINGS.SET_AUTO_DARK_MODE, isOn),
  // Has the same argument as `onSetThemeColor`, but the type sets the persisted theme apart from
  // the colour in use.
  onSetPersistedTheme: (theme: ThemeName) => action(SETTINGS.SET_PERSISTED_THEME, theme),
  onSetThemeColor: (theme: ThemeName) => action(SETTINGS.SET_THEME_COLOR, theme),
  onCheckDeviceFw: () => action(SETTINGS.CHECK_DEVICE_FIRMWARE),
  onSaveLogsFileDetails: (details: DeviceLogFileDetails) => action(SETTINGS.SAVE_LOGS_FILE_DETAILS, details),
  // Names one device, whereas `onAddDevicesToOtaBucket` carries none.
  onDeviceIdSentToOTABucket: (deviceId: string) => action(SETTINGS.DEVICE_ID_SENT_TO_OTA_BUCKET, deviceId),
  onSetAppLang: (language: string) => action(SETTINGS.SET_APP_LANG, language),
};
