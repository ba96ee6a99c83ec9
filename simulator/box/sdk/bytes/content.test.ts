// @vitest-environment node
import { createHash } from 'node:crypto';
import { cp, mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { readExifDate } from '../../../library/exif';
import { signIn, startForTest, type TestSimulator } from '../../../testKit';

/**
 * A reply can be read only once, so tests that compare it several times keep the buffer.
 */
const bytes = async (reply: Response) => Buffer.from(await reply.arrayBuffer());

// The tests share one simulator and only read from it, so their order does not matter.
describe('a photo of the sample library', () => {
  let simulator: TestSimulator;
  let photo: { id: string; size: number; name: string; image: { date: string; width: number; height: number } };
  let address: string;
  beforeAll(async () => {
    simulator = await startForTest({ photos: 1 });
    [photo] = (await simulator.ask('/sdk/v2/filesSearch/mediaTime')).files;
    address = `${simulator.box}/sdk/v3/files/${photo.id}/content`;
  });
  afterAll(() => simulator.close());

  test('is a JPEG file as its record says, whole and in parts', async () => {
    // The token stands in the query here, with no header, as in a plain link.
    const reply = await fetch(`${address}?download=true&access_token=${simulator.token}`);
    const file = await bytes(reply);
    const { format, width, height, exif } = await sharp(file).metadata();
    expect({ format, width, height }).toEqual({ format: 'jpeg', width: photo.image.width, height: photo.image.height });
    // The size and the date in the record have to agree with the file itself, the date with its
    // EXIF data.
    expect([file.length, readExifDate(exif as Buffer)]).toEqual([photo.size, Date.parse(photo.image.date)]);
    expect(reply.headers.get('content-disposition')).toContain(photo.name);

    const ask = (headers: Record<string, string>) => fetch(address, { headers: { ...simulator.headers, ...headers } });
    // Both ends of a range count, so 10-19 is ten bytes, while the end of `subarray(10, 20)` is
    // left out.
    const part = await ask({ range: 'bytes=10-19' });
    expect([part.status, await bytes(part)]).toEqual([206, file.subarray(10, 20)]);
    expect(await bytes(await ask({ range: 'bytes=-5' }))).toEqual(file.subarray(-5));
    // The last byte is at `length - 1`, so this range begins just past the end.
    expect((await ask({ range: `bytes=${file.length}-` })).status).toBe(416);
    expect((await ask({ 'if-none-match': reply.headers.get('etag') as string })).status).toBe(304);
  });

  // Only the measures given are compared: `480h` leaves the width open. In the last row a minimum
  // height of 500 is met by a picture 720 high.
  test.each([
    ['v3', 'size=200c&tempSizeMax=50', { width: 200, height: 200 }],
    ['v3', 'size=480h', { height: 480 }],
    ['v2', 'minWidth=200&minHeight=200', { width: 200, height: 200 }],
    ['v2', 'allowTemporary=false&minWidth=300&minHeight=500', { height: 720 }],
  ])('has previews: %s %s', async (version, query, size) => {
    const reply = await fetch(`${address.replace('v3', version)}?${query}`, { headers: simulator.headers });
    expect(await sharp(await bytes(reply)).metadata()).toMatchObject(size);
  });

  // A missing or spoilt token gives 401, while somebody who is signed in but no member gets 403.
  // The last check shows that a token in the query, good enough for content, is not accepted by
  // the device route.
  test('is shown to the family only', async () => {
    const stranger = await signIn(simulator.url, 'stranger@example.com');
    const status = async (url: string, token = '') =>
      (await fetch(url, token ? { headers: { authorization: `Bearer ${token}` } } : {})).status;
    expect(await status(address)).toBe(401);
    expect(await status(`${address}?access_token=${simulator.token}x`)).toBe(401);
    expect(await status(address, stranger.access_token)).toBe(403);
    expect(await status(`${simulator.box}/sdk/v1/device?access_token=${simulator.token}`)).toBe(401);
  });
});

describe('a folder of pictures on this computer', () => {
  let simulator: TestSimulator;
  let folder: string;
  let camera: Buffer;
  let hasOddName: boolean;
  const said: string[] = [];
  beforeAll(async () => {
    folder = await mkdtemp(join(tmpdir(), 'pictures-'));
    // Stored 900 wide and 600 high, but orientation 6 means a quarter turn, so upright it is 600
    // by 900.
    camera = await sharp({ create: { width: 900, height: 600, channels: 3, background: '#3a7' } })
      .withMetadata({ orientation: 6 })
      .withExifMerge({ IFD2: { DateTimeOriginal: '2021:05:06 07:08:09' } })
      .jpeg()
      .toBuffer();
    await mkdir(join(folder, 'trip'));
    await writeFile(join(folder, 'trip', 'turned.jpg'), camera);
    // The first 80 percent of the bytes keep the header, so this picture is still expected among
    // the files and has to give a preview.
    await writeFile(join(folder, 'half.jpg'), camera.subarray(0, camera.length * 0.8));
    await writeFile(join(folder, 'broken.jpg'), 'no picture');
    await writeFile(join(folder, 'notes.txt'), 'no picture either');
    // The hidden copy must appear neither in the listing nor in the line about what is left out.
    await cp(join(folder, 'trip', 'turned.jpg'), join(folder, '.hidden.jpg'));
    await writeFile(join(folder, 'phone.heic'), 'a picture of another kind');
    const old = sharp(camera).withExif({ IFD2: { DateTimeOriginal: '1965:05:06 07:08:09' } });
    await old.toFile(join(folder, 'wedding.jpg'));
    // Some file systems refuse a name that is not UTF-8.
    hasOddName = await mkdir(Buffer.concat([Buffer.from(join(folder, 'caf')), Buffer.of(0xe9)])).then(
      () => true,
      () => false,
    );
    // The spy has to be in place before the start, because that is when the line about the folder
    // is written.
    const warn = vi.spyOn(console, 'warn').mockImplementation((line) => said.push(line));
    simulator = await startForTest({ folder });
    warn.mockRestore();
  });
  afterAll(async () => {
    // The simulator is closed first, so that it is not running on a folder that has gone.
    await simulator.close();
    await rm(folder, { recursive: true });
  });

  test('says in one line what it leaves out, and why', () => {
    // The replacement character stands for the byte that could not be decoded.
    const unread = hasOddName ? '1 cannot be read ("caf\uFFFD"); ' : '';
    const unshown = '3 cannot be shown ("broken.jpg", "notes.txt", "phone.heic")';
    expect(said).toEqual([`Left out of the folder: ${unread}${unshown}; 1 taken before 1970 ("wedding.jpg").`]);
  });

  test('is served with the dates and the orientation of the camera, and left as it is', async () => {
    const { files } = await simulator.ask('/sdk/v2/filesSearch/mediaTime');
    // Both pictures carry the same camera date, so the names are sorted to make the order certain.
    expect(files.map(({ name }: { name: string }) => name).sort()).toEqual(['half.jpg', 'turned.jpg']);
    const turned = files.find(({ name }: { name: string }) => name === 'turned.jpg');
    // The height is that of the upright picture, which is the stored width. The camera's time
    // names no zone and is taken as UTC.
    expect(turned.image).toMatchObject({ date: '2021-05-06T07:08:09Z', orientation: 6, previewSourceHeight: 900 });

    for (const { id } of files) {
      // `fetch` takes the simulator itself as its options and finds the `headers` there. At a
      // height of 480 the upright 600 by 900 shrinks to a width of 600 × 480 / 900 = 320.
      const preview = await fetch(`${simulator.box}/sdk/v3/files/${id}/content?size=480h`, simulator);
      expect(await sharp(await bytes(preview)).metadata()).toMatchObject({ width: 320, height: 480 });
    }
    const original = await fetch(`${simulator.box}/sdk/v3/files/${turned.id}/content`, simulator);
    // Comparing hashes shows that the original is served byte for byte, still unturned, and that
    // the file on the disk has not changed. A mismatch then prints two short texts instead of
    // whole pictures.
    const hash = (data: Buffer) => createHash('sha256').update(data).digest('hex');
    expect(hash(await bytes(original))).toBe(hash(camera));
    expect(hash(await readFile(join(folder, 'trip', 'turned.jpg')))).toBe(hash(camera));
  });
});
