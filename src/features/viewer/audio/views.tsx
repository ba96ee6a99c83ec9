// The two faces of the audio player: the cover of the track, and the playlist.
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Picture } from '@/components/pictures/Picture';
import { Rows } from '@/components/rows/Rows';
import { Label, SmallLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { formatTime } from '@/net/endpoints/content/bytes/video';
import type { Track } from './playlist';

const LARGEST_COVER = 480;
const ROW_HEIGHT = 56;

/** The largest square that fits. */
export function Cover({ track: { coverId, image } }: { readonly track: Track }) {
  const [size, setSize] = useState(0);
  const [failed, setFailed] = useState<string>();
  const square = { width: size, height: size };
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setSize(Math.min(layout.width, layout.height, LARGEST_COVER))}
      style={styles.stage}
    >
      {size > 0 && (
        <View style={[styles.cover, square]}>
          {image && (
            <Picture
              key={coverId}
              uri={image}
              cacheKey={`cover of ${coverId}`}
              {...square}
              onLoad={() => setFailed(undefined)}
              onError={() => setFailed(image)}
            />
          )}
          {/* It lies over the picture, which goes on trying beneath. */}
          {(!image || image === failed) && (
            <View style={[styles.cover, square]}>
              <Icon name="music" size={size / 3} color={colors.darkSilver} />
            </View>
          )}
        </View>
      )}
    </View>
  );
}

interface PlaylistProps {
  readonly tracks: readonly Track[];
  readonly currentId: string;
  readonly onChoose: (track: Track) => void;
}

const keyOf = ({ id }: Track) => id;
const heightOf = () => ROW_HEIGHT;

export function Playlist({ tracks, currentId, onChoose }: PlaylistProps) {
  const renderRow = useCallback(
    (track: Track) => {
      const isCurrent = track.id === currentId;
      const seconds = Math.round(track.metadata?.duration ?? 0);
      return (
        <Touchable
          role="radio"
          aria-checked={isCurrent}
          onPress={() => onChoose(track)}
          style={[styles.row, isCurrent && styles.current]}
        >
          <Icon name={isCurrent ? 'playing' : 'music'} size={20} color={isCurrent ? colors.white : colors.darkSilver} />
          <Label text={track.title} truncate style={styles.name} />
          {seconds > 0 && <SmallLabel text={formatTime(seconds)} style={styles.length} />}
        </Touchable>
      );
    },
    [currentId, onChoose],
  );
  const startRow = Math.max(0, tracks.findIndex(({ id }) => id === currentId) - 2);
  return <Rows rows={tracks} startRow={startRow} keyOf={keyOf} heightOf={heightOf} renderRow={renderRow} />;
}

const styles = StyleSheet.create({
  stage: { flex: 1, margin: 16, alignItems: 'center', justifyContent: 'center' },
  cover: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: colors.darkGrey,
  },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16 },
  current: { backgroundColor: colors.darkGrey, borderRadius: 8 },
  name: { flex: 1, color: colors.white },
  length: { color: colors.opWhiteLight },
});
