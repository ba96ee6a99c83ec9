import { withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { OpenInOffer } from '@/features/files/copies/OpenInOffer';
import { showOpenInAlert } from '@/features/files/copies/offers';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { getIsOffline } from '@/store/selectors';
import { TOP_BAR_HEIGHT } from '../bars/Bar';
import { toggleBars } from '../bars/toggleBars';
import type { SliderItem } from '../state/items';
import { getOnShow } from '../state/onShow';

const TOOLBAR_HEIGHT = { file: 74, image: 134, video: 178 };

function onOpenIn() {
  const file = getOnShow(store.getState())?.file;
  if (!file) return;
  if (getIsOffline(store.getState())) {
    return showAlert({ title: t('offline-toast-header'), message: t('offline-alert-open-in'), noCancelButton: true });
  }
  withPhotoPermission({
    onGranted: () =>
      store.dispatch(ui.onOpenLinkPressed(file.id, file.mimeType, false, { selectedFile: file, in3rdPartyApp: false })),
    photosAlert: showOpenInAlert,
  });
}

interface UnsupportedViewProps {
  readonly item: SliderItem;
  /** Why it cannot be shown, where that is not its type. */
  readonly reason?: string;
}

/** The page of a file that the viewer cannot show. It offers the file to the phone's other apps. */
export function UnsupportedView({ item, reason }: UnsupportedViewProps) {
  const mimeType = item.type === 'video' ? item.video.mimeType : item.mimeType;
  return (
    <OpenInOffer
      icon={iconFromMimeType(mimeType, true)}
      reason={reason}
      testID="usuppported-link-open-in"
      onTap={() => toggleBars(item.fileName)}
      onOpenIn={onOpenIn}
      // It stands in the middle between the bars.
      style={{ paddingTop: TOP_BAR_HEIGHT, paddingBottom: TOOLBAR_HEIGHT[item.type] }}
    />
  );
}
