/*
 * Runs the whole app against a simulated box, phone and television, and checks what the television
 * was sent and what the app shows for it. Most tests begin with startCasting, which opens a sample
 * in the viewer, connects the television and returns helpers to play, seek, report a position and
 * read the television back. The tests on shared videos begin from the share tab and connect by
 * hand. Time is simulated, so a step that waits for the app has to advance the clock before its
 * result is read.
 */
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { itemAt } from '../../../simulator/controls/content/content';
import { owner } from '../../../simulator/family';

const CAPTION = 'Playing on Living room TV';

/** The viewer on one of the samples, each 20 seconds long, with a television connected. */
async function startCasting(name: string, setting: Setting = {}) {
  const explorer = await startExplorer({
    screens: true,
    ...setting,
    // Stands after the spread so that it replaces the setting's own before, which it then calls
    // last. A setting can therefore change samples that already exist.
    async before(world) {
      await world.box.controls.addSamples();
      await world.box.controls.setPermission({ name: 'photo', status: 'authorized' });
      await setting.before?.(world);
    },
  });
  const { app } = explorer;
  await app.advance(1000);
  await explorer.open('Samples');
  const item = await explorer.idOf(`Samples/${name}`);
  await app.dispatch(app.actions.detailView.onItemSelectedById(item));
  await app.advance(1500);
  await app.press(/^later/i);
  // Returned as well as called below, so that a test can connect again after its session was
  // dropped.
  async function connect() {
    await app.press('Cast');
    await app.settle(() => app.phone.sheet.choose('Living room TV'));
  }
  await connect();

  return {
    app,
    item,
    open: explorer.open,
    connect,
    play: () => app.press('Play video'),
    // Reports a position in seconds as the television would. The tests rely on such a report to
    // move the progress on.
    reach: (position: number) => app.controls.playOnTv({ state: 'playing', position }),
    // The wait after the change gives the app time to act on the new position before a test reads
    // the television.
    async seek(value: number) {
      await app.settle(() => fireEvent.change(screen.getByRole('slider'), { target: { value } }));
      await app.advance(1500);
    },
    clock: () => screen.getByRole('slider').getAttribute('aria-valuetext'),
    /** What the television does, the way to the box and the kind of address that it was last sent, and its query. */
    async tv() {
      // The default lets the URL be parsed when no address was sent: the path is then empty, way
      // is undefined and kind is an empty string.
      const { mediaUrl = 'none:', ...rest } = await app.controls.readTv();
      const { pathname, searchParams } = new URL(mediaUrl);
      // The path starts with a slash, so the first step is empty and index 3 is the third segment.
      // The query is spread last in the result, and its values are strings, which is why offsets
      // are compared with '0' and not 0.
      const steps = pathname.split('/');
      return { ...rest, way: steps[3], kind: steps.at(-1), ...Object.fromEntries(searchParams) };
    },
  };
}

test('a stored video is cast as it is, pauses, changes its resolution, seeks and ends', async () => {
  const { app, play, reach, seek, clock, tv } = await startCasting('Stored.mp4');
  const logs = vi.spyOn(await import('@/net/logs/records'), 'chromecastSumoMessage');
  const access_token = app.state.session.token?.idToken as string;
  await play();
  expect(await tv()).toMatchObject({ kind: 'content', title: 'Stored.mp4', playPosition: 0, access_token });
  // The address on the television carries the token, but what the store keeps about the video must
  // not.
  expect(JSON.stringify(app.state.castMediaInfo)).not.toContain(access_token);
  await reach(4);
  expect([clock(), !!screen.queryByText(CAPTION), app.state.videoPlayer.fullScreenOpen]).toEqual(['0:04', true, false]);
  expect(logs.mock.lastCall).toMatchObject(['VIDEO_PLAYER_CHROMECAST', { type: 'PLAYBACK_START_DELAY' }]);

  // After 7 seconds the controls have gone. The first press only brings them back and the
  // television plays on; the second one pauses.
  await app.advance(7000);
  expect(screen.queryByRole('slider')).toBeNull();
  await app.press('Pause');
  expect([(await tv()).isPaused, clock()]).toEqual([false, '0:04']);
  await app.press('Pause');
  expect((await tv()).isPaused).toBe(true);

  await app.press('Resolution: HD');
  expect(screen.getAllByRole('radio').map((row) => row.textContent)).toEqual(['HD', '720p', '480p', '360p', '240p']);
  await app.press('360p', 'radio');
  // Choosing a resolution also resumes the paused video, hence isPaused false. The stream starts
  // at offset 0 and the television is told to begin at 4.
  const lower = { kind: 'video', resolution: expect.stringMatching(/^360p/), isPaused: false };
  expect(await tv()).toMatchObject({ ...lower, startOffset: '0', playPosition: 4 });
  await seek(12);
  expect(await tv()).toMatchObject({ ...lower, playPosition: 12 });
  // From the very start the stored file is sent again, although 360p was chosen before.
  await seek(0);
  expect(await tv()).toMatchObject({ kind: 'content', playPosition: 0, isOn: true });
  // One second before the end of a 20 second video counts as its end: the television stops and the
  // clock returns to 0:00.
  await seek(19);
  expect([(await tv()).isOn, clock(), app.state.videoPlayer.play]).toEqual([false, '0:00', false]);
});

test('a converted video follows a new address, pauses without a network, and goes on in the next session', async () => {
  const { app, play, reach, connect, clock, tv } = await startCasting('Transcoded.avi');
  await play();
  // Kept to compare with the way after the change of network, which has to be another one.
  const { way } = await tv();
  expect(await tv()).toMatchObject({ container: 'fmp4', resolution: '480p-high', startOffset: '0' });
  await reach(9);
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(15_000);
  // The new stream is cut at the place reached: 9 seconds become an offset of 9000 milliseconds.
  expect(await tv()).toMatchObject({ startOffset: '9000', way: expect.not.stringMatching(way as string) });

  // Without a network the video is paused, and the return of one does not resume it. That takes a
  // press on play, which goes on at 9.
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect((await tv()).isPaused).toBe(true);
  await play();
  expect(await tv()).toMatchObject({ way: expect.stringMatching(/name|local/), isPaused: false, playPosition: 9 });
  await app.press('Pause');
  await app.controls.dropCasting();
  await connect();
  await play();
  expect(await tv()).toMatchObject({ playPosition: 9, isOn: true });
  // No new position has been reported in this session, so the clock shows the one that the video
  // was sent from instead of 0:00.
  expect(clock(), 'while the television loads it').toBe('0:09');
  await app.controls.playOnTv({ state: 'failed' });
  expect([screen.queryByText(CAPTION), app.state.castMediaInfo.videoName]).toEqual([null, null]);
});

test('a video that the television loses with the box goes on from there, and after its end from its beginning', async () => {
  const { app, play, reach, clock, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(9);
  // In the second round no position is reported between the start and the failure, so the 9 has to
  // survive a start that never got going.
  for (const _ of ['in the middle', 'before it has begun again']) {
    await app.controls.playOnTv({ state: 'failed' });
    expect(clock()).toBe('0:09');
    // The check before casting fails once. The first press therefore sends nothing, and the second
    // still starts at 9, so a failed attempt does not lose the place.
    await app.controls.addFault({ match: 'checkOnly', status: 503, times: 1 });
    await play();
    expect((await tv()).isOn).toBe(false);
    await play();
    expect(await tv()).toMatchObject({ playPosition: 9, isOn: true });
  }
  // A video that finished starts over at 0, unlike one that failed, even though 19 was the last
  // position reported.
  await reach(19);
  await app.controls.playOnTv({ state: 'finished' });
  await play();
  expect(await tv()).toMatchObject({ playPosition: 0, isOn: true });
});

// With the viewer closed, the place has to be kept outside of it. The repeated reset must not
// overwrite the 9 that the first one left.
test('… also when nobody looks at the video as the television loses it', async () => {
  const { app, item, play, reach, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(9);
  await app.press(/close/i);
  await app.controls.playOnTv({ state: 'failed' });
  // A phone is told so again with each further status.
  await app.dispatch(app.actions.chromecast.onChromecastReset({ playerState: 1, hasFailed: true }));
  await app.dispatch(app.actions.detailView.onItemSelectedById(item));
  await app.advance(1500);
  await play();
  expect(await tv()).toMatchObject({ playPosition: 9, isOn: true });
});

test("of an iPhone's film that the television cannot read, the next press sends a converted stream", async () => {
  const { app, play, reach, tv } = await startCasting('Stored.mp4', {
    os: 'ios',
    before({ box: { world } }) {
      const film = itemAt(world.box, owner, 'Samples/Stored.mp4');
      const { body } = film;
      // Only the codec of the footage changes, and the rest of the file is written back as it was.
      // This happens before the casting starts, so the app meets the file with this codec from the
      // beginning.
      if (body?.footage) world.box.content.write(film, { ...body, footage: { ...body.footage, videoCodec: 'hevc' } });
    },
  });
  const fail = () => app.controls.playOnTv({ state: 'failed' });
  await play();
  expect(await tv()).toMatchObject({ kind: 'content', isOn: true });
  // Fails before any position was reported, which is what turns the next press to the converted
  // stream.
  await fail();
  await play();
  expect(await tv()).toMatchObject({ kind: 'playlist', resolution: '480p', isOn: true });
  await reach(3);
  // This failure comes after playback had begun, so the next press stays with the converted stream
  // and goes on at 3.
  await fail();
  await play();
  expect(await tv()).toMatchObject({ kind: 'playlist', playPosition: 3, isOn: true });
});

test('a video that takes the place of another can be paused only once it has begun', async () => {
  const { app, play, reach } = await startCasting('Stored.mp4');
  await play();
  await reach(4);
  await app.press(/close/i);
  const next = await app.controls.findItem({ item: 'Samples/Optimized.mp4' });
  await app.dispatch(app.actions.detailView.onItemSelectedById(next));
  await app.advance(1500);
  await play();
  // The pair is spinner and pause button. The 4 seconds reported for the first video must not
  // count for the second, so the button appears only with a position of its own.
  const seen = () => [!!screen.queryByRole('progressbar'), !!screen.queryByRole('button', { name: 'Pause' })];
  expect(seen()).toEqual([true, false]);
  await reach(1);
  expect(seen()).toEqual([false, true]);
});

test('a request that the box fails does not interrupt what the television plays', async () => {
  const { app, play, reach } = await startCasting('Stored.mp4');
  // Lets the requests of the start run out, so that the single fault below meets the refresh and
  // not one of them.
  await app.advance(10_000);
  await play();
  await reach(6);
  // Spied on only after the video has begun, so any call that it records would be a second
  // sending.
  const sent = vi.spyOn((await import('@/platform/casting')).casting, 'castMedia');
  await app.controls.addFault({ match: '/sdk/', status: 500, times: 1 });
  await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
  await app.advance(15_000);
  expect(sent).not.toHaveBeenCalled();
});

test('the phone does not store all that the app keeps for each second of a film on the television', async () => {
  const { app, play, reach } = await startCasting('Stored.mp4');
  await play();
  await reach(4);
  await app.advance(10_000);
  // Set after a pause of 10 seconds, when writes caused by the start are over. The three positions
  // that follow must reach the store, as the 7 shows, without a single write to the phone's
  // storage.
  const stored = vi.spyOn(app.phone.storage, 'set');
  for (const position of [5, 6, 7]) {
    await reach(position);
    await app.advance(1000);
  }
  expect([stored.mock.calls.length, app.state.castMediaInfo.progress]).toEqual([0, 7]);
});

test('the switch goes between the optimized stream and the stored file', async () => {
  const { app, play, reach, tv } = await startCasting('Optimized.mp4');
  await play();
  expect(await tv()).toMatchObject({ resolution: 'optimized' });
  await reach(5);
  // The switch keeps the place: the stored file is sent from 5, where the optimized stream had
  // arrived.
  await app.press('HD', 'switch');
  expect(await tv()).toMatchObject({ kind: 'content', playPosition: 5 });
});

// The three fates stop a cast at the same point, after one check of the file. A refusal comes from
// the probe, a deletion is a 404 to the check, and for the swipe the check is held back.
test.each(['swiped away', 'deleted', 'refused'])('a video that is %s is not cast', async (fate) => {
  const { app, item, play, tv } = await startCasting('Transcoded.avi');
  if (fate === 'refused') await app.controls.setProbe({ item, key: 'errResolutionTooHigh' });
  else
    await app.controls.addFault({ match: 'checkOnly', ...(fate === 'deleted' ? { status: 404 } : { delayMs: 3000 }) });
  await play();
  // The check takes 3 seconds, so the viewer moves on while it is still open. The wait of 4
  // seconds then lets the answer arrive, and it must not start the video.
  if (fate === 'swiped away')
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0, refresh: true }));
  await app.advance(4000);
  expect([app.box.requests('checkOnly').length, (await tv()).isOn]).toEqual([1, false]);
});

test('the remote bar of the photos leads back to them, and the way up in the files stays there', async () => {
  const { app, play, reach } = await startCasting('Stored.mp4');
  await play();
  await app.press(/close/i);
  await reach(6);
  await app.press('Photos', 'tab');
  // Both the files and the photos have a bar by now, and the second one found is pressed, as the
  // scene is then mediaView and the store has to note it.
  const [, onPhotos] = screen.getAllByTestId('chromecast-remote-video-title');
  await app.settle(() => fireEvent.click(onPhotos as HTMLElement));
  expect(app.state.chromecastRemote.fromMediaView).toBe(true);
  await app.advance(500);
  await app.press(/close/i);
  expect(app.nav.getCurrentScene()).toBe('mediaView');
  await app.press('Home', 'tab');
  // The way back to the photos is used up by the close above, so going up a folder stays in the
  // files.
  await app.press('Go up one folder');
  expect([app.nav.getCurrentScene(), app.state.history.size]).toEqual(['activity', 1]);
});

test('the remote bar leads back to a video that somebody shares, also after its end', async () => {
  const { app, onNext } = await startShareTab();
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.controls.addItem({ ...onNext, folder: 'Street party', kind: 'video', name: 'Parade.mp4' });
  await app.press('Open Street party');
  await app.press('Open Parade.mp4');
  await app.press(/^later/i);
  await app.press('Cast');
  await app.settle(() => app.phone.sheet.choose('Living room TV'));
  await app.press('Play video');
  await app.press(/close/i);
  await app.controls.playOnTv({ state: 'playing', position: 3 });
  // Leaves the shared folder, so that the bar is pressed in a scene other than the one that the
  // video was opened from.
  await app.settle(() => app.nav.navToScene('activity'));
  await app.advance(500);
  await app.settle(() => fireEvent.click(screen.getAllByTestId('chromecast-remote-video-title')[0] as HTMLElement));
  await app.advance(500);
  // The missing Delete button shows that the video is still treated as somebody else's. The same
  // three values must hold after the video has finished.
  const seen = () => [
    app.nav.getCurrentScene(),
    !!screen.queryByRole('slider'),
    !!screen.queryByRole('button', { name: 'Delete' }),
  ];
  expect(seen()).toEqual(['fileSlider', true, false]);
  await app.controls.playOnTv({ state: 'finished' });
  await app.advance(1000);
  expect(seen()).toEqual(['fileSlider', true, false]);
});

test("somebody else's video plays on when the way to the own box changes", async () => {
  const { app, onNext } = await startShareTab();
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  await app.controls.addItem({ ...onNext, folder: 'Street party', kind: 'video', name: 'Parade.mp4' });
  for (const button of ['Open Street party', 'Open Parade.mp4', /^later/i, 'Cast']) await app.press(button);
  await app.settle(() => app.phone.sheet.choose('Living room TV'));
  await app.press('Play video');
  await app.controls.playOnTv({ state: 'playing', position: 3 });
  await app.controls.setNetwork({ type: 'cellular' });
  await app.advance(15_000);
  // The position is the one that the video was sent with. A second sending would start near 3, so
  // the 0 shows that the first one still stands.
  expect(await app.controls.readTv()).toMatchObject({ isOn: true, playPosition: 0 });
});

test('the remote bar pauses, leads back to the one video, and goes with the session', async () => {
  const { app, item, play, reach, clock, tv } = await startCasting('Stored.mp4');
  const close = () => app.press(/close/i);
  await play();
  await close();
  // Nothing has been played yet, so the bar offers no button. The position reported next brings
  // it.
  expect(screen.queryByTestId('chromecast-play-pause-button')).toBeNull();
  await reach(6);
  await app.press('Play or pause');
  expect((await tv()).isPaused).toBe(true);

  await app.settle(() => fireEvent.click(screen.getByTestId('chromecast-remote-video-title')));
  await app.advance(500);
  expect([app.state.castFileSliderOpen, app.state.fileSlider.selectedFileId, clock()]).toEqual([true, item, '0:06']);
  // Opened from the bar, the viewer holds this one video, so there is no page beside it to swipe
  // to.
  expect(screen.queryByTestId('neighbour-page')).toBeNull();
  await close();
  expect(app.state.castFileSliderOpen).toBe(false);

  // The bar is not restored with the app. It returns only once the app has found the session that
  // is still running on the television.
  await app.restart();
  expect(screen.queryByTestId('chromecast-remote-video-title')).toBeNull();
  await app.advance(6000);
  expect(screen.getAllByTestId('chromecast-remote-video-title')[0]?.textContent).toBe('Stored.mp4');
  // Logging out ends the session itself, not just what the app shows of it.
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(3000);
  expect(app.box.phone.record.castState).toBe('NotConnected');
});

test('a viewer that is taken away, as by a link, does not hand its list of one to the next', async () => {
  const { app, item, play } = await startCasting('Stored.mp4');
  await play();
  await app.press(/close/i);
  await app.dispatch(app.actions.detailView.onItemSelectedByIdChromecastRemote(item));
  await app.advance(500);
  expect(app.state.castFileSliderOpen).toBe(true);
  // The jump removes the viewer without its close button, so the flag has to be cleared by the
  // removal and not by the press.
  await app.settle(() => app.nav.jump('mediaView'));
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.state.castFileSliderOpen]).toEqual(['mediaView', false]);
});

test('the television stays connected through a switch to another box', async () => {
  const { app } = await startCasting('Stored.mp4');
  await app.press(/close/i);
  const { id } = await app.controls.addBox({ photos: 1 });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(1000);
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId: id }));
  // The switch resets what the store knows about the television while the session goes on. Within
  // 6 seconds the app has asked again and the store agrees with the phone.
  expect(app.state.castDeviceInfo.chromecastConnected).toBe(false);
  await app.advance(6000);
  expect([app.box.phone.record.castState, app.state.castDeviceInfo.chromecastConnected]).toEqual(['Connected', true]);
});

test('a session that ended while the app was closed leaves no video behind that seems to play in the next', async () => {
  const { app, item, open, connect, play, reach, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(4);
  await app.press(/close/i);
  // Comes before the drop, so that the app does not hear of the end of its session and keeps the
  // video as if it were still playing.
  app.phone.dropListeners();
  await app.controls.dropCasting();
  await app.restart();
  await app.advance(6000);
  await open('Samples');
  await app.dispatch(app.actions.detailView.onItemSelectedById(item));
  await app.advance(1500);
  await connect();
  await play();
  // The old 4 seconds belong to a session that is gone, so the video is sent anew and from its
  // beginning.
  expect(await tv()).toMatchObject({ isOn: true, playPosition: 0 });
});

test('after a refused session the video plays on the phone', async () => {
  const { app, play, connect } = await startCasting('Stored.mp4');
  await app.controls.dropCasting();
  // The drop ends the session from the start, and the refusal makes the next attempt fail. Play
  // then has to open the video on the phone instead of waiting for a television.
  await app.controls.refuseCasting({ isRefused: true });
  await connect();
  await play();
  expect(app.state.videoPlayer.fullScreenOpen).toBe(true);
});

test('deleting the video ends its cast', async () => {
  const { app, play, reach, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(3);
  await app.press('More');
  await app.settle(() => app.phone.sheet.choose('Delete'));
  await app.advance(500);
  await app.press(/^delete$/i);
  // The session ends along with the video, so the store no longer counts the television as
  // connected.
  expect([(await tv()).isOn, app.state.castDeviceInfo.chromecastConnected]).toEqual([false, false]);
});

// Deleting the folder has to end the cast just as deleting the file does, although the video
// itself is not in the list of deleted items.
test.each(['Samples/Stored.mp4', 'Samples'])('… also when %s is deleted in a list', async (path) => {
  const { app, play, reach, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(3);
  await app.press(/close/i);
  await app.dispatch(app.actions.files.onDeleteMultipleSelected([await app.controls.findItem({ item: path })]));
  expect([(await tv()).isOn, app.state.castDeviceInfo.chromecastConnected]).toEqual([false, false]);
});

test('deleting something else leaves the video on the television', async () => {
  const { app, play, reach, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(3);
  await app.press(/close/i);
  const other = await app.controls.findItem({ item: 'Samples/Transcoded.avi' });
  await app.dispatch(app.actions.detailView.onItemSelectedById(other));
  await app.advance(1500);
  await app.press('More');
  await app.settle(() => app.phone.sheet.choose('Delete'));
  await app.advance(500);
  await app.press(/^delete$/i);
  await app.advance(1000);
  // Proves that the deletion took place, since the lookup fails for a missing item. Without this
  // the last line would also pass if nothing had been deleted.
  expect(await app.controls.findItem({ item: 'Samples/Transcoded.avi' }).catch(() => 'gone')).toBe('gone');
  expect((await tv()).isOn).toBe(true);
});

test('the token that a television is sent lasts to the end of the video', async () => {
  const { app, play, tv } = await startCasting('Stored.mp4');
  const { idToken, expiresIn = 0 } = app.state.session.token ?? {};
  // The expiry is in seconds and the clock in milliseconds. With 10 seconds left the token would
  // run out in the middle of the 20 second video, so a new one has to be fetched first.
  vi.setSystemTime((expiresIn - 10) * 1000);
  await play();
  await app.advance(2000);
  expect(await tv()).toMatchObject({ isOn: true, access_token: app.state.session.token?.idToken });
  expect(app.state.session.token?.idToken).not.toBe(idToken);
});

test('a video that is ended while its token is renewed does not begin on the television', async () => {
  const { app, play, seek, tv } = await startCasting('Stored.mp4');
  vi.setSystemTime(((app.state.session.token?.expiresIn ?? 0) - 10) * 1000);
  await app.controls.addFault({ match: '/oauth/token', delayMs: 5000 });
  await play();
  // The renewal takes 5 seconds, so this ends the video while it is still waiting to be sent. The
  // late token must not start it after all.
  await seek(19);
  await app.advance(10_000);
  expect((await tv()).isOn).toBe(false);
});

test.each([
  { last: 'seek', to: 15, isPaused: false }, // the rest of the video needs no new token
  { last: 'pause', to: 6, isPaused: true },
])('a $last while the token is renewed holds', async ({ to, isPaused }) => {
  const { app, play, reach, seek, tv } = await startCasting('Stored.mp4');
  await play();
  await reach(4);
  vi.setSystemTime(((app.state.session.token?.expiresIn ?? 0) - 10) * 1000);
  await app.controls.addFault({ match: '/oauth/token', delayMs: 4000 });
  // From 6 there are 14 seconds left to play but only 10 on the token, so this seek starts the
  // renewal. The seek to 15 leaves 5 and can be sent with the token at hand.
  await seek(6);
  if (isPaused) await app.press('Pause');
  else await seek(to);
  // Outlasts the delayed renewal. Its late answer must neither take the video back to 6 after the
  // seek nor resume it after the pause.
  await app.advance(10_000);
  expect(await tv()).toMatchObject({ playPosition: to, isPaused });
});

test('a video does not wait long for a sign-in service that is silent', async () => {
  const { app, play, tv } = await startCasting('Stored.mp4');
  vi.setSystemTime(((app.state.session.token?.expiresIn ?? 0) - 10) * 1000);
  // The answer would take a minute, and the video has to be on the television within 6 seconds.
  await app.controls.addFault({ match: '/oauth/token', delayMs: 60_000 });
  await play();
  await app.advance(6000);
  expect((await tv()).isOn).toBe(true);
});
