import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Touchable, type TouchableProps } from '../button/Touchable';
import { Icon } from '../icons/Icon';
import { type AvatarSource, UserAvatar } from '../pictures/UserAvatar';
import { Label, SmallLabel } from '../text/Label';
import { colors } from '../theme/colors';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { PRESSED_OPACITY, RowArrow, useRowStyle } from './Row';

type Passed = 'onPress' | 'disabled' | 'activeOpacity' | 'style' | 'accessibilityLabel' | 'testID';

interface SettingPageItemProps extends Pick<TouchableProps, Passed> {
  readonly heading: string;
  readonly description?: string;
  /** A person's picture. */
  readonly icon?: AvatarSource;
  /** Marks the row as having something new. */
  readonly breadcrumbs?: boolean;
  /** The row leads out of the app. */
  readonly webLink?: boolean;
  /** The row leads to another page. */
  readonly actionItem?: boolean;
  readonly textStyle?: StyleProp<TextStyle>;
}

/** A row of a menu. */
export function SettingPageItem(props: SettingPageItemProps) {
  const { heading, description, icon, breadcrumbs, webLink, actionItem, textStyle, style, ...touchable } = props;
  const { textClr, tintClr } = useTheme();
  const rowStyle = useRowStyle();

  return (
    <Touchable
      role={webLink ? 'link' : 'button'}
      activeOpacity={PRESSED_OPACITY}
      {...touchable}
      style={[rowStyle, style, props.disabled && styleAtoms.op4]}
    >
      {icon ? <UserAvatar source={icon} style={styles.avatar} /> : null}
      {breadcrumbs && <View style={styles.dot} />}
      <View style={styles.texts}>
        <View style={styles.heading}>
          <Label text={heading} truncate style={[styles.headingText, textClr.primary, textStyle]} />
          {webLink && <Icon name="open-page" size={14} style={tintClr.theme} />}
        </View>
        {description ? <SmallLabel text={description} truncate style={[styleAtoms.f5, textClr.quaternary]} /> : null}
      </View>
      {actionItem && <RowArrow />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  avatar: { width: 48, height: 48, marginRight: 4 },
  dot: { width: 12, height: 12, borderRadius: 16, backgroundColor: colors.pink },
  texts: { flex: 1, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  headingText: { flexShrink: 1 },
});
