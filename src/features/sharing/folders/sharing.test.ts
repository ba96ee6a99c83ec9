import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { CAN_EDIT, CAN_VIEW, FOLDER_MIME_TYPE, REMOVE } from '@/config/constants';
import type { PermissionUserRecord } from '@/store/state/content/people';
import { applicant, neighbour, owner, partner, personOf } from '../../../../simulator/family';

const GUEST = 'guest@example.com';

async function startSharing(setting: Setting = {}) {
  const app = await startApp({ photos: 3, ...setting });
  const { privateShare } = app.actions;
  await app.controls.addItem({ kind: 'folder', name: 'Trip' });
  const { id } = await app.controls.addItem({ kind: 'folder', folder: 'Trip', name: 'Beach' });
  await app.dispatch(privateShare.onSetPrivateShareIDs(id));
  const load = () => app.dispatch(privateShare.onPrivateShareInitialize());
  const rows = () => app.state.privateShare.sharedWithUsersInfo.filePermissionsUsersInfo;
  return {
    app,
    id,
    load,
    rows,
    emails: () => rows().map(({ email }) => email),
    send: (text: string) => app.dispatch(privateShare.onPrivateShareAddEmails(text)),
    toast: () => app.toasts().at(-1),
  };
}

/** Types into the field and leaves it. Tells whether it is marked, and whether sending is disabled. */
async function enter(app: TestApp, value: string) {
  const field = screen.getByTestId('input-share-with-emails');
  await app.settle(() => fireEvent.change(field, { target: { value } }));
  await app.settle(() => fireEvent.blur(field));
  return [field.ariaInvalid, screen.getByTestId('share-button').ariaDisabled];
}

test('a member and a guest get the right once each, and are registered apart', async () => {
  const { app, load, send, emails } = await startSharing();
  await load();
  await send(`${GUEST};${partner.email} ${GUEST.toUpperCase()}, ${owner.email}`);
  await load();
  expect(emails()).toEqual([owner.email, partner.email, GUEST]);
  expect(app.box.requests('/v1/shares/')).toHaveLength(2);
});

test.each([
  ['ERROR_ON_FETCH_USERS', GUEST, { match: 'auth0/user?email', status: 403 }],
  ['ERROR_ON_FETCH_EXISTING_PERMISSIONS', GUEST, { match: 'filePermsSearch', status: 403, isPart: true }],
  ['ERROR_ON_PERMISSIONS', GUEST, { match: '/filePerms', method: 'POST', status: 403, isPart: true }],
  ['ERROR_ON_CREATE_SHARE', GUEST, { match: '/v1/shares/', status: 403 }],
  ['SENT_PARTIALLY', `${GUEST} ${partner.email}`, { match: '/v1/shares/', status: 403, times: 1 }],
  ['MATCHES_CURRENT_USER', owner.email, undefined],
] as const)('a share that ends in %s says so', async (reason, text, fault) => {
  const { app, load, send, toast } = await startSharing();
  const { t } = await import('@/i18n/t');
  await load();
  if (fault) await app.controls.addFault(fault);
  await send(text);
  expect(toast()).toBe(t(`private-share-not-sent.${reason}`));
});

test('people count as invited although the share service has no link to tell', async () => {
  const { app, send, toast } = await startSharing();
  const { t } = await import('@/i18n/t');
  app.box.answer('/v1/shares/', {});
  await send(GUEST);
  expect(toast()).toBe(t('private-share-sent'));
});

test.each([false, true])(
  'rights stay when the registration fails, a second try makes up for it, and a third says that they exist; restarted: %s',
  async (restarts) => {
    const { app, id, send, toast } = await startSharing();
    const { t } = await import('@/i18n/t');
    const shares = async () => (await app.controls.readShares({})).filter(({ itemIds }) => itemIds.includes(id));
    await app.controls.addFault({ match: '/v1/shares/', status: 403, times: 1 });
    for (const [text, count] of [
      ['private-share-not-sent.ERROR_ON_CREATE_SHARE', 0],
      ['private-share-sent', 1],
      ['private-share-not-sent.EMAILS_EXIST', 1],
    ] as const) {
      await send(GUEST);
      expect([toast(), (await shares()).length]).toEqual([t(text), count]);
      if (!restarts) continue;
      await app.restart();
      await app.dispatch(app.actions.privateShare.onSetPrivateShareIDs(id));
    }
  },
);

test('a second invitation does not cut the first off, and each keeps its own items and people', async () => {
  const { app, id, send } = await startSharing();
  const other = await app.controls.findItem({ item: 'Trip' });
  await app.controls.addFault({ match: 'auth0/user?email', delayMs: 200, times: 1 });
  await send(GUEST);
  await app.dispatch(app.actions.privateShare.onSetPrivateShareIDs(other));
  await send(partner.email);
  await app.advance(200);
  const holders = (item: string) => app.box.world.box.content.rights.on(item).map(({ entity }) => entity.id);
  expect([holders(id), holders(other)]).toEqual([[personOf(GUEST).id], [partner.id]]);
  expect(app.box.requests('/v1/shares/')).toHaveLength(2);
});

test('who is invited again while their access is being taken away has it', async () => {
  const { app, id, load, rows, send, toast } = await startSharing();
  const { t } = await import('@/i18n/t');
  await send(GUEST);
  await load();
  const userInfo = rows().find(({ email }) => email === GUEST) as PermissionUserRecord;
  await app.controls.addFault({ match: '/invitations/perms/', delayMs: 4000, times: 1 });
  await app.dispatch(app.actions.privateShare.onRemovePersonalPermissionType({ userInfo, itemID: id, value: REMOVE }));
  await send(GUEST);
  await app.advance(5000);
  expect(toast()).toBe(t('private-share-sent'));
  expect(app.box.world.box.content.rights.on(id).map(({ entity }) => entity.id)).toEqual([personOf(GUEST).id]);
});

test.each([
  ['the removal is slow', { match: '/invitations/perms/', delayMs: 4000 }, true],
  ['the list is slow', { match: 'filePermsSearch', trickleMs: 4000 }, false],
  ['their names are slow', { match: 'user?userId=', delayMs: 4000 }, false],
])('who is removed while the page is read again does not return to it, though %s', async (_, fault, isFirst) => {
  const { app, id, load, rows, emails, send } = await startSharing();
  await send(GUEST);
  await load();
  const userInfo = rows().find(({ email }) => email === GUEST) as PermissionUserRecord;
  const remove = () =>
    app.dispatch(app.actions.privateShare.onRemovePersonalPermissionType({ userInfo, itemID: id, value: REMOVE }));
  await app.controls.addFault({ ...fault, times: 1 });
  for (const step of isFirst ? [remove, load] : [load, remove]) await step();
  await app.advance(6000);
  expect(emails()).toEqual([owner.email]);
});

test('whose level is changed while the names are slow keeps the new one', async () => {
  const { app, id, load, rows, send } = await startSharing();
  await send(GUEST);
  await load();
  const guest = () => rows().find(({ email }) => email === GUEST) as PermissionUserRecord;
  await app.controls.addFault({ match: 'user?userId=', delayMs: 4000 });
  await load();
  const change = { userInfo: guest(), itemID: id, value: CAN_VIEW };
  await app.dispatch(app.actions.privateShare.onChangePersonalPermissionType(change));
  await app.advance(5000);
  expect(guest().value).toBe(CAN_VIEW);
});

test('the people of a folder show while the removal of somebody from another goes without an answer', async () => {
  const { app, id, load, rows, emails, send } = await startSharing();
  await send(GUEST);
  await load();
  const userInfo = rows().find(({ email }) => email === GUEST) as PermissionUserRecord;
  const { privateShare } = app.actions;
  await app.controls.addFault({ match: '/invitations/perms/', isSilent: true });
  await app.dispatch(privateShare.onRemovePersonalPermissionType({ userInfo, itemID: id, value: REMOVE }));
  await app.dispatch(privateShare.onSetPrivateShareIDs(await app.controls.findItem({ item: 'Trip' })));
  await load();
  expect(emails()).toEqual([owner.email]);
});

test('who names their own address with a lower level keeps their right', async () => {
  const { app, id, send } = await startSharing({ person: partner });
  await app.controls.shareItem({ item: id, receiver: partner.email, right: 'FileAll' });
  await app.dispatch(app.actions.privateShare.onSetPrivateSharePermission(CAN_VIEW));
  await send(`${partner.email} ${GUEST}`);
  expect(app.box.world.box.content.rights.on(id).map(({ value }) => value)).toEqual(['FileAll', CAN_VIEW]);
});

test.each(['filePermsSearch', '/user?limit'])('the people keep their order when %s answers last', async (match) => {
  const { app, id, load, emails } = await startSharing();
  await app.controls.addNeighbours({});
  // By their names alone the applicant would stand before the member.
  for (const { email } of [applicant, partner])
    await app.controls.shareItem({ item: id, receiver: email, right: CAN_VIEW });
  await app.controls.addFault({ match, delayMs: 200 });
  await load();
  expect(app.state.privateShare.isInitializeFinished).toBe(false);
  await app.advance(200);
  expect(emails()).toEqual([owner.email, partner.email, applicant.email]);
});

test('with levels, an invitation carries the chosen one, and only a direct right can be changed', async () => {
  const build = { FEATURE_FLAGS: { SHOW_PERMISSION_LEVELS: true } };
  const { app, id } = await startSharing({ screens: true, build });
  const { t } = await import('@/i18n/t');
  const values = () => app.box.world.box.content.rights.on(id).map(({ value }) => value);
  await app.controls.addNeighbours({});
  await app.controls.shareItem({ item: 'Trip', receiver: neighbour.email, right: CAN_VIEW });
  await app.controls.shareItem({ item: id, receiver: partner.email, right: CAN_VIEW });
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  await app.advance(500);

  const inherited = within(screen.getByTestId(`person-${neighbour.email}`));
  inherited.getByText(t('people-with-access-via', { folder: 'Trip' }));
  expect(inherited.getByRole('button').ariaDisabled).toBe('true');
  await app.press(partner.email);
  await app.settle(() => app.phone.sheet.choose(t('can-edit-capitalized')));
  expect(values()).toEqual([CAN_EDIT]);
  within(screen.getByTestId(`person-${partner.email}`)).getByRole('img', { name: t('can-edit') });

  await app.settle(() => fireEvent.click(screen.getByTestId('show-overflow-sheet-to-manage-permission')));
  await app.settle(() => app.phone.sheet.choose(t('can-view-capitalized')));
  await app.advance(500);
  await enter(app, GUEST);
  await app.press(t('send'));
  expect(values()).toEqual([CAN_EDIT, CAN_VIEW]);
});

test('of a direct and an inherited row of one person, a removal takes only its own', async () => {
  const { app, id, load, rows } = await startSharing();
  await app.controls.shareItem({ item: 'Trip', receiver: partner.email, right: 'ReadFile_ReadFilePerms' });
  await app.controls.shareItem({ item: id, receiver: partner.email, right: 'FileAll' });
  await load();
  const theirs = () => rows().filter(({ email }) => email === partner.email);
  const [userInfo] = theirs().filter(({ fileId }) => fileId === id);
  if (!userInfo) throw new Error('The direct row is missing');
  await app.dispatch(
    app.actions.privateShare.onRemovePersonalPermissionType({ userInfo, itemID: id, value: 'REMOVE' }),
  );
  expect(theirs()).toMatchObject([{ value: 'ReadFile_ReadFilePerms' }]);
});

test('a failed loading does not outlive its visit', async () => {
  const { app, id, load } = await startSharing();
  const { getIsInitializeSuccessful } = await import('./selectors');
  await app.controls.addFault({ match: 'filePermsSearch', status: 403, times: 1 });
  await load();
  expect(getIsInitializeSuccessful(app.state)).toBe(false);
  await app.dispatch(app.actions.privateShare.onSetPrivateShareIDs([id, 'other']));
  await load();
  expect(getIsInitializeSuccessful(app.state)).toBe(true);
});

test('on the page a malformed address is marked and cannot be sent', async () => {
  const { app } = await startSharing({ screens: true });
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  expect(await enter(app, 'guest@')).toEqual(['true', 'true']);
  expect(await enter(app, GUEST)).toEqual(['false', null]);
});

test('who taps "Send" again because a busy phone has not answered yet has invited once', async () => {
  const { app } = await startSharing({ screens: true });
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  await app.advance(500);
  await enter(app, GUEST);
  const send = screen.getByRole('button', { name: 'Send' });
  // Nothing is drawn between them.
  await app.settle(() => act(() => [1, 2].forEach((detail) => void fireEvent.click(send, { detail }))));
  expect(app.box.requests('/v1/shares/')).toHaveLength(1);
});

test('addresses stay on the page until the invitation is sent, also for who has left it meanwhile', async () => {
  const { app, toast } = await startSharing({ screens: true });
  const open = async () => {
    await app.settle(() => app.nav.navToScene('createPrivateShare'));
    await app.advance(500);
  };
  const text = () => screen.queryByTestId<HTMLInputElement>('input-share-with-emails')?.value;
  await open();
  await app.controls.addFault({ match: '/filePerms', method: 'POST', status: 403, isPart: true, times: 2 });
  await enter(app, GUEST);
  await app.press('Send');
  expect([toast(), text()]).toEqual([expect.stringMatching(/./), `${GUEST} `]);

  await app.controls.addFault({ match: 'auth0/user?email', delayMs: 5000, times: 1 });
  await app.press('Send');
  await app.settle(() => app.nav.pop());
  await app.advance(6000);
  await open();
  expect(text()).toBe(`${GUEST} `);
  await app.press('Send');
  await app.advance(1000);
  expect([text(), app.nav.getCurrentScene()]).toEqual([undefined, expect.not.stringMatching('createPrivateShare')]);
  await open();
  expect(text()).toBe('');
});

test('who is typed while others are invited stays alone on the page, which shows the others', async () => {
  const { app } = await startSharing({ screens: true });
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  await app.advance(500);
  const text = () => screen.queryByTestId<HTMLInputElement>('input-share-with-emails')?.value;
  await app.controls.addFault({ match: 'auth0/user?email', delayMs: 5000, times: 1 });
  await enter(app, GUEST);
  await app.press('Send');
  await enter(app, `${text()}${partner.email}`);
  await app.advance(6000);
  expect(text()).toBe(`${partner.email} `);
  screen.getByTestId(`person-${GUEST}`);

  await app.controls.addFault({ match: 'auth0/user?email', delayMs: 5000 });
  await app.press('Send');
  await enter(app, '');
  expect(text()).toBe('');
  await app.advance(6000);
  expect(text()).toBeUndefined();
});

test('an address typed in full stays when the next person is picked from the contacts', async () => {
  const { app } = await startSharing({ screens: true });
  const { t } = await import('@/i18n/t');
  await app.controls.seedContacts({ contacts: 1 });
  await app.controls.setPermission({ name: 'contacts', status: 'authorized' });
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  const field = screen.getByTestId<HTMLInputElement>('input-share-with-emails');
  await app.settle(() => fireEvent.focus(field));
  await app.settle(() => fireEvent.change(field, { target: { value: GUEST } }));
  app.phone.pickedContact = [neighbour.email];
  await app.press(t('select-contacts'));
  expect(field.value).toBe(`${GUEST} ${neighbour.email} `);
});

test.each([false, true])(
  'whoever types a first and a last name and takes the person that shows can invite them; from the contacts: %s',
  async (isFromContacts) => {
    const { app } = await startSharing({ screens: true });
    const { t } = await import('@/i18n/t');
    await app.controls.setPermission({ name: 'contacts', status: 'authorized' });
    await app.settle(() => app.nav.navToScene('createPrivateShare'));
    await app.advance(500);
    const field = screen.getByTestId<HTMLInputElement>('input-share-with-emails');
    await app.settle(() => field.focus());
    await app.settle(() => fireEvent.change(field, { target: { value: `${GUEST}, Jonas Li` } }));
    app.phone.pickedContact = [partner.email];
    await app.press(isFromContacts ? t('select-contacts') : /^Jonas/);
    expect([field.value, field.ariaInvalid]).toEqual([`${GUEST}, ${partner.email} `, 'false']);
  },
);

test('of two addresses one is asked for, also where the lock has come with the picker of the contacts', async () => {
  const { app } = await startSharing({ screens: true });
  const { t } = await import('@/i18n/t');
  await app.controls.setPermission({ name: 'contacts', status: 'authorized' });
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await app.settle(() => app.phone.appState.set('active'));
  await app.settle(() => app.nav.navToScene('createPrivateShare'));
  const field = screen.getByTestId<HTMLInputElement>('input-share-with-emails');
  await app.settle(() => fireEvent.focus(field));
  Object.defineProperty(app.phone, 'pickedContact', {
    get() {
      app.phone.appState.set('background');
      return [neighbour.email, GUEST];
    },
  });
  await app.press(t('select-contacts'));
  await app.settle(() => app.phone.appState.set('active'));
  expect([app.nav.isLocked(), app.phone.sheet.shown]).toEqual([true, undefined]);

  await app.settle(app.nav.unlock);
  await app.settle(() => app.phone.sheet.choose(GUEST));
  expect(field.value).toBe(`${GUEST} `);
});

test('who keeps access by a folder above stays among the people with access', async () => {
  const { app, id } = await startSharing({ edition: 'pvo', screens: true });
  await app.controls.addNeighbours({});
  await app.controls.shareItem({ item: 'Trip', receiver: neighbour.email, right: 'ReadFile_ReadFilePerms' });
  await app.controls.shareItem({ item: id, receiver: neighbour.email, right: 'FileAll' });
  await app.dispatch(app.actions.shareTab.onSetSBM());
  await app.settle(() => app.nav.navToScene('peopleWithAccess'));
  await app.dispatch(app.actions.peopleWithAccess.onPWASetItem({ id, name: 'Beach' } as never));
  const values = () =>
    app.state.peopleWithAccess.peopleWithAccessList.flatMap(({ email, value }) =>
      email === neighbour.email ? value : [],
    );
  expect(values()).toEqual(['FileAll']);

  await app.controls.addFault({ match: 'filePermsSearch', delayMs: 1000 });
  await app.settle(() => fireEvent.click(within(screen.getByTestId(`person-${neighbour.email}`)).getByRole('button')));
  await app.advance(500);
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  // Without the others, whoever has scrolled down to this one would be back at the top.
  expect(screen.queryAllByTestId(/^person-/)).toHaveLength(2);
  await app.advance(1000);
  expect(values()).toEqual(['ReadFile_ReadFilePerms']);
});

test('the people of what a neighbour shares are read from that box, and a refusal is no empty list', async () => {
  const { app } = await startSharing({ screens: true });
  const { t } = await import('@/i18n/t');
  const { neighboursBox: deviceId } = await app.controls.addNeighbours({ withShares: true });
  const id = await app.controls.findItem({ box: deviceId, person: neighbour.id, item: 'Street party' });
  const network = app.box.world.boxes.get(deviceId)?.network;
  const { onPWASetItem, onPWARefreshPWAList } = app.actions.peopleWithAccess;
  await app.dispatch(onPWASetItem({ id, deviceId, network, mimeType: FOLDER_MIME_TYPE } as never));
  await app.settle(() => app.nav.navToScene('peopleWithAccess'));
  const people = () => screen.queryAllByTestId(/^person-/).map((row) => row.textContent);
  expect(people()).toEqual([`Oskar Nyberg(Owner)${neighbour.email}`, `Mira Lindholm(You)${owner.email}`]);

  await app.controls.addFault({ match: 'filePermsSearch', status: 403 });
  await app.dispatch(onPWARefreshPWAList());
  expect(people()).toEqual([]);
  screen.getByText(t('people-with-access-error-1'));
});
