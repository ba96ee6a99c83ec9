import { getIn, removeIn, setIn } from 'immutable';
import { afterEach, expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import type { RootState } from '../state';
import type { Stored } from '../state/layout';
import type { SliceTexts } from './persistor';

const LAYOUT = '../state/layout';
afterEach(() => vi.doUnmock(LAYOUT));

/** A build of the app, on a phone that has stored these slices. */
async function install(edition: 'ulo' | 'crh' | 'pvo' = 'crh') {
  const { createStore, immutableTransform, initialState, whitelist } = await loadAs(
    { build: { PROJECT_TYPE: edition } },
    async () => ({
      ...(await import('../createStore')),
      ...(await import('./serializer')),
      ...(await import('../slices')),
      ...(await import('../state')),
    }),
  );
  const encoded = (slices: Stored): SliceTexts =>
    Object.fromEntries(Object.entries(slices).map(([name, slice]) => [name, immutableTransform.in(slice)]));
  async function start(texts: SliceTexts) {
    const write = vi.fn(async (_: SliceTexts) => {});
    const store = createStore({}, { read: async () => texts, write });
    await store.persistor.restored;
    return { ...store, write };
  }
  const names = whitelist.filter((name): name is keyof RootState => name in initialState);
  return { initialState, names, encoded, start };
}

/** The way to each field of a record, and of the records in it. */
const waysInto = (value: unknown): string[][] =>
  value?.constructor === Object
    ? Object.entries(value).flatMap(([name, inner]) => [[name], ...waysInto(inner).map((way) => [name, ...way])])
    : [];

test.each(['ulo', 'crh', 'pvo'] as const)('in %s whatever an update adds has its initial value', async (edition) => {
  const { initialState, names, encoded, start } = await install(edition);
  const stored = encoded(Object.fromEntries(names.map((name) => [name, initialState[name]])));
  for (const name of names) {
    for (const way of waysInto(initialState[name])) {
      const { getState } = await start({ ...stored, ...encoded({ [name]: removeIn(initialState[name], way) }) });
      expect(getState()[name], [name, ...way].join('.')).toEqual(initialState[name]);
    }
  }
});

test('what a person has stored stays as it is, down to the entries by id', async () => {
  const { initialState, encoded, start } = await install();
  const slices = {
    finishedFtue: { ada: true },
    multiSort: { fileExplorer: { orderBy: 'size' }, albumsTab: null },
    privacyStatement: { privacyStatementByUserId: { ada: '2', constructor: '3' } },
  };
  const { getState } = await start(encoded(slices));
  expect(getState()).toEqual({
    ...initialState,
    finishedFtue: { ...initialState.finishedFtue, ada: true },
    multiSort: { ...initialState.multiSort, fileExplorer: { order: 'asc', orderBy: 'size' }, albumsTab: null },
    privacyStatement: { ...initialState.privacyStatement, ...slices.privacyStatement },
  });
});

test('a comment that the box had refused before the update still waits in its field', async () => {
  const { encoded, start } = await install();
  const comments = {
    commentsList: { post: [{ text: 'On its way', processing: true }] },
    refusedTexts: { post: 'Lovely' },
  };
  const { getState } = await start(encoded({ version: 10, comments }));
  expect(getState().drafts).toEqual({ 'comment post': { text: 'Lovely' } });
  expect(getState().comments.commentsList).toEqual({});
});

const withLayout = (...steps: ((stored: Stored) => Stored)[]) =>
  vi.doMock(LAYOUT, () => ({ OLDEST_LAYOUT: 10, steps, version: 10 + steps.length }));

test('a step takes over what has another name now, once, and signs nobody out', async () => {
  const session = { sessionId: 'of-ada', currentDeviceID: 'box' };
  const before = { version: 10, session, licence: { agreed: '3' } };
  const renamed = vi.fn((stored: Stored) => ({ ...stored, eula: stored.licence }));
  withLayout(renamed, (stored) =>
    removeIn(setIn(stored, ['eula', 'EULAVersion'], getIn(stored, ['eula', 'agreed'], '')), ['eula', 'agreed']),
  );

  const { encoded, start } = await install();
  const { getState, persistor, write } = await start(encoded(before));
  expect(getState()).toMatchObject({ version: 12, session });
  expect(getState().eula).toEqual({ EULAVersion: '3' });
  await persistor.flush();

  const again = await start(write.mock.lastCall?.[0] ?? {});
  expect(again.getState().eula).toEqual({ EULAVersion: '3' });
  expect(renamed).toHaveBeenCalledOnce();
});

test('a step that fails leaves the stored state for the next update', async () => {
  withLayout(() => {
    throw new Error('A slice is missing');
  });
  const { encoded, start } = await install();
  const { persistor, write } = await start(encoded({ version: 10 }));
  await persistor.flush();
  expect(write).not.toHaveBeenCalled();
});
