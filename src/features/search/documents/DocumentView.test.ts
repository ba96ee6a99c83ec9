/*
 * Drives the document screen through a started app with a simulated phone and box. Each test opens
 * a file with openDocument, then plays the PDF reader's events through phone.pdf or presses
 * buttons, and checks the screen, the store and what the phone received. Time moves by
 * app.advance, so delays set with addFault can be observed halfway.
 */
import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import type { PdfFailure } from '@/platform/pdf/types';
import type { FileRecord } from '@/store/state/content/records';

const BUNS = 'Recipes/Cinnamon buns.pdf';

/**
 * Looked up anew at each call, as the elements inside change; it throws when the document screen
 * is not there.
 */
const view = () => within(screen.getByTestId('document-view'));

/**
 * Selects the file's folder before opening the document, so that isListed has a listing to look
 * into. The folder is the path up to the first slash: "Recipes/Cinnamon buns.pdf" gives "Recipes".
 * The given fields are laid over the record that is opened, while the one in the store stays as it
 * is.
 */
async function openDocument(path: string, setting?: Setting, fields?: Partial<FileRecord>) {
  const { app, change } = await startScreens(setting);
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  const id = await app.controls.findItem({ item: path });
  const folder = await app.controls.findItem({ item: path.replace(/\/.*/, '') });
  await app.dispatch(app.actions.files.onFolderSelected(folder));
  const selectedFile = { ...(app.state.files.get(id) as FileRecord), ...fields };
  await app.dispatch(app.actions.detailView.onOpenDocumentView({ selectedFile }));
  await app.advance(1000);
  return {
    app,
    change,
    id,
    // Plays a failure reported by the PDF reader. Without a reader on screen it does nothing, so a
    // test has to check the outcome as well.
    fail: (kind: PdfFailure) => app.settle(() => app.phone.pdf?.onFailure(kind)),
    isListed: () => !!app.state.folders.get(folder)?.includes(id),
  };
}

// Only a file that is gone leaves its folder and closes the screen once the alert is confirmed; a
// failed download changes neither.
test.each([
  ['gone', false],
  ['download', true],
] as const)('a PDF that fails as "%s" stays in its folder: %s', async (kind, stays) => {
  const { app, fail, isListed } = await openDocument(BUNS);
  await fail(kind);
  await app.settle(() => app.phone.alert.press('OK'));
  expect([isListed(), app.nav.getCurrentScene() === 'documentView']).toEqual([stays, stays]);
});

// The failed PDF has been replaced by the offer to open it elsewhere, which carries the reason.
test.each([
  ['gone', 'PDF not found'],
  ['download', 'Something went wrong'],
  ['unreadable', 'This PDF is damaged'],
] as const)(
  'a PDF that fails as "%s" says "%s" and not that its type is unknown, and is offered to other apps',
  async (kind, reason) => {
    const { fail } = await openDocument(BUNS);
    await fail(kind);
    expect(view().getByText(reason)).toBeTruthy();
    expect(view().queryByText(/supported/)).toBeNull();
    expect(view().getByTestId('open-in')).toBeTruthy();
  },
);

// With 1000 bytes in all, 200 gives 20 percent; 100 is lower and is ignored; 500 gives 50; 1001
// exceeds the size and is ignored; 1000 completes the file, so the bar is gone and its value
// undefined.
test('the bar only moves forward, and goes with the last byte', async () => {
  const { app } = await openDocument(BUNS, {}, { size: 1000 });
  const shown = [];
  for (const bytes of [200, 100, 500, 1001, 1000]) {
    await app.settle(() => app.phone.pdf?.onProgress(bytes));
    shown.push(view().queryByRole('progressbar')?.getAttribute('aria-valuenow'));
  }
  expect(shown).toEqual(['20', '20', '50', '50', undefined]);
});

// The clock jumps 25 hours and the tokens expire, while the renewal takes 1500 ms. Until it ends
// the reader must not appear; afterwards its address must work, and a further renewal must leave
// that address as it was.
test('a PDF that is opened at the first press in the morning is fetched with the new token, and only once', async () => {
  const { app, id } = await openDocument(BUNS);
  const selectedFile = app.state.files.get(id) as FileRecord;
  await app.press('Close');
  await app.advance(1000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs: 1500, times: 1 });
  await app.settle(() => app.phone.appState.set('active'));
  // Cleared so that whatever is found here later comes from the second opening.
  app.phone.pdf = undefined;
  await app.dispatch(app.actions.detailView.onOpenDocumentView({ selectedFile }));
  expect(app.phone.pdf).toBeUndefined();
  await app.advance(3000);
  const { uri = '' } = app.phone.pdf ?? {};
  expect((await app.box.fetch(uri)).status).toBe(200);
  await app.dispatch(app.actions.session.onRefreshToken());
  await app.advance(3000);
  expect(app.phone.pdf).toMatchObject({ uri });
});

// Goes through an empty entry, a rejected one and an accepted one, and follows the attempt number
// and the overlay flag in the store.
test('a password is asked for until it is right, and never reaches the store', async () => {
  const { app, fail } = await openDocument(BUNS);
  const field = () => view().getByLabelText<HTMLInputElement>('Password for this PDF');
  const submit = async (value: string) => {
    await app.settle(() => fireEvent.change(field(), { target: { value } }));
    await app.settle(() => fireEvent.keyDown(field(), { key: 'Enter' }));
  };
  // An empty entry is not a try: the attempt stays 0, there is no alert, and the overlay flag
  // stays up.
  await fail('password');
  await submit('');
  expect([view().queryByRole('alert'), app.phone.pdf?.attempt, app.state.nav.passwordPdfOverlay]).toEqual([
    null,
    0,
    true,
  ]);

  await submit('wisteria');
  expect(app.phone.pdf).toMatchObject({ password: 'wisteria', attempt: 1 });
  // The field is taken away while a password is tried and comes back empty after the failure, now
  // with the alert.
  await fail('password');
  expect([field().value, view().getByRole('alert').textContent]).toEqual(['', 'Wrong password. Please try again.']);
  // The same text again still counts as a new attempt, number 2, and loading the file lowers the
  // overlay flag.
  await submit('wisteria');
  await app.settle(() => app.phone.pdf?.onLoad());
  expect([app.phone.pdf?.attempt, app.state.nav.passwordPdfOverlay]).toEqual([2, false]);
  // Searches both the recorded actions and the whole state for the typed password.
  expect(JSON.stringify([app.told, app.state])).not.toContain('wisteria');
});

test('an office file names its app, and is fetched for it', async () => {
  const { app } = await openDocument('Dropbox/Club rules.docx');
  await app.press('Open in Word');
  await app.advance(1000);
  expect(app.told.find(({ type }) => type === 'UI_GET_OPEN_LINK')?.payload).toMatchObject({ in3rdPartyApp: true });
  expect(app.phone.downloads.map(({ name }) => name)).toEqual(['Club_rules.docx']);
});

// Whether Word is installed must make no difference: the file is handed over once and no link is
// opened.
test.each([true, false])(
  'an iPhone offers the copy of an office file in its own sheet, with Word: %s',
  async (hasWord) => {
    const { app } = await openDocument('Dropbox/Club rules.docx', { os: 'ios' });
    const { otherApps } = await import('@/platform/open-in');
    const links = vi.spyOn(await import('@/components/links/openURL'), 'openURL').mockResolvedValue();
    vi.spyOn(otherApps, 'hasOfficeApp').mockResolvedValue(hasWord);
    const offered = vi.spyOn(otherApps, 'openFile');
    await app.press('Preview document');
    await app.advance(1000);
    expect([offered.mock.calls.length, links.mock.calls]).toEqual([1, []]);
    expect(app.phone.downloads).toMatchObject([{ name: 'Club_rules.docx', content: expect.any(Buffer) }]);
  },
);

// Access is refused only here, because openDocument has granted it.
test.each([
  ['ios', 'Preview document', 'Photos access needed', 'your photos'],
  ['android', 'Open in Word', 'Storage access needed', 'your phone’s storage'],
] as const)(
  'who has refused access is told on %s what to look for in the settings',
  async (os, button, title, needed) => {
    const { app } = await openDocument('Dropbox/Club rules.docx', { os });
    await app.controls.setPermission({ name: 'photo', status: 'denied' });
    await app.press(button);
    expect(app.phone.alert.shown).toMatchObject({ title, message: expect.stringContaining(needed) });
  },
);

// The answer takes 8000 ms. Right after the press there is a dialog without a cancel button; at
// 5000 ms the button can be pressed; at 10000 ms the answer would have arrived, and still nothing
// has been downloaded.
test('a slow export can be cancelled, and then opens nothing', async () => {
  const { app, id } = await openDocument(BUNS);
  await app.controls.addFault({ match: `${id}/content`, delayMs: 8000 });
  await app.press('Open in another app');
  expect([screen.getAllByRole('dialog').length, screen.queryByTestId('cancel-export')]).toEqual([1, null]);
  await app.advance(5000);
  await app.press('Cancel export');
  await app.advance(5000);
  expect([screen.queryByRole('dialog'), app.phone.downloads]).toEqual([null, []]);
});

// The file stays listed until the dialog is confirmed. After that it is out of the folder, the
// screen is closed and the store holds no selected document.
test.each([
  [{}, 'deleted from .* for all users'],
  [{ publiclyShared: true }, 'people will lose access'],
])('deleting a document with %j warns "%s", and leaves it', async (fields, warning) => {
  const { app, isListed } = await openDocument(BUNS, {}, fields);
  await app.settle(() => fireEvent.click(view().getByRole('button', { name: 'More' })));
  await app.settle(() => app.phone.sheet.choose('Delete'));
  expect(isListed()).toBe(true);
  expect(screen.getByRole('alertdialog').textContent).toMatch(new RegExp(warning));
  await app.press(/^delete$/i);
  await app.advance(1000);
  expect([isListed(), screen.queryByTestId('document-view'), app.state.fileSlider.document.selectedFileInfo]).toEqual([
    false,
    null,
    {},
  ]);
});

// The document is opened without the shared field, and the test above shows that it then gets the
// other warning. This one must therefore come from the link just sent.
test('who sends a link to a document and then deletes it is warned for those who have the link', async () => {
  const { app } = await openDocument(BUNS);
  const choose = async (menu: string, entry: string) => {
    await app.settle(() => fireEvent.click(view().getByRole('button', { name: menu })));
    await app.settle(() => app.phone.sheet.choose(entry));
    await app.advance(1000);
  };
  await choose('Share', 'Send link (view only)');
  await app.settle(() => app.phone.alert.press('OK'));
  await choose('More', 'Delete');
  expect(screen.getByRole('alertdialog').textContent).toContain('people will lose access');
});

// The press on Info ends in an alert, and the file info stays closed.
test('offline the tool bar does nothing but say so', async () => {
  const { app, change } = await openDocument(BUNS);
  await change({ connectionInfo: { isOnline: false } });
  await app.press('Info');
  await app.settle(() => app.phone.alert.press('OK'));
  expect(app.state.fileInfo.showFileInfo).toBe(false);
});
