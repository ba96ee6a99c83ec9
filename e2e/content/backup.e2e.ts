import { openApp, press, reopenApp, skipUntilPolled } from '../support/app';
import { expect, test } from '../support/test';

test('the photos of the phone reach the box once, through a reload, and a new one follows', async ({
  page,
  controls,
}) => {
  const onBox = async () => {
    const files = await controls.readFolder({ folder: 'Web Browser Camera Backup' }).catch(() => []);
    return files.map(({ hash }) => hash).sort();
  };
  const onPhone = async () => (await controls.readPhoneLibrary({})).map(({ sha256 }) => sha256).sort();
  const isBackedUp = async () => String(await onBox()) === String(await onPhone());
  await controls.fillPhoneLibrary({ photos: 6 });
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await controls.spoilUploads({ how: 'stall' });

  await openApp(page);
  await press(page, 'Menu');
  const toggle = page.getByRole('switch', { name: /backup/i });
  await skipUntilPolled(page, () => toggle.isVisible());
  await toggle.click();
  await page.getByRole('switch', { name: 'Messages' }).click();
  await expect.poll(onBox).toHaveLength(1);

  await reopenApp(page);
  await expect.poll(isBackedUp).toBe(true);
  await controls.addPhonePhoto({});
  await expect.poll(isBackedUp).toBe(true);
  await press(page, 'Menu');
  await skipUntilPolled(page, () => page.getByText(/backed up to/i).isVisible());
});
