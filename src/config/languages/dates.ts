import { names } from '../names';
import { PREFERRED_LANGUAGE_MAPPER } from './languages';

/** The places that show dates. */
export const COMPONENT = names(
  'ALBUM',
  'ALBUMS_TAB',
  'FAMILY_TAB',
  'FILE_EXPLORER',
  'FILE_INFO',
  'PHOTOS_TAB',
  'REBOOT_DATE',
  'REBOOT_TIME',
  'SIV',
  'TIME_LINE',
  'WHATS_NEW',
);

/** The pattern of each place, for every language that has none of its own. */
export const DEFAULT_FORMATS = {
  ALBUM: 'MMM YYYY',
  ALBUMS_TAB: 'MMM YYYY',
  FAMILY_TAB: 'LLL',
  FILE_EXPLORER: 'MMM YYYY',
  FILE_INFO: 'LLL LT',
  PHOTOS_TAB: 'MMM YYYY',
  REBOOT_DATE: 'MMM D, YYYY',
  REBOOT_TIME: 'h:mm A',
  SIV: 'LLL',
  TIME_LINE: 'MMMM YYYY',
  TIME_LINE_YEAR: 'YYYY',
  WHATS_NEW: 'LLL',
} as const;

/** Under which name a language's date locale may hold a pattern of its own for a place. */
export const COMPONENT_PATH = {
  ALBUM: '_albumRangeFormat',
  ALBUMS_TAB: '_albumTabFormat',
  FAMILY_TAB: '_familyTabFormat',
  FILE_EXPLORER: '_fileExplorerFormat',
  FILE_INFO: '_fileInfoFormat',
  PHOTOS_TAB: '_photoTabFormat',
  REBOOT_DATE: '_rebootDateFormat',
  REBOOT_TIME: '_rebootTimeFormat',
  SIV: 'calendar',
  TIME_LINE: '_timeLineFormat',
  WHATS_NEW: '_whatsNewFormat',
} as const;

export const momentFormats = { servicesAppDateFormat: 'LL', mediaDateFormat: 'LL' } as const;

type Pattern = Exclude<(typeof COMPONENT_PATH)[keyof typeof COMPONENT_PATH], 'calendar'>;

/** What the app adds to a date locale of the date library. */
interface DateLocale extends Readonly<Partial<Record<Pattern, string>>> {
  /** How the viewer words a date, going by its distance from today. */
  readonly calendar?: Readonly<
    Record<'sameDay' | 'lastDay' | 'nextDay' | 'lastWeek' | 'nextWeek' | 'sameElse', string>
  >;
  readonly months?: (date: { month(): number }, format: string) => string;
  readonly meridiem?: (hour: number) => string;
}

const dateLocale = (today: string, yesterday: string, tomorrow: string): DateLocale => ({
  calendar: {
    sameDay: `[${today}] LT`,
    lastDay: `[${yesterday}] LT`,
    nextDay: `[${tomorrow}] LT`,
    lastWeek: 'dddd LT',
    nextWeek: 'LLL',
    sameElse: 'LLL',
  },
  // The usual pattern of this place would tell the time twice.
  _fileInfoFormat: 'LLL',
  _rebootDateFormat: 'll',
  _rebootTimeFormat: 'LT',
});

export const DEFAULT_LOCALE_CONFIG: Readonly<Record<string, DateLocale>> = Object.fromEntries(
  Object.entries(PREFERRED_LANGUAGE_MAPPER).map(([code, { days }]) => [code, dateLocale(...days)]),
);

const months = (pattern: string): DateLocale => ({
  _albumRangeFormat: pattern,
  _albumTabFormat: pattern,
  _fileExplorerFormat: pattern,
  _photoTabFormat: pattern,
  _timeLineFormat: pattern,
});

/** A month has another form after the number of a day, as in "5. ledna", than by itself. */
const inflected = (alone: string, afterDay: string): DateLocale => ({
  months: (date, format) => (/D\.? MMMM/.test(format) ? afterDay : alone).split(' ')[date.month()] ?? '',
});

/** What the date library lacks, and the languages that name the year first. Applied after the table above. */
export const CUSTOM_LOCALE_CONFIG: Readonly<Record<string, DateLocale>> = {
  cs: inflected(
    'leden únor březen duben květen červen červenec srpen září říjen listopad prosinec',
    'ledna února března dubna května června července srpna září října listopadu prosince',
  ),
  el: {
    ...inflected(
      'Ιανουάριος Φεβρουάριος Μάρτιος Απρίλιος Μάιος Ιούνιος Ιούλιος Αύγουστος Σεπτέμβριος Οκτώβριος Νοέμβριος Δεκέμβριος',
      'Ιανουαρίου Φεβρουαρίου Μαρτίου Απριλίου Μαΐου Ιουνίου Ιουλίου Αυγούστου Σεπτεμβρίου Οκτωβρίου Νοεμβρίου Δεκεμβρίου',
    ),
    meridiem: (hour) => (hour < 12 ? 'π.μ.' : 'μ.μ.'),
  },
  ja: months('YYYY年M月'),
  ko: months('YYYY년 M월'),
  zh: months('YYYY年M月'),
  sk: inflected(
    'január február marec apríl máj jún júl august september október november december',
    'januára februára marca apríla mája júna júla augusta septembra októbra novembra decembra',
  ),
  'zh-CN': months('YYYY年M月'),
};
