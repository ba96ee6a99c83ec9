import { isTablet } from '@/config/phone';
import { device } from '@/platform/device';

const TABLET_WIDTH = 360;
const PHONE_SHARE = 0.8;

const { width, height } = device.window;

export const DRAWER_WIDTH = isTablet ? TABLET_WIDTH : Math.ceil(Math.min(width, height) * PHONE_SHARE);

/** Languages that are written from right to left. */
const RTL_LANGUAGES = ['ar', 'fa', 'he', 'ur'];

/** Goes by the phone's own language, not by the one chosen in the app. */
export const drawerPosition = RTL_LANGUAGES.some((language) => device.locale.includes(language)) ? 'right' : 'left';
