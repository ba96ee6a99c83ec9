import { expect, test } from 'vitest';
import { VALID_APP_LOCALES } from '@/config/constants';
import { licence } from './licence/licence';
import { terms } from './terms/terms';
import { type LegalDocument, type LegalText, links, loadLegalText, numberKeys, strong } from './wording';

const itemsOf = (text: LegalText, kind = '') =>
  Object.values(text).flatMap((items) =>
    Object.entries(items).flatMap(([key, words]) => (key.endsWith(kind) ? words : [])),
  );
const paragraphsOf = (text: LegalText) => Object.values(text).map((items) => Object.values(items).join(''));

/** What every language has in common with English: where each section and lettered point stands, and each link. */
const outlineOf = (text: LegalText) =>
  Object.values(text).map((items) => [
    /^(\d+|[a-z])\. /.exec(Object.values(items)[0] ?? '')?.[1],
    itemsOf({ items }, 'link'),
    itemsOf({ items }, 'strong').length > 0,
    itemsOf({ items }, 'center').length,
  ]);

const numbersOf = (text: LegalText) => outlineOf(text).flatMap(([mark]) => Number(mark) || []);
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);

test('one counter runs through paragraphs and items, in written order also where the numbers grow a digit', () => {
  const text = numberKeys([[], ['See ', links.support], [strong('End')]], 997);
  expect(Object.entries(text).map(([key, items]) => [key, ...Object.keys(items)])).toEqual([
    ['paragraph-997'],
    ['paragraph-998', '999-text', '1000-link'],
    ['paragraph-1001', '1002-strong'],
  ]);
});

test('the English texts are whole', async () => {
  const [termsText, licenceText] = [await loadLegalText(terms, 'en'), await loadLegalText(licence, 'en')];
  expect(Object.keys(termsText)).toHaveLength(61);
  expect(['center', 'strong', 'text', 'link'].map((kind) => itemsOf(termsText, kind).length)).toEqual([1, 39, 50, 6]);
  expect(numbersOf(termsText)).toEqual(upTo(17));
  expect(numbersOf(licenceText)).toEqual(upTo(Math.max(39, numbersOf(licenceText).length)));
});

test('both texts exist in every language of the app', () => {
  for (const { wordings } of [terms, licence]) expect(VALID_APP_LOCALES.filter((code) => !wordings[code])).toEqual([]);
});

const translations = Object.entries({ terms, licence }).flatMap(([name, document]) =>
  Object.keys(document.wordings).flatMap((code) => (code === 'en' ? [] : [[name, code, document] as const])),
);

test.each(translations)(
  'the %s in "%s" follow the English outline, in words of their own',
  async (_, code, document) => {
    const [own, english] = [await loadLegalText(document, code), await loadLegalText(document, 'en')];
    expect(outlineOf(own)).toEqual(outlineOf(english));
    const sentences = new Set(paragraphsOf(english).filter((words) => words.length > 40));
    expect(paragraphsOf(own).filter((words) => sentences.has(words))).toEqual([]);
  },
);

test.each(Object.entries(licence.wordings))(
  'the licence in "%s" begins with the resolution of disputes, and lists before section 19 what outlives it',
  async (_, load) => {
    const numbers = (await load()).map((items) => items.join('').match(/\d+/g)?.join(' '));
    const outliving = '10 17 21 24 36 40';
    expect([numbers[2], numbers.indexOf(outliving), numbers.lastIndexOf(outliving)]).toEqual(['37', 25, 25]);
  },
);

test.each(['', 'xx', 'de'])('"%s", which has no text or cannot load it, gets the English one', async (code) => {
  const document: LegalDocument = {
    wordings: { en: async () => [['English']], de: () => Promise.reject(new Error('offline')) },
    firstNumbers: {},
  };
  expect(paragraphsOf(await loadLegalText(document, code))).toEqual(['English']);
});
