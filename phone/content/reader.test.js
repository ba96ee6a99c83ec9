import { act, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { launchSignedIn, PATIENTLY, press, pressFound } from '../app';

/** Goes by what the phone itself heeds: that a view is modal says nothing to Android, and to an iPhone only of its siblings. */
function isRead(element) {
  for (let at = element; at; at = at.parent) if (typeof at.type === 'string' && at.props['aria-hidden']) return false;
  return true;
}

test('a screen reader goes on in the dialog of a page, and not beneath it', async () => {
  await launchSignedIn();
  const { announceForAccessibility: announced } = AccessibilityInfo;
  announced.mockClear();
  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged(true);
  await act(async () => require('@/navigation/nav').navToScene('account'));
  // Android tells its own of new windows alone, and no page is one.
  expect(announced.mock.calls).toEqual(Platform.OS === 'android' ? [['Account']] : []);
  const back = () => screen.getByTestId('button-back', { includeHiddenElements: true });
  expect(isRead(back())).toBe(true);
  jest.clearAllMocks();
  await pressFound(() => screen.findByTestId('edit-first-name', {}, PATIENTLY));
  const { announceForAccessibility, sendAccessibilityEvent } = AccessibilityInfo;
  if (Platform.OS === 'ios') expect(sendAccessibilityEvent).toHaveBeenCalledWith(expect.anything(), 'focus');
  else expect(announceForAccessibility.mock.calls).toEqual([['Edit first name']]);
  const field = screen.getByTestId('input-for-name-edit');
  expect([isRead(back()), isRead(field)]).toEqual([false, true]);
  await press('button', 'Cancel');
  await waitFor(() => expect(isRead(back())).toBe(true));
});
