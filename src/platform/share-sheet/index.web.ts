import { reportToPhone } from '../simulatedPhone';
import type { SystemShareSheet } from './types';

/** Many browsers have no sheet, and the others refuse it once the person's press lies a moment back. */
export const systemShareSheet: SystemShareSheet = async ({ title, message }) => {
  reportToPhone('shareSheet', message);
  try {
    await navigator.share({ title, text: message });
    return true;
  } catch (failure) {
    return (failure as Error | undefined)?.name === 'AbortError';
  }
};
