/*
 * Times keystrokes in the field for inviting people, with 5,000 contacts to search. The bench
 * seeds a folder and the contacts, walks through the menus to the field and waits for a first
 * suggestion. Then it puts one text after another into the field through timeKeystroke, and
 * reports the middle time.
 */
import { expect } from '@playwright/test';
import { bench, middle } from '../support/bench';
import { under } from '../support/figures';

const CONTACTS = 5_000;
/**
 * Each text differs from the one before, so each is a real change: the list narrows, widens,
 * empties and starts on another name. Of nine times the fifth smallest is reported.
 */
const TEXTS = ['c', 'cl', 'cla', 'cl', 'c', '', 'o', 'ok', 'oka'];

/** Runs in the page: from a change of the text until the frame that shows it has been painted. */
function timeKeystroke(field: HTMLElement, text: string) {
  const start = performance.now();
  // React keeps its own value property on the field and ignores an input event if that has seen
  // the new text already. The prototype's setter goes past it.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
  field.dispatchEvent(new Event('input', { bubbles: true }));
  return new Promise<number>((resolve) => {
    requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
  });
}

bench('suggestions of whom to invite', async ({ page, controls, photos, report }) => {
  bench.skip(photos > 1_000, 'The number of photos makes no difference to the contacts.');
  await controls.addItem({ kind: 'folder', name: 'Archive' });
  await controls.seedContacts({ contacts: CONTACTS });
  await controls.setPermission({ name: 'contacts', status: 'authorized' });
  // The page fixture opened the app before the folder and the contacts were there.
  await page.reload();
  await page.getByRole('tab').first().click();
  await page.getByTestId('button-to-open-options-for-Archive').click();
  await page.getByRole('menuitem', { name: 'Share folder' }).click();
  await page.getByRole('menuitem', { name: 'Invite to collaborate' }).click();
  const field = page.getByTestId('input-share-with-emails');
  await field.click();
  await expect(page.getByRole('button', { name: /^Alva/ }).first()).toBeVisible();

  const times: number[] = [];
  for (const text of TEXTS) times.push(await field.evaluate(timeKeystroke, text));
  // Shows that the last text, "oka", did reach the suggestions, so the times are those of a
  // working search.
  await expect(page.getByRole('button', { name: /Okafor/ }).first()).toBeVisible();
  report('A keystroke among 5,000 contacts', middle(times), 'ms', under(50));
});
