import { path } from '../path';

export const getEULAVersion = path('eula', 'EULAVersion');
export const getPrivacyStatementByUserId = path('privacyStatement', 'privacyStatementByUserId');
export const getPrivacyStatementShow = path('privacyStatement', 'privacyStatementShow');
export const getUpdatePrivacyVersionErrored = path('privacyStatement', 'updateVersionErrored');
/** The version of the question about analytics that each person answered last. */
export const getAnalyticsOptIn = path('analyticsOptIn');
