import { isIOS } from '@/config/checks';
import { replaceErrorHandler } from '@/platform/errors';
import type { ErrorHandler } from '@/platform/errors/types';

const ANDROID_DELAY = 500;

/** Errors that would not end the app are dropped; fatal ones reach the phone's own handler, on Android a little later. */
const passOnFatal =
  (previous: ErrorHandler | undefined): ErrorHandler =>
  (error, isFatal) => {
    if (!previous || !isFatal) return;
    if (isIOS) previous(error, isFatal);
    else setTimeout(() => previous(error, isFatal), ANDROID_DELAY);
  };

export const init = () => replaceErrorHandler(passOnFatal);
