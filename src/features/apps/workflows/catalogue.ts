// What there is to be had: the apps for the box, and the app for computers.
import { delay, select } from 'typed-redux-saga';
import { APPS_CATALOG } from '@/config/constants';
import { getRequestContext } from '@/net/binder';
import { getAppsLists, getAppsListV2, sendDesktopAppLink } from '@/net/endpoints/apps';
import type { ActionRecord } from '@/store/actions/action';
import { requestSequence } from '@/store/requests/requestSequence';
import { getAppCatalogUrl, getClientService, getDeviceType, getIsOnline } from '@/store/selectors';
import { GET_DESKTOP_APP } from '@/store/types/app/engagements';
import { NAV } from '@/store/types/app/navigation';
import { APPS } from '@/store/types/box/deviceApps';
import { every, latest, throttled } from '@/store/workflows/watch';
import { getIsAppCatalogV2 } from '../selectors';

/** Time for the page to arrive first. */
const LISTING_DELAY = 600;
const BETWEEN_LISTINGS = 5000;

function* getAppCatalog() {
  yield* delay(LISTING_DELAY);
  const { deviceId, deviceUrl = '', token = '', userId = '' } = yield* select(getRequestContext);
  if (!deviceId || !(yield* select(getIsOnline))) return;

  const meta = { activity: APPS.LISTED, path: APPS_CATALOG };
  if (yield* select(getIsAppCatalogV2)) {
    yield* requestSequence([getAppsListV2, deviceUrl, token, APPS.LISTED], meta);
    return;
  }
  const catalogue = (yield* select(getAppCatalogUrl)) ?? '';
  yield* requestSequence([getAppsLists, catalogue, userId, token, deviceId, APPS.LISTED], meta);
}

function* getDesktopApp({ type }: ActionRecord) {
  const { token = '', userEmail = '' } = yield* select(getRequestContext);
  const [client = '', deviceType] = [yield* select(getClientService), yield* select(getDeviceType)];
  yield* requestSequence([sendDesktopAppLink, client, token, userEmail, deviceType, `${type}_SEND_DESKTOP_APP_LINK`], {
    activity: type,
    path: 'sendDesktopAppLink',
  });
}

const watchAppsTabSwitchedWithNoActiveActions = throttled(BETWEEN_LISTINGS, APPS.GET_APP_CATALOG, getAppCatalog);
const watchDeepLinkToApps = every(NAV.TO_DEEP_LINK_TO_APPS, getAppCatalog);
const watchGetDesktopApp = latest(GET_DESKTOP_APP.ON_SEND, getDesktopApp);

export const catalogueWatchers = [watchAppsTabSwitchedWithNoActiveActions, watchDeepLinkToApps, watchGetDesktopApp];
