/*
 * Plays the first meeting of people and boxes against the simulator: finding a box at home, adding
 * one by its code, and asking the owner for access. The long test is a chain of steps in which the
 * first box and its security code are used again by a second person at the end, so its steps
 * cannot be reordered. The shorter tests repeat single screens on small displays and require that
 * the deciding button is in view. People and boxes are set up in the simulator before each search
 * begins.
 */
import { personOf } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import { button, declineFirstRun, press, skipUntil, skipWhile } from '../support/app';
import { answerAnalytics, codeInput, openCodeEntry, openSearch, search } from '../support/attachment';
import { heading } from '../support/setup';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const ada = { ...personOf('ada@example.com'), firstName: 'Ada' };
const ben = { ...personOf('ben@example.com'), firstName: 'Ben' };

// Without these permissions the page could not write the code to the clipboard from a script, as
// the second step does.
test.use({ person: ada, permissions: ['clipboard-read', 'clipboard-write'] });
// Placed outside the tests, this gives the longer time limit to every test here, including those
// for small screens.
test.slow();

test('an owner sets up two boxes, and a second person asks to join the first', async ({
  page,
  controls,
  browser,
  address,
}) => {
  // Both accounts are made at the start, though Ben signs in only in the last step.
  for (const { email, firstName } of [ada, ben]) await controls.addPerson({ email, firstName });
  // The box that exists from the start is moved away from home, so that the search comes upon the
  // new one.
  await controls.setBoxState({ isAtHome: false });
  // Kept outside the steps, because the last one needs its id and its code again.
  const first = await controls.addNewBox({ name: 'Hallway' });

  await test.step('the first box is found on the home network', async () => {
    await openSearch(page);
    await search(page, /^We found your/, 1);
    await expect(page.getByText(first.securityCode)).toBeVisible();
    await expectPresentable(page, 'box-found');
    await press(page, 'Continue');
    await skipUntil(heading(page, 'Share analytics?'));
    await expectPresentable(page, 'consent-question');
    await answerAnalytics(page, 'Don’t share');
    await declineFirstRun(page);
    await page.getByRole('tab').first().click();
    // The answer reaches the box some time after the press, so it is polled. Declining the
    // analytics sets pip to false and leaves the automatic updates on.
    await expect.poll(() => controls.readAgreements({ box: first.id })).toEqual({ pip: false, autoupdate: true });
    expect(await controls.readAccount({ person: ada.id })).toMatchObject({ client_pip_accepted: false });
  });

  await test.step('the second is added by its pasted code, and becomes the current one', async () => {
    const second = await controls.addNewBox({ name: 'Cabin', isAtHome: false });
    await skipUntil(page.getByText('Nothing here yet').first());
    await press(page, 'Menu', 'Settings', 'Add another device');
    await openCodeEntry(page);
    // Writes the code in lower case and in groups of three: ABCDEFGHJ becomes abc-def-ghj. The
    // field must turn it back into the plain form, which is what the value is compared with below.
    const printed = second.securityCode.toLowerCase().replace(/(...)(...)(...)/, '$1-$2-$3');
    await page.evaluate((text) => navigator.clipboard.writeText(text), printed);
    // ControlOrMeta stands for the Meta key on macOS and for Control elsewhere, so the paste works
    // on either.
    await page.keyboard.press('ControlOrMeta+V');
    await expect(codeInput(page)).toHaveValue(second.securityCode);
    await expectPresentable(page, 'code-entry');
    // The wait starts before the code is sent and is settled at the end of the step. A request
    // under the id of the second box shows that the app now talks to that one.
    const reached = page.waitForRequest(new RegExp(`/box/${second.id}/.*/sdk/v2/`));
    await page.keyboard.press('Enter');
    await answerAnalytics(page, 'Don’t share');
    await skipUntil(page.getByText(/^Connecting/));
    await skipUntil(heading(page, 'All set!'));
    await skipUntil(page.getByRole('tab').first());
    await reached;
  });

  await test.step('the second person mistypes twice, and then waits for the owner', async () => {
    // Away from home, the first box cannot be found by the search, so the second person has to
    // type its code.
    await controls.setBoxState({ box: first.id, isAtHome: false });
    // A context of its own keeps Ben's storage apart from that of Ada, whose page stays open
    // meanwhile.
    const context = await browser.newContext({ baseURL: address, storageState: await storageOf(ben, address) });
    // This page hides the outer one of the same name, so everything below happens in Ben's window.
    const page = await context.newPage();
    await openSearch(page);
    await openCodeEntry(page);
    // The line break at the end is typed as Enter and sends the code.
    await page.keyboard.type('aaa-bbb-ccc\n');
    await expect(page.getByRole('alert')).toContainText('That code doesn’t match');
    await press(page, /^Get started/);
    await expect(page.getByText(/^Session code: \w+$/)).toBeVisible();
    await expectPresentable(page, 'contact-support');

    // One more search finds nothing, and leads to the code entry by itself.
    await press(page, 'Or try again');
    // Page time is skipped until the field appears, since nothing is pressed to get there.
    await skipWhile(page, async () => !(await codeInput(page).isVisible()), 20_000);
    await codeInput(page).fill(first.securityCode);
    await codeInput(page).press('Enter');
    await answerAnalytics(page, 'Don’t share');
    await skipUntil(heading(page, 'Almost there…'));
    // This context was opened by hand, so the test also closes it.
    await context.close();
  });
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 568 } });

  test('the buttons of the search stay in view', async ({ page, controls }) => {
    await controls.addPerson({ email: ada.email, firstName: ada.firstName });
    await controls.setBoxState({ isAtHome: false });
    await openSearch(page);
    // A ratio of 1 asks for the whole button; by default a sliver of it would be enough.
    await expect(button(page, 'Continue')).toBeInViewport({ ratio: 1 });
    // No box is at home here, so the search ends on the page that offers the manual way.
    await search(page, 'Can’t find your device', 0);
    await expect(button(page, 'Connect manually')).toBeInViewport({ ratio: 1 });
  });

  test('whoever finds the box of their family sees that they need not reset it', async ({ page, controls }) => {
    await controls.addPerson({ email: ada.email, firstName: ada.firstName });
    // The box is at home but takes people by invitation only, which leads to a question after the
    // search instead of straight on.
    await controls.setBoxState({ isAtHome: true, isInvitationOnly: true });
    await openSearch(page);
    await search(page, /^We found your/, 1);
    await press(page, 'Continue');
    await expect(button(page, /^No, /)).toBeInViewport({ ratio: 1 });
  });
});

test.describe('on a small tablet held sideways', () => {
  test.use({ viewport: { width: 960, height: 600 } });

  test('whoever mistypes the code sees the way to the support', async ({ page, controls }) => {
    await controls.addPerson({ email: ada.email, firstName: ada.firstName });
    await controls.setBoxState({ isAtHome: false });
    await openSearch(page);
    // What the system's bars leave.
    await page.setViewportSize({ width: 960, height: 528 });
    await openCodeEntry(page);
    await page.keyboard.type('aaa-bbb-ccc\n');
    await expect(page.getByRole('alert')).toContainText('That code doesn’t match');
    await press(page, /^Get started/);
    // The viewport is now 528 px high, 72 less than during the search, and the way to the support
    // must still fit as a whole.
    await expect(page.getByTestId('customer-support')).toBeInViewport({ ratio: 1 });
  });
});
