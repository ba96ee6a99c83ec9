// What lies on top of what, as a person meets it.
import { fireEvent, screen } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import type { ActionRecord } from '@/store/actions/action';
import { startScreens } from '../testing/startScreens';
import { startPushes } from '../testing/starts/startPushes';

const { autoBackupTips, eol, privacyStatement, remoteMessage, ui } = actions;
const toast = ui.onUnsupportedVideoOrAudio;
const shown = (text: string | RegExp) => screen.queryAllByText(text).length > 0;
const news = remoteMessage.onSetRemoteMessageConfig({
  appVersion: '1',
  showRemoteMessageCard: false,
  remoteMessageCard: {},
  remoteMessagePopUp: { title: 'News' },
});
const PRESSES = ['pressBack', 'pressEscape'] as const;

const tipOf = (step: 1 | 2) => t(`auto-backup-tips-text-${step}`);

describe('a pop-up keeps what was begun in it', () => {
  test('while toasts come and go, the app is locked, and a more urgent one is answered', async () => {
    const { app } = await startScreens();
    await app.dispatch(autoBackupTips.onAutoBackupTipsShow());
    await app.press(t('auto-backup-tips-next'));
    expect(shown(tipOf(2))).toBe(true);

    await app.dispatch(toast('Done'));
    expect([shown('Done'), shown(tipOf(2))]).toEqual([true, true]);
    await app.advance(4000);

    await app.dispatch(privacyStatement.onPrivacyStatementShow(true));
    await app.press(t('privacy-statement-continue'));

    await app.settle(() => app.nav.navToScene('passcodeVerify'));
    expect(screen.queryByRole('dialog')).toBeNull();
    await app.dispatch(toast('Secret'));
    expect(shown('Secret')).toBe(false);
    await app.settle(app.nav.unlock);
    expect([shown('Secret'), shown(tipOf(2))]).toEqual([true, true]);
    await app.press(t('auto-backup-tips-next'));
    expect(screen.getByRole('dialog', { name: t('auto-backup-tips-title') })).toBeTruthy();
  });

  test('also a conversation that a toast comes over', async () => {
    const { app, tap } = await startPushes({ screens: true });
    const [fileGroupId] = await app.controls.addPosts({ photos: 1 });
    await tap('COMMENT_ADDED', { fileGroupId, isPost: true });
    const field = screen.getByLabelText<HTMLTextAreaElement>(t('comment-text-field-a11y'));
    field.focus();
    fireEvent.change(field, { target: { value: 'How lovely' } });
    await app.dispatch(toast('Done'));
    await app.advance(5000);
    expect([field.isConnected, field.value, document.activeElement === field]).toEqual([true, 'How lovely', true]);
  });
});

test('a third quick tap counts again', async () => {
  const { app } = await startScreens();
  await app.dispatch(autoBackupTips.onAutoBackupTipsShow());
  const next = () => screen.getByRole('button', { name: t('auto-backup-tips-next') });
  for (const detail of [1, 2, 3]) await app.settle(() => fireEvent.click(next(), { detail }));
  expect(screen.getByText(tipOf(2)).closest('[aria-hidden="true"]')).toBeTruthy();
});

describe.each(PRESSES)('%s', (press) => {
  test('closes a notice of the maker that has a way out, and nothing else', async () => {
    const { app } = await startScreens();
    await app.settle(() => app.nav.navToScene('settings'));
    await app.dispatch(news, remoteMessage.onShowRemoteMessagePopUp());
    await app.dispatch(eol.onSetEolConfig({ eolPopUp: { title: 'Retiring' } }), eol.onShowEolPopUp());
    for (const front of ['Retiring', 'News']) {
      expect(screen.getByRole('dialog').ariaLabel).toBe(front);
      await app[press]();
    }
    expect([screen.queryByRole('dialog'), app.nav.getCurrentScene()]).toEqual([null, 'settings']);
    expect(app.phone.appState.get()).toBe('active');
  });

  test.each<[what: string, ...steps: ActionRecord[]]>([
    [
      'the end of support',
      eol.onSetEolConfig({ isEndOfSupport: true, eolPopUp: { title: 'Goodbye' } }),
      eol.onShowEolPopUp(),
    ],
    ['the privacy statement', privacyStatement.onPrivacyStatementShow(true)],
    ['the backup tips', autoBackupTips.onAutoBackupTipsShow()],
  ])('changes nothing under %s, which waits for an answer', async (_, ...steps) => {
    const { app } = await startScreens();
    await app.settle(() => app.nav.navToScene('settings'));
    await app.dispatch(...steps);
    const dialog = screen.getByRole('dialog');
    await app[press]();
    expect([screen.getByRole('dialog') === dialog, app.nav.getCurrentScene()]).toEqual([true, 'settings']);
    expect(app.phone.appState.get()).toBe('active');
  });

  test('closes the dialog of a page and leaves the page', async () => {
    const { app } = await startScreens();
    await app.settle(() => app.nav.navToScene('fileMove'));
    await app.press(t('link-to-create-folder-on-move-a11y'));
    fireEvent.change(screen.getByTestId('input-for-name-edit'), { target: { value: 'Summer' } });
    await app[press]();
    expect([screen.queryByRole('dialog'), app.nav.getCurrentScene()]).toEqual([null, 'fileMove']);
  });

  test('closes the side menu', async () => {
    const { app } = await startScreens();
    await app.press('Menu');
    await app[press]();
    expect([app.nav.getCurrentScene(), app.phone.appState.get()]).toEqual(['activity', 'active']);
  });
});

describe('what opens by itself comes to the front', () => {
  test('past the side menu and a notice, when a notification is tapped', async () => {
    const { app, tap } = await startPushes({ screens: true });
    await app.press('Menu');
    await app.dispatch(news, remoteMessage.onShowRemoteMessagePopUp());
    await tap('PRIVATE_SHARE_CREATED');
    expect([app.nav.getCurrentScene(), shown('News')]).toEqual(['shareTab', false]);
  });

  test('past the side menu, when a link leads to the page beneath it or to another one', async () => {
    const { app } = await startScreens();
    for (const scene of ['activity', 'settings']) {
      await app.settle(app.nav.drawerOpen);
      await app.controls.openLink({ url: `sorelo://${scene}` });
      expect(app.nav.getCurrentScene()).toBe(scene);
    }
  });

  test('past the side menu, when a tip offers it', async () => {
    const { app } = await startScreens({ edition: 'ulo' });
    await app.press('Menu');
    await app.settle(() => app.nav.navToScene('syncCloudStorage'));
    await app.press(/^get started$/i);
    expect(app.nav.getCurrentScene()).toBe('apps');
  });

  test('past the side menu, once the lock has gone', async () => {
    const { app } = await startScreens();
    await app.settle(app.nav.drawerOpen);
    await app.settle(() => app.nav.navToScene('passcodeVerify'));
    await app.settle(() => app.nav.navToScene('settings'));
    await app.settle(app.nav.unlock);
    expect(app.nav.getCurrentScene()).toBe('settings');
  });
});
