import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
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
