import { TABLET_MAX_WIDTH } from '@/config/constants';
import { DESKTOP_WIDTH } from '@/platform/device/desktop';

/** How much of its room a grid of photos takes: all, but that a wide tablet centres it. */
export const gridWidth = (room: number) => (room >= DESKTOP_WIDTH ? room : Math.min(room, TABLET_MAX_WIDTH));

/** How many cells a row has in a grid that has `usual` of them on this device: in a wider one more, and not larger ones. */
export const columnsIn = (width: number, usual: number) => Math.round(usual * Math.max(1, width / TABLET_MAX_WIDTH));
