/*
 * Drives the casting module with native device events and mocked native answers, and checks what
 * its listeners are told. A single listener, registered once for the run, records whatever it
 * hears in a shared list, and `emit` returns that list and empties it. The casting module keeps
 * its state from one test to the next, so the order of the tests counts: the first two run before
 * anything has been cast.
 */
import { render, screen } from '@testing-library/react-native';
import { createElement } from 'react';
import { DeviceEventEmitter, NativeModules } from 'react-native';
import { casting, SystemCastButton } from '@/platform/casting';

const { RNGCCastContext, RNGCCastSession, RNGCRemoteMediaClient: client, RNGCSessionManager } = NativeModules;
const media = { mediaUrl: 'https://box.test/content', title: 'Lake', imageUrl: 'https://box.test/p', playPosition: 7 };

const heard = [];
/**
 * A call without a value is kept as its bare name, 'onSessionStarted', and one with a value as a
 * pair, ['onMediaProgressUpdated', 3.5].
 */
const hear = (name) => (value) => heard.push(value === undefined ? name : [name, value]);
// The proxy answers to whatever name is read from it, so a callback that a test did not expect is
// recorded too and breaks its toEqual.
beforeAll(() => casting.listen(new Proxy({}, { get: (_, name) => hear(name) })));

/** What the listeners are told of native events. */
function emit(...events) {
  // The default stands in only for undefined. A null that is passed on purpose, as for a
  // television without media, reaches the listeners as null.
  for (const [name, value = { session: {} }] of events) DeviceEventEmitter.emit(name, value);
  // Emptying the list as it is returned keeps one call's events out of the next result. Whatever
  // was heard since the last emptying comes along.
  return heard.splice(0);
}
const status = (playerState, idleReason) => ['MEDIA_STATUS_UPDATED', { playerState, idleReason }];

const playing = (contentId) => ['MEDIA_STATUS_UPDATED', { playerState: 'playing', mediaInfo: { contentId } }];

test('a session is followed from its start to its end, and names its television', async () => {
  expect([await casting.getCastState(), await casting.getCastDevice()]).toEqual(['NoDevicesAvailable', undefined]);
  expect(emit(['SESSION_STARTING'], ['SESSION_STARTED'])).toEqual(['onSessionStarting', 'onSessionStarted']);
  RNGCCastContext.getCastState.mockResolvedValue('connected');
  RNGCSessionManager.getCurrentCastSession.mockResolvedValue({ id: 'session' });
  RNGCCastSession.getCastDevice.mockResolvedValue({ deviceId: '1', friendlyName: 'Den', modelName: 'Stick' });
  expect(await casting.getCastState()).toBe('Connected');
  expect(await casting.getCastDevice()).toEqual({ id: '1', name: 'Den', model: 'Stick' });

  emit(['SESSION_RESUMED']);
  expect(client.setProgressUpdateInterval).toHaveBeenCalledWith(1);
  // Two events go in and one comes out: a position of null is not passed on.
  const progress = emit(['MEDIA_PROGRESS_UPDATED', [3.5, 20]], ['MEDIA_PROGRESS_UPDATED', [null, null]]);
  expect(progress).toEqual([['onMediaProgressUpdated', 3.5]]);
  await casting.endSession(true);
  expect(RNGCSessionManager.endCurrentSession).toHaveBeenCalledWith(true);
  expect(emit(['SESSION_ENDED'])).toEqual(['onSessionEnded']);
});

test('another phone is also known by its video when the own one was sent before the app was closed', () => {
  // Nothing has been cast in this run, so the first video seen playing is taken for the own one.
  // The next has another contentId, and that alone ends the playback as failed.
  expect(emit(playing('https://box.test/before'))).toContain('onMediaPlaybackStarted');
  expect(emit(playing('https://box.test/other'))).toEqual([
    ['onMediaPlaybackEnded', { playerState: 1, hasFailed: true }],
  ]);
});

test('a video starts once, and ends unless the app has stopped or replaced it', async () => {
  // For a bare name told[0] is its first letter, 'o', so starts pass the filter, and only the
  // pairs of status updates fall out.
  const startsAndEnds = (...events) => emit(...events).filter((told) => told[0] !== 'onMediaStatusUpdated');
  const ended = ['onMediaPlaybackEnded', { playerState: 1 }];
  await casting.castMedia(media);
  expect(client.loadMedia.mock.lastCall[0]).toMatchObject({
    startTime: 7,
    mediaInfo: { contentUrl: media.mediaUrl, metadata: { title: 'Lake', images: [{ url: media.imageUrl }] } },
  });
  // The interruption belongs to what ran before and is not told as an end, and the second
  // 'playing' does not start the video again.
  expect(startsAndEnds(status('idle', 'interrupted'), status('playing'), status('playing'))).toEqual([
    'onMediaPlaybackStarted',
  ]);
  expect(emit(status('paused'))).toEqual([['onMediaStatusUpdated', { playerState: 3 }]]);
  for (const reason of ['finished', 'cancelled']) expect(startsAndEnds(status('idle', reason))).toEqual([ended]);
  expect(startsAndEnds(status('idle', 'error'))).toEqual([[ended[0], { playerState: 1, hasFailed: true }]]);

  await casting.stop();
  await casting.castMedia(media);
  // After stop, the cancellation is that of the stopped video. Told as an end, it would close the
  // new one before it has started.
  expect(startsAndEnds(status('idle', 'cancelled'), status('playing'))).toEqual(['onMediaPlaybackStarted']);
});

test('a video that has ended while the phone slept is over once the session goes on, and one that plays is not', async () => {
  // The status arrives both as an event and as the answer to getMediaStatus. What emit returns is
  // dropped, so the result holds only what is told after it, once setImmediate has let the pending
  // promises settle.
  const heardAfterSleep = async (mediaStatus) => {
    client.getMediaStatus.mockResolvedValue(mediaStatus);
    emit(['SESSION_RESUMED'], ['MEDIA_STATUS_UPDATED', mediaStatus]);
    await new Promise(setImmediate);
    return heard.splice(0);
  };
  await casting.castMedia(media);
  emit(playing(media.mediaUrl));
  expect(await heardAfterSleep({ playerState: 'playing' })).toEqual([]);
  expect(await heardAfterSleep(null)).toEqual([['onMediaPlaybackEnded', { playerState: 1 }]]);
  // The end was told by the call before, and a second empty status must not tell it again.
  expect(await heardAfterSleep(null)).toEqual([]);
  // It has not answered yet to what it was sent a moment ago.
  casting.castMedia(media);
  expect(await heardAfterSleep(null)).toEqual([]);
});

test('where the television was before is not taken for the place in what it was sent', async () => {
  const progress = ['MEDIA_PROGRESS_UPDATED', [245, 300]];
  await casting.castMedia(media);
  // The new video was to start at 7, so 245 is still the place in the old one. It is held back
  // until a media status has come, for which 'loading' is enough.
  expect(emit(progress)).toEqual([]);
  expect(emit(status('loading'), progress)).toContainEqual(['onMediaProgressUpdated', 245]);
});

test('a television that does not take what it is sent, and plays on, is followed again', async () => {
  const progress = ['MEDIA_PROGRESS_UPDATED', [245, 300]];
  let reject;
  const untilRefused = new Promise((_, refuse) => (reject = refuse));
  client.loadMedia.mockRejectedValueOnce(new Error('replaced')).mockReturnValueOnce(untilRefused);
  // Both are sent before either is answered, so the first refusal arrives while the second is
  // still open.
  const [first, second] = [casting.castMedia(media), casting.castMedia(media)];
  await expect(first).rejects.toThrow('replaced');
  // The refusal of a video that has been replaced must not bring the positions back. They return
  // only when the latest one is refused too.
  expect(emit(progress)).toEqual([]);
  reject(new Error('timed out'));
  await expect(second).rejects.toThrow('timed out');
  expect(emit(progress)).toEqual([['onMediaProgressUpdated', 245]]);
});

test('what another phone sends to the same television is not taken for the own video', async () => {
  const progress = ['MEDIA_PROGRESS_UPDATED', [60, 90]];
  await casting.castMedia(media);
  expect(client.loadMedia.mock.lastCall[0].mediaInfo.contentId).toBe(media.mediaUrl);
  // Until the own video has been seen, another contentId is only what was on before, and no end. A
  // bare name gives just its first letter here, which does no harm, as an end comes as a pair.
  expect(emit(playing('https://box.test/before'), playing(media.mediaUrl)).map(([name]) => name)).not.toContain(
    'onMediaPlaybackEnded',
  );
  // Once the own video has played, another contentId ends it as failed, and the position 60 that
  // follows is dropped. Only sending the video again lets positions through.
  expect(emit(playing('https://box.test/other'), progress)).toEqual([
    ['onMediaPlaybackEnded', { playerState: 1, hasFailed: true }],
  ]);
  await casting.castMedia(media);
  expect(emit(playing(media.mediaUrl), progress)).toContainEqual(['onMediaProgressUpdated', 60]);
});

test('the button is the system’s', () => {
  render(createElement(SystemCastButton, { label: 'Cast', color: 'white' }));
  expect(screen.getByLabelText('Cast').type).toBe('RNGoogleCastButton');
});
