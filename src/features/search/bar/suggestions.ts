import { type Group, titleOfGroup } from '@/features/albums/groups/rows';
import { findInGroup } from '@/features/files/explorer/searchState';
import type { SuggestedGroup } from '@/store/state/content/search';

/** A group with its name in three parts, of which the middle one is what was typed. */
export interface Suggestion {
  readonly group: Group;
  readonly lead: string;
  readonly bold: string;
  readonly rest: string;
}

export type SuggestionRow = { readonly key: string } & (Suggestion | { readonly title: string });

/** The headings, and those of the box's groups whose name really holds the text. */
export const suggestionRows = (entries: readonly SuggestedGroup[], text: string) =>
  entries.flatMap((group, index): SuggestionRow[] => {
    const key = String(index);
    if ('title' in group) return [{ key, title: group.title }];
    const found = findInGroup(group, text);
    if (!found) return [];
    const capitalized = (name: string) => titleOfGroup({ name });
    const { lead, bold, rest } = found;
    return [{ key, group, lead: capitalized(lead), bold: lead ? bold : capitalized(bold), rest }];
  });
