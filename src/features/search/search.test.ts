/*
 * Runs the app under a test harness whose clock is moved by hand. A test dispatches what a screen
 * would, advances the clock so that waits and replies can happen, and then reads the store or the
 * recorded requests. A fault is added before the dispatch whose request it has to hit, since it
 * works by matching the address. The times are therefore part of what is tested: they place an
 * action before, during or after a request.
 */
import { expect, test } from 'vitest';
import { startApp } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { getFolderPageToken } from '@/store/selectors';

const TEXT = '/filesSearch/text';
/** The groups are the last thing that a sign-in asks for. */
const GROUPS_DUE = 10_100;

test('only the last text is sent, and a short one only in Chinese, Japanese or Korean', async () => {
  const { app, files, names } = await startExplorer();
  // URLSearchParams decodes the query, so 'a&b=c' comes back whole only if it was encoded when it
  // was sent.
  const sent = () => app.box.requests(TEXT).map(({ address }) => new URLSearchParams(address.split('?')[1]).get('q'));
  // With 600 ms for each, no text is overtaken by the next. 'ab' is missing from the expected list
  // though 'a&b=c' is there, and a single '猫' is enough. '𠀀' is one character but two UTF-16
  // units, so its length alone does not tell how short it is.
  for (const text of ['ab', '猫', '𠀀', '한', 'a&b=c']) {
    await app.dispatch(files.onSearchStringChanged(text));
    await app.advance(600);
  }
  // After 300 ms the next text comes before the one in hand is sent. 'cinnamon' has its 300 ms
  // here and 300 more below, 600 in all, and is the only one of the three to go out.
  for (const text of ['cin', 'cinn', 'cinnamon']) {
    await app.dispatch(files.onSearchStringChanged(text));
    await app.advance(300);
  }
  await app.advance(300);
  expect(sent()).toEqual(['猫', '𠀀', '한', 'a&b=c', 'cinnamon']);
  expect(names()).toEqual(['Cinnamon buns.pdf']);

  // One Latin letter is too short to be sent, so no reply will end this refresh. The flag has to
  // fall back all the same, or the list would show a spinner for good.
  await app.dispatch(files.onSearchStringChanged('c'));
  await app.dispatch(files.onRefreshRequested('search'));
  await app.advance(600);
  expect(app.state.fileExplorer.search.refreshing).toBe(false);
});

test('a text that ends in half an emoji is searched for, and suggests groups', async () => {
  const { app, files, names } = await startExplorer();
  await app.dispatch(files.onSearchStringChanged('cinnamon\ud83c'));
  await app.advance(600);
  expect(names()).toEqual(['Cinnamon buns.pdf']);
  await app.dispatch(app.actions.search.onAutoSearchStringChanged('Uppsala\ud83c'));
  expect(app.state.search.autoSearch.groups).toContainEqual(expect.objectContaining({ city: 'Uppsala' }));
});

test('results are paged, and a new text ends a page that is under way', async () => {
  const { app, files, names } = await startExplorer({ photos: 400 });
  await app.dispatch(files.onSearchStringChanged('IMG'));
  await app.advance(600);
  const firstPage = names()?.length ?? 0;
  await app.dispatch(files.onScrollThresholdReached('search'));
  // The second reach comes while the page of the first is under way and must not ask again: two
  // requests are the first page and one more.
  await app.dispatch(files.onScrollThresholdReached('search'));
  await app.advance(1200);
  expect(app.box.requests(TEXT)).toHaveLength(2);
  expect(names()?.length).toBeGreaterThan(firstPage);

  // The refresh is held for 2000 ms, so it is still pending after 600. The 3000 ms further on go
  // past its reply, which would show up in the names if it still counted.
  await app.controls.addFault({ match: TEXT, delayMs: 2000, times: 1 });
  await app.dispatch(files.onRefreshRequested('search'));
  await app.advance(600);
  expect(app.state.fileExplorer.search.pending).toBe(true);
  await app.dispatch(files.onSearchStringChanged('cinnamon'));
  await app.advance(3000);
  expect(names()).toEqual(['Cinnamon buns.pdf']);
});

test('a text that is still being typed is not searched for, though the end of the results before was reached', async () => {
  const { app, files } = await startExplorer({ photos: 400 });
  await app.dispatch(files.onSearchStringChanged('IMG'));
  await app.advance(600);
  // In the test before, reaching the end led to a second request. A count of one here means that
  // neither the next page of 'IMG' nor the text 'IMG_2' was asked for.
  await app.dispatch(files.onScrollThresholdReached('search'));
  await app.dispatch(app.actions.search.onAutoSearchStringChanged('IMG_2'));
  await app.advance(600);
  expect(app.box.requests(TEXT)).toHaveLength(1);
});

test('no result is passed over when one is deleted while the next page is on its way', async () => {
  const { app, files, names } = await startExplorer({ photos: 400 });
  const scroll = async () => {
    await app.dispatch(files.onScrollThresholdReached('search'));
    await app.advance(600);
  };
  const namesToEnd = async () => {
    // The loop ends once no page token is left, so it relies on a scroll bringing the list
    // forward.
    while (app.select((state) => getFolderPageToken(state, 'search'))) await scroll();
    return names();
  };
  await app.dispatch(files.onSearchStringChanged('IMG'));
  await app.advance(600);
  // The slow reply leaves time to delete the first result while the page is coming in. The later
  // search for 'IMG_' starts afresh after the deletion, so its full list shows what the first one
  // should have held.
  await app.controls.addFault({ match: TEXT, trickleMs: 2000, times: 1 });
  await scroll();
  await app.dispatch(files.onDeleteSelected(app.state.folders.get('search')?.first() ?? ''));
  await app.advance(2000);
  const found = await namesToEnd();
  await app.dispatch(files.onSearchStringChanged('IMG_'));
  await app.advance(600);
  expect(found).toEqual(await namesToEnd());
});

test('typing suggests groups under their headings, and one kind that fails leaves the other', async () => {
  const app = await startApp({ photos: 200 });
  await app.advance(GROUPS_DUE);
  const [{ city } = { city: '' }] = app.state.search.groups.locationGroups ?? [];
  // With the tags failing, what is left is one heading and the place itself.
  await app.controls.addFault({ match: 'tagGroupsSearch', status: 404 });
  await app.dispatch(app.actions.search.onAutoSearchStringChanged(city));
  expect(app.state.search.autoSearch).toMatchObject({
    show: true,
    requestOngoing: false,
    groups: [{ title: expect.stringMatching(/locations|places/i) }, { city }],
  });
  await app.dispatch(app.actions.search.onAutoSearchStringChanged(''));
  expect(app.state.search.autoSearch).toEqual({ show: false, requestOngoing: false, groups: null });
});

test('a group is paged to its end however often that is reached, and a deleted cover is replaced', async () => {
  const app = await startApp({ photos: 1500 });
  await app.advance(GROUPS_DUE);
  const { search, files } = app.actions;
  // toSorted sorts a copy, so the list in the store keeps its order.
  const largest = () => app.state.search.groups.tagGroups?.toSorted((a, b) => b.fileCount - a.fileCount)[0];
  const { name, fileCount = 0, files: [cover] = [] } = largest() ?? {};
  expect(fileCount).toBeGreaterThan(100);

  await app.dispatch(search.onGetFilesFromGroup({ name }, true));
  await app.controls.addFault({ match: 'filesSearch/tagGroup', delayMs: 200 });
  // Scrolls come 120 ms apart and replies are held for 200 ms, so some scrolls fall into a request
  // under way. The length shows that nothing was skipped, the size of the set that nothing came
  // twice.
  for (let scrolls = 0; scrolls < 20; scrolls++) {
    await app.dispatch(search.onThresholdReachedFilesFromGroups());
    await app.advance(120);
  }
  const shown = () => app.state.search.filesByGroup.files?.map(({ id }) => id);
  expect([shown()?.length, new Set(shown()).size]).toEqual([fileCount, fileCount]);

  await app.dispatch(files.onDeleteSelected(cover?.id ?? '', cover?.parentID));
  expect(shown()).toHaveLength(fileCount - 1);
  // The open group loses the file at once, while the cover in the list of groups is replaced
  // later, hence the wait.
  await app.advance(6100);
  expect(app.state.search.groups.tagGroups?.find((group) => group.name === name)?.files[0]?.id).not.toBe(cover?.id);

  // The group is closed while its refresh is still under way, and a late reply must not fill it
  // again.
  await app.dispatch(search.onRefreshFilesFromGroup());
  await app.dispatch(search.onClearFilesFromGroup());
  await app.advance(300);
  expect(shown()).toBeUndefined();
});

test('a photo that is deleted while those of its place are read again does not come back with the older list', async () => {
  const app = await startApp();
  await app.advance(GROUPS_DUE);
  const { city, country, province } = app.state.search.groups.locationGroups?.[0] ?? {};
  await app.dispatch(app.actions.search.onGetFilesFromGroup({ city, country, province }));
  const shown = () => app.state.search.filesByGroup.files?.map(({ id }) => id) ?? [];
  const [first = '', ...others] = shown();
  // The slow reply belongs to a list that was asked for before the deletion, so it may still hold
  // the deleted photo.
  await app.controls.addFault({ match: 'filesSearch/locationGroup', trickleMs: 2000, times: 1 });
  await app.dispatch(app.actions.search.onRefreshFilesFromGroup());
  await app.dispatch(app.actions.files.onDeleteSelected(first));
  await app.advance(3000);
  expect(shown()).toEqual(others);
});

test('a place shows none of the photos that were deleted one after the other', async () => {
  const app = await startApp();
  await app.advance(GROUPS_DUE);
  const place = () => app.state.search.groups.locationGroups?.[0];
  const { city, country, province } = place() ?? {};
  await app.dispatch(app.actions.search.onGetFilesFromGroup({ city, country, province }));
  const [first, second, third] = app.state.search.filesByGroup.files ?? [];
  // The second deletion comes 2000 ms after the first, before the groups have settled. In the end
  // the cover has to be the third photo, not the second.
  for (const file of [first, second]) {
    await app.dispatch(app.actions.files.onDeleteSelected(file?.id ?? '', file?.parentID));
    await app.advance(2000);
  }
  await app.advance(6000);
  expect([city, place()?.files[0]?.id]).toEqual([place()?.city, third?.id]);
});
