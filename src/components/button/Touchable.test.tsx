/*
 * Strikes keys on a `Touchable` in several roles and counts the presses. Space on a switch is
 * answered by the control's own key handler; Enter on a switch or a menu item is not, and has to
 * come from `Pressable`.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Touchable } from './Touchable';

test.each([
  ['switch', ' '],
  ['switch', 'Enter'],
  ['radio', ' '],
  ['checkbox', ' '],
  ['menuitem', ' '],
  ['menuitem', 'Enter'],
  ['link', 'Enter'],
] as const)('a %s acts once on the key "%s", however long it is held, and not while it is disabled', (role, key) => {
  const onPress = vi.fn();
  const strike = () => {
    fireEvent.keyDown(screen.getByRole(role), { key });
    fireEvent.keyDown(screen.getByRole(role), { key, repeat: true });
    fireEvent.keyUp(screen.getByRole(role), { key });
  };

  const { rerender } = render(<Touchable role={role} onPress={onPress} />);
  strike();
  expect(onPress).toHaveBeenCalledOnce();

  // The mock keeps its count, so still one call means that the disabled control added none.
  rerender(<Touchable role={role} onPress={onPress} disabled />);
  strike();
  expect(onPress).toHaveBeenCalledOnce();
});
