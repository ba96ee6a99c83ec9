export const IS_ULO = false;
export const IS_CRH = true;
