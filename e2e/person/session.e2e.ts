/*
 * Checks when a session survives and when it ends: expired and revoked tokens, a lost network, a
 * failing identity service and an account without a box. Most tests first settle the app in, so
 * that there is stored state to restart from, then spoil something through `controls` and reopen
 * or reload. The recorded response statuses tell how often the app asked, which the screen alone
 * cannot show.
 */
import type { Page } from '@playwright/test';
import { newcomer, owner } from '../../simulator/family';
import {
  declineFirstRun,
  openApp,
  openPhotos,
  photos,
  reopenApp,
  signInButton,
  skipUntil,
  skipWhile,
  storedState,
} from '../support/app';
import { expect, test } from '../support/test';

const FIRST_PAGE = '/filesSearch/mediaTime';

/** Leaves the app as it is after a day of use: the person, their box and the cloud's addresses are stored. */
async function settleIn(page: Page) {
  await openApp(page);
  await openPhotos(page);
  await expect.poll(() => storedState(page)).toContain(owner.email);
  await expect.poll(() => storedState(page)).toContain('crh-box-0001');
}

async function expectPhotos(page: Page) {
  await page.getByRole('tab', { name: 'Photos' }).click();
  await skipUntil(photos(page).first());
}

/** The statuses with which the calls to an address have been answered from now on. */
function answersTo(page: Page, part: string) {
  // The array is returned empty and grows as responses arrive. Call this before the step to be
  // watched, since earlier responses are not recorded.
  const statuses: number[] = [];
  page.on('response', (response) => response.url().includes(part) && statuses.push(response.status()));
  return statuses;
}

test('an expired token is renewed, once and unnoticed', async ({ page, controls }) => {
  await settleIn(page);
  await controls.expireTokens();
  const grants = answersTo(page, '/oauth/token');
  await reopenApp(page);
  await expectPhotos(page);
  // Exactly one grant: a second renewal, for instance by two calls that met the expired token
  // together, would give [200, 200] and fail.
  expect(grants).toEqual([200]);
});

test('a dead refresh token ends the session for good', async ({ page, controls }) => {
  await settleIn(page);
  await controls.revokeTokens();
  await page.reload();
  await skipUntil(signInButton(page));
  // The sign-in button may show before the stored state is written, so the removal is polled for.
  // The restart that follows then proves that the person does not come back.
  await expect.poll(() => storedState(page)).not.toContain(owner.email);
  await reopenApp(page, signInButton(page));
});

test('a start without a network goes on when there is one, also with an expired token', async ({ page, controls }) => {
  await settleIn(page);
  await controls.expireTokens();
  await controls.setNetwork({ type: 'none' });
  await reopenApp(page);
  // A full minute offline gives the app time to give up. The missing sign-in button shows that it
  // took the failure for a lost connection and not for a dead session.
  await page.clock.fastForward(60_000);
  await expect(signInButton(page)).toBeHidden();

  const lists = answersTo(page, FIRST_PAGE);
  await controls.setNetwork({ type: 'wifi' });
  await page.getByRole('tab', { name: 'Photos' }).click();
  // Each attempt moves the page's clock by one second while 100 ms of real time pass between
  // attempts, so ten attempts cover ten seconds of the app's own retry delays.
  await expect(async () => {
    await page.clock.fastForward(1000);
    expect(lists).toContain(200);
  }).toPass({ intervals: [100] });
  await expectPhotos(page);
});

test('a network that is lost in the middle costs neither the session nor the photos', async ({ page, controls }) => {
  await settleIn(page);
  await controls.setNetwork({ type: 'none' });
  await skipUntil(page.getByRole('heading', { name: 'Connection problems' }));
  await page.clock.fastForward(60_000);
  await expect(signInButton(page)).toBeHidden();

  await controls.setNetwork({ type: 'wifi' });
  await skipUntil(photos(page).first());
});

test('while the identity service is down a good token is enough, and an expired one waits for it', async ({
  page,
  controls,
}) => {
  await settleIn(page);
  // The token is still good here, so the photos have to appear although the identity service
  // answers 503.
  await controls.addFault({ match: '/identity/', status: 503 });
  await reopenApp(page);
  await expectPhotos(page);

  await controls.expireTokens();
  const grants = answersTo(page, '/oauth/token');
  await reopenApp(page);
  // The service may recover only after one renewal has been refused, otherwise the 503 in the
  // final list would be missing.
  await skipWhile(page, async () => grants.length === 0);
  await controls.clearFaults();
  await page.clock.fastForward(30_000);
  await expectPhotos(page);
  // One refusal, then one success. More attempts during the fault would add further 503s and fail
  // the test.
  expect(grants).toEqual([503, 200]);
});

test.describe('an account without a box', () => {
  const person = { ...newcomer, firstName: 'Nora' };
  test.use({ person });

  test('is led to the set-up, also after a restart, and reaches the photos once it has one', async ({
    page,
    controls,
  }) => {
    await controls.addPerson({ email: person.email, firstName: 'Nora' });
    const setUp = page.getByRole('heading', { name: 'Before you proceed' });
    await openApp(page, setUp);
    await expect.poll(() => storedState(page)).toContain(person.email);
    await reopenApp(page, setUp);
    // Without a box there must be no way past the set-up, so not a single tab may exist.
    await expect(page.getByRole('tab')).toHaveCount(0);

    await controls.addBox({ owner: person.email, photos: 3 });
    await page.reload();
    await declineFirstRun(page);
    await expectPhotos(page);
  });
});
