import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { pull } from '../testing/pull';
import { withStore } from '../testing/withStore';
import { ListState, type ListStateProps } from './ListState';

const show = (props: ListStateProps) => render(withStore(<ListState headerText="Nothing" {...props} />).element);

test.each([
  ['crh', { errored: true }, 'error', 144],
  ['crh', { errored: true, albumsTabEmpty: true, squeezeImage: true }, 'error', 120],
  ['crh', { errored: true, fileExplorerEmpty: true }, 'emptyFolder', 144],
  ['crh', { albumsTabEmpty: true }, 'noAlbums', 202],
  ['crh', { noSearchResults: true, squeezeImage: true }, undefined, 202],
  ['pvo', { defaultImage: true }, 'nothingYet', 57],
] as const)('the picture of %s for %o', async (PROJECT_TYPE, flags, picture, size) => {
  const { pictureOf, pictureSizeOf } = await loadAs({ build: { PROJECT_TYPE } }, () => import('./ListState'));
  expect([pictureOf(flags), pictureSizeOf(flags)]).toEqual([picture, size]);
});

test('a failed list can be asked for again, and shows only a spinner meanwhile', () => {
  const onRefresh = vi.fn();
  const { unmount } = show({ errored: true, onRefresh });
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(onRefresh.mock.calls).toEqual([[]]);

  unmount();
  show({ errored: true, loading: true });
  expect(screen.queryByRole('progressbar')).not.toBeNull();
  expect(screen.queryByRole('button')).toBeNull();
});

test('a list that comes at once is not preceded by the flash of a spinner', () => {
  vi.useFakeTimers();
  show({ loading: true });
  const opacity = () => getComputedStyle(screen.getByRole('progressbar')).opacity;
  act(() => void vi.advanceTimersByTime(250));
  expect(opacity()).toBe('0');
  act(() => void vi.advanceTimersByTime(100));
  expect(opacity()).not.toBe('0');
  vi.useRealTimers();
});

test.each<[ListStateProps, string[]]>([
  [{}, ['refresh']],
  [{ pullToRefreshVisibility: true }, ['close mediaToast', 'refresh']],
  [{ firmwareUpgradeImage: true }, []],
  [{ mediaList: true }, []],
])('a pull at %o', (props, expected) => {
  const calls: string[] = [];
  show({
    ...props,
    currentScene: 'mediaToast',
    onPullToRefreshToastClose: (location) => calls.push(`close ${location}`),
    onRefresh: () => calls.push('refresh'),
  });
  pull(screen.getByText('Nothing'));
  expect(calls).toEqual(expected);
});
