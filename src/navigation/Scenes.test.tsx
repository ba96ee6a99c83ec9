import { act, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Pressable, Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NavigationBar } from '@/components/page/NavigationBar';
import { createStore } from '@/store/createStore';
import * as nav from './nav';
import { Scenes } from './Scenes';
import { type ScreenProps, useIsFocused } from './screens';

const drawn: string[] = [];

function Photos() {
  drawn.push('photos');
  const [count, setCount] = useState(0);
  return (
    <Pressable role="button" onPress={() => setCount(count + 1)}>
      <Text>{`photos ${count}`}</Text>
    </Pressable>
  );
}

function Album({ params }: ScreenProps) {
  drawn.push('album');
  return <Text>{`album ${params.id} ${useIsFocused() ? 'in front' : 'covered'}`}</Text>;
}

const Albums = () => <Text>all albums</Text>;

const Settings = () => <NavigationBar defaultLeft leftOnPress={() => nav.pop()} title="Settings" />;

beforeEach(() => {
  const store = createStore({}, { read: async () => ({}), write: async () => {} });
  nav.reset('overlay');
  nav.navToScene('mediaView');
  render(
    <Provider store={store}>
      <Scenes screens={{ mediaView: Photos, albumPage: Album, albumsTab: Albums, settings: Settings }} />
    </Provider>,
  );
  drawn.length = 0;
});

afterEach(() => vi.useRealTimers());

const go = (step: () => void) => act(async () => step());
const photos = () => screen.queryByRole('button', { name: /photos/ });

test('a covered scene keeps its state, is not reached, and is not drawn again', async () => {
  await go(() => photos()?.click());
  expect(photos()?.textContent).toBe('photos 1');
  photos()?.focus();
  drawn.length = 0;

  await go(() => nav.navToScene('albumPage', { id: 'a' }));
  expect(screen.getByText('album a in front')).toBeTruthy();
  expect(photos()).toBeNull();
  await go(() => nav.refresh({ id: 'b' }));
  await go(() => nav.navToScene('passcodeVerify'));
  expect(screen.getByText('album b covered')).toBeTruthy();
  await go(nav.unlock);
  await go(nav.pop);

  expect(photos()?.textContent).toBe('photos 1');
  expect(document.activeElement).toBe(photos());
  expect(drawn).not.toContain('photos');
});

test('a tab is mounted when it is first shown, and then kept', async () => {
  expect(screen.queryByText('all albums')).toBeNull();
  await go(() => screen.getByRole('tab', { name: 'Albums' }).click());
  expect(screen.getAllByText('all albums')).toHaveLength(1);
  await go(() => screen.getByRole('tab', { name: 'Photos' }).click());
  expect(photos()).toBeTruthy();
  expect(drawn).toEqual([]);
});

test('the side menu leads to the settings, and their bar leads back', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  await go(() => screen.getByRole('button', { name: 'Menu' }).click());
  expect(photos()).toBeNull();
  vi.advanceTimersByTime(500); // two presses in a row count as one
  await go(() => screen.getByRole('button', { name: 'Settings' }).click());
  expect(screen.getByRole('heading', { name: 'Settings' })).toBeTruthy();
  expect(screen.queryByRole('button', { name: /^Account/ })).toBeNull();
  await go(() => screen.getByRole('button', { name: 'Back' }).click());
  expect(photos()).toBeTruthy();
});
