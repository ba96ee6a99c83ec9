import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LIGHT_THEMES } from '@/config/constants';
import { IS_CRH } from '@/config/flags';
import { Icon } from '../icons/Icon';
import { colors } from '../theme/colors';
import { useThemeName } from '../theme/useTheme';

const MARK_COLORS = [...LIGHT_THEMES, 'blue'] as const;
type MarkColor = (typeof MARK_COLORS)[number];

const byColor = (styleOf: (color: string) => ViewStyle) =>
  Object.fromEntries(MARK_COLORS.map((name) => [name, styleOf(colors[name])])) as Record<MarkColor, ViewStyle>;

// Each mark has white in it as well as its colour, so that it shows on any photo and in the dark theme.
const itemSelected = byColor((color) => ({ backgroundColor: color, borderColor: colors.white }));
const itemNotSelected = byColor((color) => ({ backgroundColor: colors.opWhiteLight, borderColor: color }));

interface SelectionMarkProps {
  readonly selected: boolean;
  readonly style?: StyleProp<ViewStyle>;
}

/** The round mark of an item in select mode. The item around it is the control, and tells the state. */
export function SelectionMark({ selected, style }: SelectionMarkProps) {
  const themeName = useThemeName();
  const ofTheme = themeName === 'dark' ? 'black' : themeName;
  const marks = selected ? itemSelected : itemNotSelected;
  return (
    <View style={[styles.mark, marks[IS_CRH ? 'blue' : ofTheme], style]}>
      {selected && <Icon name="check" size={16} color={colors.white} bold />}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center', borderRadius: 12, borderWidth: 1.5 },
});
