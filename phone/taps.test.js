import { fireEvent, render, screen } from '@testing-library/react-native';
import { leading, ownTap } from '@/components/button/leading';
import { Touchable } from '@/components/button/Touchable';

test.each([
  ['the halves of a double tap, of which it hears late', { leading, ownTap }, 200, 2000, 1],
  ['two quick taps, of which it hears at once', { ownTap }, 400, 0, 2],
  ['two taps before anybody could see what the first has done', { leading }, 400, 0, 1],
])('a phone that is busy knows %s', (_, guards, lifted, heard, expected) => {
  for (const guard of Object.values(guards)) {
    const act = jest.fn();
    render(<Touchable testID="control" onPress={guard(act)} />);
    const at = performance.now() + 10_000;
    for (const tap of [0, 1]) {
      jest.spyOn(performance, 'now').mockReturnValue(at + tap * heard);
      const nativeEvent = { pageX: 100, pageY: 200, timestamp: at + tap * lifted };
      fireEvent.press(screen.getByTestId('control'), { nativeEvent });
    }
    jest.restoreAllMocks();
    screen.unmount();
    expect(act).toHaveBeenCalledTimes(expected);
  }
});
