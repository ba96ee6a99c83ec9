// Where the page that sends a box's logs stands, and what moves it on.
import { ios13Device, isAndroid } from '@/config/checks';
import type { FirstStep } from '@/features/setup/accessPoint/approach';
import type { Archive } from './archive';

/** Each is one screen. The two about location are for Android. */
export type Step =
  | FirstStep
  | 'locationNeeded'
  | 'locationOff'
  | 'connected'
  | 'downloading'
  | 'downloaded'
  | 'downloadFailed'
  | 'rejoinHome'
  | 'uploading'
  | 'uploaded'
  | 'uploadFailed'
  | 'connectionFailed';

export interface Flow {
  readonly step: Step;
  /** The phone's network, as it was last read. */
  readonly currentWifiSsid: string;
  readonly serialNumber?: unknown;
  /** In bytes. */
  readonly received: number;
  /** Once it is on the phone. */
  readonly archive?: Archive;
  /** From 0 to 1. */
  readonly sent: number;
  /** Why a transfer has failed. */
  readonly error: string;
}

export const START: Flow = {
  step: isAndroid || ios13Device ? 'checking' : 'pressReset',
  currentWifiSsid: '',
  received: 0,
  sent: 0,
  error: '',
};

export type FlowEvent =
  | { readonly type: 'moved' | 'startedOver'; readonly step: Step }
  | { readonly type: 'wifiRead'; readonly name: string }
  | { readonly type: 'greeted'; readonly serialNumber: unknown }
  | { readonly type: 'received'; readonly bytes: number }
  | { readonly type: 'downloaded'; readonly archive: Archive; readonly bytes: number }
  | { readonly type: 'sent'; readonly fraction: number }
  | { readonly type: 'downloadFailed' | 'uploadFailed'; readonly error: string };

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
    case 'received':
      return { ...flow, received: event.bytes };
    case 'downloaded':
      return { ...flow, step: 'downloaded', archive: event.archive, received: event.bytes };
    case 'sent':
      return { ...flow, sent: event.fraction };
    case 'downloadFailed':
    case 'uploadFailed':
      return { ...flow, step: event.type, error: event.error, sent: 0 };
  }
}
