import type { DeviceNetwork } from './devices';

/** What the device registry answers when a person has been attached to a box. */
export interface AttachedDeviceRecord {
  readonly deviceId?: string;
  readonly type?: string;
  readonly deviceType?: string;
  /** The person became the owner. */
  readonly adminFlag?: boolean;
  readonly status?: string;
}

/** A box on the phone's network, as the device registry lists it. */
export interface LocalDeviceRecord {
  readonly deviceId: string;
  readonly type?: string;
  readonly name?: string;
  readonly serialNumber?: string;
  readonly network?: DeviceNetwork;
}

/** A box that has answered on the phone's network with its codes. */
export interface FoundDeviceRecord extends Partial<LocalDeviceRecord> {
  readonly id?: string;
  readonly localCode: string;
  readonly securityCode: string;
}

export interface OnboardingState {
  /** The box that the person has been attached to, whichever way, until they are led to it or have left the set-up. */
  readonly attachedDevice: AttachedDeviceRecord;
  readonly enterSecurityCode: {
    readonly alreadyOnboardedError: boolean;
    /** The steps for a box that is offline have been shown once. */
    readonly deviceOfflineLoopCompleted: boolean;
    readonly isDeviceOffline: boolean;
    readonly isInvalidSecurityCode: boolean;
    readonly onboardingBlockedError: boolean;
    readonly ownerStatus: AttachedDeviceRecord;
    readonly requestFailed: boolean;
    readonly requestStart: boolean;
    readonly securityCode: string;
    readonly unknownError: boolean;
    readonly userAgreementStatus: boolean;
    readonly userAlreadyAttached: boolean;
  };
  readonly localDeviceDiscovery: {
    readonly alreadyOnboardedError: boolean;
    readonly localAttachmentDevice: AttachedDeviceRecord;
    readonly localAttachmentSpinner: boolean;
    readonly localDeviceSearchInProgress: boolean | null;
    readonly localDevicesFound: readonly FoundDeviceRecord[];
    readonly localDevicesSearchRetry: boolean | null;
    readonly localDevicesToSearch: readonly LocalDeviceRecord[];
  };
  readonly zephBoarding: {
    readonly bleConnectedUloId: string;
    readonly boarding: boolean;
    readonly device: AttachedDeviceRecord;
    readonly kinfoldPage: boolean;
    /** The question about analytics has been answered since the last box was attached. */
    readonly userFinishedPip: boolean;
  };
}

export const onboarding: OnboardingState = {
  attachedDevice: {},
  enterSecurityCode: {
    alreadyOnboardedError: false,
    deviceOfflineLoopCompleted: false,
    isDeviceOffline: false,
    isInvalidSecurityCode: false,
    onboardingBlockedError: false,
    ownerStatus: {},
    requestFailed: false,
    requestStart: false,
    securityCode: '',
    unknownError: false,
    userAgreementStatus: false,
    userAlreadyAttached: false,
  },
  localDeviceDiscovery: {
    alreadyOnboardedError: false,
    localAttachmentDevice: {},
    localAttachmentSpinner: false,
    localDeviceSearchInProgress: null,
    localDevicesFound: [],
    localDevicesSearchRetry: null,
    localDevicesToSearch: [],
  },
  zephBoarding: { bleConnectedUloId: '', boarding: false, device: {}, kinfoldPage: false, userFinishedPip: false },
};

interface MultiDeviceOnboardingState {
  /** The box that a person who already has one is attaching. */
  readonly deviceId: string;
}

export const multiDeviceOnboarding: MultiDeviceOnboardingState = { deviceId: '' };
