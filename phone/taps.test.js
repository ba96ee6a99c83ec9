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
