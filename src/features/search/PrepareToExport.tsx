/*
 * Lays a modal layer with a spinner over the focused screen while an export is prepared. A single
 * flag from the store, `getPrepareTimeOut`, drives everything: while it is false there is only the
 * waiting text, and once it is true the text changes and both ways of cancelling appear together.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '@/components/button/Button';
import { dialogEdge } from '@/components/dialogs/Dialog';
import { ModalLayer } from '@/components/dialogs/ModalLayer';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { ui } from '@/store/actions/app/ui';
import { getPrepareTimeOut } from '@/store/selectors';
import { useActions } from '@/store/useActions';

/** Covers a screen while a file is fetched for another app. Once that takes long, it can be given up. */
export function PrepareToExport() {
  const { bgClr, textClr } = useTheme();
  const { onCancelExport } = useActions(ui);
  // The store hooks run before the focus check, so an unfocused host still calls the same hooks on
  // every render.
  const isSlow = useSelector(getPrepareTimeOut);
  // The list beneath a viewer hosts it too, and would take the keyboard from the one in front.
  if (!useIsFocused()) return null;

  const text = t(isSlow ? 'still-exporting' : 'preparing-to-export');
  // The wrapper keeps the press event from being handed to the action as its payload.
  const cancel = () => onCancelExport();
  // Until the export is slow no escape handler is given, so leaving it out matches the missing
  // button.
  return (
    <ModalLayer label={text} onEscape={isSlow ? cancel : undefined} style={styles.backdrop}>
      <View style={[styles.box, bgClr.primary]}>
        <View role="status">
          <BaseText text={text} linesNumber={2} style={[styles.text, textClr.primary]} />
        </View>
        <Spinner style={styles.spinner} />
        {isSlow && (
          <Button
            largeButton
            text={upperCase(t('cancel'))}
            accessibilityLabel={t('cancel-export')}
            testID="cancel-export"
            onPress={cancel}
            style={styles.button}
          />
        )}
      </View>
    </ModalLayer>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: colors.opGray },
  box: { width: 270, alignItems: 'center', gap: space[2], padding: space[3], ...dialogEdge },
  text: { fontSize: 16, textAlign: 'center' },
  spinner: { width: 40, height: 40 },
  button: { width: '100%', minWidth: 0 },
});
