/*
 * Checks what people hear who use the app with a screen reader, by rendering single components,
 * mostly with the app's store around them. Two helpers turn the rendered tree into speech: one
 * counts how often a text is read out by itself, the other lists all phrases in reading order. The
 * later tests change something and look at the calls to the mocked AccessibilityInfo, which they
 * clear after rendering so that only the change counts. Where iPhone and Android differ, the
 * expectation follows Platform.OS. The tests that change the connection or the language put it
 * back at their end.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
import { Provider } from 'react-redux';

/** An iPhone is told what to read out. Android finds a live region by itself, if it is a text or a view that it does build. */
function timesReadOut(text) {
  // On an iPhone it is the announcements that count, also those that hold the text within a longer
  // sentence.
  if (Platform.OS === 'ios') {
    const { calls } = AccessibilityInfo.announceForAccessibilityWithOptions.mock;
    return calls.filter(([said]) => said.includes(text)).length;
  }
  // Climbs from the text to the root and gathers the live regions around it. A live text inside a
  // live view gives 2, which is a text read out twice.
  const regions = new Set();
  for (let at = screen.getByText(text); at; at = at.parent) {
    // `aria-live` goes before the older name, which steps in only where the first is undefined.
    const { accessibilityLiveRegion, 'aria-live': live = accessibilityLiveRegion, collapsable } = at.props;
    // Only elements of the platform have a string as type. The components that draw them often
    // carry the same props and would count a second time. A view must have `collapsable` set to
    // false outright, as Android may leave out one that has it unset.
    if (typeof at.type === 'string' && live && (at.type === 'Text' || collapsable === false)) regions.add(at);
  }
  return regions.size;
}

const NO_FIELD = { current: null };

// A row gives the name, the text to be heard, the component and its props. The component stands in
// a function, so its module is loaded when its test runs and not while the table is built.
test.each([
  [
    'a wrong address of a new member',
    'Enter a valid email address',
    () => require('@/components/dialogs/InputField').InputField,
    { singleField: true, placeholder: 'Email', error: 'Enter a valid email address' },
  ],
  [
    'a wrong address of a share',
    'Enter a complete email address',
    () => require('@/features/sharing/form/PrivateShareTextInput').PrivateShareTextInput,
    { ref: NO_FIELD, error: true },
  ],
  [
    'a wrong password of a document',
    'Wrong password. Please try again.',
    () => require('@/features/search/documents/PasswordEntry').PasswordEntry,
    { wasWrong: true },
  ],
  [
    'people who did not load',
    'Pull down to refresh',
    () => require('@/features/sharing/people/PeopleList').LoadingError,
    { texts: 'people-with-access-error' },
  ],
  [
    'how far a set-up is',
    'Looking for your device',
    () => require('@/features/setup/steps/Notice').Caption,
    { text: 'Looking for your device' },
  ],
  [
    'that another box is being opened',
    'Connecting…',
    () => require('@/components/connection/Connecting').Connecting,
    { text: 'Connecting…' },
  ],
])('a screen reader tells by itself, and once, of %s', (_, text, load, props) => {
  const { store } = require('@/app/store');
  const Shown = load();
  render(
    <Provider store={store}>
      <Shown {...props} />
    </Provider>,
  );
  // 0 would leave the user in silence, and 2 would say the same thing twice.
  expect(timesReadOut(text)).toBe(1);
});

/** All that is read out in turn. What a control or a picture is called silences the texts inside it. */
const readOf = (element) => {
  if (typeof element === 'string') return [element];
  // `aria-label` goes before `accessibilityLabel`, which is only its default.
  const { accessibilityLabel, 'aria-label': name = accessibilityLabel, accessibilityValue, ...props } = element.props;
  // Anything but a true `checked` is dropped by the filter below, so an unselected row is read by
  // its name alone.
  const isChecked = props.accessibilityState?.checked && 'checked';
  // Returns before the children are looked at, so everything inside a hidden element is silent
  // too.
  if (props['aria-hidden']) return [];
  // A row named “Songs” that is checked gives the one phrase “Songs, checked”, and its children
  // are not visited. An element without a name says nothing itself and hands on the phrases of its
  // children, or none if it has no children.
  return name
    ? [[name, isChecked, accessibilityValue?.text].filter(Boolean).join(', ')]
    : (element.children ?? []).flatMap(readOf);
};

const ADA = { user_id: 'ada', email: 'ada@example.com', user_metadata: { first_name: 'Ada', last_name: 'Berg' } };
const LOVE = [{ name: 'love', count: 2 }];

// The last entry of a row is the complete list of phrases in order. A phrase too many, such as a
// name read from both the label and the text, fails like one that is missing.
test.each([
  [
    'how many comments and likes a photo has',
    () => require('@/features/interactions/Conversation').Conversation,
    { item: { commentsCount: 3, reactions: LOVE } },
    ['Comment, 3', 'Like, 2'],
  ],
  [
    'who likes it',
    () => require('@/features/interactions/view/Reactions').Reactions,
    { reactions: LOVE, lovers: [ADA, { user_id: 'bo', email: 'bo@example.com' }], avatarSlot: 46 },
    ['Like, 2', 'Ada Berg', 'bo@example.com'],
  ],
  [
    'that a film is not on the box yet',
    () => require('@/features/files/list/FileExplorerRow').FileExplorerRow,
    { item: { id: 'a', name: 'Film.mp4', mimeType: 'video/mp4', size: 0 }, handlers: {} },
    ['Open Film.mp4, Uploading…', 'Options button for Film.mp4'],
  ],
  [
    'once that a file is selected, and not that a press opens it',
    () => require('@/features/files/list/FileExplorerRow').FileExplorerRow,
    { item: { id: 'a', name: 'Songs' }, handlers: {}, isSelectMode: true, isSelected: true },
    ['Songs, checked'],
  ],
  [
    'that a box is off',
    () => require('@/components/settings/DeviceListItem').DeviceListItem,
    {
      leftText: 'Cabin',
      accessibilityLabel: 'Open the settings for Cabin',
      otherDeviceItem: { cloudConnected: false },
      onPress: () => {},
    },
    ['Open the settings for Cabin, Device is offline'],
  ],
  [
    'that something new waits behind an entry of the side menu, which only a dot shows',
    () => require('@/navigation/drawer/DrawerNavItem').DrawerNavItem,
    { icon: 'shared', text: 'Shared', hasNews: true, onPress: () => {} },
    ['Shared, New'],
  ],
  [
    'what the hint above a list says, and not only how it closes',
    () => require('@/features/files/listNotices').PullToRefreshToast,
    { currentScene: 'mediaToast' },
    ['Dismiss toast message, Pull down to refresh'],
  ],
  [
    'once why a folder cannot be chosen',
    () => require('@/features/uploads/destination/FolderList').DestinationRow,
    { row: { id: 'a', name: 'Songs', note: 'Read only', isReadOnly: true } },
    ['Songs, Read only'],
  ],
])('a screen reader tells %s', (_, load, props, told) => {
  const { store } = require('@/app/store');
  const Shown = load();
  render(
    <Provider store={store}>
      <Shown {...props} />
    </Provider>,
  );
  // toJSON() gives a single element or, with several at the root, an array. Wrapping and
  // flattening makes a list of either.
  expect([screen.toJSON()].flat().flatMap(readOf)).toEqual(told);
});

test('a screen reader no longer tells that a box is off once it is back', () => {
  const { store } = require('@/app/store');
  const { DeviceListItem } = require('@/components/settings/DeviceListItem');
  // Both renderings have the same components in the same places, so rerender() updates the row
  // that was off and does not build a new one. Only so can an old text be left over.
  const rowOf = (cloudConnected) => (
    <Provider store={store}>
      <DeviceListItem accessibilityLabel="Cabin" otherDeviceItem={{ cloudConnected }} onPress={() => {}} />
    </Provider>
  );
  const { rerender } = render(rowOf(false));
  rerender(rowOf(true));
  // Android goes on with the old text until it is given another, if only an empty one.
  expect(screen.getByLabelText('Cabin').props.accessibilityValue.text).toBe('');
});

test.each([
  [
    'the family introduction',
    () => require('@/features/firstRun/family/KinfoldOnboarding').KinfoldOnboarding,
    'onboarding-kinfold.title-2',
  ],
  [
    'the tips for a long backup',
    () => require('@/features/engagements/AutoBackupTips').AutoBackupTips,
    'auto-backup-tips-text-2',
  ],
])('who turns a page of %s without seeing it hears the next one', async (_, load, text) => {
  const { store } = require('@/app/store');
  const Shown = load();
  render(
    <Provider store={store}>
      <Shown />
    </Provider>,
  );
  const announced = AccessibilityInfo.announceForAccessibilityWithOptions;
  // Forgets what the first page may have announced when it appeared, so that the list below holds
  // only what the press has caused.
  announced.mockClear();
  fireEvent.press(screen.getByLabelText('Next'));
  // Compares the whole list of calls, so the next page has to be announced once and nothing else
  // with it. The text comes from the app's own translations and may be reworded without a change
  // here.
  expect(announced.mock.calls.map(([said]) => said)).toEqual([require('@/i18n/t').t(text)]);
});

test('who waits for a copy from a USB drive hears that it has ended', () => {
  const { store } = require('@/app/store');
  const { onLoadedState } = require('@/store/rootReducer');
  const { USB } = require('@/features/usb/dialog/USB');
  const { usb } = store.getState();
  // Changes only the inner status and keeps the rest of the slice as it was at the start of the
  // test.
  const report = (status) =>
    act(() => void store.dispatch(onLoadedState({ usb: { ...usb, status: { ...usb.status, status } } })));
  // The copy is under way before the dialog is drawn, so “done” reaches it as a change and not as
  // its first state.
  report('running');
  render(
    <Provider store={store}>
      <USB />
    </Provider>,
  );
  const announced = AccessibilityInfo.announceForAccessibilityWithOptions;
  announced.mockClear();
  report('done');
  expect(announced.mock.calls.map(([said]) => said)).toEqual(['Copying complete']);
});

test('who does not see the banner hears that the phone has lost the internet', async () => {
  const { store } = require('@/app/store');
  const { Toast } = require('@/app/overlays/Toast');
  const { onLoadedState } = require('@/store/rootReducer');
  const { connectionInfo } = store.getState();
  // The async act() also lets effects and promises that follow the new state settle before the
  // test goes on.
  const load = (info) => act(async () => void store.dispatch(onLoadedState({ connectionInfo: info })));
  render(
    <Provider store={store}>
      <Toast />
    </Provider>,
  );
  // Starts from a known connection, so that the next load is a loss of it, whatever the store held
  // before.
  await load({ ...connectionInfo, isOnline: true });
  const announced = AccessibilityInfo.announceForAccessibilityWithOptions;
  announced.mockClear();
  await load({ ...connectionInfo, isOnline: false });
  // The announcement may come some time after the loss, so it gets up to three seconds, more than
  // waitFor() allows by itself.
  await waitFor(() => expect(announced.mock.calls.map(([said]) => said)).toEqual(['No internet connection']), {
    timeout: 3000,
  });
  // Gives the store back the connection that it had before the test.
  await load(connectionInfo);
});

test('a screen reader names who likes a photo as all others on the page, in Korean with the last name first', async () => {
  const { showLanguage } = require('@/i18n/currentLanguage');
  const { store } = require('@/app/store');
  const { Reactions } = require('@/features/interactions/view/Reactions');
  // Awaited before rendering, so that the names are put together in Korean from the start.
  await showLanguage('ko');
  render(
    <Provider store={store}>
      <Reactions reactions={LOVE} lovers={[ADA]} avatarSlot={46} />
    </Provider>,
  );
  // This line is the check itself: getByLabelText() throws unless one element is called “Berg
  // Ada”. The same person is “Ada Berg” in the table above, which is read in English.
  screen.getByLabelText('Berg Ada');
  await showLanguage('en');
});

test('a screen reader is led to a question that takes the place of a menu', async () => {
  const { store } = require('@/app/store');
  const { Prompts } = require('@/components/prompts/Prompts');
  const { drawnSheet } = require('@/components/prompts/drawn');
  // The question is shown by the answer to the menu: a press on “Delete comment” calls ask(), and
  // the second sheet takes the place of the first.
  const ask = () => drawnSheet.show({ title: 'Delete comment?', options: ['Delete'] }, () => {});
  render(
    <Provider store={store}>
      <Prompts />
    </Provider>,
  );
  act(() => drawnSheet.show({ options: ['Delete comment'] }, ask));
  const { announceForAccessibility: named, sendAccessibilityEvent: led } = AccessibilityInfo;
  // The menu may have used both ways to call attention to itself, and only the question is to be
  // counted.
  for (const each of [named, led]) each.mockClear();
  fireEvent.press(screen.getByText('Delete comment'));
  // Android is told the title of the question, and its test ends here. What follows holds for an
  // iPhone, where the focus is led to the question instead.
  if (Platform.OS === 'android') return expect(named.mock.calls).toEqual([['Delete comment?']]);
  // An iPhone builds what a press has opened only after it, and leads to nothing that is not there yet.
  expect(led).not.toHaveBeenCalled();
  // Comes once the question has been built, and only once, as a second event would pull the reader
  // back to the start.
  await waitFor(() => expect(led).toHaveBeenCalledTimes(1));
});

test('a page over the others is one that an iPhone builds, to lead its screen reader there and to close it by the gesture', () => {
  const { ModalLayer } = require('@/components/dialogs/ModalLayer');
  const close = jest.fn();
  render(<ModalLayer isPage label="File info" onEscape={close} />);
  const page = screen.getByLabelText('File info');
  // Asked of an iPhone only: with `collapsable` false the view is really built, and the reader has
  // something to be led to.
  if (Platform.OS === 'ios') expect(page.props.collapsable).toBe(false);
  // Runs the handler `onAccessibilityEscape`, which answers the iPhone's gesture for closing.
  fireEvent(page, 'accessibilityEscape');
  expect(close).toHaveBeenCalledTimes(1);
});

test('who hears the screen closes a menu by what lies around it, and presses nothing in the menu', () => {
  const { ModalLayer } = require('@/components/dialogs/ModalLayer');
  const close = jest.fn();
  render(<ModalLayer label="Menu" onPressOutside={close} />);
  const around = screen.getByLabelText('Cancel');
  const { focusable, tabIndex } = around.props;
  // Android clicks only what a keyboard reaches. Anything else it taps in the middle, where a dialog lies.
  if (Platform.OS === 'android') expect(tabIndex === undefined ? focusable : !tabIndex).toBe(true);
  // The press of a screen reader arrives under another name on each platform, so the area around
  // the menu must listen for the right one and close the menu once.
  fireEvent(around, Platform.OS === 'android' ? 'click' : 'accessibilityTap');
  expect(close).toHaveBeenCalledTimes(1);
});
