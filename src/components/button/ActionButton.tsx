import { useContext, useEffect, useState } from 'react';
import { Platform, StyleSheet, useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { IS_CRH } from '@/config/flags';
import { isIPadPro, isIPhoneX, isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { Icon, type IconName, type IconStyle } from '../icons/Icon';
import { configureNextLayoutAnimation } from '../motion/layoutAnimation';
import { Label } from '../text/Label';
import { textStyles } from '../text/textStyles';
import { colors } from '../theme/colors';
import { space } from '../theme/metrics';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { Touchable, type TouchableProps } from './Touchable';

const SIZE = 60;
const DURATION = 200;
const BOTTOM = isIPhoneX || isIPadPro ? 40 : 24;
const AIR = 12;

interface ActionButtonProps extends Pick<TouchableProps, 'onPress'> {
  readonly accessibilityLabel: string;
  readonly testID: string;
  readonly text?: string;
  readonly src?: IconName;
  readonly iconStyle?: IconStyle;
  /** Only the icon shows, in a circle. Screens ask for it once their list has left its top. */
  readonly isCollapsed?: boolean;
}

/** How far it floats above the lower edge: clear of the phone's own buttons. */
const useBottom = () => Math.max(BOTTOM, (useContext(SafeAreaInsetsContext)?.bottom ?? 0) + space[1]);

/** Where a list or a page ends with so much room, whatever lies under the button can be scrolled out from there. */
export const useRoomForActionButton = () => useBottom() + SIZE + AIR;

/** The button that floats at the bottom right of its parent. */
export function ActionButton({ text = '', src, iconStyle, isCollapsed = false, ...touchable }: ActionButtonProps) {
  const { bgClr, textClr, tintClr } = useTheme();
  const { width, height } = useWindowDimensions();
  const bottom = useBottom();

  // The shape follows one drawing later, because an animation must be asked for before the change.
  const [isRound, setIsRound] = useState(isCollapsed);
  useEffect(() => {
    if (isRound === isCollapsed) return;
    configureNextLayoutAnimation(DURATION);
    setIsRound(isCollapsed);
  }, [isCollapsed, isRound]);

  const screenWidth = isTablet ? width : Math.min(width, height);
  const place = { bottom, right: isTablet ? 24 : 0.06 * screenWidth, width: isRound ? SIZE : 0.88 * screenWidth };
  return (
    <Touchable
      {...touchable}
      activeOpacity={0.7}
      style={[styles.button, styleAtoms.activityCardsShadow, IS_CRH ? bgClr.default : bgClr.secondary, place]}
    >
      {src && <Icon name={src} size={28} style={[IS_CRH ? { tintColor: colors.white } : tintClr.theme, iconStyle]} />}
      {!isRound && (
        <Label
          text={upperCase(text)}
          linesNumber={2}
          style={[textStyles.largeMediumButton, styles.label, !IS_CRH && textClr.theme]}
        />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space[1],
    minHeight: SIZE,
    maxWidth: isTablet ? 340 : undefined,
    paddingHorizontal: space[2],
    borderRadius: 34,
    outlineOffset: 2,
    // A browser has no layout animations.
    ...Platform.select<object>({ web: { transition: `width ${DURATION}ms ease-in, opacity 120ms` } }),
  },
  label: { flexShrink: 1 },
});
