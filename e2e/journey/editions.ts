// What the three editions do differently on the way through the app.
import { expect, type Page } from '@playwright/test';
import type { Controls } from '../../simulator/controls/table';
import { personOf } from '../../simulator/family';
import { HOME_PASSWORD } from '../../simulator/wifi/station';
import type { Edition } from '../../src/config/build';
import {
  answerAlert,
  button,
  choose,
  declineBackup,
  openDevicePage,
  openRow,
  passHostedPage,
  press,
  pressSignIn,
  pressSignUp,
  pullDown,
  SIGN_IN,
  signInButton,
  skipUntil,
  skipUntilPolled,
  skipWhile,
} from '../support/app';
import { answerAnalytics, search } from '../support/attachment';
import type { Secrets } from '../support/secrets';
import { allowSearch, chooseFoundBox, enterPassword, heading } from '../support/setup';

export const ada = { ...personOf('adalind@example.com'), firstName: 'Adalind' };
export const ben = { ...personOf('benedikt@example.com'), firstName: 'Benedikt' };
/** How many lie on the phone. */
export const PHOTOS = 3;
export const ALBUM = 'Puffin island';
export const FIRST_BOX = 'Hallway';
export const SECOND_BOX = 'Boathouse';

/** Ada's phone, Ben's phone, and the world around them. */
interface Stage {
  readonly page: Page;
  readonly guest: Page;
  readonly controls: Controls;
  readonly secrets: Secrets;
}

export interface Ways {
  /** From the landing page to the first run, with a yes to analytics. Gives the id of the box. */
  getBox(stage: Stage): Promise<string>;
  /** To the tabs, with the backup switched on. */
  passFirstRun(page: Page): Promise<void>;
  /** From the album's menu of ways to share. */
  shareAlbum(page: Page): Promise<void>;
  /** From Ben's landing page to his first run. */
  letIn(stage: Stage, box: string): Promise<void>;
  /** What the first run begins with for somebody whose box is set up already. */
  beginFirstRun(page: Page): Promise<void>;
  /** From the offer of a backup to the tabs. */
  declineBackup(page: Page): Promise<void>;
  /** The album, or where that cannot be shared with a person, its photos. */
  seeShared(guest: Page): Promise<void>;
  remove(stage: Stage, box: string): Promise<void>;
  switchBox(page: Page): Promise<void>;
  /** From the tabs to the top of the person's files. */
  openFiles(page: Page): Promise<void>;
  leaveFiles(page: Page): Promise<void>;
}

export const BACKUP_FOLDER = 'Web Browser Camera Backup';
const tabs = (page: Page) => page.getByRole('tab').first();

async function makeAccount(page: Page, { email, firstName }: typeof ada) {
  await pressSignUp(page, email);
  await page.getByLabel('First name').fill(firstName);
  await press(page, 'Continue');
}

/** Only the first person on a phone is asked. */
export async function allowNotifications(page: Page) {
  await skipUntil(heading(page, /send you notifications/));
  await press(page, 'Continue');
}

async function turnBackupOn(page: Page) {
  await allowNotifications(page);
  await press(page, 'Turn on auto backup', 'Continue');
}

/** Android asks whether the places may be read, and which further folders are to be backed up. */
async function passFolders(page: Page) {
  await answerAlert(page, /^OK$/);
  await skipUntil(page.getByText('Choose other folders to back up'));
  await press(page, 'Continue');
}

async function openPeople(page: Page) {
  await openDevicePage(page);
  await press(page, /who uses/i);
}

const leavePeople = (page: Page) => press(page, /^Back$/, /^Back$/, /^Back$/);

async function approve({ page, guest }: Stage) {
  await skipUntil(heading(guest, /Almost there/));
  await openPeople(page);
  await skipUntil(button(page, `Open the request from ${ben.firstName}`));
  await press(page, `Open the request from ${ben.firstName}`, 'Approve request');
  await expect(page.getByText(`added ${ben.firstName}`)).toBeVisible();
  await press(page, 'Cancel');
  await leavePeople(page);
  await pullDown(guest);
}

/** What is alike for the two boxes that are set up and looked after in the app. */
const atHome = {
  async beginFirstRun() {},
  declineBackup,
  async shareAlbum(page) {
    await choose(page, 'Invite to collaborate');
    await page.getByTestId('input-share-with-emails').fill(ben.email);
    await page.getByTestId('input-share-with-emails').press('Enter');
    await press(page, /^Send$/);
  },
  async seeShared(guest) {
    await press(guest, 'Menu', /^Shared/, `Open ${ALBUM}`);
    await skipUntil(guest.getByTestId('album-grid').getByText(`${PHOTOS} items`));
  },
  async remove({ page }) {
    await openPeople(page);
    await press(page, `Show details for ${ben.firstName}`, `Remove ${ben.firstName} from the device`);
    const removed = page.waitForResponse((reply) => reply.request().method() === 'DELETE');
    await answerAlert(page, /yes, remove/i);
    expect((await removed).ok()).toBe(true);
    await leavePeople(page);
  },
  async switchBox(page) {
    await press(page, 'Menu', 'Settings', `Open the settings for ${SECOND_BOX}`);
    await skipUntilPolled(page, () => page.getByText(`your content from ${SECOND_BOX}`).isVisible());
    await press(page, /^OK$/, /^Back$/);
  },
} satisfies Partial<Ways>;

const ulo: Ways = {
  ...atHome,
  async getBox({ page, controls, secrets }) {
    await controls.setPeripheral({ isAdvertising: false });
    const { id } = await controls.unpackBox();
    await makeAccount(page, ada);
    await skipUntil(button(page, 'Allow location access'));
    await allowSearch(page);
    await chooseFoundBox(page);
    await press(page, /^Lindholm/);
    await enterPassword(page, secrets.add('Wi-Fi password', HOME_PASSWORD));
    await expect.poll(() => controls.readPeripheral({ box: id })).toMatchObject({ joined: 'Lindholm' });
    await answerAnalytics(page, 'Agree to share');
    return id;
  },
  async passFirstRun(page) {
    await turnBackupOn(page);
    await passFolders(page);
    await press(page, 'Next', 'Next', 'Next', 'Next', 'Next', 'Invite someone');
    await page.getByRole('textbox').fill(ben.email);
    await press(page, /^Invite$/);
  },
  async letIn({ guest, controls }, box) {
    await controls.followInvitation({ box, email: ben.email });
    await makeAccount(guest, ben);
  },
  openFiles: (page) => press(page, 'Menu', /^Files/),
  leaveFiles: (page) => press(page, /^Back$/),
};

const crh: Ways = {
  ...atHome,
  async getBox({ page, controls }) {
    const { id } = await controls.addNewBox({ name: FIRST_BOX });
    await makeAccount(page, ada);
    await skipUntil(heading(page, 'Before you proceed'));
    await search(page, /^We found your/, 1);
    await press(page, 'Continue');
    await answerAnalytics(page, 'Agree to share');
    return id;
  },
  async passFirstRun(page) {
    await turnBackupOn(page);
    await passFolders(page);
  },
  async letIn(stage) {
    const { guest } = stage;
    await makeAccount(guest, ben);
    await skipUntil(heading(guest, 'Before you proceed'));
    await search(guest, /^We found your/, 1);
    await press(guest, 'Continue');
    await answerAnalytics(guest, 'Agree to share');
    await approve(stage);
  },
  openFiles: (page) => tabs(page).click(),
  async leaveFiles() {},
};

const found = (page: Page) => page.getByTestId('link-to-continue-1');

/** Accounts and members are made on the box's own pages, and an album is shared only by a link. */
const pvo: Ways = {
  async getBox({ page, controls }) {
    await controls.addPerson({ email: ada.email, firstName: ada.firstName });
    await pressSignIn(page, ada.email, heading(page, 'No device on your account'));
    const { id } = await controls.addBox({ owner: ada.id, name: FIRST_BOX });
    await press(page, /back to sign/i);
    await skipUntil(signInButton(page));
    await passHostedPage(page, SIGN_IN, ada.email);
    await pvo.beginFirstRun(page);
    return id;
  },
  async passFirstRun(page) {
    await turnBackupOn(page);
    await page.clock.fastForward(500);
    await page.getByRole('radio', { name: /Family/ }).click();
    await press(page, 'Continue');
    await passFolders(page);
    await press(page, 'Continue');
  },
  async shareAlbum(page) {
    await choose(page, /^Send link/);
    const link = await page.getByRole('alertdialog').getByText(/^http/).innerText();
    await answerAlert(page, /^OK$/i);
    await expect.poll(async () => (await fetch(link)).status).toBe(200);
  },
  async letIn({ guest, controls }, box) {
    await controls.addPerson({ email: ben.email, firstName: ben.firstName });
    await controls.setMember({ box, person: ben.id, status: 'APPROVED' });
    await controls.setShareRight({ box, person: ben.id, share: 'Family', right: 'FileAll' });
    await passHostedPage(guest, SIGN_IN, ben.email);
  },
  async beginFirstRun(page) {
    await skipUntil(found(page));
    await press(page, 'Continue');
    await answerAnalytics(page, 'Agree to share');
  },
  async declineBackup(page) {
    await press(page, 'Later');
    await skipUntil(tabs(page));
  },
  async seeShared(guest) {
    for (const folder of ['Family', BACKUP_FOLDER]) await openRow(guest, folder);
    await expect(button(guest, /^Open IMG/)).toHaveCount(PHOTOS);
  },
  remove: ({ controls }, box) => controls.setMember({ box, person: ben.id, status: 'NONE' }),
  async switchBox(page) {
    await press(page, 'Menu', new RegExp(`^${SECOND_BOX}$`));
    await skipUntil(page.locator('[aria-current]', { hasText: SECOND_BOX }));
    // The word that the app moves over cannot be closed.
    await skipWhile(page, () => page.getByRole('dialog', { name: SECOND_BOX }).isVisible());
    await page.goBack();
  },
  async openFiles(page) {
    await tabs(page).click();
    await openRow(page, 'Family');
  },
  leaveFiles: (page) => press(page, 'Go up one folder'),
};

export const WAYS: Readonly<Record<Edition, Ways>> = { ulo, crh, pvo };
