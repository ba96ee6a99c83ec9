/*
 * Shows the seek bar of a cast video with a control for the resolution behind it. Both are driven
 * by useCastPlayer: its state says what to show, and touches go back to handlers of its player, so
 * these components keep no state of their own. Only the progress is read from the store, by the id
 * of the player's file. From the choice it is given, the resolution control becomes either a
 * switch or a button that opens a list.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { HIGH_PROFILE, OPTIMIZED, ORIGINAL, ORIGINAL_MENU } from '@/config/constants';
import { ControlRow } from '@/features/viewer/video/controls';
import { useIsLow } from '@/features/viewer/video/parts';
import { t } from '@/i18n/t';
import { formatResolution, type Resolution } from '@/net/endpoints/content/bytes/video';
import type { RootState } from '@/store/state';
import { type Choice, heightsUpTo } from './handOver';
import { type CastPlayer, getCastOf, useCastPlayer } from './player';

/** The seek bar and the resolution of a video that is cast. They stand in the viewer's toolbar. */
export function VideoControls() {
  const { player, state } = useCastPlayer();
  // Looked up by file id, so the progress of another video on the television does not move this
  // bar.
  const progress = useSelector((root: RootState) => player && getCastOf(root, player.file.id)?.progress);
  if (!player || !state.choice) return null;
  const duration = Math.round(player.file.video?.duration ?? 0);
  // A progress of 0 counts as not yet begun: a video sent from second 9 shows 9 until the
  // television reports more. With no progress at all the place where it was left counts, then the
  // place where it was lost, then 0.
  const position = (progress === 0 ? state.sentFrom : progress) ?? state.leftAt ?? state.lostAt ?? 0;

  return (
    <View style={styles.controls}>
      <ControlRow
        duration={duration}
        progress={state.seekingTo ?? Math.min(Math.floor(position), duration)}
        onSeekStart={player.onSeekStart}
        onSeek={player.onSeek}
        after={<ResolutionControl player={player} choice={state.choice} isListOpen={!!state.isListOpen} />}
      />
    </View>
  );
}

/**
 * The choice comes as a prop of its own because VideoControls has already returned when there is
 * none, so it needs no check here.
 */
interface ResolutionProps {
  readonly player: CastPlayer;
  readonly choice: Choice;
  readonly isListOpen: boolean;
}

/** A list where the box offers heights, and else a switch between the stored file and the optimized stream. */
function ResolutionControl({ player, choice, isListOpen }: ResolutionProps) {
  const { isDirectUri, isOptimized, isShowResolutionOptions, maxResolution, resolution } = choice;
  // Governs both forms of the control: with any other codec the switch and the list button are
  // shown but disabled.
  const onPressAvailable = player.file.video?.videoCodec === HIGH_PROFILE;
  const isHD = resolution === ORIGINAL;
  const hd = <Icon name="hd" color={isHD ? colors.white : colors.gray999} />;

  // An optimized stream gets the switch even if a maximum height is known. The switch can be
  // pressed only if both sides exist, so with the stored file alone it merely shows the state.
  if (isOptimized || (isDirectUri && !maxResolution)) {
    return (
      <Touchable
        role="switch"
        accessibilityLabel={ORIGINAL_MENU}
        aria-checked={isHD}
        disabled={!onPressAvailable || !(isOptimized && isDirectUri)}
        activeOpacity={0.5}
        onPress={() => player.onResolution(isHD ? OPTIMIZED : ORIGINAL)}
        style={styles.button}
      >
        {hd}
      </Touchable>
    );
  }

  // The stored file comes first, then the heights. If neither is offered the list is empty, which
  // disables the button below.
  const heights = isShowResolutionOptions ? heightsUpTo(maxResolution) : [];
  const offered: readonly Resolution[] = isDirectUri ? [ORIGINAL, ...heights] : heights;
  // A resolution without a text from formatResolution is shown as its own value with a p behind
  // it. With none chosen the label is empty.
  const label = resolution ? (formatResolution(resolution) ?? `${resolution}p`) : '';
  return (
    <View>
      <Touchable
        accessibilityLabel={t('player.resolution', { resolution: label })}
        aria-expanded={isListOpen}
        disabled={!onPressAvailable || offered.length === 0}
        onPress={player.toggleList}
        style={styles.button}
      >
        {isHD ? hd : <BaseText text={label} allowFontScaling={false} style={styles.label} />}
      </Touchable>
      {isListOpen && <ResolutionSelector offered={offered} chosen={resolution} onSelected={player.onResolution} />}
    </View>
  );
}

interface SelectorProps {
  readonly offered: readonly Resolution[];
  /**
   * While this is undefined no row is marked as checked.
   */
  readonly chosen?: Resolution;
  readonly onSelected: (resolution: Resolution) => void;
}

function ResolutionSelector({ offered, chosen, onSelected }: SelectorProps) {
  const isLow = useIsLow();
  return (
    <View role="radiogroup" style={[styles.list, isLow && styles.sideways]}>
      {offered.map((value) => (
        <Touchable
          key={value}
          role="radio"
          aria-checked={value === chosen}
          onPress={() => onSelected(value)}
          style={[styles.row, value === chosen && styles.chosen]}
        >
          <BaseText text={formatResolution(value)} allowFontScaling={false} style={styles.label} />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * The list is placed against the box around the 44 high button, so a bottom of 48 leaves a gap of
 * 4 above it. Five rows of 40 make a column 200 high, or 380 wide when they lie sideways.
 */
const styles = StyleSheet.create({
  controls: { zIndex: 1 },
  button: { width: 54, height: 44, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  label: { color: colors.white, fontSize: 14, fontWeight: '600' },
  list: {
    position: 'absolute',
    right: 0,
    bottom: 48,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(32, 32, 32, 0.92)',
  },
  // A column of all resolutions would run off the top.
  sideways: { flexDirection: 'row' },
  row: { width: 76, height: 40, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: 'rgba(255, 255, 255, 0.2)' },
});
