import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { neighbour, owner, partner } from '../../../../simulator/family';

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
    toast: () => app.state.ui.notifications.last()?.message,
  };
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
  const field = screen.getByTestId('input-share-with-emails');
  async function enter(value: string) {
    await app.settle(() => fireEvent.change(field, { target: { value } }));
    await app.settle(() => fireEvent.blur(field));
    return [field.ariaInvalid, screen.getByTestId('share-button').ariaDisabled];
  }
  expect(await enter('guest@')).toEqual(['true', 'true']);
  expect(await enter(GUEST)).toEqual(['false', null]);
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

  await app.settle(() => fireEvent.click(within(screen.getByTestId(`person-${neighbour.email}`)).getByRole('button')));
  await app.advance(500);
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  expect(values()).toEqual(['ReadFile_ReadFilePerms']);
});
