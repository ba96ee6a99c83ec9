/*
 * Measures the family feed with 2,000 posts and the filter of a contact list with 10,000 entries.
 * The posts are added and the feed is scrolled to its end until a response brings the last of
 * them, after which the fast scroll can start from the middle. Back at the top, a like shows how
 * many cards are drawn again. The contacts come last, since they lead away from the feed.
 */
import { expect } from '@playwright/test';
import { button } from '../../../e2e/support/app';
import { bench, middle } from '../support/bench';
import { exactly, under } from '../support/figures';
import { blankOf, scrollFast, scrollTo } from '../support/timeline';

const POSTS = 2_000;
const CONTACTS = 10_000;
const LIST = '[data-testid="family-posts"]';

bench.use({ edition: 'ulo' });

bench('the family', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The number of photos does not matter to the feed.');
  await controls.deletePosts();
  const ids = await controls.addPosts({ posts: POSTS });
  let hasAll = false;
  page.on('response', async (response) => {
    // The id is looked for with its quotation marks, so that it is not found as a part of a longer
    // one.
    if (response.url().includes('post=true') && (await response.text()).includes(`"${ids.at(-1)}"`)) hasAll = true;
  });
  await page.reload();
  await page.getByRole('tab').first().click();

  const list = page.locator(LIST);
  // Each call goes to the page and back, which gives the listener above its turn to set hasAll.
  while (!hasAll) await list.evaluate(scrollTo, 1);
  await list.evaluate(scrollTo, 0.5);
  const frames = await scrollFast(page, { list: LIST, row: `${LIST} > * > * > *`, frames: 300, pixelsPerFrame: 600 });
  report('Blank frames, a feed of 2,000 posts', blankOf(frames), `of ${frames.length}`, exactly(0));

  await list.evaluate(scrollTo, 0);
  await expect(list.getByTestId(/-thumbnail$/).first()).toBeVisible();
  report('Cards drawn again for a like', await list.evaluate(cardsRedrawnByLike), '', exactly(1));

  await controls.seedContacts({ contacts: CONTACTS });
  await button(page, /^Kinfold$/).click();
  await button(page, 'Add member').click();
  await button(page, /^Show contacts/).click();
  await expect(page.getByTestId('family-contacts')).toBeVisible();
  const times: number[] = [];
  // Three words typed letter by letter give nine timings, for short and longer matches alike.
  for (const text of ['a', 'al', 'alv', 'b', 'be', 'ber', 'o', 'ok', 'oka'])
    times.push(await page.getByRole('textbox').evaluate(timeToFilter, text));
  report('Filtering 10,000 contacts by a letter', middle(times), 'ms', under(50));
});

/** Runs in the page. React gives an element new props whenever it draws it, even if nothing changes. */
async function cardsRedrawnByLike(list: HTMLElement) {
  const cards = [...list.querySelectorAll('[data-testid="family-post"]')];
  // React keeps the props on the element under a name that starts like this and ends in a random
  // part, so it has to be searched for.
  const propsOf = (card: Element) => Object.entries(card).find(([name]) => name.startsWith('__reactProps'))?.[1];
  const before = cards.map(propsOf);
  const heart = list.querySelector('[aria-label="Like"]') as HTMLElement;
  heart.click();
  do await new Promise(requestAnimationFrame);
  while (heart.ariaChecked !== 'true');
  // Compares the objects themselves, not what they hold. A result of 1 means that no card but one
  // got new props.
  return cards.filter((card, index) => propsOf(card) !== before[index]).length;
}

/** Runs in the page: from a changed text until the frame with the filtered list is painted. */
async function timeToFilter(field: HTMLElement, text: string) {
  const start = performance.now();
  // React puts a value property of its own on the field to notice changes. Setting the text
  // through the prototype goes round that, as otherwise React would take the input event for no
  // change and ignore it.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  await new Promise(requestAnimationFrame);
  await new Promise((resolve) => setTimeout(resolve));
  return performance.now() - start;
}
