import type { RequestMeta } from '../actions/app/requests';
import { type Call, inPhases } from './phases';

export const STATUS = {
  STARTED: 'STARTED',
  SUCCEEDED: 'SUCCEEDED',
  ERRORED: 'ERRORED',
  CANCELLED: 'CANCELLED',
} as const;

/** The phase types of a request whose actions are named after it: `MEDIA_GET_MEDIA_SUCCEEDED`. */
export const requestTypes = <const Base extends string>(base: Base) =>
  ({
    base,
    started: `${base}_STARTED`,
    succeeded: `${base}_SUCCEEDED`,
    errored: `${base}_ERRORED`,
    cancelled: `${base}_CANCELLED`,
  }) as const;

export const requestTypesValues = (base: string) => Object.values(requestTypes(base));

/** The value that a text holds as JSON, or false. */
export function isJsonString(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return false;
  }
}

/** The HTTP layer throws errors whose message is JSON, {`msg`, `status`}; reducers read the record itself. */
const readable = (error: unknown) => {
  const message = (error as Partial<Error> | null | undefined)?.message;
  return (message && isJsonString(message)) || error;
};

export function requestActionCreators<const Base extends string>(base: Base) {
  const { started, succeeded, errored, cancelled } = requestTypes(base);
  return {
    start: (meta: RequestMeta) => ({ type: started, payload: undefined, meta, __request__: STATUS.STARTED }),
    success: <Result>(payload: Result, meta: RequestMeta) => ({
      type: succeeded,
      payload,
      meta,
      __request__: STATUS.SUCCEEDED,
    }),
    error: (error: unknown, meta: RequestMeta) => ({
      type: errored,
      payload: undefined,
      meta: { ...meta, error: readable(error) },
      __request__: STATUS.ERRORED,
    }),
    cancel: (meta: RequestMeta) => ({ type: cancelled, payload: undefined, meta, __request__: STATUS.CANCELLED }),
  };
}

/** A call within request phases of its own name: `yield* request(MEDIA.GET_MEDIA, [getMedia, options], { path: 'media' })`. */
export function* request<const Base extends string, Args extends readonly unknown[], Result>(
  base: Base,
  call: Call<Args, Result>,
  meta: RequestMeta,
) {
  const { start, success, error, cancel } = requestActionCreators(base);
  return yield* inPhases({ start, success: success<Result>, error, cancel }, call, meta);
}
