import { expect, test } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { action } from '@/store/actions/action';
import { request } from '@/store/actions/app/requests';
import { onCreateAccount } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { HYDRATE } from '@/store/rootReducer';
import { getCurrentDeviceID, getMediaFiles, getToken } from '@/store/selectors';
import { onboarding } from '@/store/state/box/onboarding';
import { ATTACHMENT_STATUS } from '@/store/types/box/devices';
import { newcomer, owner, partner } from '../../../simulator/family';
import { type Setting, startApp } from '../testing/startApp';
import { destinationOf, type Situation } from './routing';

const approved = (deviceId: string) => ({ deviceId, attachedStatus: 'APPROVED' }) as const;
const pending = (deviceId: string) => ({ deviceId, attachedStatus: 'PENDING_APPROVAL' }) as const;
const fresh = { isFirstRunDone: false };
const addingB = { newDeviceId: 'b' };

test.each<[SceneKey, Parameters<typeof destinationOf>[0], Partial<Situation>, string | undefined]>([
  ['landing', [], {}, 'setUp'],
  ['landing', [], addingB, undefined],
  ['soreloOnBoarding', [], {}, undefined],
  ['attachmentStatus', [], {}, 'denied'],
  ['mediaView', [approved('a')], {}, undefined],
  ['soreloOnBoarding', [approved('a')], {}, undefined],
  ['landing', [approved('a')], {}, 'tabs'],
  ['addUserNameA0', [approved('a')], {}, 'tabs'],
  ['landing', [approved('a')], fresh, 'firstRun'],
  ['ftue', [approved('a')], fresh, undefined],
  ['attachmentStatus', [approved('a')], {}, 'approved'],
  ['attachmentStatus', [approved('b')], { ...fresh, ...addingB }, 'firstRun'],
  ['attachmentStatus', [approved('a')], { ...fresh, ...addingB }, 'denied'],
  ['mediaView', [pending('a')], {}, 'approval'],
  ['productImprovement', [pending('a')], {}, undefined],
  ['productImprovement', [pending('a')], { isPipFinished: true }, 'approval'],
  ['landing', [pending('a'), pending('b')], {}, 'approval'],
  ['attachmentStatus', [approved('b'), pending('a')], {}, 'approved'],
  ['mediaView', [approved('a'), pending('b')], {}, undefined],
  ['soreloOnBoarding', [approved('a'), approved('b')], addingB, undefined],
  ['attachmentStatus', [approved('a'), approved('b')], addingB, 'newBox'],
  ['attachmentStatus', [approved('a'), pending('b')], addingB, 'approval'],
  ['attachmentStatus', [approved('a')], addingB, 'denied'],
  ['productImprovement', [approved('a')], { ...addingB, isPipFinished: true }, 'denied'],
  ['productImprovement', [approved('a')], { ...addingB, isPipFinished: true, isOwner: true }, 'approved'],
  ['activity', [approved('b')], { ...fresh, ...addingB }, 'question'],
  ['activity', [pending('b')], { ...fresh, ...addingB }, 'question'],
  ['attachmentStatus', [approved('a'), approved('c')], addingB, 'denied'],
])('on %s the list %j with %j leads to %s', (scene, devices, more, destination) => {
  expect(destinationOf(devices, { scene, isFirstRunDone: true, isPipFinished: false, ...more })).toBe(destination);
});

const named: Setting['before'] = ({ box }) => box.controls.addPerson({ email: newcomer.email, firstName: 'Nora' });

test.each<[Setting, SceneKey]>([
  [{ edition: 'crh' }, 'soreloOnBoarding'],
  [{ edition: 'ulo' }, 'zephOnBoarding'],
  [{ edition: 'pvo' }, 'pvoNoConnectedDevice'],
  [{ build: { FEATURE_FLAGS: { FULL_ONBOARDING_ENABLED: false } } }, 'enterDeviceCode'],
])('with %j an account without a box is led to %s', async (setting, scene) => {
  const app = await startApp({ ...setting, person: newcomer, before: named });
  expect(app.nav.getCurrentScene()).toBe(scene);
});

test('somebody without a box can sign out, also after a restart', async () => {
  const app = await startApp({ person: newcomer, before: named, screens: true });
  await app.controls.setBoxState({ isAtHome: false });
  await app.restart();
  await app.press('Continue');
  await app.advance(3500);
  await app.press('Connect manually');
  await app.press('Link back to the landing page');
  expect([app.select(getToken), app.nav.getCurrentScene()]).toEqual([undefined, 'landing']);
});

test('an account without a name stays on that step until it has one, although it has a box', async () => {
  const app = await startApp({
    person: newcomer,
    before: ({ box }) => box.controls.setMember({ person: newcomer.email, status: 'APPROVED' }),
  });
  await app.advance(15_000);
  expect(app.nav.getCurrentScene()).toBe('addUserNameA0');

  const [{ store }, { devices }] = await Promise.all([import('../store'), import('./signIn')]);
  await app.settle(() => store.runSaga(devices));
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('the list that ends the wait for an approval is stored before the photos are asked for', async () => {
  const app = await startApp({
    person: partner,
    before: ({ box }) => box.controls.setMember({ person: partner.email, status: 'PENDING_APPROVAL' }),
  });
  await app.controls.setMember({ person: partner.email, status: 'APPROVED' });
  const list = app.state.session.devices.map((device) => ({ ...device, attachedStatus: 'APPROVED' }));
  await app.dispatch(request.onSuccess(list, { activity: ATTACHMENT_STATUS.REFRESH_STARTED, path: 'devices' }));
  await app.advance(500);
  expect(app.state.session.devices[0]?.attachedStatus).toBe('APPROVED');
  expect(app.select(getMediaFiles)).toBeTruthy();
});

test.each([
  ['lets somebody in', 'crh-box-0001', 'ftue'],
  ['lacks the box that they wait for', 'another', 'secondaryUserDenied'],
] as const)('at the gate a list that %s leads on', async (_, deviceId, scene) => {
  const state = { onboarding: { ...onboarding, attachedDevice: { deviceId } } };
  const app = await startApp({ person: partner, isFirstRun: true, state });
  await app.settle(() => app.nav.reset('lightbox'));
  await app.settle(() => app.nav.navToScene('attachmentStatus'));
  await app.dispatch(request.onSuccess([approved('crh-box-0001')], { path: 'devices' }));
  expect(app.nav.getCurrentScene()).toBe(scene);
});

test('an owner with an agreement is not asked for a moment because a second list of boxes comes while the registry is slow', async () => {
  const app = await startApp({ person: null, isFirstRun: true });
  await app.controls.addFault({ match: 'agreement', delayMs: 3000 });
  await app.signIn(owner);
  await app.advance(1500);
  await app.dispatch(settingsActions.onRefreshRequested());
  expect(app.nav.getCurrentScene()).toBe('landing');
  await app.advance(6000);
  expect(app.nav.getCurrentScene()).toBe('ftue');
});

test('a new owner goes on once they have told their name, although their box is off and asked after just then', async () => {
  const app = await startApp({ person: null, isFirstRun: true });
  const { id } = await app.controls.addBox({ owner: newcomer.email });
  await app.controls.unplug({ box: id });
  await app.signIn(newcomer);
  await app.advance(8000);
  await app.controls.addFault({ match: 'agreement', delayMs: 4000 });
  await app.dispatch(onCreateAccount.onUpdateUserAcc({ firstName: 'Noa', lastName: '' }));
  const lists = app.box.requests('/device/v1/user/').length;
  await app.advance(3900);
  expect([app.nav.getCurrentScene(), app.box.requests('/device/v1/user/').length]).toEqual([
    'addUserNameA0',
    lists + 1,
  ]);
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('ftue');
});

test('a new owner goes on, too, when first their boxes and then their account cannot be read for a moment', async () => {
  const app = await startApp({ person: null, isFirstRun: true });
  await app.controls.addBox({ owner: newcomer.email });
  await app.signIn(newcomer);
  await app.advance(8000);
  await app.controls.addFault({ match: '/device/v1/user/', status: 503, times: 2 });
  await app.dispatch(onCreateAccount.onUpdateUserAcc({ firstName: 'Noa', lastName: '' }));
  await app.controls.addFault({ match: 'userinfo', status: 503, times: 1 });
  await app.advance(10_000);
  expect(app.nav.getCurrentScene()).toBe('ftue');
});

test('no list leads past the lock', async () => {
  const app = await startApp({ person: partner });
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.controls.setMember({ person: partner.email, status: 'PENDING_APPROVAL' });
  await app.dispatch(settingsActions.onRefreshRequested());
  expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
  await app.settle(() => app.nav.unlock());
  expect(app.nav.getCurrentScene()).toBe('attachmentStatus');
});

test.each([0, 1])('who waits for two boxes gets the photos of box %i, which lets them in', async (at) => {
  const app = await startApp({ person: null, photos: 2 });
  await named?.(app);
  const boxes = ['crh-box-0001', (await app.controls.addBox({ owner: partner.email, photos: 1 })).id];
  for (const box of boxes) await app.controls.setMember({ box, person: newcomer.email, status: 'PENDING_APPROVAL' });
  await app.signIn(newcomer);
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe('attachmentStatus');
  expect(app.box.requests('mediaTime')).toEqual([]);

  await app.controls.setMember({ box: boxes[at], person: newcomer.email, status: 'APPROVED' });
  await app.advance(11_000);
  expect([app.nav.getCurrentScene(), app.select(getCurrentDeviceID)]).toEqual(['activity', boxes[at]]);
  expect(app.state.appLaunched).not.toBe(0);
  expect(app.select(getMediaFiles)).toBeTruthy();
});

test('a box that is added to the others becomes the selected one, once it lets the person in', async () => {
  const app = await startApp({ photos: 2 });
  const { id } = await app.controls.addBox({ owner: partner.email, photos: 1 });
  await app.controls.setMember({ box: id, person: owner.email, status: 'PENDING_APPROVAL' });
  await app.dispatch(action(HYDRATE, { onboarding: { ...app.state.onboarding, attachedDevice: { deviceId: id } } }));
  await app.settle(() => app.nav.navToScene('attachmentStatus'));
  await app.advance(11_000);
  expect([app.nav.getCurrentScene(), app.select(getCurrentDeviceID)]).toEqual(['attachmentStatus', 'crh-box-0001']);

  await app.controls.setMember({ box: id, person: owner.email, status: 'APPROVED' });
  await app.advance(10_000);
  expect([app.nav.getCurrentScene(), app.select(getCurrentDeviceID)]).toEqual(['multiDeviceSwitchSpinner', id]);
  await app.advance(7300);
  expect(app.nav.getCurrentScene()).toBe('onboardingAllDone');
});
