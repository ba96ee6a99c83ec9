import { neighbour } from '../../simulator/family';
import { answerAlert, openApp, press } from '../support/app';
import { expect, test } from '../support/test';

test.use({ edition: 'pvo' });
test.slow();

test('the owner takes a link and a person off what she shares', async ({ page, controls }) => {
  const entry = (name: string) => page.getByRole('menuitem', { name, exact: true });
  await controls.addNeighbours({ withShares: true });
  await openApp(page);
  await press(page, 'Menu', /^Shared/, 'Shared with me');
  await entry('Shared by me').click();

  await press(page, 'Options button for Recipes');
  await entry('Share folder').click();
  await entry('Send link (view only)').click();
  const link = await page.getByRole('alertdialog').getByText(/^http/).innerText();
  await answerAlert(page, /^OK$/i);
  expect((await fetch(link)).status).toBe(200);

  await press(page, 'Options button for Recipes');
  await entry('Delete shared link').click();
  await answerAlert(page, /^Delete link$/i);
  await expect.poll(async () => (await fetch(link)).status).toBe(404);

  await press(page, 'Options button for Recipes');
  await entry('People with access').click();
  const person = page.getByTestId(`person-${neighbour.email}`);
  await person.getByRole('button').click();
  await answerAlert(page, /^Remove$/i);
  await expect(person).toBeHidden();
});
