import { expect, test, vi } from 'vitest';
import { PopupBlockedError, webLogin } from '.';

test('tells when the browser opens no window', async () => {
  vi.spyOn(window, 'open').mockReturnValue(null);
  await expect(webLogin('https://sign-in.example/', location.origin)).rejects.toBeInstanceOf(PopupBlockedError);
});
