import { StyleSheet } from 'react-native';
import { Picture, type PictureProps } from '@/components/pictures/Picture';
import { cacheKeyOf } from '@/components/pictures/thumbnailSource';
import type { ImageItem, VideoItem } from '../state/items';

interface PhotoProps extends Pick<PictureProps, 'onLoad' | 'onError' | 'label' | 'accessible'> {
  readonly item: ImageItem | VideoItem;
  /** In place of the item's preview. It must hold no token. */
  readonly uri?: string;
}

export const previewOf = (item: ImageItem | VideoItem) =>
  item.type === 'image' ? item.imageProperties.source : item.previewSource;

/** The picture of a photo or a video, as large as its parent allows. Until it has loaded it follows a new address. */
export function Photo({ item, uri = previewOf(item).uri, ...passed }: PhotoProps) {
  const cacheKey = cacheKeyOf(item.box.id ?? item.box.url, item.version, uri);
  return <Picture uri={uri} cacheKey={cacheKey} fit="contain" style={styles.photo} {...passed} />;
}

const styles = StyleSheet.create({
  photo: { position: 'absolute', inset: 0, backgroundColor: 'transparent' },
});
