/*
 * Draws the rows that close a screen: a toolbar with its buttons, and the line that sums up what a
 * picker offers. The toolbar parts take their colours from the kit's fixed palette, while the
 * picker's line asks the theme for its text colour. `FooterToolbarWithButtons` puts the other two
 * toolbar parts together from a list.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Spinner } from '../page/Spinner';
import { BaseText } from '../text/BaseText';
import { useTheme } from '../theme/useTheme';
import { ToolbarItem, type ToolbarItemProps } from '../toolbar/FooterToolbar';
import { kitColors } from './kitColors';

/** A white footer that knows no theme. Screens take the one in `toolbar`. */
export const FooterToolbar = ({ children }: { readonly children?: ReactNode }) => (
  <View style={styles.toolbar}>{children}</View>
);

/**
 * The two colours stand after the spread and so win over it. A `tintColor` from the caller
 * recolours the icon alone; the text stays white or black by `darkTheme`.
 */
export function FooterToolbarButton(props: ToolbarItemProps) {
  const color = props.darkTheme ? kitColors.white : kitColors.black;
  return <ToolbarItem {...props} tintColor={props.tintColor ?? color} textColor={color} />;
}

const USAGE = "'buttons' prop should be an array of objects, contains 'key', 'text', 'icon', 'onPress' values";

type KeyedButton = Pick<ToolbarItemProps, 'text' | 'iconSrc' | 'onPress'> & { readonly key: string };

/**
 * A missing list and an empty one both show the usage text instead of an empty bar. The key is
 * taken out of each entry because React wants it set by itself and not spread with the other
 * props.
 */
export const FooterToolbarWithButtons = ({ buttons }: { readonly buttons?: readonly KeyedButton[] }) => (
  <FooterToolbar>
    {buttons?.length ? (
      buttons.map(({ key, ...button }) => <FooterToolbarButton key={key} {...button} />)
    ) : (
      <BaseText text={USAGE} style={styles.usage} />
    )}
  </FooterToolbar>
);

interface ImagePickerFooterProps {
  readonly loading?: boolean;
  readonly error?: string;
  readonly photosCount?: number;
  readonly videosCount?: number;
  readonly strings: {
    noPhotos(): string;
    countPhotos(photos: number): string;
    countVideos(videos: number): string;
    count(photos: number, videos: number): string;
  };
  readonly style?: StyleProp<ViewStyle>;
}

/**
 * Zero and a missing count are the same here. With 2 photos and 0 videos it calls
 * `countPhotos(2)`, with 0 and 3 `countVideos(3)`, and `count` only where both are above zero.
 */
function countOf({ photosCount, videosCount, strings }: ImagePickerFooterProps) {
  if (photosCount) return videosCount ? strings.count(photosCount, videosCount) : strings.countPhotos(photosCount);
  return videosCount ? strings.countVideos(videosCount) : strings.noPhotos();
}

/** The line under the phone's photos that tells how many they are. */
export function ImagePickerFooter(props: ImagePickerFooterProps) {
  const { textClr } = useTheme();
  // Loading hides an error, and an error hides the count. An empty error text counts as none.
  return (
    <View style={[styles.pickerFooter, props.style]}>
      {props.loading ? (
        <Spinner />
      ) : (
        <BaseText text={props.error || countOf(props)} style={[styles.count, textClr.primary]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  toolbar: { flexDirection: 'row', alignItems: 'center', minHeight: 74, backgroundColor: kitColors.white },
  usage: { flex: 1, padding: 8, color: kitColors.red, textAlign: 'center' },
  pickerFooter: { minHeight: 88, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 5 },
  count: { fontWeight: '700', textAlign: 'center' },
});
