import { render, waitFor } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';
import { Rows } from '@/components/rows/Rows';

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
