import { RTL_LANGUAGES } from '@/config/constants';
import { device } from '@/platform/device';

/** Goes by the phone's own language, not by the one chosen in the app. */
export const drawerPosition = RTL_LANGUAGES.some((language) => device.locale.includes(language)) ? 'right' : 'left';
