import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { t } from '@/i18n/t';
import { store } from '@/store/access';
import { onLoadedState } from '@/store/rootReducer';
import { initialState } from '@/store/state';
import { Rows } from '../rows/Rows';
import { withStore } from '../testing/withStore';
import { finerSize } from './FinerPicture';
import { clearPictures } from './loading/clearPictures';
import { MediaFileThumbnails, type ThumbnailProps } from './MediaFileThumbnails';
import { usePreview } from './preview';
import { type ThumbnailFile, thumbnailSource } from './thumbnailSource';

const world = vi.hoisted(() => ({ isOnline: true }));
vi.mock('@/store/selectors', async (original) => ({
  ...(await original<object>()),
  getIsOnline: () => world.isOnline,
}));

const box = vi.fn<(uri: string) => Promise<Response>>();

beforeAll(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', box);
  vi.stubGlobal('createImageBitmap', async () => ({ width: 200, height: 200, close() {} }));
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
  HTMLCanvasElement.prototype.animate = vi.fn();
});

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeEach(async () => {
  clearPictures();
  await pass(1_000);
  box.mockReset().mockImplementation(async () => new Response('picture'));
});

const builders = {
  getThumbnailSource: (id: string, { size, previewHeight }: { size?: string; previewHeight?: number }) => ({
    uri: `https://photos.box/${id}/${size}/${previewHeight}`,
  }),
  getThumbnailOriginalSource: (id: string) => ({ baseImageUri: `https://photos.box/${id}` }),
};

const photo = { id: 'a', name: 'a.jpg', mimeType: 'image/jpeg', image: {} };
const video = (duration?: number) => ({ ...photo, mimeType: 'video/mp4', video: { duration } });

function show(first: Partial<ThumbnailProps>) {
  const { store } = withStore(null, { state: { session: { ...initialState.session, token: { idToken: 'secret' } } } });
  const thumbnail = (props: typeof first) => (
    <Provider store={store}>
      <MediaFileThumbnails width={100} height={100} {...builders} {...props} />
    </Provider>
  );
  const { rerender } = render(thumbnail(first));
  return (props: typeof first) => rerender(thumbnail(props));
}

const showsError = () => !!screen.queryByTestId('photo-placeholder');

test.each<[ThumbnailFile, boolean, object | undefined]>([
  [{ id: 'a', image: { previewSourceHeight: 200 }, uri: 'content://1' }, true, { uri: 'https://photos.box/a' }],
  [{ id: 'a', image: { previewSourceHeight: 479 } }, true, { uri: 'https://photos.box/a' }],
  [{ id: 'a', image: { previewSourceHeight: 480 } }, true, { uri: 'https://photos.box/a/480h/480' }],
  [
    { id: 'a', mimeType: 'video/mp4', image: { previewSourceHeight: 144 } },
    true,
    { uri: 'https://photos.box/a/480h/480' },
  ],
  [{ id: 'a', image: { previewSourceHeight: 0 } }, true, { uri: 'https://photos.box/a/480h/undefined' }],
  [{ id: 'a', image: { width: 1080, height: 2400 } }, true, { uri: 'https://photos.box/a/480h/undefined' }],
  [{ id: 'a', image: { width: 1080, height: 9000 } }, true, { uri: 'https://photos.box/a/200c/undefined' }],
  [
    { id: 'a', image: { width: 9000, height: 1080, orientation: 6 } },
    true,
    { uri: 'https://photos.box/a/200c/undefined' },
  ],
  [{ uri: 'content://1' }, true, { uri: 'content://1', isLocal: true }],
  [{ id: 'a' }, false, { uri: 'https://photos.box/a/480h/undefined' }],
  [{ id: 'a' }, true, undefined],
  [{ image: {} }, false, undefined],
])('the source of %j, with fixed sizes %s', (file, isV3Thumbnails, source) => {
  expect(thumbnailSource(file, { ...builders, size: '480h', tempSizeMax: 50, isV3Thumbnails })).toEqual(source);
});

test.each([
  [{ file: video(0.4) }, '0:01'],
  [{ file: video(3724.6) }, '1:02:05'],
  [{ file: video() }, ''],
  [{ file: video(5), albumThumbnail: true }, ''],
])('a video tells its duration: %#', (props, text) => {
  show(props);
  expect(document.body.textContent).toBe(text);
});

test('a PDF shows the sign of its type, though its box tells of a picture too', () => {
  show({ file: { ...photo, mimeType: 'application/pdf' }, onErrorSource: <p>PDF</p> });
  expect(screen.queryByText('PDF')).not.toBeNull();
});

test('without an answer it shows the error picture and asks eleven times more', async () => {
  box.mockRejectedValue(new TypeError('Failed to fetch'));
  show({ file: photo });
  await pass(4_900);
  expect([showsError(), box.mock.calls.length]).toEqual([true, 1]);
  await pass(300_000);
  expect(box).toHaveBeenCalledTimes(12);
});

test('a picture that has given up behind the login page of a hotel comes with the next news of the network', async () => {
  box.mockRejectedValue(new TypeError('Failed to fetch'));
  show({ file: photo });
  await pass(300_000);
  box.mockImplementation(async () => new Response('picture'));
  await pass(300_000);
  expect(showsError()).toBe(true);
  store.dispatch(onLoadedState({ ...store.getState(), connectionInfo: { ...initialState.connectionInfo } }));
  await pass(6_100);
  expect(showsError()).toBe(false);
});

test('a picture that the box denied is asked for again only when the phone has been offline', async () => {
  box.mockResolvedValueOnce(new Response('', { status: 404 }));
  show({ file: photo });
  await pass(60_000);
  world.isOnline = false;
  await pass(60_000);
  expect([showsError(), box.mock.calls.length]).toEqual([true, 1]);
  world.isOnline = true;
  await pass(6_100);
  expect([showsError(), box.mock.calls.length]).toEqual([false, 2]);
});

test('a picture that scrolled in while the relay could not reach the box comes by itself', async () => {
  box.mockResolvedValueOnce(new Response('', { status: 503 }));
  show({ file: photo });
  await pass(200);
  expect(showsError()).toBe(true);
  await pass(6_100);
  expect([showsError(), box.mock.calls.length]).toEqual([false, 2]);
});

test('a picture comes by itself also when the box takes minutes to start, and asks for little meanwhile', async () => {
  box.mockImplementation(async () => new Response('', { status: 503 }));
  show({ file: photo });
  await pass(300_000);
  expect(box.mock.calls.length).toBeLessThan(15);
  box.mockImplementation(async () => new Response('picture'));
  await pass(31_000);
  expect(showsError()).toBe(false);
});

test('a new address takes the error picture away at once', async () => {
  box.mockResolvedValueOnce(new Response('', { status: 404 }));
  const change = show({ file: photo });
  await pass(200);
  change({ file: { ...photo, id: 'b' } });
  expect(showsError()).toBe(false);
  await pass(200);
  expect(document.querySelector('canvas')).not.toBeNull();
});

test.each([
  ['the own box', { getThumbnailSource: undefined, getThumbnailOriginalSource: undefined }],
  ['that of a friend', {}],
])('a photo that somebody has turned or cropped on a computer shows as it is now, from %s', async (_, addresses) => {
  const held = { ...photo, name: 'a.jpg', size: 4_000_000, image: { width: 4000, height: 3000, orientation: 1 } };
  const turned = { ...held, image: { ...held.image, orientation: 6 } };
  const change = show({ file: held, ...addresses });
  const loads = [];
  for (const file of [
    held,
    // Not every list tells the hash, so the cover of an album would blink at each of its news.
    { ...held, name: 'Lake.jpg', description: 'Lake', custom: 'a1b2' },
    turned,
    { ...turned, size: 3_000_000 },
    { ...turned, size: 3_000_000, image: { ...turned.image, width: 2000 } },
  ]) {
    change({ file, ...addresses });
    await pass(200);
    loads.push(box.mock.calls.length);
  }
  expect(loads).toEqual([1, 1, 2, 3, 4]);
});

/** A thumbnail that grows while a finger rests on it. */
function Held({ file }: { readonly file: ThumbnailFile }) {
  const { onLongPress, onLongPressOut, preview } = usePreview();
  const handlers = { onItemLongPressed: onLongPress, onLongPressOut };
  return [
    <MediaFileThumbnails key="list" width={100} height={100} {...builders} {...{ file, ...handlers }} />,
    preview,
  ];
}

function holding(file: ThumbnailFile) {
  const state = { session: { ...initialState.session, token: { idToken: 'secret' } } };
  return withStore(<Held file={file} />, { state }).element;
}

test('a photo that somebody has turned on a computer is turned under a resting finger, too', async () => {
  const page = (orientation: number) => holding({ ...photo, image: { orientation } });
  const { rerender } = render(page(1));
  const loads = [];
  for (const orientation of [1, 1, 6]) {
    rerender(page(orientation));
    fireEvent.mouseDown(screen.getByRole('button'));
    await pass(1_000);
    fireEvent.mouseUp(screen.getByRole('button'));
    await pass(1_000);
    loads.push(box.mock.calls.filter(([uri]) => uri.includes('1080h')).length);
  }
  expect(loads).toEqual([1, 1, 2]);
});

test.each([
  ['whose session is being renewed', 401, false],
  ['that the box cannot draw', 500, true],
])('a photo under a resting finger %s, with %i, is called broken: %s', async (_, status, isBroken) => {
  box.mockImplementation(async () => new Response(null, { status }));
  render(holding(photo));
  fireEvent.mouseDown(screen.getByRole('button'));
  await pass(1_000);
  expect(!!screen.queryByText(t('image-preview-upload-error'))).toBe(isBroken);
});

test('what shows stays when the caches are emptied, and when select mode begins', async () => {
  const change = show({ file: photo, onItemSelected: () => {} });
  await pass(200);
  const canvas = document.querySelector('canvas');
  clearPictures();
  change({ file: photo, onItemSelected: () => {}, checked: false });
  await pass(200);
  expect(canvas?.isConnected).toBe(true);
  expect(box).toHaveBeenCalledOnce();
});

test('a photo held upright that fills the width of a phone becomes sharp once the person lingers', async () => {
  vi.stubGlobal('devicePixelRatio', 3);
  const upright = { ...photo, image: { width: 4000, height: 3000, orientation: 6, previewSourceHeight: 2160 } };
  const rough = { width: 360, height: 480, close() {} };
  const bitmaps = [rough, rough, rough, { ...rough, width: 810, height: 1080 }];
  vi.stubGlobal('createImageBitmap', async () => bitmaps.shift());
  const asked = () => box.mock.calls.map(([uri]) => uri.split('/').at(-2));
  const isSharp = () => getComputedStyle(screen.getByTestId('finer-picture')).opacity !== '0';

  const change = show({ file: upright, width: 390, height: 390, expectedImageSize: '480h' });
  await pass(300);
  expect(asked()).toEqual(['480h']);
  await pass(1_000);
  // The box has not made it yet, and sends the usual one in its place. Of the next photo it has.
  expect([asked(), isSharp()]).toEqual([['480h', '1080h'], false]);
  change({ file: { ...upright, id: 'b' }, width: 390, height: 390, expectedImageSize: '480h' });
  await pass(300);
  await pass(1_000);
  expect(isSharp()).toBe(true);
});

test('finer photos wait for the usual ones, and for whoever scrolls on', async () => {
  vi.stubGlobal('devicePixelRatio', 3);
  vi.stubGlobal('createImageBitmap', async () => ({ width: 640, height: 480, close() {} }));
  const wide = { ...photo, image: { width: 4000, height: 3000 } };
  const large = { ...builders, file: wide, width: 390, height: 390, expectedImageSize: '480h' } as const;
  const list = { rows: ['a', 'b', 'c'], keyOf: (id: string) => id, heightOf: () => 390, testID: 'list' };
  const renderRow = (id: string) => <MediaFileThumbnails {...large} file={{ ...wide, id }} />;
  const state = { session: { ...initialState.session, token: { idToken: 'secret' } } };
  const finer = () => box.mock.calls.filter(([uri]) => uri.includes('/720h/')).length;
  box.mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3_000));
    return new Response('picture');
  });

  render(withStore(<Rows {...list} renderRow={renderRow} />, { state }).element);
  await pass(2_500);
  expect([box.mock.calls.length, finer()]).toEqual([3, 0]);
  for (let y = 10; y <= 300; y += 10) {
    screen.getByTestId('list').scrollTop = y;
    fireEvent.scroll(screen.getByTestId('list'));
    await pass(100);
  }
  expect([document.querySelectorAll('canvas').length, finer()]).toEqual([3, 0]);
  // The line is slow, so a short stop does not count.
  await pass(1_500);
  expect(finer()).toBe(0);
  await pass(4_000);
  expect(finer()).toBe(3);
});

test.each([
  ['a small cell', 129, {}, undefined],
  ['a wide photo on two thirds of a row', 259, {}, undefined],
  ['one that is upright there', 259, { orientation: 6 }, '720h'],
  ['a wide photo on a whole row', 390, {}, '720h'],
  ['one of which the box has nothing finer', 390, { previewSourceHeight: 600 }, undefined],
])('the finer size for %s', (_, side, image, size) => {
  const file = { image: { width: 4000, height: 3000, ...image } };
  expect(finerSize(file, '480h', { width: side, height: side, pixelRatio: 3 })).toBe(size);
});
