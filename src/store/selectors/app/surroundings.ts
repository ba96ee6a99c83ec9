// What the store does not hold: the build, the window and the scene on show. A selector made by `createSelector` keeps
// its answer while the store stays as it is, so it may not take the last two for granted.
import { buildConfig } from '@/config/build';
import { CURRENT_WEB_CLIENT_URL } from '@/config/constants';
import { device } from '@/platform/device';
import { getCurrentScene } from '../../scenes';

/** The router's answer. What the navigation workflows have in mind is `getCurrentSceneId`. */
export const getCurrentSceneName = () => getCurrentScene(true);

let { window } = device;

/** The same record for as long as the window keeps its size. */
export function getDeviceDimensions() {
  const { width, height } = device.window;
  if (width !== window.width || height !== window.height) window = { width, height };
  return window;
}
export const getDeviceWidth = () => device.window.width;
export const getDeviceHeight = () => device.window.height;

export const getWebViewUrl = () => CURRENT_WEB_CLIENT_URL;

export const { APP_VERSION: appVersion, BUILD_NUMBER: appBuild } = buildConfig;

// Pages of the web client. The address that closes the feedback page follows the page's own.
export const getSignUpUrl = () => '/users/new';
export const getSignInUrl = () => '/sessions/new';
export const getFeedbackURL = () => `/feedback/new/MobileApp/${appVersion}_(${appBuild})?redirectUrl=`;
export const getFeedbackRedirectURL = () => '/feedback/new/MobileApp/close';
/** The feedback form, which ends by loading the address that it is given. */
export const getFeedbackRedirect = () => `${getWebViewUrl()}${getFeedbackURL()}${getFeedbackRedirectURL()}`;
