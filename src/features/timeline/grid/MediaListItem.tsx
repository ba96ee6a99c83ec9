import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { LiveClip } from '@/components/pictures/LiveClip';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { useTheme } from '@/components/theme/useTheme';
import { SelectionMark } from '@/components/toolbar/SelectionMark';
import type { ThumbnailSize } from '@/config/constants';
import { t } from '@/i18n/t';
import { getGetOriginalSource } from '@/net/bound';
import type { FileRecord } from '@/store/state/content/records';
import type { Frame } from './shapes';
import type { CellHandlers } from './types';

interface Props extends Frame, Omit<CellHandlers, 'onItemSelected'> {
  readonly file: FileRecord;
  readonly size: ThumbnailSize;
  /** Undefined outside select mode. */
  readonly selected?: boolean;
  /** Deleted, but still in its place so that nothing around it moves. */
  readonly isRemoved: boolean;
  /** A live photo whose turn it is to move. */
  readonly isActive: boolean;
  readonly onPress: (file: FileRecord) => void;
}

/** One photo or video of a grid. It only reports a press: the list says whether it is selected. */
export const MediaListItem = memo(function MediaListItem(props: Props) {
  const { file, left, top, size, selected, isRemoved, isActive, onPress, onLongPress, ...thumbnail } = props;
  return (
    <MediaFileThumbnails
      {...thumbnail}
      file={file}
      expectedImageSize={size}
      checked={selected}
      onItemSelected={isRemoved ? undefined : () => onPress(file)}
      onItemLongPressed={isRemoved ? undefined : onLongPress}
      customsStyle={[styles.cell, { left, top }]}
    >
      {isActive && !isRemoved && <Clip id={file.id} />}
      {isRemoved && <RemovedCover />}
      {!isRemoved && selected !== undefined && (
        <View
          testID={t('checkbox-item-selected', { key: file.id })}
          style={[styles.layer, selected && styles.selected]}
        >
          <SelectionMark selected={selected} style={styles.mark} />
        </View>
      )}
    </MediaFileThumbnails>
  );
});

/** Lets a live photo of the selected box move once. */
export function Clip({ id }: { readonly id: string }) {
  const getOriginalSource = useSelector(getGetOriginalSource);
  return <LiveClip uri={getOriginalSource(id).baseVideoUri} />;
}

function RemovedCover() {
  const { bgClr, tintClr } = useTheme();
  return (
    <View testID="media-deleted-item" style={[styles.layer, styles.removed, bgClr.primary]}>
      <Icon name="delete" size={28} style={tintClr.secondary} />
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { position: 'absolute' },
  layer: { position: 'absolute', inset: 0 },
  selected: { backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  mark: { position: 'absolute', top: 5, right: 5 },
  removed: { alignItems: 'center', justifyContent: 'center', opacity: 0.8 },
});
