import { expect, test } from 'vitest';
import { PROJECT_TYPES, VALID_APP_LOCALES } from '@/config/constants';
import { languages, type Texts } from '../languages';
import { en } from './en';

const english: Texts = en;
const editions = Object.values(PROJECT_TYPES);

/** Texts that every language has but English. */
const NOT_IN_ENGLISH = [
  'android-keychain-alert-message',
  'android-keychain-alert-title',
  'android-keychain-fingerprint-not-set-message',
  'android-keychain-fingerprint-not-set-title',
];

/** Where a language may go its own way, one text at a time: the fault that is allowed there. */
const ALLOWED: Readonly<Record<string, readonly string[]>> = {
  nl: ['account-required-description-1 has other placeholders than in English'],
  ru: ['auto-backup-card.complete.title has other placeholders than in English'],
};

/** What a text has in common with the English one. */
const COMMON: Readonly<Record<string, (text: string) => unknown>> = {
  placeholders: (text) => text.match(/\{\{.*?\}\}|\$t\([^,)]+/g)?.sort(),
  'line breaks': (text) => text.split('\n').length,
  'blanks at the start and the end': (text) => [/^\s/.test(text), /\s$/.test(text)],
};

function faultsOf(key: string, text: string | undefined): string[] {
  if (text === undefined) return ['is missing'];
  if (!text.trim()) return ['is empty'];
  const source = english[key] ?? text;
  return Object.entries(COMMON)
    .filter(([, of]) => JSON.stringify(of(text)) !== JSON.stringify(of(source)))
    .map(([what]) => `has other ${what} than in English`);
}

/** A text that differs by edition has a member for each. */
const withAllEditions = (key: string) => {
  const [, group, edition] = /^(.+)\.(\w+)$/.exec(key) ?? [];
  return editions.some((name) => name === edition) ? editions.map((name) => `${group}.${name}`) : [key];
};

test.each(Object.entries(languages))('the texts of "%s" are complete and fit their places', async (code, load) => {
  const texts = await load();
  const expected = new Set(
    [...Object.keys(english), ...(code === 'en' ? [] : NOT_IN_ENGLISH)].flatMap(withAllEditions),
  );
  const faults = [...expected]
    .flatMap((key) => faultsOf(key, texts[key]).map((fault) => `${key} ${fault}`))
    .filter((fault) => !ALLOWED[code]?.includes(fault));
  const unknown = Object.keys(texts).filter((key) => !expected.has(key));
  expect([...faults, ...unknown.map((key) => `${key} is not in English`)], `src/i18n/texts/${code}.ts`).toEqual([]);
});

test('every language that the app offers has a table', () => {
  expect(Object.keys(languages).sort()).toEqual([...VALID_APP_LOCALES].sort());
});

test.each([
  ['nl', '’', ['Media-tab-tabbar', 'all-photos', 'media-tabs.photos', 'photos-page-title']],
  ['ru', '…', ['approval-required-heading', 'connecting']],
  ['zh', '…', ['device-update.updating']],
  ['zh-CN', '…', ['device-update.updating']],
])('"%s" writes %s in few places, and the plain characters elsewhere', async (code, mark, keys) => {
  const texts = (await languages[code]?.()) ?? {};
  const marked = Object.keys(texts).filter((key) => texts[key]?.includes(mark));
  expect(marked.sort()).toEqual(keys);
});

/** Five words or more. Shorter texts are often names, which stay as they are. */
const isSentence = (text: string) =>
  (text.replace(/\{\{.*?\}\}|\$t\(.*?\)/g, '').match(/\p{L}{2,}/gu)?.length ?? 0) >= 5;

test.each(Object.entries(languages).filter(([code]) => code !== 'en'))(
  '"%s" has no English sentence',
  async (_, load) => {
    const copied = Object.entries(await load()).filter(([key, text]) => text === english[key] && isSentence(text));
    expect(copied).toEqual([]);
  },
);
