import { createContext, type ReactNode, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Platform, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { t } from '@/i18n/t';
import { leadReader, reducesMotion } from '@/platform/appearance';
import { groundTap } from '../button/leading';
import { fade } from '../motion/fade';
import { colors } from '../theme/colors';
import { useLayer } from './layers';
import { useSceneLayer } from './SceneLayers';
import { useKeyboardTrap } from './useKeyboardTrap';

/** How high the phone's status bar lies above a tab that has the screen to itself. What dims the tab dims that too. */
export const AboveTab = createContext(0);

/** Runs from 0 to 1 once, when a component appears. */
export function useFadeIn(duration: number) {
  const [progress] = useState(() => new Animated.Value(reducesMotion() ? 1 : 0));
  useEffect(() => {
    const entrance = fade(progress, 1, duration);
    entrance.start();
    return () => entrance.stop();
  }, [progress, duration]);
  return progress;
}

interface ModalLayerProps {
  /** What a screen reader calls it. */
  readonly label?: string;
  readonly role?: 'dialog' | 'alertdialog';
  readonly children: ReactNode;
  /** The way out: the back button, the Escape key and a screen reader's gesture take it. Without it they do nothing. */
  readonly onEscape?: () => void;
  readonly onPressOutside?: () => void;
  /** The content fills the screen and minds the notches itself. */
  readonly isPage?: boolean;
  readonly fadeDuration?: number;
  readonly style?: StyleProp<ViewStyle>;
}

/** What every dialog, sheet and notice lies on: it dims its parent, and takes all touches and keys while it shows. */
export const ModalLayer = (props: ModalLayerProps) => useSceneLayer(<OpenLayer {...props} />);

function OpenLayer(props: ModalLayerProps) {
  const { role = 'dialog', onEscape, onPressOutside, isPage = false, fadeDuration = 150 } = props;
  const view = useRef<View>(null);
  const opacity = useFadeIn(fadeDuration);
  const insets = useContext(SafeAreaInsetsContext);
  const above = useContext(AboveTab);
  useKeyboardTrap(view, useLayer(onEscape));
  const lead = useEffectEvent(() => leadReader(view.current, props.label));
  useEffect(() => lead(), []);
  const clearOfNotches = insets && {
    paddingTop: insets.top + above,
    paddingRight: insets.right,
    paddingBottom: insets.bottom,
    paddingLeft: insets.left,
  };

  return (
    // An iPhone keeps its screen reader from what lies beside such a view, and knows it by this name alone.
    <Animated.View
      accessibilityViewIsModal
      style={[StyleSheet.absoluteFill, styles.layer, !isPage && { top: -above }, { opacity }]}
    >
      <View
        ref={view}
        // A phone builds no view that has nothing but a name and a place. An iPhone's screen reader needs this one.
        collapsable={Platform.OS !== 'ios'}
        role={role}
        aria-modal
        aria-label={props.label}
        onAccessibilityEscape={onEscape}
        style={[styles.content, !isPage && [styles.dimmed, clearOfNotches], props.style]}
      >
        {onPressOutside && (
          <Pressable
            role="button"
            aria-label={t('cancel')}
            // A screen reader that finds nothing to press here taps the middle, where the dialog lies. An iPhone's looks for an
            // answer of its own, Android's for what the keyboard can reach.
            {...Platform.select<object>({ web: { tabIndex: -1 }, default: { onAccessibilityTap: onPressOutside } })}
            onPress={groundTap(onPressOutside)}
            style={[StyleSheet.absoluteFill, styles.outside]}
          />
        )}
        {props.children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 2, pointerEvents: 'auto' },
  content: { flex: 1 },
  dimmed: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.opBlack },
  outside: { cursor: 'auto' },
});
