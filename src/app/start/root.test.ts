/*
 * Restarts a simulated phone in many conditions and checks what the start brings back: the lock,
 * the person, drafts, photos, the licence and the terms. A test typically prepares the phone's
 * storage or the box, calls restart, moves the clock with advance, and then reads the store, the
 * current scene or the requests that reached the box. Several tests put the app in the background
 * before the restart, because a start that nobody sees has to hold back work until the app becomes
 * active.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { action } from '@/store/actions/action';
import {
  getIsTouchIdAvailable,
  getIsTouchIdEnabled,
  getMediaFiles,
  getPassCodeSet,
  getUserId,
} from '@/store/selectors';
import { SETTINGS } from '@/store/types/app/settings';
import { owner, partner } from '../../../simulator/family';
import { startApp } from '../testing/startApp';

const PASSCODE = 'passcode_cirrova';

test('a stored passcode locks the start, and never enters the store', async () => {
  const app = await startApp();
  // Written straight into the phone's storage while the app runs, so the store can learn of it
  // only from the check at the next start.
  app.phone.storage.set(PASSCODE, 'zero-one');
  await app.restart();
  expect(app.select(getPassCodeSet)).toBe(true);
  expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
  // Searches the text of the actions recorded so far, since a payload could carry the passcode
  // without any selector showing it.
  expect(JSON.stringify(app.told)).not.toContain('zero-one');

  // A second check leaves the lock where it is.
  await app.dispatch(action('RootContainerInitialAction', 'active'));
  // As long as onCheckForPasscodeEnable waits before it pushes the lock, so a second push would
  // have happened by now.
  await app.advance(500);
  expect(app.nav.getCurrentScene()).toBe('passcodeVerify');
});

test('a phone that cannot unseal anything at one start has the person signed in at the next, and sealed nothing anew', async () => {
  const app = await startApp({ screens: true });
  const sealing = await import('@/platform/sealing');
  // The spy still seals for real; it is there to count the calls.
  const seal = vi.fn(sealing.seal);
  const unseal = () => Promise.reject(new Error('Keystore operation failed'));
  // vi.doMock is not hoisted and counts only for imports made after it, so it has to come before
  // the restart.
  vi.doMock('@/platform/sealing', () => ({ ...sealing, seal, unseal }));
  await app.restart();
  await app.advance(10_000);
  // Time passes and the app leaves the front before the check, so that a late write is caught too.
  await app.settle(() => app.phone.appState.set('background'));
  expect(app.nav.getCurrentScene()).toBe('landing');
  expect(seal).not.toHaveBeenCalled();

  vi.doMock('@/platform/sealing', () => sealing);
  await app.restart();
  // With the real module back, the owner returns without signing in, which proves that the failed
  // start has thrown nothing away.
  expect(app.select(getUserId)).toBe(owner.id);
});

test('unlocking by finger is remembered until the phone has no sensor', async () => {
  const app = await startApp({ person: null, before: ({ box }) => box.controls.setSensor({ sensor: 'finger' }) });
  // What the store knows of the sensor, what it knows of the choice, and what the phone has
  // stored.
  const lock = () => [
    app.select(getIsTouchIdAvailable),
    app.select(getIsTouchIdEnabled),
    app.phone.storage.get('touchID'),
  ];
  await app.dispatch(app.actions.settingsActions.onTouchIdSwitch());
  await app.restart();
  expect(lock()).toEqual([true, true, 'true']);

  const { biometrics } = await import('@/platform/biometrics');
  // A promise that never settles lets the delay of 1000 ms win the race in askSensor. The answer
  // is then undefined and not false, so the store turns both values off while the stored choice
  // stays.
  vi.spyOn(biometrics, 'isAvailable').mockReturnValueOnce(new Promise(() => {}));
  await app.dispatch(app.actions.settingsActions.onCheckFingerPrint());
  await app.advance(1000);
  expect(lock()).toEqual([false, false, 'true']);

  await app.controls.setSensor({ sensor: 'none' });
  await app.restart();
  // A plain no from the sensor does clear the stored choice, unlike the silence before.
  expect(lock()).toEqual([false, false, undefined]);
});

test('whoever signs in after somebody who unlocked by finger has not chosen that yet', async () => {
  const app = await startApp({ before: ({ box }) => box.controls.setSensor({ sensor: 'finger' }) });
  await app.dispatch(app.actions.settingsActions.onTouchIdSwitch());
  await app.dispatch(app.actions.session.onLogout());
  await app.signIn(partner);
  await app.restart();
  // The sensor belongs to the phone and is still there, while the choice went with the person who
  // made it.
  expect([app.select(getIsTouchIdAvailable), app.select(getIsTouchIdEnabled)]).toEqual([true, false]);
});

test('whoever looks away finds what they had just typed, and what came meanwhile, though Android has ended the app', async () => {
  const app = await startApp({ screens: true });
  const typed = () => app.state.drafts['comment post']?.text;
  await app.dispatch(app.actions.drafts.onType('comment post', 'Lovely'));
  await app.settle(() => app.phone.appState.set('background'));
  await app.restart({ atOnce: true });
  expect(typed()).toBe('Lovely');

  // This time the typing follows the step into the background, so saving at that step alone would
  // bring back Lovely without the day.
  await app.settle(() => app.phone.appState.set('background'));
  await app.dispatch(app.actions.drafts.onType('comment post', 'Lovely day'));
  await app.restart({ atOnce: true });
  expect(typed()).toBe('Lovely day');
});

test('a start in the background, before an iPhone has opened its storage, leaves the person signed in', async () => {
  const app = await startApp({ os: 'ios', screens: true });
  const { storage, appState } = app.phone;
  appState.set('background');
  await app.advance(500);
  // Reads throw until mockRestore. The start has to wait through that minute, and must not take an
  // unreadable storage for a person who is signed out.
  const closed = vi.spyOn(storage, 'get').mockImplementation(() => {
    throw new Error('Not before the first unlock');
  });
  await app.restart();
  await app.advance(60_000);
  closed.mockRestore();
  await app.settle(() => appState.set('active'));
  await app.advance(5000);
  expect([app.select(getUserId), app.nav.getCurrentScene()]).toEqual([owner.id, 'activity']);
  expect(app.select(getMediaFiles)).toHaveLength(40);
});

test('a start for the backup asks the box for no lists and no news, which come as soon as somebody opens the app', async () => {
  const app = await startApp();
  await app.settle(() => app.phone.appState.set('background'));
  const asked = () => [app.box.requests('/mediaTime').length, app.box.requests('/changes').length];
  // Counted after the first start has made its own requests, so that only what the restart adds
  // can make a difference.
  const before = asked();
  await app.restart();
  await app.advance(60_000);
  expect(asked()).toEqual(before);
  // An iPhone says so before the first view can hear it.
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(3000);
  expect(app.select(getMediaFiles)).toHaveLength(40);
  // Added once the list is in: its arrival at the top shows that news is followed again, beyond
  // the one load of the list.
  const late = await app.controls.addItem({ kind: 'photo' });
  await app.advance(35_000);
  expect(app.select(getMediaFiles)?.[0]?.id).toBe(late.id);
});

test('a start for the backup loads the pictures of no family, which come as soon as somebody opens the app', async () => {
  const app = await startApp({ edition: 'ulo' });
  const asked = () => app.box.requests('user?userId').length;
  await app.settle(() => app.phone.appState.set('background'));
  const before = asked();
  await app.restart();
  await app.advance(60_000);
  expect(asked()).toBe(before);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(3000);
  // Exactly one more: the load that was held back is made up for, and not repeated.
  expect(asked()).toBe(before + 1);
});

test('whoever opens the app on the way, which the phone had started for the backup at home, has their photos at once', async () => {
  const app = await startApp();
  await app.settle(() => app.phone.appState.set('background'));
  await app.restart();
  await app.advance(60_000);
  // Requests that match this get no answer, so the photos must not depend on one.
  await app.controls.addFault({ match: '/name/', isSilent: true });
  await app.settle(() => {
    app.phone.appState.set('active');
    // A phone that wakes up tells of its network only then.
    app.phone.connection.set({ type: 'cellular' });
  });
  await app.advance(3000);
  expect(app.select(getMediaFiles)).toHaveLength(40);
});

test('whoever opens it without a network has them as soon as there is one, and nothing is asked in vain', async () => {
  const app = await startApp();
  await app.settle(() => app.phone.appState.set('background'));
  await app.restart();
  await app.advance(60_000);
  await app.controls.setNetwork({ type: 'none' });
  const asked = app.box.requests('/mediaTime').length;
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(5000);
  // The count has not moved in five seconds without a network; the list comes only after wifi is
  // back.
  expect(app.box.requests('/mediaTime')).toHaveLength(asked);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  expect(app.select(getMediaFiles)).toHaveLength(40);
});

test('whoever looks away while the app starts finds their photos when they come back', async () => {
  const app = await startApp({ screens: true });
  await app.advance(500);
  // Holds up the first matching request for ten seconds, so the app goes to the background while
  // the start is still under way. Later requests are answered normally.
  await app.controls.addFault({ match: '/device/v1/user/', delayMs: 10_000, times: 1 });
  await app.restart();
  await app.settle(() => app.phone.appState.set('background'));
  await app.advance(60_000);
  // Null and not an empty list: after a minute in the background nothing has been loaded.
  expect(app.select(getMediaFiles)).toBeNull();
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(3000);
  expect(app.select(getMediaFiles)).toHaveLength(40);
});

test('an older licence stays the one that was agreed to', async () => {
  const app = await startApp({ person: null, before: ({ phone }) => phone.storage.set('EULAAgreed', 'older') });
  expect(app.state.eula.EULAVersion).toBe('older');
  // The start reports the stored version to the store before it spawns the watchers, so
  // watchEULAAgreement cannot answer by writing the current version over the older one.
  expect(app.phone.storage.get('EULAAgreed')).toBe('older');
});

test('the terms of service are due until this person has accepted them', async () => {
  const app = await startApp();
  // The latest word counts. If nothing was ever said this is undefined, which fails both
  // expectations.
  const isDue = () => app.told.findLast(({ type }) => type === SETTINGS.TERMS_OF_SERVICE_VISIBLE)?.payload;
  await app.advance(15_000);
  expect(isDue()).toBe(true);
  app.phone.storage.set('TermsOfServices', JSON.stringify([app.select(getUserId)]));
  await app.restart();
  await app.advance(15_000);
  expect(isDue()).toBe(false);
});

// One value is JSON that breaks off, the other is valid JSON but no list.
test.each(['["ada"', '{}'])('terms that are accepted over a list that reads %s stay accepted', async (unreadable) => {
  const app = await startApp({
    screens: true,
    before: ({ phone }) => phone.storage.set('TermsOfServices', unreadable),
  });
  const open = async () => {
    await app.advance(15_000);
    await app.settle(() => app.nav.navToScene('apps'));
  };
  await open();
  await app.press('I agree');
  // The unreadable value gives way to a fresh list that holds just this person.
  expect(app.phone.storage.get('TermsOfServices')).toBe(JSON.stringify([app.select(getUserId)]));
  await app.restart();
  await open();
  // The query gives null where getByRole would throw, which suits a check for absence.
  expect(screen.queryByRole('button', { name: 'I agree' })).toBeNull();
});
