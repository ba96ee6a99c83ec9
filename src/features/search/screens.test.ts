/*
 * Drives the search of a running app against a simulated box: typing, the search key, suggestions,
 * and the page of a place with its photos and albums. Each test starts through startSearch, which
 * opens the search and returns the means to type and submit. Requests are counted by parts of
 * their address, and faults delay or fail chosen ones. Time moves only through app.advance, so the
 * waits leave room for delayed input, retries and polling.
 */
import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { giveSize, startScreens } from '@/app/testing/startScreens';
import { t } from '@/i18n/t';
import type { Item } from '../../../simulator/library/items';

/**
 * Parts of the addresses that ask for the files and for the albums of a group. They serve both to
 * match faults and to count requests.
 */
const [FILES, ALBUMS] = ['/filesSearch/locationGroup', '/fileGroupsSearch/'];

/**
 * Opens the search with its field ready. More photos are asked for where a test needs a second
 * page or a list long enough to scroll.
 */
async function startSearch({ photos = 120, isBoxKnown = true, locale = 'en-US' } = {}) {
  giveSize();
  const { app } = await startScreens({
    photos,
    device: { locale },
    // Holds back the answer about the person's devices for five seconds, so the search can be used
    // before the boxes are known.
    before: ({ box }) => isBoxKnown || box.controls.addFault({ match: '/device/v1/user/', delayMs: 5000 }),
  });
  if (!isBoxKnown) await app.restart();
  await app.settle(() => fireEvent.click(screen.getByTestId('search-button')));
  await app.advance(500);
  // Looked up anew at each use, because the field may have been drawn again since.
  const field = () => screen.getByTestId('search-input');
  return {
    app,
    type: (value: string) => app.settle(() => fireEvent.change(field(), { target: { value } })),
    submit: () => app.settle(() => fireEvent.keyDown(field(), { key: 'Enter' })),
  };
}

// 'ci ' is three characters long, yet the hint appears, so the blank at its end does not count
// towards the three.
test('only the search key looks for files, and not for two letters', async () => {
  const { app, type, submit } = await startSearch();
  await type('ci ');
  await submit();
  expect(screen.getByText(t('file-explorer.at-least-3-characters'))).toBeTruthy();
  await type('cinnamon');
  await app.advance(600);
  // The text is long enough and 600 ms have gone by, but without the search key there is no
  // request for files.
  expect(app.box.requests('/filesSearch/text')).toEqual([]);
  await submit();
  await app.advance(600);
  expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
});

test('the search key looks for the whole text, though a busy phone has not drawn its last letter yet', async () => {
  const { app, type } = await startSearch();
  const { store } = await import('@/store/access');
  const field = screen.getByTestId<HTMLInputElement>('search-input');
  await type('cinnamo');
  // The last letter and the key fall into one act, so React has not drawn 'cinnamon' when the key
  // arrives and the field still holds 'cinnamo'. Taking the text from the field at that moment
  // would lose the letter.
  await app.settle(() =>
    act(() => {
      store.dispatch(app.actions.search.onAutoSearchStringChanged('cinnamon'));
      fireEvent.keyDown(field, { key: 'Enter' });
    }),
  );
  expect(field.value).toBe('cinnamon');
});

// The name holds a comma on purpose. Code that splits at commas would cut it, both as a search
// text and as a shown name.
test('what is found by its description has its whole name, and a name keeps its commas', async () => {
  const { app, type, submit } = await startSearch({ photos: 4 });
  const name = 'PXL_20260614_163045123, Elin and the cake.jpg';
  await app.controls.addItem({ kind: 'photo', name });
  await app.controls.changeItem({ item: name, description: 'Grandma turns eighty' });
  for (const text of ['grandma', '123, Elin']) {
    await type(text);
    await submit();
    await app.advance(1000);
    const shown = screen.getByTestId(`link-to-open-${name}`).textContent;
    // Found by its description, the file must show its full name. Found by a part of the name, it
    // need only show that part with the comma in it.
    expect(shown).toContain(text === 'grandma' ? name : text);
  }
});

// Nothing is submitted a second time. The search must wait by itself for the five seconds of the
// delay and then run.
test('a search that is quicker than the list of boxes finds its files once that has come', async () => {
  const { app, type, submit } = await startSearch({ photos: 4, isBoxKnown: false });
  await type('cinnamon');
  await submit();
  await app.advance(600);
  expect(app.box.requests('/filesSearch/text')).toEqual([]);
  await app.advance(8000);
  expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
});

test('who finds nothing is told so at once, though a busy box still looks for suggestions', async () => {
  const { app, type, submit } = await startSearch({ photos: 4 });
  // Twenty seconds is far beyond the one second after which the message is expected, so the
  // message cannot have waited for the suggestions.
  await app.controls.addFault({ match: 'GroupsSearch/', delayMs: 20_000 });
  await type('saffron');
  await submit();
  await app.advance(1000);
  expect(screen.getByText(t('file-explorer.no-results-found', { searchString: 'saffron' }))).toBeTruthy();
});

// Typing alone brings up the hint, and pressing it does what the search key does elsewhere in
// these tests.
test('the hint that names the search key searches, too, for who has no such key', async () => {
  const { app, type } = await startSearch();
  await type('cinnamon');
  await app.advance(600);
  await app.press(t('file-explorer.no-collections-press-search', { searchString: 'cinnamon' }), 'link');
  await app.advance(600);
  expect(screen.getByTestId('link-to-open-Cinnamon buns.pdf')).toBeTruthy();
});

test('the photos of a place have a footer and a share menu of their own', async () => {
  const { app } = await startSearch();
  expect(app.state.appTheme.appThemeEnabled).toBe(true);
  await app.press(/^Uppsala/);
  await app.press(t('edit-and-organize').toUpperCase());
  await app.settle(() => fireEvent.click(screen.getAllByRole('checkbox')[0] as Element));
  // The order of the buttons is part of the check, since the whole list is compared.
  const footer = within(screen.getByRole('toolbar')).getAllByRole('button');
  expect(footer.map(({ textContent }) => textContent)).toEqual([
    t('share'),
    t('delete'),
    t('album-add-to-existing'),
    t('save-to-device'),
  ]);
  await app.press(t('share'));
  expect(app.phone.sheet.shown?.options).toEqual([t('send-link'), t('send-copy')]);
});

// 'pp' is too short for a search for files but is enough to suggest Uppsala, so suggestions match
// inside a name and have no such lower limit.
test('a suggested place is retried without albums, loses a month, and is forgotten on leaving', async () => {
  const { app, type } = await startSearch();
  await type('pp');
  await app.controls.addFault({ match: FILES, status: 404, times: 1 });
  await app.press('Uppsala');
  await app.press(t('zeph.retry'));
  // Two requests for files are the failed one and its retry. No request for albums may go out
  // while the files have not come, nor after the retry.
  expect([app.box.requests(FILES).length, app.box.requests(ALBUMS).length]).toEqual([2, 0]);

  // One entry per photo, cut to the year and month of its date.
  const months = () => app.state.search.filesByGroup.files?.map(({ image }) => image?.date?.slice(0, 7));
  const before = months() ?? [];
  await app.press(t('edit-and-organize').toUpperCase());
  await app.settle(() => fireEvent.click(screen.getAllByRole('button', { name: /^Select all/ })[0] as Element));
  await app.press(t('delete'));
  await app.settle(() => fireEvent.click(screen.getByTestId('button-confirm-modal')));
  await app.advance(500);
  // The first 'Select all' belongs to the first month, so exactly the photos of that month go and
  // the rest keep their order.
  expect(months()).toEqual(before.filter((month) => month !== before[0]));

  await app.press(t('search-button-cancel'));
  await app.advance(1000);
  // Undefined rather than an empty list: leaving drops the result instead of emptying it.
  expect(months()).toBeUndefined();
});

// With 400 photos the place has more than one page. The fault matches only requests that carry a
// page token, so the first page loads and the next one fails.
test('the photos of a place stay on show when a further page fails, which can be tried again', async () => {
  const { app } = await startSearch({ photos: 400 });
  await app.press('Uppsala, Sweden');
  const shown = () => app.state.search.filesByGroup.files?.length ?? 0;
  const before = shown();
  await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
  // Dispatched directly, in place of scrolling to the end of the list.
  await app.dispatch(app.actions.search.onThresholdReachedFilesFromGroups());
  expect(screen.getByTestId('group-files')).toBeTruthy();
  await app.press(t('zeph.retry'));
  expect(shown()).toBeGreaterThan(before);
});

// The list is taken off the screen while there is no network, so the position has to be kept
// outside it and put back when a new list is drawn.
test('the photos of a place stay where they were scrolled to through a moment without a network', async () => {
  const { app } = await startSearch({ photos: 400 });
  await app.press('Uppsala, Sweden');
  const list = () => screen.queryByTestId('group-files');
  await app.settle(() => {
    const shown = screen.getByTestId('group-files');
    shown.scrollTop = 1500;
    fireEvent.scroll(shown);
  });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  expect(list()).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect(list()?.scrollTop).toBeGreaterThan(1000);
});

// The place lies beneath the information page when the language changes, so it has to survive a
// redrawing that happens while it is out of sight.
test('the photos of a place are still there after the phone has changed its language behind the facts of one', async () => {
  const { app } = await startSearch();
  await app.press('Uppsala, Sweden');
  await app.settle(() => app.nav.navToScene('fileInfo'));
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  await app.advance(3000);
  await app.settle(() => app.nav.pop());
  await app.advance(3000);
  expect(screen.getByTestId('group-files')).toBeTruthy();
});

test('found files stay where they were scrolled to through a moment without a network, and a new search begins at its top', async () => {
  const { app, type, submit } = await startSearch({ photos: 400 });
  // Looked up at each use, as the element is replaced when the network is lost and found again.
  const list = () => screen.queryByTestId('file-explorer-list');
  const search = async (text: string) => {
    await type(text);
    await submit();
    await app.advance(2000);
  };
  await search('IMG');
  await app.settle(() => {
    const shown = screen.getByTestId('file-explorer-list');
    shown.scrollTop = 3000;
    fireEvent.scroll(shown);
  });
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(2000);
  expect(list()).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  expect(list()?.scrollTop).toBe(3000);
  // The second text repeats the very first search. A position remembered by text alone would bring
  // back 3000 here instead of 0.
  for (const text of ['IMG_20', 'IMG']) {
    await search(text);
    expect(list()?.scrollTop).toBe(0);
  }
});

test('who looks into a folder that was found comes back to its place among the results', async () => {
  const { app, type, submit } = await startSearch({ photos: 4 });
  // Sixty folders, 1960 to 2019, make the list long enough to scroll by 1000.
  for (let year = 1960; year < 2020; year++) await app.controls.addItem({ kind: 'folder', name: `Summer ${year}` });
  await type('Summer');
  await submit();
  await app.advance(2000);
  const list = screen.getByTestId('file-explorer-list');
  await app.settle(() => {
    list.scrollTop = 1000;
    fireEvent.scroll(list);
  });
  await app.settle(() => fireEvent.click(screen.getAllByRole('button', { name: /^Open Summer/ })[10] as Element));
  await app.advance(1000);
  await app.press('Go up one folder');
  await app.advance(1000);
  // The list is fetched again here because the one held above may have been replaced on the way
  // into the folder and back.
  expect(screen.getByTestId('file-explorer-list').scrollTop).toBe(1000);
});

// A refresh that loaded only the first page would miss the new photo, as its date puts it near the
// end of the second.
test('a pull brings the photos of a place that have come since, however old they are', async () => {
  const { app } = await startSearch({ photos: 400 });
  await app.press('Uppsala, Sweden');
  await app.dispatch(app.actions.search.onThresholdReachedFilesFromGroups());
  const shown = () => app.state.search.filesByGroup.files?.map(({ id }) => id) ?? [];
  const { content } = app.box.world.box;
  // Copies a photo from near the end of what is loaded, without its id, so the new one gets an id
  // of its own but the same old date.
  const { id: _, ...old } = content.tree.find(shown().at(-2)) as Item;
  const scan = content.create({ ...old, name: 'Scan.jpg' });
  await app.dispatch(app.actions.search.onRefreshFilesFromGroup());
  expect(shown()).toContain(scan.id);
});

// The field keeps the blanks as typed, while the search and the suggestions work without them.
test('a text is found with the blanks that a keyboard leaves around it', async () => {
  const { app, type, submit } = await startSearch();
  await type(' cinnamon ');
  expect(screen.getByTestId<HTMLInputElement>('search-input').value).toBe(' cinnamon ');
  await submit();
  await app.advance(1000);
  expect(screen.getByRole('button', { name: 'Open Cinnamon buns.pdf' })).toBeTruthy();
  // The matching part of the name is an element of its own, or getByText would not find 'Cinnamon'
  // apart from the rest.
  expect(screen.getByText('Cinnamon').style.fontWeight).toBe('700');
  await type('uppsala ');
  expect(screen.getByRole('button', { name: 'Uppsala' })).toBeTruthy();
});

// The album is a real one of the place whose cover and files are then taken out of the store, so
// its name is all that is left to draw.
test('an album without a cover is there by its name', async () => {
  const { app } = await startSearch();
  await app.controls.addAlbum({ name: 'Lately', photos: 100 });
  await app.press('Uppsala, Sweden');
  const { albumsByGroup } = app.state.search;
  const albums = albumsByGroup.albums?.map(({ previewFile: _, files: __, ...album }) => album) ?? null;
  const { onLoadedState } = await import('@/store/rootReducer');
  // Puts back the whole search state with only the albums changed, so the place that is open stays
  // open.
  await app.dispatch(onLoadedState({ search: { ...app.state.search, albumsByGroup: { ...albumsByGroup, albums } } }));
  expect(screen.getByRole('button', { name: 'Lately' })).toBeTruthy();
});

test('a tile shows its albums, which make way in select mode, where the photos are counted', async () => {
  const { app } = await startSearch();
  await app.controls.addAlbum({ name: 'Lately', photos: 100 });
  await app.press('Uppsala, Sweden');
  // Must be found once before it may be missing, otherwise a wrong pattern would pass the second
  // check.
  const heading = () => screen.queryByRole('heading', { name: /^Albums \(\d+\)$/ });
  expect(heading()).not.toBeNull();
  await app.press(t('edit-and-organize').toUpperCase());
  expect(heading()).toBeNull();
  expect(screen.getByRole('heading', { name: '0 items selected' })).toBeTruthy();
});

// The language comes from the phone at the start here, not from a setting changed later.
test('the albums of a place are headed in the language of the app', async () => {
  const { app } = await startSearch({ locale: 'de-DE' });
  await app.press('Uppsala, Sweden');
  expect(screen.getByRole('heading', { name: /^Alben \(\d+\)$/ })).toBeTruthy();
});

// Neither action names an album. Both work on the one that is open, so it has to be pressed before
// each of them.
test('an album of a place has its new name there, and is gone once it is deleted', async () => {
  const { app } = await startSearch();
  await app.controls.addAlbum({ name: 'Lately', photos: 100 });
  await app.press('Uppsala, Sweden');
  await app.press('Lately');
  await app.dispatch(app.actions.albums.onMediaEditAlbum({ name: 'Spring' }));
  await app.pressBack();
  await app.advance(1000);
  expect(screen.queryByRole('button', { name: 'Lately' })).toBeNull();
  await app.press('Spring');
  await app.dispatch(app.actions.albums.onDeleteAlbum());
  await app.pressBack();
  await app.advance(1000);
  // The scene is checked as well, because the button would also be missing if the back button had
  // left the place altogether.
  expect([app.nav.getCurrentScene(), screen.queryByRole('button', { name: 'Spring' })]).toEqual([
    'filesByGroupListView',
    null,
  ]);
});

// Ending the selection puts the cross that leaves the place where the first cross was, so the
// second tap of a double tap would land on it.
test('who taps the cross of a selection twice still sees the photos of the place', async () => {
  const { app } = await startSearch();
  await app.press('Uppsala, Sweden');
  await app.press(t('edit-and-organize').toUpperCase());
  await app.advance(1000);
  for (const [name, detail] of [
    [t('cancel'), 1],
    [t('search-button-cancel'), 2],
  ] as const) {
    // detail is the number of clicks in a row, as a browser reports it. The second click carries 2
    // and comes 200 ms later, and that is what marks it as part of the first.
    await app.settle(() => fireEvent.click(screen.getByRole('button', { name }), { detail }));
    await app.advance(200);
  }
  expect(app.nav.getCurrentScene()).toBe('filesByGroupListView');
});

// The changes are made at the box and not through the app, so nothing is dispatched here. A minute
// is given for the app to notice each of them by itself.
test('an open place shows what another phone does to its albums', async () => {
  const { app } = await startSearch();
  const album = await app.controls.addAlbum({ name: 'Lately', photos: 100 });
  await app.press('Uppsala, Sweden');
  await app.controls.changeAlbum({ album, name: 'Spring' });
  await app.advance(60_000);
  expect(screen.queryByRole('button', { name: 'Lately' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Spring' })).toBeTruthy();

  const covers = () => app.state.search.albumsByGroup.albums?.map(({ previewFile }) => previewFile?.id) ?? [];
  const [gone = '', ...others] = covers();
  await app.controls.deleteItem({ item: gone });
  await app.advance(60_000);
  // The album whose cover was deleted has none now, while the others keep theirs in the same
  // order.
  expect(covers()).toEqual([undefined, ...others]);

  await app.controls.deleteAlbum({ album });
  await app.advance(60_000);
  expect(screen.queryByRole('button', { name: 'Spring' })).toBeNull();
});

// Both places are called Nora and differ only in their country, so removing by city alone would
// take the two of them.
test('a place that has lost its last photo takes no other one of its name along', async () => {
  const { app, type } = await startSearch();
  const [here, there] = ['Sweden', 'Finland'].map((country) => ({ city: 'Nora', country, province: '', fileCount: 2 }));
  // Not a failure but a fixed answer: with status 200 and a body, the fault supplies the list of
  // places itself.
  await app.controls.addFault({ match: '/locationGroups/', status: 200, body: { locationGroups: [here, there] } });
  await app.dispatch(app.actions.search.onRefreshLocationGroups());
  await type('');
  await app.dispatch(app.actions.search.onDeleteFileGroup({ city: 'Nora', country: 'Sweden', province: '' }));
  expect(screen.queryByRole('button', { name: 'Nora, Sweden' })).toBeNull();
  expect(screen.getByRole('button', { name: 'Nora, Finland' })).toBeTruthy();
});
