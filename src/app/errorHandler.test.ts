/*
 * Checks that the installed error handler passes fatal errors alone to the phone's own handler, at
 * once on iOS and after 500 ms on Android.
 */
import { expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import type { ErrorHandler } from '@/platform/errors/types';

/** The app's handler on a phone, and what the phone's own one has been given. */
async function installOn(os: 'android' | 'ios') {
  const reported = vi.fn();
  let handler: ErrorHandler = () => {};
  // doMock is not hoisted and touches later imports alone, so it has to come before loadAs imports
  // errorHandler.
  vi.doMock('@/platform/errors', () => ({
    replaceErrorHandler: (replace: (previous: ErrorHandler) => ErrorHandler) => {
      handler = replace(reported);
    },
  }));
  const { init } = await loadAs({ phone: { os } }, () => import('./errorHandler'));
  init();
  return { handle: handler, reported };
}

test.each([
  ['ios', 0],
  ['android', 500],
] as const)('on %s a fatal error reaches the phone after %i ms, and any other is dropped', async (os, wait) => {
  vi.useFakeTimers();
  const { handle, reported } = await installOn(os);
  handle('harmless', false);
  handle('fatal', true);
  expect(reported).toHaveBeenCalledTimes(wait ? 0 : 1);
  vi.advanceTimersByTime(wait);
  // A second entry here would be the harmless error getting through.
  expect(reported.mock.calls).toEqual([['fatal', true]]);
  vi.useRealTimers();
});
