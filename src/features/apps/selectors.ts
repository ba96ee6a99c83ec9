import { createSelector } from 'reselect';
import { APPS_CATALOG } from '@/config/constants';
import { getApps, getDeviceType, getErroredRequests, getOnGoingRequests, getSelectedAppId } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { APPS } from '@/store/types/box/deviceApps';
import { idOf, isAppCatalogV2, isCloudApp } from './records';

export const getApp = (state: RootState, id: string | null) => getApps(state).find((app) => idOf(app) === id);

export const getSelectedAppDetails = (state: RootState) => getApp(state, getSelectedAppId(state));

export const getIsAppCatalogV2 = (state: RootState) => isAppCatalogV2(getDeviceType(state));

export const getIsAppsRefreshing = (state: RootState) => getOnGoingRequests(state)[APPS_CATALOG] === APPS.LISTED;

export const getHasAppsListingFailed = (state: RootState) => APPS_CATALOG in getErroredRequests(state);

export const getPromotedApp = createSelector([getApps], (apps) =>
  apps.filter(isCloudApp).find(({ promotedApp, promo }) => promotedApp && promo?.templateHtml),
);
