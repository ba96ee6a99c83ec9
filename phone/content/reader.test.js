/*
 * Drives the running app as a user would and checks what a screen reader is told, or can still
 * reach, as pages, dialogs, folders and photos change. What is told shows in the mocked functions
 * of AccessibilityInfo, whose calls pile up, so a test that compares exact calls clears them just
 * before the step it measures. Expectations part by platform: Android is mostly checked by
 * announced texts, an iPhone by focus events or by announcements with options. The first test
 * signs in, and the later ones launch again.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { Drawer } from 'react-native-drawer-layout';
import { launchAgain, launchSignedIn, PATIENTLY, press, pressFound } from '../app';

/** Goes by what the phone itself heeds: that a view is modal says nothing to Android, and to an iPhone only of its siblings. */
function isRead(element) {
  // Climbs from the element itself to the root, and one hidden ancestor settles it. Only host
  // views, whose type is a string, count: a component may be given aria-hidden without passing it
  // on to the phone.
  for (let at = element; at; at = at.parent) if (typeof at.type === 'string' && at.props['aria-hidden']) return false;
  return true;
}

test('a screen reader goes on in the dialog of a page, and not beneath it', async () => {
  await launchSignedIn();
  const { announceForAccessibility: announced } = AccessibilityInfo;
  announced.mockClear();
  // The recorded calls are pairs of event and listener, so they turn into a lookup by event. Where
  // an event was listened to more than once, the last listener wins.
  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged(true);
  await act(async () => require('@/navigation/nav').navToScene('account'));
  // Android tells its own of new windows alone, and no page is one.
  expect(announced.mock.calls).toEqual(Platform.OS === 'android' ? [['Account']] : []);
  // Looked up anew on each call, and among hidden elements too, since the dialog hides this button
  // and a plain query would then throw.
  const back = () => screen.getByTestId('button-back', { includeHiddenElements: true });
  expect(isRead(back())).toBe(true);
  for (const told of [announced, AccessibilityInfo.sendAccessibilityEvent]) told.mockClear();
  await pressFound(() => screen.findByTestId('edit-first-name', {}, PATIENTLY));
  if (Platform.OS === 'ios')
    await waitFor(() =>
      expect(AccessibilityInfo.sendAccessibilityEvent).toHaveBeenCalledWith(expect.anything(), 'focus'),
    );
  else expect(announced.mock.calls).toEqual([['Edit first name']]);
  const field = screen.getByTestId('input-for-name-edit');
  // Both are checked at once, because hiding an ancestor that page and dialog share would silence
  // the field as well.
  expect([isRead(back()), isRead(field)]).toEqual([false, true]);
  await press('button', 'Cancel');
  await waitFor(() => expect(isRead(back())).toBe(true));
});

test('the name of an album is told as it opens, and not again while its photos scroll; its people are named', async () => {
  const { announceForAccessibility: announced } = AccessibilityInfo;
  await launchAgain();
  await press('tab', 'Albums');
  const [newest] = await screen.findAllByTestId('album-tile', {}, PATIENTLY);
  // The label starts with the name: "Lake, 12 photos" would give "Lake".
  const [name] = newest.props.accessibilityLabel.split(', ');
  announced.mockClear();
  await pressFound(() => newest);
  const grid = await screen.findByTestId('album-grid', {}, PATIENTLY);
  const told = Platform.OS === 'android' ? [[name]] : [];
  expect(announced.mock.calls).toEqual(told);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000))); // The same name at once is not told twice.
  fireEvent.scroll(grid, { nativeEvent: { contentOffset: { x: 0, y: 900 } } });
  // Waiting for this element gives the screen time to answer the scroll before the calls are
  // compared again.
  expect(await screen.findByTestId(name)).toBeTruthy();
  expect(announced.mock.calls).toEqual(told);
  const people = screen.getByLabelText('Share album with people');
  await waitFor(() => expect(people.props.accessibilityValue.text).toBe('Mira Lindholm, Jonas Lindholm'));
});

test('an album that somebody asks to see is told from the others, and so is the tab that leads there', async () => {
  const { store } = require('@/app/store');
  const { onLoadedState } = require('@/store/rootReducer');
  await launchAgain();
  await press('tab', 'Albums');
  await screen.findAllByTestId('album-tile', {}, PATIENTLY);
  // The order is the tab, the first tile, the second tile, so New, New and an empty text mean that
  // only the first album is marked.
  const told = () =>
    [screen.getByRole('tab', { name: 'Albums' }), ...screen.getAllByTestId('album-tile').slice(0, 2)].map(
      ({ props }) => props.accessibilityValue.text,
    );
  const { albums } = store.getState();
  // Each call builds on the same albums read above and replaces the breadcrumbs whole, so marking
  // with an empty object takes the earlier mark away.
  const mark = (albumsBreadcrumbs) =>
    act(async () => store.dispatch(onLoadedState({ albums: { ...albums, albumsBreadcrumbs } })));
  await mark({ [albums.albums[0].id]: true });
  expect(told()).toEqual(['New', 'New', '']);
  await mark({});
  expect(told()).toEqual(['', '', '']);
});

test('each step of a set-up is told as it takes the place of the one before', async () => {
  const { announceForAccessibility: named, announceForAccessibilityWithOptions: told } = AccessibilityInfo;
  await launchAgain();
  for (const each of [named, told]) each.mockClear();
  await act(async () => require('@/navigation/nav').navToScene('soreloOnBoarding', { showHelpAtStart: true }));
  await pressFound(() => screen.findByTestId('start-search', {}, PATIENTLY));
  // The second title is matched by its beginning alone; the matcher also works nested inside the
  // lists compared below.
  const steps = ['Before you proceed', expect.stringMatching(/^Searching for/)];
  await waitFor(() => {
    if (Platform.OS === 'android') expect(named.mock.calls).toEqual(steps.map((step) => [step]));
    // The first is a scene, to which the phone itself leads.
    else expect(told.mock.calls.map(([step]) => step)).toEqual(steps.slice(1));
  });
});

test('each folder is told as it takes the place of the one before, on the way back too', async () => {
  const { announceForAccessibility: named, announceForAccessibilityWithOptions: told } = AccessibilityInfo;
  await launchAgain();
  await act(async () => require('@/navigation/nav').navToScene('fileExplorer'));
  const folder = () => screen.findByTestId('link-to-open-Dropbox', {}, PATIENTLY);
  // The first folder must be on screen before the mocks are cleared, or its own announcement could
  // be counted with the two that follow.
  await folder();
  for (const each of [named, told]) each.mockClear();
  await pressFound(folder);
  await pressFound(() => screen.findByTestId('link-to-parent-folder-list', {}, PATIENTLY));
  const { calls } = (Platform.OS === 'android' ? named : told).mock;
  expect(calls.map(([name]) => name.trim())).toEqual(['Dropbox', 'Cirrova Tamsel']);
});

test('a list that is scrolled down puts the tabs away, but not from a screen reader', async () => {
  await launchAgain();
  await press('tab', 'Photos');
  const list = await screen.findByTestId('timeline', {}, PATIENTLY);
  await screen.findAllByTestId('image-thumbnail', {}, PATIENTLY);
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  // Here isRead is a flag that hides the function of that name. Each run starts at 0, so the
  // second one scrolls down again although the first ended at 2000.
  const tabsWhen = async (isRead) => {
    Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged(isRead);
    for (const y of [0, 100, 2000]) {
      fireEvent.scroll(list, { nativeEvent: { contentOffset: { x: 0, y } } });
      await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
    }
    return screen.queryAllByRole('tab').length;
  };
  // The calls run one after the other, so the second must also bring back the tabs that the first
  // has put away.
  expect([await tabsWhen(false), await tabsWhen(true)]).toEqual([0, 3]);
  // An iPhone calls them tabs only in a bar that it knows by this name.
  let bar = screen.getByRole('tab', { name: 'Photos' });
  // Stops at the nearest tab bar, or runs out of parents. On an iPhone a missing bar then fails
  // the check, which wants collapsable to be false: that keeps React Native from flattening the
  // view away.
  while (bar && bar.props.accessibilityRole !== 'tabbar') bar = bar.parent;
  expect(bar?.props.collapsable).toBe(Platform.OS === 'ios' ? false : undefined);
});

test('the panel of months and a photo are told as they open, and each photo after that', async () => {
  const { announceForAccessibility: announced } = AccessibilityInfo;
  const told = () => announced.mock.calls.flat();
  const isTold = Platform.OS === 'android';
  await launchAgain();
  await press('tab', 'Photos');
  const thumbnails = () => screen.findAllByTestId('image-thumbnail', {}, PATIENTLY);
  await thumbnails();
  const { sendAccessibilityEvent: led } = AccessibilityInfo;
  // Cleared once the timeline is there, so that the single focus event expected below can only
  // come from the panel.
  led.mockClear();
  await press('button', 'Go to a date');
  await screen.findByTestId('timeline-months', {}, PATIENTLY);
  expect(told().includes('Go to a date')).toBe(isTold);
  if (Platform.OS === 'ios') await waitFor(() => expect(led).toHaveBeenCalledTimes(1));

  await act(async () => require('@/navigation/nav').pop());
  await pressFound(async () => (await thumbnails())[0]);
  await screen.findAllByTestId('neighbour-page', { includeHiddenElements: true }, PATIENTLY);
  const pages = await screen.findByRole('adjustable', { includeHiddenElements: true }, PATIENTLY);
  // An iPhone offers each of these by its name, in English, beside the gesture that it has anyway.
  if (Platform.OS === 'ios') expect(pages.props.accessibilityActions).toBeUndefined();
  const opened = pages.props.accessibilityValue.text;
  fireEvent(pages, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  const names = [opened, pages.props.accessibilityValue.text];
  // Two different texts prove that the step really changed the photo.
  expect(new Set(names).size).toBe(2);
  // Earlier announcements are still in the mock, so only the two photo texts are kept, which must
  // come once each and in order.
  expect(told().filter((text) => names.includes(text))).toEqual(isTold ? names : []);
});

test('an iPhone leads its screen reader into the side menu once that is open', async () => {
  const { sendAccessibilityEvent: led } = AccessibilityInfo;
  await launchAgain();
  await press('button', 'Menu');
  // Cleared after the press, so that only what follows the end of the transition counts. The false
  // passed below says that the drawer was opening, not closing.
  led.mockClear();
  // The drawer is shown by an animation that only a phone runs.
  await act(async () => screen.UNSAFE_getByType(Drawer).props.onTransitionEnd(false));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(led).toHaveBeenCalledTimes(Platform.OS === 'ios' ? 1 : 0);
});
