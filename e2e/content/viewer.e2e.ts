/*
 * Drives the photo viewer with mouse, keys, wheel and touches, and measures the result from boxes
 * and canvases on the page. Before each test four photos are added and the timeline is opened, so
 * First.jpg has no page before it and Second.jpg comes next. `expectShown` waits for a page to
 * come to rest and `expectScale` for a zoom; most gestures are followed by one of them, since the
 * next gesture depends on where the last one ended.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { expectPresentable } from '../support/accessibility';
import { atOnce, button, choose, openApp, openPhotos, openViewer, photos, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

test.use({ viewport: { width: 390, height: 844 } });

const NAMES = ['First.jpg', 'Second.jpg', 'Third.jpg', 'Fourth.jpg'] as const;

const shown = (page: Page) => page.getByTestId('shown-page');
const viewer = (page: Page) => page.getByTestId('file-slider');
const closeButton = (page: Page) => button(page, 'Close this view');

/**
 * A canvas can be visible while its page still slides; only a left edge at 0 means that the page
 * has arrived.
 */
async function expectShown(page: Page, name: string) {
  await expect(shown(page).getByRole('img', { name }).locator('canvas')).toBeVisible();
  await expect.poll(async () => (await shown(page).boundingBox())?.x).toBe(0);
}

/**
 * Divides by the 390 pixels of the upright viewport, so it holds only at that width: a zoom view
 * 975 wide is a scale of 2.5. A missing box counts as 0 and is polled again.
 */
const expectScale = (page: Page, scale: number) =>
  expect
    .poll(async () => ((await shown(page).getByTestId('zoom-view').boundingBox())?.width ?? 0) / 390)
    .toBeCloseTo(scale, 2);

async function drag(page: Page, by: { x?: number; y?: number }) {
  // The start lies on the side away from the goal, which keeps a drag of 300 on the screen: 40 to
  // 340, or 350 to 50.
  const x = (by.x ?? 0) > 0 ? 40 : 350;
  await page.mouse.move(x, 400);
  await page.mouse.down();
  await page.mouse.move(x + (by.x ?? 0), 400 + (by.y ?? 0), { steps: 10 });
  await page.mouse.up();
}

/** Real touches: each entry is where the fingers are next. */
async function touch(page: Page, ...moments: number[][]) {
  // The place in the list is the finger's id, so a finger keeps its identity from one moment to
  // the next. The first moment puts the fingers down, later ones move them, and an empty list
  // lifts them all.
  const session = await page.context().newCDPSession(page);
  for (const [at, fingers] of moments.entries()) {
    const touchPoints = fingers.map((x, id) => ({ x, y: 422, id }));
    await session.send('Input.dispatchTouchEvent', { type: at ? 'touchMove' : 'touchStart', touchPoints });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

test.beforeEach(async ({ page, controls }) => {
  for (const [age, name] of NAMES.entries()) {
    // Each photo is a second older than the one before, which puts them in the timeline in the
    // order of `NAMES`, newest first.
    await controls.addItem({ kind: 'photo', name, takenAt: new Date(Date.now() - age * 1000).toISOString() });
  }
  await openApp(page);
  await openPhotos(page);
});

test('a photo is opened from the timeline; the person swipes, zooms, swipes on and deletes', async ({
  page,
  controls,
  complaints,
}) => {
  await openViewer(page, button(page, 'First.jpg'));
  await expectShown(page, 'First.jpg');

  // Nothing comes before the first photo, so this swipe must spring back.
  await drag(page, { x: 300 });
  await expectShown(page, 'First.jpg');
  await drag(page, { x: -300 });
  await expectShown(page, 'Second.jpg');
  await expect(page.getByTestId('neighbour-page')).toHaveCount(2);

  await atOnce(page, () => page.mouse.dblclick(195, 422));
  await expectScale(page, 2.5);
  await expect(shown(page).locator('canvas'), 'the original over the preview').toHaveCount(2);
  // On an enlarged photo the same drag moves the photo and does not turn the page. The zoom has to
  // be undone before the next swipe can turn it.
  await drag(page, { x: -300 });
  await expectShown(page, 'Second.jpg');
  await atOnce(page, () => page.mouse.dblclick(195, 422));
  await expectScale(page, 1);
  await drag(page, { x: -300 });
  await expectShown(page, 'Third.jpg');

  await page.mouse.click(195, 422);
  await expect(closeButton(page)).toBeHidden();
  // The first click hid the bars; this one brings them back, as the menu is opened from them.
  await page.mouse.click(195, 422);
  await press(page, 'More');
  await choose(page, 'Delete');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  // After the deletion the viewer goes to the photo before it, and Fourth.jpg moves up to be its
  // neighbour.
  await expectShown(page, 'Second.jpg');
  await expect(page.locator('[data-testid="neighbour-page"] [aria-label="Fourth.jpg"]')).toBeAttached();
  await expect.poll(() => controls.findItem({ item: 'Third.jpg' }).catch(() => 'gone')).toBe('gone');
  await controls.findItem({ item: 'Second.jpg' });

  await drag(page, { y: 300 });
  await expect(viewer(page)).toBeHidden();
  await expect(button(page, 'First.jpg')).toBeVisible();
  expect(complaints).toEqual([]);
});

test('a photo that is opened with a double tap has its bars', async ({ page }) => {
  await openViewer(page, button(page, 'First.jpg'));
  await press(page, /^Close/);
  await expect(viewer(page)).toBeHidden();
  await atOnce(page, () => button(page, 'First.jpg').dblclick());
  await expectShown(page, 'First.jpg');
  // Gives a tap that is acted on late the time to hide the bars before they are looked for.
  await page.clock.fastForward(1000);
  await expect(button(page, /^Close/)).toBeVisible();
});

test('a photo that the camera has stored on its side stands upright when it is enlarged', async ({ page }) => {
  // 60 red columns and 60 blue ones make a picture 120 wide and 40 high. Orientation 6 asks for a
  // quarter turn clockwise, which brings the left side to the top: red above, blue below.
  const halves = sharp({ create: { width: 60, height: 40, channels: 3, background: '#f00' } })
    .extend({ right: 60, background: '#00f' })
    .withMetadata({ orientation: 6 });
  const body = await halves.jpeg().toBuffer();
  // Answers only addresses that end in /content, and has to be set before the viewer asks for the
  // photo.
  await page.route(/\/content$/, (route) => route.fulfill({ body, contentType: 'image/jpeg' }));
  await openViewer(page, button(page, 'First.jpg'));
  await expectShown(page, 'First.jpg');
  await page.keyboard.press('+');
  await expect(shown(page).locator('canvas')).toHaveCount(2);

  const corners = await shown(page)
    .locator('canvas')
    .last()
    .evaluate((canvas: HTMLCanvasElement) => {
      // Shrinks the canvas to one pixel per corner. Each takes 4 bytes, red first and blue third,
      // so the corners start at 0, 4, 8 and 12: top left, top right, bottom left, bottom right.
      const copy = Object.assign(document.createElement('canvas'), { width: 2, height: 2 }).getContext('2d');
      copy?.drawImage(canvas, 0, 0, 2, 2);
      const pixels = [...(copy?.getImageData(0, 0, 2, 2).data ?? [])];
      return [0, 4, 8, 12].map((at) =>
        (pixels[at] ?? 0) > 128 ? 'red' : (pixels[at + 2] ?? 0) > 128 ? 'blue' : 'none',
      );
    });
  expect(corners).toEqual(['red', 'red', 'blue', 'blue']);
});

test('keys and the wheel reach all of it', async ({ page }) => {
  await openViewer(page, button(page, 'First.jpg'));
  await page.keyboard.press('ArrowRight');
  await expectShown(page, 'Second.jpg');
  await page.keyboard.press('+');
  await page.keyboard.press('ArrowRight');
  // The arrow key has not turned the page, as the shown photo is still enlarged by the one step of
  // the plus key.
  await expectScale(page, 1.5);
  await page.mouse.move(195, 422);
  await page.mouse.wheel(0, -3000);
  // The wheel turns much further than needed, and the zoom stops at its limit of 5.
  await expectScale(page, 5);
  await page.keyboard.press('0');
  await page.keyboard.press('ArrowLeft');
  await expectShown(page, 'First.jpg');

  await press(page, 'More');
  // While the menu is open the arrow must not reach the photo beneath, and the first Escape closes
  // only the menu. The second closes the viewer.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Escape');
  await expectShown(page, 'First.jpg');
  await page.keyboard.press('Escape');
  await expect(viewer(page)).toBeHidden();
});

test('who turns the screen over an enlarged photo goes on looking at the same spot', async ({ page }) => {
  await openViewer(page, button(page, 'First.jpg'));
  await expectShown(page, 'First.jpg');
  // The pointer is off the middle so that the zoom moves the photo aside. With the spot at x = 60
  // held, the photo's middle goes from 195 to 60 + 135 × 5 = 735, which is 540 pixels or about
  // 1.38 photo widths from the screen's middle.
  await page.mouse.move(60, 422);
  await page.mouse.wheel(0, -3000);
  await expectScale(page, 5);
  /** How far the middle of the photo is from that of the screen, by the width of the whole photo. */
  const fromMiddle = async () => {
    const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
    const drawn = await shown(page).getByTestId('zoom-view').boundingBox();
    // The divisor is the width of a photo of 4 to 3 that just fits: 390 on the upright screen and
    // 520 on the turned one. This makes the distances comparable across both.
    return ((drawn?.x ?? 0) + (drawn?.width ?? 0) / 2 - width / 2) / Math.min(width, (height * 4) / 3);
  };
  const before = await fromMiddle();
  expect(before).toBeGreaterThan(1);
  const upright = page.viewportSize() ?? { width: 0, height: 0 };
  const turned = { width: upright.height, height: upright.width };
  await page.setViewportSize(turned);
  await expect.poll(fromMiddle).toBeCloseTo(before, 2);

  await page.setViewportSize(upright);
  await expect.poll(fromMiddle).toBeCloseTo(before, 2);
  for (let step = 0; step < 3; step++) await page.keyboard.press('ArrowLeft');
  // At scale 5 the upright photo is 1950 wide and can move (1950 - 390) / 2 = 780 pixels, or 2
  // photo widths. On the turned screen the limit is (2600 - 844) / 2 = 878 of 520, about 1.69.
  // Turning back must restore 2, so the spot has to outlive the tighter limit.
  const edge = 2;
  await expect.poll(fromMiddle).toBeCloseTo(edge, 2);
  await page.setViewportSize(turned);
  await expect.poll(fromMiddle).toBeLessThan(edge - 0.1);
  await page.setViewportSize(upright);
  await expect.poll(fromMiddle).toBeCloseTo(edge, 2);
});

test('on a phone that is turned, the albums to choose from lie clear of its buttons', async ({ page }) => {
  await openViewer(page, photos(page).first());
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { right: 48 } });
  await page.setViewportSize({ width: 740, height: 360 });
  await press(page, 'Add to album');
  const rightEdge = () => button(page, /^Sort by/).evaluate((found) => found.getBoundingClientRect().right);
  await expect.poll(rightEdge).toBeLessThanOrEqual(740 - 48);
});

test.describe('on a touch screen', () => {
  test.use({ hasTouch: true });

  test('two fingers zoom in and out, and one turns the page', async ({ page }) => {
    await openViewer(page, button(page, 'First.jpg'));
    await expectShown(page, 'First.jpg');
    // The distance between the fingers grows from 100 to 200, which doubles the scale. The next
    // pinch goes from 300 to 60 and would give 0.4, but the scale stops at 1.
    await touch(page, [145, 245], [125, 265], [95, 295]);
    await expectScale(page, 2);
    await touch(page, [45, 345], [125, 265], [165, 225]);
    await expectScale(page, 1);
    await touch(page, [370], [340], [310], [200], [30]);
    await expectShown(page, 'Second.jpg');
  });

  test('the next photo can be turned to after two fingers have left this one a little larger than whole', async ({
    page,
  }) => {
    await openViewer(page, button(page, 'First.jpg'));
    await expectShown(page, 'First.jpg');
    await touch(page, [145, 245], [125, 265], [95, 295]);
    await expectScale(page, 2);
    // From 300 to 162 apart takes the scale from 2 to about 1.08, close enough to whole that one
    // finger still turns the page.
    await touch(page, [45, 345], [100, 290], [114, 276]);
    await touch(page, [370], [340], [310], [200], [30]);
    await expectShown(page, 'Second.jpg');
  });

  test('an unhurried double tap enlarges the photo', async ({ page }) => {
    await openViewer(page, button(page, 'First.jpg'));
    await expectShown(page, 'First.jpg');
    const browser = await page.context().newCDPSession(page);
    const finger = (type: 'touchStart' | 'touchEnd') =>
      browser.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x: 195, y: 422 }] });
    await atOnce(page, async () => {
      await finger('touchStart');
      await finger('touchEnd');
      // The clock is moved by hand between the touches: the second begins 200 ms after the first
      // has ended and is held for 100 ms, so slow machines do not change the pace.
      await page.clock.runFor(200);
      await finger('touchStart');
      await page.clock.runFor(100);
      await finger('touchEnd');
    });
    await expectScale(page, 2.5);
    await expect(closeButton(page)).toBeVisible();
  });
});

test('a broken photo gets its page, and a deleted one its alert once it is turned to', async ({ page, controls }) => {
  await controls.addFault({ match: `${await controls.findItem({ item: 'First.jpg' })}/content`, status: 500 });
  await controls.addFault({ match: `${await controls.findItem({ item: 'Second.jpg' })}/content`, status: 404 });
  // The 404 belongs to Second.jpg, which is fetched as a neighbour while First.jpg is on show.
  // Waiting for it makes the later check for a hidden alert mean something.
  const refused = page.waitForResponse((response) => response.status() === 404);
  await openViewer(page, button(page, 'First.jpg'));
  await refused;
  await expect(shown(page).getByRole('button', { name: 'Open in' })).toBeVisible();
  await expect(shown(page).getByText('Something went wrong'), 'its type is fine').toBeVisible();
  await expect(page.getByText('Photo not found')).toBeHidden();
  await expectPresentable(page, 'viewer-broken');

  await drag(page, { x: -300 });
  await skipUntil(page.getByText('Photo not found'));
  await press(page, 'OK');
  await expect(viewer(page)).toBeHidden();
});

test('the photos stay on show until the viewer has come in above them', async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  // Slows animations a thousandfold, so one of 300 ms would take 5 minutes and the checks fall
  // while the viewer is still coming in.
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.001 });
  await photos(page).first().click();
  await expect(button(page, /^Later$/i)).toBeAttached();
  await expect(page.getByTestId('timeline')).toBeVisible();
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await expect(page.getByTestId('timeline')).toBeHidden();
});
