/*
 * Draws a text field with its hint as a small label above, a line beneath and an error below that.
 * It keeps no state: the text goes out through `onChange`, and the caller must hand it back as
 * `value` for the label to follow. What the component does not take for itself is spread onto the
 * native input, where the order of the props decides which defaults a caller can replace.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, TextInput, type TextInputProps, View, type ViewStyle } from 'react-native';
import { isIOS } from '@/config/checks';
import { isTablet } from '@/config/phone';
import { Icon } from '../icons/Icon';
import { fontOf } from '../text/fonts';
import { SmallLabel } from '../text/Label';
import { LiveRegion } from '../text/LiveRegion';
import { colors } from '../theme/colors';
import { useTheme, useThemeName } from '../theme/useTheme';
import { roomFor } from '../useTyped';

/**
 * These reach the native input through the `passed` spread, so a name added here needs no more
 * code, unless it is also set after the spread, as `maxLength` is.
 */
type Passed =
  | 'autoCapitalize'
  | 'autoCorrect'
  | 'autoFocus'
  | 'blurOnSubmit'
  | 'enablesReturnKeyAutomatically'
  | 'keyboardAppearance'
  | 'keyboardType'
  | 'maxLength'
  | 'onBlur'
  | 'onFocus'
  | 'onSubmitEditing'
  | 'placeholderTextColor'
  | 'returnKeyType'
  | 'selectTextOnFocus'
  | 'value';

interface InputFieldProps extends Pick<TextInputProps, Passed> {
  readonly ref?: Ref<TextInput>;
  /**
   * The small label is hidden from screen readers, so this is the name they are given.
   */
  readonly accessibilityLabel: string;
  /** The hint in the empty field, which moves above it once there is a text. */
  readonly placeholder: string;
  readonly testID: string;
  readonly onChange?: (text: string) => void;
  readonly style?: StyleProp<ViewStyle>;
  /** Shows the hint above the field even while that is empty. */
  readonly active?: boolean;
  readonly password?: boolean;
  /** Shows once the person has been in the field (`touched`), or at once in a `singleField`. */
  readonly error?: string;
  readonly touched?: boolean;
  readonly singleField?: boolean;
  readonly showErrorIcon?: boolean;
  /** The error begins at the field's edge. */
  readonly noErrorIconStyle?: boolean;
  readonly noSmallLabel?: boolean;
  readonly textAlignCenter?: boolean;
  readonly right?: ReactNode;
  readonly errorTextColor?: string;
  readonly inputTextColor?: string;
  readonly inputTextSmallLabelColor?: string;
  readonly inputUnderLineColor?: string;
}

/** One line of text to type in. The caller owns the text, the focus and the error. */
export function InputField(props: InputFieldProps) {
  const theme = useTheme();
  const isDark = useThemeName() === 'dark';
  // `onChange` is taken out because the native prop of that name gives an event. Here it receives
  // the text itself, by way of `onChangeText`.
  const {
    accessibilityLabel,
    active,
    error,
    errorTextColor = theme.textClr.error.color,
    inputTextColor = theme.textClr.primary.color,
    inputTextSmallLabelColor = theme.textClr.quaternary.color,
    inputUnderLineColor = theme.borderClr.quaternary.borderColor,
    noErrorIconStyle,
    noSmallLabel,
    onChange,
    password = false,
    right,
    showErrorIcon,
    singleField,
    style,
    textAlignCenter,
    touched,
    ...passed
  } = props;
  // The error "Too long" gives false on an untouched field, and true once `touched` or
  // `singleField` is set. The same flag marks the input as invalid, so what is seen and what is
  // read out agree.
  const showsError = !!error && !!(singleField || touched);

  // While the field is empty the label is made transparent and not removed, so the row does not
  // jump when typing begins. `autoCapitalize`, `autoCorrect` and the hint's colour stand before
  // the spread and can be replaced; what stands after it cannot.
  return (
    <View style={[isTablet && styles.tablet, style]}>
      {!noSmallLabel && (
        <View aria-hidden style={[styles.label, !(active || props.value) && styles.unseen]}>
          <SmallLabel truncate text={props.placeholder} style={{ color: inputTextSmallLabelColor }} />
        </View>
      )}
      <View style={[styles.row, { borderColor: inputUnderLineColor }]}>
        <TextInput
          allowFontScaling={false}
          autoCapitalize="none"
          autoCorrect={false}
          placeholderTextColor="#767676"
          {...passed}
          maxLength={roomFor(passed)}
          aria-label={accessibilityLabel}
          aria-invalid={showsError}
          secureTextEntry={password}
          selectionColor={isDark ? '#B5B5B5' : colors.selectedRowColorCaret}
          onChangeText={onChange}
          style={[styles.input, { color: inputTextColor }, textAlignCenter && styles.centred]}
        />
        {right}
      </View>
      {showsError && (
        <LiveRegion role="alert" text={error} style={[styles.error, !noErrorIconStyle && styles.indented]}>
          {showErrorIcon && <Icon name="error" size={17} style={theme.tintClr.error} />}
          <SmallLabel text={error} style={[styles.errorText, { color: errorTextColor }]} />
        </LiveRegion>
      )}
    </View>
  );
}

/**
 * `minWidth: 0` beside `flex: 1` lets the input shrink, so that `right` keeps its room in a narrow
 * row.
 */
const styles = StyleSheet.create({
  tablet: { width: '50%' },
  label: { minHeight: 18 },
  unseen: { opacity: 0 },
  row: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: isIOS ? StyleSheet.hairlineWidth : 1 },
  input: {
    ...fontOf('300'),
    flex: 1,
    minWidth: 0,
    minHeight: 40,
    padding: 0,
    fontSize: 20,
    textAlignVertical: 'center',
    // The caret shows where the keyboard is.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  centred: { textAlign: 'center' },
  error: { flexDirection: 'row', gap: 8, marginVertical: 8, marginRight: 8 },
  indented: { marginLeft: 8 },
  errorText: { flexShrink: 1, lineHeight: 17 },
});
