import { type ComponentType, useContext, useEffect, useState, useSyncExternalStore } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { fade } from '@/components/motion/fade';
import { Prompts } from '@/components/prompts/Prompts';
import { Label } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { shadows } from '@/components/theme/styleAtoms';
import { CirrovaShareExtension, useShare } from '@/features/uploads/extension/CirrovaShareExtension';
import { t } from '@/i18n/t';
import { onHardwareBack } from '@/navigation/hardwareBack';
import { getCurrentScene } from '@/navigation/nav';
import { subscribe } from '@/navigation/router/router';
import { ui } from '@/store/actions/app/ui';
import { getUINotifications } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { ToastNotification } from '@/store/state/app/ui';
import { useActions } from '@/store/useActions';
import { dueOverlays } from './due';
import { places } from './places';

const FADE = 300;
const STAY = 3000;

/** The host above all scenes: it shows the most urgent overlay that is due, and above that the alerts and menus. */
export function Toast() {
  const scene = useSyncExternalStore(subscribe, () => getCurrentScene());
  // Shared files come before all else, the lock included. Beneath them the app stays as it was.
  const share = useShare();
  const place = useSelector((state: RootState) => dueOverlays(state, scene).find((due) => due === 'toast' || !share));
  const toast = useSelector((state: RootState) => getUINotifications(state).first());
  const opacity = useToastSequence(scene === 'passcodeVerify' ? undefined : toast);
  const Overlay: ComponentType | undefined = place === 'toast' ? undefined : place && places[place];

  return (
    <>
      {share && <CirrovaShareExtension key={share} />}
      {place === 'toast' && toast && <ToastView toast={toast} opacity={opacity} />}
      {Overlay && <Overlay />}
      <Prompts onBack={onHardwareBack} />
    </>
  );
}

/** Runs for the entry in front, seen or not, and ends with it: a toast that is tapped away takes its timers along. */
function useToastSequence(toast: ToastNotification | undefined) {
  const { onNotificationComplete } = useActions(ui);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!toast) return undefined;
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
        onAccessibilityTap={complete}
        style={[styles.box, shadows.kinfoldCardsShadow]}
      >
        <Label text={toast.message} style={styles.text} />
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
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
