import { expect, test } from 'vitest';
import { left, typed } from '@/features/sharing/form/address';
import { EMPTY_FIELD, isSendable, picked, unpicked } from './addressField';

const holding = (text: string) => typed(EMPTY_FIELD, text);

test.each([
  ['', '', '', false, false],
  ['  ', '  ', '', false, false],
  ['a@x.com;b@x.com:c@x.com', 'a@x.com;b@x.com:c@x.com ', '', false, true],
  ['a@x.com,', 'a@x.com,', '', false, true],
  ['a@x.com Bo@x', 'a@x.com Bo@x', 'bo@x', true, false],
  ['b', 'b', '', true, false],
])(
  '"%s" is left as "%s" and searches for "%s" (error: %s, can be sent: %s)',
  (text, value, searchValue, error, sendable) => {
    const field = left(holding(text));
    expect([field, isSendable(field)]).toMatchObject([{ value, searchValue, error }, sendable]);
  },
);

test.each([
  ['a', 'bob@x.com '],
  ['ann@x.com bo', 'ann@x.com bob@x.com '],
  ['bob@x.com ann@x.com ', 'bob@x.com ann@x.com '],
])('a pick turns "%s" into "%s", also after the field was left', (text, value) => {
  expect(picked(holding(text), 'bob@x.com').value).toBe(value);
  expect(picked(left(holding(text)), 'bob@x.com')).toMatchObject({ value, error: false });
});

test('a pick takes the place of the address by which it was found', () => {
  expect(picked(holding('ann@x.com bob@x.co'), 'bob@x.com').value).toBe('ann@x.com bob@x.com ');
});

test('a pick takes the place of the whole name that was typed', () => {
  expect(picked(holding('ann@x.com Bob Ro'), 'br@x.com', 'Bob Roth')).toMatchObject({
    value: 'ann@x.com br@x.com ',
    error: false,
  });
});

test('an unpick removes only a whole entry', () => {
  expect(unpicked(holding('joann@x.com ann@x.com '), 'ann@x.com').value).toBe('joann@x.com  ');
});
