import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startSetUp } from '@/app/testing/starts/startSetUp';
import {
  getCurrentDeviceID,
  getDevices,
  getMultiDeviceAddDeviceId,
  getSecurityCode,
  getSessionId,
  getToken,
} from '@/store/selectors';
import { owner, partner, personOf } from '../../../../simulator/family';
import { normalised } from './rules';

const ATTACH = '/device/v2/user/';
const lines = () => screen.queryAllByRole('alert').map(({ textContent }) => textContent);

test.each([
  ['abc-def-ghi', 'ABCDEFGHI'],
  [' a1 b_2é ', 'A1B2'],
  ['ABCDEFGHIJK', 'ABCDEFGHI'],
])('"%s" is taken as %s', (typed, code) => expect(normalised(typed)).toBe(code));

test.each([
  ['an unknown box', { status: 404, body: { error: { label: 'DEVICE_NOT_FOUND' } } }, /doesn’t match/],
  [
    'a box of one’s own',
    { status: 409, body: { error: { label: 'CONFLICT', message: 'User already attached' } } },
    /already connected/,
  ],
  [
    'a refusal that only looks like that of old firmware',
    { status: 400, body: { error: { label: 'X', message: 'ADMIN_ATTACH' } } },
    /can’t reach/,
  ],
  ['a gateway that fails', { status: 502 }, /can’t reach/],
])('%s has its own line, and the code stays', async (_, fault, line) => {
  const { app, send } = await startSetUp();
  await app.controls.addFault({ match: ATTACH, ...fault });
  await send('abc-def-ghi');
  expect(lines()).toEqual([expect.stringMatching(line)]);
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'ABCDEFGHI');
});

test('a further box is noted as such while it is set up', async () => {
  const { app, send } = await startSetUp({ person: owner });
  const { id, securityCode } = await app.controls.addNewBox();
  await send(securityCode);
  expect(app.select(getMultiDeviceAddDeviceId)).toBe(id);
});

test('a reply that is cut after the box was attached does not keep its owner out', async () => {
  const { app, send, scene } = await startSetUp();
  await app.controls.addFault({ match: ATTACH, isCut: true });
  await send((await app.controls.addNewBox()).securityCode);
  await app.advance(2000);
  await app.press('Don’t share');
  await app.advance(2000);
  expect(scene()).toBe('ftue');
});

test.each([{}, { type: null }, { type: '' }])(
  'a reply with the model %j keeps nobody from the box that they add',
  async (model) => {
    const { app, send, scene } = await startSetUp({ person: owner });
    const { id } = await app.controls.addBox({ owner: owner.email, name: 'Cabin', photos: 1 });
    app.box.answer(ATTACH, { data: { deviceId: id, adminFlag: true, ...model } });
    await app.controls.addFault({ match: '/device/v1/user/', status: 500, times: 1 });
    await send('ABC-DEF-GHI');
    await app.advance(2000);
    await app.press('Don’t share');
    await app.advance(5000);
    expect(scene()).toBe('multiDeviceSwitchSpinner');
  },
);

test('a box that is attached only after its owner has left the page is among their others', async () => {
  const { app, send, scene } = await startSetUp({ person: owner });
  await app.settle(() => app.nav.navToScene('settings'));
  const { id, securityCode } = await app.controls.addNewBox();
  await app.controls.addFault({ match: ATTACH, delayMs: 5000, times: 1 });
  await send(securityCode);
  await app.press('Link back to the landing page');
  await app.advance(10_000);
  expect([scene(), app.select(getDevices).map(({ deviceId }) => deviceId)]).toEqual([
    'settings',
    expect.arrayContaining([id]),
  ]);
});

test('the id of somebody who signs in with Google is encoded, once, for the attachment and for each answer', async () => {
  const person = personOf('ada@google.example');
  const { app, send } = await startSetUp({
    person,
    before: ({ box: { controls } }) => controls.addPerson({ email: person.email, firstName: 'Ada' }),
  });
  await send((await app.controls.addNewBox()).securityCode);
  await app.advance(2000);
  await app.press('Don’t share');
  await app.dispatch(app.actions.settingsActions.onPipToggled());
  const addresses = [ATTACH, '/auth0/users/'].flatMap((path) => app.box.requests(path)).map(({ address }) => address);
  const id = person.id.replace('|', '%7C');
  expect(addresses).toEqual([
    expect.stringMatching(`/device/v2/user/${id}/device$`),
    expect.stringMatching(`/v2/auth0/users/${id}$`),
    expect.stringMatching(`/v1/auth0/users/${id}$`),
  ]);
  expect((await app.controls.readAccount({ person: person.id }))?.client_pip_accepted).toBe(true);
});

test('a short code is not sent, typing takes an error back, and the second failure leads to support', async () => {
  const { app, send, type } = await startSetUp();
  await send('ABCDEFGH');
  expect(app.box.requests(ATTACH)).toEqual([]);
  await send('ABCDEFGHI');
  expect(lines()).toEqual([expect.stringMatching(/doesn’t match/)]);
  await type('ABCDEFGH');
  expect(lines()).toEqual([]);
  await send('ABCDEFGHJ');
  expect(screen.getByText(`Session code: ${app.select(getSessionId)?.slice(-8)}`)).toBeTruthy();
});

test('a box that is offline opens the checks once, and they close again where no search lies beneath', async () => {
  const { app, send, scene } = await startSetUp({ person: owner });
  const box = await app.controls.addNewBox();
  await app.controls.unplug({ box: box.id });
  await send(box.securityCode);
  expect(scene()).toBe('troubleShootingSteps1');
  for (const button of ['Go to step 2', 'Go to step 3', 'Search for your device again']) await app.press(button);
  await app.press(/^Get started/);
  expect([scene(), app.box.requests(ATTACH).length]).toEqual(['enterDeviceCode', 2]);
  expect(lines()).toEqual([expect.stringMatching(/connected to the internet/)]);
});

test('whoever goes through the checks of an offline box finds them again after a look away', async () => {
  const { app, send, scene } = await startSetUp();
  const box = await app.controls.addNewBox();
  await app.controls.unplug({ box: box.id });
  await send(box.securityCode);
  for (const [button, step] of [
    [undefined, 'troubleShootingSteps1'],
    ['Go to step 2', 'troubleShootingSteps2'],
    ['Go to step 3', 'troubleShootingSteps3'],
  ] as const) {
    if (button) await app.press(button);
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(15_000);
    expect(scene()).toBe(step);
  }
});

test('old firmware shows its notice until the app is started anew, or somebody without a box signs out', async () => {
  const { app, send, heading, scene } = await startSetUp();
  const { securityCode } = await app.controls.addNewBox({ isBlocked: true });
  await send(securityCode);
  expect(heading()).toBe('Software update found');
  await app.restart();
  expect(heading()).toBe('Before you proceed');

  await send(securityCode);
  await app.press('Sign out');
  await app.advance(3000);
  expect(scene()).toBe('landing');
  await app.signIn();
  await app.advance(3000);
  expect(heading()).toBe('Before you proceed');
});

test.each([
  ['with a box is back in the settings', { person: owner }, 'settings'],
  ['without one is signed out', {}, 'landing'],
] as const)('who closes the page %s', async (_, setting, expected) => {
  const { app, send, scene } = await startSetUp(setting);
  if (expected === 'settings') await app.settle(() => app.nav.navToScene('settings'));
  await send('ABC');
  await app.press('Link back to the landing page');
  await app.advance(3000);
  expect([scene(), !!app.select(getToken), app.select(getSecurityCode)]).toEqual([
    expected,
    expected === 'settings',
    '',
  ]);
});

test('whoever checks a new box that is offline is led to another than the lost one only once they have left the set-up', async () => {
  const { app, send, scene } = await startSetUp({ person: partner });
  const { id: cabin } = await app.controls.addBox({ owner: partner.email, name: 'Cabin' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(1000);
  const selected = app.select(getCurrentDeviceID);
  const box = await app.controls.addNewBox();
  await app.controls.unplug({ box: box.id });
  await send(box.securityCode);
  await app.press('Go to step 2');
  await app.controls.setMember({ person: partner.email, status: 'NONE' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(20_000);
  expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['troubleShootingSteps2', selected]);
  await app.press('Back');
  await app.press('Back');
  await app.press('Link back to the landing page');
  expect([scene(), app.select(getCurrentDeviceID)]).toEqual(['activity', cabin]);
});
