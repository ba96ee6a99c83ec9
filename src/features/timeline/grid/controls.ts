import { useCallback, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { Place } from '@/components/rows/types';
import { isAndroid } from '@/config/checks';
import { sceneKeys } from '@/config/sceneKeys';
import { getSceneBeneathLock, refresh } from '@/navigation/nav';
import { getCurrentAppState } from '@/store/selectors';

/** After the controls have moved they rest for so long. */
const REST = 300;
const SWITCH_MODE_LOCK = 1000;

let scrolledAt = Number.NEGATIVE_INFINITY;

/** On Android, select mode cannot be left while the list may still be moving. */
export const getIsAndroidSwitchModeLocked = () => isAndroid && performance.now() - scrolledAt < SWITCH_MODE_LOCK;

/** Follows a list, and tells `onTurn` whether it went down each time it has gone half its height one way. */
export function createGesture(onTurn: (isDown: boolean) => void) {
  let lastOffset: number | undefined;
  let [up, down] = [0, 0];
  let restsUntil = 0;
  const reset = () => {
    [up, down] = [0, 0];
    restsUntil = performance.now() + REST;
  };

  const follow = (place: Place, isLocked: boolean) => {
    // A bounce at the top is no way.
    const offset = Math.max(0, place.offset);
    const way = offset - (lastOffset ?? offset);
    lastOffset = offset;
    if (!way || place.isRelaid) return;
    scrolledAt = performance.now();
    if (isLocked || performance.now() < restsUntil) return;
    if (way > 0) down += way;
    else up -= way;
    // At the very top there is no way left to go up, so the controls come back there in any case.
    if (Math.max(up, down) <= place.height / 2 && place.offset > 0) return;
    reset();
    onTurn(way > 0);
  };
  return { follow, reset };
}

interface Surroundings {
  /** Another name is another list, which begins with the controls in view. */
  readonly listKey: string;
  readonly isEmpty: boolean;
  readonly isSelectMode: boolean;
  readonly onCollapse?: (isCollapsed: boolean) => void;
}

/** Takes the tab bar and the action button out of the way on the way down, and brings them back on the way up. */
export function useControls({ listKey, isEmpty, isSelectMode, onCollapse }: Surroundings) {
  const isInBackground = useSelector(getCurrentAppState) === 'background';
  const tell = useRef(onCollapse);
  tell.current = onCollapse;
  const isTabBarHidden = useRef(false);

  const collapse = useCallback((isCollapsed: boolean) => {
    tell.current?.(isCollapsed);
    const scene = getSceneBeneathLock();
    const isOnTab = scene === sceneKeys.mediaView || scene === sceneKeys.mediaTimeLine;
    // The bar is also shown from elsewhere, so every turn downwards hides it again.
    if (isOnTab && (isCollapsed || isTabBarHidden.current)) {
      isTabBarHidden.current = isCollapsed;
      refresh({ hideTabBarProp: isCollapsed });
    }
  }, []);
  const [gesture] = useState(() => createGesture(collapse));

  // Any change of these brings the controls back.
  useEffect(() => collapse(false), [listKey, isEmpty, isInBackground]);
  // A way that was begun before such a change does not count.
  useEffect(gesture.reset, [listKey, isSelectMode]);

  return (place: Place) => gesture.follow(place, isSelectMode);
}
