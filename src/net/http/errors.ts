// The ways in which a request fails, and its time limits.

/** What the phone's HTTP client says when no reply arrives. Browsers have their own words, which are replaced by these. */
export const NO_REPLY = 'Network request failed';
export const TIMED_OUT = 'Request timed out';
const ANSWERED = 'Network error with code';

export const isStr = (value: unknown): value is string => typeof value === 'string';

/** The form in which every refused request reaches its caller: a message of JSON that tells `msg` and `status`. */
export function requestError(body: unknown, status?: number): Error {
  const isStructured = typeof body === 'object';
  const kind = isStructured && status ? ANSWERED : 'Unknown network error with code';
  const msg = `${kind} ${status} and body :${isStructured ? JSON.stringify(body) : null}`;
  return new Error(JSON.stringify({ msg, status }));
}

/** A refusal that came as a web page. The cloud sends none, so it is from something in between, such as a firewall. */
export class RefusedByPage extends Error {}

export function throwRequestError(body: unknown, status?: number): never {
  throw requestError(body, status);
}

/** Whether a message tells of an error reply with a body of JSON, or of no reply at all. */
export const isRequestError = (message: unknown): boolean =>
  isStr(message) && (message === NO_REPLY || message.startsWith(`{"msg":"${ANSWERED}`));

/** A failure need not be an error: `timeoutWrapper` fails with plain text. */
export const messageOf = (failure: unknown): string | undefined => {
  const message = (failure as { message?: unknown } | null | undefined)?.message;
  return isStr(message) ? message : undefined;
};

const STATUS = /^\{"msg":.*"status":(\d+)\}$/s;
/** A file or folder that is refused has words of its own. */
const STATUS_OF_NEW_FILE = /^Error creating the file\..*, statusCode: (\d+)$/s;

/** The status that a refused request tells; nothing for any other failure. */
export function statusOf(failure: unknown): number | undefined {
  const message = messageOf(failure) ?? '';
  const status = (STATUS.exec(message) ?? STATUS_OF_NEW_FILE.exec(message))?.[1];
  return status ? Number(status) : undefined;
}

/** The box refuses, and would do so again. Any other failure leaves open what it has done. */
export const isRefusal = (failure: unknown) => Math.floor((statusOf(failure) ?? 0) / 100) === 4;

/** These refusals are about the person or the moment, and not about what was asked for. */
const OTHER_REFUSALS = [401, 403, 408, 429];

/** Whether an answer of this status would be the same at any other time. */
export const isRefusedForGood = (status = 0) => status >= 400 && status < 500 && !OTHER_REFUSALS.includes(status);

/** The relay says so of a box that is off, and the box of itself while it restarts or migrates. */
export const UNAVAILABLE = 503;

/** No reply has come from the box. */
export const isSilence = (failure: unknown) => [undefined, UNAVAILABLE].includes(statusOf(failure));

/** What a request error tells of the reply: its status and its body. Nothing for any other failure. */
export const refusalOf = (failure: unknown): string | undefined => {
  const message = messageOf(failure) ?? '';
  return STATUS.test(message) ? JSON.parse(message).msg : undefined;
};

/** Settles as the promise does, or fails with `failure()` when the time is over first. The work behind it goes on. */
export const within = <T>(ms: number, promise: Promise<T>, failure: () => unknown) =>
  new Promise<T>((resolve, reject) => {
    const timer = setTimeout(() => reject(failure()), ms);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });

/** Fails with plain text, not with an error. */
export const timeoutWrapper = <T>(ms: number, promise: Promise<T>) =>
  within(ms, promise, () => `${ms}ms ping timed out`);
