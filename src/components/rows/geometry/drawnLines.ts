import { heightOf, topOf, totalHeight } from './layOut';
import { trackHeight } from './track';
import { drawnRows, type View } from './view';

/** A row to draw and its place on the track. */
interface DrawnLine {
  readonly index: number;
  readonly top: number;
  readonly height: number;
}

/** The rows near the window, and the one that holds the focus: without it in the document, keys would scroll no longer. */
function drawnIndexes(view: View<unknown>, focused: number) {
  const { first, last } = drawnRows(view);
  const drawn = new Set([focused]);
  for (let index = first; index <= last; index++) drawn.add(index);
  return [...drawn].filter((index) => index in view.layout.rows).sort((a, b) => a - b);
}

export function drawnLines(view: View<unknown>, focused: number): DrawnLine[] {
  const { layout, shift } = view;
  const track = trackHeight(totalHeight(layout));
  // What is drawn far from the window may lie beyond the track, and would lengthen it. It is not moved into the window.
  const windowEnd = view.position + view.height;
  return drawnIndexes(view, focused).map((index) => {
    const height = heightOf(layout, index);
    const top = Math.max(-height, Math.min(topOf(layout, index) - shift, Math.max(track - height, windowEnd)));
    return { index, top, height };
  });
}
