export type ErrorHandler = (error: unknown, isFatal?: boolean) => void;

/** Puts a handler in the place of the phone's own, which it is given. */
export type ReplaceErrorHandler = (replace: (previous: ErrorHandler | undefined) => ErrorHandler) => void;
