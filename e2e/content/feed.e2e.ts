/*
 * Steers the family feed and the comments under its posts in a browser, while controls changes
 * posts, comments and the network behind the app. Tests that need a known feed delete the posts
 * there are, add their own and only then open the app. The scroll test measures through places,
 * which maps the day of a post to its height in the list, and compares that after each change.
 * Other tests count requests or look at what is within the viewport.
 */
import type { Page } from '@playwright/test';
import { partner } from '../../simulator/family';
import { openApp, press, skipUntil, skipUntilPolled, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test.use({ edition: 'ulo' });

const feed = (page: Page) => page.getByTestId('family-posts');

/** The posts that are drawn, each with its distance from the top of the list. */
const places = (page: Page) =>
  feed(page).evaluate((scroller): Record<string, number> => {
    const { top } = scroller.getBoundingClientRect();
    const cards = [...scroller.querySelectorAll<HTMLElement>('[data-testid="family-post"]')];
    // The full stop after the number marks where it ends, since textContent runs neighbouring
    // texts together: "Day 12." gives the key "Day 12". A post without such words lands under the
    // key "undefined".
    return Object.fromEntries(
      cards.map((card) => [
        card.textContent.match(/Day \d+(?=\.)/)?.[0],
        Math.round(card.getBoundingClientRect().top - top),
      ]),
    );
  });

test('a new post, one that is removed and a lost network leave the feed where it stands', async ({
  page,
  controls,
}) => {
  test.slow();
  await controls.deletePosts({});
  for (let day = 1; day <= 60; day++) await controls.addPosts({ posts: 1, photos: 1, description: `Day ${day}.` });
  await openApp(page);
  await skipUntil(feed(page));
  const scrollTo = (part: number) =>
    feed(page).evaluate((scroller, at) => {
      scroller.scrollTop = at * scroller.scrollHeight;
    }, part);
  // Each try scrolls to the end anew, because scrollHeight may have grown since the last one. Day
  // 1 was added first and is looked for there.
  await expect
    .poll(async () => {
      await scrollTo(1);
      return 'Day 1' in (await places(page));
    })
    .toBe(true);
  await scrollTo(0.6);
  const isOnScreen = ([, top]: [string, number]) => top >= 0 && top < 600;
  // The cast below relies on this wait: just after the jump no post may be drawn yet, and find
  // would return undefined.
  await expect.poll(async () => Object.entries(await places(page)).some(isOnScreen)).toBe(true);
  const [name, top] = Object.entries(await places(page)).find(isOnScreen) as [string, number];
  const expectSamePlace = async () => {
    // A post that is no longer drawn gives NaN, which fails the comparison below instead of
    // passing as unmoved. One pixel of play allows for the rounding in places.
    const now = (await places(page))[name] ?? Number.NaN;
    expect(Math.abs(now - top)).toBeLessThanOrEqual(1);
  };
  const heightOf = () => feed(page).evaluate(({ scrollHeight }) => scrollHeight);

  const before = await heightOf();
  const [added] = await controls.addPosts({ posts: 1, description: 'New' });
  // The greater height proves that the new post is in the list; checked sooner, the place would be
  // right simply because nothing had happened yet.
  await skipUntilPolled(page, async () => (await heightOf()) > before);
  await expectSamePlace();
  await controls.deletePosts({ post: added });
  await skipUntilPolled(page, async () => (await heightOf()) === before);
  await expectSamePlace();

  await controls.setNetwork({ type: 'none' });
  // The feed has to go from the screen first, or the check after the return would look at a list
  // that never left.
  await skipWhile(page, () => feed(page).isVisible());
  await controls.setNetwork({ type: 'wifi' });
  await skipUntil(feed(page));
  await expectSamePlace();
});

test('older comments that fail are asked for once, and again only when the person wants it', async ({
  page,
  controls,
}) => {
  await controls.deletePosts({});
  const [group = ''] = await controls.addPosts({ posts: 1 });
  await controls.addComments({ group, person: partner.id, text: 'Lovely', comments: 60 });
  // The token of the page that follows the first fifty.
  const older = 'pageToken=NTA';
  await controls.addFault({ match: older, status: 500, delayMs: 200 });
  let asked = 0;
  // Cuts the page size the app asks for from 1000 to 50, so that 60 comments take two pages, and
  // counts the requests for the second.
  await page.route('**/comments?*', (route) => {
    const address = route.request().url();
    if (address.includes(older)) asked++;
    return route.continue({ url: address.replace('limit=1000', 'limit=50') });
  });
  await openApp(page);
  await skipUntil(feed(page));
  await press(page, 'Comment');
  const [comment, retry] = [page.getByTestId('comment'), page.getByTestId('comments-retry')];
  await skipUntil(comment.first());
  await expect(async () => {
    await comment.last().scrollIntoViewIfNeeded();
    await expect(retry).toBeVisible({ timeout: 100 });
  }).toPass();
  // Before the first click asked is 1, from scrolling alone; then 2 and 3, one more for each
  // click. The poll at the end waits for the click's request to go out, as the next round compares
  // the exact count.
  for (let tries = 1; tries <= 3; tries++) {
    await expect(retry).toBeVisible();
    expect(asked).toBe(tries);
    await retry.click();
    await expect.poll(() => asked).toBeGreaterThan(tries);
  }
});

test('who writes a comment while they read older ones sees it at once', async ({ page, controls }) => {
  await controls.deletePosts({});
  const [group = ''] = await controls.addPosts({ posts: 1 });
  await controls.addComments({ group, person: partner.id, text: 'Lovely', comments: 40 });
  await openApp(page);
  await skipUntil(feed(page));
  await press(page, 'Comment');
  const comment = page.getByTestId('comment');
  await skipUntil(comment.first());
  await comment.first().hover();
  // The first ten are drawn a moment ahead of the others, and leave hardly any way to scroll.
  await expect(async () => {
    await page.mouse.wheel(0, -1000);
    await expect(comment.filter({ hasText: 'Lovely 40' })).not.toBeInViewport({ timeout: 100 });
  }).toPass();
  await page.getByPlaceholder('Add a comment').fill('What a day!');
  await press(page, 'Send');
  await expect(comment.filter({ hasText: 'What a day!' })).toBeInViewport();
});

test('who turns the phone while writing a comment, or writes a long one, sees what they type above the keyboard', async ({
  page,
  controls,
}) => {
  await controls.deletePosts({});
  await controls.addPosts({ posts: 1 });
  await openApp(page);
  await skipUntil(feed(page));
  await press(page, 'Comment');
  const field = page.getByPlaceholder('Add a comment');
  await field.fill('What a day!');
  const [turned, aboveKeyboard] = [360, 175];
  // First the turn itself, then the keyboard, which takes 185 of the 360 pixels of height.
  for (const height of [turned, aboveKeyboard]) await page.setViewportSize({ width: 780, height });
  await expect(field).toBeInViewport({ ratio: 1 });

  const upright = { width: 360, height: 340 };
  await page.setViewportSize(upright);
  // Fourteen lines in a window 340 high: the field and the button must both stay wholly visible,
  // so the field cannot simply grow with its text.
  await field.fill('And then we went on.\n'.repeat(14));
  await expect(field).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('button', { name: 'Send' })).toBeInViewport({ ratio: 1 });
});

test('the clock of the phone, which is white over the comments, stands on black there', async ({ page, controls }) => {
  await controls.deletePosts({});
  await controls.addPosts({ posts: 1 });
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 24 } });
  await openApp(page);
  await skipUntil(feed(page));
  const ground = () =>
    page.evaluate(() => {
      // The point lies inside the 24 pixels of the inset. Only the topmost element's own colour is
      // read; a transparent one would give rgba(0, 0, 0, 0) and not what shows through it.
      const strip = document.elementFromPoint(9, 9);
      return strip && getComputedStyle(strip).backgroundColor;
    });
  expect(await ground()).toBe('rgb(255, 255, 255)');
  await press(page, /^Comment/);
  await expect.poll(ground).toBe('rgb(0, 0, 0)');
});

test('the posts stay in their place while a conversation opens over them', async ({ page, controls }) => {
  await controls.addPosts({ photos: 1 });
  await openApp(page);
  const post = page.getByTestId('family-post').first();
  await skipUntil(post);
  const before = await post.boundingBox();
  await post.getByRole('button', { name: /^Comment/ }).click();
  await expect(page.getByRole('dialog', { name: 'Conversation' })).toBeVisible();
  expect(await post.boundingBox()).toEqual(before);
  await press(page, 'Done');
  await expect(page.getByRole('tab').first()).toBeVisible();
  expect(await post.boundingBox()).toEqual(before);
});
