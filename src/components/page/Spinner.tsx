import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { colors } from '../theme/colors';
import { useTheme } from '../theme/useTheme';

interface SpinnerProps {
  readonly size?: 'small' | 'large';
  readonly style?: StyleProp<ViewStyle>;
}

export function Spinner({ size = 'large', style }: SpinnerProps) {
  const { tintClr } = useTheme();
  return (
    <ActivityIndicator
      size={size}
      color={IS_ULO ? tintClr.theme.tintColor : colors.default}
      aria-label={t('picker.loading')}
      style={style}
    />
  );
}
