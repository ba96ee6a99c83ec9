import { act, render, screen } from '@testing-library/react';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { initialState } from '@/store/state';
import { withStore } from '../testing/withStore';
import { clearPictures } from './loading/clearPictures';
import { Picture } from './Picture';

const signedIn = { state: { session: { ...initialState.session, token: { idToken: 'secret' } } } };
const box = vi.fn(async (_uri: string, _request: RequestInit) => new Response('picture'));
const fade = vi.fn();

beforeAll(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', box);
  // jsdom draws nothing.
  vi.stubGlobal('createImageBitmap', async () => ({ width: 200, height: 200, close() {} }));
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
  HTMLCanvasElement.prototype.animate = fade;
});

beforeEach(async () => {
  clearPictures();
  await vi.advanceTimersByTimeAsync(1_000); // the pause after pictures that were given up at once
  vi.clearAllMocks();
});

const show = (...uris: string[]) =>
  render(
    withStore(
      uris.map((uri, place) => <Picture key={place} uri={uri} label={uri} />),
      signedIn,
    ).element,
  );
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const shown = (label: string) => screen.getAllByLabelText(label).filter((picture) => picture.querySelector('canvas'));

test('a picture is fetched once for all who show it, fades in, and is there at once the next time', async () => {
  const { unmount, container } = show('https://box/1', 'https://box/1');
  expect(shown('https://box/1')).toHaveLength(0);
  await pass(10);
  expect(shown('https://box/1')).toHaveLength(2);
  expect(fade).toHaveBeenCalled();
  expect(container.innerHTML).not.toContain('secret');

  unmount();
  fade.mockClear();
  show('https://box/1');
  expect(shown('https://box/1')).toHaveLength(1);
  expect(fade).not.toHaveBeenCalled();
  expect(box).toHaveBeenCalledOnce();
});

test('a picture that scrolls away is no longer asked for', async () => {
  box.mockReturnValueOnce(new Promise(() => {}));
  const { unmount } = show('https://box/2');
  await pass(10);
  unmount();
  expect(box.mock.calls[0]?.[1].signal?.aborted).toBe(true);
});

test.each([
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), 2, 1],
  ['an answer without the picture', () => Promise.resolve(new Response('', { status: 404 })), 1, 0],
])('after %s', async (_, answer, requests, pictures) => {
  box.mockImplementationOnce(answer);
  show('https://box/3');
  await pass(4_000);
  expect(box).toHaveBeenCalledOnce();
  await pass(60_000);
  expect(box).toHaveBeenCalledTimes(requests);
  expect(shown('https://box/3')).toHaveLength(pictures);
});

test('after a sign-out no picture is left', async () => {
  const { unmount } = show('https://box/4');
  await pass(10);
  unmount();
  clearPictures();
  show('https://box/4');
  expect(shown('https://box/4')).toHaveLength(0);
  await pass(10);
  expect(box).toHaveBeenCalledTimes(2);
});
