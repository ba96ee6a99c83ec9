import { PING_URL_DELAY } from '../../src/config/box/connection';
import { openApp, openPhotos, photos, skipUntilPolled, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test('when the way through the home network is gone, browsing goes on over the relay, and returns', async ({
  page,
  controls,
}) => {
  /** The ways on which the box has answered calls of one kind, the earliest first. */
  const answered = (kind: string) => {
    const ways: string[] = [];
    page.on('response', (reply) => {
      const way = /\/box\/[^/]+\/(\w+)\/sdk/.exec(reply.url())?.[1];
      if (way && reply.ok() && reply.url().includes(kind)) ways.push(way);
    });
    return ways;
  };
  const [pages, pictures, pings] = [answered('mediaTime'), answered('/content'), answered('device?fields=id')];

  /** Scrolls on until a further page of photos, and pictures with it, have come on one way. */
  async function browseOver(way: string) {
    pages.length = pictures.length = 0;
    await skipWhile(page, async () => {
      // A page that failed is asked for again by whoever leaves the last photos and comes back to them.
      await page.getByTestId('timeline').evaluate((list) => list.scrollBy(0, -list.clientHeight));
      await page.getByTestId('timeline').press('End');
      return !pages.includes(way) || !pictures.includes(way);
    });
    await expect(photos(page).first()).toBeVisible();
  }

  await controls.seedPhotos({ photos: 5000 });
  await controls.closeWay({ way: 'forwarded' });
  await openApp(page);
  await openPhotos(page);
  await browseOver('name');

  await controls.closeWay({ way: 'name' });
  await controls.closeWay({ way: 'local' });
  await browseOver('relay');
  await expect(page.getByRole('alert')).toBeHidden();

  pings.length = 0;
  await controls.openWay({ way: 'local' });
  await page.clock.fastForward(PING_URL_DELAY);
  await skipWhile(page, async () => !pings.includes('local'));
  await browseOver('local');
});

test('the pictures on show stay, and are not fetched again, when the box is reached another way', async ({
  page,
  controls,
}) => {
  const fileOf = (url: string) => url.replace(/.*\/sdk/, '');
  const pictures: string[] = [];
  page.on('requestfinished', (request) => {
    if (request.url().includes('/content')) pictures.push(fileOf(request.url()));
  });
  await controls.closeWay({ way: 'forwarded' });
  await openApp(page);
  await openPhotos(page);
  const canvases = page.getByTestId('timeline').locator('canvas');
  // Early in a month a few large photos fill the window. The rows below it follow a moment later.
  await expect.poll(() => canvases.count()).toBeGreaterThan(5);
  await expect.poll(async () => (await photos(page).count()) - (await canvases.count())).toBe(0);
  const shown = await canvases.elementHandles();
  // The rows below the window may still be drawn, with pictures that have not been fetched yet.
  const fetched = new Set(pictures);
  expect(fetched.size).toBeGreaterThan(5);
  const overRelay: string[] = [];
  page.on('response', (reply) => reply.ok() && reply.url().includes('/relay/sdk') && overRelay.push(reply.url()));

  await controls.closeWay({ way: 'name' });
  await controls.closeWay({ way: 'local' });
  await page.clock.fastForward(PING_URL_DELAY);
  await skipUntilPolled(page, () => overRelay.some((url) => url.includes('/changes')));
  for (const canvas of shown) expect(await canvas.evaluate(({ isConnected }) => isConnected)).toBe(true);
  expect(overRelay.filter((url) => fetched.has(fileOf(url)))).toEqual([]);
});
