import { StyleSheet } from 'react-native';
import { isTablet } from '@/config/phone';
import { styleAtoms } from '../theme/styleAtoms';
import { BaseText, type BaseTextProps } from './BaseText';

/** The standard text of every screen. It is black: on a themed background, give it one of the theme's `textClr`. */
export const Label = ({ style, ...props }: BaseTextProps) => (
  <BaseText {...props} style={[isTablet ? styleAtoms.font18 : styleAtoms.font15, style]} />
);

export const LargeLabel = ({ style, ...props }: BaseTextProps) => <BaseText {...props} style={[styles.large, style]} />;

export const SmallLabel = ({ style, ...props }: BaseTextProps) => <BaseText {...props} style={[styles.small, style]} />;

const styles = StyleSheet.create({
  large: { fontSize: 20 },
  small: { fontSize: 13 },
});
