import { fireEvent, render, screen } from '@testing-library/react-native';
import { leading, ownTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';

test.each([
  ['the halves of a double tap', 200, ['once']],
  ['two quick taps', 400, ['once', 'twice']],
])('a phone that is busy tells %s by when the finger lifted, however late it hears', (_, gap, expected) => {
  for (const guard of [leading, ownTap]) {
    const words = ['once', 'twice'];
    const acted = [];
    render(<Touchable testID="control" onPress={guard(() => acted.push(words.shift()))} />);
    const at = performance.now() + 10_000;
    // It hears of both at once, or of the second long after the first.
    for (const [tap, heard] of [0, 2000].entries()) {
      jest.spyOn(performance, 'now').mockReturnValue(at + (gap > 300 ? 500 : heard));
      const nativeEvent = { pageX: 100, pageY: 200, timestamp: at + tap * gap };
      fireEvent.press(screen.getByTestId('control'), { nativeEvent });
    }
    jest.restoreAllMocks();
    screen.unmount();
    expect(acted).toEqual(expected);
  }
});

test('a tap counts after a press that the app has timed itself, though the phone has slept and its touches are behind', () => {
  const act = jest.fn();
  const press = leading(act);
  jest.spyOn(performance, 'now').mockReturnValue(1e9);
  press();
  render(<Touchable testID="control" onPress={press} />);
  fireEvent.press(screen.getByTestId('control'), { nativeEvent: { pageX: 100, pageY: 200, timestamp: 1e6 } });
  jest.restoreAllMocks();
  expect(act).toHaveBeenCalledTimes(2);
});
