import { expect, test } from 'vitest';
import { isCurrentApiVersionCorrect, isFirmwareBelow, passesGate, reachesApiVersion } from './firmware';

test.each([
  [8.12, '8.12.0', '', true],
  [8.12, '8.9', '', false],
  [8.12, '8.2.1', '', false],
  [8.12, '9.0.0', '', true],
  [5.1, '5.1.0', '', true],
  [5.2, '5.1.0', '', false],
  [5.1, '4.9.9', '', false],
  [5, '5.0.3', '', true],
  [5, '5.29.1', '', true],
  [5, '4.9', '', false],
  [5.1, '6', '', true],
  [6.5, '6', '', false],
  [5.1, '', '', false],
  [5.1, 'unknown', '', false],
  [8.12, '4.0.0', '1.0', true],
])('gate %s, firmware "%s", API version "%s": %s', (gate, firmware, apiVersion, expected) => {
  expect(passesGate(gate, firmware, apiVersion)).toBe(expected);
});

test.each([
  ['5.0.9', true],
  ['4.8', true],
  ['5.1.0', false],
  ['5.10.0', false],
  ['', false],
])('firmware "%s" is below 5.1: %s', (firmware, expected) => {
  expect(isFirmwareBelow(5.1, firmware)).toBe(expected);
});

test.each([
  ['2.13.0-1645', true],
  ['2.13.0', true],
  ['3.0', true],
  ['2.9.9', false],
  ['2.13', false],
  ['', false],
])('API version "%s" reaches 2.13.0: %s', (apiVersion, expected) => {
  expect(reachesApiVersion(apiVersion, '2.13.0')).toBe(expected);
});

test.each([
  ['2.8.5-2000', false],
  ['2.9.0-1', true],
  ['2.10.0-1', true],
  ['3.0', true],
  ['', false],
])('API version "%s" is above 2.8: %s', (apiVersion, expected) => {
  expect(isCurrentApiVersionCorrect(apiVersion, { major: 2, minor: 8 })).toBe(expected);
});
