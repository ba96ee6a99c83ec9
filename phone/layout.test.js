import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { AppState, Dimensions, Platform, useWindowDimensions } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { store } from '@/app/store';
import { Offline } from '@/components/connection/screens';
import { KinfoldOnboarding } from '@/features/firstRun/family/KinfoldOnboarding';
import { showLanguage } from '@/i18n/currentLanguage';
import { onLoadedState } from '@/store/rootReducer';
import { launchApp, launchSignedIn, PATIENTLY } from './app';
import { layOut, widthOf } from './layOut';

const isWritten = ({ text }) => /\S/.test(text);
const holdsText = (view) => isWritten(view) || view.inner.some(holdsText);
const wordsOf = ({ text, inner }) => [text, ...inner.map(wordsOf)].join(' ').trim();

/**
 * What nobody could read: texts without any room, and what lies beyond the view that holds it. Also what is smaller than in a
 * browser: of a page that keeps clear of notches, a share is taken without the room that those have.
 */
function misplaced(view) {
  const { style, width, height, isScroller, inner } = view;
  if (style.display === 'none') return [];
  if (isWritten(view)) return width < 1 || height < 1 ? [wordsOf(view)] : [];
  const isBeyond = (child) => child.top < -3 || child.top + child.height > height + 3;
  const beyond = inner.filter((child) => child.style.position !== 'absolute' && isBeyond(child) && holdsText(child));
  const isShort = (child) =>
    child.style.position === 'absolute' &&
    ['width', 'height'].some((side) => {
      const [, share] = /^([\d.]+)%$/.exec(child.style[side]) ?? [];
      return share && Math.abs(child[side] - (view[side] * share) / 100) > 1;
    });
  const short = inner.filter(isShort).map(({ style: { width: wide, height: high } }) => `${wide} × ${high}`);
  return [...(isScroller ? [] : beyond.map(wordsOf)), ...short, ...inner.flatMap(misplaced)];
}

/** The words that are longer than their line. A browser would let them stand out, and a phone breaks them. */
function broken({ text, style, props, room, inner }) {
  const words = props.numberOfLines ? [] : text.split(/\s/).filter((word) => widthOf(word, style) > room);
  return [...words, ...inner.flatMap(broken)];
}

const told = new WeakMap();

/** Lays out what is drawn, and tells the views that ask how large they are, until nothing changes. */
async function laidOut(size) {
  const views = layOut(screen.toJSON(), size);
  const calls = [];
  const visit = ({ props: { onLayout }, left: x, top: y, width, height, inner }) => {
    const place = [x, y, width, height].join();
    if (onLayout && told.get(onLayout) !== place) {
      told.set(onLayout, place);
      calls.push(() => onLayout({ nativeEvent: { layout: { x, y, width, height } }, persist() {} }));
    }
    inner.forEach(visit);
  };
  visit(views);
  if (!calls.length) return views;
  await act(async () => calls.forEach((call) => void call()));
  return laidOut(size);
}

const PHONE = { width: 360, height: 740 };

/** What opens by its name alone, and a page with bars of its own. */
const SCENES = [
  'landing settings about account backup backupTo pip setPasscode themesPage device driveConfiguration users',
  'familyDetails sci shareTab groupsPage mediaViewSelect imagePicker contactSupport uploadDeviceLogs verifyAction',
  'outOfSpace getDesktopApp organizeAlbums fileMove',
].flatMap((names) => names.split(' '));

test('a phone has room for the texts of each page', async () => {
  Object.assign(initialWindowMetrics.insets, { top: 59, bottom: 34 });
  Dimensions.set({ window: { ...Dimensions.get('window'), ...PHONE } });
  await launchSignedIn();
  const { navToScene, pop } = require('@/navigation/nav');
  const found = {};
  for (const scene of SCENES) {
    await act(async () => navToScene(scene, { mode: 'move' }));
    if (scene === 'fileMove') await screen.findByText('MOVE HERE', {}, PATIENTLY);
    found[scene] = misplaced(await laidOut(PHONE));
    await act(async () => pop());
  }
  expect(found).toEqual(Object.fromEntries(SCENES.map((scene) => [scene, []])));
});

test.each([
  ['a Spanish iPhone', 'es', 390, KinfoldOnboarding],
  ['a German phone with large letters', 'de', 320, Offline],
])('%s breaks no word', async (_, language, width, Page) => {
  store.dispatch(onLoadedState({ connectionInfo: { isOnline: false } }));
  await showLanguage(language);
  render(
    <Provider store={store}>
      <Page />
    </Provider>,
  );
  expect(broken(await laidOut({ width, height: 700 }))).toEqual([]);
  await showLanguage('en');
});

// React Native watches the window that it finds when it starts. For the backup an iPhone or iPad starts the app without one.
(Platform.OS === 'ios' ? test : test.skip)('pages follow a turn of which the phone does not tell', async () => {
  const { result: drawnFor } = renderHook(() => useWindowDimensions());
  launchApp();
  const root = await waitFor(() => screen.root ?? Promise.reject(new Error('Nothing is drawn')), PATIENTLY);
  const [wide, high] = [
    { width: 1180, height: 820 },
    { width: 820, height: 1180 },
  ];
  const turn = (size) =>
    act(async () => fireEvent(root, 'layout', { nativeEvent: { layout: { x: 0, y: 0, ...size } }, persist() {} }));
  const become = (state) =>
    act(async () => {
      AppState.currentState = state;
      for (const [, tell] of AppState.addEventListener.mock.calls) tell(state);
    });
  await become('active');
  for (const size of [high, wide]) {
    await turn(size);
    await waitFor(() => expect(drawnFor.current).toMatchObject(size));
  }
  // An iPad takes a picture of the app each way round when it is left.
  await become('background');
  await turn(high);
  expect(drawnFor.current).toMatchObject(wide);
  // Who turns it meanwhile comes back to the other side.
  await become('active');
  expect(drawnFor.current).toMatchObject(high);
});
