import { List, Map } from 'immutable';
import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { actions } from '@/store/actions';
import { type ActionRecord, action } from '@/store/actions/action';
import { onLoadedState } from '@/store/rootReducer';
import { FILES } from '@/store/types/content/files';
import { INTERACTIONS } from '@/store/types/content/interactions';
import { SBM } from '@/store/types/content/shareTab';

const { changes, files, multiSort, request } = actions;

const file = (id: string, parentID: string, more = {}) => ({ id, name: id, mimeType: 'text/plain', parentID, ...more });
const page = (meta: object, ...records: object[]) => action(FILES.FETCH_FILES_SUCCEEDED, { files: records }, meta);
const changed = (...args: Parameters<typeof file>) => changes.onFilesUpdated([{ file: file(...args) }]);

const lists = { A: ['a1', 'a2'], B: ['b1'], search: ['a1'], sharedByMeRoot: ['b1'] };
const start = reduce(
  undefined,
  onLoadedState({
    files: Map([['a1', file('a1', 'A', { description: 'old' })]]),
    folders: Map(Object.entries(lists).map(([id, ids]) => [id, List(ids)])),
    folderListings: Map({ B: { pageToken: 't', hasFailed: false } }),
    history: List(['R', 'A', 'B', 'C']),
  }),
);
const after = (...told: ActionRecord[]) => told.reduce(reduce, start);

test.each<[string, ActionRecord, object]>([
  ['a further page', page({ folderId: 'B', pageToken: 't' }, file('b2', 'B'), file('b1', 'B')), { B: ['b1', 'b2'] }],
  ['a page of the list as it was before', page({ folderId: 'B', pageToken: 's' }, file('b2', 'B')), {}],
  ['an empty last page', page({ folderId: 'B', pageToken: 't' }), {}],
  ['a further page without its token', page({ folderId: 'B' }, file('b2', 'B'), file('b1', 'B')), { B: ['b1', 'b2'] }],
  ['an empty one without its token', page({ folderId: 'B' }), {}],
  ['an empty first page', page({ folderId: 'C' }), { C: [] }],
  ['a request that names no folder', action(FILES.FETCH_FILES_STARTED), {}],
  ['a folder that is opened from anywhere', action(FILES.SELECTED_FOLDER, { folderId: 'C' }), { C: [] }],
  ['an empty refresh', page({ folderId: 'A', isRefresh: true }), { A: [] }],
  ['an empty root', page({ folderId: 'root', rootId: 'R', isRefresh: true }), { R: [] }],
  [
    'an empty refresh of what is shared',
    action(SBM.GET_FILES_SUCCEEDED, { files: [] }, { folderId: 'sharedByMeRoot', isRefresh: true }),
    { sharedByMeRoot: [] },
  ],
  ['a change in place', changed('a1', 'A'), {}],
  ['a move elsewhere', changed('a1', 'B'), { A: ['a2'], B: ['b1', 'a1'], search: ['a1'] }],
  ['a move to a folder that is not listed', changed('a2', 'C'), { A: ['a1'] }],
  [
    'news of many at once, the last word on each of which holds',
    changes.onFilesUpdated(
      [
        file('a2', 'A'),
        file('b1', 'A', { privatelyShared: true }),
        file('a3', 'A'),
        file('a1', 'C'),
        file('b2', 'A'),
        file('b2', 'B'),
      ].map((each) => ({ file: each })),
    ),
    { A: ['a2', 'b1', 'a3'], B: ['b2'] },
  ],
])('the lists after %s', (_, told, differences) => {
  expect(after(told).folders.toJS()).toEqual({ ...lists, ...differences });
});

test.each<[string, ActionRecord, string]>([
  ['the folder on show is opened', files.onFolderSelected('C'), 'R A B C'],
  ['a folder on it has become empty', changed('A', 'R', { childCount: 0 }), 'R A'],
  ['a folder on it is gone', files.onBackSelected(['B']), 'R A'],
  ['a folder elsewhere is gone', files.onBackSelected(['X']), 'R A B C'],
  ['a search is answered', page({ folderId: 'search' }), 'R A B C search'],
])('the path when %s', (_, told, path) => {
  expect(after(told).history.join(' ')).toBe(path);
});

test('a new key sorts names upwards and all else downwards; the key in use reverses the order', () => {
  const by = (key: 'name' | 'size') => multiSort.onOrderByChanged(key, 'file-explorer');
  const orders = [[by('size')], [by('size'), by('size')], [by('size'), by('name')]];
  expect(orders.map((told) => after(...told).multiSort.fileExplorer.order)).toEqual(['desc', 'asc', 'asc']);
  expect(after(by('size')).folders.toJS()).toEqual({ root: null, sharedByMeRoot: ['b1'], search: ['a1'] });
  expect(after(multiSort.onAlbumsOrderByChanged('cTime', 'ALBUM_TAB')).multiSort).toMatchObject({
    albumsTab: { order: 'asc' },
    albumsPage: { order: 'desc' },
  });
});

test('a field that was not asked for keeps its value, and one that is missing although it was asked for is cleared', () => {
  const told = { id: 'a1', name: 'new name', tags: undefined };
  const known = page({ folderId: 'A' }, file('a1', 'A', { tags: ['lake'], privatelyShared: true }));
  expect(after(known, page({ folderId: 'A' }, told)).files.get('a1')).toEqual(
    file('a1', 'A', { name: 'new name', description: 'old', privatelyShared: true }),
  );
});

test('a description shows at once and is taken back when it is refused', () => {
  const change = { fileID: 'a1', description: 'new' };
  const set = action(INTERACTIONS.SET_FILE_DESCRIPTION, change);
  expect(after(set).files.get('a1')?.description).toBe('new');
  for (const told of [change, { fileID: 'a1' }]) {
    const refused = action(INTERACTIONS.SET_FILE_DESCRIPTION_ERRORED, undefined, told);
    expect(after(set, refused).files.get('a1')).toEqual(start.files.get('a1'));
  }
});

test('with a folder goes all that is known below it, also from the results of a search', () => {
  const folder = (id: string, parentID: string) => file(id, parentID, { mimeType: 'application/x.hv.dir' });
  const known = [folder('A', 'R'), folder('A2', 'A'), file('deep', 'A2'), file('b1', 'B')];
  const found = page({ folderId: 'search', isRefresh: true }, ...known);
  const { files, folders } = after(found, action(FILES.DELETE_SUCCEEDED, undefined, { ids: ['A'], parentID: 'R' }));
  expect([[...files.keys()], folders.get('search')?.toJS()]).toEqual([['b1'], ['b1']]);
});

test.each([{ newName: 'new' }, {}])('a name that is refused with %j gives way to the one before', (told) => {
  const renamed = files.onRenameFile({ id: 'a1', mimeType: 'text/plain', name: 'a1', newName: 'new' });
  const refused = request.onError(undefined, { activity: FILES.RENAME, id: 'a1', name: 'a1', ...told });
  expect([renamed, refused].map((_, end, all) => after(...all.slice(0, end + 1)).files.get('a1')?.name)).toEqual([
    'new',
    'a1',
  ]);
});

test('the selection is named by its one row, counted from two on, and keeps its words when the last row is let go', () => {
  const toggle = (id: string, ...selectedFileIds: string[]) =>
    files.onRowSelected(id, { selectedFileIds, files: [file('a1', 'A'), file('a2', 'A')] });
  const both = [toggle('a1'), toggle('a2', 'a1')];
  expect(after(...both).fileExplorer.selectedDetails).toEqual({ multiply: { name: '', count: 2 } });
  const { selected, selectedDetails } = after(...both, toggle('a1', 'a1', 'a2'), toggle('a2', 'a2')).fileExplorer;
  expect([selected.size, selectedDetails]).toEqual([0, { multiply: { name: 'a2', count: 1 } }]);
});
