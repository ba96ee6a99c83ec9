import { USE_MOCK_API } from '@/config/flags';
import { cancellationOfCaller } from '@/store/workflows/cancellation';
import { statusOf, TIMED_OUT, within } from './errors';
import { fetchHandler, type Shape } from './fetchHandler';
import { followBox, sendFollowing } from './following';
import { fallBack } from './relay';
import { isRead, JSON_TYPE, type RawResponse, type Request, type RequestOptions } from './send';
import { refreshIfExpired, sendRenewing } from './tokens';
import { isUrlValid } from './urls';

export interface HandledOptions<Body> extends RequestOptions {
  /** A good reply of which this makes nothing ends in the request error. */
  readonly shape?: Shape<Body>;
}

/** Somebody watches a spinner during these, so they end sooner than the others. A later reply is only logged. */
function sendWithinLimit(request: Request): Promise<RawResponse> {
  const { operation, headers } = request.options;
  const isLimited = operation === 'getMedia' || headers?.msgid === 'FILE_EXPLORER_MULTIPLE_FILE_REFRESHING';
  const reply = sendFollowing(request);
  return isLimited ? within(30_000, reply, () => new Error(`${TIMED_OUT} in 30s`)) : reply;
}

/** Every call to the box and to the cloud goes through here. It yields the reply's body and fails on an error status. */
export function fetchLogger<Body>(
  url: string,
  options: HandledOptions<Body>,
  handle?: true,
  contentType?: string,
): Promise<Body>;
/** Yields the reply whatever its status, and fails only when none arrives. */
export function fetchLogger<Body>(
  url: string,
  options: RequestOptions,
  handle: false,
  contentType?: string,
): Promise<RawResponse<Body>>;
export async function fetchLogger(
  url: string,
  handled: HandledOptions<unknown>,
  handle = true,
  contentType = JSON_TYPE,
): Promise<unknown> {
  if (USE_MOCK_API) return (await import('./mock')).mockFetch(url, handled);
  const { shape, ...options } = handled;
  if (!isUrlValid(url)) throw new Error('Invalid Url');
  const address = followBox(url, options.operation);
  const request = { url: address, options, contentType, signal: isRead(options) ? cancellationOfCaller() : undefined };
  refreshIfExpired();
  try {
    // A write is not to fail because the token is just being renewed, whoever judges its reply.
    if (!handle && isRead(options)) return await sendWithinLimit(request);
    const last = await sendRenewing(request, sendWithinLimit);
    return handle ? await fetchHandler(last.reply, last.request, shape) : last.reply;
  } catch (failure) {
    // Neither a refused token nor a caller that left says anything about the address.
    if (statusOf(failure) !== 401 && !request.signal?.aborted) fallBack(request, failure);
    throw failure;
  }
}
