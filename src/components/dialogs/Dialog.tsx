import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { BaseText } from '../text/BaseText';
import { textStyles } from '../text/textStyles';
import { space } from '../theme/metrics';
import { shadows } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { useKeyboardClosed } from './layers';
import { ModalLayer } from './ModalLayer';

interface DialogProps {
  readonly title: string;
  readonly titleStyles?: StyleProp<TextStyle>;
  /** Stand in the corners beside the title. */
  readonly left?: ReactNode;
  readonly right?: ReactNode;
  readonly children?: ReactNode;
  readonly style?: StyleProp<ViewStyle>;
  /** The box stands at the top, clear of the phone's keyboard. */
  readonly dialogWithInput?: boolean;
  /** The children stand in a centred row. */
  readonly spinner?: boolean;
  readonly role?: 'dialog' | 'alertdialog';
  readonly onEscape?: () => void;
  readonly onPressOutside?: () => void;
}

/** Of a phone or a small tablet on its side the keyboard takes half or more. Larger tablets are higher. */
const LOWEST_ROOMY = 640;
/** No phone that is held upright is lower. */
const LOWEST_UPRIGHT = 480;

/** The frame of a dialog. It covers its parent for as long as it is drawn, so it comes last in a screen. */
export function Dialog({ title, left, right, dialogWithInput = false, spinner = false, ...props }: DialogProps) {
  const { bgClr, textClr } = useTheme();
  const { width, height } = useWindowDimensions();
  const isLow = height < (width > height ? LOWEST_ROOMY : LOWEST_UPRIGHT);
  useKeyboardClosed(dialogWithInput ? undefined : 'dialog');
  return (
    <ModalLayer
      label={title}
      role={props.role}
      onEscape={props.onEscape}
      onPressOutside={props.onPressOutside}
      style={dialogWithInput && styles.atTop}
    >
      <View
        style={[
          styles.box,
          shadows.activityCardsShadow,
          bgClr.primary,
          dialogWithInput && { marginTop: space[isLow ? 1 : 4] },
          props.style,
        ]}
      >
        {title ? (
          <BaseText
            role="heading"
            text={title}
            style={[
              textStyles.modalHeaderTitle,
              textClr.secondary,
              !!(left || right) && styles.betweenCorners,
              props.titleStyles,
            ]}
          />
        ) : null}
        <View style={[styles.body, spinner && styles.row]}>{props.children}</View>
        {left && <View style={[styles.corner, styles.left]}>{left}</View>}
        {right && <View style={[styles.corner, styles.right]}>{right}</View>}
      </View>
    </ModalLayer>
  );
}

/** In the dark theme no shadow can be seen, so a faint line sets the box off from the page behind it. */
export const dialogEdge = { borderRadius: 20, borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.14)' };

const styles = StyleSheet.create({
  atTop: { justifyContent: 'flex-start' },
  box: {
    flexShrink: 1,
    width: '80%',
    maxWidth: 440,
    maxHeight: '90%',
    gap: 12,
    paddingTop: 28,
    paddingHorizontal: 20,
    paddingBottom: 20,
    ...dialogEdge,
  },
  betweenCorners: { paddingHorizontal: 28 },
  body: { flexShrink: 1, gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute', top: 6 },
  left: { left: 6 },
  right: { right: 6 },
});
