import { isIOS } from '@/config/checks';
import { isIPhone17, isIPhoneX } from '@/config/phone';

/** The steps of every margin and padding: `space[2]` is the usual 16. */
export const space = [0, 8, 16, 32, 64, 128, 256] as const;

export const MIN_TOUCH_SIZE = 44;
export const TAB_BAR_HEIGHT = 57;

const NOTCH_HEIGHT = isIPhone17 ? 50 : 44;
const IOS_STATUS_BAR_HEIGHT = isIPhoneX ? NOTCH_HEIGHT : 20;
const IOS_LARGE_HEADER_HEIGHT = isIPhoneX ? 125 : 100;

// The heights of bars count from the top of the screen. Inside a `Page` the status bar is allowed for already.
export const STATUS_BAR_HEIGHT = isIOS ? IOS_STATUS_BAR_HEIGHT : 0;
export const MAIN_STATUS_BAR_HEIGHT = STATUS_BAR_HEIGHT + 22;
export const NAV_HEIGHT = 44 + STATUS_BAR_HEIGHT + (isIPhoneX ? 5 : 0);
export const NAV_SMALL_HEIGHT = isIPhoneX ? 88 : 68;
export const NAV_CUSTOM_HEIGHT = isIPhoneX ? 75 : 50;
export const MIN_MAX_NAV_HEIGHT = isIOS ? IOS_LARGE_HEADER_HEIGHT : 85;
