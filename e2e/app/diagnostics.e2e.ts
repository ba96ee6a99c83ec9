import type { Page } from '@playwright/test';
import { receivers } from '../../simulator/collector';
import type { Controls } from '../../simulator/controls/table';
import { owner } from '../../simulator/family';
import { openApp, openPhotos, skipWhile } from '../support/app';
import { crash } from '../support/secrets';
import { expect, test } from '../support/test';

test.use({ env: 'prod' });

const received = async (controls: Controls, receiver: (typeof receivers)[number]) =>
  (await controls.readReceived({ receiver })).map(({ text }) => text).join('\n');

/** Pages through the photos until a condition holds, which makes a request each time. */
async function browse(page: Page, isDone: () => Promise<boolean>) {
  await openPhotos(page);
  await expect(async () => {
    await page.getByTestId('timeline').press('End');
    await page.clock.runFor(500);
    expect(await isDone()).toBe(true);
  }).toPass({ intervals: [50] });
}

test('with a yes, logs and crashes arrive, and nothing in them names the person', async ({ page, controls }) => {
  await controls.setConsent({ accepted: true });
  await controls.seedPhotos({ photos: 5000 });
  const secrets = new Set([owner.id, owner.email, 'access_token']);
  page.on('request', (request) => {
    const token = request.headers().authorization;
    if (token) secrets.add(token.slice(-9));
  });
  await openApp(page);
  await browse(page, async () => (await received(controls, 'logs')).includes('"getMedia"'));
  await skipWhile(page, async () => {
    await crash(page);
    const crashes = await received(controls, 'crashes');
    return !(crashes.includes('Could not load [address]') && crashes.includes('promise rejection'));
  });

  const [userId] = /(?<="userId":")[\da-f]{32}/.exec(await received(controls, 'logs')) ?? [];
  const crashes = await received(controls, 'crashes');
  expect(crashes).toContain(`"user":{"id":"${userId}"}`);
  expect(crashes).not.toMatch(/"breadcrumbs"|"request"|"session"|"transaction"|Locked/);

  const all = JSON.stringify(await Promise.all(receivers.map((receiver) => controls.readReceived({ receiver }))));
  expect(secrets.size).toBeGreaterThan(3);
  expect([...secrets].filter((secret) => all.includes(secret))).toEqual([]);
  expect(all).not.toMatch(/\.(jpe?g|heic|mp4)/i);
});

test('with a no, nothing arrives', async ({ page, controls }) => {
  await controls.setConsent({ accepted: false });
  await controls.seedPhotos({ photos: 5000 });
  let answers = 0;
  page.on('response', (reply) => {
    if (/\/(sdk|cloud|identity)\//.test(reply.url()) && !reply.url().includes('/content')) answers++;
  });
  await openApp(page);
  await browse(page, async () => answers > 25);
  await crash(page);
  await page.clock.runFor(3000);
  expect(await Promise.all(receivers.map((receiver) => received(controls, receiver)))).toEqual(['', '', '']);
});
