import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { NavigationBar } from '@/components/page/NavigationBar';
import { withUploadWarning } from '@/components/prompts/deviceAlerts';
import { showAlert } from '@/components/prompts/showAlert';
import { dismissOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { isTablet } from '@/config/phone';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { unlock } from '@/navigation/nav';
import { lockToPortrait } from '@/platform/orientation';
import { forgetMisses } from '@/storage/passcode';
import { session } from '@/store/actions/app/session';
import { useActions } from '@/store/useActions';
import { type BiometricUnlock, type FingerPrintStatus, getStateOfLock, startBiometricUnlock } from './biometricUnlock';
import { useCheckedEntry } from './entry';
import { FingerPrint } from './FingerPrint';
import { PasscodeEntry } from './PasscodeEntry';

function open() {
  forgetMisses();
  unlock();
}

/** The lock. Past it lead the passcode, a finger or a face, and signing out. */
export function PasscodePage() {
  const { onLogout } = useActions(session);
  const { textClr } = useTheme();
  const entry = useCheckedEntry(open, onLogout);
  const { status, closeOverlay } = useBiometrics(open, entry.empty);
  // The keypad needs a phone upright. The viewers beneath, which let it turn, do so again once they are in front.
  useEffect(() => (isTablet ? undefined : lockToPortrait()), []);
  useEffect(dismissOverflowSheet, []);

  const askToSignOut = () =>
    showAlert({
      title: t('cancel-passcode-title'),
      message: withUploadWarning(t('cancel-passcode-message', { productName: DEFAULT_DEVICE_NAME })),
      action: () => onLogout(),
      passcodeSignOutAction: true,
    });
  const signOut = (
    <Touchable onPress={askToSignOut} style={styles.signOut}>
      <Label text={t('sign-out')} style={textClr.theme} />
    </Touchable>
  );

  return (
    <>
      <PasscodeEntry
        bar={<NavigationBar left={signOut} />}
        entry={entry}
        prompt={t('enter-passcode')}
        note={entry.isLastTry ? t('passcode-warning-message') : ''}
      />
      {status !== undefined && <FingerPrint status={status} onUsePasscode={closeOverlay} />}
    </>
  );
}

function useBiometrics(onRecognised: () => void, onReturn: () => void) {
  const appState = useSelector(getStateOfLock);
  const [status, show] = useState<FingerPrintStatus>();
  const asking = useRef<BiometricUnlock>(undefined);
  const toldState = useRef(appState);
  const recognise = useEffectEvent(onRecognised);

  useEffect(() => {
    asking.current = startBiometricUnlock({ show, onRecognised: () => recognise() });
    return asking.current.stop;
  }, []);
  useEffect(() => {
    if (!appState || appState === toldState.current) return;
    toldState.current = appState;
    if (appState === 'active') onReturn();
    asking.current?.onAppState(appState);
  }, [appState, onReturn]);

  return { status, closeOverlay: () => asking.current?.closeOverlay() };
}

const styles = StyleSheet.create({
  signOut: { justifyContent: 'center', minHeight: MIN_TOUCH_SIZE, paddingHorizontal: 12, borderRadius: 12 },
});
