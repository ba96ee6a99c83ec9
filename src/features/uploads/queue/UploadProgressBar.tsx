import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { cancelEntry } from '@/components/prompts/menus';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { BaseText } from '@/components/text/BaseText';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';
import { uploads } from '@/store/actions/content/uploads';
import { getDeviceCloudConnectedStatus, getIsOnline } from '@/store/selectors';
import { useActions } from '@/store/useActions';
import {
  getNumberOfConnectivityErroredFiles,
  getNumberOfErroredFiles,
  getNumberOfInProgressFiles,
  getUploadDestination,
} from './selectors';

const HEIGHT = 70;
const RING = 36;

/** Tells how many uploads run or have failed, and takes no room otherwise. */
export function UploadProgressBar() {
  const { bgClr, borderClr, textClr } = useTheme();
  const { onCancelUploads, onRetryUploadsPushed } = useActions(uploads);
  const isOnline = useSelector(getIsOnline);
  const isDeviceCloudConnected = useSelector(getDeviceCloudConnectedStatus);
  const running = useSelector(getNumberOfInProgressFiles);
  const failed = useSelector(isOnline ? getNumberOfErroredFiles : getNumberOfConnectivityErroredFiles);
  const destination = useSelector(getUploadDestination);
  const isRunning = running > 0;
  if (isRunning ? !isOnline : failed === 0) return null;

  const stop = () => onCancelUploads(true);
  const offerToStop = () =>
    showOverflowSheet('stopImporting', [{ text: t('import.stop-importing'), action: stop }, cancelEntry()]);
  const offerToRetry = () =>
    showOverflowSheet('retryOrDismissImport', [
      { text: t('upload-retry'), action: () => onRetryUploadsPushed(), condition: isOnline && isDeviceCloudConnected },
      { text: t('import.dismiss-import'), action: stop },
      cancelEntry(),
    ]);

  const title = isRunning
    ? t(running === 1 ? 'import.bar-title-one-item' : 'import.bar-title', { numberOfInProgressFiles: running })
    : t('import.errored-bar-title', { erroredFiles: failed });
  const subtitle = t('import.bar-subtitle', { destination });
  return (
    <Touchable
      accessibilityLabel={`${title}, ${subtitle}`}
      onPress={leading(isRunning ? offerToStop : offerToRetry)}
      style={[styles.bar, bgClr.secondary, borderClr.quaternary]}
    >
      <View style={styles.texts}>
        <BaseText text={title} truncate style={[styles.title, textClr.primary]} />
        <BaseText text={subtitle} truncate style={[styles.subtitle, textClr.quaternary]} />
      </View>
      <View aria-hidden style={styles.sign}>
        {isRunning && <Spinner style={StyleSheet.absoluteFill} />}
        {isRunning ? (
          <Icon name="check" size={RING / 2} color={textClr.primary.color} bold />
        ) : (
          <Icon name="error" size={RING} color={textClr.error.color} />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HEIGHT,
    paddingLeft: space[2],
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 16, fontWeight: '600' },
  subtitle: { fontSize: 13 },
  sign: { width: HEIGHT, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
});
