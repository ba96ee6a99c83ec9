// What lies over a video that does not play yet.
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { groundTap, leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { showAlert } from '@/components/prompts/showAlert';
import { colors } from '@/components/theme/colors';
import { useThemeName } from '@/components/theme/useTheme';
import { isAndroid } from '@/config/checks';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { getIsOnline } from '@/store/selectors';

/** Whether the toolbar would lie over the middle of the window, as on a phone that is turned. */
export const useIsLow = () => useWindowDimensions().height < 480;

export function playIfOnline(play: () => void) {
  if (getIsOnline(store.getState())) play();
  else showAlert({ title: t('no-internet'), message: t('offline-alert-play-video-text'), noCancelButton: true });
}

/** The ground on which a sign can be seen over any picture. */
export const Disc = ({ children }: { readonly children: ReactNode }) => <View style={styles.disc}>{children}</View>;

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
  <Pressable accessible={false} tabIndex={-1} onPress={groundTap(onPress)} style={styles.ground} />
);

export function VideoLoader({ isLoading }: { readonly isLoading: boolean }) {
  const theme = useThemeName();
  if (!isLoading) return null;
  return (
    <View style={[styles.layer, styles.untouchable]}>
      <Disc>
        <Spinner color={theme === 'black' ? colors.white : colors[theme]} />
      </Disc>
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
