/*
 * Shows a bar with the title of the video on the television, and nothing at all while no
 * television is connected or no title is stored. What it shows comes from the store through
 * selectors, so it follows the casting events that are recorded there. A press on the title
 * dispatches the actions that lead back to the video, and the button passes the opposite of the
 * present pause state to togglePauseCast. Until the video has begun, a spinner stands where the
 * button will be.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Spinner } from '@/components/page/Spinner';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { useTheme } from '@/components/theme/useTheme';
import { sceneKeys } from '@/config/sceneKeys';
import { t } from '@/i18n/t';
import { getCurrentScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { chromecast, detailView } from '@/store/actions/content/viewer';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import { togglePauseCast } from './castState';

/**
 * False without a connection, whatever name is still stored, so the bar goes as soon as the
 * television does.
 */
const getCastTitle = (state: RootState) =>
  select.getChromecastConnected(state) && select.getCastMediaInfo(state).videoName;

/**
 * Loaded media is not enough. With a progress of 0, or none yet, this stays false, and the first
 * progress above 0 swaps the spinner for the button.
 */
const getHasBegun = (state: RootState) =>
  select.getChromecastMediaLoaded(state) && (select.getChromecastProgress(state) ?? 0) > 0;

/**
 * Reads the store at the press, not at the render. The scene is checked before the item is
 * selected, while it is still the one where the bar was pressed. Without a video id nothing is
 * opened.
 */
function openCastVideo() {
  const { videoId } = select.getCastMediaInfo(store.getState());
  if (getCurrentScene() === sceneKeys.mediaView) store.dispatch(chromecast.onChromecastRemotePressedInMediaView(true));
  if (videoId) store.dispatch(detailView.onItemSelectedByIdChromecastRemote(videoId));
}

/** The bar over a list while a video is on the television: it pauses the video, and leads back to it. */
export function ChromecastRemote() {
  const { borderClr } = useTheme();
  const title = useSelector(getCastTitle);
  const hasBegun = useSelector(getHasBegun);
  const isPaused = useSelector(select.getChromecastPaused);
  if (!title) return null;

  return (
    <View style={[styles.bar, borderClr.quaternary]}>
      <Touchable activeOpacity={1} onPress={leading(openCastVideo)} style={styles.way}>
        <Icon name="cast" size={20} color={colors.white} />
        <BaseText truncate testID="chromecast-remote-video-title" text={title} style={styles.title} />
        {!hasBegun && <Spinner size="small" color={colors.white} style={styles.spinner} />}
      </Touchable>
      {hasBegun && (
        <IconButton
          name={isPaused ? 'play' : 'pause'}
          color={colors.white}
          accessibilityLabel={t('chromecast-play-pause-button')}
          testID="chromecast-play-pause-button"
          onPress={() => togglePauseCast(!isPaused)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Dark in every theme, like the viewer that it leads to.
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    backgroundColor: '#26292e',
  },
  way: { flex: 1, minHeight: 45, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: space[2] },
  title: { flex: 1, color: colors.white, fontSize: 17 },
  spinner: { width: MIN_TOUCH_SIZE },
});
