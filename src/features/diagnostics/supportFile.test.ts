/*
 * Runs the whole path of the support mail in a started app with a simulated phone. Pressing the
 * button dispatches an action, the workflow writes the file and opens the mail, and the tests then
 * look at the mails, the key-value storage and the actions told. They cover the full file, the
 * fallbacks for the records, and failures at different steps.
 */
import { expect, test, vi } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startLogging } from '@/app/testing/starts/startLogging';
import { settingsActions } from '@/store/actions/app/settings';
import { SETTINGS } from '@/store/types/app/settings';

const press = (app: TestApp) => app.dispatch(settingsActions.onSendLogsPressed());
const told = (app: TestApp) => app.told.map(({ type }) => type).filter((type) => type.includes('SEND_LOGS'));

test('the mail to support holds the log files, the facts and the stored records, which are then given up', async () => {
  const { app, queue } = await startLogging(undefined);
  // Each file holds its own name as its text, which makes the order visible later. The .txt file
  // is passed over, hence a total of 2 and the joined "a.logb.uplog".
  for (const name of ['a.log', 'b.uplog', 'c.txt'])
    await app.phone.disk.files.write(`/documents/SumoLogs/${name}`, name);
  await queue(10);
  // Has to be read before the press, since a mail that opens removes this key.
  const stored = app.phone.storage.get('emailLogs');
  await press(app);

  const [mail] = app.phone.mails;
  expect(mail).toMatchObject({
    subject: expect.stringMatching(/^\w.* Mobile App Logs$/),
    body: 'Contacting Customer support',
    attachment: '/documents/Cirrova_Tamsel_logs.txt',
  });
  expect(mail?.text.split('\n')).toEqual([
    ...['/--- Native Logs ---/', '', 'Analytics enabled: null', 'WiFi connection: true', 'Is Online: true'],
    ...['Native logs total files: 2', '', 'a.logb.uplog', '', '/--- RN Logs ---/', '', 'Analytics enabled: null'],
    ...['App build: 3100', 'App type: crh', 'App version: 4.30.2'],
    expect.stringMatching(/^Cloud Service URL: http/),
    `Current device connection type: ${app.state.network.urlType}`,
    ...['Is Online: true', 'Phone manufacturer: Google', 'Phone model: Pixel 8', 'Phone OS: Android 14'],
    ...['Phone systemVersion: 14', 'WiFi connection: true', 'Logs source: Key-value store', '', stored],
  ]);
  expect(app.phone.storage.has('emailLogs')).toBe(false);
  expect(told(app)).toEqual([SETTINGS.SEND_LOGS_PRESSED, SETTINGS.SEND_LOGS_STARTED]);
});

test('with nothing stored, or nothing readable, it holds the records in memory', async () => {
  const { app, queue } = await startLogging(true);
  // A single record stays within the length that counts as empty. The text then comes from memory,
  // though the source still reads as the key-value store.
  await queue(1);
  await press(app);
  // A read that throws takes the other way out, where the source is named Temp Logs.
  vi.spyOn(app.phone.storage, 'get').mockImplementation(() => {
    throw new Error('The store is locked');
  });
  await press(app);
  expect(app.phone.mails.map(({ text }) => text)).toEqual([
    expect.stringMatching(/^\/--- No Native logs were found in cache ---\/\n.*store\n\n\[\{"message":0\}\]$/s),
    expect.stringMatching(/Logs source: Temp Logs\n\n\[\{"message":0\}\]$/),
  ]);
  // The second press starts the file afresh, so the text of the first mail is not in it.
  expect(app.phone.mails[1]?.text.match(/RN Logs/g)).toHaveLength(1);
});

// Each harm stops a different step: opening the mail, creating the empty file, or adding to it
// once it exists.
test.each<[string, (app: TestApp) => unknown]>([
  ['no mail account', (app) => app.controls.setMailAccount({ hasMailAccount: false })],
  ['no file', (app) => vi.spyOn(app.phone.disk.files, 'write').mockRejectedValue(new Error('Refused'))],
  ['a full disk', (app) => vi.spyOn(app.phone.disk.files, 'append').mockRejectedValue(new Error('Full'))],
])('with %s the person is told, and the records stay', async (_, harm) => {
  const { app, queue } = await startLogging(true);
  await queue(10);
  await harm(app);
  await press(app);
  expect(told(app).at(-1)).toBe(SETTINGS.SEND_LOGS_ERRORED);
  // Removing the records comes last in the sequence, so a failure at an earlier step leaves them
  // for another try.
  expect([app.phone.mails, app.phone.storage.has('emailLogs')]).toEqual([[], true]);
});
