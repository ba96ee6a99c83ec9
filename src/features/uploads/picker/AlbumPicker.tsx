/*
 * Lists the phone's albums to choose from, headed by an entry that stands for the whole library.
 * The albums come in as a prop, the heading entry is built from them, and a press hands the
 * pressed record back through `onSelected`. The heading entry is a `LibraryAlbum` with an empty
 * `id` and `title`, and the row and the title helpers tell it from a real album by these. The
 * grid's bar takes its title from the same helper.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { LocalImage } from '@/components/pictures/Picture';
import { Rows } from '@/components/rows/Rows';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { INTERNAL_STORAGE } from '@/config/constants';
import { t } from '@/i18n/t';
import { storageOf } from '@/platform/photo-library/storages';
import type { LibraryAlbum } from '@/platform/photo-library/types';

const SIDE = 80;
/**
 * 80 + 20 = 100. `heightOf` reports it and `styles.row` sets it, so both have to use this one
 * value.
 */
const ROW_HEIGHT = SIDE + 20;

const keyOf = ({ id }: LibraryAlbum) => id;
const heightOf = () => ROW_HEIGHT;

export const storageName = (storage: string) =>
  t(`backup-other-folders-${storage === INTERNAL_STORAGE ? 'internal' : 'removable'}-storage`);

/** What lies in no folder goes by its storage. */
export const folderName = (storage: string, title: string) => (title === storage ? storageName(storage) : title);

/**
 * With no album at all, as before one is chosen, the title is missing and the result is the name
 * for all photos. The heading entry's empty title ends up there too.
 */
export const titleOf = ({ title, path = '' }: Partial<LibraryAlbum> = {}) =>
  title ? folderName(storageOf(path), title) : t('picker.all-photos');

/** The way back from an album. Its picture is the newest that any album has, and nobody has counted its photos. */
function allPhotos(albums: readonly LibraryAlbum[]): LibraryAlbum {
  // `flatMap` makes a new array, so sorting in place leaves the albums' own lists as they were.
  // Times 5, 9, 7 become 9, 7, 5, and `Row` takes the first.
  const previewAssets = albums.flatMap((album) => album.previewAssets).sort((a, b) => b.timeStamp - a.timeStamp);
  // The empty `id` also keeps `Row` from drawing the 0 as a count.
  return { id: '', title: '', assetCount: 0, previewAssets };
}

interface Props {
  readonly albums: readonly LibraryAlbum[];
  readonly onSelected: (album: LibraryAlbum) => void;
}

export function AlbumPicker({ albums, onSelected }: Props) {
  const renderRow = useCallback(
    (album: LibraryAlbum) => <Row album={album} onPress={() => onSelected(album)} />,
    [onSelected],
  );
  const rows = useMemo(() => [allPhotos(albums), ...albums], [albums]);
  return <Rows testID="picker-albums" rows={rows} keyOf={keyOf} heightOf={heightOf} renderRow={renderRow} />;
}

function Row({ album, onPress }: { readonly album: LibraryAlbum; onPress(): void }) {
  const { bgClr, textClr } = useTheme();
  // Undefined for an album without preview pictures, whose cover then stays a plain square.
  const newest = album.previewAssets[0];
  return (
    <Touchable onPress={onPress} style={[styleAtoms.tabletLandscapeWidth, styles.row]}>
      <View style={[styles.cover, bgClr.quaternary]}>
        {newest && <LocalImage uri={newest.uri} modified={newest.modified} width={SIDE} height={SIDE} />}
      </View>
      <View style={styles.texts}>
        <Label text={titleOf(album)} truncate style={[styleAtoms.font16, styles.title, textClr.primary]} />
        {!!album.id && <Label text={String(album.assetCount)} style={textClr.quaternary} />}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: space[2], paddingHorizontal: space[2] },
  cover: { width: SIDE, height: SIDE, borderRadius: 8, overflow: 'hidden' },
  texts: { flex: 1, gap: 2 },
  title: { fontWeight: '700' },
});
