/*
 * Draws a long list by placing only the lines near the window on a track as tall as the list
 * needs. A layout is made from the rows and their heights, and an object made once per mounted
 * list keeps the scroll position and tells React when other lines are due. The scroller and the
 * measured header and footer report to that object, and it moves the scroller through the function
 * attached to it.
 */
import { use, useImperativeHandle, useLayoutEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { Dimensions, type ScrollView, useWindowDimensions, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Rushing, StillFor } from './contexts';
import { createScrolling } from './createScrolling';
import { drawnLines } from './geometry/drawnLines';
import { type Layout, layOut, totalHeight } from './geometry/layOut';
import { trackHeight } from './geometry/track';
import { relay } from './geometry/view';
import { Line } from './Line';
import { ListTop } from './ListTop';
import { Scroller } from './Scroller';
import { scrollbarWidth } from './scrollbarWidth';
import type { RowsProps } from './types';

/** How wide the rows are in a list as wide as the window. On a phone that is turned, notches and buttons lie beside it. */
export function useRowsWidth() {
  // Outside a safe area provider there are no insets, and both sides count as 0.
  const { left = 0, right = 0 } = use(SafeAreaInsetsContext) ?? {};
  return useWindowDimensions().width - left - right - scrollbarWidth();
}

/** A vertical list of rows whose heights are known ahead. Only those near its window are drawn. */
export function Rows<Row>(props: RowsProps<Row>) {
  const { rows, heightOf, keyOf, renderRow, footer, refreshing, onRefresh, testID, ref } = props;
  // Taken here to be drawn and measured as part of the header. The provider below clears it, or
  // the scroller would put it above the rows a second time.
  const top = use(ListTop);
  const header = top || props.header;
  // A key and not an index, which would mean another row once some come in above. If that row is
  // gone the index is -1.
  const [focusedKey, setFocusedKey] = useState<string>();
  const scroller = useRef<ScrollView>(null);

  const layout = useLayout(rows, heightOf);
  const focused = useMemo(
    () => (focusedKey === undefined ? -1 : rows.findIndex((row) => keyOf(row) === focusedKey)),
    [rows, keyOf, focusedKey],
  );

  // Made once, from the first layout and props. Later ones reach it through the effects below.
  const [scrolling] = useState(() => createScrolling(layout, Dimensions.get('window').height, props, props));
  // One that opens at a bookmark has its header from the start, or its rows would jump once that is measured.
  const [headerHeight, setHeaderHeight] = useState(header ? scrolling.headerHeight : 0);
  // The position counts from the first row and the scroller from the top of the header, so the
  // header's height is added.
  const [contentOffset] = useState(() => ({ x: 0, y: scrolling.drawn().position + headerHeight }));
  const drawn = useSyncExternalStore(scrolling.subscribe, scrolling.drawn);
  // When the rows change, the stored view still belongs to the old layout until the effects have
  // run. It is converted for this draw, so that its indexes fit the new rows.
  const view = drawn.layout === layout ? drawn : relay(drawn, layout, keyOf, props);

  // Without a dependency list this runs after each draw, so the callbacks in use are the latest
  // ones.
  useLayoutEffect(() => scrolling.listen(props));
  // Effects run in the order written, so on mounting the scroller is attached before the header's
  // height and the layout are handed over.
  useLayoutEffect(() => {
    scrolling.attach((y, animated) => scroller.current?.scrollTo({ y, animated }));
    return () => scrolling.attach(undefined);
  }, [scrolling]);
  useLayoutEffect(() => scrolling.resizeHeader(headerHeight), [scrolling, headerHeight]);
  useLayoutEffect(() => scrolling.relay(layout), [scrolling, layout]);
  useImperativeHandle(ref, () => ({ scrollTo: scrolling.scrollTo }), [scrolling]);

  return (
    <ListTop value={undefined}>
      <Scroller
        ref={scroller}
        contentOffset={contentOffset}
        onPosition={scrolling.scrolled}
        onLayout={({ nativeEvent }) => scrolling.resize(nativeEvent.layout.height)}
        refreshing={refreshing}
        onRefresh={onRefresh}
        onScrollBeginDrag={props.onScrollBeginDrag}
        testID={testID}
      >
        {header && (
          <View onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}>
            {top}
            {props.header}
          </View>
        )}
        <View style={{ height: trackHeight(totalHeight(layout)) }}>
          <StillFor value={scrolling.stillFor}>
            <Rushing value={view.rush !== 0}>
              {drawnLines(view, focused).map(({ index, ...place }) => {
                const row = rows[index] as Row;
                const id = keyOf(row);
                // With the row's own key a line survives a change of index. Two rows with the same
                // key would clash.
                return <Line key={id} id={id} row={row} renderRow={renderRow} onFocus={setFocusedKey} {...place} />;
              })}
            </Rushing>
          </StillFor>
        </View>
        <View onLayout={({ nativeEvent }) => scrolling.resizeFooter(nativeEvent.layout.height)}>{footer}</View>
      </Scroller>
    </ListTop>
  );
}

/**
 * Hands the layout before to the next one. It is made anew when the array or the function is a new
 * one, so callers should keep both as long as nothing has changed.
 */
function useLayout<Row>(rows: readonly Row[], heightOf: (row: Row) => number) {
  const last = useRef<Layout<Row>>(undefined);
  return useMemo(() => {
    last.current = layOut(rows, heightOf, last.current);
    return last.current;
  }, [rows, heightOf]);
}
