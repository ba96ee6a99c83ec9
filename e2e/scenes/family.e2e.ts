/*
 * Brings the family feed into its main states and hands each to `expectPresentable` under a name
 * of its own. The first test goes from a post through its comments and removal to the members, and
 * the second shows an owner without members and an album made from the phone. Data and permissions
 * are prepared through `controls`, mostly before the app opens, so that it finds them at its
 * start.
 */
import { owner, partner } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import { button, choose, openApp, press, skipUntil, skipWhile } from '../support/app';
import { pickerMarks } from '../support/picker';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo' });
test.slow();

test('the feed and its members', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.seedContacts({ contacts: 6 });
  await controls.setPermission({ name: 'contacts', status: 'authorized' });
  // The id of the first post is kept as the group to comment on. The empty default is there for
  // the type, as the array may have no first element.
  const [group = ''] = await controls.addPosts({ photos: 4, description: 'At the lake' });
  await openApp(page);
  await page.getByRole('tab').first().click();
  const post = page.getByTestId('family-post').first();
  await expect(post).toBeVisible();
  await expectPresentable(page, 'family');

  // The comment must wait for the binding, because a phone that is not yet bound to the owner
  // would get no notification to tap.
  await skipWhile(page, async () => (await controls.readClients())[0]?.binding?.userId !== owner.id);
  await controls.addComments({ group, person: partner.id, text: 'What a day! We must go there again next summer.' });
  await controls.tapNotification({ isAppInFocus: true });
  await skipUntil(page.getByTestId('comment'));
  await expectPresentable(page, 'notification', { isOnPicture: true });
  // Closes the conversation that the notification opened, so that the same comment can be reached
  // again by the ordinary way, from the post.
  await page.keyboard.press('Escape');
  await post.getByRole('button', { name: /^Comment/ }).click();
  await expect(page.getByTestId('comment')).toBeVisible();
  await expectPresentable(page, 'family-comments', { isOnPicture: true });
  await page.keyboard.press('Escape');
  await page.clock.fastForward(500);
  await post.getByRole('button', { name: 'Post options' }).click();
  // This leads to the question whether to remove, and Escape then declines it, so the post is not
  // deleted.
  await choose(page, 'Remove post');
  await expectPresentable(page, 'family-removal');
  await page.keyboard.press('Escape');

  await press(page, /^Kinfold$/);
  await expect(page.getByTestId('family-member').first()).toBeVisible();
  await expectPresentable(page, 'family-members');
  // The button may begin with either word, and the pattern accepts both.
  await press(page, /^Invite|^Add/);
  await expectPresentable(page, 'family-invitation');
});

test('an owner who is alone', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  // The six photos are put on the phone before the start, since the album at the end is made from
  // them.
  await controls.fillPhoneLibrary({ photos: 6 });
  await controls.leaveOwnerAlone();
  await openApp(page);
  await page.getByRole('tab').first().click();
  await skipUntil(page.getByRole('heading', { name: /^Store separately/ }));
  await expectPresentable(page, 'family-alone');
  await press(page, 'Menu');
  await expectPresentable(page, 'ulo-drawer');
  await press(page, 'Files and folders');
  await expect(button(page, 'Open Documents')).toBeVisible();
  await expectPresentable(page, 'ulo-files');
  // The files were opened from the menu, so this returns to the tabs, which the next step needs.
  await press(page, /^Back$/);

  await page.getByRole('tab', { name: 'Albums' }).click();
  await press(page, /^Create an album/i);
  await choose(page, /^From your phone/);
  // One mark is enough to go on. The step that follows is matched by several possible labels.
  await pickerMarks(page).first().click();
  await press(page, /^Upload|^Next|^Create|^Add/);
  await expect(page.getByRole('textbox')).toBeVisible();
  await expectPresentable(page, 'album-from-phone');
});
