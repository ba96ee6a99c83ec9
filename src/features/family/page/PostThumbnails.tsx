import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { leading } from '@/components/button/leading';
import { Spinner } from '@/components/page/Spinner';
import { MediaFileThumbnails } from '@/components/pictures/MediaFileThumbnails';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { useTheme } from '@/components/theme/useTheme';
import { isTablet } from '@/config/phone';
import { Clip } from '@/features/timeline/grid/MediaListItem';
import type { FileRecord } from '@/store/state/content/records';
import { openFile } from './commands';
import { framesOf, MOST_THUMBNAILS } from './geometry';
import type { ShownPost } from './selectors';

interface Props {
  readonly postId: string;
  readonly files: ShownPost['files'];
  readonly count: number;
  readonly width: number;
  readonly height: number;
  /** The files lie on the box, and can be opened. */
  readonly isUploaded: boolean;
  /** The card is in view, so a single live photo moves. */
  readonly isActive: boolean;
}

/** The first files of a post. The last place tells how many more there are. */
export const PostThumbnails = memo(function PostThumbnails(props: Props) {
  const { postId, files, count, width, height, isUploaded, isActive } = props;
  const { bgClr } = useTheme();
  if (count === 0) return <Spinner style={{ height }} />;

  return (
    <View style={{ height }}>
      {framesOf(count, width, height, isTablet).map(({ left, top, size, ...box }, index) => {
        const file = files?.[index];
        const stored = isUploaded ? (file as FileRecord | undefined) : undefined;
        const isLive = count === 1 && (stored?.mimeTypes?.length ?? 0) > 1;
        const further = index === MOST_THUMBNAILS - 1 ? count - MOST_THUMBNAILS : 0;
        return (
          <View key={file?.id ?? index} style={[styles.place, bgClr.quaternary, { left, top }]}>
            <MediaFileThumbnails
              {...box}
              file={file}
              expectedImageSize={size}
              resizeMode="cover"
              onItemSelected={stored && leading(() => openFile(postId, stored))}
            >
              {stored && isLive && isActive && <Clip id={stored.id} />}
            </MediaFileThumbnails>
            {further > 0 && (
              <View style={styles.veil}>
                <BaseText text={`+${further}`} style={styles.further} />
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  veil: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
    pointerEvents: 'none',
  },
  further: { color: colors.black, fontSize: 20, fontWeight: '600' },
});
