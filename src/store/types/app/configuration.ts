/*
 * Builds six frozen groups of action types, each value being the namespace, an underscore and the
 * name.
 */
import { types } from '../types';

export const FORCE_UPDATE = types(
  'FORCE_UPDATE',
  'APP_URLS',
  'CARD_VISIBLE',
  'SET_AVAILABLE_APP_VERSION',
  'SET_UPDATE_AVAILABLE_BREADCRUMBS',
  'CHECK_UPDATE_AVAILABLE',
);

export const WHATS_NEW = types('WHATS_NEW', 'HIDE', 'SHOW', 'SET_WHATS_NEW_BODY');

export const EOL = types('EOL', 'FETCH_CONFIG', 'HIDE', 'SHOW', 'SET_CONFIG', 'SET_PIP_STATUS');

/**
 * `EOL` also has FETCH_CONFIG and SET_CONFIG; the namespace keeps them apart, as 'EOL_SET_CONFIG'
 * and 'REMOTE_MESSAGE_SET_CONFIG'.
 */
export const REMOTE_MESSAGE = types(
  'REMOTE_MESSAGE',
  'FETCH_CONFIG',
  'HIDE_POPUP',
  'SHOW_POPUP',
  'SET_CONFIG',
  'RESET_CONFIG',
  'DISMISS_CARD',
);

export const APP_THEME = types('APP_THEME', 'ON_ENABLE_THEME', 'ON_SET_CONFIG');

export const POPUPS = types('POPUPS', 'GET', 'GET_SUCCEEDED', 'GET_ERRORED');
