/*
 * Leaves somebody in the middle of something, has the app drawn anew, and expects them to go on
 * from there. The two reasons, a change of language and a new window, are run against the same
 * three tests: a rename, a request for access and the picking of photos for an album. A test first
 * opens its dialog or page, then calls drawAnew, and finishes the task only after that.
 */
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { stranger } from '../../../simulator/family';
import type { TestApp } from '../testing/startApp';
import { giveSize, openNewWindow } from '../testing/startScreens';
import { startShareTab } from '../testing/starts/startShareTab';

const REASONS = {
  async 'another language'({ actions, dispatch }: TestApp) {
    // Two changes that end on English, since the tests go on to look for English labels such as
    // Done and Approve.
    for (const code of ['de', 'en']) await dispatch(actions.settingsActions.onSetAppLang(code));
  },
  'a new window': (app: TestApp) => openNewWindow(app),
};

async function start() {
  const started = await startShareTab({ edition: 'ulo' });
  // Whoever has not closed any page yet is led to the first tab of a new window.
  await started.app.press('Back');
  return started;
}

describe.each(Object.entries(REASONS))('after %s', (_, drawAnew) => {
  test('whoever renames what a neighbour shares still has its name before them', async () => {
    const { app, menuOf, choose, names } = await start();
    await app.settle(() => app.nav.navToScene('shareTab'));
    await app.press('Open Street party');
    await menuOf('Party 1.jpg');
    await choose('Rename');
    await drawAnew(app);
    await app.advance(2000);
    const field = screen.getByRole<HTMLInputElement>('textbox');
    // The field leaves out the ending: Party 1.jpg is offered as Party 1, and typing Cake gives
    // Cake.jpg.
    expect(field.value).toBe('Party 1');
    await app.settle(() => fireEvent.change(field, { target: { value: 'Cake' } }));
    await app.press('Done');
    expect(names()).toContain('Cake.jpg');
  });

  test('whoever is asked for an album can still let somebody see it', async () => {
    const { app } = await start();
    const item = await app.controls.addAlbum({ name: 'Lake', photos: 1 });
    await app.controls.requestAccess({ person: stranger.email, item });
    await app.controls.tapNotification();
    await app.advance(5000);
    await drawAnew(app);
    await app.advance(2000);
    expect(screen.getByRole('alertdialog').textContent).toContain('asks to see Lake');
    await app.press('Approve');
    // The whole list is compared, so an answer that is sent twice fails as surely as one that is
    // lost.
    expect(app.box.requests('/invitations/requests/').map(({ body }) => String(body))).toEqual([
      '{"action":"approved"}',
    ]);
  });

  test('whoever picks photos for a new album goes on to its name', async () => {
    giveSize();
    const { app, choose } = await start();
    await app.press('Albums', 'tab');
    await app.press('Create an album');
    await choose('From your ulo');
    await drawAnew(app);
    await app.advance(2000);
    await app.press(/^IMG_20260601/, 'checkbox');
    await app.press('Create album');
    expect(screen.getByRole('dialog', { name: 'Name your album' })).toBeTruthy();
  });
});
