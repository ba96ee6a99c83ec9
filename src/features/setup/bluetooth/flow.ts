// Where the set-up over Bluetooth stands, and what moves it on.
import type { ZephPeripheral } from '../link/link';
import type { Obstacle } from '../link/readiness';
import { type Choosing, type ChoosingEvent, choose, NOTHING_CHOSEN } from '../networks/choosing';

/** Each is one screen. "checking" and "accessPoint" show nothing of their own. */
export type Step =
  | Obstacle
  | 'checking'
  | 'firstScan'
  | 'laterScan'
  | 'resetBluetooth'
  | 'restartPhone'
  | 'devicePower'
  | 'checkLight'
  | 'accessPoint'
  | 'found'
  | 'connected'
  | 'gettingReady'
  | 'noInternet'
  | 'retry'
  | 'support';

export interface Flow extends Choosing<Step> {
  readonly emptyScans: number;
  /** A scan of this visit has ended before its time. */
  readonly hasEndedEarly: boolean;
  readonly found: readonly ZephPeripheral[];
  /** The box that is being connected. */
  readonly connectingId?: string;
  /** Which of the texts of "gettingReady" shows. */
  readonly label: number;
  /** One of `ZEPH_DEVICE_ID`. */
  readonly retryScreenState: string;
  readonly hasRetried: boolean;
}

export const START: Flow = {
  ...NOTHING_CHOSEN,
  step: 'checking',
  emptyScans: 0,
  hasEndedEarly: false,
  found: [],
  label: 0,
  retryScreenState: '',
  hasRetried: false,
};

export type FlowEvent =
  | ChoosingEvent
  | { readonly type: 'moved' | 'startedOver'; readonly step: Step }
  | { readonly type: 'obstacleMet'; readonly obstacle?: Obstacle }
  | { readonly type: 'scanStarted' | 'labelPassed' | 'retried' }
  | { readonly type: 'scanEnded'; readonly found: readonly ZephPeripheral[]; readonly isEarly: boolean }
  | { readonly type: 'boxChosen'; readonly id: string }
  | { readonly type: 'joined'; readonly name?: string }
  | { readonly type: 'gaveUp'; readonly code: string };

const LABELS = 3;

/** What follows on the first, the second and the third scan without a box. */
const LADDER: readonly Step[] = ['laterScan', 'devicePower', 'accessPoint'];

export const mayScanAgain = ({ emptyScans }: Flow) => emptyScans < LADDER.length;

const anew = ({ hasEndedEarly }: Flow, step: Step): Flow => ({ ...START, hasEndedEarly, step });

function afterEmptyScan(flow: Flow, isEarly: boolean): Flow {
  const counted = { ...flow, emptyScans: flow.emptyScans + 1 };
  if (!isEarly) return { ...counted, step: LADDER[flow.emptyScans] ?? 'laterScan' };
  return { ...counted, hasEndedEarly: true, step: flow.hasEndedEarly ? 'restartPhone' : 'resetBluetooth' };
}

export function next(flow: Flow, event: FlowEvent): Flow {
  switch (event.type) {
    case 'moved':
      return { ...flow, step: event.step };
    case 'startedOver':
      return anew(flow, event.step);
    case 'obstacleMet':
      if (event.obstacle === 'bluetoothOff') return anew(flow, event.obstacle);
      return { ...flow, step: event.obstacle ?? 'checking' };
    case 'scanStarted':
      return { ...anew(flow, flow.emptyScans ? 'laterScan' : 'firstScan'), emptyScans: flow.emptyScans };
    case 'scanEnded':
      return event.found.length ? { ...flow, step: 'found', found: event.found } : afterEmptyScan(flow, event.isEarly);
    case 'boxChosen':
      return { ...flow, connectingId: event.id };
    case 'joined':
      return { ...flow, step: 'connected', choice: { ...flow.choice, name: event.name ?? flow.choice.name } };
    case 'labelPassed':
      return { ...flow, label: (flow.label + 1) % LABELS };
    case 'gaveUp':
      return { ...flow, step: 'retry', retryScreenState: event.code };
    case 'retried':
      return { ...flow, step: 'gettingReady', hasRetried: true };
    default:
      return { ...flow, ...choose(flow, event) };
  }
}
