import { expect, test } from 'vitest';
import { reduce } from '@/app/testing/reduce';
import { actions } from '@/store/actions';
import { CIRROVA_EXTENSION } from '@/store/types/content/uploads';

const files = [{ id: 'Recipes', mimeType: 'application/x.hv.dir' }];

test.each([
  ['no files', { payload: { parentId: 'top' }, meta: { deviceId: 'box', parentId: 'root' } }],
  ['no box', { payload: { files, parentId: 'top' }, meta: { parentId: 'root' } }],
  ['no folder', { payload: { files }, meta: { deviceId: 'box' } }],
])('a listing that names %s leaves the top folder to be found', (_, listing) => {
  const chosen = reduce(undefined, actions.cirrovaExtension.onDeviceChosen({ deviceId: 'box' }));
  const after = reduce(chosen, { type: CIRROVA_EXTENSION.GET_FOLDERS_SUCCEEDED, ...listing });
  expect(after.cirrovaExtension).toEqual(chosen.cirrovaExtension);
});
