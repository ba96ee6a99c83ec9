import { slices } from '@/app/slices';
import { watchers } from '@/app/watchers';
import { LOG_BATCH_SIZE, LOG_MAX_SIZE } from '@/config/constants';
import { getCurrentBatch } from '@/net/logs/queue';
import { createSumoMessage } from '@/net/logs/records';
import { readEmailLogs } from '@/net/logs/storedLogs';
import { keyValue } from '@/platform/key-value';
import { bindStore } from '@/store/access';
import { action } from '@/store/actions/action';
import { changes } from '@/store/actions/content/changes';
import { createStore } from '@/store/createStore';
import * as selectors from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { FILES } from '@/store/types/content/files';

declare global {
  var countRecomputed: () => { recomputed: number; of: number };
  var timeDispatches: (times: number) => number[];
  var timeNews: (times: number) => number[];
  var timeLogBatches: (times: number) => Promise<{ first: number[]; next: number[] }>;
}

/** How long one action takes through all reducers and past all watchers, in milliseconds, many times over. */
globalThis.timeDispatches = (times) => {
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  for (const watcher of watchers) store.runSaga(watcher);
  return Array.from({ length: times }, (_, turn) => {
    const start = performance.now();
    // Of a hundred, so that one is longer than what the browser's clock can tell apart.
    for (let i = 0; i < 100; i++) store.dispatch(action('NOBODY_LISTENS', { turn }));
    return (performance.now() - start) / 100;
  });
};

/** How long the store takes in a page of news about a folder that holds a whole backup, in milliseconds, many times over. */
globalThis.timeNews = (times) => {
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  const photos = (from: number, count: number) =>
    Array.from({ length: count }, (_, at) => ({ id: `photo-${from + at}`, parentID: 'backup' }) as FileRecord);
  const page = { files: photos(0, 20_000), pageToken: '' };
  store.dispatch(action(FILES.FETCH_FILES_SUCCEEDED, page, { folderId: 'backup', isRefresh: true }));
  return Array.from({ length: times }, (_, turn) => {
    const news = photos(20_000 + 100 * turn, 100).map((file) => ({ file }));
    const start = performance.now();
    store.dispatch(changes.onFilesUpdated(news));
    return performance.now() - start;
  });
};

type Computed = ((state: RootState) => unknown) & { recomputations: () => number };

/** How many of the selectors that compute do so again for a new state in which nothing of theirs has changed. */
globalThis.countRecomputed = () => {
  const store = createStore(slices, { read: async () => ({}), write: async () => {} });
  bindStore(store);
  const computed = Object.values<unknown>(selectors).filter((one): one is Computed => 'recomputations' in Object(one));
  const countsFor = (state: RootState) =>
    computed.map((selector) => {
      selector(state);
      return selector.recomputations();
    });
  const before = countsFor(store.getState());
  store.dispatch(action('NOBODY_LISTENS'));
  const after = countsFor({ ...store.getState() });
  return { recomputed: after.filter((count, at) => count !== before[at]).length, of: computed.length };
};

const logRequest = () =>
  createSumoMessage('MEDIA_PAGE_REQUESTED', {
    options: { method: 'GET', operation: 'getMedia', url: 'https://box.example.com/sdk/v2/files', token: '12345678' },
    metrics: { durationInMS: 140, respSizeInBytes: 52_000 },
    responseStatus: 200,
    corid: `ma_crh:${crypto.randomUUID()}`,
  });

/** The longest stretch in which the thread could do nothing else, from now until the work is over. */
async function longestHold(work: () => Promise<unknown>) {
  const { port1, port2 } = new MessageChannel();
  let [last, longest] = [performance.now(), 0];
  const tick = () => {
    longest = Math.max(longest, performance.now() - last);
    last = performance.now();
    port2.postMessage(0);
  };
  port1.onmessage = tick;
  tick();
  await work();
  tick();
  port1.close();
  return longest;
}

async function logBatch() {
  for (let i = 0; i < LOG_BATCH_SIZE; i++) logRequest();
  await readEmailLogs();
  // The store works in order, so this answer comes after the batch has been written.
  await keyValue.keys();
}

/**
 * How long a batch of log records holds the thread when the stored ones are near their limit, many times over. The
 * first batch of a run has to decode them, and the next has not.
 */
globalThis.timeLogBatches = async (times) => {
  bindStore(createStore(slices, { read: async () => ({}), write: async () => {} }));
  logRequest();
  const [record] = getCurrentBatch();
  const bytes = JSON.stringify(record).length;
  const messages = Array(Math.floor(LOG_MAX_SIZE / bytes) - 2 * LOG_BATCH_SIZE).fill(record);
  await keyValue.set('emailLogs', JSON.stringify(JSON.stringify({ size: 200, messages: messages.slice(0, 200) })));

  const holds = { first: [] as number[], next: [] as number[] };
  for (let turn = 0; turn < times; turn++) {
    await keyValue.set('logs', JSON.stringify({ size: messages.length * bytes, messages }));
    holds.first.push(await longestHold(logBatch));
    holds.next.push(await longestHold(logBatch));
    const stored = JSON.parse((await keyValue.get('logs')) ?? '');
    if (stored.messages.length !== messages.length + 2 * LOG_BATCH_SIZE) throw new Error('A batch was not stored');
  }
  return holds;
};
