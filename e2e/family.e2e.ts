/*
 * Follows a shared family feed from both sides: an owner invites a guest, withdraws the invitation
 * and posts photos, then a member in a separate browser context likes the post. `controls` reads
 * back what the server holds after the steps on screen. The owner's part must come first, since
 * the member finds the post already there.
 */
import type { Page } from '@playwright/test';
import { partner } from '../simulator/family';
import { openApp, photos, press, skipUntil } from './app';
import { storageOf } from './signedIn';
import { expect, test } from './test';

const GUEST = 'guest@example.com';

const card = (page: Page) => page.getByTestId('family-post');

async function openFeed(page: Page) {
  await openApp(page);
  await page.getByRole('tab').first().click();
}

/**
 * Moves the page's clock on by half a second before the click, as time in the page does not simply
 * pass with the test.
 */
async function tap(page: Page, testID: string) {
  await page.clock.fastForward(500);
  await page.getByTestId(testID).click();
}

test.use({ edition: 'ulo' });

test('an owner invites and posts, and a member likes the post', async ({ page, browser, address, controls }) => {
  await controls.seedPhotos({ photos: 6 });
  await controls.leaveOwnerAlone();
  await openFeed(page);

  await skipUntil(page.getByRole('heading', { name: /^Store separately/ }));
  await tap(page, 'family-tab-add-a-memory');
  await page.getByRole('textbox').fill(GUEST);
  await press(page, 'Invite');
  await skipUntil(page.getByRole('heading', { name: 'Start sharing' }));
  await press(page, /^Kinfold$/);
  await tap(page, 'first-invitation-note');
  await expect(page.getByTestId('family-member').last()).toContainText(GUEST);
  await press(page, 'Delete');
  await tap(page, 'button-confirm-modal');
  await expect.poll(() => controls.readInvitations()).toEqual([]);
  await tap(page, 'close-family-details');

  await page.clock.fastForward(3000);
  await tap(page, 'family-tab-add-a-memory');
  // The lookahead passes over the entry that begins with "From your phone" and takes the other
  // source.
  await page.getByRole('menuitem', { name: /^From your (?!phone)/ }).click();
  const cells = photos(page).and(page.getByRole('checkbox'));
  // `all()` takes the cells that are there at that moment and does not wait, so the count has to
  // be reached first.
  await expect(cells).toHaveCount(6);
  for (const cell of await cells.all()) await cell.click();
  await press(page, /^Post to Kinfold/i);
  await skipUntil(card(page).getByText('+1'));

  await controls.setMember({ person: partner.id, status: 'APPROVED' });
  // A context of its own keeps the member's stored session apart from the owner's, so both are
  // signed in at once.
  const context = await browser.newContext({ baseURL: address, storageState: await storageOf(partner, address) });
  const member = await context.newPage();
  await openFeed(member);
  await expect(card(member)).toContainText('Mira');
  await member.getByRole('checkbox', { name: 'Like' }).click();
  // The array has to match in length too: exactly one post, liked by the member alone.
  await expect.poll(() => controls.readPosts()).toMatchObject([{ likedBy: [partner.id] }]);
  await context.close();
});
