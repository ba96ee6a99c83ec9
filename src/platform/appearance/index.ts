import { AccessibilityInfo, Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

export const getColorScheme = (): ColorScheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light');

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(() => listener(getColorScheme()));
  return () => subscription.remove();
}

// The system answers only later, and screens must know while they draw: so the last answer is kept.
let isMotionReduced = false;
const noteMotion = (isReduced: boolean) => {
  isMotionReduced = isReduced;
};
AccessibilityInfo.isReduceMotionEnabled().then(noteMotion, () => undefined);
AccessibilityInfo.addEventListener('reduceMotionChanged', noteMotion);

/** The person has asked the system for less movement. */
export const reducesMotion = () => isMotionReduced;
