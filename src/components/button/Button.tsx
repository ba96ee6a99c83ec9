import type { ReactNode } from 'react';
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { Label } from '../text/Label';
import { textStyles } from '../text/textStyles';
import { colors } from '../theme/colors';
import { styleAtoms } from '../theme/styleAtoms';
import { type Theme, useTheme } from '../theme/useTheme';
import { ownTap } from './leading';
import { Touchable } from './Touchable';

interface ButtonProps {
  readonly text: string;
  readonly onPress: (event: GestureResponderEvent) => void;
  readonly onAccessibilityTap?: (event: GestureResponderEvent) => void;
  readonly accessibilityLabel: string;
  readonly testID: string;
  /** A filled button; a secondary one is plain. */
  readonly primary?: boolean;
  readonly largeButton?: boolean;
  readonly modalButton?: boolean;
  readonly smallButton?: boolean;
  readonly disabled?: boolean;
  readonly disabledStyles?: StyleProp<ViewStyle>;
  readonly style?: StyleProp<ViewStyle>;
  readonly textStyles?: StyleProp<TextStyle>;
  /** The row that holds the label and the children. */
  readonly btnCntStl?: StyleProp<ViewStyle>;
  /** Stands after the label: a spinner, an icon. */
  readonly children?: ReactNode;
}

/**
 * The app's rounded text button. A long label takes several lines. A double tap presses it once: the next step of a dialog or
 * a set-up often has its button in the same place, and is not to be answered unread.
 */
export function Button(props: ButtonProps) {
  const theme = useTheme();
  const { text, testID } = props;

  return (
    <Touchable
      accessibilityLabel={props.accessibilityLabel}
      disabled={props.disabled}
      onPress={ownTap(props.onPress)}
      onAccessibilityTap={props.onAccessibilityTap}
      testID={testID}
      style={boxStyle(props, theme)}
    >
      <View style={[styles.content, props.btnCntStl]}>
        <Label text={text} testID={`${testID}-label`} style={labelStyle(props, theme)} />
        {props.children}
      </View>
    </Touchable>
  );
}

/** Later styles win, so a size may be given together with a weight. */
function boxStyle(props: ButtonProps, { bgClr, borderClr }: Theme): StyleProp<ViewStyle> {
  const { primary = true, largeButton, modalButton, smallButton, disabled } = props;
  return [
    styles.box,
    bgClr.secondary,
    primary && [styleAtoms.buttonShadow, IS_ULO ? borderClr.theme : bgClr.default],
    disabled && [styles.disabled, props.disabledStyles],
    isTablet && styles.tabletBox,
    largeButton && !isTablet && styles.stretched,
    modalButton && (primary ? [styles.modalBox, IS_PVO && bgClr.secondary] : bgClr.transparent),
    smallButton && styles.smallBox,
    largeButton && styles.largeBox,
    props.style,
  ];
}

function labelStyle(props: ButtonProps, { textClr }: Theme): StyleProp<TextStyle> {
  const { primary = true, largeButton, modalButton, smallButton } = props;
  return [
    textStyles.largeMediumButton,
    styles.label,
    textClr.theme,
    smallButton && styles.smallLabel,
    largeButton && styles.largeLabel,
    modalButton && styles.modalLabel,
    primary && !IS_ULO && styles.onEditionColor,
    modalButton && IS_PVO && textClr.primary,
    props.textStyles,
  ];
}

const styles = StyleSheet.create({
  // Heights are least heights, so that a larger text makes a larger button.
  box: { alignSelf: 'center', justifyContent: 'center', maxWidth: '100%', borderRadius: 30, outlineOffset: 2 },
  disabled: { opacity: 0.4 },
  tabletBox: { width: '60%', maxWidth: 400 },
  stretched: { alignSelf: 'stretch' },
  modalBox: { width: isTablet ? '80%' : '70%', minHeight: 40, marginHorizontal: 8 },
  smallBox: { minHeight: 40 },
  largeBox: { minHeight: 60 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  label: { flexShrink: 1, paddingHorizontal: 10, paddingVertical: 12 },
  smallLabel: { paddingHorizontal: 17, paddingVertical: 4 },
  largeLabel: { paddingVertical: 14 },
  modalLabel: { paddingVertical: 9 },
  onEditionColor: { color: colors.white },
});
