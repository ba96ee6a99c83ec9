/** From this width on a window is that of a computer. No phone or tablet has one, however wide it is. */
export const DESKTOP_WIDTH = Number.POSITIVE_INFINITY;
