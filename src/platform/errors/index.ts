import type { ErrorHandler, ReplaceErrorHandler } from './types';

declare const ErrorUtils: {
  getGlobalHandler(): ErrorHandler | undefined;
  setGlobalHandler(handler: ErrorHandler): void;
};

export const replaceErrorHandler: ReplaceErrorHandler = (replace) =>
  ErrorUtils.setGlobalHandler(replace(ErrorUtils.getGlobalHandler()));
