import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import { t } from '@/i18n/t';
import { getCurrentDeviceObject, getToken } from '@/store/selectors';
import { owner, partner } from '../../../../simulator/family';

async function open(setting: Setting = {}) {
  const { app } = await startScreens({
    ...setting,
    async before({ box: { controls } }) {
      await controls.setPermission({ name: 'photo', status: 'authorized' });
      await controls.setHardware({ capacity: 4e12, used: 1e12, diskMode: 'mirror', signal: 20 });
    },
  });
  await app.settle(() => app.nav.navToScene('device'));
  await app.advance(1000);
  return app;
}

const answer = async (app: TestApp, label: string) => {
  await app.settle(() => app.phone.alert.press(label));
  await app.advance(500);
};

test.each([
  ['crh', owner, 'rename type users drives analytics register restart erase off'],
  ['crh', partner, 'type analytics'],
  ['ulo', owner, 'rename wifi users drives analytics serial register restart erase off'],
  ['ulo', partner, 'wifi analytics'],
  ['pvo', owner, 'type drives register restart configure off'],
] as const)('the page of %s has its own rows for owners and others', async (edition, person, expected) => {
  await open({ edition, person });
  const button = (name: string | RegExp) => screen.queryByRole('button', { name });
  const rows = {
    rename: button('Edit device name'),
    type: screen.queryByText('Storage type'),
    wifi: screen.queryByText(/weak|poor/i),
    users: button(/who uses/i),
    drives: button('Mirror Mode (RAID1)'),
    analytics: screen.queryByTestId('pip-title'),
    serial: screen.queryByText(/^serial number/i),
    register: button(/^register/i),
    restart: button(/restart|reboot/i),
    erase: button(/factory settings/),
    configure: button('Configure Device & Users'),
    off: button(/shut down/i),
  };
  expect(Object.entries(rows).flatMap(([name, row]) => (row ? name : []))).toEqual(expected.split(' '));
  expect(screen.getByText('3.00 TB of 4 TB')).toBeTruthy();
});

test('a German reads sizes with a comma, here and on the page of the users', async () => {
  const app = await open();
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  expect(screen.getByText('3,00 TB von 4 TB')).toBeTruthy();
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(1000);
  expect(screen.getAllByText(/\d,\d\d? ?%/).length).toBeGreaterThan(0);
  expect(screen.queryByText(/\d\.\d+ ?(%|[kMGT]?B)/)).toBeNull();
});

test('who was invited is on the page of the users at once, and stays in the form when a second invitation gets lost', async () => {
  const { app } = await startScreens();
  const guest = 'aunt@example.com';
  await app.dispatch(app.actions.invite.onAddInviteEmails(guest), app.actions.invite.onInviteSendEmail());
  expect(await app.controls.readInvitations()).toEqual([guest]);
  await app.restart();
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(1000);
  screen.getByText(guest);

  await app.controls.addFault({ match: '/invitation', method: 'POST', isSilent: true, times: 1 });
  await app.dispatch(app.actions.invite.onAddInviteEmails(guest), app.actions.invite.onInviteSendEmail());
  await app.advance(120_000);
  expect(app.state.invite).toMatchObject({ emails: guest, showSpinner: false });
});

test('who has just accepted an invitation is among the people of the box', async () => {
  const guest = 'guest@example.com';
  const app = await open();
  await app.controls.addPerson({ email: guest, firstName: 'Ada', lastName: 'Berg' });
  await app.press(/who uses/i);
  await app.dispatch(app.actions.invite.onAddInviteEmails(guest), app.actions.invite.onInviteSendEmail());
  screen.getByText(guest);
  await app.press('Back');
  await app.controls.followInvitation({ email: guest });
  await app.advance(1000);
  await app.press(/who uses/i);
  await app.advance(1000);
  expect([!!screen.queryByText('Ada Berg'), !!screen.queryByText(guest)]).toEqual([true, false]);
});

test.each(['/user?limit', '/auth0/user?userId', '/sdk/v1/device'])(
  'the people of a box are read again when their page opens without them (%s)',
  async (match) => {
    const { app } = await startScreens({ before: ({ box }) => box.controls.addFault({ match, status: 400 }) });
    await app.advance(2000);
    await app.settle(() => app.nav.navToScene('device'));
    await app.advance(1000);
    await app.controls.clearFaults();
    await app.press(/who uses/i);
    await app.advance(1000);
    screen.getByRole('button', { name: /owner’s page/ });
  },
);

test('a page of the people that stays without them says so, and can be tried again', async () => {
  const { app } = await startScreens({
    before: ({ box }) => box.controls.addFault({ match: '/user?limit', status: 400 }),
  });
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(6000);
  await app.controls.clearFaults();
  await app.press(t('zeph.retry'));
  await app.advance(6000);
  screen.getByRole('button', { name: /owner’s page/ });
  expect(screen.queryByRole('button', { name: t('zeph.retry') })).toBeNull();
});

test.each(['/sdk/v1/device', '/user?limit', '/auth0/user?userId'])(
  'a page of the people speaks of no failure while it waits for %s',
  async (match) => {
    const { app, change } = await startScreens();
    await app.advance(10_000);
    await change({ settings: { deviceUsers: { ...app.state.settings.deviceUsers, deviceUsers: [] } } });
    await app.controls.addFault({ match, delayMs: 8000 });
    await app.settle(() => app.nav.navToScene('users'));
    await app.advance(7000);
    expect(screen.queryByText(/didn’t load/)).toBeNull();
    await app.advance(20_000);
    screen.getByRole('button', { name: /owner’s page/ });
  },
);

test('a new name is trimmed, and a blank one is not taken', async () => {
  const app = await open();
  await app.press('Edit device name');
  const field = screen.getByTestId('input-for-name-edit');
  await app.settle(() => fireEvent.change(field, { target: { value: '  ' } }));
  await app.settle(() => fireEvent.keyDown(field, { key: 'Enter' }));
  await app.settle(() => fireEvent.change(field, { target: { value: ' Attic ' } }));
  await app.press('Confirm');
  expect(app.box.requests().filter(({ body }) => String(body).includes('"name"'))).toHaveLength(1);
  expect([app.box.world.box.name, screen.queryByRole('dialog')]).toEqual(['Attic', null]);
});

test('of two new names the second holds, however slow the first is', async () => {
  const app = await open();
  await app.controls.addFault({ match: '/device/v1/device/', method: 'PUT', delayMs: 4000, times: 1 });
  for (const name of ['Attic', 'Cellar']) {
    await app.press('Edit device name');
    await app.settle(() => fireEvent.change(screen.getByTestId('input-for-name-edit'), { target: { value: name } }));
    await app.press('Confirm');
  }
  await app.advance(5000);
  expect([app.box.world.box.name, screen.queryAllByText('Cellar').length > 0]).toEqual(['Cellar', true]);
});

test('a new name shows while it is still being saved, and the old one returns when that is refused', async () => {
  const app = await open();
  const shown = () => ['Attic', 'Cellar'].filter((name) => screen.queryByText(name));
  for (const [name, status, left] of [
    ['Attic', undefined, 'Attic'],
    ['Cellar', 403, 'Attic'],
  ] as const) {
    await app.controls.addFault({ match: '/device/v1/device/', method: 'PUT', delayMs: 6000, status, times: 1 });
    await app.press('Edit device name');
    await app.settle(() => fireEvent.change(screen.getByTestId('input-for-name-edit'), { target: { value: name } }));
    await app.press('Confirm');
    expect(shown()).toEqual([name]);
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    expect(shown()).toEqual([name]);
    await app.advance(7000);
    expect(shown()).toEqual([left]);
  }
});

test('a new name holds although its reply is lost, and what is refused is told', async () => {
  const app = await open();
  const { settingsActions: settings } = app.actions;
  const refusals = () => screen.queryAllByText('Something went wrong').length;
  await app.controls.addFault({ match: '/device/v1/device/', method: 'PUT', isCut: true, times: 1 });
  await app.dispatch(settings.onUpdateDeviceName('Attic'));
  expect([app.select(getCurrentDeviceObject).name, refusals()]).toEqual(['Attic', 0]);

  for (const [match, asking] of [
    ['/device/v1/device/', settings.onUpdateDeviceName('Cellar')],
    ['/sdk/v1/device', settings.onUpdateDeviceStatus('shutdown')],
  ] as const) {
    await app.controls.addFault({ match, method: 'PUT', status: 403, times: 1 });
    await app.dispatch(asking);
    await app.advance(500);
    expect(refusals()).toBeGreaterThan(0);
    await app.advance(10_000);
    expect(refusals()).toBe(0);
  }
});

test('a name of the box that is refused waits for the next try', async () => {
  const app = await open();
  await app.controls.addFault({ match: '/device/v1/device/', method: 'PUT', status: 403, times: 1 });
  await app.press('Edit device name');
  await app.settle(() => fireEvent.change(screen.getByTestId('input-for-name-edit'), { target: { value: 'Attic ' } }));
  await app.press('Confirm');
  await app.advance(500);
  await app.press('Edit device name');
  await app.press('Confirm');
  await app.advance(500);
  expect(app.box.world.box.name).toBe('Attic');
});

test('a shut-down is sent only after the second question', async () => {
  const app = await open();
  await app.press(/shut down/i);
  await answer(app, 'Shut down');
  expect(app.state.updateDeviceStatus).toBe(false);
  await app.settle(() => app.phone.alert.press(app.phone.alert.shown?.buttons[1]?.text ?? ''));
  expect([app.state.deviceReboot.shuttingDown, app.nav.getCurrentScene()]).toEqual([true, 'activity']);
});

test('who has several boxes is asked about the one on the page by its own name', async () => {
  const app = await open();
  const { id } = await app.controls.addBox({ name: 'Cabin' });
  await app.controls.setMember({ box: id, person: partner.id, status: 'APPROVED' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: id }));
  await app.advance(8000);
  await app.settle(() => app.nav.navToScene('device'));
  await app.advance(1000);
  for (const [row, question] of [
    [/restart/i, 'Cabin: Restart your Cirrova Tamsel?'],
    [/shut down/i, 'Cabin: Shut down your Cirrova Tamsel?'],
    [/factory settings/, 'Cabin: Are you sure?'],
  ] as const) {
    await app.press(row);
    expect(app.phone.alert.shown?.title).toBe(question);
    await answer(app, 'Cancel');
  }
  for (const row of [/who uses/, /details for Jonas/, /^Remove Jonas/]) await app.press(row);
  expect(app.phone.alert.shown?.title).toBe('Cabin: Are you sure?');
});

test('the web page of a network drive is offered only at home', async () => {
  const app = await open({ edition: 'pvo' });
  await app.press('Configure Device & Users');
  await app.press('Cancel');
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(15_000);
  await app.press('Configure Device & Users');
  expect(screen.getByRole('button', { name: 'Got it' })).toBeTruthy();
});

test('the dots of the page go as their rows are seen', async () => {
  const app = await open();
  const deviceId = app.box.world.box.id;
  const dots = () => Object.keys(app.state.notifications.breadcrumbs[deviceId] ?? {}).sort();
  for (const eventType of ['USER_REQUEST', 'HARDDISK_OUT_OF_STORAGE'])
    await app.dispatch(
      app.actions.notifications.onPushNotificationsReceived({ additionalData: { eventType, deviceId } }),
    );
  expect(dots()).toEqual(['storageAvailable', 'users']);
  await app.press(/who uses/i);
  expect(dots()).toEqual(['storageAvailable']);
  await app.press('Back');
  await app.press('Back');
  expect(dots()).toEqual([]);
});

describe('erasing', () => {
  const code = () => screen.getByTestId('verify-code').textContent ?? '';
  async function type(app: TestApp, digits: string) {
    for (const name of digits) await app.settle(() => fireEvent.click(screen.getByLabelText(name)));
    await app.advance(500);
  }

  test('what was asked about a box that has gone never strikes the next one', async () => {
    const app = await open({ os: 'ios' });
    const { id } = await app.controls.addBox({ name: 'Cabin' });
    await app.press(/shut down/i);
    await app.settle(() => app.nav.navToScene('verifyAction'));
    await app.advance(500);
    await type(app, code());

    // Another phone of the owner has erased it, or this one has not heard the reply.
    app.box.world.box.members.clear();
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await app.advance(3000);
    expect([app.state.session.currentDeviceID, app.nav.getCurrentScene()]).toEqual([id, 'activity']);
    for (const label of ['Shut down', 'OK']) await answer(app, label);
    expect(app.phone.alert.shown).toBeUndefined();
  });

  test('closes at the third miss, and a fifth digit is not carried over', async () => {
    const app = await open();
    await app.settle(() => app.nav.navToScene('verifyAction'));
    const codes = new Set<string>();
    for (let miss = 0; miss < 3; miss++) {
      expect([code(), screen.getByTestId('typed-code').textContent]).toEqual([
        expect.stringMatching(/^[1-9]\d{3}$/),
        '',
      ]);
      codes.add(code());
      await type(app, '00001');
    }
    expect(codes.size).toBeGreaterThan(1);
    expect(app.nav.getCurrentScene()).toBe('device');
  });

  test('for another drive mode signs out only once the box has agreed', async () => {
    const app = await open();
    await app.press('Mirror Mode (RAID1)');
    await app.press('Mirror Mode (RAID1)', 'radio');
    expect(app.phone.alert.shown).toBeUndefined();
    await app.press('Full Capacity Mode (JBOD)', 'radio');
    await answer(app, 'Continue');
    for (const digits of ['0000', '0000']) await type(app, digits);
    await type(app, code());
    expect(screen.getByText(/^Important/)).toBeTruthy();

    await app.controls.addFault({ match: '/sdk/v1/device', method: 'PUT', status: 408, times: 1 });
    await app.press(/erase/i);
    expect([app.nav.getCurrentScene(), app.box.world.box.diskMode]).toEqual(['verifyAction', 'mirror']);
    await app.press(/erase/i);
    await app.advance(1000);
    expect([app.select(getToken), app.box.world.box.diskMode]).toEqual([undefined, 'span']);
  });
});

test('nobody is said to store nothing while the box keeps the figures to itself', async () => {
  const { app } = await startScreens({
    before: ({ box }) => box.controls.addFault({ match: '/sdk/v1/entities', status: 500 }),
  });
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(1000);
  expect(screen.queryAllByText(/^0 B/)).toEqual([]);
});

test('what each person stores is told only where the box tells it', async () => {
  const { app, change } = await startScreens();
  await app.settle(() => app.nav.navToScene('users'));
  await app.advance(1000);
  const lines = () => screen.queryAllByText(/\d ?%/).length;
  expect(lines()).toBeGreaterThan(0);
  const devices = app.state.session.devices.map((box) => ({
    ...box,
    apiVersion: undefined,
    firmware: { wiri: '4.0.0' },
  }));
  await change({ session: { devices } });
  expect(lines()).toBe(0);
});
