import type { RequestMeta } from '@/store/actions/app/requests';
import { STATUS } from '@/store/requests/request';

interface Outcome<File> {
  readonly __request__: string;
  readonly payload: File | undefined;
  readonly meta: RequestMeta;
}

/** The file that a request brought; none when the request was called off. One that cannot be had ends the workflow. */
export function fileOf<File>({ __request__: status, payload, meta }: Outcome<File>): File | undefined {
  if (status === STATUS.ERRORED) throw new Error(`No ${meta.path}`, { cause: meta.error });
  return payload;
}
