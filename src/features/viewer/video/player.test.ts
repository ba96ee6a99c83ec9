import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { openNewWindow } from '@/app/testing/startScreens';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import type { PlaybackProps } from '@/platform/playback/types';
import { itemAt } from '../../../../simulator/controls/content/content';
import { owner } from '../../../../simulator/family';

const BROKEN_LINE = 'Started playback error';

/** The viewer on one of the samples, each 20 seconds long. */
async function startViewer(name: string, setting: Setting = {}) {
  const explorer = await startExplorer({
    screens: true,
    ...setting,
    async before(world) {
      await world.box.controls.addSamples();
      await world.box.controls.setPermission({ name: 'photo', status: 'authorized' });
      await setting.before?.(world);
    },
  });
  const { app } = explorer;
  const { player } = app.phone;
  await app.advance(1000);
  await explorer.open('Samples');
  const item = await explorer.idOf(`Samples/${name}`);
  await app.dispatch(app.actions.detailView.onItemSelectedById(item));
  await app.advance(500);
  const logs = vi.spyOn(await import('@/net/logs/records'), 'videoPlayerSumoMessage');
  const tell = (event: (view: PlaybackProps) => void) => app.settle(() => event(player.current as PlaybackProps));

  return {
    ...explorer,
    player,
    item,
    tell,
    play: () => app.press('Play video'),
    reach: (currentTime: number) =>
      tell((view) => {
        view.onLoad();
        view.onProgress({ currentTime, playableDuration: 0, duration: 0 });
      }),
    async seek(value: number) {
      await app.settle(() => fireEvent.change(screen.getByRole('slider'), { target: { value } }));
      await app.advance(1500);
    },
    clock: () => screen.getByRole('slider').getAttribute('aria-valuetext'),
    /** What was last loaded: the way to the box, the kind of address, and its query. */
    loaded() {
      const { uri, startAt } = player.loads.at(-1) ?? { uri: '' };
      const { pathname, searchParams } = new URL(uri);
      const steps = pathname.split('/');
      return { way: steps[3], kind: steps.at(-1), startAt, ...Object.fromEntries(searchParams) };
    },
    logged: () => logs.mock.calls.map(([, message]) => (message as { type: string }).type),
  };
}

test('a stored video plays as it is, seeks in place, ends early and can be played again', async () => {
  const { app, player, play, reach, seek, clock, loaded, logged } = await startViewer('Stored.mp4');
  await play();
  expect(loaded()).toMatchObject({ kind: 'content', access_token: app.state.session.token?.idToken });
  await reach(3);
  await seek(10);
  expect([player.seeks, player.loads.length, clock()]).toEqual([[10], 1, '0:10']);
  await app.press('Pause');
  expect(player.current?.paused).toBe(true);
  await app.press('Play');
  await reach(18);
  expect([player.current, clock(), app.state.videoPlayer.play]).toEqual([undefined, '0:00', false]);
  expect([...new Set(logged())].sort()).toEqual(
    ['ON_END', 'ON_LOAD', 'ON_PLAY_BUTTON_PRESSED', 'ON_SEEK', 'ON_VIDEO_CHECK', 'VIDEO_PAUSE'].sort(),
  );

  await app.press('Play');
  expect(player.loads).toHaveLength(2);
  await app.press('Close full screen');
  expect([player.current, app.state.videoPlayer.fullScreenOpen]).toEqual([undefined, false]);
});

test('a seek in a stored video leaves its record also where the video has to be loaded anew', async () => {
  const { app, play, reach, seek, loaded, logged } = await startViewer('Stored.mp4');
  await play();
  await reach(3);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  await seek(10);
  expect(loaded()).toMatchObject({ kind: 'content', startAt: 10 });
  expect(logged().at(-1)).toBe('ON_SEEK');
});

test('iPhone: after a glance at the notifications a film goes on at the first press, and is not loaded anew', async () => {
  const { app, play, reach, player } = await startViewer('Stored.mp4', { os: 'ios' });
  await play();
  await reach(3);
  await app.settle(() => app.phone.appState.set('inactive'));
  expect(player.current?.paused).toBe(true);
  await app.settle(() => app.phone.appState.set('active'));
  await app.press('Play');
  expect([player.current?.paused, player.loads.length]).toEqual([false, 1]);
});

test('an event that has no record leaves none, not even that of a failure', async () => {
  const { logged } = await startViewer('Stored.mp4');
  const { sendVideoPlayBackLogs } = await import('./logs');
  sendVideoPlayBackLogs({ videoEventID: 'a' }, 'ON_VIDEO_ERRORED');
  sendVideoPlayBackLogs({ videoEventID: 'a' }, 'VIDEO_PAUSE');
  expect(logged()).toEqual(['VIDEO_PAUSE']);
});

test('the token with which a film plays lasts to its end', async () => {
  const { app, play, loaded } = await startViewer('Stored.mp4');
  const { idToken, expiresIn = 0 } = app.state.session.token ?? {};
  vi.setSystemTime((expiresIn - 10) * 1000);
  await play();
  await app.advance(2000);
  expect(loaded()).toMatchObject({ kind: 'content', access_token: app.state.session.token?.idToken });
  expect(app.state.session.token?.idToken).not.toBe(idToken);
});

test('a video that was left open plays at the first press in the morning, before the session is renewed', async () => {
  const { app, play, loaded, toasts } = await startViewer('Stored.mp4');
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs: 1500, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  await play();
  await app.advance(2000);
  expect(toasts()).toEqual([]);
  expect(loaded()).toMatchObject({ kind: 'content', access_token: app.state.session.token?.idToken });
});

// Android's player asks a box that refuses it three times more, for some three seconds.
test.each([
  ['at once', 0],
  ['when the session has been renewed', 3000],
])('a video that was paused in the evening goes on at the first press, refused %s', async (_, ms) => {
  const { app, play, reach, tell, player, loaded, toasts } = await startViewer('Stored.mp4');
  await play();
  await reach(9);
  await app.press('Pause');
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs: 1500, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  await app.press('Play');
  await app.advance(ms);
  await tell((view) => view.onError('refused'));
  await app.advance(2000);
  expect([player.current?.paused, toasts()]).toEqual([false, []]);
  expect(loaded()).toMatchObject({ startAt: 9, access_token: app.state.session.token?.idToken });
});

test('a short clip plays to its end', async () => {
  const { player, play, reach } = await startViewer('Stored.mp4', {
    async before({ box }) {
      const { content } = box.world.box;
      const clip = itemAt(box.world.box, owner, 'Samples/Stored.mp4');
      if (clip.body) content.write(clip, { ...clip.body, duration: 4 });
    },
  });
  await play();
  await reach(3);
  expect(player.current).toBeDefined();
});

test('a transcoded stream starts anew at each seek, also while paused, and the clock counts from there', async () => {
  const { app, player, play, reach, seek, clock, loaded, logged } = await startViewer('Transcoded.avi');
  await play();
  expect(loaded()).toMatchObject({ kind: 'video', startOffset: '0', height: '720' });
  await reach(2);
  await app.press('Pause');
  await seek(12);
  await app.press('Play');
  expect(loaded()).toMatchObject({ startOffset: '12000', resolution: expect.stringMatching(/^480p/), startAt: 0 });
  await reach(7);
  expect([clock(), player.current?.paused]).toEqual(['0:19', false]);
  await seek(0);
  expect([loaded(), player.current?.paused]).toMatchObject([{ startOffset: '0' }, false]);
  expect(logged()).not.toContain('ON_SEEK');
});

test.each([
  ['Stored.mp4', { kind: 'content', startAt: 6 }],
  ['Optimized.mp4', { kind: 'video', startOffset: '6000' }],
])('%s goes on where it was: after the background, a broken line and a new address', async (name, resumed) => {
  const { app, player, play, reach, tell, loaded } = await startViewer(name);
  await play();
  await reach(6);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  expect(player.current?.paused).toBe(true);
  await app.press('Play');
  expect([player.loads.length, loaded()]).toMatchObject([2, resumed]);

  await tell((view) => view.onError(BROKEN_LINE));
  expect(player.current?.paused).toBe(true);
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect(loaded()).toMatchObject({ ...resumed, way: expect.stringMatching(/forwarded|relay/) });

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(player.current).toBeUndefined();
  await play();
  expect(app.phone.alert.shown?.message).toBe('You can play videos once you’re back online.');
});

test.each([
  ['Stored.mp4', { kind: 'content', startAt: 6 }],
  ['Transcoded.avi', { kind: 'video', startOffset: '6000' }],
])('%s goes on where it was, also if the phone has let go of its picture in the background', async (name, resumed) => {
  const { app, player, play, reach, tell, loaded, toasts } = await startViewer(name);
  await play();
  await reach(6);
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
  await tell((view) => view.onError('Operation Interrupted AVFoundationErrorDomain -11847'));
  // An iPhone then loads it anew by itself, from the beginning.
  await tell((view) => view.onProgress({ currentTime: 0, playableDuration: 0, duration: 0 }));
  await app.advance(1000);
  await app.press('Play');
  expect([loaded(), player.current?.paused, toasts()]).toMatchObject([resumed, false, []]);
});

test.each([
  ['Stored.mp4', { kind: 'content', startAt: 6 }, { startAt: 0 }],
  ['Transcoded.avi', { kind: 'video', startOffset: '6000' }, { startOffset: '0' }],
])('%s that closes without a network goes on from there when it is opened again', async (name, resumed, begun) => {
  const { app, player, play, reach, seek, loaded, toasts } = await startViewer(name);
  async function loseNetwork() {
    await app.controls.setNetwork({ type: 'none' });
    await app.advance(1000);
    expect(player.current).toBeUndefined();
    await app.controls.setNetwork({ type: 'cellular' });
    await app.advance(1000);
  }
  await play();
  await reach(6);
  await loseNetwork();
  await app.controls.addFault({ match: 'checkOnly', status: 503, times: 1 });
  await play();
  expect(toasts()).toEqual(['Something went wrong']);
  await play();
  expect([loaded(), player.current?.paused]).toMatchObject([resumed, false]);
  await loseNetwork();
  await play();
  expect([player.loads.length, loaded()]).toMatchObject([3, resumed]);

  await seek(0);
  expect(loaded()).toMatchObject(begun);
  await reach(6);
  await app.press('Close full screen');
  await play();
  expect(loaded()).toMatchObject(begun);
});

test('the music of other apps waits until a film is closed, also while the film begins anew', async () => {
  const { app, player, play, reach, seek } = await startViewer('Transcoded.avi');
  await play();
  await reach(6);
  await app.controls.addFault({ match: 'checkOnly', delayMs: 5000, times: 1 });
  await seek(0);
  expect([player.current, player.holders]).toEqual([undefined, 1]);
  await app.press('Close full screen');
  expect(player.holders).toBe(0);
});

test('a video goes on from its place when the phone draws the app anew', async () => {
  const { app, play, reach, clock, loaded } = await startViewer('Stored.mp4');
  await play();
  await reach(6);
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  await app.advance(1000);
  expect([clock(), loaded().startAt]).toEqual(['0:06', 6]);
  await reach(9);
  await openNewWindow(app);
  await app.advance(1000);
  expect([clock(), loaded().startAt]).toEqual(['0:09', 9]);
});

test.each(['Stored.mp4', 'Transcoded.avi'])('%s plays on through a request that the box fails', async (name) => {
  const { app, files, player, play, reach, tell, loaded } = await startViewer(name);
  await app.advance(10_000);
  await play();
  await reach(6);
  await app.controls.addFault({ match: '/sdk/', status: 500, times: 1 });
  await app.dispatch(files.onRefreshRequested(app.state.history.last('')));
  await app.advance(10_000);
  expect(player.loads).toHaveLength(1);

  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect(player.loads).toHaveLength(1);
  await tell((view) => view.onBuffer(true));
  expect([player.loads.length, loaded()]).toMatchObject([2, { way: expect.stringMatching(/forwarded|relay/) }]);
  expect(player.current?.paused).toBe(false);
});

test.each(['Stored.mp4', 'Transcoded.avi'])('%s keeps its place when the new address fails at first', async (name) => {
  const { app, player, play, reach, tell, loaded, toasts } = await startViewer(name);
  await play();
  await reach(6);
  await app.press('Pause');
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  const resumed = {
    way: expect.stringMatching(/forwarded|relay/),
    ...(name === 'Stored.mp4' ? { startAt: 6 } : { startOffset: '6000' }),
  };
  expect(loaded()).toMatchObject(resumed);
  await tell((view) => view.onError('Unable to connect'));
  expect(toasts()).toEqual([]);
  await app.press('Play');
  await tell((view) => view.onError('Unable to connect'));
  expect([player.current?.paused, toasts()]).toEqual([true, ['Something went wrong']]);
  await app.press('Play');
  expect([loaded(), player.current?.paused]).toMatchObject([resumed, false]);
});

test('a video that was left behind leaves the new address to the next press', async () => {
  const { app, player, play, reach, loaded } = await startViewer('Stored.mp4');
  await play();
  await reach(6);
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect(player.loads).toHaveLength(1);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(1000);
  await app.press('Play');
  expect([player.loads.length, loaded()]).toMatchObject([
    2,
    { way: expect.stringMatching(/forwarded|relay/), startAt: 6 },
  ]);
});

test.each([
  ['Second try.avi', 'video'],
  ['Damaged.mp4', 'content'],
])('%s gets one further attempt, and no more', async (name, kind) => {
  const { app, player, play, tell, loaded, toasts } = await startViewer(name);
  await play();
  await tell((view) => view.onError('Cannot read it'));
  expect([player.loads.length, loaded().kind]).toEqual([2, kind]);
  await tell((view) => view.onError('Cannot read it'));
  expect(app.state.videoPlayer).toMatchObject({ fullScreenOpen: false, transcoded: false, play: false });
  expect([player.loads.length, toasts()]).toEqual([2, ['This video can’t be played.']]);
});

test('a further attempt for which the box has no stream leaves a record of both', async () => {
  const { app, item, play, tell, logged } = await startViewer('Second try.avi');
  await play();
  await app.controls.setProbe({ item, key: 'errResolutionTooHigh' });
  await tell((view) => view.onError('Cannot read it'));
  expect(logged().slice(-2)).toEqual(['ON_ERROR_RETRY_ONE_MORE_TIME', 'ON_ERROR']);
});

test('a video that cannot be played as it is gets its further attempt also after a seek before it has begun', async () => {
  const { player, play, seek, tell } = await startViewer('Damaged.mp4');
  await play();
  await seek(5);
  await tell((view) => view.onError('Cannot read it'));
  expect([player.loads.length, player.current?.paused]).toEqual([2, false]);
});

test('a refusal is told, unless it comes after the player has closed', async () => {
  const { app, item, play, toasts } = await startViewer('Transcoded.avi');
  await app.controls.setProbe({ item, key: 'errResolutionTooHigh' });
  await app.controls.addFault({ match: 'checkOnly', delayMs: 2000, times: 1 });
  await play();
  await app.press('Close full screen');
  await app.advance(2000);
  expect([app.state.videoPlayer.transcoded, toasts()]).toEqual([true, []]);

  await play();
  expect([app.state.videoPlayer.transcoded, toasts()]).toEqual([false, [expect.stringContaining('resolution')]]);
});

test('a box that fails to answer is not put down to the sound of the video', async () => {
  const { app, play, toasts } = await startViewer('Transcoded.avi');
  await app.controls.addFault({ match: 'checkOnly', status: 500, times: 1 });
  await play();
  expect(toasts()).toEqual(['This video can’t be played.']);
});

test.each([
  ['Transcoded.avi', 'is unplugged', undefined],
  ['Transcoded.avi', 'its relay cannot find', 503],
  ['Transcoded.avi', 'keeps its relay waiting', 504],
  ['Transcoded.avi', 'no longer takes the token', 401],
  ['Stored.mp4', 'restarts', 503],
])('%s on a box that %s is not called unsupported: a press plays it once the box is back', async (name, _, status) => {
  const { app, player, play, toasts } = await startViewer(name);
  if (status) await app.controls.addFault({ match: 'checkOnly', status, times: 1 });
  else await app.controls.unplug();
  await play();
  expect([player.loads, toasts()]).toEqual([[], ['Something went wrong']]);
  expect(screen.queryByText(/isn’t supported/)).toBeNull();

  await app.controls.plug();
  await play();
  expect(player.loads).toHaveLength(1);
});

test.each(['Stored.mp4', 'Transcoded.avi'])('nor is %s when the box goes in the middle of it', async (name) => {
  const { app, player, play, reach, tell, toasts } = await startViewer(name);
  await play();
  await reach(6);
  await app.controls.addFault({ match: 'checkOnly', status: 503, times: 1 });
  await tell((view) => view.onError('Cannot read it'));
  expect([player.current, toasts()]).toEqual([undefined, ['Something went wrong']]);
  await play();
  expect(player.loads).toHaveLength(2);
});

test.each([
  ['another press', false],
  ['a move', true],
])('what the box answers late to a press on "Play" is not told after %s', async (_, isMoved) => {
  const { app, player, play, reach, seek, tell, toasts } = await startViewer('Stored.mp4');
  await play();
  await reach(6);
  await tell((view) => view.onError(BROKEN_LINE));
  await app.controls.addFault({ match: 'checkOnly', status: 503, delayMs: 5000, times: 1 });
  await app.press('Play');
  await tell((view) => view.onError(BROKEN_LINE));
  await (isMoved ? seek(10) : app.press('Play'));
  await app.advance(3000);
  expect([player.current?.paused, toasts()]).toEqual([isMoved, []]);
});

test('whoever presses "Play" in vain just before the phone leaves home reads that it has failed', async () => {
  const { app, player, play, reach, tell, toasts } = await startViewer('Stored.mp4');
  await play();
  await reach(6);
  await tell((view) => view.onError(BROKEN_LINE));
  await app.controls.addFault({ match: 'checkOnly', delayMs: 5000, times: 1 });
  await app.press('Play');
  await tell((view) => view.onError(BROKEN_LINE));
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(1000);
  expect([player.current?.paused, toasts()]).toEqual([true, ['Something went wrong']]);
});

test.each([
  ['the box is off', { status: 503 }],
  ['the line is weak', {}],
  ['nothing gets through', { isSilent: true }],
])(
  'whoever presses "Play" while %s reads that it fails, and goes on from there once that is over',
  async (_, fault) => {
    const { app, player, play, reach, tell, loaded, toasts } = await startViewer('Stored.mp4');
    const fail = () => tell((view) => view.onError(BROKEN_LINE));
    await play();
    await reach(6);
    await app.controls.addFault({ match: 'checkOnly', ...fault });
    await fail();
    expect([player.current?.paused, toasts()]).toEqual([true, []]);
    await app.press('Play');
    await fail();
    await app.advance(3000);
    expect([player.current?.paused, toasts()]).toEqual([true, ['Something went wrong']]);
    await app.press('Play');
    await reach(0);
    expect([player.current?.paused, loaded().startAt]).toEqual([false, 6]);
  },
);

test.each([
  ['Stored.mp4', 2],
  ['Transcoded.avi', 1],
])(
  '%s that the line keeps from starting is not called unsupported, and a press tries again',
  async (name, attempts) => {
    const { app, player, play, tell, reach, clock, toasts } = await startViewer(name);
    await play();
    for (let attempt = 0; attempt < attempts; attempt++) await tell((view) => view.onError(BROKEN_LINE));
    expect([player.loads.length, player.current, toasts()]).toEqual([attempts, undefined, ['Something went wrong']]);
    expect(app.state.videoPlayer).toMatchObject({ fullScreenOpen: false, transcoded: true });
    await play();
    await reach(3);
    expect(clock()).toBe('0:03');
  },
);

test('nor is an iPhone’s film that this Android phone plays as it is, and the box cannot convert', async () => {
  const { app, item, player, play, tell, toasts } = await startViewer('Stored.mp4', {
    device: { manufacturer: 'samsung', model: 'SM-G991B' },
    before({ box }) {
      const film = itemAt(box.world.box, owner, 'Samples/Stored.mp4');
      Object.assign(film.body?.footage ?? {}, { videoCodec: 'hevc' });
    },
  });
  await app.controls.setProbe({ item, key: 'errResolutionTooHigh' });
  await play();
  await tell((view) => view.onError(BROKEN_LINE));
  expect([player.current, toasts(), app.state.videoPlayer.transcoded]).toEqual([
    undefined,
    ['Something went wrong'],
    true,
  ]);
  await play();
  expect(player.loads).toHaveLength(2);
});

test('a video that another client has deleted is not found, and the viewer is left', async () => {
  const { app, item, player, play, names } = await startViewer('Stored.mp4');
  await app.controls.deleteItem({ item });
  await play();
  expect([app.phone.alert.shown?.title, player.loads]).toEqual(['Video not found', []]);
  await app.settle(() => app.phone.alert.press('OK'));
  expect([app.nav.getCurrentScene(), app.state.videoPlayer.fullScreenOpen]).toEqual(['activity', false]);
  expect(names()).not.toContain('Stored.mp4');
});

test('… nor is one that was deleted while it was paused, as soon as a press cannot go on with it', async () => {
  const { app, item, play, reach, tell } = await startViewer('Stored.mp4');
  await play();
  await reach(6);
  await app.press('Pause');
  await app.controls.deleteItem({ item });
  await app.press('Play');
  await tell((view) => view.onError(BROKEN_LINE));
  await app.press('Play');
  await tell((view) => view.onError('Cannot read it'));
  expect(app.phone.alert.shown?.title).toBe('Video not found');
  await app.settle(() => app.phone.alert.press('OK'));
  expect([app.nav.getCurrentScene(), app.state.videoPlayer.fullScreenOpen]).toEqual(['activity', false]);
});

test('a stream that was started just before the phone left home moves to the new address too', async () => {
  const { app, play, reach, loaded } = await startViewer('Transcoded.avi');
  await play();
  await reach(3);
  await app.settle(() => fireEvent.change(screen.getByRole('slider'), { target: { value: 10 } }));
  await app.advance(400);
  expect(loaded()).toMatchObject({ startOffset: '10000' });
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(100);
  expect(loaded()).toMatchObject({ startOffset: '10000', way: expect.stringMatching(/forwarded|relay/) });
});

test("the phone's own copy plays without a word to the box, and outlasts a new address", async () => {
  const { app, item, player, play, reach } = await startViewer('Transcoded.avi');
  const { transfers } = await import('@/platform/transfers');
  const { onLoadedState } = await import('@/store/rootReducer');
  vi.spyOn(transfers, 'getFileByHash').mockImplementation(async (hash) => `file:///${hash}`);
  const files = app.state.files.update(item, (file) => file && { ...file, custom: 'hash' });
  await app.dispatch(onLoadedState({ files }));
  await play();
  await reach(5);
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect([player.loads, app.box.requests('checkOnly')]).toEqual([[{ uri: 'file:///hash', startAt: 0 }], []]);
});

test('an iPhone asks for a playlist, and plays to the very end', async () => {
  const { player, play, reach, loaded } = await startViewer('Optimized.mp4', { os: 'ios' });
  await play();
  await reach(19);
  expect([loaded(), player.current?.paused]).toMatchObject([{ kind: 'playlist', resolution: 'optimized' }, false]);
});

test('the end of a call does not start a video beneath the lock', async () => {
  const { app, player, play, reach } = await startViewer('Stored.mp4');
  await play();
  await reach(3);
  await app.controls.setCall({ state: 'ringing' });
  await app.settle(() => app.nav.navToScene('passcodeVerify'));
  await app.controls.setCall({ state: 'idle' });
  expect(player.current?.paused).toBe(true);
});
