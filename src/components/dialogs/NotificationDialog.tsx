/*
 * Shows a tip or an offer as a box on a modal layer: a banner, texts that scroll, and up to two
 * buttons that stay in place below them. Escape presses the secondary button, or the primary one
 * where there is no other. After the first drawing the dialog reports its engagement, if it has
 * one, to the caller.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import {
  Image,
  type ImageSourcePropType,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native';
import { isTablet } from '@/config/phone';
import { Button } from '../button/Button';
import { BaseText } from '../text/BaseText';
import { textStyles } from '../text/textStyles';
import { useTheme } from '../theme/useTheme';
import { dialogEdge } from './Dialog';
import { ModalLayer } from './ModalLayer';

interface Choice {
  /** Shown as it is given. */
  readonly title: string;
  readonly onPress: () => void;
}

interface NotificationDialogProps<Engagement extends string> {
  readonly bannerImage: ImageSourcePropType;
  readonly title: string;
  readonly titleStyles?: StyleProp<TextStyle>;
  /**
   * Each text is also its key, so no two may be alike.
   */
  readonly paragraphs?: readonly string[];
  /** What is more than text, below the paragraphs. */
  readonly children?: ReactNode;
  readonly primaryButton?: Choice;
  /** The way out. Where it is missing, the primary button is the only one, and so the way out. */
  readonly secondaryButton?: Choice;
  /**
   * The type parameter ties this to the `msgid` in the report, so a caller's handler gets its own
   * narrow type. Without a value nothing is reported.
   */
  readonly engagementType?: Engagement;
  /** Told once that the engagement has been shown. */
  readonly onDialogMounted?: (dialog: { msgid: Engagement }) => void;
}

/**
 * The title is also the test ID, so the two buttons of one dialog need different titles.
 */
const ChoiceButton = ({ title, onPress, primary }: Choice & { readonly primary: boolean }) => (
  <Button
    modalButton
    primary={primary}
    text={title}
    accessibilityLabel={title}
    testID={title}
    onPress={onPress}
    style={styles.button}
  />
);

/** The frame of tips and offers. It never closes itself: its buttons note the choice and leave the scene. */
export function NotificationDialog<Engagement extends string>(props: NotificationDialogProps<Engagement>) {
  const { title, primaryButton, secondaryButton, engagementType } = props;
  const { bgClr, textClr } = useTheme();
  // A phone on its side leaves out the banner to keep height for the texts: at 800 by 360 there is
  // none, at 360 by 800 there is. Tablets show it either way.
  const { width, height } = useWindowDimensions();
  // An effect event reads the current props without being a dependency, so a new handler on a
  // later drawing does not cause a second report.
  const report = useEffectEvent(() => engagementType && props.onDialogMounted?.({ msgid: engagementType }));
  // `void` drops the result, because an effect may return only a cleanup function or nothing.
  useEffect(() => void report(), []);

  // No `onPressOutside` is passed, so a tap beside the box does not dismiss it.
  return (
    <ModalLayer
      label={title}
      fadeDuration={300}
      onEscape={(secondaryButton ?? primaryButton)?.onPress}
      style={styles.layer}
    >
      <View style={[styles.box, bgClr.primary]}>
        {(isTablet || width <= height) && (
          <Image
            aria-hidden
            testID="dialog-banner"
            source={props.bannerImage}
            resizeMode="cover"
            style={styles.banner}
          />
        )}
        <ScrollView contentContainerStyle={styles.texts}>
          <BaseText
            role="heading"
            text={title}
            style={[textStyles.modalHeaderTitle, textClr.secondary, props.titleStyles]}
          />
          {props.paragraphs?.map((text) => (
            <BaseText key={text} text={text} style={[textStyles.modalBodyText, textClr.secondary]} />
          ))}
          {props.children}
        </ScrollView>
        <View style={styles.buttons}>
          {primaryButton && <ChoiceButton primary {...primaryButton} />}
          {secondaryButton && <ChoiceButton primary={false} {...secondaryButton} />}
        </View>
      </View>
    </ModalLayer>
  );
}

/**
 * `layer` replaces the usual dimming colour, since `ModalLayer` applies the style it is given
 * last. `overflow: 'hidden'` cuts the banner to the rounded corners that `dialogEdge` brings.
 */
const styles = StyleSheet.create({
  layer: { backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  box: { flexShrink: 1, width: '90%', maxWidth: 400, margin: 20, ...dialogEdge, overflow: 'hidden' },
  banner: { width: '100%', height: 175 },
  texts: { gap: 12, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 16 },
  buttons: { gap: 8, paddingHorizontal: 24, paddingTop: 8, paddingBottom: 20 },
  button: { width: '100%', minHeight: 44, marginHorizontal: 0 },
});
