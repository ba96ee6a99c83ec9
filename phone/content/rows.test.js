import { render, waitFor } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';
import { Rows } from '@/components/rows/Rows';

test('a list whose rows grow, as from the grid to the mosaic, still shows the same ones', async () => {
  const rows = Array.from({ length: 100 }, (_, index) => String(index));
  const list = (heightOf) => (
    <Rows rows={rows} startRow={60} keyOf={(row) => row} heightOf={heightOf} renderRow={(row) => <Text>{row}</Text>} />
  );
  // Android lays out what was drawn only after it has scrolled, and goes no further than its content reaches until then.
  let [end, place] = [10_000, 0];
  jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(({ y }) => {
    place = Math.min(y, end);
  });
  const { rerender } = render(list(() => 100));
  expect(place).toBe(6000);
  rerender(list(() => 300));
  end = 30_000;
  await waitFor(() => expect(place).toBe(18_000));
});
