import { createSelector } from 'reselect';
import { IS_PVO } from '@/config/flags';
import * as select from '@/store/selectors';
import { structured } from '@/store/selectors/structured';
import type { RootState } from '@/store/state';
import type { Breadcrumb } from '@/store/state/content/notifications';

/** How many boxes the switcher shows before it is asked for more. */
export const SHOWN_DEVICES = 3;

/** The selected box has news of this kind. */
export const hasBreadcrumb = (state: RootState, kind: Breadcrumb | 'fileExplorer' | 'shareTab'): boolean =>
  kind in select.getCurrentDeviceBreadCrumbsSelector(state);

/** On pvo, news of a box's users mark that box in the switcher instead. */
export const getHasSettingsNews = (state: RootState): boolean =>
  (!IS_PVO && hasBreadcrumb(state, 'users')) ||
  hasBreadcrumb(state, 'firmware') ||
  hasBreadcrumb(state, 'storageAvailable') ||
  !!select.getIsUpdateAvailableBreadcrumbsSet(state);

/** What is new of the imports stands on a page that only a box with imports has. */
export const getHasConnectNews = (state: RootState): boolean =>
  hasBreadcrumb(state, 'apps') ||
  select.getSelectorIsSciInfoPopupShown(state) ||
  (select.getIsLinuxDeviceType(state) && select.getSelectorShouldShowSciBreadcrumb(state));

/** The box cannot take an order now. */
export const getIsDeviceBusy = (state: RootState): boolean =>
  !select.getIsOnline(state) || !!select.getIsDeviceRebooting(state) || !!select.getIsDeviceMigrating(state);

export const getDevicesWithUserBreadcrumbs = createSelector([select.getBreadcrumbs], (all) =>
  IS_PVO ? Object.keys(all).filter((deviceId) => 'users' in (all[deviceId] ?? {})) : [],
);

export const getDrawerContentState = structured({
  deviceId: select.getCurrentDeviceID,
  hasFilesNews: (state) => hasBreadcrumb(state, 'fileExplorer'),
  hasSharedNews: (state) => hasBreadcrumb(state, 'shareTab'),
  hasSettingsNews: getHasSettingsNews,
  isDdCardDue: (state) => !!select.getDdCard(state) && !getIsDeviceBusy(state),
});

/** Where not all are on show, the selected box comes first. */
export const getSwitcherDevices = createSelector(
  [select.getDevices, select.getCurrentDeviceID, select.getIsBoxOff],
  (all, currentId, isOff) => {
    const devices = all.map((device) =>
      device.deviceId === currentId ? { ...device, cloudConnected: !isOff } : device,
    );
    return devices.length > SHOWN_DEVICES
      ? [
          ...devices.filter(({ deviceId }) => deviceId === currentId),
          ...devices.filter(({ deviceId }) => deviceId && deviceId !== currentId),
        ]
      : devices;
  },
);

export const getDeviceSwitcherState = structured({
  currentId: select.getCurrentDeviceID,
  devices: getSwitcherDevices,
  breadcrumbsIds: getDevicesWithUserBreadcrumbs,
  isManualUploadGoingOn: select.getIsManualUploadGoingOn,
});
