/*
 * Runs the app against a simulated box and cloud, changes who may use a box while the app is in
 * the background, and checks what the person finds on the return. Going to the background marks
 * the boxes as outdated, and the first news of the network after the return has them read again.
 * So the order away, change, return matters, and goAwayWhile keeps it. Most scenarios first let
 * the start run out, so that a late read from it cannot pass for the one made on the return.
 */
import { render, screen } from '@testing-library/react';
import { createElement } from 'react';
import { expect, test } from 'vitest';
import { getToken } from '@/store/selectors';
import { REQUEST } from '@/store/types/app/requests';
import { partner } from '../../../simulator/family';
import { startApp, type TestApp } from '../testing/startApp';
import { ada, startSetUp } from '../testing/starts/startSetUp';

/** From here on nothing but the return to the app could tell of a change: what follows a start is over. */
const SETTLED = 130_000;

/**
 * The change is awaited between the two states, so the app can learn of it only by reading again.
 * The first try comes at once, and the 2000 ms leave room for its answer.
 */
async function goAwayWhile(app: TestApp, change: () => unknown) {
  await app.settle(() => app.phone.appState.set('background'));
  await change();
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(2000);
}

/** Jonas uses Mira's box. */
async function startAsGuest(hasOther = false) {
  const app = await startApp({
    screens: true,
    photos: 2,
    person: partner,
    // Cabin belongs to the guest, so whoever loses the shared box still has one of their own.
    before: async ({ box }) => {
      if (hasOther) await box.controls.addBox({ owner: partner.email, name: 'Cabin', photos: 1 });
    },
  });
  await app.advance(SETTLED);
  return app;
}

test('whose only box was taken from them while the app was away learns it on the return', async () => {
  const app = await startAsGuest();
  await goAwayWhile(app, () => app.controls.setMember({ person: partner.email, status: 'NONE' }));
  expect([app.select(getToken), app.phone.alert.shown?.title]).toEqual([
    undefined,
    'You no longer have access to Cirrova Tamsel',
  ]);
});

test.each(['android', 'ios'] as const)('also if %s had started the app by itself before', async (os) => {
  const app = await startApp({ os, photos: 2, person: partner });
  // The restart has to happen in the background: REHYDRATE.DONE marks the boxes as outdated only
  // in that state, and then waits until the app is in front.
  app.phone.appState.set('background');
  await app.restart();
  await app.advance(SETTLED);
  await app.controls.setMember({ person: partner.email, status: 'NONE' });
  const { Root } = await import('../Root');
  // The start asked for no screens, so Root is drawn only now, as when a person opens an app that
  // the phone has already been running.
  await app.settle(() => void render(createElement(Root)));
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(2000);
  expect(app.select(getToken)).toBeUndefined();
});

test('a second box that was taken back meanwhile is no longer offered', async () => {
  const app = await startAsGuest(true);
  await app.settle(() => app.nav.navToScene('settings'));
  await app.advance(6000);
  const offers = () => !!screen.queryByRole('button', { name: 'Open the settings for Cirrova Tamsel' });
  // Without this check, a button that was never there would also pass the test below.
  expect(offers()).toBe(true);
  await goAwayWhile(app, () => app.controls.setMember({ person: partner.email, status: 'NONE' }));
  expect(offers()).toBe(false);
});

test('whoever has been given the box of another can look after it', async () => {
  const app = await startAsGuest();
  await app.settle(() => app.nav.navToScene('device'));
  await app.advance(2000);
  const mayErase = () => !!screen.queryByRole('button', { name: /factory settings/ });
  expect(mayErase()).toBe(false);
  await goAwayWhile(app, () => {
    app.box.world.box.owner = partner;
  });
  expect(mayErase()).toBe(true);
});

test('whoever has handed their box to another is not left on the page of its people', async () => {
  const app = await startApp({ screens: true, photos: 2 });
  // Each scene settles before the next opens, so device lies beneath users and is where the person
  // lands when that page closes.
  for (const scene of ['settings', 'device', 'users'] as const) await app.settle(() => app.nav.navToScene(scene));
  await app.advance(SETTLED);
  expect(app.nav.getCurrentScene()).toBe('users');
  await goAwayWhile(app, () => {
    app.box.world.box.owner = partner;
  });
  expect([app.nav.getCurrentScene(), screen.queryByRole('button', { name: /who uses/i })]).toEqual(['device', null]);
});

test.each([
  ['ulo', 'familyDetails'],
  ['crh', 'users'],
] as const)('an owner who comes back to the open page of the people sees who has joined: %s', async (edition, page) => {
  const app = await startApp({ edition, screens: true, photos: 2 });
  await app.controls.addPerson({ email: ada.email, firstName: 'Ada' });
  await app.dispatch(app.actions.familyTab.onSetInviteEmails(ada.email));
  await app.settle(() => app.nav.navToScene(page));
  await app.advance(SETTLED);
  const invited = () => screen.queryAllByText(/invitation sent/i).length;
  // Until the invitation is followed the page shows one pending entry and no first name. After it,
  // the count falls to 0 and the name appears.
  expect([invited(), screen.queryByText('Ada')]).toEqual([1, null]);
  await goAwayWhile(app, () => app.controls.followInvitation({ email: ada.email }));
  expect(invited()).toBe(0);
  screen.getByText('Ada');
});

test.each([
  ['goes on with a box that answers there, though the cloud cannot reach it', false],
  ['learns that the box is off', true],
])('who comes back at home %s', async (_, isOff) => {
  const app = await startApp({ screens: true, photos: 2 });
  await app.advance(SETTLED);
  await app.settle(() => app.nav.navToScene('mediaView'));
  await goAwayWhile(app, async () => {
    const { box } = app.box.world;
    // The cloud calls the box disconnected in both rows. Only the way at home tells them apart:
    // closing the relay leaves it open, unplugging the box does not.
    const record = { ...box.registryRecord(box.owner.id), cloudConnected: false };
    app.box.answer('/device/v1/user/', { data: [record, { ...record, deviceId: 'cabin' }] });
    await (isOff ? app.controls.unplug({}) : app.controls.closeWay({ way: 'relay' }));
  });
  const isCalledOffline = () => !!screen.queryByRole('heading', { name: 'Device offline' });
  expect(isCalledOffline()).toBe(isOff);
  // The settings list all boxes, and so ask for them again.
  await app.settle(() => app.nav.navToScene('settings'));
  await app.advance(SETTLED);
  await app.settle(() => app.nav.navToScene('mediaView'));
  expect(isCalledOffline()).toBe(isOff);
  // A failed upload may be the first sign of a box that is off.
  await app.dispatch({ type: REQUEST.ERRORED, payload: new Error('refused'), meta: { path: 'uploads.first' } });
  await app.advance(2000);
  expect(isCalledOffline()).toBe(isOff);
});

test.each([
  ['is let into a box', 'APPROVED', 'ftue'],
  ['has followed their invitation, and waits for its owner,', 'PENDING_APPROVAL', 'attachmentStatus'],
] as const)(
  'who %s while they look for one is led on, also by a phone that wakes up without a network',
  async (_, status, next) => {
    const { app, scene } = await startSetUp();
    expect(scene()).toBe('soreloOnBoarding');
    await goAwayWhile(app, async () => {
      await app.controls.setMember({ person: ada.email, status });
      // The cut hits one request only. The failed read leaves the boxes outdated, so the next try,
      // 2000 ms later, reads them again.
      await app.controls.addFault({ match: '/device/v1/user/', isCut: true, times: 1 });
    });
    // goAwayWhile waits just as long as the pause before the second try, so its answer needs this
    // further second.
    await app.advance(1000);
    // The standing goes from "without a box" to "let in" for APPROVED, or to "waiting" for
    // PENDING_APPROVAL. That difference is what has loggedIn lead the person on.
    expect(scene()).toBe(next);
  },
);
