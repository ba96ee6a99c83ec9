import { act, render } from '@testing-library/react';
import type { ImageErrorEventData, ImageProps, ImageURISource } from 'react-native';
import { expect, test, vi } from 'vitest';
import { onLoadedState } from '@/store/rootReducer';
import { initialState } from '@/store/state';
import { withStore } from '../testing/withStore';

const images = vi.hoisted(() => [] as ImageProps[]);
vi.mock('react-native', async (original) => ({
  ...(await original<object>()),
  Image: (props: ImageProps) => {
    images.push(props);
    return null;
  },
}));

// With its ending, or the browser's picture would be taken.
const { Picture } = await import('./Picture.tsx' as './Picture');

vi.useFakeTimers();

const tokenState = (idToken: string) => ({
  session: { ...initialState.session, sessionId: 'one', token: { idToken } },
});
const lastSource = () => images.at(-1)?.source as ImageURISource;

test.each([
  ['iOS', { responseCode: 401, error: 'refused' }],
  ['Android', { error: 'Unexpected HTTP code Response{protocol=h2, code=401, message=, url=https://box/1}' }],
])('a phone asks again for a refused picture with the next token: %s', async (_, nativeEvent: ImageErrorEventData) => {
  const onError = vi.fn();
  const { element, store } = withStore(<Picture uri="https://box/1" onError={onError} />, { state: tokenState('old') });
  render(element);
  const { uri, headers } = lastSource();
  expect(headers).toEqual({ Authorization: 'Bearer old' });
  expect(uri).not.toContain('old');

  act(() => {
    images.at(-1)?.onError?.({ nativeEvent } as never);
  });
  expect(onError).toHaveBeenCalledWith(401);
  store.dispatch(onLoadedState(tokenState('new')));
  await act(() => vi.advanceTimersByTimeAsync(2_000));
  expect(lastSource().headers).toEqual({ Authorization: 'Bearer new' });
});
