import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { type Setting, startApp } from '@/app/testing/startApp';
import { startBackup } from '@/app/testing/starts/startBackup';
import { getAutoBackupTipsVisibility, getPullToRefreshToastVisibilityObj } from '@/store/selectors';
import { owner, partner } from '../../../simulator/family';

describe('the hints about pulling down', () => {
  test('each person closes each of them once, whatever sign-outs and restarts come between', async () => {
    const app = await startApp({ showsPrompts: true });
    const hints = () => app.select(getPullToRefreshToastVisibilityObj);
    async function changeTo(person: typeof owner) {
      await app.dispatch(app.actions.session.onLogout());
      await app.advance(2000);
      await app.signIn(person);
    }
    await app.dispatch(app.actions.ui.onPullToRefreshToastClose('fileExplorerToast'));
    await changeTo(partner);
    expect(hints()).toEqual({ fileExplorerToast: true, mediaToast: true });
    await changeTo(owner);
    expect(hints()).toEqual({ fileExplorerToast: false, mediaToast: true });
    await app.restart();
    expect(hints()).toEqual({ fileExplorerToast: false, mediaToast: true });
  });

  test.each(['PullToRefreshToast', 'PullToRefreshToastUser'])('an unreadable %s shows none, and stays', async (key) => {
    const app = await startApp({ showsPrompts: true, before: ({ phone }) => phone.storage.set(key, '{') });
    expect(app.select(getPullToRefreshToastVisibilityObj)).toEqual({ fileExplorerToast: false, mediaToast: false });
    expect([app.phone.storage.get(key), app.takeErrors().length]).toEqual(['{', 1]);
  });
});

describe('the tips on a long backup', () => {
  const SHOWN = 'IsAutoBackupTipsShowed_cirrova';
  const HOUR = 3_600_000;

  /** The backup never ends, and the app has seen it for the first time. */
  async function startLongBackup(setting: Setting) {
    const { app, switchOn, comeBack } = await startBackup(setting);
    await app.controls.spoilUploads({ how: 'stall' });
    await switchOn();
    await app.advance(16_000);
    async function showsAfter(ms: number) {
      vi.setSystemTime(Date.now() + ms);
      await comeBack();
      await app.advance(25_500);
      return app.select(getAutoBackupTipsVisibility);
    }
    return { app, showsAfter };
  }

  test('show on iOS after an hour, page by page, and never again', async () => {
    const { app, showsAfter } = await startLongBackup({ os: 'ios', screens: true });
    expect([await showsAfter(HOUR / 2), await showsAfter(HOUR / 2)]).toEqual([false, true]);
    for (let page = 1; page < 4; page++) await app.press('Next');
    expect(screen.getByRole('button', { name: 'Next' }).textContent).toBe('GOT IT!');
    await app.press('Next');
    expect([app.select(getAutoBackupTipsVisibility), await showsAfter(HOUR)]).toEqual([false, false]);
  });

  test('do not show on Android', async () => {
    const { app, showsAfter } = await startLongBackup({});
    expect([await showsAfter(HOUR), app.phone.storage.has(SHOWN)]).toEqual([false, false]);
  });

  test('do not show while their record is unreadable, which stays', async () => {
    const { app, showsAfter } = await startLongBackup({
      os: 'ios',
      before: ({ phone }) => phone.storage.set(SHOWN, '{'),
    });
    expect([await showsAfter(HOUR), app.phone.storage.get(SHOWN)]).toEqual([false, '{']);
    expect(app.takeErrors()).not.toEqual([]);
  });
});
