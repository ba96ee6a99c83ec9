import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import type { IconName } from '../icons/icons';
import { Touchable } from './Touchable';

interface IconButtonProps {
  readonly name: IconName;
  readonly onPress: () => void;
  readonly accessibilityLabel: string;
  readonly color?: string;
  readonly disabled?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string;
}

export const IconButton = ({ name, color, style, ...touchable }: IconButtonProps) => (
  <Touchable {...touchable} style={[styles.target, style]}>
    <Icon name={name} color={color} />
  </Touchable>
);

const styles = StyleSheet.create({
  target: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
