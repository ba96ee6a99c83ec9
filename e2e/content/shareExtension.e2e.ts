/*
 * Sends files into the app in two ways, through the controls while it runs and through a form post
 * such as a browser makes for a share target. Both ways end in `uploadToDocuments`, which walks
 * the dialog to the Documents folder and waits for its closing message. The folder is then read
 * back and compared by name, size and hash.
 */
import { createHash, randomBytes } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

const extension = (page: Page) => page.getByRole('dialog', { name: 'Add to' });
const arrived = (name: string, bytes: Buffer) =>
  expect.objectContaining({ name, size: bytes.length, hash: createHash('sha256').update(bytes).digest('hex') });

async function uploadToDocuments(page: Page) {
  const row = (name: string | RegExp) => extension(page).getByRole('button', { name });
  // The locators are looked up only when used, so all three can be made before the later buttons
  // exist. The order is the path through the folders.
  for (const next of [row(/^Open /), row('Open Documents'), row('Upload here')]) {
    await skipUntil(next);
    await page.clock.fastForward(400);
    await next.click();
  }
  await skipUntil(page.getByRole('alertdialog', { name: 'Upload complete' }));
  await expectPresentable(page, 'extension-done');
  await press(page, 'OK');
  await expect(extension(page)).toBeHidden();
}

test('a file that is shared with the running app lands in the chosen folder', async ({ page, controls }) => {
  await openApp(page);
  await controls.shareFiles({ files: [{ name: 'Grüße.txt', text: 'Hej då' }] });
  await uploadToDocuments(page);

  expect(await controls.readFolder({ folder: 'Documents' })).toContainEqual(
    arrived('Grüße.txt', Buffer.from('Hej då')),
  );
  await expect(button(page, 'Menu')).toBeVisible();
});

test('the browser starts the app on shared files, and they arrive byte for byte', async ({ page, controls }) => {
  const shared = [
    { name: 'Sign.png', mimeType: 'image/png', buffer: await readFile('src/assets/crh/icon/whole.png') },
    { name: '100% noise.bin', mimeType: 'application/octet-stream', buffer: randomBytes(300_000) },
  ];
  await openApp(page);
  // A service worker handles no requests of its scope until it is active, so the form must not be
  // sent earlier.
  await expect
    .poll(() => page.evaluate(async () => (await navigator.serviceWorker.getRegistration('/share/'))?.active?.state))
    .toBe('activated');

  // A browser shares by sending the form that the manifest describes.
  await page.evaluate(async () => {
    const address = document.querySelector<HTMLLinkElement>('link[rel=manifest]')?.href ?? '';
    // What remains beside `params` is set as properties of the form element, so the manifest alone
    // decides where and how the form is sent.
    const { params, ...form } = (await (await fetch(address)).json()).share_target;
    const input = Object.assign(document.createElement('input'), {
      type: 'file',
      multiple: true,
      name: params.files[0].name,
    });
    document.body.appendChild(Object.assign(document.createElement('form'), form)).append(input);
  });
  await page.locator('form input').setInputFiles(shared);
  // The wait is set up before the form is sent, as the load could otherwise be over before anyone
  // listens.
  const reloaded = page.waitForEvent('load');
  await page.locator('form').evaluate((form: HTMLFormElement) => form.submit());
  await reloaded;
  await uploadToDocuments(page);

  expect(await controls.readFolder({ folder: 'Documents' })).toEqual(
    expect.arrayContaining(shared.map(({ name, buffer }) => arrived(name, buffer))),
  );
  // The caches that held the shared files must be gone once the upload is complete.
  expect(await page.evaluate(async () => (await caches.keys()).filter((name) => name.startsWith('shared-')))).toEqual(
    [],
  );
});
