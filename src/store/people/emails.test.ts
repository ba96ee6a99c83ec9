import { expect, test } from 'vitest';
import { email, parseMultipleEmails, withoutAddresses } from './emails';

test.each([
  [' ann@example.com, Bo.B+x@mail.example.co ', true],
  ['"a@b"@[10.0.0.1]', true],
  ['ann@example.com;bo@example.com', false],
  ['ann@example.com,', false],
  ['ann..b@example.com', false],
  ['ann@example.c', false],
  ['ann@b@example.com', false],
  ['', false],
])('“%s” holds only addresses: %s', (text, isValid) => {
  expect(parseMultipleEmails(text).every(email)).toBe(isValid);
});

test.each([
  ['ann@b.cc bo@b.cc', 'ann@b.cc ', 'bo@b.cc'],
  ['bo@b.cc;Ann@b.cc, c', 'ann@b.cc', 'bo@b.cc;c'],
  ['; ann@b.cc ', 'ANN@b.cc', ''],
])('“%s” without “%s” is “%s”', (text, others, left) => {
  expect(withoutAddresses(text, others)).toBe(left);
});
