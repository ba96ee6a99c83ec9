import { countSections, heightOf, topOf, totalHeight } from './layOut';
import { trackHeight } from './track';
import { drawnRows, type View } from './view';

/** A row to draw and its place on the track. */
interface DrawnLine {
  readonly index: number;
  readonly top: number;
  readonly height: number;
  /** Of a row that sticks: where the section ends at whose top it stays. */
  readonly sectionEnd?: number;
}

/**
 * The rows near the window, the title of the section that reaches into them, and the row that holds the focus: without it
 * in the document, keys would scroll no longer.
 */
function drawnIndexes(view: View<unknown>, sections: readonly number[], focused: number) {
  const { first, last } = drawnRows(view);
  const drawn = new Set([sections[countSections(sections, first) - 1] ?? first, focused]);
  for (let index = first; index <= last; index++) drawn.add(index);
  return [...drawn].filter((index) => index in view.layout.rows).sort((a, b) => a - b);
}

export function drawnLines(view: View<unknown>, sections: readonly number[], focused: number): DrawnLine[] {
  const { layout, shift } = view;
  const track = trackHeight(totalHeight(layout));
  // What is drawn far from the window may lie beyond the track, and would lengthen it. It is not moved into the window.
  const windowEnd = view.position + view.height;
  const place = (index: number, room = 0) =>
    Math.max(-room, Math.min(topOf(layout, index) - shift, Math.max(track - room, windowEnd)));

  return drawnIndexes(view, sections, focused).map((index) => {
    const height = heightOf(layout, index);
    const section = countSections(sections, index);
    const sticks = sections[section - 1] === index;
    const sectionEnd = sticks ? place(sections[section] ?? layout.rows.length) : undefined;
    return { index, top: place(index, height), height, sectionEnd };
  });
}
