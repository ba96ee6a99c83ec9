import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { formatDateInterval, getDateFormatted, getRebootTimeZone, updateAndCustomizeDateLocale } from './dates';

// West of Greenwich, where midnight UTC is still the day before.
vi.stubEnv('TZ', 'America/Los_Angeles');
vi.setSystemTime('2019-05-20T12:00:00-07:00');

beforeEach(() => updateAndCustomizeDateLocale('en'));
afterAll(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

test.each([
  ['PHOTOS_TAB', '2019-05-01T00:00:00Z', 'May 2019'],
  ['TIME_LINE', '2019-01-01T00:00:00Z', 'January 2019'],
  ['FILE_EXPLORER', '2019-05-01T00:00:00Z', 'Apr 2019'],
  ['FILE_INFO', '2019-05-03T23:05:00Z', 'May 3, 2019 4:05 PM'],
  ['SIV', '2019-05-19T16:30:00Z', 'Yesterday 9:30 AM'],
] as const)('at %s, %s reads %s', (place, date, text) => {
  expect(getDateFormatted(date, place)).toBe(text);
});

test.each([
  ['2019-05-03', '2019-05-28', 'May 2019'],
  ['2019-04-03', '2019-05-03', 'Apr 2019 - May 2019'],
  ['2018-05-03', '2019-05-03', 'May 2018 - May 2019'],
])('from %s to %s is %s', (start, end, text) => {
  expect(formatDateInterval(start, end)).toBe(text);
});

test('a new language brings its own patterns', () => {
  updateAndCustomizeDateLocale('ja');
  expect(getDateFormatted('2019-05-03', 'ALBUMS_TAB')).toBe('2019年5月');
  updateAndCustomizeDateLocale('de');
  expect(getDateFormatted('2019-05-03', 'ALBUMS_TAB')).toBe('Mai 2019');
});

test.each([
  ['el', '25 Δεκεμβρίου 2026 5:19 μ.μ.', 'Δεκ 2026', 'Δεκέμβριος 2026'],
  ['cs', '25. prosince 2026 17:19', 'Pro 2026', 'Prosinec 2026'],
  ['sk', '25. decembra 2026 17:19', 'Dec 2026', 'December 2026'],
  ['pl', '25 grudnia 2026 17:19', 'Gru 2026', 'Grudzień 2026'],
  ['fr', '25 décembre 2026 17:19', 'Déc. 2026', 'Décembre 2026'],
])('in "%s" a month is inflected after a day, and begins a heading with a capital', (code, photo, heading, month) => {
  updateAndCustomizeDateLocale(code);
  const date = '2026-12-25T17:19:00';
  const places = ['FILE_INFO', 'PHOTOS_TAB', 'TIME_LINE'] as const;
  expect(places.map((place) => getDateFormatted(date, place))).toEqual([photo, heading, month]);
  expect(getDateFormatted(date, 'SIV')).toBe(photo);
});

test.each([
  ['America/Los_Angeles', 'PDT'],
  ['Europe/Berlin', 'GMT+2'],
])('the time zone %s is named in short, also on an iPhone, to which "GMT+2" is several parts', (zone, name) => {
  vi.stubEnv('TZ', zone);
  // biome-ignore lint/style/noRestrictedGlobals: the part of it in which phones differ
  const parts = vi.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts');
  parts.mockReturnValue([{ type: 'timeZoneName', value: 'GMT' }]);
  expect(getRebootTimeZone()).toBe(name);
  parts.mockRestore();
});
