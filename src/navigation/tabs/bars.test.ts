import { fireEvent, screen, within } from '@testing-library/react';
import { List } from 'immutable';
import { describe, expect, test } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { giveSize, startScreens } from '@/app/testing/startScreens';
import type { Edition } from '@/config/build';
import { FS_ROOT } from '@/config/constants';
import type { ActionRecord } from '@/store/actions/action';
import { ui } from '@/store/actions/app/ui';
import { changes } from '@/store/actions/content/changes';
import { files } from '@/store/actions/content/files';
import { search } from '@/store/actions/content/search';
import { detailView } from '@/store/actions/content/viewer';
import { getCurrentDeviceID, getSelectedDeviceName } from '@/store/selectors';
import type { FileRecord } from '@/store/state/content/records';
import { SETTINGS } from '@/store/types/app/settings';
import { FAMILY_TAB } from '@/store/types/content/family';
import { FILES } from '@/store/types/content/files';

const has = (role: string, name?: string | RegExp) => screen.queryAllByRole(role, { name }).length > 0;
const bars = () => ({ top: has('button', /^(Search|Cancel)$/), tabs: has('tab') });
const emptied = (id: string) => changes.onFilesUpdated([{ file: { id, childCount: 0 } as FileRecord }]);
const up = () => screen.queryByTestId('link-to-parent-folder-list');

test('the bars make way for selecting and searching', async () => {
  const { app, change } = await startScreens();
  await app.dispatch(ui.onSelectButtonPressed());
  expect([bars(), has('heading', 'Select items'), has('button', 'Menu')]).toEqual([
    { top: true, tabs: false },
    true,
    false,
  ]);
  await app.press('Cancel');
  expect(bars()).toEqual({ top: true, tabs: true });

  await change({ media: { selectAlbumFromPage: 'mediaView' } });
  expect(bars()).toEqual({ top: false, tabs: false });
  await change({ media: { selectAlbumFromPage: '' } });

  await app.press('Photos', 'tab');
  await app.advance(1000);
  await app.press('Search');
  expect(app.told).toContainEqual(files.onSearchShowed('mediaView'));
  expect([app.nav.getCurrentScene(), bars()]).toEqual(['activity', { top: false, tabs: false }]);
});

test('a search takes the bars of its own tab alone', async () => {
  const { app } = await startScreens();
  await app.press('Search');
  await app.dispatch(files.onSearchStringChanged('list'));
  await app.advance(1000);
  expect(bars()).toEqual({ top: false, tabs: false });
  // As the end of a copy from a USB drive does.
  await app.settle(() => app.nav.navToScene('mediaView'));
  expect(bars()).toEqual({ top: true, tabs: true });
});

test('who presses "Close" twice, and not quickly, over a photo does not open the menu that lies beneath', async () => {
  const { app } = await startScreens();
  await app.settle(() => app.nav.jump('mediaView'));
  await app.advance(500);
  await app.dispatch(detailView.onItemSelected({ selectedIdx: 0 }));
  await app.press(/^later/i);
  await app.advance(1000);
  const tap = (name: string, detail: number) =>
    app.settle(() => fireEvent.click(screen.getByRole('button', { name }), { detail }));
  await tap('Close this view', 1);
  await app.advance(400);
  await tap('Menu', 2);
  await app.advance(1000);
  expect([has('button', 'Settings'), has('button', 'Menu')]).toEqual([false, true]);
  await app.press('Menu');
  expect(has('button', 'Settings')).toBe(true);
});

test('ulo: who has just left the search can open it again at once', async () => {
  const { app } = await startScreens({ edition: 'ulo' });
  for (let times = 0; times < 2; times++) {
    await app.press('Search');
    expect(app.nav.getCurrentScene()).toBe('fileExplorer');
    await app.press('Back');
    expect(app.nav.getCurrentScene()).toBe('activity');
  }
});

describe('"Files" is without its bars for exactly as long as a search is open', () => {
  const stages = ['the text', 'the results', 'a found folder'] as const;
  const events: readonly [name: string, edition: Edition, isLeft: boolean, told: (above: string) => ActionRecord][] = [
    ['a look at how to add a box', 'crh', true, () => files.onClearFilesHistory()],
    ['somebody else deletes the folder above', 'crh', false, (above) => files.onBackSelected([above])],
    ['somebody else empties the folder above', 'crh', false, emptied],
    ['a share goes away', 'pvo', true, () => files.onFolderSelected(FS_ROOT, true)],
    ['a folder is chosen among the shares', 'pvo', false, (id) => files.onFolderSelected(id, true, 'shareTab')],
  ];
  const cases = events.flatMap(([name, ...event]) => stages.map((stage) => [name, stage, ...event] as const));

  test.each(cases)('%s, over %s', async (_, stage, edition, isLeft, told) => {
    const { app } = await startScreens({ edition });
    const { id } = await app.controls.addItem({ kind: 'folder', name: 'Old' });
    await app.dispatch(files.onFolderSelected(id));
    await app.press('Search');
    await app.dispatch(search.onAutoSearchStringChanged('recipes'));
    if (stage !== 'the text') await app.dispatch(files.onSearchStringChanged('recipes'));
    await app.advance(1000);
    if (stage === 'a found folder') await app.settle(() => fireEvent.click(screen.getByTestId('link-to-open-Recipes')));
    expect(bars()).toEqual({ top: false, tabs: false });

    await app.dispatch(told(id));
    expect({ ...bars(), search: has('textbox') || !!up() }).toEqual({ top: isLeft, tabs: isLeft, search: !isLeft });
  });
});

test('inside a share of pvo the bar shows the way there, and the tab leads back to the top', async () => {
  const { app, change, toldBy } = await startScreens({ edition: 'pvo' });
  await change({ history: List([FS_ROOT]) });
  expect([has('heading', app.select(getSelectedDeviceName)), up()]).toEqual([true, null]);
  expect(await toldBy(() => app.press('Home', 'tab'))).not.toContain(FILES.GO_TO_ROOT_FOLDER);

  const share = { id: 'Family', name: 'Family', rootID: 'family-root' };
  await change({ history: List([share.rootID]), fileSystems: { selectedFileSystem: share as never } });
  expect([has('heading', 'Family'), has('button', 'Menu'), !!up()]).toEqual([true, false, true]);
  await app.press(/\/Family$/);
  expect(app.nav.getCurrentScene()).toBe('historyPathDropdown');
  await app.pressBack();
  expect(app.nav.getCurrentScene()).toBe('activity');

  await app.press('Photos', 'tab');
  expect(has('button', 'Menu')).toBe(true);
  expect(await toldBy(() => app.press('Home', 'tab'))).not.toContain(FILES.GO_TO_ROOT_FOLDER);
  expect(await toldBy(() => app.press('Home', 'tab'))).toContain(FILES.GO_TO_ROOT_FOLDER);
});

test('pvo: a screen reader tells inside a share how many files are selected, and names the path only once else', async () => {
  const { app } = await startScreens({ edition: 'pvo' });
  await app.press('Open Family');
  await app.press('Options button for Recipes');
  expect(has('button', /^[^,]+\/Family$/)).toBe(true);
  await app.settle(() => app.phone.sheet.choose('Select'));
  expect(has('button', /^1 item selected, .+\/Family$/)).toBe(true);
});

test('the tab bar gives its room to a tab that scrolls, and returns when the phone goes offline', async () => {
  const { app } = await startScreens();
  await app.press('Albums', 'tab');
  await app.settle(() => app.nav.refresh({ hideTabBarProp: true }));
  expect(bars()).toEqual({ top: true, tabs: false });
  await app.settle(() => app.nav.jump('activity'));
  expect(bars().tabs).toBe(true);
  await app.settle(() => app.nav.jump('albumsTab'));
  expect(bars().tabs).toBe(false);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  expect(bars().tabs).toBe(true);
});

type Act = (app: TestApp) => unknown;
const openAlbums: Act = (app) => app.press('Albums', 'tab');

/** The folder "Full", the feed and the albums are long enough to scroll. */
async function startLong(edition: Edition, os?: Setting['os']) {
  giveSize();
  return startScreens({
    edition,
    os,
    async before({ box: { controls } }) {
      await controls.fillFolder({ name: 'Full', files: 60 });
      await controls.addPosts({ posts: 15 });
      await controls.addAlbum({ name: 'Trip', photos: 1, albums: 40 });
    },
  });
}

async function scroll(app: TestApp, ...tops: readonly number[]) {
  const list = screen.getAllByTestId(/^(file-explorer-list|family-posts|albums-list|timeline)$/).at(-1) as HTMLElement;
  for (const top of tops) {
    list.scrollTop = top;
    await app.settle(() => fireEvent.scroll(list));
    await app.advance(200);
  }
  return list;
}

test.each<[string, Edition, open: Act, change: Act]>([
  [
    'a folder',
    'crh',
    (app) => app.press('Open Full'),
    ({ controls }) => controls.changeItem({ item: 'Full/File 2.txt', name: 'Last of all.txt' }),
  ],
  [
    'the feed',
    'ulo',
    () => {},
    async ({ controls }) => controls.deletePosts({ post: (await controls.readPosts({}))[1]?.id }),
  ],
  ['the albums', 'pvo', openAlbums, ({ controls }) => controls.deleteAlbum({ album: 'Trip 39' })],
])('deep in %s the tab bar stays away until somebody scrolls', async (_, edition, open, change) => {
  const { app } = await startLong(edition);
  await open(app);
  await scroll(app, 1000, 2000);
  expect(bars().tabs).toBe(false);
  // The box is asked for news, and then it has some.
  await app.advance(65_000);
  expect(bars().tabs).toBe(false);
  await change(app);
  await app.advance(65_000);
  expect(bars().tabs).toBe(false);
});

test.each([0, 3])(
  'the tab bar is back for whoever comes from a file to a folder of which %i are left',
  async (left) => {
    giveSize();
    const { app } = await startScreens({ before: ({ box }) => box.controls.fillFolder({ name: 'Full', files: 30 }) });
    await app.press('Open Full');
    await scroll(app, 300);
    await app.advance(1500);
    await app.press('Open File 9.txt');
    for (let number = left + 1; number <= 30; number++) {
      await app.controls.deleteItem({ item: `Full/File ${number}.txt` });
    }
    await app.advance(65_000);
    expect(bars().tabs).toBe(false);
    await app.press(/^Close/);
    await app.advance(1000);
    expect([app.nav.getCurrentScene(), bars().tabs]).toEqual(['activity', true]);
  },
);

test('ulo: the tab bar is back for whoever comes from a photo to a feed of which two posts are left', async () => {
  giveSize();
  const { app } = await startScreens({ edition: 'ulo', before: ({ box }) => box.controls.addPosts({ posts: 5 }) });
  const list = await scroll(app, 100, 300);
  expect(bars().tabs).toBe(false);
  await app.advance(1000);
  await app.settle(() => fireEvent.click(screen.getAllByRole('button', { name: /^IMG/ })[0] as HTMLElement));
  await app.advance(1000);
  for (const { id } of (await app.controls.readPosts({})).slice(2)) await app.controls.deletePosts({ post: id });
  await app.advance(65_000);
  list.scrollTop = 0;
  await app.settle(() => fireEvent.scroll(list));
  await app.pressBack();
  await app.advance(1000);
  expect([list.closest('[inert]'), bars().tabs]).toEqual([null, true]);
});

const pause: Act = async (app) => {
  await app.settle(() => app.phone.appState.set('background'));
  await app.settle(() => app.phone.appState.set('active'));
};
const openThird = (name: RegExp) => (app: TestApp) =>
  app.settle(() => fireEvent.click(screen.getAllByRole('button', { name })[2] as HTMLElement));

test.each<[string, Edition, open: Act, tops: readonly number[], leave: Act, meanwhile: Act, comeBack: Act]>([
  [
    'a file, with fewer files above',
    'crh',
    (app) => app.press('Open Full'),
    [1000, 2000],
    (app) => app.press('Open File 21.txt'),
    async ({ controls }) => {
      for (const name of ['File 1.txt', 'File 2.txt']) await controls.deleteItem({ item: `Full/${name}` });
    },
    (app) => app.press(/^Close/),
  ],
  ['an album and another app', 'pvo', openAlbums, [1000, 2000], openThird(/^Trip/), pause, (app) => app.pressBack()],
  ['a post and another app', 'ulo', () => {}, [1000, 2000], openThird(/^IMG/), pause, (app) => app.pressBack()],
  [
    'the photos, with more albums above',
    'crh',
    openAlbums,
    [2000, 1700],
    (app) => app.press('Photos', 'tab'),
    ({ controls }) => controls.addAlbum({ name: 'New', photos: 1, albums: 6 }),
    openAlbums,
  ],
])(
  'the tab bar is as it was for whoever comes back from %s',
  async (...[, edition, open, tops, leave, meanwhile, comeBack]) => {
    const { app } = await startLong(edition);
    await open(app);
    const list = await scroll(app, ...tops);
    const wasShown = tops[0] === 2000;
    expect(bars().tabs).toBe(wasShown);
    await app.advance(1000);
    await leave(app);
    await app.advance(1000);
    await meanwhile(app);
    await app.advance(65_000);
    // A browser tells so when the list has followed its rows.
    if (list.scrollTop !== tops.at(-1)) await app.settle(() => fireEvent.scroll(list));
    await comeBack(app);
    await app.advance(1000);
    expect([list.closest('[inert]'), bars().tabs]).toEqual([null, wasShown]);
    await scroll(app, list.scrollTop - 100);
    expect(bars().tabs).toBe(true);
  },
);

test.each<[string, Edition, open: Act]>([
  ['the albums', 'pvo', openAlbums],
  ['the feed', 'ulo', () => {}],
  ['the photos', 'crh', (app) => app.press('Photos', 'tab')],
])('the tab bar is back for whoever unlocks the app deep in %s', async (_, edition, open) => {
  const { app } = await startLong(edition);
  await open(app);
  await scroll(app, 1000, 2000);
  await app.dispatch(app.actions.settingsActions.onPassCodeSet());
  await pause(app);
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), bars().tabs]).toEqual(['passcodeVerify', false]);
  await app.settle(() => app.nav.unlock());
  await app.advance(1000);
  expect(bars().tabs).toBe(true);
});

test.each<[string, Edition, open: Act]>([
  ['the albums', 'pvo', openAlbums],
  ['the feed', 'ulo', () => {}],
])(
  'for a moment after a return to the app the tab bar stays, wherever somebody scrolls in %s',
  async (_, edition, open) => {
    const { app } = await startLong(edition);
    await open(app);
    await scroll(app, 1000, 2000);
    expect(bars().tabs).toBe(false);
    await pause(app);
    await scroll(app, 2100, 2200);
    expect(bars().tabs).toBe(true);
    await app.advance(2000);
    await scroll(app, 2300, 2400);
    expect(bars().tabs).toBe(false);
  },
);

test.each<[string, Edition, open: Act]>([
  ['the albums', 'pvo', openAlbums],
  ['the photos', 'crh', (app) => app.press('Photos', 'tab')],
])('iPhone: a glance at the notifications leaves the tab bar as it was, deep in %s', async (_, edition, open) => {
  const { app } = await startLong(edition, 'ios');
  await open(app);
  await scroll(app, 1000, 2000);
  for (const state of ['inactive', 'active'] as const) await app.settle(() => app.phone.appState.set(state));
  expect(bars().tabs).toBe(false);
});

test('the tab bar returns when the list of photos gives way to its failure, or to a box that is out of reach', async () => {
  const { app } = await startScreens();
  const hideBar = async () => {
    await app.settle(() => app.nav.refresh({ hideTabBarProp: false }));
    await app.settle(() => app.nav.refresh({ hideTabBarProp: true }));
    expect(bars().tabs).toBe(false);
  };
  await app.press('Photos', 'tab');
  await hideBar();
  await app.controls.addFault({ match: 'filesSearch/mediaTime', status: 500, times: 1 });
  await app.dispatch(app.actions.media.onRefreshMedia());
  expect(bars().tabs).toBe(true);

  await app.press('Albums', 'tab');
  await hideBar();
  await app.controls.unplug();
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  expect(bars().tabs).toBe(true);
});

test('on ulo the title leads to the family once there is one, and news of the feed refresh it', async () => {
  const { app, change, toldBy } = await startScreens({
    edition: 'ulo',
    before: ({ box }) => box.controls.leaveOwnerAlone(),
  });
  const withFamily = (fields: object) => change({ familyTab: { posts: { ...app.state.familyTab.posts, ...fields } } });
  expect([has('heading', 'Kinfold'), has('button', 'Kinfold')]).toEqual([true, false]);
  await withFamily({ invitesCounter: 1, deviceUsersArray: [{ user_metadata: {} }] });
  await app.press('Kinfold');
  expect(app.nav.getCurrentScene()).toBe('familyDetails');
  await app.settle(() => app.nav.pop());

  await change({ notifications: { breadcrumbs: { [app.select(getCurrentDeviceID)]: { activity: 'activity' } } } });
  expect(within(screen.getByRole('tab', { name: 'Home' })).queryByTestId('breadcrumb')).toBeTruthy();
  expect(await toldBy(() => app.press('Home', 'tab'))).toEqual(
    expect.arrayContaining([SETTINGS.REMOVE_BREADCRUMBS, FAMILY_TAB.REFRESH]),
  );

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(3000);
  await withFamily({ invitesCounter: 1, deviceUsersArray: [] });
  await app.press('Kinfold');
  expect([app.nav.getCurrentScene(), !!app.phone.alert.shown]).toEqual(['activity', true]);
});

test.each([
  ['the phone has no network', (app: TestApp) => app.controls.setNetwork({ type: 'none' })],
  ['the box is off', (app: TestApp) => app.controls.unplug()],
] as const)('the dot of the feed stays for whoever presses it while %s', async (_, leave) => {
  const { app, change } = await startScreens({ edition: 'ulo' });
  const hasDot = () => !!within(screen.getByRole('tab', { name: 'Home' })).queryByTestId('breadcrumb');
  await change({ notifications: { breadcrumbs: { [app.select(getCurrentDeviceID)]: { activity: 'activity' } } } });
  await leave(app);
  await app.advance(30_000);
  await app.press('Home', 'tab');
  expect(hasDot()).toBe(true);

  await app.controls.setNetwork({ type: 'wifi' });
  await app.controls.plug();
  await app.advance(30_000);
  await app.press('Home', 'tab');
  expect(hasDot()).toBe(false);
});
