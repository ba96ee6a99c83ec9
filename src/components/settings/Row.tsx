import { StyleSheet } from 'react-native';
import { Icon } from '../icons/Icon';
import { space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';

export const PRESSED_OPACITY = 0.2;

/** The box that all rows of settings share, so that they line up in one list. */
export function useRowStyle() {
  const { bgClr, borderClr } = useTheme();
  return [styles.row, styleAtoms.borderBHL, bgClr.secondary, borderClr.quaternary];
}

/** Tells that a row leads on. It is a part of the row, and no second stop for the keyboard or a screen reader. */
export function RowArrow() {
  const { tintClr } = useTheme();
  return <Icon name="chevron" size={20} style={[styles.arrow, tintClr.quaternary]} />;
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    minHeight: 52,
    paddingHorizontal: space[2],
    paddingVertical: 12,
  },
  arrow: { marginRight: -4 },
});
