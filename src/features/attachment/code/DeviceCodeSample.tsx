// Pictures of a security code: its form, and the label on which it stands.
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Dialog } from '@/components/dialogs/Dialog';
import { StepText } from '@/components/page/StepPage';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';

export const CodeForm = () => (
  <View aria-hidden style={styles.form}>
    <BaseText text="ABC-DEF-GHI" style={styles.code} />
  </View>
);

const BARS = [...'3121132211312123112213121132'].map((width, at) => ({ at, flex: Number(width) }));

export function DeviceCodeSample({ closeDialog }: { readonly closeDialog: () => void }) {
  const title = t(`device-code-sample-header.${PROJECT_TYPE}`);
  return (
    <Dialog
      title={title}
      onEscape={closeDialog}
      right={<IconButton name="close" accessibilityLabel={t('close')} onPress={closeDialog} />}
    >
      <StepText text={t('device-code-sample-text')} />
      <View aria-hidden style={styles.label}>
        <BaseText text={DEFAULT_DEVICE_NAME} style={styles.product} />
        <View style={styles.barcode}>
          {BARS.map(({ at, flex }) => (
            <View key={at} style={[styles.bar, { flex }]} />
          ))}
        </View>
        <BaseText text="S/N 0123456789" style={styles.smallPrint} />
        <BaseText text={title} style={styles.smallPrint} />
        <View style={styles.marked}>
          <CodeForm />
        </View>
      </View>
    </Dialog>
  );
}

// A label is paper, so these colours are the same in every theme.
const styles = StyleSheet.create({
  form: {
    alignSelf: 'center',
    paddingHorizontal: space[2],
    paddingVertical: space[1],
    borderRadius: 8,
    backgroundColor: colors.lightGrayEC,
  },
  code: { fontSize: 18, fontWeight: '600', letterSpacing: 2, color: colors.lightBlack },
  label: { gap: 6, marginTop: space[1], padding: space[2], borderRadius: 12, backgroundColor: colors.lightGrayEC },
  marked: { alignSelf: 'center', borderRadius: 10, borderWidth: 2, borderColor: colors.default },
  product: { fontSize: 14, fontWeight: '700', textAlign: 'center' },
  barcode: { flexDirection: 'row', gap: 3, height: 28 },
  bar: { backgroundColor: colors.lightBlack },
  smallPrint: { fontSize: 12, textAlign: 'center', color: colors.lightBlack },
});
