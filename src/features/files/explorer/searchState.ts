// What the explorer shows while a search is open.
import { splitAround } from '@/components/text/MarkedText';
import { SEARCH_FOLDER_ID } from '@/config/constants';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SuggestedGroup } from '@/store/state/content/search';

const CJK_RANGES = [
  // Radicals, strokes, punctuation and compatibility forms
  [0x2e80, 0x2efe],
  [0x3000, 0x303e],
  [0x31c0, 0x31ee],
  [0x3200, 0x32fe],
  [0x3300, 0x33fe],
  [0xfe30, 0xfe4e],
  // Ideographs
  [0x3400, 0x4dbe],
  [0x4e00, 0x9ffe],
  [0xf900, 0xfafe],
  [0x20000, 0x2a6de],
  [0x2a700, 0x2b73e],
  [0x2b740, 0x2b81e],
  [0x2f800, 0x2fa1e],
  // Kana
  [0x3040, 0x309e],
  [0x30a0, 0x30fe],
  [0x31f0, 0x31fe],
  [0xff66, 0xff9f],
  // Hangul
  [0x1100, 0x11fe],
  [0x3130, 0x318e],
  [0xa960, 0xa97e],
  [0xac00, 0xd7ae],
  [0xd7b0, 0xd7fe],
] as const;

/** In Chinese, Japanese and Korean a single character can be a word. */
export const hasCJKSymbols = (text?: string | null) =>
  [...(text ?? '')].some((character) => {
    const code = character.codePointAt(0) ?? 0;
    return CJK_RANGES.some(([lowest, highest]) => code >= lowest && code <= highest);
  });

const SHORTEST_TEXT = 3;

/** The blanks that a keyboard or a paste leaves around a text stay in the field, but are not looked for. */
export function canBeSent(text: string) {
  const wanted = text.trim();
  return wanted.length >= SHORTEST_TEXT || hasCJKSymbols(wanted);
}

/** The name of a tag or a place, cut before and after the text. Nothing when it does not hold the text. */
export function findInGroup(group: SuggestedGroup, text: string) {
  const name = ('name' in group && group.name) || ('city' in group && group.city) || '';
  return name ? splitAround(text.trim(), name) : undefined;
}

export const getAutoSearchGroupsLength = (groups: readonly SuggestedGroup[] | null | undefined, text: string) =>
  groups?.filter((group) => findInGroup(group, text)).length ?? 0;

export interface Search {
  readonly text: string;
  readonly isTooShort: boolean;
  /** The box groups photos by tag and by place. */
  readonly hasGroups: boolean;
  readonly isAsking: boolean;
  /** The person is still typing, and has not sent the search. */
  readonly isSuggesting: boolean;
  readonly suggestions: number;
  readonly hasFailed: boolean;
  /** Nothing until the box has answered. */
  readonly results: number | undefined;
}

export function viewOfSearch({ text, hasGroups, results, ...search }: Search) {
  if (search.isTooShort) return 'tooShort';
  if (!text) return hasGroups ? 'groups' : 'initial';
  if (search.isAsking) return 'loading';

  if (search.isSuggesting || !canBeSent(text)) {
    if (!hasGroups && !hasCJKSymbols(text)) return 'initial';
    if (search.suggestions > 0) return 'suggestions';
    return canBeSent(text) ? 'pressSearch' : 'noCollections';
  }
  if (search.hasFailed) return 'errored';
  if (results === undefined) return 'loading';
  return results > 0 ? 'results' : 'noResults';
}

export function getSearchView(state: RootState, isTooShort: boolean) {
  const text = select.getSearchString(state);
  const isListed = select.getSelectedFolder(state) === SEARCH_FOLDER_ID;
  const results = isListed ? select.getValidFilesAndFolders(state)?.length : undefined;
  return viewOfSearch({
    text,
    isTooShort,
    results,
    hasGroups: select.isTagLocationGroupsAvailable(state),
    isSuggesting: select.getAutoSearchShow(state),
    suggestions: getAutoSearchGroupsLength(select.getAutoSearchGroups(state), text),
    // Results that are there stay on show while they are read again, and also when that fails.
    isAsking: !results && select.getIsAnySearchOnGoing(state),
    hasFailed: !results && select.getHasListingFailed(state, SEARCH_FOLDER_ID),
  });
}
