/*
 * Renders `Button` inside a store and checks it from outside: by the name a screen reader gets, by
 * its presses, and by the colours that the browser computes. The colour cases load the component
 * anew for each edition, while the theme colour comes from the state of the store.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { initialState } from '@/store/state';
import { withStore } from '../testing/withStore';
import { Button } from './Button';

test('a button is found by its name and acts unless it is disabled', () => {
  const save = vi.fn();
  const remove = vi.fn();
  const { element } = withStore(
    <>
      <Button text="SAVE" accessibilityLabel="Save album" testID="save" onPress={save} />
      <Button text="REMOVE" accessibilityLabel="Remove album" testID="remove" onPress={remove} disabled />
    </>,
  );
  render(element);

  fireEvent.click(screen.getByRole('button', { name: 'Save album' }));
  fireEvent.click(screen.getByRole('button', { name: 'Remove album' }));

  expect(save).toHaveBeenCalledOnce();
  expect(remove).not.toHaveBeenCalled();
});

const WHITE = 'rgb(255, 255, 255)';
const CYAN_TEXT = 'rgb(32, 124, 129)';

// Each row gives edition, flags, ground and label colour. They pin the order of the style lists: a
// primary dialog button of pvo first gets the edition's orange, then the later `bgClr.secondary`
// turns it white, and its label goes from white to black.
test.each([
  ['ulo', {}, WHITE, CYAN_TEXT],
  ['crh', {}, 'rgb(0, 135, 189)', WHITE],
  ['crh', { modalButton: true }, 'rgb(0, 135, 189)', WHITE],
  ['crh', { modalButton: true, primary: false }, 'rgba(255, 255, 255, 0)', CYAN_TEXT],
  ['pvo', {}, 'rgb(231, 118, 0)', WHITE],
  ['pvo', { modalButton: true }, WHITE, 'rgb(0, 0, 0)'],
] as const)('the colours of a button of %s with %o in the cyan theme', async (PROJECT_TYPE, flags, ground, label) => {
  // The edition flags are constants of a module, so the component has to be imported under the
  // edition instead of at the top.
  const edition = await loadAs({ build: { PROJECT_TYPE } }, () => import('./Button'));
  const button = <edition.Button text="OK" accessibilityLabel="OK" testID="ok" onPress={() => {}} {...flags} />;
  render(withStore(button, { state: { themeColor: { ...initialState.themeColor, themeColor: 'cyan' } } }).element);

  expect(getComputedStyle(screen.getByTestId('ok')).backgroundColor).toBe(ground);
  expect(getComputedStyle(screen.getByTestId('ok-label')).color).toBe(label);
});
