// What lies over a video that does not play yet.
import { StyleSheet, View } from 'react-native';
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

/** On Android the whole page is the button. */
export const PlayButton = ({ onPress, chromecastStarting }: PlayButtonProps) => (
  <View style={[styles.layer, styles.passing]}>
    <Touchable
      accessibilityLabel={t('play-a11y')}
      disabled={!isAndroid && chromecastStarting}
      onPress={leading(() => onPress())}
      style={isAndroid && styles.layer}
    >
      <View style={styles.disc}>
        <Icon name="play" size={36} color={colors.white} style={styles.arrow} />
      </View>
    </Touchable>
  </View>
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
