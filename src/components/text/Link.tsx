import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Touchable } from '../button/Touchable';
import { kitColors } from '../kit/kitColors';
import { openURL } from '../links/openURL';
import { colors } from '../theme/colors';
import { useThemeName } from '../theme/useTheme';
import { BaseText, type BaseTextProps } from './BaseText';

interface LinkProps extends Pick<BaseTextProps, 'text' | 'truncate' | 'allowFontScaling' | 'testID'> {
  /** Opens outside the app, before `onPress` is called. */
  readonly url?: string;
  readonly onPress?: () => void;
  /** The name of a light theme or of a colour, or a colour. */
  readonly themeColor?: string;
  readonly accessibilityLabel?: string;
  readonly style?: StyleProp<ViewStyle>;
  readonly textStyles?: StyleProp<TextStyle>;
}

const palette: Readonly<Record<string, unknown>> = kitColors;

/** A link that stands by itself. One inside a sentence is a `BaseText` with `onPress`. */
export function Link(props: LinkProps) {
  const { url, onPress, themeColor = 'default', accessibilityLabel, style, textStyles, testID, ...text } = props;
  const named = palette[themeColor];
  const follow = () => {
    if (url) openURL(url);
    onPress?.();
  };

  return (
    <Touchable role="link" accessibilityLabel={accessibilityLabel} testID={testID} onPress={follow} style={style}>
      <BaseText
        {...text}
        style={[styles.text, { color: typeof named === 'string' ? named : themeColor }, textStyles]}
      />
    </Touchable>
  );
}

/** A text in the theme's accent, for the inside of a `Touchable`. */
export function LinkText({ style, ...props }: BaseTextProps) {
  const color = colors[useThemeName()];
  return <BaseText {...props} style={[styles.text, { color }, style]} />;
}

const styles = StyleSheet.create({
  text: { fontSize: 12 },
});
