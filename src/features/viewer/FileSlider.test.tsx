import { fireEvent, screen, within } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import type { Setting, startApp } from '@/app/testing/startApp';
import { type Changes, startScreens } from '@/app/testing/startScreens';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { startShareTab } from '@/app/testing/starts/startShareTab';
import { INSTALL_SPROCKET_LINKS, SPROCKET_GUIDE_LINK } from '@/config/constants';
import type { SceneKey } from '@/config/sceneKeys';
import type { FileRecord } from '@/store/state/content/records';

const photo = (id: string, fields?: Partial<FileRecord>): FileRecord => ({
  id,
  name: id,
  extension: '.jpg',
  mimeType: 'image/jpeg',
  parentID: 'folder',
  image: { width: 4, height: 3, previewSourceHeight: 1080 },
  ...fields,
});
const FOOTAGE = { duration: 75.9, videoCodec: 'h264', width: 640, height: 360 };
const video = (id: string, facts?: FileRecord['video']) =>
  photo(id, { extension: '.mp4', mimeType: 'video/mp4', video: { ...FOOTAGE, ...facts } });
const pdf = photo('pdf', { extension: '.pdf', mimeType: 'application/pdf' });
const [a, b, c] = [photo('a'), photo('b'), photo('c')];

const OPEN_IN = 'Open in another app';

const shown = () => within(screen.getByTestId('shown-page'));
const shownName = () => shown().getByRole('img').getAttribute('aria-label');
const buttons = () => [...(screen.queryByTestId('Actions for this item')?.querySelectorAll('button') ?? [])];
const buttonNames = () => buttons().map(({ textContent }) => textContent);
const question = () => screen.queryByRole('alertdialog')?.textContent;

/** Opens the first photo of the timeline. */
async function startViewer(setting?: Setting, { keepsTip = false } = {}) {
  const { app, change } = await startScreens({ photos: 4, ...setting });
  await app.controls.setPermission({ name: 'photo', status: 'authorized' });
  // The made-up files are not on the box, which is not to say so.
  await app.controls.addFault({ match: '/content', isSilent: true });
  await app.settle(() => app.nav.jump('mediaView'));
  await app.advance(500);
  const open = (selectedIdx = 0) => app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx }));
  await open();
  if (!keepsTip) await app.press(/^later/i);

  /** Puts the open viewer on a list of another scene. */
  async function show(target: SceneKey, files: readonly FileRecord[], changes?: Changes) {
    const { familyTab, search, sharedWithMe } = app.state;
    const post = { id: 'post', name: ' ', post: true, files } as const;
    await change({
      nav: { fileSliderTargetScene: target },
      albums: { available: true, selectedAlbumId: 'album', selectedAlbumFiles: files, selectedAlbumPageToken: '' },
      familyTab: { posts: { ...familyTab.posts, posts: [post], selectedPost: post.id } },
      search: { filesByGroup: { ...search.filesByGroup, files } },
      sharedWithMe: { albumItems: files as never, album: { ...sharedWithMe.album, id: 'shared' } as never },
    });
    if (changes) await change(changes);
  }

  /** The actions of a type since the start, by their payloads. */
  const told = (type: RegExp) => app.told.filter((each) => type.test(each.type)).map(({ payload }) => payload);
  const key = (name: string) => app.settle(() => fireEvent.keyDown(document.body, { key: name }));
  const choose = (option: string) => app.settle(() => app.phone.sheet.choose(option));
  const confirm = () => app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  async function menu(button: string) {
    await app.press(button);
    const options = app.phone.sheet.shown?.options;
    await app.settle(app.phone.sheet.close);
    return options;
  }
  async function pick(button: string, option: string) {
    await app.press(button);
    await choose(option);
  }
  const list = (files: readonly FileRecord[], changes?: Changes) => show('filesByGroupListView', files, changes);
  return { app, change, open, show, list, told, key, confirm, back: app.pressBack, menu, pick };
}

describe('paging', () => {
  test('three pages exist at most, and only a zoom or a running cast of what is on show locks them', async () => {
    const { app, change, list, key } = await startViewer();
    await list(Array.from({ length: 1000 }, (_, at) => photo(`p${at}`)));
    await key('ArrowLeft');
    await key('ArrowRight');
    expect([shownName(), screen.getAllByTestId('neighbour-page').length]).toEqual(['p1', 2]);

    await app.dispatch(app.actions.detailView.onMediaZoom(true));
    await key('ArrowRight');
    expect(shownName()).toBe('p1');
    await app.dispatch(app.actions.detailView.onMediaZoom(false));

    await change({ castMediaInfo: { chromecastPaused: false, videoId: 'p2' } });
    await key('ArrowRight');
    expect(shownName(), 'a cast that has ended').toBe('p2');
    await change({ castDeviceInfo: { chromecastConnected: true } });
    await key('ArrowRight');
    expect(shownName()).toBe('p2');
    await change({ castMediaInfo: { videoId: 'film' } });
    await key('ArrowRight');
    expect(shownName()).toBe('p3');
  });

  test('a list that changes keeps the file on show, a shorter one ends on its last, and an empty one closes', async () => {
    const { app, list, key, told } = await startViewer();
    await list([a, b]);
    await key('ArrowRight');
    await list([c, a, b]);
    expect([shownName(), app.state.fileSlider.selectedFileIndex]).toEqual(['b', 2]);
    await list([c, a]);
    expect([shownName(), app.state.fileSlider.selectedFileIndex]).toEqual(['a', 1]);

    await list([]);
    await app.advance(350);
    expect(app.nav.getCurrentScene()).toBe('mediaView');
    expect(told(/BACK$/).at(-1)).toBe('close-file-slider');
  });

  test('a zoomed photo stays so when newer ones arrive above it', async () => {
    const { app, list, key } = await startViewer();
    await list([a, b]);
    await key('ArrowRight');
    await app.dispatch(app.actions.detailView.onMediaZoom(true));
    await list([c, a, b]);
    await key('ArrowLeft');
    expect(shownName(), 'still zoomed').toBe('b');
  });

  test('a zoomed photo stays so when the one before it is gone at last', async () => {
    const { app, pick, confirm, key } = await startViewer();
    const [, second] = app.state.media.files as FileRecord[];
    await app.controls.addFault({ match: 'batch', delayMs: 6000, times: 1 });
    await pick('More', 'Delete');
    await confirm();
    await app.dispatch(app.actions.detailView.onMediaZoom(true));
    await app.advance(7000);
    await key('ArrowRight');
    expect(shownName(), 'still zoomed').toBe(second?.name);
  });

  test('a track with a cover lies between no two photos', async () => {
    const { app, open, idOf } = await startExplorer({ screens: true });
    for (const name of ['A.jpg', 'Z.jpg']) await app.controls.addItem({ kind: 'photo', folder: 'Music', name });
    await open('Music');
    await app.dispatch(app.actions.detailView.onItemSelectedById(await idOf('Music/A.jpg')));
    await app.advance(500);
    await app.settle(() => fireEvent.keyDown(document.body, { key: 'ArrowRight' }));
    expect(shownName()).toBe('Z.jpg');
  });

  test('a video plays on while the list grows before it, and ends when it leaves the list', async () => {
    const { app, list } = await startViewer();
    await app.controls.addFault({ match: 'checkOnly', status: 200 });
    await list([video('film'), a]);
    await app.press('Play video');
    await list([b, video('film'), a]);
    expect([app.phone.player.current?.paused, app.phone.player.loads.length]).toEqual([false, 1]);
    await list([b, a]);
    expect([app.phone.player.current, app.state.videoPlayer.fullScreenOpen]).toEqual([undefined, false]);
  });
});

describe('a long folder', () => {
  type App = Awaited<ReturnType<typeof startApp>>;

  /** Swipes on until the last photo, and gives its name. */
  async function toTheEnd(app: App) {
    const { getCurrentFiles } = await import('./state/currentFiles');
    const last = () => app.select(getCurrentFiles).length - 1;
    while (app.state.fileSlider.selectedFileIndex !== last()) {
      for (const selectedIdx of [last() - 1, last()]) {
        await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx, refresh: true }));
        await app.advance(1000);
      }
    }
    return shownName();
  }

  test('of somebody else is shown to its end, also after a page that did not come', async () => {
    const { app, onNext } = await startShareTab();
    const add = (name: string) => app.controls.addItem({ ...onNext, folder: 'Allotment', kind: 'photo', name });
    for (let number = 100; number < 220; number++) await add(`Carrot ${number}.jpg`);
    await app.press('Open Allotment');
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
    await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
    expect(await toTheEnd(app)).toBe('Carrot 219.jpg');
  });

  test('has its last photo behind its first, whatever lies between them', async () => {
    const { app, open } = await startExplorer({
      screens: true,
      async before({ box: { controls } }) {
        await controls.fillFolder({ name: 'Papers', files: 1000 });
        for (const name of ['0.jpg', 'Z.jpg']) await controls.addItem({ folder: 'Papers', kind: 'photo', name });
      },
    });
    await open('Papers');
    await app.advance(1000);
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
    await app.advance(1000);
    expect(await toTheEnd(app)).toBe('Z.jpg');
  });
});

test('from a month that was jumped to the viewer goes on to the newest photo', async () => {
  const { app } = await startScreens({ photos: 900 });
  const newest = app.state.media.files?.[0]?.name;
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.dispatch(app.actions.media.onSetMtPaginationMonth({ month: app.state.media.MTG?.at(-1)?.maxTime ?? '' }));
  await app.advance(1000);
  await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 20 }));
  while (app.state.fileSlider.selectedFileIndex !== 0) {
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0, refresh: true }));
    await app.advance(1000);
  }
  expect(shownName()).toBe(newest);
});

test("the information of a photo in an album shows the album's link, and closes without the viewer", async () => {
  const { app, show, pick } = await startViewer();
  const albums = { selectedAlbumId: 'album', selectedAlbumFiles: [a], albumShared: true };
  await show('albumPage', [a], { albums });
  await pick('More', 'Info');
  expect(screen.getByTestId('public-link')).toBeTruthy();
  await app.press(/^close$/i);
  expect([screen.queryByRole('dialog'), shownName()]).toEqual([null, 'a']);
});

test('a photo is handed to the printer app, where the build offers that', async () => {
  const { app, pick, told } = await startViewer({ build: { FEATURE_FLAGS: { PRINT_WITH_SPROCKET: true } } });
  const { t } = await import('@/i18n/t');
  await pick('More', t('engagements.print-with-sprocket.title'));
  const [{ id, mimeType }] = app.state.media.files as [FileRecord];
  expect(told(/PRINT_PHOTO_WITH$/)).toEqual([{ id, mimeType }]);
});

test('the offers about the printer lead to its app and its guide, and leave the viewer open', async () => {
  const { app, back } = await startViewer({ os: 'ios' });
  const opened = vi.spyOn((await import('react-native')).Linking, 'openURL').mockResolvedValue(undefined);
  const { onShowInstallSprocket, onShowSprocketGuide } = app.actions.engagements;
  const answers = [
    [onShowInstallSprocket(true), back],
    [onShowInstallSprocket(true), () => app.press(/app store/i)],
    [onShowSprocketGuide(), () => app.press(/guide/i)],
  ] as const;
  for (const [offer, answer] of answers) {
    await app.dispatch(offer);
    expect(screen.getByRole('dialog')).toBeTruthy();
    await answer();
    expect([screen.queryByRole('dialog'), app.nav.getCurrentScene()]).toEqual([null, 'fileSlider']);
  }
  expect(opened.mock.calls).toEqual([[INSTALL_SPROCKET_LINKS.ios], [SPROCKET_GUIDE_LINK]]);
  opened.mockRestore();
});

test('the back button closes the tip for good, then a question, then the viewer; the phone turns only there', async () => {
  const { app, open, back, pick, told } = await startViewer({}, { keepsTip: true });
  const tip = () => screen.queryByRole('dialog', { name: 'Add a description' });
  expect(tip()).not.toBeNull();
  await back();
  expect(tip()).toBeNull();

  await pick('More', 'Delete');
  await back();
  expect([question(), app.nav.getCurrentScene()]).toEqual([undefined, 'fileSlider']);
  expect(app.box.phone.record.isHeldUpright).toBe(false);
  await back();
  expect([app.nav.getCurrentScene(), app.state.fileSlider.selectedFileIndex]).toEqual(['mediaView', null]);
  expect([told(/BROWSING_STARTED/).length, told(/BROWSING_ENDED/).length]).toEqual([1, 1]);
  expect(app.box.phone.record.isHeldUpright).toBe(true);

  vi.setSystemTime(Date.now() + 600_000);
  await open();
  expect(tip()).toBeNull();
});

test('the back button closes a notification’s conversation, and not the viewer beneath it', async () => {
  const { app, back } = await startViewer();
  const [fileGroupId] = await app.controls.addPosts({ photos: 1 });
  const item = { deviceId: app.box.world.box.id, fileGroupId, isPost: true };
  await app.dispatch(app.actions.interactions.onNotificationDetailedViewShow(item));
  const conversation = () => screen.queryByRole('dialog', { name: 'Conversation' });
  expect(conversation()).not.toBeNull();
  await back();
  expect([conversation(), app.nav.getCurrentScene()]).toEqual([null, 'fileSlider']);
});

test('a description that a link has left open does not lie over the next photo', async () => {
  const { app, open } = await startViewer();
  await app.press(/^description/i);
  expect(screen.queryByRole('dialog', { name: 'Description' })).not.toBeNull();
  await app.settle(() => app.nav.navToScene('activity'));
  await app.advance(500);
  await app.press('Photos', 'tab');
  await open(1);
  await app.advance(500);
  expect([screen.queryByRole('dialog'), shownName()]).toEqual([null, app.state.media.files?.[1]?.name]);
});

test('each kind of file gets its page', async () => {
  const { app, list, told, key } = await startViewer();
  const unseen = { image: {} };
  const cases = [
    [photo('large', { ...unseen, size: 52_428_800 }), false],
    [photo('too large', { ...unseen, size: 52_428_801 }), true],
    [photo('previewed', { size: 52_428_801 }), false],
    [photo('not looked into', { image: undefined }), false],
    [photo('raw, not looked into', { mimeType: 'image/x-adobe-dng', image: undefined }), true],
    [video('fine'), false],
    [video('no codec', { videoCodec: undefined }), true],
    [pdf, true],
  ] as const;
  await list(cases.map(([file]) => file));
  for (const [file, isUnsupported] of cases) {
    if (file.id === 'fine') expect(told(/UNSUPPORTED_VIDEO/), 'of a neighbour').toEqual([]);
    expect(!!shown().queryByText(OPEN_IN), file.id).toBe(isUnsupported);
    await key('ArrowRight');
  }
  await key('ArrowLeft');
  expect(told(/UNSUPPORTED_VIDEO/)).toHaveLength(1);

  await app.dispatch(app.actions.detailView.onMediaTap());
  await list([photo('song', { mimeType: 'audio/mpeg', image: undefined })]);
  expect(buttonNames(), 'the bars are back').toEqual(['Share', OPEN_IN, 'Save to phone', 'More']);
  await app.controls.setPermission({ name: 'photo', status: 'denied' });
  await app.settle(() => fireEvent.click(shown().getByText(OPEN_IN)));
  expect(app.phone.alert.shown?.message).toMatch(/^To open this, [\w ]+ needs access to your phone’s storage/);
  expect(told(/GET_OPEN_LINK$/)).toEqual([]);
});

test('a GIF moves, of which the box has only stills, unless its preview is the original already', async () => {
  const { app, list, key } = await startViewer();
  const gif = (height: number) =>
    photo(`${height}`, { mimeType: 'image/gif', image: { width: 498, height, previewSourceHeight: height } });
  await list([gif(498), gif(280), photo('still')]);
  const movesLater = async () => {
    await app.advance(500);
    const isMoving = !!shown().queryByTestId('original');
    await key('ArrowRight');
    return isMoving;
  };
  expect([await movesLater(), await movesLater(), await movesLater()]).toEqual([true, false, false]);
});

test('a video has its bars, though they were put away over the photo before it', async () => {
  const { app, list, key } = await startViewer({ os: 'ios' });
  await list([a, b, video('film')]);
  await app.dispatch(app.actions.detailView.onMediaTap());
  await key('ArrowRight');
  await app.advance(500);
  expect(buttonNames()).toEqual([]);
  await key('ArrowRight');
  expect(buttonNames()).toContain('Share');
});

test('the badge of a live photo plays its video once, and a turn of the page ends it', async () => {
  const { app, list, key } = await startViewer();
  await list([
    photo('live', { mimeTypes: ['image/jpeg', 'video/mp4'] }),
    photo('still', { mimeTypes: ['image/jpeg'] }),
  ]);
  expect(screen.getAllByTestId('live-photo')).toHaveLength(1);
  await app.press('LIVE');
  expect(app.phone.player.current?.source.uri).toMatch(/\/files\/live\/content\/1\?access_token=./);
  await app.settle(() => app.phone.player.current?.onEnd());
  expect(app.phone.player.current).toBeUndefined();

  await app.press('LIVE');
  await key('ArrowRight');
  expect([app.phone.player.loads.length, app.phone.player.current]).toEqual([2, undefined]);
});

test('a photo of a folder leads on to its renaming', async () => {
  const { app, pick } = await startViewer();
  await app.press('Close this view');
  await app.settle(() => app.nav.jump('activity'));
  const { id } = await app.controls.addItem({ kind: 'photo', folder: 'Recipes', name: 'Cake.jpg' });
  await app.dispatch(app.actions.files.onFolderSelected(await app.controls.findItem({ item: 'Recipes' })));
  await app.advance(500);
  await app.dispatch(app.actions.detailView.onItemSelectedById(id));
  await pick('More', 'Rename');
  await app.advance(250);
  expect(app.nav.getCurrentScene()).toBe('fileRename');
  expect(screen.getByDisplayValue('Cake')).toBeDefined();
});

describe('deleting', () => {
  test('the box deletes the file that the question was about, whatever the list has done meanwhile', async () => {
    const { app, list, pick, confirm } = await startViewer();
    const [first, second] = app.state.media.files as [FileRecord, FileRecord];
    await pick('More', 'Delete');
    expect(question()).toMatch(/Delete 1 item\?It will be permanently deleted from .* for all users\.DELETE/);
    await list([second]);
    await confirm();
    expect([app.state.files.has(first.id), app.state.files.has(second.id)]).toEqual([false, true]);
    await expect(app.controls.findItem({ item: first.id })).rejects.toThrow();

    await list([photo('shared', { publiclyShared: true })]);
    await pick('More', 'Delete');
    expect(question()).toMatch(/Delete shared item\?.*lose access.*conversations as well/);
  });

  test.each(['mediaView', 'filesByGroupListView'] as const)(
    'in %s the newest photo makes way at once, however late the box answers, and comes back when that refuses',
    async (scene) => {
      const { app, show, pick, confirm } = await startViewer();
      const photos = app.state.media.files as FileRecord[];
      await show(scene, photos);
      await app.controls.addFault({ match: 'batch', delayMs: 6000, status: 500, times: 1 });
      await pick('More', 'Delete');
      await confirm();
      expect(shownName()).toBe(photos[1]?.name);
      await app.advance(6000);
      expect([shownName(), app.state.fileSlider.selectedFileIndex]).toEqual([photos[1]?.name, 1]);
    },
  );

  test('a photo that is being deleted opens no other in its place', async () => {
    const { app, back } = await startViewer();
    await back();
    const { id = '', name = '' } = app.state.media.files?.[2] ?? {};
    await app.controls.addFault({ match: 'batch', isSilent: true });
    // As the explorer does.
    await app.dispatch(app.actions.files.onDeleteSelected(id));
    await app.press(name);
    expect(app.nav.getCurrentScene()).toBe('mediaView');
  });

  test('in an album a file only leaves it: the cover is replaced, a conversation asks twice, the last takes the album', async () => {
    const { show, pick, confirm, told } = await startViewer();
    await show('albumPage', [a, b], { albums: { selectedAlbumPreviewID: 'a' } });
    await pick('More', 'Remove');
    await confirm();
    expect(told(/EDIT_ALBUM$|DELETE_FILES_FROM_ALBUM$/)).toEqual([{ heroShot: 'b' }, ['a']]);

    await show('albumPage', [photo('a', { reactions: [{ name: 'love', count: 1 }] })]);
    await pick('More', 'Remove');
    await confirm();
    expect(question()).toContain('remove all its conversations');
    expect(told(/DELETE_FILES_FROM_ALBUM$/)).toHaveLength(1);
    await confirm();
    expect(told(/EDIT_ALBUM$|DELETE_FILES_FROM_ALBUM$|DELETE_ALBUM$/).slice(2)).toEqual([['a']]);

    await show('albumPage', [a]);
    await pick('More', 'Remove');
    expect(question()).toContain('Remove this album?');
    await confirm();
    expect(told(/DELETE_ALBUM$/)).toHaveLength(1);
    expect(told(/BACK$/).at(-1)).toBe('close-file-slider');
    expect(told(/DELETE_SELECTED$/)).toEqual([]);
  });

  test('in a post of the family it leaves the post, and a refusal is told', async () => {
    const { app, show, pick, menu, confirm, told } = await startViewer({ edition: 'ulo', os: 'ios' });
    const { t } = await import('@/i18n/t');
    const isPostable = async () => (await menu('Share'))?.includes(t('family-tab.post-to-kinfold'));
    expect(await isPostable()).toBe(true);
    await show('activity', [a]);
    // The only offer to describe something is that on the post's card, beneath the viewer.
    expect(screen.getByText('Add a description…').closest('article')).not.toBeNull();
    expect(await isPostable()).toBe(false);
    await app.controls.addFault({ match: 'fileGroups/post/files/a', status: 403 });
    await pick('More', 'Remove');
    await confirm();
    expect(told(/REMOVE_FILE_FROM_FAMILY_POST$|DELETE_SELECTED$/)).toEqual([{ postId: 'post', itemId: 'a' }]);
    expect(app.toasts().at(-1)).toBe(t('something-went-wrong'));
  });

  test('the only photo of a post takes along what was said of the post, so it is asked about twice', async () => {
    const { app, change, show, pick, confirm, told } = await startViewer({ edition: 'ulo' });
    const removals = () => told(/REMOVE_FILE_FROM_FAMILY_POST$/).length;
    async function remove(...files: readonly FileRecord[]) {
      await show('activity', files);
      const { posts } = app.state.familyTab;
      const talkedOf = posts.posts?.map((post) => ({ ...post, count: files.length, commentsCount: 2 })) ?? null;
      await change({ familyTab: { posts: { ...posts, posts: talkedOf } } });
      await pick('More', 'Remove');
      await confirm();
    }
    await remove(a, b);
    expect(removals()).toBe(1);

    await remove(c);
    expect(question()).toContain('remove all its conversations');
    expect(removals()).toBe(1);
    await confirm();
    expect(removals()).toBe(2);
  });

  test('what the bar of a cast opens over the feed lies in no post, and its menu says "Delete" for what deletes it', async () => {
    const { app, back, pick } = await startViewer({ edition: 'ulo' });
    const { id = '' } = app.state.media.files?.[0] ?? {};
    await back();
    await app.settle(() => app.nav.jump('activity'));
    await app.dispatch(app.actions.detailView.onItemSelectedByIdChromecastRemote(id));
    await app.advance(500);
    await pick('More', 'Delete');
    expect(question()).toContain('Delete 1 item?');
  });
});

describe('the toolbar', () => {
  test('offers what the file, its place and the rights allow', async () => {
    const { show, list, menu } = await startViewer({ edition: 'pvo' });
    await list([photo('linked', { publiclyShared: true })]);
    expect(buttonNames()).toEqual(['Share', 'Add to album', 'Delete', 'Save to phone', 'More']);
    expect(await menu('More')).toEqual(expect.arrayContaining(['Delete shared link', OPEN_IN, 'Delete']));
    expect(await menu('More')).not.toContain('Rename');

    await list([photo('read-only', { storageType: 'filesystem', storageID: 'unknown' })]);
    expect(buttonNames()).toEqual(['Add to album', 'Info', OPEN_IN, 'Save to phone']);
    expect(screen.queryByText('Add a description…')).toBeNull();

    await list([pdf]);
    expect(buttonNames()).toEqual(['Share', 'Delete', OPEN_IN, 'More']);
    await show('sharedAlbumPage', [video('theirs')]);
    expect(buttonNames()).toEqual([]);
    expect(['1:15', 'Add a description…'].map((text) => !!screen.queryByText(text))).toEqual([true, true]);
  });

  test('takes the next press while a slow line still brings a link, and none once the sheet is open', async () => {
    const { app, pick } = await startViewer();
    await app.controls.addFault({ match: '/v1/shares/', delayMs: 6000 });
    await pick('Share', 'Send link (view only)');
    await app.advance(1000);
    await app.press('More');
    expect(app.phone.sheet.shown?.options).toContain('Delete');
    await app.settle(() => app.phone.sheet.close());
    await app.advance(5000);
    await app.press('More');
    expect(app.phone.sheet.shown).toBeUndefined();
  });

  test('an imported album keeps its files, and a reaction is given or taken back', async () => {
    const { app, show, menu, told } = await startViewer();
    await show('albumPage', [a, b]);
    await app.press('Like', 'checkbox');
    await show('albumPage', [photo('a', { myReactions: ['love'] }), b]);
    await app.press('Like', 'checkbox');
    const reaction = { fileGroupId: 'album', fileId: 'a', reactionName: 'love', path: 'albumPage' };
    expect([told(/CREATE_FILE_REACTION$/), told(/DELETE_FILE_REACTION$/)]).toMatchObject([[reaction], [reaction]]);

    const imported = { id: 'album', name: 'Album', cloudFilesystemID: 'cloud', cloudProvider: 'dropbox' };
    await show('albumPage', [a, b], { albums: { albums: [imported] } });
    expect(await menu('More')).not.toContain('Remove');
    expect(screen.queryByText('Add a description…')).toBeNull();
  });

  test('leads on to a search by tag, and says so when it is offline', async () => {
    const { app, change, list, menu, told } = await startViewer({ build: { FEATURE_FLAGS: { SHOW_TAGS: true } } });
    await list([photo('a', { autoTags: ['dog', 'sea'] })], { connectionInfo: { isOnline: false } });
    expect(await menu('More')).toBeUndefined();
    expect(app.phone.alert.shown).toBeDefined();

    await change({ connectionInfo: { isOnline: true } });
    await app.press('Search by tag');
    expect(screen.getByTestId('dog').textContent).toBe('dog,');
    await app.press('sea', 'link');
    expect([app.nav.getCurrentScene(), told(/SEARCH_STRING_CHANGED$/).at(-1)]).toEqual(['activity', 'sea']);
  });
});
