import { useCallback, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { Place } from '@/components/rows/types';
import { getSceneBeneathLock, refresh } from '@/navigation/nav';
import { useFocusCheck, useIsFocused } from '@/navigation/screens';
import type { TabKey } from '@/navigation/tabs/tabs';
import { getCurrentAppState } from '@/store/selectors';

/** How far a list must go before the controls follow. */
const STEP = 50;
/** How long the tab bar stays after a return to the app, wherever the list goes. */
const GRACE = 2000;

export interface Controls {
  readonly isButtonSmall: boolean;
  readonly isTabBarHidden: boolean;
  /** Where the list stood when it last went a whole step. */
  readonly from?: number;
}

export const IN_VIEW: Controls = { isButtonSmall: false, isTabBarHidden: false };

/** The tab bar goes on the way down and comes back on the way up; the button is small anywhere but at the top. */
export function controlsAt(before: Controls, place: Omit<Place, 'firstRow' | 'lastRow'>): Controls {
  const { offset, height, contentHeight, isRelaid } = place;
  const from = before.from ?? offset;
  const unchanged = { ...before, from };
  const end = contentHeight - height;
  // The room that the bar gives up would let a short list fit, and bring the bar back at once.
  const isShort = end < height / 2;

  if (offset < STEP && before.isButtonSmall) return { ...IN_VIEW, from: offset };
  if (isRelaid) return { ...before, from: offset };
  // A bounce is no way, and the next one begins at the end.
  if (offset > end) return { ...before, from: end };
  if (!before.isTabBarHidden && (offset < STEP || isShort)) return unchanged;
  // A scroller that has followed its rows stops on a whole pixel, which may lie a little further down.
  if (offset > Math.max(STEP, from + 1) && !before.isButtonSmall)
    return { isButtonSmall: true, isTabBarHidden: true, from: offset };
  return Math.abs(offset - from) > STEP ? { ...before, isTabBarHidden: offset > from, from: offset } : unchanged;
}

/** Takes the tab bar and a screen's action button out of the way of its list. `expand` brings both back. */
export function useCollapse() {
  const [isCollapsed, setIsCollapsed] = useState(false);
  const controls = useRef(IN_VIEW);
  const isTabBarHidden = useRef(false);
  const isInFront = useFocusCheck();
  const isBack = useIsFocused(isCollapsed);

  const show = useCallback(
    (next: Controls) => {
      controls.current = next;
      // The router would give the parameter to whichever scene is on show.
      if (!isInFront()) return;
      if (next.isTabBarHidden !== isTabBarHidden.current) refresh({ hideTabBarProp: next.isTabBarHidden });
      isTabBarHidden.current = next.isTabBarHidden;
      setIsCollapsed(next.isButtonSmall);
    },
    [isInFront],
  );
  // Whoever has deleted most of a folder in the viewer comes back to a list that is too short to scroll.
  useEffect(() => {
    if (isBack) show(controls.current);
  }, [isBack, show]);
  const onScroll = useCallback((place: Place) => show(controlsAt(controls.current, place)), [show]);
  const expand = useCallback(() => show(IN_VIEW), [show]);
  const hidesTabBar = useCallback(() => controls.current.isTabBarHidden, []);
  return { isCollapsed, onScroll, expand, hidesTabBar };
}

/** The same for the list of a tab, over which a return to the app brings both back. */
export function useCollapseOnTab(tab: TabKey) {
  const { isCollapsed, onScroll, expand, hidesTabBar } = useCollapse();
  const hasGrace = useRef(false);
  const isInBackground = useSelector(getCurrentAppState) === 'background';

  useEffect(() => {
    // Beneath another scene the bar cannot come back, and so must still do so on the way up.
    if (isInBackground || !hidesTabBar() || getSceneBeneathLock() !== tab) return undefined;
    expand();
    hasGrace.current = true;
    const endGrace = () => {
      hasGrace.current = false;
    };
    const timer = setTimeout(endGrace, GRACE);
    return () => {
      clearTimeout(timer);
      endGrace();
    };
  }, [isInBackground, tab, expand, hidesTabBar]);

  const follow = useCallback((place: Place) => void (hasGrace.current || onScroll(place)), [onScroll]);
  return { isCollapsed, onScroll: follow, expand };
}
