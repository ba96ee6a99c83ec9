// Where the set-up over the box's access point stands, and what moves it on.
import { ios13Device } from '@/config/checks';
import type { ZephAccessPoint } from '../link/formats';
import type { FirstStep } from './approach';
import type { DeviceKey } from './formats';

/** Each is one screen. */
export type Step =
  | FirstStep
  | 'connected'
  | 'networks'
  | 'password'
  | 'otherNetwork'
  | 'joining'
  | 'rejoinHome'
  | 'checkLight'
  | 'searching'
  | 'found'
  | 'failed'
  | 'support';

export interface Flow {
  readonly step: Step;
  /** The phone's network, as it was last read. */
  readonly currentWifiSsid: string;
  readonly serialNumber?: unknown;
  readonly publicKey: DeviceKey | null;
  readonly networks: readonly ZephAccessPoint[];
  readonly isListing: boolean;
  /** The network that the person has picked or typed. Its password stays in the form. */
  readonly wifiName: string;
  /** The box whose attachment was last asked for. */
  readonly chosenId?: string;
}

export const START: Flow = {
  step: ios13Device ? 'checking' : 'pressReset',
  currentWifiSsid: '',
  publicKey: null,
  networks: [],
  isListing: false,
  wifiName: '',
};

export type FlowEvent =
  | { readonly type: 'moved' | 'startedOver'; readonly step: Step }
  | { readonly type: 'wifiRead' | 'networkChosen' | 'sent'; readonly name: string }
  | { readonly type: 'greeted'; readonly serialNumber: unknown }
  | { readonly type: 'keyChanged'; readonly publicKey: DeviceKey | null }
  | { readonly type: 'listingStarted' | 'listingGivenUp' }
  | { readonly type: 'listed'; readonly networks: readonly ZephAccessPoint[] }
  | { readonly type: 'boxChosen'; readonly id: string };

export function next(flow: Flow, event: FlowEvent): Flow {
  switch (event.type) {
    case 'moved':
      return { ...flow, step: event.step };
    case 'startedOver':
      return { ...START, step: event.step };
    case 'wifiRead':
      return { ...flow, currentWifiSsid: event.name };
    case 'greeted':
      return { ...flow, step: 'connected', serialNumber: event.serialNumber };
    case 'keyChanged':
      return { ...flow, publicKey: event.publicKey };
    case 'listingStarted':
      return { ...flow, isListing: true };
    case 'listingGivenUp':
      return { ...flow, isListing: false };
    case 'listed': {
      // A late list must not close a form that the person has opened meanwhile.
      const step = flow.step === 'connected' ? 'networks' : flow.step;
      return { ...flow, step, networks: event.networks, isListing: false };
    }
    case 'networkChosen':
      return { ...flow, step: 'password', wifiName: event.name };
    case 'sent':
      return { ...flow, step: 'joining', wifiName: event.name };
    case 'boxChosen':
      return { ...flow, chosenId: event.id };
  }
}
