/*
 * Leads through the timeline, the viewer, video and casting, the search, albums and a box without
 * photos, and passes every scene reached to `expectPresentable`. Most scenes are reached as a
 * person would, by pressing named buttons; the printing offer is dispatched to the store. Escape,
 * Back and Cancel matter as much as the openings, since each test goes on in the same page and
 * needs the former layer gone.
 */
import { ENGAGEMENTS } from '../../src/store/types/app/engagements';
import { expectPresentable } from '../support/accessibility';
import { beginAlbum, confirm } from '../support/albums';
import { button, choose, findFile, openApp, openPhotos, openViewer, photos, press, skipUntil } from '../support/app';
import { dispatch } from '../support/store';
import { expect, test } from '../support/test';

test.slow();

/**
 * Passed for scenes whose controls lie over a photo or video and not over a plain background.
 */
const ON_PICTURE = { isOnPicture: true };

test('the timeline and the viewer', { tag: '@pictures' }, async ({ page }) => {
  await openApp(page);
  await openPhotos(page);
  await expectPresentable(page, 'timeline');
  await press(page, 'Go to a date');
  await expectPresentable(page, 'timeline-months');
  // Closes the list of months through the history, which leaves the timeline itself open.
  await page.goBack();
  await press(page, /^select/i);
  // In selection mode this click marks the photo. The same click further down, after Cancel, opens
  // the viewer.
  await photos(page).first().click();
  await expectPresentable(page, 'timeline-selection');
  await press(page, 'Add to album');
  await expectPresentable(page, 'albums-choice');
  await press(page, 'Cancel');

  await openPhotos(page);
  await photos(page).first().click();
  // A tip covers the viewer on this first opening. It gets a scene of its own and is then put off,
  // so that the bare viewer can follow.
  await expect(button(page, /^Later$/i)).toBeVisible();
  await expectPresentable(page, 'viewer-tip');
  await press(page, /^Later$/i);
  await expectPresentable(page, 'viewer', ON_PICTURE);
  await press(page, /^Description/);
  await expectPresentable(page, 'viewer-description', ON_PICTURE);
  await page.keyboard.press('Escape');
  // Shows the offer without meeting the conditions under which the app would make it by itself.
  await dispatch(page, { type: ENGAGEMENTS.SHOW_INSTALL_SPROCKET_APP, payload: true });
  await expectPresentable(page, 'viewer-printing');
  await press(page, /^Later$/i, /^More$/);
  await expectPresentable(page, 'viewer-menu');
  await choose(page, 'Info');
  await expect(button(page, 'Location')).toBeVisible();
  await expectPresentable(page, 'viewer-info');
});

test('a video, and the TV', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.addSamples();
  await openViewer(page, await findFile(page, 'Samples', 'Stored.mp4'));
  await expectPresentable(page, 'video', ON_PICTURE);
  // Pause appears once the video runs, so the second press waits for the playback to begin and
  // then freezes the picture.
  await press(page, 'Play video', 'Pause');
  await expectPresentable(page, 'video-paused', ON_PICTURE);
  await page.keyboard.press('Escape');
  await press(page, 'Cast');
  await choose(page, 'Living room TV');
  await press(page, 'Play video');
  // Asks the simulated TV itself, because the app's screen could claim a playback that was not
  // started.
  await expect.poll(async () => (await controls.readTv()).isOn).toBe(true);
  // Reports a playing state at position 4 from the TV's side, to which the app has to respond with
  // its casting view.
  await controls.playOnTv({ state: 'playing', position: 4 });
  await expect(page.getByText('Playing on Living room TV')).toBeVisible();
  await expectPresentable(page, 'casting', ON_PICTURE);
  // Leaves the viewer while the TV goes on, which is when the small bar takes over the controls.
  await page.keyboard.press('Escape');
  await expect(button(page, 'Play or pause')).toBeVisible();
  await expectPresentable(page, 'casting-bar');
});

test('the search', { tag: '@pictures' }, async ({ page, controls }) => {
  // The photos and the album are seeded in quantity so that the groups are long enough to offer
  // Show more for places and albums.
  await controls.seedPhotos({ photos: 300 });
  await controls.addAlbum({ name: 'Trip', photos: 300, albums: 9 });
  await openApp(page);
  await press(page, /^Search$/);
  await skipUntil(button(page, 'Uppsala, Sweden'));
  await expectPresentable(page, 'search');
  await press(page, /^Show more, Location/);
  await expect(page.getByTestId('groups-page')).toBeVisible();
  await expectPresentable(page, 'search-places');
  await press(page, 'Uppsala, Sweden');
  await expect(button(page, /^Show more, Albums/)).toBeVisible();
  await expectPresentable(page, 'search-place');
  await press(page, /^Show more, Albums/);
  await expect(page.getByTestId('group-albums-page')).toBeVisible();
  await expectPresentable(page, 'search-place-albums');
  // Three steps undo the three openings: from the albums of the place to the place, then to the
  // places, then to the search page.
  await press(page, /^Back/, /^Back/, /^Back/);

  const field = page.getByTestId('search-input');
  // Types key by key, as suggestions belong to a search that is still being written. The later
  // searches fill the field at once and send it with Enter.
  await field.pressSequentially('up');
  await skipUntil(page.getByTestId('search-suggestions'));
  await expectPresentable(page, 'search-suggestions');
  await field.fill('IMG');
  await field.press('Enter');
  await skipUntil(button(page, /^Open IMG/).first());
  await expectPresentable(page, 'search-results');
  await field.fill('zzz');
  await field.press('Enter');
  // The count is retried until the results of the former search are gone, so the empty scene is
  // not judged too early.
  await expect(button(page, /^Open IMG/)).toHaveCount(0);
  await expectPresentable(page, 'search-nothing');
});

test('albums', { tag: '@pictures' }, async ({ page }) => {
  await openApp(page);
  await page.getByRole('tab', { name: 'Albums' }).click();
  await expectPresentable(page, 'albums');
  await beginAlbum(page);
  // Both conditions must hold for one element: a photo that is also a checkbox, which leaves out
  // photos that cannot be marked.
  const cells = photos(page).and(page.getByRole('checkbox'));
  for (const at of [0, 1, 2]) await cells.nth(at).click();
  await expectPresentable(page, 'album-photos');
  await press(page, 'Create album');
  await page.getByRole('textbox').fill('Summer at the lake');
  await expectPresentable(page, 'album-name');
  // Two confirmations lie between the name and the choice of a cover, so this line is repeated on
  // purpose.
  await confirm(page);
  await confirm(page);
  // Picks the second photo, index 1, as the cover.
  await page.getByTestId('album-grid').getByRole('checkbox').nth(1).click();
  await expectPresentable(page, 'album-cover');
  await press(page, 'Continue');
  await confirm(page);
  await page.getByTestId('input-for-item-description').fill('A week of sun');
  await expectPresentable(page, 'album-description');
  await press(page, /^Done$|^Continue$/i);
  await skipUntil(page.getByText('Album created'));
  await expectPresentable(page, 'album');
  await press(page, 'Album options');
  await choose(page, 'Remove items');
  await page.getByTestId('album-grid').getByRole('checkbox').first().click();
  await expectPresentable(page, 'album-selection');
});

test('a box without photos', { tag: '@pictures' }, async ({ page, controls }) => {
  await controls.seedPhotos({ photos: 0 });
  // Removing the photos is not enough for the empty album scene, so the albums are deleted one
  // after another, from a list read once before the loop.
  for (const { id } of await controls.readAlbums({})) await controls.deleteAlbum({ album: id });
  await openApp(page);
  await page.getByRole('tab', { name: 'Photos' }).click();
  await expectPresentable(page, 'timeline-empty');
  await page.getByRole('tab', { name: 'Albums' }).click();
  await expectPresentable(page, 'albums-empty');
  await press(page, 'Menu');
  await expectPresentable(page, 'drawer');
  await press(page, /^Shared/);
  await expectPresentable(page, 'shared-empty');
});
