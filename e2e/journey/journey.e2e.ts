// One way through the whole app in each edition, from a browser that has stored nothing.
import type { Page } from '@playwright/test';
import { receivers } from '../../simulator/collector';
import { owner } from '../../simulator/family';
import { beginAlbum, confirm, nameAlbum } from '../support/albums';
import {
  acceptLicence,
  acceptPrivacyStatement,
  button,
  openAccount,
  openPhotos,
  openRow,
  passHostedPage,
  photos,
  press,
  pressWhenShown,
  reopenApp,
  SIGN_IN,
  signInButton,
  signOut,
  skipUntil,
  skipUntilPolled,
  skipWhile,
  storedState,
} from '../support/app';
import { leaveAndReturn, lock, setPasscode, typeCode } from '../support/passcode';
import { crash, readSent, watchSecrets } from '../support/secrets';
import { anyOf, type Entry, findIn, readStorage } from '../support/storage';
import { expect, test } from '../support/test';
import { ALBUM, ada, allowNotifications, BACKUP_FOLDER, ben, FIRST_BOX, PHOTOS, SECOND_BOX, WAYS } from './editions';

// As people have it: a build for development logs their ids as they are.
test.use({ env: 'prod', person: null, isFirstRun: true });
test.slow();

const PASSCODE = '0417';

/** What would tell of Ada, her guest or her things. Their addresses hold their names. */
const NAMES = [ada.firstName, ben.firstName, ben.id, ALBUM, FIRST_BOX, SECOND_BOX, 'Locked.pdf'];
const TRACES = new RegExp(anyOf(...NAMES), 'i');

/** Only here may her id and those of her boxes outlive the sign-out. */
const KEPT = anyOf(
  // How she backs up, and what has been sent.
  '/camera_auto_backup',
  `/transfers:${ada.id}:`,
  // Whom she has still to tell of a right.
  '/untoldInvitations',
  // Which USB drive she has copied last.
  '/followedUsbCopy',
  // What she has been shown or asked.
  '/PullToRefreshToast',
  '/seenAlbumFtueModal',
  '/awaitedAlbumCovers',
  '/groupsAskedFor',
  '/groupsBeingFilled',
  '/FTFPassedForPair',
  ':analyticsOptIn',
  ':finishedFtue',
  ':privacyStatement',
  // Her notifications, and the boxes that are enrolled for updates.
  '/notitification_centr',
  '/notification_last_user',
  ':deviceIdSentToOTABucket',
);

/** Prompts and hints come by the clock, so at no certain step. A hint may also leave before it is pressed. */
async function putOffPrompts(page: Page) {
  await acceptPrivacyStatement(page);
  const prompt = page.getByRole('dialog').filter({ has: page.getByTestId('dialog-banner') });
  await pressWhenShown(prompt.getByRole('button').last());
  // Comes again when the box has been out of reach, as on a busy machine.
  const offer = page.getByRole('alertdialog').filter({ hasText: 'Back up your phone automatically' });
  await pressWhenShown(offer.getByRole('button', { name: 'Dismiss' }));
  const hint = page.getByText('Pull down to refresh').filter({ visible: true }).first();
  await page.addLocatorHandler(hint, async () => {
    await hint.evaluateAll((shown: HTMLElement[]) => shown[0]?.click());
    await page.clock.fastForward(1000);
  });
}

const slicesOf = (entry: Entry): Entry[] =>
  Object.entries<string>(JSON.parse(entry.text)).map(([name, text]) => ({ place: `${entry.place}:${name}`, text }));

async function expectNoTrace(page: Page, boxes: string[]) {
  const stored = (await readStorage(page)).flatMap((entry) =>
    entry.place.endsWith(':root') ? slicesOf(entry) : entry,
  );
  const all = [...stored, { place: 'page', text: await page.content() }];
  expect(findIn(all, TRACES)).toEqual([]);
  const elsewhere = all.filter(({ place }) => !KEPT.test(place));
  expect(findIn(elsewhere, anyOf(ada.id, ...boxes))).toEqual([]);
}

for (const edition of ['ulo', 'crh', 'pvo'] as const) {
  const ways = WAYS[edition];
  test.extend({ edition: [edition, { scope: 'worker' }] })(
    `in ${edition} a new owner uses the whole app, and leaves nothing to the next person`,
    async ({ page, browser, baseURL, controls, secrets, complaints }) => {
      const guestPhone = await browser.newContext({ baseURL, storageState: undefined });
      const guestSecrets = watchSecrets(guestPhone, controls);
      const guest = await guestPhone.newPage();
      const stage = { page, guest, controls, secrets };
      for (const each of [page, guest]) await putOffPrompts(each);
      await controls.setPhone({ changes: { permissions: {} } });
      await controls.fillPhoneLibrary({ photos: PHOTOS });
      await controls.setBoxState({ isAtHome: false });

      const box = await test.step('Ada makes an account and gets a box', async () => {
        await acceptLicence(page);
        return ways.getBox(stage);
      });

      await test.step('her first run backs the phone up', async () => {
        await ways.passFirstRun(page);
        await skipUntil(page.getByRole('tab').first());
        const onPhone = (await controls.readPhoneLibrary({})).map(({ sha256 }) => sha256).sort();
        // A file has its hash only once it is whole.
        await skipUntilPolled(page, async () => {
          const onBox = await controls.readFolder({ box, person: ada.id, folder: BACKUP_FOLDER }).catch(() => []);
          return String(onBox.map(({ hash }) => hash).sort()) === String(onPhone);
        });
      });

      await test.step('she makes an album of those photos, and shares it', async () => {
        await beginAlbum(page);
        await skipUntilPolled(
          page,
          async () => (await photos(page).and(page.getByRole('checkbox')).count()) === PHOTOS,
        );
        await press(page, /^Select all/);
        await nameAlbum(page, ALBUM);
        await confirm(page);
        await press(page, 'Continue', 'Later');
        await skipUntil(button(page, /^Share album$/));
        await press(page, /^Share album$/);
        await ways.shareAlbum(page);
        await expect.poll(() => controls.readShares({ box })).toHaveLength(1);
        await press(page, /^Back$/);
      });

      await test.step('Ben is let in, sees it, and is removed', async () => {
        await acceptLicence(guest);
        await ways.letIn(stage, box);
        await ways.beginFirstRun(guest);
        await allowNotifications(guest);
        await ways.declineBackup(guest);
        await ways.seeShared(guest);
        await guestSecrets.expectNoLeak(guest);
        await ways.remove(stage, box);
        await reopenApp(guest, signInButton(guest));
        await expect.poll(() => storedState(guest)).not.toContain(ben.email);
        expect(findIn(await readStorage(guest), anyOf(ada.firstName, ada.id, ALBUM, 'IMG_'))).toEqual([]);
        await guestPhone.close();
      });

      const secondBox = await test.step('she moves to a second box, and reads a locked PDF there', async () => {
        const { id } = await controls.addBox({ owner: ada.id, name: SECOND_BOX, photos: 5 });
        await controls.addPdfs({ box: id, person: ada.id });
        await reopenApp(page);
        await ways.switchBox(page);
        await openPhotos(page);
        await expect(photos(page)).toHaveCount(5);
        await ways.openFiles(page);
        await openRow(page, 'PDFs');
        await openRow(page, 'Locked.pdf');
        const password = page.getByLabel('Password for this PDF');
        await password.fill(secrets.add('PDF password', 'lilac'));
        await password.press('Enter');
        await expect(page.locator('canvas', { hasText: 'Page 1 of 2' })).toBeVisible();
        await secrets.expectNoLeak(page);
        await press(page, /^Close$/, 'Go up one folder');
        await ways.leaveFiles(page);
        return id;
      });

      await test.step('she locks the app and opens it again, and a crash is reported', async () => {
        await press(page, 'Menu', /^(App )?settings$/i);
        await page.clock.fastForward(500);
        await setPasscode(page, secrets.add('passcode', PASSCODE));
        await leaveAndReturn(page);
        await lock(page).waitFor();
        await typeCode(page, PASSCODE);
        await skipWhile(page, async () => {
          await crash(page);
          return (await controls.readReceived({ receiver: 'crashes' })).length === 0;
        });
        await secrets.expectNoLeak(page);
        await press(page, /^(Back|Close)$/);
      });

      await test.step('she signs out', async () => {
        await signOut(page);
        await expect.poll(() => storedState(page)).not.toContain(ada.email);
        await expectNoTrace(page, [box, secondBox]);
      });

      await test.step('the next person finds nothing of her', async () => {
        const calls: string[] = [];
        page.on('request', (request) => calls.push(request.url()));
        await controls.setBoxState({ isAtHome: true });
        await passHostedPage(page, SIGN_IN, owner.email);
        await ways.beginFirstRun(page);
        await ways.declineBackup(page);
        for (const tab of await page.getByRole('tab').all()) {
          await tab.click();
          await expect(page.locator('body')).not.toContainText(TRACES);
        }
        await openPhotos(page);
        await leaveAndReturn(page);
        await openAccount(page);
        await expect(page.getByTestId('user-email')).toContainText(owner.email);
        await expect.poll(() => storedState(page)).toContain(owner.email);
        await expectNoTrace(page, [box, secondBox]);
        expect(await controls.readFolder({ folder: BACKUP_FOLDER }).catch(() => [])).toEqual([]);
        expect(calls.filter((url) => anyOf(ada.id, box, secondBox).test(url))).toEqual([]);
      });

      await test.step('nothing that was reported holds a secret or names anybody', async () => {
        await secrets.expectNoLeak(page);
        const sent = await readSent(controls);
        expect(new Set(sent.map(({ place }) => place))).toEqual(new Set(receivers));
        expect(findIn(sent, TRACES)).toEqual([]);
        // The browser tells of every refusal, such as the box's answer that there is no backup folder yet.
        expect(complaints.filter((complaint) => !complaint.startsWith('Failed to load resource'))).toEqual([]);
      });
    },
  );
}
