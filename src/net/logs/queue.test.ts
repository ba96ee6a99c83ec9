/*
 * Starts the app with a given answer about consent, queues records, and looks at what the phone
 * has stored and what the collector has received. Ten records fill a batch, which is sent with
 * consent on Wi-Fi and stored otherwise; a queued record can also start the upload of log files.
 * Numbered messages make a lost, repeated or misplaced record visible. The counts hold only if the
 * batch is empty when a test begins to queue.
 */
import { expect, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startLogging } from '@/app/testing/starts/startLogging';
import { getMediaFiles } from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';

/**
 * The end is left out: numbered(20, 30) holds the messages 20 to 29, one batch.
 */
const numbered = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => ({ message: from + i }));
const stored = (app: TestApp) => JSON.parse(app.phone.storage.get('logs') ?? 'null');
/**
 * Parsed twice, because the stored value is a JSON text inside a JSON text.
 */
const forEmail = (app: TestApp) => JSON.parse(JSON.parse(app.phone.storage.get('emailLogs') ?? '"null"'));
const EMPTY = { size: 0, messages: [] };

test('batches wait for Wi-Fi, and then leave with the next one', async () => {
  const { app, logs, queue, posts } = await startLogging(true);
  const changeTo = async (type: 'wifi' | 'cellular') => {
    await app.controls.setNetwork({ type });
    await app.advance(5000);
    // Drops what was queued during the five seconds, so that counting starts at zero. Batches
    // already stored stay.
    logs.clearCurrentBatch();
  };
  await changeTo('cellular');
  await queue(9);
  expect([stored(app), forEmail(app)]).toEqual([null, null]);
  await queue(11);
  expect([await posts(), stored(app).messages]).toEqual([[], numbered(0, 20)]);

  await changeTo('wifi');
  await queue(20);
  // Both new batches also ask for the stored ones. One request gets the twenty, the other finds
  // nothing left and posts an empty list.
  expect(await posts()).toEqual([numbered(20, 30), numbered(30, 40), numbered(0, 20), []]);
  expect(stored(app)).toEqual(EMPTY);
});

test.each([false, undefined])('with the answer %s all batches are stored, and the latest 200 kept', async (answer) => {
  const { app, queue, posts } = await startLogging(answer);
  await queue(220);
  expect(await posts()).toEqual([]);
  expect(stored(app).messages).toEqual(numbered(0, 220));
  // Here the size counts messages, while that of the stored queue counts bytes.
  expect(forEmail(app)).toEqual({ size: 200, messages: numbered(20, 220) });
});

test('a queue that is full or broken starts again', async () => {
  const { app, logs } = await startLogging(false);
  // "å" takes two bytes in UTF-8, so a size counted in characters would come out too small.
  const batch = Array(10).fill({ message: 'å' });
  const bytes = Buffer.byteLength(JSON.stringify(batch));
  // The limit is checked before the batch is added: at 399,999 it still goes in and the sum passes
  // 400,000, but at 400,000 the old messages are dropped.
  const cases = [
    ['{"size":399999,"messages":[{}]}', { size: 399_999 + bytes, messages: [{}, ...batch] }],
    ...['{"size":400000,"messages":[{}]}', '{"size":', 'null', '{"size":1,"messages":7}'].map(
      (text) => [text, { size: bytes, messages: batch }] as const,
    ),
  ] as const;
  for (const [text, expected] of cases) {
    app.phone.storage.set('logs', text);
    await app.settle(() => batch.map(logs.persistLogs));
    expect(stored(app), text).toEqual(expected);
  }
});

test('a full store costs the batch, and no later one', async () => {
  const { app, queue, posts } = await startLogging(false);
  const full = vi.spyOn(app.phone.storage, 'set').mockImplementation(() => {
    throw new Error('The store is full');
  });
  await queue(10);
  full.mockRestore();
  await queue(10);
  expect([stored(app).messages, await posts()]).toEqual([numbered(10, 20), []]);
});

test.each([
  ['fails', (box: TestApp['box']) => box.controls.breakReceiver({ receiver: 'logs', how: 'fail' })],
  ['never answers', (box: TestApp['box']) => box.controls.breakReceiver({ receiver: 'logs', how: 'hold' })],
  ['has no address', (box: TestApp['box']) => box.controls.withholdCollector({ isWithheld: true })],
])('when the collector %s the app works as ever, and keeps nothing for later', async (_, harm) => {
  const { app, queue, posts } = await startLogging(true, { before: ({ box }) => harm(box) });
  await queue(10);
  // Not null: the batch took the way of sending, which empties the stored queue, and a failed post
  // puts nothing back.
  expect(stored(app)).toEqual(EMPTY);
  await app.advance(61_000);
  expect(app.select(getMediaFiles)).toHaveLength(40);
  expect(await posts()).toEqual([]);
});

test('the record of a factory reset needs the consent, but no Wi-Fi', async () => {
  const { app, logs, posts } = await startLogging(true);
  const reset = { msgid: 'ANDROID_RN: RESET', options: { operation: 'performFactoryResetDevice' } };
  await app.controls.setNetwork({ type: 'cellular' });
  await app.settle(() => logs.persistLogs(reset));
  expect(logs.getCurrentBatch()).not.toContainEqual(reset);
  // After this action the consent no longer holds, so the same record goes into the batch like any
  // other.
  await app.dispatch(app.actions.settingsActions.onPipToggled());
  await app.settle(() => logs.persistLogs(reset));
  expect(logs.getCurrentBatch()).toContainEqual(reset);
  // The single post is from the first call, with the message id and the operation that
  // sendFactoryReset puts in.
  expect(await posts()).toEqual([
    [{ msgid: 'ANDROID_RN: ONBOARDING', options: { operation: 'FACTORY_RESET_DEVICE' } }],
  ]);
});

test.each([
  ['android', '/documents/SumoLogs'],
  ['ios', '/library/Application Support/com.example.crh/SumoLogs'],
] as const)('on %s a queued record sends the five oldest log files; a refused one stays', async (os, directory) => {
  const { app, logs, queue, texts } = await startLogging(true, { os });
  const { files } = app.phone.disk;
  // Moves only the clock and fires no timer.
  const later = (ms: number) => vi.setSystemTime(Date.now() + ms);
  const start = Date.now();
  // The age is in milliseconds before the start, so file 7 is the oldest. The mixed order keeps
  // the order of writing from passing for the order of age.
  for (const age of [3, 7, 1, 5, 2, 6, 4]) {
    vi.setSystemTime(start - age);
    await files.write(`${directory}/${age}.log`, `file ${age}`);
  }
  await files.write(`${directory}/notes.txt`, 'file 0');
  const sent = async () => (await texts('logs')).filter((text) => text.startsWith('file')).join();

  await queue(1);
  later(60_000);
  // The first run is due by now, but no record has come to start it.
  await app.advance(1000);
  expect(await sent()).toBe('');

  // A 202 is no failure to fetch, but only a 200 removes a file. File 7 therefore stays, and the
  // run goes on with file 6.
  await app.controls.addFault({ match: '/collector/logs', status: 202, times: 1 });
  await queue(2);
  await app.advance(5000);
  // Eight entries are more than five, so the short interval of ten seconds holds. Only five have
  // passed, and this record starts nothing.
  await queue(1);
  expect(await sent()).toBe('file 6,file 5,file 4,file 3');

  logs.clearCurrentBatch();
  later(5000);
  await queue(1);
  await app.advance(3000);
  expect(await sent()).toBe('file 6,file 5,file 4,file 3,file 7,file 2,file 1');
  expect(await files.list(directory)).toMatchObject([{ name: 'notes.txt' }]);
});

test.each([
  ['ulo', 1],
  ['crh', 0],
] as const)('in %s queued records ask for %i check of the signal a day', async (edition, checks) => {
  const { app, queue } = await startLogging(false, { edition });
  // Three full batches within one day still ask once, and the lack of consent does not matter.
  await queue(30);
  expect(app.told.filter(({ type }) => type === SETTINGS.CHECK_DEVICE_RSSI_LEVEL)).toHaveLength(checks);
});
