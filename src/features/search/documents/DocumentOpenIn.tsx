/*
 * Offers a document to the phone's other apps, with an icon, a caption if its type belongs to an
 * office app, and the reason if it is a PDF that failed.
 */
import { isIOS } from '@/config/checks';
import { OpenInOffer } from '@/features/files/copies/OpenInOffer';
import { officeAppOf } from '@/features/files/copies/shareSheet';
import { iconFromExtension, iconFromMimeType } from '@/features/files/icons/fileTypes';
import { type TextKey, t } from '@/i18n/t';
import type { PdfFailure } from '@/platform/pdf/types';
import type { FileRecord } from '@/store/state/content/records';
import { openInItsApp } from './commands';

/** The box cannot tell these from an archive by their content. */
const KNOWN_BY_EXTENSION = ['.key', '.numbers', '.pages'];

/**
 * The ending is lowered first, so ".KEY" matches ".key". If the ending is not listed, or gives no
 * icon, the MIME type decides.
 */
function pictureOf({ extension, mimeType }: FileRecord) {
  const ending = extension?.toLowerCase() ?? '';
  return (KNOWN_BY_EXTENSION.includes(ending) && iconFromExtension(ending, true)) || iconFromMimeType(mimeType, true);
}

/** Why a PDF cannot be shown, which is never its type. */
const REASONS: Readonly<Partial<Record<PdfFailure, TextKey>>> = {
  download: 'something-went-wrong',
  gone: 'pdf-not-found-title',
  unreadable: 'pdf-damaged',
};

interface Props {
  readonly file: FileRecord;
  readonly failure?: PdfFailure;
  readonly onTap: () => void;
}

export function DocumentOpenIn({ file, failure, onTap }: Props) {
  const officeApp = officeAppOf(file.mimeType);
  // No failure, or one without an entry in REASONS, leaves this undefined, and then no reason is
  // passed on.
  const reason = failure && REASONS[failure];
  return (
    <OpenInOffer
      icon={pictureOf(file)}
      appText={officeApp && t(isIOS ? 'preview-document' : `open-in-${officeApp}`)}
      reason={reason && t(reason)}
      testID="open-in"
      onTap={onTap}
      onOpenIn={() => openInItsApp(file)}
    />
  );
}
