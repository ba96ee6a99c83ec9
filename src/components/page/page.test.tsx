import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { pulseOf } from '../motion/pulse';
import { withStore } from '../testing/withStore';

test.each([
  ['pvo', true],
  ['crh', false],
] as const)('whether the bar of %s shows the path of a folder', async (PROJECT_TYPE, isShown) => {
  const { NavigationBar } = await loadAs({ build: { PROJECT_TYPE } }, () => import('./NavigationBar'));
  render(withStore(<NavigationBar title="Taxes" closeButton isShowHistoryPath historyPath="Home/Taxes" />).element);
  expect(screen.queryByText('Home/Taxes') !== null).toBe(isShown);
  expect(screen.queryByRole('button')).toBeNull();
});

test('the largest dash of the spinner travels around the ring, with a tail of shrinking ones', () => {
  const sizesOf = (dash: number) => pulseOf(dash, 5).outputRange.map((size) => Number(size.toFixed(2)));
  expect(sizesOf(0)).toEqual([0.4, 1.2, 1, 0.8, 0.6, 0.4]);
  expect(sizesOf(4)).toEqual([1.2, 1, 0.8, 0.6, 0.4, 1.2]);
});
