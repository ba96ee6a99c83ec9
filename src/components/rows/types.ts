import type { ReactNode, Ref } from 'react';

/** Where to scroll: to a row, to an offset from the list's top, or to an offset from a row's top. */
export interface Target<Row> {
  readonly row?: Row;
  readonly offset?: number;
  readonly animated?: boolean;
}

export interface RowsHandle<Row> {
  scrollTo(target: Target<Row>): void;
}

/** Where a list stands: the offset from its top, the height of its window and of all it holds, and the rows on screen. */
export interface Place {
  readonly offset: number;
  readonly height: number;
  readonly contentHeight: number;
  readonly firstRow: number;
  readonly lastRow: number;
  /** Its rows or its height have changed, and nobody has scrolled. */
  readonly isRelaid?: boolean;
}

/** How the list keeps its place when its rows change. */
export interface Anchoring<Row> {
  /** The ids of what a row holds, for rows that are filled anew when something comes or goes. Else the row itself is followed. */
  readonly itemsOf?: (row: Row) => readonly string[];
  /** A list that stands at its very top shows the rows that come in above, in place of keeping those it showed. */
  readonly staysAtTop?: boolean;
}

/** Keeps the place of a list while that is not drawn, as without a network. Its host holds one for each list. */
export interface Bookmark {
  place?: unknown;
}

export interface Listeners<Row> extends Anchoring<Row> {
  readonly keyOf: (row: Row) => string;
  /** Called when the list has scrolled, or got other rows or another height. */
  readonly onScroll?: (place: Place) => void;
  /** One that is given later hears at once of an end that is near already. */
  readonly onNearEnd?: () => void;
  /** How many windows before the end `onNearEnd` is called. */
  readonly nearEnd?: number;
  /** Where it has one, the list opens there and not at its start. */
  readonly bookmark?: Bookmark;
}

/** Rows are drawn again when their record or `renderRow` changes, and laid out again when `heightOf` does: keep all three. */
export interface RowsProps<Row> extends Listeners<Row> {
  readonly rows: readonly Row[];
  /** The number of the row at which the list opens. */
  readonly startRow?: number;
  /** For rows full of pictures: it opens with those on screen, and draws those around them when it rests or scrolls. */
  readonly opensSparsely?: boolean;
  readonly heightOf: (row: Row) => number;
  readonly renderRow: (row: Row) => ReactNode;
  readonly header?: ReactNode;
  readonly footer?: ReactNode;
  readonly refreshing?: boolean;
  /**
   * Stays for as long as the list does, and does nothing where a pull is not wanted: when it comes or goes, Android builds
   * the scroller anew, which then no longer stands where its rows are drawn.
   */
  readonly onRefresh?: () => void;
  /** A finger begins to scroll. */
  readonly onScrollBeginDrag?: () => void;
  readonly testID?: string;
  readonly ref?: Ref<RowsHandle<Row>>;
}
