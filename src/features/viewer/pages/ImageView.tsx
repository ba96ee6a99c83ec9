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
import { FinerPreview, useHasLingered, useIsBlurredScreenshot } from './FinerPreview';
import { LiveBadge, Motion } from './LivePhoto';
import { Photo, previewOf } from './Photo';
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

export const isTooLarge = ({ size = 0 }: ImageItem) => size > LARGEST_PHOTO;

/** A box that is out of reach or in trouble says nothing about the type of the photo. */
const reasonOf = (status: number) =>
  status === NO_ANSWER || status >= SERVER_ERROR ? t('something-went-wrong') : undefined;

/**
 * The page of a photo: its preview, a finer one where that would be blurred, and the original once the person zooms in, or
 * before that where nothing else is as good.
 */
export function ImageView({ item, isShown, hasKeys }: ImageViewProps) {
  const { onMediaZoom } = useActions(detailView);
  const isZoomed = useSelector((state: RootState) => isShown && getMediaZoomed(state).isZoomed);
  const [picture, setPicture] = useState<Size>();
  // The picture goes on trying beneath the page that tells of its failure, and takes its place when it comes after all.
  const [failure, setFailure] = useState<number>();
  const status = picture ? undefined : failure;

  const hasLingered = useHasLingered(isShown);
  /** Beside the original, a box has only small pictures, and none that moves. */
  const isPoor = useIsBlurredScreenshot(item, picture) || item.mimeType === 'image/gif';
  const hasOriginal = previewOf(item).uri === item.originalSource.baseImageUri;
  const [wantsOriginal, setWantsOriginal] = useState(false);
  if (wantsOriginal ? !isShown : isZoomed) setWantsOriginal(isZoomed);
  const needsOriginal = isPoor && !hasOriginal && hasLingered && isShown;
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
        {hasLingered && picture && <FinerPreview item={item} preview={picture} isShown={isShown} />}
        {(wantsOriginal || needsOriginal) && !isTooLarge(item) && <Original item={item} />}
        {isMoving && <Motion item={item} onOver={() => setIsMoving(false)} />}
      </ZoomView>
      {!picture && status === undefined && <LoadingView />}
      {status === NOT_FOUND && <Missing isShown={isShown} />}
      {status !== undefined && status !== NOT_FOUND && <UnsupportedView item={item} reason={reasonOf(status)} />}
      {(item.mimeTypes?.length ?? 0) > 1 && <LiveBadge onPress={() => setIsMoving(!isMoving)} />}
    </>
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
  centred: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
