import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { DeviceAlreadySetUp } from '@/features/attachment/pages/DeviceAlreadySetUp';
import { FirmwareFoundScreen } from '@/features/attachment/pages/FirmwareFoundScreen';
import { OfflinePage } from '@/features/attachment/pages/OfflinePage';
import { onboardingSelector } from '@/features/attachment/selectors';
import { t } from '@/i18n/t';
import { useDriver } from '../link/useDriver';
import { NetworkList } from '../networks/NetworkList';
import { OtherNetwork } from '../networks/OtherNetwork';
import { PasswordPrompt } from '../networks/PasswordPrompt';
import { FoundBoxes } from '../steps/FoundBoxes';
import { LedCheck, SupportPage } from '../steps/help';
import { BoxPicture, Notice } from '../steps/Notice';
import { SetUp } from '../steps/SetUp';
import { createDriver, type Driver } from './driver';
import { type Flow, START } from './flow';
import { ConnectionFailedScreen, DeviceConnectedScreen, FirstStepScreen, RejoinHomeScreen } from './pages';

interface StepProps {
  readonly flow: Flow;
  readonly driver: Driver;
}

/** The set-up of a ulo box that Bluetooth has not reached, over the Wi-Fi that the box itself opens. */
export function ZephSoftApOnboardingPage() {
  const { flow, driver } = useDriver(START, createDriver);
  useEffect(() => driver.enter(), [driver]);
  return (
    <SetUp step={flow.step} onLeave={driver.backToSettings} onSupport={driver.rejectBox}>
      <StepOrRefusal flow={flow} driver={driver} />
    </SetUp>
  );
}

function StepOrRefusal({ flow, driver }: StepProps) {
  const { isOnline, isOnboardingBlockedError, alreadyOnboardedError, currentUserEmail } =
    useSelector(onboardingSelector);
  if (isOnboardingBlockedError) return isOnline ? <FirmwareFoundScreen onSignOut={driver.logOut} /> : <OfflinePage />;
  if (!alreadyOnboardedError || flow.step === 'support') return <StepScreen flow={flow} driver={driver} />;
  return (
    <DeviceAlreadySetUp
      email={currentUserEmail}
      onLogout={driver.logOut}
      onContactSupport={driver.contactSupport}
      onSolidLedSelected={driver.backToBluetooth}
      onBlinkingLedSelected={driver.contactSupport}
    />
  );
}

function StepScreen({ flow, driver }: StepProps) {
  const { zephLocalDevicesFound, isAttachingZeph } = useSelector(onboardingSelector);
  const { step, wifiName } = flow;
  const help = { text: t('zeph.need-help'), onPress: driver.contactSupport };
  const form = { canConnect: !!flow.publicKey, onBack: () => driver.moveTo('networks') };

  switch (step) {
    case 'connected':
      return (
        <DeviceConnectedScreen
          serialNumber={flow.serialNumber}
          primary={{ text: t('zeph.continue'), onPress: driver.rescanWifi }}
          secondary={{ text: t('zeph.not-my-device'), onPress: driver.rejectBox }}
        />
      );
    case 'networks':
      return (
        <NetworkList
          networks={flow.isListing ? undefined : flow.networks}
          onSelect={driver.selectWifi}
          onRefresh={driver.rescanWifi}
          onConnectManually={() => driver.moveTo('otherNetwork')}
        />
      );
    case 'password':
      return <PasswordPrompt {...form} networkName={wifiName} onConnect={(typed) => driver.send(wifiName, typed)} />;
    case 'otherNetwork':
      return <OtherNetwork {...form} onConnect={({ name }, password) => driver.send(name, password)} />;
    case 'joining':
      return (
        <Notice
          title={t('zeph.zeph-soft-ap-joining-network')}
          picture={<BoxPicture sign="waiting" caption={t('zeph.zeph-soft-ap-joining-network-text')} />}
        />
      );
    case 'rejoinHome':
      return <RejoinHomeScreen wifiName={wifiName} help={help} />;
    case 'checkLight':
      return (
        <LedCheck onSolid={() => driver.search(false)} onBlinking={() => driver.search(true)} onHelp={help.onPress} />
      );
    case 'searching':
      return <Notice title={t('zeph.zeph-soft-ap-searching-your-device')} picture={<BoxPicture sign="waiting" />} />;
    case 'found':
      return (
        <FoundBoxes
          boxes={zephLocalDevicesFound.map(({ deviceId = '', name, serialNumber }) => ({
            id: deviceId,
            name,
            serialNumber,
          }))}
          busyId={isAttachingZeph ? flow.chosenId : undefined}
          onChoose={driver.attach}
          onNotMine={driver.contactSupport}
        />
      );
    case 'failed':
      return (
        <ConnectionFailedScreen
          primary={{ text: t('customer-support'), onPress: driver.contactSupport }}
          secondary={{ text: t('zeph.soft-ap-retry-ulo'), onPress: driver.retry }}
        />
      );
    case 'support':
      return <SupportPage onRetry={driver.backToBluetooth} onSignOut={driver.logOut} />;
    default:
      return (
        <FirstStepScreen
          step={step}
          resetTitle={t('zeph.zeph-soft-ap-press-reset-btn-header')}
          help={help}
          onMove={driver.moveTo}
          onRequestLocation={driver.requestLocation}
        />
      );
  }
}
