import { expect, test } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { withoutPrivateParts } from './privateParts';

const reply = { error: { message: 'No "Our day.jpg"' }, status: 404, files: ['a "},"status":1}', 'b.jpg'] };
const msg = `Network error with code 404 and body :${JSON.stringify(reply)}`;
const refusal = JSON.stringify({ msg, status: 404 });
const LOST = 'Could not find peripheral';
const BOX = '5E1C8A3D-0B6F-4C2E-9A7D-1F2E3D4C5B6A';
const CUT = '{"msg":"Network error with code 404 and body :","status":404}';

test.each([
  ['a request’s error', refusal, CUT],
  ['its stack', `Error: ${refusal}\n    at ask (a.js:1:2)`, `Error: ${CUT}\n    at ask (a.js:1:2)`],
  ['the same within JSON', JSON.stringify({ error: refusal }), JSON.stringify({ error: CUT })],
  ['what it tells', msg, 'Network error with code 404 and body :'],
  [
    'a file that was refused',
    'Error creating the file. Message: No "a.jpg" here, statusCode: 409',
    'Error creating the file. Message: , statusCode: 409',
  ],
  ['addresses', 'Get "https://a.b/c?t=1" and file:///x/Our%20day.jpg', 'Get "[address]" and [address]'],
  [
    'a stack on a page',
    'at f (https://a.b/x.js?token=1:20:3)\nat https://10.0.0.2:80/y.js:1:2',
    'at f (https://a.b/x.js:20:3)\nat https://[address]/y.js:1:2',
  ],
  [
    'the phone’s network errors',
    'failed to connect to /192.168.1.20 (port 80). Unable to resolve host "box.home.example.com": No address',
    'failed to connect to /[address] (port 80). Unable to resolve host "[address]": No address',
  ],
  [
    'the same on a mobile line',
    'failed to connect to a.b/2a02:8108:1f::5 (port 443) from /2a02:8108:0:0:1:2:3:4 (port 5) at 12:40:07; fe80::1%wlan0',
    'failed to connect to a.b/[address] (port 443) from /[address] (port 5) at 12:40:07; [address]',
  ],
  [
    'the files that an iPhone and an Android phone fail to read',
    'The file “Our day.jpg” couldn’t be opened.\nopen failed:/storage/Our day.PDF: ENOENT\n    at f (a.js:1:2)',
    'The file “[file]” couldn’t be opened.\nopen failed:[file]: ENOENT\n    at f (a.js:1:2)',
  ],
  ['an iPhone’s Bluetooth', `${LOST} ${BOX}.`, `${LOST} [id].`],
  ['an Android phone’s', 'A4:C1:38:0F:2B:9E is gone, after 4.30.2', '[id] is gone, after 4.30.2'],
])('%s', (_, text, expected) => {
  expect(withoutPrivateParts(text)).toBe(expected);
});

test.each([
  [
    'a record does not send it',
    { extra: { __serialized__: { name: 'Our day.jpg' } }, exception: { values: [] } },
    { exception: { values: [] } },
  ],
  [
    'a text sends it without its private parts',
    { message: `${LOST} ${BOX}.`, exception: { values: [{ value: `${LOST} ${BOX}.` }] } },
    { message: `${LOST} [id].`, exception: { values: [{ value: `${LOST} [id].` }] } },
  ],
])('a crash report of something that is no error: %s', async (_, thrown, sent) => {
  const build = { CRASH_REPORTS_URL: 'https://a@crashes.example.com/1' };
  const { createReporter } = await loadAs({ build }, () => import('./createReporter'));
  const begun: Parameters<Parameters<typeof createReporter>[0]>[0][] = [];
  const reporter = createReporter(async (options) => {
    begun.push(options);
    return { close: async () => {}, setUser: () => {}, setTags: () => {} };
  });
  await reporter.setCollectionEnabled(true);
  expect(begun[0]?.beforeSend(thrown)).toEqual(sent);
});
