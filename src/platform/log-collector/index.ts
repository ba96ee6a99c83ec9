/** A collector that never answers must not keep the next upload waiting. */
const TIME_LIMIT = 60_000;

/**
 * A plain POST, which is itself never logged. Most senders do not wait for the answer, so a failure that nobody
 * asks for counts as handled.
 */
export function postToCollector(url: string, body: string, headers: Readonly<Record<string, string>>) {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT);
  const pending = (async () => fetch(url, { method: 'POST', headers, body, signal: limit.signal }))();
  pending.catch(() => {}).finally(() => clearTimeout(timer));
  return pending;
}
