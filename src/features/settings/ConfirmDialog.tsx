import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';

interface ConfirmDialogProps {
  readonly title: string;
  readonly text: string;
  readonly onConfirm: () => void;
  readonly onCancel: () => void;
}

/** Asks before something is done that takes a moment to undo. */
export function ConfirmDialog({ title, text, onConfirm, onCancel }: ConfirmDialogProps) {
  const { bgClr, textClr } = useTheme();
  return (
    <View style={styles.backdrop}>
      <View role="alertdialog" aria-label={title} style={[styles.dialog, bgClr.secondary]}>
        <BaseText role="heading" text={title} style={[styles.title, textClr.primary]} />
        <BaseText text={text} style={[styles.text, textClr.quaternary]} />
        <Button
          modalButton
          text={upperCase(t('confirm'))}
          accessibilityLabel={t('confirm')}
          testID="button-confirm-modal"
          onPress={onConfirm}
        />
        <Button
          modalButton
          primary={false}
          text={upperCase(t('cancel'))}
          accessibilityLabel={t('cancel')}
          testID="button-cancel-modal"
          onPress={onCancel}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: colors.opBlack },
  dialog: { width: '100%', maxWidth: 400, gap: 8, padding: 24, borderRadius: 16 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600', textAlign: 'center' },
  text: { marginBottom: 16, fontSize: 16, lineHeight: 24, textAlign: 'center' },
});
