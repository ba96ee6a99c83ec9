import { expect, test } from 'vitest';
import { _isSsidMatch, _massageApList, parseStruct } from './formats';

test.each([
  ['Key{modulus=ab,publicExponent=3}', { _type: 'Key', modulus: 'ab', publicExponent: '3' }],
  ['{modulus=ab, publicExponent=3, bits=8}', { _type: '', modulus: 'ab', publicExponent: '3', bits: '8' }],
  ['modulus=ab,publicExponent=3', null],
  ['Key{modulus=a-b,publicExponent=3}', null],
  ['Key{modulus=ab}', null],
  [undefined, null],
])('the key text %j', (text, key) => expect(parseStruct(text)).toEqual(key));

test('networks keep their order and their duplicates, whatever their entries lack', () => {
  const home = { name: 'Home', capabilities: '[WPA2-PSK-CCMP][ESS]', level: '3' };
  expect(_massageApList([{ level: 'x' }, home, { ...home, currentWifi: true }])).toMatchObject([
    { name: '', rssi: 0, secured: false, notSupported: true, currentWifi: false },
    { name: 'Home', rssi: 3, secured: true, notSupported: false, currentWifi: false },
    { name: 'Home', currentWifi: true },
  ]);
});

test.each([
  ['Home', 'home', true],
  ['home guests', 'Home', true],
  ['home', 'Home-5G', true],
  ['home-5g', 'Home-2.4G', true],
  ['home 2.4', 'home 5', true],
  ['home-5g', 'home_2.4g', false],
  ['5g', '2.4g', false],
  ['home', 'office', false],
  ['', 'home', false],
])('“%s” and “%s” may be one router: %s', (one, other, isMatch) => expect(_isSsidMatch(one, other)).toBe(isMatch));
