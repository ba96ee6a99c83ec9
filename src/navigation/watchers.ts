/*
 * Joins single watchers and the lists of two workflows into one flat array.
 */
import { watchAndroidBackButtonPressed } from './back/backButtonPressed';
import { notificationTapWatchers } from './workflows/notificationTaps';
import { resultWatchers } from './workflows/results';
import { watchFilesScreenReached, watchNavActions } from './workflows/startRoute';

/**
 * A watcher added to either spread list is included here by itself; a single one needs its own
 * entry.
 */
export const navigationWatchers = [
  watchFilesScreenReached,
  watchNavActions,
  ...resultWatchers,
  ...notificationTapWatchers,
  watchAndroidBackButtonPressed,
];
