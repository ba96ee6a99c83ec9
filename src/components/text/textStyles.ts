/*
 * Merges atoms into flat, named text styles for components to take as they are. Some are built on
 * others, so a change to `largeMediumButton` or `formTitle` reaches their variants too. The style
 * for the box around a title takes its height and top padding from the metrics of the bars.
 */
import type { TextStyle } from 'react-native';
import { isIOS } from '@/config/checks';
import { MAIN_STATUS_BAR_HEIGHT, MIN_MAX_NAV_HEIGHT } from '../theme/metrics';
import { styleAtoms as a } from '../theme/styleAtoms';

/**
 * The last style wins where a property recurs. `smallButtonText` starts with size 16 and line
 * height 21 from `font16`; then `f5` makes the size 14 and leaves the line height at 21.
 */
const joined = (...styles: TextStyle[]): TextStyle => Object.assign({}, ...styles);

const headerTitle = joined(a.lighterBlack, a.font24, a.bold, a.center);
const largeMediumButton = joined(a.white, a.font16, a.fontWeight600, a.center);
const formTitle = joined(a.fontGrey, a.font16);
const formLinks = joined(a.f4, a.bold);

/** The kinds of text that recur. Their colours suit a white ground, so one of the theme's `textClr` follows them. */
export const textStyles = {
  headerTitle,
  bodyMain: headerTitle,
  navHeader: joined(a.lightBlackFont, a.font24, a.fontWeight600, a.center),
  subHeader: joined(a.grayFont, a.font16, a.center),
  subText: joined(a.lighterBlack, a.font16, a.center),
  subMidText: joined(a.lighterBlack, a.font20, a.center),
  largeMediumButton,
  largeMediumButtonBlue: joined(largeMediumButton, a.blue),
  smallButtonText: joined(largeMediumButton, a.f5),
  formTitle,
  formMini: joined(formTitle, a.center),
  formGhost: joined(a.formGhostFont, a.font18),
  formLinks,
  bodyLink: joined(formLinks, a.font18),
  modalHeaderTitle: joined(a.lightBlackFont, a.font20, a.fontWeight600, a.center),
  modalBodyText: joined(a.lightBlackFont, a.font16, a.center),
  modalNoteText: joined(a.descriptionFontGrey, a.font12),
  mainNavTitleStyle: joined({ fontSize: 36, paddingTop: isIOS ? 12 : 8 }, a.lighterBlack, a.bold),
};

/** The box around a title in `mainNavTitleStyle`. */
export const mainNavStyle = [
  a.itemsCenter,
  isIOS ? a.pb1 : a.pb2,
  { paddingTop: MAIN_STATUS_BAR_HEIGHT, height: MIN_MAX_NAV_HEIGHT },
];
