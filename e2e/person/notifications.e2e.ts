/*
 * Follows family posts and comments to the owner's phone and back into the conversation.
 * `controls` changes the server and the phone from outside, while the page and the app's stored
 * state show what the app made of it. The setup leaves a single post and waits until the first
 * client is bound to the owner, so the tests start with an app that can be notified.
 */
import type { Page } from '@playwright/test';
import { owner, partner } from '../../simulator/family';
import { openApp, press, reopenApp, signOut, skipUntil, skipWhile, storedState } from '../support/app';
import { leaveAndReturn, lock, setPasscode, typeCode } from '../support/passcode';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const CODE = '2580';
/** The time between two readings of the item, and a step of the clock. */
const POLL = 10_500;

const firstTab = (page: Page) => page.getByRole('tab').first();
const dot = (page: Page) => firstTab(page).getByTestId('breadcrumb');
const conversation = (page: Page) => page.getByRole('dialog', { name: 'Conversation' });
const heart = (page: Page) => conversation(page).getByRole('checkbox', { name: 'Like' });

/**
 * Finds the comment by its text, so the text must be unique on the page: a second match would fail
 * the strict locator. Waiting for `aria-busy` to turn false keeps the caller from going on while
 * the comment is still being sent.
 */
async function comment(page: Page, text: string) {
  await conversation(page).getByRole('textbox').last().fill(text);
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('comment').filter({ hasText: text })).toHaveAttribute('aria-busy', 'false');
}

test.use({ edition: 'ulo' });

test.beforeEach(async ({ page, controls }) => {
  await controls.deletePosts();
  await controls.addPosts({ photos: 1, description: 'At the lake' });
  await openApp(page);
  // The app listens from the moment at which it registers.
  await skipWhile(page, async () => (await controls.readClients())[0]?.binding?.userId !== owner.id);
});

test('a member comments, and the owner answers from the notification', async ({ page, browser, address, controls }) => {
  const context = await browser.newContext({ baseURL: address, storageState: await storageOf(partner, address) });
  const member = await context.newPage();
  await openApp(member);
  await firstTab(member).click();
  await press(member, /^Comment/);
  await comment(member, 'What a day!');

  await controls.tapNotification({ isAppInFocus: true });
  await skipUntil(conversation(page).getByText('What a day!'));
  await comment(page, 'It was!');
  await heart(member).click();
  // The array must match in length too, so this also proves that there is one post.
  await expect.poll(() => controls.readPosts()).toMatchObject([{ likedBy: [partner.id] }]);
  // The server already holds the like, so what is awaited here is the owner's next reading. Steps
  // of POLL let each one reach past a reading.
  await skipWhile(page, async () => (await heart(page).textContent()) !== '1', POLL);
  await context.close();

  await controls.deletePosts();
  await skipWhile(page, () => conversation(page).isVisible(), POLL);
});

test('a post sets a dot until its tab is pressed, and a sign-out unbinds the phone', async ({ page, controls }) => {
  await controls.addPosts({ person: partner.id });
  await expect(dot(page)).toBeVisible();
  await reopenApp(page, dot(page));
  await firstTab(page).click();
  await expect(dot(page)).toBeHidden();

  await skipWhile(page, async () => !(await storedState(page)).includes('clientId'));
  await signOut(page);
  // One client is left, with no binding. An empty list would fail, because the phone stays
  // registered after the sign-out.
  expect((await controls.readClients()).map(({ binding }) => binding)).toEqual([undefined]);
});

test('a tap on the locked app waits for the code', async ({ page, controls }) => {
  await press(page, 'Menu', 'Settings');
  await setPasscode(page, CODE);
  await leaveAndReturn(page);
  await skipUntil(lock(page));
  const [post] = await controls.readPosts();
  await controls.addComments({ group: post?.id ?? '', person: partner.id, text: 'What a day!' });
  await controls.tapNotification({ isAppInFocus: true });
  // The tap must have reached the app before the next check, or a hidden conversation would prove
  // nothing.
  await skipWhile(page, async () => !(await storedState(page)).includes('COMMENT_ADDED'));
  await expect(conversation(page)).toBeHidden();

  await typeCode(page, CODE);
  await skipUntil(conversation(page).getByText('What a day!'));
});
