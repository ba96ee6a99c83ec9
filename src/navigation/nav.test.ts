import { beforeEach, expect, test } from 'vitest';
import type { SceneKey } from '@/config/sceneKeys';
import { action } from '@/store/actions/action';
import { createStore } from '@/store/createStore';
import { getCurrentSceneWithDrawerOpened } from '@/store/scenes';
import { getCurrentSceneName } from '@/store/selectors';
import { every } from '@/store/workflows/watch';
import * as nav from './nav';
import { focused, left, opened } from './router/actions';
import { type Route, sceneOnShow } from './router/route';
import { getRoot } from './router/router';
import { nav as slice } from './state';

let heard: string[];
let store: ReturnType<typeof createStore>;

/** Notes every router action with the scene that was on show when it reached the reducers. */
const noting: typeof slice = (state, action) => {
  if (action.type.startsWith('Navigation/')) heard.push(`${action.type.slice(11)} on ${nav.getCurrentScene(true)}`);
  return slice(state, action);
};

beforeEach(() => {
  heard = [];
  store = createStore({ nav: noting }, { read: async () => ({}), write: async () => {} });
  nav.unlock();
  nav.reset('overlay');
  heard = [];
});

/** The stacks in front as text, outermost first: "root | drawer | tabs settings". */
function stacks(route: Route = getRoot()): string {
  const { routeName, routes = [], index = 0 } = route;
  const inner = routes[index];
  if (!inner) return '';
  const deeper = stacks(inner);
  if (!['lightbox', 'root', 'drawer1'].includes(routeName)) return deeper;
  return [routes.map((open) => open.routeName).join(' '), deeper].filter(Boolean).join(' | ');
}

const shown = () => sceneOnShow(getRoot());

const run = (watcher: () => Generator) => store.runSaga(watcher);

const go = (...scenes: SceneKey[]) => {
  for (const scene of scenes) nav.navToScene(scene);
};

const none = () => {};

test.each<[what: string, scenes: SceneKey[], then: () => void, expected: string]>([
  ['the app starts on the splash', [], none, 'root | splash'],
  ['nobody goes back to the splash', ['endUserLicenseAgreement'], none, 'root | endUserLicenseAgreement'],
  ['nor from the app to the way into it', ['landing', 'activity'], none, 'root | drawer | tabs'],
  ['scenes lie on the tabs', ['activity', 'settings', 'about'], none, 'root | drawer | tabs settings about'],
  ['an open scene is gone back to', ['settings', 'about', 'settings'], none, 'root | drawer | tabs settings'],
  [
    'a player opens over the page on which a song is chosen',
    ['audioPlayer', 'shareTab', 'audioPlayer'],
    none,
    'root | drawer | tabs shareTab audioPlayer',
  ],
  ['a tab uncovers the tabs', ['settings', 'mediaView'], none, 'root | drawer | tabs'],
  ['a lightbox scene lies on the app', ['settings', 'USB'], none, 'root USB'],
  ['and goes when another scene opens', ['settings', 'USB', 'about'], none, 'root | drawer | tabs settings about'],
  ['a clone opens where the person is', ['help', 'contactSupport'], none, 'root | drawer | tabs help contactSupport'],
  ['also over the splash', ['multiDeviceSwitchSpinner'], none, 'root | splash multiDeviceSwitchSpinner'],
  [
    'the lock stays in front',
    ['passcodeVerify', 'about', 'USB', 'contactSupport'],
    none,
    'root USB contactSupport passcodeVerify',
  ],
  ['a name without a scene opens nothing', ['activity', 'DrawerOpen'], none, 'root | drawer | tabs'],
  ['back', ['settings', 'about'], nav.pop, 'root | drawer | tabs settings'],
  ['back from the tabs', ['landing', 'activity'], nav.pop, 'root | drawer | tabs'],
  ['back to an open scene', ['users', 'about', 'help'], () => nav.popTo('users'), 'root | drawer | tabs users'],
  ['back to one that is not open', ['users'], () => nav.popTo('about'), 'root | drawer | tabs users'],
  ['a swipe takes off two', ['users', 'about'], () => nav.onSwipedAway(shown().key, 2), 'root | drawer | tabs'],
  ['the app starts over', ['settings', 'USB'], () => nav.reset('lightbox'), 'root | splash'],
])('%s', (_, scenes, then, expected) => {
  go(...scenes);
  then();
  expect(stacks()).toBe(expected);
});

test.each<[what: string, step: () => void, beneath: string]>([
  ['back', nav.pop, 'tabs users about'],
  ['back to an open scene', () => nav.popTo('users'), 'tabs users'],
  ['opening a scene', () => go('settings'), 'tabs users about help settings'],
  ['a tab', () => nav.jump('mediaView'), 'tabs'],
  ['a reset', () => nav.reset('lightbox'), 'splash'],
  ['a second lock', () => nav.jump('passcodeVerify'), 'tabs users about help'],
])('%s happens beneath the lock', (_, step, beneath) => {
  go('users', 'about', 'help', 'passcodeVerify');
  const lock = shown();
  step();
  expect(shown()).toBe(lock);
  expect(store.getState().nav.isPasscodeVisible).toBe(true);
  nav.unlock();
  expect(stacks().split(' | ').at(-1)).toBe(beneath);
  expect(store.getState().nav.isPasscodeVisible).toBe(false);
});

test('the scene on show is told by walking down the tree, an open drawer by its own name', () => {
  expect([nav.getCurrentScene(), nav.getCurrentScene(true), nav.getIsDrawerOpenedFromRouter()]).toEqual([
    'splash',
    'splash',
    false,
  ]);
  go('mediaView');
  nav.drawerOpen();
  expect(nav.calculateCurrentRoute(3).routeName).toBe('drawer');
  expect([nav.getCurrentScene(), nav.getCurrentScene(true)]).toEqual(['DrawerOpen', 'mediaView']);
  go('USB');
  expect([nav.getCurrentScene(), nav.prevScene(), nav.getIsDrawerOpenedFromRouter()]).toEqual([
    'USB',
    'mediaView',
    false,
  ]);
});

test('the store asks the router for the scene on show, and knows of an open drawer itself', () => {
  go('mediaView');
  const seen = () => [getCurrentSceneWithDrawerOpened(true, true), getCurrentSceneName()];
  expect(seen()).toEqual(['mediaView', 'mediaView']);
  nav.drawerOpen();
  expect(seen()).toEqual(['DrawerOpen', 'mediaView']);
  expect(getCurrentSceneWithDrawerOpened(true, false)).toBe('mediaView');
});

test('params reach the scene, and a scene that is on show already takes none from navToScene', () => {
  nav.navToScene('albumPage', { id: 'a' });
  nav.navToScene('albumPage', { id: 'b' });
  expect(shown().params).toEqual({ id: 'a' });
  nav.refresh({ hideTabBarProp: true });
  expect(shown().params).toEqual({ id: 'a', hideTabBarProp: true });
  const before = getRoot();
  nav.refresh({ hideTabBarProp: true });
  nav.refresh();
  expect(getRoot()).toBe(before);
  for (const nothing of [null, false, 0] as const) {
    nav.reset('overlay');
    nav.navToScene('settings', nothing);
    expect(shown().params).toBeUndefined();
  }
});

test('the store hears of every change first, and then which scene is on show', () => {
  go('settings');
  go('activity');
  nav.drawerOpen();
  nav.drawerClose();
  nav.jump('albumsTab');
  nav.refresh();
  nav.pop();
  expect(heard).toEqual([
    'PUSH on splash',
    'FOCUS on settings',
    'NAVIGATE on settings',
    'FOCUS on activity',
    'OPEN_DRAWER on activity',
    'DRAWER_CLOSED on activity',
    'JUMP on activity',
    'FOCUS on albumsTab',
    'REFRESH on albumsTab',
    'BACK on albumsTab',
  ]);
});

test('a watcher hears of a change while the scene being left is on show, also from within a workflow', () => {
  const seen: string[] = [];
  const note = function* () {
    seen.push(nav.getCurrentScene());
  };
  run(every(opened('passcodeVerify'), note));
  run(every(left('passcodeVerify'), note));
  run(every(focused('settings'), note));
  run(
    every('START', function* () {
      go('settings', 'passcodeVerify');
      nav.unlock();
      seen.push('done');
    }),
  );
  store.dispatch(action('START'));
  expect(seen).toEqual(['settings', 'settings', 'passcodeVerify', 'settings', 'done']);
});

test('a workflow that answers an opening with another one loses neither', () => {
  run(
    every(opened('zephWifiInfo'), function* () {
      nav.navToScene('zephWifiTroubleshooting');
    }),
  );
  go('zephWifiInfo');
  expect(nav.getCurrentScene()).toBe('zephWifiTroubleshooting');
  nav.pop();
  expect(stacks()).toBe('root | drawer | tabs zephWifiInfo');
});
