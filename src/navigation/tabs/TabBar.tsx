import { memo, useEffect, useState } from 'react';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { Icon } from '@/components/icons/Icon';
import { Breadcrumb, noteOfNews } from '@/components/kit/marks';
import { configureNextLayoutAnimation } from '@/components/motion/layoutAnimation';
import { NavigationBar } from '@/components/page/NavigationBar';
import { useTheme } from '@/components/theme/useTheme';
import { TAB_ICONS } from '@/config/constants';
import { isTablet } from '@/config/phone';
import { t } from '@/i18n/t';
import { isScreenRead, reducesMotion } from '@/platform/appearance';
import { store } from '@/store/access';
import { settingsActions } from '@/store/actions/app/settings';
import { familyTab } from '@/store/actions/content/family';
import { files } from '@/store/actions/content/files';
import { media } from '@/store/actions/content/timeline';
import { getConnectionTrouble, getCurrentDeviceID, getFilesHistory, getSelectModeVisible } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { hasBreadcrumb } from '../drawer/selectors';
import { getCurrentScene, jump, refresh } from '../nav';
import type { Route } from '../router/route';
import { getHasList, getIsBelowTop, getIsTabBarHidden, getTabBarState } from './selectors';
import { TABS, type TabKey } from './tabs';

const HEIGHT = 50;
const COLLAPSE = 200;
const SHOW_AGAIN_AFTER = 300;

function openActivity() {
  const state = store.getState();
  if (getCurrentScene() === 'activity' && getIsBelowTop(state))
    store.dispatch(files.onGoToRootFolder(getFilesHistory(state).size));
  jump('activity');
  // While the box cannot answer nothing would come in, so the dot stays until it can.
  if (hasBreadcrumb(state, 'activity') && !getConnectionTrouble(state)) {
    store.dispatch(settingsActions.onRemoveBreadcrumbs('activity', getCurrentDeviceID(state)));
    store.dispatch(familyTab.onRefreshFamilyTab({ isManualRefresh: false }));
  }
  setTimeout(() => refresh({ hideTabBarProp: false }), SHOW_AGAIN_AFTER);
}

function openAlbums() {
  store.dispatch(media.onMediaRefreshAlbums());
  jump('albumsTab');
}

const OPENERS: Readonly<Record<TabKey, () => void>> = {
  activity: openActivity,
  mediaView: () => jump('mediaView'),
  albumsTab: openAlbums,
};

/**
 * An iPhone calls nothing a tab by itself, but what lies in such a bar. It knows the bar by this name alone, and builds no
 * view that has nothing but a name and a place.
 */
const TAB_LIST: ViewProps = Platform.select<ViewProps>({
  ios: { accessibilityRole: 'tabbar', collapsable: false },
  default: { role: 'tablist' },
});

/** Whoever hears the page cannot see that the bar would be back a little further up, so for them it stays. */
const givesWay = ({ params }: Route) => !!params?.hideTabBarProp && !isScreenRead();

/** Switches between the tabs. A tab that scrolls asks for its room with the param `hideTabBarProp`. */
export function TabBar({ tab }: { readonly tab: Route }) {
  const { bgClr, borderClr } = useTheme();
  const { hasActivityNews, hasAlbumNews, isCreatingAnAlbum } = useSelector(getTabBarState);
  const isHidden = useSelector((state: RootState) => getIsTabBarHidden(state, tab.routeName));
  const hasList = useSelector((state: RootState) => getHasList(state, tab.routeName));
  const isCollapsed = useIsCollapsed(givesWay(tab), hasList);
  if (isHidden) return null;

  const news: Readonly<Record<TabKey, boolean>> = {
    activity: hasActivityNews,
    mediaView: false,
    albumsTab: hasAlbumNews,
  };
  return (
    <View
      aria-hidden={isCollapsed}
      style={[styles.bar, !reducesMotion() && styles.moving, bgClr.primary, isCollapsed && styles.collapsed]}
    >
      <View style={[styles.rule, borderClr.quaternary]} />
      <View {...TAB_LIST} style={[styles.tabs, isTablet && styles.tabletTabs]}>
        {TABS.map(({ key, icon, label }) => (
          <Touchable
            key={key}
            role="tab"
            aria-selected={key === tab.routeName}
            accessibilityLabel={t(label)}
            spokenNote={noteOfNews(news[key])}
            testID={t(label)}
            disabled={!!isCreatingAnAlbum}
            onPress={OPENERS[key]}
            style={styles.tab}
          >
            <TabIcon iconName={icon} isFocused={key === tab.routeName} hasNews={news[key]} />
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/**
 * As high as the two bars over a tab. Where a dialog has taken their place it lies beneath that dialog, so that the list does
 * not jump.
 */
export function RoomOfBars({ tab }: { readonly tab: Route }) {
  const isTabBarHidden = useSelector(getSelectModeVisible) || givesWay(tab);
  return (
    <>
      <NavigationBar noBorder />
      {!isTabBarHidden && <View style={styles.bar} />}
    </>
  );
}

/** Follows the tab's wish, but returns when its list gives way to a message: nothing may be left to scroll back. */
function useIsCollapsed(isAsked: boolean, hasList: boolean) {
  const [isCollapsed, setIsCollapsed] = useState(false);
  const [seen, setSeen] = useState({ isAsked, hasList, isDue: isAsked });
  if (seen.isAsked !== isAsked) setSeen({ isAsked, hasList, isDue: isAsked });
  else if (seen.hasList !== hasList) setSeen({ isAsked, hasList, isDue: seen.isDue && hasList });

  useEffect(() => {
    if (seen.isDue === isCollapsed) return;
    configureNextLayoutAnimation(COLLAPSE);
    setIsCollapsed(seen.isDue);
  }, [seen.isDue, isCollapsed]);
  return isCollapsed;
}

interface TabIconProps {
  readonly iconName: keyof typeof TAB_ICONS;
  readonly isFocused: boolean;
  readonly hasNews: boolean;
}

const TabIcon = memo(({ iconName, isFocused, hasNews }: TabIconProps) => {
  const { tintClr } = useTheme();
  const { tintColor } = isFocused ? tintClr.theme : tintClr.quinary;
  return (
    <View style={styles.icon}>
      <Icon name={TAB_ICONS[iconName]} size={26} color={tintColor} />
      {hasNews && <Breadcrumb position={styles.dot} />}
      {isFocused && <View style={[styles.underline, { backgroundColor: tintColor }]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { height: HEIGHT, justifyContent: 'flex-end', overflow: 'hidden' },
  // A browser has no animation of layouts, and would let the keyboard into a bar that is only cut off.
  moving: Platform.select<object>({
    web: { transitionDuration: `${COLLAPSE}ms`, transitionProperty: 'height, opacity' },
    default: {},
  }),
  // Android stops clipping a view that has no height at all.
  collapsed: Platform.select<object>({
    // Only here, or the bar would come back later than the rest of a page that was covered.
    web: { height: 0, opacity: 0, visibility: 'hidden', transitionProperty: 'height, opacity, visibility' },
    android: { height: 0.5, opacity: 0 },
    default: { height: 0 },
  }),
  rule: { position: 'absolute', left: 0, right: 0, bottom: 0, borderBottomWidth: StyleSheet.hairlineWidth },
  tabs: { flexDirection: 'row' },
  tabletTabs: { width: 375, maxWidth: '100%', alignSelf: 'center' },
  tab: { flex: 1, alignItems: 'center', borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  icon: { width: 64, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  dot: { top: 2, right: 6 },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 2, borderRadius: 1 },
});
