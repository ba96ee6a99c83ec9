import { useContext, useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { shallowEqual, useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Surrounding, useKeyboardClosed } from '@/components/dialogs/layers';
import { fade } from '@/components/motion/fade';
import { Boundary } from '@/components/page/Boundary';
import { Prompts } from '@/components/prompts/Prompts';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { shadows } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { isIOS } from '@/config/checks';
import { APP_STATE } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import { CirrovaShareExtension, useShare } from '@/features/uploads/extension/CirrovaShareExtension';
import { t } from '@/i18n/t';
import { getCurrentScene, getSceneBeneathLock } from '@/navigation/nav';
import { subscribe } from '@/navigation/router/router';
import { readChange, readOut } from '@/platform/appearance';
import { ui } from '@/store/actions/app/ui';
import { getCurrentAppState, getIsOffline, getPassCodeSet, getUINotifications } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ToastNotification } from '@/store/state/app/ui';
import { useActions } from '@/store/useActions';
import { dueOverlays, type Place } from './due';
import { places } from './places';

const FADE = 300;
const STAY = 3000;

/** The host above all scenes: notices, then what another app shares, alerts and menus, and on top the toasts. */
export function Toast() {
  // Shared files come before all else, the lock included. Beneath them the app stays as it was.
  const share = useShare();
  const toast = useSelector((state: RootState) => getUINotifications(state).first());
  const isLocked = useScene(getCurrentScene) === 'passcodeVerify';
  const isAway = useSelector(getCurrentAppState) === APP_STATE.BACKGROUND;
  const waits = isLocked || isAway;
  const opacity = useToastSequence(waits ? undefined : toast);
  useKeyboardClosed(share);
  useOfflineTold(isAway);

  return (
    <>
      <Notices isCovered={!!share} />
      {share && (
        <Surrounding level="shareExtension">
          <CirrovaShareExtension key={share} />
        </Surrounding>
      )}
      <Prompts />
      <Boundary subject={toast}>{toast && !waits && <ToastView toast={toast} opacity={opacity} />}</Boundary>
      {!isLocked && <Cover />}
    </>
  );
}

/**
 * For whoever has set a passcode. An iPhone pictures the app for its list of apps as it is left, also where no lock comes
 * because it was opened a moment ago. Android draws nothing more by then: `hidePicture`.
 */
function Cover() {
  const { bgClr } = useTheme();
  const appState = useSelector(getCurrentAppState);
  const hasPasscode = useSelector(getPassCodeSet);
  // The state of the app in which the person is known to be there. A face opens the lock a moment before the phone tells that
  // the app is in front again. And whoever touches the cover is there, so nobody is left with an empty page.
  const [seenIn, setSeenIn] = useState(appState);
  if (appState === APP_STATE.ACTIVE && seenIn !== appState) setSeenIn(appState);
  if (!isIOS || !hasPasscode || appState === seenIn) return null;
  return <View testID="cover" onTouchStart={() => setSeenIn(appState)} style={[styles.cover, bgClr.primary]} />;
}

/** In ms. By then a page has faded in its banner, unless the phone has only changed from one network to the next. */
const UNTIL_SURE = 1000;

/** Has a screen reader tell, wherever the person is, what the pages show by a banner for as long as it lasts. */
function useOfflineTold(isAway: boolean) {
  const isCutOff = useSelector(getIsOffline) && !isAway;
  useEffect(() => {
    if (!isCutOff) return undefined;
    const timer = setTimeout(() => readChange(t('offline-toast-header')), UNTIL_SURE);
    return () => clearTimeout(timer);
  }, [isCutOff]);
}

const useScene = (getScene: () => SceneKey) => useSyncExternalStore(subscribe, getScene);

const useDue = (scene: SceneKey) => useSelector((state: RootState) => dueOverlays(state, scene), shallowEqual);

/**
 * The most urgent overlay that is due, over those that it has interrupted: they keep what was begun in them. The lock
 * and a share only hide them.
 */
function Notices({ isCovered }: { readonly isCovered: boolean }) {
  const shown = useDue(useScene(getCurrentScene));
  const due = useDue(useScene(getSceneBeneathLock));
  const front = isCovered ? undefined : shown[0];
  const [begun, setBegun] = useState<readonly Place[]>([]);
  const open = due.filter((place) => place === front || begun.includes(place));
  if (!shallowEqual(open, begun)) setBegun(open);
  useKeyboardClosed(front);

  return [...open].reverse().map((place) => {
    const Overlay = places[place];
    const isHidden = isCovered || !shown.includes(place);
    return (
      <View
        key={place}
        collapsable={false}
        aria-hidden={place !== front}
        style={[StyleSheet.absoluteFill, styles.notice, isHidden && styles.hidden]}
      >
        <Surrounding level="notices" isCovered={place !== front}>
          <Boundary>
            <Overlay />
          </Boundary>
        </Surrounding>
      </View>
    );
  });
}

/** Runs for the entry in front, seen or not, and ends with it: a toast that is tapped away takes its timers along. */
function useToastSequence(toast: ToastNotification | undefined) {
  const { onNotificationComplete } = useActions(ui);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!toast) return undefined;
    readOut(toast.message);
    fade(opacity, 1, FADE).start();
    const timers = [
      setTimeout(() => fade(opacity, 0, FADE).start(), FADE + STAY),
      setTimeout(() => onNotificationComplete(toast.key), FADE + STAY + FADE),
    ];
    return () => {
      timers.forEach(clearTimeout);
      opacity.setValue(0);
    };
  }, [toast, opacity, onNotificationComplete]);
  return opacity;
}

function ToastView({ toast, opacity }: { readonly toast: ToastNotification; readonly opacity: Animated.Value }) {
  const { onNotificationComplete } = useActions(ui);
  const top = 8 + (useContext(SafeAreaInsetsContext)?.top ?? 0);
  const complete = () => onNotificationComplete(toast.key);
  return (
    <Animated.View role="status" aria-live="polite" style={[styles.layer, { top, opacity }]}>
      <Touchable
        // The label takes the place of the text inside, so it has to say the message too.
        accessibilityLabel={`${toast.message} ${t('dismiss-toast-a11y')}`}
        testID="dismiss-toast"
        onPress={complete}
        style={[styles.box, shadows.kinfoldCardsShadow]}
      >
        <Label text={toast.message} style={styles.text} />
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  notice: { pointerEvents: 'box-none' },
  hidden: { display: 'none' },
  cover: { ...StyleSheet.absoluteFill, zIndex: 3 },
  layer: { position: 'absolute', zIndex: 2, left: 8, right: 8, alignItems: 'center', pointerEvents: 'box-none' },
  box: {
    width: '100%',
    maxWidth: 360,
    paddingHorizontal: 20,
    paddingVertical: 18,
    borderRadius: 12,
    backgroundColor: colors.toastColor,
  },
  text: { fontSize: 16, lineHeight: 22, color: colors.white, textAlign: 'center' },
});
