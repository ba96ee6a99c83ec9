/*
 * These tests render `MonthGrid` in a window of 360 by 800, scroll it or hand it changed props,
 * and read from the drawn rows where a photo stands. Several of them check that the photo being
 * looked at keeps its place while others come or go above it. `show` returns the function that
 * changes the props; it merges them into those of the first render, so nothing carries over from
 * one change to the next. The last test drives `createGesture` directly, without rendering.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { withStore } from '@/components/testing/withStore';
import type { FileRecord } from '@/store/state/content/records';
import { createGesture } from './controls';
import { MonthGrid, type MonthGridProps } from './MonthGrid';
import type { GridSelection } from './types';

vi.mock('@/components/pictures/Picture', () => ({ Picture: () => null }));
// Only the width is replaced. The real `Rows` stays in use, since the tests depend on where it
// puts the rows and what it holds in place.
vi.mock('@/components/rows/Rows', async (original) => ({ ...(await original<object>()), useRowsWidth: () => 360 }));
vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 360, height: 800, scale: 1, fontScale: 1 });
beforeEach(() => void vi.useFakeTimers());

/**
 * Height of a grid row with three columns at a width of 360, the unit in which the tests count
 * places.
 */
const ROW = 121;

/** Photos of a month of 2026, named "03/0", "03/1" and so on. */
const photos = (month: string, count: number, from = 0) =>
  Array.from({ length: count }, (_, index): FileRecord => {
    // Lower numbers stand for newer photos, so `from` leaves names free for those that a later
    // change puts in front.
    const id = `${month}/${from + index}`;
    return { id, name: id, mimeType: 'image/jpeg', image: { date: `2026-${month}-01T00:00:00Z` } };
  });

function show(first: Partial<MonthGridProps>) {
  const { store } = withStore(null);
  const grid = (props: typeof first) => (
    <Provider store={store}>
      <MonthGrid data={undefined} isMosaicGrid={false} density={3} testID="grid" {...first} {...props} />
    </Provider>
  );
  // Strict mode renders twice, which would show if a render changed what `useRows` remembers
  // before it is drawn.
  const { rerender } = render(grid({}), { reactStrictMode: true });
  return (props: typeof first) => rerender(grid(props));
}

const list = () => screen.getByTestId('grid');
const header = () => screen.getByTestId('sticky-header');

function scroll(y: number) {
  list().scrollTop = y;
  fireEvent.scroll(list());
  act(() => void vi.advanceTimersByTime(200)); // until the list rests
}

/** How far below the top of the window the row of a photo stands. */
function placeOf(name: string) {
  // From the labelled element it is one step up to the cell, two to the row and three to the line
  // that `Rows` places by its `top`. In the mosaic this is therefore the place of the row, not of
  // the cell within it.
  const line = screen.getByLabelText(name).parentElement?.parentElement?.parentElement;
  return Number.parseFloat(line?.style.top ?? '') - list().scrollTop;
}

test('the header names the month under it, and nothing in an empty list', () => {
  const change = show({ data: [...photos('03', 6), ...photos('02', 60)] });
  expect(screen.getAllByText('Mar 2026')).toHaveLength(1);
  // Six photos fill two rows, so at 20 further the title of February is the first row on screen.
  // It has no files, and the header takes the month of the row before it. At 50 further the title
  // has gone under the header.
  scroll(2 * ROW + 20);
  expect(header().textContent).toBe('Mar 2026');
  scroll(2 * ROW + 50);
  expect(header().textContent).toBe('Feb 2026');
  change({ data: [] });
  expect(header().textContent).toBe('');
});

test('after a jump it opens at the month, and newer pages come in above without anything moving', () => {
  const onNewer = vi.fn();
  // The 90 photos of April make 30 rows, more than the three windows (2400) within which a newer
  // page is asked for. That is why opening at March asks for none, and scrolling to 40 does.
  const data = [...photos('04', 90, 100), ...photos('03', 90)];
  const change = show({ data, startMonth: '2026-03', onNewer });
  expect([placeOf('03/0'), header().textContent]).toEqual([0, 'Mar 2026']);
  expect(onNewer).not.toHaveBeenCalled();

  scroll(40);
  expect(onNewer).toHaveBeenCalledOnce();
  change({ data: [...photos('05', 9), ...photos('04', 100), ...data], onNewer: undefined });
  // 100 is no multiple of three, so a fresh layout would put 04/100 second in its row. April is on
  // screen and keeps its rows, so 04/100 still begins one and 04/103 the next.
  expect(['04/100', '04/102', '04/103'].map(placeOf)).toEqual([-40, -40, ROW - 40]);
});

test('a page that did not come is asked for again when its end is reached again', () => {
  const [onNewer, onOlder] = [vi.fn(), vi.fn()];
  const asked = () => [onNewer.mock.calls.length, onOlder.mock.calls.length];
  show({ data: photos('03', 60), onNewer, onOlder });
  // 60 photos make 20 rows, 2420 in all, and the last offset is 1620. The whole list lies within
  // the eight windows of `olderAfterJump`, so the first older page is asked for at once. After
  // that only a fresh arrival at an end counts: 1620 twice, then 0 twice.
  const end = 20 * ROW - 800;
  const seen = [100, end, end - 100, end, 100, 0, 100, 0].map((y) => {
    scroll(y);
    return asked();
  });
  expect(seen).toEqual([
    [0, 1],
    [0, 2],
    [0, 2],
    [0, 3],
    [0, 3],
    [1, 3],
    [1, 3],
    [2, 3],
  ]);
});

test('new photos show at once at the top, and further down they leave the place as it is', () => {
  const data = photos('03', 300, 100);
  const change = show({ data });
  change({ data: [...photos('04', 1), ...data] });
  expect(placeOf('04/0')).toBe(0);

  // One row of April, 50 for the title of March and 20 rows bring 03/160 to the top edge. With 100
  // more photos before it, it comes second in its row, after 03/159, and that row has to stand at
  // the edge.
  scroll(ROW + 50 + 20 * ROW);
  change({ data: [...photos('03', 100), ...data] });
  expect(placeOf('03/160')).toBe(0);
  change({ data, isMosaicGrid: true });
  expect(placeOf('03/160')).toBe(0);
  // Another `listKey` mounts the rows anew, so the list begins at its first photo again.
  change({ data, listKey: 'videos' });
  expect(placeOf('03/100')).toBe(0);
});

test('whoever looks at a photo keeps it in view while a backup brings newer ones of its month one by one', () => {
  const data = photos('03', 400);
  const change = show({ data: data.slice(20) });
  scroll(20 * ROW);
  const before = placeOf('03/80');
  // Each new photo shifts 03/80 by one cell, and after three it begins the next row down. The list
  // has to hold on to the same photo throughout: if it took the first one of the top row afresh
  // each time, 03/80 would slip down a row.
  for (let left = 19; left >= 0; left--) change({ data: data.slice(left) });
  expect(placeOf('03/80')).toBe(before);
});

test('what stands above the photos, such as albums, stays on show when the first photo of a month comes in', () => {
  const data = photos('03', 300);
  const change = show({ data, lead: { height: 200, content: null }, noStickyHeader: true });
  // The lead is still the top row at 20, and its key is what holds the place. The row of April
  // then comes in where that of March stood.
  scroll(20);
  const before = placeOf('03/0');
  change({ data: [...photos('04', 1), ...data] });
  expect(placeOf('04/0')).toBe(before);
});

test('photos that come or go above the window leave the shapes of the mosaic as they are', () => {
  const data = photos('03', 120, 100);
  const change = show({ data, isMosaicGrid: true });
  scroll(3000);
  const shapes = () =>
    data.flatMap(({ name }) => {
      const cell = screen.queryByLabelText(name)?.parentElement;
      // Photos that are not drawn are left out. The style of the cell is compared too, since a row
      // could keep its place and still change its shape.
      return cell && Math.abs(placeOf(name)) < 600 ? `${name} ${placeOf(name)} ${cell.style.cssText}` : [];
    });
  const before = shapes();
  // Without this, two empty lists would pass as equal.
  expect(before.length).toBeGreaterThan(3);
  change({ data: [...photos('03', 2), ...data] });
  expect(shapes()).toEqual(before);
  // This starts from the first props again, so the two added photos go together with 03/100.
  change({ data: data.slice(1) });
  expect(shapes()).toEqual(before);
});

test('a press opens a photo, in select mode it is only reported, and a removed photo takes none', () => {
  const onItemSelected = vi.fn();
  const data = [...photos('03', 3), ...photos('02', 1)];
  const change = show({ data, onItemSelected, removedItems: ['02/0'] });
  fireEvent.click(screen.getByRole('button', { name: '03/1' }));
  // The fourth photo, 02/0, is removed and has no thumbnail.
  expect(screen.getAllByTestId('image-thumbnail')).toHaveLength(3);

  const selection: GridSelection = {
    isSelected: (id) => id === '03/0',
    ofMonth: (month) => ({ selected: month === '2026-03', isAllFilesRemoved: month === '2026-02' }),
    onSelectItem: vi.fn(),
    onSelectMonth: vi.fn(),
  };
  change({ selection });
  fireEvent.click(screen.getByRole('checkbox', { name: '03/2' }));
  expect(screen.getAllByRole('checkbox').map(({ ariaChecked }) => ariaChecked)).toEqual(['true', 'false', 'false']);
  fireEvent.click(within(header()).getByText('Deselect all'));
  // All files of February are removed, so this press must not reach `onSelectMonth`. The single
  // call expected below comes from the header.
  fireEvent.click(within(list()).getByText('Select all'));
  expect(onItemSelected.mock.calls).toEqual([['03/1']]);
  expect(selection.onSelectItem).toHaveBeenCalledExactlyOnceWith(data[2]);
  expect(selection.onSelectMonth).toHaveBeenCalledExactlyOnceWith('2026-03');
});

test('the controls follow half a window of scrolling, but not rows that come in, nor in select mode', () => {
  const turns: boolean[] = [];
  const { follow } = createGesture((isDown) => turns.push(isDown));
  const go = (offset: number, { isRelaid = false, isLocked = false } = {}) =>
    follow({ offset, contentHeight: 9000, height: 800, firstRow: 0, lastRow: 0, isRelaid }, isLocked);
  for (const offset of [0, 400]) go(offset);
  expect(turns).toEqual([]);
  // The way to 400 was exactly half the height, which is not enough. At 1000 the sum passes it and
  // the controls turn, then the 500 back up falls into their rest of 300 ms and is not counted.
  for (const offset of [1000, 500]) go(offset);
  expect(turns).toEqual([true]);
  vi.advanceTimersByTime(300);
  // A relaid place is not counted as a way but becomes the new starting point, and so does a
  // locked one. The next way up is therefore 4000 to 3500, which is more than 400.
  go(5000, { isRelaid: true });
  go(4000, { isLocked: true });
  expect(turns).toEqual([true]);
  go(3500);
  expect(turns).toEqual([true, false]);

  // The phone learns that its clock was an hour fast.
  vi.setSystemTime(Date.now() - 3_600_000);
  // The rest is measured with `performance.now()`, which a changed system time leaves alone.
  // Measured by the date, it would last an hour longer.
  vi.advanceTimersByTime(300);
  go(4500);
  expect(turns).toEqual([true, false, true]);
});
