/*
 * Lets the owner share a folder by a link and then take back both the link and a neighbour's
 * access. The link is fetched from the test itself, without her sign-in, so its status tells what
 * the box serves to anybody.
 */
import { neighbour } from '../../simulator/family';
import { answerAlert, choose, openApp, press } from '../support/app';
import { expect, test } from '../support/test';

test.use({ edition: 'pvo' });
test.slow();

test('the owner takes a link and a person off what she shares', async ({ page, controls }) => {
  await controls.addNeighbours({ withShares: true });
  await openApp(page);
  await press(page, 'Menu', /^Shared/, 'Shared with me');
  await choose(page, 'Shared by me');

  await press(page, 'Options button for Recipes');
  await choose(page, 'Share folder', 'Send link (view only)');
  // Read before OK closes the alert, as the later fetches need the address.
  const link = await page.getByRole('alertdialog').getByText(/^http/).innerText();
  await answerAlert(page, /^OK$/i);
  expect((await fetch(link)).status).toBe(200);

  await press(page, 'Options button for Recipes');
  await choose(page, 'Delete shared link');
  await answerAlert(page, /^Delete link$/i);
  // Polled until the box refuses the link, which may come after the alert has closed.
  await expect.poll(async () => (await fetch(link)).status).toBe(404);

  await press(page, 'Options button for Recipes');
  await choose(page, 'People with access');
  const person = page.getByTestId(`person-${neighbour.email}`);
  await person.getByRole('button').click();
  await answerAlert(page, /^Remove$/i);
  await expect(person).toBeHidden();
});
