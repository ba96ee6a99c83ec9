import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AppRegistry, Platform } from 'react-native';
import { answeredPrompts, finishedBy } from '@/app/testing/introduced';
import { owner } from '../simulator/family';

/** How long a busy computer may take to show something. */
export const PATIENTLY = { timeout: 20_000 };

/** Buttons drop a press that follows another sooner. */
const BETWEEN_PRESSES = 350;

export async function pressFound(find) {
  await act(() => new Promise((resolve) => setTimeout(resolve, BETWEEN_PRESSES)));
  fireEvent.press(await find());
}

export const press = (role, name) => pressFound(() => screen.findByRole(role, { name }, PATIENTLY));

// Loaded before the first test, whose time limit would otherwise have to cover the compiling.
const registered = jest.spyOn(AppRegistry, 'registerComponent');
require('../index');

// The app goes on without what it cannot draw, and a test might not look there.
const { Boundary } = require('@/components/page/Boundary');
const held = jest.spyOn(Boundary.prototype, 'componentDidCatch');
afterEach(() => expect(held.mock.calls.splice(0).map(([caught]) => caught)).toEqual([]));

/** Shows the component `main`, as the native projects do. The tests of one file share the app and its store. */
export function launchApp() {
  const Root = Object.fromEntries(registered.mock.calls).main();
  render(<Root />);
}

/** Shows the app of an earlier test of the same file anew, on its first tab. An Android phone leads there after a second. */
export async function launchAgain() {
  const { getCurrentScene, navToScene } = require('@/navigation/nav');
  for (const scene of ['activity', 'settings']) navToScene(scene);
  launchApp();
  if (Platform.OS === 'ios') await act(async () => navToScene('activity'));
  await waitFor(() => expect(getCurrentScene()).toBe('activity'), PATIENTLY);
}

/** Starts the app, accepts the licence and signs in as the owner, who is past the first run. */
export async function launchSignedIn() {
  launchApp();
  await press('button', 'I agree');
  const { store } = require('@/app/store');
  const { onLoadedState } = require('@/store/rootReducer');
  const introduced = { finishedFtue: finishedBy([owner.id]), engagements: answeredPrompts };
  act(() => void store.dispatch(onLoadedState(introduced)));
  await press('button', /^sign in/i);
  await pressFound(() => screen.findByTestId('privacy-statement-continue', {}, PATIENTLY));
  await screen.findByRole('tab', { name: 'Photos' }, PATIENTLY);
}
