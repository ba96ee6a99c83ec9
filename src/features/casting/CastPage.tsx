/*
 * Shows the state of a cast video over the viewer: a loader, a play button, or the playing layer
 * with its pause button and caption. The page opens a cast player for the file, passes it the cast
 * record from the store, and tells it when the connection or the kind of address changes. What is
 * drawn follows from that record together with the player's own state. The playing layer in turn
 * ties the viewer's bars to its own fading.
 */
import { decodeHTML } from 'entities/decode';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { useOnChange } from '@/components/useOnChange';
import { Disc, Ground, PlayButton, playIfOnline, useIsLow, VideoLoader } from '@/features/viewer/video/parts';
import { useFade } from '@/features/viewer/video/useFade';
import { t } from '@/i18n/t';
import { videoPlayer } from '@/store/actions/content/viewer';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileRecord } from '@/store/state/content/records';
import { useActions } from '@/store/useActions';
import { getCastOf, openCastPlayer, useCastPlayer } from './player';

/** Lies over the video on show, and draws nothing while no television is connected. */
export function CastPage({ file }: { readonly file: FileRecord }) {
  const { player, state } = useCastPlayer();
  const isCasting = useSelector(select.getChromecastConnected);
  const cast = useSelector((root: RootState) => getCastOf(root, file.id));

  // An effect event sees the current file without making it a dependency, so the effect below runs
  // on mount only. Another file without a remount does not open a player again.
  const open = useEffectEvent(() => openCastPlayer(file));
  // Whatever openCastPlayer returns goes through both arrows to React as the cleanup for
  // unmounting. Adding braces without a return would lose it.
  useLayoutEffect(() => open(), []);
  // Here too the returned value serves as cleanup, run before the next record is followed.
  useEffect(() => player?.follow(cast), [player, cast]);
  // Only the loss of the connection is reported; coming back online short-circuits.
  useOnChange(useSelector(select.getIsOnline), (isOnline) => isOnline || player?.onOffline());
  useOnChange(useSelector(select.getUrlType), () => player?.onAddressChange());

  // This return must stay below the hooks. The player is therefore opened even while no television
  // is connected.
  if (!isCasting || !player) return null;
  // Comes before the look at the record, so no play button appears while the player is still
  // deciding.
  if (state.isDeciding) return <VideoLoader isLoading />;
  // A missing record is treated like a paused one: the person has to press play.
  if (!cast || cast.chromecastPaused) return <PlayButton onPress={() => playIfOnline(player.onPressPlayButton)} />;
  // Where one video takes the place of another, "loaded" is still said of that other, but the position is its own.
  const isBusy = !cast.chromecastMediaLoaded || !cast.progress || state.seekingTo !== undefined;
  // A position of 0 still counts as busy, and so does a seek to 0, because seekingTo is compared
  // with undefined. Loaded, at position 12 and with no seek, it is not busy. An open list holds
  // the controls without showing the loader.
  return <Playing isBusy={isBusy} isHeld={isBusy || !!state.isListOpen} onPause={player.onPlay} />;
}

/**
 * The caller sets isHeld whenever isBusy is set, so the controls do not fade during loading.
 */
interface PlayingProps {
  readonly isBusy: boolean;
  /** Keeps the controls from fading. */
  readonly isHeld: boolean;
  readonly onPause: () => void;
}

/** The viewer's bars, and the controls in them, fade with the pause button. A tap brings them back, the next pauses. */
function Playing({ isBusy, isHeld, onPause }: PlayingProps) {
  const { onVideoActionsToggle } = useActions(videoPlayer);
  const { name } = useSelector(select.getConnectedChromecast);
  // The toggle takes the opposite sense, true for hidden, hence the negation.
  const { opacity, isShown, show } = useFade(isHeld, (areShown) => onVideoActionsToggle(!areShown));
  // When something else brings the bars back, the pause button returns with them. Their hiding is
  // ignored here.
  useOnChange(useSelector(select.getAreActionsVisible), (areVisible) => areVisible && show());
  // Restores the bars on unmount, which would otherwise stay hidden after a fade. The void keeps
  // the cleanup from returning a value.
  useEffect(() => () => void onVideoActionsToggle(false), [onVideoActionsToggle]);
  const isLow = useIsLow();
  // The ground and the button share this handler, so a tap on a faded button shows it again
  // instead of pausing unseen.
  const onTap = isShown ? leading(() => onPause()) : show;

  return (
    <View style={styles.layer}>
      <Ground onPress={onTap} />
      {!isBusy && (
        <Animated.View style={{ opacity }}>
          <Touchable accessibilityLabel={t('pause')} onPress={onTap}>
            <Disc>
              <Icon name="pause" size={36} color={colors.white} />
            </Disc>
          </Touchable>
        </Animated.View>
      )}
      <VideoLoader isLoading={isBusy} />
      <View style={[styles.caption, isLow ? styles.beside : styles.above]}>
        <Icon name="cast" size={20} color={colors.white} />
        <BaseText
          text={decodeHTML(t('chromecast.playing-on', { chromecastDeviceName: name ?? '' }))}
          style={styles.text}
        />
      </View>
    </View>
  );
}

/**
 * The caption ignores touches, so a tap on it reaches the ground beneath. Its offsets start from
 * the centre, where the button sits: on a layer 800 wide, the caption beside it begins at 456 and
 * may be 320 wide, ending at 776 at most.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  caption: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space[1],
    paddingVertical: space[1],
    paddingHorizontal: space[2],
    borderRadius: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.62)',
    pointerEvents: 'none',
  },
  above: { bottom: '50%', marginBottom: 56, maxWidth: '90%' },
  // Between the bars of a phone that is turned there is room for the button alone.
  beside: { left: '50%', marginLeft: 56, maxWidth: '40%' },
  text: { flexShrink: 1, color: colors.white, fontSize: 15, fontWeight: '700', textAlign: 'center' },
});
