// What the dialog says, from the drive, the job and the offer that the person has chosen.
import { USB_EXPORT_ENABLED } from '@/config/flags';
import type { UsbState } from '@/store/state/box/usb';
import { hasEnded } from '../state';

export interface Facts extends Pick<UsbState['opened'], 'connectionLost' | 'readError' | 'startError'> {
  readonly usbDeviceName?: string;
  readonly progress: string | null;
  readonly storageType: string | null;
  readonly isToDrive: boolean;
  /** Somebody else's copy keeps the drive busy. */
  readonly isTaken: boolean;
  readonly isStarting: boolean;
  /** Without one, the choice between the two is shown. */
  readonly offer?: 'from' | 'to';
}

const UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB'];

export function bytesConverter(bytes?: number | null): string {
  if (!bytes || bytes < 0) return '0 Byte';
  const power = Math.max(0, UNITS.filter((_, at) => bytes >= 1000 ** at).length - 1);
  return `${(bytes / 1000 ** power).toFixed(3)} ${UNITS[power]}`;
}

const isIdle = (facts: Facts) => !facts.connectionLost && !facts.progress && !facts.isTaken;
/** What has kept a copy from beginning, by its way. */
const obstacleOf = ({ readError, startError }: Facts) => readError || startError;
const isReady = (facts: Facts) => isIdle(facts) && !!facts.usbDeviceName && !facts.isStarting && !obstacleOf(facts);
const has = (progress: string) => (facts: Facts) => facts.progress === progress;
const isAt = (progress: string) => (facts: Facts) => !facts.connectionLost && has(progress)(facts);

/** The box takes files from the network for this person. */
const isImporting = ({ storageType, progress }: Facts) => storageType === 'mount' && !hasEnded({ status: progress });

/** When each block is drawn, from top to bottom. */
const BLOCKS = {
  busyElsewhere: (facts) => !facts.connectionLost && (facts.isTaken || isImporting(facts)),
  starting: (facts) => isIdle(facts) && facts.isStarting && !!facts.usbDeviceName,
  noDrive: (facts) => isIdle(facts) && !facts.usbDeviceName,
  choice: (facts) => isReady(facts) && USB_EXPORT_ENABLED && !facts.offer,
  copyFrom: (facts) => isReady(facts) && (!USB_EXPORT_ENABLED || facts.offer === 'from'),
  copyTo: (facts) => isReady(facts) && USB_EXPORT_ENABLED && facts.offer === 'to',
  running: (facts) => isAt('running')(facts) && (facts.storageType ?? 'usb') === 'usb',
  done: isAt('done'),
  failed: (facts) => ((facts.progress === 'error' || !!facts.connectionLost) && !facts.isTaken) || !!obstacleOf(facts),
  cancelling: isAt('aborting'),
  cancelled: isAt('aborted'),
  full: isAt('insufficientStorage'),
} satisfies Record<string, (facts: Facts) => boolean>;

export type Block = keyof typeof BLOCKS;

export const blocksOf = (facts: Facts) => (Object.keys(BLOCKS) as Block[]).filter((block) => BLOCKS[block](facts));

/** The first of these that is true names the dialog. A status that the app does not know leaves it without a name. */
const TITLES = [
  ['usb-export.export-error-title', (facts) => obstacleOf(facts) === 'export'],
  ['usb-copy.import-error-title', (facts) => obstacleOf(facts) === 'import'],
  ['usb-export.usb-copy-running-title', (facts) => has('running')(facts) && facts.isToDrive],
  ['usb-general.import-in-progress-title', (facts) => has('running')(facts) && facts.storageType === 'mount'],
  ['usb-copy.running-title', has('running')],
  ['usb-copy.done-title', has('done')],
  ['usb-general.error-title', has('error')],
  ['usb-copy.canceling-title', has('aborting')],
  ['usb-copy.canceled-title', has('aborted')],
  ['device-full-modal-title', has('insufficientStorage')],
  [undefined, (facts) => !!facts.progress],
  ['usb-general.usb-title', BLOCKS.choice],
  ['usb-export.copy-to-title', (facts) => facts.offer === 'to'],
  ['usb-general.import-in-progress-title', (facts) => facts.isTaken],
  ['usb-copy.open-title', (facts) => !!facts.usbDeviceName && !facts.connectionLost],
  ['usb-copy.no-device-title', () => true],
] as const satisfies readonly (readonly [title: string | undefined, isTrue: (facts: Facts) => boolean])[];

export const usbTitleKey = (facts: Facts) => TITLES.find(([, isTrue]) => isTrue(facts))?.[0];

export function failureKey({ connectionLost, readError, startError, isToDrive }: Facts) {
  if (connectionLost) return 'usb-copy.error-lost-connection';
  if (startError) return 'usb-general.start-error';
  if (readError) return readError === 'export' ? 'usb-export.read-error' : 'usb-copy.read-error';
  return isToDrive ? 'usb-export.copy-error' : 'usb-copy.error-description';
}
