import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Picture } from '@/components/pictures/Picture';
import { getGetThumbnailSource } from '@/net/bound';
import type { FileRecord } from '@/store/state/content/records';

interface Props {
  readonly files: readonly FileRecord[];
  readonly size: number;
  readonly gap: number;
}

/** One row of square thumbnails. */
export function FilesRow({ files, size, gap }: Props) {
  const getThumbnail = useSelector(getGetThumbnailSource);
  return (
    <View style={[styles.row, { gap }]}>
      {files.map(({ id, name }) => (
        <Picture key={id} uri={getThumbnail(id).uri} label={name} width={size} height={size} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
