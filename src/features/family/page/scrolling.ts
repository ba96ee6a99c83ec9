// What follows from scrolling the posts: the controls get out of the way, and a live photo in view moves.
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { rowsInView } from '@/components/rows/geometry/layOut';
import type { Place } from '@/components/rows/types';
import { isIOS } from '@/config/checks';
import { getSceneBeneathLock, refresh } from '@/navigation/nav';
import { useIsFocused } from '@/navigation/screens';
import { getCurrentAppState } from '@/store/selectors';
import { isFeedOnShow } from './commands';
import type { ShownPost } from './selectors';

/** The way in one direction that moves the tab bar, and the stretch that counts as the top. */
const STEP = 50;
const GRACE = 2000;

export interface Controls {
  /** Null for a moment after a return to the app, in which the tab bar stays. */
  readonly isTabBarHidden: boolean | null;
  readonly isButtonSmall: boolean;
  /** Where the list stood when the tab bar was last decided on. */
  readonly mark?: number;
}

export const AT_REST: Controls = { isTabBarHidden: false, isButtonSmall: false };

export function controlsAt(before: Controls, place: Omit<Place, 'firstRow' | 'lastRow'>): Controls {
  const { offset, height, contentHeight, isRelaid } = place;
  const { isTabBarHidden, isButtonSmall, mark = offset } = before;
  const same: Controls = { ...before, mark };
  const isShown = isTabBarHidden === false;
  if (offset < STEP && isButtonSmall) return { ...AT_REST, mark: offset };
  if (isRelaid) return { ...before, mark: offset };

  const isBouncing = offset + height > contentHeight;
  const isShort = contentHeight < 1.5 * height;
  if (isBouncing || (isShown && (isShort || offset < STEP))) return same;
  // A scroller that has followed its rows stops on a whole pixel, which may lie a little further down.
  if (isShown && !isButtonSmall && offset > Math.max(STEP, mark + 1)) {
    return { isTabBarHidden: true, isButtonSmall: true, mark: offset };
  }
  if (Math.abs(offset - mark) <= STEP) return same;
  return { isButtonSmall, isTabBarHidden: isTabBarHidden === null ? null : offset > mark, mark: offset };
}

export function useControls() {
  const [isButtonSmall, setIsButtonSmall] = useState(false);
  const controls = useRef(AT_REST);
  const isTabBarHidden = useRef(false);
  const lastOffset = useRef(0);
  const isBack = useIsFocused(isButtonSmall);
  const [move] = useState(() => (next: Controls) => {
    controls.current = next;
    if (!isFeedOnShow()) return;
    const isHidden = !!next.isTabBarHidden;
    if (isHidden !== isTabBarHidden.current) refresh({ hideTabBarProp: next.isTabBarHidden });
    isTabBarHidden.current = isHidden;
    setIsButtonSmall(next.isButtonSmall);
  });
  // Posts that went beneath a photo may leave a list that is too short to scroll.
  useEffect(() => {
    if (isBack) move(controls.current);
  }, [isBack, move]);
  // Whatever takes the list's place cannot be scrolled to bring the tab bar back.
  useEffect(() => () => move(AT_REST), [move]);

  const isInBackground = useSelector(getCurrentAppState) === 'background';
  useEffect(() => {
    // Beneath a photo the bar cannot come back, and so must still do so on the way up.
    if (isInBackground || !controls.current.isTabBarHidden || getSceneBeneathLock() !== 'activity') return;
    move({ isTabBarHidden: null, isButtonSmall: false });
    const endGrace = () => controls.current.isTabBarHidden === null && move(AT_REST);
    const grace = setTimeout(endGrace, GRACE);
    return () => {
      clearTimeout(grace);
      endGrace();
    };
  }, [isInBackground, move]);

  function followControls(place: Place) {
    if (place.offset !== lastOffset.current) move(controlsAt(controls.current, place));
    lastOffset.current = place.offset;
  }
  return { isButtonSmall, followControls };
}

/** A card is in view once so much of it has been on screen for so long. */
const SHARE_IN_VIEW = 0.85;
const REST = 200;

/** The id of the post that came into view last. Only iOS has live photos, so only there it is worth a drawing. */
export function useViewedPost(posts: readonly ShownPost[], heightOf: (post: ShownPost) => number) {
  const [viewedId, setViewedId] = useState<string>();
  const inView = useRef<readonly (string | undefined)[]>([]);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function choose(place: Place) {
    const ids = rowsInView(posts, heightOf, place, SHARE_IN_VIEW).map((index) => posts[index]?.id);
    const entered = ids.find((id) => !inView.current.includes(id));
    inView.current = ids;
    if (entered) setViewedId(entered);
  }

  function followView(place: Place) {
    clearTimeout(timer.current);
    if (isIOS) timer.current = setTimeout(choose, REST, place);
  }
  return { viewedId, followView };
}
