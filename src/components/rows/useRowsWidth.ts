import { useWindowDimensions } from 'react-native';
import { scrollbarWidth } from './scrollbarWidth';

/** How wide the rows are in a list as wide as the window. */
export const useRowsWidth = () => useWindowDimensions().width - scrollbarWidth();
