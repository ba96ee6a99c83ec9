import { useSyncExternalStore } from 'react';
import { createListeners } from '@/store/listeners';
import { getContactName, getFullName, inNameOrderOf, type Person } from '@/store/people/names';
import { updateAndCustomizeDateLocale } from './dates';
import { getLang, languages, type Texts, withoutRegion } from './languages';
import { en } from './texts/en';

/** The code may carry a region. A text is taken from the first table that holds it. */
let shown: { readonly code: string; readonly tables: readonly Texts[] } = { code: 'en', tables: [en] };

const changes = createListeners();

export const getCurrentLanguage = (): string => shown.code;
export const getTables = (): readonly Texts[] => shown.tables;

/** The texts of the code itself, of its language without a region, and the English ones. */
const loadTables = (code: string) =>
  Promise.all([...new Set([code, withoutRegion(code), 'en'])].flatMap((name) => languages[name]?.() ?? []));

let lastAsked = 0;
let lastShown = 0;

/** Of two languages asked for, the later stays, however long each takes to load. */
export async function showLanguage(code: string): Promise<void> {
  lastAsked += 1;
  const turn = lastAsked;
  const tables = await loadTables(code);
  if (turn < lastShown) return;
  lastShown = turn;
  shown = { code, tables };
  updateAndCustomizeDateLocale(getLang(code));
  if (typeof document !== 'undefined') document.documentElement.lang = code; // by which a screen reader picks its voice
  changes.tell();
}

/** The code of the language on show. */
export const useLanguage = (): string => useSyncExternalStore(changes.subscribe, getCurrentLanguage);

export const getLocalInitials = (): string => withoutRegion(getCurrentLanguage());

/** A person's name in the order of the language on show. */
export const getFormattedName = (name: string): string => inNameOrderOf(getLocalInitials(), name);

/** Kana, Chinese characters and Korean syllables. */
const EAST_ASIAN = /[\u3040-\u9fff\uac00-\ud7af]/;

/**
 * What a list calls an account user or a contact. What stands in one field keeps its order, and so does a contact in Latin
 * letters: where somebody has typed "Kim Minsu", the phone has taken "Kim" for the first name.
 */
export function getPersonName(person?: Person | null): string {
  const { givenName, familyName, user_metadata: account, userFullName = '' } = person ?? {};
  const name = getFullName(person) || getContactName(person) || userFullName;
  const hasBoth = (account?.first_name && account.last_name) || (givenName && familyName && EAST_ASIAN.test(name));
  return hasBoth ? getFormattedName(name) : name;
}

/** A Turkish "i" has another capital than an English one. These names keep their own: "WI-FI", not "Wİ-Fİ". */
const NAMES = /Cirrova|Drive|Farrowind|iCloud|Kinfold|PowerPoint|Quiven|Tarnis|Wi-Fi/g;

export const upperCase = (text: string): string =>
  text.replace(NAMES, (name) => name.toUpperCase()).toLocaleUpperCase(getLocalInitials());

/** For a text that stands on its own elsewhere, and here after a name. German nouns keep their capital. */
export const lowerCase = (text: string): string =>
  getLocalInitials() === 'de' ? text : text.toLocaleLowerCase(getLocalInitials());

/** For a sentence whose last words are a link, and a text of their own. */
export const fullStop = (): string => (/^(ja|zh)/.test(getCurrentLanguage()) ? '。' : '.');
