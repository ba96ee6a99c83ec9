import { type RequestMeta, request } from '../actions/app/requests';
import { type Call, inPhases, type Phases } from './phases';

export type Outcome<Result> =
  | ReturnType<typeof request.onSuccess<Result>>
  | ReturnType<typeof request.onError>
  | ReturnType<typeof request.onCancel>;

/**
 * A call within the common request phases; `meta` tells what it was. The result is the outcome that was dispatched:
 * `const devices = yield* requestSequence([getUserDevices, ...], { activity: SESSION.LOGIN, path: 'devices' });`
 */
export function* requestSequence<Args extends readonly unknown[], Result>(
  sequence: Call<Args, Result>,
  meta: RequestMeta,
) {
  const phases: Phases<Result, Outcome<Result>, Outcome<Result>, Outcome<Result>> = {
    start: request.onStart,
    success: request.onSuccess,
    error: request.onError,
    cancel: request.onCancel,
  };
  return yield* inPhases(phases, sequence, meta);
}
