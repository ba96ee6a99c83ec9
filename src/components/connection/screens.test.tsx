/*
 * Renders the two connection screens on a store with chosen state and checks headings, texts and
 * the spinner. Where the edition matters, the screens are loaded again through loadAs, because
 * their module settles links, pictures and product names as it loads. The last tests dispatch
 * language or request changes by hand and read the page after each.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { showLanguage } from '@/i18n/currentLanguage';
import { t } from '@/i18n/t';
import { request } from '@/store/actions/app/requests';
import { session } from '@/store/actions/app/session';
import { requests } from '@/store/requests/state';
import type { RootState } from '@/store/state';
import { SESSION } from '@/store/types/app/session';
import { pull } from '../testing/pull';
import { withStore } from '../testing/withStore';
import { CannotConnectToDeviceScreen, Offline } from './screens';

const offline = { connectionInfo: { isOnline: false } };
const overdue = t('device-rebooted-text-timeout', { productName: DEFAULT_DEVICE_NAME });

// Rows with several troubles show which one wins: migrating over offline, offline over rebooting,
// shutting down over recovering. A progress of 0 must still read "0%", and an overdue reboot adds
// its text even under the offline title. 1e12 ms falls in September 2001.
it.each([
  [
    { ...offline, isDeviceMigrating: true, deviceMigratingProgress: { stepProgress: 0 } },
    t('device-update.updating'),
    '0%',
  ],
  [{ ...offline, deviceReboot: { rebootInProgress: true, rebootTimedOut: true } }, t('no-connection-header'), overdue],
  [{ deviceReboot: { rebootInProgress: true, rebootDone: true, rebootTimeStamp: 1e12 } }, t('device-rebooted'), '2001'],
  [{ deviceReboot: { shuttingDown: true }, isDbRecovering: true }, t('device-shutting-down'), ''],
  [{ isDbRecovering: true }, t('db-recovering-header'), DEFAULT_DEVICE_NAME],
  [{}, undefined, ''],
])('the offline screen tells the weightiest reason of %j', (state, title, text) => {
  const { container } = render(withStore(<Offline />, { state: state as Partial<RootState> }).element);
  expect(screen.queryByRole('heading')?.textContent).toBe(title);
  expect(container.textContent).toContain(text);
});

// Migrating sets isQuiet to false itself, so its heading is alike in both editions; the offline
// page takes the default, which is true on pvo.
it.each([
  [{ isDeviceMigrating: true }, true],
  [offline, false],
])('whether the heading for %j looks on pvo as it does elsewhere: %s', async (state, isAlike) => {
  const looksOf = async (PROJECT_TYPE: Edition) => {
    const { Offline } = await loadAs({ build: { PROJECT_TYPE } }, () => import('./screens'));
    const { unmount } = render(withStore(<Offline />, { state: state as Partial<RootState> }).element);
    const looks = screen.getByRole('heading').outerHTML;
    // The next edition is rendered into the same document, and getByRole fails on two headings.
    unmount();
    return looks;
  };
  expect((await looksOf('pvo')) === (await looksOf('crh'))).toBe(isAlike);
});

it('the cannot-connect screen reports once that the box is offline', () => {
  const { store, element } = withStore(<CannotConnectToDeviceScreen />);
  // The spy has to be there before the render, since the report goes out in an effect on mounting.
  const dispatch = vi.spyOn(store, 'dispatch');
  render(element).rerender(element);
  expect(dispatch.mock.calls).toEqual([[session.onDeviceDetectedOffline(false)]]);
  expect(screen.getByRole('link').textContent).toBe(t('contact-support'));
});

it.each(['ulo', 'crh', 'pvo'] as const)('on %s somebody with several boxes reads which is offline', async (edition) => {
  const { CannotConnectToDeviceScreen } = await loadAs({ build: { PROJECT_TYPE: edition } }, () => import('./screens'));
  // The current box is the one with a name. slice(1) leaves it as the only box, and then its name
  // is not shown although it has one.
  const boxes = [{ deviceId: 'home' }, { deviceId: 'cabin', name: 'Cabin' }];
  const textWith = (devices: object[]) => {
    const session = { devices, currentDeviceID: 'cabin' };
    const { element } = withStore(<CannotConnectToDeviceScreen />, {
      state: { session } as unknown as Partial<RootState>,
    });
    const { container, unmount } = render(element);
    const text = container.textContent;
    unmount();
    return text;
  };
  expect(textWith(boxes)).toContain('Cabin');
  expect(textWith(boxes.slice(1))).not.toContain('Cabin');
});

it.each([
  ['ja', '。'],
  ['zh', '。'],
  ['zh-CN', '。'],
  ['ko', '.'],
  ['en', '.'],
])('the cannot-connect screen ends in "%s" with "%s"', async (language, end) => {
  await showLanguage(language);
  const { container } = render(withStore(<CannotConnectToDeviceScreen />).element);
  // t runs after the switch of language, so the expected words are in the same language as the
  // page.
  expect(container.textContent?.endsWith(t('contact-support') + end)).toBe(true);
});

it('the cannot-connect screen shows a spinner from a pull to the answer, but not when the app asks by itself', () => {
  const { store, element } = withStore(<CannotConnectToDeviceScreen />, { reducers: { requests } });
  render(element);
  const check = { activity: SESSION.CHECK_ONLINE_DEVICE, path: 'devices' };
  const isWaiting = () => screen.queryByRole('progressbar') !== null;
  const seen = [request.onStart(check), request.onSuccess([], check)].map((phase) => {
    act(() => void store.dispatch(phase));
    return isWaiting();
  });
  expect(seen).toEqual([false, false]);

  // No request has started yet at this point, so the spinner comes from isPulled alone. Starting
  // the request keeps it, and an error ends it as an answer would.
  pull(screen.getByRole('heading'));
  expect(isWaiting()).toBe(true);
  act(() => void store.dispatch(request.onStart(check)));
  expect(isWaiting()).toBe(true);
  act(() => void store.dispatch(request.onError(new Error('No answer'), check)));
  expect(isWaiting()).toBe(false);
});
