// The screens of the wizard that only tell something.
import { decodeHTML } from 'entities/decode';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CannotConnectToDeviceScreen, Offline } from '@/components/connection/screens';
import { Icon } from '@/components/icons/Icon';
import { UloSpinner } from '@/components/page/Spinner';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { getBackupFolderName } from '@/config/phone';
import { t } from '@/i18n/t';
import { getSelectedDeviceName } from '@/store/selectors';
import { BarPage, Frame, Heading, leave, Paragraph, Picture, Strong } from './Frame';

export const DDConnection = ({ isOffline }: { readonly isOffline: boolean }) => (
  <BarPage title={t('dd-4')}>{isOffline ? <Offline /> : <CannotConnectToDeviceScreen />}</BarPage>
);

export const DDLoading = () => (
  <BarPage title={t('dd-4')}>
    <UloSpinner />
  </BarPage>
);

export const DDError = ({ onRetry }: { readonly onRetry: () => void }) => (
  <Frame
    isCentred
    heading={t('device-empty-error-title')}
    actions={[
      { text: t('try-again'), onPress: onRetry },
      { text: t('close'), onPress: leave },
    ]}
  >
    <Picture name="error" />
    <Paragraph isCentred>{t('dd-29')}</Paragraph>
  </Frame>
);

export const DDStart = ({ onNext }: { readonly onNext: () => void }) => (
  <Frame isCentred title={t('dd-4')} actions={[{ text: t('zeph.continue'), onPress: onNext }]}>
    <Picture name="duplicates" />
    <Heading text={t('dd-5')} />
    <Paragraph isCentred>{t('dd-6')}</Paragraph>
    <Paragraph isCentred isFaint>
      {t('dd-7')}
    </Paragraph>
  </Frame>
);

export function DDLearnMore({ onNext, onBack }: { readonly onNext: () => void; readonly onBack: () => void }) {
  const { tintClr } = useTheme();
  const deviceName = decodeHTML(useSelector(getSelectedDeviceName));
  const phoneName = getBackupFolderName();
  const points = [
    { icon: 'select', text: t('dd-9') },
    { icon: 'clean-up', text: t('dd-10', { phoneName }) },
    { icon: 'delete', text: t('dd-11') },
    { icon: 'backup', text: t('dd-12', { phoneName }) },
  ] as const;

  return (
    <Frame
      title={t('device-update.learn-more')}
      onBack={onBack}
      actions={[{ text: t('zeph.continue'), onPress: onNext }]}
    >
      <Paragraph>
        <Strong text={t('dd-8')} />
      </Paragraph>
      <View role="list" style={styles.points}>
        {points.map(({ icon, text }) => (
          <View key={icon} role="listitem" style={styles.point}>
            <Icon name={icon} size={24} style={tintClr.theme} />
            <Paragraph style={styles.pointText}>{text}</Paragraph>
          </View>
        ))}
      </View>
      <Paragraph isFaint>{t('dd-13', { deviceName })}</Paragraph>
    </Frame>
  );
}

const styles = StyleSheet.create({
  points: { gap: space[3], paddingVertical: space[1] },
  point: { flexDirection: 'row', paddingLeft: space[2] },
  pointText: { flex: 1 },
});
