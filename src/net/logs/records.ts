// Every kind of log record, and the functions by which the app logs an event. None of them fails.
import {
  BACKUP_PROGRESS_MSGID,
  LOCAL_DISCOVERY_LOGS_DESTINATION,
  ONBOARDING_MSGIDS,
  POOR_CONNECTION_MSGID,
} from '@/config/constants';
import { getAppVersionAndBuildVersion, getDeviceInfoForSumo } from '@/config/phone';
import { store } from '@/store/access';
import {
  getSelectedDeviceConnectionType,
  getSelectedDeviceEnumTypeId,
  getSessionId,
  getUserId,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { DeviceWifi } from '@/store/state/box/devices';
import { ERROR } from '@/store/types/app/diagnostics';
import { SETTINGS } from '@/store/types/app/settings';
import { ONBOARDING } from '@/store/types/box/onboarding';
import { DD } from '@/store/types/content/uploads';
import { type Fields, MSGID_PREFIX, makeJson, newCorrelationId, type SumoMessage, sendToSumo } from './collector';
import {
  bleScanLogCleaner,
  cropOrHashUrl,
  cropToken,
  cutErrors,
  cutPeripheral,
  hashFields,
  isFields,
  type PrivacyStep,
  removeFields,
  removeFieldsFromOnboardingLogs,
  zephSpecificHash,
} from './privacy';
import { persistLogs } from './queue';

/**
 * All that sets one sort of record apart from another, as data. `log` is the one function that
 * reads it, so a new sort needs an entry in `KINDS` and a caller, but no new way of building.
 */
interface Kind {
  /** The usual tag; a kind without one is always given one. */
  readonly tag?: string;
  /** What follows `msgid`, in this order. */
  readonly fields: string;
  /**
   * Run in this order, each step on what the step before returned, between `cutPeripheral` and
   * `cutErrors`, which every kind gets.
   */
  readonly privacy: readonly PrivacyStep[];
  /** Without a destination the record is only handed back. */
  readonly to?: (record: SumoMessage) => unknown;
}

/**
 * A field that a caller gives but `fields` does not name is left out of the record without notice,
 * so a new field has to be added in both places. `request` has no destination because
 * `routeRequest` picks one by tag, and `accessPoint` has none because its caller decides when to
 * send.
 */
const KINDS = {
  request: {
    fields:
      'options app album metrics phone network responseStatus error appsCatalog timestamp userId session file NASType corid message',
    privacy: [cropToken, removeFields, hashFields, cropOrHashUrl],
  },
  bluetooth: {
    tag: ONBOARDING_MSGIDS.ONBOARDING,
    fields: 'options app phone NASType session userId corid timestamp body metrics',
    privacy: [hashFields, bleScanLogCleaner, removeFieldsFromOnboardingLogs, zephSpecificHash],
    to: sendToSumo,
  },
  accessPoint: {
    tag: ONBOARDING_MSGIDS.ONBOARDING,
    fields: 'options app phone NASType session timestamp body metrics',
    privacy: [hashFields, bleScanLogCleaner, zephSpecificHash],
  },
  navigation: {
    tag: ONBOARDING_MSGIDS.ONBOARDING,
    fields: 'message app phone NASType session timestamp',
    privacy: [hashFields],
    to: sendToSumo,
  },
  poorConnection: {
    tag: POOR_CONNECTION_MSGID.POOR_CONNECTION_DETECTED,
    fields: 'app body phone NASType userId session timestamp',
    privacy: [hashFields, zephSpecificHash],
    to: sendToSumo,
  },
  backupProgress: {
    tag: BACKUP_PROGRESS_MSGID.UNEXPECTED_PROGRESS_DETECTED,
    fields: 'app body phone NASType userId session timestamp',
    privacy: [hashFields, zephSpecificHash],
    to: sendToSumo,
  },
  cast: {
    fields: 'app phone timestamp userId session message NASType network',
    privacy: [removeFields, hashFields],
    to: persistLogs,
  },
  video: {
    fields: 'videoEventID timeStamp userId session message NASType network',
    privacy: [hashFields],
    to: persistLogs,
  },
  identity: {
    fields: 'timeStamp userId session message NASType network',
    privacy: [hashFields],
    to: persistLogs,
  },
  error: {
    tag: ERROR.CAUGHT,
    fields: 'app phone timestamp session error NASType network',
    privacy: [removeFields, hashFields],
    to: sendToSumo,
  },
  firmwareHelper: {
    tag: 'FIRMWARE_UPDATE_HELPER',
    fields: 'operation app phone timestamp session body NASType network',
    privacy: [removeFields, hashFields],
    to: sendToSumo,
  },
} satisfies Record<string, Kind>;

const now = () => new Date().toISOString();

/** The fields that are read at the moment a record is built, unless its caller gives them. */
const OF_THE_MOMENT: Readonly<Record<string, (state: RootState) => unknown>> = {
  app: getAppVersionAndBuildVersion,
  phone: getDeviceInfoForSumo,
  NASType: getSelectedDeviceEnumTypeId,
  session: getSessionId,
  // An undefined value is dropped by JSON, so without a user the record has no `userId` at all.
  userId: (state) => getUserId(state) || undefined,
  // Gives the route only. Requests bring a `network` of their own, with the type of connection and
  // the route on which they started.
  network: (state) => ({ connRoute: getSelectedDeviceConnectionType(state) }),
  timestamp: now,
  timeStamp: now,
};

/**
 * Builds a record, passes it through the privacy steps, hands it to the kind's destination if
 * there is one, and returns it. Passing undefined as `tag` means the usual tag, which `bleLogs`
 * relies on.
 */
function log({ tag: usualTag = '', fields, privacy, to }: Kind, given: Fields, tag = usualTag): SumoMessage {
  const state = store.getState();
  // The test is whether the name was given, not whether it has a value. A caller can thus keep a
  // field out by giving it as undefined: `{ userId: undefined }` stops the user from being read
  // from the state, and JSON then drops the field.
  const entries = fields.split(' ').map((name) => [name, name in given ? given[name] : OF_THE_MOMENT[name]?.(state)]);
  // By way of JSON the record is a plain copy: it holds on to nothing of its caller's, and cannot refer to itself.
  const plain: SumoMessage = JSON.parse(makeJson({ msgid: MSGID_PREFIX + tag, ...Object.fromEntries(entries) }));
  // The steps work on the plain copy, so whatever they change, the caller's own objects stay as
  // they were.
  const record = [cutPeripheral, ...privacy, cutErrors].reduce((reduced, step) => step(reduced), plain);
  to?.(record);
  return record;
}

/**
 * Tags made of a group and a step joined by a hyphen, which are taken apart before sending.
 */
const REWRITTEN_TAGS: readonly string[] = [
  ONBOARDING_MSGIDS.AUTH_SIGNUP,
  ONBOARDING_MSGIDS.AUTH_LOGIN,
  ONBOARDING_MSGIDS.AUTH_GET_USER_BY_ACCESS_TOKEN,
  ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_ATTACH_USER_WITH_CODE,
  ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_PIP_AND_AUTOUPDATE,
];
/**
 * These are sent with their tag unchanged.
 */
const DISCOVERY_TAGS: readonly string[] = [
  ONBOARDING.CONNECT_ZEPH_TO_CLOUD,
  ONBOARDING.PING_LOCAL_DEVICE,
  ONBOARDING.GET_LOCAL_DEVICES,
];

/** Sign-in and set-up come before anybody could consent, so their requests go at once, and without the person. */
function routeRequest(record: SumoMessage, wholeTag: string, persist: typeof persistLogs) {
  // Only the first word decides: 'AUTH-LOGIN again' is treated as 'AUTH-LOGIN'.
  const [tag = ''] = wholeTag.split(' ');
  const { userId: _, ...anonymous } = record;
  // The first match wins, and a plain 'PING_DEVICE_URL' matches no branch, so its record is
  // dropped. Records that are queued keep their `userId`, for `persist` gets the whole record.
  if (REWRITTEN_TAGS.includes(tag)) modifyAndUploadOnboardingLogs(anonymous, tag);
  else if (DISCOVERY_TAGS.includes(tag)) sendToSumo(anonymous);
  else if (tag !== 'PING_DEVICE_URL') persist(record);
}

/**
 * Turns a tag into a group and a type: 'AUTH-LOGIN' with status 200 becomes the tag 'AUTH' with
 * the message `{ type: 'LOGIN' }`. That message replaces whatever the request had noted.
 */
function modifyAndUploadOnboardingLogs(record: SumoMessage, tag: string) {
  const [group, step] = tag.split('-');
  // Any status outside 200 to 299 counts as refused, and so does a missing one, which is taken as
  // 0. 204 gives 2 and passes; 401 gives 4 and adds '_ERROR'. Groups other than sign-in never get
  // that ending.
  const isRefusedSignIn = group === ONBOARDING_MSGIDS.AUTH && Math.floor((record.responseStatus ?? 0) / 100) !== 2;
  sendToSumo({ ...record, msgid: MSGID_PREFIX + group, message: { type: isRefusedSignIn ? `${step}_ERROR` : step } });
}

/** The record of a request, for `startSumo`. */
export const createSumoMessage = (tag: string, fields: Fields, persist = persistLogs) =>
  routeRequest(log(KINDS.request, fields, tag), tag, persist);

/** The fields of one step of a set-up. */
const setUpStep = (operation: string, body: object | null, dest: string | undefined) => ({
  options: { operation },
  body: { ...body, dest },
  metrics: { durationInMS: (isFields(body) && body.durationInMS) || 0 },
});

/**
 * Needs its own check in `bleLogs`: looked up in `FLOWS` it would find nothing and fall back to
 * the first flow.
 */
const NO_FLOW = -1;
/**
 * Has to stay the place of 'dd' in `FLOWS`, since this number also selects the tag for duplicates.
 */
const DEDUPLICATION_FLOW = 4;
/**
 * Callers pass places in this list as numbers, so its order is part of the interface; a new flow
 * belongs at the end.
 */
const FLOWS = ['zephBleOnboarding', 'zephWiFiSetup', 'crhOnboarding', 'auth0', 'dd'];

/** A step of a set-up, a sign-in or a cleanup of duplicates. `flow` is a place in `FLOWS`, or -1 for none. */
export function bleLogs(operation: string, body: object = {}, flow = 0, withUser = false): void {
  // `setUpStep` puts `dest` after the body's own fields, so a `dest` in the body never survives.
  // The user is left out unless asked for, or unless the operation is 'onboardingUserId'.
  const fields = {
    ...setUpStep(operation, body, flow === NO_FLOW ? undefined : (FLOWS[flow] ?? FLOWS[0])),
    ...(!withUser && operation !== 'onboardingUserId' && { userId: undefined }),
    corid: withUser ? newCorrelationId() : undefined,
  };
  log(KINDS.bluetooth, fields, flow === DEDUPLICATION_FLOW ? DD.AB_DEDUPLICATION : undefined);
}

/**
 * Looks up place 3 by name, so it would follow the flow if the list were reordered.
 */
export const logSignIn = (operation: string, body: object) => bleLogs(operation, body, FLOWS.indexOf('auth0'));

export const logWifiChange = (operation: string, body?: object) =>
  bleLogs(operation, body, FLOWS.indexOf('zephWiFiSetup'));

export const logCleanUp = (operation: string, body?: object) => bleLogs(operation, body, DEDUPLICATION_FLOW);

/** A step that belongs to no flow. */
export const logStep = (operation: string, body: object) => bleLogs(operation, body, NO_FLOW);

/** Builds without sending: on the box's own access point the phone cannot reach the collector. */
export const softApLogsPrepare = (operation: string, body: object = {}, isDeviceLogs = false) =>
  isDeviceLogs
    ? log(KINDS.accessPoint, setUpStep(operation, body, 'sendDeviceLogs'), SETTINGS.SEND_DEVICE_LOGS)
    : log(KINDS.accessPoint, setUpStep(operation, body, LOCAL_DISCOVERY_LOGS_DESTINATION));

/**
 * The record has been through its privacy steps before it is sent, and the caller does not get to
 * wait for the sending.
 */
export const softApLogsPrepareAndSend = (operation: string, body?: object) =>
  void sendToSumo(softApLogsPrepare(operation, body));

/**
 * Its kind names no `userId`, so the record goes out without the person.
 */
export const navigationLogsUpload = (type: string) => void log(KINDS.navigation, { message: { type } });

/**
 * Without `wifi` the readings are all undefined and disappear, leaving only the average and the
 * device in the body.
 */
export function poorNetworkConnectionLogsUpload(deviceId: string, wifi: DeviceWifi | undefined, averageRssi: number) {
  const { rssi: currentRssi, frequency, linkSpeed, signalLevel, ssid } = wifi ?? {};
  log(KINDS.poorConnection, { body: { averageRssi, currentRssi, deviceId, frequency, linkSpeed, signalLevel, ssid } });
}

export const sendBackupProgressLogs = (body: object) => void log(KINDS.backupProgress, { body });

/**
 * The default applies to undefined only; the record then holds an empty object as its message, not
 * a missing field.
 */
export const chromecastSumoMessage = (tag: string, message: unknown = {}) => void log(KINDS.cast, { message }, tag);

export const videoPlayerSumoMessage = (tag: string, message: unknown = {}, videoEventID = '') =>
  void log(KINDS.video, { videoEventID, message }, tag);

/**
 * Has no default, so a call without a message leaves the field out.
 */
export const cognitoSumoMessage = (tag: string, message?: unknown) => void log(KINDS.identity, { message }, tag);

/**
 * The stack is taken first, as it tells where the error arose; an object without one gives its
 * message, and anything else is logged as it is.
 */
export const errorSumoMessage = (error: unknown) =>
  void log(KINDS.error, { error: isFields(error) ? error.stack || error.message : error });

/**
 * Here `operation` is a field at the top of the record, not within `options` as in the steps of a
 * set-up.
 */
export const sendFuhLogs = (operation: string, body?: object) => void log(KINDS.firmwareHelper, { operation, body });
