import { StyleSheet, useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { ModalDialog } from '@/components/dialogs/ModalDialog';
import { ListState } from '@/components/list/ListState';
import { Scroller } from '@/components/rows/Scroller';
import { isAndroid } from '@/config/checks';
import { PROJECT_TYPE } from '@/config/flags';
import { isLowResolutionTablet, isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME, DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { sharedWithMe } from '@/store/actions/content/shareTab';
import { getDeviceOwnerAccess, getSWMIsErrorDialogVisible } from '@/store/selectors';
import { useActions } from '@/store/useActions';

interface NoAlbumsProps {
  readonly errored: boolean;
  readonly refreshing: boolean;
  readonly onRetry: () => void;
  /** Without it the list cannot be pulled. */
  readonly onPull?: () => void;
}

/** The box has no albums, or has not told them. */
export function NoAlbums({ errored, refreshing, onRetry, onPull }: NoAlbumsProps) {
  const { height, width } = useWindowDimensions();
  const [headerText, bodyText] = errored
    ? [t('media-list.error-list-header'), t('media-list.error-list-body')]
    : [
        t('album-list.empty-list-header'),
        t('album-list.empty-list-description', { productName: DEFAULT_PHYSICAL_DEVICE_NAME }),
      ];
  return (
    <Scroller refreshing={refreshing} onRefresh={onPull} contentContainerStyle={styles.fill}>
      <ListState
        albumsList
        albumsTabEmpty
        squeezeImage={isAndroid && isTablet && isLowResolutionTablet(height, width)}
        onRefresh={onRetry}
        {...{ errored, headerText, bodyText }}
      />
    </Scroller>
  );
}

export function ListStateUpgradeNeeded() {
  const bodyText = useSelector(getDeviceOwnerAccess)
    ? t(`firmware-upgrade.empty-list-description.${PROJECT_TYPE}`, { productName: DEFAULT_DEVICE_NAME })
    : t('firmware-upgrade.empty-list-description-secondary', { productName: DEFAULT_DEVICE_NAME });
  return <ListState firmwareUpgradeImage headerText={t('firmware-upgrade.empty-list-header')} bodyText={bodyText} />;
}

/** Says that an album or a shared folder is gone. Of the screens that hold it, the one in front shows it. */
export function UnavailableDialog() {
  const { onHideErrorDialog } = useActions(sharedWithMe);
  if (!useIsFocused(useSelector(getSWMIsErrorDialogVisible))) return null;
  return (
    <ModalDialog
      infoModal
      title={t('share-tab-error-occurred-title')}
      infoDescription={t('share-tab-error-occurred-body')}
      cancelText={upperCase(t('ok'))}
      cancelAction={() => onHideErrorDialog()}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
});
