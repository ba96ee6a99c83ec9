import { act, render } from '@testing-library/react';
import type { ImageLoadEventData, ImageProps, ImageSource } from 'expo-image';
import { expect, test, vi } from 'vitest';
import { onLoadedState } from '@/store/rootReducer';
import { initialState } from '@/store/state';
import { GivesWay } from '../dialogs/layers';
import { withStore } from '../testing/withStore';

const images = vi.hoisted(() => [] as ImageProps[]);
vi.mock('expo-image', () => ({
  Image: (props: ImageProps) => {
    images.push(props);
    return <hr />;
  },
}));

// With its ending, or the browser's picture would be taken.
const { Picture } = await import('./Picture.tsx' as './Picture');

vi.useFakeTimers();

const tokenState = (idToken: string) => ({
  session: { ...initialState.session, sessionId: 'one', token: { idToken } },
});
const lastSource = () => images.at(-1)?.source as ImageSource;

// The status comes only as part of a message, and each system words it differently: "status code
// 401" and "status code: 401" must both give 401.
test.each([
  ['iOS', 'Download marked as failed because of invalid response status code 401'],
  ['Android', 'Failed to load resource: HttpException(Unauthorized, status code: 401)'],
])('a phone asks again for a refused picture with the next token: %s', async (_, error) => {
  const onError = vi.fn();
  const { element, store } = withStore(<Picture uri="https://box/1" onError={onError} />, { state: tokenState('old') });
  render(element);
  const { uri, headers } = lastSource();
  expect(headers).toEqual({ Authorization: 'Bearer old' });
  // The token travels in the header alone. In the address it would make the same picture look like
  // another one after each renewal.
  expect(uri).not.toContain('old');

  act(() => {
    images.at(-1)?.onError?.({ error });
  });
  expect(onError).toHaveBeenCalledWith(401);
  store.dispatch(onLoadedState(tokenState('new')));
  // The token is looked at once a second, so two seconds are enough to notice the new one.
  await act(() => vi.advanceTimersByTimeAsync(2_000));
  expect(lastSource().headers).toEqual({ Authorization: 'Bearer new' });
});

// The last column says whether the picture has an address before, while and after the page opens.
// Only one that is still to come gives up its address meanwhile; one that has loaded or failed has
// nothing left to fetch and keeps it.
test.each<[string, (image: ImageProps) => unknown, readonly boolean[]]>([
  ['is still to come', () => {}, [true, false, true]],
  [
    'shows',
    (image) => image.onLoad?.({ source: { width: 640, height: 480 } } as ImageLoadEventData),
    [true, true, true],
  ],
  ['was refused', (image) => image.onError?.({ error: 'status code: 404' }), [true, true, true]],
])('a picture that %s, when a page opens over it and has its head start', async (_, happen, expected) => {
  const page = (isOpening: boolean) =>
    withStore(
      <GivesWay value={isOpening}>
        <Picture uri="https://box/2" />
      </GivesWay>,
      { state: tokenState('one') },
    ).element;
  const { rerender, container } = render(page(false));
  const view = container.querySelector('hr');
  const last = () => images.at(-1) as ImageProps;
  await act(async () => void happen(last()));
  const asked: boolean[] = [];
  for (const isOpening of [false, true, false]) {
    rerender(page(isOpening));
    asked.push(!!lastSource().uri);
    // An iPhone says so of a view without an address.
    if (!lastSource().uri) await act(async () => last().onError?.({ error: 'Image url is nil' }));
  }
  expect(asked).toEqual(expected);
  // The same element has to survive all three drawings: the address is taken away and given back
  // without mounting the view anew. The error about the missing address must not count as a
  // failure either, or the last step would not ask again.
  expect(container.querySelector('hr')).toBe(view);
});

test('a picture fades in as it comes from the box, and does not blink when its list is laid out anew', () => {
  // Both rounds mount a picture with the same address. The first has to fade in over 150 ms; by
  // the second it has been loaded once, so its fade lasts 0 ms.
  const fades = ['at first', 'anew'].map(() => {
    render(withStore(<Picture uri="https://box/4" />, { state: tokenState('one') }).element);
    const image = images.at(-1) as ImageProps;
    act(() => image.onLoad?.({ source: { width: 200, height: 200 } } as ImageLoadEventData));
    // Another value would make an iPhone load the picture again.
    expect(images.at(-1)?.transition).toEqual(image.transition);
    return image.transition;
  });
  expect(fades).toEqual([{ duration: 150 }, { duration: 0 }]);
});

// Android says the same in both of its cases, so the progress decides. With 9 of 9 million bytes
// there, the file came whole and cannot be drawn: 415, and no second try. With 4 of 9 million the
// connection broke: 0, and it is fetched again.
test.each([
  ['iOS', 0, 'Downloaded image decode failed', 415, false],
  ['Android', 9_000_000, 'Failed to load resource', 415, false],
  ['Android, cut off', 4_000_000, 'Failed to load resource', 0, true],
])('a photo that the phone cannot draw is not fetched again and again: %s', async (_, loaded, error, status, again) => {
  const onError = vi.fn();
  render(withStore(<Picture uri="https://box/3" onError={onError} />, { state: tokenState('one') }).element);
  const last = () => images.at(-1) as ImageProps;
  if (loaded) last().onProgress?.({ loaded, total: 9_000_000 });
  act(() => void last().onError?.({ error }));
  expect(onError).toHaveBeenCalledWith(status);
  // Counted after the error, whose own drawing is thus left out. A later drawing within the minute
  // means that the picture was asked for again.
  const drawn = images.length;
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(images.length > drawn).toBe(again);
});

test.each<[string, readonly { readonly box?: string; readonly cacheKey?: string }[]]>([
  ['two boxes that have the same address, each in its own home', [{ box: 'home' }, { box: 'parents' }]],
  ['a photo before and after somebody has turned it on a computer', [{ cacheKey: '/1 1' }, { cacheKey: '/1 6' }]],
])('a phone does not mistake the pictures of %s', (_, pictures) => {
  const uri = 'https://192.168.1.20/1?size=720h';
  // Each case varies one thing: the first only the box, the second only the `cacheKey`, with the
  // box left at 'home'.
  const sources = pictures.map(({ box = 'home', cacheKey }) => {
    const session = { ...initialState.session, currentDeviceID: box };
    render(withStore(<Picture uri={uri} cacheKey={cacheKey} />, { state: { session } }).element);
    return lastSource();
  });
  // On the disk it goes by the `cacheKey`, but in its memory Android compares nothing except the address and the headers.
  for (const field of ['cacheKey', 'uri'] as const)
    expect(new Set(sources.map((source) => source[field])).size).toBe(2);
  // What stands after the `#` is never sent.
  expect(sources.map((source) => source.uri?.split('#')[0])).toEqual([uri, uri]);
});
