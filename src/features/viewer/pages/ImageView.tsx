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

/** What a person has asked for on a page is over once they leave it. */
function useWhileShown(isShown: boolean) {
  const [isOn, setIsOn] = useState(false);
  if (isOn && !isShown) setIsOn(false);
  return [isOn, setIsOn] as const;
}

/**
 * The page of a photo: its preview, a finer one where that would be blurred, and the original once the person zooms in, or
 * before that where nothing else is as good.
 */
export function ImageView({ item, isShown, hasKeys }: ImageViewProps) {
  const { onMediaZoom } = useActions(detailView);
  const isZoomed = useSelector((state: RootState) => isShown && getMediaZoomed(state).isZoomed);
  const [picture, setPicture] = useState<Size>();
  const [failure, setFailure] = useState<number>();
  const [isMoving, setIsMoving] = useWhileShown(isShown);
  const [hasZoomed, setHasZoomed] = useWhileShown(isShown);
  if (isZoomed && !hasZoomed) setHasZoomed(true);

  const hasLingered = useHasLingered(isShown);
  /** Beside the original, a box has only small pictures, and none that moves. */
  const isPoor = useIsBlurredScreenshot(item, picture) || item.mimeType === 'image/gif';
  const hasOriginal = previewOf(item).uri === item.originalSource.baseImageUri;
  const needsOriginal = hasZoomed || (isPoor && !hasOriginal && hasLingered && isShown);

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
        {needsOriginal && !isTooLarge(item) && <Original item={item} />}
        {isMoving && <Motion item={item} onOver={() => setIsMoving(false)} />}
      </ZoomView>
      {!picture && <InPlaceOfPhoto {...{ item, isShown, failure }} />}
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

interface InPlaceProps extends Omit<ImageViewProps, 'hasKeys'> {
  /** The status of the answer. */
  readonly failure?: number;
}

/** The photo goes on trying beneath, and takes the place of this when it comes after all. */
function InPlaceOfPhoto({ item, isShown, failure }: InPlaceProps) {
  if (failure === undefined) return <LoadingView />;
  if (failure === NOT_FOUND) return <Missing isShown={isShown} />;
  // A box that is out of reach or in trouble says nothing about the type of the photo.
  const isBoxInTrouble = failure === NO_ANSWER || failure >= SERVER_ERROR;
  return <UnsupportedView item={item} reason={isBoxInTrouble ? t('something-went-wrong') : undefined} />;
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
