import { createPlaces, type NoProps } from '@/components/page/createPlaces';

/** What features that build on the explorer show inside it. */
export const { Place, fill: fillExplorerPlaces } = createPlaces<{
  castBar: NoProps;
  firmwareCard: NoProps;
  uploadBar: NoProps;
  exportOverlay: NoProps;
  /** It tells when the text that was sent is too short to search for, and when that is over. */
  searchInput: { readonly onTooShort: (isTooShort: boolean) => void };
  searchGroups: NoProps;
  searchSuggestions: NoProps;
}>();
