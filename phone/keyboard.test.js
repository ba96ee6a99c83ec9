/*
 * Plays the phone's keyboard and checks how the app makes room for it, when it sends it away, and
 * what a field makes of its going. No keyboard exists here: its events are emitted through
 * DeviceEventEmitter inside act, with screenY as its upper edge, and a spy on Keyboard.dismiss
 * tells when the app puts it away. Some tests launch the whole app, others render one component
 * over the store, so state must be dispatched before rendering where a list depends on it.
 * Platform.OS decides which expectations hold, since the two systems treat the keyboard
 * differently.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import sharing from 'expo-sharing/build/SharingNativeModule';
import { AppState, DeviceEventEmitter, Keyboard, Platform, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { showOverflowSheet } from '@/components/prompts/showOverflowSheet';
import { themeStyles } from '@/components/theme/useTheme';
import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { eol } from '@/store/actions/app/configuration';
import { search } from '@/store/actions/content/search';
import { launchApp, PATIENTLY } from './app';

test('on Android the app ends where the keyboard begins, and shows its ground until that has slid in', async () => {
  launchApp();
  await screen.findByRole('button', { name: 'I agree' }, PATIENTLY);
  const layout = { x: 0, y: 0, width: 360, height: 800 };
  fireEvent(screen.root, 'layout', { nativeEvent: { layout }, persist() {} });

  // A duration of 0 leaves no slide to wait for.
  const tell = (event, screenY) =>
    act(() => DeviceEventEmitter.emit(event, { duration: 0, endCoordinates: { screenY } }));
  const { backgroundColor } = themeStyles.black.bgClr.primary;
  // The colour is checked together with the padding, so the ground has to show both while the
  // keyboard is up and after it has gone.
  const endsAbove = (height) =>
    waitFor(() => expect(screen.root).toHaveStyle({ paddingBottom: height, backgroundColor }));
  // The root is 800 high and the keyboard begins at 500, so Android keeps 800 - 500 = 300 free. On
  // iOS this event leaves the root's padding at 0.
  tell('keyboardDidShow', 500);
  await endsAbove(Platform.OS === 'android' ? 300 : 0);
  tell('keyboardDidHide', 800);
  await endsAbove(0);
});

test('the keyboard of a field goes when a dialog, a notice, a share or a menu opens over its page', async () => {
  launchApp();
  await screen.findByRole('button', { name: 'I agree' }, PATIENTLY);
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  // Calls every listener that was registered with AppState, whatever event it was registered for,
  // as if the app had come to the front with a text shared to it.
  const share = () => {
    sharing.getSharedPayloads.mockReturnValue([{ value: 'Some words', shareType: 'text' }]);
    for (const [, tell] of AppState.addEventListener.mock.calls) tell('active');
  };
  const openings = [() => navToScene('getDesktopApp'), () => store.dispatch(eol.onShowEolPopUp()), share];
  // An iPhone's menus are its own, and see to it themselves.
  if (Platform.OS === 'android') openings.push(() => showOverflowSheet('multiSort'));
  for (const open of openings) {
    // Cleared in each round, or the dismissal by one opening would pass for that of the next.
    dismiss.mockClear();
    // The void keeps a promise that an opening may return from act, which would otherwise turn
    // asynchronous and have to be awaited.
    act(() => void open());
    expect(dismiss).toHaveBeenCalled();
  }
});

test('who has typed or chosen a whole address and puts the keyboard away can send the invitation', () => {
  const { ShareForm } = require('@/features/sharing/form/ShareForm');
  render(
    <Provider store={require('@/app/store').store}>
      <ShareForm draftName="invite" exit={{}} suggestedContacts={[{ email: 'bo@example.com' }]} isReady />
    </Provider>,
  );
  const field = screen.getByTestId('input-share-with-emails');
  // A missing button gives undefined, which is not false, so it counts as being unable to send.
  const canSend = () => screen.queryByTestId('share-button')?.props.accessibilityState.disabled === false;
  const canSendTyped = (text) => {
    fireEvent(field, 'focus', {});
    fireEvent.changeText(field, text);
    act(() => DeviceEventEmitter.emit('keyboardDidHide', { duration: 0, endCoordinates: { screenY: 800 } }));
    return canSend();
  };
  // The three run in this order on the same field, each text replacing the one before. 'bo' merely
  // begins the suggested address, so it does not count as typed whole.
  expect([canSendTyped('anna'), canSendTyped('anna@example.com'), canSendTyped('bo')]).toEqual([false, true, false]);
  // An iPhone's field never keeps the focus without its keyboard.
  if (Platform.OS !== 'android') return;
  // The field still holds 'bo' from the last try; choosing the suggestion completes it.
  fireEvent.press(screen.getByRole('button', { name: 'bo@example.com' }));
  expect(canSend()).toBe(true);
});

test('the question whether to add somebody to the family comes without the keyboard, which would cover its way out', () => {
  const { FamilyTabInviteMembers } = require('@/features/family/members/FamilyTabInviteMembers');
  const { onLoadedState } = require('@/store/rootReducer');
  const { store } = require('@/app/store');
  const { familyTab } = store.getState();
  // Two users are put in, and the rest of the family's state is kept as the store had it.
  const familyDetails = { ...familyTab.familyDetails, deviceUsers: [{ user_id: 'mira' }, { user_id: 'jonas' }] };
  store.dispatch(onLoadedState({ familyTab: { ...familyTab, familyDetails } }));
  render(
    <Provider store={store}>
      <FamilyTabInviteMembers />
    </Provider>,
  );
  fireEvent.changeText(screen.getByLabelText('Add email addresses'), 'anna@example.com');
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  // Only the press that follows may account for a dismissal, not the typing before it.
  dismiss.mockClear();
  fireEvent.press(screen.getByTestId('family-tab-invite-member'));
  expect(screen.getByTestId('button-cancel-modal')).toBeTruthy();
  expect(dismiss).toHaveBeenCalled();
});

test.each([
  ['places and tags', 'search-groups', () => require('@/features/search/bar/TagLocationGroups').TagLocationGroups],
  ['suggestions', 'search-suggestions', () => require('@/features/search/bar/AutoSearch').AutoSearch],
])('the keyboard, which covers the end of the %s on an iPhone, goes when they are dragged', (_, testID, load) => {
  const List = load();
  // Both the typed text and the found city go into the store for either row, before the list is
  // drawn.
  store.dispatch(search.onAutoSearchStringChanged('upp'));
  store.dispatch(search.onGetGroupsByQuerySearch([{ city: 'Uppsala' }]));
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  render(
    <Provider store={require('@/app/store').store}>
      <List />
    </Provider>,
  );
  dismiss.mockClear();
  fireEvent(screen.getByTestId(testID), 'scrollBeginDrag');
  expect(dismiss).toHaveBeenCalled();
});

/**
 * Android reports these rows as skipped instead of leaving them out.
 */
const onIPhone = Platform.OS === 'ios' ? test.each : test.skip.each;

onIPhone([
  ['over the whole screen', 0],
  ['in the feed, below the clock', 59],
])('what is written about a photo %s stands right above the keyboard', async (_, top) => {
  const { TalkView } = require('@/features/interactions/view/TalkView');
  const { store } = require('@/app/store');
  // The view starts at top and is 844 - top high, so it ends at 844 in both rows, at the bottom of
  // the window.
  jest.spyOn(View.prototype, 'measureInWindow').mockImplementation((tell) => tell(0, top, 390, 844 - top));
  render(
    <Provider store={store}>
      <SafeAreaInsetsContext.Provider value={{ top: 0, right: 0, bottom: 34, left: 0 }}>
        <TalkView title="Conversation" itemInfo={{ id: '1' }} mediaType="photo" />
      </SafeAreaInsetsContext.Provider>
    </Provider>,
  );
  const field = screen.getByTestId('input-for-item-description');
  const layout = { x: 0, y: 0, width: 390, height: 844 - top };
  await act(async () => fireEvent(field, 'layout', { nativeEvent: { layout }, persist() {} }));
  act(() => DeviceEventEmitter.emit('keyboardWillShow', { duration: 0, endCoordinates: { screenY: 509 } }));

  // Only views of the type 'View' count, so a component that hands its style on to one does not
  // add the same padding twice.
  const paddingOf = ({ type, props }) => (type === 'View' && StyleSheet.flatten(props.style)?.paddingBottom) || 0;
  const roomBelow = (view) => (view ? paddingOf(view) + roomBelow(view.parent) : 0);
  // All paddings beneath the field, up to the root, must add up to 844 - 509 = 335. Adding the
  // inset of 34 as well would give 369 and fail.
  await waitFor(() => expect(roomBelow(field)).toBe(844 - 509));
});
