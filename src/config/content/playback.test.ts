/*
 * Checks which phones are taken to play HEVC and H.264 videos as they are, and which Apple devices
 * can save HEIC pictures. The first two groups pass the phone as an argument and share one loaded
 * module. The HEIC check takes no argument and reads the phone's constants, so each of its rows
 * loads the module anew through loadAs.
 */
import { beforeAll, expect, test } from 'vitest';
import { loadAs } from '../loadAs';

/**
 * Only the type is imported here. The module itself arrives in beforeAll, so nothing may use this
 * variable while the rows are being collected.
 */
let playback: typeof import('./playback');

beforeAll(async () => {
  playback = await loadAs({}, () => import('./playback'));
});

// The rows sit on both sides of a limit: SM-G935F yields the digits 935, above 930, while SM-G920F
// yields 920. EVA-L09 is listed by name and EVA-L10 is not.
test.each([
  ['samsung', 'SM-G935F', true],
  ['samsung', 'SM-G920F', false],
  ['samsung', 'SAMSUNG-SM-N910A', true],
  ['HUAWEI', 'EVA-L09', true],
  ['HUAWEI', 'EVA-L10', false],
  ['OnePlus', 'ONEPLUS A5000', true],
  ['OnePlus', 'ONEPLUS A3000', false],
  ['Google', 'G-2PW4100', true],
  ['moto', 'g5', false],
  ['Fairphone', 'FP4', false],
])('HEVC as it is on %s %s: %s', (manufacturer, model, expected) => {
  expect(playback.canAndroidPlayHeic({ manufacturer, model })).toBe(expected);
});

/**
 * In lower case this pair is in the table of weak models, so resolution, frame rate and bit rate
 * decide.
 */
const WEAK = { manufacturer: 'Samsung', model: 'Galaxy J5' };
/**
 * Held back by a Zeph Plus box only; the figures of the video do not matter.
 */
const MOTO = { manufacturer: 'Moto', model: 'Z Play' };
const STRONG = { manufacturer: 'Google', model: 'Pixel 8' };

// At 1440 a weak phone needs 30 frames and a bit rate of 14 or 28. At 1080 with 30 frames it is
// the other way round: 16 and 48 are refused, and 20 passes.
test.each([
  { phone: WEAK, resolution: 1440, bitRate: 28, frameRate: 30, expected: true },
  { phone: WEAK, resolution: 1440, bitRate: 28, frameRate: 60, expected: false },
  { phone: WEAK, resolution: 2160, bitRate: 28, frameRate: 30, expected: false },
  { phone: WEAK, resolution: 1080, bitRate: 16, frameRate: 30, expected: false },
  { phone: WEAK, resolution: 1080, bitRate: 20, frameRate: 30, expected: true },
  { phone: WEAK, resolution: 720, bitRate: 16, frameRate: 30, expected: true },
  { phone: STRONG, resolution: 2160, bitRate: 90, frameRate: 60, expected: true },
  { phone: MOTO, resolution: 720, bitRate: 16, frameRate: 30, expected: true },
  { phone: MOTO, resolution: 720, bitRate: 16, frameRate: 30, expected: false, box: 'zephplus2' },
])('H.264 as it is on $phone.model: $resolution, $bitRate, $frameRate, $box: $expected', (row) => {
  const { phone, resolution, bitRate, frameRate, expected, box = 'zeph' } = row;
  expect(playback.canPlayHighProfileVideo(box, resolution, bitRate, frameRate, phone)).toBe(expected);
});

// An iPhone must be above generation 8, an iPad above 6, and the system above 10. The system's
// number is read up to a dot, so "12" without one counts as 0.
test.each([
  ['iPhone9,1', '13.4', true],
  ['iPhone8,4', '13.4', false],
  ['iPhone17,3', '12', false],
  ['iPhone9,1', '10.3.3', false],
  ['iPad7,1', '13.4', true],
  ['iPad6,3', '13.4', false],
])('HEIC pictures on %s with iOS %s: %s', async (modelId, systemVersion, expected) => {
  const phone = { os: 'ios', modelId, systemVersion } as const;
  const { getIsHeicSupportedDevice } = await loadAs({ phone }, () => import('./playback'));
  expect(getIsHeicSupportedDevice()).toBe(expected);
});
