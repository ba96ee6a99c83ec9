/*
 * Drives the viewer's state through a started explorer with six photos. The first two tests go to
 * the media page, let time pass so that its list is there, then dispatch actions and read the
 * selection back through selectors. The other two need no page: they hand made-up records to
 * `getItemOf` and compare the addresses and sizes that come out.
 */
import { expect, test } from 'vitest';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import type { FileRecord } from '@/store/state/content/records';

/**
 * The viewer's modules are imported after the explorer has started; an import at the top of the
 * file would run before it.
 */
async function start() {
  const explorer = await startExplorer({ photos: 6 });
  return { ...explorer, ...(await import('./currentFiles')), ...(await import('./items')) };
}

test('a photo of the timeline opens at its place, also from the cached page, and a deletion steps back', async () => {
  const { app, getCurrentFiles, getSelectedFile } = await start();
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.advance(500);
  const photos = app.state.media.files ?? [];
  // The third photo, so that a step back from index 2 to 1 differs from the fallback to 0.
  const id = photos[2]?.id ?? '';
  await app.dispatch(app.actions.detailView.onItemSelectedById(id));
  expect(app.select(getSelectedFile).id).toBe(id);

  const { state } = app;
  // Both the file map and the media list are emptied, so the ids must come from what else the
  // state holds.
  const atStart = { ...state, files: state.files.clear(), media: { ...state.media, files: undefined } };
  expect(getCurrentFiles(atStart).map((file) => file.id)).toEqual(photos.map((file) => file.id));

  // No success is dispatched: asking is enough to shorten the list to five and select the photo
  // before.
  await app.dispatch(app.actions.files.onDeleteSelected(id));
  expect(app.select(getCurrentFiles)).toHaveLength(5);
  expect(app.select(getSelectedFile).id).toBe(photos[1]?.id);
});

test('a zoom ends with its photo, and outlasts the end of any other', async () => {
  const { app, getSelectedFile } = await start();
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.advance(500);
  await app.dispatch(app.actions.detailView.onItemSelectedById(app.state.media.files?.[2]?.id ?? ''));
  // Has to follow the selection, which resets the zoom.
  await app.dispatch(app.actions.detailView.onMediaZoom(true));
  const { id = '' } = app.select(getSelectedFile);
  // The order matters: the other id has to find the zoom still on, and the photo's own id then
  // ends it.
  for (const [gone, isZoomed] of [
    ['other', true],
    [id, false],
  ] as const) {
    await app.dispatch(app.actions.files.onDeleteSucceeded({ meta: { ids: [gone] } }));
    expect(app.state.fileSlider.zoomed).toEqual({ isZoomed });
  }
});

test('each kind of file gets its item, and a shared one the addresses of its own box', async () => {
  const { app, getItemOf, fitToScreen } = await start();
  const itemOf = (file: object) =>
    app.select(getItemOf)({ id: 'f', name: 'F', mimeType: 'image/jpeg', ...file } as FileRecord);
  const image = { width: 4000, height: 3000 };
  // A `video` field outweighs the image type, and an image with the type of a document is still a
  // plain file.
  expect(
    [{ image }, { image, video: {} }, { image, mimeType: 'application/pdf' }, { audio: {} }].map(
      (file) => itemOf(file).type,
    ),
  ).toEqual(['image', 'video', 'file', 'file']);
  const network = { proxyURL: 'https://other.example' };
  const there = { uri: expect.stringMatching(/^https:\/\/other\.example\//) };
  expect(itemOf({ image, network })).toMatchObject({ previewSource: there, source1080H: there, originalSource: there });
  expect(itemOf({ video: {}, network })).toMatchObject({ source: { baseUrl: network.proxyURL }, width: 0, height: 0 });

  const screen = { width: 800, height: 400 };
  // Height is the tighter limit: 400 / 1080 is about 0.37, and 1920 times that is 711.
  expect(fitToScreen({ width: 1920, height: 1080 }, screen)).toEqual({ width: 711, height: 400 });
  // What already fits is not enlarged.
  expect(fitToScreen({ width: 320, height: 240 }, screen)).toEqual({ width: 320, height: 240 });
});

test('a low or a very new photo is shown by its original, and a low video by a still that is no cropped square', async () => {
  const { app, getItemOf } = await start();
  const whole = '/content$';
  const network = { proxyURL: 'https://other.example' };
  const film = { mimeType: 'video/mp4', video: { duration: 3 } };
  // For photos the limit lies between 480 and 479: below it the original is taken. `fields` is
  // spread last, so `image: undefined` removes the image altogether. Videos get a sized still even
  // at 144.
  const cases = [
    [1080, {}, 'size=720h'],
    [480, {}, 'size=480h'],
    [479, {}, whole],
    [120, {}, whole],
    [0, { image: undefined }, whole],
    [300, { network }, `^https://other.example/.*${whole}`],
    [720, film, 'size=720h'],
    [360, film, 'size=480h'],
    [144, { ...film, network }, '^https://other.example/.*size=480h'],
  ] as const;
  for (const [previewSourceHeight, fields, address] of cases) {
    const image = { width: 1200, height: previewSourceHeight, previewSourceHeight };
    const item = app.select(getItemOf)({ id: 'f', name: 'F', mimeType: 'image/jpeg', image, ...fields });
    // An item with neither kind of source gives false here, which fails the comparison.
    const source = item.type === 'image' ? item.imageProperties.source : 'previewSource' in item && item.previewSource;
    expect(source, `${previewSourceHeight}`).toEqual({ uri: expect.stringMatching(address) });
  }
});
