import { act, cleanup, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Pressable, Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NavigationBar } from '@/components/page/NavigationBar';
import { store as access } from '@/store/access';
import { createStore } from '@/store/createStore';
import { ERROR } from '@/store/types/app/diagnostics';
import { watchAndroidBackButtonPressed } from './back/backButtonPressed';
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

/** A record of a kind that nobody expected cannot be drawn. */
let title: unknown = 'all albums';

const Albums = () => <Text>{title as string}</Text>;

let news: unknown;

const Toast = () => <Text>{news as string}</Text>;

const Settings = () => <NavigationBar defaultLeft leftOnPress={() => nav.pop()} title="Settings" />;

let store: ReturnType<typeof createStore>;

const draw = () =>
  render(
    <Provider store={store}>
      <Scenes
        screens={{
          mediaView: Photos,
          albumPage: Album,
          albumsTab: Albums,
          users: Albums,
          passcodeVerify: Albums,
          settings: Settings,
          toast: Toast,
        }}
      />
    </Provider>,
  );

beforeEach(() => {
  store = createStore({}, { read: async () => ({}), write: async () => {} });
  store.runSaga(watchAndroidBackButtonPressed);
  title = 'all albums';
  nav.unlock();
  nav.reset('overlay');
  nav.navToScene('mediaView');
  draw();
  drawn.length = 0;
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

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

const failure = () => screen.queryByRole('heading', { name: 'Something went wrong' });
const press = (role: string, name: string) => go(() => screen.getByRole(role, { name }).click());

test('a tab that cannot be drawn costs that tab alone, and is drawn anew for whoever comes back or tries again', async () => {
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  const dispatch = vi.spyOn(access, 'dispatch');
  title = { en: 'all albums' };
  await press('tab', 'Albums');
  expect([failure(), screen.queryByRole('button', { name: 'Back' })]).toEqual([expect.anything(), null]);
  expect(complain).toHaveBeenCalled();
  await press('tab', 'Photos');
  expect([failure(), photos()]).toEqual([null, expect.anything()]);
  await press('tab', 'Albums');
  await press('tab', 'Photos');
  expect(dispatch.mock.calls.filter(([{ type }]) => type === ERROR.CAUGHT)).toHaveLength(1);
  title = 'all albums';
  await press('tab', 'Albums');
  expect([failure(), screen.queryByText('all albums')]).toEqual([null, expect.anything()]);

  title = {};
  await go(() => nav.navToScene('users'));
  title = 'all users';
  await press('button', 'Try again');
  screen.getByText('all users');
});

test('a page that cannot be drawn has a way back, and a lock has none', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  title = {};
  await go(() => nav.navToScene('users'));
  await press('button', 'Back');
  expect([failure(), photos()]).toEqual([null, expect.anything()]);

  await go(() => nav.navToScene('albumPage'));
  await go(() => nav.navToScene('passcodeVerify'));
  expect([failure(), screen.queryByRole('button', { name: 'Back' })]).toEqual([expect.anything(), null]);
  expect(nav.getCurrentScene()).toBe('passcodeVerify');
});

test('what lies over all scenes and cannot be drawn covers none, and comes back with the next scene', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  cleanup();
  news = {};
  draw();
  expect([failure(), photos()]).toEqual([null, expect.anything()]);
  news = 'saved';
  await press('tab', 'Albums');
  screen.getByText('saved');
});
