/*
 * Runs the casting reducers directly on hand-made states, to pin how reported positions are read
 * and what of the record outlives a new video, a reset or a failure.
 */
import { expect, test } from 'vitest';
import { chromecast } from '@/store/actions/content/viewer';
import { castMediaInfo as empty } from '@/store/state/content/viewer';
import { castingSlices } from './state';

const { castMediaInfo, chromecastRemote } = castingSlices;
const playing = { ...empty, videoId: 'a', duration: 100, progress: 40, resolution: 720, chromecastPaused: false };

// With 40 of 100 seconds played, a report of 2 is still within the start of a stream, so the old
// position moves on by one to 41. A report of 3 is past that and is taken as it is. At 100 the
// video is over, so even 2 is believed.
test.each([
  ['a stored file is rounded up', { isDirectUri: true }, 12.2, 13],
  ['no number is the start of a stored file', { isDirectUri: true }, Number.NaN, 0],
  ['the first seconds of a stream count on', {}, 2, 41],
  ['they count from nothing', { progress: null }, 0, 1],
  ['later ones are believed', {}, 3, 3],
  ['so are the first after the end', { progress: 100 }, 2, 2],
])('progress: %s', (_, before, reported, progress) => {
  expect(castMediaInfo({ ...playing, ...before }, chromecast.onChromecastProgress(reported)).progress).toBe(progress);
});

test('only the same video keeps its position, and only an idle television clears the record', () => {
  const cast = (videoId: string) => castMediaInfo(playing, chromecast.onCastMedia({ videoId }));
  // The action names only the video, so the resolution falls back to its initial 0, while the
  // position and the pause are carried over from the state.
  expect(cast('a')).toMatchObject({ progress: 40, resolution: 0, chromecastPaused: false });
  expect(cast('b').progress).toBe(0);
  const reset = (playerState: number) => castMediaInfo(playing, chromecast.onChromecastReset({ playerState }));
  expect([reset(1), reset(3)]).toEqual([empty, playing]);
});

// The first reset stores 40 and drops the video's id. The second finds no id and so keeps the 40,
// where it would otherwise take the 90 reported in between.
test('where a video was cut short stays known, whatever is then told of another phone’s video', () => {
  const cutShort = chromecast.onChromecastReset({ playerState: 1, hasFailed: true });
  const told = [cutShort, chromecast.onChromecastProgress(90), cutShort] as const;
  expect(told.reduce<typeof playing | typeof empty>(castMediaInfo, playing).failedAt).toBe(40);
});

test('a press of the cast’s bar over the photos is remembered until it is taken back', () => {
  const pressed = chromecastRemote(undefined, chromecast.onChromecastRemotePressedInMediaView(true));
  const over = chromecastRemote(pressed, chromecast.onChromecastRemotePressedInMediaView(false));
  expect([pressed, over]).toEqual([{ fromMediaView: true }, { fromMediaView: false }]);
});
