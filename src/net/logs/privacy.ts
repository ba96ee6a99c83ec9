// The steps that a record passes before it leaves the phone. None changes the record that it is given.
import {
  ERROR_MESSAGE_STRING,
  HASH_FIELDS_FROM_LOGS,
  HASH_LOGS,
  HASH_ZEPH_FIELDS_FROM_LOGS,
  REMOVE_FIELDS_FROM_LOGS,
  REMOVE_FIELDS_FROM_ONBOARDING_LOGS,
} from '@/config/constants';
import { withoutPrivateParts } from '@/platform/crash-reporter/privateParts';
import { store } from '@/store/access';
import { deepHash } from '@/store/analytics/digest';
import { getSelectedDeviceConnectionType, getSelectedDeviceProxyUrl, getSelectedDeviceURL } from '@/store/selectors';
import type { Fields, SumoMessage } from './collector';

export type PrivacyStep = (record: SumoMessage) => SumoMessage;
type Path = readonly string[];
type Change = (value: unknown, path: Path) => unknown;

const URL_PATH = ['options', 'url'];
/** Enough to tell one relay from another. */
const URL_START = 24;
const TOKEN_END = 8;
/** An address as it stands in a message that holds JSON, up to its escaped closing quote. */
const QUOTED_ADDRESS = /"http.*?(?=\\")/g;

export const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Changes the value at a path, if there is one. A value that becomes undefined is taken out. */
function changeAt(record: Fields, path: Path, change: Change, depth = 0): Fields {
  const name = path[depth] ?? '';
  const { [name]: value, ...others } = record;
  if (value === undefined) return record;
  if (depth < path.length - 1)
    return isFields(value) ? { ...record, [name]: changeAt(value, path, change, depth + 1) } : record;
  const changed = change(value, path);
  return changed === undefined ? others : { ...record, [name]: changed };
}

const changeAll = (record: SumoMessage, paths: readonly Path[], change: Change): SumoMessage =>
  paths.reduce<Fields>((changed, path) => changeAt(changed, path, change), record);

const drop = () => undefined;

const RELAY = 'proxyURL';

const isRelayed = (record: SumoMessage) => record.network?.connRoute === RELAY;

/** Other calls go elsewhere while the app uses the relay: to a box at home, or to somebody else's. */
function isElsewhere(url: unknown) {
  if (typeof url !== 'string') return false;
  const state = store.getState();
  const inUse = getSelectedDeviceConnectionType(state) === RELAY && getSelectedDeviceURL(state);
  return ![inUse, getSelectedDeviceProxyUrl(state)].some((own) => !!own && url.startsWith(own));
}

export const removeFields: PrivacyStep = (record) => changeAll(record, REMOVE_FIELDS_FROM_LOGS, drop);

export const removeFieldsFromOnboardingLogs: PrivacyStep = (record) =>
  changeAll(record, REMOVE_FIELDS_FROM_ONBOARDING_LOGS, drop);

export const hashFields: PrivacyStep = (record) =>
  changeAll(record, HASH_LOGS ? HASH_FIELDS_FROM_LOGS : [URL_PATH], (value, path) => {
    const name = path.join('');
    if (name === URL_PATH.join('') && isRelayed(record)) return value;
    if (name === ERROR_MESSAGE_STRING && typeof value === 'string') return value.replace(QUOTED_ADDRESS, '');
    return deepHash(value);
  });

export const zephSpecificHash: PrivacyStep = (record) =>
  HASH_LOGS ? changeAll(record, HASH_ZEPH_FIELDS_FROM_LOGS, deepHash) : record;

/** An address at the relay is cut instead of hashed. The source of a download is left out. */
export const cropUrl: PrivacyStep = (record) =>
  isRelayed(record)
    ? changeAt(record, URL_PATH, (url) => (typeof url === 'string' ? url.slice(0, URL_START) : undefined))
    : record;

/** The start of any other address would tell of a home. */
export const cropOrHashUrl: PrivacyStep = (record) =>
  isRelayed(record) && isElsewhere(record.options?.url) ? changeAt(record, URL_PATH, deepHash) : cropUrl(record);

const ERRORS: readonly string[] = ['error', 'errMsg'];

/** Changes the texts of errors, wherever they stand in a record. */
function changeErrors(value: unknown, change: (text: string) => string, isError = false): unknown {
  if (typeof value === 'string') return isError ? change(value) : value;
  if (Array.isArray(value)) return value.map((member) => changeErrors(member, change, isError));
  if (!isFields(value)) return value;
  const changed = Object.entries(value).map(
    ([name, member]) => [name, changeErrors(member, change, isError || ERRORS.includes(name))] as const,
  );
  return Object.fromEntries(changed);
}

export const cutErrors: PrivacyStep = (record) => changeErrors(record, withoutPrivateParts) as SumoMessage;

/** To be taken before the id itself becomes a hash. */
export const cutPeripheral: PrivacyStep = (record) => {
  const id = record.body?.peripheralId;
  return id ? (changeErrors(record, (text) => text.replaceAll(String(id), '[id]')) as SumoMessage) : record;
};

export const cropToken: PrivacyStep = (record) =>
  changeAt(record, ['options', 'token'], (token) => (typeof token === 'string' ? token.slice(-TOKEN_END) : token));

/** A scan also finds the neighbours' devices: their names are masked and their ids hashed. */
export const bleScanLogCleaner: PrivacyStep = (record) => {
  const { peripherals, ...body } = record.body ?? {};
  if (record.options?.operation !== 'bleScan' || !isFields(peripherals)) return record;
  const updatedPeripherals = Object.values(peripherals)
    .filter(isFields)
    .map((found) => zephSpecificHash({ ...found, name: `******${String(found.name ?? '').slice(-2)}` }));
  return { ...record, body: { ...body, updatedPeripherals } };
};
