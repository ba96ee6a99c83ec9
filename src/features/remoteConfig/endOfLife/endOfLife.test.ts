import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { loadAs } from '@/config/loadAs';
import { initialState, type RootState } from '@/store/state';
import type { EolState } from '@/store/state/app/configuration';

/** The edition whose product can reach its end. */
const loadUlo = () =>
  loadAs({ build: { PROJECT_TYPE: 'ulo' } }, async () => ({
    ...(await import('@/app/testing/setUp')),
    ...(await import('./workflows')),
    ...(await import('./workflows')),
    ...(await import('@/platform/key-value')),
  }));
let ulo: Awaited<ReturnType<typeof loadUlo>>;

beforeAll(async () => {
  ulo = await loadUlo();
});
afterEach(() => ulo.keyValue.remove(ulo.EOS_POP_UP_VIEW_COUNT));

const views = () => ulo.getCount(ulo.EOS_POP_UP_VIEW_COUNT);

async function fetchFile(file: unknown, stored: Partial<RootState>, isLaunch = false) {
  const { store, run } = ulo.setUp({ 'eol.json': file }, stored);
  store.runSaga(ulo.watchLogout);
  await run(isLaunch ? ulo.launchFetchEolConfig : ulo.fetchEolConfig);
  return store;
}

const signedIn = (client_pip_accepted: boolean): Partial<RootState> => ({
  session: {
    ...initialState.session,
    sessionId: 'one',
    user: { user_id: 'mira', user_metadata: { client_pip_accepted } },
  },
});

const texts = { eolCard: { title: 'Goodbye' }, eolPopUp: { title: 'Goodbye', footerText: 'Thank you' } };
const announced: EolState = { ...initialState.eol, ...texts, showEndOfLife: true, isEndOfSupport: false };
const ended: EolState = { ...announced, isEndOfSupport: true, showEolPopUp: true, eolPipStatus: true };

test('the end of life is announced on a card, and nobody is signed out', async () => {
  const store = await fetchFile({ showEndOfLife: true, isEndOfSupport: false, en: texts }, signedIn(true));
  expect(store.getState().eol).toEqual(announced);
  expect(store.getState().session.sessionId).toBe('one');
});

test.each([
  [true, '1'],
  [false, null],
])('the end of support shows the notice and signs out; consent to analytics %s: %s views', async (consent, count) => {
  const store = await fetchFile({ showEndOfLife: true, isEndOfSupport: true, en: texts }, signedIn(consent));
  expect(store.getState().eol).toEqual({ ...ended, eolPipStatus: consent });
  await vi.waitFor(() => expect(store.getState().session).toEqual(initialState.session));
  expect(await views()).toBe(count);
});

test('at the end of support every launch counts as a view of the notice', async () => {
  const file = { isEndOfSupport: true, showEndOfLife: true, en: texts };
  await fetchFile(file, { eol: ended }, true);
  await fetchFile(file, { eol: ended }, true);
  await fetchFile(file, { eol: ended });
  expect(await views()).toBe('2');
});

test('a file that announces nothing takes back what was announced', async () => {
  const store = await fetchFile({}, { eol: ended });
  expect(store.getState().eol).toEqual({ eolCard: {}, eolPopUp: {}, showEolPopUp: true, eolPipStatus: true });
});

test.each([
  ['no file', undefined],
  ['a page', '<html>Sign in to this network</html>'],
  ['a list', [{ isEndOfSupport: false }]],
])('%s: what was announced stays', async (_, bad) => {
  expect((await fetchFile(bad, { eol: ended })).getState().eol).toEqual(ended);
});
