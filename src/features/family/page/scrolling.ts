// What follows from scrolling the posts: the controls get out of the way, and a live photo in view moves.
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { rowsInView } from '@/components/rows/geometry/layOut';
import type { Place } from '@/components/rows/types';
import { isIOS } from '@/config/checks';
import { useCollapse } from '@/features/files/list/useCollapse';
import { getSceneBeneathLock } from '@/navigation/nav';
import { getCurrentAppState } from '@/store/selectors';
import type { ShownPost } from './selectors';

/** How long after a return to the app the tab bar stays, wherever the list goes. */
const GRACE = 2000;

/** As in the other lists, but for that grace. */
export function useControls() {
  const { isCollapsed, onScroll, expand, hidesTabBar } = useCollapse();
  const hasGrace = useRef(false);
  // Whatever takes the list's place cannot be scrolled to bring the tab bar back.
  useEffect(() => expand, [expand]);

  const isInBackground = useSelector(getCurrentAppState) === 'background';
  useEffect(() => {
    // Beneath a photo the bar cannot come back, and so must still do so on the way up.
    if (isInBackground || !hidesTabBar() || getSceneBeneathLock() !== 'activity') return;
    expand();
    hasGrace.current = true;
    const endGrace = () => {
      hasGrace.current = false;
    };
    const grace = setTimeout(endGrace, GRACE);
    return () => {
      clearTimeout(grace);
      endGrace();
    };
  }, [isInBackground, expand, hidesTabBar]);

  const followControls = (place: Place) => hasGrace.current || onScroll(place);
  return { isButtonSmall: isCollapsed, followControls };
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
