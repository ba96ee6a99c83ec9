import { expect, test } from 'vitest';
import { getCurrentDeviceID, getIsCurrentFolderPermWrite, getIsOnline, getUserId } from '@/store/selectors';
import { owner, partner } from '../../../simulator/family';
import { startApp } from './startApp';

test.each([
  ['android', false],
  ['ios', true],
] as const)('on %s a module that is imported after the start is the app’s own', async (os, isIOS) => {
  const app = await startApp({ os, edition: 'ulo' });
  expect(await import('@/config/checks')).toMatchObject({ isIOS });
  expect((await import('@/store/access')).store.getState()).toBe(app.state);
  expect(app.select(getCurrentDeviceID)).toBe('ulo-box-0001');
});

test('an imported selector answers as the edition that runs', async () => {
  const app = await startApp({ edition: 'pvo', person: null });
  expect(app.select(getIsCurrentFolderPermWrite)).toBe(false);
  expect(getIsCurrentFolderPermWrite(app.state)).toBe(true);
});

test('a restart keeps who is signed in, and only the new run hears the phone', async () => {
  const app = await startApp({ person: partner });
  const { store: earlier } = await import('@/store/access');
  await app.restart();
  expect(app.select(getUserId)).toBe(partner.id);
  expect(app.box.requests('/authorize')).toHaveLength(1);

  const ended = earlier.getState();
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  expect(app.select(getIsOnline)).toBe(false);
  expect(earlier.getState()).toBe(ended);
});

test('an app that ends at once loses what it has not stored', async () => {
  const app = await startApp();
  expect(app.select(getUserId)).toBe(owner.id);
  await app.restart({ atOnce: true });
  expect(app.select(getUserId)).toBeUndefined();
});

test('the box receives every kind of body as its bytes', async () => {
  const { box } = await startApp({ person: null });
  const bytes = Uint8Array.of(0xff, 0xd8, 0, 0x80);
  const form = new FormData();
  form.append('photo', new Blob([bytes]), 'photo.jpg');
  for (const body of [bytes, bytes.buffer, new Blob([bytes]), form]) {
    await fetch(`${box.build.AUTH0_AUDIENCE}/upload`, { method: 'POST', body });
    expect(box.requests('/upload').at(-1)?.body.toString('hex')).toContain('ffd80080');
  }
});
