import { use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SIZE_200_C, SIZE_480_H, SIZE_720_H, SIZE_1080_H, type ThumbnailSize } from '@/config/constants';
import { StillFor } from '../rows/contexts';
import { Picture, type PictureProps } from './Picture';
import type { ThumbnailFile } from './thumbnailSource';

const HEIGHTS = { [SIZE_200_C]: 200, [SIZE_480_H]: 480, [SIZE_720_H]: 720, [SIZE_1080_H]: 1080 } as const;
const FINER = [SIZE_720_H, SIZE_1080_H] as const;

/** Stretched further than this, a picture looks blurred beside the same one in the phone's own gallery. */
const MOST_STRETCH = 1.75;
/** In ms. In between, it is so many times as long as the usual picture took. */
const LINGERING = { least: 500, times: 3, most: 5_000 };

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

/**
 * Whoever scrolls on, however slowly, needs the connection for the usual pictures that come next. Where these take long, so
 * does whoever stops for a moment.
 */
function useHasLingered(hasUsual: boolean) {
  const stillFor = use(StillFor);
  const [askedAt] = useState(() => performance.now());
  const [hasLingered, setHasLingered] = useState(false);
  useEffect(() => {
    if (!hasUsual) return undefined;
    const { least, times, most } = LINGERING;
    const lingering = Math.min(most, Math.max(least, times * (performance.now() - askedAt)));
    let timer: ReturnType<typeof setTimeout>;
    const wait = (time: number) => {
      timer = setTimeout(() => {
        const left = lingering - stillFor();
        if (left > 0) wait(left);
        else setHasLingered(true);
      }, time);
    };
    wait(lingering);
    return () => clearTimeout(timer);
  }, [hasUsual, askedAt, stillFor]);
  return hasLingered;
}

interface Props extends Pick<PictureProps, 'uri' | 'cacheKey' | 'width' | 'height' | 'fit'> {
  /** Of the picture beneath. */
  readonly usual: ThumbnailSize;
  readonly hasUsual: boolean;
}

/** Lies over the usual picture. Until a box has made it, it may send a rough one, which is not shown. */
export function FinerPicture({ usual, hasUsual, cacheKey, ...picture }: Props) {
  const hasLingered = useHasLingered(hasUsual);
  const [isFiner, setIsFiner] = useState(false);
  if (!hasLingered) return null;
  // A phone keeps the rough one, too. Under this name it never stands in for the photo in the viewer.
  const ownKey = cacheKey && `${cacheKey} in a list`;
  return (
    <View aria-hidden testID="finer-picture" style={[StyleSheet.absoluteFill, !isFiner && styles.unseen]}>
      <Picture
        cacheKey={ownKey}
        style={styles.picture}
        onLoad={({ height }) => setIsFiner(height > HEIGHTS[usual])}
        {...picture}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  picture: { backgroundColor: 'transparent' },
});
