import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipWhile } from '../support/app';
import { expect, test } from '../support/test';

test('the helper leads from a pending restart to the update, and takes the card along', async ({ page, controls }) => {
  await controls.setHardware({ apiVersion: '2.8.5' });
  await controls.setUpdateStep({ status: 'rebootPending' });
  const card = button(page, /out of date/);
  await openApp(page, card);
  await press(page, /out of date/, 'Let’s start');
  await expect(page.getByRole('heading', { name: 'Restart needed' })).toBeVisible();
  await expectPresentable(page, 'firmware-restart');

  await controls.setUpdateStep({ status: 'SENT_TO_DEVICE' });
  await press(page, 'Continue', /^yes, I’m sure$/i);
  await skipWhile(page, () => page.getByRole('heading', { name: 'Update in progress' }).isHidden(), 12_000);
  await press(page, 'Done');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(card).toBeHidden();
});
