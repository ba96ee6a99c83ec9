/*
 * Builds the action types under 'CHANGES', so `GET_DELTA` is 'CHANGES_GET_DELTA'.
 */
import { types } from '../types';

export const CHANGES = types(
  'CHANGES',
  'ADD_FILES',
  'ADD_MTG',
  'CHECK_MTG',
  'CLEAR_PAGE_TOKEN',
  'FILES_UPDATED',
  'GET_DELTA',
  'MANAGE_PERMISSIONS',
  'RESTORE_PAGE_TOKEN',
  'SHARED_TAB_UPDATED',
);
