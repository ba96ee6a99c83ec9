// Where a sharp screen would show a preview blurred, a finer one follows it.
import { use, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GivesWay } from '@/components/dialogs/layers';
import type { Size } from '../pager/zoom';
import type { ImageItem, VideoItem } from '../state/items';
import { Photo, previewOf } from './Photo';

/** Stretched further than this, a preview looks blurred beside the same photo in the phone's own gallery. */
const MOST_STRETCH = 1.25;
/** The sizes of a box go no further, and of a lower photo its preview is the largest that it makes. */
const FINEST = 1080;
/** In ms. Whoever looks for a photo turns many pages, which must not wait for finer pictures of those that they pass. */
const LINGERING = 400;

export function useHasLingered(isShown: boolean) {
  const [hasLingered, setHasLingered] = useState(false);
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setHasLingered(true), LINGERING);
    return () => clearTimeout(timer);
  }, [isShown]);
  return hasLingered;
}

/** Whether the screen has more points for a picture than that has itself, as phones have for nearly all upright ones. */
function useIsStretched(picture?: Size) {
  const { width, height, scale } = useWindowDimensions();
  return !!picture && scale * Math.min(width / picture.width, height / picture.height) > MOST_STRETCH;
}

/**
 * The print of a screenshot is blurred in every size that a box keeps. A camera may take photos of the same shape, whose
 * originals are many times as large.
 */
export function useIsBlurredScreenshot({ isFromCamera }: ImageItem, preview?: Size) {
  const isOfScreen = !!preview && !isFromCamera && preview.height >= 2 * preview.width;
  return useIsStretched(isOfScreen ? { width: (preview.width * FINEST) / preview.height, height: FINEST } : undefined);
}

interface Props {
  readonly item: ImageItem | VideoItem;
  readonly preview: Size;
  readonly isShown: boolean;
}

/**
 * Until a box has made it, it may send a rough picture in its place, which is not shown. One that has not come when the page
 * is turned is given up: on a slow line the next photo would wait for it.
 */
export function FinerPreview({ item, preview, isShown }: Props) {
  const [isFiner, setIsFiner] = useState(false);
  const { source1080H, previewSourceHeight = FINEST } = item;
  const hasFiner = source1080H.uri !== previewOf(item).uri && previewSourceHeight >= FINEST;
  if (!useIsStretched(preview) || !hasFiner) return null;
  return (
    <View aria-hidden testID="finer-preview" style={[StyleSheet.absoluteFill, !isFiner && styles.unseen]}>
      <GivesWay value={use(GivesWay) || !isShown}>
        <Photo item={item} uri={source1080H.uri} onLoad={({ width }) => setIsFiner(width > preview.width)} />
      </GivesWay>
    </View>
  );
}

interface StillProps extends Omit<Props, 'preview'> {
  readonly hasLingered: boolean;
}

/** What a video looks like before it plays. */
export function Still({ hasLingered, ...shown }: StillProps) {
  const [preview, setPreview] = useState<Size>();
  return (
    <>
      <Photo item={shown.item} onLoad={setPreview} />
      {hasLingered && preview && <FinerPreview {...shown} preview={preview} />}
    </>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
});
