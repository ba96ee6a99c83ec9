import { MULTIPART_BOUNDARY } from '@/config/constants';
import { ask, bearer, isSuccess, type RawResponse, type RequestOptions, throwRequestError } from '../http';
import { BATCH_TYPE } from '../http/send';
import { type Batch, contentIdOf, writeBatch } from './bodies';
import { inParts } from './parts';
import { type BatchResults, parseShareBatchResponse } from './replies';

export * from './bodies';
export * from './changing';
export * from './parts';
export * from './replies';

/** A result for every part under the id that the caller gave it, or nothing. */
function resultsFor({ parts }: Batch, { bytes }: RawResponse): BatchResults | undefined {
  try {
    const reply = parseShareBatchResponse(bytes ?? '');
    if (!reply.success || reply.results.length !== parts.length) return undefined;
    const ids = new Map(parts.map((part, index) => [contentIdOf(part, index), part.id]));
    const results = reply.results.map((result) => ({
      ...result,
      itemID: ids.get(result.itemID ?? '') ?? result.itemID,
    }));
    return { success: true, results };
  } catch {
    return undefined;
  }
}

/**
 * Sends many requests to a box as one, or as few as it takes. A part that is refused shows only in its `_status`; a reply
 * that does not answer every part ends in the request error.
 */
export async function askBatch<Content = unknown>(
  operation: RequestOptions['operation'],
  base: string,
  batch: Batch,
  { token, msgid }: { readonly token: string; readonly msgid?: string },
): Promise<BatchResults<Content>> {
  if (batch.parts.length === 0) return { success: true, results: [] };
  const isRead = batch.parts.every(({ method }) => method === 'GET');
  const named = batch.parts.map((part, index) => ({ ...part, id: part.id ?? `${index}` }));
  const { results } = await inParts(named, (parts) => {
    const some = { ...batch, parts };
    return ask(operation, `${base}/sdk/v1/batch`, {
      token,
      msgid,
      method: 'POST',
      headers: { 'Content-Type': `${BATCH_TYPE}; boundary=${MULTIPART_BOUNDARY}` },
      body: writeBatch(some, { Host: base.replace(/^https?:\/\//i, ''), Authorization: bearer(token) }),
      isRead,
      replyType: BATCH_TYPE,
      shape: (_, reply) => resultsFor(some, reply) as BatchResults<Content> | undefined,
    });
  });
  return {
    success: true,
    results: results.map((result, index) => ({ ...result, itemID: result.itemID ?? named[index]?.id })),
  };
}

/** Fails with the request error of the first part that was refused. A deletion also accepts 404. */
export function requireEveryPart<Results extends BatchResults>(
  reply: Results,
  ...accepted: readonly number[]
): Results {
  const refused = reply.results.find(({ _status }) => !isSuccess(_status) && !accepted.includes(_status));
  if (refused) throwRequestError(refused.content, refused._status);
  return reply;
}
