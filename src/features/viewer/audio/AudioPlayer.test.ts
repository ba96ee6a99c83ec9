import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openNewWindow } from '@/app/testing/startScreens';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import type { PlaybackProps } from '@/platform/playback/types';

const TITLES = ['Lullaby.wav', 'Are You Sleeping', 'Piano lesson.m4a', 'Ode to Joy'];

async function startMusic(name: string, { accepted = false, notes = 1, failures = 0, lateBy = 0 } = {}) {
  const { app, open, idOf } = await startExplorer({
    screens: true,
    async before({ box: { controls } }) {
      await controls.setConsent({ accepted });
      await controls.setPermission({ name: 'photo', status: 'authorized' });
      for (let number = 0; number < notes; number++)
        await controls.addItem({ folder: 'Music', kind: 'text', name: `Note ${number}.txt` });
    },
  });
  await app.advance(1000);
  await open('Music');
  const selectedFile = app.state.files.get(await idOf(`Music/${name}`));
  const tags = vi.spyOn(await import('@/store/analytics/bridge'), 'localyticsEventTagWithPayload');
  if (failures > 0) await app.controls.addFault({ match: 'pageToken=', status: 500, times: failures });
  if (lateBy > 0) await app.controls.addFault({ match: 'pageToken=', delayMs: lateBy });
  await app.dispatch(app.actions.detailView.onAudioSelected());
  await app.settle(() => app.nav.navToScene('audioPlayer', { selectedFile }));
  await app.advance(500);

  const { player } = app.phone;
  const tell = (event: (view: PlaybackProps) => void) => app.settle(() => event(player.current as PlaybackProps));
  const title = () => screen.getByRole('heading').textContent;
  return {
    app,
    player,
    tell,
    title,
    tags: () => tags.mock.calls,
    async reach(currentTime: number) {
      await tell((view) => view.onLoad());
      await tell((view) => view.onProgress({ currentTime, playableDuration: 0, duration: 24 }));
    },
    /** Lets so many tracks end, and gives the title after each. */
    async playThrough(count: number) {
      const titles: unknown[] = [];
      while (titles.length < count) {
        await tell((view) => view.onEnd());
        titles.push(title());
      }
      return titles;
    },
  };
}

test('a folder plays from the chosen track to its end; shuffled, each track comes once; repeats go round', async () => {
  const { app, player, playThrough, title, tags } = await startMusic('Morning song.mp3');
  expect([title(), ...(await playThrough(3))]).toEqual([...TITLES.slice(1), TITLES[0]]);
  expect(player.current?.paused).toBe(true);

  const lots = [0.9, 0.5, 0.1];
  const random = vi.spyOn(Math, 'random').mockImplementation(() => lots.shift() ?? 0.5);
  await app.press('Shuffle', 'switch');
  random.mockRestore();
  await app.press('Repeat', 'switch');
  expect(await playThrough(4)).toEqual(TITLES.toReversed());
  expect(player.current?.paused).toBe(false);
  await app.press('Repeat', 'switch');
  expect(await playThrough(1)).toEqual([TITLES[0]]);

  await app.press('Playlist', 'switch');
  await app.press('Close');
  expect([player.current, tags().filter(([name]) => /music|Toggle|Playlist|Player/.test(`${name}`))]).toEqual([
    undefined,
    [],
  ]);
});

test('music goes on from its place when the phone draws the app anew, and from the beginning when it is chosen again', async () => {
  const { app, player, playThrough, reach, title } = await startMusic('Morning song.mp3');
  await playThrough(1);
  await reach(9);
  for (const code of ['de', 'en']) await app.dispatch(app.actions.settingsActions.onSetAppLang(code));
  await app.advance(500);
  const goesOn = [TITLES[2], { startAt: 9 }, false];
  expect([title(), player.current?.source, player.current?.paused]).toMatchObject(goesOn);

  await app.press('Close');
  const [chosen] = app.state.files.filter(({ name }) => name === 'Morning song.mp3').values();
  await app.settle(() => app.nav.navToScene('audioPlayer', { selectedFile: chosen }));
  expect([title(), player.current?.source]).toMatchObject([TITLES[1], { startAt: 0 }]);

  // A backup renews the token while the app has no window.
  await playThrough(1);
  await reach(9);
  await openNewWindow(app, async () => {
    const { renewIfExpired } = await import('@/net/http/tokens');
    await app.settle(() => renewIfExpired(1_000_000));
  });
  const token = app.state.session.token?.idToken;
  expect([title(), player.current?.source]).toMatchObject([
    TITLES[2],
    { startAt: 9, uri: expect.stringContaining(`${token}`) },
  ]);
});

test('a folder plays to its end though only its first page was listed', async () => {
  const { app, playThrough } = await startMusic('Morning song.mp3', { notes: 400 });
  await app.advance(5000);
  expect(await playThrough(3)).toEqual([...TITLES.slice(2), TITLES[0]]);
});

test.each(['Shuffle', 'Playlist'])(
  'of a folder of thousands only "%s" loads more than what comes next',
  async (name) => {
    const { app } = await startMusic('Morning song.mp3', { notes: 3000 });
    const pages = () => app.box.requests('pageToken=').length;
    await app.advance(10_000);
    expect(pages()).toBeLessThan(10);
    await app.press(name, 'switch');
    await app.advance(10_000);
    expect(pages()).toBeGreaterThan(17);
  },
);

test('who shuffles before the whole folder is listed hears all of it mixed', async () => {
  const { app, playThrough } = await startMusic('Morning song.mp3', { notes: 400, lateBy: 2000 });
  let lot = 1;
  const random = vi.spyOn(Math, 'random').mockImplementation(() => (lot -= 0.0001)); // turns each list round
  await app.press('Shuffle', 'switch');
  await app.advance(20_000);
  random.mockRestore();
  const [next, ...others] = await playThrough(3);
  expect(next).not.toBe(TITLES[0]); // the only other song of the first page
  expect([next, ...others].sort()).toEqual(TITLES.filter((title) => title !== TITLES[1]).sort());
});

test('a page of the folder that fails is asked for again with the next track, and not without end', async () => {
  const { app, playThrough } = await startMusic('Morning song.mp3', { notes: 400, failures: 3 });
  await app.advance(5000);
  expect(app.box.requests('pageToken=')).toHaveLength(1);
  await playThrough(1);
  expect(app.box.requests('pageToken=')).toHaveLength(2);
});

test('a rebuilt list goes unheard, and a damaged track ends in the alert', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.controls.deleteItem({ item: 'Music/Lullaby.wav' });
  await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
  expect(player.loads).toHaveLength(1);

  await tell((view) => view.onError('Cannot read it'));
  expect(app.phone.alert.shown?.title).toBe('Audio playback error');
  await app.settle(() => app.phone.alert.press('OK'));
  expect(app.nav.getCurrentScene()).toBe('activity');
});

test('a damaged song in the middle of an album is passed over, but an album of them ends in the alert', async () => {
  const { app, player, reach, tell, title } = await startMusic('Lullaby.wav');
  const fail = () => tell((view) => view.onError('Cannot read it'));
  await app.press('Repeat', 'switch');
  await reach(9);
  await tell((view) => view.onEnd());
  await fail();
  expect([title(), player.current?.paused, app.phone.alert.shown]).toEqual([TITLES[2], false, undefined]);

  while (!app.phone.alert.shown && player.loads.length < 50) await fail();
  expect(app.phone.alert.shown?.title).toBe('Audio playback error');
});

test.each([
  ['goes on with the new token', 1500, [false, true]],
  ['waits for another press where there is none', 60_000, [true, false]],
])('a song that is refused in the morning is not called damaged, and %s', async (_, delayMs, outcome) => {
  const { app, player, tell } = await startMusic('Morning song.mp3');
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs });
  await app.settle(() => app.phone.appState.set('active'));
  const refused = player.current?.source;
  await tell((view) => view.onError('refused'));
  await app.advance(31_000);
  expect(app.phone.alert.shown).toBeUndefined();
  expect([player.current?.paused, player.current?.source.uri !== refused?.uri]).toEqual(outcome);
});

test('a song that is deleted while it is paused is said to be gone when a press cannot go on with it', async () => {
  const { app, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.press('Pause');
  await app.controls.deleteItem({ item: 'Music/Morning song.mp3' });
  await app.advance(60_000);
  await app.press('Play');
  await tell((view) => view.onError('Started playback error'));
  expect(app.phone.alert.shown).toBeUndefined();
  await app.press('Play');
  await tell((view) => view.onError('Cannot read it'));
  expect(app.phone.alert.shown?.title).toBe('Audio playback error');
});

test('a song that was deleted in the evening does not load for ever in the morning, but is said to be gone', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.press('Pause');
  await app.controls.deleteItem({ item: 'Music/Morning song.mp3' });
  await app.advance(60_000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs: 1500, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  await app.press('Play');
  await tell((view) => view.onError('refused'));
  await app.advance(5000);
  expect([player.loads.length, app.phone.alert.shown]).toEqual([2, undefined]);
  await tell((view) => view.onError('refused'));
  expect(app.phone.alert.shown?.title).toBe('Audio playback error');
});

test('a damaged song is called so at once also while a token that is still good is being renewed', async () => {
  const { app, tell } = await startMusic('Morning song.mp3');
  await app.controls.addFault({ match: '/oauth/token', isSilent: true });
  vi.setSystemTime(((app.state.session.token?.expiresIn ?? 0) + 20) * 1000);
  await tell((view) => view.onError('Cannot read it'));
  expect(app.phone.alert.shown?.title).toBe('Audio playback error');
});

test('a request that the box fails does not interrupt the music', async () => {
  const { app, player, reach } = await startMusic('Morning song.mp3');
  await app.advance(10_000);
  await reach(9);
  await app.controls.addFault({ match: '/sdk/', status: 500, times: 1 });
  await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
  await app.advance(10_000);
  expect(player.loads).toHaveLength(1);
});

test.each<[string, (view: PlaybackProps) => void, number]>([
  ['runs dry', (view) => view.onBuffer(true), 9],
  ['fails', (view) => view.onError('Started playback error'), 9],
  ['ends', (view) => view.onEnd(), 0],
])(
  'away from home a track plays on until it %s, and only then comes from the new address',
  async (_, event, startAt) => {
    const { app, player, reach, tell } = await startMusic('Morning song.mp3');
    await reach(9);
    await app.controls.setNetwork({ type: 'cellular' });
    await app.advance(10_000);
    expect(player.loads).toHaveLength(1);

    await tell(event);
    expect(player.loads.slice(1)).toEqual([{ uri: expect.stringMatching(/forwarded|relay/), startAt }]);
    expect(player.current?.paused).toBe(false);
  },
);

test('without a network a track pauses where it runs dry, and goes on from there once there is one', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await tell((view) => view.onBuffer(true));
  await tell((view) => view.onError('Started playback error'));
  expect([player.loads.length, player.current?.paused]).toEqual([1, true]);

  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  await app.press('Play');
  expect(player.loads.at(-1)).toEqual({ uri: expect.stringMatching(/forwarded|relay/), startAt: 9 });
  expect(player.current?.paused).toBe(false);
});

test('without a network the next track waits for one, and is not called unplayable', async () => {
  const { app, player, reach, tell, title } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await tell((view) => view.onEnd());
  await tell((view) => view.onError('Source error'));
  expect([app.phone.alert.shown?.title, player.current?.paused]).toEqual([undefined, true]);

  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  await app.press('Play');
  expect(player.loads.at(-1)).toEqual({ uri: expect.stringMatching(/forwarded|relay/), startAt: 0 });
  expect([title(), player.current?.paused]).toEqual([TITLES[2], false]);
});

test('whoever presses "Play" while the box is off reads that it fails, and goes on from there once it is back', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  const fail = () => tell((view) => view.onError('Started playback error'));
  await reach(9);
  await fail();
  expect([player.current?.paused, app.toasts()]).toEqual([true, []]);
  await app.press('Play');
  await fail();
  expect([player.current?.paused, app.toasts()]).toEqual([true, ['Something went wrong']]);
  await app.press('Play');
  expect([player.current?.paused, player.loads.at(-1)?.startAt]).toEqual([false, 9]);
});

test('music that stopped in the pocket and was started again there plays on without a word of it', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.settle(() => app.phone.appState.set('background'));
  await tell((view) => view.onEnd());
  await tell((view) => view.onError('Started playback error'));
  expect(player.current?.paused).toBe(true);
  await tell((view) => view.onPausedOutside(false));
  await reach(1);
  await app.settle(() => app.phone.appState.set('active'));
  expect([player.current?.paused, app.toasts()]).toEqual([false, []]);
});

test('a track that has not begun when the phone leaves home comes from the new address at once', async () => {
  const { app, player } = await startMusic('Morning song.mp3');
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect(player.loads.at(-1)?.uri).toMatch(/forwarded|relay/);
});

test('a paused track changes to the new address unheard, and keeps its place when that fails at first', async () => {
  const { app, player, reach, tell } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.press('Pause');
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  const resumed = { uri: expect.stringMatching(/forwarded|relay/), startAt: 9 };
  expect(player.loads.at(-1)).toEqual(resumed);
  await app.press('Play');
  await tell((view) => view.onError('Source error'));
  expect([app.phone.alert.shown, player.current?.paused]).toEqual([undefined, true]);
  await app.press('Play');
  expect([player.loads.at(-1), player.current?.paused]).toEqual([resumed, false]);
});

test('in a tunnel a song plays on after "Next" and a seek, and one that has run dry says why it does not go on', async () => {
  const { app, player, reach, tell, title } = await startMusic('Morning song.mp3');
  await reach(9);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(10_000);
  const takeMessage = async () => {
    const message = app.phone.alert.shown?.message;
    await app.settle(() => app.phone.alert.press('OK'));
    return message;
  };
  await app.press('Next track');
  const message = await takeMessage();
  await app.settle(() => fireEvent.change(screen.getByRole('slider'), { target: { value: 12 } }));
  await app.advance(500);
  expect([message, title(), player.loads.length]).toEqual([expect.stringMatching(/online/), TITLES[1], 1]);

  await tell((view) => view.onError('Started playback error'));
  await app.press('Play');
  expect([await takeMessage(), player.current?.paused]).toEqual([expect.stringMatching(/online/), true]);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.press('Play');
  expect([player.loads.at(-1)?.startAt, player.current?.paused]).toEqual([12, false]);
});

test("somebody else's music plays on when the way to the own box changes", async () => {
  const { app } = await startShareTab();
  await app.press('Open Choir practice.wav');
  await app.advance(1000);
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(10_000);
  expect(app.phone.player.loads).toHaveLength(1);
});

test('who is led away from the music can play a song of the page that they come to, and goes back to that page', async () => {
  const { app, player, title } = await startMusic('Morning song.mp3');
  await app.settle(() => app.nav.navToScene('shareTab'));
  const selectedFile = app.state.files.get(await app.controls.findItem({ item: 'Music/Lullaby.wav' }));
  await app.settle(() => app.nav.navToScene('audioPlayer', { selectedFile }));
  expect([title(), player.current?.paused]).toEqual(['Lullaby.wav', false]);
  await app.press('Close');
  expect(app.nav.getCurrentScene()).toBe('shareTab');
});

test('a film on a page that lies over the music pauses it', async () => {
  const { app, player } = await startMusic('Morning song.mp3');
  await app.settle(() => app.nav.navToScene('shareTab'));
  const { onFullVideoOpen, onVideoPlay } = app.actions.videoPlayer;
  await app.dispatch(onFullVideoOpen(true), onVideoPlay(true));
  expect(player.current?.paused).toBe(true);
});

test('who has agreed to analytics is counted at each control', async () => {
  const { app, reach, tags } = await startMusic('Morning song.mp3', { accepted: true });
  await reach(9);
  await app.press('Repeat', 'switch');
  await app.press('Playlist', 'switch');
  await app.press('Previous track');
  await app.press('Close');
  expect(tags()).toEqual(
    expect.arrayContaining([
      ['Play music', { coverart: 'yes', duration: '24', extension: '.mp3', source: 'file tab' }],
      ['Toggle Repeat', { duration: '24', playback: '9', repeat: 'yes', repeatTrack: 'no' }],
      ['Opens Playlist', { count: '4', playback: '9' }],
      ['Skip', { next: 'no', previous: 'yes' }],
      ['Player closed', { duration: '24', playback: '0' }],
    ]),
  );
});

test('music that plays on in the background takes a new token before the old one has run out', async () => {
  const { app, player, reach, playThrough } = await startMusic('Morning song.mp3');
  await reach(9);
  const { idToken = '', expiresIn = 0 } = app.state.session.token ?? {};
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime((expiresIn + 1) * 1000);
  await playThrough(1);
  await playThrough(1);
  expect(player.loads.at(-1)?.uri).not.toContain(idToken);
});

test.each([false, true])(
  'a song that is deleted while it plays is followed by the one behind it, with "shuffle" on: %s',
  async (isShuffled) => {
    const { app, playThrough } = await startMusic('Morning song.mp3');
    await playThrough(1);
    const random = vi.spyOn(Math, 'random').mockReturnValue(0.5); // leaves each list as it is
    if (isShuffled) await app.press('Shuffle', 'switch');
    await playThrough(isShuffled ? 2 : 0);
    random.mockRestore();
    await app.controls.deleteItem({ item: `Music/${isShuffled ? 'Morning song.mp3' : 'Piano lesson.m4a'}` });
    await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
    expect(await playThrough(1)).toEqual([TITLES[3]]);
  },
);

test('whoever shuffles while a deleted song plays hears the others go round', async () => {
  const { app, playThrough } = await startMusic('Morning song.mp3');
  await app.controls.deleteItem({ item: 'Music/Morning song.mp3' });
  await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
  await app.press('Shuffle', 'switch');
  await app.press('Repeat', 'switch');
  const round = await playThrough(3);
  expect(round.toSorted()).toEqual(TITLES.filter((title) => title !== TITLES[1]).toSorted());
  expect(await playThrough(3)).toEqual(round);
});
