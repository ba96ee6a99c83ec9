/*
 * Starts the whole app against a simulated box and cloud, breaks something there or on the phone,
 * and moves the clock on to see whether the session, the scene and the requests come out right.
 * Faults handed over in `before` are there for the first sign-in, while those added after
 * `startApp` meet what the app does later. A fault with `times` wears off by itself; one without
 * it stays until `clearFaults`. Results are read from the requests that the box has got, the state
 * of the store, the actions told, and the scene or toasts on show.
 */
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import type { ActionRecord } from '@/store/actions/action';
import { session } from '@/store/actions/app/session';
import { media } from '@/store/actions/content/timeline';
import { errored } from '@/store/requests/outcomes';
import { onLoadedState } from '@/store/rootReducer';
import { getAllAlbums, getMediaFiles, getToken, getUserId } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { NAV } from '@/store/types/app/navigation';
import { accepts } from '@/store/workflows/watch';
import { newcomer, owner, partner } from '../../../../simulator/family';
import { LIFETIMES } from '../../../../simulator/identity/tokens';
import { type Setting, startApp, type TestApp } from '../../testing/startApp';
import { ada, startSetUp } from '../../testing/starts/startSetUp';
import { startWifiSetUp } from '../../testing/starts/startWifiSetUp';

/**
 * Both the faults and `refreshes` pick out their requests by this path, so that what a test breaks
 * is also what it counts.
 */
const GRANT = '/oauth/token';
/**
 * Where the list of boxes is read. Some tests narrow the fault on it to GET, and so leave other
 * methods on the same path alone.
 */
const LIST = '/device/v1/user/';

/**
 * A type alone, which is gone at run time: the module is not loaded by this line, but by
 * `importActual` in the test that needs it.
 */
type Pictures = typeof import('@/components/pictures/loading/loadPicture');

/** The first grant is that of the sign-in. */
const refreshes = (app: TestApp) => app.box.requests(GRANT).length - 1;

/**
 * The second is there for the answer to come in. A grant that a fault holds back for longer is
 * still under way when this returns, and the tests of late answers build on that: with a delay of
 * 40 s, another 39 s bring it to its answer.
 */
const refresh = async (app: TestApp) => {
  await app.dispatch(session.onRefreshToken());
  await app.advance(1000);
};

/**
 * Needs a list of media that has been loaded and is not empty. The cast hides an `undefined`,
 * which would show up only where a field of the photo is read.
 */
const photoOf = (select: TestApp['select']) => select(getMediaFiles)?.[0] as FileRecord;

describe('the refresh of a token', () => {
  test('serves a whole burst of requests', async () => {
    const app = await startApp();
    await app.dispatch(session.onRefreshToken());
    await app.advance(300);
    // Asks a second time, 300 ms after the first. One grant has to do for both, whether the first
    // is still under way or has just been answered.
    await refresh(app);
    await app.advance(2000);
    expect(refreshes(app)).toBe(1);
  });

  test('does not wait until somebody stops scrolling, though the box refuses one picture after the other', async () => {
    const app = await startApp();
    // Takes the real loader, even where the module is mocked for the tests.
    const { loadPicture } = await vi.importActual<Pictures>('@/components/pictures/loading/loadPicture');
    await app.advance(1000);
    await app.controls.expireTokens();
    const wish = { signal: new AbortController().signal, isOnScreen: () => true, onError: () => {} };
    const photos = (app.select(getMediaFiles) ?? []).slice(0, 8);
    await app.controls.addFault({ match: '/content', delayMs: 900 }); // some are refused when the new token is there
    let loaded = 0;
    for (const { id } of photos) {
      const uri = `${app.state.network.currentDeviceUrl}/sdk/v3/files/${id}/content?size=200c`;
      // Not awaited, since the next picture has to be asked for while this one may still be open:
      // they start 500 ms apart, and an answer takes 900 ms. Only fulfilled ones are counted, so a
      // picture that is given up leaves `loaded` below 8.
      loadPicture(uri, wish).then(() => loaded++);
      await app.advance(500);
    }
    await app.advance(4000);
    expect([refreshes(app), loaded]).toEqual([1, 8]);
  });

  test('ends the session at once when the refresh token is unknown', async () => {
    const app = await startApp();
    await app.controls.revokeTokens();
    await refresh(app);
    // One try is enough to end the session here. Refusals with a bare status are borne twice, as
    // the test of the third refusal shows.
    expect([refreshes(app), app.select(getToken)]).toEqual([1, undefined]);
    expect(app.told.map(({ type }) => type)).toContain(NAV.TO_FORCED_SIGN_OUT);
  });

  test('ends the session once, although the call that takes the phone off the pushes is refused too', async () => {
    const app = await startApp({ edition: 'ulo', screens: true });
    await app.advance(15_000);
    // Makes sure that the phone is registered at all. Without a client there would be nothing to
    // take off the pushes, and the test would pass without having tried what it is about.
    expect(await app.controls.readClients()).toHaveLength(1);
    await app.controls.revokeTokens();
    await refresh(app);
    await app.advance(15_000);
    expect(app.select(getToken)).toBeUndefined();
    expect(app.told.filter(({ type }) => type === NAV.TO_FORCED_SIGN_OUT)).toHaveLength(1);
    expect(app.nav.getCurrentScene()).toBe('forcedSignOut');
  });

  test.each([
    ['by itself', () => {}],
    ['when the person asks for it', (app: TestApp) => app.dispatch(session.onLogout())],
  ])('ends a session that is refused for whatever reason %s, and once', async (_, leave) => {
    const app = await startApp();
    const clientDetails = { clientId: 'phone-1' };
    await app.dispatch(onLoadedState({ onesignal: { clientDetails } }));
    app.box.faults.add({ match: GRANT, status: 403, body: { error_description: 'user is blocked' } });
    // This moves the date but fires no timer, as when a phone has slept: the token has aged by 25
    // hours, and whatever was waiting before still waits.
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.restart();
    await leave(app);
    await app.advance(15_000);
    expect([app.nav.getCurrentScene(), app.select(getToken)]).toEqual(['landing', undefined]);
    // Counts requests to whatever path, not just grants. If anything went on asking in the minute
    // that follows, the two counts would differ.
    const asked = app.box.requests().length;
    expect(refreshes(app)).toBeLessThan(5);
    await app.advance(60_000);
    expect(app.box.requests()).toHaveLength(asked);
  });

  test('waits for the network, and comes at once with it', async () => {
    const app = await startApp({ screens: true });
    await app.advance(1000);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.setNetwork({ type: 'none' });
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(3000);
    app.takeErrors(); // the maker's notices cannot be fetched
    expect(refreshes(app)).toBe(0);
    await app.controls.setNetwork({ type: 'wifi' });
    // No `advance` comes between the change of the network and this line, so the refresh has to be
    // sent by the change itself. One that waited for a timer would come too late for it.
    expect(refreshes(app)).toBe(1);
  });

  test('ends the session at the third refusal', async () => {
    const app = await startApp();
    app.box.faults.add({ match: GRANT, status: 400, times: 2 });
    await refresh(app);
    // Two refusals and then a grant make three refreshes within the second, and the session lives
    // on. The success does not wipe out the two: the single 401 below is the third refusal, and it
    // ends the session with the fourth refresh.
    expect([refreshes(app), app.select(getToken)]).toEqual([3, expect.any(String)]);
    app.box.faults.add({ match: GRANT, status: 401 });
    await refresh(app);
    expect([refreshes(app), app.select(getToken)]).toEqual([4, undefined]);
  });

  test('bears as many refusals for the next person', async () => {
    const app = await startApp();
    app.box.faults.add({ match: GRANT, status: 403, times: 3 });
    await refresh(app);
    await app.advance(15_000);
    expect(app.select(getToken)).toBeUndefined();

    // All three refusals must be used up by now, as the sign-in gets its first token from the same
    // path. The two that follow would make five in all if the count were carried over from one
    // person to the next; since the partner stays signed in, it starts anew.
    await app.signIn(partner);
    app.box.faults.add({ match: GRANT, status: 403, times: 2 });
    await refresh(app);
    await app.advance(15_000);
    expect(app.select(getUserId)).toBe(partner.id);
  });

  // The 403 with a page of HTML belongs to the failures that pass, unlike the 403 without a body
  // in the test above, which counts as a refusal. What the answer says matters, and not its status
  // alone.
  test.each([{ status: 500 }, { status: 429 }, { isCut: true }, { status: 403, body: '<html>Blocked</html>' }])(
    'that meets %j keeps the session, and is tried again after 30 s and no sooner',
    async (fault) => {
      const app = await startApp();
      const token = app.select(getToken);
      app.box.faults.add({ match: GRANT, times: 3, ...fault });
      await refresh(app);
      await refresh(app);
      // The two calls of `refresh` have taken 2 s, so this ends at 30 s, just before the second
      // try; the call at 1 s has not caused one either. With 62 s more the clock is at 92 s: tries
      // at about 30, 60 and 90 s make four refreshes, of which the first three meet the fault and
      // the last brings a new token.
      await app.advance(28_000);
      expect(refreshes(app)).toBe(1);
      await app.advance(62_000);
      expect(refreshes(app)).toBe(4);
      expect(app.select(getToken)).toEqual(expect.not.stringContaining(token ?? ''));
      expect(app.select(getUserId)).toBe(owner.id);
    },
  );

  describe('in a network that carries nothing in the morning', () => {
    // What `fetch` rejects with in a browser when no connection comes about: an error, and not a
    // response with a status.
    const refuse = () => Promise.reject(new TypeError('Failed to fetch'));
    // Never settles, and does not heed an abort signal, so that such a request ends only where the
    // caller sets a limit of its own.
    const swallow = () => new Promise<never>(() => {});

    async function startMute(open: (app: TestApp) => unknown, answer: () => Promise<never> = refuse) {
      const app = await startApp({ screens: true });
      await app.advance(1000);
      vi.setSystemTime(Date.now() + 25 * 3_600_000);
      // Looked up at each call, so `hear` opens the network for later requests without putting the
      // old `fetch` back. A request that was swallowed before stays without an answer.
      let isMute = true;
      // Kept before the property is overwritten. Read from `app.box` inside the new function, it
      // would be that function itself, and call itself without end.
      const { fetch } = app.box;
      app.box.fetch = (...call) => (isMute ? answer() : fetch(...call));
      // A new function on `app.box` does not change what the global name points to, so that has to
      // be replaced as well.
      vi.stubGlobal('fetch', app.box.fetch);
      await open(app);
      return {
        app,
        // Time passes first, while the network is still mute, and only then does it open. Whatever
        // the app does in these `ms` therefore fails or hangs.
        async hear(ms: number) {
          await app.advance(ms);
          app.takeErrors(); // the maker's notices could not be fetched
          isMute = false;
        },
      };
    }
    // Two steps, each settled by itself, so that the app has dealt with going to the background
    // before it is called back.
    async function comeBack(app: TestApp) {
      await app.settle(() => app.phone.appState.set('background'));
      await app.settle(() => app.phone.appState.set('active'));
    }

    test.each<[string, (app: TestApp) => unknown]>([
      ['a return to the app', comeBack],
      ['a start', (app) => app.restart({ atOnce: true })],
    ])('comes as soon as that wakes up after %s, and in time for a folder that is made then', async (_, open) => {
      const { app, hear } = await startMute(open);
      await hear(2500);
      // Asked for right after the network has opened, while the token is a day old. Neither a
      // toast about a failure may appear, nor may the folder be missing from the box 2 s later.
      await app.dispatch(app.actions.files.onCreateFolder('root', 'Lake', 'folder'));
      await app.advance(2000);
      expect(app.toasts().join()).not.toMatch(/couldn’t/i);
      expect(await app.controls.readFolder({ folder: 'Lake' })).toEqual([]);
    });

    test.each([
      ['refused all', refuse],
      ['let all requests wait', swallow],
    ])('comes at once when the phone goes over to another, however long the first has %s', async (_, answer) => {
      const { app, hear } = await startMute(comeBack, answer);
      const token = app.select(getToken);
      // Longer than the 30 s after which a failed refresh is tried again, so the app is past its
      // first wait. The network opens at the very end of that time, and nothing moves the clock
      // before the token is compared: the new one can only come from the change to cellular.
      await hear(35_000);
      await app.controls.setNetwork({ type: 'cellular' });
      expect(app.select(getToken)).not.toBe(token);
    });

    test('is tried once, and not each second, whenever a phone with a weak signal tells that anew', async () => {
      const { app, hear } = await startMute(comeBack);
      await app.advance(10_000);
      // Counted by the actions told, since a muted call does not get through to the box’s own
      // `fetch`.
      const failures = () => app.told.filter(accepts(errored({ path: 'token' }))).length;
      const before = failures();
      for (const type of ['cellular', 'wifi', 'cellular', 'wifi'] as const) {
        await app.controls.setNetwork({ type });
        await app.advance(4000);
      }
      await hear(0);
      // One failure for each of the four changes. The changes take 16 s, so a try each second
      // would give about sixteen. The whole test stays at 10 + 16 = 26 s, and so ends before a
      // repeat after 30 s could add one of its own.
      expect(failures() - before).toBe(4);
    });
  });

  test.each<[string, (app: TestApp) => unknown, string]>([
    [
      'an album',
      ({ actions, dispatch }) => dispatch(actions.albums.onCreateAlbum('Lake', '', [], 'Albums')),
      'fileGroups',
    ],
    [
      'a folder',
      ({ actions, dispatch }) => dispatch(actions.files.onCreateFolder('root', 'Lake', 'folder')),
      'v2/files',
    ],
  ])('is waited for by %s that is made in the first seconds after a night', async (_, make, path) => {
    const app = await startApp();
    await app.settle(() => app.phone.appState.set('background'));
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    // The date alone makes the token look old to the app; this makes the other side refuse it too.
    // Both are needed for a request that sets out with the old token to come back refused.
    await app.controls.expireTokens();
    await app.settle(() => app.phone.appState.set('active'));
    await make(app);
    await app.advance(3000);
    const sent = app.box.requests(path).filter(({ method }) => method === 'POST');
    // Exactly two attempts: the first still carried the old token, and the second carries the one
    // that the app holds now. A third entry would mean that the album or folder was sent once too
    // often.
    expect(sent.map(({ headers }) => headers.authorization === `Bearer ${app.select(getToken)}`)).toEqual([
      false,
      true,
    ]);
    expect(app.toasts().join()).not.toMatch(/couldn’t/i);
  });

  test.each<[string, (app: TestApp) => ActionRecord]>([
    ['the link to an album', ({ actions }) => actions.albums.onGetAlbumShareLink()],
    [
      'a photo that is saved to the phone',
      ({ actions, select }) => actions.detailView.onSaveToCameraRoll(photoOf(select)),
    ],
    [
      'a photo that is sent to another app',
      ({ actions, select }) => {
        const { id, mimeType } = photoOf(select);
        return actions.ui.onOpenLinkPressed(id, mimeType, true, { isSendCopy: true });
      },
    ],
  ])('is waited for, or its new token taken over, by %s in those seconds', async (_, wish) => {
    const app = await startApp();
    await app.dispatch(app.actions.media.onMediaRefreshAlbums());
    const [album] = app.select(getAllAlbums) ?? [];
    await app.dispatch(app.actions.albums.onOpenAlbum(album?.id ?? ''));
    await app.settle(() => app.phone.appState.set('background'));
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.controls.expireTokens();
    // Holds the new token back for 8 s, so that the wish below falls into the time without a valid
    // one. The 12 s after it leave room for the grant and for what has waited for it.
    app.box.faults.add({ match: GRANT, delayMs: 8000, times: 1 });
    await app.settle(() => app.phone.appState.set('active'));
    await app.dispatch(wish(app));
    await app.advance(12_000);
    expect(app.toasts().join()).not.toMatch(/wrong|couldn’t/i);
  });

  test('is not repeated for ever where the clock is ahead, and the box is still found at home', async () => {
    // The lifetimes are one object that other tests in this run use as well. The old value is
    // taken out before the change, and put back even if an expectation fails.
    const { access } = LIFETIMES;
    onTestFinished(() => void Object.assign(LIFETIMES, { access }));
    // It counts as expired ten minutes before its end, and so from the start.
    Object.assign(LIFETIMES, { access: 500 });
    const app = await startApp();
    // A token of 500 s that counts as expired 600 s before its end is late by 100 s from the
    // moment it comes, and so is each new one. Going by that alone the app would refresh without
    // end; one refresh has to do for these two minutes.
    await app.advance(120_000);
    expect([refreshes(app), app.state.network.urlType]).toEqual([1, 'internalDNSName']);
    // Now 620 s have passed, and a token of 500 s has really run out. The request for the media
    // brings the second refresh, and no more than that.
    await app.advance(500_000);
    await app.dispatch(media.onRefreshMedia());
    await app.advance(2000);
    expect(refreshes(app)).toBe(2);
    expect(app.box.requests('mediaTime').length).toBeGreaterThan(0);
  });

  test('comes for a refused token also after the clock was turned back', async () => {
    const app = await startApp();
    await refresh(app);
    await app.controls.expireTokens();
    // By this clock the last refresh lies two days ahead. A rule that spares a refresh soon after
    // the last one must not take that for “just now” and hold back the one that the refused token
    // needs.
    vi.setSystemTime(Date.now() - 2 * 24 * 3_600_000);
    await app.dispatch(media.onRefreshMedia());
    await app.advance(2000);
    expect(refreshes(app)).toBe(2);
  });

  test('counts however late it is answered, since the old refresh token may be of no use any more', async () => {
    const app = await startApp();
    const access_token = await app.controls.tokenFor({ person: owner.id });
    const body = { access_token, refresh_token: 'next' };
    app.box.faults.add({ match: GRANT, status: 200, body, delayMs: 40_000, times: 1 });
    await refresh(app);
    await app.advance(39_000);
    // The grant is answered at 1 + 39 = 40 s. From here on, another try would be told that its
    // refresh token is unknown, which ends a session. That the session lives on with
    // `access_token` shows that the late answer was taken and no second try was made.
    app.box.faults.add({ match: GRANT, status: 403, body: { error_description: 'Unknown or invalid refresh token.' } });
    await app.advance(60_000);
    expect([refreshes(app), app.select(getToken)]).toEqual([1, access_token]);
  });

  test('that is answered after a sign-out does not reach the next person', async () => {
    const app = await startApp();
    // Used up by the refresh, so the partner’s sign-in gets its own grant without delay. The held
    // answer comes in the 5 s after `token` has been noted, and must leave both the person and
    // that token as they are.
    app.box.faults.add({ match: GRANT, delayMs: 5000, times: 1 });
    await refresh(app);
    await app.dispatch(session.onLogout());
    await app.signIn(partner);
    const token = app.select(getToken);
    await app.advance(5000);
    expect([app.select(getUserId), app.select(getToken)]).toEqual([partner.id, token]);
  });

  test('that a photo waits for on its way to the phone does not fetch it for the next person', async () => {
    const app = await startApp();
    const photo = photoOf(app.select);
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.controls.expireTokens();
    app.box.faults.add({ match: GRANT, delayMs: 20_000, times: 1 });
    await app.dispatch(app.actions.detailView.onSaveToCameraRoll(photo));
    await app.advance(2000);
    await app.dispatch(session.onLogout());
    await app.signIn(partner);
    await app.advance(40_000);
    // The requests are counted from the start of the app, so the photo must not have been fetched
    // before the sign-out either. No toast may tell the partner of a photo that somebody else
    // wanted.
    expect([app.box.requests(`${photo.id}/content`), app.toasts()]).toEqual([[], []]);
  });
});

describe('a start', () => {
  test.each<[string, (app: TestApp) => unknown]>([
    ['a failing identity service', (app) => app.box.faults.add({ match: '/userinfo', status: 500 })],
    ['a silent identity service', (app) => app.box.faults.add({ match: '/userinfo', isSilent: true })],
    ['an identity service that names nobody', (app) => app.box.answer('/userinfo', { message: 'Back soon' })],
    [
      'a registry that speaks of other things for a while',
      (app) => app.box.faults.add({ match: LIST, status: 200, body: { message: 'Back soon' }, times: 3 }),
    ],
    [
      'a registry that tells of its own failure in a good reply',
      (app) => app.box.faults.add({ match: LIST, status: 200, body: { error: 'UNKNOWN', data: null }, times: 3 }),
    ],
    ['a registry that fails for a while', (app) => app.box.faults.add({ match: LIST, status: 502, times: 5 })],
    ['a refused token', (app) => app.controls.expireTokens()],
  ])('gets past %s to the photos, and never leaves the tabs', async (_, spoil) => {
    const app = await startApp({ photos: 2 });
    // The person is signed in already, and the fault meets the start that follows. Those with
    // `times` wear off on the way; the two of the identity service do not, so the app has to reach
    // the photos without its answer.
    await spoil(app);
    await app.restart();
    await app.advance(15_000);
    expect(app.select(getMediaFiles)).toHaveLength(2);
    // Looks through all actions told, since a scene that was shown for a moment and left again
    // would not be seen in the current one.
    expect(JSON.stringify(app.told)).not.toMatch(/"routeName":"(addUserNameA0|createAccountA0Failed)"/);
  });

  test.each([
    [1000, 1500],
    [60_000, 3500],
  ])('after a time without a network does not wait %i ms for the phone to tell that it has one', async (ms, within) => {
    const app = await startApp({ photos: 2 });
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(500);
    // With the listeners gone, nobody hears of the Wi-Fi that is set next. The app can learn of it
    // only by asking, and the mock below makes that answer slow.
    app.phone.dropListeners();
    app.phone.connection.set({ type: 'wifi' });
    // `doMock` holds only for imports that come after it, so it has to stand before the restart.
    vi.doMock(import('@/platform/network-info'), async (original) => {
      const { getConnectionInfo, ...others } = await original();
      const later = () => new Promise((resolve) => setTimeout(resolve, ms));
      return { ...others, getConnectionInfo: () => later().then(getConnectionInfo) };
    });
    onTestFinished(() => vi.doUnmock('@/platform/network-info'));
    await app.restart({ atOnce: true });
    // An answer after 1 s is in time for photos at 1.5 s. One that takes a minute is not waited
    // for: the photos have to be there after 3.5 s all the same.
    await app.advance(within);
    expect(app.select(getMediaFiles)).toHaveLength(2);
  });

  test('without a network and with an expired token goes on when the network is back', async () => {
    const app = await startApp({ photos: 2 });
    await app.controls.setNetwork({ type: 'none' });
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.restart();
    await app.advance(120_000);
    app.takeErrors(); // the maker's notices cannot be fetched either
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(12_000);
    expect(app.select(getMediaFiles)).toHaveLength(2);
  });

  test.each(['ulo', 'crh'] as const)(
    'without a network and before their boxes were ever told leads a person of %s to their box once it is back',
    async (edition) => {
      // Silent from before the sign-in, so that no list of boxes has ever come when the network
      // goes. It is cleared before the Wi-Fi returns, and nothing but the network then stands in
      // the way.
      const before: Setting['before'] = ({ box }) => box.controls.addFault({ match: LIST, isSilent: true });
      const app = await startApp({ edition, isFirstRun: true, photos: 2, before });
      await app.controls.setNetwork({ type: 'none' });
      await app.restart();
      await app.advance(5000);
      app.takeErrors(); // the maker's notices cannot be fetched either
      await app.controls.clearFaults();
      await app.controls.setNetwork({ type: 'wifi' });
      await app.advance(12_000);
      expect([app.nav.getCurrentScene(), app.select(getMediaFiles)?.length]).toEqual(['ftue', 2]);
    },
  );

  test('without a network leaves who then joins the Wi-Fi of a new box in the set-up of that', async () => {
    const { app, scene } = await startSetUp({ edition: 'ulo' });
    await app.controls.setNetwork({ type: 'none' });
    await app.restart();
    await app.advance(5000);
    app.takeErrors(); // the maker's notices cannot be fetched either
    await app.settle(() => app.nav.navToScene('zephSoftApOnboarding'));
    // The phone is in a Wi-Fi, but whatever leads to the cloud is cut, as in that of a new box.
    // The start that was held up finds a network and still cannot go on.
    for (const match of ['/userinfo', LIST, '/config/v1/', GRANT]) await app.controls.addFault({ match, isCut: true });
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(60_000);
    expect(scene()).toBe('zephSoftApOnboarding');
    await app.controls.clearFaults();
    // Now the cloud answers again, and the start could finish. Even then it must not take the
    // person out of the set-up.
    await app.advance(35_000);
    expect(scene()).toBe('zephSoftApOnboarding');
  });

  test('that is given up for lack of a network leaves the next one to go on', async () => {
    const app = await startApp({ photos: 2 });
    await app.controls.addFault({ match: '/oauth/token', status: 503 });
    vi.setSystemTime(Date.now() + 26 * 3_600_000);
    await app.restart();
    await app.controls.setNetwork({ type: 'none' });
    await app.restart();
    app.takeErrors(); // the maker's notices cannot be fetched either
    await app.controls.clearFaults();
    await app.controls.setNetwork({ type: 'wifi' });
    await app.advance(25_000);
    expect(app.select(getMediaFiles)).toHaveLength(2);
  });
});

describe('a sign-in', () => {
  test.each([
    ['/userinfo', 'addUserNameA0'],
    [LIST, 'createAccountA0Failed'],
  ])('that finds %s failing shows %s, and goes on when the service is back', async (match, scene) => {
    const app = await startApp({ photos: 2, before: ({ box }) => box.faults.add({ match, status: 502 }) });
    expect(app.nav.getCurrentScene()).toBe(scene);
    await app.controls.clearFaults();
    await app.advance(2500);
    expect(app.nav.getCurrentScene()).toBe('activity');
    expect(app.select(getMediaFiles)).toHaveLength(2);
  });

  test('that waits for its boxes says so after half a minute, and still goes on when they come', async () => {
    const app = await startApp({ photos: 2, before: ({ box }) => box.faults.add({ match: LIST, delayMs: 45_000 }) });
    await app.advance(30_000);
    expect(app.nav.getCurrentScene()).toBe('createAccountA0Failed');
    // This is 46 s, one second after the list has come. The scene that speaks of a failure is no
    // end: the app leaves it without anybody pressing a button.
    await app.advance(16_000);
    expect([app.nav.getCurrentScene(), app.select(getMediaFiles)?.length]).toEqual(['activity', 2]);
  });

  test('has patience with a slow identity service, which alone knows the person’s name', async () => {
    const before = ({ box }: Pick<TestApp, 'box'>) => box.faults.add({ match: '/userinfo', delayMs: 20_000 });
    const app = await startApp({ photos: 2, before });
    await app.advance(21_000);
    expect([app.nav.getCurrentScene(), app.select(getMediaFiles)?.length]).toEqual(['activity', 2]);
  });

  test('fetches the addresses of the cloud that the start could not, or says that it failed', async () => {
    const before = ({ box }: Pick<TestApp, 'box'>) => box.faults.add({ match: '/config/v1/', status: 502 });
    const app = await startApp({ before });
    // No request to `/authorize` shows that the sign-in stopped before it, for want of the
    // addresses, and did not fail there.
    expect([app.nav.getCurrentScene(), app.box.requests('/authorize')]).toEqual(['createAccountA0Failed', []]);
    await app.controls.clearFaults();
    await app.signIn();
    expect(app.nav.getCurrentScene()).toBe('activity');
  });

  test('needs the addresses fetched only once, however slow the answer', async () => {
    const app = await startApp({ before: ({ box }) => box.faults.add({ match: '/config/v1/', delayMs: 1000 }) });
    await app.advance(1000);
    // Both the start and the sign-in need the addresses, and the answer is still under way when
    // the second asks. A count of one shows that they share it.
    expect([app.nav.getCurrentScene(), app.box.requests('/config/v1/').length]).toEqual(['activity', 1]);
  });
});

describe('a list of boxes that cannot be read', () => {
  // Lasts until it is cleared. As it is for GET alone, what the set-up has to write to the same
  // path can still succeed.
  const fail = (app: TestApp) => app.controls.addFault({ match: LIST, method: 'GET', status: 503 });
  const startNameless = (fault: object) =>
    startApp({ person: newcomer, before: ({ box }) => box.faults.add({ match: LIST, ...fault }) });

  test.each<[SceneKey, string, () => Promise<TestApp>]>([
    ['addUserNameA0', 'fails', () => startNameless({ status: 503 })],
    ['addUserNameA0', 'is late', () => startNameless({ delayMs: 45_000 })],
    [
      'productImprovement',
      'fails once their box is set up',
      async () => {
        const { app, join } = await startWifiSetUp();
        await join();
        await fail(app);
        return app;
      },
    ],
    [
      'secondaryUserDenied',
      'fails until the owner has refused them',
      async () => {
        const { app, send } = await startSetUp();
        await send(app.box.world.box.securityCode);
        await app.advance(2000);
        await fail(app);
        await app.press('Don’t share');
        await app.advance(10_000);
        // The refusal is in place before the faults are cleared, so the first list that can be
        // read again already tells of it.
        await app.controls.setMember({ person: ada.email, status: 'DENIED' });
        await app.controls.clearFaults();
        return app;
      },
    ],
    [
      'mediaView',
      'fails until the first run is over',
      async () => {
        const { app, join } = await startWifiSetUp({ os: 'ios', isFirstRun: true });
        await join();
        await fail(app);
        await app.advance(3000);
        await app.press('Don’t share');
        await app.press('Turn on auto backup');
        return app;
      },
    ],
    [
      'zephOnBoarding',
      'fails a day later',
      async () => {
        const { app, connect } = await startWifiSetUp();
        await connect();
        await app.settle(() => app.phone.appState.set('background'));
        vi.setSystemTime(Date.now() + 30 * 3_600_000);
        await fail(app);
        // The refresh fails once too, so on the return after 30 hours the app has neither a valid
        // token nor a list.
        await app.controls.addFault({ match: GRANT, status: 503, times: 1 });
        await app.settle(() => app.phone.appState.set('active'));
        return app;
      },
    ],
    [
      'zephOnBoarding',
      'fails at the next start with all else, as in the Wi-Fi of a new box',
      async () => {
        const { app } = await startWifiSetUp();
        await fail(app);
        await app.controls.addFault({ match: '/userinfo', status: 503 });
        await app.restart();
        return app;
      },
    ],
  ])('takes nobody away from %s when it %s', async (scene, _, begin) => {
    const app = await begin();
    // Long enough for the list that comes after 45 s, and for the half minute after which a
    // sign-in otherwise says that it has failed. The actions told are searched as well, to catch a
    // scene that was shown just in between.
    await app.advance(50_000);
    expect([app.nav.getCurrentScene(), JSON.stringify(app.told)]).toEqual([
      scene,
      expect.not.stringContaining('"routeName":"createAccountA0Failed"'),
    ]);
  });
});

test.each(['crh', 'ulo'] as const)(
  'no start on %s sends the owner of a box to a set-up when it cannot be listed',
  async (edition) => {
    const before: Setting['before'] = ({ box }) => box.faults.add({ match: LIST, method: 'GET', status: 503 });
    const app = await startApp({ edition, isFirstRun: true, before });
    await app.restart();
    await app.advance(5000);
    // A list that could not be read is not an empty one: nothing says that the person has no box.
    // The app therefore tells of the failure, and goes on to the first run once the list comes.
    expect(app.nav.getCurrentScene()).toBe('createAccountA0Failed');
    await app.controls.clearFaults();
    await app.advance(10_000);
    expect(app.nav.getCurrentScene()).toBe('ftue');
  },
);

test.each([
  ['told their name', 'Continue', () => startApp({ person: newcomer, screens: true })],
  [
    'told their name, and has been let into a box already,',
    'Continue',
    () =>
      startApp({
        person: newcomer,
        screens: true,
        async before({ box: { controls } }) {
          await controls.addPerson({ email: newcomer.email });
          await controls.setMember({ person: newcomer.id, status: 'APPROVED' });
        },
      }),
  ],
  [
    'answered the question about analytics',
    'Don’t share',
    async () => {
      const { app, send } = await startSetUp();
      await send(app.box.world.box.securityCode);
      await app.advance(2000);
      return app;
    },
  ],
])('whoever has %s sees that the app is at work until the list of boxes has come', async (_, name, begin) => {
  const app = await begin();
  // Only the page that asks for a name has such a field. On the question about analytics the list
  // is empty, `field` is `undefined`, and nothing is typed.
  const [field] = screen.queryAllByRole('textbox');
  if (field) await app.settle(() => fireEvent.change(field, { target: { value: 'Noa' } }));
  await app.controls.addFault({ match: LIST, method: 'GET', status: 503 });
  const scene = app.nav.getCurrentScene();
  await app.press(name);
  await app.advance(8000);
  // After 8 s of failures the page has neither gone on nor become idle: the same scene, with one
  // spinner on it.
  expect([app.nav.getCurrentScene(), screen.queryAllByRole('progressbar').length]).toEqual([scene, 1]);
  await app.controls.clearFaults();
  await app.advance(16_000);
  expect(app.nav.getCurrentScene()).not.toBe(scene);
});

test('a name that could not be saved can be sent again, although the list of boxes still fails', async () => {
  const app = await startApp({ person: newcomer, screens: true });
  await app.settle(() => fireEvent.change(screen.getByLabelText(/^First name/), { target: { value: 'Noa' } }));
  await app.controls.addFault({ match: LIST, method: 'GET', status: 503 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested()); // from then on it is asked for again and again
  // Fails twice and then saves, while the fault on the list has no end. The second press can thus
  // succeed only if saving the name does not depend on the list.
  await app.controls.addFault({ match: '/auth0/users/', method: 'PUT', status: 503, times: 2 });
  await app.press('Continue');
  expect(app.nav.getCurrentScene()).toBe('createAccountA0Failed');
  await app.advance(8000);
  await app.press('Continue');
  // Read from the simulated account and not from the store, as the app could show a name that was
  // never saved.
  expect((await app.controls.readAccount({ person: newcomer.id }))?.first_name).toBe('Noa');
});
