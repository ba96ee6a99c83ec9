import type { FileGroupRecord, FileRecord } from './records';

/** Photos with the same tag. The first file is the cover. */
export interface TagGroupRecord {
  readonly name: string;
  readonly fileCount: number;
  readonly files: readonly FileRecord[];
}

/** Photos from the same place. */
export interface LocationGroupRecord {
  readonly city: string;
  readonly province: string;
  readonly country: string;
  readonly fileCount: number;
  readonly files: readonly FileRecord[];
}

/** What a group is asked for by: a tag's name, or a place. */
export interface GroupKey {
  readonly name?: string;
  readonly country?: string;
  readonly province?: string;
  readonly city?: string;
}

/** A line of the suggestions: a heading, or a group. */
export type SuggestedGroup = { readonly title: string } | LocationGroupRecord | TagGroupRecord;

/** Of every list: null before its first page. Of every token: null before that page, and empty after the last one. */
interface GroupContent {
  readonly errored: boolean;
  readonly pageToken: string | null;
  readonly requestData: GroupKey;
}

export interface SearchState {
  readonly groups: {
    readonly tagGroups: readonly TagGroupRecord[] | null;
    readonly tagGroupsPageToken: string | null;
    readonly tagGroupsRequestErrored: boolean | null;
    readonly locationGroups: readonly LocationGroupRecord[] | null;
    readonly locationGroupsPageToken: string | null;
    readonly locationGroupsRequestErrored: boolean | null;
  };
  readonly autoSearch: {
    readonly show: boolean;
    /** Null once the text is empty. */
    readonly groups: readonly SuggestedGroup[] | null;
    readonly requestOngoing: boolean;
  };
  readonly filesByGroup: GroupContent & { readonly files: readonly FileRecord[] | null };
  readonly albumsByGroup: GroupContent & { readonly albums: readonly FileGroupRecord[] | null };
}

const noContent: GroupContent = { errored: false, pageToken: null, requestData: {} };

export const search: SearchState = {
  groups: {
    tagGroups: null,
    tagGroupsPageToken: null,
    tagGroupsRequestErrored: null,
    locationGroups: null,
    locationGroupsPageToken: null,
    locationGroupsRequestErrored: null,
  },
  autoSearch: { show: false, groups: [], requestOngoing: false },
  filesByGroup: { ...noContent, files: null },
  albumsByGroup: { ...noContent, albums: null },
};
