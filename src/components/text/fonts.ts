import { Platform, type TextStyle } from 'react-native';

type Weight = TextStyle['fontWeight'];

const SEMI_BOLD = 600;
const BOLD = 700;

/** Inter stands in for the editions' own typefaces. It comes as one family for each weight. */
function familyOf(weight: Weight) {
  const value = weight === 'bold' ? BOLD : Number(weight) || 0;
  if (value >= BOLD) return 'Inter_700Bold';
  return value >= SEMI_BOLD ? 'Inter_600SemiBold' : 'Inter_400Regular';
}

/**
 * A phone would look for a bolder file of a family that is bold already, so there the weight is dropped. A browser needs
 * it for scripts that Inter lacks, and must not thicken the letters that Inter has.
 */
export const fontOf = (weight: Weight): TextStyle =>
  Platform.select({
    web: { fontFamily: `${familyOf(weight)}, system-ui, sans-serif`, fontWeight: weight, fontSynthesis: 'none' },
    default: { fontFamily: familyOf(weight), fontWeight: 'normal' },
  }) as TextStyle;
