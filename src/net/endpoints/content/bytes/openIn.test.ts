/*
 * Tests how copies of files are put on the phone for other apps: their names, where they go on
 * each platform, and what remains after a failure or a cancellation. Most tests go through
 * startOpening, which starts the app with a simulated box and disk and hands out short calls for
 * opening files and looking at the results.
 */
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startCalls } from '@/app/testing/starts/startCalls';
import { NETWORK } from '@/store/types/app/connection';
import { UI } from '@/store/types/app/ui';
import { stripUnsafeSymbols } from './openIn';

// Dots before the last become underscores, and so does each unsafe character. The emoji yields
// two, because the pattern has no "u" flag and sees two code units. A name without a dot is all
// extension, hence ".README".
test.each([
  ['Holiday photo.final.JPG', 'Holiday photo_final.JPG'],
  ['Café: 50% off.pdf', 'Caf__ 50_ off.pdf'],
  ['README', '.README'],
  ['😀,=&[]{};+^$@`.a', '_______________.a'],
  ['../../x\\y.a/b\n', '______x_y.a_b_'],
  ['.', '_'],
  ['..', '_.'],
])('the file %j is saved as %j', (name, safe) => {
  expect(stripUnsafeSymbols(name)).toBe(safe);
});

async function startOpening(setting?: Setting) {
  const { app, at, base, token, copies } = await startCalls(setting);
  // A time-out is told with the request's log record, which would wait behind the records of the start.
  await app.advance(20_000);
  const { disk } = app.phone;
  const id = app.state.media.files?.[0]?.id ?? '';
  const count = (type: string) => app.told.filter((told) => told.type === type).length;
  return {
    app,
    copies,
    disk,
    open: (name = 'My photo.jpg') => copies.openIn(...at, '', id, name, { name }),
    // This call takes the token before the base, unlike openIn.
    openShared: () => copies.openInSharedFile(token, base, id, 'Shared.jpg', {}),
    kept: () => [...disk.stored.keys()],
    /** How often the screen was told to stop waiting, and how often the box was taken for lost. */
    async told() {
      await app.advance(5000);
      return { cancels: count(UI.CANCEL_EXPORT_FILE), timeOuts: count(NETWORK.REQUEST_GOT_TIMEDOUT) };
    },
  };
}

test('Android keeps its copies and overwrites none, and a good download is no time-out', async () => {
  const { app, copies, disk, open, openShared, told } = await startOpening();
  await disk.files.write('/Download/My_photo.jpg', 'in use');

  // The wanted name is on the disk already. The first call reserves "_1", and the second finds
  // that one being written and moves on to "_2".
  expect(await Promise.all([open(), open()])).toEqual(['/Download/My_photo_1.jpg', '/Download/My_photo_2.jpg']);
  expect(await disk.files.read('/Download/My_photo.jpg')).toBe('in use');
  await copies.deleteLocalCachedFile('/Download/My_photo_1.jpg');
  expect(disk.stored.get('/Download/My_photo_1.jpg')?.content.toString('hex', 0, 2)).toBe('ffd8');
  expect(await openShared()).toBe('/Download/Shared.jpg');

  // The person's own files are fetched at v2, and the shared one at v3.
  const versions = app.box.requests('/content?access_token=').map(({ address }) => /sdk\/(v\d)/.exec(address)?.[1]);
  expect(versions).toEqual(['v2', 'v2', 'v3']);
  expect(await told()).toEqual({ cancels: 0, timeOuts: 0 });
});

test('iOS writes to its cache, and removes a copy after use', async () => {
  const { copies, open, kept } = await startOpening({ os: 'ios' });
  // The first download has released its path before the second starts, and iOS does not look for
  // leftovers, so the same name is used twice.
  expect([await open(), await open()]).toEqual(['/cache/My_photo.jpg', '/cache/My_photo.jpg']);
  await copies.deleteLocalCachedFile('/cache/My_photo.jpg');
  expect(kept()).toEqual([]);
});

// A 404 still gives the log record a status, so it is no time-out. A cut connection gives none and
// counts as one.
test.each([
  [{ status: 404 }, 0],
  [{ isCut: true }, 1],
])('a download that meets %j leaves only what was there before', async (fault, timeOuts) => {
  const { app, disk, open, kept, told } = await startOpening();
  await disk.files.write('/Download/My_photo.jpg', 'in use');
  app.box.faults.add({ match: '/content', ...fault });
  expect(await open()).toBeInstanceOf(Error);
  expect(kept()).toEqual(['/Download/My_photo.jpg']);
  expect(await told()).toEqual({ cancels: 1, timeOuts });
});

test('cancelling ends the download that was started last, and no other', async () => {
  const { app, copies, open, kept, told } = await startOpening();
  app.box.faults.add({ match: '/content', delayMs: 500 });
  const both = Promise.all([open('a.jpg'), open('b.jpg')]);
  await app.settle();
  copies.cancelOpenIn();
  // This moves the clock past the delay of 500 ms, so it comes before the wait for both downloads.
  expect(await told()).toEqual({ cancels: 1, timeOuts: 0 });
  expect(await both).toEqual(['/Download/a.jpg', expect.any(Error)]);
  expect(kept()).toEqual(['/Download/a.jpg']);
});

test('a file fits into more than its size, and a phone that does not tell yields the failure', async () => {
  const { copies, disk } = await startOpening();
  vi.spyOn(disk.files, 'freeSpace').mockResolvedValue(100);
  expect([await copies.checkFreeSpace(99), await copies.checkFreeSpace(100)]).toEqual([true, false]);
  vi.spyOn(disk.files, 'freeSpace').mockRejectedValue(new Error('unknown'));
  expect(await copies.checkFreeSpace(1)).toEqual(new Error('unknown'));
});
