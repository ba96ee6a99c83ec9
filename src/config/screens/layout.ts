/*
 * Settles the sizes of the screens once, when the module loads: some are fixed, others depend on
 * `isTablet` or `isIPhoneX`. A window that changes later does not alter them.
 */
import { device } from '@/platform/device';
import { isIPhoneX, isTablet } from '../phone';

export { EMPTY_STATE_HEIGHT } from '../phone';

/** Wider screens centre their grids. */
export const TABLET_MAX_WIDTH = 806;

const { width, height } = device.window;
/**
 * The shorter side counts, so a start in landscape gives the same drawer: 393 by 852 makes 0.8 *
 * 393 = 314.4, rounded up to 315.
 */
export const DRAWER_WIDTH = isTablet ? 360 : Math.ceil(0.8 * Math.min(width, height));

export const MEDIA_TAB_HEIGHT = 50;
export const SECTION_HEADER_HEIGHT = isIPhoneX ? 30 : 22;

export const FILE_EXPLORER_ROW_HEIGHT = 68.7;
export const PRIVATE_SHARE_ROW_HEIGHT = isTablet ? 75 : 68;

// The groups of places and tags that a search finds.
export const GROUPS_THUMBNAILS_DENSITY = isTablet ? 4 : 3;
export const ALBUMS_GROUPS_THUMBNAILS_DENSITY = isTablet ? 4 : 2;
export const GROUPS_LABEL_HEIGHT = 20;
export const GROUPS_THUMBNAIL_VERTICAL_PADDING = 40;
export const GROUPS_THUMBNAIL_HORIZONTAL_PADDING = 16;
export const LOCATIONS_ROW_HEIGHT_WITHOUT_THUMBNAIL = 74;
export const TAGS_ROW_HEIGHT_WITHOUT_THUMBNAIL = 54;

export const REACTION_AVATAR_SIZE = 32;

// The typefaces of the editions.
export const ULO_DEFAULT_FONT = 'Common Sans';
export const CRH_DEFAULT_FONT = 'Cera PROModern';
