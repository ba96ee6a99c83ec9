import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SIZE_200_C, SIZE_480_H, SIZE_720_H, SIZE_1080_H, type ThumbnailSize } from '@/config/constants';
import { Picture, type PictureProps } from './Picture';
import type { ThumbnailFile } from './thumbnailSource';

const HEIGHTS = { [SIZE_200_C]: 200, [SIZE_480_H]: 480, [SIZE_720_H]: 720, [SIZE_1080_H]: 1080 } as const;
const FINER = [SIZE_720_H, SIZE_1080_H] as const;

/** Stretched further than this, a picture looks blurred beside the same one in the phone's own gallery. */
const MOST_STRETCH = 1.75;
/** In ms. Whoever scrolls past a picture does not wait for a finer one. */
const LINGERING = 500;

interface Frame {
  readonly width: number;
  readonly height: number;
  /** The screen's points for each of these. */
  readonly pixelRatio: number;
}

/** The size in which a file would be sharp where it fills a frame that is too large for its usual one. */
export function finerSize({ image, video }: ThumbnailFile, usual: ThumbnailSize, frame: Frame) {
  const taken = image?.width ? image : video;
  if (usual === SIZE_200_C || !taken?.width || !taken.height) return undefined;
  const isTurned = (image?.orientation ?? 1) > 4;
  const [across, down] = isTurned ? [taken.height, taken.width] : [taken.width, taken.height];
  const { width, height, pixelRatio } = frame;
  const wanted = pixelRatio * Math.max(height, (width * down) / across);
  const isSharp = (size: ThumbnailSize) => wanted <= MOST_STRETCH * HEIGHTS[size];
  if (isSharp(usual)) return undefined;
  const most = image?.previewSourceHeight || down;
  const finer = FINER.filter((size) => HEIGHTS[size] > HEIGHTS[usual] && HEIGHTS[size] <= most);
  return finer.find(isSharp) ?? finer.at(-1);
}

interface Props extends Pick<PictureProps, 'uri' | 'cacheKey' | 'width' | 'height' | 'fit'> {
  /** Of the picture beneath. */
  readonly usual: ThumbnailSize;
}

/** Lies over the usual picture once it has come. Until a box has made it, it may send a rough one, which is not shown. */
export function FinerPicture({ usual, ...picture }: Props) {
  const [hasLingered, setHasLingered] = useState(false);
  const [isFiner, setIsFiner] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasLingered(true), LINGERING);
    return () => clearTimeout(timer);
  }, []);
  if (!hasLingered) return null;
  return (
    <View aria-hidden testID="finer-picture" style={[StyleSheet.absoluteFill, !isFiner && styles.unseen]}>
      <Picture {...picture} style={styles.picture} onLoad={({ height }) => setIsFiner(height > HEIGHTS[usual])} />
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  picture: { backgroundColor: 'transparent' },
});
