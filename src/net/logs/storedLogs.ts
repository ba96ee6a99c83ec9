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

async function read(key: string, decode: (text: string) => Stored): Promise<Stored> {
  try {
    const { size, messages } = decode((await keyValue.get(key)) ?? '');
    return typeof size === 'number' && Array.isArray(messages) ? { size, messages } : EMPTY;
  } catch {
    return EMPTY;
  }
}

const byteCount = (text: string) => new TextEncoder().encode(text).length;

/** A queue that has reached its limit starts again with the newest batch. */
function checkLogsSize(stored: Stored, batch: Batch): Stored {
  const { size, messages } = stored.size < LOG_MAX_SIZE ? stored : EMPTY;
  return { size: size + byteCount(JSON.stringify(batch)), messages: [...messages, ...batch] };
}

export const storeBatch = (batch: Batch) =>
  update(QUEUE, async () => keyValue.set(QUEUE, JSON.stringify(checkLogsSize(await read(QUEUE, JSON.parse), batch))));

async function emptyQueue() {
  // Removed first: a store that is full may refuse even the empty record.
  await Promise.allSettled([keyValue.remove(QUEUE), keyValue.remove(OLD_QUEUE)]);
  await keyValue.set(QUEUE, JSON.stringify(EMPTY));
}

/** Hands over the waiting records and forgets them, in one update. */
export const takeStoredLogs = (take: (records: Batch) => unknown) =>
  update(QUEUE, async () => {
    take((await read(QUEUE, JSON.parse)).messages);
    await emptyQueue();
  });

export const clearAsyncStorageLogs = () => update(QUEUE, emptyQueue);

/** The copy for the mail is encoded twice, and mailed in that form. */
export const persistLogsForEmail = (batch: Batch) =>
  update(FOR_EMAIL, async () => {
    const { messages: before } = await read(FOR_EMAIL, (text) => JSON.parse(JSON.parse(text)));
    const messages = [...(before.length < EMAIL_LOGS_MAX_SIZE ? before : before.slice(LOG_BATCH_SIZE)), ...batch];
    await keyValue.set(FOR_EMAIL, JSON.stringify(JSON.stringify({ size: messages.length, messages })));
  });

/** That copy as it is stored, with every batch so far. */
export async function readEmailLogs() {
  return inTurn(FOR_EMAIL, () => keyValue.get(FOR_EMAIL));
}

export const removeEmailLogs = () => update(FOR_EMAIL, () => keyValue.remove(FOR_EMAIL));
