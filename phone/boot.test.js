import { act, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, AppRegistry, Platform } from 'react-native';
import { ui } from '@/store/actions/app/ui';
import { launchApp, launchSignedIn, PATIENTLY, press, pressFound } from './app';

test('the app starts, signs in, shows the photos, keeps the session and changes its language', async () => {
  const complaints = jest.spyOn(console, 'error');
  await launchSignedIn();
  expect(AppRegistry.getAppKeys()).toEqual(expect.arrayContaining(['main', 'sorelo']));
  expect(require('@/platform/device').device.os).toBe(Platform.OS);

  await press('tab', 'Photos');
  await screen.findByTestId('timeline', {}, PATIENTLY);

  await act(() => require('@/app/store').store.persistor.flush());
  // Unsealing takes a moment, in which the app may draw something.
  expect(await act(() => require('@/platform/vault').vault.get('tokens'))).toContain('refreshToken');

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

test('a screen reader goes on in what has come up, and not in what lies beneath', async () => {
  const { closeAlert, drawAlert } = require('@/components/prompts/drawn');
  launchApp();
  const tab = () => screen.queryByRole('tab', { name: 'Fotos' });
  await waitFor(() => expect(tab()).toBeTruthy(), PATIENTLY);
  act(() => drawAlert({ title: 'Abmelden?', buttons: [] }));
  expect(tab()).toBeNull();
  act(closeAlert);
  expect(tab()).toBeTruthy();

  act(() => void require('@/app/store').store.dispatch(ui.onUnsupportedVideoOrAudio('Gespeichert')));
  const { calls } = AccessibilityInfo.announceForAccessibilityWithOptions.mock;
  expect(calls.map(([text]) => text)).toEqual(Platform.OS === 'ios' ? ['Gespeichert'] : []);

  await act(() => require('@/navigation/nav').navToScene('account'));
  const back = () => screen.queryByRole('button', { name: 'Zurück' });
  expect(back()).toBeTruthy();
  await pressFound(() => screen.findByTestId('edit-first-name', {}, PATIENTLY));
  expect(screen.getByTestId('input-for-name-edit')).toBeTruthy();
  expect(back()).toBeNull();
});

test('an iPhone reads out that the new passcode is wanted once more, and every phone that it was another one', async () => {
  launchApp();
  await act(() => require('@/navigation/nav').navToScene('setPasscode'));
  for (const digit of ['1', '2', '3', '4']) await press('button', digit);
  const wish = require('@/i18n/t').t('confirm-passcode');
  await screen.findByText(wish, {}, PATIENTLY);
  const { calls } = AccessibilityInfo.announceForAccessibilityWithOptions.mock;
  expect(calls.some(([text]) => text === wish)).toBe(Platform.OS === 'ios');

  const { length } = calls;
  for (const digit of ['1', '2', '3', '5']) await press('button', digit);
  await waitFor(() => expect(calls.slice(length).map(([text]) => text)).toEqual([wish]));
});
