import { isIOS } from '@/config/checks';
import { OpenInOffer } from '@/features/files/copies/OpenInOffer';
import { officeAppOf } from '@/features/files/copies/shareSheet';
import { iconFromExtension, iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';
import { openInItsApp } from './commands';

/** The box cannot tell these from an archive by their content. */
const KNOWN_BY_EXTENSION = ['.key', '.numbers', '.pages'];

function pictureOf({ extension = '', mimeType }: FileRecord) {
  const ending = extension.toLowerCase();
  return (KNOWN_BY_EXTENSION.includes(ending) && iconFromExtension(ending, true)) || iconFromMimeType(mimeType, true);
}

interface Props {
  readonly file: FileRecord;
  readonly isDamaged?: boolean;
  readonly onTap: () => void;
}

export function DocumentOpenIn({ file, isDamaged, onTap }: Props) {
  const officeApp = officeAppOf(file.mimeType);
  return (
    <OpenInOffer
      icon={pictureOf(file)}
      appText={officeApp && t(isIOS ? 'preview-document' : `open-in-${officeApp}`)}
      reason={isDamaged ? t('pdf-damaged') : undefined}
      testID="open-in"
      onTap={onTap}
      onOpenIn={() => openInItsApp(file)}
    />
  );
}
