import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { LiveRegion } from '@/components/text/LiveRegion';
import { colors } from '@/components/theme/colors';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import type { FingerPrintStatus } from './biometricUnlock';

// The card has the colours of Android's own in every theme, with the greys dark enough to be read.
const GREY = '#6B6B6B';
const TEAL = '#009688';
const RED = '#F4511E';

const STATUSES = {
  '': { icon: 'fingerprint', ground: '#607D8B', color: GREY, texts: ['touch-sensor'] },
  error: { icon: 'error', ground: RED, color: RED, texts: ['finger-print-not-recognized'] },
  failed: { icon: 'error', ground: RED, color: RED, texts: ['attempts-failed', 'attempts-failed-enter-password'] },
  done: { icon: 'check', ground: TEAL, color: TEAL, texts: ['finger-print-recognized'] },
} as const;

interface FingerPrintProps {
  readonly status: FingerPrintStatus;
  readonly onUsePasscode: () => void;
}

/** Tells on Android how the scan of a finger stands. */
export function FingerPrint({ status, onUsePasscode }: FingerPrintProps) {
  const { icon, ground, color, texts } = STATUSES[status];
  return (
    <ModalLayer label={t('authenticate')} onEscape={onUsePasscode} style={styles.layer}>
      <View style={styles.card}>
        <BaseText role="heading" text={t('authenticate')} style={styles.title} />
        <BaseText text={t('confirmation')} style={styles.subtitle} />
        <LiveRegion style={styles.status}>
          <View style={[styles.circle, { backgroundColor: ground }]}>
            <Icon name={icon} size={28} color={colors.white} />
          </View>
          <BaseText text={texts.map((key) => t(key)).join('')} style={[styles.text, { color }]} />
        </LiveRegion>
        <Touchable accessibilityLabel={t('use-passcode')} onPress={onUsePasscode} style={styles.button}>
          <BaseText text={upperCase(t('use-passcode'))} style={styles.buttonText} />
        </Touchable>
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  layer: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  card: {
    width: 300,
    minHeight: 230,
    paddingTop: 24,
    paddingHorizontal: 24,
    paddingBottom: 8,
    borderRadius: 20,
    backgroundColor: '#FAFAFA',
    elevation: 15,
  },
  title: { fontSize: 24, lineHeight: 30, color: '#202020' },
  subtitle: { marginTop: 4, fontSize: 15, lineHeight: 20, color: GREY },
  status: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 40 },
  circle: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  text: { flex: 1, fontSize: 14, lineHeight: 20 },
  button: { alignSelf: 'flex-end', justifyContent: 'center', minHeight: 44, marginRight: -8, paddingHorizontal: 8 },
  buttonText: { fontSize: 14, fontWeight: '600', color: TEAL },
});
