/** Where the figures find the app's photos. */
export const TIMELINE = '[data-testid="timeline"]';
/** The list draws its rows on a track inside its scroller. */
export const ROW = `${TIMELINE} > * > * > *`;
export const PHOTO = `${TIMELINE} img`;
