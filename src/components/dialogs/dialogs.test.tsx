/*
 * Checks the rules of the dialogs that are easy to break unseen: when an input can be confirmed or
 * left, when a field shows its error, and when a tip reports itself. `renderInput` draws the same
 * rename dialog for the first two tests and returns the spies that stand for its caller.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { withStore } from '../testing/withStore';
import { InputField } from './InputField';
import { ModalDialog } from './ModalDialog';
import { NotificationDialog } from './NotificationDialog';

/**
 * A missing attribute counts as enabled, but a missing element makes the lookup throw.
 */
const isDisabled = (id: string) => screen.getByTestId(id).getAttribute('aria-disabled') === 'true';
const input = () => screen.getByTestId('input-for-name-edit');

function renderInput(props: { showButtonSpinner?: boolean }) {
  const handlers = { confirmAction: vi.fn(), cancelAction: vi.fn() };
  // "Sea/" is refused, and "Lake" is handed over as "Lake.jpg".
  const rules = { validate: (name: string) => !name.includes('/'), valueMod: (name: string) => `${name}.jpg` };
  const dialog = (
    <ModalDialog inputModal title="Rename" confirmText="Save" initialValue="Sea" {...rules} {...handlers} {...props} />
  );
  render(withStore(dialog).element);
  return handlers;
}

it('an input dialog can be confirmed only with a new and valid text', () => {
  const { confirmAction } = renderInput({});
  // The values are typed in this order: one edited but invalid, one valid but back at the start,
  // one both new and valid. "Lake" has to be last, because the click below confirms what is then
  // in the field.
  const cases = { 'Sea/': true, Sea: true, Lake: false };
  expect(isDisabled('button-confirm-modal')).toBe(true);
  for (const [value, disabled] of Object.entries(cases)) {
    fireEvent.change(input(), { target: { value } });
    expect(isDisabled('button-confirm-modal'), value).toBe(disabled);
  }
  fireEvent.click(screen.getByTestId('button-confirm-modal'));
  expect(confirmAction.mock.calls).toEqual([['Lake.jpg']]);
});

it('a busy input dialog cannot be cancelled, and leaves the return key to its caller', () => {
  const { confirmAction, cancelAction } = renderInput({ showButtonSpinner: true });
  fireEvent.keyDown(input(), { key: 'Escape' });
  fireEvent.keyDown(input(), { key: 'Enter' });
  expect([isDisabled('button-cancel-modal'), cancelAction.mock.calls]).toEqual([true, []]);
  // The text was never edited, so the button would be disabled, yet the return key passes it on.
  expect(confirmAction.mock.calls).toEqual([['Sea.jpg']]);
});

it.each([
  [{}, false],
  [{ touched: true }, true],
  [{ singleField: true }, true],
])('a field with %o shows its error: %s', (props, isShown) => {
  render(
    withStore(<InputField accessibilityLabel="Name" placeholder="Name" testID="name" error="Too long" {...props} />)
      .element,
  );
  // `queryByText` gives null for a missing text where `getByText` would throw, so the hidden case
  // can be checked too.
  expect(!!screen.queryByText('Too long')).toBe(isShown);
});

it.each([
  ['TIP', [[{ msgid: 'TIP' }]]],
  [undefined, []],
])('a tip of the engagement %s reports %j', (engagementType, calls) => {
  const onDialogMounted = vi.fn();
  render(
    withStore(
      <NotificationDialog bannerImage={{ uri: 'a.png' }} title="Tip" {...{ engagementType, onDialogMounted }} />,
    ).element,
  );
  // Comparing the whole list of calls also proves that the report comes no more than once.
  expect(onDialogMounted.mock.calls).toEqual(calls);
});
