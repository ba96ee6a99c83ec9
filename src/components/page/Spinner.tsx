import { useEffect, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { Dashes } from '../motion/Dashes';
import { type ColorName, colors } from '../theme/colors';
import { useTheme, useThemeName } from '../theme/useTheme';

/** Only ulo lets the theme colour its spinners. */
function useSpinnerColor(name?: ColorName) {
  const themeName = useThemeName();
  return IS_ULO ? colors[name ?? themeName] : colors.default;
}

interface SpinnerProps {
  readonly size?: 'small' | 'large';
  readonly color?: string;
  readonly style?: StyleProp<ViewStyle>;
}

/** The phone's own sign of waiting, for a list, a row or a button. */
export function Spinner({ size = 'large', color, style }: SpinnerProps) {
  const usualColor = useSpinnerColor();
  return <ActivityIndicator size={size} color={color ?? usualColor} aria-label={t('picker.loading')} style={style} />;
}

/** Most boxes answer sooner, and a spinner before that would only flash. */
const PATIENCE = 300;

/** Whether what has just been opened has kept the person waiting. */
export function useIsLate() {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return isLate;
}

/** For what has just been opened. Its room is taken at once. */
export function LateSpinner({ style, ...props }: SpinnerProps) {
  const isLate = useIsLate();
  return <Spinner {...props} style={[style, !isLate && styles.unseen]} />;
}

interface UloSpinnerProps {
  readonly size?: number;
  /** How many dashes make the ring. */
  readonly count?: number;
  /** In place of the theme's colour, such as white on a photo. */
  readonly color?: ColorName;
  readonly style?: StyleProp<ViewStyle>;
}

/** The app's own sign of waiting, for a page or a step: a wave that runs around a ring of dashes. It fills its parent. */
export function UloSpinner({ size = 100, count = 20, color, style }: UloSpinnerProps) {
  const backgroundColor = useSpinnerColor(color);
  const shape = { margin: size / 10, width: size / 10, height: size / 25, borderRadius: size / 20, backgroundColor };
  return (
    <View role="progressbar" accessible aria-label={t('picker.loading')} style={[styles.area, style]}>
      <View style={{ width: size, height: size }}>
        <Dashes count={count} shape={shape} />
      </View>
    </View>
  );
}

/** Lies over a whole page that is waiting, and takes all touches. */
export function BusyVeil() {
  const { bgClr } = useTheme();
  return (
    <View style={[StyleSheet.absoluteFill, styles.veil]}>
      <View style={[StyleSheet.absoluteFill, bgClr.primary, styles.translucent]} />
      <UloSpinner />
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { alignItems: 'center', justifyContent: 'center' },
  translucent: { opacity: 0.7 },
  unseen: { opacity: 0 },
  area: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
