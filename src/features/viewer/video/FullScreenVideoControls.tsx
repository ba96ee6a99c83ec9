/*
 * Lays the controls over the full-screen video: a ground whose taps show or hide them, a large
 * play button while the player is idle, and two bars with the close button and the seek row. It
 * holds no playback state itself. Presses and seeks go to the player, and what they change comes
 * back through the props.
 */
import { useContext } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { ToastNoInternet } from '@/components/connection/toasts';
import { colors } from '@/components/theme/colors';
import { t } from '@/i18n/t';
import { ControlRow, PlayControl } from './controls';
import { Ground, PlayButton } from './parts';
import { isOnItsWay, type Player, type PlayerState } from './player';
import { useFade } from './useFade';

interface ControlsProps {
  readonly player: Player;
  /**
   * A snapshot of the same `player`. While the bar is held, its `seekingTo` replaces `progress` in
   * the row, as the seek bar requires.
   */
  readonly state: PlayerState;
  /**
   * Comes from the store's `play` flag, not from the player's state.
   */
  readonly isPaused: boolean;
  readonly isOnline: boolean;
}

/** Hidden, the controls keep their place and still take touches. */
export function FullScreenVideoControls({ player, state, isPaused, isOnline }: ControlsProps) {
  // `seekingTo` is compared with undefined because 0, the start of the video, is a valid position.
  const { opacity, isShown, show, hide } = useFade(isPaused || isOnItsWay(state) || state.seekingTo !== undefined);
  // The context is null where no provider is mounted; all insets then count as 0.
  const { top = 0, right = 0, bottom = 0, left = 0 } = useContext(SafeAreaInsetsContext) ?? {};
  // The insets are padding inside the bars, so their dark ground still reaches the edges of the
  // screen.
  const bar = [styles.bar, { paddingLeft: left, paddingRight: right }];
  const closeLabel = t('link-to-close-video-full-screen-a11y');

  return (
    <View style={StyleSheet.absoluteFill}>
      <Ground onPress={isShown ? hide : show} />
      {state.phase === 'idle' && <PlayButton onPress={player.onPlay} />}
      {/* Whoever reaches a control with the keyboard has to see it. */}
      <Animated.View onFocus={show} style={[styles.overlay, { opacity }]}>
        <View>
          <View style={[bar, styles.top, { paddingTop: top }]}>
            <IconButton
              name="close"
              color={colors.white}
              accessibilityLabel={closeLabel}
              testID={closeLabel}
              onPress={leading(player.close)}
              style={styles.close}
            />
          </View>
          {!isOnline && <ToastNoInternet />}
        </View>
        <View style={[bar, { paddingBottom: bottom }]}>
          <ControlRow
            before={<PlayControl isPaused={isPaused} onPress={player.onPlay} />}
            duration={player.duration}
            progress={state.seekingTo ?? state.progress}
            playableDuration={state.playableDuration}
            onSeekStart={player.onSeekStart}
            onSeek={player.onSeek}
          />
        </View>
      </Animated.View>
    </View>
  );
}

/**
 * `box-none` lets taps on the empty middle of the overlay through to the ground and the play
 * button. Without it the overlay, which is drawn later, would take them.
 */
const styles = StyleSheet.create({
  overlay: { flex: 1, justifyContent: 'space-between', pointerEvents: 'box-none' },
  bar: { backgroundColor: colors.opBlack },
  top: { flexDirection: 'row' },
  close: { margin: 4 },
});
