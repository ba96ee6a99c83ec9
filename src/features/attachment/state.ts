// What is known of a box while it is being found and attached.
import { when } from '@/store/match';
import { on, record, reducer } from '@/store/reducer';
import { ended, errored, succeeded } from '@/store/requests/outcomes';
import {
  type AttachedDeviceRecord,
  type FoundDeviceRecord,
  onboarding as initial,
  type LocalDeviceRecord,
  multiDeviceOnboarding as noFurtherBox,
  type OnboardingState,
} from '@/store/state/box/onboarding';
import { PRODUCT_IMPROVEMENT } from '@/store/types/app/agreements';
import { CREATE_ACCOUNT, REHYDRATE } from '@/store/types/app/session';
import { ENTER_DEVICE_CODE, MULTI_DEVICE, ONBOARDING } from '@/store/types/box/onboarding';

const BY_SECURITY_CODE = ENTER_DEVICE_CODE.SEARCH_FOR_SECURITY_CODE;
const BY_LOCAL_CODE = [ONBOARDING.LOCAL_CODE_ATTACHMENT, ONBOARDING.CONNECT_ZEPH_TO_CLOUD];

const attached = (...activity: string[]) => succeeded<AttachedDeviceRecord | undefined>({ activity });
const isAttached = attached(BY_SECURITY_CODE, ...BY_LOCAL_CODE);
export const isEnterSecurityCodeSucceeded = attached(BY_SECURITY_CODE);

/** The registry names the model under either of two names. */
function typed(device?: AttachedDeviceRecord): AttachedDeviceRecord {
  const type = device?.type || device?.deviceType;
  return { ...device, ...(type && { type }) };
}

/** Even if only to say that it is unknown. */
const mentionsModel = (device: AttachedDeviceRecord) => 'type' in device || 'deviceType' in device;

const set =
  <State>(changes: Partial<NoInfer<State>>) =>
  (state: State): State => ({ ...state, ...changes });

export const multiDeviceOnboarding = reducer(
  noFurtherBox,
  on(MULTI_DEVICE.ATTACHED_TO_DEVICE_ID, (_, { payload }) => ({ deviceId: payload })),
  on([MULTI_DEVICE.CLEAR_STATE, CREATE_ACCOUNT.CLEAR_STATE, ONBOARDING.CLEAR_ONBOARDING_STATE], () => noFurtherBox),
);

const attachedDevice = reducer(
  initial.attachedDevice,
  on(isAttached, (state, { payload }) => (payload && mentionsModel(payload) ? typed(payload) : state)),
  on([ONBOARDING.GET_LOCAL_DEVICES, ONBOARDING.CLEAR_ONBOARDING_STATE], () => initial.attachedDevice),
);

/** An attach fails for one cause at a time. */
const NO_CAUSE = {
  alreadyOnboardedError: false,
  isDeviceOffline: false,
  isInvalidSecurityCode: false,
  unknownError: false,
  userAlreadyAttached: false,
};
const NO_ERROR = { ...NO_CAUSE, requestFailed: false };

const enterSecurityCode = reducer(
  initial.enterSecurityCode,
  on(ENTER_DEVICE_CODE.SECURITY_CODE, (state, { payload }) => ({
    ...state,
    securityCode: payload,
    alreadyOnboardedError: false,
    requestFailed: false,
    unknownError: false,
  })),
  on(BY_SECURITY_CODE, set({ requestStart: true })),
  on(isEnterSecurityCodeSucceeded, (state, { payload }) => ({
    ...state,
    ...NO_ERROR,
    ownerStatus: typed(payload),
    requestStart: false,
  })),
  on(errored({ activity: BY_SECURITY_CODE }), (state) => ({
    ...state,
    requestStart: false,
    requestFailed: true,
    unknownError:
      state.unknownError || !(state.isInvalidSecurityCode || state.isDeviceOffline || state.userAlreadyAttached),
  })),
  on(ONBOARDING.DEVICE_ONBOARDED_BY_ANOTHER_USER, set({ alreadyOnboardedError: true })),
  on(ENTER_DEVICE_CODE.SECURITY_CODE_INVALID_ERROR, set({ ...NO_ERROR, isInvalidSecurityCode: true })),
  on(ENTER_DEVICE_CODE.DEVICE_OFFLINE, set({ ...NO_ERROR, isDeviceOffline: true })),
  on(ENTER_DEVICE_CODE.DEVICE_OFFLINE_LOOP_COMPLETED, set({ deviceOfflineLoopCompleted: true })),
  on(ENTER_DEVICE_CODE.UNKNOWN_ERROR, set({ ...NO_CAUSE, unknownError: true })),
  on(ENTER_DEVICE_CODE.USER_ALREADY_ATTACHED, set({ ...NO_CAUSE, userAlreadyAttached: true })),
  on(PRODUCT_IMPROVEMENT.AGREEMENT_STATUS, (state, { payload }) =>
    payload ? { ...state, userAgreementStatus: payload.status } : state,
  ),
  on(ENTER_DEVICE_CODE.CLEAR_ALL_SECURITY_CODE_ERRORS, set(NO_ERROR)),
  on(ONBOARDING.CLEAR_ERRORED_ATTACH_USER_TO_DEVICE, set({ alreadyOnboardedError: false })),
  on(ONBOARDING.ATTACH_ADMIN_ERROR, set({ onboardingBlockedError: true })),
  on(
    [REHYDRATE.DONE, ENTER_DEVICE_CODE.CLEAR_STATE, ONBOARDING.CLEAR_ONBOARDING_STATE],
    () => initial.enterSecurityCode,
  ),
);

/** The entries of the registry's list of boxes nearby; nothing when the reply holds no list. */
export function listedIn(reply: unknown): LocalDeviceRecord[] | undefined {
  const list = (reply as { data?: unknown } | undefined)?.data;
  return Array.isArray(list) ? list.filter(Boolean) : undefined;
}

const hasCodes = (reply?: Partial<FoundDeviceRecord>): reply is FoundDeviceRecord =>
  typeof reply?.securityCode === 'string' && typeof reply.localCode === 'string';

const withId = <Device extends { readonly deviceId?: string }>(devices: readonly Device[], id?: string) =>
  devices.find(({ deviceId }) => deviceId === id);

const localDeviceDiscovery = reducer(
  initial.localDeviceDiscovery,
  // The boxes of an earlier search would be offered with codes that may no longer hold.
  on(ONBOARDING.GET_LOCAL_DEVICES, set({ localDeviceSearchInProgress: true, localDevicesFound: [] })),
  on(succeeded({ activity: ONBOARDING.GET_LOCAL_DEVICES }), (state, { payload }) => ({
    ...state,
    localDevicesToSearch: listedIn(payload) ?? [],
    localAttachmentDevice: {},
    localDevicesFound: [],
    localDeviceSearchInProgress: true,
  })),
  on(
    succeeded<Partial<FoundDeviceRecord> | undefined>({ activity: ONBOARDING.PING_LOCAL_DEVICE }),
    (state, { payload }) => {
      if (!hasCodes(payload)) return state;
      const found = { ...withId(state.localDevicesToSearch, payload.id), ...payload };
      return { ...state, localDevicesFound: [...state.localDevicesFound, found] };
    },
  ),
  on(ONBOARDING.GET_LOCAL_DEVICES_DONE, (state, { payload: isRetry }) => ({
    ...state,
    localDeviceSearchInProgress: false,
    ...(isRetry && { localAttachmentSpinner: false, localDevicesSearchRetry: true }),
  })),
  on(ONBOARDING.LOCAL_CODE_ATTACHMENT, set({ localAttachmentSpinner: true })),
  on(attached(ONBOARDING.LOCAL_CODE_ATTACHMENT), (state, { payload }) => ({
    ...state,
    localAttachmentDevice: { ...withId(state.localDevicesFound, payload?.deviceId), ...typed(payload) },
    localAttachmentSpinner: false,
  })),
  on(ended({ activity: ONBOARDING.LOCAL_CODE_ATTACHMENT }), set({ localAttachmentSpinner: false })),
  on(isEnterSecurityCodeSucceeded, (state, { payload }) => ({ ...state, localAttachmentDevice: typed(payload) })),
  on(ONBOARDING.DEVICE_ONBOARDED_BY_ANOTHER_USER, set({ alreadyOnboardedError: true })),
  on(
    [ONBOARDING.CLEAR_ERRORED_ATTACH_USER_TO_DEVICE, ENTER_DEVICE_CODE.CLEAR_STATE],
    set({ alreadyOnboardedError: false }),
  ),
  // Whatever was under way has ended with the app, and nothing would ever take these two back.
  on(
    REHYDRATE.DONE,
    set({ alreadyOnboardedError: false, localAttachmentSpinner: false, localDeviceSearchInProgress: null }),
  ),
  on(CREATE_ACCOUNT.CLEAR_STATE, () => initial.localDeviceDiscovery),
  on(ONBOARDING.CLEAN_FOUND_LOCAL_SORELO_DEVICES, set({ localDevicesFound: [] })),
);

const zephBoarding = reducer(
  initial.zephBoarding,
  on(attached(...BY_LOCAL_CODE), (state, { payload }) => ({
    ...state,
    boarding: true,
    device: typed(payload),
    userFinishedPip: false,
  })),
  on(isEnterSecurityCodeSucceeded, set({ userFinishedPip: false })),
  on(
    succeeded({ activity: [PRODUCT_IMPROVEMENT.AUTH0_ACCOUNT_PIP, PRODUCT_IMPROVEMENT.PRODUCT_SERVICE_ACCOUNT_PIP] }),
    set({ userFinishedPip: true }),
  ),
  on(
    when(ONBOARDING.SET_BLE_CONNECTED_ULO_ID, ({ payload }) => typeof payload === 'string'),
    (state, { payload }) => ({ ...state, bleConnectedUloId: payload }),
  ),
  on(ONBOARDING.SHOW_KINFOLD_ONBOARDING, set({ kinfoldPage: true })),
  on(ONBOARDING.CLEAR_ONBOARDING_STATE, () => initial.zephBoarding),
);

export const onboarding = record<OnboardingState>({
  attachedDevice,
  enterSecurityCode,
  localDeviceDiscovery,
  zephBoarding,
});
