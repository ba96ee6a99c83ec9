/*
 * A fake clock takes one mounted hook through being held, released, shown again, held and hidden,
 * each step starting from the state the last one left.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useFade } from './useFade';

/**
 * Hoisted together with the mock that reads it, and asked at each render, so the test can switch
 * it halfway.
 */
const reader = vi.hoisted(() => ({ isOn: false }));
vi.mock(import('@/platform/appearance'), async (original) => ({
  ...(await original()),
  isScreenRead: () => reader.isOn,
}));

test('controls stay while they are held, and go six seconds after they were last shown', ({ onTestFinished }) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { result, rerender } = renderHook((isHeld) => useFade(isHeld), { initialProps: true });
  const isShownAfter = (ms: number) => {
    act(() => vi.advanceTimersByTime(ms));
    return result.current.isShown;
  };
  expect(isShownAfter(10_000)).toBe(true);
  rerender(false);
  expect(isShownAfter(5000)).toBe(true);
  // Five seconds are already spent here: without a new wait the controls would go one second
  // later.
  act(result.current.show);
  expect([isShownAfter(5000), isShownAfter(1000)]).toEqual([true, false]);
  rerender(true);
  expect(isShownAfter(0)).toBe(true);
  // Hiding wins even while held, since only a change of the hold shows them again.
  act(result.current.hide);
  expect(isShownAfter(0)).toBe(false);

  reader.isOn = true;
  rerender(false);
  expect(isShownAfter(60_000), 'a screen reader would find no way to pause or close').toBe(true);
});
