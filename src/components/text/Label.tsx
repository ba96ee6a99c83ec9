import { StyleSheet } from 'react-native';
import { isTablet } from '@/config/phone';
import { BaseText, type BaseTextProps } from './BaseText';

/** The standard text of every screen. It is black: on a themed background, give it one of the theme's `textClr`. */
export const Label = ({ style, ...props }: BaseTextProps & { readonly text: string }) => (
  <BaseText {...props} style={[isTablet ? styles.tablet : styles.phone, style]} />
);

const styles = StyleSheet.create({
  phone: { fontSize: 15, lineHeight: 20 },
  tablet: { fontSize: 18, lineHeight: 24 },
});
