import { StyleSheet } from 'react-native';
import { UloSpinner } from '@/components/page/Spinner';
import { StepPage, StepPicture, StepText } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { IS_CRH, IS_PVO, IS_ULO } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { BoxLight } from './BoxLight';
import { SignOutWithoutBox } from './ContactSupport';

/** The box updates itself before it takes an owner, who then has to restart the app. */
export function FirmwareFoundScreen({ onSignOut }: { readonly onSignOut: () => void }) {
  const spinner = <UloSpinner size={40} style={styles.spinner} />;
  return (
    <StepPage title={t('fw-1')} right={<SignOutWithoutBox onSignOut={onSignOut} />}>
      <StepText text={t('fw-2', { deviceName: DEFAULT_DEVICE_NAME })} />
      {IS_ULO && spinner}
      <StepText text={t(IS_ULO ? 'fw-4' : 'fw-3')} />
      {IS_CRH && spinner}
      <StepPicture>{!IS_PVO && <BoxLight />}</StepPicture>
    </StepPage>
  );
}

const styles = StyleSheet.create({
  spinner: { flexGrow: 0, paddingVertical: space[2] },
});
