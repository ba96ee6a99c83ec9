import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { withStore } from '@/components/testing/withStore';
import { getUserName } from '@/storage/person';
import { SplashScreen } from './SplashScreen';

vi.mock('@/storage/person', () => ({ getUserName: vi.fn() }));

test.each([
  ['a returning person by name, exactly as it is written', 'Ada & <Bo> $1', 'Hello Ada & <Bo> $1'],
  ['everybody else with a welcome', null, 'Welcome to Cirrova Tamsel'],
])('greets %s', async (_, stored, greeting) => {
  vi.mocked(getUserName).mockResolvedValue(stored);
  render(withStore(<SplashScreen />).element);
  expect(await screen.findByText(greeting)).toBeTruthy();
});
