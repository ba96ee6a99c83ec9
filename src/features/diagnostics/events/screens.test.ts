import { fireEvent } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startCounting } from '@/app/testing/startCounting';

test('each item in the viewer is told once, with the seconds spent on it', async () => {
  const { app, countedBy } = await startCounting({ screens: true });
  await app.press('Photos', 'tab');
  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await app.press(/^later/i);
  await app.advance(1900);
  const seen = (seconds: string) => [
    'Action enter photo SIV',
    { 'Photo Format': expect.stringMatching(/JPG$/), Source: 'mediaView', 'Time spent [seconds]': seconds },
  ];
  const next = () => app.settle(() => fireEvent.keyDown(document.body, { key: 'ArrowRight' }));
  expect(await countedBy(next, 5000)).toEqual([seen('2')]);
  expect(await countedBy(() => app.press('Close this view'))).toEqual([
    seen('5'),
    ['notification_photo_browser_closed', {}],
  ]);
});

test.each(['pvo', 'crh'] as const)('the tabs and the menu of %s', async (edition) => {
  const { app, countedBy } = await startCounting({ edition, screens: true });
  const { files, fileSystems, shareTab } = app.actions;
  const onPvo = (...events: unknown[]) => (edition === 'pvo' ? events : []);
  const home = ['notification_activity_home_screen', {}];

  expect(await countedBy(() => app.press('Albums', 'tab'))).toEqual([]);
  expect(await countedBy(() => app.press(/^(Home|Files)/, 'tab'))).toEqual([home]);

  const [share] = app.state.fileSystems.fileSystemsList ?? [];
  const open = (permValue: string) => fileSystems.onSelectFileSystem({ ...share, permValue } as never);
  expect(await countedBy(() => app.dispatch(open('ReadFile'), open('FileAll'), files.onGoToRootFolder(2)))).toEqual(
    onPvo(
      ['Access network share folder', { 'Folder tab': 'yes', 'Read-only': 'yes' }],
      ['Access network share folder', { 'Folder tab': 'yes', 'Read-only': 'no' }],
      ['Jump to root folder', { 'Folder tab': 'yes', 'Folder path': '2' }],
    ),
  );

  await app.press('Menu');
  expect(await countedBy(() => app.press(/^Shared/), 1000)).toEqual(
    onPvo(['Shared tab access', { 'Shared tab': 'yes' }]),
  );
  expect(await countedBy(() => app.dispatch(shareTab.onSetSBM(), shareTab.onSetSWM()))).toEqual(
    onPvo(
      ...['SBM', 'SWM'].map((list) => ['Switch Shared by or with Me', { 'Shared filter': 'yes', 'SWM/SBM': list }]),
    ),
  );
});

test('a new token, the backup switch, a tag, the apps and the first invitation are told', async () => {
  const { app, countedBy } = await startCounting({
    before: ({ box }) => box.controls.setGeneration({ generation: 'linux' }),
  });
  const { appsActions, appsActionsV2, backupActions, files, localytics, media } = app.actions;
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  const invited = { 'Contacts enabled': true, 'Total number of invites': 2, 'Invites selected': 1 };
  for (const [action, ...events] of [
    [backupActions.onAutoBackupSet(true), ['notification_autobackup_enabled', { enabled: 'yes' }]],
    [backupActions.onAutoBackupSet(false), ['notification_autobackup_enabled', { enabled: 'no' }]],
    [files.onTagSelected('beach'), ['Action click tag', { tag: 'beach' }]],
    [localytics.onKinfoldOnboardingSendInfo('KF later'), ['KF later', { Skipped: 'Yes' }]],
    [localytics.onKinfoldOnboardingSendInfo('KF invite', invited), ['KF invite', invited]],
    [localytics.onKinfoldOnboardingSendInfo('KF invite')],
  ] as const) {
    expect(await countedBy(() => app.dispatch(action)), action.type).toEqual(events);
  }
  expect(await countedBy(() => app.nav.navToScene('apps'))).toEqual([['notification_manage_services', {}]]);
  await app.dispatch(appsActions.onGetAppCatalog());
  await app.advance(1000);
  expect(await countedBy(() => app.dispatch(appsActionsV2.onActionAppV2('hearthboard', 'INSTALL')))).toEqual([
    ['Action connect service', { appId: 'hearthboard' }],
  ]);

  // By then the token has expired.
  vi.setSystemTime(Date.now() + 2 * 86_400_000);
  expect(await countedBy(() => app.dispatch(media.onRefreshMedia()), 1000)).toEqual([
    ['notification_files_screen', {}],
  ]);
});

test('the page of the box and the choice of a language are told, and waiting on the first tab is not', async () => {
  const { app, countedBy } = await startCounting({ edition: 'pvo', screens: true });
  expect(await countedBy(() => {}, 65_000)).toEqual([]);

  const Device = app.state.session.devices[0]?.type;
  expect(await countedBy(() => app.settle(() => app.nav.navToScene('device')), 1000)).toMatchObject([
    ['Access NAS Settings', { Device, 'Network Type': 'wifi' }],
  ]);
  await app.press(/^Configure/);
  expect(await countedBy(() => app.press(/^proceed$/i))).toEqual([
    ['Configure device & users', { Device, LAN: 'yes' }],
  ]);

  await app.settle(() => app.nav.pop());
  await app.settle(() => app.nav.navToScene('appLanguagePage'));
  await app.press(/^Deutsch/);
  expect(await countedBy(() => app.press('Confirm'), 3000)).toEqual([['Set preferred app language', {}]]);
});
