import { createSelector } from 'reselect';
import type { RootState } from '../../state';
import { CREATE_ACCOUNT, SESSION } from '../../types/app/session';
import { path } from '../path';

export const getOnGoingRequests = path('requests', 'onGoing');
export const getErroredRequests = path('requests', 'errored');

export const isAnyOf = (requests: Readonly<Record<string, unknown>>, ...paths: string[]) =>
  paths.some((each) => !!requests[each]);

// The activity that started a request while it runs. The path of a request is one key, dots and all.
export const getAlbumsByGroupInProgress = path('requests', 'onGoing', 'pullAlbumsFromGroup');
export const getFilesByGroupInProgress = path('requests', 'onGoing', 'pullFilesFromGroup');
export const getAutoSearchInProgress = path('requests', 'onGoing', 'searchForGroups');
export const getBasicSearchInProgress = path('requests', 'onGoing', 'fileExplorer.folders.search');
export const getCheckDeviceOnlineOngoingRequests = (state: RootState) => !!getOnGoingRequests(state).device;
export const getEraseAllDataOngoingRequests = (state: RootState) => !!getOnGoingRequests(state).factoryReset;

const NEW_USER = CREATE_ACCOUNT.GET_USER_AUTH0_INFO;
const SIGN_IN_ACTIVITIES: readonly unknown[] = [SESSION.LOGIN_PRESSED, SESSION.LOGIN, CREATE_ACCOUNT.PRESSED, NEW_USER];

/** From the press that opens the hosted page until the boxes of the person are known. */
export const getIsSigningIn = createSelector([getOnGoingRequests], (onGoing) =>
  ['session', 'user', NEW_USER, 'devices'].some((request) => SIGN_IN_ACTIVITIES.includes(onGoing[request])),
);

/** The list of boxes is to lead on. One that has failed is asked for until it comes. */
export const getIsListAwaited = (state: RootState) =>
  getIsSigningIn(state) || 'devices' in getOnGoingRequests(state) || 'devices' in getErroredRequests(state);
