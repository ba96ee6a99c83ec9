import { render, screen, waitFor } from '@testing-library/react-native';
import { openAuthSessionAsync } from 'expo-web-browser';
import { createElement } from 'react';
import { Platform } from 'react-native';
import { HtmlView } from '@/platform/html-view';
import { openAuth, webLogin } from '@/platform/web-login';

test('a promotion runs no script, leads nowhere, fits its frame and spares the status bar', async () => {
  render(createElement(HtmlView, { html: '<p>', label: 'Promotion' }));
  const { props } = await waitFor(() => screen.UNSAFE_getByType('WebView'), { timeout: 60_000 });
  expect(props).toMatchObject({ source: { html: '<p>' }, javaScriptEnabled: false, textZoom: 100 });
  expect(props.autoManageStatusBarEnabled).toBe(false);
  const mayLoad = (url) => props.onShouldStartLoadWithRequest({ url });
  expect(['about:blank', 'https://example.com'].map(mayLoad)).toEqual([true, false]);
});

test.each([
  [
    { type: 'success', url: 'app://?code=1' },
    { type: 'success', url: 'app://?code=1' },
  ],
  [{ type: 'cancel' }, { type: 'cancel' }],
  [{ type: 'dismiss' }, { type: Platform.OS === 'android' ? 'cancel' : 'other' }],
  [{ type: 'locked' }, { type: 'other' }],
])("a provider's page that ends with %j counts as %j", async (result, expected) => {
  openAuthSessionAsync.mockResolvedValueOnce(result);
  expect(await openAuth('https://example.com', 'app://')).toEqual(expected);
});

test.each([
  ['sign-in page', webLogin],
  ["provider's page", openAuth],
])('a %s lies within the app, or a return by the icon would leave it open with nobody to hear it', async (_, open) => {
  openAuthSessionAsync.mockResolvedValueOnce({ type: 'dismiss' });
  await open('https://example.com', 'app://');
  const options = expect.objectContaining({ createTask: false });
  expect(openAuthSessionAsync).toHaveBeenLastCalledWith('https://example.com', 'app://', options);
});

test('the sign-in page comes back to the edition that has opened it, whichever others the phone has', () => {
  const build = globalThis.__BUILD__;
  const addressIn = (PACKAGE_NAME_ANDROID) => {
    globalThis.__BUILD__ = { ...build, PACKAGE_NAME_ANDROID };
    let address;
    jest.isolateModules(() => {
      address = require('@/platform/web-login').redirectAddress();
    });
    return address;
  };
  expect(addressIn('com.example.ulo')).toBe('com.example.ulo://auth');
  expect(addressIn('com.example.pvo')).toBe('com.example.pvo://auth');
  globalThis.__BUILD__ = build;
});
