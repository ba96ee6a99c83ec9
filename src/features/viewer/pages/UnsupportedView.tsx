import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { goToSettings, withPhotoPermission } from '@/components/prompts/permissionSteps';
import { showAlert } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { isIOS } from '@/config/checks';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { ui } from '@/store/actions/app/ui';
import { detailView } from '@/store/actions/content/viewer';
import { getIsOffline } from '@/store/selectors';
import { TOP_BAR_HEIGHT } from '../bars/Bar';
import type { SliderItem } from '../state/items';
import { getOnShow } from '../state/onShow';

const TOOLBAR_HEIGHT = { file: 74, image: 134, video: 178 };
const SYSTEM = isIOS ? 'ios' : 'android';

const alertPhotosPermissions = () =>
  showAlert({
    title: t(`access-needed-to-open-in-${SYSTEM}`),
    message: t(`access-needed-to-open-in-messaging-${SYSTEM}`, { productName: DEFAULT_DEVICE_NAME }),
    approveLabel: t('go-to-settings'),
    action: goToSettings,
    cancelable: true,
  });

function onOpenIn() {
  const file = getOnShow(store.getState())?.file;
  if (!file) return;
  if (getIsOffline(store.getState())) {
    return showAlert({ title: t('offline-toast-header'), message: t('offline-alert-open-in'), noCancelButton: true });
  }
  withPhotoPermission({
    onGranted: () => store.dispatch(ui.onOpenLinkPressed(file.id, file.mimeType, false, file, false)),
    photosAlert: alertPhotosPermissions,
  });
}

/** The page of a file that the viewer cannot show. It offers the file to the phone's other apps. */
export function UnsupportedView({ item }: { readonly item: SliderItem }) {
  const { width, height } = useWindowDimensions();
  const mimeType = item.type === 'video' ? item.video.mimeType : item.mimeType;

  const isLandscape = width > height;
  // It stands in the middle between the bars.
  const clearOfBars = { paddingTop: TOP_BAR_HEIGHT, paddingBottom: TOOLBAR_HEIGHT[item.type] };

  return (
    <View style={[styles.page, clearOfBars, isLandscape && styles.sideBySide]}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => store.dispatch(detailView.onMediaTap(item.fileName))}
        style={styles.ground}
      />
      <View style={styles.telling}>
        <FileIcon icon={iconFromMimeType(mimeType, true)} size={Math.min(height / 4, 144)} />
        {!isLandscape && <BaseText text={t('file-type-is-not-supported')} style={styles.label} />}
      </View>
      <Button
        largeButton
        primary={false}
        truncate={false}
        text={t('open-in')}
        accessibilityLabel={t('open-in')}
        testID="usuppported-link-open-in"
        onPress={onOpenIn}
        style={styles.button}
        textStyles={styles.buttonText}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', gap: space[3] },
  sideBySide: { flexDirection: 'row' },
  ground: { position: 'absolute', inset: 0, backgroundColor: colors.black, cursor: 'auto' },
  telling: { maxWidth: '55%', alignItems: 'center', gap: space[2], pointerEvents: 'none' },
  label: { color: colors.lightGray, fontSize: 16, textAlign: 'center' },
  button: { alignSelf: 'center', width: '55%', maxWidth: 200, backgroundColor: colors.darkGray },
  buttonText: { color: colors.lightGrayEC },
});
