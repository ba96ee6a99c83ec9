// What the pages of the backup share.
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { Spinner } from '@/components/page/Spinner';
import { SwitchToggleWithLabel } from '@/components/settings/choices';
import { SmallLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { upperCase } from '@/i18n/currentLanguage';

/**
 * Passes everything on to the switch and adds only the thin line below it, so rows can be stacked
 * without styles of their own.
 */
export function SwitchRow(props: ComponentProps<typeof SwitchToggleWithLabel>) {
  const { borderClr } = useTheme();
  return (
    <View style={[styles.row, borderClr.quaternary]}>
      <SwitchToggleWithLabel {...props} />
    </View>
  );
}

/** Explains the rows above it. */
export function Note({ text, isError }: { readonly text: string; readonly isError?: boolean }) {
  // isError changes the colour and nothing else; the text is shown either way.
  const { textClr } = useTheme();
  return <SmallLabel text={text} style={[styles.note, isError ? textClr.error : textClr.quaternary]} />;
}

/**
 * disabled and isBusy are independent: isBusy only adds the spinner, so a step that must not be
 * pressed twice has to set disabled as well.
 */
interface NextButtonProps {
  readonly text: string;
  readonly onPress: () => void;
  readonly disabled?: boolean;
  readonly isBusy?: boolean;
}

/** Stands at the foot of a step. */
export function NextButton({ text, onPress, disabled, isBusy }: NextButtonProps) {
  // The capitals are for the eye only. The accessibility label keeps the text as given, so
  // "Continue" is found under that name. onPress is called without the press event, so a handler
  // with optional parameters does not receive it by accident.
  return (
    <View style={[styleAtoms.tabletLandscapeWidth, styles.foot]}>
      <Button
        primary
        largeButton
        text={upperCase(text)}
        accessibilityLabel={text}
        testID="backup-next"
        disabled={disabled}
        onPress={() => onPress()}
        style={styles.button}
      >
        {isBusy && <Spinner size="small" color={colors.white} style={styleAtoms.ml1} />}
      </Button>
    </View>
  );
}

/**
 * The button takes nine tenths of the foot and is centred in it.
 */
const styles = StyleSheet.create({
  row: { borderBottomWidth: StyleSheet.hairlineWidth },
  note: { paddingTop: space[1], paddingHorizontal: space[2], fontSize: 13, lineHeight: 18 },
  foot: { paddingVertical: space[2] },
  button: { alignSelf: 'center', width: '90%' },
});
