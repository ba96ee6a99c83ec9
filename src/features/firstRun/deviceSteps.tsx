// A box of pvo is set up outside the app. These pages tell what the account has: no box, some, or none that answers.
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { openURL } from '@/components/links/openURL';
import { StepLink, StepText } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import {
  COMPATIBLE_HV_NAS_PRODUCTS,
  CUSTOMER_SUPPORT_LINK,
  HELP_CENTER_LINK,
  HELP_CENTER_LINK_PVO_STREVON,
  PVO_DEVICE_ICONS_SOURCES,
} from '@/config/constants';
import { IS_STREVON } from '@/config/flags';
import { DEFAULT_PHYSICAL_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import { getUserName } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { useActions } from '@/store/useActions';
import { Drawing, Step } from './Step';

const box = { productName: DEFAULT_PHYSICAL_DEVICE_NAME };

/** It is a scene of its own, and a step for a first run that finds itself without a box. */
export function NoDevice({ isStep = false }: { readonly isStep?: boolean }) {
  const { textClr } = useTheme();
  const { onLogout } = useActions(session);
  const signOut = () => onLogout();
  return (
    <Step
      title={t('ftue.no-device-header')}
      paragraphs={[t('ftue.no-device-text-1', box)]}
      link={{
        text: t('ftue.contact-customer-support'),
        url: IS_STREVON && !isStep ? HELP_CENTER_LINK_PVO_STREVON : HELP_CENTER_LINK,
      }}
      main={{
        text: t('ftue.back-to-sign-in'),
        testID: isStep ? 'link-to-sign-in' : 'ftue.back-to-sign-in',
        onPress: signOut,
      }}
      onBack={signOut}
      needsNetwork={isStep}
    >
      <StepText>
        {t('ftue.no-device-text-2')}
        <StepLink text={t('ftue.no-device-text-3')} onPress={() => openURL(COMPATIBLE_HV_NAS_PRODUCTS)} />
      </StepText>
      {!isStep && <StepText text={t('ftue.no-device-text-4-1')} />}
      <StepText text={t('ftue.no-device-text-4')} />
      <StepText text={t('ftue.no-device-text-5', box)} style={[styles.strong, textClr.primary]} />
    </Step>
  );
}

export const PVONoConnectedDevice = () => <NoDevice />;

interface FoundProps {
  readonly devices: readonly DeviceRecord[];
  readonly onContinue: () => void;
}

export function DevicesFound({ devices, onContinue }: FoundProps) {
  const { textClr } = useTheme();
  const userName = useSelector(getUserName) ?? '';
  const isAlone = devices.length === 1;
  const size = isAlone ? 154 : 89;
  const list = devices.map(({ deviceId, type, name = '' }) => {
    const picture = PVO_DEVICE_ICONS_SOURCES[`${type}`];
    return (
      <View key={deviceId} style={styles.device}>
        {picture && <Image aria-hidden source={picture} resizeMode="contain" style={{ width: size, height: size }} />}
        <StepText text={name} style={[styles.name, styles.strong, textClr.primary]} />
      </View>
    );
  });
  return (
    <Step
      needsNetwork
      title={
        isAlone
          ? t('ftue.found-single-device-header', { userName, ...box })
          : t('ftue.found-several-devices-header', { userName })
      }
      picture={list}
      main={{ text: t('ftue.continue'), testID: 'link-to-continue-1', onPress: onContinue }}
    />
  );
}

interface OfflineProps {
  readonly isAlone: boolean;
  readonly isRetrying: boolean;
  readonly onRetry: () => void;
}

export function DevicesOffline({ isAlone, isRetrying, onRetry }: OfflineProps) {
  const { onLogout } = useActions(session);
  return (
    <Step
      title={t(isAlone ? 'ftue.offline-device-header' : 'ftue.offline-devices-header')}
      paragraphs={[isAlone ? t('ftue.offline-device-text', box) : t('ftue.offline-devices-text')]}
      picture={<Drawing isKept name="unreachable" />}
      link={{ text: t('ftue.contact-customer-support'), url: CUSTOMER_SUPPORT_LINK }}
      main={{ text: t('ftue.retry-connection'), testID: 'link-to-continue-1', isBusy: isRetrying, onPress: onRetry }}
      second={{ text: t('ftue.sign-out'), testID: 'link-to-backup-later', onPress: () => onLogout() }}
    />
  );
}

const styles = StyleSheet.create({
  strong: { fontWeight: '600' },
  device: { alignItems: 'center', gap: space[1], paddingVertical: space[1] },
  name: { textAlign: 'center' },
});
