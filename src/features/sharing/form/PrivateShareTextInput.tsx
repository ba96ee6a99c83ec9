import type { RefObject } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { BaseText } from '@/components/text/BaseText';
import { fontOf } from '@/components/text/fonts';
import { LiveRegion } from '@/components/text/LiveRegion';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

/** A browser's e-mail field drops the blank at the end of its text, and the next address would join the last. */
const KEYBOARD = Platform.OS === 'web' ? 'default' : 'email-address';

/**
 * Room for about a hundred addresses. A phone drops without a word what is pasted beyond it, and the account service is asked
 * for all of them in one address.
 */
const LONGEST_LIST = 3000;

interface Props extends Pick<TextInputProps, 'value' | 'onChangeText' | 'onFocus' | 'onBlur' | 'onSubmitEditing'> {
  readonly ref: RefObject<TextInput | null>;
  readonly error: boolean;
}

/** The address field, with its add button and its error line. */
export function PrivateShareTextInput({ error, ...input }: Props) {
  const { borderClr, textClr } = useTheme();
  const placeholder = t('share-add-email-placeholder');
  return (
    <View style={styles.block}>
      <View style={[styles.row, error ? borderClr.error : borderClr.primary]}>
        <TextInput
          {...input}
          testID="input-share-with-emails"
          aria-label={placeholder}
          aria-invalid={error}
          placeholder={placeholder}
          placeholderTextColor={textClr.quaternary.color}
          keyboardType={KEYBOARD}
          returnKeyType="done"
          autoCapitalize="none"
          autoCorrect={false}
          allowFontScaling={false}
          maxLength={LONGEST_LIST}
          style={[styles.input, fontOf('600'), textClr.primary]}
        />
        <IconButton
          name="add"
          accessibilityLabel={placeholder}
          testID="private-share-text-input-plus"
          onPress={() => input.ref.current?.focus()}
        />
      </View>
      <LiveRegion role="alert" text={error && t('invalid-email-2')} style={styles.errorLine}>
        {error && <BaseText text={t('invalid-email-2')} style={[styles.error, textClr.error]} />}
      </LiveRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: space[2] },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 45, borderBottomWidth: 1 },
  input: {
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    fontSize: 14,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  errorLine: { minHeight: 30, justifyContent: 'center' },
  error: { fontSize: 13 },
});
