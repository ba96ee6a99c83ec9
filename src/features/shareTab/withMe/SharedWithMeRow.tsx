import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Icon } from '@/components/icons/Icon';
import { colors } from '@/components/theme/colors';
import { ALBUM_MIME_TYPE, COMPONENT } from '@/config/constants';
import type { AskToDelete } from '@/features/files/explorer/confirmations';
import { FileIcon } from '@/features/files/icons/FileIcon';
import { iconFromMimeType } from '@/features/files/icons/fileTypes';
import { ItemRow, OptionsButton, PICTURE_SIZE, RowPicture } from '@/features/files/list/ItemRow';
import { ShareTabThumbnails } from '@/features/sharing/holders/ShareTabThumbnails';
import { formatDateInterval, getDateFormatted } from '@/i18n/dates';
import { t } from '@/i18n/t';
import { getValidDate } from '@/store/mediaDates';
import { getSWMFilesInfo, isAlbum, shownName } from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { SharedItemRecord } from '@/store/state/content/shareTab';
import { openItem, showItemSheet } from './commands';
import { idOf, isTold, type Row } from './items';

function dateOf(item: Partial<SharedItemRecord>) {
  if (item.minTime && item.maxTime) return formatDateInterval(item.minTime, item.maxTime);
  const date = getValidDate(item);
  return date && getDateFormatted(date, COMPONENT.FILE_EXPLORER);
}

interface Props {
  readonly row: Row;
  /** Its folder is being listed anew. */
  readonly isStale: boolean;
  readonly askToDelete: AskToDelete;
}

/** A shared file, folder or album. It is dimmed for as long as its box has not told of it. */
export const SharedWithMeRow = memo(function SharedWithMeRow({ row, isStale, askToDelete }: Props) {
  const hasDetails = useSelector((state: RootState) => !!getSWMFilesInfo(state)[idOf(row)]);
  const item = isTold(row) ? row : undefined;
  const shown = item ?? { mimeType: 'fileGroupID' in row ? ALBUM_MIME_TYPE : undefined };
  const fileName = isAlbum(item?.mimeType) ? shownName(item?.name) : (item?.name ?? '');
  const isWaiting = !item?.network || !hasDetails || isStale;
  const isInert = isWaiting || !!item.trashed;

  return (
    <ItemRow
      {...(isWaiting && { accessibilityLabel: t('disabled-item') })}
      picture={
        <RowPicture trashed={item?.trashed}>
          <SharedPicture item={shown} />
        </RowPicture>
      }
      name={fileName}
      note={dateOf(shown)}
      isDimmed={isInert}
      disabled={isInert}
      onPress={leading(() => item && openItem(item))}
    >
      <OptionsButton fileName={fileName} disabled={isInert} onPress={() => item && showItemSheet(item, askToDelete)} />
    </ItemRow>
  );
});

/** The item's thumbnail from its own box, or else the picture of its type. An album shows its cover, with a badge. */
export function SharedPicture({ item }: { readonly item: Partial<SharedItemRecord> }) {
  const ofAlbum = isAlbum(item.mimeType);
  const file = ofAlbum ? item.previewFile : item;
  const icon = <FileIcon icon={iconFromMimeType(item.mimeType)} size={PICTURE_SIZE} />;
  if (!item.network || !(file?.image || file?.video)) return icon;
  return (
    <ShareTabThumbnails
      file={file}
      of={item}
      width={PICTURE_SIZE}
      height={PICTURE_SIZE}
      fontSize={9}
      albumThumbnail={ofAlbum}
      onErrorSource={<View style={StyleSheet.absoluteFill}>{icon}</View>}
      customsStyle={styles.thumbnail}
    >
      {ofAlbum && (
        <View style={styles.badge}>
          <Icon name="albums" size={12} color={colors.white} bold />
        </View>
      )}
    </ShareTabThumbnails>
  );
}

const styles = StyleSheet.create({
  thumbnail: { borderRadius: 6, backgroundColor: colors.transparent },
  badge: {
    position: 'absolute',
    right: 2,
    bottom: 2,
    padding: 3,
    borderRadius: 4,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
});
