/*
 * Renders the page with a small store and presses its rows by their accessible names, then looks
 * at the dialog and at the languages that were dispatched.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { withStore } from '@/components/testing/withStore';
import { device } from '@/platform/device';
import { SETTINGS } from '@/store/types/app/settings';
import { AppLanguagePage } from './AppLanguagePage';

test('the language on show cannot be chosen, that of the phone is marked, and nothing changes unconfirmed', async () => {
  // The phone is in British English while the app shows German, so the mark for the phone and the
  // language on show fall on different rows.
  vi.spyOn(device, 'locale', 'get').mockReturnValue('en_GB');
  const chosen: unknown[] = [];
  // Notes the choice but returns the state unchanged, so German stays on show throughout the test.
  const language = (state = 'de', { type, payload }: { type: string; payload?: unknown }) => {
    if (type === SETTINGS.SET_APP_LANG) chosen.push(payload);
    return state;
  };
  render(withStore(<AppLanguagePage />, { state: { language: 'de' }, reducers: { language } }).element);
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

  press('Deutsch, German');
  expect(screen.queryByRole('alertdialog')).toBeNull();

  press('English, Default');
  press('Cancel');
  expect(screen.queryByRole('alertdialog')).toBeNull();
  expect(chosen).toEqual([]);

  press('English, Default');
  press('Confirm');
  await waitFor(() => expect(chosen).toEqual(['en']));
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
