/**
 * Names two typefaces; `layout.ts` holds the same two strings again.
 */
export const ULO_DEFAULT_FONT = 'Common Sans';
export const CRH_DEFAULT_FONT = 'Cera PROModern';
