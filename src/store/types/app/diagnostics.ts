/*
 * Builds two frozen groups of action types, with values like 'ERROR_CAUGHT'.
 */
import { types } from '../types';

export const ERROR = types('ERROR', 'CAUGHT');

export const LOCALYTICS = types(
  'LOCALYTICS',
  'AMAZON_REVIEW',
  'BROWSING_STARTED',
  'BROWSING_ENDED',
  'KINFOLD_ONBOARDING',
);
