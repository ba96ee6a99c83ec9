import { on, reducer } from '@/store/reducer';
import { ended, errored, failed, started } from '@/store/requests/outcomes';
import { spinner as initial, type SpinnerState } from '@/store/state/app/ui';
import { SETTINGS } from '@/store/types/app/settings';
import { USB, USB_COPY_STARTS } from '@/store/types/box/usb';
import { setting } from './state';

const STORAGE = { activity: SETTINGS.GET_DEVICE_STORAGE_CAPACITY };
const USERS_STORAGE = { activity: SETTINGS.GET_DEVICE_USERS_STORAGE_CAPACITY };

const refreshed = setting({ settings: false, isDeviceSpinner: false });
const usbBusy = setting({ isUSBspinner: true });
const usbIdle = setting({ isUSBspinner: false });

/** The busy flags of the settings, storage and USB screens. Each ends with its request, however that ends. */
export const spinner = reducer<SpinnerState>(
  initial,
  on(SETTINGS.REFRESH_REQUESTED, (state, { payload }) => ({ ...state, settings: payload === true })),
  on(SETTINGS.UPDATE_DEVICE_DATA, setting({ isDeviceSpinner: true })),
  on(ended({ activity: SETTINGS.REFRESHING, path: 'devices' }), refreshed),
  // Without the account a refresh never gets as far as the list of boxes.
  on(failed({ activity: SETTINGS.REFRESHING, path: 'user' }), refreshed),

  on(started(STORAGE), setting({ deviceStorage: true, userStorage: true })),
  on(ended(STORAGE), setting({ deviceStorage: false, userStorage: false })),
  on(ended({ activity: SETTINGS.DEVICE_USER_DATA_RECEIVED_SUCCESS }), setting({ userStorage: false })),
  on(started(USERS_STORAGE), setting({ secondaryUserStorage: true })),
  on(ended(USERS_STORAGE), setting({ secondaryUserStorage: false })),

  on(started({ activity: USB.OPENED, path: 'usb' }), usbBusy),
  on(started({ activity: USB.CANCEL }), usbBusy),
  on(USB_COPY_STARTS, usbBusy),
  on([USB.NOT_FOUND, USB.EXPORT_READ_ERROR, USB.IMPORT_READ_ERROR], usbIdle),
  on([USB.CONNECTION_LOST, USB.NOTHING_TO_FOLLOW], usbIdle),
  on(errored({ activity: USB_COPY_STARTS }), usbIdle),
  on(failed({ activity: [USB.OPENED, USB.STATUS_USB_COPY, USB.CANCEL] }), usbIdle),
  on(ended({ activity: USB.STATUS_USB_COPY, path: USB.COPY_TO_USB }), usbIdle),
  on(ended({ activity: USB.STATUS_USB_COPY, path: USB.COPY_FROM_USB }), usbIdle),
  on(ended({ path: USB.COPY_TO_USB_CHECK }), usbIdle),
);
