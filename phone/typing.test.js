import { act, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { Provider } from 'react-redux';
import { SceneLayers } from '@/components/dialogs/SceneLayers';

// The real one, which gives the phone the app's text where the two differ.
jest.mock('react-native/Libraries/Components/TextInput/TextInput', () =>
  jest.requireActual('react-native/Libraries/Components/TextInput/TextInput'),
);

const NATIVE = [
  require('react-native/Libraries/Components/TextInput/AndroidTextInputNativeComponent'),
  require('react-native/Libraries/Components/TextInput/RCTSingelineTextInputNativeComponent'),
  require('react-native/Libraries/Components/TextInput/RCTMultilineTextInputNativeComponent'),
];

test.each([
  [
    'the description of a new album',
    'input-for-item-description',
    () => require('@/features/albums/view/editors').AddDescription,
  ],
  [
    'an address to invite',
    'input-invite-emails-for-testing-only',
    () => require('@/features/settings/InviteUsers').InviteUsers,
  ],
])('with a screen reader the caret stays in its place in %s', (_, testID, load) => {
  const { store } = require('@/app/store');
  const Host = load();
  const given = [];
  for (const { Commands } of NATIVE)
    jest.spyOn(Commands, 'setTextAndSelection').mockImplementation((_field, _count, text) => given.push(text));
  Object.fromEntries(AccessibilityInfo.addEventListener.mock.calls).screenReaderChanged(true);
  render(
    <Provider store={store}>
      <SceneLayers>
        <Host />
      </SceneLayers>
    </Provider>,
  );
  const field = () => screen.getByTestId(testID);
  ['S', 'Se', 'Sea'].forEach((text, at) => {
    act(() => field().props.onChange({ nativeEvent: { text, eventCount: at + 1 } }));
  });
  expect(field().props.value).toBe('Sea');
  expect(given).toEqual([]);
});
