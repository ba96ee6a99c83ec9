import { expect, test } from 'vitest';
import { email, parseMultipleEmails } from './emails';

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
