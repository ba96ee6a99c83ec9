import type { Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { openApp, press, skipUntil } from '../support/app';
import { expect, test } from '../support/test';

const OWN = 'Web Browser Camera Backup';

interface Fiber {
  readonly child?: Fiber;
  readonly stateNode: { readonly current: Fiber };
  readonly memoizedProps?: { readonly store?: { dispatch(action: object): void } };
}

/** Only an iPhone looks for duplicates, so the test tells the store, which it finds at the top of React's tree. */
const tellOfDuplicates = (page: Page) =>
  page.locator('#root').evaluate((root) => {
    const top: Fiber = Object.entries(root).find(([key]) => key.startsWith('__reactContainer'))?.[1];
    let fiber: Fiber | undefined = top.stateNode.current;
    while (fiber && !fiber.memoizedProps?.store) fiber = fiber.child;
    fiber?.memoizedProps?.store?.dispatch({ type: 'DD_FOLDERS_RETRIEVED', payload: null });
  });

test('the wizard merges two backup folders and loses no distinct photo', async ({ page, controls }) => {
  await controls.addDuplicateFolders({ name: OWN });
  await controls.holdMerges({ isHeld: true });
  await openApp(page);
  await tellOfDuplicates(page);
  await press(page, /^learn more/i, 'Continue', 'Continue');
  for (const name of [/Old iPhone/, /Work iPhone/]) {
    await page.clock.fastForward(500);
    await page.getByRole('checkbox', { name }).click();
  }
  await expectAccessible(page);
  await press(page, 'Continue', 'Continue');
  await expect(page.getByText('Organizing your auto backup folders')).toBeVisible();

  await controls.endMerge({ status: 'completed' });
  await skipUntil(page.getByText('Duplicates removed: 7'));
  expect(await controls.readFolder({ folder: OWN })).toHaveLength(9);
  await press(page, 'Close');
  await expect(page.getByText('Your auto backups are organized')).toBeHidden();
});
