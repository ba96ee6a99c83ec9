/*
 * Checks by which of four ways, called name, local, forwarded and relay, the app calls its box,
 * and how it recovers when calls are refused or stay unanswered. The tests start the app against a
 * simulated box, change the network, the phone or the box through the controls, move time on, and
 * then read the store or the requests that the simulator has recorded. Whatever must already hold
 * at sign-in goes into the setting's before; what happens later goes through the controls. The
 * order of these steps is often the point of a test, because the app has to act on what it knew
 * before the change.
 */
import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { FOLDER_MIME_TYPE, PING_URL_DELAY } from '@/config/constants';
import { network } from '@/store/actions/app/connection';
import { session } from '@/store/actions/app/session';
import { settingsActions } from '@/store/actions/app/settings';
import { familyTab } from '@/store/actions/content/family';
import { files } from '@/store/actions/content/files';
import { media } from '@/store/actions/content/timeline';
import { getCurrentDeviceObject, getIsSpinnerVisible, getMediaFiles } from '@/store/selectors';
import type { RootState } from '@/store/state';
import { onboarding } from '@/store/state/box/onboarding';
import { NETWORK } from '@/store/types/app/connection';
import { SESSION } from '@/store/types/app/session';
import { UPLOADS } from '@/store/types/content/uploads';
import type { Way } from '../../../simulator/box/box';
import { owner, partner } from '../../../simulator/family';
import { type Setting, startApp, type TestApp } from '../testing/startApp';

/**
 * Closes the given ways before the app starts, so that its first choice already finds them shut.
 * Called with no way at all, it waits for an empty list and changes nothing.
 */
const without = (...ways: Way[]): Setting => ({
  before: ({ box }) => Promise.all(ways.map((way) => box.controls.closeWay({ way }))),
});

/**
 * Only the attached device is laid over the imported state, and that alone makes the set-up one
 * that was left half-way.
 */
const leftSetUp: RootState['onboarding'] = { ...onboarding, attachedDevice: { deviceId: 'ulo-box-0002' } };

/**
 * The simulator's addresses end in the name of the way, so one that ends in "/relay" gives
 * "relay". Without a current address the result is undefined, which equals no expected way.
 */
const inUse = (app: TestApp) => app.state.network.currentDeviceUrl?.split('/').at(-1);
/**
 * Split at its slashes, an address gives the scheme, an empty string, the host and then the way,
 * hence index 3. The list goes back to the start of the app, so tests of later pings take its
 * length first and compare with that.
 */
const pings = (app: TestApp) =>
  app.box.requests('/sdk/v1/device?fields=id').map(({ address }) => address.split('/')[3]);
/**
 * Repeated actions stay in the list, so a length of 1 also shows that nothing was announced twice.
 */
const told = (app: TestApp, type: string) => app.told.filter((action) => action.type === type);
/**
 * Wi-Fi without a name stands for the one at home in these tests; a foreign one has to be named.
 */
const join = (app: TestApp, type: 'wifi' | 'cellular' | 'none', name?: string) =>
  app.controls.setNetwork({ type, name });

describe('the choice of an address', () => {
  // Each row closes one way more than the row before it, which lays the order of preference open:
  // name, local, forwarded, relay. The last column is the remembered home network, which stays
  // empty when the address in use is not one of the home.
  test.each<[Way[], Way, string]>([
    [[], 'name', 'Lindholm'],
    [['name'], 'local', 'Lindholm'],
    [['name', 'local'], 'forwarded', ''],
    [['name', 'local', 'forwarded'], 'relay', ''],
  ])('without %j, the app signs in and calls the box by "%s"', async (closed, way, wifi) => {
    const app = await startApp(without(...closed));
    // Three pings, and none to the relay: it is what remains when the other three do not answer,
    // as the last row shows. The order of the pings is not the order of preference.
    expect(pings(app)).toEqual(['local', 'forwarded', 'name']);
    expect([inUse(app), app.state.network.internalNetworkSSID]).toEqual([way, wifi]);
  });

  test.each<Way>(['name', 'local', 'forwarded'])('the local name wins although "%s" answers last', async (way) => {
    // One way per row answers after 900 ms, and the 1000 ms below let that answer come in. If the
    // first to answer simply won, the row that delays the name would end at another way.
    const app = await startApp({ before: ({ box }) => box.faults.add({ match: `/${way}/sdk`, delayMs: 900 }) });
    await app.advance(1000);
    expect(inUse(app)).toBe('name');
  });

  test('who leaves home finds their photos over the relay, of which the box itself need not know', async () => {
    const app = await startApp({
      photos: 2,
      async before({ box }) {
        await box.controls.closeWay({ way: 'forwarded' });
        const own = box.world.box;
        // Only the relay address is emptied, and only in what the box says about itself. An app
        // that replaced its knowledge by this record would have nowhere to go once it is out of
        // the house.
        const record = { ...(await own.ownRecord()), network: { ...own.network, proxyURL: '' } };
        vi.spyOn(own, 'ownRecord').mockResolvedValue(record);
      },
    });
    // The name has to be in use first, so that the relay further down is the result of leaving
    // home and not of the start.
    await app.advance(PING_URL_DELAY);
    expect(inUse(app)).toBe('name');
    await join(app, 'cellular');
    await app.advance(10_000);
    // Two photos from the start and this one make three, so the expected count can only come from
    // a load made after the phone left home.
    await app.controls.addItem({ kind: 'photo', folder: 'Recipes' });
    await app.dispatch(media.onRefreshMedia());
    expect([inUse(app), app.select(getMediaFiles)?.length]).toEqual(['relay', 3]);
  });

  test('an address at which another box answers is not taken', async () => {
    // The call succeeds but carries a foreign id. An answer alone therefore does not qualify an
    // address; the id has to match, or the next best way is taken.
    const app = await startApp({ before: ({ box }) => box.answer('/name/sdk/v1/device', { id: 'the-neighbours' }) });
    expect(inUse(app)).toBe('local');
    expect(app.state.network.availableDeviceUrlTypes).toMatchObject({ internalDNSName: false, internalURL: true });
  });

  test('however often it is asked, one pass at a time runs, until the best address is in use', async () => {
    const app = await startApp(without('name'));
    // If each of these three requests kept a timer of its own, the next delay would bring nine
    // pings. The three counted below are one pass with one ping for each way.
    for (let times = 0; times < 3; times++) await app.dispatch(network.pingDeviceConnection());
    const before = pings(app).length;
    await app.controls.openWay({ way: 'name' });
    await app.advance(PING_URL_DELAY);
    expect([inUse(app), pings(app).length - before]).toEqual(['name', 3]);
    // Three further delays add nothing, because the search ends once the name is in use.
    await app.advance(3 * PING_URL_DELAY);
    expect(pings(app).length - before).toBe(3);
  });

  // The home is recognised by a different value on the two systems: by the name of the Wi-Fi on
  // Android, by the phone's address on iOS.
  test.each([
    ['android', 'Lindholm'],
    ['ios', '192.168.1.23'],
  ] as const)('on %s it follows the phone out of the house and back, which it knows as "%s"', async (os, home) => {
    const app = await startApp({ os });
    expect(app.state.network.internalNetworkSSID).toBe(home);

    await join(app, 'wifi', 'Station');
    expect(inUse(app)).toBe('forwarded');
    // Without a network no ping can be answered, so the choice falls back to the relay.
    await join(app, 'none');
    expect(inUse(app)).toBe('relay');

    const before = pings(app).length;
    await join(app, 'cellular');
    // On a cellular line only the forwarded port is tried. The slice drops the earlier passes, so
    // a ping to one of the two home addresses would show up here.
    expect([inUse(app), pings(app).slice(before)]).toEqual(['forwarded', ['forwarded']]);
    // No time is moved on after this, so the home address must be back as a direct result of the
    // change of network.
    await join(app, 'wifi');
    expect(app.state.network).toMatchObject({ urlType: 'internalDNSName', internalNetworkSSID: home });
  });

  test('where Android keeps the name of the Wi-Fi to itself, the phone’s address stands for it', async () => {
    const app = await startApp();
    // The phone reports a Wi-Fi with an address but no name, which is the case in which the
    // address has to serve as the mark of the network.
    await app.controls.setPhone({ changes: { network: { type: 'wifi', ipAddress: '10.0.0.7' } } });
    const { getSsidOrIp } = await import('./addressChoice');
    expect(await getSsidOrIp()).toBe('10.0.0.7');
  });

  test('nothing is pinged while the phone is in the box’s own Wi-Fi', async () => {
    // Without the name the app settles for the local address and would go on looking for a better
    // one. The three pings expected below are the pass made at the start, so the open scene must
    // have held back the next.
    const app = await startApp(without('name'));
    await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
    await app.advance(PING_URL_DELAY);
    expect(pings(app)).toHaveLength(3);
  });
});

describe('at home', () => {
  /** The search for the best address has been over for a while. */
  async function startAtHome(os?: 'android' | 'ios') {
    const app = await startApp({ os });
    await app.advance(3 * PING_URL_DELAY);
    const { ask } = await import('@/net/http');
    // This box belongs to the partner, not to the owner. Its network is renamed because the
    // imported actions already go by that name.
    const { network: elsewhere, id } = await app.controls.addBox({ owner: partner.email });
    return {
      app,
      other: id,
      // The failure is swallowed, since what counts is not the result of the call but which
      // actions it causes in the app.
      askOther: () =>
        app.settle(() => ask('getFile', `${elsewhere.proxyURL}/sdk/v2/files/1`, { token: 'any' }).catch(() => {})),
    };
  }

  test.each(['android', 'ios'] as const)(
    'one refused call, or a look at the registry, does not end it on %s',
    async (os) => {
      const { app } = await startAtHome(os);
      // The fault serves a single call, so the first refresh in the loop meets the 403 and a later
      // one gets through.
      await app.controls.addFault({ match: 'mediaTime', status: 403, times: 1 });
      for (const action of [media.onRefreshMedia(), settingsActions.onRefreshRequested(), media.onRefreshMedia()]) {
        await app.dispatch(action);
        await app.advance(6000);
      }
      expect(inUse(app)).toBe('name');
      // The state could name the right address while calls still go elsewhere, so the last
      // recorded request is checked too.
      expect(app.box.requests('mediaTime').at(-1)?.address).toContain('/name/');
    },
  );

  test('another box that refuses, fails or is off changes nothing', async () => {
    const { app, other, askOther } = await startAtHome();
    // Actions told during the start may include a change of address. Counting them here keeps them
    // out of the comparison.
    const begun = app.told.length;
    await askOther();
    await app.controls.unplug({ box: other });
    await askOther();
    await app.controls.plug({ box: other });
    await app.controls.closeWay({ box: other, way: 'relay' });
    await askOther();
    // Either of these actions would mean that trouble with the other box had moved the address of
    // this one. The wider type lets includes take the type of an arbitrary action.
    const addresses: readonly string[] = [NETWORK.SWITCH_TO_PROXY_DEVICE_URL, NETWORK.UPDATE_DEVICE_URL];
    expect(app.told.slice(begun).filter(({ type }) => addresses.includes(type))).toEqual([]);
  });
});

describe('at home, while the cloud cannot reach the box', () => {
  // Closes the two ways that lead in from outside and leaves name and local open. It asks for no
  // more than the controls, so it takes a started app as well as the box that is handed to before.
  const cutOff = async ({ controls }: Pick<TestApp, 'controls'>) => {
    for (const way of ['relay', 'forwarded'] as const) await controls.closeWay({ way });
  };
  // Undefined in the second place means that there is no list of photos, which differs from an
  // empty list with a length of 0.
  const shows = (app: TestApp) => [
    app.select(getCurrentDeviceObject).cloudConnected,
    app.select(getMediaFiles)?.length,
  ];

  test.each(['at home', 'on the way'])('an app that was closed %s starts with its photos', async (place) => {
    const app = await startApp({ photos: 2 });
    await app.advance(PING_URL_DELAY);
    // In this row the app is closed while it uses an address from outside, so the start at home
    // begins with a stored address that no longer works.
    if (place === 'on the way') await join(app, 'cellular');
    await cutOff(app);
    // The second start finds what the first has stored.
    for (let starts = 0; starts < 2; starts++) {
      await join(app, 'wifi');
      await app.restart();
      await app.advance(500);
      expect(shows(app)).toEqual([true, 2]);
    }
    // This asks for the state of the box anew while the cloud still cannot reach it. What the home
    // connection has proved must outlast that.
    await app.dispatch(settingsActions.onRefreshRequested());
    expect(shows(app)).toEqual([true, 2]);
  });

  test('a sign-in leads to the photos', async () => {
    const app = await startApp({ photos: 2, before: ({ box }) => cutOff(box) });
    await app.advance(500);
    expect(shows(app)).toEqual([true, 2]);
  });

  test('who comes home with the app open finds the photos there, which nobody could have on the way', async () => {
    const app = await startApp({ photos: 2 });
    await cutOff(app);
    await join(app, 'cellular');
    await app.restart();
    await app.advance(500);
    // On a cellular line with relay and forwarded closed, no way is left. This also shows that the
    // photos found below come with the Wi-Fi and not from something stored.
    expect(shows(app)).toEqual([false, undefined]);
    await join(app, 'wifi');
    await app.advance(500);
    expect(shows(app)).toEqual([true, 2]);
  });

  test('a box that needs 1.5 s for each answer gives its photos too, and is not called offline again', async () => {
    const app = await startApp({ photos: 2 });
    await cutOff(app);
    await app.controls.addFault({ match: '/box/', delayMs: 1500 });
    await app.restart();
    await app.advance(8000);
    expect(shows(app)).toEqual([true, 2]);
    await app.dispatch(settingsActions.onRefreshRequested());
    // A flag that turned false for a moment only would escape a single check at the end, so it is
    // read after every second.
    for (let second = 0; second < 5; second++) {
      await app.advance(1000);
      expect(shows(app)).toEqual([true, 2]);
    }
  });

  // Takes the trouble and the ways first and the app later, so that a row of the table can
  // describe a change before there is an app.
  const addFault =
    (fault: { readonly delayMs: number } | { readonly isSilent: true }, ...ways: Way[]) =>
    async ({ controls }: TestApp) => {
      for (const way of ways) await controls.addFault({ match: `/${way}/`, ...fault });
    };

  test.each<[string, (app: TestApp) => Promise<unknown>]>([
    ['is slow', addFault({ delayMs: 4000 }, 'name', 'local')],
    ['has only its local address left', addFault({ isSilent: true }, 'name')],
    [
      'is within reach of the cloud again, and has moved at home',
      async (app) => {
        // The ways from outside open again while both home addresses fall silent, so what the app
        // remembers from before it went to the background is wrong in both respects.
        for (const way of ['relay', 'forwarded'] as const) await app.controls.openWay({ way });
        await addFault({ delayMs: 1500 }, 'relay')(app);
        await addFault({ isSilent: true }, 'name', 'local')(app);
      },
    ],
  ])('whoever is back in the app and makes a folder at once has it on a box that %s', async (_, change) => {
    const app = await startApp({ screens: true });
    await app.advance(PING_URL_DELAY);
    await cutOff(app);
    // Lets the app notice that the cloud has lost the box. It must know this before it goes to the
    // background, because the change below happens behind its back.
    await app.dispatch(session.onUpdateDevicesStatus());
    await app.settle(() => app.phone.appState.set('background'));
    await change(app);
    await app.settle(() => app.phone.appState.set('active'));
    // No time passes between the return and this call, so the folder is asked for before the app
    // can have checked its address.
    await app.dispatch(files.onCreateFolder('root', 'Lake', FOLDER_MIME_TYPE));
    await app.advance(15_000);
    // The folder has to exist in the simulated box, not just in the app's store, and the empty
    // list of toasts shows that the person was not bothered with an error on the way.
    expect([app.toasts(), await app.controls.findItem({ item: 'Lake' })]).toEqual([[], expect.any(String)]);
  });

  test('what somebody makes on the way, with the cloud back, does not wait until a weak signal is stable', async () => {
    const app = await startApp();
    await app.advance(PING_URL_DELAY);
    await cutOff(app);
    await app.dispatch(session.onUpdateDevicesStatus());
    await app.controls.openWay({ way: 'relay' });
    await join(app, 'cellular');
    await app.dispatch(files.onCreateFolder('root', 'Lake', FOLDER_MIME_TYPE));
    // Signals alternate from 2g at 0 to 3g at 1 and so on, three seconds apart. A retry whose wait
    // began anew with each change could be put off for the whole loop, yet the folder must be
    // there right after it.
    for (let change = 0; change < 5; change++) {
      await app.advance(3000);
      await app.settle(() => app.phone.connection.set({ type: 'cellular', effectiveType: change % 2 ? '3g' : '2g' }));
    }
    expect(await app.controls.findItem({ item: 'Lake' })).toEqual(expect.any(String));
  });

  test('a moment without a line costs whoever opens the photos then a few seconds', async () => {
    const app = await startApp();
    await app.advance(PING_URL_DELAY);
    await cutOff(app);
    const before = app.box.requests('mediaTime').length;
    // A rejected TypeError is how fetch reports a missing line, as opposed to an answer with a bad
    // status.
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
    await app.dispatch(media.onRefreshMedia());
    await app.advance(2000);
    // The simulator's own fetch has to come back here; the real one would leave the simulated
    // world.
    vi.stubGlobal('fetch', app.box.fetch);
    await app.advance(5000);
    expect(app.box.requests('mediaTime').slice(before).at(-1)?.address).toContain('/name/');
  });

  test('nobody waits for longer than a second because another box is off', async () => {
    const app = await startApp({ photos: 2 });
    // This second box has the same owner as the first, so the refresh below has to deal with both.
    const { id } = await app.controls.addBox({ owner: owner.email });
    await cutOff(app);
    await app.controls.closeWay({ box: id, way: 'relay' });
    await app.controls.addFault({ match: `/box/${id}/`, isSilent: true });
    await app.restart();
    // Gives the restart time to finish its own attempts, so that the second measured below belongs
    // to the refresh alone.
    await app.advance(15_000);
    await app.dispatch(settingsActions.onRefreshRequested(true));
    expect(app.select(getIsSpinnerVisible)).toBe(true);
    await app.advance(1000);
    // The spinner must be gone although the other box never answers, and the box in use must have
    // kept its state and its photos.
    expect([app.select(getIsSpinnerVisible), ...shows(app)]).toEqual([false, true, 2]);
  });

  test.each([
    ['crh', 'migrating', /^Upgrading/],
    ['pvo', 'recovering', /^Device recovering$/],
  ] as const)('%s: one that is %s says so, and nobody is told to look for its plug', async (edition, key, work) => {
    const app = await startApp({ edition, photos: 2, screens: true });
    // Each check first moves time on by a minute, which counts towards the sums below. A heading
    // that is missing makes getByRole throw, so no expect is needed.
    const expectTitle = async (name: RegExp) => {
      await app.advance(60_000);
      screen.getByRole('heading', { name });
    };
    await app.press('Photos', 'tab');
    await cutOff(app);
    // The box has to say what it is busy with while it can still be reached, since the app can
    // only go by this once the plug is pulled.
    await app.controls.reportTrouble({ key });
    await app.dispatch(media.onRefreshMedia());
    await expectTitle(work);
    await app.restart();
    await app.press('Photos', 'tab');
    await expectTitle(work);

    // It restarts amid that. After a power cut it would answer as little, but for longer.
    await app.controls.unplug({});
    // The title must hold for eight minutes after the plug is pulled. Three more pass unchecked
    // and one within the next check, so the box is called offline by the twelfth; the exact moment
    // between is left open.
    for (let minutes = 0; minutes < 8; minutes++) await expectTitle(work);
    for (let minutes = 0; minutes < 3; minutes++) await app.advance(60_000);
    await expectTitle(/offline$/);
    await app.controls.plug({});
    // The box still reports the same work after its return, so the title has to change back from
    // offline.
    await expectTitle(work);
    await app.controls.reportTrouble({ key: 'none' });
    await app.advance(60_000);
    expect(shows(app)).toEqual([true, 2]);
  });

  test.each([
    ['pvo', 'menu', 'Device offline', (app: TestApp) => app.press('Menu')],
    [
      'crh',
      'page of settings',
      'Device is offline',
      (app: TestApp) => app.settle(() => app.nav.navToScene('settings')),
    ],
  ] as const)(
    '%s: the %s calls a box that upgrades itself offline only if it stays away for longer than a restart',
    async (edition, _, told, open) => {
      const before: Setting['before'] = ({ box }) => box.controls.addBox({ name: 'Cabin' });
      const app = await startApp({ edition, photos: 2, screens: true, before });
      // The words may stand on the screen as text or only as the label of a symbol, so both are
      // searched. The query variants return an empty list where nothing matches and do not throw.
      const isTold = () => [...screen.queryAllByText(told), ...screen.queryAllByLabelText(told)].length > 0;
      await app.controls.reportTrouble({ key: 'migrating' });
      // This refresh has to come before the plug is pulled, since a box without power could no
      // longer tell that it is upgrading.
      await app.dispatch(media.onRefreshMedia());
      await app.controls.unplug({});
      await open(app);
      await app.advance(60_000);
      // The store already knows that the box is not connected, but the screen keeps quiet about
      // it. The two are separate, and only the wording is held back during a restart.
      expect([app.select(getCurrentDeviceObject).cloudConnected, isTold()]).toEqual([false, false]);
      // With the minute above, these make twelve in which the box has been away.
      for (let minutes = 0; minutes < 11; minutes++) await app.advance(60_000);
      expect(isTold()).toBe(true);
    },
  );

  test('after an upgrade of half an hour, new photos show within a minute', async () => {
    const app = await startApp({ photos: 2 });
    await app.advance(PING_URL_DELAY);
    await cutOff(app);
    await app.controls.reportTrouble({ key: 'migrating' });
    await app.dispatch(media.onRefreshMedia());
    // This is 30 minutes and 25 seconds, so the end of the upgrade does not fall on a full minute
    // of whatever is repeated at such intervals.
    await app.advance(1_825_000);
    await app.controls.reportTrouble({ key: 'none' });
    // The new total differs from the two photos of the start, so a list kept from before the
    // upgrade cannot pass.
    await app.controls.seedPhotos({ photos: 7 });
    await app.advance(60_000);
    expect([inUse(app), ...shows(app)]).toEqual(['name', true, 7]);
  });

  test('a box that is silent there too is called offline a second later', async () => {
    const app = await startApp();
    await cutOff(app);
    // Both home addresses fall silent while the registry, whose address has no such part, can
    // still answer. The home then gets one second before the box counts as offline.
    await app.controls.addFault({ match: '/box/', isSilent: true });
    await app.restart();
    await app.advance(1000);
    expect(app.select(getCurrentDeviceObject).cloudConnected).toBe(false);
  });
});

describe('when calls get no answer', () => {
  test.each([true, false])('the app goes on over the relay and returns (local name: %s)', async (hasName) => {
    // Nobody is signed in at first, so that the registry's answer can be replaced before the
    // sign-in reads it.
    const app = await startApp({
      ...without('forwarded'),
      person: null,
    });
    const { box } = app.box.world;
    // A copy of the record that lacks just the local name. In the row with false, the local
    // address is then the best there is.
    const registered = { ...box.registryRecord(box.owner.id), network: { ...box.network, internalDNSName: undefined } };
    if (!hasName) app.box.answer('/device/v1/user/', { data: [registered] });
    await app.signIn();
    const home = hasName ? 'name' : 'local';
    await app.advance(PING_URL_DELAY);
    expect(inUse(app)).toBe(home);

    for (const way of ['name', 'local'] as const) await app.controls.closeWay({ way });
    await app.controls.seedPhotos({ photos: 7 });
    await app.dispatch(media.onRefreshMedia());
    await app.advance(5000);
    expect(inUse(app)).toBe('relay');
    // The first refresh ran into the closed addresses and led to the relay; this one is sent when
    // the relay is already in use.
    await app.dispatch(media.onRefreshMedia());
    expect(app.select(getMediaFiles)).toHaveLength(7);

    // Only the way is opened and nothing is asked for, so the app must have kept looking for a
    // better address while it used the relay.
    await app.controls.openWay({ way: home });
    await app.advance(PING_URL_DELAY);
    expect(inUse(app)).toBe(home);
  });

  test.each<[Way[], Way]>([
    [['name'], 'local'],
    [['name', 'local', 'forwarded'], 'relay'],
  ])('at %j, which the box has left while the app was closed, its photos come from "%s"', async (left, way) => {
    const app = await startApp({ photos: 2 });
    await app.advance(PING_URL_DELAY);
    expect(inUse(app)).toBe('name');
    // The address stored by the first run is the name, which is silent in both rows. The restarted
    // app therefore begins with an address that gives neither an answer nor an error.
    for (const each of left) await app.controls.addFault({ match: `/${each}/`, isSilent: true });
    await app.restart();
    await app.advance(3000);
    expect([inUse(app), app.select(getMediaFiles)?.length]).toEqual([way, 2]);
  });

  test('a folder that is made right after a start on the way is there, though the home has got a new address', async () => {
    const app = await startApp();
    await join(app, 'cellular');
    await app.advance(PING_URL_DELAY);
    expect(inUse(app)).toBe('forwarded');
    await app.controls.addFault({ match: '/forwarded/', isSilent: true });
    await app.restart();
    // Sent directly after the restart, while the stored address is still the silent one. Within a
    // second the folder must have gone another way, and on a cellular line that can only be the
    // relay.
    await app.dispatch(files.onCreateFolder('root', 'Lake', FOLDER_MIME_TYPE));
    await app.advance(1000);
    expect(await app.controls.findItem({ item: 'Lake' })).toEqual(expect.any(String));
  });

  describe('of a return to the app', () => {
    /** Comes back after so many hours, to a box that has changed in the meantime. */
    async function comeBack(hours: number, change: (app: TestApp) => unknown) {
      const app = await startApp({ photos: 2, screens: true });
      await app.advance(PING_URL_DELAY);
      await app.settle(() => app.phone.appState.set('background'));
      // Sets the clock ahead without running timers, like a phone that lets the app sleep;
      // app.advance would run the timers due in those hours. For 25 hours this adds 90,000,000 ms.
      vi.setSystemTime(Date.now() + hours * 3_600_000);
      await change(app);
      await app.controls.seedPhotos({ photos: 7 });
      // What has changed must be in place before this line, so that the app comes back with an
      // address chosen under the old conditions.
      await app.settle(() => app.phone.appState.set('active'));
      await app.advance(1500);
      await app.dispatch(media.onRefreshMedia());
      await app.advance(1500);
      return app;
    }
    const leave =
      (...ways: Way[]) =>
      async (app: TestApp) => {
        for (const way of ways) await app.controls.addFault({ match: `/${way}/`, isSilent: true });
      };

    test.each<[Way[], number, Way]>([
      [['name'], 1, 'local'],
      [['name', 'local', 'forwarded'], 1, 'relay'],
      [['name', 'local'], 25, 'forwarded'],
    ])('at %j, which the box has left %d h ago, new photos come from "%s"', async (left, hours, way) => {
      const app = await comeBack(hours, leave(...left));
      expect([inUse(app), app.select(getMediaFiles)?.length]).toEqual([way, 7]);
    });

    /** As of a home without that address: nobody answers, and after three seconds the phone gives up. */
    const giveUp = ({ box }: TestApp) => {
      // Neither silence nor an immediate refusal: the promise stays open until app.advance has
      // moved three seconds on, and then it rejects.
      const refuse = async () => {
        await new Promise((resolve) => setTimeout(resolve, 3000));
        throw new TypeError('Failed to fetch');
      };
      // Only calls to the forwarded port fail; the rest goes on to the simulator. String also
      // turns a URL object into its address.
      vi.stubGlobal('fetch', (...call: Parameters<typeof box.fetch>) =>
        String(call[0]).includes('/forwarded/') ? refuse() : box.fetch(...call),
      );
    };

    test.each([
      ['nobody answers', leave('forwarded')],
      ['the phone soon finds nobody', giveUp],
    ])('what somebody opens at once comes over a slow relay where %s at the address of before', async (_, change) => {
      const app = await startApp({ photos: 2, screens: true });
      await join(app, 'cellular');
      await app.advance(PING_URL_DELAY);
      await app.settle(() => app.phone.appState.set('background'));
      await change(app);
      // Together with the 3600 ms below this fixes when the relay must be tried. Waiting 3000 ms
      // for the old address and then 2500 ms for the relay would take 5500 ms, so the app may lose
      // 1100 ms at most before it turns to the relay.
      await app.controls.addFault({ match: '/relay/', delayMs: 2500 });
      const { box } = app.box.world;
      const moved = { ...box.network, portForwardURL: 'https://new.example' };
      // The registry already knows the new address of the home, while the app still holds the old
      // one.
      app.box.answer('/device/v1/user/', { data: [{ ...box.registryRecord(box.owner.id), network: moved }] });
      await app.controls.seedPhotos({ photos: 7 });
      await app.settle(() => app.phone.appState.set('active'));
      await app.dispatch(media.onRefreshMedia());
      await app.advance(3600);
      expect(app.select(getMediaFiles)).toHaveLength(7);
    });

    test('so does what is opened on the way before the phone has told that it left the home', async () => {
      const app = await startApp({ photos: 2, screens: true });
      await app.advance(PING_URL_DELAY);
      await leave('name', 'local')(app);
      await app.controls.seedPhotos({ photos: 7 });
      // Sent while the app still believes it is at home, and the change to cellular is told only
      // afterwards. With 100 ms left, the call cannot wait until the silent address has timed out.
      await app.dispatch(media.onRefreshMedia());
      await join(app, 'cellular');
      await app.advance(100);
      expect(app.select(getMediaFiles)).toHaveLength(7);
    });

    test.each([
      ['nothing else happens', () => {}],
      ['a failed call has the box looked for', (app: TestApp) => app.dispatch(network.pingDeviceConnection())],
    ])('a folder that is made at once reaches the box over the relay while %s', async (_, happen) => {
      const app = await startApp({ screens: true });
      await app.advance(PING_URL_DELAY);
      await app.settle(() => app.phone.appState.set('background'));
      await leave('name', 'local', 'forwarded')(app);
      await app.settle(() => app.phone.appState.set('active'));
      await app.dispatch(files.onCreateFolder('root', 'Lake', 'folder'));
      await app.advance(500);
      // Comes half a second after the folder was sent, so in the second row a search for the box
      // starts while that call is still open.
      await happen(app);
      await app.advance(1000);
      // Reads of files share this path, so only POST requests count as an attempt to make the
      // folder.
      const sent = app.box.requests('/sdk/v2/files?').filter(({ method }) => method === 'POST');
      // The list must hold exactly one entry: a folder that was sent twice could end up in the box
      // twice.
      expect(sent.map(({ address }) => address.split('/')[3])).toEqual(['relay']);
    });

    test.each([1, 25])('after %d h, an address stays in use at which the box refuses to tell its id', async (hours) => {
      // A 503 tells nothing about who answers, so it is no proof of another box. The address stays
      // in use, unlike in the test of foreign answers below.
      const refusal = { match: '/sdk/v1/device?fields=id', status: 503 };
      const app = await comeBack(hours, ({ controls }) => controls.addFault(refusal));
      expect([inUse(app), app.select(getMediaFiles)?.length]).toEqual(['name', 7]);
    });

    // In these rows something does answer at the name, but with a foreign id, a 401 or a 404. Any
    // of them is enough to give up the address for the local one.
    test.each<[string, (app: TestApp) => unknown]>([
      ['tells its id', ({ box }) => box.answer('/name/sdk/v1/device', { id: 'the-neighbours' })],
      ['takes no token of ours', ({ controls }) => controls.addFault({ match: '/name/', status: 401 })],
      ['knows no such page', ({ controls }) => controls.addFault({ match: '/name/', status: 404 })],
    ])('an address is left at which another box %s', async (_, change) => {
      const app = await comeBack(1, change);
      expect([inUse(app), app.select(getMediaFiles)?.length]).toEqual(['local', 7]);
    });
  });

  test('photos that could not be loaded come also when the network wakes up some seconds after the return to the app', async () => {
    const app = await startApp({ photos: 2, screens: true });
    await app.advance(PING_URL_DELAY);
    await app.controls.addFault({ match: 'mediaTime', isCut: true });
    await app.dispatch(media.onRefreshMedia());
    await app.controls.seedPhotos({ photos: 7 });
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    // The fault outlasts the return by five seconds, so a reload made directly on the return fails
    // as well. Only a later attempt can bring the seven photos.
    await app.advance(5000);
    await app.controls.clearFaults({});
    await app.advance(10_000);
    expect(app.select(getMediaFiles)).toHaveLength(7);
  });

  test('a silent registry is asked once, and not again because of its own silence', async () => {
    const app = await startApp();
    const before = app.box.requests('/device/v1/user/').length;
    await app.controls.addFault({ match: '/device/v1/user/', isSilent: true });
    // Tells the app directly that some call has timed out, which makes it ask the registry.
    await app.dispatch({ type: NETWORK.REQUEST_GOT_TIMEDOUT, payload: undefined, meta: undefined });
    // Leaves ample time for the registry's own call to time out. If that led to another question,
    // the app would go round in a circle and the count would exceed one more than before.
    await app.advance(200_000);
    expect(app.box.requests('/device/v1/user/')).toHaveLength(before + 1);
  });

  test('a box without power is found offline, fails the uploads, and is found again', async () => {
    const app = await startApp();
    await app.advance(20_000);
    await app.controls.unplug();
    await app.dispatch(session.onUpdateDevicesStatus());
    // The state of the box falls at once, while the announcement and its effect on the uploads are
    // looked for only after the next 10.5 seconds.
    expect(app.select(getCurrentDeviceObject).cloudConnected).toBe(false);
    await app.advance(10_500);
    expect(told(app, SESSION.DEVICE_DETECTED_OFFLINE)).toHaveLength(1);
    expect(told(app, UPLOADS.SET_ALL_ERRORED)).toHaveLength(1);

    await app.controls.plug();
    await app.advance(10_500);
    expect(told(app, SESSION.DEVICE_DETECTED_ONLINE)).toHaveLength(1);
    // Still one: the return of the box must not fail the uploads a second time.
    expect(told(app, UPLOADS.SET_ALL_ERRORED)).toHaveLength(1);
    expect([app.select(getCurrentDeviceObject).cloudConnected, inUse(app)]).toEqual([true, 'name']);
  });

  test('a box that is back since the app was left is there as soon as the person returns', async () => {
    const app = await startApp({ photos: 2, screens: true });
    await app.controls.unplug();
    // The app has to know that the box is off before it goes to the background, or its return
    // would be no change at all.
    await app.dispatch(session.onUpdateDevicesStatus());
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.plug();
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(500);
    expect(app.select(getCurrentDeviceObject).cloudConnected).toBe(true);
  });

  test('a box that was off at the start gives its photos, whichever list tells first that it is back', async () => {
    const app = await startApp({ photos: 2, before: ({ box }) => box.controls.unplug({}) });
    await app.controls.plug({});
    // Nothing here asks for the photos themselves. They have to follow from the news that the box
    // is back.
    await app.dispatch(session.onUpdateDevicesStatus());
    await app.advance(1000);
    expect(app.select(getMediaFiles)).toHaveLength(2);
  });

  test.each([session.onUpdateDevicesStatus(), settingsActions.onRefreshRequested()])(
    'what a box could not tell while it was away is read once it is back, whichever list says so ($type)',
    async (asking) => {
      const app = await startApp({ edition: 'ulo', screens: true, photos: 0 });
      await app.controls.unplug({});
      // Read while the box has no power, so it brings nothing. It is not repeated by hand, and the
      // heading expected below can only appear if the app itself reads again.
      await app.dispatch(familyTab.onRefreshFamilyTab({}));
      await app.dispatch(session.onUpdateDevicesStatus());
      await app.controls.plug({});
      await app.dispatch(asking);
      await app.advance(1000);
      expect(screen.getAllByRole('heading').map(({ textContent }) => textContent)).toContain('Start sharing');
    },
  );

  test('a box that the registry calls offline is used when it answers over the relay', async () => {
    const app = await startApp({
      // The registry's record is altered in its flag alone. The box itself works, so an answer
      // from it has to outweigh what the registry says.
      before: ({ box: { world, answer } }) =>
        answer('/device/v1/user/', {
          data: [{ ...world.box.registryRecord(world.box.owner.id), cloudConnected: false }],
        }),
    });
    await app.advance(500);
    expect(app.select(getCurrentDeviceObject).cloudConnected).toBe(true);
    expect(app.select(getMediaFiles)?.length).toBeGreaterThan(0);
  });

  test.each([
    ['start', 'is silent'],
    ['sign-in', 'is silent'],
    ['start', 'refuses'],
  ])('on the way, too, and it is not called offline again (%s, while its forwarded port %s)', async (way, port) => {
    // Spreading false adds nothing, so only the rows with a sign-in begin with nobody signed in.
    const app = await startApp({ photos: 2, ...(way === 'sign-in' && { person: null }) });
    const { box } = app.box.world;
    app.box.answer('/device/v1/user/', { data: [{ ...box.registryRecord(box.owner.id), cloudConnected: false }] });
    if (port === 'refuses') await app.controls.closeWay({ way: 'forwarded' });
    else await app.controls.addFault({ match: '/forwarded/', isSilent: true });
    // On a cellular line the relay is the one way left, and its delay gives the registry's
    // "offline" the time to arrive first.
    await app.controls.addFault({ match: '/relay/', delayMs: 200 });
    await join(app, 'cellular');
    await (way === 'start' ? app.restart() : app.signIn());
    await app.advance(3000);
    for (let check = 0; check < 3; check++) {
      const { cloudConnected } = app.select(getCurrentDeviceObject);
      expect([cloudConnected, app.select(getMediaFiles)?.length]).toEqual([true, 2]);
      await app.advance(6000);
      // The registry is asked between the checks and keeps saying offline, so an app that believed
      // it would fail in the next round.
      await app.dispatch(session.onUpdateDevicesStatus());
    }
  });

  describe.each([0, 7000])('with answers that take %i ms', (delayMs) => {
    test.each([
      ['of an app that started without a network', (app: TestApp) => app.restart()],
      ['that could not be loaded', (app: TestApp) => app.dispatch(media.onRefreshMedia())],
    ])('the photos %s come while a weak signal changes every few seconds', async (_, miss) => {
      const app = await startApp({ photos: 2 });
      await join(app, 'none');
      await miss(app);
      await app.controls.seedPhotos({ photos: 7 });
      // With 7000 ms an answer takes longer than the 6000 ms between two changes of the signal. An
      // app that dropped its open calls at each change would never load the photos in the 48
      // seconds of this loop.
      if (delayMs) await app.controls.addFault({ match: '/', delayMs });
      for (let change = 0; change < 8; change++) {
        const effectiveType = change % 2 ? '3g' : '2g';
        await app.settle(() => app.phone.connection.set({ type: 'cellular', effectiveType }));
        await app.advance(6000);
      }
      app.takeErrors(); // The maker's published files cannot be had either.
      expect(app.select(getMediaFiles)?.length).toBe(7);
    });
  });

  test.each<[what: string, Setting]>([
    ['an app', {}],
    ['one with a set-up that was left half-way', { edition: 'ulo', state: { onboarding: leftSetUp } }],
  ])('%s that started without a network signs in soon after one has come', async (_, setting) => {
    const app = await startApp(setting);
    await join(app, 'none');
    await app.restart();
    app.takeErrors(); // The maker's published files cannot be had either.
    // Zero means that the launch has not gone through yet, which shows that the later sign-in is
    // owed to the network alone.
    expect(app.state.appLaunched).toBe(0);
    await join(app, 'wifi');
    await app.advance(3000);
    expect(app.state.appLaunched).toBeGreaterThan(0);
  });

  test('a start on a network that carries nothing for the first seconds leads to the photos, not to "Device offline"', async () => {
    const app = await startApp({ photos: 2 });
    // The phone reports a network, yet calls break off. No change of network follows to trigger a
    // new attempt, so the app has to try again by itself.
    await app.controls.addFault({ match: '/', isCut: true });
    await app.restart();
    await app.advance(2500);
    await app.controls.clearFaults({});
    await app.advance(2500);
    app.takeErrors(); // The maker's published files could not be had either.
    // Half of the five seconds went by without a working line. Both values must be right by now:
    // the box counts as connected and its two photos are loaded.
    expect([app.select(getCurrentDeviceObject).cloudConnected, app.select(getMediaFiles)?.length]).toEqual([true, 2]);
  });
});
