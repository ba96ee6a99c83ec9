import { expect, type Locator, type Page } from '@playwright/test';
import { readDatabases } from './storage';

/** How far the clock is moved at a time, in milliseconds. */
const STEP = 500;
/** The most that one wait skips. On a busy machine more would add up to the time limit of a call. */
const MOST_SKIPPED = 10_000;
export const SIGN_IN = /^sign in/i;

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
export const signInButton = (page: Page) => button(page, SIGN_IN);
export const photos = (page: Page) => page.getByTestId('timeline').locator('[data-testid$="-thumbnail"], [role="img"]');

/** Presses buttons by their names, one after the other, and never so fast that the app takes two for a double tap. */
export async function press(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) {
    await page.clock.fastForward(STEP);
    await button(page, name).click();
  }
}

/** Chooses entries of menus, one after the other. A menu slides in, and would carry an entry away from under the press. */
export async function choose(page: Page, ...names: (string | RegExp)[]) {
  for (const name of names) {
    await page.clock.fastForward(STEP);
    await page.getByRole('menuitem', { name, exact: true }).click();
  }
}

/** Does something within one moment of the page's clock, such as a double tap, which a busy machine would draw out. */
export async function atOnce(page: Page, act: () => Promise<unknown>) {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 5000);
  await act();
  await page.clock.resume();
}

/**
 * Skips the app's pauses until something is on show. In small steps: a pause may not have begun yet, and one long jump
 * would end a call on its way at its time limit.
 */
export const skipUntil = (shown: Locator) => skipWhile(shown.page(), async () => !(await shown.isVisible()));

export async function skipWhile(page: Page, isPending: () => Promise<boolean>, most = MOST_SKIPPED) {
  let skipped = 0;
  const skip = async () => {
    if (!(await isPending())) return 'done';
    skipped += STEP;
    if (skipped <= most) await page.clock.fastForward(STEP);
    // Something may lie over the page for which the test has a handler. Handlers run only ahead of an assertion.
    if (skipped % (4 * STEP) === 0) await expect(page.locator('html')).toBeAttached();
    return 'still waiting';
  };
  // More steps take longer, above all on a busy machine.
  await expect.poll(skip, { intervals: [30], timeout: Math.max(30_000, most / 2) }).toBe('done');
}

/** Skips up to a minute, within which the app has to learn what has changed on the box. */
export const skipUntilPolled = (page: Page, isDone: () => boolean | Promise<boolean>) =>
  skipWhile(page, async () => !(await isDone()), 60_000);

/**
 * Opens the app on a clock that runs by itself and can be moved on, and waits for its first scene: the tabs, unless told.
 * Those come up before the app knows the person's box, and what is wanted of that sooner may be refused.
 */
export async function openApp(page: Page, first?: Locator) {
  await page.clock.install();
  const isBoxKnown = !first && page.waitForResponse(/\/device\/v1\/user\//);
  await page.goto('/');
  await skipUntil(first ?? page.getByRole('tab').first());
  await isBoxKnown;
}

/** Starts the app anew on what it has stored. */
export async function reopenApp(page: Page, first = page.getByRole('tab').first()) {
  await page.reload();
  await skipUntil(first);
}

export async function openPhotos(page: Page) {
  await page.getByRole('tab', { name: 'Photos' }).click();
  await expect(photos(page).first()).toBeVisible();
}

/** Opens the app for the first time and accepts the licence. For tests with `person: null`. */
export async function acceptLicence(page: Page) {
  await openApp(page, button(page, 'I agree'));
  await press(page, 'I agree');
  await skipUntil(signInButton(page));
}

/** Presses a button that opens the page of the identity service, and goes on there as the person it offers, unless told. */
export async function passHostedPage(page: Page, name: string | RegExp, email?: string) {
  const opened = page.waitForEvent('popup');
  await press(page, name);
  const identity = await opened;
  if (email) await identity.getByLabel('E-mail').fill(email);
  // The clock is that of all pages, and cannot be moved while one of them is closing.
  await Promise.all([identity.waitForEvent('close'), button(identity, 'Continue').click()]);
}

/** From now on a button is pressed whenever it comes up. Neither that press nor the next is taken for a double tap. */
export const pressWhenShown = (shown: Locator) =>
  shown.page().addLocatorHandler(shown, async () => {
    await shown.page().clock.fastForward(STEP);
    await shown.click();
    await shown.page().clock.fastForward(STEP);
  });

export const acceptPrivacyStatement = (page: Page) => pressWhenShown(page.getByTestId('privacy-statement-continue'));

/** Signs in, from the page that offers it, and waits for the first scene: the tabs, unless told. */
export async function pressSignIn(page: Page, email?: string, first = page.getByRole('tab').first()) {
  await acceptPrivacyStatement(page);
  await passHostedPage(page, SIGN_IN, email);
  await skipUntil(first);
}

/** Makes an account, from the page that offers it, and waits to be asked for a name. */
export async function pressSignUp(page: Page, email?: string) {
  await press(page, /get started/i);
  await passHostedPage(page, 'Continue', email);
  await expect(page.getByLabel('First name')).toBeFocused();
}

/** Passes the first run of ulo or crh without a backup, on a phone that has not been asked about notifications. */
export async function declineFirstRun(page: Page) {
  await skipUntil(page.getByTestId('link-to-continue-2'));
  await press(page, 'Continue');
  await declineBackup(page);
}

export async function declineBackup(page: Page) {
  await press(page, 'Later', 'I don’t want this');
  await skipUntil(page.getByRole('tab').first());
}

export const answerAlert = (page: Page, name: RegExp) =>
  page.getByRole('alertdialog').getByRole('button', { name }).click();

/** From the tabs to the page of the box that is selected. */
export async function openDevicePage(page: Page) {
  await press(page, 'Menu', 'Settings', /^Open the settings for/);
  await skipUntil(button(page, 'Edit device name'));
}

export async function openAccount(page: Page) {
  await press(page, 'Menu', /^Account/);
  await skipUntil(page.getByTestId('sign-out'));
}

/** From the tabs or from the account page. */
export async function signOut(page: Page) {
  if (!(await page.getByTestId('sign-out').isVisible())) await openAccount(page);
  await press(page, 'Sign out');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await skipUntil(signInButton(page));
}

/** The whole way of a first start. */
export async function signIn(page: Page) {
  await acceptLicence(page);
  await pressSignIn(page);
}

/**
 * The state that a restart would find, as text. The app stores a change a moment after it is made, so a test asks until
 * it is there: `await expect.poll(() => storedState(page)).toContain(owner.email)`.
 */
export const storedState = async (page: Page) =>
  (await readDatabases(page)).find(({ place }) => place.endsWith('/vault:root'))?.text ?? '';

/** Opens a file of the timeline for the first time on this phone, when a tip lies over it. */
export async function openViewer(page: Page, file: Locator) {
  await file.click();
  await press(page, /^Later$/i);
}

/** Opens the app and one of the folders on its first tab, and gives the row of a file in it. */
export async function findFile(page: Page, folder: string, name: string) {
  await openApp(page);
  await page.getByTestId(`link-to-open-${folder}`).click();
  // Rows take no second press within a second.
  await page.clock.fastForward(1500);
  return page.getByTestId(`link-to-open-${name}`);
}

/** Opens a file or a folder of the list on show. Rows take no second press within a second. */
export async function openRow(page: Page, name: string) {
  await page.clock.fastForward(1500);
  await page.getByTestId(`link-to-open-${name}`).click();
}

/** Refreshes the list on show. */
export async function pullDown(page: Page) {
  await page.mouse.move(200, 120);
  await page.mouse.down();
  await page.mouse.move(200, 400, { steps: 4 });
  await page.mouse.up();
}
