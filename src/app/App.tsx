import { type ReactNode, useEffect } from 'react';
import { StatusBar } from 'react-native';
import { useSelector } from 'react-redux';
import { useThemeName } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { CHROMECAST_FEATURE_FLAG } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { addCastEventListeners, checkChromecastState } from '@/features/casting/castState';
import { listenToTaps, startPush } from '@/features/notifications/push';
import { onHardwareBack } from '@/navigation/hardwareBack';
import { getCurrentScene } from '@/navigation/nav';
import { clearPassCodeVerifyPageThrottle } from '@/navigation/passcodeLock';
import { hidePicture, onAppStateChange } from '@/platform/app-state';
import { onCallStateChange } from '@/platform/call-state';
import { onLink } from '@/platform/links';
import { lockToPortrait, unlockAllOrientations } from '@/platform/orientation';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import { getBackButtonExitedApp, getIsHydrateComplete, getPassCodeSet } from '@/store/selectors';
import { UI } from '@/store/types/app/ui';
import { appStateHandler, slowDownLater } from './lifecycle/appStateHandler';
import { handleDeepLink } from './lifecycle/deepLinks';

/** Televisions take a while to be found. */
const FIRST_CAST_CHECK = 5000;

let isCastWatched = false;

/** Once for the process, however many views it has: a television plays on without one. */
function watchCasting() {
  if (!CHROMECAST_FEATURE_FLAG || isCastWatched) return;
  isCastWatched = true;
  addCastEventListeners();
  setTimeout(() => checkChromecastState(), FIRST_CAST_CHECK);
}

function watchCalls() {
  if (!isAndroid) return undefined;
  return onCallStateChange((call) => store.dispatch(actions.telephony.onTelephonyChanged(call)));
}

const watchBackButton = () =>
  onHardwareBack(() => store.dispatch({ type: UI.ANDROID_BACK_BUTTON, scene: getCurrentScene(true) } as never));

function watchAppState() {
  const stop = onAppStateChange((state) => appStateHandler(state));
  // Android does not tell that an app has come to the front with a new view.
  if (isAndroid) appStateHandler('active', true);
  slowDownLater();
  return () => {
    stop();
    // Android has taken the view away by itself. Whoever opens the next one is asked for the code.
    if (isAndroid && !getBackButtonExitedApp(store.getState())) clearPassCodeVerifyPageThrottle();
  };
}

/** The root of everything on screen. It tells the store what happens to the app from outside. */
export function App({ children }: { readonly children: ReactNode }) {
  useEffect(isTablet ? unlockAllOrientations : lockToPortrait, []);
  useEffect(startPush, []);
  // Whoever has tapped a notification waits for what it is about.
  const hasStarted = useSelector(getIsHydrateComplete);
  useEffect(() => (hasStarted ? listenToTaps() : undefined), [hasStarted]);
  useEffect(() => onLink(handleDeepLink), []);
  useEffect(watchCalls, []);
  useEffect(watchBackButton, []);
  useEffect(watchCasting, []);
  useEffect(watchAppState, []);
  const hasPasscode = useSelector(getPassCodeSet);
  useEffect(() => hidePicture(hasPasscode), [hasPasscode]);

  return (
    <>
      <StatusBar barStyle={useThemeName() === 'dark' ? 'light-content' : 'dark-content'} />
      {children}
    </>
  );
}
