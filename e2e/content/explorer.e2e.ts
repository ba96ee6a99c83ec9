import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { owner } from '../../simulator/family';
import { expectPresentable } from '../support/accessibility';
import { atOnce, button, choose, openApp, press, skipUntil, skipUntilPolled } from '../support/app';
import { openPicker, uploadToday } from '../support/picker';
import { storageOf } from '../support/signedIn';
import { expect, test } from '../support/test';

const list = (page: Page) => page.getByTestId('file-explorer-list');
const row = (page: Page, name: string) => page.getByTestId(`link-to-open-${name}`).filter({ visible: true });
const mark = (page: Page, name: string) => page.getByTestId(`checkmark-icon-for-${name}`);
const namesOf = (page: Page) =>
  list(page)
    .locator('[data-testid^="link-to-open-"]')
    .evaluateAll((rows) => rows.map((one) => one.getAttribute('data-testid')?.replace('link-to-open-', '')));
const offsetOf = (page: Page) => list(page).evaluate(({ scrollTop }) => Math.round(scrollTop));

async function open(page: Page, ...names: string[]) {
  for (const name of names) {
    await page.clock.fastForward(500);
    await row(page, name).click();
  }
}
const goUp = (page: Page) => page.getByTestId('link-to-parent-folder-list').click();
const confirm = (page: Page) => page.getByTestId('button-confirm-modal').click();

async function fromMenu(page: Page, name: string, entry: string) {
  await page.getByTestId(`button-to-open-options-for-${name}`).click();
  await choose(page, entry);
}

test('three folders down and back, each list is where it was left', async ({ page, controls }) => {
  const paths = ['', 'Trip', 'Trip/Trip'];
  for (const folder of paths) {
    for (const name of [...Array.from({ length: 24 }, (_, at) => `Folder ${at}`), 'Trip']) {
      await controls.addItem({ kind: 'folder', folder, name });
    }
  }
  await openApp(page);

  const offsets: number[] = [];
  for (const _ of paths) {
    await expect(row(page, 'Folder 0')).toBeInViewport();
    await list(page).hover();
    await page.mouse.wheel(0, 200);
    await expect(page.getByRole('tab')).toHaveCount(0);
    await page.mouse.wheel(0, 5000);
    await expect(row(page, 'Trip')).toBeInViewport({ ratio: 1 });
    await list(page).evaluate((scroller, way) => scroller.scrollBy(0, -way), 10 + 7 * offsets.length);
    await row(page, 'Trip').hover();
    await page.clock.fastForward(500);
    offsets.push(await offsetOf(page));
    await open(page, 'Trip');
  }
  await expect(page.getByText('Nothing here yet')).toBeVisible();

  for (const offset of offsets.reverse()) {
    await goUp(page);
    await expect.poll(() => offsetOf(page)).toBeCloseTo(offset, -0.5);
    await expect(row(page, 'Trip')).toBeInViewport();
  }
});

test('in a long folder nobody loses their place, and it ends where it ends', async ({ page, controls }) => {
  test.slow();
  await controls.fillFolder({ name: 'Many', files: 2000 });
  await controls.fillPhoneLibrary({ photos: 2, aDay: 2 });
  await controls.setPermission({ name: 'media_location', status: 'authorized' });
  await openApp(page);
  await open(page, 'Many');
  const scrollTo = (part: number) =>
    list(page).evaluate((scroller, at) => {
      scroller.scrollTop = at * scroller.scrollHeight;
      return scroller.scrollHeight;
    }, part);
  const loadRows = (count: number) => expect.poll(() => scrollTo(1), { timeout: 60_000 }).toBeGreaterThan(count * 68);
  /** The rows in the window of the list, and how far below its edge each stands. */
  const onScreen = () =>
    list(page).evaluate((scroller) => {
      const { top, height } = scroller.getBoundingClientRect();
      return [...scroller.querySelectorAll('[data-testid^="link-to-open-"]')]
        .map((row) => ({
          name: row.getAttribute('data-testid')?.replace('link-to-open-', '') ?? '',
          offset: Math.round(row.getBoundingClientRect().top - top),
        }))
        .filter(({ offset }) => offset >= 0 && offset < height)
        .sort((one, other) => one.offset - other.offset);
    });
  await loadRows(1500);
  await scrollTo(0.8);
  await expect.poll(async () => (await onScreen())[0]?.name).toMatch(/^File 1\d\d\d.txt$/);
  const [, , third] = await onScreen();
  await fromMenu(page, third?.name ?? '', 'Rename');
  // Noted only now, as the way to the menu may scroll the list.
  const [first] = await onScreen();
  const expectSamePlace = async () => {
    await expect.poll(async () => (await onScreen())[0]?.name).toBe(first?.name);
    const [now] = await onScreen();
    expect(Math.abs((now?.offset ?? 0) - (first?.offset ?? 0))).toBeLessThanOrEqual(1);
  };

  await page.getByTestId('input-for-rename').fill('A note');
  await press(page, 'Done');
  await controls.addItem({ kind: 'text', folder: 'Many', name: 'File 20b.txt' });
  // It goes to its new place once the folder has been read again.
  await skipUntilPolled(page, async () => (await onScreen()).every(({ name }) => name !== 'A note.txt'));
  await expectSamePlace();

  await openPicker(page);
  await uploadToday(page);
  await expect.poll(async () => (await controls.readFolder({ folder: 'Many' })).length).toBe(2003);
  await page.clock.fastForward(10_000);
  await expectSamePlace();

  await controls.setNetwork({ type: 'none' });
  await expect(list(page)).toHaveCount(0);
  await controls.setNetwork({ type: 'wifi' });
  await skipUntil(list(page));
  await expectSamePlace();

  await loadRows(2003);
  await expect(row(page, 'File 2000.txt')).toBeVisible();
});

test('the list stays in its place under a question, for a name as for a deletion', async ({ page }) => {
  await openApp(page);
  const top = async () => (await row(page, 'Documents').boundingBox())?.y;
  const before = await top();
  await press(page, 'Add a photo or folder');
  await choose(page, 'Create folder');
  await expect(page.getByRole('dialog')).toBeVisible();
  expect(await top()).toBe(before);
  await page.keyboard.press('Escape');
  await fromMenu(page, 'Documents', 'Delete');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  expect(await top()).toBe(before);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('tab').first()).toBeVisible();
  expect(await top()).toBe(before);
});

for (const [device, width, height, keyboard, part, testID] of [
  ['an iPhone', 667, 375, 200, 'the name of a new folder', 'input-for-name-edit'],
  ['a small tablet', 960, 528, 290, 'the button that makes a new folder', 'button-confirm-modal'],
] as const) {
  test.describe(`${device} that lies on its side`, () => {
    test.use({ viewport: { width, height } });

    test(`shows ${part} above its keyboard`, async ({ page }) => {
      await openApp(page);
      await press(page, 'Add a photo or folder');
      await choose(page, 'Create folder');
      const box = await page.getByTestId(testID).boundingBox();
      expect((box?.y ?? Number.NaN) + (box?.height ?? 0)).toBeLessThan(height - keyboard);
    });
  });
}

test('a double tap on the options of a folder leaves its menu open', async ({ page }) => {
  await openApp(page);
  const options = page.getByTestId('button-to-open-options-for-Documents');
  await options.waitFor();
  await atOnce(page, () => options.dblclick());
  await expect(page.getByRole('menuitem', { name: 'Rename' })).toBeVisible();
  await page.mouse.click(195, 60);
  await expect(page.getByRole('menuitem')).toHaveCount(0);
});

test('a double tap beside a menu closes it, and opens nothing beneath', async ({ page }) => {
  await openApp(page);
  const folder = await row(page, 'Documents').boundingBox();
  await press(page, 'Add a photo or folder');
  await expect(page.getByRole('menuitem').first()).toBeVisible();
  await atOnce(page, () => page.mouse.dblclick((folder?.x ?? 0) + 100, (folder?.y ?? 0) + 20));
  await expect(page.getByRole('menuitem')).toHaveCount(0);
  await page.clock.fastForward(1000);
  await expect(row(page, 'Documents')).toBeVisible();
});

test('a list that failed can be tried again without touching the floating button, on a low phone and on a turned one', async ({
  page,
  controls,
}) => {
  await page.setViewportSize({ width: 360, height: 568 });
  await openApp(page);
  await expect(row(page, 'Music')).toBeVisible();
  await controls.addFault({ match: 'filesSearch/parents', status: 500 });
  await open(page, 'Music');
  const retry = button(page, 'Try again');
  await skipUntil(retry);
  async function room() {
    const [above, floating] = [await retry.boundingBox(), await button(page, 'Add a photo or folder').boundingBox()];
    return above && floating ? floating.y - above.y - above.height : Number.NaN;
  }
  await expect.poll(room).toBeGreaterThanOrEqual(0);

  // Where there is more room, it stands in the middle and not under the bar.
  const top = async () => (await retry.boundingBox())?.y ?? Number.NaN;
  const topOnLowPhone = await top();
  await page.setViewportSize({ width: 360, height: 640 });
  await expect.poll(top).toBeGreaterThan(topOnLowPhone);

  await page.setViewportSize({ width: 740, height: 360 });
  await page.mouse.move(100, 250);
  await page.mouse.wheel(0, 2000);
  await expect.poll(room).toBeGreaterThanOrEqual(0);
});

test('files are moved into a new folder, renamed, sorted, downloaded and deleted', async ({
  page,
  browser,
  address,
  controls,
  complaints,
}) => {
  test.slow();
  await controls.fillFolder({ name: 'Bills', files: 21 });
  await openApp(page);
  await open(page, 'Bills');

  await press(page, 'Add a photo or folder');
  await choose(page, 'Create folder');
  await page.getByTestId('input-for-name-edit').fill('Paid');
  await page.keyboard.press('Enter');
  await skipUntil(page.getByText('Nothing here yet'));
  await goUp(page);

  await row(page, 'File 1.txt').click({ delay: 900 });
  await expect(mark(page, 'File 1.txt')).toBeChecked();
  await press(page, 'Select all');
  await mark(page, 'File 1.txt').click();
  await mark(page, 'Paid').click();
  await expect(page.getByRole('heading', { name: '20 items selected' })).toBeVisible();
  await expectPresentable(page, 'files-all-selected');
  await press(page, /^Move$/);
  await expect(button(page, 'MOVE HERE')).toBeEnabled();
  await open(page, 'Bills', 'Paid');
  await press(page, 'MOVE HERE');
  await expect.poll(() => namesOf(page)).toHaveLength(2);

  await open(page, 'Paid');
  await fromMenu(page, 'File 2.txt', 'Rename');
  await page.getByTestId('input-for-rename').fill('Dentist');
  await press(page, 'Done');
  await expect(row(page, 'Dentist.txt')).toBeVisible();

  await expectPresentable(page, 'files-renamed');
  await press(page, /^Sort by/);
  await choose(page, 'Size');
  await expect.poll(async () => (await namesOf(page)).slice(0, 2)).toEqual(['File 21.txt', 'File 20.txt']);

  const download = page.waitForEvent('download');
  await fromMenu(page, 'File 21.txt', 'Open in another app');
  const saved = await download;
  expect(saved.suggestedFilename()).toBe('File_21.txt');
  expect(await readFile(await saved.path(), 'utf8')).toBe('A line.\n'.repeat(21));

  const second = await browser.newContext({ baseURL: address, storageState: await storageOf(owner, address) });
  const other = await second.newPage();
  await openApp(other);
  await open(other, 'Bills', 'Paid');
  await expect(row(other, 'Dentist.txt')).toBeVisible();

  await goUp(page);
  await fromMenu(page, 'Paid', 'Delete');
  await confirm(page);
  await expect.poll(() => namesOf(page)).toEqual(['File 1.txt']);

  await other.reload();
  await skipUntil(row(other, 'Bills'));
  await open(other, 'Bills');
  await expect.poll(() => namesOf(other)).toEqual(['File 1.txt']);
  await second.close();
  expect(complaints).toEqual([]);
});

test('of three files the box refuses one, which stays and can be used', async ({ page, controls }) => {
  const id = await controls.fillFolder({ name: 'Bills', files: 3 });
  await controls.addFault({ match: `${id}-2`, isPart: true, status: 500 });
  await openApp(page);
  await open(page, 'Bills');
  await fromMenu(page, 'File 1.txt', 'Select');
  await press(page, 'Select all', 'Delete');
  await expect(page.getByRole('alertdialog')).toContainText('Delete 3 items?');
  await confirm(page);

  await skipUntil(page.getByText('An error occurred while deleting'));
  await expect.poll(() => namesOf(page)).toEqual(['File 2.txt']);
  await fromMenu(page, 'File 2.txt', 'Select');
  await expect(mark(page, 'File 2.txt')).toBeChecked();
});

test('the last of many found files can be pressed above the buttons of the phone', async ({ page }) => {
  const { height } = page.viewportSize() ?? { height: 0 };
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: 48 } });
  await openApp(page);
  await press(page, 'Search');
  await page.getByTestId('search-input').fill('IMG_2026');
  await page.keyboard.press('Enter');
  await skipUntil(button(page, /^Open IMG/).first());
  const endOfRows = () =>
    list(page).evaluate((scroller) => {
      scroller.scrollTop = scroller.scrollHeight;
      const rows = [...scroller.querySelectorAll('[data-testid^="link-to-open-"]')];
      return Math.round(Math.max(...rows.map((one) => one.getBoundingClientRect().bottom)));
    });
  await expect.poll(endOfRows).toBe(height - 48);
});
