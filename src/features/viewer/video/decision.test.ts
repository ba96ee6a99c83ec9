/*
 * Checks the choice of a stream, the reading of heights and the filter for seeks, without a player
 * or a box. Small builders make the file and the box's reply, and a table runs them through
 * `decidePlayback`.
 */
import { expect, test, vi } from 'vitest';
import { decidePlayback, getVideoMaxResolution } from './decision';
import { createSeekFilter } from './seeking';

vi.mock('@/platform/playback', () => ({ mayPlayType: (type: string) => type !== 'video/x-flv' }));

/**
 * `more` is spread last, so a row can replace the sound codec.
 */
const film = (type: string, videoCodec: string, more = {}) => ({
  mimeType: `video/${type}`,
  video: { videoCodec, audioCodec: 'aac', ...more },
});
const offers = (maxResolution?: string, optimizedAvailable?: boolean) => ({
  status: 200,
  body: { maxResolution, optimizedAvailable },
});
/**
 * A refusal matters only if the phone cannot play the file itself: the `errBusy` row still gets
 * the original.
 */
const refuses = (key: string) => ({ status: 400, body: { key } });
const [ORIGINAL, TRANSCODED] = [{ stream: 'original', resolution: 'original' }, { stream: 'transcoded' }];

// The rows follow the order of the choice: optimized, original, refusal, transcoded. In the
// `x-flv` row the box offers 720, yet the transcoded stream starts at 480.
test.each([
  ['the optimized stream comes first', film('mp4', 'h264'), offers('720p', true), {}, { stream: 'optimized' }],
  ['unless it is left aside', film('mp4', 'h264'), offers('720p', true), { prefersOptimized: false }, ORIGINAL],
  ['H.264 is tried in any wrapping', film('x-msvideo', 'h264'), offers('720p'), {}, ORIGINAL],
  ['but not twice', film('x-msvideo', 'h264'), offers('720p'), { isFurtherAttempt: true }, TRANSCODED],
  ['a listed codec in a listed wrapping', film('mp4', 'mpeg4'), refuses('errBusy'), {}, ORIGINAL],
  ['a wrapping that this player lacks', film('x-flv', 'h263'), offers('720p'), {}, { ...TRANSCODED, resolution: 480 }],
  ['an empty profile', film('mp4', 'mpeg4', { videoCodecProfile: '' }), offers('360p'), {}, { resolution: 360 }],
  ['HEVC on a phone without it', film('mp4', 'hevc'), offers(), {}, { ...TRANSCODED, resolution: undefined }],
  [
    'strange sound',
    film('mp4', 'mpeg4', { audioCodec: 'ac3' }),
    offers('720p'),
    {},
    { ...TRANSCODED, hasUnsupportedAudio: true },
  ],
  ['a refusal', film('mp4', 'hevc'), refuses('errFrameRateTooHigh'), {}, { refusal: 'video-frame-rate-too-high' }],
])('%s', (_, file, reply, preference, expected) => {
  // Compares only the fields that a row names.
  expect(decidePlayback(file, reply, '', preference)).toMatchObject(expected);
});

test('only digits and a small p are a height', () => {
  expect(['1080p', '1080', '1080P', 'p', undefined].map(getVideoMaxResolution)).toEqual([1080, null, null, null, null]);
});

test('a seek is dropped when the finger bounces, or when it follows a near one too soon', ({ onTestFinished }) => {
  vi.useFakeTimers({ toFake: ['performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const { accepts } = createSeekFilter();
  // `ms` counts from the previous call, not from the start.
  const after = (ms: number, position: number, isAtEnd = false) => {
    vi.advanceTimersByTime(ms);
    return accepts(position, isAtEnd);
  };
  // One filter sees all six in turn, at 0, 200, 600, 900, 1300 and 1700 ms. Position 20 is dropped
  // at 600 but taken at 900.
  const taken = [after(0, 10), after(200, 2000), after(400, 20), after(300, 20), after(400, 1020), after(400, 0, true)];
  expect(taken).toEqual([true, false, false, true, true, true]);
});
