/*
 * Checks which source `UserAvatar` hands to the image when an address fails, changes or is empty.
 * The mocked `Image` draws nothing and records its props in `images`; `shown` reads the newest
 * source back, and calling the newest `onError` plays a failed load. The tests share that list
 * without emptying it, so they look at its last entry.
 */
import { act, render } from '@testing-library/react';
import type { ImageProps } from 'react-native';
import { expect, test, vi } from 'vitest';
import { USER_PIC_PLACEHOLDER } from '@/config/constants';
import { initialState } from '@/store/state';
import { withStore } from '../testing/withStore';
import { type AvatarSource, UserAvatar } from './UserAvatar';

/**
 * Hoisted, because `vi.mock` is lifted above the imports and its factory could not reach an
 * ordinary constant.
 */
const images = vi.hoisted(() => [] as ImageProps[]);
vi.mock('react-native', async (original) => ({
  ...(await original<object>()),
  Image: (props: ImageProps) => {
    images.push(props);
    return null;
  },
}));

const session = { ...initialState.session, token: { idToken: 'secret' } };
const avatar = (source: AvatarSource, isOnline = true) =>
  withStore(<UserAvatar source={source} />, {
    state: { session, connectionInfo: { ...initialState.connectionInfo, isOnline } },
  }).element;
const shown = () => images.at(-1)?.source;

test('an avatar is asked for without the token, and the placeholder stands in for one that fails or is missing', () => {
  const { rerender } = render(avatar({ uri: 'https://avatars/ada' }));
  expect(shown()).toEqual({ uri: 'https://avatars/ada' });

  act(() => images.at(-1)?.onError?.({} as never));
  expect(shown()).toBe(USER_PIC_PLACEHOLDER);

  rerender(avatar({ uri: 'https://avatars/ben' }));
  expect(shown()).toEqual({ uri: 'https://avatars/ben' });

  rerender(avatar({ uri: '' }));
  expect(shown()).toBe(USER_PIC_PLACEHOLDER);
});

test.each([
  ['had no network', false],
  ['had one that carried nothing yet', true],
])('an avatar that failed while the phone %s is asked for again with the next news of its network', (_, isOnline) => {
  const source = { uri: 'https://avatars/ada' };
  const { rerender } = render(avatar(source, isOnline));
  act(() => images.at(-1)?.onError?.({} as never));
  expect(shown()).toBe(USER_PIC_PLACEHOLDER);
  // In the second case `isOnline` stays true, but `avatar` spreads a new `connectionInfo` object,
  // and that change clears the failed address.
  rerender(avatar(source));
  expect(shown()).toEqual(source);
});
