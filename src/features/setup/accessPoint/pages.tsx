// The pages that lead a phone onto a box's own Wi-Fi and back home, for the set-up and for the box's logs.
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { Page } from '@/components/page/Page';
import { STEP_PICTURE_SIZE, StepDrawing, StepText } from '@/components/page/StepPage';
import { goToSettings, openPhoneSettings } from '@/components/prompts/permissionSteps';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { BoxLight } from '@/features/attachment/pages/BoxLight';
import { t } from '@/i18n/t';
import { bluetooth } from '@/platform/bluetooth';
import { snToStr } from '../link/formats';
import { BoxPicture, Emblem, type Exit, Notice } from '../steps/Notice';
import type { FirstStep } from './approach';

/** Where no page opens, the words on the screen still tell the way. */
const wifiSettings = (): Exit => ({
  text: t('zeph.settings'),
  onPress: () => (isIOS ? openPhoneSettings() : bluetooth.openSettings('wifi').catch(() => {})),
});

interface FirstStepProps {
  readonly step: FirstStep;
  /** The heading above the reset button. */
  readonly resetTitle: string;
  readonly onMove: (step: FirstStep) => void;
  readonly onRequestLocation: () => void;
  readonly help?: Exit;
  /** From the first pages, in place of the way out around them. */
  readonly onLeave?: () => void;
}

export function FirstStepScreen({ step, resetTitle, onMove, onRequestLocation, help, onLeave }: FirstStepProps) {
  const onTo = (to: FirstStep): Exit => ({ text: t('zeph.continue'), onPress: () => onMove(to) });
  const backTo = (to: FirstStep) => () => onMove(to);

  switch (step) {
    case 'checking':
      return <Page />;
    case 'locationRequest':
      return (
        <Notice
          title={t('zeph.zeph-soft-ap-connecting-to-wifi')}
          texts={[t('zeph.zeph-soft-ap-connecting-to-wifi-description')]}
          picture={<BoxPicture sign="place" />}
          primary={{ text: t('zeph.show-location-enable-location'), onPress: onRequestLocation }}
          onBack={onLeave}
        />
      );
    case 'locationDenied':
      return (
        <Notice
          title={t('zeph.zeph-soft-ap-need-location')}
          texts={[t('zeph.zeph-soft-ap-need-location-description')]}
          picture={<Emblem name="place" />}
          primary={{ text: t('zeph.settings'), onPress: goToSettings }}
          secondary={help}
          onBack={onLeave}
        />
      );
    case 'pressReset':
      return (
        <Notice
          title={resetTitle}
          texts={[t('zeph.zeph-soft-ap-press-reset-btn-txt')]}
          picture={<StepDrawing name="resetButton" />}
          primary={onTo('waitForLed')}
          secondary={help}
          onBack={onLeave}
        />
      );
    case 'waitForLed':
      return (
        <Notice
          title={t('zeph.zeph-soft-ap-press-reset-btn-header-1')}
          texts={[t('zeph.zeph-soft-ap-wait-for-led-blinking-txt')]}
          picture={<BoxLight isBreathing />}
          primary={onTo('joinBox')}
          secondary={help}
          onBack={backTo('pressReset')}
        />
      );
    case 'joinBox':
      return (
        <Notice
          title={t('zeph.zeph-soft-ap-connect-to-wifi-header')}
          texts={[t('zeph.zeph-soft-ap-connect-to-wifi')]}
          picture={<WifiListPicture />}
          primary={wifiSettings()}
          secondary={help}
          onBack={backTo('waitForLed')}
        >
          <Stressed text={t('quoted-name', { name: t('zeph.zeph-soft-ap-connect-to-wifi-name') })} />
          <StepText text={t('zeph.zeph-soft-ap-connect-to-wifi-name-proceed')} />
        </Notice>
      );
  }
}

export function Stressed({ text }: { readonly text: string }) {
  const { textClr } = useTheme();
  return <StepText text={text} style={[styles.stressed, textClr.primary]} />;
}

/** The widths of the bars that stand for the neighbours' networks. */
const OTHER_NETWORKS = [110, 76];

/** The phone's list of networks with the box's own chosen. iOS shows the signal at the end of a row. */
function WifiListPicture() {
  const { bgClr, borderClr, textClr, tintClr } = useTheme();
  const row = [styles.row, isIOS && styles.mirrored];
  return (
    <View aria-hidden style={[styles.list, borderClr.quaternary]}>
      <View style={[row, bgClr.quaternary]}>
        <Icon name="wifi-strong" style={tintClr.theme} />
        <StepText text={t('zeph.zeph-soft-ap-connect-to-wifi-name')} style={[styles.name, textClr.primary]} />
        <Icon name="check" style={tintClr.theme} />
      </View>
      {OTHER_NETWORKS.map((width) => (
        <View key={width} style={row}>
          <Icon name="wifi-strong" style={tintClr.quinary} />
          <View style={styles.name}>
            <View style={[styles.bar, bgClr.quaternary, { width }]} />
          </View>
          <Icon name="lock" style={tintClr.quinary} />
        </View>
      ))}
    </View>
  );
}

interface Exits {
  readonly primary: Exit;
  readonly secondary?: Exit;
}

interface DeviceConnectedProps extends Exits {
  readonly serialNumber: unknown;
  readonly caption?: string;
}

export const DeviceConnectedScreen = ({ serialNumber, caption, ...exits }: DeviceConnectedProps) => (
  <Notice
    title={t('zeph.device-connected')}
    texts={[snToStr(serialNumber)]}
    picture={<BoxPicture size={STEP_PICTURE_SIZE + 40} caption={caption} />}
    {...exits}
  />
);

interface RejoinHomeProps {
  readonly wifiName?: string;
  /** Follows the usual text. */
  readonly advice?: string;
  readonly help?: Exit;
}

export function RejoinHomeScreen({ wifiName, advice, help }: RejoinHomeProps) {
  const request = t('zeph.zeph-soft-ap-we-need-you-to-connect-to-home-network');
  return (
    <Notice
      title={wifiName ? `${request} ${t('quoted-name', { name: wifiName })}` : request}
      texts={[t('zeph.zeph-soft-ap-connect-to-wifi-name-proceed'), ...(advice ? [advice] : [])]}
      picture={<Emblem name="wifi-strong" />}
      primary={wifiSettings()}
      secondary={help}
    />
  );
}

export const ConnectionFailedScreen = (exits: Exits) => (
  <Notice
    title={t('zeph.connection-failed')}
    texts={[t('zeph.connection-failed-txt-ulo')]}
    picture={<StepDrawing name="unreachable" />}
    {...exits}
  />
);

const styles = StyleSheet.create({
  stressed: { fontWeight: '700' },
  list: { width: 280, borderRadius: 18, borderWidth: 2, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 52, paddingHorizontal: space[2] },
  mirrored: { flexDirection: 'row-reverse' },
  name: { flex: 1 },
  bar: { height: 10, borderRadius: 5 },
});
