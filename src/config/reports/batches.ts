/** Log records are handled by so many at a time. */
export const LOG_BATCH_SIZE = 10;
/** How many are kept for the log file that goes by e-mail. */
export const EMAIL_LOGS_MAX_SIZE = 200;
/** In bytes: a longer queue gives way to the newest batch. */
export const LOG_MAX_SIZE = 400_000;
/** Between two log files, in milliseconds. */
export const LOG_SENDING_INTERVAL = 1000;
