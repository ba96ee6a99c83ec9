/** Where the figures find the app's photos. */
export const TIMELINE = '[data-testid="timeline"]';
/** The list draws its rows on a track inside its scroller. */
export const ROW = `${TIMELINE} > * > * > *`;
/** What a picture draws into its frame once it has arrived. */
export const PHOTO = `${TIMELINE} [role="img"] > *`;
