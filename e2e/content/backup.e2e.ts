import { openApp, press, reopenApp, skipUntilPolled } from '../support/app';
import { readDatabases } from '../support/storage';
import { expect, test } from '../support/test';

test('the photos of the phone reach the box once, through a reload, and a new one follows', async ({
  page,
  controls,
}) => {
  const onBox = async () => {
    const files = await controls.readFolder({ folder: 'Web Browser Camera Backup' }).catch(() => []);
    return files.map(({ name, hash }) => `${name} ${hash}`).sort();
  };
  const onPhone = async () =>
    (await controls.readPhoneLibrary({})).map(({ name, sha256 }) => `${name} ${sha256}`).sort();
  const storedFolders = async () =>
    (await readDatabases(page)).find(({ place }) => place.endsWith('/camera_auto_backup_folders'))?.text;
  await controls.fillPhoneLibrary({ photos: 6 });
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.addFault({ match: '/content', method: 'PUT', isSilent: true });

  await openApp(page);
  await press(page, 'Menu');
  const toggle = page.getByRole('switch', { name: /backup/i });
  await skipUntilPolled(page, () => toggle.isVisible());
  const sending = page.waitForRequest((request) => request.method() === 'PUT' && request.url().includes('/content'));
  await toggle.click();
  await page.getByRole('switch', { name: 'Messages' }).click();
  await sending;
  expect(await onBox()).toHaveLength(1);
  await expect.poll(storedFolders).toContain('Messages');
  // Before the reload: the first send after it would be left without an answer, too.
  await controls.clearFaults({});

  await reopenApp(page);
  await expect.poll(onBox).toEqual(await onPhone());
  await controls.addPhonePhoto({});
  await expect.poll(onBox).toEqual(await onPhone());
  await press(page, 'Menu');
  await skipUntilPolled(page, () => page.getByText(/backed up to/i).isVisible());
});
