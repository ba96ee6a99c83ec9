/*
 * Shows when a new album or post is taken back because no picture of it arrived, and when it
 * stays. Each test prepares the app with startGroup, adds a fault that refuses or slows the
 * uploads, calls make, moves the clock on and reads the file counts with made. The fault has to
 * come before make, or the pictures would meet no hindrance.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startUploading } from '@/app/testing/starts/startUploading';
import { t } from '@/i18n/t';

const MINUTE = 60_000;

async function startGroup(kind: string, setting?: Setting) {
  const { app, library, stage } = await startUploading({ edition: 'ulo', photos: 6, ...setting });
  // Noted before make runs, so that made leaves out the groups that the library already had.
  const known = new Set(library.groups.keys());
  const items = [await stage('a.jpg'), await stage('b.jpg')];
  const { albums, importItems } = app.actions;
  return {
    app,
    make: () =>
      app.dispatch(
        kind === 'an album'
          ? albums.onCreateAlbum('Lake\b', undefined, items, 'Albums', '', 'Lake')
          : importItems.onImportAndCreatePost({ items }),
      ),
    /** How many files each new group holds. */
    made: () => [...library.groups.values()].filter(({ id }) => !known.has(id)).map(({ files }) => files.size),
  };
}

const KINDS = ['an album', 'a post'];

test.each(KINDS)('%s does not stay empty when the box refuses its pictures', async (kind) => {
  const { app, make, made } = await startGroup(kind);
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 403 });
  await make();
  // The minute covers the refused uploads and the 5 s that removeLeftovers waits after their end.
  await app.advance(MINUTE);
  expect([made(), app.state.albums.albums ?? [], app.state.familyTab.posts.uploadingPosts]).toEqual([[], [], null]);
});

test.each(KINDS)('%s keeps the picture that has arrived before the others are cancelled', async (kind) => {
  const { app, make, made } = await startGroup(kind);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 4000 });
  await make();
  // Each picture takes 4 s, so at 7 s the first is in and the second still under way, which leaves
  // one file.
  await app.advance(7000);
  await app.dispatch(app.actions.uploads.onCancelUploadsStarted());
  await app.advance(MINUTE);
  expect(made()).toEqual([1]);
});

test.each(KINDS)('%s whose pictures end with the session goes at the next sign-in', async (kind) => {
  const { app, make, made } = await startGroup(kind);
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await make();
  await app.advance(5000);
  // removeLeftovers stops early during a sign-out, so the empty group is left to the run that the
  // next sign-in sets off.
  await app.dispatch(app.actions.session.onLogout());
  await app.advance(MINUTE);
  await app.signIn();
  await app.advance(MINUTE);
  expect(made()).toEqual([]);
});

test('an album whose pictures are refused stays when the person puts photos of the box into it', async () => {
  const { app, make, made } = await startGroup('an album');
  await app.controls.addFault({ match: '/content', method: 'PUT', status: 403 });
  await make();
  // Stops short of the 5 s pause, so the album still exists and can be found by its name.
  await app.advance(4000);
  const album = (await app.controls.readAlbums({})).find(({ name }) => name === 'Lake\b');
  // The addition lasts from 4 s to 7 s, so it is still unanswered when the pause ends at about 5
  // s.
  await app.controls.addFault({ match: '/files/', method: 'PUT', isPart: true, delayMs: 3000 });
  const photos = app.state.media.files?.map(({ id }) => id) ?? [];
  await app.dispatch(app.actions.albums.onAddFilesToAlbum(photos, album?.id));
  await app.advance(MINUTE);
  expect(made()).toEqual([6]);
});

test('whoever cancels the pictures of a new album is not told that it can’t be opened', async () => {
  const { app, make, made } = await startGroup('an album', { screens: true });
  await app.press('Albums', 'tab');
  await app.controls.addFault({ match: '/content', method: 'PUT', delayMs: 20_000 });
  await make();
  await app.advance(5000);
  await app.dispatch(app.actions.uploads.onCancelUploadsStarted());
  await app.advance(10_000);
  expect([made(), screen.queryByText(t('share-tab-error-occurred-title'))]).toEqual([[], null]);
});
