import { createPlaces, type NoProps } from '@/components/page/createPlaces';
import type { PostRecord } from '@/store/state/content/records';

interface CommentsProps {
  readonly itemInfo: PostRecord;
  readonly onCloseInteractionsView: () => void;
  readonly onDescriptionSet: (text: string) => void;
}

type Bars = Record<'castBar' | 'uploadBar' | 'updateCard' | 'firmwareCard', NoProps>;

/** What other features show above the feed, and over it. */
export const { Place, fill: fillFamilyPlaces } = createPlaces<Bars & { comments: CommentsProps }>();
