import { path } from '../path';

export const getEULAVersion = path('eula', 'EULAVersion');
export const getPrivacyStatementByUserId = path('privacyStatement', 'privacyStatementByUserId');
export const getPrivacyStatementShow = path('privacyStatement', 'privacyStatementShow');
export const getUpdatePrivacyVersionErrored = path('privacyStatement', 'updateVersionErrored');
