import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { NO_ANSWER, UNAUTHORIZED } from '@/components/pictures/loading/untilRetry';
import { colors } from '@/components/theme/colors';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/screens';
import { detailView } from '@/store/actions/content/viewer';
import { getMediaZoomed } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { toggleBars } from '../bars/toggleBars';
import { closeViewer, showNotFound } from '../leaving';
import { ZoomView } from '../pager/ZoomView';
import type { Size } from '../pager/zoom';
import type { ImageItem } from '../state/items';
import { LiveBadge, Motion } from './LivePhoto';
import { Photo } from './Photo';
import { UnsupportedView } from './UnsupportedView';

interface ImageViewProps {
  readonly item: ImageItem;
  readonly isShown: boolean;
  readonly hasKeys: boolean;
}

const NOT_FOUND = 404;
const SERVER_ERROR = 500;
/** Most photos come sooner, and a spinner that only flashes is worse than none. */
const SPINNER_DELAY = 300;
/** 50 MiB. A larger photo is shown only through its preview. */
const LARGEST_PHOTO = 52_428_800;
/** Android ends an app that draws a picture of more than 100 MiB, with 4 bytes for each point. */
const MOST_POINTS = 25_000_000;

/** Stretched further than this, a preview looks blurred beside the same photo in the phone's own gallery. */
const MOST_STRETCH = 1.25;
/** The sizes of a box go no further, and of a lower photo its preview is the largest that it makes. */
const FINEST = 1080;
/** In ms. Whoever looks for a photo turns many pages, which must not wait for finer pictures of those that they pass. */
const LINGERING = 400;

export const isTooLarge = ({ size = 0 }: ImageItem) => size > LARGEST_PHOTO;

/** A box that is out of reach or in trouble says nothing about the type of the photo. */
const reasonOf = (status: number) =>
  status === NO_ANSWER || status >= SERVER_ERROR ? t('something-went-wrong') : undefined;

/** Whether the screen has more points for a preview than that has itself, as phones have for nearly all upright photos. */
function useIsStretched(preview?: Size) {
  const { width, height, scale } = useWindowDimensions();
  return !!preview && scale * Math.min(width / preview.width, height / preview.height) > MOST_STRETCH;
}

function useHasLingered(isShown: boolean) {
  const [hasLingered, setHasLingered] = useState(false);
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setHasLingered(true), LINGERING);
    return () => clearTimeout(timer);
  }, [isShown]);
  return hasLingered;
}

/** The page of a photo: its preview, a finer one where that would be blurred, and the original once the person zooms in. */
export function ImageView({ item, isShown, hasKeys }: ImageViewProps) {
  const { onMediaZoom } = useActions(detailView);
  const isZoomed = useSelector((state: RootState) => isShown && getMediaZoomed(state).isZoomed);
  const [picture, setPicture] = useState<Size>();
  // The picture goes on trying beneath the page that tells of its failure, and takes its place when it comes after all.
  const [failure, setFailure] = useState<number>();
  const status = picture ? undefined : failure;

  const { source1080H, imageProperties, previewSourceHeight = FINEST } = item;
  const hasFiner = source1080H.uri !== imageProperties.source.uri && previewSourceHeight >= FINEST;
  const wantsFiner = [useIsStretched(picture), useHasLingered(isShown), hasFiner].every(Boolean);

  const [wantsOriginal, setWantsOriginal] = useState(false);
  if (wantsOriginal ? !isShown : isZoomed) setWantsOriginal(isZoomed);
  const [isMoving, setIsMoving] = useState(false);
  if (isMoving && !isShown) setIsMoving(false);

  return (
    <>
      <ZoomView
        picture={picture}
        isZoomed={isZoomed}
        hasKeys={hasKeys}
        onZoomed={onMediaZoom}
        onTap={() => toggleBars(item.fileName)}
        onClose={closeViewer}
      >
        <Photo
          item={item}
          accessible
          label={item.fileName}
          onLoad={setPicture}
          // A token that has expired is renewed in a moment.
          onError={(failed) => failed !== UNAUTHORIZED && setFailure(failed)}
        />
        {wantsFiner && picture && <FinerPreview item={item} preview={picture} />}
        {wantsOriginal && !isTooLarge(item) && <Original item={item} />}
        {isMoving && <Motion item={item} onOver={() => setIsMoving(false)} />}
      </ZoomView>
      {!picture && status === undefined && <LoadingView />}
      {status === NOT_FOUND && <Missing isShown={isShown} />}
      {status !== undefined && status !== NOT_FOUND && <UnsupportedView item={item} reason={reasonOf(status)} />}
      {(item.mimeTypes?.length ?? 0) > 1 && <LiveBadge onPress={() => setIsMoving(!isMoving)} />}
    </>
  );
}

/** Until a box has made it, it may send a rough picture in its place, which is not shown. */
function FinerPreview({ item, preview }: { readonly item: ImageItem; readonly preview: Size }) {
  const [isFiner, setIsFiner] = useState(false);
  return (
    <View aria-hidden testID="finer-preview" style={[StyleSheet.absoluteFill, !isFiner && styles.unseen]}>
      <Photo item={item} uri={item.source1080H.uri} onLoad={({ width }) => setIsFiner(width > preview.width)} />
    </View>
  );
}

/**
 * A phone decodes a picture no finer than its view is large, so the view is up to three pages wide, and drawn as large as
 * one.
 */
function Original({ item }: { readonly item: ImageItem }) {
  const { width, height, scale } = useWindowDimensions();
  const pages = Math.min(3, Math.sqrt(MOST_POINTS / (width * height)) / scale);
  return (
    <View
      aria-hidden
      testID="original"
      style={{ position: 'absolute', inset: `${50 - 50 * pages}%`, transform: [{ scale: 1 / pages }] }}
    >
      <Photo item={item} uri={item.originalSource.baseImageUri} />
    </View>
  );
}

function LoadingView() {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), SPINNER_DELAY);
    return () => clearTimeout(timer);
  }, []);
  return isLate && <Spinner color={colors.white} style={styles.centred} />;
}

/** A neighbour that is gone keeps quiet until the person turns to it. */
function Missing({ isShown }: { readonly isShown: boolean }) {
  const isSeen = useIsFocused() && isShown;
  useEffect(() => {
    if (!isSeen) return;
    const message = t('image-not-found-body', { productName: DEFAULT_DEVICE_NAME });
    showNotFound({ title: t('image-not-found-title'), message });
  }, [isSeen]);
  return <Icon name="image-broken" size={72} color={colors.gray} style={styles.centred} />;
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  centred: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
