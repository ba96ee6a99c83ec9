/**
 * Whether something happened less than so many ms ago. A person may put the phone's clock back at any time, and then a time
 * that lies ahead says as little as one long ago.
 */
export const isRecent = (time: number, ms: number) => Math.abs(Date.now() - time) < ms;

export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
