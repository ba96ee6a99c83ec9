// A group holds the photos of one tag or one place. These are the rows of groups, and of the albums found in one.
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { Label } from '@/components/text/Label';
import { space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import {
  GROUPS_LABEL_HEIGHT,
  GROUPS_THUMBNAIL_HORIZONTAL_PADDING,
  GROUPS_THUMBNAIL_VERTICAL_PADDING,
  GROUPS_THUMBNAILS_DENSITY,
  LOCATIONS_ROW_HEIGHT_WITHOUT_THUMBNAIL,
  SIZE_200_C,
  SIZE_480_H,
  TAGS_ROW_HEIGHT_WITHOUT_THUMBNAIL,
} from '@/config/constants';
import { IS_ULO } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { upperCase } from '@/i18n/currentLanguage';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { search } from '@/store/actions/content/search';
import type { FileGroupRecord, FileRecord } from '@/store/state/content/records';
import type { GroupKey } from '@/store/state/content/search';
import { openAlbum } from '../opening';
import { AlbumTile, TileRow } from '../tiles';

/**
 * The count and the files are optional. Without a count, or with a count of 0, the row leaves the
 * group's place blank; without files the tile shows its icon.
 */
export type Group = GroupKey & { readonly fileCount?: number; readonly files?: readonly FileRecord[] };

/**
 * A tile's share of the width once the gaps of 2 between neighbours are taken off. With a density
 * of 3 and a width of 366 that would be (366 - 4) / 3, about 120.7; rounding is left to the
 * callers.
 */
const shareOf = (width: number) => (width - (GROUPS_THUMBNAILS_DENSITY - 1) * 2) / GROUPS_THUMBNAILS_DENSITY;

export const getGroupImageWidth = (width: number) => Math.ceil(shareOf(width) - GROUPS_THUMBNAIL_HORIZONTAL_PADDING);
export const getGroupImageHeight = (width: number) => Math.ceil(shareOf(width) - GROUPS_THUMBNAIL_VERTICAL_PADDING);
/**
 * Both the row's own style and the `rowHeight` that `GroupsPage` hands to the list come from here.
 * They have to agree, or rows would overlap or stand apart.
 */
export const getGroupRowHeight = (width: number, isLocationGroups?: boolean) =>
  getGroupImageHeight(width) +
  (isLocationGroups ? LOCATIONS_ROW_HEIGHT_WITHOUT_THUMBNAIL : TAGS_ROW_HEIGHT_WITHOUT_THUMBNAIL);

/** The key by which the box is asked for a group's content. */
export const keyOfGroup = ({ name, country, province, city }: Group): GroupKey =>
  name ? { name } : { country, province, city };

/**
 * The name goes before the city, and with neither the title is an empty string. Only the first
 * character is raised, so 'new york' becomes 'New york'; the `u` flag keeps a character made of
 * two code units whole.
 */
export const titleOfGroup = ({ name, city }: GroupKey) => (name || city || '').replace(/^./u, upperCase);

/** In crh and pvo the first tab is the explorer. */
const SCENES_WITH_GROUPS: readonly string[] = ['fileExplorer', 'groupsPage', ...(IS_ULO ? [] : ['activity'])];

function openGroup(group: Group) {
  // A press counts only while one of these scenes is the current one. A second tap after the scene
  // has changed therefore neither loads again nor navigates again.
  if (!SCENES_WITH_GROUPS.includes(getCurrentScene())) return;
  // Drops the count and the files, so that the requests carry only the tag's name or the place's
  // parts.
  const key = keyOfGroup(group);
  // Albums and files are both asked for here, before the page shows. `AlbumsByGroupListView`
  // relies on it, as it asks for nothing when it mounts.
  store.dispatch(search.onGetAlbumsFromGroup(key, true));
  store.dispatch(search.onGetFilesFromGroup(key, true));
  navToScene('filesByGroupListView');
}

interface GroupTileProps {
  readonly group: Group;
  readonly size: { readonly width: number; readonly height: number };
  readonly isLocation?: boolean;
}

function GroupTile({ group, size, isLocation }: GroupTileProps) {
  const { bgClr, textClr } = useTheme();
  const [title, cover] = [titleOfGroup(group), group.files?.[0]];
  const country = isLocation && group.country;
  // Serves a group without a cover as well as a picture that fails to load, in the size of the
  // picture, so the labels below stay where they are.
  const placeholder = (
    <View style={[styles.placeholder, bgClr.quaternary, size]}>
      <Icon name={isLocation ? 'place' : 'tag'} size={32} />
    </View>
  );
  // The label joins both texts for a place, such as 'Paris, France'. The picture is hidden from
  // screen readers, as it adds nothing to that.
  return (
    <Touchable
      accessibilityLabel={country ? `${title}, ${country}` : title}
      onPress={() => openGroup(group)}
      style={[styles.tile, { width: size.width }]}
    >
      <View aria-hidden>
        {cover?.id ? (
          <MediaFileThumbnails
            file={{ ...cover, mimeType: cover.mimeType ?? 'image/jpeg' }}
            expectedImageSize={isTablet ? SIZE_480_H : SIZE_200_C}
            onErrorSource={placeholder}
            isGroupThumbnail
            albumThumbnail
            {...size}
          />
        ) : (
          placeholder
        )}
      </View>
      <Label text={title} truncate style={[styles.title, textClr.primary]} />
      {country ? <Label text={country} truncate style={[styles.country, textClr.quaternary]} /> : null}
    </Touchable>
  );
}

interface GroupsRowProps {
  readonly groups: readonly Group[];
  readonly width: number;
  readonly isLocationGroups?: boolean;
}

/** As many of the groups as fit into one row. */
export function TagLocationGroupsRow({ groups, width, isLocationGroups }: GroupsRowProps) {
  // The same two functions that make up the row height size the tiles, so a picture fits the
  // height the row reserves for it.
  const size = { width: getGroupImageWidth(width), height: getGroupImageHeight(width) };
  function tileAt(_: unknown, index: number) {
    const group = groups[index];
    // A blank of the same size keeps the place. The row spreads its children with `space-between`,
    // so without it two groups in a row meant for three would move to the two edges.
    if (!group?.fileCount) return <View key={index} style={size} />;
    return <GroupTile key={index} group={group} size={size} isLocation={isLocationGroups} />;
  }
  return (
    <View style={[styles.row, { width, height: getGroupRowHeight(width, isLocationGroups) }]}>
      {Array.from({ length: GROUPS_THUMBNAILS_DENSITY }, tileAt)}
    </View>
  );
}

/**
 * Passes on the album alone, because `openAlbum` would take a second argument of the press for its
 * `meta`. Standing outside the component, it is also the same function on every render.
 */
const open = (album: FileGroupRecord) => openAlbum(album);

interface AlbumsRowProps {
  readonly albums: readonly FileGroupRecord[];
  readonly albumSize: number;
}

/** One row of albums. */
export const AlbumsByGroupRow = ({ albums, albumSize }: AlbumsRowProps) => (
  <TileRow>
    {albums.map((album) => (
      <AlbumTile key={album.id} album={album} size={albumSize} onPress={open} />
    ))}
  </TileRow>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    paddingTop: 12,
    paddingHorizontal: space[2],
  },
  tile: { borderRadius: 4 },
  placeholder: { alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
  title: { marginTop: 10, fontSize: 14, lineHeight: GROUPS_LABEL_HEIGHT, fontWeight: '600', textAlign: 'center' },
  country: { fontSize: 12, lineHeight: GROUPS_LABEL_HEIGHT, textAlign: 'center' },
});
