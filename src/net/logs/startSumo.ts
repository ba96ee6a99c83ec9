import type { Operation } from '@/config/constants';
import { getConnectionInfo } from '@/platform/network-info';
import { store } from '@/store/access';
import { action } from '@/store/actions/action';
import { getSelectedAlbumId } from '@/store/selectors';
import { NETWORK } from '@/store/types/app/connection';
import { addSelectedConnection } from '../routes';
import { addCorrelationIdAndAcceptLang, type Fields } from './collector';
import { isFields } from './privacy';
import { persistLater } from './queue';
import { createSumoMessage } from './records';

interface LoggedOptions {
  readonly method?: string;
  readonly operation?: string;
  readonly headers?: Readonly<Record<string, string | undefined>>;
}

/** How a request ended. Without a status nobody answered. */
export interface RequestResult {
  readonly err?: boolean;
  readonly body?: unknown;
  readonly status?: number;
  readonly headers?: unknown;
  readonly size?: number;
}

const operations = (...names: Operation[]): ReadonlySet<string | undefined> => new Set(names);

// biome-ignore format: a list
const ABOUT_AN_ALBUM = operations(
  'getMediaAlbumFiles', 'getAlbumData', 'batchGetAlbumData', 'batchAddFilesToAlbum', 'createAlbumShareOnDevice',
  'createAlbumSharePermissions', 'batchCreateAlbumShares', 'deleteAlbumSharePermission', 'getAlbumShareId',
  'batchGetAlbumShares', 'batchDeleteAlbumShareLinks', 'batchDeleteFilesFromAlbum', 'deleteMediaAlbum', 'editaAlbum',
);
const NEVER_TIMED_OUT = operations('pingDeviceUrlType', 'getUserDevices', 'saveToCameraRoll');
const TIMED_OUT = 408;

const STAGGER = 100;
let stagger = 0;

/** Spreads out the records of requests that end together, so that they keep out of the way of drawing the answers. */
function preventDuplication() {
  stagger += STAGGER;
  // The time of this record's turn. Android holds it up while the app is away, be it for the night.
  const recordedAt = Date.now() + stagger;
  return new Promise<number>((resolve) =>
    setTimeout(() => {
      stagger = 0;
      resolve(recordedAt);
    }, stagger),
  );
}

/** A share notes what it is about in a header, as JSON. Its record holds the note itself. */
function noteOf(header?: string): unknown {
  try {
    return JSON.parse(header ?? '');
  } catch {
    return header;
  }
}

const firstSet = (...values: unknown[]) => values.find(Boolean);

/** The box, the cloud and the identity service each tell an error in a form of their own. */
function errorOf({ error, ...reply }: Fields) {
  const inner = isFields(error) ? error : {};
  return {
    key: firstSet(reply.key, inner.label, !isFields(error) && error, reply.code),
    message: firstSet(reply.message, reply.error_description, reply.description, inner.message),
  };
}

/**
 * Opens the log record of one request, which is then made with `sumoOptions`. `endSumo` is called once when the request
 * is over, unless the app itself aborted it. It returns at once and never fails.
 */
export function startSumo<Options extends LoggedOptions>(
  url: string | { readonly uri: string },
  options: Options,
  file?: object,
) {
  const start = Date.now();
  const { method, operation } = options;
  const sumoOptions = addCorrelationIdAndAcceptLang(options);
  const headers: Readonly<Record<string, string | undefined>> = sumoOptions.headers;
  // Taken now, because a failure may have moved the app to another address by the time the record is built.
  const connRoute = addSelectedConnection(operation);
  // The person may have deleted or left the album by then, and opened another.
  const album = ABOUT_AN_ALBUM.has(operation) ? { id: getSelectedAlbumId(store.getState()) } : undefined;
  const persist = persistLater();

  async function log(result: RequestResult) {
    const [{ type }, recordedAt] = await Promise.all([getConnectionInfo(), preventDuplication()]);
    const { err = false, body, status } = result;
    const reply = isFields(body) ? body : {};
    const isRefused = !status || status >= 400;
    const isTimedOut = !status && !NEVER_TIMED_OUT.has(operation);
    const fields = {
      options: { method, operation, url, token: headers.Authorization },
      album,
      // The size is read only here, after the wait, because computing it would hold up the caller.
      metrics: { durationInMS: recordedAt - start, respSizeInBytes: result.size },
      network: { connType: type || 'unknown', connRoute },
      responseStatus: isTimedOut ? TIMED_OUT : status,
      // What a person has written, such as the description of an album, lies under the same names.
      error: errorOf(isRefused ? reply : {}),
      appsCatalog:
        operation === 'getAppsLists' && Array.isArray(reply.data)
          ? { counter: reply.data.length, acceptLanguage: headers['Accept-Language'] }
          : undefined,
      timestamp: new Date(recordedAt).toISOString(),
      file,
      corid: headers['X-Correlation-ID'],
      message: noteOf(headers.message),
    };
    createSumoMessage(headers.msgid || operation || '', fields, persist);
    if (!isTimedOut || operation === 'localPingDevice') return;
    // The action names only the operation: the other options hold the token.
    store.dispatch(action(NETWORK.REQUEST_GOT_TIMEDOUT, undefined, { body, options: { operation }, status, err }));
  }

  const endSumo = (result: RequestResult = {}): void => void log(result).catch(() => {});

  return { sumoOptions, endSumo };
}
