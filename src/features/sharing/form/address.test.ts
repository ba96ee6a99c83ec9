import { expect, test } from 'vitest';
import { chosen, left, matching, NO_ADDRESSES, typed } from './address';

const after = (text: string) => typed(NO_ADDRESSES, text);

test.each([
  ['', '', '', false],
  ['a@b.cc', 'a@b.cc ', '', false],
  ['a@b.cc;', 'a@b.cc;', '', false],
  ['a@b.cc:Bo', 'a@b.cc:Bo', 'bo', true],
  ['a@b.cc\nbo@b.cc', 'a@b.cc bo@b.cc ', '', false],
  ['b', 'b', '', true],
])('leaving the field with "%s"', (text, value, searchValue, error) => {
  expect(left(after(text))).toEqual({ value, searchValue, error });
});

test.each([
  ['b', 'bob@example.com ', false],
  ['bo@b.cc,bo', 'bo@b.cc,bob@example.com ', false],
  ['bob@example.com bo', 'bob@example.com ', false],
  ['oops bo', 'oops bob@example.com ', true],
])('a choice takes the place of the last word of "%s", also after the field was left', (text, value, error) => {
  for (const field of [after(text), left(after(text))])
    expect(chosen(field, 'bob@example.com')).toEqual({ value, searchValue: '', error });
});

test.each([
  ['an@b.cc', undefined, 'an@b.cc joan@b.cc '],
  ['an@b.cc', 'an@b.cc', 'joan@b.cc '],
  ['Jo@home.cc', 'jo@home.cc', 'joan@b.cc '],
  ['an@b.cc ', '', 'an@b.cc joan@b.cc '],
  ['a@b.cc;an@b.cc', undefined, 'a@b.cc;an@b.cc joan@b.cc '],
  ['joan@b.cc', undefined, 'joan@b.cc '],
])('beside "%s", a choice that was found by "%s" makes "%s"', (text, foundBy, value) => {
  expect(chosen(after(text), 'joan@b.cc', foundBy).value).toBe(value);
});

test.each([
  ['Jo Anne Be', 'jb77@b.cc '],
  ['a@b.cc Jo Anne ', 'a@b.cc jb77@b.cc '],
  ['a@b.cc,JO BE', 'a@b.cc,jb77@b.cc '],
  ['Carl Be', 'Carl jb77@b.cc '],
  ['Jo, Be', 'Jo, jb77@b.cc '],
  // This is somebody else, though the name stands in "cloud.cc".
  ['Lou Be', 'Lou jb77@cloud.cc ', 'jb77@cloud.cc'],
])('the choice of Jo Anne Berg turns "%s" into "%s"', (text, value, address = 'jb77@b.cc') => {
  expect(chosen(after(text), address, 'be', 'Jo Anne Berg').value).toBe(value);
});

test('suggestions fit by name or address, stand there once, and go once they are entered', () => {
  const people = [
    { userFullName: 'Anna Berg', email: 'a@b.cc' },
    { userFullName: '', email: 'berg@b.cc' },
    { userFullName: 'Berg', email: '' },
    { userFullName: 'Carl', email: 'c@b.cc' },
    { userFullName: 'Anna Berg', email: 'A@b.cc' },
    { userFullName: 'Darling', email: 'c@b.cc' },
  ];
  expect(matching(people, 'berg', 'berg')).toEqual(people.slice(0, 2));
  expect(matching(people, 'a@b.cc ', '')).toEqual([people[1], people[3], people[5]]);
});

test.each([
  ['Anna', 'Anna Berg, Anna Maria Sand, Johanna Berg'],
  ['Anna ', 'Anna Berg, Anna Maria Sand, Johanna Berg'],
  ['x@b.cc Anna S', 'Anna Maria Sand'],
  ['anna maria sa', 'Anna Maria Sand'],
  ['Eva Be', 'Anna Berg, Johanna Berg, Bert Ek'],
  ['Anna, Be', 'Anna Berg, Johanna Berg, Bert Ek'],
])('"%s" suggests %s', (text, names) => {
  const people = ['Anna Berg', 'Anna Maria Sand', 'Johanna Berg', 'Bert Ek'].map((userFullName, index) => ({
    userFullName,
    email: `${index}@x.cc`,
  }));
  const { value, searchValue } = after(text);
  const found = matching(people, value, searchValue);
  expect(found.map(({ userFullName }) => userFullName).join(', ')).toBe(names);
});
