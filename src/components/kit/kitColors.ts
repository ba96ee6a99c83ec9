/*
 * Merges the shared colours, the shadows and some literals into one palette. Where a name occurs
 * twice the later wins, so a literal overrides both.
 */
import { colors } from '../theme/colors';
import { shadows } from '../theme/styleAtoms';

/**
 * These are named only to keep them out of `shared`. Any other colour that is added to `colors`
 * comes into the kit's palette by itself.
 */
const {
  actionSheetBlue,
  breadcrumb,
  dark,
  darkText,
  darkRedError,
  errorBackground,
  errorText,
  greenSuccess,
  pvoSelection,
  switchToggleFalse,
  ...shared
} = colors;

/** The palette of the parts that know neither theme nor edition. */
export const kitColors = {
  ...shared,
  ...shadows,
  default: '#0087BD',
  defaultText: '#00A0DF',
  switchToggle: '#77D371',
  selectedRowColor: 'rgba(21, 171, 255, 0.2)',
  selectedRowColorCaret: 'rgba(4,93,165,0.7)',
  blackText: '#000000',
  blueProgress: '#0081C9',
  cyanBlue: '#94A5BE',
  default2: '#00A0DF',
  deleteOverlay: 'rgba(110, 110, 110, 0.6)',
  grayButton: '#666666',
  grayFC: '#FCFCFC',
  lightRed: '#D46D80',
  opacityBlue: 'rgba(0, 160, 223, 0.8)',
  purple: '#707FE7',
  saturatedGreen: '#00AE41',
  yellow: '#FFC000',
} as const;
