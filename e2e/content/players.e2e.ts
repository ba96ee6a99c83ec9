/*
 * Plays sample videos and a folder's music in the app and judges them by the media element itself:
 * its time, its address, its decoded sound and, for a video, the pixels it draws. The video tests
 * share a setup that adds the samples, and most start through `play`, which opens the viewer and
 * hands back the locator of the video. Faults, network changes and deletions are set through
 * `controls`, and each has to be in place before the step that is to meet it.
 */
import type { Locator, Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { button, findFile, openViewer, press, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

// The first test to ask for a sample waits for the encoder.
test.slow();

const bar = (page: Page) => page.getByRole('slider', { name: 'Position' });
const positionOf = async (page: Page) => Number(await bar(page).inputValue());
const secondsOf = (player: Locator) => player.evaluate((media: HTMLMediaElement) => media.currentTime);
const addressOf = (player: Locator) => player.evaluate((media: HTMLMediaElement) => media.src);
const expectToPlay = async (player: Locator, beyond = 0.5) =>
  expect.poll(() => secondsOf(player), { timeout: 45_000 }).toBeGreaterThan(beyond);

/**
 * Leaves out 7 pixels at either end of the slider, so that share 0 and share 1 fall on its ends:
 * with a width of 214, a share of 0.5 clicks at 7 + 200 × 0.5 = 107.
 */
async function seekTo(page: Page, share: number) {
  const { width = 0, height = 0 } = (await bar(page).boundingBox()) ?? {};
  await bar(page).click({ position: { x: 7 + (width - 14) * share, y: height / 2 } });
}

/** The second of a sample of 20 that is on screen, read from the white line at the foot of its picture. */
const secondOnScreen = (video: Locator) =>
  video.evaluate((media: HTMLVideoElement) => {
    // One row of the picture, 4 pixels above its foot, is squeezed to 100 pixels, so 5 of them
    // stand for a second. The first pixel whose red is below 230 ends the white line: index 50
    // gives second 10. A row that is white throughout gives -1 / 5 = -0.2.
    const canvas = new OffscreenCanvas(100, 1).getContext('2d') as OffscreenCanvasRenderingContext2D;
    canvas.drawImage(media, 0, media.videoHeight - 4, media.videoWidth, 1, 0, 0, 100, 1);
    const reds = canvas.getImageData(0, 0, 100, 1).data.filter((_, index) => index % 4 === 0);
    return reds.findIndex((red) => red < 230) / 5;
  });

/**
 * The byte count is a property of Chromium that the DOM types lack, hence `Reflect.get`. Where it
 * is absent, the comparison with undefined gives false.
 */
const hasSound = (player: Locator) =>
  player.evaluate((media: HTMLMediaElement) => !media.muted && Reflect.get(media, 'webkitAudioDecodedByteCount') > 0);

test.describe('a video', () => {
  test.beforeEach(({ controls }) => controls.addSamples());

  // Returns without waiting for playback, so that tests of failures can use it too.
  async function play(page: Page, name: string) {
    await openViewer(page, await findFile(page, 'Samples', name));
    await press(page, 'Play video');
    return page.locator('video');
  }

  for (const [name, kind] of [
    ['Stored.mp4', '/content?'],
    ['Transcoded.avi', '/video?'],
  ] as const)
    test(`${name} plays with sound, seeks, and goes on away from home`, async ({ page, controls }) => {
      const video = await play(page, name);
      await expectToPlay(video);
      expect([await addressOf(video), await hasSound(video)]).toEqual([expect.stringContaining(kind), true]);

      await press(page, 'Pause');
      await seekTo(page, 0.5);
      // Rounding accepts a picture from 9.5 up to just under 10.5 seconds, as a click on the
      // slider is only as exact as a pixel.
      await expect.poll(async () => Math.round(await secondOnScreen(video))).toBe(10);

      // The network changes while the video is paused at 10, so a position beyond 10 afterwards
      // can only come from playing on at the new address.
      await controls.setNetwork({ type: 'cellular' });
      await skipWhile(page, async () => !/forwarded|relay/.test(await addressOf(video)));
      await press(page, /^Play$/);
      await expect.poll(() => positionOf(page)).toBeGreaterThan(10);
      expect(await secondOnScreen(video)).toBeGreaterThan(10);

      await page.keyboard.press('Escape');
      await expect(video).toHaveCount(0);
      await expect(page.getByTestId('file-slider')).toBeVisible();
      await expect.poll(() => controls.countStreams()).toBe(0);
    });

  test('that the browser cannot read is transcoded, and waits for a press when its stream is cut', async ({
    page,
    controls,
  }) => {
    // A browser first tries by itself to go on with a stream that was cut. A busy one needs the pause to show what has come
    // by then, or it takes the refusal for a format that it does not know.
    await controls.addFault({ match: 'startOffset=0&width', isCut: true, times: 1 });
    await controls.addFault({ match: 'startOffset=0&width', status: 503, delayMs: 4000 });
    const video = await play(page, 'Second try.avi');
    await expect(button(page, /^Play$/)).toBeVisible({ timeout: 45_000 });
    expect(await addressOf(video)).toContain('/video?');

    // The second fault has no limit of times, so it must go before the press, or the new request
    // could be refused again.
    await controls.clearFaults();
    await press(page, /^Play$/);
    await expectToPlay(video);
  });

  test('that another client has just deleted is not found, and leaves its folder', async ({ page, controls }) => {
    // The viewer opens before the deletion, so the app still believes in the file when play is
    // pressed. The locator looks anew at each use and can later show that the row has gone.
    const row = await findFile(page, 'Samples', 'Stored.mp4');
    await openViewer(page, row);
    await controls.deleteItem({ item: 'Samples/Stored.mp4' });
    await press(page, 'Play video');
    await expect(page.getByText('Video not found')).toBeVisible();
    await press(page, 'OK');
    await expect(page.getByTestId('file-slider')).toBeHidden();
    await expect(page.getByTestId('link-to-open-Damaged.mp4')).toBeVisible();
    await expect(row).toHaveCount(0);
  });

  test('that is damaged ends in a word', async ({ page }) => {
    await play(page, 'Damaged.mp4');
    await expect(page.getByText('This video can’t be played.')).toBeVisible();
    await expect(page.locator('video')).toHaveCount(0);
  });
});

test("a folder's music plays, seeks, and goes on in shuffled order", async ({ page }) => {
  await (await findFile(page, 'Music', 'Morning song.mp3')).click();
  const [audio, title] = [page.locator('audio'), page.getByRole('heading')];
  await expectToPlay(audio);
  expect(await hasSound(audio)).toBe(true);
  // The heading differs from the file name here, while the m4a further down is headed by its file
  // name.
  await expect(title).toHaveText('Are You Sleeping');
  await expect(bar(page)).toHaveAttribute('max', '24');
  await expectPresentable(page, 'music-playing');

  await page.getByRole('switch', { name: 'Shuffle' }).click();
  // 0.96 of 24 seconds is about second 23, so the song soon ends by itself and the next one
  // follows. Shuffle has to be on before that.
  await seekTo(page, 0.96);
  await expect(title).not.toHaveText('Are You Sleeping');

  await page.getByRole('switch', { name: 'Playlist' }).click();
  await page.getByRole('radio', { name: /Piano lesson/ }).click();
  await expect(title).toHaveText('Piano lesson.m4a');
  await expectToPlay(audio);
  await press(page, /^Close$/);
  await expect(audio).toHaveCount(0);
});
