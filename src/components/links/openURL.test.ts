/*
 * Checks that `openURL` filters addresses itself: the phone is made to agree to every address, and
 * still only the web address reaches it.
 */
import { Linking } from 'react-native';
import { expect, test, vi } from 'vitest';
import { openURL } from './openURL';

test('an address that may not leave the app is not even shown to the phone', async () => {
  vi.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const open = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);

  await openURL('javascript:alert(1)');
  await openURL('https://example.com');
  expect(open.mock.calls).toEqual([['https://example.com']]);
});
