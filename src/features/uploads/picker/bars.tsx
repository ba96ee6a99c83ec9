/*
 * Draws the bars above the grid and above the list of albums. Neither holds any state: the props
 * decide what is shown, and presses go straight to the callbacks of the screen. In the grid's bar
 * the number of selected items decides between a count and the album's title, which is itself a
 * button when there are albums to choose from.
 */
import { StyleSheet } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { BarTextButton, NavigationBar, NavTitle } from '@/components/page/NavigationBar';
import { Spinner } from '@/components/page/Spinner';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { t } from '@/i18n/t';

interface TitleProps {
  readonly albumTitle: string;
  readonly albumsLoading: boolean;
  /** Left out where there is no album to choose. */
  readonly onAlbumSelectionStarted?: () => void;
}

/**
 * Has three looks. While albums load it is a dimmed, disabled button with a spinner, with albums
 * to choose from it has a chevron, and otherwise it is a plain title.
 */
function CustomNavBarTitle({ albumTitle, albumsLoading, onAlbumSelectionStarted }: TitleProps) {
  const { textClr, tintClr } = useTheme();
  // The callback is missing during loading too, so its absence alone does not mean that there is
  // nothing to choose.
  if (!albumsLoading && !onAlbumSelectionStarted) return <NavTitle text={albumTitle} style={styles.title} />;
  return (
    <Touchable
      accessibilityLabel={`${albumTitle}, ${t('picker.start-select-album-prompt')}`}
      disabled={albumsLoading}
      onPress={onAlbumSelectionStarted}
      style={[styles.button, albumsLoading && styles.loading]}
    >
      <Label text={albumTitle} linesNumber={2} style={[styles.title, textClr.primary]} />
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
  /** Part of what is selected is still being read. */
  readonly isSelecting: boolean;
  onCancelled(): void;
  /**
   * A press can come again while the picker is leaving, so the caller has to bear a repeat.
   */
  onCompleted(): void;
}

/** The count takes the place of the album's button, because another album would drop the selection. */
export const ImagePickerNavBar = ({
  selectedCount: count,
  isSelecting,
  onCancelled,
  onCompleted,
  ...album
}: NavBarProps) => (
  <NavigationBar
    left={<BarTextButton text={t('picker.cancel')} onPress={onCancelled} />}
    title={count ? t('picker.selected', { count }) : undefined}
    titleStyles={styles.title}
    middle={!count && <CustomNavBarTitle {...album} />}
    right={<BarTextButton text={t('picker.upload')} disabled={!count || isSelecting} onPress={onCompleted} />}
  />
);

/**
 * `ImagePicker` passes `leavePicker`, so Cancel closes the whole picker and does not lead back to
 * the grid. There is no button on the right because pressing an album is the choice.
 */
export const AlbumPickerNavBar = ({ onCancelled }: { onCancelled(): void }) => (
  <NavigationBar
    left={<BarTextButton text={t('picker.cancel')} onPress={onCancelled} />}
    title={t('picker.select-album-prompt')}
    titleStyles={styles.title}
  />
);

/**
 * Button and title may both shrink, which leaves room for the chevron beside a long name. Two
 * lines of 22 make 44.
 */
const styles = StyleSheet.create({
  button: {
    flexShrink: 1,
    minHeight: MIN_TOUCH_SIZE,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1] / 2,
    paddingHorizontal: 6,
    borderRadius: 12,
  },
  loading: { opacity: 0.3 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
});
