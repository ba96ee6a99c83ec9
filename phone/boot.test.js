import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppRegistry, Platform } from 'react-native';

const LONG = { timeout: 20_000 };
/** Buttons drop a press that follows another sooner. */
const BETWEEN_PRESSES = 350;

async function pressFound(find) {
  await act(() => new Promise((resolve) => setTimeout(resolve, BETWEEN_PRESSES)));
  fireEvent.press(await find());
}
const press = (role, name) => pressFound(() => screen.findByRole(role, { name }, LONG));

globalThis.__BUILD__ = JSON.parse(process.env.BUILD_RECORD);
const registered = jest.spyOn(AppRegistry, 'registerComponent');
const complaints = jest.spyOn(console, 'error');
require('../index');

test('the app starts, signs in, shows the photos, keeps the session and changes its language', async () => {
  expect(require('@/platform/device').device.os).toBe(Platform.OS);
  const Root = registered.mock.calls.find(([name]) => name === 'sorelo')[1]();
  render(<Root />);
  await press('button', 'I agree');
  await press('button', /^sign in/i);
  await press('tab', 'Photos');
  await screen.findByTestId('timeline', {}, LONG);

  await act(() => require('@/app/store').store.persistor.flush());
  expect(await require('@/platform/vault').vault.get('tokens')).toContain('refreshToken');

  await press('button', 'Menu');
  // The drawer is shown by an animation that only a phone runs.
  await pressFound(() => screen.getByTestId('Language', { includeHiddenElements: true }));
  for (const name of [/^Deutsch/, 'Confirm', 'Zurück']) await press('button', name);
  await screen.findByRole('tab', { name: 'Fotos' }, LONG);
  expect(complaints).not.toHaveBeenCalled();
}, 120_000);
