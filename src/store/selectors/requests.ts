import { createSelector } from 'reselect';
import { SESSION } from '../types/session';
import { path } from './path';

export const getOnGoingRequests = path('requests', 'onGoing');
export const getErroredRequests = path('requests', 'errored');

const SIGN_IN_ACTIVITIES: readonly unknown[] = [SESSION.LOGIN_PRESSED, SESSION.LOGIN];

/** From the press on "sign in" until the boxes of the person are known. */
export const getIsSigningIn = createSelector([getOnGoingRequests], (onGoing) =>
  ['session', 'user', 'devices'].some((request) => SIGN_IN_ACTIVITIES.includes(onGoing[request])),
);
