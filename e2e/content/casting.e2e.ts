import type { Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { choose, findFile, openViewer, press, reopenApp, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

// The first test to ask for a sample waits for the encoder.
test.slow();

const screenOf = (tv: Page) =>
  tv.locator('video').evaluate(({ videoHeight, currentTime, paused }: HTMLVideoElement) => ({
    height: videoHeight,
    hasRun: currentTime > 1,
    paused,
  }));

test('a video runs on the TV, changes its resolution, and is paused from the files screen', async ({
  page,
  context,
  controls,
  complaints,
}) => {
  await controls.addSamples();
  await openViewer(page, await findFile(page, 'Samples', 'Stored.mp4'));
  const tv = await context.newPage();
  await tv.goto('/simulator/tv');
  await page.bringToFront();

  await press(page, 'Cast');
  await choose(page, 'Living room TV');
  await expect(tv.getByRole('status')).toHaveText('A phone is connected');
  await press(page, 'Play video');
  await expect(page.getByText('Playing on Living room TV')).toBeVisible();
  await expect(tv.getByText('Stored.mp4')).toBeVisible();
  await expect.poll(() => screenOf(tv)).toMatchObject({ height: 720, hasRun: true, paused: false });

  // Paused, the video cannot come to its end while a busy machine looks at the list.
  await press(page, 'Pause', 'Resolution: HD');
  await page.getByRole('radio', { name: '240p' }).click();
  await expect.poll(() => screenOf(tv)).toEqual({ height: 240, hasRun: true, paused: false });
  expect((await controls.readTv()).playPosition).toBeGreaterThan(0);

  await page.keyboard.press('Escape');
  await press(page, 'Play or pause');
  await expect.poll(() => screenOf(tv)).toMatchObject({ paused: true });
  await expectPresentable(page, 'casting-bar-paused');
  expect(complaints).toEqual([]);

  await reopenApp(page);
  await skipUntil(page.getByTestId('chromecast-remote-video-title'));
  await press(page, 'Play or pause');
  await expect.poll(() => screenOf(tv)).toMatchObject({ height: 240, paused: false });
  await controls.dropCasting();
  await expect(page.getByTestId('chromecast-remote-video-title')).toBeHidden();
  await expect(tv.getByRole('status')).toHaveText('Ready to cast');
});

test('on a phone that is turned, the bars cover neither "Play" and "Pause" nor the name of the TV', async ({
  page,
  controls,
}) => {
  await controls.addSamples();
  await openViewer(page, await findFile(page, 'Samples', 'Stored.mp4'));
  await page.setViewportSize({ width: 667, height: 375 });
  async function pressLow(name: string) {
    await page.clock.fastForward(500);
    const { x, y } = (await page.getByRole('button', { name }).boundingBox()) ?? { x: 0, y: 0 };
    await page.mouse.click(x + 40, y + 70);
  }
  await pressLow('Play video');
  await press(page, 'Close full screen', 'Cast');
  await choose(page, 'Living room TV');
  await pressLow('Play video');
  await expect(page.getByText('Playing on Living room TV')).toBeVisible();
  const caption = await page.getByText('Playing on Living room TV').boundingBox();
  expect(caption?.y).toBeGreaterThan(64); // below the top bar
  await controls.playOnTv({ state: 'playing', position: 3 });
  await pressLow('Pause');
  await expect.poll(() => controls.readTv()).toMatchObject({ isPaused: true, playPosition: 0 });
});
