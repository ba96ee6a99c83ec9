// Whoever adds a box, or asks to join one, may lose interest at every step. What they have must not notice.
import { screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { familyTab } from '@/store/actions/content/family';
import { media } from '@/store/actions/content/timeline';
import { getCurrentDeviceID, getMediaFiles } from '@/store/selectors';
import { owner, type Person, partner } from '../../../simulator/family';
import type { TestApp } from '../testing/startApp';
import { goHome, joinBox } from '../testing/starts/accessPoint';
import { startSetUp } from '../testing/starts/startSetUp';
import { startWifiSetUp } from '../testing/starts/startWifiSetUp';

/**
 * The apostrophe is the typographic one, as on the button. A straight one would not match.
 * Pressing it is the "no" to analytics, recorded as `pip: false`.
 */
const DECLINE = 'Don’t share';
/** How long the news that a box is attached stays on show. */
const ATTACHED = 2000;

/**
 * Several headings can be in the document at once, and the last one counts. Without any heading
 * the result is undefined.
 */
const title = () => screen.queryAllByRole('heading').at(-1)?.textContent;

/** The box belongs to somebody else by now, who has to let the person in. */
const take = (app: TestApp, box: string) => app.controls.setMember({ box, person: partner.id, status: 'APPROVED' });

/** Each way up to the question about analytics. */
const WAYS = {
  // Without a person the helper is called with undefined and its default start applies, which the
  // cases below use for a new owner. `attach` is handed back instead of being run, so that a case
  // can give the box to somebody else or add a fault first.
  async search(person?: Person) {
    const { app, search } = await startSetUp(person && { person });
    const { id } = await app.controls.addNewBox();
    return {
      app,
      id,
      async attach() {
        await app.settle(() => app.nav.navToScene('soreloOnBoarding', { fromSettings: true, showHelpAtStart: true }));
        await search();
        await app.press('Continue');
        await app.advance(ATTACHED);
      },
    };
  },
  async code(person?: Person) {
    const { app, send } = await startSetUp(person && { person });
    const { id, securityCode } = await app.controls.addNewBox();
    return {
      app,
      id,
      async attach() {
        await send(securityCode);
        await app.advance(ATTACHED);
      },
    };
  },
  // Here the start itself brings the new box, so its id comes from there and no box is added. The
  // two photos are those that must be back after the outage.
  async Bluetooth(person?: Person) {
    const { app, box, join } = await startWifiSetUp({ person, photos: 2 });
    return {
      app,
      id: box,
      async attach() {
        await app.settle(() => app.nav.navToScene('zephOnBoarding', { fromSettings: true }));
        await join();
        await app.advance(6000);
      },
    };
  },
  async 'access point'(person?: Person) {
    const { app, box, enterPassword } = await startWifiSetUp({ person, photos: 2 });
    await app.controls.setBoxState({ isAtHome: false });
    return {
      app,
      id: box,
      async attach() {
        await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
        await app.advance(500);
        await joinBox(app, box);
        await app.press('Continue');
        await app.press(/^Lindholm/);
        await enterPassword();
        await app.advance(40_000);
        await app.press('Steady light');
        await app.advance(25_000);
        await app.press('We found your ulo');
        await goHome(app);
      },
    };
  },
};

/**
 * The assertion is needed because `Object.keys` yields plain strings. A way added to `WAYS` joins
 * the tables by itself: with two cases in the first, own box and box to join, and with one among
 * the new owners. Four ways thus make eight cases there.
 */
const ALL = Object.keys(WAYS) as (keyof typeof WAYS)[];

/** The box is away for a minute, which a look at the photos brings to light. */
async function passOutage(app: TestApp) {
  await app.controls.unplug({});
  await app.dispatch(media.onRefreshMedia());
  await app.advance(60_000);
  // Checking that the outage is noticed matters as much as checking that it ends. Without this
  // line, a case in which the app never saw the box go would pass too.
  expect(title()).toMatch(/offline/);
  await app.controls.plug({});
  await app.advance(30_000);
  expect(title()).not.toMatch(/offline/);
}

describe('somebody who has a box', () => {
  test.each(ALL.flatMap((way) => [[way, false] as const, [way, true] as const]))(
    'begins another (%s, to join: %s), closes the app, and has their photos back after an outage',
    async (way, isTaken) => {
      const { app, id, attach } = await WAYS[way](owner);
      // Read before `attach`, because adding a box may change which one is current. After the
      // restart it must be this one again.
      const own = app.select(getCurrentDeviceID);
      if (isTaken) await take(app, id);
      await attach();
      expect(app.nav.getCurrentScene()).toBe('productImprovement');
      // With a box of their own the app is closed on the question itself. Whoever asks to join
      // answers first, and closes the app only at the gate, under 'Almost there'.
      if (isTaken) await app.press(DECLINE);
      if (isTaken) expect(title()).toMatch(/Almost there/);
      await app.restart();
      await app.advance(5000);
      await passOutage(app);
      expect([app.nav.getCurrentScene(), app.select(getCurrentDeviceID), app.select(getMediaFiles)?.length]).toEqual([
        'activity',
        own,
        2,
      ]);
    },
  );

  // Of all their boxes, the list then names the new one first.
  test.each([
    ['a relative’s box', partner],
    ['their own, which is off', owner],
  ])('has %s back after they have closed the app on the question about another', async (_, person) => {
    const { app, attach } = await WAYS.Bluetooth(person);
    const used = app.select(getCurrentDeviceID);
    // Only in the owner's case is the used box off during the restart. It is plugged in again
    // afterwards, and the app has to return to it and not stay with the new one.
    if (person === owner) await app.controls.unplug({});
    await attach();
    expect(app.nav.getCurrentScene()).toBe('productImprovement');
    await app.restart();
    await app.controls.plug({});
    await app.advance(30_000);
    expect([app.nav.getCurrentScene(), app.select(getCurrentDeviceID)]).toEqual(['activity', used]);
    expect(title()).not.toMatch(/offline/);
  });

  test.each([
    ['their own box at the gate of another', 'gate'],
    ['their own box on the question about analytics', 'question'],
    ['the new box on the way to it', 'move'],
  ])('has every page back after an outage of %s', async (_, place) => {
    const { app, id, attach } = await WAYS.Bluetooth(owner);
    if (place === 'gate') await take(app, id);
    await attach();
    if (place !== 'question') await app.press(DECLINE);
    // On the way to the new box it is that box which goes away, named by its id. In the other two
    // cases the empty object stands for the one they already had.
    const away = place === 'move' ? { box: id } : {};
    await app.controls.unplug(away);
    // Both pages are loaded while the box is away, so that each has a failure to recover from.
    // Afterwards no 'Please try again' may be left on either.
    await app.dispatch(media.onRefreshMedia());
    await app.dispatch(familyTab.onRefreshFamilyTab({}));
    await app.advance(60_000);
    await app.controls.plug(away);
    await app.advance(30_000);
    expect(screen.queryAllByText('Please try again')).toEqual([]);
    await app.settle(() => app.nav.navToScene('activity'));
    expect(title()).toMatch(place === 'move' ? /^Store separately/ : 'Start sharing');
  });

  test.each([
    ['yes', true],
    ['silence, which is a no,', undefined],
  ])(
    'closes the app on the question about a further box, for which their earlier %s then holds',
    async (_, accepted) => {
      const { app, id, attach } = await WAYS.code(owner);
      await app.controls.setConsent({ person: owner.id, accepted });
      await attach();
      await app.advance(5000);
      // While the question is open nothing is recorded for the new box. Only after the restart
      // does the earlier answer take effect: true gives `pip: true`, and undefined becomes false
      // through `!!`. Updates are switched on in both cases.
      expect(await app.controls.readAgreements({ box: id })).toEqual({});
      await app.restart();
      await app.advance(15_000);
      expect([app.nav.getCurrentScene(), await app.controls.readAgreements({ box: id })]).toEqual([
        'activity',
        { pip: !!accepted, autoupdate: true },
      ]);
    },
  );

  test.each([
    ['is slow', { delayMs: 4000 }],
    ['fails at first', { status: 503, times: 1 }],
  ])('gets on to the new box although the list of boxes %s, also if they answer again', async (_, fault) => {
    const { app, attach } = await WAYS.code(owner);
    await attach();
    await app.controls.addFault({ match: '/device/v1/user/', method: 'GET', ...fault });
    await app.press(DECLINE);
    await app.advance(2000);
    // Only the slow list gets a second press, 2000 ms into its 4000. Another 2500 ms make 4500 in
    // all, by which time the list has come and the move must be under way.
    if ('delayMs' in fault) await app.press(DECLINE);
    await app.advance(2500);
    expect(app.nav.getCurrentScene()).toBe('multiDeviceSwitchSpinner');
  });

  test('is offered a backup at a later start, and not amid the move to the new box, whose end covers its page', async () => {
    const { app, attach } = await WAYS.code(owner);
    await attach();
    await app.press(DECLINE);
    // After 6.5 seconds the move still shows its spinner, and the offer must not have come up over
    // it. Five more seconds let the move end before the restart, after which the offer is due.
    await app.advance(6500);
    expect([app.nav.getCurrentScene(), app.phone.alert.shown]).toEqual(['multiDeviceSwitchSpinner', undefined]);
    await app.advance(5000);
    await app.restart();
    await app.advance(8000);
    expect(app.phone.alert.shown?.title).toBe('Back up your phone automatically');
  });

  test.each([
    ['while they wait at the gate', 0],
    ['before they get there', 1000],
  ])('is told that a request was denied %s', async (_, delayMs) => {
    const { app, id, attach } = await WAYS.code(owner);
    await take(app, id);
    await attach();
    // For the second case the next list of boxes is held back by a second and the request is
    // denied before the press, so the denial is there before the gate is. In the first case the
    // denial comes a second after the press.
    if (delayMs) await app.controls.addFault({ match: '/device/v1/user/', delayMs, times: 1 });
    if (delayMs) await app.controls.setMember({ box: id, person: owner.id, status: 'NONE' });
    await app.press(DECLINE);
    await app.advance(1000);
    await app.controls.setMember({ box: id, person: owner.id, status: 'NONE' });
    await app.advance(15_000);
    expect([app.nav.getCurrentScene(), title()]).toEqual(['secondaryUserDenied', 'Request denied']);
    await app.press('Continue');
    expect(app.nav.getCurrentScene()).toBe('settings');
  });

  test('is told so, too, when the network was gone for a while at the gate', async () => {
    const { app, id, attach } = await WAYS.code(owner);
    await take(app, id);
    await attach();
    await app.press(DECLINE);
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(25_000);
    await app.controls.setNetwork({ type: 'wifi' });
    // The denial is set only once the network is back, so the app has to resume asking after 25
    // seconds of failures to learn of it.
    await app.controls.setMember({ box: id, person: owner.id, status: 'NONE' });
    await app.advance(30_000);
    expect(title()).toBe('Request denied');
  });

  test('is not told so by a list of boxes from before they asked', async () => {
    const { app, id, attach } = await WAYS.code(owner);
    await take(app, id);
    // The list is copied before the request is made, so it cannot tell of it. It arrives after
    // 9000 ms: `attach` takes at least 2000 and the wait below 8000, so it has come when the title
    // is read, and must not pass for a denial.
    const body = { data: app.state.session.devices };
    await app.controls.addFault({ match: '/device/v1/user/', status: 200, body, delayMs: 9000, times: 1 });
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    await attach();
    await app.press(DECLINE);
    await app.advance(8000);
    expect(title()).toMatch(/Almost there/);
  });
});

const closeApp = (app: TestApp) => app.restart();
async function signOutAndIn(app: TestApp) {
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  await app.dispatch(app.actions.session.onLoginPressed());
}

// Closing the app is tried with each way, signing out with the code alone, which makes five cases.
// Both ways of leaving take the app and return a promise, so that the test can await either.
test.each([
  ...ALL.map((way) => [way, 'closes the app', closeApp] as const),
  ['code', 'signs out', signOutAndIn] as const,
])('a new owner (%s) who %s on the question about analytics is asked again', async (way, _, leave) => {
  const { app, id, attach } = await WAYS[way]();
  await attach();
  await leave(app);
  await app.advance(5000);
  expect(app.nav.getCurrentScene()).toBe('productImprovement');
  await app.press(DECLINE);
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), await app.controls.readAgreements({ box: id })]).toEqual([
    'ftue',
    { pip: false, autoupdate: true },
  ]);
});

test.each([
  ['code', 'in the middle', { isCut: true }, /^Get started/],
  ['code', 'whole', { delayMs: 70_000 }, /^Get started/],
  ['search', 'whole', { delayMs: 70_000 }, 'Continue'],
  ['Bluetooth', 'whole', { delayMs: 70_000 }, 'Try again'],
] as const)('a new owner (%s) gets on although the answer is lost %s', async (way, _, fault, again) => {
  const { app, id, attach } = await WAYS[way]();
  // The fault hits the request that attaches the box, which goes to another path with a code than
  // with the other ways. With `times: 1` the next attempt gets through.
  await app.controls.addFault({
    match: /code/.test(way) ? '/device/v2/user/' : '/device/v2/device/',
    ...fault,
    times: 1,
  });
  await attach();
  // After an answer that takes 70 seconds the person has to press once more, on a button that
  // differs by way. When the answer is cut off in the middle, the app gets on without a press.
  // Both must end in `ftue`, with the consent recorded.
  if ('delayMs' in fault) {
    await app.advance(fault.delayMs);
    await app.press(again);
    await app.advance(6000);
  }
  await app.press(DECLINE);
  await app.advance(2000);
  expect([app.nav.getCurrentScene(), await app.controls.readAgreements({ box: id })]).toEqual([
    'ftue',
    { pip: false, autoupdate: true },
  ]);
});
