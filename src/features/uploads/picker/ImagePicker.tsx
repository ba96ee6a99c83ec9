/*
 * Shows the library as a grid, or the list of albums in its place, and passes the picked items on.
 * Presses, album choices and reloads become steps given to `step`, and what is drawn comes from
 * `picker`. Upload sends the selected items with the target and the preview counts to
 * `completePicking`, while Cancel in the grid's bar sends just the counts to `cancelPicking`.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { ActionButton } from '@/components/button/ActionButton';
import { leading } from '@/components/button/leading';
import { ImagePickerFooter } from '@/components/kit';
import { OPEN_BOTTOM, Page } from '@/components/page/Page';
import { usePreview } from '@/components/pictures/preview';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { photoLibrary } from '@/platform/photo-library';
import type { LibraryAlbum } from '@/platform/photo-library/types';
import { store } from '@/store/access';
import { getPickerTarget } from '../imports/selectors';
import { AlbumPicker, titleOf } from './AlbumPicker';
import { AlbumPickerNavBar, ImagePickerNavBar } from './bars';
import { cancelPicking, completePicking, leavePicker, type PreviewCounts, releaseAddButton } from './completion';
import { countsOf, selectedItems } from './model';
import { PickerGrid } from './PickerGrid';
import { useAlbums, useLibrary } from './useLibrary';

const strings = {
  noPhotos: () => t('picker.no-photos'),
  countPhotos: (count: number) => t('picker.count-photos', { count }),
  countVideos: (count: number) => t('picker.count-videos', { count }),
  count: (photos: number, videos: number) => t('picker.count', { photos, videos }),
};

/** The phone's photos and videos by day, to pick from. Where they will go is settled when it opens. */
export function ImagePicker() {
  // The initializer runs for the first render, so later changes in the store do not reach
  // `target`. `completePicking` lays it over the context that it reads at the press, so these
  // fields win.
  const [target] = useState(() => getPickerTarget(store.getState()));
  const [picker, step] = useLibrary();
  const { album, rows, after, error } = picker;
  const albums = useAlbums();
  const [showsAlbums, setShowsAlbums] = useState(false);
  // One object for the life of the screen, changed in place. Counting a preview therefore draws
  // nothing anew, and the bar's handlers still read the latest numbers.
  const [previews] = useState<PreviewCounts>({ opened: 0, loaded: 0, failed: 0 });
  const { onLongPress, onLongPressOut, preview } = usePreview(useCallback((what) => previews[what]++, [previews]));
  const { selectedCount, ...counts } = useMemo(() => countsOf(rows), [rows]);
  const isFocused = useIsFocused();

  // The function is returned as the effect's cleanup and not called here. With no dependencies it
  // runs when the screen unmounts.
  useEffect(() => releaseAddButton, []);

  const onAlbumSelected = useCallback(
    (chosen: LibraryAlbum) => {
      // The step starts a new picker for the album, so the rows and marks on show are dropped,
      // even if the same album is chosen again.
      step({ type: 'album', album: chosen });
      setShowsAlbums(false);
    },
    [step],
  );

  // Both undefined, while the albums load, and 'failed' keep the grid on show. This return has to
  // stay below the hooks, which must run in the same order in either view.
  if (showsAlbums && typeof albums === 'object') {
    return (
      <Page>
        <AlbumPickerNavBar onCancelled={leavePicker} />
        <AlbumPicker albums={albums} onSelected={onAlbumSelected} />
      </Page>
    );
  }

  const { addChosenFiles } = photoLibrary;
  // Starts over without an album, so the grid goes back to all photos. It runs whether
  // `addChosenFiles` succeeds or fails.
  const reload = () => step({ type: 'reload' });
  // `after` is also undefined while a changed library is read anew, but then the old rows may
  // still be on show, hence the check for empty rows. An error ends the loading as well.
  const isLoading = after === undefined && rows.length === 0 && !error;

  return (
    <Page edges={OPEN_BOTTOM}>
      <ImagePickerNavBar
        albumTitle={titleOf(album)}
        albumsLoading={!albums}
        selectedCount={selectedCount}
        isSelecting={picker.isSelecting}
        onAlbumSelectionStarted={albums !== 'failed' && albums?.length ? () => setShowsAlbums(true) : undefined}
        onCancelled={leading(() => cancelPicking(previews))}
        // A second press while the picker slides away would send everything twice.
        onCompleted={() => isFocused && completePicking(selectedItems(rows), target, previews)}
      />
      <PickerGrid
        rows={rows}
        step={step}
        onShowModal={onLongPress}
        onHideModal={onLongPressOut}
        footer={
          <ImagePickerFooter {...counts} loading={isLoading} error={error} strings={strings} style={styles.footer} />
        }
      />
      {addChosenFiles && !selectedCount && !isLoading && (
        <ActionButton
          isCollapsed
          src="add"
          accessibilityLabel={t('media-view-add-photos')}
          testID="picker-add-files"
          onPress={() => addChosenFiles().then(reload, reload)}
        />
      )}
      {preview}
    </Page>
  );
}

const styles = StyleSheet.create({
  // Clear of the phone's own bar, under which the photos scroll.
  footer: { marginBottom: 32 },
});
