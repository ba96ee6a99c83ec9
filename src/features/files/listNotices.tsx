// What stands at the top of a list of files or photos for a while.
import { useCallback, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { createSelector } from 'reselect';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { fade } from '@/components/motion/fade';
import { Spinner } from '@/components/page/Spinner';
import { showAlert } from '@/components/prompts/showAlert';
import { BaseText } from '@/components/text/BaseText';
import { colors } from '@/components/theme/colors';
import { space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme, useThemeName } from '@/components/theme/useTheme';
import { FS_ROOT } from '@/config/constants';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { t } from '@/i18n/t';
import { ui } from '@/store/actions/app/ui';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { RefreshToast } from '@/store/state/app/ui';
import { useActions } from '@/store/useActions';

function isScanning(state: RootState) {
  if (select.getConnectionTrouble(state)) return false;
  const scanned = select.getFileSystems(state)?.filter(({ stats }) => stats?.firstScanStatus === 'in progress');
  const path = select.getFilesHistory(state);
  if (!scanned?.length || path.isEmpty()) return false;
  if (!IS_PVO) return select.isLiveSystemsAvailable(state);
  if (path.last() === FS_ROOT) return path.size === 1;
  return scanned.some(({ id }) => id === select.getSelectedFileSystemId(state));
}

export const getIsFileSystemIndexing = createSelector([isScanning], (firstScanStatus) => ({ firstScanStatus }));

const explainIndexing = () =>
  showAlert({ title: t('indexing.alert-title'), message: t('indexing.alert-message'), noCancelButton: true });

/** Shows while the box reads its storage for the first time, and takes no room otherwise. */
export function IndexingFilesystemsBar() {
  const { bgClr, textClr } = useTheme();
  if (!useSelector(getIsFileSystemIndexing).firstScanStatus) return null;
  return (
    <View style={[styles.bar, bgClr.tertiary]}>
      <Spinner size="small" />
      <BaseText text={t('indexing.card-title')} style={[styleAtoms.flx1, styleAtoms.font16, textClr.primary]} />
      <Touchable accessibilityLabel={t('indexing.learn-more')} onPress={explainIndexing} style={styles.more}>
        <BaseText text={t('indexing.learn-more')} style={[styleAtoms.font16, styles.moreText, textClr.primary]} />
      </Touchable>
    </View>
  );
}

const WAIT = 1000;
const FADE = 300;
const STAY = 10_000;

const HINT_TOP = 15;
const PILL_HEIGHT = 44;
/** What the hint takes above a list. Kept while it is out of sight, this leaves the list where it is. */
export const HINT_HEIGHT = HINT_TOP + PILL_HEIGHT + space[1];

/** Stands above a list, where it covers no row. It closes its location once it is tapped or seen for long enough. */
export function PullToRefreshToast({ currentScene }: { readonly currentScene: RefreshToast }) {
  const { onPullToRefreshToastClose } = useActions(ui);
  const { bgClr } = useTheme();
  const themeName = useThemeName();
  const [opacity] = useState(() => new Animated.Value(0));
  const close = useCallback(() => onPullToRefreshToastClose(currentScene), [onPullToRefreshToastClose, currentScene]);

  useEffect(() => {
    const steps = [Animated.delay(WAIT), fade(opacity, 1, FADE), Animated.delay(STAY), fade(opacity, 0, FADE)];
    const sequence = Animated.sequence(steps);
    const end = setTimeout(close, WAIT + FADE + STAY + FADE);
    sequence.start();
    return () => {
      clearTimeout(end);
      sequence.stop();
    };
  }, [opacity, close]);

  // The accent of the dark theme is white, as the text is.
  const accent = themeName === 'dark' ? bgClr.toast : bgClr.theme;
  return (
    <Animated.View style={[styles.hintFrame, { opacity }]}>
      <Touchable
        accessibilityLabel={t('dismiss-toast-a11y')}
        spokenNote={t('pull-down-to-refresh')}
        testID="dismiss-toast"
        onPress={close}
        style={[styles.pill, styleAtoms.buttonShadow, IS_ULO ? accent : bgClr.default]}
      >
        <Icon name="pull-to-refresh" size={18} color={colors.white} bold />
        <BaseText text={t('pull-down-to-refresh')} allowFontScaling={false} style={styles.hint} />
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: space[2], minHeight: 48, paddingLeft: space[2] },
  more: { justifyContent: 'center', minHeight: 48, paddingHorizontal: space[2] },
  moreText: { fontWeight: '500' },
  hintFrame: { alignSelf: 'center', maxWidth: '86%', paddingTop: HINT_TOP, paddingBottom: space[1] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: PILL_HEIGHT,
    paddingHorizontal: space[2],
    borderRadius: 30,
  },
  hint: { flexShrink: 1, color: colors.white, fontWeight: 'bold', textAlign: 'center' },
});
