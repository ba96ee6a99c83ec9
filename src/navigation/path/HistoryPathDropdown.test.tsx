/*
 * Checks the path texts from the selectors, the height of the list and what a press on a row leads
 * to. The states come from the real root reducer with some fields replaced, so the selectors run
 * on a full state. In the press test a store records each action and hands back a fixed state,
 * while navigation runs for real: the test can tell both what was dispatched and which scene is
 * left on show.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { List, Map as Records, setIn } from 'immutable';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';
import { afterEach, expect, test, vi } from 'vitest';
import { FS_ROOT, SHARED_BY_ME_TAB, SHARED_WITH_ME_TAB } from '@/config/constants';
import { bindStore } from '@/store/access';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { createRootReducer } from '@/store/rootReducer';
import { getCurrentScene, navToScene, reset } from '../nav';
import { HistoryPathDropdown, listHeight } from './HistoryPathDropdown';
import { getPathBarState } from './selectors';

const { files, fileSystems, shareTab } = actions;
const PUBLIC = { id: 'fs', rootID: 'top', name: 'Public' };
/**
 * Ids follow the position: 'a', 'b' become f0 and f1, the ids that the default history holds.
 */
const named = (...names: string[]) => Records(names.map((name, at) => [`f${at}`, { name }]));
/**
 * Both fields are needed, since a shared list counts as the origin only if the share tab was the
 * scene before and that tab is active in it.
 */
const from = (tab: string) => ({ 'nav.prevHistoryPathScene': 'shareTab', 'ui.activeShareTab': tab });

/**
 * A change replaces the whole field under the same dotted key; nothing is merged within it.
 */
function stateWith(changes: Record<string, unknown> = {}) {
  const fields = {
    'session.devices': [{ deviceId: 'box', name: 'Home' }],
    'session.currentDeviceID': 'box',
    'session.user': { user_id: 'me' },
    'fileSystems.selectedFileSystem': PUBLIC,
    'nav.prevHistoryPathScene': 'activity',
    'sharedByMe.history': ['root', 'f1'],
    'sharedWithMe.history': ['root', 's'],
    'sharedWithMe.sharedFilesInfo': { s: { name: 'Recipes' } },
    history: List(['top', 'f0', 'f1']),
    files: named('a', 'b'),
    ...changes,
  };
  let state = createRootReducer({})(undefined, { type: 'start' } as ActionRecord);
  // Each key is split at its dots into a path, so 'session.user' sets user within session, and
  // 'files' sets a whole slice.
  for (const [field, value] of Object.entries(fields)) state = setIn(state, field.split('.'), value);
  return state;
}

afterEach(() => vi.useRealTimers());

// A folder named 'me' like the user's id drops out of the text. With named('a') there is no record
// for f1, so its name is empty and the text ends in a slash.
test.each<[Record<string, unknown>, object]>([
  [{}, { historyPath: 'Home/Public/a/b', historyPathSBM: 'Shared by me/b', historyPathSWM: 'Shared with me/Recipes' }],
  [{ files: named('me', 'b') }, { historyPath: 'Home/Public/b' }],
  [{ files: named('a') }, { historyPath: 'Home/Public/a/' }],
  [{ history: List(['top']) }, { historyPath: 'Home/Public', isShowHistoryPath: true }],
  [{ history: List([FS_ROOT]) }, { historyPathWithInfo: [{ name: 'Home' }], isShowHistoryPath: false }],
  [{ 'sharedByMe.history': ['root'] }, { historyPathSBM: 'Shared by me/', isShowHistoryPathSBM: false }],
  [from(SHARED_WITH_ME_TAB), { shareTabFolderName: 'Recipes', swmTabActive: true, sbmTabActive: false }],
])('the paths with %j', (changes, expected) => {
  expect(getPathBarState(stateWith(changes))).toMatchObject(expected);
});

// At 800 the limit is 560 / 70 = 8 rows. Eight still fit, with 8 * 70 + 15 = 575; twelve are cut
// to 7.5 * 70 = 525.
test('a path that is too long for the window ends in half a row', () => {
  expect([listHeight(8, 800), listHeight(12, 800)]).toEqual([575, 525]);
});

// The folder called 'Shared with me' must open as a folder, because the kind of a row decides and
// not its name. Without an expected action the press must change nothing.
test.each<[row: string, Record<string, unknown>, ActionRecord | undefined]>([
  ['Home', {}, files.onFolderSelected(FS_ROOT, true)],
  ['Public', {}, fileSystems.onSelectFileSystem(PUBLIC, true)],
  ['a', {}, files.onFolderSelected('f0', true, 'activity')],
  ['Shared with me', { files: named('Shared with me') }, files.onFolderSelected('f0', true, 'activity')],
  ['Shared with me', from(SHARED_WITH_ME_TAB), shareTab.onGoToSharedRootFolder(SHARED_WITH_ME_TAB)],
  ['Home', from(SHARED_BY_ME_TAB), shareTab.onGoToSharedRootFolder(SHARED_BY_ME_TAB)],
  ['b', { 'ui.selectModeVisible': true }, undefined],
])('a press on %s with %j', async (row, changes, expected) => {
  vi.useFakeTimers();
  const state = stateWith(changes);
  const told: ActionRecord[] = [];
  // The state stays the same whatever is dispatched, so the rows do not change under the test.
  const store = createStore((_: unknown, action: ActionRecord) => {
    told.push(action);
    return state;
  });
  // The component selects through the Provider but dispatches through the bound store, so both
  // must be the same one.
  bindStore(store as never);
  reset('overlay');
  // Settings lies beneath the dropdown and is therefore the scene that shows once it closes.
  for (const scene of ['settings', 'historyPathDropdown'] as const) navToScene(scene);
  render(
    <Provider store={store}>
      <HistoryPathDropdown />
    </Provider>,
  );
  // Drops what was recorded while the store was made and the scenes were opened.
  told.length = 0;

  fireEvent.click(screen.getByRole('button', { name: row }));
  expect(told).toEqual(expected ? [expected] : []);
  // The action goes out at once, but the scene closes only after the timers have run.
  expect(getCurrentScene()).toBe('historyPathDropdown');
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(getCurrentScene()).toBe(expected ? 'settings' : 'historyPathDropdown');
});
