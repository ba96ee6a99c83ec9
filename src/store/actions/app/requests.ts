import { REQUEST } from '../../types/app/requests';
import { action } from '../action';

/** Tells what a request was. The status of a request is kept under its `path`, a flat key. */
export interface RequestMeta {
  readonly activity?: string;
  readonly path?: string;
  readonly [more: string]: unknown;
}

export const request = {
  onStart: (meta: RequestMeta) => action(REQUEST.STARTED, null, meta),
  onSuccess: <Result>(result: Result, meta: RequestMeta) => action(REQUEST.SUCCEEDED, result, meta),
  onError: (error: unknown, meta: RequestMeta) => action(REQUEST.ERRORED, error, meta),
  onCancel: (meta: RequestMeta) => action(REQUEST.CANCELLED, null, meta),
  onProgress: (processed: number, total: number, meta: RequestMeta) =>
    action(REQUEST.PROGRESS, { processed, total }, meta),
};
