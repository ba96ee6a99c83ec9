import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { USER_NAME } from '@/config/products';
import type { SceneKey } from '@/config/sceneKeys';
import { getIsSigningIn, getToken } from '@/store/selectors';
import { profileOf } from '../../../simulator/cloud/accounts';
import { newcomer, owner, type Person } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';
import { startUploading } from '../testing/starts/startUploading';

const ACCOUNTS = '/auth0/users/';

const shown = (app: TestApp) => app.state.session.user.user_metadata;
const stored = ({ box: { world } }: TestApp, { id }: Person) =>
  profileOf(world, world.people.find(id) as Person).user_metadata;

async function change(app: TestApp, ...field: Parameters<TestApp['actions']['session']['onAccountChanged']>) {
  await app.dispatch(app.actions.session.onAccountChanged(...field));
  await app.dispatch(app.actions.session.onUpdateUserAccount(...field));
}

test('a changed name is saved, an unchanged one is not sent, and a refused one is taken back', async () => {
  const app = await startApp();
  await change(app, 'first_name', 'Mira');
  expect(app.box.requests(ACCOUNTS)).toEqual([]);

  await app.controls.addFault({ match: ACCOUNTS, isCut: true, times: 1 });
  await change(app, 'first_name', 'Mirabel');
  await app.controls.addFault({ match: ACCOUNTS, status: 500 });
  await change(app, 'last_name', 'Berg');
  expect(app.toasts().at(-1)).toBe('Something went wrong');

  const saved = { first_name: 'Mirabel', last_name: 'Lindholm' };
  expect(stored(app, owner)).toMatchObject(saved);
  expect(shown(app)).toMatchObject(saved);
  expect(shown(app).metadata_snapshot).toBeUndefined();
  expect(app.state.session.user.processing).toBeFalsy();
  expect(app.phone.storage.get(USER_NAME)).toBe('Mirabel');
});

test('a name that is refused goes from the list of the box’s people as well', async () => {
  const app = await startApp({ screens: true });
  await app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
  await app.settle(() => app.nav.navToScene('users'));
  await app.controls.addFault({ match: ACCOUNTS, status: 500, delayMs: 1000 });
  await change(app, 'first_name', 'Mirabel');
  screen.getByText(/^Mirabel Lindholm \(/);
  await app.advance(60_000);
  screen.getByText(/^Mira Lindholm \(/);
});

test('a new name stays in the list of the box’s people although that is read while the name is being saved', async () => {
  const app = await startApp({ screens: true });
  const readUsers = () => app.dispatch(app.actions.settingsActions.onRefreshUsersRequested());
  await readUsers();
  await app.settle(() => app.nav.navToScene('users'));
  await app.controls.addFault({ match: ACCOUNTS, method: 'PUT', delayMs: 3000 });
  await change(app, 'first_name', 'Mirabel');
  await readUsers();
  await app.advance(4000);
  screen.getByText(/^Mirabel Lindholm \(/);
});

test('of two changes under way each holds or goes by itself, and the later of two names stays', async () => {
  const app = await startApp();
  const delay = async (...faults: object[]) => {
    const slow = { match: ACCOUNTS, method: 'PUT', delayMs: 3000, times: 1 };
    for (const fault of faults) await app.controls.addFault({ ...slow, ...fault });
  };
  const both = () => [shown(app), stored(app, owner)];

  await delay({}, {});
  await change(app, 'first_name', 'Bea');
  await change(app, 'first_name', 'Cea');
  await app.advance(7000);
  for (const each of both()) expect(each).toMatchObject({ first_name: 'Cea' });

  await delay({});
  await change(app, 'first_name', 'Bea');
  await change(app, 'first_name', 'Cea');
  await app.advance(7000);
  for (const each of both()) expect(each).toMatchObject({ first_name: 'Cea' });

  await delay({}, { status: 400 });
  await change(app, 'first_name', 'Dea');
  await change(app, 'last_name', 'Berg');
  await app.advance(7000);
  for (const each of both()) expect(each).toMatchObject({ first_name: 'Dea', last_name: 'Lindholm' });

  await delay({ status: 400 }, {});
  await change(app, 'profile_picture_data', 'data:image/png;base64,AAAA');
  await change(app, 'last_name', 'Berg');
  await app.advance(7000);
  for (const each of both()) {
    expect(each).toMatchObject({ first_name: 'Dea', last_name: 'Berg' });
    expect(each).not.toHaveProperty('profile_picture_data', expect.anything());
  }
  expect(shown(app).metadata_snapshot).toBeUndefined();
});

test('a name that was changed while the person was being read stays changed', async () => {
  const app = await startApp();
  const old = profileOf(app.box.world, app.box.world.people.find(owner.id) as Person);
  await app.controls.addFault({ match: '/userinfo', delayMs: 3000, status: 200, body: structuredClone(old) });
  await app.restart();
  await change(app, 'first_name', 'Mirabel');
  await app.advance(4000);
  expect(shown(app)).toMatchObject({ first_name: 'Mirabel', last_name: 'Lindholm' });
  expect(app.phone.storage.get(USER_NAME)).toBe('Mirabel');
});

test('a reply to a change of the account that names nobody does not replace the person', async () => {
  const app = await startApp();
  app.box.answer(ACCOUNTS, { data: { user_id: null, email: null } });
  await app.dispatch(app.actions.pip.onAgreementStatusUpdate({ status: true }));
  expect(app.box.requests(ACCOUNTS)).toHaveLength(1);
  expect(app.state.session.user).toMatchObject({ user_id: owner.id, email: owner.email });
});

test('the picture goes only once the service has removed it', async () => {
  const app = await startApp();
  await change(app, 'profile_picture_data', 'data:image/png;base64,AAAA');
  await app.controls.addFault({ match: '/picture', status: 403, times: 1 });
  await app.dispatch(app.actions.session.onDeleteUserAvatar());
  expect(shown(app).profile_picture_data).toBe('data:image/png;base64,AAAA');
  expect(app.toasts().at(-1)).toBe('Something went wrong');

  await app.dispatch(app.actions.session.onDeleteUserAvatar());
  expect(shown(app).profile_picture_data).toBe('');
  expect(stored(app, owner)).toMatchObject({ profile_picture_data: '' });
});

test('an uploaded picture is shown from its link, made new by the time', async () => {
  const app = await startApp();
  const path = `${app.box.world.url}/me.png`;
  app.box.answer('/me.png', 'The bytes of a picture');
  await app.dispatch(app.actions.session.onUpdateUserAvatar({ path, mime: 'image/png' }));
  expect(shown(app).profile_picture_data).toContain(`/pictures/${owner.id}?${Date.now()}`);
});

test.each([
  ['a second picture', 'POST', ['one', 'two'], 'two'],
  ['its removal', 'POST', ['one', undefined], undefined],
  ['the picture after a removal', 'DELETE', [undefined, 'two'], 'two'],
])('%s holds, though the service is slow with what was asked for before', async (_, method, wishes, left) => {
  const app = await startApp();
  const { session } = app.actions;
  await app.controls.addFault({ match: '/picture', method, delayMs: 6000, times: 1 });
  for (const name of wishes) {
    const path = `${app.box.world.url}/${name}.png`;
    app.box.answer(`/${name}.png`, name);
    await app.dispatch(name ? session.onUpdateUserAvatar({ path, mime: 'image/png' }) : session.onDeleteUserAvatar());
    await app.advance(1000);
  }
  await app.advance(10_000);
  const picture = await app.box.fetch(`${app.box.world.url}/cloud/pictures/${owner.id}`);
  expect(picture.ok && (await picture.text())).toBe(left ?? false);
  expect(!!shown(app).profile_picture_data).toBe(!!left);
});

test('a picture stays that is chosen while the removal of the one before is slow', async () => {
  const app = await startApp();
  const [before, after] = ['data:image/png;base64,AAAA', 'data:image/png;base64,BBBB'];
  await change(app, 'profile_picture_data', before);
  await app.controls.addFault({ match: '/picture', method: 'DELETE', delayMs: 6000, times: 1 });
  await app.dispatch(app.actions.session.onDeleteUserAvatar());
  await change(app, 'profile_picture_data', after);
  await app.advance(10_000);
  expect([shown(app), stored(app, owner)]).toMatchObject(Array(2).fill({ profile_picture_data: after }));
});

test('the account page tells how a reset went, refuses changes offline, and asks before it signs out', async () => {
  const app = await startApp({
    screens: true,
    before: ({ box }) => box.controls.setPermission({ name: 'photo', status: 'authorized' }),
  });
  await app.advance(2000);
  await app.settle(() => app.nav.navToScene('account'));
  await app.advance(1000);

  await app.controls.addFault({ match: '/change_password', status: 500, times: 1 });
  await app.press('Reset password');
  expect(screen.getByText(/^Error sending email/)).toBeTruthy();
  await app.advance(1000);
  await app.press('Reset password');
  expect(await app.controls.readResetMails({})).toEqual([owner.email]);

  // A name that is refused waits for the next try.
  await app.controls.addFault({ match: ACCOUNTS, status: 400, times: 1 });
  await app.press(/^First name/i);
  await app.settle(() => fireEvent.change(screen.getByTestId('input-for-name-edit'), { target: { value: 'Mira B' } }));
  for (const next of ['Confirm', /^First name/i, 'Confirm']) {
    await app.press(next);
    await app.advance(500);
  }
  expect(stored(app, owner).first_name).toBe('Mira B');

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  await app.press(/^First name/i);
  expect(screen.queryByTestId('input-for-name-edit')).toBeNull();
  expect(app.phone.alert.shown?.message).toMatch(/first name/i);
  await app.settle(() => app.phone.alert.press('OK'));

  await app.press('Sign out');
  expect(app.select(getToken)).toBeTruthy();
  await app.settle(() => app.phone.alert.press('SIGN OUT'));
  await app.advance(11_000);
  expect(app.nav.getCurrentScene()).toBe('landing');
});

test.each([
  ['an upload', '/content'],
  ['an album of the phone’s pictures', '/fileGroups'],
  ['a post of the phone’s pictures', '/fileGroups'],
])('both questions about signing out tell that it would end %s', async (what, match) => {
  const { app, choose, stage } = await startUploading({
    edition: 'ulo',
    screens: true,
    before: ({ box }) => box.controls.setPermission({ name: 'photo', status: 'authorized' }),
  });
  await app.advance(1000);
  const asked = async (scene: SceneKey) => {
    await app.settle(() => app.nav.navToScene(scene));
    await app.advance(500);
    await app.press('Sign out');
    const { message } = app.phone.alert.shown ?? {};
    await app.settle(() => app.phone.alert.press('CANCEL'));
    return message;
  };
  expect(await asked('account')).not.toMatch(/upload/);
  await app.controls.addFault({ match, isSilent: true });
  const items = [await stage('a.jpg')];
  const { albums, importItems } = app.actions;
  if (what === 'an upload') await choose(items);
  else if (what.startsWith('a post')) await app.dispatch(importItems.onImportAndCreatePost({ items }));
  else await app.dispatch(albums.onCreateAlbum('Lake\b', undefined, items, 'Albums', '', 'Lake'));
  expect([await asked('account'), await asked('passcodeVerify')]).toEqual([
    expect.stringMatching(/upload is canceled/),
    expect.stringMatching(/upload is canceled/),
  ]);
});

/** Goes through the hosted sign-up page, which answers as `page` does. */
async function signUp(page: (app: TestApp, address: string) => Promise<string | null>, setting?: Setting) {
  const app = await startApp({ person: null, ...setting });
  app.phone.signInPage = (address) => page(app, address);
  await app.settle(() => app.nav.navToScene('createAccountA0'));
  await app.dispatch(app.actions.onCreateAccount.onSignUpPressed());
  return app;
}

const as = (person: Person) => (app: TestApp, address: string) => app.box.passSignIn(address, person.email);
const NAME = { firstName: 'Noa', lastName: '' };

test('a Japanese sentence that ends in a link ends in a Japanese full stop', async () => {
  const app = await startApp({ person: null, screens: true });
  await app.dispatch(app.actions.settingsActions.onSetAppLang('ja'));
  await app.settle(() => app.nav.navToScene('createAccountA0'));
  expect(screen.getByRole('link').parentElement?.textContent).toMatch(/声明。$/);
});

test('whoever has just made an account stays in the set-up while the cloud is out of reach', async () => {
  const app = await signUp(as(newcomer), { edition: 'ulo' });
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  await app.advance(2000);
  for (const match of ['/userinfo', '/device/v1/user/']) await app.controls.addFault({ match, isCut: true });
  await app.dispatch(app.actions.network.requestInternetConnectivityInfo());
  await app.advance(15_000);
  expect(app.nav.getCurrentScene()).toBe('zephOnBoarding');
});

test('a new account becomes the session only when its name is saved', async () => {
  const app = await signUp((app, address) => {
    expect(new URL(address).searchParams.get('screen_hint')).toBe('signup');
    return as(newcomer)(app, address);
  });
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');
  expect(app.select(getToken)).toBeUndefined();

  await app.controls.addBox({ owner: newcomer.id });
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  await app.advance(2000);

  expect(stored(app, newcomer)).toMatchObject({
    first_name: 'Noa',
    last_name: '',
    lang: 'en-US',
    eula_accepted_version: app.state.eula.EULAVersion,
  });
  expect(app.nav.getCurrentScene()).toBe('ftue');
  expect(app.state.createAccountA0).toEqual({ preSession: null, updatingUserRequest: null });
});

test.each([
  ['signed up', true],
  ['signed in', false],
])(
  'who has %s with a new account has accepted the privacy statement: %s, and is told of no change',
  async (how, hasAccepted) => {
    const start = { screens: true, asksPrivacy: true };
    const firstReadFails = ({ box }: Parameters<NonNullable<Setting['before']>>[0]) =>
      box.controls.addFault({ match: '/userinfo', status: 500, times: 1 });
    const app =
      how === 'signed in'
        ? await startApp({ ...start, person: newcomer })
        : await signUp(as(newcomer), { ...start, before: firstReadFails });
    await app.controls.addBox({ owner: newcomer.id });
    await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
    await app.advance(2000);
    expect(!!screen.queryByRole('dialog', { name: 'Privacy statement' })).toBe(!hasAccepted);
    expect(screen.queryByText(/has changed/)).toBeNull();
  },
);

test.each([
  ['signed in', (): Promise<TestApp> => startApp({ person: newcomer, screens: true })],
  ['signed up', () => signUp(as(newcomer), { screens: true })],
])('who has %s with the wrong account can leave the page that asks for a name', async (_, arrive) => {
  const app = await arrive();
  await app.advance(500);
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');
  await app.press('Sign out');
  expect([app.nav.getCurrentScene(), app.select(getToken)]).toEqual(['landing', undefined]);
  expect(app.state.createAccountA0.preSession).toBeNull();
});

test('an account that has a name is not asked for one', async () => {
  const app = await signUp(as(owner));
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('ftue');
});

test('somebody who signed in without a name leaves the page once it is saved', async () => {
  const app = await startApp({ person: newcomer });
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');
  await app.controls.addBox({ owner: newcomer.id });
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('whoever has signed in before the sign-up page of another account answers stays signed in as they are', async () => {
  const app = await startApp();
  app.phone.signInPage = (address) => as(newcomer)(app, address);
  await app.dispatch(app.actions.onCreateAccount.onSignUpPressed());
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  await app.advance(2000);
  expect([stored(app, newcomer).first_name, shown(app).first_name]).toEqual(['Noa', 'Mira']);
  expect(app.state.createAccountA0.preSession).toBeNull();
});

test('who is asked for a name only because their account could not be read keeps the last name that they leave out', async () => {
  const app = await startApp({
    before: ({ box }) => box.controls.addFault({ match: '/userinfo', status: 503, times: 1 }),
  });
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc({ firstName: 'Mia', lastName: '' }));
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('activity');
  expect(stored(app, owner)).toMatchObject({ first_name: 'Mia', last_name: 'Lindholm' });
});

test.each(['/userinfo', ACCOUNTS])('a new account gets its name although an answer of %s is lost', async (match) => {
  const app = await signUp(as(newcomer));
  await app.controls.addFault({ match, isCut: true, times: 1 });
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  expect([app.nav.getCurrentScene(), stored(app, newcomer).first_name]).toEqual(['soreloOnBoarding', 'Noa']);
});

test.each([
  ['/userinfo', { status: 500 }],
  [ACCOUNTS, { status: 500 }],
  [ACCOUNTS, { status: 200, body: { data: { user_id: newcomer.id, user_metadata: {} } } }],
])('a name that cannot be saved for %s leads to the failure page at once, after %o', async (match, answer) => {
  const app = await signUp(as(newcomer));
  await app.controls.addFault({ match, ...answer });
  await app.dispatch(app.actions.onCreateAccount.onUpdateUserAcc(NAME));
  expect(app.nav.getCurrentScene()).toBe('createAccountA0Failed');
  expect(app.state.createAccountA0.updatingUserRequest).toBe(false);
  expect(app.select(getToken)).toBeUndefined();
});

test.each([
  ['is closed', async () => null, 'createAccountA0'],
  ['answers another request', async () => 'sorelo://back?code=1&state=other', 'createAccountA0'],
  ['fails', () => Promise.reject(new Error('No browser')), 'createAccountA0Failed'],
])('when the hosted page %s, the waiting ends', async (_, page, scene) => {
  const app = await signUp(page);
  expect(app.nav.getCurrentScene()).toBe(scene);
  expect(app.select(getIsSigningIn)).toBe(false);
});

test('on iOS a return from the hosted page ends the waiting until there is an answer, however late', async () => {
  let answer = () => {};
  const app = await signUp(
    (app, address) => new Promise((resolve) => (answer = () => resolve(as(newcomer)(app, address)))),
    { os: 'ios' },
  );
  expect(app.select(getIsSigningIn)).toBe(true);
  await app.dispatch(app.actions.settingsActions.onAppStateChange('active'));
  expect(app.select(getIsSigningIn)).toBe(false);

  await app.controls.addFault({ match: '/oauth/token', delayMs: 3000 });
  await app.settle(answer);
  expect(app.select(getIsSigningIn)).toBe(true);
  await app.advance(4000);
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');
});

test('agreeing to a new licence leads somebody who is signed in back to where they were', async () => {
  const app = await startApp({ screens: true });
  await app.advance(2000);
  await app.settle(() => app.nav.navToScene('account'));
  await app.dispatch(app.actions.eula.onLicenseAgree('4078-705022-A08'));
  await app.settle(() => app.nav.navToScene('endUserLicenseAgreement'));
  await app.advance(1000);
  await app.press('I agree');
  expect(app.nav.getCurrentScene()).toBe('account');
});
