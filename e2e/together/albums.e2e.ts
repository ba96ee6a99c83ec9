/*
 * Drives the album screens in a browser and compares what the page shows with what the simulated
 * box holds. The tests act through the page, while `controls` fills the box beforehand, reads it
 * back, and brings about faults or changes from outside. Within a test the steps build on one
 * another: a count, a cover or a scroll position taken early is what later steps are measured
 * against, so their order matters. Page and box settle at different times, so checks after a
 * change wait or repeat.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { expectPresentable } from '../support/accessibility';
import { beginAlbum, confirm, nameAlbum } from '../support/albums';
import { button, choose, openApp, openPhotos, photos, press, skipUntil, skipUntilPolled } from '../support/app';
import { expect, test } from '../support/test';

const grid = (page: Page) => page.getByTestId('album-grid');
const cells = (page: Page) => grid(page).getByRole('checkbox');
const firstPhoto = (page: Page) =>
  grid(page)
    .getByTestId(/-thumbnail$/)
    .first();
/**
 * The name becomes a pattern that matches anywhere in the button's name, so characters special to
 * a pattern would need escaping.
 */
const tile = (page: Page, name: string) => button(page, new RegExp(name));

async function openAlbum(page: Page, name: string) {
  await page.getByRole('tab', { name: 'Albums' }).click();
  await tile(page, name).click();
  await skipUntil(grid(page).getByRole('heading', { name }));
}

test('an album of 2,500 photos is made, changed and shared, and a second browser follows', async ({
  page,
  browser,
  storageState,
  baseURL,
  controls,
  complaints,
}) => {
  test.slow();
  // Reads the album from the box, not the page. While no album has this name, all three values are
  // undefined, so a comparison with 0 links fails too instead of passing by accident.
  async function onBox() {
    const album = (await controls.readAlbums({})).find(({ name }) => name === 'Regatta');
    const links = album?.sharedWith.filter(({ type }) => type === 'cloudShare').length;
    return { count: album?.fileIds.length, coverId: album?.coverId, links };
  }
  const idOf = (item: string) => controls.findItem({ item });
  // About a fifth of them are the partner's, which the timeline does not show at first.
  await controls.seedPhotos({ photos: 3500, lastMonth: 3500 });
  await openApp(page);

  await beginAlbum(page);
  // A month that is selected takes in its photos as they load.
  const month = button(page, /^Select all/).first();
  await month.click();
  // Each round scrolls to the present end, so that more photos load, and selects the first month
  // again if its button still offers that. With about a fifth of the 3,500 hidden, some 2,800 can
  // be selected, which leaves room above the 2,500 asked for.
  await expect(async () => {
    if (await month.isVisible()) await month.click({ timeout: 1000 });
    await page
      .getByTestId('timeline')
      .last()
      .evaluate((list) => (list.scrollTop = list.scrollHeight));
    const title = await page
      .getByText(/^\d+ items selected/)
      .last()
      .innerText();
    expect(Number.parseInt(title, 10)).toBeGreaterThanOrEqual(2500);
  }).toPass({ intervals: [0] });
  await nameAlbum(page, 'Regatta');
  await confirm(page);
  await cells(page).nth(1).click();
  const cover = (await cells(page).nth(1).getAttribute('aria-label')) ?? '';
  await press(page, 'Continue', 'Later');
  await skipUntil(page.getByText('Album created'));
  // The box's own count is the base for all later numbers: with 2,800 photos the album goes to
  // 2,801, then 2,802, and back to 2,801 after the removal.
  const { count = 0, coverId } = await onBox();
  expect([count >= 2500, coverId]).toEqual([true, await idOf(cover)]);

  // Starts from the same stored session, so the same person is signed in twice. This page is left
  // alone until the end, where it has to catch up by itself.
  const second = await (await browser.newContext({ storageState, baseURL })).newPage();
  await openApp(second);
  await openAlbum(second, 'Regatta');

  // Added after the album was made, so neither photo is in it yet. One goes in from the album's
  // own menu, the other from the timeline.
  for (const name of ['Lake.jpg', 'Tent.jpg']) await controls.addItem({ kind: 'photo', name });
  await press(page, 'Album options');
  await choose(page, 'Add photos', /^From your (?!phone)/);
  await page.getByRole('checkbox', { name: 'Lake.jpg' }).click();
  await press(page, 'Add photos');
  await skipUntil(grid(page).getByText(`${count + 1} items`));

  await press(page, 'Back');
  await openPhotos(page);
  await press(page, /^select/i);
  await page.getByRole('checkbox', { name: 'Tent.jpg' }).click();
  await press(page, 'Add to album', /Regatta/);
  await skipUntil(grid(page).getByText(`${count + 2} items`));
  await expectPresentable(page, 'album-large');

  // The album is still being read again, and the first photo on show becomes the next cover.
  await expect(firstPhoto(page)).toHaveAccessibleName(/^Tent/);
  await press(page, 'Album options');
  await choose(page, 'Remove items');
  // Removes the very photo that was chosen as cover, which forces the box to hold another one.
  await grid(page).getByRole('checkbox', { name: cover, exact: true }).click();
  await press(page, /^Remove$/);
  await confirm(page);
  await expect.poll(onBox).toMatchObject({ count: count + 1, coverId: await idOf('Tent.jpg') });

  // The same menu entry is chosen twice. After the first time the late addition still leads; after
  // the second the order is turned round, and a photo from the album's beginning leads.
  for (const first of [/^Tent/, /^(?!Tent|Lake)/]) {
    await press(page, 'Album options');
    await choose(page, /^Sort/, /added/i);
    await expect(firstPhoto(page)).toHaveAccessibleName(first);
    await expect(grid(page).getByRole('heading', { name: 'Regatta' })).toBeInViewport();
  }

  await press(page, /^Share album$/);
  await choose(page, /^Send link \(/);
  await expect.poll(onBox).toMatchObject({ links: 1 });
  await page.getByRole('alertdialog').getByRole('button').last().click();
  await press(page, /^Share album$/);
  await choose(page, /^Remove link/);
  await confirm(page);
  await expect.poll(onBox).toMatchObject({ links: 0 });

  // Each attempt moves the second page's clock on by 30 seconds, then gives it two real seconds to
  // show the new count.
  await expect(async () => {
    await second.clock.fastForward(30_000);
    await expect(grid(second).getByText(`${count + 1} items`)).toBeVisible({ timeout: 2000 });
  }).toPass();
  await expect(button(second, 'Tent.jpg')).toBeVisible();
  await second.context().close();
  // Covers the first page only, as the fixture does not listen to the second browser.
  expect(complaints).toEqual([]);
});

test('a box that refuses is told of, and what it holds stays on show', async ({ page, controls }) => {
  await controls.seedPhotos({ photos: 6 });
  await controls.addAlbum({ name: 'Regatta', photos: 3 });
  const before = await controls.readAlbums({});
  const shown = grid(page).getByTestId(/-thumbnail$/);
  await openApp(page);
  await openAlbum(page, 'Regatta');
  // Set only once the album is open, so that loading it is not refused as well.
  await controls.addFault({ match: '/files/', isPart: true, status: 403 });

  await press(page, 'Album options');
  await choose(page, 'Add photos', /^From your (?!phone)/);
  await photos(page).last().click();
  await press(page, 'Add photos');
  await skipUntil(page.getByText('Couldn’t add to album'));
  await expect(shown).toHaveCount(3);

  await press(page, 'Album options');
  await choose(page, 'Remove items');
  await cells(page).last().click();
  await press(page, /^Remove$/);
  await confirm(page);
  await skipUntil(page.getByText('Couldn’t remove from album'));
  await expect(shown).toHaveCount(3);

  await press(page, 'Back');
  await beginAlbum(page);
  await photos(page).last().click();
  await nameAlbum(page, 'Winter');
  await press(page, 'Later');
  await skipUntil(page.getByText('Couldn’t create the album'));
  await expect(tile(page, 'Regatta')).toBeVisible();
  // Compares whole albums, so neither a changed Regatta nor a leftover Winter would pass.
  expect(await controls.readAlbums({})).toEqual(before);
});

test('in a long album nobody loses their place, and it ends where it ends', async ({ page, controls }) => {
  test.slow();
  await controls.seedPhotos({ photos: 1800, lastMonth: 1800 });
  await controls.addAlbum({ name: 'Long', photos: 1700 });
  await openApp(page);
  await openAlbum(page, 'Long');
  const scrollTo = (part: number) =>
    grid(page).evaluate((scroller, at) => {
      scroller.scrollTop = at * scroller.scrollHeight;
      return scroller.scrollHeight;
    }, part);
  // Every poll scrolls to the end again, which brings in more photos, until the height exceeds a
  // third of the count times 120 pixels. For 1,690 photos that is 67,600 pixels.
  const loadPhotos = (count: number) =>
    expect.poll(() => scrollTo(1), { timeout: 60_000 }).toBeGreaterThan((count / 3) * 120);
  // Gives the test id of the topmost thumbnail that starts at or below the grid's upper edge, with
  // its distance from that edge in whole pixels. It is undefined while no such thumbnail is drawn.
  const place = () =>
    grid(page).evaluate((scroller) => {
      const { top } = scroller.getBoundingClientRect();
      const shown = [...scroller.querySelectorAll('[data-testid$="-thumbnail"]')]
        .map((cell) => [cell.getAttribute('data-testid'), Math.round(cell.getBoundingClientRect().top - top)] as const)
        .filter(([, offset]) => offset >= 0);
      return shown.sort(([, one], [, other]) => one - other)[0];
    });
  await loadPhotos(1690);
  await scrollTo(0.9);
  // Right after the jump there may be no thumbnail yet, and an undefined place would be worthless
  // to compare with.
  await expect.poll(place).toBeTruthy();
  const before = await place();
  const expectSamePlace = () => expect.poll(place).toEqual(before);

  await controls.changeAlbum({ album: 'Long', name: 'Longer', add: 1 });
  // The new name shows that the page has read the changed album. Checked any earlier, the place
  // would be that of the old content.
  await skipUntilPolled(page, () => page.getByRole('heading', { name: 'Longer' }).first().isVisible());
  await expectSamePlace();

  await controls.setNetwork({ type: 'none' });
  // The grid has to be gone first, so that the place is found again by a newly built one.
  await expect(grid(page)).toHaveCount(0);
  await controls.setNetwork({ type: 'wifi' });
  await skipUntil(grid(page));
  await expectSamePlace();
  await loadPhotos(1699);
});

test('the dates below the name of an album can be read on a photo of snow, which stays bright above them', async ({
  page,
  controls,
}) => {
  const photo = sharp({ create: { width: 640, height: 480, channels: 3, background: 'white' } });
  const snow = await photo.jpeg().toBuffer();
  // Set before the app opens, so that the cover is white from its first request on.
  await page.route(/\/content\?/, (route) => route.fulfill({ body: snow, contentType: 'image/jpeg' }));
  await controls.addAlbum({ name: 'Skiing', photos: 3 });
  await openApp(page);
  await openAlbum(page, 'Skiing');
  await expect(grid(page).getByTestId('album-cover').locator('canvas').first()).toBeVisible();

  const dates = await grid(page)
    .getByText(/ · 3 items$/)
    .boundingBox();
  if (!dates) throw new Error('The album tells no dates');
  // A strip of the last four pixels of the text's box, at its full height: a box from 20 to 220
  // gives 216 to 220.
  const besideText = { ...dates, x: dates.x + dates.width - 4, width: 4 };
  // Takes the maximum of the first colour channel, so a single bright pixel in the strip is enough
  // to fail the check below.
  const brightest = async (clip: typeof dates) => {
    const { channels } = await sharp(await page.screenshot({ clip })).stats();
    return channels[0]?.max;
  };
  // White has a contrast of 4.5 to this grey.
  await expect.poll(() => brightest(besideText)).toBeLessThan(0x77);
  // The same strip 180 pixels higher. Without this check, a cover darkened all over would pass.
  expect(await brightest({ ...besideText, y: dates.y - 180 })).toBeGreaterThan(0xaa);
});
