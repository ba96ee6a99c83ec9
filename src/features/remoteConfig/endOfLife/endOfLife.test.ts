/*
 * Checks how the app takes the announced end of its product from a remote file: what it stores,
 * whom it signs out, what it counts, and when the notice covers the screen. publish changes the
 * file under a signed-in person, while launchAfterTheEnd starts signed out with an end already
 * stored. The expected states build on each other, from announced to ended, so a change to one
 * carries over to the next.
 */
import { cleanup, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import { eol } from '@/store/actions/app/configuration';
import { initialState } from '@/store/state';
import type { EolState } from '@/store/state/app/configuration';
import { owner } from '../../../../simulator/family';
import { EOS_POP_UP_VIEW_COUNT } from './workflows';

/**
 * The count is kept as text and is undefined until a first view is counted.
 */
const views = (app: TestApp) => app.phone.storage.get(EOS_POP_UP_VIEW_COUNT);

/** The file changes while somebody is signed in, in the edition whose product can reach its end. */
async function publish(file: unknown, client_pip_accepted: boolean) {
  const user = { user_id: owner.id, user_metadata: { client_pip_accepted } };
  const app = await startApp({ edition: 'ulo', before: ({ box }) => box.answer('/userinfo', user) });
  // Answered only after the start, so the announcement reaches an app that is already running.
  app.box.answer('eol.json', file);
  await app.dispatch(eol.onFetchEolConfig());
  return app;
}

/**
 * The file is in place before the start, so the launch itself fetches it. The state ended is
 * declared further down, which works because it is read only when a test calls this.
 */
const launchAfterTheEnd = (file: unknown) =>
  startApp({ edition: 'ulo', person: null, state: { eol: ended }, before: ({ box }) => box.answer('eol.json', file) });

const texts = { eolCard: { title: 'Goodbye' }, eolPopUp: { title: 'Goodbye', footerText: 'Thank you' } };
const announced: EolState = { ...initialState.eol, ...texts, showEndOfLife: true, isEndOfSupport: false };
const ended: EolState = { ...announced, isEndOfSupport: true, showEolPopUp: true, eolPipStatus: true };

test('the end of life is announced on a card, and nobody is signed out', async () => {
  const app = await publish({ showEndOfLife: true, isEndOfSupport: false, en: texts }, true);
  expect(app.state.eol).toEqual(announced);
  expect(app.state.session.user?.user_id).toBe(owner.id);
});

// The consent is copied to eolPipStatus, where it outlasts the sign-out that empties the session.
// Without consent no view is stored at all, not even a zero.
test.each([
  [true, '1'],
  [false, undefined],
])('the end of support shows the notice and signs out; consent to analytics %s: %s views', async (consent, count) => {
  const app = await publish({ showEndOfLife: true, isEndOfSupport: true, en: texts }, consent);
  expect(app.state.eol).toEqual({ ...ended, eolPipStatus: consent });
  expect(app.state.session).toEqual(initialState.session);
  expect(views(app)).toBe(count);
});

test('at the end of support every launch counts as a view of the notice', async () => {
  const file = { isEndOfSupport: true, showEndOfLife: true, en: texts };
  const app = await launchAfterTheEnd(file);
  await app.restart();
  // A further fetch in the same run adds nothing: the start and the restart make the two views.
  await app.dispatch(eol.onFetchEolConfig());
  expect(views(app)).toBe('2');
});

test('a file that announces nothing takes back what was announced', async () => {
  const app = await launchAfterTheEnd({});
  // The notice goes because the stored end was in force and the new file has none: true && (false
  // || !true) is false. The consent stays, as the file has no say in it. The missing flags are
  // undefined, which toEqual ignores.
  expect(app.state.eol).toEqual({ eolCard: {}, eolPopUp: {}, showEolPopUp: false, eolPipStatus: true });
});

test('an end of support that was withdrawn covers neither this run nor the next start without a network', async () => {
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    person: null,
    state: { eol: ended },
    before: ({ box }) => box.answer('eol.json', { showEndOfLife: false, isEndOfSupport: false, en: texts }),
  });
  const isCovered = () => !!screen.queryByText('Thank you');
  expect(isCovered()).toBe(false);
  // From here on only the stored state can decide, and it must already hold the withdrawal.
  await app.controls.addFault({ match: 'eol.json', status: 503 });
  await app.restart();
  expect(isCovered()).toBe(false);
  app.takeErrors();
});

test('an end of support in force covers the next start at once, and an opened announcement does not', async () => {
  const startWith = async (eol: EolState) => {
    // The file cannot be fetched, so what is seen comes from the stored state alone.
    const before = ({ box }: Parameters<NonNullable<Setting['before']>>[0]) =>
      box.controls.addFault({ match: 'eol.json', status: 503 });
    const app = await startApp({ edition: 'ulo', screens: true, person: null, state: { eol }, before });
    app.takeErrors();
    return !!screen.queryByText('Thank you');
  };
  expect(await startWith(ended)).toBe(true);
  // Without this the first app would stay in the document, and its footer text would be found
  // again in the second check.
  cleanup();
  // The notice is stored as open, but loading the state sets showEolPopUp from isEndOfSupport,
  // which is false here.
  expect(await startWith({ ...announced, showEolPopUp: true })).toBe(false);
});

// None of these answers may pass for an empty file, which would withdraw the end. Even the list,
// whose entry denies the end, changes nothing, and each case reports exactly one error.
test.each([
  ['no file', undefined],
  ['a page', '<html>Sign in to this network</html>'],
  ['a list', [{ isEndOfSupport: false }]],
])('%s: what was announced stays', async (_, bad) => {
  const app = await launchAfterTheEnd(bad);
  expect(app.state.eol).toEqual(ended);
  expect(app.takeErrors()).toHaveLength(1);
});
