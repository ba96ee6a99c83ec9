import { openApp, storedState } from '../support/app';
import { expect, test } from '../support/test';

test('a person changes the network of their phone on the control page, and the app hears it', async ({
  page,
  context,
}) => {
  await openApp(page);
  const controlPage = await context.newPage();
  await controlPage.goto('/simulator');
  const phone = controlPage.getByRole('article', { name: 'Phone of Mira Lindholm' }).filter({ hasText: 'app is open' });

  await phone.getByRole('button', { name: 'Cellular' }).click();
  await expect(phone.getByRole('button', { name: 'Cellular' })).toHaveAttribute('aria-pressed', 'true');
  await expect.poll(() => storedState(page)).toContain('cellular');

  await page.reload();
  expect(await page.evaluate('__PHONE__.record.network.type')).toBe('cellular');
});

test('the forms of the control page add a person with a box, and say what they refuse', async ({ page }) => {
  async function open(title: string) {
    await page.locator('summary', { hasText: title }).click();
    return page.getByRole('form', { name: title });
  }
  await page.goto('/simulator');

  const person = await open('Add a person');
  await person.getByLabel('E-mail').fill('ada');
  await person.getByRole('button').click();
  await expect(person.getByRole('status')).toHaveText('"ada" is no e-mail address');
  await person.getByLabel('E-mail').fill('ada@example.com');
  await person.getByRole('button').click();

  const box = await open('Add a box');
  await box.getByLabel('Owner').selectOption({ label: 'ada@example.com' });
  await box.getByLabel(/^Name/).fill('Cottage');
  await box.getByLabel('Photos').fill('5');
  await box.getByRole('button').click();

  const cottage = page.getByRole('article', { name: 'Cottage' });
  await expect(cottage).toContainText('ada@example.com owner');
  await cottage.getByRole('button', { name: 'Unplug' }).click();
  await expect(page.getByRole('article').getByRole('button', { name: /plug/i })).toHaveText(['Unplug', 'Plug in']);
});
