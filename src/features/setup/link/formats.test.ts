/*
 * Checks how the bytes that a box and the phone exchange turn into records, verdicts and network
 * lists, and how a password is encrypted. Most cases are tables that pass text through `bytesOf`
 * and on to the parser, as if a box had sent it. The encryption case makes its own RSA key pair,
 * so it can open the result and look at the padding.
 */
import { constants, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { expect, test } from 'vitest';
import {
  accessPointOf,
  bytesOf,
  charCodeArrayToWifiObj,
  idAndLocalCodeFromByteArray,
  judge,
  orderNetworks,
  parseNotificationEventCharCodeArrayToString,
  snToStr,
  stringToNumber,
} from './formats';
import { _encrypt, parsePublicKey } from './rsa';

// One backspace anywhere makes it the delimiter, so "&" may stand in a name; without one, "Café &
// Bar" falls apart and "[ESS]" lands in the level, which becomes 0. Only one final NUL is cut:
// "4\0" is no number. Exactly two bytes mean the end of the list.
test.each([
  ['Café & Bar\b[ESS]\b3\0', 'Café & Bar', '[ESS]', 3],
  ['Home&[ESS]&4', 'Home', '[ESS]', 4],
  ['Café & Bar&[ESS]&3', 'Café ', ' Bar', 0],
  ['Home\b[ESS]\b4\0\0', 'Home', '[ESS]', 0],
  ['Home', 'Home', '', 0],
  ['ab', '', '', 0],
  ['\0', '', '', 0],
  ['', '', '', 0],
])('the entry %j', (value, name, capabilities, rssi) => {
  expect(charCodeArrayToWifiObj(bytesOf(value))).toEqual({ name, capabilities, rssi });
});

test.each([
  ['10.0.0.7\bHome\b-48\b1\b\0', 'online'],
  ['10.0.0.7&Home&-48&0', 'noInternet'],
  ['0.0.0.0\bHome\b\b0\b-1001\0', 'refused'],
  ['0.0.0.0\b\b\b0\0', 'notJoined'],
  ['0.0.0.0\bHome\b-48\b1\0', 'unclear'],
  ['10.0.0.7\bHome\b-48\0', 'unclear'],
  ['', 'unclear'],
])('a box that says %j is %s', (value, verdict) => {
  expect(judge(parseNotificationEventCharCodeArrayToString(bytesOf(value)))).toBe(verdict);
});

test.each([
  ['box\bCODE\0', 'box', 'CODE'],
  ['box&', 'box', null],
  ['0010\0', '0010', null],
])('the id %j', (value, id, localCode) => {
  expect(idAndLocalCodeFromByteArray(bytesOf(value))).toEqual({ id, localCode });
});

test('a level is a whole number, or 0', () => {
  // Text must be numeric as a whole, then is cut by `parseInt`: "1e3" passes as 1000 but yields 1,
  // and "0x10" yields 0.
  const given = [' -67 ', '-67.9', '1e3', 12.5, '-67dBm', '0x10', '', 'Infinity', Number.NaN, null];
  expect(given.map(stringToNumber)).toEqual([-67, -67, 1, 12.5, 0, 0, 0, 0, 0, 0]);
});

test.each([
  ['[WPA2-PSK-CCMP][ESS]', false, true],
  ['[WPS][ESS]', false, false],
  ['[WEP][ESS]', true, true],
  ['[WPA2-EAP-CCMP][ESS]', true, true],
  ['[ess]', true, false],
])('a network that can %s', (capabilities, notSupported, secured) => {
  expect(accessPointOf({ name: 'Home', capabilities, rssi: 4 }, '')).toMatchObject({ notSupported, secured });
});

test('the network of the phone stands first, and only once', () => {
  // Names match whatever their case. Both matches tie on support and level, so the stable sort
  // keeps "HOME", the earlier.
  const networks = ['a', 'HOME', 'b', 'home'].map((name) => accessPointOf({ name, capabilities: '', rssi: 0 }, 'Home'));
  expect(orderNetworks(networks).map(({ name }) => name)).toEqual(['HOME', 'a', 'b']);
});

test('of two networks with the name of the phone’s, the one that the box can use shows', () => {
  // Levels are equal and the unusable network comes first, so only `notSupported` can decide.
  const networks = ['[WPA2-SAE-CCMP][ESS]', '[WPA2-PSK-CCMP][ESS]'].map((capabilities) =>
    accessPointOf({ name: 'Home', capabilities, rssi: 4 }, 'Home'),
  );
  expect(orderNetworks(networks)).toEqual([networks[1]]);
});

test.each([
  ['abcd1234efgh', 'XXXX-1234-EFGH'],
  ['1234efgh', 'XXXX-1234-EFGH'],
  ['efgh', 'XXXX-XXXX-EFGH'],
  ['12345', 'XXXX-XXXX-XXXX'],
  [undefined, 'XXXX-XXXX-XXXX'],
])('the serial number %s shows as %s', (serialNumber, shown) => {
  expect(snToStr(serialNumber)).toBe(shown);
});

test('a password of up to 117 bytes is encrypted for the key, never twice alike', async () => {
  const pair = generateKeyPairSync('rsa', { modulusLength: 1024 });
  const key = await parsePublicKey(pair.publicKey.export({ type: 'spki', format: 'der' }).toString('base64'));
  // Three bytes each in UTF-8: 117, which leaves 11 of the key's 128 for padding.
  const longest = '€'.repeat(39);
  const [one, other] = [await _encrypt(longest, key), await _encrypt(longest, key)];

  const block = privateDecrypt({ key: pair.privateKey, padding: constants.RSA_NO_PADDING }, Buffer.from(one, 'base64'));
  // Bytes 0 and 2, eight non-zero random bytes, a zero at index 10, then the text.
  expect([block.readUInt16BE(), block.indexOf(0, 1), String(block.subarray(11))]).toEqual([2, 10, longest]);
  expect([one.length, one === other]).toEqual([172, false]);
  await expect(_encrypt(`${longest}!`, key)).rejects.toThrow('too long');
  await expect(parsePublicKey('bm8ga2V5')).rejects.toThrow();
});
