/*
 * Runs records through the privacy steps and compares the whole result, then tries the comparison
 * of Wi-Fi names. The first table takes each record through removal, hashing and cropping in that
 * order, and checks that the given record is unchanged. Expected hashes come from Node's own MD5
 * over the text and the salt, apart from the code under test.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { SALT } from '@/config/constants';
import { loadAs } from '@/config/loadAs';
import type { SumoMessage } from './collector';
import { bleScanLogCleaner, cropUrl, hashFields, removeFields } from './privacy';
import { isSsidMatch } from './wifiSignal';

const md5 = (text: string) => createHash('md5').update(`${text}${SALT}`).digest('hex');
/**
 * With this route hashFields leaves options.url readable, so that cropUrl can cut it to 24
 * characters; a url that is no text is dropped.
 */
const relay = { connRoute: 'proxyURL' };

test.each<[string, SumoMessage, SumoMessage]>([
  ['text of any script', { userId: 'Åsa 猫', session: 's' }, { userId: md5('Åsa 猫'), session: 's' }],
  [
    'a record keeps its shape',
    { body: { connectionInfo: { port: 80, on: [false, null] }, wsUrl: null } },
    { body: { connectionInfo: { port: md5('80'), on: [md5('false'), null] }, wsUrl: null } },
  ],
  [
    'an error loses its addresses',
    { error: { message: 'Get "http://a/b?t=1\\" failed\n"http open\nend\\"' } },
    { error: { message: 'Get \\" failed\n"http open\nend\\"' } },
  ],
  ['an error that is no text', { error: { message: ['a'] } }, { error: { message: [md5('a')] } }],
  ['a path that leads through a text', { error: 'stack', message: 'file' }, { error: 'stack', message: 'file' }],
  [
    'an address by the relay',
    { options: { url: 'https://relay.example.com/sdk/v2/files' }, network: relay },
    { options: { url: 'https://relay.example.co' }, network: relay },
  ],
  ['a download by the relay', { options: { url: { uri: 'a' } }, network: relay }, { options: {}, network: relay }],
  ['what never leaves', { options: { headers: {}, body: 'a' }, response: 1, responseHeaders: {} }, { options: {} }],
])('%s', (_, record, expected) => {
  const given = structuredClone(record);
  // The comparison is strict, because a dropped field must be gone and not just undefined.
  expect(cropUrl(hashFields(removeFields(given)))).toStrictEqual(expected);
  expect(given).toEqual(record);
});

test('a development build hashes only the address', async () => {
  // HASH_LOGS is off in this build: hashFields then changes only options.url, and zephSpecificHash
  // returns its record as it is.
  const privacy = await loadAs({ build: { PROJECT_ENV: 'dev1' } }, () => import('./privacy'));
  const plain = { userId: 'mira', body: { ssid: 'Home' } };
  expect(privacy.zephSpecificHash(privacy.hashFields({ ...plain, options: { url: 'a' } }))).toEqual({
    ...plain,
    options: { url: md5('a') },
  });
});

test('what a scan has found is masked', () => {
  // The null entry is skipped, a missing id stays missing, and a missing name becomes six
  // asterisks with nothing after them.
  const peripherals = { a: { id: 'a', name: 'ulo-A1B2', rssi: -50 }, b: null, c: { name: 'x' }, d: {} };
  expect(bleScanLogCleaner({ options: { operation: 'bleScan' }, body: { peripherals } }).body).toEqual({
    updatedPeripherals: [{ id: md5('a'), name: '******B2', rssi: -50 }, { name: '******x' }, { name: '******' }],
  });
});

test.each([
  ['Home', 'Home upstairs', true],
  ['Home-2.4G', 'home-5g', true],
  ['Home2.4', 'Home5', true],
  ['Home', 'home upstairs', false],
  ['5g', '2.4g', false],
  ['Office', 'Home', false],
  ['', 'Home', false],
])('"%s" and "%s" are one router: %s', (first, second, isSame) => {
  // The answer must not depend on which name comes first.
  expect([isSsidMatch(first, second), isSsidMatch(second, first)]).toEqual([isSame, isSame]);
});
