import { isValidElement, memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextProps, type TextStyle, View, type ViewStyle } from 'react-native';
import { IS_PVO } from '@/config/flags';
import { isNarrowPhone } from '@/config/phone';
import { t } from '@/i18n/t';
import { IconButton } from '../button/IconButton';
import { Touchable, type TouchableProps } from '../button/Touchable';
import { usePageName } from '../dialogs/layers';
import { BaseText, type BaseTextProps } from '../text/BaseText';
import { Label } from '../text/Label';
import { MIN_TOUCH_SIZE, NAV_SMALL_HEIGHT, STATUS_BAR_HEIGHT, space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { useBackButton } from './backButton';

/** The `Page` around a bar keeps it clear of the status bar, whose true height only the phone knows. */
const BAR_HEIGHT = Math.max(NAV_SMALL_HEIGHT - STATUS_BAR_HEIGHT, MIN_TOUCH_SIZE);

interface BarProps {
  readonly leftOnPress?: () => void;
  readonly noBorder?: boolean;
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string;
}

interface NavigationBarProps extends BarProps {
  readonly title?: string;
  readonly titleStyles?: StyleProp<TextStyle>;
  readonly ellipsizeMode?: TextProps['ellipsizeMode'];
  /** The page below bears the same title, and has it told. */
  readonly repeatsTitle?: boolean;
  /** Shows the back button, which calls `leftOnPress`. */
  readonly defaultLeft?: boolean;
  /** That button shows a cross. */
  readonly closeButton?: boolean;
  readonly backTestID?: string;
  readonly left?: ReactNode;
  readonly right?: ReactNode;
  /** Stands in place of a title. */
  readonly middle?: ReactNode;
  /** Shows `historyPath` under the title, in pvo only. */
  readonly isShowHistoryPath?: boolean;
  readonly historyPath?: string;
}

const isWord = (end: ReactNode) => isValidElement(end) && end.type === BarTextButton;

/**
 * Opposite a word an end is about as wide as one, which centres the title, unless the title needs that room. An empty end
 * counts as a button: a phone does so by its `minWidth`, but a browser shares the rest as if the end had no width.
 */
function balance(end: ReactNode, opposite: ReactNode) {
  if (isWord(end)) return undefined;
  return isWord(opposite) ? styles.oppositeWord : !end && styles.empty;
}

/** The bar across the top of a screen. Its title stands in the middle of what the two sides leave. */
export const NavigationBar = memo((props: NavigationBarProps) => {
  const { title, defaultLeft, closeButton, leftOnPress, left, right, historyPath = '' } = props;
  const { bgClr, textClr } = useTheme();
  const showsPath = IS_PVO && props.isShowHistoryPath;

  return (
    <Bar {...props} style={[bgClr.primary, { minHeight: BAR_HEIGHT + (showsPath ? 10 : 0) }, props.style]}>
      <View style={[styles.side, balance(left, right)]}>
        {defaultLeft && <BackButton isCross={closeButton} testID={props.backTestID} onPress={leftOnPress} />}
        {left}
      </View>
      {props.middle && <View style={styles.middle}>{props.middle}</View>}
      {title ? (
        <View style={styles.middle}>
          <NavTitle
            text={title}
            testID={title}
            ellipsizeMode={props.ellipsizeMode}
            isTold={props.repeatsTitle}
            style={props.titleStyles}
          />
          {showsPath && (
            <Label text={historyPath} truncate ellipsizeMode="middle" style={[styles.path, textClr.primary]} />
          )}
        </View>
      ) : null}
      <View style={[styles.side, styles.right, balance(right, left)]}>{right}</View>
    </Bar>
  );
});

/** The see-through bar of the set-up flows, whose heading stands below it. */
export const NavigationBarUlo = memo((props: BarProps & { readonly backButton?: boolean }) => (
  <Bar {...props}>{props.backButton && <BackButton onPress={props.leftOnPress} />}</Bar>
));

interface PlainNavigationBarProps {
  readonly leftButton?: ReactNode;
  readonly rightButton?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
}

/** A bar with whatever it is given at its two ends. */
export const PlainNavigationBar = ({ leftButton, rightButton, style }: PlainNavigationBarProps) => (
  <Bar style={style}>
    <View style={styles.side}>{leftButton}</View>
    <View style={[styles.side, styles.right]}>{rightButton}</View>
  </Bar>
);

/** More letters than these are set smaller. */
const LONG_TITLE = isNarrowPhone ? 18 : 20;

interface NavTitleProps extends BaseTextProps {
  readonly text: string;
  /** A screen reader has told it already. */
  readonly isTold?: boolean;
}

/** A title takes two lines if it must. A name that loses its middle keeps to one: Android cuts no more than that. */
export function NavTitle({ isTold, style, ...props }: NavTitleProps) {
  const { textClr } = useTheme();
  const size = props.text.length > LONG_TITLE && styles.longTitle;
  usePageName(isTold ? undefined : props.text);
  return (
    <BaseText
      {...props}
      role="heading"
      linesNumber={props.ellipsizeMode === 'middle' ? 1 : 2}
      style={[styles.title, size, textClr.primary, style]}
    />
  );
}

export function Bar({ noBorder, style, testID, children }: BarProps & { readonly children?: ReactNode }) {
  const { borderClr } = useTheme();
  return (
    <View testID={testID} style={[styles.bar, !noBorder && [styleAtoms.borderBHL, borderClr.quaternary], style]}>
      {children}
    </View>
  );
}

interface BarTextButtonProps extends TouchableProps {
  readonly text: string;
  /** Without it the word has the colour of text. */
  readonly color?: string;
}

/** A word at one end of a bar, such as "Cancel" or "Done". Children stand before it. */
export function BarTextButton({ text, color, style, children, ...touchable }: BarTextButtonProps) {
  const { textClr } = useTheme();
  return (
    <Touchable {...touchable} style={[styles.textButton, touchable.disabled && styles.dimmed, style]}>
      {children}
      <BaseText text={text} truncate style={[styles.word, { color: color ?? textClr.primary.color }]} />
    </Touchable>
  );
}

interface BackButtonProps {
  readonly isCross?: boolean;
  readonly testID?: string;
  readonly onPress?: () => void;
}

function BackButton({ isCross, testID = 'button-back', onPress }: BackButtonProps) {
  const press = () => onPress?.();
  useBackButton(press);
  return (
    <IconButton name={isCross ? 'close' : 'back'} accessibilityLabel={t('back')} testID={testID} onPress={press} />
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 4 },
  side: { flexGrow: 1, minWidth: MIN_TOUCH_SIZE, flexDirection: 'row', alignItems: 'center' },
  oppositeWord: { flexBasis: 72, flexShrink: 1000 },
  empty: { flexBasis: MIN_TOUCH_SIZE },
  right: { justifyContent: 'flex-end' },
  middle: { flexShrink: 1, paddingHorizontal: space[1] },
  title: { ...styleAtoms.font20, fontWeight: '600', textAlign: 'center' },
  longTitle: { fontSize: isNarrowPhone ? 16 : 17, lineHeight: 22 },
  textButton: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: MIN_TOUCH_SIZE,
    paddingHorizontal: isNarrowPhone ? 8 : 12,
    borderRadius: MIN_TOUCH_SIZE / 2,
  },
  word: { fontSize: isNarrowPhone ? 14 : 16, fontWeight: '600' },
  dimmed: { opacity: 0.4 },
  path: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
