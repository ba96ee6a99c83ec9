import { act, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';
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
    { title: 'Rename', item: { id: '1', name: 'Summer ' } },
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
    act(() => type('Summer '));
    act(() => {
      type('Summer 2');
      field().onSubmitEditing({ nativeEvent: { text: 'Summer 2' } });
    });
    expect(given).toHaveBeenCalledWith('Summer 2');
  },
);

test('a phone that is busy invites the address that stands in the field, and not one without its last letter', () => {
  const { store } = require('@/app/store');
  const { FamilyTabInviteMembers } = require('@/features/family/members/FamilyTabInviteMembers');
  const { familyTab } = require('@/store/actions/content/family');
  const given = jest.spyOn(store, 'dispatch');
  render(
    <Provider store={store}>
      <SceneLayers>
        <FamilyTabInviteMembers kinfoldOnboarding goToAllDonePage={() => {}} />
      </SceneLayers>
    </Provider>,
  );
  const type = (text) =>
    screen.getByLabelText(/mail/i).props.onChange({ nativeEvent: { text, eventCount: text.length } });
  act(() => type('anna@example.co'));
  act(() => {
    type('anna@example.com');
    screen.getByTestId('family-tab-invite-member').props.onClick({ nativeEvent: {} });
  });
  expect(given).toHaveBeenCalledWith(familyTab.onSetInviteEmails('anna@example.com'));
});

test('a phone that is busy looks for the network whose whole name has been typed', () => {
  const { store } = require('@/app/store');
  const { OtherNetwork } = require('@/features/setup/networks/OtherNetwork');
  const onConnect = jest.fn();
  render(
    <Provider store={store}>
      <SceneLayers>
        <OtherNetwork onConnect={onConnect} onBack={() => {}} />
      </SceneLayers>
    </Provider>,
  );
  const type = (text) =>
    screen.getByLabelText(/name/i).props.onChange({ nativeEvent: { text, eventCount: text.length } });
  act(() => type('Hom'));
  act(() => {
    type('Home');
    screen.getByTestId('connect').props.onClick({ nativeEvent: {} });
  });
  expect(onConnect).toHaveBeenCalledWith({ name: 'Home', security: 0 }, '');
});

test.each([
  [
    'a network',
    (onDone) => {
      const { PasswordPrompt } = require('@/features/setup/networks/PasswordPrompt');
      return <PasswordPrompt networkName="Home" onConnect={onDone} onBack={() => {}} />;
    },
    () => screen.getByTestId('connect').props.onClick({ nativeEvent: {} }),
  ],
  [
    'a PDF',
    (onDone) => {
      const { PasswordEntry } = require('@/features/search/documents/PasswordEntry');
      return <PasswordEntry wasWrong={false} onSubmit={onDone} />;
    },
    () => screen.getByLabelText(/^Password/).props.onSubmitEditing({ nativeEvent: {} }),
  ],
])('a line end that was copied with the password of %s is no part of it', (_, pageFor, submit) => {
  const onDone = jest.fn();
  showPage(pageFor(onDone));
  const text = 'open sesame\n';
  act(() => screen.getByLabelText(/^Password/).props.onChange({ nativeEvent: { text, eventCount: 1 } }));
  act(submit);
  expect(onDone).toHaveBeenCalledWith('open sesame');
});

/** Gives what changes the field of an id. */
function showPage(page) {
  const { store } = require('@/app/store');
  const { RouteContext } = require('@/navigation/screens');
  const { getRoot } = require('@/navigation/router/router');
  const { sceneOnShow } = require('@/navigation/router/route');
  render(
    <Provider store={store}>
      <RouteContext value={sceneOnShow(getRoot())}>
        <SceneLayers>{page}</SceneLayers>
      </RouteContext>
    </Provider>,
  );
  return (testID, text) =>
    screen.getByTestId(testID).props.onChange({ nativeEvent: { text, eventCount: text.length } });
}

/** Android cuts a text that is too long for its field, and an iPhone takes no change that leaves it so. */
function deleteLetter(testID) {
  const { value, maxLength, onChange } = screen.getByTestId(testID).props;
  if (Platform.OS === 'ios' && maxLength - value.length + 1 <= 0) return;
  const text = (Platform.OS === 'ios' ? value : value.slice(0, maxLength)).slice(0, -1);
  act(() => onChange({ nativeEvent: { text, eventCount: 1 } }));
}

test.each([
  [
    'the name of a file from a computer',
    'input-for-rename',
    230,
    () => {
      const { RenameScreen } = require('@/features/files/naming/FileRename');
      return <RenameScreen title="Rename" item={{ id: 'article', name: 'n'.repeat(230) }} />;
    },
  ],
  [
    'the tag that has been searched for',
    'search-input',
    40,
    () => {
      const { store } = require('@/app/store');
      const { Search } = require('@/features/search/bar/Search');
      store.dispatch(require('@/store/actions/content/files').files.onSearchStringChanged('t'.repeat(40)));
      return <Search onTooShort={() => {}} />;
    },
  ],
])(
  'who shortens %s, which is longer than its field takes, deletes one letter after the other',
  (_, testID, length, pageFor) => {
    showPage(pageFor());
    deleteLetter(testID);
    deleteLetter(testID);
    expect(screen.getByTestId(testID).props.value).toHaveLength(length - 2);
  },
);

test('a phone that is busy searches for the whole security code', () => {
  const { store } = require('@/app/store');
  const { EnterDeviceCode } = require('@/features/attachment/code/EnterDeviceCode');
  const { enterSecurityCodeAction } = require('@/store/actions/box/onboarding');
  const given = jest.spyOn(store, 'dispatch');
  const type = showPage(<EnterDeviceCode params={{}} />);
  act(() => type('security-code', 'ABCDEFGH'));
  act(() => {
    type('security-code', 'ABCDEFGHI');
    screen.getByTestId('security-code').props.onSubmitEditing({ nativeEvent: { text: 'ABCDEFGHI' } });
  });
  expect(given).toHaveBeenCalledWith(enterSecurityCodeAction.onSearchForSecurityCode());
});

test('a phone that is busy sends no first name that has been emptied', () => {
  const { store } = require('@/app/store');
  const { AddNameA0Page } = require('@/app/account/signUp/AddNameA0Page');
  const { CREATE_ACCOUNT } = require('@/store/types/app/session');
  const given = jest.spyOn(store, 'dispatch');
  const type = showPage(<AddNameA0Page />);
  const confirm = () => screen.getByTestId('link-to-sign-in-continue').props.onClick({ nativeEvent: {} });
  act(() => type('input-first-name', 'Ann'));
  act(() => {
    type('input-first-name', '');
    confirm();
  });
  act(() => type('input-first-name', 'Anna'));
  act(confirm);
  const sent = given.mock.calls.filter(([told]) => told.type === CREATE_ACCOUNT.UPDATE_USER_ACC);
  expect(sent).toMatchObject([[{ payload: { firstName: 'Anna' } }]]);
});

test('addresses that are pasted one below the other are told apart in the settings', () => {
  const { InviteUsers } = require('@/features/settings/InviteUsers');
  const field = 'input-invite-emails-for-testing-only';
  const paste = showPage(<InviteUsers hideModal={() => {}} />);
  act(() => paste(field, 'anna@example.com\nbo@example.com'));
  expect(screen.getByTestId(field).props.value).toBe('anna@example.com bo@example.com');
});

// An Android phone moves the keyboard from field to field by itself.
const onIPhone = Platform.OS === 'ios' ? test : test.skip;

onIPhone('a tap on the field for a comment ends the description that is being written, and leads there', () => {
  const { TalkView } = require('@/features/interactions/view/TalkView');
  const { onLoadedState } = require('@/store/rootReducer');
  const { store } = require('@/app/store');
  const { comments, interactions, session } = store.getState();
  const devices = [{ deviceId: 'box', apiVersion: '2.13.0-1645' }];
  const loaded = {
    session: { ...session, currentDeviceID: 'box', devices },
    interactions: { ...interactions, activeItem: { ...interactions.activeItem, fileGroupID: 'album' } },
    comments: { ...comments, commentsList: { album: [] } },
  };
  store.dispatch(onLoadedState(loaded));
  const onDescriptionSet = jest.fn();
  const type = showPage(
    <TalkView {...{ onDescriptionSet }} title="Lake" itemInfo={{ id: 'album' }} mediaType="album" />,
  );
  const description = () => screen.getByTestId('input-for-item-description').props;
  const comment = () => screen.getByLabelText('Write a comment');
  const { focus } = comment().parent.instance;
  act(() => description().onFocus({ nativeEvent: {} }));
  act(() => type('input-for-item-description', 'Two days in June'));
  act(() => comment().props.onClick({ nativeEvent: {} }));
  expect(onDescriptionSet).toHaveBeenCalledWith('Two days in June');
  // A field that is closed would take the focus, but no letter.
  expect(focus).not.toHaveBeenCalled();
  act(() => description().onBlur({ nativeEvent: {} }));
  expect(comment().props.editable).toBe(true);
  expect(focus).toHaveBeenCalledTimes(1);
});

test('the keyboard goes with the field that it writes to', () => {
  const { default: fields } = require('react-native/Libraries/Components/TextInput/TextInputState');
  const { ModalDialog } = require('@/components/dialogs/ModalDialog');
  showPage(<ModalDialog inputModal title="New folder" confirmText="Create" />);
  act(() => screen.getByLabelText(/^Change/).props.onFocus({ nativeEvent: {} }));
  const field = fields.currentlyFocusedInput();
  // The phone is told to take the keyboard away only from what still counts as a field.
  const blur = jest.spyOn(field, 'blur').mockImplementation(() => fields.isTextInput(field));
  screen.unmount();
  expect(blur).toHaveReturnedWith(true);
});

test('an iPhone leads its screen reader to the field of a dialog that has opened to type in', async () => {
  const { default: fields } = require('react-native/Libraries/Components/TextInput/TextInputState');
  const { ModalDialog } = require('@/components/dialogs/ModalDialog');
  const { sendAccessibilityEvent: led } = AccessibilityInfo;
  led.mockClear();
  showPage(<ModalDialog inputModal title="New folder" confirmText="Create" />);
  act(() => screen.getByLabelText(/^Change/).props.onFocus({ nativeEvent: {} }));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  const isField = ([view]) => view === fields.currentlyFocusedInput();
  expect(led.mock.calls.map(isField)).toEqual(Platform.OS === 'ios' ? [true] : []);
});
