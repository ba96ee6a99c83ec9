import { screen } from '@testing-library/react';
import { List } from 'immutable';
import { expect, test } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { FS_ROOT } from '@/config/constants';
import { t } from '@/i18n/t';

test('the bar shows for the list of shares and for the share that is scanned, while the box is in reach', async () => {
  const { app, change } = await startScreens({ edition: 'pvo' });
  await app.press(t('photos-page-title'), 'tab');
  const [scanned, done] = ['in progress', 'complete'].map(
    (firstScanStatus) => ({ id: firstScanStatus, stats: { firstScanStatus } }) as never,
  ) as [never, never];
  async function showsAt(path: string[], selectedFileSystem = scanned) {
    await change({ history: List(path), fileSystems: { fileSystemsList: [scanned, done], selectedFileSystem } });
    return !!screen.queryByText(t('indexing.card-title'));
  }

  expect(await showsAt([FS_ROOT], done)).toBe(true);
  expect(await showsAt([FS_ROOT, 'a'], done)).toBe(false);
  expect(await showsAt(['a', FS_ROOT])).toBe(false);
  expect(await showsAt([FS_ROOT, 'a'])).toBe(true);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect(await showsAt([FS_ROOT])).toBe(false);
});

test('the hint to pull closes when it is tapped', async () => {
  const { app } = await startScreens();
  await app.press(t('photos-page-title'), 'tab');
  await app.dispatch(app.actions.ui.onPullToRefreshToastVisibility(true, 'mediaToast'));
  await app.press(t('dismiss-toast-a11y'));
  expect(screen.queryByTestId('dismiss-toast')).toBeNull();
});
