import { type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Edge, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';

const BACKGROUNDS = { light: styleAtoms.bgWhite, dark: styleAtoms.bgBlack, transparent: styleAtoms.bgTransparent };

interface PageProps {
  readonly children?: ReactNode;
  /** In place of the theme's. */
  readonly background?: keyof typeof BACKGROUNDS;
  readonly style?: StyleProp<ViewStyle>;
  /** The sides on which the content keeps clear of notches and system bars; a full-screen picture gives none. */
  readonly edges?: readonly Edge[];
}

const ALL_EDGES: readonly Edge[] = ['top', 'right', 'bottom', 'left'];

/** For a page whose content runs down to the lower edge, or whose footer keeps clear of it by itself. */
export const OPEN_BOTTOM: readonly Edge[] = ['top', 'left', 'right'];

/**
 * Makes a page a bar that is as high as what it holds. `flexBasis: 'auto'` would do so in a browser alone: beside the `flex`
 * of the page a phone takes it for no height at all.
 */
export const asBar: ViewStyle = { flex: -1 };

/** The frame of every screen. */
export function Page({ children, background, style, edges = ALL_EDGES }: PageProps) {
  const { bgClr } = useTheme();
  const insets = useContext(SafeAreaInsetsContext);
  const inset = (edge: Edge) => (edges.includes(edge) ? (insets?.[edge] ?? 0) : 0);

  const padding = {
    paddingTop: inset('top'),
    paddingRight: inset('right'),
    paddingBottom: inset('bottom'),
    paddingLeft: inset('left'),
  };
  return (
    <View style={[styles.page, background ? BACKGROUNDS[background] : bgClr.primary, padding, style]}>{children}</View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
});
