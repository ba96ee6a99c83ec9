import { startSimulator } from '../../scripts/shared/servers.mjs';
import { owner } from '../../simulator/family';
import { expectAccessible } from '../support/accessibility';
import {
  button,
  openPhotos,
  press,
  reopenApp,
  signIn,
  signInButton,
  signOut,
  skipUntil,
  storedState,
} from '../support/app';
import { expect, test } from '../support/test';

test.use({ person: null });

for (const edition of ['ulo', 'crh', 'pvo']) {
  test(`${edition} opens with its licence, accessible and without a complaint`, async ({ page, complaints }) => {
    const simulator = await startSimulator({ edition });
    try {
      await page.clock.install();
      await page.goto(simulator.address);
      await skipUntil(button(page, 'I agree'));
      await expect(page.getByText(/licen[cs]e agreement/i).first()).toBeVisible();
      await expectAccessible(page);
      await press(page, 'I agree');
      await skipUntil(signInButton(page));
      await expectAccessible(page);
      expect(complaints).toEqual([]);
    } finally {
      await simulator.stop();
    }
  });
}

test('a person signs in, sees the photos of their box, comes back to them, and signs out', async ({
  page,
  complaints,
}) => {
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  const tokens = new Set<string>();
  page.on('request', (request) => {
    const bearer = request.headers().authorization?.replace('Bearer ', '');
    if (bearer) tokens.add(bearer);
  });
  await signIn(page);
  await openPhotos(page);
  await expect.poll(() => storedState(page)).toContain(owner.email);

  await test.step('no secret stands in the clear in what the browser keeps, in the page or in its console', async () => {
    const kept = await page.evaluate(readAllThatIsKept);
    expect(kept.databases).toContain('root');
    expect(tokens.size).toBeGreaterThan(0);
    for (const place of [...Object.values(kept), said.join('\n'), await page.content()]) {
      expect(place).not.toContain('access_token');
      expect(place).not.toContain('refreshToken');
      for (const token of tokens) expect(place).not.toContain(token);
    }
  });

  await reopenApp(page);
  await openPhotos(page);

  await signOut(page);
  await expect.poll(() => storedState(page)).not.toContain(owner.email);
  await reopenApp(page, signInButton(page));
  expect(complaints).toEqual([]);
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
