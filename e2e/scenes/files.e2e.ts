/*
 * Walks through folders, documents, music, uploads and the backup, and passes each scene to
 * `expectPresentable` with a name. The tests wait for a telling element before most scenes, so
 * that a half-loaded one is not judged. Where a state would pass too quickly or is hard to reach,
 * they force it with a fault, a stalled upload, a changed capacity or a dispatched action. Steps
 * build on each other, so a dialog left open or a folder not left would break the next one.
 */
import type { Page } from '@playwright/test';
import { NAV } from '../../src/store/types/app/navigation';
import { expectPresentable } from '../support/accessibility';
import { button, choose, findFile, openApp, press, skipUntil, skipUntilPolled } from '../support/app';
import { openPicker, pickerMarks, uploadToday } from '../support/picker';
import { dispatch } from '../support/store';
import { expect, test } from '../support/test';

test.slow();

/**
 * The entries are passed on in order, so a longer list can walk through nested choices.
 */
async function fromMenu(page: Page, name: string, ...entries: string[]) {
  await press(page, `Options button for ${name}`);
  await choose(page, ...entries);
}

/**
 * Finds the item by a test id that contains its full name, extension included. The clock is moved
 * by 1.5 seconds before the click, which also spaces out two openings in a row.
 */
async function open(page: Page, name: string) {
  await page.clock.fastForward(1500);
  await page.getByTestId(`link-to-open-${name}`).click();
}

test('the folders', async ({ page }) => {
  await openApp(page);
  await expect(button(page, 'Open Documents')).toBeVisible();
  await expectPresentable(page, 'files');
  await open(page, 'Documents');
  await expect(button(page, 'Open Receipts')).toBeVisible();
  await expectPresentable(page, 'files-folder');
  await press(page, 'Options button for Receipts');
  await expectPresentable(page, 'files-menu');
  await choose(page, 'Rename');
  await expect(page.getByTestId('input-for-rename')).toBeVisible();
  await expectPresentable(page, 'files-rename');
  // Leaves the input without renaming. The next step still looks for the folder as Receipts, so
  // the name must not change.
  await page.goBack();
  await fromMenu(page, 'Receipts', 'Info');
  await expect(page.getByRole('dialog', { name: 'Info' })).toBeVisible();
  await expectPresentable(page, 'files-info');
  await page.keyboard.press('Escape');
  // Puts the list into selection with Receipts marked. Both the deletion and the move below work
  // on this one selection.
  await fromMenu(page, 'Receipts', 'Select');
  await expectPresentable(page, 'files-selection');
  // The anchors demand the exact name, so a longer label that merely contains the word does not
  // match.
  await press(page, /^Delete$/);
  await expectPresentable(page, 'files-deletion');
  // Declines the deletion but must keep the selection, as Move is pressed next.
  await page.keyboard.press('Escape');
  await press(page, /^Move$/);
  await expect(button(page, 'MOVE HERE')).toBeVisible();
  await expectPresentable(page, 'files-move');
});

test('a new folder, and a list that fails', { tag: '@pictures' }, async ({ page, controls }) => {
  await openApp(page);
  await press(page, 'Add a photo or folder');
  await choose(page, 'Create folder');
  await page.getByRole('textbox').fill('Bills');
  await expectPresentable(page, 'files-new-folder');
  // Confirms the name, after which the app is inside the new folder: the text awaited next belongs
  // to an empty one.
  await page.keyboard.press('Enter');
  await skipUntil(page.getByText('Nothing here yet'));
  await expectPresentable(page, 'files-empty');
  await press(page, 'Go up one folder');
  // Added after the other lists have loaded, so the failure strikes the opening of Music and not
  // the steps before.
  await controls.addFault({ match: 'filesSearch/parents', status: 500 });
  await open(page, 'Music');
  await skipUntil(button(page, /^Retry|^Try again/i));
  await expectPresentable(page, 'files-failed');
});

test('documents and music', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.addPdfs();
  await (await findFile(page, 'PDFs', 'Boat manual.pdf')).click();
  // The page is drawn on a canvas, so its text is matched as the canvas's content. Being in the
  // viewport shows that the document opens at page 1.
  await expect(page.locator('canvas', { hasText: 'Page 1 of 5' })).toBeInViewport();
  await expectPresentable(page, 'document');
  await press(page, /^Close$/);
  await open(page, 'Locked.pdf');
  await expect(page.getByLabel('Password for this PDF')).toBeVisible();
  await expectPresentable(page, 'document-locked');
  await press(page, /^Close$/);
  await open(page, 'Broken.pdf');
  await expect(page.getByTestId('open-in')).toBeVisible();
  await expectPresentable(page, 'document-broken');
  // Stretches one download over a minute, so that the export is still running when its scene is
  // judged. With `times: 1` later downloads are not slowed.
  await controls.addFault({ match: '/content', trickleMs: 60_000, times: 1 });
  await page.getByTestId('open-in').click();
  await skipUntil(button(page, 'Cancel export'));
  await expectPresentable(page, 'export');
  // Cancels first, then closes the document, then leaves the folder, because Music is looked for
  // one level up.
  await press(page, 'Cancel export', /^Close$/, 'Go up one folder');

  await open(page, 'Music');
  await open(page, 'Morning song.mp3');
  // The button bears this name while the song plays, so pressing it proves the start and also
  // holds the scene still.
  await press(page, 'Pause');
  await expectPresentable(page, 'music');
  await page.getByRole('switch', { name: 'Playlist' }).click();
  await expectPresentable(page, 'music-playlist');
});

test('uploads', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.fillPhoneLibrary({ photos: 30, aDay: 7 });
  await openApp(page);
  await controls.shareFiles({ files: [{ name: 'Notes.txt', text: 'Hej' }] });
  // Searches are limited to this dialog, since the app behind it can have buttons that begin with
  // Open too.
  const extension = page.getByRole('dialog', { name: 'Add to' });
  await skipUntil(extension.getByRole('button', { name: /^Open / }));
  await expectPresentable(page, 'extension');
  await extension.getByRole('button', { name: /^Open / }).click();
  await skipUntil(extension.getByRole('button', { name: 'Open Documents' }));
  await expectPresentable(page, 'extension-folders');
  await press(page, 'Upload here');
  await skipUntil(page.getByRole('alertdialog', { name: 'Upload complete' }));
  await expectPresentable(page, 'extension-done');
  await press(page, 'OK');

  await openPicker(page);
  await pickerMarks(page).first().click();
  await expectPresentable(page, 'picker');
  // Set after the picking and before the upload, so that the upload itself runs into the full box.
  await controls.setCapacity({ bytes: 0 });
  await uploadToday(page);
  await skipUntil(page.getByTestId('button-okay'));
  await expectPresentable(page, 'box-full');
  await press(page, /^OK$/i);
  // Reaches the scene by sending the navigation action straight to the store, which saves setting
  // up a box that belongs to somebody else.
  await dispatch(page, { type: NAV.TO_OUT_OF_SPACE, payload: true });
  await expect(page.getByTestId('button-okay')).toBeVisible();
  await expectPresentable(page, 'box-of-another-full');
  await press(page, /^OK$/i);

  // Lifts the limit of 0 bytes. With it still in place the next upload would end at the full box
  // again and not show the bar.
  await controls.setCapacity({});
  // A stalled upload stays unfinished, which keeps the bar on screen for as long as the check
  // takes.
  await controls.spoilUploads({ how: 'stall' });
  await openPicker(page);
  await uploadToday(page);
  await skipUntil(button(page, /^Importing/));
  await expectPresentable(page, 'upload-bar');
});

test('the backup', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.fillPhoneLibrary({ photos: 6 });
  await controls.spoilUploads({ how: 'stall' });
  await openApp(page);
  await press(page, 'Menu');
  const toggle = page.getByRole('switch', { name: /backup/i });
  // The switch is not there at once after the menu opens, so its presence is polled for before the
  // click.
  await skipUntilPolled(page, () => toggle.isVisible());
  await toggle.click();
  await page.getByRole('switch', { name: 'Messages' }).click();
  await expectPresentable(page, 'backup-folders');
  // Accepts whichever of the three buttons ends this scene, then opens the menu again to show the
  // backup under way.
  await press(page, /^Continue|^Back$|^Done/i, 'Menu');
  await expectPresentable(page, 'drawer-backup');
  await press(page, /^Settings/, /^Auto backup/);
  await expectPresentable(page, 'backup');
  await press(page, /^Back up to/);
  await expectPresentable(page, 'backup-to');
});
