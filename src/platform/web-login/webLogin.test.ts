import { expect, test, vi } from 'vitest';
import { webLogin } from '.';
import { PopupBlockedError } from './types';

test('tells when the browser opens no window', async () => {
  vi.spyOn(window, 'open').mockReturnValue(null);
  await expect(webLogin('https://sign-in.example/', location.origin)).rejects.toBeInstanceOf(PopupBlockedError);
});
