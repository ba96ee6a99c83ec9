import { fireEvent, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import { startSetUp } from '@/app/testing/starts/startSetUp';
import type { SceneKey } from '@/config/sceneKeys';
import { getFilesHistory, getIsZephTurnedOff } from '@/store/selectors';

test.each<[on: SceneKey, over: SceneKey]>([
  ['albumPage', 'albumsTab'],
  ['mediaTimeLine', 'mediaView'],
  ['filesByGroupListView', 'activity'],
  ['sci', 'settings'],
])('pvo: with the files at the top of a share, back closes %s and leaves the files there', async (on, over) => {
  const { app } = await startScreens({ edition: 'pvo' });
  await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Family')));
  await app.advance(1000);
  const place = app.select(getFilesHistory).toArray();
  await app.settle(() => app.nav.navToScene(over));
  await app.settle(() => app.nav.navToScene(on));
  await app.pressBack();
  expect([app.nav.getCurrentScene(), app.select(getFilesHistory).toArray()]).toEqual([over, place]);
});

test('pvo: back closes a video on the whole screen, and then the viewer', async () => {
  const { app } = await startScreens({ edition: 'pvo' });
  await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Family')));
  await app.advance(1000);
  await app.press('Photos', 'tab');
  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  await app.dispatch(app.actions.videoPlayer.onFullVideoOpen(true));
  await app.pressBack();
  expect([app.nav.getCurrentScene(), app.state.videoPlayer.fullScreenOpen]).toEqual(['fileSlider', false]);
  await app.pressBack();
  expect([app.nav.getCurrentScene(), app.select(getFilesHistory).size]).toEqual(['mediaView', 1]);
});

test.each(['crh', 'pvo', 'ulo'] as const)(
  '%s: back and the arrow leave a search for the tab where it was begun, also from a folder that it has found',
  async (edition) => {
    const { app } = await startScreens({ edition });
    const search = async () => {
      await app.press('Photos', 'tab');
      await app.press('Search');
      await app.advance(1000);
    };
    await search();
    await app.pressBack();
    expect([app.nav.getCurrentScene(), app.state.fileExplorer.search.show]).toEqual(['mediaView', false]);

    await search();
    await app.settle(() => fireEvent.change(screen.getByTestId('search-input'), { target: { value: 'recipes' } }));
    await app.settle(() => fireEvent.keyDown(screen.getByTestId('search-input'), { key: 'Enter' }));
    await app.advance(1000);
    await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Recipes')));
    await app.advance(1000);
    await app.pressBack();
    expect(app.state.fileExplorer.search).toMatchObject({ show: true, searchString: 'recipes' });
    await app.pressBack();
    expect([app.nav.getCurrentScene(), app.state.fileExplorer.search.show]).toEqual(['mediaView', false]);

    await app.press('Home', 'tab');
    await app.press('Search');
    await app.advance(1000);
    await app.press('Back');
    expect([app.nav.getCurrentScene(), app.state.fileExplorer.search.show]).toEqual(['activity', false]);
  },
);

test('ulo: a search that has shown for a while ends with the page, and holds nobody who is led to the first tab', async () => {
  const { app } = await startScreens({ edition: 'ulo' });
  const leave = async (way: () => Promise<unknown>) => {
    await app.press('Photos', 'tab');
    await app.press('Search');
    await app.advance(5000);
    await way();
    await app.advance(1000);
    return [app.nav.getCurrentScene(), app.state.fileExplorer.search.show];
  };
  expect(await leave(app.pressBack)).toEqual(['mediaView', false]);
  expect(await leave(() => app.settle(() => app.nav.navToScene('activity')))).toEqual(['activity', false]);
});

test.each([
  ['', 1000, 0],
  [' whose results are late', 1000, 6000],
  [' that is left at once', 0, 0],
])(
  'ulo: after a search%s the files are those of the box again, and the next search begins anew',
  async (_, stay, delayMs) => {
    const { app } = await startScreens({ edition: 'ulo' });
    const field = () => screen.getByTestId<HTMLInputElement>('search-input');
    await app.controls.addFault({ match: 'filesSearch/text', delayMs });
    await app.press('Search');
    await app.advance(1000);
    await app.settle(() => fireEvent.change(field(), { target: { value: 'recipes' } }));
    await app.settle(() => fireEvent.keyDown(field(), { key: 'Enter' }));
    await app.advance(stay);
    expect(screen.queryByTestId('link-to-open-Documents')).toBeNull();
    await app.press('Back');
    await app.advance(1000 + delayMs);

    await app.settle(() => app.nav.navToScene('fileExplorer'));
    await app.advance(1000);
    expect(screen.getByTestId('link-to-open-Documents')).toBeTruthy();
    await app.pressBack();
    await app.advance(1000);
    expect(app.nav.getCurrentScene()).toBe('activity');
    await app.press('Search');
    await app.advance(1000);
    expect(field().value).toBe('');
  },
);

test.each([
  ['crh', 'activity', 'Documents'],
  ['pvo', 'activity', 'Family'],
  ['ulo', 'fileExplorer', 'Documents'],
] as const)(
  '%s: once a photo that a search has found is put into an album, the files are those of the box again',
  async (edition, files, first) => {
    const { app } = await startScreens({ edition });
    await app.controls.addAlbum({ name: 'Summer', photos: 1 });
    const name = app.state.media.files?.[0]?.name ?? '';
    await app.press('Search');
    await app.advance(1000);
    const field = screen.getByTestId('search-input');
    await app.settle(() => fireEvent.change(field, { target: { value: name } }));
    await app.settle(() => fireEvent.keyDown(field, { key: 'Enter' }));
    await app.advance(1000);
    await app.settle(() => fireEvent.click(screen.getByTestId(`link-to-open-${name}`)));
    await app.advance(1000);
    await app.press('Add to album');
    await app.advance(1000);
    await app.press(/^Summer/);
    await app.advance(1000);
    expect(app.nav.getCurrentScene()).toBe('albumPage');
    await app.pressBack();
    await app.settle(() => app.nav.navToScene(files));
    await app.advance(1000);
    expect(screen.getByTestId(`link-to-open-${first}`)).toBeTruthy();
  },
);

test.each(['crh', 'pvo', 'ulo'] as const)(
  '%s: who searches by the tag of a photo, and looks at what that has found, comes back to the photos',
  async (edition) => {
    const { app } = await startScreens({ edition });
    await app.press('Photos', 'tab');
    const tagged = app.state.media.files?.find(({ autoTags }) => autoTags?.length);
    await app.dispatch(app.actions.detailView.onItemSelectedById(tagged?.id ?? ''));
    await app.press('More');
    await app.settle(() => app.phone.sheet.choose('Info'));
    await app.press('Tags');
    await app.press(tagged?.autoTags?.[0] ?? '', 'link');
    await app.advance(1000);
    await app.settle(() => fireEvent.click(screen.getByTestId(`link-to-open-${tagged?.name}`)));
    await app.advance(1000);
    await app.press('Close this view');
    await app.pressBack();
    expect([app.nav.getCurrentScene(), app.state.fileExplorer.search.show]).toEqual(['mediaView', false]);
  },
);

test('ulo: in a folder that a search has found another search can begin, and ends there', async () => {
  const { app } = await startScreens({ edition: 'ulo' });
  const search = async (text: string) => {
    await app.press('Search');
    await app.advance(1000);
    const field = screen.getByTestId('search-input');
    await app.settle(() => fireEvent.change(field, { target: { value: text } }));
    await app.settle(() => fireEvent.keyDown(field, { key: 'Enter' }));
    await app.advance(1000);
  };
  await search('recipes');
  await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Recipes')));
  await app.advance(1000);
  await search('documents');
  expect(screen.getByTestId('link-to-open-Documents')).toBeTruthy();
  await app.pressBack();
  await app.advance(1000);
  expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
});

test.each([
  ['docu', 'deleted', 'Old'],
  ['documents', 'deleted', 'Old'],
  ['documents', 'emptied', 'Old/Note.txt'],
])('a search for "%s" goes on when its folder is %s elsewhere', async (text, _, item) => {
  const { app } = await startScreens({ edition: 'ulo' });
  const { id } = await app.controls.addItem({ kind: 'folder', name: 'Old' });
  await app.controls.addItem({ folder: id, kind: 'text', name: 'Note.txt' });
  await app.settle(() => app.nav.navToScene('fileExplorer'));
  await app.dispatch(app.actions.files.onFolderSelected(id));
  await app.press('Search');
  await app.advance(1000);
  const field = () => screen.getByTestId<HTMLInputElement>('search-input');
  await app.settle(() => fireEvent.change(field(), { target: { value: text } }));
  if (text === 'documents') await app.settle(() => fireEvent.keyDown(field(), { key: 'Enter' }));
  await app.advance(1000);
  await app.controls.deleteItem({ item });
  await app.advance(35_000);
  expect([field().value, !!screen.queryByTestId('link-to-open-Documents')]).toEqual([text, text === 'documents']);
});

test('back counts right after a press, and a press right after back', async () => {
  const { app } = await startScreens();
  const tap = (name: string) => app.settle(() => fireEvent.click(screen.getByRole('button', { name })));
  const back = () =>
    app.settle(() => {
      dispatchEvent(new PopStateEvent('popstate', { state: { spare: 1 } }));
      dispatchEvent(new PopStateEvent('popstate'));
    });
  await app.press('Menu');
  await tap('Settings');
  await back();
  expect(app.nav.getCurrentScene()).toBe('activity');

  await app.advance(1000);
  for (const name of ['Menu', 'Settings']) await app.press(name);
  await back();
  await tap('Menu');
  expect(app.nav.getCurrentScene()).toBe('DrawerOpen');
});

test('back does what the arrow of the page does: on the way to an account', async () => {
  const { app } = await startSetUp({ person: null });
  for (const scene of ['createAccountA0', 'cannotSignIn'] as const) {
    await app.settle(() => app.nav.navToScene(scene));
    await app.pressBack();
    expect(app.nav.getCurrentScene()).toBe('landing');
  }
});

test('… on the three checks of a box that is offline, one after the other', async () => {
  const { app } = await startSetUp();
  for (const step of [1, 2, 3] as const) await app.settle(() => app.nav.navToScene(`troubleShootingSteps${step}`));
  const passed: string[] = [];
  for (const _press of [1, 2, 3]) {
    await app.pressBack();
    passed.push(app.nav.getCurrentScene());
  }
  expect(passed).toEqual(['troubleShootingSteps2', 'troubleShootingSteps1', 'soreloOnBoarding']);
});

test('… on the page for somebody without a box, which signs out', async () => {
  const { app } = await startSetUp({ edition: 'pvo' });
  expect(app.nav.getCurrentScene()).toBe('pvoNoConnectedDevice');
  await app.pressBack();
  await app.advance(2000);
  expect(app.nav.getCurrentScene()).toBe('landing');
});

test('… on support and on the logs of a box, step by step', async () => {
  const { app } = await startScreens({ edition: 'ulo' });
  await app.settle(() => app.nav.navToScene('settings'));
  await app.settle(() => app.nav.navToScene('contactSupport'));
  await app.pressBack();
  expect(app.nav.getCurrentScene()).not.toBe('contactSupport');

  await app.settle(() => app.nav.navToScene('settings'));
  await app.settle(() => app.nav.navToScene('uploadDeviceLogs'));
  await app.press('Allow location access');
  await app.press('Continue');
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('uploadDeviceLogs');
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('settings');
});

test('… and in the Wi-Fi wizard after a run that has timed out', async () => {
  const { app } = await startScreens({ edition: 'ulo' });
  const { settingsActions } = app.actions;
  await app.dispatch(settingsActions.onTroubleshootingDeviceTurnedOff(), settingsActions.onTroubleShootingTimeout());
  await app.settle(() => app.nav.navToScene('zephWifiTroubleshooting'));
  expect(app.select(getIsZephTurnedOff)).toBe(true);
  await app.press('Get started');
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('zephWifiTroubleshooting');
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('activity');
});
