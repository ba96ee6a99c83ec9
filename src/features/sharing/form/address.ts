// The one text in which the addresses to invite stand, and how typing and suggestions change it.
import { folded, searchable } from '@/components/text/MarkedText';
import { EMAILS_SEPARATOR } from '@/config/constants';
import { email, inOneLine, parseMultipleEmailsPrivateShare } from '@/store/people/emails';
import type { SuggestionRecord } from '@/store/state/content/sharing';

export interface Addresses {
  readonly value: string;
  /** Filters the suggestions. */
  readonly searchValue: string;
  /** An entry is no address. Typing never brings it up. */
  readonly error: boolean;
}

export const NO_ADDRESSES: Addresses = { value: '', searchValue: '', error: false };

const SHORTEST_KEPT_SEARCH = 2;

export const hasInvalidEntry = (text: string) => !parseMultipleEmailsPrivateShare(text).every(email);
const lastEntryOf = (text: string) => text.split(/[ ,;:]/).at(-1) ?? '';

export function typed<Field extends Addresses>(field: Field, text: string): Field {
  const value = inOneLine(text);
  return { ...field, value, searchValue: lastEntryOf(value).toLowerCase() };
}

export function left<Field extends Addresses>(field: Field): Field {
  const error = hasInvalidEntry(field.value);
  const value = error || !lastEntryOf(field.value) ? field.value : field.value + EMAILS_SEPARATOR;
  const last = lastEntryOf(value).toLowerCase();
  return { ...field, value, error, searchValue: last.length >= SHORTEST_KEPT_SEARCH ? last : '' };
}

/** Of a whole name the last entry is the last word alone. Those before it belong to the same person. */
function withoutName(text: string, name: string): string {
  const [end = '', word = ''] = /([^ ,;:]+) +$/.exec(text) ?? [];
  const isOfName = word && !word.includes('@') && searchable(name).includes(folded(word));
  return isOfName ? withoutName(text.slice(0, -end.length), name) : text;
}

/**
 * The address stands in the text only once. It takes the place of the last entry if that is no address yet, or is the
 * word by which the address was found, and of the person's name.
 */
export function chosen<Field extends Addresses>(field: Field, address: string, foundBy = '', name = ''): Field {
  const last = lastEntryOf(field.value);
  const isKept = email(last) && last.toLowerCase() !== foundBy;
  const before = field.value.slice(0, field.value.length - last.length);
  // What follows the "@" is nobody's name: "Lou" stands in "icloud", too.
  const kept = isKept ? field.value + EMAILS_SEPARATOR : withoutName(before, `${name} ${address.split('@')[0]}`);
  const pieces = (kept + address + EMAILS_SEPARATOR).split(EMAILS_SEPARATOR);
  const value = pieces
    .filter((piece, index) => !email(piece) || pieces.indexOf(piece) === index)
    .join(EMAILS_SEPARATOR);
  return { ...field, value, searchValue: '', error: hasInvalidEntry(value) };
}

/** What a word is looked for in. Made once and not at every typed letter, for there may be thousands. */
const searched = new WeakMap<SuggestionRecord, string>();

function searchedIn(one: SuggestionRecord) {
  const text = searched.get(one) ?? searchable(`${one.userFullName ?? ''}\n${one.email ?? ''}`);
  searched.set(one, text);
  return text;
}

/** What stands right before the last entry and is no address, such as a first name. */
function wordsBefore(text: string) {
  const words: readonly string[] = text.split(/[,;:]/).at(-1)?.split(' ').slice(0, -1).filter(Boolean) ?? [];
  return words.slice(words.findLastIndex((word) => word.includes('@')) + 1);
}

/** Those who have the search word. Whoever goes on from a first name to the last does not want everybody else back. */
export function withWord<One>(all: readonly One[], textOf: (one: One) => string, text: string, word: string) {
  function having(some: readonly One[], part: string) {
    const plain = folded(part);
    return some.filter((one) => textOf(one).includes(plain));
  }
  const found = having(all, word);
  const named = wordsBefore(text).reduce(having, found);
  return named.length > 0 ? named : found;
}

/** The suggestions that fit the search word and are not in the text yet. */
export function matching(suggestions: readonly SuggestionRecord[], text: string, word: string) {
  const entered = new Set(text.split(EMAILS_SEPARATOR).filter(email));
  // Whoever uses the box often stands among the phone's contacts, too. Under another name they may be looked for there.
  const told = new Set<string>();
  const isFirst = (one: SuggestionRecord) => told.size < told.add(searchedIn(one)).size;
  const others = suggestions.filter((one) => one.email && isFirst(one) && !entered.has(one.email));
  return withWord(others, searchedIn, text, word);
}
