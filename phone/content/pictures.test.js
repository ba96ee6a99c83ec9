/*
 * Renders pictures, avatars, the picker grid and the large preview with a fake expo-image, and
 * looks at the props that reach the native view. The components read state both from the Provider
 * and from the bound store, so several tests give the same small store to both. Retries and the
 * emptying of the caches are tested beside them, without a view or by counting timers.
 */
import { fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { PixelRatio, Platform, StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { Touchable } from '@/components/button/Touchable';
import { clearPictures } from '@/components/pictures/loading/clearPictures';
import { NO_ANSWER, untilRetry } from '@/components/pictures/loading/untilRetry';
import { LocalImage, Picture } from '@/components/pictures/Picture';
import { usePreview } from '@/components/pictures/preview';
import { UserAvatar } from '@/components/pictures/UserAvatar';
import { useAlbumRowSizes } from '@/features/albums/tiles';
import { PickerGrid } from '@/features/uploads/picker/PickerGrid';
import { VideoSurface } from '@/platform/playback';
import { bindStore } from '@/store/access';
import { initialState } from '@/store/state';

// The signal that React Native gives the app in place of Node's.
const { AbortController } = require('abort-controller/dist/abort-controller');

test('the wait for a picture that is given up ends with an error, though the signal has no reason', async () => {
  const wish = new AbortController();
  // The failure has no answer from a server, so the wait would end by itself only after a delay.
  // The abort has to end it at once.
  const waiting = untilRetry({ status: NO_ANSWER, token: 'token', failures: 1 }, wish.signal);
  wish.abort();
  // This signal knows no reason, so passing its reason on would reject with undefined, and code
  // that reads a message from the error would break.
  await expect(waiting).rejects.toBeInstanceOf(Error);
});

test('a cache that cannot be emptied is reported, and the other is emptied all the same', async () => {
  const dispatch = jest.fn();
  bindStore({ dispatch });
  const failure = new Error('No room');
  jest.spyOn(Image, 'clearMemoryCache').mockRejectedValue(failure);
  const clearDiskCache = jest.spyOn(Image, 'clearDiskCache').mockResolvedValue(true);
  // Nothing is returned to wait for, hence the turn of the event loop below, in which both
  // promises settle.
  clearPictures();
  await new Promise(setImmediate);
  expect(clearDiskCache).toHaveBeenCalled();
  // One report, for the one cache that failed, with the error itself as payload.
  expect(dispatch.mock.calls).toEqual([[expect.objectContaining({ payload: failure })]]);
});

test('a photo that was edited since shows anew in the picker, though its id is the same', () => {
  // A store that stands still: the state stays as it began, nobody is notified and actions vanish.
  const store = { getState: () => initialState, subscribe: () => () => {}, dispatch() {} };
  const step = jest.fn();
  const grid = (uri, modified) => {
    const file = { id: '1', uri, fileName: 'IMG_1.HEIC', timeStamp: 0, modified };
    return (
      <Provider store={store}>
        <PickerGrid step={step} rows={[{ rowId: '1', day: 0, files: [file] }]} />
      </Provider>
    );
  };
  const { rerender } = render(grid('ph://1', 1000));
  const shown = (uri, modified) => {
    rerender(grid(uri, modified));
    return screen.UNSAFE_getByType(Image).props.source;
  };
  const [before, after] = [1000, 2000].map((modified) => shown('ph://1', modified));
  // The same photo with the same time must give the same source again. A key that changed at each
  // render would also pass the checks below, but would make the cache useless.
  expect(shown('ph://1', 1000)).toEqual(before);
  expect(after.uri).toBe('ph://1');
  expect(after.cacheKey).not.toBe(before.cacheKey);

  // For the library of Android the package heeds no `cacheKey`.
  const addresses = [1000, 2000].map((modified) => new URL(shown('content://media/1', modified).uri));
  // The path still names the same item of the library, so the time of the change has to stand
  // elsewhere in the address.
  expect(addresses.map(({ pathname }) => pathname)).toEqual(['/1', '/1']);
  expect(addresses[0].href).not.toBe(addresses[1].href);
});

test('a look through the library of an iPhone stores nothing beside the pictures of the box', () => {
  render(<LocalImage uri="ph://1" />);
  // A missing policy counts as disk, which is the default of expo-image. The check looks for the
  // word within the value, so 'memory-disk' would count as storing, too.
  const { cachePolicy = 'disk' } = screen.UNSAFE_getByType(Image).props;
  expect(cachePolicy.includes('disk')).toBe(Platform.OS === 'android');
});

test.each([
  ['photo', <Picture key="" uri="https://box.test/1" />],
  ['photo of the phone', <LocalImage key="" uri="ph://1" />],
  ['face', <UserAvatar key="" />],
  ['video', <VideoSurface key="" source={{ uri: 'https://box.test/2', startAt: 0 }} paused />],
])('a %s is no negative where the phone inverts its colours for weak eyes', (_, picture) => {
  const store = { getState: () => initialState, subscribe: () => () => {}, dispatch() {} };
  bindStore(store);
  render(<Provider store={store}>{picture}</Provider>);
  // The prop must be on the outermost view of each of these, whichever component draws the
  // picture.
  expect(screen.root.props.accessibilityIgnoresInvertColors).toBe(true);
});

test('with the letters of the phone at double size no gap opens under an album, whose texts keep theirs', () => {
  // The jest setup of React Native reports a scale of 2. This is checked first, because the limit
  // below would prove nothing at the normal size.
  expect(PixelRatio.getFontScale()).toBe(2);
  const { albumSize, rowHeight } = renderHook(useAlbumRowSizes).result.current;
  expect(rowHeight - albumSize).toBeLessThan(70);
});

test('a picture that fails anew whenever the phone is turned waits but once, and no longer than it shows', () => {
  // Must come before the render, or a timer that starts there would be a real one and missing from
  // the count.
  jest.useFakeTimers();
  const store = { getState: () => initialState, subscribe: () => () => {}, dispatch() {} };
  bindStore(store);
  const { unmount } = render(
    <Provider store={store}>
      <Picture uri="https://box.test/1" />
    </Provider>,
  );
  const idle = jest.getTimerCount();
  const image = screen.UNSAFE_getByType(Image);
  // Two failures in a row on the same mounted picture: the second must replace or join the first
  // wait, so the count rises by one and not by two.
  for (const _ of ['upright', 'turned']) image.props.onError({ error: 'Unexpected status code: 404' });
  expect(jest.getTimerCount()).toBe(idle + 1);
  unmount();
  // Leaving the screen gives the waiting timer back, or it would fire for a picture that is gone.
  expect(jest.getTimerCount()).toBe(idle);
  jest.useRealTimers();
});

test('a photo that new ones have moved from beneath the finger stays large no longer than until the next touch', () => {
  const store = { getState: () => initialState, subscribe: () => () => {}, dispatch() {} };
  function Photo({ place }) {
    const { onLongPress, onLongPressOut, preview } = usePreview();
    // The preview is opened by the touchable but drawn beside it, so it outlives the touchable
    // when that is replaced.
    const show = () => onLongPress({ uri: 'ph://1', isVideo: false, isLocal: true });
    return (
      <>
        <Touchable key={place} accessibilityLabel="Photo" onLongPress={show} onPressOut={onLongPressOut} />
        {preview}
      </>
    );
  }
  const photoAt = (place) => (
    <Provider store={store}>
      <Photo place={place} />
    </Provider>
  );
  const { rerender } = render(photoAt(1));
  fireEvent(screen.getByLabelText('Photo'), 'longPress');
  // The new place is a new key, so the pressed touchable is unmounted and its onPressOut does not
  // come. The preview is still open at this point and has to close by itself.
  rerender(photoAt(2));
  const preview = screen.getByTestId('media-preview');
  // A phone hands a touch on to what lies beneath such a view.
  if (StyleSheet.flatten(preview.props.style).pointerEvents !== 'none') fireEvent(preview, 'touchStart');
  expect(screen.queryByTestId('media-preview')).toBeNull();
});
