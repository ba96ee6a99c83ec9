// The pages that ask the person to put something right on the phone.
import { StyleSheet, View } from 'react-native';
import { openURL } from '@/components/links/openURL';
import { StepText } from '@/components/page/StepPage';
import { goToSettings, openPhoneSettings } from '@/components/prompts/permissionSteps';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { ULO_LANDING_PAGE_LINK } from '@/config/constants';
import { t } from '@/i18n/t';
import { bluetooth } from '@/platform/bluetooth';
import type { SettingsPage } from '@/platform/bluetooth/types';
import type { NeededPermission, Obstacle } from '../link/readiness';
import { BoxPicture, Emblem, type Exit, Notice } from './Notice';

/** iOS opens no single page. Where none opens, the words on the screen still tell the way. */
const open = (page: SettingsPage) => () => (isIOS ? openPhoneSettings() : bluetooth.openSettings(page).catch(() => {}));

export const noDevice = (): Exit => ({ text: t('zeph.no-device'), onPress: () => openURL(ULO_LANDING_PAGE_LINK) });

interface ObstacleProps {
  readonly obstacle: Obstacle | 'resetBluetooth';
  /** The box is in use already, so the person is told neither to plug it in nor where to buy one. */
  readonly isInstalled?: boolean;
  readonly onRequest: (needed: NeededPermission) => void;
}

export function ObstacleScreen({ obstacle, isInstalled, onRequest }: ObstacleProps) {
  const notices = {
    bluetoothAccess: {
      title: t('zeph.show-bluetooth-permissions-header'),
      texts: [t('zeph.show-bluetooth-permissions-header-1')],
      picture: <Emblem name="bluetooth" />,
      primary: { text: t('zeph.settings'), onPress: goToSettings },
    },
    connectPermission: {
      title: t('show-connect-permissions-header'),
      texts: [t('show-connect-subheader')],
      picture: <Emblem name="bluetooth" />,
      primary: { text: t('show-connect-allow-connect'), onPress: () => onRequest('connectPermission') },
    },
    scanPermission: {
      title: t('show-scan-permissions-header'),
      texts: [t('show-scan-subheader')],
      picture: <Emblem name="bluetooth-search" />,
      primary: { text: t('show-scan-enable-scan'), onPress: () => onRequest('scanPermission') },
    },
    bluetoothOff: {
      title: t('zeph.bluetooth-is-off-header'),
      texts: [t('zeph.bluetooth-is-off-subheader')],
      picture: <Emblem name="bluetooth-off" />,
      primary: { text: t('zeph.settings'), onPress: open('bluetooth') },
      secondary: isInstalled ? undefined : noDevice(),
    },
    resetBluetooth: {
      title: t('zeph.reset-bluetooth-header'),
      texts: [t('zeph.reset-bluetooth-subheader')],
      picture: <Emblem name="bluetooth" />,
      primary: { text: t('zeph.settings'), onPress: open('bluetooth') },
    },
    locationPermission: {
      title: t('zeph.show-location-permissions-header'),
      texts: isInstalled
        ? [t('zeph.show-location-permissions-subheader'), t('zeph.show-location-permissions-subheader-1')]
        : [t('zeph.show-location-permissions-header-1')],
      picture: <BoxPicture sign="place" />,
      primary: { text: t('zeph.show-location-enable-location'), onPress: () => onRequest('locationPermission') },
    },
    locationServices: {
      title: t('zeph.show-location-services-header'),
      texts: [
        t('zeph.show-location-services-subheader'),
        t('zeph.show-location-services-subheader-1'),
        t('zeph.show-location-services-subheader-2'),
      ],
      picture: <Emblem name="place" />,
      primary: { text: t('settings'), onPress: open('location') },
    },
  };
  return <Notice {...notices[obstacle]} />;
}

const RESTART = `zeph.restart-phone-${isIOS ? 'ios' : 'android'}` as const;

export function RestartPhoneScreen() {
  const { textClr } = useTheme();
  const steps = [
    { bold: t(`${RESTART}-1-1`), after: t(`${RESTART}-1-2`) },
    { bold: t(`${RESTART}-2-1`), after: t(`${RESTART}-2-2`) },
    { before: t(`${RESTART}-3-1`), bold: t(`${RESTART}-3-2`), after: t(`${RESTART}-3-3`) },
  ];
  return (
    <Notice title={t('zeph.reset-bluetooth-header')} texts={[t('zeph.reset-bluetooth-subheader-2')]}>
      {steps.map(({ before, bold, after }) => (
        <View key={bold} style={styles.step}>
          <View style={[styles.bullet, { backgroundColor: textClr.theme.color }]} />
          <StepText style={styles.words}>
            {before}
            <StepText text={bold} style={[styles.bold, textClr.primary]} />
            {after}
          </StepText>
        </View>
      ))}
      <StepText text={t('zeph.restart-phone-footer')} />
    </Notice>
  );
}

const styles = StyleSheet.create({
  step: { flexDirection: 'row', gap: space[2] },
  bullet: { width: 8, height: 8, borderRadius: 4, marginTop: 8 },
  words: { flex: 1 },
  bold: { fontWeight: '700' },
});
