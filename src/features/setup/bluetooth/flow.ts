// Where the set-up over Bluetooth stands, and what moves it on.
import type { ZephAccessPoint } from '../link/formats';
import type { ZephPeripheral } from '../link/link';
import type { Obstacle } from '../link/readiness';
import type { SecurityLevel } from '../networks/OtherNetwork';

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
  | 'networks'
  | 'password'
  | 'otherNetwork'
  | 'joining'
  | 'connected'
  | 'gettingReady'
  | 'noInternet'
  | 'retry'
  | 'support';

/** The network that the person has picked or typed. Its password stays in the form. */
export interface Choice {
  readonly name: string;
  /** Only of one that was typed. */
  readonly security?: SecurityLevel;
  readonly isSent?: boolean;
}

export interface Flow {
  readonly step: Step;
  readonly emptyScans: number;
  /** A scan of this visit has ended before its time. */
  readonly hasEndedEarly: boolean;
  readonly found: readonly ZephPeripheral[];
  /** The box that is being connected. */
  readonly connectingId?: string;
  /** None while they are being read. */
  readonly networks?: readonly ZephAccessPoint[];
  readonly choice: Choice;
  readonly isReconnecting: boolean;
  /** Which of the texts of "gettingReady" shows. */
  readonly label: number;
  /** One of `ZEPH_DEVICE_ID`. */
  readonly retryScreenState: string;
  readonly hasRetried: boolean;
}

export const START: Flow = {
  step: 'checking',
  emptyScans: 0,
  hasEndedEarly: false,
  found: [],
  choice: { name: '' },
  isReconnecting: false,
  label: 0,
  retryScreenState: '',
  hasRetried: false,
};

export type FlowEvent =
  | { readonly type: 'moved' | 'startedOver'; readonly step: Step }
  | { readonly type: 'obstacleMet'; readonly obstacle?: Obstacle }
  | { readonly type: 'scanStarted' | 'listingStarted' | 'returned' | 'labelPassed' | 'retried' }
  | { readonly type: 'scanEnded'; readonly found: readonly ZephPeripheral[]; readonly isEarly: boolean }
  | { readonly type: 'boxChosen'; readonly id: string }
  | { readonly type: 'listed'; readonly networks: readonly ZephAccessPoint[] }
  | { readonly type: 'networkChosen' | 'sent'; readonly choice: Choice }
  | { readonly type: 'refused'; readonly isWrongPassword: boolean }
  | { readonly type: 'joined'; readonly name?: string }
  | { readonly type: 'gaveUp'; readonly code: string };

const LABELS = 3;

/** What follows on the first, the second and the third scan without a box. */
const LADDER: readonly Step[] = ['laterScan', 'devicePower', 'accessPoint'];

export const mayScanAgain = ({ emptyScans }: Flow) => emptyScans < LADDER.length;

/** The list shows, or a form that was opened from it. */
export const isChoosing = ({ step, choice }: Flow) =>
  step === 'networks' || ((step === 'password' || step === 'otherNetwork') && !choice.isSent);

const anew = ({ hasEndedEarly }: Flow, step: Step): Flow => ({ ...START, hasEndedEarly, step });

const formOf = ({ security }: Choice) => (security === undefined ? 'password' : 'otherNetwork');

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
    case 'listingStarted':
      return { ...flow, step: 'networks', networks: undefined };
    case 'listed':
      return { ...flow, networks: event.networks };
    case 'networkChosen':
      return { ...flow, step: formOf(event.choice), choice: event.choice };
    case 'sent':
      return { ...flow, step: 'joining', choice: { ...event.choice, isSent: true }, isReconnecting: false };
    case 'returned':
      return { ...flow, isReconnecting: true };
    case 'refused':
      return { ...flow, step: event.isWrongPassword ? formOf(flow.choice) : 'networks' };
    case 'joined':
      return { ...flow, step: 'connected', choice: { ...flow.choice, name: event.name ?? flow.choice.name } };
    case 'labelPassed':
      return { ...flow, label: (flow.label + 1) % LABELS };
    case 'gaveUp':
      return { ...flow, step: 'retry', retryScreenState: event.code };
    case 'retried':
      return { ...flow, step: 'gettingReady', hasRetried: true };
  }
}
