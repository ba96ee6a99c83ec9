import { memo, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { createSelector } from 'reselect';
import { SIZE_200_C, SIZE_720_H, SIZE_1080_H, type ThumbnailSize } from '@/config/constants';
import { IS_LONG_PRESS_ENABLED } from '@/config/flags';
import { isTablet } from '@/config/phone';
import { getGetOriginalSource, getGetThumbnailSource } from '@/net/bound';
import { formatTime } from '@/net/endpoints/content/bytes/video';
import { device } from '@/platform/device';
import { pictureStateOf } from '@/store/lists/pictures';
import { typeFromMimeType } from '@/store/mediaKinds';
import { getCurrentDeviceID, isFixedSizeThumbnailsAvailable } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { Touchable } from '../button/Touchable';
import { Icon } from '../icons/Icon';
import { useHasRested } from '../rows/contexts';
import { BaseText } from '../text/BaseText';
import { colors } from '../theme/colors';
import { useTheme } from '../theme/useTheme';
import { FinerPicture, finerSize } from './FinerPicture';
import { UNAUTHORIZED } from './loading/untilRetry';
import { LocalImage, Picture, type PictureProps } from './Picture';
import { shadingFrom } from './shading';
import { type AddressBuilders, cacheKeyOf, type ThumbnailFile, thumbnailSource, wholeSource } from './thumbnailSource';

/** What a long press shows: a larger picture, whose address is for `Picture` and holds no token. */
export interface Preview extends Pick<PictureProps, 'uri' | 'cacheKey' | 'modified'> {
  readonly isVideo: boolean;
  /** It lies on the phone. */
  readonly isLocal?: boolean;
}

/** Without address builders the picture comes from the selected box. */
export interface ThumbnailProps extends Partial<AddressBuilders> {
  readonly file?: ThumbnailFile;
  readonly width: number;
  readonly height: number;
  readonly expectedImageSize?: ThumbnailSize;
  readonly tempSizeMax?: number;
  readonly resizeMode?: PictureProps['fit'];
  /** Without it or a long press, the thumbnail is only a picture. */
  readonly onItemSelected?: () => void;
  readonly onItemLongPressed?: (preview: Preview) => void;
  readonly onLongPressOut?: () => void;
  /** Makes it a checkbox in this state. */
  readonly checked?: boolean;
  readonly showPlayBtn?: boolean;
  /** The cover of an album tells no duration. */
  readonly albumThumbnail?: boolean;
  readonly isGroupThumbnail?: boolean;
  /** Of the duration. */
  readonly fontSize?: number;
  readonly customsStyle?: StyleProp<ViewStyle>;
  /** Shows in place of the usual sign when there is no picture. */
  readonly onErrorSource?: ReactNode;
  /** Lies over the picture. */
  readonly children?: ReactNode;
}

const PREVIEW_SIZE = isTablet ? SIZE_1080_H : SIZE_720_H;

const getSelectedBox = createSelector(
  [
    getCurrentDeviceID,
    getGetThumbnailSource,
    getGetOriginalSource,
    (state: RootState) => isFixedSizeThumbnailsAvailable(state),
  ],
  (id, thumbnail, original, isV3Thumbnails) => ({ id, thumbnail, original, isV3Thumbnails }),
);

/** The small picture of a photo, a video or a piece of music. Any other file has but its sign, if one is given. */
export const MediaFileThumbnails = memo(function MediaFileThumbnails(props: ThumbnailProps) {
  const { file, width, height, expectedImageSize: size = SIZE_200_C, tempSizeMax = 50, resizeMode: fit } = props;
  const { onItemSelected, onItemLongPressed, checked } = props;
  const box = useSelector(getSelectedBox);
  const hasRested = useHasRested();
  const [failedUri, setFailedUri] = useState<string>();
  /** Noted only where a finer picture is to follow. */
  const [shownKey, setShownKey] = useState<string>();

  const kind = typeFromMimeType(file?.mimeType);
  if (!file || !kind || kind === 'folder')
    return <View style={[{ width, height }, props.customsStyle]}>{props.onErrorSource}</View>;

  const { getThumbnailSource = box.thumbnail, getThumbnailOriginalSource = box.original } = props;
  const wanted = { getThumbnailSource, getThumbnailOriginalSource, tempSizeMax, isV3Thumbnails: box.isV3Thumbnails };
  const version = pictureStateOf(file);
  const isOfSelectedBox = getThumbnailSource === box.thumbnail;
  const keyOf = (uri: string) => (isOfSelectedBox ? cacheKeyOf(box.id, version, uri) : `${uri} ${version}`);

  const source = thumbnailSource(file, { ...wanted, size });
  const finer = finerSize(file, size, { width, height, pixelRatio: device.pixelRatio });
  const finerSource = hasRested && finer ? thumbnailSource(file, { ...wanted, size: finer }) : undefined;

  const isVideo = kind === 'video';
  const duration = isVideo && !props.albumThumbnail ? file.video?.duration : undefined;

  const preview = () => {
    const { uri } = wholeSource(file, { ...wanted, size: PREVIEW_SIZE });
    onItemLongPressed?.({ uri, cacheKey: `${uri} ${version}`, isVideo });
  };
  const onLongPress = IS_LONG_PRESS_ENABLED && onItemLongPressed ? preview : undefined;
  const isControl = !!(onItemSelected ?? onLongPress);
  const picture = { width, height, fit, label: isControl ? undefined : file.name };

  return (
    <View style={[props.isGroupThumbnail ? styles.groupFrame : styles.frame, { width, height }, props.customsStyle]}>
      {source && 'isLocal' in source && <LocalImage uri={source.uri} {...picture} />}
      {source && !('isLocal' in source) && (
        <Picture
          uri={source.uri}
          cacheKey={keyOf(source.uri)}
          onLoad={() => {
            setFailedUri(undefined);
            if (finer) setShownKey(keyOf(source.uri));
          }}
          // A token that has expired is renewed in a moment, which is no reason to show a fault.
          onError={(status) => status !== UNAUTHORIZED && setFailedUri(source.uri)}
          {...picture}
        />
      )}
      {finerSource && finerSource.uri !== source?.uri && (
        <FinerPicture
          key={keyOf(finerSource.uri)}
          usual={size}
          hasUsual={!!source && shownKey === keyOf(source.uri)}
          uri={finerSource.uri}
          cacheKey={keyOf(finerSource.uri)}
          {...{ width, height, fit }}
        />
      )}
      {(!source || failedUri === source.uri) &&
        (props.onErrorSource ?? <ErrorPicture isVideo={isVideo} side={Math.min(width, height)} />)}
      {!!duration && <Duration seconds={duration} showPlayBtn={props.showPlayBtn} fontSize={props.fontSize} />}
      {props.children}
      {/* It lies over the picture and not around it: a browser builds a control anew when its role changes. */}
      {isControl && hasRested && (
        <Touchable
          testID={`${kind}-thumbnail`}
          accessibilityLabel={file.name}
          role={checked === undefined ? 'button' : 'checkbox'}
          aria-checked={checked}
          activeOpacity={1}
          onPress={() => onItemSelected?.()}
          onLongPress={onLongPress}
          onPressOut={kind === 'audio' ? undefined : () => props.onLongPressOut?.()}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
});

function ErrorPicture({ isVideo, side }: { readonly isVideo: boolean; readonly side: number }) {
  const { bgClr, tintClr } = useTheme();
  return (
    <View testID={isVideo ? 'video-placeholder' : 'photo-placeholder'} style={[styles.error, bgClr.quaternary]}>
      <Icon name={isVideo ? 'video' : 'photos'} size={Math.min(side / 2, 36)} style={tintClr.quinary} />
    </View>
  );
}

type DurationProps = Pick<ThumbnailProps, 'showPlayBtn' | 'fontSize'> & { readonly seconds: number };

const Duration = ({ seconds, showPlayBtn = true, fontSize = 14 }: DurationProps) => (
  <View style={styles.duration}>
    {showPlayBtn && <Icon name="play" size={fontSize - 2} color={colors.white} bold />}
    <BaseText text={formatTime(Math.max(1, Math.round(seconds)))} truncate style={[styles.time, { fontSize }]} />
  </View>
);

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: 2 },
  groupFrame: { overflow: 'hidden', borderRadius: 4 },
  error: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  duration: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 3,
    paddingTop: 14,
    paddingBottom: 4,
    paddingHorizontal: 6,
    ...shadingFrom(0),
  },
  time: { color: colors.white, fontWeight: '500' },
});
