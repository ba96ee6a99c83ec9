import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { startCounting } from '@/app/testing/starts/startCounting';
import { t } from '@/i18n/t';
import { SESSION } from '@/store/types/app/session';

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
  const closed = ['notification_photo_browser_closed', {}];
  expect(await countedBy(() => app.press('Close this view'))).toEqual([seen('5'), closed]);

  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await app.advance(3000);
  expect(await countedBy(app.pressBack)).toEqual([seen('3'), closed]);

  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await app.advance(3000);
  await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + 8 * 3_600_000);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(1000);
  expect(await countedBy(app.pressBack), 'after a night on the table').toEqual([seen('4'), closed]);
});

test('a video is told with its format, and as a result when a search has found it', async () => {
  const { app, countedBy } = await startCounting({
    screens: true,
    async before({ box: { controls } }) {
      await controls.setPermission({ name: 'photo', status: 'authorized' });
      await controls.addItem({ kind: 'video', name: 'Zoo.mp4' });
    },
  });
  await app.dispatch(app.actions.engagements.onTriggerCoolDownTime());
  const open = () => app.press('Open Zoo.mp4');

  await countedBy(open, 2300);
  expect(await countedBy(() => app.press('Close this view'), 1500)).toMatchObject([
    ['Action enter video SIV', { 'Video Container': expect.stringMatching(/MP4$/), 'Time spent [seconds]': '3' }],
    ['notification_video_player_closed', {}],
  ]);

  await app.press('Search');
  await app.dispatch(app.actions.files.onSearchStringChanged('Zoo'));
  await app.advance(2000);
  expect(await countedBy(open)).toEqual([['Action consume search', { type: 'video' }]]);
});

test('the links on the pages about a box in trouble are told', async () => {
  const { app, countedBy } = await startCounting({ edition: 'ulo', screens: true });
  const opener = vi.spyOn(window, 'open').mockReturnValue(null);
  const follow = (text: string) => () => app.settle(() => fireEvent.click(screen.getAllByText(text)[0] as HTMLElement));

  await app.controls.unplug({});
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  expect(await countedBy(follow(t('cannot-connect-to-device-text-ulo-4')), 500)).toEqual([
    ['Troubleshooting Device Offline', { Source: 'activity' }],
  ]);
  await app.dispatch({ type: SESSION.DEVICE_MIGRATING_ERROR } as never);
  expect(await countedBy(follow(t('device-update.learn-more')))).toEqual([
    ['DB Migration screen- Learn More', { 'Learn More': 'Y' }],
  ]);
  opener.mockRestore();
});

test('the privacy statement and an upload from another app are told', async () => {
  const { app, countedBy } = await startCounting({ screens: true, asksPrivacy: true });
  const opener = vi.spyOn(window, 'open').mockReturnValue(null);
  expect(await countedBy(() => app.press(t('privacy-statement-details-a11y')))).toEqual([
    ['Privacy Update', { Link: 'YES' }],
  ]);
  opener.mockRestore();
  await app.press(t('privacy-statement-continue'));

  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  const share = () => app.controls.shareFiles({ files: [{ name: 'a.txt', text: 'A' }] });
  expect(await countedBy(share, 6000)).toEqual([['Action save to cirrova', {}]]);
  const inExtension = (name: string | RegExp) => async () => {
    await app.advance(350);
    const dialog = within(screen.getByRole('dialog', { name: 'Add to' }));
    await app.settle(() => fireEvent.click(dialog.getByRole('button', { name })));
  };
  await inExtension(`Open ${app.state.session.devices[0]?.name}`)();
  await inExtension('Open Documents')();
  expect(await countedBy(inExtension('Upload here'), 5000)).toMatchObject([
    ['Save to device', { Failure: 'NO', Platform: 'Android', Successful: 'YES' }],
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

test('an iPhone tells of the choice of a language under the same name', async () => {
  const opener = vi.spyOn(window, 'open').mockReturnValue(null);
  const { app, countedBy } = await startCounting({ edition: 'pvo', os: 'ios', screens: true });
  await app.settle(() => app.nav.navToScene('settings'));
  expect(await countedBy(() => app.press(/^Language/))).toEqual([['Set preferred app language', {}]]);
  opener.mockRestore();
});
