import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import { getContactsPermissions, getInviteEmailsStatus, getIsFTFPassed } from '@/store/selectors';
import { owner, partner } from '../../../../simulator/family';

const GUEST = 'guest@example.com';

async function startOn(scene: 'activity' | 'familyDetails' | 'familyTabInvite', setting?: Setting) {
  const { app } = await startScreens({ edition: 'ulo', ...setting });
  await app.settle(() => app.nav.navToScene(scene));
  await app.advance(500);
  return app;
}

const rows = () => screen.queryAllByTestId('family-member').map((row) => row.textContent);
const field = () => screen.getByRole<HTMLInputElement>('textbox');
const type = (app: TestApp, value: string) => app.settle(() => fireEvent.change(field(), { target: { value } }));
const inviteByAction = (app: TestApp, text: string) => app.dispatch(app.actions.familyTab.onSetInviteEmails(text));

test('an owner who is alone invites at once, is told once what it means, and that is remembered', async () => {
  const app = await startOn('activity', { before: ({ box }) => box.controls.leaveOwnerAlone() });
  await app.settle(() => fireEvent.click(screen.getByTestId('family-tab-add-a-memory')));
  await app.advance(500);
  await type(app, `${GUEST} nobody`);
  await app.press('Invite');
  expect([field().value, await app.controls.readInvitations()]).toEqual([`${GUEST} nobody`, []]);
  await type(app, `${GUEST};${GUEST}`);
  await app.press('Invite');
  expect([app.nav.getCurrentScene(), await app.controls.readInvitations()]).toEqual(['activity', [GUEST]]);
  screen.getByRole('heading', { name: 'Start sharing' });

  await app.press('Kinfold');
  await app.press(/private place/);
  expect(screen.queryByRole('dialog')).toBeNull();
  await app.restart();
  await app.advance(1000);
  expect(app.select(getIsFTFPassed)).toBe(true);
});

test('a refused withdrawal puts the invitation back, and who joins is listed as a member', async () => {
  const app = await startOn('familyDetails');
  await inviteByAction(app, `${partner.email} ${GUEST}`);
  const members = [`Mira Lindholm (owner)${owner.email}`, `Jonas Lindholm${partner.email}`];
  await app.controls.addFault({ match: '/invitation/', method: 'DELETE', status: 400, times: 1 });
  await app.press('Delete');
  await app.press(/^remove$/i);
  expect(rows()).toEqual([...members, `(invitation sent)${GUEST}`]);
  expect(app.toasts().at(-1)).toBe('Something went wrong');

  await app.controls.followInvitation({ email: GUEST, waits: true });
  await app.dispatch(app.actions.familyTab.onFamilyTabDetailsInit());
  expect(rows()).toEqual([...members, `(pending approval)${GUEST}`]);
});

test('whose language puts the last name first reads the family and themselves so', async () => {
  const app = await startOn('familyDetails', { device: { locale: 'ko-KR' } });
  expect(rows()).toEqual([`Lindholm Mira (소유자)${owner.email}`, `Lindholm Jonas${partner.email}`]);
  await app.pressBack();
  await app.press('메뉴');
  screen.getByRole('button', { name: `계정, Lindholm Mira, ${owner.email}` });
});

test('a Korean has their contacts as on the phone itself, and in the order of the names that they read', async () => {
  const names = ['지훈 이', '가영 박', '민수 김', 'Ada Byron'];
  const contacts = names.map((name, index) => ({ name, emails: [`${index}@example.com`] }));
  const app = await startOn('familyTabInvite', {
    device: { locale: 'ko-KR' },
    before: ({ box }) => box.controls.setPhone({ changes: { contacts } }),
  });
  await app.dispatch(app.actions.familyTab.onFamilyTabGetContactsFromPhone());
  const shown = screen.getAllByRole('checkbox').map((row) => row.textContent?.replace(/\d@.*/, ''));
  expect(shown).toEqual(['Ada Byron', '김 민수', '박 가영', '이 지훈']);
});

test('the pictures of the family are loaded once for its page', async () => {
  const app = await startOn('activity');
  await app.advance(10_000);
  const loads = () => app.box.requests('auth0/user?userId').length;
  const before = loads();
  await app.settle(() => app.nav.navToScene('familyDetails'));
  await app.advance(500);
  expect([rows().length, loads() - before]).toEqual([2, 1]);
});

test('only an address that is written as the member’s own counts as theirs', async () => {
  const app = await startOn('familyDetails');
  await inviteByAction(app, `${partner.email} ${GUEST}`);
  expect(await app.controls.readInvitations()).toEqual([GUEST]);
  await inviteByAction(app, partner.email.toUpperCase());
  expect(await app.controls.readInvitations()).toEqual([GUEST, partner.email]);
});

test('an invitation that was taken back does not return because the answer was lost', async () => {
  const app = await startOn('familyDetails');
  await inviteByAction(app, GUEST);
  await app.controls.addFault({ match: '/invitation/', method: 'DELETE', delayMs: 70_000, times: 1 });
  await app.press('Delete');
  await app.press(/^remove$/i);
  await app.advance(90_000);
  expect([rows().length, await app.controls.readInvitations()]).toEqual([2, []]);
});

test('who has joined before their invitation is taken back is listed as a member', async () => {
  const app = await startOn('familyDetails');
  await inviteByAction(app, GUEST);
  await app.controls.followInvitation({ email: GUEST });
  await app.press('Delete');
  await app.press(/^remove$/i);
  await app.advance(1000);
  expect(rows()).toEqual([`Mira Lindholm (owner)${owner.email}`, `Jonas Lindholm${partner.email}`, GUEST]);
});

test('the list shows no invitation that was taken back elsewhere, and looks busy only while it loads', async () => {
  const app = await startOn('familyDetails');
  const isBusy = () => !!screen.queryByRole('progressbar');
  await inviteByAction(app, GUEST);
  expect(rows()).toHaveLength(3);
  await app.controls.leaveOwnerAlone();
  await app.dispatch(app.actions.familyTab.onFamilyTabDetailsInit());
  expect(rows()).toEqual([`Mira Lindholm (owner)${owner.email}`]);

  await app.controls.addFault({ match: '/user?limit', status: 400, delayMs: 1000, times: 1 });
  await app.dispatch(app.actions.familyTab.onFamilyTabDetailsInit());
  expect(isBusy()).toBe(true);
  await app.advance(1000);
  expect([isBusy(), rows().length]).toEqual([false, 1]);
});

test('an invitation stays away that is taken back while the list is read', async () => {
  const app = await startOn('familyDetails');
  await inviteByAction(app, GUEST);
  await app.controls.addFault({ match: '/invitation', method: 'GET', trickleMs: 4000, times: 1 });
  await app.dispatch(app.actions.familyTab.onFamilyTabDetailsInit());
  await app.press('Delete');
  await app.press(/^remove$/i);
  await app.advance(6000);
  expect(rows()).toHaveLength(2);
});

test.each([{ delayMs: 4000 }, { trickleMs: 4000 }])(
  'who is invited anew while a first invitation is slowly taken back is invited, and listed (%j)',
  async (fault) => {
    const app = await startOn('familyDetails');
    await inviteByAction(app, GUEST);
    await app.controls.addFault({ match: '/invitation/', method: 'DELETE', times: 1, ...fault });
    await app.press('Delete');
    await app.press(/^remove$/i);
    await inviteByAction(app, GUEST);
    await app.advance(9000);
    expect([rows().at(-1), await app.controls.readInvitations()]).toEqual([`(invitation sent)${GUEST}`, [GUEST]]);
  },
);

test('the list loads once the phone is online again', async () => {
  const app = await startOn('activity');
  await app.dispatch(app.actions.familyTab.onClearFamilyDetails());
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  await app.settle(() => app.nav.navToScene('familyDetails'));
  await app.advance(1000);
  expect(rows()).toEqual([]);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(5000);
  expect(rows()).toHaveLength(2);
});

test('the list stops loading when the network goes', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: '/user?limit', delayMs: 60_000 });
  const app = await startOn('familyDetails', { before });
  expect(screen.queryByRole('progressbar')).not.toBeNull();
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect(screen.queryByRole('progressbar')).toBeNull();
  app.takeErrors(); // the maker's notices cannot be fetched without a network
});

test('a member sees a failure with a way out, then the family without invitations', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: '/user?limit', status: 400 });
  const app = await startOn('familyDetails', { person: partner, before });
  await app.controls.clearFaults();
  await app.settle(() => fireEvent.click(screen.getByTestId('zeph.retry')));
  expect(rows()[1]).toBe(`Jonas Lindholm (you)${partner.email}`);
  expect(screen.queryByRole('button', { name: 'Add member' })).toBeNull();
  await inviteByAction(app, GUEST);
  expect(app.box.requests('invitation')).toEqual([]);
});

test('contacts show once they are allowed, filter on the last entry and write into the field', async () => {
  const app = await startOn('familyTabInvite');
  await app.controls.setPermission({ name: 'contacts', status: 'denied', answer: 'denied' });
  await app.press(/^Show contacts/);
  await app.settle(() => app.phone.alert.press('Cancel'));
  await app.controls.setPermission({ name: 'contacts', status: 'denied', answer: 'authorized' });
  await app.press(/^Show contacts/);
  expect(screen.getAllByRole('checkbox')).toHaveLength(3);

  await type(app, `${GUEST} WORK`);
  await app.press(/Mika/, 'checkbox');
  expect(field().value).toBe(`${GUEST} mika.berg@work.example.com `);
  screen.getByRole('checkbox', { checked: true, name: /work/ });
  // The draft is, but not the phone's whole address book beside it for every typed letter.
  expect(app.phone.storage.get('vault:root')?.match(/\w+@work/g)).toEqual(['berg@work']);

  await app.press('Invite');
  expect(await app.controls.readInvitations()).toEqual([]);
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  expect(await app.controls.readInvitations()).toEqual([GUEST, 'mika.berg@work.example.com']);
});

test('contacts are found without their accents, and whatever the letters of their language do in capitals', async () => {
  const names = ['Bo Berg', 'İbrahim Yılmaz', 'Γιώργος Παππάς', 'Hélène Dupont', '영희', 'Michał Kjær', 'Søren Weiß'];
  const contacts = names.map((name, index) => ({ name, emails: [`${index}@example.com`] }));
  const app = await startOn('familyTabInvite', {
    before: ({ box }) => box.controls.setPhone({ changes: { contacts } }),
  });
  await app.press(/^Show contacts/);
  const found: string[] = [];
  for (const text of ['ibr', 'YIL', 'γιωρ', 'ΠΑΠΠΑΣ', 'helene', '영', 'michal', 'soren', 'soeren', 'kjaer', 'weiss']) {
    await type(app, text);
    found.push(...screen.getAllByRole('checkbox').map((row) => `${text}: ${row.textContent}`));
  }
  expect(found).toEqual([
    'ibr: İbrahim Yılmaz1@example.com',
    'YIL: İbrahim Yılmaz1@example.com',
    'γιωρ: Γιώργος Παππάς2@example.com',
    'ΠΑΠΠΑΣ: Γιώργος Παππάς2@example.com',
    'helene: Hélène Dupont3@example.com',
    '영: 영희4@example.com',
    'michal: Michał Kjær5@example.com',
    'soren: Søren Weiß6@example.com',
    'soeren: Søren Weiß6@example.com',
    'kjaer: Michał Kjær5@example.com',
    'weiss: Søren Weiß6@example.com',
  ]);
});

test('whoever has no address among their contacts is told so when they ask for them', async () => {
  const app = await startOn('familyTabInvite', { before: ({ box }) => box.controls.seedContacts({ contacts: 0 }) });
  const permission = app.select(getContactsPermissions);
  await app.press(/^Show contacts/);
  screen.getByText('No suggestions');
  expect(screen.queryByRole('button', { name: /^Show contacts/ })).toBeNull();
  expect(app.select(getContactsPermissions)).toBe(permission);
});

test('addresses stay on the screen until their invitations are sent', async () => {
  const app = await startOn('familyTabInvite');
  const invite = async () => {
    await app.press('Invite');
    await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
    await app.advance(500);
  };
  await app.controls.addFault({ match: '/invitation', method: 'POST', status: 400, times: 1 });
  await type(app, `${GUEST} aunt@example.com`);
  await invite();
  expect([app.nav.getCurrentScene(), field().value]).toEqual(['familyTabInvite', `${GUEST} aunt@example.com `]);
  await app.controls.addFault({ match: '/invitation', method: 'POST', status: 400, delayMs: 5000, times: 1 });
  await invite();
  await app.press('Back');
  await app.advance(5000);
  await app.settle(() => app.nav.navToScene('familyTabInvite'));
  await app.advance(500);
  await invite();
  expect(app.nav.getCurrentScene()).not.toBe('familyTabInvite');
  expect(await app.controls.readInvitations()).toEqual([GUEST, 'aunt@example.com']);
});

test('addresses that were typed for the family of one box do not wait for that of another', async () => {
  const app = await startOn('familyTabInvite');
  const { id } = await app.controls.addBox({ photos: 1 });
  await type(app, GUEST);
  const shown = [];
  for (const deviceId of [id, app.state.session.currentDeviceID]) {
    await app.press('Back');
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
    await app.advance(20_000);
    await app.settle(() => app.nav.navToScene('familyTabInvite'));
    await app.advance(500);
    shown.push(field().value.trim());
  }
  expect(shown).toEqual(['', GUEST]);
});

test('an invitation whose answer is lost counts as sent, and nobody gets a second one', async () => {
  const app = await startOn('familyTabInvite');
  await app.controls.addFault({ match: '/invitation', method: 'POST', trickleMs: 70_000, times: 1 });
  await inviteByAction(app, `${GUEST} Aunt@example.com`);
  await app.advance(90_000);
  expect(app.nav.getCurrentScene()).not.toBe('familyTabInvite');
  expect(await app.controls.readInvitations()).toEqual([GUEST, 'aunt@example.com']);
});

test('only members are not invited, and a second try begins without a result', async () => {
  const app = await startOn('familyTabInvite');
  await inviteByAction(app, partner.email);
  expect(app.nav.getCurrentScene()).not.toBe('familyTabInvite');
  await app.advance(1000);

  await app.controls.addFault({ match: '/invitation', method: 'POST', status: 400, times: 1 });
  await inviteByAction(app, GUEST);
  expect(app.select(getInviteEmailsStatus)).toBe(false);
  await app.controls.addFault({ match: '/invitation', method: 'POST', delayMs: 200 });
  await inviteByAction(app, GUEST);
  expect(app.select(getInviteEmailsStatus)).toBeNull();
  await app.advance(200);
  expect(app.select(getInviteEmailsStatus)).toBe(true);
});
