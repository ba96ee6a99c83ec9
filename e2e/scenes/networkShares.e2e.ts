/*
 * Shows the scenes of the pvo edition, where files live in shared folders: the path, the target
 * folder of an upload, the backup and what the owner shares. Each test opens the app, reaches a
 * scene by the names of its buttons and hands it to `expectPresentable`. Phone photos and
 * neighbours are prepared before the start, so they are there when the app first asks.
 */
import { neighbour } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import { button, choose, openApp, press, skipUntil, skipUntilPolled } from '../support/app';
import { pickerMarks } from '../support/picker';
import { expect, test } from '../support/test';

test.use({ edition: 'pvo' });
test.slow();

test('the path, the backup and the place of an album', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.fillPhoneLibrary({ photos: 6 });
  await openApp(page);
  await expectPresentable(page, 'pvo-files');
  // Goes two levels down, so that the path has a parent to show. The next press uses the part of
  // it that contains Family.
  await press(page, 'Open Family', 'Open Documents');
  await press(page, /Family/);
  await expectPresentable(page, 'pvo-path');
  await press(page, 'Close');

  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, /^Create an album/i);
  await choose(page, /^From your phone/);
  await pickerMarks(page).first().click();
  await press(page, /^Upload|^Next|^Create|^Add/);
  // Here the album from the phone goes on to a list of folders, because a place has to be chosen
  // for its files.
  await skipUntil(page.getByTestId('folder-list'));
  await expectPresentable(page, 'pvo-upload-tip');
  // The tip lies over the list and has to be dismissed before a folder can be opened.
  await press(page, /^On it$/i, 'Open Family');
  await expect(button(page, 'Open Documents')).toBeVisible();
  await expectPresentable(page, 'pvo-upload-folder');
});

test('the side menu and the backup', { tag: '@pictures' }, async ({ page }) => {
  await openApp(page);
  await press(page, 'Menu');
  const toggle = page.getByRole('switch', { name: /backup/i });
  await skipUntilPolled(page, () => toggle.isVisible());
  await expectPresentable(page, 'pvo-drawer');
  await toggle.click();
  // The switch leads to a choice of one among several, so the radio group marks the scene as
  // ready.
  await skipUntil(page.getByRole('radiogroup'));
  await expectPresentable(page, 'pvo-backup');
});

test('what the owner shares', async ({ page, controls }) => {
  await controls.addNeighbours({ withShares: true });
  await openApp(page);
  // The last name opens the choice between the two directions of sharing, and the next line picks
  // the other one.
  await press(page, 'Menu', /^Shared/, 'Shared with me');
  await choose(page, 'Shared by me');
  await expect(button(page, 'Options button for Recipes')).toBeVisible();
  await expectPresentable(page, 'shared-by-me');
  await press(page, 'Options button for Recipes');
  await choose(page, 'People with access');
  // The row is found by the neighbour's email address, which stays the same whatever name is
  // displayed.
  await expect(page.getByTestId(`person-${neighbour.email}`)).toBeVisible();
  await expectPresentable(page, 'people-with-access');
});
