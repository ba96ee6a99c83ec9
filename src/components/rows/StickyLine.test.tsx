/*
 * Checks the phone's sticky title by setting the shared position by hand and reading the shift it
 * is drawn with.
 */
import { act, render, screen } from '@testing-library/react';
import { Animated, Text } from 'react-native';
import { expect, test } from 'vitest';
import { Position } from './contexts';

// With its ending, or the browser's would be taken.
const { StickyLine } = await import('./StickyLine.tsx' as './StickyLine');

test('on a phone a title follows the list until its section ends', () => {
  const position = new Animated.Value(0);
  render(
    <Position value={position}>
      <StickyLine top={1000} height={50} sectionEnd={1500} onFocus={() => {}}>
        <Text>June</Text>
      </StickyLine>
    </Position>,
  );
  const moved = (to: number) => {
    act(() => position.setValue(to));
    return screen.getByText('June').parentElement?.style.transform;
  };
  // The title can travel 1500 - 1000 - 50 = 450. It rests until 1000, is 200 down at 1200, and
  // stops at 450.
  expect([900, 1000, 1200, 1450, 2000].map(moved)).toEqual([0, 0, 200, 450, 450].map((way) => `translateY(${way}px)`));
});
