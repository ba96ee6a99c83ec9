/*
 * Checks the menus and alerts that the app draws itself. Each test first puts up a prompt through
 * the functions of `drawn`, then renders `Prompts`, which shows what is waiting there, and clicks
 * on it. The clock stands still at 0, so the tests tell the taps of a double tap apart by the
 * click count in `detail`.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { themeColor as initial } from '@/store/state/app/settings';
import { withStore } from '../testing/withStore';
import { colors } from '../theme/colors';
import { closeAlert, drawAlert, drawnSheet } from './drawn';
import { Prompts } from './Prompts';

// On a busy machine the halves of a double tap would lie too far apart.
beforeEach(() => void vi.spyOn(performance, 'now').mockReturnValue(0));
// An open prompt lives outside the rendered tree, so it would still be there in the next test if
// it were not closed here.
afterEach(() => {
  drawnSheet.dismiss();
  closeAlert();
});

// A tint that would vanish against the menu is swapped for a readable one, while blue stays blue.
it.each([
  ['dark', colors.black, 'rgb(255, 255, 255)'],
  ['dark', colors.dark, 'rgb(255, 255, 255)'],
  ['black', colors.white, 'rgb(0, 0, 0)'],
  ['dark', colors.actionSheetBlue, 'rgb(55, 132, 247)'],
] as const)('in the theme %s a menu that was opened with the tint %s can be read', (themeColor, tintColor, shown) => {
  // Index 1 lies past the only option and -1 names none, so 'Rename' is neither the cancelling nor
  // the destructive entry and takes its colour from the tint.
  drawnSheet.show({ options: ['Rename'], cancelButtonIndex: 1, destructiveButtonIndex: -1, tintColor }, () => {});
  render(withStore(<Prompts />, { state: { themeColor: { ...initial, themeColor } } }).element);
  expect(getComputedStyle(screen.getByText('Rename')).color).toBe(shown);
});

it('a double tap chooses from one menu, and not from the one that it opens', () => {
  const menu = { cancelButtonIndex: 1, destructiveButtonIndex: -1, tintColor: colors.black };
  const erase = vi.fn();
  drawnSheet.show({ ...menu, options: ['Delete'] }, () =>
    drawnSheet.show({ ...menu, options: ['Yes, delete'] }, erase),
  );
  render(withStore(<Prompts />).element);
  fireEvent.click(screen.getByText('Delete'));
  // A `detail` of 2 marks the second half of a double tap, which lands on the menu that the first
  // half has just opened.
  fireEvent.click(screen.getByText('Yes, delete'), { detail: 2 });
  expect(erase).not.toHaveBeenCalled();
  // The same click without that count does choose, which shows that the refused tap left the menu
  // open.
  fireEvent.click(screen.getByText('Yes, delete'));
  expect(erase, 'with a tap of its own').toHaveBeenCalled();
});

it('a double tap answers one alert, and not the one that it raises', () => {
  const shutDown = vi.fn();
  const ask = (text: string, onPress: () => void) =>
    drawAlert({ title: text, message: '', cancelable: true, buttons: [{ text, onPress }] });
  ask('Shut down', () => ask('I understand', shutDown));
  render(withStore(<Prompts />).element);
  // Title and button bear the same text, so the role picks out the button, in whatever case its
  // label is written.
  fireEvent.click(screen.getByRole('button', { name: /^shut down$/i }));
  fireEvent.click(screen.getByRole('button', { name: /^i understand$/i }), { detail: 2 });
  expect(shutDown).not.toHaveBeenCalled();
});
