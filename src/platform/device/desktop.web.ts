/** Hardly any tablet is so wide. */
export const DESKTOP_WIDTH = 1200;
