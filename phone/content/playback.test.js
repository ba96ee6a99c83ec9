/*
 * Mounts the video surface, the sound player, the slider and the cover, and plays the part of the
 * phone by emitting native events by hand. The checks compare what the component tells through its
 * callbacks with the calls that it makes on the fake native player. The fakes for the audio
 * session, the lock screen and other people's music are module-wide, so a test that changes them
 * affects the next unless it puts them back. Giving up the sound happens with a delay, which is
 * why some tests wait in real time after unmounting.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { List, Map as Records } from 'immutable';
import { createElement, createRef } from 'react';
import { Platform } from 'react-native';
import { Provider } from 'react-redux';
import { Icon } from '@/components/icons/Icon';
import { getPlaylist } from '@/features/viewer/audio/playlist';
import { Cover } from '@/features/viewer/audio/views';
import { Sound, useSoundOfPhone, VideoSurface } from '@/platform/playback';
import { Slider } from '@/platform/slider';
import { bindStore } from '@/store/access';
import { initialState } from '@/store/state';

/**
 * Position 7 is neither zero nor a default, so a start at the wrong place shows at once.
 */
const source = { uri: 'https://box.test/content', startAt: 7 };

/**
 * Mounts a player with a mock for each callback and hands back the native player that it created,
 * which is the newest in the global list. A change is laid over the first props and not over
 * earlier changes: after change({ paused: true }), a change of the title alone sets paused back to
 * false.
 */
function mount(Surface, given) {
  const names = ['onLoad', 'onProgress', 'onBuffer', 'onPausedOutside', 'onEnd', 'onError'];
  const told = Object.fromEntries(names.map((name) => [name, jest.fn()]));
  const element = (props) =>
    createElement(Surface, { source, paused: false, title: 'A song', ...told, ...given, ...props });
  const { rerender, unmount } = render(element());
  const native = globalThis.nativePlayers.at(-1);
  // Events run inside act, so state updates that they cause are done when emit returns.
  const emit = (name, event) => act(() => native.emit(name, event));
  return { told, native, emit, unmount, change: (props) => rerender(element(props)) };
}

test('no button of the phone lies over a paused video', () => {
  mount(VideoSurface, { paused: true });
  // Analysis of the frames is switched off as well, since an iPhone would put its own button for
  // text in the picture over a paused video.
  expect(screen.root.props).toMatchObject({ nativeControls: false, allowsVideoFrameAnalysis: false });
});

test('a video starts at its position once it is ready, obeys the flag, and is given back', async () => {
  const { told, native, emit, change, unmount } = mount(VideoSurface);
  // The native player gets the address alone. The position has to wait, as it can be set only once
  // the video is ready.
  expect(native.calls.at(-1)).toEqual(['replaceAsync', { uri: source.uri }]);
  native.status = 'readyToPlay';
  emit('statusChange', { status: 'readyToPlay' });
  // The position is set and playing begins on readiness, not before, and onLoad is told once.
  expect([native.currentTime, native.calls.at(-1), told.onLoad.mock.calls.length]).toEqual([7, ['play'], 1]);

  // The player stops although the flag still says to play, so somebody outside the app must have
  // paused it. That is told after a delay, hence the waiting below.
  for (const isPlaying of [true, false]) {
    native.playing = isPlaying;
    emit('playingChange', { isPlaying });
  }
  await waitFor(() => expect(told.onPausedOutside.mock.calls).toEqual([[true]]));
  // The owner now agrees with the phone and sets the flag, which reaches the player as a pause.
  change({ paused: true });
  expect(native.calls.at(-1)).toEqual(['pause']);
  unmount();
  expect(native.calls.at(-1)).toEqual(['release']);
});

test.each([
  ['a film', VideoSurface, 'timeUpdate', ['statusChange', { status: 'readyToPlay' }]],
  ['a song', Sound, 'playbackStatusUpdate', ['playbackStatusUpdate', { isLoaded: true, playing: false }]],
])('%s that looks for another place is there already, whatever the phone tells until it has found it', (...given) => {
  const [, Surface, event, ready] = given;
  const ref = createRef();
  const { told, emit } = mount(Surface, { ref });
  // Feeds a row of native times and returns the places that were told for them. Fields for both
  // kinds of player are in each event, so that one helper serves both.
  const after = (...times) => {
    told.onProgress.mockClear();
    for (const currentTime of times) emit(event, { isLoaded: true, playing: true, currentTime, bufferedPosition: 0 });
    return told.onProgress.mock.calls.map(([progress]) => progress.currentTime);
  };
  emit(...ready);
  // The start at 7 counts as a search as well: 0 and 0.2 are told as 7 until the player arrives
  // there, and 8 is then passed on as it is.
  expect(after(0, 0.2, 7, 8)).toEqual([7, 7, 7, 8]);
  act(() => ref.current.seek(60));
  act(() => ref.current.seek(90));
  // Two seeks in a row: the last one wins, and the old place 8.9 is hidden both times, so the
  // slider does not jump back.
  expect(after(8.9, 8.9, 90, 91)).toEqual([90, 90, 90, 91]);
  // The phone has not found it, and plays on from where it was.
  act(() => ref.current.seek(20));
  // The wish for 20 hides 92 once. At 93 the player has clearly gone on from the old place, so the
  // true time is told again and the display does not stick at 20.
  expect(after(92, 93)).toEqual([20, 93]);
});

test.each([
  ['a film', VideoSurface, 'timeUpdate', ['statusChange', { status: 'readyToPlay' }]],
  ['a song', Sound, 'playbackStatusUpdate', ['playbackStatusUpdate', { isLoaded: true, playing: false }]],
])('%s that is moved while it loads begins there, and until then the phone tells nothing of its place', (...given) => {
  const [, Surface, event, ready] = given;
  const ref = createRef();
  const { told, native, emit } = mount(Surface, { ref });
  // A sound is moved by a call of seekTo, a film by setting currentTime, so the two are looked up
  // in different ways.
  const moves = () => native.calls.filter(([name]) => name === 'seekTo').map(([, seconds]) => seconds);
  act(() => ref.current.seek(40));
  emit(event, { isLoaded: false, playing: false, currentTime: 0, bufferedPosition: 0 });
  // Before loading, the seek must not reach the native player, and its zero must not be told as
  // progress, or the chosen place would be overwritten.
  expect([moves(), native.currentTime, told.onProgress.mock.calls]).toEqual([[], undefined, []]);
  emit(...ready);
  // The list holds 40 alone: the start at 7 has been replaced and is not visited on the way.
  expect(Surface === Sound ? moves() : [native.currentTime]).toEqual([40]);
});

test('a film that is moved while it waits for data begins anew, and is not taken for the stream that it leaves', async () => {
  const { told, native, emit, change } = mount(VideoSurface);
  // The film was ready once and is now waiting for data, so the readiness of the old stream is
  // already known when the source changes.
  for (const status of ['readyToPlay', 'loading']) emit('statusChange', { status });
  // The old stream still stands at this time. It must not be told as a place in the new stream,
  // which begins at 0.
  native.currentTime = 2400;
  await act(async () => change({ source: { uri: 'https://box.test/later', startAt: 0 } }));
  // Nothing plays yet and onLoad still counts the first stream alone. The new stream has to report
  // its own readiness first.
  expect([native.calls.at(-1)[0], told.onLoad.mock.calls.length, told.onProgress.mock.calls]).toEqual([
    'replaceAsync',
    1,
    [],
  ]);
  emit('statusChange', { status: 'readyToPlay' });
  expect([native.calls.at(-1), told.onLoad.mock.calls.length]).toEqual([['play'], 2]);
});

test('a stream that an iPhone has put elsewhere begins at its beginning, and is there already', () => {
  if (Platform.OS !== 'ios') return;
  const { told, native, emit } = mount(VideoSurface, { source: { uri: 'https://box.test/later', startAt: 0 } });
  native.currentTime = 2400;
  emit('statusChange', { status: 'readyToPlay' });
  // A start at 0 has to be set like any other. Skipping it as empty would leave the stream at
  // 2400.
  expect(native.currentTime).toBe(0);
  for (const currentTime of [2400, 0, 1]) emit('timeUpdate', { currentTime, bufferedPosition: 0 });
  // The stale 2400 is told as 0, since the player counts as being at its goal from the moment it
  // is asked to go there.
  expect(told.onProgress.mock.calls.map(([progress]) => progress.currentTime)).toEqual([0, 0, 1]);
});

/**
 * A video that claims the phone's sound for itself, unlike the bare surface, which leaves the
 * person's music alone.
 */
function Film(props) {
  useSoundOfPhone();
  return createElement(VideoSurface, props);
}

/** Until a player that has closed has given up the phone's sound. */
const untilGone = () => act(() => new Promise((resolve) => setTimeout(resolve, 350)));

test("the person's music goes on beside a silent clip and a live photo, and on an iPhone after a film", async () => {
  require('@/app/store');
  const { Motion } = require('@/features/viewer/pages/LivePhoto');
  const { music } = require('expo-video/build/NativeVideoModule');
  // Returns whether the music plays during the film or clip and whether it plays after it. The
  // flag is set anew each time, because all three cases share one object.
  const hasMusic = async (Surface, props) => {
    music.isPlaying = true;
    const { emit, unmount } = mount(Surface, props);
    emit('statusChange', { status: 'readyToPlay' });
    const isBeside = music.isPlaying;
    unmount();
    await untilGone();
    return [isBeside, music.isPlaying];
  };
  const item = { originalSource: { baseVideoUri: 'https://box.test/content/1' } };
  // The awaits in this object run one after another, so no player is still open when the next is
  // tried. With a film the music stops on both platforms, and an iPhone alone resumes it.
  expect({
    silentClip: await hasMusic(VideoSurface, { muted: true }),
    livePhoto: await hasMusic(Motion, { item }),
    film: await hasMusic(Film),
  }).toEqual({ silentClip: [true, true], livePhoto: [true, true], film: [false, Platform.OS === 'ios'] });
});

test('only a line that breaks after the start counts as a slow connection', () => {
  const { told, emit } = mount(VideoSurface);
  const fail = (message) => emit('statusChange', { status: 'error', error: { message } });
  fail('Unable to connect');
  emit('statusChange', { status: 'readyToPlay' });
  fail('Decoder failed');
  fail('Unable to connect');
  // The same message is told in two ways: before the start as it came, after it as the error of a
  // started playback. A broken decoder keeps its own message even then.
  expect(told.onError.mock.calls.flat()).toEqual(['Unable to connect', 'Decoder failed', 'Started playback error']);
});

test.each([
  ['A playback exception has occurred: Source error java.net.SocketTimeoutException: timeout', true],
  ['A playback exception has occurred: Source error java.net.NoRouteToHostException: No route to host', true],
  ['The network connection was lost. NSURLErrorDomain -1005', true],
  // So does a box that cannot convert the film.
  ['A playback exception has occurred: Source error Response code: 500', false],
  ['There was a bad response from the server. NSURLErrorDomain -1011', false],
  ['A playback exception has occurred: Source error null', false],
])('before the start of a video the line is known by "%s": %s', (message, isLine) => {
  const { told, emit } = mount(VideoSurface);
  emit('statusChange', { status: 'error', error: { message } });
  // Known network failures count as the line even before the start. Other messages are passed on
  // unchanged, so that the owner can react to what they say.
  expect(told.onError.mock.calls).toEqual([[isLine ? 'Started playback error' : message]]);
});

test('a video that stands still for a moment, as after a seek, has been paused by nobody', async () => {
  const { told, native, emit } = mount(VideoSurface);
  native.status = 'readyToPlay';
  emit('statusChange', { status: 'readyToPlay' });
  // The stop in the middle is taken back by the next event, before the delay for telling of a
  // pause has passed.
  for (const isPlaying of [true, false, true]) {
    native.playing = isPlaying;
    emit('playingChange', { isPlaying });
  }
  // This wait must be longer than that delay. A shorter one would pass even if the pause were told
  // wrongly.
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(told.onPausedOutside).not.toHaveBeenCalled();
});

test('a line that breaks on Android is known by the little that its players say', () => {
  const video = mount(VideoSurface);
  const lost = 'Source error java.net.UnknownHostException: Unable to resolve host "a.relay.test"';
  video.emit('statusChange', { status: 'readyToPlay' });
  video.emit('statusChange', { status: 'error', error: { message: `A playback exception has occurred: ${lost}` } });
  // After the start, the exception's name is enough to know the line, though it stands within a
  // longer text.
  expect(video.told.onError.mock.calls).toEqual([['Started playback error']]);

  const track = mount(Sound);
  const status = (fields) => track.emit('playbackStatusUpdate', { isLoaded: true, playing: false, ...fields });
  const failed = 'Source error ERROR_CODE_IO_UNSPECIFIED';
  // The same vague error comes twice. Before the first load it says nothing certain and is passed
  // on, after a load it means that the line has broken.
  status({ isLoaded: false, error: failed });
  // The address is the same but the object is new, and that makes it a fresh attempt. With the old
  // object no prop would differ.
  track.change({ source: { ...source } });
  status({});
  status({ isLoaded: false, error: failed });
  expect(track.told.onError.mock.calls).toEqual([[failed], ['Started playback error']]);
});

test('a track plays on in the background, and the next one takes over the same player', () => {
  const { told, native, emit, change } = mount(Sound);
  const status = (fields) => emit('playbackStatusUpdate', { isLoaded: true, playing: true, duration: 30, ...fields });
  const { setAudioModeAsync } = require('expo-audio/build/AudioModule');
  expect(setAudioModeAsync).toHaveBeenCalledWith(expect.objectContaining({ shouldPlayInBackground: true }));
  status({ playing: false });
  // The first loaded status is the signal to start: first to the place, then play. The other way
  // round the beginning of the song would be heard.
  expect(native.calls.slice(-2)).toEqual([['seekTo', 7], ['play']]);
  status({ currentTime: 8 });
  // The song was playing and stops with the flag unchanged, so this is a pause from outside.
  // Unlike with a video it is told at once.
  status({ playing: false });
  expect(told.onPausedOutside.mock.calls).toEqual([[true]]);

  status({ didJustFinish: true });
  expect(told.onEnd).toHaveBeenCalledTimes(1);
  change({ source: { uri: 'https://box.test/next', startAt: 0 } });
  // The call is found on the same native object as before, so no second player was made, and the
  // sound does not have to be handed over.
  expect(native.calls.at(-1)).toEqual(['replace', { uri: 'https://box.test/next' }]);
  status({ error: 'Damaged' });
  expect(told.onError).toHaveBeenCalledWith('Damaged');
});

test('a damaged track is known as one, also when the track before it was playing', async () => {
  const { told, emit, change } = mount(Sound);
  emit('playbackStatusUpdate', { isLoaded: true, playing: false });
  await act(async () => change({ source: { uri: 'https://box.test/damaged', startAt: 0 } }));
  const error = 'Source error ERROR_CODE_PARSING_CONTAINER_UNSUPPORTED';
  emit('playbackStatusUpdate', { isLoaded: false, playing: false, error });
  // That the first track had loaded must not carry over to the second, or its error would be told
  // as a broken line instead of a damaged file.
  expect([told.onLoad.mock.calls.length, told.onError.mock.calls]).toEqual([1, [[error]]]);
});

// The German text shows that the number has to be recognised, not the words, as an iPhone speaks
// the person's language. Code 503 and -1011 count as the line here, while a video passes -1011 on.
test.each([
  'Source error ERROR_CODE_IO_NETWORK_CONNECTION_FAILED',
  'Source error ERROR_CODE_IO_BAD_HTTP_STATUS Response code: 503',
  'The request timed out.',
  'Zeitüberschreitung bei der Anforderung. NSURLErrorDomain -1001',
  'The operation couldn’t be completed. NSURLErrorDomain -1011',
])('a track that the line keeps from starting is not called damaged: %s', (error) => {
  const { told, emit } = mount(Sound);
  emit('playbackStatusUpdate', { isLoaded: false, playing: false, error });
  // No status of a loaded track came before, so the message alone leads to this result.
  expect(told.onError.mock.calls).toEqual([['Started playback error']]);
});

test.each([
  'Source error ERROR_CODE_IO_BAD_HTTP_STATUS Response code: 404',
  'The requested URL was not found on this server. NSURLErrorDomain -1100',
])('a track that the box no longer has does not merely pause without a word: %s', (error) => {
  const { told, emit } = mount(Sound);
  emit('playbackStatusUpdate', { isLoaded: false, playing: false, error });
  // A file that is missing will not come back by waiting, so the message reaches the owner instead
  // of being treated as a broken line.
  expect(told.onError.mock.calls).toEqual([[error]]);
});

test('a track whose line has broken has not been paused by anybody', () => {
  const { told, emit } = mount(Sound);
  const status = (fields) => emit('playbackStatusUpdate', { isLoaded: true, playing: true, ...fields });
  status({ playing: false });
  status({});
  // This status also says that nothing plays. The break has to be remembered, so that neither it
  // nor the idle status after it is taken for somebody's pause.
  status({ isLoaded: false, playing: false, error: 'Source error' });
  // Android then tells that its player stands still.
  status({ isLoaded: false, playing: false, playbackState: 'idle' });
  expect(told.onError).toHaveBeenCalledTimes(1);
  expect(told.onPausedOutside).not.toHaveBeenCalled();
});

test('a song that is over has been paused by nobody, also where the phone tells only then that it has stopped', () => {
  const { told, emit } = mount(Sound);
  const status = (fields) => emit('playbackStatusUpdate', { isLoaded: true, playing: false, duration: 30, ...fields });
  status({});
  status({ playing: true });
  // The status of the end already says that nothing plays, and another one without the mark of the
  // end follows. Neither may be told as a pause.
  status({ didJustFinish: true });
  // The next song is only just being put in, and would stay paused.
  status({ currentTime: 30 });
  expect([told.onEnd.mock.calls.length, told.onPausedOutside.mock.calls]).toEqual([1, []]);
});

test('a locked iPhone keeps the sound between two tracks, and gets it back when the player closes', async () => {
  const { session } = require('expo-audio/build/AudioModule');
  // Two rounds, as the second player must get the sound after the first has given it up.
  for (const _ of ['the first player', 'the next']) {
    const { emit, unmount } = mount(Sound);
    emit('playbackStatusUpdate', { isLoaded: true, playing: false, duration: 30 });
    expect(session.isActive).toBe(true);
    emit('playbackStatusUpdate', { isLoaded: true, playing: false, duration: 30, didJustFinish: true });
    // Between two songs an iPhone keeps the session, for a locked one would not let the app start
    // it again. Android gives it up at the end of the song.
    expect(session.isActive).toBe(Platform.OS === 'ios');
    unmount();
    await untilGone();
    expect(session.isActive).toBe(false);
  }
});

test('music that goes on after a film keeps the sound, and has its buttons on the lock screen', async () => {
  const { session } = require('expo-audio/build/AudioModule');
  // The song waits, paused, while the film opens above it, so two players exist and the later one
  // takes the sound.
  const { emit, change } = mount(Sound, { paused: true });
  emit('playbackStatusUpdate', { isLoaded: true, playing: false });
  const film = mount(Film);
  film.emit('statusChange', { status: 'readyToPlay' });
  film.change({ paused: true });
  film.unmount();
  // The order matters: the song goes on before the film's delayed release of the sound is due.
  // That release must then notice that the sound is in use again and leave it.
  change({ paused: false });
  await untilGone();
  expect(session).toMatchObject({ isShared: false, isActive: true });
});

test('an iPhone that is in a call plays no music, and the player says so', () => {
  const { session } = require('expo-audio/build/AudioModule');
  // During a call the fake session refuses to start the sound, and so the play that follows the
  // loading fails.
  session.isInCall = true;
  const { told, emit, change } = mount(Sound);
  emit('playbackStatusUpdate', { isLoaded: true, playing: false });
  change({ paused: true });
  // A second attempt during the same call. It must be told as paused again, or the button would
  // show a song that is not heard.
  change({ paused: false });
  // Put back before the check, because the session is shared and a failed check would leave the
  // call on for the tests after it.
  session.isInCall = false;
  expect(told.onPausedOutside.mock.calls).toEqual(Platform.OS === 'ios' ? [[true], [true]] : []);
});

test('the button of the headphones pauses and goes on, whichever song it is', () => {
  const { remote } = require('expo-audio/build/AudioModule');
  const { native, emit, change } = mount(Sound);
  emit('playbackStatusUpdate', { isLoaded: true, playing: false, duration: 30 });
  for (const title of ['The second song', 'The third']) {
    // A new title updates what the lock screen shows. The button must stay tied to the player, and
    // one press must still have one effect: a handler added twice would pause and go on at once.
    change({ title });
    remote.press();
    expect(native.playing).toBe(false);
    remote.press();
    expect(native.playing).toBe(true);
  }
});

test('the lock screen pauses a song also after a film', () => {
  const { remote } = require('expo-audio/build/AudioModule');
  // One full life of a song: mounted, loaded, paused by the remote, unmounted. The result says
  // whether the song still played after the press.
  const press = () => {
    const { native, emit, unmount } = mount(Sound);
    emit('playbackStatusUpdate', { isLoaded: true, playing: false });
    remote.press();
    unmount();
    return native.playing;
  };
  expect(press()).toBe(false);
  // Opening and closing a video must not take the remote away from the songs that come after it.
  mount(VideoSurface).unmount();
  expect(press()).toBe(false);
});

test('the lock screen shows how far a song is, also one that was put in before the last had loaded', async () => {
  const { remote } = require('expo-audio/build/AudioModule');
  const { change } = mount(Sound);
  // Lets the pending work of the first song finish, without any status that would say it has
  // loaded.
  await act(async () => {});
  const isLive = [remote.isLive];
  // The next song replaces one that has not loaded. A live entry has no position on the lock
  // screen, so neither song may be marked as live.
  await act(async () => change({ title: 'The next', source: { uri: 'https://box.test/next', startAt: 0 } }));
  expect([...isLive, remote.isLive]).toEqual([false, false]);
});

test.each([
  ['in the middle', [{ isLoaded: true, playing: false }]],
  ['before it began', []],
])('a song that the line has stopped %s goes on at a press outside the app', (_, before) => {
  const { remote } = require('expo-audio/build/AudioModule');
  const { told, emit, change } = mount(Sound);
  for (const status of before) emit('playbackStatusUpdate', status);
  emit('playbackStatusUpdate', { isLoaded: false, playing: false, error: 'The request timed out.' });
  // Plays the part of the owner, who sets the flag to paused when the line breaks.
  change({ paused: true });
  told.onProgress.mockClear();
  // The player has nothing loaded that it could play, so the press has to be handed to the owner:
  // false means that the song should go on. No progress may be told with it, since a zero would
  // overwrite the known place.
  act(() => remote.press());
  // Whoever hears of it loads the song anew, from the place that is known.
  expect([told.onPausedOutside.mock.calls, told.onProgress.mock.calls]).toEqual([[[false]], []]);
});

test('the slider tells of a move and of its end, also where a screen reader moves it', async () => {
  const [onChange, onRelease] = [jest.fn(), jest.fn()];
  render(createElement(Slider, { label: 'Position', value: 2, valueText: '0:02', maximum: 20, onChange, onRelease }));
  // Fires the event under its native name. The bar itself is hidden from screen readers, so the
  // query has to include hidden elements.
  const native = (event, value) =>
    fireEvent(screen.getByTestId('seek-bar', { includeHiddenElements: true }), `onRNCSlider${event}`, {
      nativeEvent: { value },
    });
  native('SlidingStart', 2);
  native('ValueChange', 5);
  native('SlidingComplete', 6);
  // The start of a slide tells nothing, a move goes to onChange and the end to onRelease.
  expect([onChange.mock.calls, onRelease.mock.calls]).toEqual([[[5]], [[6]]]);

  // Moves without a start or an end, as from a screen reader. The end is then inferred once no
  // further move comes, so 7 is passed over and 8 alone is released.
  native('ValueChange', 7);
  native('ValueChange', 8);
  await waitFor(() => expect(onRelease.mock.calls).toEqual([[6], [8]]));

  const spoken = screen.getByLabelText('Position');
  expect(spoken.props.accessibilityValue.text).toBe('0:02');
  if (Platform.OS !== 'ios') return;
  expect(spoken.props).toMatchObject({ accessible: true, accessibilityRole: 'adjustable' });
  fireEvent(spoken, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  // The value is still the 2 of the first render, as nobody has passed a new one, and one step up
  // gives 3.
  await waitFor(() => expect(onRelease.mock.calls.at(-1)).toEqual([3]));
});

/** The player's cover on a phone, and what stands in its place. */
function showCovers(items) {
  const state = {
    ...initialState,
    history: List(['album']),
    folders: Records({ album: List(items.map(({ id }) => id)) }),
    files: Records(items.map((item) => [item.id, item])),
    session: { ...initialState.session, token: { idToken: 'of yesterday' } },
  };
  // The store hands out the same object each time, so a test can change its fields later. Nobody
  // is notified of that, and a component sees it only when it reads the state again.
  const store = { getState: () => state, subscribe: () => () => {}, dispatch() {} };
  bindStore(store);
  const tracks = getPlaylist(state);
  const cover = (track) => createElement(Provider, { store }, createElement(Cover, { track }));
  const { rerender } = render(cover(tracks[0]));
  // Tests do no layout, so the size of the cover is told by hand.
  fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 300, height: 300 } } });
  return { state, tracks, play: (track) => rerender(cover(track)), picture: () => screen.UNSAFE_getByType(Image) };
}

test('the songs of an album that share the picture beside them fetch it once, and it stays from song to song', () => {
  const { tracks, play, picture } = showCovers([
    { id: 'front', name: 'Front.jpg', mimeType: 'image/jpeg' },
    { id: 'one', name: '1.mp3', mimeType: 'audio/mpeg' },
    { id: 'two', name: '2.mp3', mimeType: 'audio/mpeg' },
    { id: 'single', name: 'Single.mp3', mimeType: 'audio/mpeg', image: {} },
  ]);
  // The picture file is no track, so the playlist holds three songs. The first one is shown
  // already.
  const [, two, single] = tracks;
  const [first, { cacheKey }] = [picture().instance, picture().props.source];
  play(two);
  expect(picture().props.source.cacheKey).toBe(cacheKey);
  // The same instance means that the view was not mounted anew, so the picture does not flicker
  // between two songs that share it.
  expect(picture().instance === first).toBe(true);
  play(single);
  // A song with a picture of its own must not be shown with the one from the album's folder.
  expect(picture().props.source.cacheKey).not.toBe(cacheKey);
});

test('a cover that is refused with the token of yesterday comes once that is renewed', async () => {
  const { state, picture } = showCovers([{ id: 'one', name: '1.mp3', mimeType: 'audio/mpeg', image: {} }]);
  const signs = () => screen.UNSAFE_queryAllByType(Icon).length;
  fireEvent(picture(), 'error', { error: 'Unexpected HTTP status code: 401' });
  // The refused picture is replaced by a single icon, while the image stays mounted to try again.
  expect(signs()).toBe(1);
  state.session = { ...state.session, token: { idToken: 'of today' } };
  // The retry comes after a wait, so the limit is raised above the usual second. It has to read
  // the token anew, as the store tells nobody of the change.
  await waitFor(() => expect(picture().props.source.headers.Authorization).toBe('Bearer of today'), { timeout: 5000 });
  fireEvent(picture(), 'load', { source: { width: 300, height: 300 } });
  // The icon goes once the picture has really loaded, not as soon as the new request is made.
  expect(signs()).toBe(0);
});
