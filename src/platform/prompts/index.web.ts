import type { SystemAlert, SystemSheet } from './types';

// A browser's own alert stops the page and cannot name its buttons.
export const systemAlert: SystemAlert = undefined;
export const systemSheet: SystemSheet = undefined;
