import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startAlbumPage } from '@/app/testing/starts/startAlbumPage';
import { t } from '@/i18n/t';
import { applicant, neighbour, owner, partner, stranger } from '../../../../simulator/family';

const rows = () => screen.queryAllByTestId(/^person-/);
const emails = () => rows().map((row) => row.dataset.testid?.replace('person-', ''));
const removable = () => rows().map((row) => !!within(row).queryByRole('button'));

/** The owner's album, which the neighbour and the partner hold. */
async function start(setting?: Setting) {
  const started = await startAlbumPage(setting);
  const { app } = started;
  const album = started.makeAlbum(2, { name: 'La\bke' });
  await app.controls.addNeighbours({});
  for (const { id } of [neighbour, partner])
    await app.controls.shareItem({ item: album.id, receiver: id, right: 'FileGroupAll' });
  await started.open(album);
  async function show() {
    await app.dispatch(app.actions.albumShare.onAlbumShareInit(album.id));
    await app.settle(() => app.nav.navToScene('albumShare'));
    await app.advance(500);
  }
  return { ...started, album, show };
}

test('its maker can try a failed loading again, removes others, and denies a request once online', async () => {
  const { app, album, show, answer } = await start({ os: 'ios' });
  await app.controls.requestAccess({ person: stranger.id, item: album.id });
  await app.controls.addFault({ match: 'fileGroupPermsSearch', status: 403 });
  await show();
  await app.controls.clearFaults();
  await app.press(t('zeph.retry'));
  expect(emails()).toEqual([owner.email, partner.email, neighbour.email]);
  expect(removable()).toEqual([false, true, true]);
  expect(document.body.textContent).not.toContain('\b');
  const answers = screen.getAllByTestId(/^button-.*-access$/).map(({ textContent }) => textContent);
  expect(answers).toEqual([t('approve'), t('deny')]);

  await app.settle(() =>
    within(screen.getByTestId(`person-${partner.email}`))
      .getByRole('button')
      .click(),
  );
  await app.advance(500);
  await answer('confirm');
  expect(emails()).toEqual([owner.email, neighbour.email]);

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  await app.press(t('deny'));
  expect(app.phone.alert.shown?.message).toBe(t('offline-deny-access-text'));
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(3000);
  await app.controls.addFault({ match: '/requests', status: 403, times: 1 });
  await app.press(t('deny'));
  screen.getByText(stranger.email);
  await app.press(t('deny'));
  expect([screen.queryByText(stranger.email), emails()]).toEqual([null, [owner.email, neighbour.email]]);
});

test('only who has waited for the people sees a spinner', async () => {
  const { app, album } = await start();
  await app.controls.addFault({ match: 'fileGroupPermsSearch', isSilent: true });
  await app.dispatch(app.actions.albumShare.onAlbumShareInit(album.id));
  await app.settle(() => app.nav.navToScene('albumShare'));
  const spins: boolean[] = [];
  for (let times = 0; times < 2; times++) {
    await app.advance(200);
    spins.push(!!screen.queryByRole('progressbar'));
  }
  expect(spins).toEqual([false, true]);
});

test('a list of people that never comes from a box at work is called failed, and not sought without end', async () => {
  const { app, show } = await start();
  await app.controls.addFault({ match: 'fileGroupPermsSearch', isSilent: true });
  await show();
  // The first request, and the one that follows by itself.
  await app.advance(125_000);
  await app.controls.clearFaults();
  await app.press(t('zeph.retry'));
  expect(emails()).toEqual([owner.email, partner.email, neighbour.email]);
});

test.each([
  ['approved', 'deny'],
  ['denied', 'approve'],
] as const)('a request that was %s on another phone is gone after a press on “%s”', async (action, button) => {
  const { app, album, show } = await start();
  const request = await app.controls.requestAccess({ person: stranger.id, item: album.id });
  await show();
  const headers = { authorization: `Bearer ${await app.controls.tokenFor({ person: owner.id })}` };
  await app.settle(() => fetch(request, { method: 'PATCH', headers, body: JSON.stringify({ action }) }));
  await app.press(t(button));
  expect(app.toasts().at(-1)).toBe(t('invalid-request-body'));
  expect(screen.queryByRole('button', { name: t(button) })).toBeNull();
  expect(emails().includes(stranger.email)).toBe(action === 'approved');
});

test.each(['approve', 'deny'] as const)(
  '“%s” answers one request, also where somebody has asked twice',
  async (word) => {
    const { app, album, show } = await start();
    for (const person of [stranger.id, stranger.id, applicant.id])
      await app.controls.requestAccess({ person, item: album.id });
    await show();
    const requests = () => screen.queryAllByRole('button', { name: t(word) });
    const left = [requests().length];
    while (requests()[0] && left.length < 4) {
      await app.settle(() => fireEvent.click(requests()[0] as HTMLElement));
      await app.advance(1000);
      left.push(requests().length);
    }
    expect(left).toEqual([3, 2, 1, 0]);
  },
);

test('the back button closes the question before a removal, and only then the page', async () => {
  const { app, show } = await start();
  await show();
  await app.settle(() =>
    within(screen.getByTestId(`person-${partner.email}`))
      .getByRole('button')
      .click(),
  );
  const question = () => screen.queryByText(t('remove-access-msg-title'));
  expect(question()).not.toBeNull();
  await app.pressBack();
  expect([question(), app.nav.getCurrentScene(), rows().length]).toEqual([null, 'albumShare', 3]);
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('albumPage');
});

test('somebody who did not make it sees who did, and can remove nobody', async () => {
  const { show } = await start({ person: partner });
  await show();
  expect(rows()[0]?.textContent).toContain(`(${t('owner')})`);
  expect(removable()).toEqual([false, false, false]);
});

test('whoever pastes the addresses of all guests of a wedding invites all of them', async () => {
  const { app, album, library, show } = await start();
  await show();
  const field = screen.getByRole<HTMLInputElement>('textbox');
  const guests = Array.from({ length: 80 }, (_, at) => `guest.number${at}@example.com`);
  // A phone drops without a word what is pasted beyond the end.
  const pasted = guests.join(', ').slice(0, field.maxLength);
  await app.settle(() => field.focus());
  await app.settle(() => fireEvent.change(field, { target: { value: pasted } }));
  await app.settle(() => field.blur());
  await app.press(t('send'));
  await app.advance(1000);
  expect(library.rights.on(album.id)).toHaveLength(guests.length + 2);
});

test('who is losing their access does not seem to have it again while somebody else has lost theirs', async () => {
  const { app, show, answer } = await start();
  await show();
  await app.controls.addFault({ match: '/invitations/', method: 'DELETE', delayMs: 3000 });
  for (const { email } of [partner, neighbour]) {
    await app.settle(() =>
      within(screen.getByTestId(`person-${email}`))
        .getByRole('button')
        .click(),
    );
    await app.advance(500);
    await answer('confirm');
  }
  await app.advance(3000);
  expect(emails()).toEqual([owner.email, neighbour.email]);
  expect(within(screen.getByTestId(`person-${neighbour.email}`)).queryByRole('progressbar')).not.toBeNull();
  await app.advance(3000);
  expect(emails()).toEqual([owner.email]);
});
