import { LayoutAnimation } from 'react-native';
import { expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';

vi.mock('react-native', async (original) => ({
  ...(await original<object>()),
  LayoutAnimation: { configureNext: vi.fn() },
}));

vi.mock('@/platform/appearance', () => ({ reducesMotion: () => false }));

test.each([
  ['android', [200, 300, 300]],
  ['ios', [200, 300]],
] as const)('on %s a change that follows closely on another is not animated', async (os, durations) => {
  const { configureNextLayoutAnimation } = await loadAs({ phone: { os } }, () => import('./layoutAnimation'));
  const configure = vi.mocked(LayoutAnimation.configureNext).mockClear();
  const askAt = (time: number, duration: number) => {
    vi.spyOn(performance, 'now').mockReturnValue(time);
    configureNextLayoutAnimation(duration);
  };

  askAt(0, 0.5);
  for (const time of [100, 101, 301]) askAt(time, 300);
  expect(configure.mock.calls.map(([{ duration }]) => duration)).toEqual(durations);
});
