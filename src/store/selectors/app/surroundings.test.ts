/*
 * Checks that the window's record keeps its identity, which `toBe` compares, until a changed width
 * brings a record with the new size.
 */
import { expect, test } from 'vitest';
import { getDeviceDimensions, getDeviceWidth } from './surroundings';

test('the size of the window is the same record until the window has another size', () => {
  const before = getDeviceDimensions();
  expect(getDeviceDimensions()).toBe(before);
  window.innerWidth += 100;
  expect(getDeviceDimensions()).toEqual({ ...before, width: before.width + 100 });
  expect(getDeviceWidth()).toBe(before.width + 100);
});
