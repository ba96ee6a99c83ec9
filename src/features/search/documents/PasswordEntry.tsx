/*
 * Asks for the password of a locked PDF, over the whole screen. PasswordEntry arranges the page
 * for the phone's orientation, and InputPasswordWithLabel holds the typed text, takes the focus
 * and submits. Whether the last password was wrong comes from the parent, which removes this view
 * during each try, so the field starts empty every time.
 */
import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { fontOf } from '@/components/text/fonts';
import { LiveRegion } from '@/components/text/LiveRegion';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useTyped } from '@/components/useTyped';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';

/** Android gives no keyboard to a field that has only just appeared. */
const FOCUS_AFTER = 50;
/** Keeps the field above the keyboard. */
const KEYBOARD_ROOM = 210;

interface PasswordEntryProps {
  readonly wasWrong: boolean;
  readonly onSubmit: (password: string) => void;
}

export function PasswordEntry(props: PasswordEntryProps) {
  const { width, height } = useWindowDimensions();
  // Landscape has little height, so the icon and the room for the keyboard are dropped and the
  // field takes half the width. A square window counts as portrait.
  const isLandscape = width > height;
  // With "handled", a tap that a child takes reaches it at once instead of first closing the
  // keyboard.
  return (
    <ScrollView
      automaticallyAdjustKeyboardInsets
      keyboardShouldPersistTaps="handled"
      style={styles.screen}
      contentContainerStyle={[styles.content, !isLandscape && { paddingBottom: KEYBOARD_ROOM }]}
    >
      {!isLandscape && (
        <View>
          <FileIcon icon={iconFromMimeType('application/pdf', true)} />
          <Icon name="lock" size={22} color={colors.white} style={styles.lock} />
        </View>
      )}
      <BaseText text={t('password-protected-file')} style={styles.title} />
      <View style={{ width: isLandscape ? '50%' : '80%' }}>
        <InputPasswordWithLabel {...props} />
      </View>
    </ScrollView>
  );
}

function InputPasswordWithLabel({ wasWrong, onSubmit }: PasswordEntryProps) {
  const input = useRef<TextInput>(null);
  // The text is read through getTyped at the moment of submitting, not from the value of the last
  // render.
  const [value, type, getTyped] = useTyped();
  const isFocused = useIsFocused();
  const focus = () => input.current?.focus();

  // Runs again whenever the scene gains or loses focus, so coming back to it focuses the field
  // anew. The cleanup stops a pending timer from acting after the view has gone or the focus has
  // changed.
  useEffect(() => {
    const timer = setTimeout(() => isFocused && input.current?.focus(), FOCUS_AFTER);
    return () => clearTimeout(timer);
  }, [isFocused]);

  // A press anywhere in the block focuses the field. Line ends are stripped, so a pasted "abc"
  // with a line end stays "abc", and an empty entry is not submitted. Capitals and corrections are
  // off because they would alter a password, and submitting leaves the keyboard open. The alert
  // stays while a new password is typed.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={focus} style={styles.entry}>
      <TextInput
        ref={input}
        value={value}
        // Android also hands over the line end that was copied with a password.
        onChangeText={(text) => type(text.replace(/[\r\n]/g, ''))}
        onSubmitEditing={() => getTyped() && onSubmit(getTyped())}
        aria-label={t('input-to-open-protected-pdf-a11y')}
        placeholder={t('password')}
        placeholderTextColor={colors.lightGray}
        secureTextEntry
        selectTextOnFocus
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        allowFontScaling={false}
        keyboardAppearance="dark"
        returnKeyType="go"
        submitBehavior="submit"
        style={styles.field}
      />
      {wasWrong && (
        <LiveRegion role="alert" text={t('password-incorrect')} style={styles.error}>
          <Icon name="error" size={18} color={colors.darkRedError} />
          <BaseText text={t('password-incorrect')} style={styles.errorText} />
        </LiveRegion>
      )}
    </Pressable>
  );
}

/**
 * The content grows to the height of the screen, which centres it when it is short and lets it
 * scroll when it is not. The lock lies over the corner of the file icon, and its radius of half
 * its 44 points makes it a circle.
 */
const styles = StyleSheet.create({
  screen: { position: 'absolute', inset: 0, backgroundColor: colors.black },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space[2] },
  lock: {
    position: 'absolute',
    right: 8,
    bottom: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.darkGray,
  },
  title: { paddingHorizontal: space[4], color: colors.white, fontSize: 16, fontWeight: '700', textAlign: 'center' },
  entry: { alignSelf: 'center', width: '100%', maxWidth: 420, gap: space[1], cursor: 'auto' },
  field: {
    ...fontOf('400'),
    minHeight: 48,
    paddingHorizontal: space[2],
    borderRadius: 12,
    backgroundColor: colors.darkGray,
    color: colors.white,
    fontSize: 16,
  },
  error: { flexDirection: 'row', alignItems: 'center', gap: space[1] },
  errorText: { flex: 1, color: colors.darkRedError, fontSize: 14 },
});
