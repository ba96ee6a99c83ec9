// The three ways in which the signed-in person is attached to a box.
import { put, select } from 'typed-redux-saga';
import { ONBOARDING_MSGIDS } from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { navToScene } from '@/navigation/nav';
import { localCodeAttachment, securityCodeAttachment } from '@/net/endpoints/cloud/attachment';
import { getUserDevices } from '@/net/endpoints/cloud/registry';
import { isRefusal, refusalOf, statusOf } from '@/net/http/errors';
import { bleLogs, navigationLogsUpload } from '@/net/logs/records';
import { action } from '@/store/actions/action';
import { multiDevice, onBoarding } from '@/store/actions/box/onboarding';
import { hasErrored } from '@/store/requests/outcomes';
import { requestSequence } from '@/store/requests/requestSequence';
import {
  getCurrentDeviceID,
  getDeviceServiceCredentials,
  getDevices,
  getSecurityCode,
  getSecurityCodeDeviceOfflineLoop,
} from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import type { AttachedDeviceRecord } from '@/store/state/box/onboarding';
import { ENTER_DEVICE_CODE, ONBOARDING } from '@/store/types/box/onboarding';
import { latest } from '@/store/workflows/watch';
import { watchStartLocalDevicesDiscovery } from './discovery';
import { isEnterSecurityCodeSucceeded } from './state';

const { SEARCH_FOR_SECURITY_CODE } = ENTER_DEVICE_CODE;
const { LOCAL_CODE_ATTACHMENT, CONNECT_ZEPH_TO_CLOUD } = ONBOARDING;

/** How each way names its request, and a refusal in the logs. */
const WAYS = {
  securityCode: {
    meta: { activity: SEARCH_FOR_SECURITY_CODE },
    msgid: ONBOARDING_MSGIDS.ONBOARDING_ONBOARDING_ATTACH_USER_WITH_CODE,
    operation: 'CRH_SECURITY_CODE_ATTACHMENT',
    flow: 3,
  },
  homeNetwork: {
    meta: { activity: LOCAL_CODE_ATTACHMENT, path: LOCAL_CODE_ATTACHMENT },
    msgid: LOCAL_CODE_ATTACHMENT,
    operation: 'CRH_LOCAL_CODE_ATTACHMENT',
    flow: 3,
  },
  wifiSetUp: {
    meta: { activity: CONNECT_ZEPH_TO_CLOUD, path: CONNECT_ZEPH_TO_CLOUD },
    msgid: CONNECT_ZEPH_TO_CLOUD,
    operation: 'ULO_LOCAL_CODE_ATTACHMENT',
    flow: 0,
  },
} as const;

/** How the refusal of a box begins whose firmware is too old to take an owner. */
const BLOCKED_BY_FIRMWARE = 'Network error with code 400 and body :{"error":{"message":"ADMIN_ATTACH';

const ALREADY_ATTACHED = 409;

type Attach = () => Promise<AttachedDeviceRecord | undefined>;

/** Who has lost the registry's answer may be attached already, and would be refused for ever. The list of their boxes tells. */
async function attachOrFind(
  attach: Attach,
  list: () => Promise<DeviceRecord[]>,
  isNew: (box: DeviceRecord) => boolean,
): Promise<AttachedDeviceRecord | undefined> {
  let failure: unknown;
  try {
    const attached = await attach();
    // The registry may name no model, and the store passes over a reply without any word of it.
    if (attached?.deviceId) return { type: '', ...attached };
  } catch (error) {
    if (isRefusal(error) && statusOf(error) !== ALREADY_ATTACHED) throw error;
    failure = error;
  }
  const box = (await list().catch(() => [])).find(isNew);
  if (failure && !box) throw failure;
  return box && { deviceId: box.deviceId, type: box.type, adminFlag: box.ownerAccess, status: box.attachedStatus };
}

/** A local code needs the id of its box; a security code names the box by itself. */
function* attachTo(
  { meta, msgid, operation, flow }: (typeof WAYS)[keyof typeof WAYS],
  code: string,
  deviceId?: string,
) {
  const { deviceUrl = '', idToken = '', userId = '' } = yield* select(getDeviceServiceCredentials);
  const known = (yield* select(getDevices)).map((box) => box.deviceId);
  const attach: Attach = () =>
    deviceId === undefined
      ? securityCodeAttachment(deviceUrl, idToken, code, userId, msgid)
      : localCodeAttachment(deviceUrl, idToken, code, userId, deviceId, msgid);
  const list = () => getUserDevices(deviceUrl, userId, idToken, `${meta.activity}_devices`);
  const isNew = (box: DeviceRecord) => (deviceId ? box.deviceId === deviceId : !known.includes(box.deviceId));
  const outcome = yield* requestSequence([attachOrFind, attach, list, isNew], meta);

  const errMsg = hasErrored(outcome) ? refusalOf(outcome.payload) : undefined;
  if (!errMsg?.startsWith(BLOCKED_BY_FIRMWARE)) return;
  yield* put(onBoarding.onAttachAdminError());
  bleLogs('adminAttachBlockedFw', { errMsg, operation }, flow);
}

function* doSecurityCodeAttachment() {
  yield* attachTo(WAYS.securityCode, yield* select(getSecurityCode));
}

function* multiDeviceSecurityDeviceId({ payload }: { readonly payload?: AttachedDeviceRecord }) {
  if (payload?.deviceId && (yield* select(getCurrentDeviceID)))
    yield* put(multiDevice.onMultiDeviceAttachToDeviceId(payload.deviceId));
}

/** A step of the search on the home network, or of the code entry. */
export const logSetUp = (operation: string, body: object) => bleLogs(operation, body, 2);

export function openTroubleShootingSteps() {
  navToScene('troubleShootingSteps1');
  navigationLogsUpload(ONBOARDING_MSGIDS.ONBOARDING_TROUBLESHOOTING_PAGE_RENDERED);
}

/** The steps open by themselves only the first time that the box is offline. */
function* deviceOfflineLoopTroubleShootingSteps() {
  if (IS_ULO || (yield* select(getSecurityCodeDeviceOfflineLoop))) return;
  openTroubleShootingSteps();
  yield* put(action(ENTER_DEVICE_CODE.DEVICE_OFFLINE_LOOP_COMPLETED));
}

const watchForSearchForSecurityCode = latest(SEARCH_FOR_SECURITY_CODE, doSecurityCodeAttachment);
const watchForEnterSecurityCodeSucceeded = latest(isEnterSecurityCodeSucceeded, multiDeviceSecurityDeviceId);
const watchForSecurityCodeAttachDeviceOfflineCase = latest(
  ENTER_DEVICE_CODE.DEVICE_OFFLINE,
  deviceOfflineLoopTroubleShootingSteps,
);
const watchForLocalCodeAttachment = latest(LOCAL_CODE_ATTACHMENT, ({ payload }) =>
  attachTo(WAYS.homeNetwork, payload.localCode, payload.deviceId),
);
const watchLocalCodeZephAttaching = latest(CONNECT_ZEPH_TO_CLOUD, ({ payload }) =>
  attachTo(WAYS.wifiSetUp, payload.localCode, payload.id),
);

export const attachmentWatchers = [
  watchForSearchForSecurityCode,
  watchForEnterSecurityCodeSucceeded,
  watchForSecurityCodeAttachDeviceOfflineCase,
  watchForLocalCodeAttachment,
  watchLocalCodeZephAttaching,
  watchStartLocalDevicesDiscovery,
];
