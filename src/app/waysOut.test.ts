// iOS has no back button, so every page needs a control that leads on or back.
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startScreens } from '@/app/testing/startScreens';
import type { Edition } from '@/config/build';
import { type SceneKey, sceneKeys } from '@/config/sceneKeys';
import { hasScene, sceneOf } from '@/navigation/router/sceneTable';

/** What nobody can leave by a control, and why nobody has to. */
const STAYS: Partial<Record<SceneKey, string>> = {
  fullScreenSpinner: 'closes by itself when the work is done',
  multiDeviceSwitchSpinner: 'closes by itself when the other box has answered',
  onboardingAllDone: 'opens the tabs after three seconds',
  secondaryUserApproved: 'is opened by nothing',
  splash: 'makes way as soon as the app has started',
};

/** Pages that a single edition opens. */
const OWN: Partial<Record<SceneKey, Edition>> = { fileExplorer: 'ulo', selectUploadFolderPage: 'pvo' };

/**
 * A string has to match a button's whole accessible name, because `open` wraps it in `^` and `$`.
 * A pattern is used as it stands and may match part of a name.
 */
type Press = string | RegExp;
const SETTINGS: readonly Press[] = ['Menu', /^(App s|S)ettings$/];
const BOX: readonly Press[] = [...SETTINGS, /^Open the settings for/];

/** The presses that lead from the tabs to a page. Where an edition lacks one, the page is opened as the app does it. */
const WAYS: Partial<Record<SceneKey, readonly Press[]>> = {
  about: [...SETTINGS, 'Open about page'],
  account: ['Menu', /^Account, /],
  appLanguagePage: [...SETTINGS, /^Language/],
  backup: [...SETTINGS, /^Auto backup/],
  device: BOX,
  fileExplorer: ['Menu', /^Files/],
  openSourceLicenses: [...SETTINGS, 'Open about page', /open.source/i],
  pip: [...SETTINGS, /^Analytics/],
  settings: SETTINGS,
  shareTab: ['Menu', /^Shared/],
  themesPage: [...SETTINGS, 'Theme'],
  users: [...BOX, /^Show who uses/],
  zephOnBoarding: [...SETTINGS, 'Add another ulo'],
  soreloOnBoarding: [...SETTINGS, 'Add another device'],
  zephWifiInfo: [...BOX, /^Network/],
};

/** By these a page is left, the first that it has. The rest answer a question or lead on. */
const CONTROLS: readonly RegExp[] = [
  /^(back|cancel|close)\b/i,
  /^(skip|(maybe )?later|ok|got it)\b/i,
  /^(don’t share|reject|link back|menu|try again|sign out|sign in|continue)\b/i,
];

/**
 * Takes the first button whose name matches and that can be pressed. A disabled match is passed
 * over, so a greyed-out control does not count as a way out.
 */
const enabled = (name: RegExp) =>
  screen
    .queryAllByRole('button', { name })
    .find((button) => button.ariaDisabled !== 'true' && !button.matches(':disabled'));

/**
 * The last heading in the document, or undefined where there is none. The test compares it before
 * and after a press.
 */
const heading = () => screen.queryAllByRole('heading').at(-1)?.textContent;

/**
 * The order of `CONTROLS` decides, not the order on the page: with both "Continue" and "Back" on
 * show, "Back" is taken. Undefined if no pattern finds an enabled button.
 */
const controlOnShow = () => CONTROLS.map(enabled).find(Boolean);

/**
 * Follows the presses of `WAYS` and stops at the first button that is absent or disabled. If the
 * scene is not reached by then, or has no entry, it navigates there directly.
 */
async function open(app: TestApp, scene: SceneKey) {
  for (const name of WAYS[scene] ?? []) {
    const button = enabled(name instanceof RegExp ? name : new RegExp(`^${name}$`));
    if (!button) break;
    await app.settle(() => button.click());
    await app.advance(600);
  }
  if (app.nav.getCurrentScene() === scene) return;
  // The presses may have stopped with the menu still open, which would lie over the page and offer
  // its own buttons.
  await app.settle(app.nav.drawerClose);
  await app.settle(() => app.nav.navToScene(scene));
  await app.advance(600);
}

/** Opens the song, the photo or the shared album that a page is about. */
const ABOUT: Partial<Record<SceneKey, (app: TestApp) => unknown>> = {
  audioPlayer: (app) =>
    app.settle(() => app.nav.navToScene('audioPlayer', { selectedFile: { id: 'song', name: 'Song.mp3' } })),
  async fileSlider(app) {
    await app.settle(() => app.nav.jump('mediaView'));
    await app.dispatch(app.actions.detailView.onItemSelected({ selectedIdx: 0 }));
  },
  // The page is opened while a picking of images is under way, so that has to be started first.
  // `open` finds no entry in `WAYS` for it and navigates directly.
  async selectUploadFolderPage(app) {
    await app.settle(() => app.nav.navToScene('albumsTab'));
    await app.dispatch(app.actions.imagePicker.onStartedPickingImages());
    await open(app, 'selectUploadFolderPage');
    await app.press('On it');
  },
  async sharedAlbumPage(app) {
    await open(app, 'shareTab');
    await app.press('Open A weekend at the lake');
  },
};

/**
 * Scenes with a `kind` are left out; the ones without it are walked through below.
 */
const SCENES = Object.values(sceneKeys).filter((scene) => hasScene(scene) && !sceneOf(scene).kind);

test('every screen has a place among the scenes, or nothing could open it', async () => {
  const { screens } = await import('./screens');
  expect(Object.keys(screens).filter((name) => !hasScene(name))).toEqual([]);
});

test.each(['ulo', 'crh', 'pvo'] as const)(
  'on %s',
  async (edition) => {
    const { app } = await startScreens({
      edition,
      os: 'ios',
      async before({ box: { controls } }) {
        await controls.addNeighbours({ withShares: true });
        await controls.setDrive({ isPlugged: true });
      },
    });
    // Failures are gathered instead of thrown, so one run names all the scenes that fail.
    const stuck: string[] = [];
    // A scene that `OWN` does not list falls back to the current edition and so equals it:
    // `fileExplorer` runs on ulo alone, `about` on all three.
    for (const scene of SCENES.filter((each) => (OWN[each] ?? edition) === edition)) {
      // One app serves the whole loop, and the control of an earlier scene may have signed the
      // user out.
      if (app.nav.getCurrentScene() === 'landing' && scene !== 'landing') {
        await app.signIn();
        await app.advance(3000);
      }
      // Each scene starts from the same place, whatever the one before has left open.
      await app.settle(() => app.nav.reset('overlay'));
      await app.settle(() => app.nav.navToScene('activity'));
      await (ABOUT[scene] ?? ((started) => open(started, scene)))(app);
      const opened = app.nav.getCurrentScene();
      if (opened !== scene) stuck.push(`${scene} did not open, but ${opened}`);
      // A page with several steps can move on within one scene, and then only its heading tells
      // that the press had an effect.
      const before = heading();
      const control = controlOnShow();
      const name = control?.ariaLabel || control?.textContent;
      if (control) await app.settle(() => control.click());
      // Short enough for the pages that leave by themselves: `onboardingAllDone` has had 600 +
      // 1500 = 2100 ms by now, less than its three seconds, and still counts as staying.
      await app.advance(1500);
      const isLeft = app.nav.getCurrentScene() !== scene || heading() !== before || !!app.phone.alert.shown;
      // `in` binds tighter than `===`, so this reports both mismatches: a page that should be left
      // and was not, and a page listed in `STAYS` that was. Without a control the name reads
      // "undefined".
      if (isLeft === scene in STAYS) stuck.push(`${scene} by ${name}`);
      // An alert counts as an answer to the press, but has to be gone before the next scene opens.
      // Its first button closes it.
      if (app.phone.alert.shown)
        await app.settle(() => app.phone.alert.press(app.phone.alert.shown?.buttons?.[0]?.text ?? ''));
      app.nav.unlock();
    }
    expect(stuck).toEqual([]);
  },
  300_000,
);
