import { onPhoneChange, readPhone, writePhone } from '../simulatedPhone';
import type { Biometrics, ScanOutcome } from './types';

const TYPES = { none: 'Unsupported', finger: 'TouchID', face: 'FaceID' } as const;

const sensor = () => readPhone('sensor') ?? 'none';

let endScan: ((outcome: ScanOutcome) => void) | undefined;

/** An outcome serves one scan. Until there is one the scan waits, as it would for a finger. */
function takeOutcome() {
  const outcome = readPhone('nextScan') ?? 'none';
  if (!endScan || outcome === 'none') return;
  endScan(outcome);
  writePhone('nextScan', 'none');
}
onPhoneChange('nextScan', takeOutcome);

/** A browser has no sensor unless the simulator gives it one. */
export const biometrics: Biometrics = {
  isAvailable: async () => sensor() !== 'none',
  getType: async () => TYPES[sensor()],
  scan: () =>
    new Promise((resolve) => {
      biometrics.cancel();
      endScan = (outcome) => {
        endScan = undefined;
        resolve(outcome);
      };
      takeOutcome();
    }),
  cancel: () => endScan?.('UNKNOWN'),
};
