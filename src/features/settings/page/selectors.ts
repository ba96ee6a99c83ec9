/*
 * Derives from the store what the settings page shows: the other boxes in list order, the person's
 * name, and one object with the settings its rows depend on. The first two go through
 * createSelector, which hands back the same result until an input changes, so an unchanged store
 * causes no new sorting. The type of the settings is read off the selector itself, so a key added
 * there reaches the entries without a second declaration.
 */
import { createSelector } from 'reselect';
import { inNameOrderOf } from '@/store/people/names';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { DeviceRecord } from '@/store/state/box/devices';

/**
 * A box with any other status is dropped. The filters also make a new array, so the sort in place
 * leaves the one in the store alone.
 */
const LISTED: readonly string[] = ['APPROVED', 'PENDING_APPROVAL'];

/**
 * Reachable Loft against unreachable Attic gives 0 - 1 = -1, so Loft comes first whatever the
 * names. On a tie the names decide by character code, capitals first: 'Next door' stands before
 * 'cabin'.
 */
const inListOrder = (one: DeviceRecord, other: DeviceRecord) =>
  Number(!one.cloudConnected) - Number(!other.cloudConnected) ||
  Number(one.name > other.name) - Number(one.name < other.name);

/** The person's boxes but the current one: those that can be reached first, and then by name. */
export const getOtherDevices = createSelector([select.getDevices, select.getSelectedDeviceId], (devices, currentId) =>
  (devices ?? [])
    .filter(({ deviceId, name, attachedStatus }) => deviceId && name && LISTED.includes(attachedStatus))
    .filter(({ deviceId }) => deviceId !== currentId)
    .sort(inListOrder),
);

/**
 * Without a user or a name, inNameOrderOf still gets a string, the empty one.
 */
export const getDisplayName = createSelector([select.getUser, select.getLanguage], (user, language) =>
  inNameOrderOf(language, select.getNameOrNickname(user ?? {}) ?? ''),
);

/** What the rows of the app's own settings show and go by. */
export const getAppSettings = structured({
  autoBackupSettings: select.getAutoBackupSettings,
  autoDarkMode: select.getAutoDarkMode,
  breadcrumbs: select.getCurrentDeviceBreadCrumbsSelector,
  deviceId: select.getSelectedDeviceId,
  isAccessDeniedError: select.getIsBackupAccessDeniedError,
  isPipEnabled: select.getIsPipEnabled,
  isTouchIdAvailable: select.getIsTouchIdAvailable,
  language: select.getLanguage,
  newAvailableAppVersion: select.getCurrentAvailableVersion,
  passcodeSet: select.getPassCodeSet,
  persistedTheme: select.getPersistedTheme,
  themeColor: select.getThemeColor,
  touchIdEnabled: select.getIsTouchIdEnabled,
  uloUpdateUrl: select.getUloUpdateUrl,
  updateAvailableBreadcrumbs: select.getIsUpdateAvailableBreadcrumbsSet,
});

export type AppSettings = ReturnType<typeof getAppSettings>;
