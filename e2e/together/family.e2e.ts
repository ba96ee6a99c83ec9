/*
 * Plays the family feed in a browser, once as a talk between an owner and a member and once as a
 * walk back through the layers over a post. In the first test each of the two has a browser
 * context, so sign-ins and clocks are separate, and what one does reaches the other through the
 * box that `controls` reads and disturbs. The pages run on a clock that the helpers skip forward,
 * before a press or until a poll has brought news. That test is one chain: each step starts from
 * the view and the comments that the step before has left.
 */
import type { Page } from '@playwright/test';
import { partner } from '../../simulator/family';
import { button, choose, openApp, photos, press, skipUntil, skipWhile } from '../support/app';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const GUEST = 'guest@example.com';

const card = (page: Page) => page.getByTestId('family-post');

async function openFeed(page: Page) {
  await openApp(page);
  await page.getByRole('tab').first().click();
}

/**
 * Two taps in a row are at least half a second apart on the page's clock, without the test waiting
 * that long.
 */
async function tap(page: Page, testID: string) {
  await page.clock.fastForward(500);
  await page.getByTestId(testID).click();
}

const talk = (page: Page) => page.getByTestId('interactions-view');
const commentField = (page: Page) => page.getByRole('textbox', { name: 'Write a comment' });
const comments = (page: Page) => page.getByTestId('comment');

async function write(page: Page, text: string) {
  await commentField(page).fill(text);
  await commentField(page).press('Enter');
}

async function chooseForComment(page: Page, ...entries: string[]) {
  await press(page, 'Comment options');
  await choose(page, ...entries);
}

/** Skips the time of one poll, and a little for a poll that is under way, until the open view shows these comments. */
async function expectAfterPoll(page: Page, ...texts: RegExp[]) {
  // Order counts: the text at each place has to match the pattern at the same place. While
  // “Lovely” still stands where /Grand/ is due, the lengths agree but the pattern fails, so time
  // is skipped on. Without patterns only an empty list will do, which is how the deletion is
  // awaited.
  const isBehind = async () => {
    const shown = await comments(page).allTextContents();
    return shown.length !== texts.length || texts.some((text, index) => !text.test(shown[index] ?? ''));
  };
  await skipWhile(page, isBehind, 16_000);
}

test.use({ edition: 'ulo' });

test('an owner invites and posts, and follows what a member says', async ({ page, browser, address, controls }) => {
  test.slow();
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
  // Asks the box and not the page, which could drop the row while the invitation still stood.
  await expect.poll(() => controls.readInvitations()).toEqual([]);
  await tap(page, 'close-family-details');

  await page.clock.fastForward(3000);
  await tap(page, 'family-tab-add-a-memory');
  // The lookahead turns down the entry that begins “From your phone” and takes another that begins
  // “From your”.
  await choose(page, /^From your (?!phone)/);
  const cells = photos(page).and(page.getByRole('checkbox'));
  // The count is awaited first, because all() does not wait and would return only the cells drawn
  // so far.
  await expect(cells).toHaveCount(6);
  for (const cell of await cells.all()) await cell.click();
  await press(page, /^Post to Kinfold/i);
  await skipUntil(card(page).getByText('+1'));

  await controls.setMember({ person: partner.id, status: 'APPROVED' });
  const context = await browser.newContext({ baseURL: address, storageState: await storageOf(partner, address) });
  const member = await context.newPage();
  await openFeed(member);
  await expect(card(member)).toContainText('Mira');
  await member.getByRole('checkbox', { name: 'Like' }).click();
  // The list must hold one post, liked by this one person; toMatchObject passes over the other
  // fields of the post.
  await expect.poll(() => controls.readPosts()).toMatchObject([{ likedBy: [partner.id] }]);

  for (const each of [page, member]) {
    await each.clock.fastForward(500);
    await card(each).getByRole('button', { name: 'Comment' }).click();
    await expect(commentField(each)).toBeEditable();
  }
  // The owner has liked nothing, so the 1 on her page is the member's like.
  await expect(talk(page).getByRole('checkbox', { name: 'Like' })).toHaveText('1');
  // The owner's clock is skipped only once the box knows, so that the very next poll has to bring it.
  const onBox = async () => (await controls.readPosts())[0]?.comments;
  await write(member, 'Lovely');
  await expect.poll(onBox).toEqual(['Lovely']);
  await expectAfterPoll(page, /Lovely/);
  // The comment is not the owner's, so she gets no options for it. Before the comment shows, the
  // button would be missing anyway and the check would prove nothing.
  await expect(button(page, 'Comment options')).toBeHidden();

  await chooseForComment(member, 'Edit comment');
  // Editing uses the same field as writing, filled with the old text. write() replaces that text,
  // so the box ends with one comment, “Grand”, and not with two.
  await expect(commentField(member)).toHaveValue('Lovely');
  await write(member, 'Grand');
  await expect.poll(onBox).toEqual(['Grand']);
  await expectAfterPoll(page, /Grand/);

  await chooseForComment(member, 'Delete comment', 'Delete');
  await expect.poll(onBox).toEqual([]);
  await expectAfterPoll(page);

  // A refused comment must stay in the field for another try and must not linger in the list. The
  // list was empty before, so a count of 0 is enough to show that.
  await controls.addFault({ match: '/comments', method: 'POST', status: 403 });
  await write(member, 'Once more');
  await skipUntil(member.getByText('Something went wrong'));
  await expect(commentField(member)).toHaveValue('Once more');
  await expect(comments(member)).toHaveCount(0);
  await member.keyboard.press('Escape');
  await expect(talk(member)).toBeHidden();
  await context.close();
});

test('back leads from all who like a post to its conversation, and to what was typed there', async ({
  page,
  controls,
}) => {
  const [group = ''] = await controls.addPosts({ photos: 1 });
  await controls.addLikes({ group, person: partner.id, guests: 40 });
  await openFeed(page);
  await card(page).first().getByRole('button', { name: 'Comment' }).click();
  await commentField(page).fill('Love');
  await press(page, /^Who likes/);
  const everybody = page.getByRole('dialog', { name: /^Who likes/ });
  await expect(everybody).toBeVisible();
  await expect(commentField(page)).toBeHidden();
  // Each step back takes off one layer: the first closes the list of people and leaves the
  // conversation with its typed text, the second closes the conversation itself.
  await page.clock.fastForward(500);
  await page.goBack();
  await expect(everybody).toBeHidden();
  await expect(commentField(page)).toHaveValue('Love');
  await page.clock.fastForward(500);
  await page.goBack();
  await expect(talk(page)).toBeHidden();
});
