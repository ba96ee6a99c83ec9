import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/i18n/t';
import { colors } from '../theme/colors';
import { useThemeName } from '../theme/useTheme';
import { kitColors } from './kitColors';

/** Marks an entry that has something new. `position` holds its offsets within the parent. */
export const Breadcrumb = ({ position }: { readonly position?: StyleProp<ViewStyle> }) => (
  <View testID="breadcrumb" style={[styles.marker, position]}>
    <View style={[styles.dot, { backgroundColor: colors.breadcrumb }]} />
  </View>
);

/** What a screen reader says in place of that mark: the `spokenNote` of the control that bears it. */
export const noteOfNews = (hasNews?: boolean) => (hasNews ? t('new') : '');

interface BreadCrumbsProps {
  readonly breadcrumbs?: Readonly<Record<string, unknown>>;
  readonly scene: string;
}

/** A dot at the parent's corner, for as long as the scene has something new. */
export const BreadCrumbs = ({ breadcrumbs, scene }: BreadCrumbsProps) =>
  breadcrumbs?.[scene] ? <View style={[styles.dot, styles.cornerDot]} /> : null;

interface PaginationDotsProps {
  readonly stepIndex: number;
  readonly count?: number;
  readonly containerStyle?: StyleProp<ViewStyle>;
}

/** Shows which of a few steps is on screen. */
export function PaginationDots({ stepIndex, count = 4, containerStyle }: PaginationDotsProps) {
  // On a dark page the lighter grey stands out, and would mark every step but the current one.
  const other = useThemeName() === 'dark' ? styles.otherStepOnDark : styles.otherStep;
  return (
    <View style={[styles.steps, containerStyle]}>
      {[...Array(count).keys()].map((step) => (
        <View key={step} style={[styles.dot, step === stepIndex ? styles.currentStep : other]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  marker: { position: 'absolute', width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 16 },
  cornerDot: { position: 'absolute', top: -2, right: -5, backgroundColor: kitColors.pink },
  steps: { flexDirection: 'row', justifyContent: 'center', gap: 22 },
  currentStep: { backgroundColor: kitColors.formGhostFont },
  otherStep: { backgroundColor: kitColors.mtgThick },
  otherStepOnDark: { backgroundColor: kitColors.mtgThick, opacity: 0.25 },
});
