import { useEffect, useRef, useState } from 'react';
import { rowsInView } from '@/components/rows/geometry/layOut';
import type { Place } from '@/components/rows/types';
import { isIOS } from '@/config/checks';
import type { ShownPost } from './selectors';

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
