import { fireEvent, screen, within } from '@testing-library/react';
import { Map } from 'immutable';
import { expect, test, vi } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { getCurrentDeviceID, getCurrentDeviceObject, getUser } from '@/store/selectors';
import type { DeviceRecord } from '@/store/state/box/devices';
import { SETTINGS } from '@/store/types/app/settings';
import { owner } from '../../../simulator/family';

const button = (name: string | RegExp) => screen.getByRole('button', { name });
const hasDot = (name: string | RegExp) => !!within(button(name)).queryByTestId('breadcrumb');
const isDisabled = (name: string) => button(name).getAttribute('aria-disabled') === 'true';

test.each([
  ['ulo', { 'Files and folders': 'fileExplorer', Shared: 'shareTab', Settings: 'settings', Farrowind: 'apps' }],
  ['crh', { Shared: 'shareTab', Settings: 'settings', 'Import files': 'imagePicker', '^Account': 'account' }],
  ['pvo', { Shared: 'shareTab', 'App settings': 'settings', 'Help and feedback': 'help', ', Settings$': 'device' }],
] as const)('the entries of %s lead to their scenes, and the menu makes way', async (edition, entries) => {
  const { app } = await startScreens({ edition, os: 'ios' });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  for (const [name, scene] of Object.entries(entries)) {
    await app.press('Menu');
    await app.press(new RegExp(name));
    expect(app.nav.getCurrentScene()).toBe(scene);
    await app.settle(() => app.nav.pop());
  }
});

test('without a name the menu keeps the line for it above the address', async () => {
  const { app, change } = await startScreens();
  await change({ session: { user: { ...app.select(getUser), user_metadata: {} } } });
  await app.press('Menu');
  expect(screen.getByTestId('drawer-account').textContent).toBe(` ${owner.email}`);
});

test.each([
  ['en-US', 'Help and feedback', 'Cirrova Tamsel help'],
  ['fr-FR', 'Aide et avis', 'Aide pour Cirrova Tamsel'],
])('in %s "%s" offers "%s"', async (locale, entry, offered) => {
  const { app } = await startScreens({ device: { locale } });
  await app.settle(app.nav.drawerOpen);
  await app.press(entry);
  expect(app.phone.sheet.shown?.options[0]).toBe(offered);
});

test('a double tap on the button for uploads has the phone offer other photos once', async () => {
  const { app } = await startScreens({ edition: 'crh', os: 'android' });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.controls.setPermission({ name: 'media_location', status: 'authorized' });
  await app.controls.setPhone({ changes: { sharesOnlySomePhotos: true } });
  const { permissions } = await import('@/platform/permissions');
  const ask = vi.spyOn(permissions, 'request');
  await app.press('Menu');
  await app.settle(() => [fireEvent.click(button('Import files')), fireEvent.click(button('Import files'))]);
  await app.advance(1000);
  expect([ask.mock.calls, app.nav.getCurrentScene()]).toEqual([[['photo']], 'imagePicker']);
});

test('news mark their entries, and offline the buttons take no order', async () => {
  const { app, change, toldBy } = await startScreens();
  await change({ sciPopUps: { isSciInfoPopupShown: true } });
  await app.press('Menu');
  expect([hasDot('Settings'), hasDot('Farrowind')]).toEqual([false, false]);
  await change({
    notifications: { breadcrumbs: { [app.select(getCurrentDeviceID)]: { users: 'users', apps: 'apps' } } },
  });
  expect([hasDot('Settings'), hasDot('Farrowind'), hasDot('Shared')]).toEqual([true, true, false]);
  expect(await toldBy(() => app.press('Farrowind'))).toContain(SETTINGS.REMOVE_BREADCRUMBS);

  await app.settle(() => app.nav.pop());
  await app.press('Menu');
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(['Import files', 'Farrowind', 'Settings'].map(isDisabled)).toEqual([true, true, false]);
});

test.each([
  ['linux', true],
  ['second', false],
] as const)('news of an import mark the way to it, where the box has any (%s: %s)', async (generation, isMarked) => {
  const { app, change } = await startScreens({
    async before({ box: { controls } }) {
      await controls.setGeneration({ generation });
      await controls.setImportNotice({ provider: 'dropbox', text: 'Back on Monday' });
    },
  });
  await change({ sciPopUps: { isSciInfoPopupShown: true } });
  await app.advance(15_000);
  await app.press('Menu');
  expect(hasDot('Farrowind')).toBe(isMarked);
});

test('the box is asked for a USB drive only while the menu is open, whose button follows the drive', async () => {
  const { app } = await startScreens();
  const polls = () =>
    app.box.requests('files.storageType').filter(({ headers }) => headers.msgid === 'GET_USER_DEVICES_USB').length;
  await app.advance(4000);
  expect(polls()).toBe(0);

  await app.press('Menu');
  expect([hasDot('USB copy'), isDisabled('USB copy')]).toEqual([false, true]);
  for (const isPlugged of [true, false, true]) {
    await app.controls.setDrive({ isPlugged });
    await app.advance(2000);
    expect([hasDot('USB copy'), isDisabled('USB copy')]).toEqual([isPlugged, !isPlugged]);
  }
  await app.press('USB copy');
  expect(app.nav.getCurrentScene(true)).toBe('USB');

  await app.settle(app.nav.drawerClose);
  const asked = polls();
  await app.advance(4000);
  expect(polls()).toBe(asked);
});

test('the switcher lists the selected box first, refuses those that cannot be used, and asks before it ends an upload', async () => {
  const { app, change, toldBy } = await startScreens({ edition: 'pvo' });
  const own = app.select(getCurrentDeviceObject) as DeviceRecord;
  const other = (name: string, cloudConnected = true) => ({ ...own, deviceId: name, name, cloudConnected });
  await app.press('Menu');
  await app.controls.addFault({ match: '/device/v1/user/', status: 500 }); // it knows none of these boxes
  await change({
    session: {
      devices: [other('Attic', false), other('Barn'), own, { ...other('Cellar'), attachedStatus: 'PENDING_APPROVAL' }],
    },
  });
  const listed = () =>
    screen.getAllByRole('button', { name: /, Settings$/ }).map((one) => one.ariaLabel?.split(',')[0]);
  expect(listed()).toEqual([own.name, 'Attic', 'Barn']);
  await app.press('Show more');
  expect(listed()).toHaveLength(4);

  expect(await toldBy(() => app.press('Attic Device offline'))).not.toContain(SETTINGS.DEVICE_SWITCHED);
  app.phone.alert.press('OK');
  expect(await toldBy(() => app.press('Cellar Pending approval'))).not.toContain(SETTINGS.DEVICE_SWITCHED);

  const failed = { fileId: 'a', folderId: 'root', status: 'ERRORED', responseCode: 500 } as const;
  await change({ uploads: { uploadFiles: Map({ a: failed }) } });
  expect(await toldBy(() => app.press('Barn, Settings'))).not.toContain(SETTINGS.DEVICE_SWITCHED);
  await app.settle(() => app.phone.alert.shown?.buttons.at(-1)?.onPress?.());
  expect(app.told.findLast(({ type }) => type === SETTINGS.DEVICE_SWITCHED)?.payload).toEqual({
    device: { deviceId: 'Barn' },
    navToSettings: true,
  });
});
