/*
 * Builds the row of controls for the timeline: a filter, a layout toggle and the button that leads
 * to the months. The filter comes in two kinds, by creator or by type, and both draw themselves
 * with `Switcher` and open a sheet whose entries dispatch the choice. What is chosen lives in the
 * store, while the components keep just their timers' state. `TimeLineButton` stands alone,
 * because the header of select mode shows it too.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconButton } from '@/components/button/IconButton';
import { leading } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { openURL } from '@/components/links/openURL';
import { Spinner } from '@/components/page/Spinner';
import { cancelEntry } from '@/components/prompts/menus';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { Label } from '@/components/text/Label';
import { MIN_TOUCH_SIZE, space } from '@/components/theme/metrics';
import { styleAtoms } from '@/components/theme/styleAtoms';
import { useTheme } from '@/components/theme/useTheme';
import { LEARN_MORE_ABOUT_KINFOLD, MEDIA_TAB_HEIGHT } from '@/config/constants';
import { IS_MOSAIC_GRID, IS_ULO, PROJECT_TYPE } from '@/config/flags';
import { t } from '@/i18n/t';
import { navToSceneCb } from '@/navigation/nav';
import { multiSort } from '@/store/actions/content/files';
import { media } from '@/store/actions/content/timeline';
import { memory } from '@/store/memory';
import {
  getDeviceFirmwareVersion,
  getFDHeaderUsers,
  getMTG,
  getMTGErrored,
  getSelectedCreator,
  getSelectedMediaType,
  getUserId,
  isFirmwareVersion52,
} from '@/store/selectors';
import type { RootState } from '@/store/state';
import { useActions } from '@/store/useActions';
import { getCanJumpToMonth, getIsMosaicGrid } from '../selectors';

/** How long the layout stays as it is after a switch. */
const SWITCH_LOCK = 3000;

/** How long the filter waits to learn who uses the box. It works without knowing, too. */
const USERS_PATIENCE = 3000;
/**
 * Kept outside the component, so a filter that mounts again after the wait has run out shows no
 * second spinner.
 */
const hasWaitedForUsers = memory(() => false);

const TYPE_TEXTS = { ALL: 'media-tabs.all', PHOTOS: 'media-tabs.photos', VIDEOS: 'media-tabs.videos' } as const;
/**
 * Sets the order of the entries in the sheet.
 */
const TYPES = ['ALL', 'PHOTOS', 'VIDEOS'] as const;

/** When the months could not be read, their panel offers to try again. */
const getHasMonths = (state: RootState) => !!getMTG(state)?.length || getMTGErrored(state);
/**
 * All three conditions must hold for the filter by creator. While the firmware version is unknown
 * the filter by type is shown.
 */
const getFiltersByCreator = (state: RootState) =>
  IS_ULO && !!getDeviceFirmwareVersion(state) && isFirmwareVersion52(state);

/** Beside the month on top of the timeline: the filter, the layout and the way to another month. */
export function MediaTabBar({ isMediaSwitcherHidden }: { readonly isMediaSwitcherHidden?: boolean }) {
  // Both candidates are defined at module level, so their identity is stable across renders. When
  // the firmware version becomes known React may swap one for the other, and the new one starts
  // with fresh state.
  const MediaSwitcher = useSelector(getFiltersByCreator) ? CreatorSwitcher : TypeSwitcher;
  const canJump = useSelector(getCanJumpToMonth);
  const hasMonths = useSelector(getHasMonths);
  return (
    <View style={styles.bar}>
      {!isMediaSwitcherHidden && <MediaSwitcher />}
      {IS_MOSAIC_GRID && <LayoutToggle />}
      {canJump && <TimeLineButton disabled={!hasMonths} />}
    </View>
  );
}

function TypeSwitcher() {
  const { onSelectType } = useActions(media);
  const selected = useSelector(getSelectedMediaType);
  const entries = TYPES.map((type) => ({ text: t(TYPE_TEXTS[type]), action: () => onSelectType(type) }));
  return (
    <Switcher
      text={t(TYPE_TEXTS[selected])}
      onPress={() => showOverflowSheet('mediaSelectAllPhotosVideos', [...entries, cancelEntry()])}
    />
  );
}

/** Who has the box to themselves has nothing to choose from, and is offered to invite somebody. */
const offerInvitation = () =>
  showOverflowSheet('mediaSelectCreatorSingleUser', [
    { text: t('media-learn-more-about-kinfold'), action: () => openURL(LEARN_MORE_ABOUT_KINFOLD) },
    { text: t(`media-add-member.${PROJECT_TYPE}`), action: navToSceneCb.familyTabInvite },
    cancelEntry(),
  ]);

/**
 * Goes through three cases in order. With no users known it shows a spinner until the wait is
 * over, a single user with a known id gets the invitation, and everybody else gets the choice of
 * creators. If there are still 0 users after 3000 ms, the last case applies.
 */
function CreatorSwitcher() {
  const { onSelectCreator } = useActions(media);
  const creator = useSelector(getSelectedCreator);
  const people = useSelector(getFDHeaderUsers).length;
  const isKnown = !!useSelector(getUserId);
  const [hasWaited, setHasWaited] = useState(hasWaitedForUsers.current);
  // Leaving before the time is up clears the timer and records nothing, so the next mount waits
  // the full time again.
  useEffect(() => {
    const timer = setTimeout(() => {
      hasWaitedForUsers.current = true;
      setHasWaited(true);
    }, USERS_PATIENCE);
    return () => clearTimeout(timer);
  }, []);

  if (!people && !hasWaited) return <Spinner size="small" style={styles.waiting} />;
  // A count of one isn't enough: without the user's own id the choice of creators is offered.
  if (people === 1 && isKnown) return <Switcher text={t('my-photos')} onPress={offerInvitation} />;
  const offerCreators = () =>
    showOverflowSheet('mediaSelectCreator', [
      { text: t('media-show-all-content'), action: () => onSelectCreator('all') },
      { text: t('media-show-my-content'), action: () => onSelectCreator('me') },
      cancelEntry(),
    ]);
  // Any creator other than 'all' reads as the user's own photos.
  return <Switcher text={t(creator === 'all' ? 'all-photos' : 'my-photos')} onPress={offerCreators} />;
}

function Switcher({ text, onPress }: { readonly text: string; readonly onPress: () => void }) {
  const { textClr, tintClr } = useTheme();
  return (
    <Touchable onPress={onPress} style={styles.switcher}>
      <Label text={text} truncate style={[styleAtoms.font16, styles.filter, textClr.primary]} />
      <Icon name="chevron-down" size={16} style={tintClr.primary} />
    </Touchable>
  );
}

/**
 * Each switch locks the button for `SWITCH_LOCK` milliseconds, so the layout can't be flipped back
 * and forth in quick succession.
 */
function LayoutToggle() {
  const { onSwitchMediaGridView } = useActions(multiSort);
  const isMosaic = useSelector(getIsMosaicGrid);
  const [isLocked, setIsLocked] = useState(false);
  // Setting the lock starts the timer through this effect. The cleanup stops it if the bar goes
  // away first, so no state is set after that.
  useEffect(() => {
    if (!isLocked) return undefined;
    const timer = setTimeout(() => setIsLocked(false), SWITCH_LOCK);
    return () => clearTimeout(timer);
  }, [isLocked]);

  const toggle = leading(() => {
    // Takes effect with the next render, when the button becomes disabled and dimmed.
    setIsLocked(true);
    onSwitchMediaGridView();
  });
  return (
    <IconButton
      name={isMosaic ? 'grid' : 'mosaic'}
      size={22}
      accessibilityLabel={t('select-grid-view')}
      disabled={isLocked}
      onPress={toggle}
      style={isLocked && styles.dimmed}
    />
  );
}

/** Opens the list of months. */
export const TimeLineButton = ({ disabled }: { readonly disabled: boolean }) => (
  <IconButton
    name="timeline"
    size={22}
    accessibilityLabel={t('select-date')}
    disabled={disabled}
    onPress={navToSceneCb.mediaTimeLine}
    style={disabled && styles.dimmed}
  />
);

/**
 * Half the minimum height as radius gives the filter fully round ends at that height.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    height: MEDIA_TAB_HEIGHT,
  },
  switcher: {
    flexDirection: 'row',
    flexShrink: 1,
    alignItems: 'center',
    gap: 4,
    minHeight: MIN_TOUCH_SIZE,
    paddingLeft: 12,
    paddingRight: space[1],
    borderRadius: MIN_TOUCH_SIZE / 2,
  },
  filter: { flexShrink: 1 },
  waiting: { width: MIN_TOUCH_SIZE },
  dimmed: { opacity: 0.4 },
});
