import type { ReplaceErrorHandler } from './types';

/** A browser reports errors by itself. Its loader of late bundles also lives on errors that are thrown on at once. */
export const replaceErrorHandler: ReplaceErrorHandler = () => {};
