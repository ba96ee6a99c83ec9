import type { Page } from '@playwright/test';
import { openPhotos, signIn } from './app';
import { plugBox, unplugBox } from './simulator';
import { expect, test } from './test';

const photos = (page: Page) => page.getByTestId('timeline').getByRole('img');

test('a person signs in, sees the photos of their box, comes back to them, and signs out', async ({
  page,
  complaints,
}) => {
  await signIn(page);
  await openPhotos(page);
  await expect(photos(page).first()).toBeVisible();

  await page.waitForTimeout(1000); // who is signed in is stored a moment later
  await page.reload();
  await openPhotos(page);
  await expect(photos(page).first()).toBeVisible();

  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(page.getByRole('button', { name: /^sign in/i })).toBeVisible();
  await page.waitForTimeout(300); // storing it takes a moment
  await page.reload();
  await expect(page.getByRole('button', { name: /^sign in/i })).toBeVisible();
  expect(complaints).toEqual([]);
});

test('the app says that the box is not answering, and goes on by itself when it does again', async ({
  page,
  address,
}) => {
  await signIn(page);
  await openPhotos(page);
  await expect(photos(page).first()).toBeVisible();

  await unplugBox(address);
  await page.getByTestId('timeline').press('End');
  await expect(page.getByRole('alert')).toContainText('is not answering');
  await expect(photos(page).first()).toBeVisible();

  await plugBox(address);
  await expect(page.getByRole('alert')).toBeHidden();
});

test('no secret stands in the clear in what the browser keeps, in the page or in its console', async ({ page }) => {
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  const tokens = new Set<string>();
  page.on('request', (request) => {
    const bearer = request.headers().authorization?.replace('Bearer ', '');
    if (bearer) tokens.add(bearer);
  });
  await signIn(page);
  await openPhotos(page);
  await expect(photos(page).first()).toBeVisible();
  await page.waitForTimeout(1000); // the state is stored half a second after it has changed

  const kept = await page.evaluate(readAllThatIsKept);
  expect(kept.databases).toContain('root');
  expect(tokens.size).toBeGreaterThan(0);
  for (const place of [...Object.values(kept), said.join('\n'), await page.content()]) {
    expect(place).not.toContain('access_token');
    expect(place).not.toContain('refreshToken');
    for (const token of tokens) expect(place).not.toContain(token);
  }
});

/** Runs in the page. */
async function readAllThatIsKept() {
  const done = <Result>(request: IDBRequest<Result>) =>
    new Promise<Result>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const databases: unknown[] = [];
  for (const { name = '' } of await indexedDB.databases()) {
    const database = await done(indexedDB.open(name));
    for (const store of database.objectStoreNames) {
      const entries = database.transaction(store).objectStore(store);
      databases.push(name, store, await done(entries.getAllKeys()), await done(entries.getAll()));
    }
  }
  return {
    databases: JSON.stringify(databases, (_, value) => (ArrayBuffer.isView(value) ? String(value) : value)),
    localStorage: JSON.stringify(localStorage),
    sessionStorage: JSON.stringify(sessionStorage),
  };
}
