// The lines of the two forms that name a network and its password.
import { type ReactNode, type RefObject, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Icon, type IconName } from '@/components/icons/Icon';
import { fontOf } from '@/components/text/fonts';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ios11Device, isAndroid } from '@/config/checks';
import { t } from '@/i18n/t';

/**
 * Both limits are included: 7 characters are too few, 8 and 64 pass, 65 are too many. The upper
 * one is also the maxLength of the password field, so typing stops there.
 */
const SHORTEST_PASSWORD = 8;
const LONGEST_PASSWORD = 64;

export const isPasswordReady = ({ length }: string) => length >= SHORTEST_PASSWORD && length <= LONGEST_PASSWORD;

/**
 * Draws the icon outside the bordered field, so the underline runs beneath the children only. They
 * are laid out in a row, which lets PasswordLine put its button beside the input.
 */
export function FormLine({ icon, children }: { readonly icon: IconName; readonly children: ReactNode }) {
  const { borderClr } = useTheme();
  return (
    <View style={styles.line}>
      <Icon name={icon} />
      <View style={[styles.field, borderClr.tertiary]}>{children}</View>
    </View>
  );
}

type InputProps = TextInputProps & { readonly ref?: RefObject<TextInput | null> };

/**
 * The order of the props decides who wins. Those before the spread are defaults that a caller may
 * replace, while onChangeText comes after it, so the caller's handler is called only with text
 * freed of line breaks: 'secret12' followed by a line end arrives as 'secret12'. The caller's
 * style comes last in its list and overrides the base style.
 */
export function FormInput({ style, ...input }: InputProps) {
  const { textClr } = useTheme();
  return (
    <TextInput
      allowFontScaling={false}
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="done"
      aria-label={input.placeholder}
      placeholderTextColor={textClr.quaternary.color}
      {...input}
      // Android also hands over the line end that was copied with a password, and shows none.
      onChangeText={(text) => input.onChangeText?.(text.replace(/[\r\n]/g, ''))}
      style={[styles.input, textClr.primary, style]}
    />
  );
}

/**
 * Here the spread comes first, so a caller cannot override the placeholder, the length limit or
 * the hiding of the text. It starts hidden each time the line mounts.
 */
export function PasswordLine({ ref, ...input }: InputProps) {
  const [isShown, setIsShown] = useState(false);
  // Created even when a ref is passed in, because a hook may not be called conditionally. The
  // toggle needs some ref to reach the input, whether or not the caller wants one.
  const own = useRef<TextInput>(null);
  const field = ref ?? own;

  // Pressing the button can take the focus from the input, so it is given back and typing can go
  // on.
  function toggle() {
    setIsShown(!isShown);
    field.current?.focus();
  }

  return (
    <FormLine icon="lock">
      <FormInput
        {...input}
        ref={field}
        placeholder={t('password')}
        maxLength={LONGEST_PASSWORD}
        secureTextEntry={!isShown}
        keyboardType={isAndroid && isShown ? 'visible-password' : 'ascii-capable'}
        textContentType="none"
        autoComplete="off"
        style={ios11Device && !isShown && styles.dots}
      />
      <IconButton
        name={isShown ? 'hide' : 'show'}
        accessibilityLabel={t(isShown ? 'zeph.hide-password' : 'zeph.show-password')}
        onPress={toggle}
      />
    </FormLine>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space[2] },
  field: { flex: 1, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  input: {
    ...fontOf('400'),
    flex: 1,
    minWidth: 0,
    minHeight: MIN_TOUCH_SIZE,
    padding: 0,
    fontSize: 16,
    textAlignVertical: 'center',
    // The caret shows where the keyboard is.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  // iOS draws the dots of any other typeface too large.
  dots: { fontFamily: 'System' },
});
