import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil } from '../support/app';
import { dispatch } from '../support/store';
import { expect, test } from '../support/test';

const OWN = 'Web Browser Camera Backup';

test('the wizard merges two backup folders and loses no distinct photo', async ({ page, controls }) => {
  await controls.addDuplicateFolders({ name: OWN });
  await controls.holdMerges({ isHeld: true });
  await openApp(page);
  // Only an iPhone looks for duplicates.
  await dispatch(page, { type: 'DD_FOLDERS_RETRIEVED', payload: null });
  for (const [name, scene] of [
    [/^learn more/i, 'cleanup-offer'],
    ['Continue', 'cleanup'],
    ['Continue', 'cleanup-steps'],
  ] as const) {
    await expect(button(page, name)).toBeVisible();
    await expectPresentable(page, scene);
    await press(page, name);
  }
  for (const name of [/Old iPhone/, /Work iPhone/]) {
    await page.clock.fastForward(500);
    await page.getByRole('checkbox', { name }).click();
  }
  await expectPresentable(page, 'cleanup-folders');
  await press(page, 'Continue');
  await expectPresentable(page, 'cleanup-question');
  await press(page, 'Continue');
  await expect(page.getByText('Organizing your auto backup folders')).toBeVisible();
  await expectPresentable(page, 'cleanup-running');

  await controls.endMerge({ status: 'completed' });
  await skipUntil(page.getByText('Duplicates removed: 7'));
  await expectPresentable(page, 'cleanup-done');
  expect(await controls.readFolder({ folder: OWN })).toHaveLength(9);
  await press(page, 'Close');
  await expect(page.getByText('Your auto backups are organized')).toBeHidden();
});
