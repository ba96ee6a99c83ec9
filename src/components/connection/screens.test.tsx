import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { Edition } from '@/config/build';
import { loadAs } from '@/config/loadAs';
import { DEFAULT_DEVICE_NAME } from '@/config/products';
import { t } from '@/i18n/t';
import { session } from '@/store/actions/app/session';
import type { RootState } from '@/store/state';
import { withStore } from '../testing/withStore';
import { CannotConnectToDeviceScreen, Offline } from './screens';

const offline = { connectionInfo: { isOnline: false } };
const overdue = t('device-rebooted-text-timeout', { productName: DEFAULT_DEVICE_NAME });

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

it.each([
  [{ isDeviceMigrating: true }, true],
  [offline, false],
])('whether the heading for %j looks on pvo as it does elsewhere: %s', async (state, isAlike) => {
  const looksOf = async (PROJECT_TYPE: Edition) => {
    const { Offline } = await loadAs({ build: { PROJECT_TYPE } }, () => import('./screens'));
    const { unmount } = render(withStore(<Offline />, { state: state as Partial<RootState> }).element);
    const looks = screen.getByRole('heading').outerHTML;
    unmount();
    return looks;
  };
  expect((await looksOf('pvo')) === (await looksOf('crh'))).toBe(isAlike);
});

it('the cannot-connect screen reports once that the box is offline', () => {
  const { store, element } = withStore(<CannotConnectToDeviceScreen />);
  const dispatch = vi.spyOn(store, 'dispatch');
  render(element).rerender(element);
  expect(dispatch.mock.calls).toEqual([[session.onDeviceDetectedOffline(false)]]);
  expect(screen.getByRole('link').textContent).toBe(t('contact-support'));
});
