/*
 * Builds the action that tells which licence version was agreed to.
 */
import { EULA_AGREEMENT } from '../types/session';
import { action } from './action';

export const eula = {
  onLicenseAgree: (EULAVersion: string) => action(EULA_AGREEMENT.EULA_AGREED, { EULAVersion }),
};
