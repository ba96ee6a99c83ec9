// How the search for a box on the home network goes from page to page.
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { isIOS } from '@/config/checks';
import { CHROMECAST_FEATURE_FLAG } from '@/config/flags';
import { checkChromecastState } from '@/features/casting/castState';
import { navToScene, prevScene } from '@/navigation/nav';
import type { RouteName } from '@/navigation/scenes';
import { useIsFocused } from '@/navigation/screens';
import { leaveDeviceSetUp } from '@/navigation/setUp';
import { onAppStateChange } from '@/platform/app-state';
import { multiDevice, onBoarding } from '@/store/actions/box/onboarding';
import { useActions } from '@/store/useActions';
import { logSetUp } from '../attaching';
import { onboardingSelector } from '../selectors';

/** Between `starting` and `results` the store tells whether the search still runs. */
type Stage = 'help' | 'starting' | 'results' | 'support';

/** The pages, by what the logs call them. */
const LOG_NAMES = {
  help: 'Before Proceed',
  scanning: 'Scanning Spinner',
  several: 'Specify Device',
  none: 'Device Not Found',
  one: 'Device Single Found',
  alreadySetUp: 'Device Already Onboarded',
  support: 'Onboarding',
} as const;

function pageOf(stage: Stage, known: ReturnType<typeof onboardingSelector>): keyof typeof LOG_NAMES {
  if (stage === 'help' || stage === 'support') return stage;
  if (stage === 'starting' || known.localPingOngoing) return 'scanning';
  if (known.alreadyOnboardedError) return 'alreadySetUp';
  return (['none', 'one'] as const)[known.localDevicesFound.length] ?? 'several';
}

const RESCAN_DELAY = 200;

/** Who comes back from one of these has checked the box, so it is looked for again. */
const DETOURS: readonly (RouteName | undefined)[] = [
  'enterDeviceCode',
  'troubleShootingSteps1',
  'troubleShootingSteps2',
  'troubleShootingSteps3',
];

export function useSearch(fromSettings: boolean, showHelpAtStart: boolean) {
  const known = useSelector(onboardingSelector);
  const { onGetLocalDevices, cleanFoundLocalSoreloDevices, onClearErroredAttachUserToDevice } = useActions(onBoarding);
  const { onClearState } = useActions(multiDevice);
  const [stage, setStage] = useState<Stage>(showHelpAtStart ? 'help' : 'starting');
  const hasRescanned = useRef(false);
  const rescanTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const page = pageOf(stage, known);
  const isScanning = !!known.localPingOngoing;

  const sendLogs = (operation: string) =>
    logSetUp(operation, {
      currentScreen: LOG_NAMES[page],
      isPhoneConnectedByWifi: known.isWifiConnected,
      isPhoneOnline: known.isOnline,
      localDevicesFound: known.localDevicesFound.length,
      onboardingTarget: fromSettings ? 'Add Device' : 'Create Account',
      scanningIsRunning: isScanning,
    });

  function startLocalDevicesScanning(operation: string) {
    sendLogs(operation);
    onGetLocalDevices();
    setStage('results');
    onClearState();
    if (CHROMECAST_FEATURE_FLAG) void checkChromecastState(true);
  }

  const enterCode = () => navToScene('enterDeviceCode', { fromSettings });

  /** One more search is worth it only on Wi-Fi. After that the security code is the way on. */
  function rescan() {
    sendLogs('crhTryAgainPressed');
    cleanFoundLocalSoreloDevices();
    if (!known.isWifiConnected || hasRescanned.current) {
      setStage('results');
      sendLogs('crhNavigateToEnterDeviceCode');
      return enterCode();
    }
    setStage('starting');
    clearTimeout(rescanTimer.current);
    rescanTimer.current = setTimeout(() => {
      onGetLocalDevices(true);
      hasRescanned.current = true;
      setStage('results');
      sendLogs('crhRescanSoreloDevicesLaunched');
    }, RESCAN_DELAY);
  }

  function startOver() {
    hasRescanned.current = false;
    rescan();
    onClearErroredAttachUserToDevice();
  }

  const onEnter = useEffectEvent(() => {
    sendLogs('crhOnboardingEntered');
    if (!showHelpAtStart) startLocalDevicesScanning('crhLaunchLocalDeviceScanningAtStart');
  });
  const onExit = useEffectEvent(() => {
    clearTimeout(rescanTimer.current);
    sendLogs('crhOnboardingExit');
    onClearErroredAttachUserToDevice();
  });
  useEffect(() => {
    onEnter();
    return () => onExit();
  }, []);

  useChange(isScanning, () => sendLogs(isScanning ? 'crhLocalDevicesScanningStarted' : 'crhLocalPingDevicesFinished'));
  const isFocused = useIsFocused();
  useChange(isFocused, () => {
    if (isFocused && !isScanning && DETOURS.includes(prevScene())) startOver();
  });
  /** An iPhone asks about the local network when the first box is called, and lets no call through before the answer. */
  const onAnswer = useEffectEvent(() => {
    if (isFocused && (page === 'scanning' || page === 'none')) onGetLocalDevices();
  });
  useEffect(() => (isIOS ? onAppStateChange((state) => state === 'active' && onAnswer()) : undefined), []);

  return {
    page,
    rescan,
    startOver,
    start: () => startLocalDevicesScanning('crhBeforeProceedContinuePressed'),
    connectManually() {
      enterCode();
      sendLogs('crhConnectManuallyPressed');
    },
    contactSupport() {
      sendLogs('crhNavigateToContactSupportScreen');
      setStage('support');
    },
    back() {
      sendLogs('crhNavigateBackToSettings');
      leaveDeviceSetUp();
    },
  };
}

/** Unlike an effect, it does not run for the value that the screen begins with. */
function useChange(value: boolean, listener: () => void) {
  const last = useRef(value);
  const onChange = useEffectEvent(listener);
  useEffect(() => {
    if (last.current === value) return;
    last.current = value;
    onChange();
  }, [value]);
}
