/*
 * Works through the gallery of dialogs with keys alone, after one first focus set by script. Every
 * dialog goes through the same cycle: its opener has the focus, Enter moves the focus inside, and
 * closing gives it back to the opener. Because of that return, a single Tab leads from one opener
 * to the next.
 */
import { button } from '../support/app';
import { test } from '../support/gallery';
import { expect } from '../support/test';

// Only the gallery has every kind of dialog in one place.
test.use({ person: null });

test('a keyboard alone opens, uses and closes every dialog, sheet and input', async ({ page }) => {
  const open = page.locator('[aria-modal]');
  const focused = page.locator(':focus');
  const keys = async (...pressed: string[]) => {
    for (const key of pressed) await page.keyboard.press(key);
  };
  // The opener must already have the focus, as Enter goes to whatever is focused. A dialog that is
  // visible but does not hold the focus fails here.
  async function enter(opener: string) {
    await expect(button(page, opener)).toBeFocused();
    await keys('Enter');
    await expect(page.locator('[aria-modal]:focus-within')).toBeVisible();
  }
  async function leave(opener: string, ...pressed: string[]) {
    await keys(...pressed);
    await expect(open).toHaveCount(0);
    await expect(button(page, opener)).toBeFocused();
  }

  await page.goto('/?shelf=Dialogs');
  await button(page, 'Information').focus();
  for (const opener of ['Information', 'Warning', 'Input', 'Tip', 'Alert', 'Permission', 'Sort']) {
    await enter(opener);
    // One step back and five forward lead round the ends of a dialog with few controls. If the
    // focus slipped out behind it, the locator would find nothing.
    for (const key of ['Shift+Tab', 'Tab', 'Tab', 'Tab', 'Tab', 'Tab']) {
      await keys(key);
      await expect(open.locator(':focus')).toBeVisible();
    }
    // This alert wants an answer, and has one button.
    await leave(opener, 'Escape', ...(opener === 'Alert' ? ['Enter'] : []));
    // Goes from this opener to the following one, so the names in the list must keep the tab order
    // of the page. After Sort it reaches Actions.
    await keys('Tab');
  }

  await enter('Actions');
  await keys('ArrowDown', 'ArrowUp');
  await expect(focused).toHaveText('Delete');
  await keys('Enter');
  await expect(page.getByRole('alertdialog', { name: 'Delete this file?' })).toBeFocused();
  await leave('Actions', 'Tab', 'Enter');

  // Five steps back from Actions pass Sort, Permission, Alert and Tip, and end on Input.
  await keys(...Array(5).fill('Shift+Tab'));
  await enter('Input');
  await page.keyboard.type('Summer');
  await expect(focused).toHaveValue('Summer');
  await keys('Enter');
  // While the progress bar is shown, the field must keep both its focus and its text; the next
  // Enter then closes the dialog.
  await expect(open.getByRole('progressbar')).toBeVisible();
  await expect(focused).toHaveValue('Summer');
  await leave('Input', 'Enter');
});
