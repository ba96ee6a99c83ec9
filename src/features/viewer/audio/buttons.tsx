// What is pressed beneath the track, and the switch of the playlist.
import { StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/button/IconButton';
import { Touchable } from '@/components/button/Touchable';
import { Icon, type IconName } from '@/components/icons/Icon';
import { colors } from '@/components/theme/colors';
import { t } from '@/i18n/t';
import type { Queue } from './queue';

interface SwitchProps {
  readonly icon: IconName;
  readonly label: string;
  readonly isOn: boolean;
  readonly onPress: () => void;
}

/**
 * Keeps no state: a press only calls onPress, and the look and the checked state change once the
 * owner passes another isOn.
 */
export const Switch = ({ icon, label, isOn, onPress }: SwitchProps) => (
  <Touchable
    role="switch"
    aria-checked={isOn}
    accessibilityLabel={label}
    onPress={onPress}
    style={[styles.switch, isOn && styles.on]}
  >
    <Icon name={icon} size={22} color={isOn ? colors.white : colors.opWhiteLight} />
  </Touchable>
);

interface ButtonsProps {
  readonly queue: Queue;
  readonly onShuffle: () => void;
  /**
   * 1 goes to the next track, -1 to the previous one.
   */
  readonly onSkip: (step: 1 | -1) => void;
  /**
   * Gets no wish along, so the owner decides from its queue whether the press plays or pauses.
   */
  readonly onPlay: () => void;
  readonly onRepeat: () => void;
}

const SKIP = { size: 28, color: colors.white };

/**
 * The handlers are gathered in "on", apart from the queue. The middle button shows what a press
 * will do, thus 'play' while paused. Repeat tells its modes apart by icon and light: 'off' is the
 * plain icon unlit, 'track' its own icon lit, and another mode the plain icon lit.
 */
export const Buttons = ({ queue: { shuffled, isPaused, repeat }, ...on }: ButtonsProps) => (
  <View style={styles.buttons}>
    <Switch icon="shuffle" label={t('player.shuffle')} isOn={!!shuffled} onPress={on.onShuffle} />
    <IconButton name="previous" {...SKIP} accessibilityLabel={t('player.previous')} onPress={() => on.onSkip(-1)} />
    <IconButton
      name={isPaused ? 'play' : 'pause'}
      size={32}
      color={colors.black}
      accessibilityLabel={t(isPaused ? 'player.play' : 'pause')}
      onPress={on.onPlay}
      style={styles.play}
    />
    <IconButton name="next" {...SKIP} accessibilityLabel={t('player.next')} onPress={() => on.onSkip(1)} />
    <Switch
      icon={repeat === 'track' ? 'repeat-track' : 'repeat'}
      label={t(repeat === 'track' ? 'player.repeat-track' : 'player.repeat')}
      isOn={repeat !== 'off'}
      onPress={on.onRepeat}
    />
  </View>
);

/**
 * A radius of half the side makes circles, 36 for 72 and 22 for 44, so change them together.
 */
const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    marginTop: 8,
    marginBottom: 32,
  },
  play: { width: 72, height: 72, borderRadius: 36, backgroundColor: colors.white },
  switch: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  on: { backgroundColor: colors.darkGray },
});
