import { latest } from '@/store/workflows/watch';
import { watchAndroidBackButtonPressed } from './back/backButtonPressed';
import { drawerClose, getIsDrawerOpenedFromRouter } from './nav';
import { opened } from './router/actions';
import { notificationTapWatchers } from './workflows/notificationTaps';
import { resultWatchers } from './workflows/results';
import { watchFilesScreenReached, watchNavActions } from './workflows/startRoute';

/** The side menu stays open while the phone asks for the photos, and would then cover the picker. */
const watchPickerOpened = latest(opened('imagePicker'), function* () {
  if (getIsDrawerOpenedFromRouter()) drawerClose();
});

export const navigationWatchers = [
  watchFilesScreenReached,
  watchNavActions,
  watchPickerOpened,
  ...resultWatchers,
  ...notificationTapWatchers,
  watchAndroidBackButtonPressed,
];
