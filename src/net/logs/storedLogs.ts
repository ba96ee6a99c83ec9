// The records in the phone's store: those that wait to be sent, and a copy of the latest for the mail to support.
import { EMAIL_LOGS_MAX_SIZE, LOG_BATCH_SIZE, LOG_MAX_SIZE } from '@/config/constants';
import { keyValue } from '@/platform/key-value';
import { inTurn } from '@/storage/inTurn';
import type { SumoMessage } from './collector';

type Batch = readonly SumoMessage[];

interface Stored {
  /** In bytes for the queue, in records for the mail. */
  readonly size: number;
  readonly messages: Batch;
}

const QUEUE = 'logs';
/** Only ever removed. */
const OLD_QUEUE = 'logsQueue';
const FOR_EMAIL = 'emailLogs';

const EMPTY: Stored = { size: 0, messages: [] };

/** A record that cannot be stored is lost without a word: there is no log to tell of it. */
const update = (key: string, step: () => Promise<unknown>) => inTurn(key, step).catch(() => {});

const read = (key: string) => keyValue.get(key).catch(() => null);

function decoded(text: string | null, decode: (text: string) => Stored): Stored {
  try {
    const { size, messages } = decode(text ?? '');
    return typeof size === 'number' && Array.isArray(messages) ? { size, messages } : EMPTY;
  } catch {
    return EMPTY;
  }
}

const byteCount = (text: string) => new TextEncoder().encode(text).length;

/** The queue as this run last wrote it. */
let written: { readonly size: number; readonly text: string } | undefined;

const queueText = (size: number, records: string) => `{"size":${size},"messages":[${records}]}`;
const withoutBrackets = (list: string) => list.slice(1, -1);

/** The size of the queue and its records as JSON. A long queue is slow to decode, so that is done only once a run. */
function recordsOf(text: string | null) {
  if (written && text === written.text) return { size: written.size, records: text.slice(text.indexOf('[') + 1, -2) };
  const { size, messages } = decoded(text, JSON.parse);
  return { size, records: withoutBrackets(JSON.stringify(messages)) };
}

/** A queue that has reached its limit starts again with the newest batch. */
function checkLogsSize(stored: string | null, batch: Batch) {
  const before = recordsOf(stored);
  const { size, records } = before.size < LOG_MAX_SIZE ? before : { size: 0, records: '' };
  const added = JSON.stringify(batch);
  const total = size + byteCount(added);
  return { size: total, text: queueText(total, `${records}${records && ','}${withoutBrackets(added)}`) };
}

export const storeBatch = (batch: Batch) =>
  update(QUEUE, async () => {
    written = checkLogsSize(await read(QUEUE), batch);
    await keyValue.set(QUEUE, written.text);
  });

async function emptyQueue() {
  written = undefined;
  // Removed first: a store that is full may refuse even the empty record.
  await Promise.allSettled([keyValue.remove(QUEUE), keyValue.remove(OLD_QUEUE)]);
  await keyValue.set(QUEUE, JSON.stringify(EMPTY));
}

/** Hands over the waiting records and forgets them, in one update. */
export const takeStoredLogs = (take: (records: Batch) => unknown) =>
  update(QUEUE, async () => {
    take(decoded(await read(QUEUE), JSON.parse).messages);
    await emptyQueue();
  });

export const clearAsyncStorageLogs = () => update(QUEUE, emptyQueue);

/** The copy for the mail is encoded twice, and mailed in that form. */
export const persistLogsForEmail = (batch: Batch) =>
  update(FOR_EMAIL, async () => {
    const { messages: before } = decoded(await read(FOR_EMAIL), (text) => JSON.parse(JSON.parse(text)));
    const messages = [...(before.length < EMAIL_LOGS_MAX_SIZE ? before : before.slice(LOG_BATCH_SIZE)), ...batch];
    await keyValue.set(FOR_EMAIL, JSON.stringify(JSON.stringify({ size: messages.length, messages })));
  });

/** The copy for the mail as it is stored, once every batch so far has been written. */
export async function readEmailLogs() {
  return inTurn(FOR_EMAIL, () => keyValue.get(FOR_EMAIL));
}

export const removeEmailLogs = () => update(FOR_EMAIL, () => keyValue.remove(FOR_EMAIL));
