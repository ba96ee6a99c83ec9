/*
 * Drives the apps of the box through enabling, opening and disabling, a refusal for lack of space,
 * and the import from a cloud service. The simulator is prepared first, and every test then
 * reaches the list of apps through the same helper. Installing and importing go on in the
 * background, so the tests skip page time until a button or a text shows the next state.
 */
import { expect, type Page } from '@playwright/test';
import { expectPresentable } from '../support/accessibility';
import { button, openApp, press, skipUntil, skipWhile } from '../support/app';
import { test } from '../support/test';

/** Long enough for a poll and for a second try of the app's page. */
const TWO_PAUSES = 30_000;
/**
 * Counts only enabled buttons of exactly this name, so one that is shown but still disabled keeps
 * the skipping going.
 */
const skipUntilEnabled = (page: Page, name: string) =>
  skipWhile(
    page,
    async () => (await page.getByRole('button', { name, exact: true, disabled: false }).count()) === 0,
    TWO_PAUSES,
  );

async function openApps(page: Page) {
  await openApp(page);
  // The apps are listed once, and not at all while no box has been chosen yet.
  await skipUntil(page.getByTestId('link-to-open-Documents'));
  await press(page, 'Menu', 'Farrowind', /agree/i);
  await skipUntil(page.getByText('Hearthboard'));
}

for (const generation of ['first', 'linux'] as const) {
  test(`an app is enabled, opened and disabled on a box of the generation "${generation}"`, async ({
    page,
    controls,
  }) => {
    await controls.setGeneration({ generation });
    await controls.setAppPace({ app: 500 });
    await openApps(page);
    // Only the first generation brings up a notice here, and it has to be confirmed before the
    // list can be used.
    if (generation === 'first') await press(page, /^OK$/);

    await press(page, /^Hearthboard/, /^Enable$/);
    await skipUntilEnabled(page, 'Configure');
    // The page's first answer is a 502, which the app has waited out, unless the install was through at the first look.
    const [settings] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Configure')]);
    // Every try loads the page again, because an error page would not renew itself. The limit of
    // one second keeps a failed try short.
    await expect(async () => {
      await settings.reload();
      await expect(settings.getByRole('heading', { name: 'Hearthboard' })).toBeVisible({ timeout: 1000 });
    }).toPass();
    await settings.close();

    // The way back is complete when the button for enabling can be pressed again, not as soon as
    // the press is done.
    await press(page, 'Disable');
    await skipUntilEnabled(page, 'Enable');
  });
}

test('a full box tells why an app was not enabled', async ({ page, controls }) => {
  // Capacity and use are both 1e9, which leaves nothing free for the app chosen below.
  await controls.setHardware({ capacity: 1e9, used: 1e9 });
  await controls.setAppPace({ app: 0 });
  await openApps(page);
  await expectPresentable(page, 'apps');
  await press(page, /^Lumiframe/, /^Enable$/);
  await skipUntil(page.getByText('Not enough free space'));
});

test('Dropbox is connected, imports and is disconnected', async ({ page }) => {
  await openApps(page);
  await press(page, /^Social and cloud import/);
  const dropbox = page.getByRole('switch', { name: 'Dropbox' });
  await page.clock.fastForward(500);
  // The window may open before the click has returned, so the wait and the click start together.
  const [consent] = await Promise.all([page.waitForEvent('popup'), dropbox.click()]);
  // The window closes by itself after the consent, so its closing is awaited from before the
  // click.
  await Promise.all([consent.waitForEvent('close'), button(consent, /^Allow$/).click()]);
  await expect(page.getByText('Import started')).toBeVisible();
  await press(page, /^OK$/);

  const count = page.getByText(/^Importing files/);
  // The count appears only after the app has asked the box again, and page time is skipped until
  // then.
  await skipWhile(page, async () => !(await count.isVisible()), TWO_PAUSES);
  const earlier = await count.textContent();
  // The import is shown to move on when the text differs from the one kept above; the number
  // itself does not matter.
  await skipWhile(page, async () => (await count.textContent()) === earlier, TWO_PAUSES);

  // The switch only asks at first, and the import ends with the confirmation on the next line.
  await dropbox.click();
  await press(page, 'Disable');
  await expect(count).toBeHidden();
  await expect(dropbox).not.toBeChecked();
  await expectPresentable(page, 'cloud-imports');
});
