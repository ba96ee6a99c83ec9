import { buildConfig } from '../build';

/** The names that lead from the top of a log record to a value. */
type Path = readonly string[];

/** Development builds log in the clear, but for the addresses of requests, which are hashed in every build. */
export const HASH_LOGS = buildConfig.PROJECT_ENV !== 'dev1';

/** Mixed into every hash. Another value would give every known person and box a new id. */
export const { SALT } = buildConfig;

/** Become hashes in every record. */
export const HASH_FIELDS_FROM_LOGS: readonly Path[] = [
  ['device', 'id'],
  ['error', 'message'],
  ['options', 'url'],
  ['options', 'body'],
  ['response'],
  ['userId'],
  ['message', 'file', 'id'],
  ['message', 'file', 'parentID'],
  ['message', 'file', 'name'],
  ['message', 'file', 'creatorEntity', 'id'],
  ['file', 'folder'],
  ['file', 'name'],
  ['body', 'currentDeviceId'],
  ['body', 'otaStatus', 'deviceId'],
  ['body', 'zephWifiName'],
  ['body', 'connectionInfo'],
  ['body', 'publicKey'],
  ['body', 'serialNumber'],
  ['body', 'wsUrl'],
];

/** Become hashes in the records of sign-in, set-up and backup as well. */
export const HASH_ZEPH_FIELDS_FROM_LOGS: readonly Path[] = [
  ['advertising', 'kCBAdvDataIsConnectable'],
  ['advertising', 'kCBAdvDataLocalName'],
  ['advertising', 'kCBAdvDataServiceUUIDs'],
  ['body', 'connectionApInfo', 'ip'],
  ['body', 'connectionApInfo', 'name'],
  ['body', 'deviceId'],
  ['body', 'deviceIdAndLocalCode'],
  ['body', 'encryptedWiFiPass'],
  ['body', 'localCode'],
  ['body', 'logsUrl'],
  ['body', 'network', 'ip'],
  ['body', 'network', 'name'],
  ['body', 'network', 'peripheralId'],
  ['body', 'peripheral'],
  ['body', 'peripheralId'],
  ['body', 'peripheralInfo', 'advertising'],
  ['body', 'peripherals'],
  ['body', 'ssid'],
  ['deviceId'],
  ['id'],
];

/** Leave no phone, whatever the environment; nor do those below. */
export const REMOVE_FIELDS_FROM_LOGS: readonly Path[] = [
  ['options', 'headers'],
  ['options', 'body'],
  ['response'],
  ['responseHeaders'],
  ['message', 'file', 'commentsCount'],
  ['message', 'file', 'description'],
  ['message', 'file', 'mediaSourceUrl'],
  ['message', 'file', 'myReactions'],
  ['message', 'file', 'originalSourceUrl'],
  ['message', 'file', 'reactions'],
];

export const REMOVE_FIELDS_FROM_ONBOARDING_LOGS: readonly Path[] = [
  ['body', 'deviceId'],
  ['body', 'peripheralInfo', 'id'],
  ['body', 'peripheralInfo', 'name'],
  ['body', 'nativeEvent', 'peripheral'],
];

/** The one path, its names joined, whose text stays readable: only the addresses in it are cut out. */
export const ERROR_MESSAGE_STRING = 'errormessage';
