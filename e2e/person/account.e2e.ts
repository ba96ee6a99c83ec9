/*
 * Takes one page through the life of a new account: sign-up, a name and a picture, a password
 * reset, a sign-out, a return, and then another person signing in on the same page. The
 * simulator's controls give the newcomer a box and hand back the reset mails. The steps build on
 * each other: what is typed and uploaded early must be there after the return, and must be gone
 * once the owner has signed in.
 */
import type { Page } from '@playwright/test';
import { newcomer, owner } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import {
  acceptLicence,
  button,
  choose,
  openAccount,
  openPhotos,
  photos,
  press,
  pressSignIn,
  pressSignUp,
  reopenApp,
  signOut,
  skipUntil,
  storedState,
} from '../support/app';
import { expect, test } from '../support/test';

test.use({ person: null });
// It signs in three times.
test.slow();

/**
 * The path counts from the working directory. A WebP goes in, while the avatar is later expected
 * as a JPEG.
 */
const PICTURE = 'docs/app.webp';

const avatar = (page: Page) => page.getByTestId('user-avatar').locator('img');

test('a newcomer makes an account, looks after it, and leaves nothing behind for the next person', async ({
  page,
  controls,
}) => {
  await acceptLicence(page);
  await pressSignUp(page);
  await controls.addBox({ owner: newcomer.id, name: 'Box of Noa', photos: 3 });
  // Blanks alone must not count as a name. Nothing is clicked first, so the field has to have the
  // focus already.
  await page.keyboard.type('  ');
  await expect(button(page, 'Continue')).toBeDisabled();
  await expectPresentable(page, 'add-name');
  await page.keyboard.type('Noa');
  await page.keyboard.press('Enter');
  await skipUntil(page.getByRole('tab').first());

  await openAccount(page);
  await press(page, /^Last name/i);
  await page.keyboard.type('Okafor');
  await page.keyboard.press('Enter');

  await press(page, 'Choose a photo of yourself');
  // Both waits, for the chooser and for the reply, begin before the step that sets them off, or a
  // quick event would be missed. Awaiting the reply keeps the sign-out from overtaking the upload.
  const chooser = page.waitForEvent('filechooser');
  await choose(page, /choose/i);
  const saved = page.waitForResponse((reply) => !!reply.request().postData()?.includes('profile_picture_data'));
  await (await chooser).setFiles(PICTURE);
  await saved;

  await press(page, 'Reset password');
  await skipUntil(page.getByText('Email sent'));
  expect(await controls.readResetMails({})).toEqual([newcomer.email]);

  await signOut(page);
  await pressSignIn(page, newcomer.email);
  await openAccount(page);
  await expect(button(page, /^First name Noa$/i)).toBeVisible();
  await expect(button(page, /^Last name Okafor$/i)).toBeVisible();
  await expect(avatar(page)).toHaveAttribute('src', /^data:image\/jpeg/);
  await expectPresentable(page, 'account');

  await signOut(page);
  await pressSignIn(page);
  await openPhotos(page);
  // The newcomer's box was given 3 photos, so those alone cannot satisfy this.
  await expect.poll(() => photos(page).count()).toBeGreaterThan(3);
  // The next check reads the state only once and would pass on one not yet written, so the owner's
  // address has to arrive first.
  await expect.poll(() => storedState(page)).toContain(owner.email);
  expect(await storedState(page)).not.toMatch(/Noa\b|Okafor|new\.member|data:image/);
  await reopenApp(page);
  await openAccount(page);
  await expect(page.getByTestId('user-email')).toContainText(owner.email);
  await expect(avatar(page)).not.toHaveAttribute('src', /^data:image\/jpeg/);
});
