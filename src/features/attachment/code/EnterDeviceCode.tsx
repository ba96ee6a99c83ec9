import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { Icon } from '@/components/icons/Icon';
import { useBackButton } from '@/components/page/backButton';
import { StepButton, StepLink, StepPage, StepPicture, StepText, WayOutContext } from '@/components/page/StepPage';
import { LiveRegion } from '@/components/text/LiveRegion';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ONBOARDING_MSGIDS } from '@/config/constants';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME, PRODUCT_FAMILY } from '@/config/products';
import { t } from '@/i18n/t';
import { getCurrentScene, isOpen, pop } from '@/navigation/nav';
import type { ScreenProps } from '@/navigation/screens';
import { leaveDeviceSetUp } from '@/navigation/setUp';
import { navigationLogsUpload } from '@/net/logs/records';
import { session } from '@/store/actions/app/session';
import { enterSecurityCodeAction } from '@/store/actions/box/onboarding';
import { getIsOffline, getUserEmail } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { logSetUp, openTroubleShootingSteps } from '../attaching';
import { ContactSupport } from '../pages/ContactSupport';
import { DeviceAlreadySetUp } from '../pages/DeviceAlreadySetUp';
import { FirmwareFoundScreen } from '../pages/FirmwareFoundScreen';
import { OfflinePage } from '../pages/OfflinePage';
import { onboardingSelector } from '../selectors';
import { CodeInput } from './CodeInput';
import { CodeForm, DeviceCodeSample } from './DeviceCodeSample';
import { CODE_LENGTH, isNewFailure, normalised } from './rules';

const getEntry = (state: RootState) => state.onboarding.enterSecurityCode;

const FAILURES_UNTIL_SUPPORT = 2;

/** Counts the failed attempts for as long as the scene is open. Yields what writes the scene's log records. */
function useFailures(onTooMany: () => void) {
  const store = useStore<RootState>();
  const failures = useRef(0);

  function sendLogs(operation: string) {
    const entry = getEntry(store.getState());
    logSetUp(operation, {
      currentScreen: 'Enter Device Code',
      isAlreadyOnboardedError: entry.alreadyOnboardedError,
      isDeviceOfflineError: entry.isDeviceOffline,
      isInvalidSecurityCodeError: entry.isInvalidSecurityCode,
      isPerformingSecurityCodeRequest: entry.requestStart,
      isPhoneOnline: !getIsOffline(store.getState()),
      isUnknownError: entry.unknownError,
      isUserAlreadyAttachedError: entry.userAlreadyAttached,
      numberOfDeviceCodeErrors: failures.current,
    });
  }

  const onFailure = useEffectEvent(() => {
    failures.current++;
    if (failures.current !== FAILURES_UNTIL_SUPPORT || getCurrentScene() !== 'enterDeviceCode') return;
    sendLogs('crhNavigateToContactSupportScreen');
    onTooMany();
  });
  // It listens to the store itself, because React draws two quick changes as one.
  useEffect(() => {
    let last = getEntry(store.getState());
    return store.subscribe(() => {
      const before = last;
      last = getEntry(store.getState());
      if (isNewFailure(before, last)) onFailure();
    });
  }, [store]);

  return sendLogs;
}

/** Attaches the person to the box whose security code they type. */
export function EnterDeviceCode({ params }: ScreenProps) {
  const fromSettings = !!params.fromSettings;
  const entry = useSelector(getEntry);
  const isOffline = useSelector(getIsOffline);
  const { hasBox } = useSelector(onboardingSelector);
  const email = useSelector(getUserEmail);
  const { onClearState, onClearSecurityCodeErrors } = useActions(enterSecurityCodeAction);
  const { onLogout } = useActions(session);
  const [showsSupport, setShowsSupport] = useState(false);
  const contactSupport = () => setShowsSupport(true);
  const sendLogs = useFailures(contactSupport);

  const onEnter = useEffectEvent(() => {
    sendLogs('crhEnterDeviceCodeEntered');
    if (errorLines(entry).length > 0) onClearSecurityCodeErrors();
  });
  useEffect(() => onEnter(), []);

  /** Without a box there is nowhere to go back to but the sign-in. */
  function leave() {
    Keyboard.dismiss();
    if (hasBox) leaveDeviceSetUp();
    onClearState();
    if (!hasBox) onLogout();
  }

  /** The search beneath this scene starts over by itself when it comes to the front. */
  function rescan() {
    onClearState();
    pop();
  }

  const isBlocked = !!entry.onboardingBlockedError;
  if (!isBlocked && !showsSupport && !entry.alreadyOnboardedError) {
    return <Form onLeave={leave} onBack={isOpen('soreloOnBoarding') ? rescan : undefined} sendLogs={sendLogs} />;
  }

  function page() {
    if (isBlocked) return isOffline ? <OfflinePage /> : <FirmwareFoundScreen onSignOut={onLogout} />;
    if (showsSupport) return <ContactSupport fromWifiSettings={fromSettings} />;
    return (
      <DeviceAlreadySetUp
        email={email}
        onLogout={onLogout}
        onContactSupport={contactSupport}
        onSolidLedSelected={rescan}
        onBlinkingLedSelected={contactSupport}
      />
    );
  }
  return <WayOutContext.Provider value={hasBox ? leave : undefined}>{page()}</WayOutContext.Provider>;
}

const errorLines = (entry: ReturnType<typeof getEntry>) =>
  [
    entry.isInvalidSecurityCode && t('onboarding-invalid-security-code'),
    entry.isDeviceOffline && t('onboarding-device-offline-error'),
    entry.userAlreadyAttached && t('onboarding-create-account-user-already-attached'),
    entry.unknownError && t('onboarding-create-account-unknown-error', { productName: DEFAULT_DEVICE_NAME }),
  ].filter((line) => line !== false);

interface FormProps {
  /** What the cross does. */
  readonly onLeave: () => void;
  /** What the phone's back button does in its place. */
  readonly onBack?: () => void;
  readonly sendLogs: (operation: string) => void;
}

function Form({ onLeave, onBack, sendLogs }: FormProps) {
  const { textClr, tintClr } = useTheme();
  const entry = useSelector(getEntry);
  const isOffline = useSelector(getIsOffline);
  const { onSecurityCodeEntered, onSearchForSecurityCode, onClearSecurityCodeErrors } =
    useActions(enterSecurityCodeAction);
  const [showsSample, setShowsSample] = useState(false);
  const { securityCode: code, requestStart: isSearching } = entry;
  const store = useStore<RootState>();
  /** A busy phone may not have drawn the last letter yet when the search is asked for. */
  const getTyped = () => getEntry(store.getState()).securityCode;
  const maySearch = (typed: string) => !isOffline && typed.length === CODE_LENGTH && !isSearching;

  function type(text: string) {
    onSecurityCodeEntered(normalised(text));
    if (entry.isInvalidSecurityCode || entry.isDeviceOffline || entry.unknownError) onClearSecurityCodeErrors();
  }
  function search() {
    Keyboard.dismiss();
    // Entering the code anew takes back the last failure, so that the next one is told from it.
    onSecurityCodeEntered(getTyped());
    onSearchForSecurityCode();
  }
  function submit() {
    if (!maySearch(getTyped())) return;
    sendLogs('crhSearchSecurityCodePressed');
    search();
  }
  function showSample() {
    if (!isSearching) setShowsSample(true);
  }
  function close() {
    navigationLogsUpload(ONBOARDING_MSGIDS.ONBOARDING_LEAVE);
    onLeave();
  }
  useBackButton(onBack ?? close);

  return (
    <>
      <StepPage
        title={t('enter-device-code')}
        right={<IconButton name="close" accessibilityLabel={t('back-to-landing-page-a11y')} onPress={close} />}
      >
        <StepText text={t('enter-device-code-text')} />
        <StepText>
          {t(`enter-device-code-cant-find.${PROJECT_TYPE}`)}
          <StepLink text={t(`enter-device-code-tap-here.${PROJECT_TYPE}`)} onPress={showSample} />
        </StepText>
        <View style={styles.entry}>
          <CodeForm />
          <CodeInput code={code} isInvalid={entry.isInvalidSecurityCode} onChange={type} onSubmit={submit} />
        </View>
        {errorLines(entry).map((line) => (
          <LiveRegion key={line} role="alert" text={line} style={styles.error}>
            <Icon name="error" size={24} style={tintClr.error} />
            <StepText text={line} style={[styles.errorText, textClr.error]} />
          </LiveRegion>
        ))}
        <StepPicture />
        <StepButton
          text={t('search-button')}
          accessibilityLabel={t('link-to-get-started-a11y', { PRODUCT_FAMILY })}
          testID="search-security-code"
          disabled={!maySearch(code)}
          isBusy={isSearching}
          onPress={search}
        />
        {entry.requestFailed && (
          <StepButton
            primary={false}
            text={t('onboarding-security-code-troubleshooting-steps')}
            testID="troubleshooting-steps"
            onPress={openTroubleShootingSteps}
          />
        )}
      </StepPage>
      {showsSample && <DeviceCodeSample closeDialog={() => setShowsSample(false)} />}
    </>
  );
}

const styles = StyleSheet.create({
  entry: { gap: space[3], paddingTop: space[1] },
  error: { flexDirection: 'row', gap: space[1] },
  errorText: { flex: 1 },
});
