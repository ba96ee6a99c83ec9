import { FOLDER_MIME_TYPE, FOLDER_MIME_TYPE_1 } from '@/config/constants';

const MEDIA = ['image', 'video', 'audio'] as const;

/** How the MIME types of documents begin. */
const DOCUMENT_TYPES = [
  'text/',
  'application/pdf',
  'application/rtf',
  'application/msword',
  'application/vnd.ms-excel',
  'application/vnd.ms-powerpoint',
  'application/vnd.openxmlformats-officedocument.',
  'application/vnd.oasis.opendocument.',
  'application/vnd.apple.pages',
  'application/vnd.apple.numbers',
  'application/vnd.apple.keynote',
];

export const isDocumentType = (mimeType: string) => DOCUMENT_TYPES.some((start) => mimeType.startsWith(start));

const mediaKind = (mimeType: string) => MEDIA.find((kind) => mimeType.includes(kind));

export function typeFromMimeType(mimeType?: string | null) {
  if (mimeType === FOLDER_MIME_TYPE || mimeType === FOLDER_MIME_TYPE_1) return 'folder';
  return mimeType ? mediaKind(mimeType) : undefined;
}

/** Analytics also know documents, and do not count the root of a box as a folder. */
export function typeFromMimeTypeAnalytics(mimeType: unknown) {
  if (typeof mimeType !== 'string') return undefined;
  if (mimeType.includes(FOLDER_MIME_TYPE)) return 'folder';
  return mediaKind(mimeType) ?? (isDocumentType(mimeType) ? 'document' : undefined);
}
