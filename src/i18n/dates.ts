import dayjs from 'dayjs';
import cs from 'dayjs/locale/cs';
import da from 'dayjs/locale/da';
import de from 'dayjs/locale/de';
import el from 'dayjs/locale/el';
import en from 'dayjs/locale/en';
import es from 'dayjs/locale/es';
import fi from 'dayjs/locale/fi';
import fr from 'dayjs/locale/fr';
import it from 'dayjs/locale/it';
import ja from 'dayjs/locale/ja';
import ko from 'dayjs/locale/ko';
import nb from 'dayjs/locale/nb';
import nl from 'dayjs/locale/nl';
import pl from 'dayjs/locale/pl';
import pt from 'dayjs/locale/pt';
import ru from 'dayjs/locale/ru';
import sk from 'dayjs/locale/sk';
import sv from 'dayjs/locale/sv';
import tr from 'dayjs/locale/tr';
import zhCn from 'dayjs/locale/zh-cn';
import zhTw from 'dayjs/locale/zh-tw';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import calendar from 'dayjs/plugin/calendar';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import timezone from 'dayjs/plugin/timezone';
import updateLocale from 'dayjs/plugin/updateLocale';
import utc from 'dayjs/plugin/utc';
import {
  type AppLocale,
  COMPONENT_PATH,
  CUSTOM_LOCALE_CONFIG,
  DEFAULT_FORMATS,
  DEFAULT_LOCALE_CONFIG,
  momentFormats,
} from '@/config/constants';

const PLUGINS = [utc, timezone, updateLocale, localizedFormat, advancedFormat, customParseFormat, calendar];
for (const plugin of PLUGINS) dayjs.extend(plugin);

/** Dates in the language of the app. Taken from here, they know their locales, time zones and calendar forms. */
export { dayjs };

const DATE_LOCALES: Readonly<Record<string, ILocale>> = {
  cs,
  da,
  de,
  el,
  en,
  es,
  fi,
  fr,
  it,
  ja,
  ko,
  nb,
  nl,
  pl,
  pt,
  ru,
  sk,
  sv,
  tr,
  zh: zhTw,
  'zh-CN': zhCn,
} satisfies Record<AppLocale, ILocale>;

/** From now on dates are written in this language. */
export function updateAndCustomizeDateLocale(code: string): void {
  const name = DATE_LOCALES[code]?.name;
  if (!name) return;
  dayjs.updateLocale(name, { ...DEFAULT_LOCALE_CONFIG[code], ...CUSTOM_LOCALE_CONFIG[code] });
  dayjs.locale(name);
}

type Place = Exclude<keyof typeof COMPONENT_PATH, 'SIV'>;

/** How the language of the app writes a date at a place. */
export function getMomentFormat(place: Place): string {
  const locale: Readonly<Record<string, unknown>> = { ...dayjs.Ls[dayjs.locale()] };
  const own = locale[COMPONENT_PATH[place]];
  return typeof own === 'string' ? own : DEFAULT_FORMATS[place];
}

type When = number | string | Date | dayjs.Dayjs;

/** Many languages write months and weekdays in small letters, with which a line should not begin. */
export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** "Yesterday at 9:30", or beyond a week the plain date. It depends on today, so it is not to be kept. */
export const getCalendarDate = (date: When) => capitalize(dayjs(date).calendar());

/** A date as it is written at a place of the app. */
export function getDateFormatted(date: When, place: keyof typeof COMPONENT_PATH): string {
  return place === 'SIV' ? getCalendarDate(date) : capitalize(written(date, place));
}

function written(date: When, place: Place): string {
  // The key of a month names no moment. In the phone's time zone it could fall into the month before.
  const isMonthKey = (place === 'PHOTOS_TAB' || place === 'TIME_LINE') && typeof date === 'string';
  return (isMonthKey ? dayjs.utc(date) : dayjs(date)).format(getMomentFormat(place));
}

/** "Apr 2019 - May 2019", or the one month in which both dates lie. */
export function formatDateInterval(start: When, end: When): string {
  const dates = dayjs(start).isSame(end, 'month') ? [end] : [start, end];
  return capitalize(dates.map((date) => written(date, 'ALBUMS_TAB')).join(' - '));
}

export const getRebootDate = (timestamp: number) => getDateFormatted(timestamp, 'REBOOT_DATE');
export const getRebootTime = (timestamp: number) => getDateFormatted(timestamp, 'REBOOT_TIME');

/** "GMT+1". An iPhone takes that apart when it is asked for the parts of a time, and calls only "GMT" the time zone. */
export const getRebootTimeZone = () =>
  new Date().toLocaleTimeString('en-US', { hour: 'numeric', timeZoneName: 'short' }).replace(/.*\s/, '');

/** How far a zone such as "Asia/Kolkata" is ahead of UTC now: "+05:30". Undefined for a zone that the phone does not know. */
export function offsetOfZone(timeZone: string): string | undefined {
  try {
    const now = new Date();
    const clock = { timeZone, day: 'numeric', hour: 'numeric', minute: 'numeric', hourCycle: 'h23' } as const;
    // biome-ignore lint/style/noRestrictedGlobals: the phones have this part of it, and nothing else knows time zones.
    const parts = new Intl.DateTimeFormat('en-US', clock).formatToParts(now);
    const read = (name: string) => Number(parts.find(({ type }) => type === name)?.value);
    const onClock = (read('hour') - now.getUTCHours()) * 60 + read('minute') - now.getUTCMinutes();
    const minutes = read('day') === now.getUTCDate() ? onClock : onClock + (onClock > 0 ? -1440 : 1440);
    const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');
    return `${minutes < 0 ? '-' : '+'}${twoDigits(Math.abs(minutes) / 60)}:${twoDigits(Math.abs(minutes) % 60)}`;
  } catch {
    return undefined;
  }
}

export const getFormattedDate = (key: keyof typeof momentFormats, date?: When) =>
  dayjs(date).format(momentFormats[key]);
