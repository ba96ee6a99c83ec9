import { StyleSheet } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { NavTitle } from '@/components/page/NavigationBar';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { openHistoryPathDropdown } from './HistoryPathDropdown';

interface PathTitleProps {
  readonly title: string;
  /** Stands under the title, and opens its levels. Without it the title stands alone. */
  readonly path: string;
  /** A folder's name can be of any length, and loses its middle. The app's own words are never cut. */
  readonly isName?: boolean;
}

/** The middle of a bar over a list of folders. */
export function PathTitle({ title, path, isName = true }: PathTitleProps) {
  const { textClr } = useTheme();
  const style = [textClr.secondary, !!path && styles.smallTitle];
  const cut = { ellipsizeMode: isName ? 'middle' : 'tail' } as const;
  const heading = title ? <NavTitle text={title} testID={title} {...cut} style={style} /> : null;
  if (!path) return heading;
  // A path ends with the name of its folder, but tells nothing of what is selected there.
  const label = isName ? path : `${title}, ${path}`;
  return (
    <Touchable accessibilityLabel={label} onPress={() => openHistoryPathDropdown()} style={styles.withPath}>
      {heading}
      <Label text={path} truncate ellipsizeMode="middle" style={[styles.path, textClr.primary]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  withPath: { justifyContent: 'center', minHeight: MIN_TOUCH_SIZE, paddingHorizontal: 12, borderRadius: 12 },
  smallTitle: { fontSize: 16, lineHeight: 22 },
  path: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
