/*
 * Checks that the photo timeline stays put under the eye while layout, pages, network and items
 * change around it, and that it refreshes and fills its window. The recurring pattern is to
 * scroll, take topPhoto, cause a change, wait for a sign that it has arrived, and compare topPhoto
 * again. The wait for a sign matters, since an unmoved list also looks right before the change has
 * come.
 */
import type { Locator, Page } from '@playwright/test';
import { button, openApp, openPhotos, photos, skipUntil, skipUntilPolled, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

const timeline = (page: Page) => page.getByTestId('timeline');
/**
 * Returns the position the browser really took, which stops at the end of what the list holds, so
 * a caller can poll until the list is long enough.
 */
const scrollTo = (page: Page, top: number) =>
  timeline(page).evaluate((list, y) => Object.assign(list, { scrollTop: y }).scrollTop, top);

/** The topmost photo on screen, and where it stands in the list's window. */
const topPhoto = (page: Page) =>
  timeline(page).evaluate((list) => {
    // Two pixels into the list, so a row of which hardly a hairline is left does not count as the
    // topmost.
    const edge = list.getBoundingClientRect().top + 2;
    const cell = [...list.querySelectorAll('button')].find((one) => one.getBoundingClientRect().bottom > edge);
    // A photo cut by the edge has a top below zero. With no photo drawn the name is empty.
    return { name: cell?.ariaLabel ?? '', top: Math.round((cell?.getBoundingClientRect().top ?? 0) - edge) };
  });

test('the place is kept when the layout changes, and when newer pages come in after a jump', async ({
  page,
  controls,
}) => {
  await controls.seedPhotos({ photos: 2000 });
  await openApp(page);
  await openPhotos(page);

  const first = await topPhoto(page);
  await scrollTo(page, 5000);
  await expect(button(page, first.name)).toBeHidden();
  const { name } = await topPhoto(page);
  await button(page, 'Change the layout').click();
  await expect(button(page, name)).toBeInViewport();

  await button(page, 'Go to a date').click();
  const month = page.getByTestId('timeline-months').getByRole('button').nth(25);
  // "September 2023" becomes "Sep" and "2023", as the header shortens the month.
  const [, short, year] = /^(\w{3})\w* (\d+)$/.exec(await month.innerText()) ?? [];
  await month.click();
  const header = page.getByTestId('sticky-header');
  await skipWhile(page, async () => !(await header.innerText()).includes(`${short} ${year}`));

  let release = () => {};
  // Requests that match the route below wait on this promise until release is called, so the place
  // and the height can be measured before newer pages come in.
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route('**/mediaTime*', (route) => held.then(() => route.continue()));
  await page.clock.fastForward(2000);
  const heightOfRows = () => timeline(page).evaluate(({ scrollHeight }) => scrollHeight);
  await scrollTo(page, 0);
  await expect(header).not.toContainText(`${short} ${year}`);
  const [before, height] = [await topPhoto(page), await heightOfRows()];
  release();
  // The list stood at 0; rows added above the photo must raise the scroll position by their height
  // for the photo to stay put.
  await expect.poll(() => timeline(page).evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0);
  expect(await heightOfRows()).toBeGreaterThan(height);
  expect(await topPhoto(page)).toEqual(before);
});

test('a lost network, another name and a new photo leave the list where it stands', async ({ page, controls }) => {
  await controls.seedPhotos({ photos: 300 });
  // Listened for before the app opens, as the response could otherwise pass unseen.
  const following = page.waitForResponse('**/sdk/v1/changes*');
  await openApp(page);
  await following;
  await openPhotos(page);
  await expect.poll(() => scrollTo(page, 5000)).toBe(5000);
  await skipWhile(page, async () => (await topPhoto(page)).top > 0);
  const { name, top } = await topPhoto(page);

  await controls.setNetwork({ type: 'none' });
  await skipWhile(page, () => timeline(page).isVisible());
  await controls.setNetwork({ type: 'wifi' });
  await skipUntil(timeline(page));
  expect(await topPhoto(page)).toEqual({ name, top });

  await controls.addItem({ kind: 'photo' });
  await controls.changeItem({ item: await controls.findItem({ item: name }), name: 'Renamed.jpg' });
  // The new name on screen is the sign that changes have reached the app; the rename was sent
  // after the new photo.
  await skipUntilPolled(page, () => button(page, 'Renamed.jpg').isVisible());
  expect(await topPhoto(page)).toEqual({ name: 'Renamed.jpg', top });
});

test('a mouse pulls the list down to refresh it, and only pictures near the window are fetched, each once', async ({
  page,
  controls,
}) => {
  const pictures: string[] = [];
  page.on('requestfinished', (request) => {
    // The way to the box counts too: what is still loading when the app finds a better one starts again there.
    if (request.method() === 'GET' && request.url().includes('/content')) pictures.push(request.url());
  });
  // With few of last month, the photos on show could end in a row that is built anew once older ones have come.
  await controls.seedPhotos({ photos: 300, lastMonth: 200 });
  await openApp(page);
  await openPhotos(page);
  // Photos that have no canvas yet; at 0 there are as many canvases as photos in the list.
  const missing = async () => (await photos(page).count()) - (await timeline(page).locator('canvas').count());
  await expect.poll(missing).toBe(0);

  const { name } = await topPhoto(page);
  await controls.addItem({ kind: 'photo', name: 'New.jpg' });
  await button(page, name).hover({ position: { x: 50, y: 20 } });
  await page.mouse.down();
  await page.mouse.move(50, 400, { steps: 4 });
  await page.mouse.up();
  await expect(button(page, 'New.jpg')).toBeInViewport();

  expect(pictures.length).toBeLessThan(40);
  // A set drops repeats, so equal sizes mean that no address was fetched twice.
  expect(new Set(pictures).size).toBe(pictures.length);
});

test('a burst of photos from another phone shows within a minute, and nothing moves under the eye', async ({
  page,
  controls,
}) => {
  await controls.seedPhotos({ photos: 300, lastMonth: 200 });
  const following = page.waitForResponse('**/sdk/v1/changes*');
  await openApp(page);
  await following;
  await openPhotos(page);
  const first = await topPhoto(page);
  await scrollTo(page, 3000);
  await expect(button(page, first.name)).toBeHidden();
  // With no photo drawn the name is empty and the top is not above zero either, so the second
  // condition alone would end the wait too early.
  await skipWhile(page, async () => !(await topPhoto(page)).name || (await topPhoto(page)).top > 0);
  const before = await topPhoto(page);

  for (let count = 1; count <= 70; count++) {
    // Each is dated one second after the one before, which makes Burst 70 the newest.
    await controls.addItem({
      kind: 'photo',
      name: `Burst ${count}.jpg`,
      takenAt: new Date(Date.now() + count * 1000).toISOString(),
    });
  }
  await skipUntilPolled(page, () => timeline(page).evaluate(({ scrollTop }) => scrollTop > 3000));
  expect(await topPhoto(page)).toEqual(before);

  // The rest follows without the clock being moved.
  const isNewestOnTop = async () => (await scrollTo(page, 0)) === 0 && (await topPhoto(page)).name === 'Burst 70.jpg';
  await expect.poll(isNewestOnTop).toBe(true);
});

test.describe('in the window of a computer', () => {
  test.use({ viewport: { width: 1440, height: 900 } });

  test('the photos fill it with many cells, from edge to edge', async ({ page, controls }) => {
    // A month that has just begun has too few to fill it.
    await controls.seedPhotos({ photos: 100, lastMonth: 60 });
    await controls.addAlbum({ name: 'Walk', photos: 1, albums: 7 });
    await openApp(page);
    await openPhotos(page);
    const expectFilled = async (list: Locator) => {
      const cells = await list.locator('[data-testid$="-thumbnail"]').all();
      // Cells that are not visible have no box and are left out.
      const frames = (await Promise.all(cells.map((cell) => cell.boundingBox()))).flatMap((frame) => frame ?? []);
      // The cells must come within 4 pixels of either side: 1436 is 1440 less 4. A list without
      // cells fails too, as the least of nothing is Infinity.
      expect(Math.min(...frames.map(({ x }) => x))).toBeLessThan(4);
      expect(Math.max(...frames.map(({ x, width }) => x + width))).toBeGreaterThan(1436);
      expect(frames.filter(({ y, height }) => y + height < 900).length).toBeGreaterThan(8);
    };
    await expectFilled(timeline(page));
    await button(page, 'Change the layout').click();
    await expectFilled(timeline(page));

    await page.getByRole('tab', { name: 'Albums' }).click();
    const albums = page.getByTestId('album-tile');
    await expect(albums.nth(6)).toBeInViewport();
    // The seventh tile at the height of the first means that seven stand in one row.
    expect((await albums.nth(6).boundingBox())?.y).toBe((await albums.first().boundingBox())?.y);
  });
});
