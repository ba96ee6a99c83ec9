import { createPlaces } from '@/components/page/createPlaces';
import type { FileGroupRecord } from '@/store/state/content/records';

interface CommentsProps {
  readonly itemInfo: FileGroupRecord;
  readonly onCloseInteractionsView: () => void;
  readonly onDescriptionSet: (text: string) => void;
}

/** The comments of an album belong to a feature that builds on albums. */
export const { Place, fill: fillAlbumPlaces } = createPlaces<{ comments: CommentsProps }>();
