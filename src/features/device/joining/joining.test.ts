import { screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { initialState, type RootState } from '@/store/state';
import { SETTINGS } from '@/store/types/app/settings';
import { USER_APPROVAL } from '@/store/types/box/devices';
import { partner, personOf } from '../../../../simulator/family';
import { attachmentBody } from './selectors';

const ada = personOf('ada@example.com');
const ANSWER = '/device/attach/';

describe('the owner', () => {
  async function openUsers() {
    const started = await startScreens({
      async before({ box: { controls } }) {
        await controls.setPermission({ name: 'photo', status: 'authorized' });
        await controls.askToJoin({ person: ada.email, firstName: 'Ada', lastName: 'Berg' });
      },
    });
    const { app } = started;
    await app.settle(() => app.nav.navToScene('device'));
    await app.advance(1000);
    await app.press(/who uses/);
    return { ...started, members: app.box.world.box.members };
  }

  test.each([
    ['Approve request', 'APPROVED', /added Ada/, 1],
    ['Reject request', 'DENIED', /Ada won’t get access/, 0],
  ])('answers with "%s"', async (button, status, result, rows) => {
    const { app, members } = await openUsers();
    await app.press('Open the request from Ada');
    expect(screen.getByRole('dialog').textContent).toContain(`Ada Berg${ada.email}`);
    await app.press(button);
    expect(members.get(ada.id)).toBe(status);
    expect(app.told.map(({ type }) => type)).toContain(SETTINGS.REFRESH_USERS_REQUESTED);
    expect(screen.getByRole('alertdialog').textContent).toMatch(result);
    const answer = app.told.find(
      ({ type }) => type === USER_APPROVAL.USER_APPROVED || type === USER_APPROVAL.USER_REJECTED,
    );
    expect(app.nav.calculateCurrentRoute(9).params).toEqual(answer?.meta);
    await app.press('Cancel');
    expect(screen.queryByRole('button', { name: 'Open the request from Ada' })).toBeNull();
    expect(screen.queryAllByRole('button', { name: 'Show details for Ada' })).toHaveLength(rows);
  });

  test.each([
    [404, /already been approved/],
    [401, /went wrong/],
    [408, /went wrong/],
    [503, /went wrong/],
  ])('is told after a %i: %s', async (status, notice) => {
    const { app } = await openUsers();
    await app.controls.addFault({ match: ANSWER, status });
    await app.press('Open the request from Ada');
    await app.press('Approve request');
    await app.advance(3000);
    expect(screen.getByRole('alertdialog').textContent).toMatch(notice);
  });

  test.each([
    ['somebody else', 'another', []],
    ['the same person', ada.id, [expect.stringContaining(`${ANSWER}pushed`)]],
  ])('answers a row without an id by a notification of %s or not at all', async (_, requestorId, sent) => {
    const { app, change } = await openUsers();
    await change({ onesignal: { notification: { requestorId, approveId: 'pushed' } } });
    await app.settle(() => app.nav.navToScene('userApproval', { user: { userId: ada.id } }));
    await app.press('Approve request');
    expect(app.box.requests(ANSWER).map(({ address }) => address)).toEqual(sent);
    expect([app.nav.getCurrentScene(), app.state.userApproval]).toEqual([
      'userApprovalInvalid',
      initialState.userApproval,
    ]);
  });

  test('is asked though the name of the person cannot be read at first', async () => {
    const { app } = await startScreens();
    await app.controls.addFault({ match: '/v2/auth0/user?', status: 500, times: 1 });
    const request = {
      deviceId: app.box.world.box.id,
      requestorId: ada.id,
      approveId: 'pushed',
      eventType: 'USER_REQUEST',
    };
    await app.dispatch(app.actions.onesignal.onUserRequest(request));
    await app.advance(5000);
    expect(app.nav.getCurrentScene()).toBe('userApproval');
  });

  test('is not asked again about somebody whom they have answered on the list meanwhile', async () => {
    const { app } = await openUsers();
    await app.controls.addFault({ match: `user?userId=${ada.id}`, status: 500, times: 2 });
    const request = { deviceId: app.box.world.box.id, requestorId: ada.id, approveId: 'pushed', eventType: '' };
    await app.dispatch(app.actions.onesignal.onUserRequest(request));
    for (const name of ['Open the request from Ada', 'Approve request', 'Cancel']) await app.press(name);
    await app.advance(20_000);
    expect(app.nav.getCurrentScene()).toBe('users');
  });

  test('finds who waits on the list, though their account could not be read at first', async () => {
    const { app } = await startScreens();
    await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
    await app.controls.addFault({ match: '/v2/auth0/user?', status: 500 });
    await app.controls.askToJoin({ person: ada.email, firstName: 'Ada', lastName: 'Berg' });
    await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
    await app.controls.clearFaults({});
    await app.settle(() => app.nav.navToScene('users'));
    await app.advance(1000);
    screen.getByRole('button', { name: 'Open the request from Ada' });
  });

  test('has no dot left once they have answered, though a list from before that arrives after it', async () => {
    const { app, change, members } = await openUsers();
    const id = app.box.world.box.id;
    const before = [...members].map(([userId, status]) => ({ userId, status }));
    const list = { match: 'user?limit=', method: 'GET' };
    await app.controls.addFault({ ...list, status: 200, body: { data: before }, delayMs: 3000, times: 2 });
    await app.controls.addFault({ ...list, delayMs: 6000 });
    await app.settle(() => app.nav.pop());
    await app.press(/who uses/);
    await change({ notifications: { breadcrumbs: { [id]: { users: 'users' } } } });
    await app.press('Open the request from Ada');
    await app.press('Approve request');
    await app.advance(4000);
    expect(app.state.notifications.breadcrumbs[id]).toEqual({ users: 'users' });
    await app.advance(6000);
    expect(app.state.notifications.breadcrumbs[id]).toEqual({});
  });

  test('sees no notice for an answer that a sign-out has overtaken', async () => {
    const { app } = await openUsers();
    await app.controls.addFault({ match: ANSWER, delayMs: 3000 });
    await app.press('Open the request from Ada');
    await app.press('Approve request');
    expect(screen.getByRole('button', { name: 'Reject request' }).getAttribute('aria-disabled')).toBe('true');
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(5000);
    expect(app.nav.getCurrentScene()).toBe('landing');
  });

  test('sees who is left after two removals, of which one is refused late and the other gets no reply', async () => {
    const { app, members } = await openUsers();
    await app.controls.setMember({ person: ada.email, status: 'APPROVED' });
    await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
    await app.controls.addFault({ match: `/user/${ada.id}`, method: 'DELETE', status: 500, delayMs: 3000, times: 1 });
    await app.controls.addFault({ match: `/user/${partner.id}`, method: 'DELETE', isCut: true, times: 1 });
    for (const name of ['Ada', 'Jonas']) {
      await app.press(`Show details for ${name}`);
      await app.press(`Remove ${name} from the device`);
      await app.settle(() => app.phone.alert.press('Yes, remove'));
      await app.advance(500);
    }
    await app.advance(5000);
    expect([members.has(ada.id), members.has(partner.id)]).toEqual([true, false]);
    expect(screen.queryAllByRole('button', { name: /^Show details for/ }).map((row) => row.ariaLabel)).toEqual([
      'Show details for Ada',
    ]);
  });

  test('removes a member, who comes back if that fails, and withdraws an invitation', async () => {
    const { app, members, change } = await openUsers();
    async function remove() {
      await app.press('Show details for Jonas');
      await app.press('Remove Jonas from the device');
      await app.settle(() => app.phone.alert.press('Yes, remove'));
      await app.advance(500);
    }
    const { toasts } = app;
    await app.controls.addFault({ match: `/user/${partner.id}`, status: 500, times: 1 });
    await remove();
    expect(toasts()).toEqual(['Something went wrong']);
    await remove();
    expect([members.has(partner.id), screen.queryByText('Jonas Lindholm')]).toEqual([false, null]);

    const invitation = { email: 'eva@example.com', invitationId: 'i1', isInviteSent: true };
    await change({
      familyTab: { familyDetails: { ...app.state.familyTab.familyDetails, deviceUsers: [invitation as never] } },
    });
    await app.press(/eva@example.com/);
    await app.press('Remove');
    expect(app.told).toContainEqual(app.actions.familyTab.onRemoveInvite(invitation));
  });

  test('is told of no failure when they remove somebody who has just left by themselves', async () => {
    const { app, members } = await openUsers();
    await app.press('Show details for Jonas');
    members.delete(partner.id);
    await app.press('Remove Jonas from the device');
    await app.settle(() => app.phone.alert.press('Yes, remove'));
    await app.advance(500);
    expect([screen.queryByText('Jonas Lindholm'), app.toasts()]).toEqual([null, []]);
  });
});

test.each([
  ['APPROVED', 'activity'],
  ['DENIED', 'secondaryUserDenied'],
] as const)('who waits at the gate is led on once the request is %s', async (status, scene) => {
  const { app } = await startScreens({
    person: ada,
    async before({ box: { controls } }) {
      await controls.setPermission({ name: 'photo', status: 'authorized' });
      await controls.askToJoin({ person: ada.email, firstName: 'Ada' });
    },
  });
  const pull = () => app.dispatch(app.actions.attachmentStatus.onRefreshStarted());
  await app.controls.addFault({ match: '/device/v1/user/', delayMs: 200, times: 2 });
  await pull();
  await pull();
  expect(app.state.attachmentStatus.isRefreshing).toBe(true);
  await app.advance(500);
  expect(app.state.attachmentStatus.isRefreshing).toBe(false);
  expect(screen.getByRole('heading', { name: /Almost there/ })).toBeTruthy();

  await app.controls.setMember({ person: ada.email, status });
  await pull();
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe(scene);
});

test('who waits at the gate hears of a refusal, also from a registry that leaves an empty list out', async () => {
  const { app } = await startScreens({
    person: ada,
    before: ({ box }) => box.controls.askToJoin({ person: ada.email, firstName: 'Ada' }),
  });
  expect(app.nav.getCurrentScene()).toBe('attachmentStatus');
  app.box.answer('/device/v1/user/', { error: null });
  await app.dispatch(app.actions.attachmentStatus.onRefreshStarted());
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('secondaryUserDenied');
});

test('who waits at the gate of their first box leaves it in peace, and gets the notification that they have been let in', async () => {
  let request = '';
  const { app } = await startScreens({
    person: ada,
    async before({ box: { controls } }) {
      request = await controls.askToJoin({ person: ada.email, firstName: 'Ada' });
    },
  });
  await app.advance(60_000);
  expect(app.box.requests('/changes')).toEqual([]);
  await app.settle(() => app.phone.appState.set('background'));
  await app.box.fetch(`${app.state.context.device}/device/v1${ANSWER}${request}`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${await app.controls.tokenFor({})}` },
    body: JSON.stringify({ status: 'APPROVED' }),
  });
  expect((await app.controls.readTray({})).map(({ title }) => title)).toEqual(['Your request was approved']);
});

test('whoever has a box of their own leaves the gate with the back button, as with its cross', async () => {
  const { app } = await startScreens();
  await app.settle(() => app.nav.navToScene('attachmentStatus'));
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('settings');
});

test.each([
  ['a', undefined, 'approval-required-heading'],
  ['', undefined, 'device-offline'],
  ['a', { attachedStatus: 'PENDING_APPROVAL' }, 'approval-required-heading'],
  ['a', { attachedStatus: 'APPROVED' }, 'device-offline'],
  ['a', { cloudConnected: true }, 'device-offline'],
  ['a', { cloudConnected: true, attachedStatus: 'APPROVED' }, undefined],
])('with the box "%s" listed as %o the gate says %s', (currentDeviceID, entry, header) => {
  const devices = entry ? [{ deviceId: 'a', ...entry }] : [];
  const state = { ...initialState, session: { ...initialState.session, currentDeviceID, devices } };
  expect(attachmentBody(state as unknown as RootState)?.header).toBe(header);
});

test('while a further box is being added, the gate tells of that one', () => {
  const devices = [
    { deviceId: 'own', cloudConnected: true, attachedStatus: 'APPROVED' },
    { deviceId: 'further', cloudConnected: true, attachedStatus: 'PENDING_APPROVAL' },
  ];
  const session = { ...initialState.session, currentDeviceID: 'own', devices };
  const state = { ...initialState, session, multiDeviceOnboarding: { deviceId: 'further' } };
  expect(attachmentBody(state as unknown as RootState)?.header).toBe('approval-required-heading');
});
