import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Bar, BarTextButton, NavTitle } from '@/components/page/NavigationBar';
import { Spinner } from '@/components/page/Spinner';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

/** The title stands in the middle, whatever is beside it. */
const CustomNavbar = (props: { onCancelled(): void; readonly title: ReactNode; readonly rightButton?: ReactNode }) => (
  <Bar style={styles.bar}>
    <View style={styles.side}>
      <BarTextButton text={t('picker.cancel')} onPress={props.onCancelled} />
    </View>
    <View style={styles.middle}>{props.title}</View>
    <View style={[styles.side, styles.right]}>{props.rightButton}</View>
  </Bar>
);

interface TitleProps {
  readonly albumTitle: string;
  readonly albumsLoading: boolean;
  /** Left out where there is no album to choose. */
  readonly onAlbumSelectionStarted?: () => void;
}

function CustomNavBarTitle({ albumTitle, albumsLoading, onAlbumSelectionStarted }: TitleProps) {
  const { textClr, tintClr } = useTheme();
  if (!albumsLoading && !onAlbumSelectionStarted) return <NavTitle text={albumTitle} style={styles.title} />;
  return (
    <Touchable
      accessibilityLabel={`${albumTitle}, ${t('picker.start-select-album-prompt')}`}
      disabled={albumsLoading}
      onPress={onAlbumSelectionStarted}
      style={[styles.button, albumsLoading && styles.loading]}
    >
      <Label text={albumTitle} truncate style={[styles.title, textClr.primary]} />
      {albumsLoading ? (
        <Spinner size="small" color={textClr.primary.color} />
      ) : (
        <Icon name="chevron-down" size={20} style={tintClr.primary} />
      )}
    </Touchable>
  );
}

interface NavBarProps extends TitleProps {
  readonly selectedCount: number;
  onCancelled(): void;
  onCompleted(): void;
}

/** The count takes the place of the album's button, because another album would drop the selection. */
export const ImagePickerNavBar = ({ selectedCount: count, onCancelled, onCompleted, ...album }: NavBarProps) => (
  <CustomNavbar
    onCancelled={onCancelled}
    title={
      count ? (
        <NavTitle text={t('picker.selected', { count })} style={styles.title} />
      ) : (
        <CustomNavBarTitle {...album} />
      )
    }
    rightButton={<BarTextButton text={t('picker.upload')} disabled={!count} onPress={onCompleted} />}
  />
);

export const AlbumPickerNavBar = ({ onCancelled }: { onCancelled(): void }) => (
  <CustomNavbar
    onCancelled={onCancelled}
    title={<NavTitle text={t('picker.select-album-prompt')} style={styles.title} />}
  />
);

const styles = StyleSheet.create({
  bar: { minHeight: 52 },
  side: { flexGrow: 1, flexBasis: 0, minWidth: 104, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  middle: { flexShrink: 1 },
  button: {
    flexShrink: 1,
    minHeight: MIN_TOUCH_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1] / 2,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  loading: { opacity: 0.3 },
  title: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '600' },
});
