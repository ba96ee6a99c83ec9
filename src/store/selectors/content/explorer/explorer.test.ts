/*
 * Checks the selectors of the file explorer: which files a folder lists, its title, the rights on
 * network shares, what is known of a selection, and which requests count as loading. Nearly every
 * case builds its state with `explorer`, which puts all files into the folder on show, and then
 * asks the selectors directly. Those that depend on the phone's system or on the edition are
 * loaded anew through `loadAs` under the wanted setting.
 */
import { List, Map, Set } from 'immutable';
import { describe, expect, test } from 'vitest';
import { FILE_PERMISSION } from '@/config/constants';
import { loadAs } from '@/config/loadAs';
import { initialState, type RootState } from '../../../state';
import type { DeviceRecord } from '../../../state/box/devices';
import type { FileSystemRecord } from '../../../state/content/files';
import type { FileRecord } from '../../../state/content/records';
import * as folder from './folder';
import * as lists from './lists';
import * as requests from './requests';
import * as selection from './selection';

/**
 * Entries of this type count as folders: the picker for uploads keeps them and the viewer drops
 * them.
 */
const FOLDER = 'application/x.hv.dir';
/**
 * The name repeats the id, so a title such as "Trips" can be read off the history. Unless `more`
 * says otherwise, the file is neither a folder nor media.
 */
const file = (id: string, more: Partial<FileRecord> = {}): FileRecord => ({
  id,
  name: id,
  mimeType: 'text/plain',
  ...more,
});

interface Setting {
  readonly files?: readonly FileRecord[];
  /**
   * The last entry is the folder on show. A single entry means that this is the root.
   */
  readonly history?: readonly string[];
  readonly selected?: readonly string[];
  readonly isSearching?: boolean;
  /**
   * Laid over the state last, so a slice given here replaces even one that `explorer` has built.
   */
  readonly slices?: Partial<RootState>;
}

/** Every file lies in the folder on show. */
function explorer({ files = [], history = ['root'], selected = [], isSearching = false, slices }: Setting): RootState {
  const { fileExplorer } = initialState;
  // A file goes in twice, as a record by its id and as an id in the list of its folder, because
  // the selectors join the two.
  return {
    ...initialState,
    files: Map(files.map((record) => [record.id, record])),
    folders: Map([[history.at(-1) ?? '', List(files.map(({ id }) => id))]]),
    history: List(history),
    fileExplorer: {
      ...fileExplorer,
      selected: Set(selected),
      search: { ...fileExplorer.search, show: isSearching, pageToken: 'abc' },
    },
    ...slices,
  };
}

describe('the list', () => {
  test('leaves out what computers synchronise by and what the app does not know', () => {
    // The second file falls out by its extension and the third by its empty type; the two that
    // stay keep the order of the folder.
    const files = [file('b'), file('.st', { extension: '.stfolder' }), file('typeless', { mimeType: '' }), file('a')];
    const state = explorer({ files });
    // Adds an id that has no record. The list has to skip it, not hold a gap.
    const folders = state.folders.update('root', (ids) => ids?.push('unheard-of') ?? null);
    expect(lists.getValidFilesAndFolders({ ...state, folders })).toEqual([files[0], files[3]]);
  });

  test('of a move shows the markers too, that of an upload folders only, and that of the viewer no folders', () => {
    const files = [
      file('a'),
      file('.st', { mimeType: FOLDER, extension: '.stfolder' }),
      file('d', { mimeType: FOLDER }),
    ];
    // The move and the upload each have a history of their own. Here both end in the folder on
    // show, so the lists start from the same ids and differ only in what they let through.
    const slices = { moveFiles: { filesArr: [], history: ['root'] }, selectUploadFolderHistory: ['root'] };
    const state = explorer({ files, slices });
    expect(lists.getValidFilesAndFoldersMove(state)).toEqual(files);
    expect(lists.getValidFilesAndFoldersUploadFolder(state)).toEqual(files.slice(1));
    expect(lists.getFileExplorerFileSliderFiles(state)).toEqual([files[0]]);
    // Without a move under way the answer is an empty list, where the other selectors would give
    // null.
    expect(lists.getValidFilesAndFoldersMove(explorer({ files }))).toEqual([]);
  });

  test('is null until the folder has been listed, and stays the same while files change elsewhere', () => {
    const state = explorer({ files: [file('a')] });
    expect(lists.getValidFilesAndFolders({ ...state, history: List(['root', 'new']) })).toBeNull();
    // A new map of files makes the selector reckon again. `toBe` proves that it still hands back
    // the former array, which spares components that compare by reference.
    const later = { ...state, files: state.files.set('elsewhere', file('elsewhere')) };
    expect(lists.getValidFilesAndFolders(later)).toBe(lists.getValidFilesAndFolders(state));
  });
});

describe('the title', () => {
  const session = (name: string): Partial<RootState> => ({
    session: { ...initialState.session, currentDeviceID: 'b', devices: [{ deviceId: 'b', name } as DeviceRecord] },
  });

  // Only a name that was found gets the spaces for Android; the default name comes without them. A
  // folder without a record has no title at all, and the name of the box does not step in.
  test.each<[what: string, os: 'android' | 'ios', state: RootState, expected: string | undefined]>([
    ['the box at the root', 'android', explorer({ slices: session('Home') }), ' Home '],
    ['the box at the root', 'ios', explorer({ slices: session('Home') }), 'Home'],
    ['the product while the box has no name', 'android', explorer({ slices: session('') }), 'Cirrova Tamsel'],
    ['the folder', 'ios', explorer({ files: [file('Trips')], history: ['root', 'Trips'] }), 'Trips'],
    [
      'nothing for a folder that is not known',
      'ios',
      explorer({ history: ['root', 'x'], slices: session('Home') }),
      undefined,
    ],
  ])('names %s (%s)', async (_, os, state, expected) => {
    // The system is a constant by the time `folder` has been loaded, so the module has to be
    // loaded for each row under the system it names.
    const { getTitle } = await loadAs({ phone: { os } }, () => import('./folder'));
    expect(getTitle(state)).toBe(expected);
  });
});

describe('on network shares', () => {
  const share = (permValue: string): FileSystemRecord => ({ id: 's', name: 'Share', rootID: 'shareRoot', permValue });
  const inShare = { storageType: 'filesystem', storageID: 's' };

  // The share stands both in the list and as the selected one: the right at its root is read from
  // the selected one, while the list tells whether a folder is the root of a share. Slices in
  // `setting` are overridden.
  function at(history: readonly string[], permValue: string, setting: Setting = {}) {
    const fileSystems = { ...initialState.fileSystems, fileSystemsList: [share(permValue)] };
    const selectedFileSystem = share(permValue);
    return explorer({ ...setting, history, slices: { fileSystems: { ...fileSystems, selectedFileSystem } } });
  }

  // The edition is a constant too, so all selectors are loaded again as "pvo". Those imported at
  // the top belong to another edition and serve the test of the others.
  const loadPvo = () => loadAs({ build: { PROJECT_TYPE: 'pvo' } }, () => import('../..'));
  const { OWNER, READ_1, USB_WRITE } = FILE_PERMISSION;
  // It carries the id of the share, through which its right is found once it is no longer the
  // root.
  const trips = file('Trips', { mimeType: FOLDER, ...inShare });
  const below = { files: [trips] };

  // The last row has the history but not the record of the folder: without a record no right is
  // assumed, not even on a share of one's own. The row before it differs in having the record.
  test.each<[what: string, state: RootState, isWritable: boolean, isUsb: boolean, isShare: boolean]>([
    ['the root of a share of one’s own', at(['shareRoot'], OWNER), true, false, true],
    ['the root of a USB drive', at(['shareRoot'], USB_WRITE), true, true, true],
    ['the root of a share to read, which may be a drive', at(['shareRoot'], READ_1), false, true, true],
    ['a folder in a share of one’s own', at(['shareRoot', 'Trips'], OWNER, below), true, false, false],
    ['a folder on a USB drive', at(['shareRoot', 'Trips'], USB_WRITE, below), true, true, false],
    ['a folder that is not known', at(['shareRoot', 'Trips'], OWNER), false, false, false],
  ])('%s', async (_, state, ...expected) => {
    const select = await loadPvo();
    expect([
      select.getIsCurrentFolderPermWrite(state),
      select.getIsCurrentFolderInUSBFileSystem(state),
      select.getIsCurrentItemFileShare(state),
    ]).toEqual(expected);
  });

  // The same state is read-only and on a USB drive in the table above; here the edition overrules
  // the right.
  test('the other editions have none: every folder can be changed', () => {
    const state = at(['shareRoot'], READ_1);
    expect(folder.getIsCurrentFolderPermWrite(state)).toBe(true);
    expect(folder.getIsCurrentFolderInUSBFileSystem(state)).toBe(false);
    expect(folder.getIsCurrentItemFileShare(state)).toBe(false);
  });

  test('a search tells whether a selected result can only be read', async () => {
    const select = await loadPvo();
    const files = [trips, file('note', inShare), file('mine', { mimeType: FOLDER })];
    // The history holds just the search, so the folder on show is no share and the answer has to
    // come from the selected records.
    const answers = (setting: Setting) => {
      const state = at(['search'], READ_1, { files, ...setting });
      return select.getSomeSelectedFilesAreReadOnly(state);
    };
    expect(answers({ isSearching: true, selected: ['note'] })).toBe(true);
    // "mine" lies on no share and "gone" has no record; neither counts as read-only.
    expect(answers({ isSearching: true, selected: ['mine', 'gone'] })).toBe(false);
    expect(answers({ isSearching: false, selected: ['note'] })).toBe(false);
  });
});

describe('the selection', () => {
  const files = [
    file('photo', { mimeType: 'image/jpeg', publiclyShared: true }),
    file('film', { mimeType: 'video/mp4', privatelyShared: true }),
    file('note'),
  ];

  // An id without a record adds nothing to what is shared, but it keeps the selection from being
  // all media: "photo" with "gone" is some media, not all. An empty selection is not all media
  // either. Rows that leave out `first` do not check it, as `toMatchObject` compares only the
  // fields given.
  test.each<[ids: string[], expected: object]>([
    [[], { shared: false, toPeople: false, byLink: [], allMedia: false, someMedia: false, first: {} }],
    [['gone'], { shared: false, toPeople: false, byLink: [], allMedia: false, someMedia: false, first: {} }],
    [['note'], { shared: false, toPeople: false, byLink: [], allMedia: false, someMedia: false, first: files[2] }],
    [['photo'], { shared: true, toPeople: false, byLink: ['photo'], allMedia: true, someMedia: true, first: files[0] }],
    [['film', 'photo'], { shared: true, toPeople: true, byLink: ['photo'], allMedia: true, someMedia: true }],
    [['photo', 'gone'], { shared: true, toPeople: false, byLink: ['photo'], allMedia: false, someMedia: true }],
  ])('of %j', (selected, expected) => {
    const state = explorer({ files, selected });
    expect({
      shared: selection.getItemsAreShared(state),
      toPeople: selection.getItemsArePrivatelyShared(state),
      byLink: selection.getSelectedItemsIDPubliclyShared(state),
      allMedia: selection.getSelectedFilesAreImageOrVideo(state),
      someMedia: selection.getSomeSelectedFilesAreImageOrVideo(state),
      first: selection.getSelectModeSingleFileSelected(state),
    }).toMatchObject(expected);
  });
});

describe('the requests', () => {
  const { getIsFolderLoading, getIsFolderRefreshing, getIsNextPageLoading } = requests;

  // A refresh and a next page have the key of the folder with an ending, so a key has to match in
  // full. Results of a search instead append the page token: "search" with the "abc" set by
  // `explorer` gives "searchabc", and the bare "search" is the first page.
  test.each<[what: string, (state: RootState) => boolean, folder: string, running: string, expected: boolean]>([
    ['a folder loads', getIsFolderLoading, 'a', 'fileExplorer.folders.a', true],
    ['another folder loads', getIsFolderLoading, 'a', 'fileExplorer.folders.b', false],
    ['the shares load', getIsFolderLoading, 'a', 'fileSystems', true],
    ['a refresh is no loading', getIsFolderLoading, 'a', 'fileExplorer.folders.a.refresh', false],
    ['a folder is refreshed', getIsFolderRefreshing, 'a', 'fileExplorer.folders.a.refresh', true],
    ['a next page loads', getIsNextPageLoading, 'a', 'fileExplorer.folders.a.pagination', true],
    ['a next page of results loads', getIsNextPageLoading, 'search', 'fileExplorer.folders.searchabc', true],
    ['the first results load', getIsNextPageLoading, 'search', 'fileExplorer.folders.search', false],
  ])('%s', (_, selector, id, running, expected) => {
    // With `appLaunched` at 0 a folder always counts as loading, and the rows that expect false
    // would fail.
    const slices = { appLaunched: 1, requests: { onGoing: { [running]: 'FILES_FETCH' }, errored: {} } };
    expect(selector(explorer({ history: ['root', id], slices }))).toBe(expected);
  });

  test('everything loads until the app has been launched', () => {
    expect(getIsFolderLoading(explorer({ slices: { appLaunched: 0 } }))).toBe(true);
  });
});
