/*
 * Binds the address, headers, operation and expected shape of each published configuration file
 * once, and exports functions without arguments that send a new request at each call and yield
 * what the shape's reader makes of the answer.
 */
import {
  APP_THEME_CONFIG_URL_JSON,
  EOL_CONFIG_URL,
  NEW_APP_VERSION_JSON_URL,
  type Operation,
  REMOTE_MESSAGE_CONFIG_URL,
  SCI_CONFIG_URL,
} from '@/config/constants';
import { SCI } from '@/store/types/box/deviceApps';
import { ask } from '../http';
import type { Reader } from '../readers';
import { appThemeFile, eolFile, forceUpdateFile, popUpsFile, remoteMessageFile } from './shapes';

/** A file that holds something else counts as one that cannot be had. */
const getFile =
  <File>(url: string, shape: Reader<File>, operation: Operation, headers: Readonly<Record<string, string>>) =>
  () =>
    ask(operation, url, { headers, shape });

const Accept = 'application/json';

/**
 * The msgid goes out as a header here, not through the option of that name which requests to the
 * box use.
 */
export const getNewAppVersionJSON = getFile(NEW_APP_VERSION_JSON_URL, forceUpdateFile, 'getNewAppVersionJSON', {
  Accept,
  msgid: 'GET_APP_VERSION_JSON',
});
export const getEolJSON = getFile(EOL_CONFIG_URL, eolFile, 'getEolConfigJSON', { Accept, msgid: 'GET_EOL_JSON' });
export const getRemoteMessageJSON = getFile(
  REMOTE_MESSAGE_CONFIG_URL,
  remoteMessageFile,
  'getRemoteMessageConfigJSON',
  { Accept, msgid: 'GET_REMOTE_MESSAGE_JSON' },
);
export const getNewAppThemeConfig = getFile(APP_THEME_CONFIG_URL_JSON, appThemeFile, 'getNewAppThemeConfig', {
  Accept,
  msgid: 'GET_APP_THEME_CONFIG',
});
/**
 * Sends no Accept header, unlike the others, and takes its msgid from an action type.
 */
export const apiCheckPopUps = getFile(SCI_CONFIG_URL, popUpsFile, 'getJSON', { msgid: SCI.GET_JSON });
