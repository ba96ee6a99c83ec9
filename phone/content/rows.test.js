/*
 * Checks that Rows keeps the same rows in view when the height above them changes, because rows
 * grow or new ones arrive. The mocked scrollTo records the place but stops at the end of the
 * content, and the tests move that end only after rendering again, as a late layout would. A
 * single early scroll therefore falls short.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Dimensions, ScrollView, Text, View } from 'react-native';
import { Rows } from '@/components/rows/Rows';

// The numbers are the row count, the first row shown and the grown height. Each target lies beyond
// the old end: 60 × 300 is 18000 against 10000, 86 × 150 is 12900 against 10000, and 6 × 400 is
// 2400 against 2000.
test.each([
  ['far down', 100, 60, 300],
  ['at its end', 100, 86, 150],
  ['in a short one', 20, 6, 400],
])(
  'a list whose rows grow, as from the grid to the mosaic, still shows the same ones %s',
  async (_, length, row, grown) => {
    const rows = Array.from({ length }, (_, index) => String(index));
    const list = (heightOf) => (
      <Rows
        rows={rows}
        startRow={row}
        keyOf={(name) => name}
        heightOf={heightOf}
        renderRow={(name) => <Text>{name}</Text>}
      />
    );
    // Android lays out what was drawn only after it has scrolled, and goes no further than its content reaches until then.
    let [end, place] = [length * 100, 0];
    jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(({ y }) => {
      place = Math.min(y, end);
    });
    const { rerender } = render(list(() => 100));
    expect(place).toBe(row * 100);
    rerender(list(() => grown));
    end = length * grown;
    await waitFor(() => expect(place).toBe(row * grown));
  },
);

test('whoever stands at the very end of a list still sees the same rows when others come in above', async () => {
  const rows = Array.from({ length: 100 }, (_, index) => String(index));
  const list = (shown) => (
    <Rows
      testID="list"
      rows={shown}
      keyOf={(name) => name}
      heightOf={() => 100}
      renderRow={(name) => <Text>{name}</Text>}
      footer={<View testID="foot" />}
    />
  );
  // The furthest offset: rows plus the footer of 96, less the window. Thirty more rows move it by
  // 3000.
  const endOf = ({ length }) => length * 100 + 96 - Dimensions.get('window').height;
  let [end, place] = [endOf(rows), endOf(rows)];
  const tellPlace = () =>
    fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: { contentOffset: { x: 0, y: place } } });
  const { rerender } = render(list(rows));
  fireEvent(screen.getByTestId('foot'), 'layout', { nativeEvent: { layout: { height: 96 } } });
  // The list has to hear that it stands at the end before the rows change.
  tellPlace();
  jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(({ y }) => {
    place = Math.min(y, end);
  });
  const more = [...Array.from({ length: 30 }, (_, index) => `new ${index}`), ...rows];
  rerender(list(more));
  end = endOf(more);
  tellPlace();
  await waitFor(() => expect(place).toBe(end));
});
