import { expect, test, vi } from 'vitest';
import { t } from './t';

vi.mock('./currentLanguage', () => ({
  getCurrentLanguage: () => 'de-AT',
  getTables: () => [
    { tomato: 'Paradeiser' },
    { tomato: 'Tomate', potato: 'Kartoffel', potato_plural: '{{count}} Kartoffeln' },
    { potato: 'Potato', carrot_plural: '{{count}} carrots', carrot: 'One carrot', onion: 'Onion' },
    {
      hello: 'Hello {{userName}}',
      menu: '{{dish}} and {{dish}}, {{price}}',
      day: 'On {{day, YYYY-MM-DD}}',
      basket: '$t(potato, {"count": {{potatoes}} }), $t(carrot, {"count": {{carrots}} })',
    },
  ],
}));

const look = t as (key: string, values?: object) => string;

test.each([
  ['its region before the language', look('tomato'), 'Paradeiser'],
  ['the language before English', look('potato'), 'Kartoffel'],
  ['English before the key', look('onion'), 'Onion'],
  ['the key where there is no text', look('soup.of-the-day'), 'soup.of-the-day'],
  ['nothing for no key', look(''), ''],
  ['the plural for several', look('carrot', { count: 2 }), '2 carrots'],
  ['the plain text for one', look('carrot', { count: 1 }), 'One carrot'],
  ['the plain text where there is no plural', look('onion', { count: 2 }), 'Onion'],
  ['every placeholder filled', look('menu', { dish: 'Soup', price: 3 }), 'Soup and Soup, 3'],
  ['a date in the format of the text', look('day', { day: new Date(2026, 4, 3) }), 'On 2026-05-03'],
  ['other texts within', look('basket', { potatoes: 3, carrots: 1 }), '3 Kartoffeln, One carrot'],
  ['nothing escaped', look('hello', { userName: '<Tom> & "Ann\'s"' }), 'Hello <Tom> & "Ann\'s"'],
  [
    'names as they are, whatever they hold',
    look('menu', { dish: 'Tom & $t(potato) {{price}} $1', price: 3 }),
    'Tom & $t(potato) {{price}} $1 and Tom & $t(potato) {{price}} $1, 3',
  ],
])('shows %s', (_, text, expected) => expect(text).toBe(expected));

test('a wrong key, and a value too few or too many, do not compile; were they to, a text would still show', () => {
  // @ts-expect-error
  expect(t('soup')).toBe('soup');
  // @ts-expect-error
  expect(t('hello')).toBe('Hello ');
  // @ts-expect-error
  expect(t('hello', { userName: 'Mira', deviceName: 'Box' })).toBe('Hello Mira');
});
