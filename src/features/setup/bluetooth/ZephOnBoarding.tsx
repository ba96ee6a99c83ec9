import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { DeviceAlreadySetUp } from '@/features/attachment/pages/DeviceAlreadySetUp';
import { FirmwareFoundScreen } from '@/features/attachment/pages/FirmwareFoundScreen';
import { onboardingSelector } from '@/features/attachment/selectors';
import { t } from '@/i18n/t';
import { refresh } from '@/navigation/nav';
import { type ScreenProps, useIsFocused } from '@/navigation/screens';
import { getIsOnline } from '@/store/selectors';
import { useDriver } from '../link/useDriver';
import { ChoosingScreen } from '../networks/ChoosingScreen';
import { FoundBoxes } from '../steps/FoundBoxes';
import { LedCheck, NoInternetScreen, RetryReadDeviceIdScreen, SupportPage } from '../steps/help';
import { BoxPicture, Notice } from '../steps/Notice';
import { noDevice, ObstacleScreen, RestartPhoneScreen } from '../steps/obstacles';
import { ConnectedScreen, GettingReadyScreen, ScanningSpinnerScreen } from '../steps/progress';
import { BlankPage, SetUp } from '../steps/SetUp';
import { WhileOnline } from '../steps/WhileOnline';
import { createDriver, type Driver } from './driver';
import { type Flow, START } from './flow';

/** The first set-up of a ulo box, over Bluetooth. The param `refresh` starts it anew. */
export function ZephOnBoarding({ params }: ScreenProps) {
  const { flow, driver } = useDriver(START, createDriver);
  const isFocused = useIsFocused();
  const isOnline = useSelector(getIsOnline);
  const wantsRestart = !!params.refresh;

  useEffect(() => driver.leave, [driver]);
  useEffect(() => {
    if (!isFocused) return;
    if (!wantsRestart) return driver.enter();
    driver.stop();
    refresh({ refresh: false });
  }, [driver, isFocused, wantsRestart]);

  // Beneath the offline screen nobody would see that support has taken the place of the step.
  const onSupport = isOnline ? driver.contactSupport : undefined;
  return (
    <SetUp step={flow.step} onLeave={driver.backToSettings} onSupport={onSupport}>
      <WhileOnline>
        <StepOrRefusal flow={flow} driver={driver} />
      </WhileOnline>
    </SetUp>
  );
}

/** A box that the registry will not attach takes the place of whatever step the flow is at. */
function StepOrRefusal({ flow, driver }: StepProps) {
  const { isOnboardingBlockedError, alreadyOnboardedError, currentUserEmail } = useSelector(onboardingSelector);
  if (isOnboardingBlockedError) return <FirmwareFoundScreen onSignOut={driver.logOut} />;
  if (!alreadyOnboardedError) return <StepScreen flow={flow} driver={driver} />;
  return (
    <DeviceAlreadySetUp
      email={currentUserEmail}
      onLogout={driver.logOut}
      onContactSupport={driver.contactSupportWithCleanError}
      onSolidLedSelected={driver.tryAgainWithCleanError}
      onBlinkingLedSelected={driver.contactSupportWithCleanError}
    />
  );
}

interface StepProps {
  readonly flow: Flow;
  readonly driver: Driver;
}

function StepScreen({ flow, driver }: StepProps) {
  const { step, choice } = flow;

  switch (step) {
    case 'checking':
    case 'accessPoint':
      return <BlankPage />;
    case 'firstScan':
    case 'laterScan':
      return <ScanningSpinnerScreen step={step} />;
    case 'restartPhone':
      return <RestartPhoneScreen />;
    case 'devicePower':
      return (
        <Notice
          title={t('zeph.device-on')}
          texts={[t('zeph.device-on-description')]}
          picture={<BoxPicture sign="power" />}
          primary={{ text: t('zeph.continue'), onPress: driver.checkZephLight }}
          secondary={noDevice()}
        />
      );
    case 'checkLight':
      return (
        <LedCheck
          onSolid={driver.solidLedSelected}
          onBlinking={driver.blinkingLedSelected}
          onHelp={driver.contactSupport}
        />
      );
    case 'found':
      return (
        <FoundBoxes
          boxes={flow.found.map(({ id, name }) => ({ id, serialNumber: name }))}
          busyId={flow.connectingId}
          onChoose={driver.connect}
          onNotMine={driver.specifyDevice}
        />
      );
    case 'networks':
    case 'password':
    case 'otherNetwork':
    case 'joining':
      return <ChoosingScreen flow={flow} chooser={driver.chooser} />;
    case 'connected':
      return <ConnectedScreen />;
    case 'gettingReady':
      return <GettingReadyScreen label={flow.label} />;
    case 'noInternet':
      return (
        <NoInternetScreen
          wifiName={choice.name}
          onSwitchWiFi={driver.chooser.showWiFiList}
          onHelp={driver.contactSupport}
        />
      );
    case 'retry':
      return (
        <RetryReadDeviceIdScreen
          retryScreenState={flow.retryScreenState}
          wifiName={choice.name}
          showRetryButton={!flow.hasRetried}
          onRetryReadDeviceId={driver.retryReadDeviceId}
          onSwitchWiFi={driver.switchWiFi}
          onContactSupport={driver.contactSupport}
        />
      );
    case 'support':
      return <SupportPage onRetry={driver.tryAgain} onSignOut={driver.logOut} />;
    default:
      return <ObstacleScreen obstacle={step} onRequest={driver.requestPermission} />;
  }
}
