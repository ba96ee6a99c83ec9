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

test.each([
  [
    'the name of a new folder',
    () => require('@/components/dialogs/ModalDialog').ModalDialog,
    { inputModal: true, title: 'New folder', confirmText: 'Create' },
    'confirmAction',
  ],
  [
    'the new name of a file',
    () => require('@/features/files/naming/FileRename').RenameScreen,
    { title: 'Rename', item: { id: '1', name: 'Sea' } },
    'onSubmit',
  ],
  [
    'the password of a network',
    () => require('@/features/setup/networks/PasswordPrompt').PasswordPrompt,
    { networkName: 'Home' },
    'onConnect',
  ],
  [
    'the password of a document',
    () => require('@/features/search/documents/PasswordEntry').PasswordEntry,
    {},
    'onSubmit',
  ],
])(
  'a phone that is busy may tell of the last letter and the return key at once, and loses none of %s',
  (_, load, props, handler) => {
    const { store } = require('@/app/store');
    const { RouteContext } = require('@/navigation/screens');
    const { getRoot } = require('@/navigation/router/router');
    const { sceneOnShow } = require('@/navigation/router/route');
    const [Field, given] = [load(), jest.fn()];
    render(
      <Provider store={store}>
        <RouteContext value={sceneOnShow(getRoot())}>
          <SceneLayers>
            <Field {...props} {...{ [handler]: given }} />
          </SceneLayers>
        </RouteContext>
      </Provider>,
    );
    const field = () => screen.getByLabelText(/^(Change|Rename|Password)/).props;
    const type = (text) => field().onChange({ nativeEvent: { text, eventCount: text.length } });
    act(() => type('Summer 202'));
    act(() => {
      type('Summer 2026');
      field().onSubmitEditing({ nativeEvent: { text: 'Summer 2026' } });
    });
    expect(given).toHaveBeenCalledWith('Summer 2026');
  },
);
