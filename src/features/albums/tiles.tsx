// Albums as square tiles in rows: on the albums tab, and among what a search has found.

import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { columnsIn, gridWidth } from '@/components/rows/gridSize';
import { useRowsWidth } from '@/components/rows/Rows';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { ALBUMS_GROUPS_THUMBNAILS_DENSITY, SIZE_480_H } from '@/config/constants';
import { t } from '@/i18n/t';
import { getMediaAlbumsShares, shownName } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
import { isShared } from './album';

const MARGIN = space[1];
const [NAME_LINE, NOTE_LINE] = [22, 18];
const RADIUS = 10;
/** In narrower ones no name could be read, so a narrow window has two, as on a phone. */
const LEAST_COLUMN = 130;

/** The edge of an album's picture in a row of so many. */
export const getAlbumSize = (width: number, columns: number = ALBUMS_GROUPS_THUMBNAILS_DENSITY) =>
  (width - 2 * MARGIN) / columns - 2 * MARGIN;

/** The width of a row of albums and how many it holds, the edge of an album's picture, and the height with two lines of text. */
export function useAlbumRowSizes() {
  const width = gridWidth(useRowsWidth());
  const most = Math.max(2, Math.floor(width / LEAST_COLUMN));
  const columns = Math.min(most, columnsIn(width, ALBUMS_GROUPS_THUMBNAILS_DENSITY));
  const albumSize = getAlbumSize(width, columns);
  const rowHeight = Math.ceil(albumSize + 3 * MARGIN + NAME_LINE + NOTE_LINE);
  return { width, columns, albumSize, rowHeight };
}

export const TileRow = ({ children }: { readonly children: ReactNode }) => (
  <View style={[styles.row, { width: useAlbumRowSizes().width }]}>{children}</View>
);

interface TileProps {
  readonly name: string;
  readonly note?: string;
  /** What a screen reader says in place of the badges. */
  readonly spokenNote?: string;
  readonly size: number;
  readonly onPress: () => void;
  readonly picture: ReactNode;
  /** Lies over the picture, and may reach beyond it. */
  readonly badges?: ReactNode;
}

export function Tile({ name, note, spokenNote, size, onPress, picture, badges }: TileProps) {
  const { bgClr, textClr } = useTheme();
  const label = [name || t('media-tabs.albums'), note].filter(Boolean).join(', ');
  return (
    <Touchable
      accessibilityLabel={label}
      spokenNote={spokenNote}
      testID="album-tile"
      onPress={onPress}
      style={[styles.tile, { width: size }]}
    >
      <View aria-hidden style={[styles.picture, bgClr.quaternary, { height: size }]}>
        {picture}
      </View>
      {badges}
      <Label text={name} truncate style={[styles.name, textClr.primary]} />
      {note ? <Label text={note} truncate style={[styles.note, textClr.quaternary]} /> : null}
    </Touchable>
  );
}

interface AlbumTileProps extends Pick<TileProps, 'size' | 'badges' | 'spokenNote'> {
  readonly album: FileGroupRecord;
  readonly onPress: (album: FileGroupRecord) => void;
}

export const AlbumTile = memo(function AlbumTile({ album, size, onPress, badges, spokenNote }: AlbumTileProps) {
  const hasGuests = useSelector((state: RootState) => isShared(getMediaAlbumsShares(state)[album.id]));
  const cover = album.previewFile?.id ? album.previewFile : album.files?.[0];
  const picture = cover ? (
    <MediaFileThumbnails file={cover} width={size} height={size} expectedImageSize={SIZE_480_H} albumThumbnail />
  ) : (
    <Icon name="albums" size={size / 4} />
  );
  return (
    <Tile
      name={shownName(album.name)}
      note={hasGuests ? t('album-shared-badge') : undefined}
      onPress={() => onPress(album)}
      {...{ size, picture, badges, spokenNote }}
    />
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', alignSelf: 'center', paddingHorizontal: MARGIN },
  tile: { margin: MARGIN, borderRadius: RADIUS },
  picture: { alignItems: 'center', justifyContent: 'center', borderRadius: RADIUS, overflow: 'hidden' },
  name: { marginTop: MARGIN, fontSize: 16, lineHeight: NAME_LINE, fontWeight: '600' },
  note: { fontSize: 13, lineHeight: NOTE_LINE },
});
