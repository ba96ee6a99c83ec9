import { getDeviceHeight } from '../app/surroundings';

// How much of a folder one request lists, reckoned in rows of this height. Lengths are in points.
export const ROW_HEIGHT = 49;
export const N_PAGES_TO_LOAD = 9;
const HEIGHT_OF_BARS = 74;

/** The rows that fit on the screen. */
export const getNRowsPerPage = () => Math.round((getDeviceHeight() - HEIGHT_OF_BARS) / ROW_HEIGHT);

/** The next page is asked for when the end of the list is as near as half of a page. */
export const getThresholdSize = () => Math.round((getNRowsPerPage() * N_PAGES_TO_LOAD * ROW_HEIGHT) / 2);
