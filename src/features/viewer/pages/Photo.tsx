import { StyleSheet } from 'react-native';
import { Picture } from '@/components/pictures/Picture';
import type { ImageItem, VideoItem } from '../state/items';

/** The picture of a photo or a video. It fills its parent. */
export const Photo = ({ item }: { readonly item: ImageItem | VideoItem }) => (
  <Picture uri={item.previewSource.uri} fit="contain" style={styles.picture} />
);

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%', backgroundColor: 'transparent' },
});
