import { onPhoneEvent } from '../simulatedPhone';
import type { OnLink } from './types';

/** No link leads into a page that is already open, so the simulator hands them in. */
export const onLink: OnLink = (listener) => onPhoneEvent('link', listener);
