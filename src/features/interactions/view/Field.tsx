import type { Ref } from 'react';
import { Platform, StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { fontOf } from '@/components/text/fonts';
import { colors } from '@/components/theme/colors';
import { roomFor } from '@/components/useTyped';

/** The view is dark in every theme, because it lies over a picture. */
export const FAINT_TEXT = '#C8C8C8';
export const FAINT_LINE = 'rgba(255, 255, 255, 0.4)';

/** A field for the dark view. It grows with its text. */
export const Field = ({ style, ...input }: TextInputProps & { readonly ref?: Ref<TextInput> }) => (
  <TextInput
    multiline
    disableFullscreenUI
    allowFontScaling={false}
    autoCapitalize="sentences"
    keyboardAppearance="dark"
    placeholderTextColor={FAINT_TEXT}
    {...input}
    maxLength={roomFor(input)}
    style={[styles.field, fontOf('400'), style]}
  />
);

const styles = StyleSheet.create({
  field: {
    color: colors.white,
    fontSize: 16,
    lineHeight: 22,
    paddingVertical: 12,
    ...Platform.select<object>({ web: { fieldSizing: 'content' }, default: {} }),
  },
});
