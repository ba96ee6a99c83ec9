/*
 * Gives the app answers in forms it may not expect, or pages that React cannot draw, and checks
 * that the damage stays small. Answers are altered on their way out of the simulated box by
 * speakOtherwise, and pages are swapped in the app's own table of screens once it has started.
 * Errors that the app catches are collected, and the tests take them with takeErrors to see that
 * the failure really happened. What matters then is what still works around the broken part.
 */
import { screen } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import type { FileRecord } from '@/store/state/content/records';
import type { Reply } from '../../simulator/http/reply';
import type { InProcess } from '../../simulator/inProcess';
import { nameWholeAddresses } from './testing/nameWholeAddresses';
import { giveSize, startScreens } from './testing/startScreens';
import { startUploading, whole } from './testing/starts/startUploading';

const LARGE = ['capacity', 'size', 'used'];

/** The same, as a box with other software may write it: large numbers as texts, and null for what a file does not have. */
const inOtherForm = (name: string, value: unknown) => {
  // JSON.parse keeps a key whose value becomes null, whereas undefined would drop it. The app thus
  // meets the key with nothing in it.
  if (name === 'name' || name === 'extension') return null;
  return LARGE.includes(name) ? `${value}` : value;
};

/**
 * Used as the reviver of JSON.parse: it sees each key with its value, inner ones first, and what
 * it returns takes the value's place.
 */
type Form = (name: string, value: unknown) => unknown;

function speakOtherwise({ faults }: InProcess, part: RegExp, form: Form) {
  // The handler set before is kept and called, so several calls add up, each altering the replies
  // whose path it matches.
  const { around } = faults;
  faults.around = async (call, handler) => {
    const reply = (await around(call, handler)) as Reply;
    // Photos and other bytes pass untouched, as parsing them would fail. A reply without a content
    // type becomes the text "undefined", which does not match either.
    const isJson = part.test(call.path) && /json/.test(`${reply.headers?.['content-type']}`);
    return isJson ? { ...reply, body: JSON.stringify(JSON.parse(`${reply.body}`), form) } : reply;
  };
}

test('files without a name or an ending are listed and opened, and a storage told in texts is shown', async () => {
  const { app } = await startScreens({ before: ({ box }) => speakOtherwise(box, /\/sdk\//, inOtherForm) });
  const files = screen.getAllByRole('button', { name: /^Open/ });
  expect(files.length).toBeGreaterThan(3);
  // The file is looked up by its type, since its name and ending are null here.
  const text = [...app.state.files.values()].find(({ mimeType }) => mimeType === 'text/plain');
  await app.dispatch(app.actions.detailView.onOpenDocumentView({ selectedFile: text as FileRecord }));
  await app.advance(1000);
  screen.getByTestId('open-in');
  await app.pressBack();
  for (const name of ['Menu', /^(App s|S)ettings$/, /^Open the settings for/]) await app.press(name);
  // The total arrived as a text, and still has to be reckoned into gigabytes.
  screen.getByText(/GB of 271 GB/);
});

test.each([
  ['tells sizes in texts', (box: InProcess) => speakOtherwise(box, /\/sdk\//, inOtherForm)],
  ['tells whole addresses', nameWholeAddresses],
])('a photo arrives once at a box that %s', async (_, speak) => {
  const { upload, onBox, app } = await startUploading({ before: ({ box }) => speak(box) });
  await upload(['one.jpg']);
  // Long enough for a mistaken second upload to show. The exact list below would fail on a
  // duplicate.
  await app.advance(30_000);
  expect(await onBox()).toEqual([whole('one.jpg')]);
  expect(app.state.uploads.uploadFiles.size).toBe(0);
});

/** What React tells of errors that the app holds. */
function silenceConsole() {
  const { mockRestore } = vi.spyOn(console, 'error').mockReturnValue();
  // Registered with the test, so the console comes back even if an expectation fails.
  onTestFinished(mockRestore);
}

test.each(['ulo', 'crh', 'pvo'] as const)(
  '%s: what nobody expected costs the row or the menu that shows it',
  async (edition) => {
    silenceConsole();
    giveSize();
    // A mock, so that the answer can be mended later while speakOtherwise goes on holding the same
    // function.
    const email = vi.fn((name: string, value: unknown) => (name === 'email' ? 7 : value));
    // The entries of an array have their index as key, so "1" is the second photo. Only its type
    // is spoilt, and the rest of the list must still appear.
    const secondPhoto: Form = (name, value) => (name === '1' ? { ...(value as object), mimeType: 7 } : value);
    const before = ({ box }: { box: InProcess }) => {
      speakOtherwise(box, /userinfo/, email);
      speakOtherwise(box, /mediaTime$/, secondPhoto);
    };
    const { app } = await startScreens({ edition, photos: 40, before });
    await app.press('Photos', 'tab');
    expect(screen.getAllByLabelText(/^IMG_/).length).toBeGreaterThan(2);
    await app.press('Menu');
    screen.getByRole('heading', { name: 'Something went wrong' });
    expect(app.takeErrors()).toContainEqual(expect.any(TypeError));

    // From here the address passes unchanged, but the menu shows it only after the restart has
    // read it again and "Try again" has drawn the menu anew.
    email.mockImplementation((_, value) => value);
    await app.restart();
    await app.press('Menu');
    await app.press('Try again');
    screen.getByRole('button', { name: /^Account/ });
    // The second photo is still spoilt, so its row may have failed again since the restart.
    app.takeErrors();
  },
);

test('a notice that cannot be drawn keeps neither questions nor toasts from the person', async () => {
  silenceConsole();
  const { app } = await startScreens();
  // The title is an object where a text is drawn. React throws on an object as a child, which
  // makes the notice fail.
  const remoteMessagePopUp = { title: { en: 'News' } as never };
  const news = { appVersion: '1', showRemoteMessageCard: false, remoteMessageCard: {}, remoteMessagePopUp };
  const { privacyStatement, remoteMessage, ui } = actions;
  await app.dispatch(remoteMessage.onSetRemoteMessageConfig(news), remoteMessage.onShowRemoteMessagePopUp());
  expect(app.takeErrors()).toHaveLength(1);
  await app.dispatch(ui.onUnsupportedVideoOrAudio('Done'), privacyStatement.onPrivacyStatementShow(true));
  screen.getByText('Done');
  screen.getByRole('heading', { name: t('privacy-statement') });
});

test('the way back from a page that cannot be drawn ends what was begun there', async () => {
  silenceConsole();
  const { app } = await startScreens({ edition: 'ulo' });
  const { screens } = await import('./screens');
  // A component that returns a plain object makes React throw. The page fails as it is drawn,
  // after the choice in the sheet has already begun the selection.
  Object.assign(screens, { mediaViewSelect: () => ({}) });
  await app.press('Albums', 'tab');
  await app.press('Create an album');
  await app.settle(() => app.phone.sheet.choose('From your ulo'));
  await app.advance(1000);
  expect(app.takeErrors()).toHaveLength(1);
  await app.press('Back');
  await app.press('Photos', 'tab');
  // Were the selection still going on, the tab would not lead to the plain page of photos.
  expect(app.nav.getCurrentScene()).toBe('mediaView');
});

test('whoever is signed in comes to no offer to sign in from a first run that cannot be drawn', async () => {
  silenceConsole();
  const { app } = await startScreens({ isFirstRun: true });
  const { screens } = await import('./screens');
  Object.assign(screens, { ftue: () => ({}) });
  // The first run was already drawn with its real page, so it has to be drawn again for the
  // swapped one to fail.
  await app.settle(() => app.nav.refresh({ isDrawnAnew: true }));
  expect(app.takeErrors()).toHaveLength(1);
  screen.getByRole('button', { name: 'Try again' });
  expect(screen.queryByRole('button', { name: 'Back' })).toBeNull();
  // The phone's own back button must not lead out either, though the page offers none.
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('ftue');
});
