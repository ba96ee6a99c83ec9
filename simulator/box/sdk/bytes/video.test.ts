/*
 * Checks the media a running simulator serves by giving the replies to a real ffmpeg and comparing
 * what it reports with the records and the query. All tests share one simulator, filled with
 * samples before the first of them. The later tests look at running streams and at the probe,
 * without decoding anything.
 */
import { spawnSync } from 'node:child_process';
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import encoder from '@ffmpeg-installer/ffmpeg';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startForTest, type TestSimulator } from '../../../testKit';

vi.setConfig({ testTimeout: 60_000 });

let simulator: TestSimulator;
beforeAll(async () => {
  simulator = await startForTest({ photos: 2 });
  await simulator.controls.addSamples();
});
afterAll(() => simulator.close());

const idOf = (item: string) => simulator.controls.findItem({ item });
/**
 * The token is appended with '&', so the tail must already contain a '?', as in 'content?'.
 */
const get = async (item: string, tail: string, init?: RequestInit) =>
  fetch(`${simulator.box}/sdk/v2/files/${await idOf(item)}/${tail}&access_token=${simulator.token}`, init);

/** What a decoder finds in a reply, having read all of it. */
async function decode(reply: Response) {
  // Each call writes to the same file, so two replies must not be decoded at the same time.
  const [file, bytes] = [join(simulator.data, 'reply'), Buffer.from(await reply.arrayBuffer())];
  await writeFile(file, bytes);
  // The null output decodes everything and keeps nothing; ffmpeg writes its report to stderr.
  const told = spawnSync(encoder.path, ['-i', file, '-f', 'null', '-']).stderr.toString();
  // From 'Video: h264 (High), yuv420p, 480x360' this takes h264, 480 and 360. Without a video
  // stream all three stay undefined, and so does the frame.
  const [, videoCodec, width, height] = /Video: (\w+).*?, (\d+)x(\d+)/.exec(told) ?? [];
  // The last progress time is the length: 00:00:02.97 becomes 3. The pattern only matches times
  // below one minute, so samples have to be shorter than that.
  const seconds = Math.round(Number([...told.matchAll(/time=00:00:([\d.]+)/g)].at(-1)?.[1]));
  const frame = videoCodec && { videoCodec, width: Number(width), height: Number(height) };
  return { size: bytes.length, seconds, audioCodec: /Audio: (\w+)/.exec(told)?.[1], frame };
}

test.each(['Samples/Stored.mp4', 'Samples/Transcoded.avi', 'Music/Morning song.mp3', 'Music/Piano lesson.m4a'])(
  '%s is what its record tells',
  async (item) => {
    const { size, video, audio } = await simulator.ask(`/sdk/v2/files/${await idOf(item)}`);
    const found = await decode(await get(item, 'content?'));
    expect(found).toMatchObject({ size, seconds: (video ?? audio).duration, audioCodec: expect.any(String) });
    if (video) expect(video).toMatchObject({ ...found.frame, audioCodec: found.audioCodec });
  },
);

// Offsets are in milliseconds. 3 seconds left after 17000 and 2 after 18000 both fit a video of 20
// seconds.
test.each([
  ['container=matroska&resolution=360p-low&startOffset=17000', 480, 360, 3],
  ['container=fmp4&resolution=optimized&startOffset=18000', 640, 480, 2],
  ['container=mpegTS&width=320&height=240&startOffset=18000', 320, 240, 2],
])('a stream with %s has that frame, and begins at its offset', async (query, width, height, seconds) => {
  const found = await decode(await get('Samples/Optimized.mp4', `video?${query}`));
  expect(found).toMatchObject({ seconds, audioCodec: 'aac', frame: { videoCodec: 'h264', width, height } });
});

test('the encoder stops when its client leaves, and a cut stream breaks', async () => {
  const { countStreams, cutStreams } = simulator.controls;
  const leaving = new AbortController();
  // fetch resolves with the headers, so the body is still being encoded when the client leaves.
  await get('Samples/Stored.mp4', 'video?resolution=240p', { signal: leaving.signal });
  const staying = await get('Samples/Stored.mp4', 'video?resolution=240p');
  leaving.abort();
  // Polled, because the server notices the abort a little later. The one stream left belongs to
  // the client that stays.
  await expect.poll(() => countStreams()).toBe(1);
  await cutStreams();
  await expect(staying.arrayBuffer()).rejects.toThrow();
});

test('the probe tells what the box can do, or why it will not', async () => {
  const item = 'Samples/Second try.avi';
  // The same file is probed twice, so the unaltered answer has to be checked before setProbe
  // changes it.
  const probe = () => get(item, 'video?checkOnly=true');
  expect(await (await probe()).json()).toEqual({ maxResolution: '720p', optimizedAvailable: false });
  await simulator.controls.setProbe({ item, key: 'errResolutionTooHigh' });
  const refused = await probe();
  expect([refused.status, await refused.json()]).toMatchObject([400, { key: 'errResolutionTooHigh' }]);
});
