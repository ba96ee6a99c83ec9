import Svg, { Path } from 'react-native-svg';
import { useTheme } from '../theme/useTheme';
import { type IconName, icons } from './icons';

interface IconProps {
  readonly name: IconName;
  readonly size?: number;
  /** The theme's main colour where none is given. */
  readonly color?: string;
}

/** A line icon. It says nothing to a screen reader: the control or the text beside it does. */
export function Icon({ name, size = 24, color }: IconProps) {
  const { tintClr } = useTheme();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
      <Path
        d={icons[name]}
        stroke={color ?? tintClr.primary.tintColor}
        strokeWidth={1.75}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
