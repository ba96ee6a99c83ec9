import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Icon } from '@/components/icons/Icon';
import { UloSpinner } from '@/components/page/Spinner';
import { StepButton, StepDrawing, StepPage, StepPicture, StepText, WayOutContext } from '@/components/page/StepPage';
import { useTheme } from '@/components/theme/useTheme';
import { PROJECT_TYPE } from '@/config/flags';
import { DEFAULT_DEVICE_NAME as productName } from '@/config/products';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screens';
import { session } from '@/store/actions/app/session';
import { useActions } from '@/store/useActions';
import { ContactSupport, SignOutWithoutBox } from '../pages/ContactSupport';
import { DeviceAlreadySetUp } from '../pages/DeviceAlreadySetUp';
import { FirmwareFoundScreen } from '../pages/FirmwareFoundScreen';
import { OfflinePage } from '../pages/OfflinePage';
import { onboardingSelector } from '../selectors';
import { FoundBoxes } from './FoundBoxes';
import { useSearch } from './useSearch';

/** Looks for boxes on the home network, and attaches the person to the one that they choose. */
export function SoreloOnBoarding({ params }: ScreenProps) {
  // Those that lead back here do not all know where the set-up began.
  const [fromSettings] = useState(!!params.fromSettings);
  const { hasBox } = useSelector(onboardingSelector);
  const search = useSearch(fromSettings, !!params.showHelpAtStart);
  return (
    <WayOutContext.Provider value={fromSettings || hasBox ? leading(search.back) : undefined}>
      <SearchPage search={search} />
    </WayOutContext.Provider>
  );
}

function SearchPage({ search }: { readonly search: ReturnType<typeof useSearch> }) {
  const { isOnline, isOnboardingBlockedError, currentUserEmail } = useSelector(onboardingSelector);
  const { onLogout } = useActions(session);

  if (!isOnline) return <OfflinePage />;
  if (isOnboardingBlockedError) return <FirmwareFoundScreen onSignOut={onLogout} />;
  switch (search.page) {
    case 'help':
      return <BeforeProceed onStart={search.start} onSignOut={onLogout} />;
    case 'scanning':
      return <ScanningSpinnerScreen />;
    case 'none':
      return <DeviceNotFound onRetry={search.rescan} onConnectManually={search.connectManually} />;
    case 'support':
      return <ContactSupport tryAgain={search.startOver} />;
    case 'alreadySetUp':
      return (
        <DeviceAlreadySetUp
          email={currentUserEmail}
          onLogout={onLogout}
          onContactSupport={search.contactSupport}
          onSolidLedSelected={search.startOver}
          onBlinkingLedSelected={search.contactSupport}
        />
      );
    default:
      return <FoundBoxes onNotMine={search.contactSupport} />;
  }
}

interface BeforeProceedProps {
  readonly onStart: () => void;
  /** Whoever has signed in with another account than that of their box sees it here. */
  readonly onSignOut: () => void;
}

function BeforeProceed({ onStart, onSignOut }: BeforeProceedProps) {
  const start = <StepButton text={t('sign-in-continue')} testID="start-search" onPress={onStart} />;
  return (
    <StepPage title={t('before-proceed-header')} right={<SignOutWithoutBox onSignOut={onSignOut} />} foot={start}>
      <StepText text={t(`before-proceed-message-1.${PROJECT_TYPE}`, { productName })} />
      <StepText text={t(`before-proceed-message-2.${PROJECT_TYPE}`)} />
      <StepText text={t(`before-proceed-message-3.${PROJECT_TYPE}`, { productName })} />
      <StepText text={t('before-proceed-message-4')} />
      <StepPicture>
        <StepDrawing name="onNetwork" />
      </StepPicture>
    </StepPage>
  );
}

const ScanningSpinnerScreen = () => (
  <StepPage title={t('looking-for-your-device', { productName })}>
    <UloSpinner size={64} />
  </StepPage>
);

const CHECKS = ['is-power-connected', 'is-network-connected', 'is-light-on'] as const;

interface DeviceNotFoundProps {
  readonly onRetry: () => void;
  readonly onConnectManually: () => void;
}

function DeviceNotFound({ onRetry, onConnectManually }: DeviceNotFoundProps) {
  const { textClr, tintClr } = useTheme();
  const foot = (
    <>
      <StepButton text={t('try-again')} testID="try-again" onPress={onRetry} />
      <StepButton primary={false} text={t('connect-manually')} testID="connect-manually" onPress={onConnectManually} />
    </>
  );
  return (
    <StepPage title={t('device-not-found.cant-find-device')} foot={foot}>
      <StepText text={t('device-not-found.take-moment-to-check')} />
      {CHECKS.map((check) => (
        <View key={check} style={styles.check}>
          <Icon name="check" size={20} style={tintClr.primary} />
          <StepText text={t(`device-not-found.${check}`)} style={[styles.checkText, textClr.primary]} />
        </View>
      ))}
      <StepPicture>
        <StepDrawing name="unreachable" />
      </StepPicture>
    </StepPage>
  );
}

const styles = StyleSheet.create({
  check: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  checkText: { flex: 1 },
});
