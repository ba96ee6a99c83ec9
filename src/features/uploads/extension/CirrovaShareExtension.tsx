import { useEffect, useState, useSyncExternalStore } from 'react';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { t } from '@/i18n/t';
import { shareExtension } from '@/platform/share-extension';
import { PERMISSION_DENIED, PHONE_FULL, type SharedItem } from '@/platform/share-extension/types';
import { ALERT } from './alerts';
import { CirrovaExtensionPage, goBack } from './CirrovaExtensionPage';

/** The number of the share that is open, if one is. */
export const useShare = () => useSyncExternalStore(shareExtension.watch, shareExtension.current);

const REFUSALS = new Map([
  [PERMISSION_DENIED, ALERT.PERMISSION_DENIED],
  [PHONE_FULL, ALERT.PHONE_FULL],
]);

/** Takes in the files of one share, and asks where they are to go. */
export function CirrovaShareExtension() {
  const [files, setFiles] = useState<readonly SharedItem[]>();
  useEffect(() => {
    let isMounted = true;
    shareExtension.data().then(
      (items) => isMounted && (items ? setFiles(items) : ALERT.ERROR_OCCURRED()),
      (error) => isMounted && (REFUSALS.get(error?.code) ?? ALERT.APP_NOT_SUPPORTED)(),
    );
    return () => {
      isMounted = false;
    };
  }, []);
  return (
    <ModalLayer isPage fadeDuration={0} label={t('cirrova-extension.upload-to')} onEscape={goBack}>
      <CirrovaExtensionPage files={files} />
    </ModalLayer>
  );
}
