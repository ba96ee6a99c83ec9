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
    // The explorer in the tab behind has a bar of its own, which a screen reader is not told of.
    return !!screen.queryByRole('button', { name: t('indexing.learn-more') });
  }

  expect(await showsAt([FS_ROOT], done)).toBe(true);
  expect(await showsAt([FS_ROOT, 'a'], done)).toBe(false);
  expect(await showsAt(['a', FS_ROOT])).toBe(false);
  expect(await showsAt([FS_ROOT, 'a'])).toBe(true);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  expect(await showsAt([FS_ROOT])).toBe(false);
});

test.each(['ulo', 'crh', 'pvo'] as const)(
  'on %s the bar goes with the scan, or with a return after it',
  async (edition) => {
    const scanned = { id: 'new', name: 'New', rootID: 'new', stats: { firstScanStatus: 'in progress' } };
    const scan = { match: '/filesystems', status: 200, body: { filesystems: [scanned] } };
    const { app } = await startScreens({
      edition,
      async before({ box: { controls } }) {
        await controls.addFault({ match: '/filesystems', status: 503, times: 1 });
        await controls.addFault(scan);
      },
    });
    await app.press(t('photos-page-title'), 'tab');
    const isShown = () => !!screen.queryByRole('button', { name: t('indexing.learn-more') });
    await app.advance(180_000);
    expect(isShown()).toBe(true);

    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.clearFaults({});
    await app.advance(60_000);
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(15_000);
    expect(isShown()).toBe(false);

    await app.controls.addFault(scan);
    await app.dispatch(app.actions.fileSystems.onRefreshFileSystems());
    expect(isShown()).toBe(true);
    await app.controls.clearFaults({});
    await app.advance(100_000);
    expect(isShown()).toBe(false);
  },
);

test('the hint to pull closes when it is tapped, or has been on show for its whole time', async () => {
  const { app } = await startScreens();
  const raise = () => app.dispatch(app.actions.ui.onPullToRefreshToastVisibility(true, 'mediaToast'));
  const isRaised = () => app.state.ui.pullToRefreshToastVisibility.mediaToast;
  await app.press(t('photos-page-title'), 'tab');
  await raise();
  await app.press(t('dismiss-toast-a11y'));
  expect(isRaised()).toBe(false);

  await raise();
  await app.dispatch(app.actions.media.onSelectMode());
  await app.advance(12_000);
  await app.dispatch(app.actions.media.onSelectMode());
  await app.advance(11_500);
  expect(isRaised()).toBe(true);
  await app.advance(100);
  expect(isRaised()).toBe(false);
});
