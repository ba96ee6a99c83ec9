import { neighbour, owner, partner } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import { button, choose, openApp, press, skipUntil, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test.slow();

test('sharing a folder and an album', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.addNeighbours({ withShares: true });
  await controls.seedContacts({ contacts: 3 });
  await controls.setPermission({ name: 'contacts', status: 'authorized' });
  const album = await controls.addAlbum({ name: 'Kayaking', photos: 9 });
  await controls.shareItem({ item: album, receiver: neighbour.id, right: 'FileGroupAll' });
  await openApp(page);
  await press(page, 'Options button for Recipes');
  await choose(page, 'Share folder', 'Invite to collaborate');
  await skipUntil(page.getByText('(you)'));
  await expectPresentable(page, 'share-folder');
  await page.getByTestId('input-share-with-emails').fill('a');
  await expect(button(page, /Alva Berg/)).toBeVisible();
  await expectPresentable(page, 'share-suggestions');
  await page.goBack();

  await skipWhile(page, async () => (await controls.readClients())[0]?.binding?.userId !== owner.id);
  await controls.requestAccess({ person: partner.email, item: album });
  await controls.tapNotification({ isAppInFocus: true });
  await skipUntil(page.getByTestId('close-modal'));
  await expectPresentable(page, 'access-request');
  await page.getByTestId('close-modal').click();

  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, /Kayaking/);
  await skipUntil(page.getByTestId('album-grid').getByRole('heading', { name: 'Kayaking' }));
  await expectPresentable(page, 'album-shared');
  await press(page, /^Share album$/);
  await choose(page, 'Invite to collaborate');
  await expect(page.getByTestId('button-confirm-access')).toBeVisible();
  await expectPresentable(page, 'share-album');
});

test('what others share', async ({ page, controls }) => {
  await controls.addNeighbours({ withShares: true });
  await openApp(page);
  await press(page, 'Menu', /^Shared/);
  await expect(button(page, /^Options button/).first()).toBeVisible();
  await expectPresentable(page, 'shared');
  await press(page, 'Open A weekend at the lake');
  await skipUntil(page.getByTestId('album-grid').getByRole('heading', { name: 'A weekend at the lake' }));
  await expectPresentable(page, 'shared-album');
  await press(page, /^Back/, 'Open Street party');
  await expect(button(page, 'Add to this folder')).toBeVisible();
  await expectPresentable(page, 'shared-folder');
  await press(page, 'Options button for Next year');
  await choose(page, 'Rename');
  await expectPresentable(page, 'shared-rename');
});
