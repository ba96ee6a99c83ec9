import { afterEach, expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { device } from '@/platform/device';
import { getCurrentLanguage, getPersonName, lowerCase, showLanguage, upperCase } from './currentLanguage';
import { dayjs, getMomentFormat } from './dates';
import { detectSystemLanguage } from './detectSystemLanguage';
import { getLang } from './languages';
import { changeAppLang, startLocalisation } from './localisation';
import { t } from './t';

const phoneSpeaks = (locale: string) => vi.spyOn(device, 'locale', 'get').mockReturnValue(locale);

afterEach(() => vi.restoreAllMocks());

test.each([
  ['de_DE', 'de-DE', 'de'],
  ['de-CH', 'de-CH', 'de'],
  ['en_NZ', 'en-NZ', 'en'],
  ['la_VA', 'en', 'en'],
  ['eo', 'en', 'en'],
  ['', 'en', 'en'],
])('a phone set to "%s" speaks %s', (locale, system, language) => {
  phoneSpeaks(locale);
  expect(detectSystemLanguage()).toBe(system);
  expect(getLang(system)).toBe(language);
});

test.each([
  ['zh_Hans_HK', 'zh-CN'],
  ['zh_CN', 'zh-CN'],
  ['zh_Hant_CN', 'zh'],
  ['zh_SG', 'zh'],
])('a Chinese phone set to "%s" speaks %s', (locale, language) => {
  phoneSpeaks(locale);
  expect([detectSystemLanguage(), getLang(language)]).toEqual([language, language]);
});

test('the app begins in the language of the phone and changes to any of its own, dates included', async () => {
  phoneSpeaks('de_CH');
  startLocalisation();
  await expect.poll(getCurrentLanguage).toBe('de-CH');
  expect(t('back')).toBe('Zurück');
  expect(dayjs('2026-12').format('MMMM YYYY')).toBe('Dezember 2026');
  expect(dayjs().hour(9).minute(5).calendar()).toBe('Heute 09:05');
  expect(dayjs('2026-12').format(getMomentFormat('REBOOT_DATE'))).toBe('1. Dez. 2026');

  for (const code of ['', 'de-DE', 'xx', 'constructor']) expect(await changeAppLang(code)).toBe(false);
  expect(getCurrentLanguage()).toBe('de-CH');

  expect(await changeAppLang('en')).toBe(true);
  expect(t('back')).toBe('Back');
  expect(dayjs('2026-12').format('MMMM YYYY')).toBe('December 2026');
});

test('a build that looks for missing translations changes every text on a phone from New Zealand', async () => {
  const setting = { build: { IS_PSEUDO_LOCALE_ENABLED: true }, phone: { locale: 'en_NZ' } };
  const anew = await loadAs(setting, () => import('./t'));
  expect(anew.t('back')).toBe('Back');
  (await import('./localisation')).startLocalisation();
  await expect.poll(() => anew.t('back')).toBe('[Båçk]');
});

test('a German likes a post, whose article differs from that of a photo', async () => {
  await showLanguage('de');
  const likes = (mediaType: string) => t('interactions.one-reaction', { userName: 'Mira', mediaType });
  expect(likes(t('mediaType.post'))).toBe('Mira gefällt dieser Beitrag');
  expect(likes(t('mediaType.image'))).toBe('Mira gefällt dieses Foto');
});

test('capitals and small letters are those of the language', async () => {
  await showLanguage('tr-TR');
  expect([upperCase('iı'), lowerCase('İI')]).toEqual(['İI', 'iı']);
  expect(upperCase('Farrowind ve Kinfold’i Wi-Fi ile bağla')).toBe('FARROWIND VE KINFOLD’İ WI-FI İLE BAĞLA');
  await showLanguage('en');
  expect([upperCase('i'), lowerCase('I')]).toEqual(['I', 'i']);
  await showLanguage('de');
  expect(lowerCase('Besitzer')).toBe('Besitzer');
});

test('a Korean reads the last name first, but of a contact in one field or in Latin letters what was typed', async () => {
  await showLanguage('ko');
  const people = [
    { givenName: '민수', familyName: '김' },
    { givenName: '민수 엄마' },
    { givenName: 'Kim', familyName: 'Minsu' },
    { user_metadata: { first_name: 'Ada', last_name: 'Byron' } },
  ];
  expect(people.map(getPersonName)).toEqual(['김 민수', '민수 엄마', 'Kim Minsu', 'Byron Ada']);
  await showLanguage('de');
  expect(people.map(getPersonName)).toEqual(['민수 김', '민수 엄마', 'Kim Minsu', 'Ada Byron']);
});

test('of two languages asked for in a row the later stays, though the earlier takes longer to load', async () => {
  await Promise.all([showLanguage('de'), showLanguage('en')]);
  expect(getCurrentLanguage()).toBe('en');
});

test('a change waits for the first language, but for half a second only', async () => {
  vi.useFakeTimers();
  vi.doMock('./texts/de', () => new Promise(() => {}));
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const changed = vi.fn();
  const fresh = await loadAs({ phone: { locale: 'de' } }, () => import('./localisation'));
  fresh.startLocalisation();
  fresh.changeAppLang('en').then(changed);

  await vi.advanceTimersByTimeAsync(499);
  expect(changed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(changed).toHaveBeenCalledWith(true);
  expect(warn).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
