/*
 * Starts the whole app with prepared answers for remote-message.json and checks what becomes of
 * the message, first in the state and then on the screen. Each state test begins with a stored
 * message, so that replacing it, clearing it and leaving it alone can be told apart. The later
 * tests draw the screens and dispatch actions to fetch again, open the page or change the
 * language.
 */
import { screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { buildConfig } from '@/config/build';
import type { RemoteMessageState } from '@/store/state/app/configuration';

const { APP_VERSION } = buildConfig;

/**
 * Differs from the cleared state in every field, so a reset shows in each one it touches. The
 * dismissed entry has the form that the card builds, the version, a hyphen and the id.
 */
const stored: RemoteMessageState = {
  appVersion: APP_VERSION,
  dismissedRemoteMessages: [`${APP_VERSION}-3`],
  remoteMessageCard: { id: 4, title: 'Known' },
  remoteMessagePopUp: { title: 'Known' },
  showRemoteMessageCard: true,
};

const launchWith = (file: unknown, locale = 'en-US') =>
  startApp({
    person: null,
    device: { locale },
    state: { remoteMessage: stored },
    // The answer must be in place before the start, because the workflow fetches at launch without
    // being asked.
    before: ({ box }) => box.answer('remote-message.json', file),
  });

const english = { title: 'Hello', text: 'News', url: 'https://example.com' };
/**
 * Has no url, unlike the English texts, so a link mixed in from the other language would show up
 * in the comparison.
 */
const german = { title: 'Hallo', text: 'Neues' };
const notice = { title: 'All about it' };
const card = { id: 5, clickAction: 'url', dismissible: true };
const message = (data: object) => ({ showRemoteMessageCard: true, remoteMessageCard: { ...card, data } });

// A row gives the texts in the file, the card texts expected from them and the page expected
// behind the card. In the last row the title and text survive while the link is dropped.
test.each([
  ['its own language', { en: english, de: { ...german, popup: notice } }, german, notice],
  ['English, for want of its own', { en: { ...english, popup: notice } }, english, notice],
  [
    'its own language, without a link that may not leave the app',
    { de: { ...german, url: 'javascript:alert(1)' } },
    german,
    undefined,
  ],
])('the German app shows a message in %s', async (_, data, texts, popUp) => {
  // The published entry stands beside the versions and must not disturb the lookup, which takes
  // only the key of the running version.
  const app = await launchWith({ published: '2026-01-05', [APP_VERSION]: message(data) }, 'de-DE');
  expect(app.state.remoteMessage).toEqual({
    ...stored,
    remoteMessageCard: { ...card, ...texts },
    remoteMessagePopUp: popUp,
  });
});

// Every row leaves the workflow without an entry whose showRemoteMessageCard is set, and that
// leads to a reset, not to an error.
test.each([
  ['no message for this version', { '1.0.0': message({ en: english }) }],
  ['a message that was taken back', { [APP_VERSION]: { ...message({ en: english }), showRemoteMessageCard: false } }],
  ['no messages', {}],
  ['a message that is none', { [APP_VERSION]: 'Hello' }],
])('%s: the stored one goes, and what was dismissed stays so', async (_, none) => {
  expect((await launchWith(none)).state.remoteMessage).toEqual({
    appVersion: '',
    dismissedRemoteMessages: stored.dismissedRemoteMessages,
    remoteMessageCard: {},
    remoteMessagePopUp: {},
    showRemoteMessageCard: false,
  });
});

// The first three rows have to fail as requests: a list that got through would hold nothing under
// the version and would clear the state. The last two get as far as the texts, find neither the
// app's language nor English, and throw before anything is written.
test.each([
  ['no file', undefined],
  ['a page', '<html>Sign in to this network</html>'],
  ['a list', [message({ en: english })]],
  ['a message without texts', { [APP_VERSION]: { showRemoteMessageCard: true } }],
  ['a message in other languages only', { [APP_VERSION]: message({ fr: { title: 'Bonjour' } }) }],
])('%s: the stored message stays', async (_, bad) => {
  const app = await launchWith(bad);
  expect(app.state.remoteMessage).toEqual(stored);
  expect(app.takeErrors()).toHaveLength(1);
});

test('a message that is withdrawn takes its open page along', async () => {
  const told = { ...card, clickAction: 'popup', data: { en: { ...english, popup: notice } } };
  const app = await startApp({
    screens: true,
    photos: 1,
    before: ({ box }) =>
      box.answer('remote-message.json', {
        [APP_VERSION]: { showRemoteMessageCard: true, remoteMessageCard: told },
      }),
  });
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.dispatch(app.actions.remoteMessage.onShowRemoteMessagePopUp());
  const page = () => screen.queryByRole('dialog');
  expect(page()?.textContent).toContain(notice.title);
  await app.controls.clearFaults();
  app.box.answer('remote-message.json', {});
  // The fetch now finds no entry and resets the message, which also puts the popup state back to
  // its initial value and so closes the page.
  await app.dispatch(app.actions.remoteMessage.onFetchRemoteMessageConfig());
  expect(page()).toBeNull();
});

// The state holds a message in one language only, so a new title can appear only after the file
// has been fetched and read again.
test('what the maker has to say follows the language of the app', async () => {
  const app = await startApp({
    edition: 'ulo',
    screens: true,
    photos: 1,
    before({ box }) {
      box.answer('remote-message.json', { [APP_VERSION]: message({ en: english, de: german }) });
      const eolCard = (title: string) => ({ eolCard: { title } });
      box.answer('eol.json', { showEndOfLife: true, en: eolCard('Retiring'), de: eolCard('Ruhestand') });
    },
  });
  await app.settle(() => app.nav.navToScene('mediaView'));
  // Filters a fixed list, so the result does not depend on the layout, and a title left over in
  // the old language would fail the comparison.
  const titles = () =>
    ['Hello', 'Retiring', 'Hallo', 'Ruhestand'].filter((title) => screen.queryAllByText(title).length);
  expect(titles()).toEqual(['Hello', 'Retiring']);
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  await app.advance(1000);
  expect(titles()).toEqual(['Hallo', 'Ruhestand']);

  await app.settle(() => app.nav.navToScene('appLanguagePage'));
  // The labels are German because the app still is at this point.
  await app.press('Systemeinstellung verwenden');
  await app.press(/^bestätigen$/i);
  await app.advance(1000);
  expect(titles()).toEqual(['Hello', 'Retiring']);
});

test.each(['crh', 'pvo'] as const)('on %s the card scrolls with the files', async (edition) => {
  const answer = { [APP_VERSION]: message({ en: english }) };
  const app = await startApp({
    edition,
    screens: true,
    photos: 1,
    before: ({ box }) => box.answer('remote-message.json', answer),
  });
  await app.advance(2000);
  await app.settle(() => app.nav.navToScene('activity'));
  // Searching inside the list proves that the card is part of what scrolls; a card placed above
  // the list would not be found.
  expect(within(screen.getByTestId(/^file-(explorer|systems)-list$/)).getByText('Hello')).toBeTruthy();
});
