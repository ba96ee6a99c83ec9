// The way in: an account, a box, and the first run with its backup.
import { vi } from 'vitest';
import { getAppLaunched, getCurrentDeviceID, getToken } from '@/store/selectors';
import { newcomer, owner } from '../../../simulator/family';
import { HOME_PASSWORD } from '../../../simulator/wifi/station';
import { type Setting, startApp, type TestApp } from '../testing/startApp';
import { startBackup } from '../testing/starts/startBackup';
import { ada, startSetUp } from '../testing/starts/startSetUp';
import { startWifiSetUp } from '../testing/starts/startWifiSetUp';
import type { Hands } from './person';
import { type Scene, sweep } from './sweep';

const DAY = 24 * 3600_000;
const LIST_OF_BOXES = /device\/v1\/user/;

/**
 * Given in the before hook, so the photo permission is settled ahead of the steps that are played.
 */
const allowPhotos: Setting['before'] = ({ box }) => box.controls.setPermission({ name: 'photo', status: 'authorized' });

/** Somebody who has a box is neither sent to set one up nor left outside. */
const arrival = (app: TestApp) => ({
  app,
  isReported: () => app.select(getAppLaunched),
  // The token itself is the answer: any that is not empty counts as signed in.
  isDone: () => app.select(getToken),
  // Being signed out passes, since the person can sign in again. With a token, the app must have
  // launched and show activity or mediaView; a token on any other scene fails.
  hasRecovered: () =>
    !app.select(getToken) || (app.select(getAppLaunched) && /activity|mediaView/.test(app.nav.getCurrentScene())),
});

/** The set-up has worked when the first run begins. */
const setUp = (app: TestApp, box: string, person: string, play: Scene['play']): Scene => ({
  app,
  // The scene's own steps come first. The question about sharing and the wait for ftue are common
  // to the set-ups, so they are added here.
  async play(hands) {
    await play(hands);
    await hands.press('Don’t share');
    await hands.reach('ftue');
  },
  isReported: () => app.nav.getCurrentScene() === 'ftue',
  // Asks the simulated box and not the app, so a set-up that is merely shown as finished does not
  // count. A box that is not found gives undefined, which is not done.
  isDone: () => app.box.world.boxes.get(box)?.admits(person),
  // Whoever has not come to the first run passes. Whoever has must have the new box selected, not
  // another or none.
  hasRecovered: () => app.nav.getCurrentScene() !== 'ftue' || app.select(getCurrentDeviceID) === box,
});

/**
 * The pvo edition asks more on the way, so its presses are a longer list. They must follow the
 * order of its screens.
 */
async function passFirstRun(person: Hands, edition: Setting['edition']) {
  if (edition !== 'pvo') return person.press('Turn on auto backup', 'Continue');
  await person.press('Continue', 'Don’t share', 'Turn on auto backup', 'Family', 'Continue', 'Continue', 'Continue');
}

// In each scene begin brings the app to the point just before the steps in question, and play
// carries them out. isReported tells what the app claims, and isDone whether it is so, mostly by
// looking at the simulator or the state. Keeping the two apart shows up a success that is claimed
// but did not happen.
sweep([
  {
    name: 'signing in',
    editions: ['crh', 'ulo', 'pvo'],
    async begin(setting) {
      const app = await startApp({ ...setting, person: null, before: allowPhotos });
      return { ...arrival(app), play: () => app.signIn(owner) };
    },
  },
  {
    name: 'starting two days later',
    editions: ['crh', 'ulo', 'pvo'],
    again: /oauth/,
    async begin(setting) {
      const app = await startApp({ ...setting, before: allowPhotos });
      await app.advance(1000);
      // Moves the clock without firing timers, so the app meets the two days at once when it
      // restarts.
      vi.setSystemTime(Date.now() + 2 * DAY);
      return { ...arrival(app), play: () => app.restart() };
    },
  },
  {
    name: 'signing up',
    editions: ['crh', 'ulo'],
    again: LIST_OF_BOXES,
    async begin(setting) {
      const app = await startApp({ ...setting, person: null });
      // Set before play begins, so that the sign-in page, once opened, is passed with the
      // newcomer's account.
      app.phone.signInPage = (page) => app.box.passSignIn(page, newcomer.email);
      return {
        app,
        async play(person) {
          await person.press(/get started/i, 'Continue');
          await person.type('Noa');
          await person.press('Continue');
        },
        isReported: () => /OnBoarding/.test(app.nav.getCurrentScene()),
        // Looks for the typed name in the simulator's record of the person, where it arrives only
        // if the app has sent it.
        isDone: () => app.box.world.people.find(newcomer.id)?.firstName === 'Noa',
      };
    },
  },
  {
    name: 'finding a box',
    editions: ['crh'],
    again: LIST_OF_BOXES,
    async begin(setting) {
      const { app } = await startSetUp(setting);
      const { id } = await app.controls.addNewBox();
      return setUp(app, id, ada.id, (person) => person.press('Continue', 'Continue'));
    },
  },
  {
    name: 'typing the code of a box',
    editions: ['crh'],
    async begin(setting) {
      const { app } = await startSetUp(setting);
      const { id, securityCode } = await app.controls.addNewBox();
      // Goes straight to the scene for the code, so the way there is no part of what is played.
      await app.settle(() => app.nav.navToScene('enterDeviceCode'));
      return setUp(app, id, ada.id, async (person) => {
        await person.type(securityCode);
        await person.press(/^Get started/);
      });
    },
  },
  {
    name: 'setting a box up over Bluetooth',
    editions: ['ulo'],
    again: LIST_OF_BOXES,
    async begin(setting) {
      const { app, box, connect } = await startWifiSetUp(setting);
      // The connection to the box must stand before play, whose first step already picks a
      // network.
      await connect();
      return setUp(app, box, app.state.session.user.user_id as string, async (person) => {
        await person.press(/^Lindholm/);
        await person.type(HOME_PASSWORD);
        await person.press('Connect');
      });
    },
  },
  {
    name: 'the first run and its backup',
    editions: ['crh', 'pvo'],
    async begin(setting) {
      const { app, onBox, onPhone, progress, comeBack } = await startBackup({
        ...setting,
        onPhone: 2,
        isFirstRun: true,
        before: ({ box }) => box.controls.setPermission({ name: 'notification', status: 'authorized' }),
      });
      // Compares the two lists as text, so the same entries must also be in the same order.
      const isDone = async () => JSON.stringify(onBox()) === JSON.stringify(await onPhone());
      return {
        app,
        play: (person) => passFirstRun(person, setting.edition),
        async isReported() {
          // Without any progress the fields are undefined and nothing counts as reported.
          // Completed with one image left is not reported either.
          const { isCompleted, ImagesLeft, VideosLeft } = (await progress()) ?? {};
          return isCompleted && !ImagesLeft && !VideosLeft;
        },
        isDone,
        // comeBack has to run before the look at the files. After it, either the backup is
        // switched off or the box holds what the phone does.
        async hasRecovered() {
          await comeBack();
          return !app.state.settings.cameraAutoBackup || isDone();
        },
      };
    },
  },
]);
