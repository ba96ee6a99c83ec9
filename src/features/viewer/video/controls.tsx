// The row under a video, on the phone and while casting, and its parts.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { SmallLabel } from '@/components/text/Label';
import { colors } from '@/components/theme/colors';
import { t } from '@/i18n/t';
import { formatTime } from '@/net/endpoints/content/bytes/video';
import { Slider } from '@/platform/slider';

export const PlayControl = ({ isPaused, onPress }: { readonly isPaused: boolean; readonly onPress: () => void }) => (
  <IconButton
    name={isPaused ? 'play' : 'pause'}
    accessibilityLabel={t(isPaused ? 'player.play' : 'pause')}
    color={colors.white}
    onPress={() => onPress()}
  />
);

export const TimeLabel = ({ value }: { readonly value: number }) => (
  <SmallLabel text={formatTime(Math.floor(value))} style={styles.time} />
);

/** All in whole seconds. While the bar is held, `progress` has to be what `onSeekStart` last told. */
interface SeekProps {
  readonly duration: number;
  readonly progress: number;
  readonly playableDuration?: number;
  readonly onSeekStart: (position: number) => void;
  readonly onSeek: (position: number) => void;
}

export const SeekControl = ({ duration, progress, playableDuration, onSeekStart, onSeek }: SeekProps) => (
  <Slider
    label={t('player.position')}
    value={progress}
    valueText={formatTime(Math.floor(progress))}
    maximum={Math.max(duration, 1)}
    secondValue={playableDuration}
    onChange={(value) => onSeekStart(Math.round(value))}
    onRelease={(value) => onSeek(Math.round(value))}
  />
);

/** Position, seek bar and duration, between the buttons that a player brings. */
export const ControlRow = ({ before, after, ...seek }: SeekProps & { before?: ReactNode; after?: ReactNode }) => (
  <View style={styles.row}>
    {before}
    <TimeLabel value={seek.progress} />
    <View style={styles.bar}>
      <SeekControl {...seek} />
    </View>
    <TimeLabel value={Math.max(seek.duration, 1)} />
    {after}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  bar: { flex: 1 },
  time: { minWidth: 56, color: colors.white, textAlign: 'center', fontVariant: ['tabular-nums'] },
});
