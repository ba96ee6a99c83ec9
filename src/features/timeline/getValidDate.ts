import type { FileRecord } from '@/store/state/content/records';

/** When a photo or video was taken, else when the box got it. */
export const getValidDate = ({ image, video, cTime }: FileRecord): string | undefined =>
  [image?.date, video?.date, cTime].find((date) => date && !Number.isNaN(Date.parse(date)));
