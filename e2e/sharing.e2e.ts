import type { Page } from '@playwright/test';
import { partner } from '../simulator/family';
import { button, openApp, press, skipUntil } from './app';
import { expect, test } from './test';

const GUEST = 'guest@example.com';

const field = (page: Page) => page.getByTestId('input-share-with-emails');
const person = (page: Page, email: string) => page.getByTestId(`person-${email}`);

async function openSharePage(page: Page) {
  await page.clock.fastForward(500);
  await page.getByTestId('button-to-open-options-for-Trip').click();
  await page.getByRole('menuitem', { name: 'Share folder' }).click();
  await page.getByRole('menuitem', { name: 'Invite to collaborate' }).click();
  await skipUntil(page.getByText('(you)'));
}

test('a folder is shared with suggested and typed people, and one of them is removed', async ({ page, controls }) => {
  await controls.addItem({ kind: 'folder', name: 'Trip' });
  await controls.seedContacts({ contacts: 3 });
  await controls.setPermission({ name: 'contacts', status: 'authorized' });
  await openApp(page);
  await openSharePage(page);

  await field(page).fill('jon');
  await button(page, new RegExp(partner.email)).click();
  await expect(field(page)).toBeFocused();
  await page.keyboard.type('alv');
  await button(page, /Alva Berg/).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.type(GUEST);
  await page.keyboard.press('Enter');
  await expect(field(page)).toHaveValue(`${partner.email} alva.berg0@example.com ${GUEST} `);
  await page.getByTestId('share-button').click();
  await skipUntil(page.getByText(/Invit\w+ sent/i));

  await openSharePage(page);
  await expect(person(page, GUEST)).toBeVisible();
  await person(page, partner.email).getByRole('button').click();
  await press(page, /^Remove$/i);
  await expect(person(page, partner.email)).toBeHidden();
});

test('the maker of an album approves a request for access', async ({ page, controls }) => {
  const item = await controls.addAlbum({ name: 'Kayaking', photos: 3 });
  await controls.requestAccess({ person: partner.email, item });
  await openApp(page);
  await page.getByRole('tab', { name: 'Albums' }).click();
  await skipUntil(button(page, /Kayaking/));
  await button(page, /Kayaking/).click();
  await skipUntil(page.getByTestId('album-grid').getByRole('heading', { name: 'Kayaking' }));
  await press(page, /^Share album$/);
  await page.getByRole('menuitem', { name: 'Invite to collaborate' }).click();

  await expect(page.getByTestId('button-confirm-access')).toBeVisible();
  await page.getByTestId('button-confirm-access').click();
  await expect(person(page, partner.email)).toBeVisible();
  await expect(page.getByTestId('button-confirm-access')).toBeHidden();
});
