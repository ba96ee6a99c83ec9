// Opening the lock with a finger or a face. iOS asks with a prompt of its own, once for each return to the app. On
// Android the app shows how the scan stands, and scans again until the phone gives up.
import { isAndroid } from '@/config/checks';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { isLocked } from '@/navigation/nav';
import type { AppState } from '@/platform/app-state';
import { biometrics } from '@/platform/biometrics';
import type { ScanOutcome } from '@/platform/biometrics/types';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { memory } from '@/store/memory';
import { getCirrovaExtensionWasOpen, getCurrentAppState, getIsTouchIdEnabled } from '@/store/selectors';
import type { RootState } from '@/store/state';

/** The empty one waits for a finger. */
export type FingerPrintStatus = '' | 'error' | 'failed' | 'done';

const AFTER_RETURN = 400;
const DONE_SHOWN = 2000;
const ERROR_SHOWN = 2500;
const FAILED_SHOWN = 3000;
const LOCK_OUT = 30_000;

/** How the last scan stands. It outlives a lock screen, and a sign-out resets it. */
const marks = memory(() => ({
  fingerprintScanActive: false,
  /** The prompt is showing, or was refused. */
  iosPromptBlocked: false,
  lastFingerprintError: '' as ScanOutcome | '',
}));

/** The app's state as the lock has it: under the page of a share, which asks for no passcode, it is not in front. */
export function getStateOfLock(state: RootState) {
  const appState = getCurrentAppState(state);
  return appState === 'active' && getCirrovaExtensionWasOpen(state) ? 'inactive' : appState;
}

const mayAsk = () => getIsTouchIdEnabled(store.getState()) && getStateOfLock(store.getState()) === 'active';

const askPhone = () =>
  biometrics.scan({
    reason: t('foreground-authentication', { productName: DEFAULT_DEVICE_NAME }),
    cancel: t('use-passcode'),
  });

interface Screen {
  /** Without a status the overlay is hidden. */
  readonly show: (status?: FingerPrintStatus) => void;
  readonly onRecognised: () => void;
}

export interface BiometricUnlock {
  onAppState(state: AppState): void;
  /** The person would rather type. */
  closeOverlay(): void;
  /** The lock screen has gone. */
  stop(): void;
}

/** Starts to ask for the lock screen that has just opened, if the person has turned that on. */
export const startBiometricUnlock = (screen: Screen) => (isAndroid ? withOverlay(screen) : withPrompt(screen));

function withPrompt({ onRecognised }: Screen): BiometricUnlock {
  let isStopped = false;

  async function prompt() {
    if (!mayAsk() || marks.current.iosPromptBlocked || !isLocked()) return;
    marks.current.iosPromptBlocked = true;
    if ((await askPhone()) !== 'SUCCESS') return;
    marks.current.iosPromptBlocked = false;
    if (!isStopped) onRecognised();
  }

  prompt();
  return {
    onAppState(state) {
      if (state === 'background') marks.current.iosPromptBlocked = false;
      if (state === 'active') prompt();
    },
    closeOverlay() {},
    stop() {
      isStopped = true;
      // A refusal holds for this lock alone, and no screen will be there to see the app leave.
      marks.current.iosPromptBlocked = false;
    },
  };
}

function withOverlay({ show, onRecognised }: Screen): BiometricUnlock {
  const timers: { [Name in 'status' | 'check' | 'leave' | 'lockOut']?: ReturnType<typeof setTimeout> } = {};
  /** The outcome of any scan but the last is dropped. */
  let lastScan = 0;
  let isStopped = false;

  function after(name: keyof typeof timers, ms: number, run: () => void) {
    clearTimeout(timers[name]);
    timers[name] = setTimeout(run, ms);
  }

  async function check() {
    const isAvailable = await biometrics.isAvailable().catch(() => false);
    if (isStopped) return;
    if (isAvailable) scan();
    else store.dispatch(settingsActions.onCheckFingerPrint());
  }

  async function scan(status: FingerPrintStatus = '') {
    if (!mayAsk() || marks.current.fingerprintScanActive) return;
    marks.current.fingerprintScanActive = true;
    clearTimeout(timers.status);
    show(status);
    if (status) after('status', ERROR_SHOWN, () => show(''));
    const own = ++lastScan;
    const outcome = await askPhone();
    if (own === lastScan) onOutcome(outcome);
  }

  function onOutcome(outcome: ScanOutcome) {
    if (outcome !== 'SUCCESS') marks.current.lastFingerprintError = outcome;
    // The overlay stays as it is, until it is closed.
    if (outcome === 'OTHER') return;
    marks.current.fingerprintScanActive = false;
    clearTimeout(timers.status);

    switch (outcome) {
      case 'SUCCESS':
        show('done');
        return after('leave', DONE_SHOWN, onRecognised);
      case 'LOCKED_OUT':
        show('failed');
        return after('status', FAILED_SHOWN, closeOverlay);
      case 'UNKNOWN':
        return closeOverlay();
      default:
        return scan('error');
    }
  }

  function closeOverlay() {
    lastScan++;
    marks.current.fingerprintScanActive = false;
    clearTimeout(timers.status);
    show();
    biometrics.cancel();
  }

  function onBackground() {
    // The phone holds timers back while the app is away, and whoever returns may be somebody else.
    clearTimeout(timers.leave);
    if (!marks.current.fingerprintScanActive) return;
    if (marks.current.lastFingerprintError !== 'LOCKED_OUT') return closeOverlay();
    after('lockOut', LOCK_OUT, () => {
      marks.current.fingerprintScanActive = false;
    });
  }

  check();
  return {
    closeOverlay,
    onAppState(state) {
      if (state === 'background') onBackground();
      if (state !== 'active') return;
      clearTimeout(timers.lockOut);
      closeOverlay();
      after('check', AFTER_RETURN, check);
    },
    stop() {
      isStopped = true;
      closeOverlay();
      for (const timer of Object.values(timers)) clearTimeout(timer);
    },
  };
}
