/*
 * Checks, without dispatching anything, which address a video gets for a chosen stream and the
 * height at which casting begins.
 */
import { expect, test } from 'vitest';
import { type Choice, getCastInitialRes, streamOf } from './handOver';

const source = { baseUrl: 'https://box.test', token: 'secret', id: 'a' };
const choice = (resolution: Choice['resolution'], maxResolution: number | null = 720): Choice => ({
  isDirectUri: true,
  isOptimized: false,
  isShowResolutionOptions: true,
  maxResolution,
  resolution,
});
/**
 * The offset is the position of 30 seconds passed to `streamOf`, in milliseconds. Whole addresses
 * are compared, so the order of the parameters counts too.
 */
const converted = (resolution: string) =>
  `video?videoCodec=h264&container=fmp4&audioCodec=aac&resolution=${resolution}&startOffset=30000&access_token=secret`;

// A converted stream needs a height. 'original' is no number, so the fourth row takes the highest
// one up to 720. With a maximum of null no height is left, and the last row falls back to 480.
test.each([
  ['video/mp4', choice('original'), 'content?access_token=secret', true],
  ['video/mp4', choice('optimized'), converted('optimized'), false],
  ['video/x-msvideo', choice(360), converted('360p-high'), false],
  ['video/x-matroska', choice('original'), converted('720p-high'), false],
  ['video/x-msvideo', choice(undefined, null), converted('480p-high'), false],
])('the address of %s, case %#', (mimeType, chosen, tail, isDirectUri) => {
  const url = `https://box.test/sdk/v2/files/a/${tail}`;
  expect(streamOf({ mimeType }, source, chosen, 30)).toEqual({ url, isDirectUri });
});

// The height drops only if it is above 480, the bit rate is over the threshold and the way is not
// internal. 4000 is not over it, and 'original' becomes NaN, which is greater than nothing.
test.each([
  [720, 5000, 'proxyURL', 480],
  [720, 5000, 'internalURL', 720],
  [720, 4000, 'proxyURL', 720],
  ['original', 5000, 'proxyURL', 'original'],
] as const)('%s at a bit rate of %s over %s starts at %s', (resolution, bitRate, way, first) => {
  expect(getCastInitialRes({ mimeType: 'video/mp4', video: { bitRate } }, choice(resolution), way)).toBe(first);
});
