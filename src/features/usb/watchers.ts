import { watchUSBCopy } from './workflows/copies';
import { driveWatchers } from './workflows/drive';
import { statusWatchers } from './workflows/status';

export const usbWatchers = [...driveWatchers, ...statusWatchers, watchUSBCopy];
