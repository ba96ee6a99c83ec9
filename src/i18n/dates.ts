import dayjs from 'dayjs';
import advancedFormat from 'dayjs/plugin/advancedFormat';
import calendar from 'dayjs/plugin/calendar';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import timezone from 'dayjs/plugin/timezone';
import updateLocale from 'dayjs/plugin/updateLocale';
import utc from 'dayjs/plugin/utc';
import 'dayjs/locale/cs';
import 'dayjs/locale/da';
import 'dayjs/locale/de';
import 'dayjs/locale/el';
import 'dayjs/locale/es';
import 'dayjs/locale/fi';
import 'dayjs/locale/fr';
import 'dayjs/locale/it';
import 'dayjs/locale/ja';
import 'dayjs/locale/ko';
import 'dayjs/locale/nb';
import 'dayjs/locale/nl';
import 'dayjs/locale/pl';
import 'dayjs/locale/pt';
import 'dayjs/locale/ru';
import 'dayjs/locale/sk';
import 'dayjs/locale/sv';
import 'dayjs/locale/tr';
import 'dayjs/locale/zh-cn';
import 'dayjs/locale/zh-tw';
import {
  COMPONENT_PATH,
  CUSTOM_LOCALE_CONFIG,
  DEFAULT_FORMATS,
  DEFAULT_LOCALE_CONFIG,
  VALID_APP_LOCALES,
} from '@/config/constants';

const PLUGINS = [utc, timezone, updateLocale, localizedFormat, advancedFormat, customParseFormat, calendar];
for (const plugin of PLUGINS) dayjs.extend(plugin);

/** Dates in the language of the app. Taken from here, they know their locales, time zones and calendar forms. */
export { dayjs };

const getDateLocaleName = (code: string) => (code === 'zh' ? 'zh-tw' : code.toLowerCase());

/** From now on dates are written in this language. */
export function updateAndCustomizeDateLocale(code: string): void {
  if (!VALID_APP_LOCALES.includes(code)) return;
  const name = getDateLocaleName(code);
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
