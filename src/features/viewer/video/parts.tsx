// What lies over a video that does not play yet.
import { Pressable, StyleSheet, View } from 'react-native';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { colors } from '@/components/theme/colors';
import { useThemeName } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { t } from '@/i18n/t';

interface PlayButtonProps {
  readonly onPress: () => void;
  readonly chromecastStarting?: boolean;
}

/** On Android a tap anywhere on the page counts as a press. */
export function PlayButton({ onPress, chromecastStarting }: PlayButtonProps) {
  const press = leading(() => onPress());
  return (
    <View style={[styles.layer, styles.passing]}>
      {isAndroid && <Ground onPress={press} />}
      <Touchable
        accessibilityLabel={t('play-a11y')}
        disabled={!isAndroid && chromecastStarting}
        onPress={press}
        style={styles.disc}
      >
        <Icon name="play" size={36} color={colors.white} style={styles.arrow} />
      </Touchable>
    </View>
  );
}

/** Takes the taps beside all controls. Keys and screen readers have the controls themselves. */
export const Ground = ({ onPress }: { readonly onPress: () => void }) => (
  <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={styles.ground} />
);

export function VideoLoader({ isLoading }: { readonly isLoading: boolean }) {
  const theme = useThemeName();
  if (!isLoading) return null;
  return (
    <View style={[styles.layer, styles.untouchable]}>
      <View style={styles.disc}>
        <Spinner color={theme === 'black' ? colors.white : colors[theme]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  ground: { ...StyleSheet.absoluteFill, cursor: 'auto', outlineWidth: 0 },
  passing: { pointerEvents: 'box-none' },
  untouchable: { pointerEvents: 'none' },
  disc: {
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.opBlack,
  },
  // A triangle looks centred a little to the right of the middle.
  arrow: { marginLeft: 4 },
});
