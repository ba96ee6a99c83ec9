import { act, screen } from '@testing-library/react-native';
import { AppRegistry, Platform } from 'react-native';
import { launchSignedIn, PATIENTLY, press, pressFound } from './app';

test('the app starts, signs in, shows the photos, keeps the session and changes its language', async () => {
  const complaints = jest.spyOn(console, 'error');
  await launchSignedIn();
  expect(AppRegistry.getAppKeys()).toEqual(expect.arrayContaining(['main', 'sorelo']));
  expect(require('@/platform/device').device.os).toBe(Platform.OS);

  await press('tab', 'Photos');
  await screen.findByTestId('timeline', {}, PATIENTLY);

  await act(() => require('@/app/store').store.persistor.flush());
  expect(await require('@/platform/vault').vault.get('tokens')).toContain('refreshToken');

  await press('button', 'Menu');
  // The drawer is shown by an animation that only a phone runs.
  await pressFound(() => screen.getByTestId('Settings', { includeHiddenElements: true }));
  await press('button', /^Language/);
  // On iOS that row leads to the phone's own settings.
  if (Platform.OS === 'ios') await act(() => require('@/navigation/nav').navToScene('appLanguagePage'));
  for (const name of [/^Deutsch/, 'Confirm', 'Zurück', 'Zurück']) await press('button', name);
  await screen.findByRole('tab', { name: 'Fotos' }, PATIENTLY);
  expect(complaints).not.toHaveBeenCalled();
});
