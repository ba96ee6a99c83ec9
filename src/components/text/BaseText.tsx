import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import { fontOf } from './fonts';

export interface BaseTextProps {
  readonly text?: string;
  /** Texts that flow on inside this one, in place of `text`. */
  readonly children?: ReactNode;
  readonly style?: StyleProp<TextStyle>;
  /** Keeps the text to one line. */
  readonly truncate?: boolean;
  readonly linesNumber?: number;
  readonly ellipsizeMode?: TextProps['ellipsizeMode'];
  readonly allowFontScaling?: boolean;
  readonly role?: TextProps['role'];
  /** A screen reader tells when it changes. */
  readonly 'aria-live'?: 'polite';
  /** Makes the text a link. */
  readonly onPress?: () => void;
  readonly testID?: string;
}

/** Browsers open a link with the Enter key only if it leads to an address. */
const linkProps = (onPress: () => void) => ({
  role: 'link' as const,
  onPress,
  onKeyDown: ({ key }: { key: string }) => key === 'Enter' && onPress(),
});

/** Marks the name of an album that waits for its uploads, and has no form. */
const MARKER = '\b';

/** Every text of the app, in its typeface. It does not follow the phone's font size unless asked to. */
export function BaseText(props: BaseTextProps) {
  const { children = props.text?.replaceAll(MARKER, ''), truncate = false } = props;
  const { ellipsizeMode = 'tail', allowFontScaling = false } = props;
  const style = StyleSheet.flatten<TextStyle>([styles.text, props.style]);

  return (
    <Text
      style={[style, fontOf(style.fontWeight)]}
      numberOfLines={props.linesNumber || (truncate ? 1 : 0)}
      ellipsizeMode={ellipsizeMode}
      allowFontScaling={allowFontScaling}
      textBreakStrategy="simple"
      role={props.role}
      // A phone knows it by this name alone.
      accessibilityLiveRegion={props['aria-live']}
      testID={props.testID}
      {...(props.onPress && linkProps(props.onPress))}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { color: '#000000', backgroundColor: 'rgba(255, 255, 255, 0)' },
});
