import { names } from '../names';
import { DEVICE_TYPE } from './models';

/** The path under which the request for the catalogue of apps is tracked. */
export const APPS_CATALOG = 'apps';

/** What can be done with an app of the box. */
export const APPS_FLAGS = names('DELETE', 'INSTALL', 'LAUNCH', 'OPEN_LAUNCH_URL', 'OPEN_CONFIG_URL', 'UPDATE');

/** The second catalogue: the states of an app, its kinds, and what can be done with one that does not run on the box. */
export const APPS_FLAGS_V2 = {
  INSTALLED: 'installed',
  INSTALLING: 'installing',
  UNINSTALLED: 'notInstalled',
  UNINSTALLING: 'uninstalling',
  ERROR: 'error',

  ONDEVICEAPP: 'onDevice',
  OFFDEVICEAPP: 'offDevice',

  OPEN_EXTERNAL_URL: 'OPEN_EXTERNAL_URL',
} as const;

export const APPS_SUPPORTED_DEVICES_V2: readonly string[] = [
  DEVICE_TYPE.ARVEN2,
  DEVICE_TYPE.BRISKAL2,
  DEVICE_TYPE.ZEPH_PLUS2,
];

export const APP_PARAM_FIELDS_V2 = [
  'id',
  'configURL',
  'info.availableVersion',
  'info.name',
  'info.shortDescription',
  'info.longDescription',
  'info.iconURL',
  'info.supportEmail',
  'info.companyName',
  'info.releaseNotes',
  'info.companyURL',
  'info.type',
  'info.externalURL',
  'lastError',
  'localAccessOnly',
  'port',
  'state',
  'version',
] as const;
