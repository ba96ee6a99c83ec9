/*
 * Checks the information page on two levels. The helpers that word its lines are called directly
 * with small literals, and the page itself runs inside a whole app that talks to a simulated box.
 * The page tests share one course: startInfo brings up the app and finds the item, the test then
 * sets faults or state, and only after that does it call open, because the page begins to ask as
 * soon as it is open. Time is moved on by hand with app.advance, so retries and delayed steps
 * happen only when a test lets them.
 */
import { screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startScreens } from '@/app/testing/startScreens';
import type { UserRecord } from '@/store/state/app/users';
import { partner } from '../../../../simulator/family';
import { addressOf, getExposureTime, getFileCameraInfo } from './facts';
import { generateMapBasedOnLatLong } from './mapPage';

// Below one second the value becomes a rounded fraction: 1 / 0.3 is 3.33, hence 1/3. From one
// second on it is rounded whole, so 2.5 reads 3. Zero has no reading and gives undefined, which
// keeps a division by zero out of the text.
test('exposure times read as photographers write them', () => {
  expect([0.004, 0.3, 1, 2.5, 0].map(getExposureTime)).toEqual(['1/250', '1/3', '1', '3', undefined]);
});

// A picture with nothing but a width yields two empty lines, and both are filtered out. The focal
// length is fixed to two decimals, so 4.2 becomes 4.20. In the last row the video branch is taken
// first, which is why the aperture of 2 does not appear.
test.each([
  [{}, []],
  [{ image: { width: 4 } }, []],
  [{ image: { aperture: 1.8 } }, ['ƒ/1.8']],
  [{ image: { cameraModel: 'N5', focalLength: 4.2, isoSpeed: 100 } }, ['N5', '4.20mm ISO100']],
  [{ image: { aperture: 2 }, video: { videoCodec: 'h264', duration: 8 } }, ['Properties: h264 8']],
])('the camera section of %j', (file, lines) => expect(getFileCameraInfo(file)).toEqual(lines));

// The second row drops the street because there is no city to put it in. The third is empty
// although city and state are known, since a missing country ends the matter before any line is
// built.
test.each([
  [
    { city: 'Visby', state: 'Gotland', country: 'Sweden', revLookup: { street: 'Strandgatan' } },
    'Strandgatan Visby\nGotland Sweden',
  ],
  [{ country: 'Sweden', revLookup: { street: 'Strandgatan' } }, 'Sweden'],
  [{ city: 'Visby', state: 'Gotland' }, ''],
])('the address of %j', (place, address) => expect(addressOf(place)).toBe(address));

// The string is cast to a number to get past the type check, as a value read from a file could.
// Each bad value is tried in both positions, since either one alone must stop the page from being
// made. The good pair shows that longitude comes first in the script.
test('only numbers get into the script of the map', () => {
  expect(generateMapBasedOnLatLong(57.6, 18.3)).toContain('[18.3, 57.6]');
  for (const bad of ['1]);alert(1)//', Number.NaN, Number.POSITIVE_INFINITY] as number[])
    expect([generateMapBasedOnLatLong(bad, 1), generateMapBasedOnLatLong(1, bad)]).toEqual([undefined, undefined]);
});

/**
 * A function rather than a constant, so each use searches the dialog as it is now. It throws when
 * the page is not open, so a bare call already proves that it is.
 */
const page = () => within(screen.getByRole('dialog', { name: 'Info' }));
/**
 * The list is not drawn while the spinner shows, and getByTestId throws then. An empty result
 * therefore also means that loading has ended.
 */
const people = () =>
  within(page().getByTestId('people-with-access'))
    .queryAllByRole('img')
    .map((each) => each.getAttribute('aria-label'));

/**
 * Puts the app into the folder of the item without opening the page. The folder is the path up to
 * its first slash: 'Recipes/Cinnamon buns.pdf' gives 'Recipes'.
 */
async function startInfo(path: string) {
  const { app, change } = await startScreens();
  await app.controls.addMeridianPhoto();
  const id = await app.controls.findItem({ item: path });
  await app.dispatch(
    app.actions.files.onFolderSelected(await app.controls.findItem({ item: path.replace(/\/.*/, '') })),
  );
  // Left to the caller, so that faults and state are in place before the first request goes out.
  const open = () => app.dispatch(app.actions.fileInfo.onOpenFileInfoScene(id));
  return { app, change, id, open };
}

// The viewer's target scene still says albumPage and the album is shared with nobody but has a
// link. If the page took any of this for its own, the people would be missing and the link would
// show.
test('a file tells its path and its people, whatever album was seen before', async () => {
  const { app, change, open } = await startInfo('Recipes/Cinnamon buns.pdf');
  await change({
    nav: { fileSliderTargetScene: 'albumPage' },
    albums: { albumShared: true, albumSharedWithUsers: [] },
  });
  await open();
  // Exactly one name may stand before Recipes, so a folder named after the person's id would fail
  // the match.
  expect(page().getByText(/^[^/]+\/Recipes\/Cinnamon buns\.pdf$/)).toBeTruthy();
  expect([people().sort(), page().queryByTestId('public-link')]).toEqual([['Jonas Lindholm', 'Mira Lindholm'], null]);
  await app.press(/^close$/i);
  expect([app.nav.getCurrentScene(), app.state.fileInfo.fileId]).toEqual(['activity', '']);
});

// The list in the store belongs to the item 'other', so it must not be shown for this one.
test("when the box tells nothing, the spinners end and another item's people stay away", async () => {
  const { app, change, id, open } = await startInfo('Recipes/Cinnamon buns.pdf');
  await app.controls.addFault({ match: '/ancestors', status: 403 });
  await app.controls.addFault({ match: '/granting', status: 403 });
  const peopleWithAccessList = [{ user_id: 'ada', email: 'ada@example.com' } as UserRecord] as never;
  await change({ peopleWithAccess: { item: { id: 'other' }, peopleWithAccessList } });
  await open();
  expect([people(), !!page().getByText('Couldn’t load the folder')]).toEqual([[], true]);
  // Only the id changes here and the list stays. Now that it matches the open item the same list
  // is used, and a person without a name is labelled by the email address.
  await change({ peopleWithAccess: { item: { id } } });
  expect(people()).toEqual(['ada@example.com']);
});

// Three cases in a row: a passing failure of the box, a time without a network, and a refusal. The
// first two mend themselves while the page stays open, the last is not asked about again.
test('what could not be told at first is there without the page being opened again, unless the box has refused', async () => {
  const { app, open } = await startInfo('Recipes/Cinnamon buns.pdf');
  const FAILED = 'Couldn’t load the folder';
  // Each fault holds for one request, so the retry gets a proper answer.
  for (const match of ['/ancestors', '/granting']) await app.controls.addFault({ match, status: 502, times: 1 });
  await open();
  expect([people(), !!page().queryByText(FAILED)]).toEqual([[], true]);
  await app.advance(10_000);
  expect([people().length, !!page().queryByText(FAILED)]).toEqual([2, false]);

  await app.controls.setNetwork({ type: 'none' });
  await open();
  await app.advance(30_000);
  expect(page().getByText(FAILED)).toBeTruthy();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(10_000);
  expect([people().length, !!page().queryByText(FAILED)]).toEqual([2, false]);

  await app.press(/^close$/i);
  await app.controls.addFault({ match: '/ancestors', status: 403 });
  await open();
  const asked = () => app.box.requests('/ancestors').length;
  // Counted after the page has opened, so its own first request is included and only later ones
  // would raise the number.
  const before = asked();
  await app.advance(60_000);
  expect(asked()).toBe(before);
});

// Both faults stay in force, so retries are still due when the first person logs out. The count is
// taken after the partner has signed in, and twenty seconds are twice the time in which the test
// above sees a retry succeed.
test('the next person does not ask for what the page of the one before could not tell', async () => {
  const { app, open } = await startInfo('Recipes/Cinnamon buns.pdf');
  for (const match of ['/ancestors', '/granting']) await app.controls.addFault({ match, status: 502 });
  await open();
  await app.dispatch(app.actions.session.onLogout());
  await app.signIn(partner);
  const asked = () => app.box.requests('/ancestors').length + app.box.requests('/granting').length;
  const before = asked();
  await app.advance(20_000);
  expect(asked()).toBe(before);
});

test('a photo at longitude 0 has no place; one section is open at a time; a tag starts a search', async () => {
  const { app, open } = await startInfo('London/Greenwich.jpg');
  await open();
  expect(page().queryByRole('button', { name: 'Location' })).toBeNull();
  await app.press('Camera info');
  expect(page().getByText(/Norrsken N5/)).toBeTruthy();
  await app.press('Tags');
  expect(page().queryByText(/Norrsken N5/)).toBeNull();

  // The search starts from a timer that the tap sets, so the clock has to move again after the
  // click before the request can be seen.
  await app.advance(500);
  const [tag] = page().getAllByRole('link');
  await app.settle(() => tag?.click());
  await app.advance(1000);
  expect(app.box.requests('filesSearch/text').at(-1)?.address).toContain(tag?.textContent);
});

// An explorer scene would take the search as it is, but the page of shares has none, so the tag
// must lead elsewhere first. That is fileExplorer in the ulo edition and activity in the others.
test.each([
  ['pvo', 'activity'],
  ['crh', 'activity'],
  ['ulo', 'fileExplorer'],
] as const)('%s: a tag on the page of shares leads to a search, which the back button ends', async (edition, scene) => {
  const { app } = await startScreens({ edition });
  const photo = { id: 'photo', name: 'a.jpg', mimeType: 'image/jpeg', autoTags: ['harbour'] };
  await app.settle(() => app.nav.navToScene('shareTab'));
  // The photo is handed over with its id because it is not among the person's own files. Its
  // single tag lets getByRole find exactly one link.
  await app.dispatch(app.actions.fileInfo.onOpenFileInfoScene('photo', photo));
  await app.press('Tags');
  await app.advance(500);
  await app.settle(() => page().getByRole('link').click());
  await app.advance(1000);
  expect(app.nav.getCurrentScene()).toBe(scene);
  expect(screen.getByTestId('search-input')).toHaveProperty('value', 'harbour');
  await app.pressBack();
  // The first press of the back button ends the search and leaves the scene as it is.
  expect([app.nav.getCurrentScene(), app.state.fileExplorer.search.show]).toEqual([scene, false]);
});

// The language changes after the start, so the texts and numbers have to follow it at the time
// they are drawn.
test('sizes and the facts of a camera are written in the language of the app', async () => {
  const { app, open } = await startInfo('London/Greenwich.jpg');
  await app.dispatch(app.actions.settingsActions.onSetAppLang('de'));
  await open();
  const info = () => screen.getByRole('dialog', { name: 'Info' }).textContent;
  expect(info()).toMatch(/\d,\d\d [kM]B/);
  await app.press('Kamerainfos');
  expect(info()).toMatch(/ƒ\/\d,\d/);

  const { getFileCameraInfo: describe } = await import('./facts');
  // The numbers are joined before they are localised, so both decimal points in '29.97 12.5' must
  // turn into commas. The empty image is needed, as a file without one has no camera lines at all.
  const video = { videoCodec: 'h264', frameRate: 29.97, duration: 12.5 };
  expect(describe({ image: {}, video })).toEqual(['Eigenschaften: h264 29,97 12,5']);
});

test('on iOS the place is open from the start, with the street if the phone finds one', async () => {
  const { app, change } = await startScreens({ os: 'ios' });
  const image = { latitude: 57.6, longitude: 18.3, city: 'Visby', country: 'Sweden' };
  await change({ files: app.state.files.set('photo', { id: 'photo', name: 'a.jpg', mimeType: 'image/jpeg', image }) });
  // Each call opens the page afresh and closes it again, so the second lookup starts anew.
  async function addressWith(findAddress: typeof app.phone.findAddress) {
    app.phone.findAddress = findAddress;
    await app.dispatch(app.actions.fileInfo.onOpenFileInfoScene('photo'));
    await app.advance(1000);
    const shown = page().getByText(/Visby/).textContent;
    await app.press(/^close$/i);
    await app.advance(1000);
    return shown;
  }
  expect(await addressWith(async () => ({ street: 'Strandgatan' }))).toBe('Strandgatan Visby\nSweden');
  // A lookup that never ends must not hold back the city and country. It comes second, so a street
  // left over from the first call would show up here.
  expect(await addressWith(() => new Promise(() => {}))).toBe('Visby\nSweden');
});

// The page can stand as a scene or as a layer over the viewer, and each has to go away by its own
// means when another item is opened from outside.
test.each(['a page of its own', 'a page over a document'])(
  'a photo that is opened by a notification is not covered by what told of another file: %s',
  async (where) => {
    const { app, open } = await startInfo('Recipes/Cinnamon buns.pdf');
    if (where === 'a page of its own') await open();
    else {
      await app.press('Open Cinnamon buns.pdf');
      await app.press('Info');
    }
    expect(page()).toBeTruthy();
    // As a tapped notification does.
    await app.settle(() => app.nav.navToScene('mediaView'));
    await app.dispatch(app.actions.detailView.onItemSelectedById(app.state.media.files?.[0]?.id ?? ''));
    await app.advance(500);
    // Both are checked, since a layer could still cover the viewer though the scene is the right
    // one.
    expect(app.nav.getCurrentScene()).toBe('fileSlider');
    expect(screen.queryByRole('dialog', { name: 'Info' })).toBeNull();
  },
);
