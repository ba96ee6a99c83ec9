// What a log record is, and the two ways in which records reach the collector. Neither retries, and neither fails.
import { isIOS } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { postToCollector } from '@/platform/log-collector';
import { randomBytes } from '@/platform/random';
import { store } from '@/store/access';
import {
  getHasConsent,
  getIsOnline,
  getLanguage,
  getLanguageIso,
  getSumoLogicUrl,
  isConnectedOverWifi,
} from '@/store/selectors';

export type Fields = Readonly<Record<string, unknown>>;

/** The fields that the app reads again. Which others a record has, and in what order, is the table in `records.ts`. */
export interface SumoMessage extends Fields {
  readonly msgid?: string;
  readonly options?: Fields;
  readonly network?: Fields;
  readonly body?: Fields;
  readonly responseStatus?: number;
}

/** Every message id is this, followed by a tag. */
export const MSGID_PREFIX = isIOS ? 'IOS_RN: ' : 'ANDROID_RN: ';

const JSON_HEADERS = { Accept: 'application/json, text/plain, */*', 'Content-Type': 'application/json' };

export function makeJson(record: SumoMessage): string {
  try {
    return JSON.stringify(record);
  } catch {
    return JSON.stringify({ error: 'Error making JSON' });
  }
}

const GROUPS = [4, 2, 2, 2, 6];

/** A random id of the form 8-4-4-4-12, in lower-case hexadecimal. */
export function generateCorrelationId(): string {
  const digits = Array.from(randomBytes(16), (byte) => byte.toString(16).padStart(2, '0'));
  return GROUPS.map((length) => digits.splice(0, length).join('')).join('-');
}

export const newCorrelationId = () => `${isIOS ? 'mi' : 'ma'}_${PROJECT_TYPE}:${generateCorrelationId()}`;

function acceptLanguage() {
  const state = store.getState();
  const [iso, code] = [getLanguageIso(state) || 'en-US', getLanguage(state) || 'en'];
  return `${isIOS && iso === 'zh-Hans-US' ? 'zh-CN' : iso},${code === 'tw' ? 'zh' : code};q=0.8`;
}

/** The headers that every request carries. The correlation id is how support finds it in the logs of the other side. */
export const addCorrelationIdAndAcceptLang = <Options extends { readonly headers?: object }>(options: Options) => ({
  ...options,
  headers: {
    ...(options.headers as Readonly<Record<string, string>> | undefined),
    'X-Correlation-ID': newCorrelationId(),
    'If-None-Match': 'false',
    'Accept-Language': acceptLanguage(),
  },
});

/** Sends one record at once, whatever the consent. Nothing comes back while the collector's address is not known. */
export function sendToSumo(record: SumoMessage) {
  const url = getSumoLogicUrl(store.getState());
  if (!url) return undefined;
  return postToCollector(url, makeJson(record), addCorrelationIdAndAcceptLang({ headers: JSON_HEADERS }).headers);
}

type Sent = Promise<Response> | false;

/** Sends records, one to a line, or a text as it is. Yields false while the collector's address is not known. */
export function sendToSUMO(records: readonly SumoMessage[]): Sent;
export function sendToSUMO(text: string, isPrepared: true): Sent;
export function sendToSUMO(content: readonly SumoMessage[] | string): Sent {
  const url = getSumoLogicUrl(store.getState());
  if (!url) return false;
  return postToCollector(url, typeof content === 'string' ? content : content.map(makeJson).join('\n'), JSON_HEADERS);
}

export const isOptedInAndOnline = () => getHasConsent(store.getState()) && getIsOnline(store.getState());

/** Whether queued records and log files may leave the phone. */
export const mayUpload = () => isOptedInAndOnline() && isConnectedOverWifi(store.getState());
