/*
 * Plays a swipe on the rendered Slider while 300 items arrive in front of the page on show, and
 * checks that it still ends on the neighbour of the same item.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Slider } from './Slider';

test.each([
  ['moves on', [200]],
  ['stands still', []],
])('a finger that turns the page still does so when the list grows before it, and the finger %s', (_, further) => {
  vi.useFakeTimers();
  const onPageChanged = vi.fn();
  const pages = (from: number) => Array.from({ length: 400 - from }, (_, at) => ({ id: `${from + at}` }));
  const slider = (from: number) => (
    <Slider
      media={pages(from)}
      page={310 - from}
      enabled
      hasKeys={false}
      onPageChanged={onPageChanged}
      renderItem={() => null}
    />
  );
  function finger(event: 'touchStart' | 'touchMove' | 'touchEnd', pageX: number) {
    vi.advanceTimersByTime(100);
    const changedTouches = [{ identifier: 0, pageX, pageY: 0 }];
    fireEvent[event](screen.getByTestId('slider'), {
      touches: event === 'touchEnd' ? [] : changedTouches,
      changedTouches,
    });
  }

  const { rerender } = render(slider(300));
  finger('touchStart', 900);
  finger('touchMove', 850);
  // The repeated 300 brings the speed to zero, so without a further move the place of the page
  // decides, not a flick.
  for (const pageX of [400, 300, 300]) finger('touchMove', pageX);
  // The item with id 310 goes from page 10 to page 310, so the turn has to report 311, not 11.
  rerender(slider(0));
  for (const pageX of further) finger('touchMove', pageX);
  finger('touchEnd', 200);
  expect(onPageChanged.mock.calls).toEqual([[311]]);
});
