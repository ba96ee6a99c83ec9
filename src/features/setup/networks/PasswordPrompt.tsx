/*
 * Asks for the password of a network that was picked from the list. What is typed stays in local
 * state until Connect or the keyboard's submit key hands it to the caller, and both go through the
 * same length check. Unless told otherwise, the field takes the focus shortly after the prompt
 * opens.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, type TextInput } from 'react-native';
import { StepButton, StepPage } from '@/components/page/StepPage';
import { space } from '@/components/theme/metrics';
import { useTyped } from '@/components/useTyped';
import { t } from '@/i18n/t';
import { isPasswordReady, PasswordLine } from './fields';

/**
 * In milliseconds, counted from when the prompt has mounted.
 */
const FOCUS_DELAY = 500;

interface PasswordPromptProps {
  readonly networkName: string;
  /** False keeps Connect disabled, whatever is typed. */
  readonly canConnect?: boolean;
  /** False where an alert lies over the prompt as it opens. */
  readonly takesFocus?: boolean;
  readonly onConnect: (password: string) => void;
  readonly onBack: () => void;
}

/** The password lives here alone, and goes when the prompt closes. */
export function PasswordPrompt({
  networkName,
  canConnect = true,
  takesFocus = true,
  onConnect,
  onBack,
}: PasswordPromptProps) {
  const [password, type, getPassword] = useTyped();
  const input = useRef<TextInput>(null);
  const isReady = canConnect && isPasswordReady(password);
  // The submit key reaches this even while the button is disabled, so the check is repeated here.
  const connect = () => isReady && onConnect(getPassword());

  // The cleanup stops the timer if the prompt closes within the delay or takesFocus changes, so no
  // late focus is asked for. The ref is filled by PasswordLine, which uses it in place of its own.
  useEffect(() => {
    if (!takesFocus) return;
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, [takesFocus]);

  return (
    <StepPage title={t('zeph.enter-password-description', { networkName })} onBack={onBack} worksOffline>
      <PasswordLine ref={input} value={password} onChangeText={type} onSubmitEditing={connect} />
      <StepButton
        text={t('zeph.connect')}
        testID="connect"
        disabled={!isReady}
        style={styles.connect}
        onPress={connect}
      />
    </StepPage>
  );
}

const styles = StyleSheet.create({
  connect: { marginTop: space[2] },
});
