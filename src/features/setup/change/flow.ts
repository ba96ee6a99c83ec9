// Where the change of an installed box's Wi-Fi stands, and what moves it on.
import { type ConnectionInfoRecord, NO_ADDRESS } from '../link/formats';
import type { Obstacle } from '../link/readiness';
import { type Choosing, type ChoosingEvent, choose, NOTHING_CHOSEN } from '../networks/choosing';

/** How the box fares. "online" is a box that is where it was, "moved" one that has taken the new network. */
export type Status = 'online' | 'moved' | 'noInternet';

/** Each is one screen. "checking" shows nothing of its own. */
type Step = Obstacle | Status | 'checking' | 'firstScan' | 'laterScan' | 'connecting' | 'support';

export interface Flow extends Choosing<Step> {
  readonly emptyScans: number;
  /** The network that the box has last named. */
  readonly wifiName: string;
  readonly connectedToRouter: boolean;
}

export const START: Flow = {
  ...NOTHING_CHOSEN,
  step: 'checking',
  emptyScans: 0,
  wifiName: '',
  connectedToRouter: false,
};

export type FlowEvent =
  | ChoosingEvent
  | { readonly type: 'moved' | 'startedOver'; readonly step: Step }
  | { readonly type: 'scanStarted' | 'scanEndedEmpty' }
  | { readonly type: 'reported'; readonly status: Status; readonly record: ConnectionInfoRecord };

const MOST_SCANS = 3;

export function next(flow: Flow, event: FlowEvent): Flow {
  switch (event.type) {
    case 'moved':
      return { ...flow, step: event.step };
    case 'startedOver':
      return { ...START, step: event.step };
    case 'scanStarted':
      return { ...flow, step: flow.emptyScans ? 'laterScan' : 'firstScan' };
    case 'scanEndedEmpty': {
      const emptyScans = flow.emptyScans + 1;
      return emptyScans < MOST_SCANS ? { ...flow, step: 'laterScan', emptyScans } : { ...START, step: 'support' };
    }
    case 'reported': {
      const { name, ip } = event.record;
      return { ...flow, step: event.status, wifiName: name, connectedToRouter: !!ip && ip !== NO_ADDRESS };
    }
    default:
      return { ...flow, ...choose(flow, event) };
  }
}
