import { createPlaces, type NoProps } from '@/components/page/createPlaces';

/** What features that build on the timeline show inside it. */
export const { Place, fill: fillTimelinePlaces } =
  createPlaces<Record<'castBar' | 'uploadBar' | 'exportOverlay', NoProps>>();
