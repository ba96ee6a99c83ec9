import { useSelector } from 'react-redux';
import { getThemeColor } from '@/store/selectors';
import { themeStyles } from './themeStyles';

/** The colours of the current theme by role: `theme.textClr.primary`. */
export const useTheme = () => themeStyles[useSelector(getThemeColor)];
