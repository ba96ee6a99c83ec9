// Opens every scene by the way that a person takes, lays each kind of layer over it, and leaves it.
import { fireEvent } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Edition } from '@/config/build';
import { t } from '@/i18n/t';
import { actions } from '@/store/actions';
import type { TestApp } from '../startApp';
import { giveSize, startScreens } from '../startScreens';
import { ada, PEOPLE, type Who } from './people';
import { type Scene, type Step, type System, WAYS } from './ways';

/** The phone's back button changes nothing on these. A button of the page leads on, or it goes on by itself. */
const WANTS_ANSWER: { readonly [One in Scene]?: string } = {
  addUserNameA0: 'an account needs a name',
  attachmentStatus: 'the person has no box to go back to',
  createAccountA0Failed: 'the sign-up has to start over',
  ftue: 'the first run is passed step by step',
  multiDeviceSwitchSpinner: 'it closes by itself when the other box has answered',
  productImprovement: 'it asks for a yes or a no',
  secondaryUserDenied: 'the person has no box to go back to',
  soreloOnBoarding: 'the person has no box to go back to',
  userApproval: 'somebody waits for a yes or a no',
};

/** By the first of these that it has, a page is left. */
const WAYS_OUT: readonly RegExp[] = [
  /^(back|cancel|close|go up)\b/i,
  /^(skip|(maybe )?later|ok|got it|on it)\b/i,
  /^(don’t share|reject|link back|menu|try again|sign out|sign in|continue|next)\b/i,
];

const PRESSABLE = 'button, [role="button"], [role="tab"], [role="switch"], [role="checkbox"], [role="radio"]';

const visible = (selector: string, within: ParentNode = document) =>
  [...within.querySelectorAll<HTMLElement>(selector)].filter((each) => !each.closest('[aria-hidden="true"], [inert]'));
const layerOnTop = () => visible('[aria-modal]').at(-1);
const nameOf = (element?: HTMLElement) => element?.ariaLabel || element?.textContent || '';

/** What a finger could press now. */
const pressable = () => visible(PRESSABLE, layerOnTop()).filter(({ ariaDisabled }) => ariaDisabled !== 'true');

async function take(app: TestApp, step: Step) {
  if (typeof step === 'function') return void (await step(app));
  const { alert, sheet } = app.phone;
  const elements = pressable();
  const options = alert.shown?.buttons.map(({ text }) => text) ?? sheet.shown?.options ?? elements.map(nameOf);
  const at = options.findLastIndex((name) => (typeof step === 'string' ? name === step : step.test(name)));
  expect(at, `${step} on ${app.nav.getCurrentScene()}, which offers ${options.join(', ')}`).not.toBe(-1);
  await app.settle(() => {
    if (alert.shown) alert.press(options[at] ?? '');
    else if (sheet.shown) sheet.choose(options[at] ?? '');
    else fireEvent.click(elements[at] as HTMLElement);
  });
  await app.advance(1100);
}

const news = actions.remoteMessage.onSetRemoteMessageConfig({
  appVersion: '1',
  showRemoteMessageCard: false,
  remoteMessageCard: {},
  remoteMessagePopUp: { title: 'News' },
});
const QUESTION = t('privacy-statement');

/** A notice, a question that wants an answer, a menu, an alert and a toast, each above the last. */
async function layLayers(app: TestApp, os: System) {
  const { drawAlert, drawnSheet } = await import('@/components/prompts/drawn');
  const { privacyStatement, remoteMessage, ui } = actions;
  await app.dispatch(news, remoteMessage.onShowRemoteMessagePopUp(), privacyStatement.onPrivacyStatementShow(true));
  const sheet = { title: 'Sort by', options: ['Name'], cancelButtonIndex: 1, destructiveButtonIndex: -1 };
  await app.settle(() => {
    drawnSheet.show({ ...sheet, tintColor: 'black' }, () => {});
    drawAlert({ title: 'Sure?', message: '', cancelable: os === 'android', buttons: [{ text: 'OK' }] });
  });
  await app.dispatch(ui.onUnsupportedVideoOrAudio('Done'));
}

/** Each press closes the layer on top alone, or nothing where an answer is wanted, as by the alerts of iOS. */
async function leaveLayers(app: TestApp, os: System, [one = '', other = one]: readonly Step[]) {
  const own = nameOf(layerOnTop());
  await layLayers(app, os);
  const ok = os === 'ios' ? ['OK'] : [];
  const seen: string[] = [];
  for (const step of [one, ...ok, other, one, other, t('privacy-statement-continue'), one]) {
    seen.push(nameOf(layerOnTop()));
    await take(app, step);
  }
  const alerts = ['Sure?', ...ok.map(() => 'Sure?')];
  expect([...seen, nameOf(layerOnTop())], `The layers over ${app.nav.getCurrentScene()}`).toEqual([
    ...alerts,
    ...['Sort by', QUESTION, QUESTION, QUESTION, 'News', own],
  ]);
}

const PERMISSIONS = [
  'photo',
  'media_location',
  'notification',
  'location',
  'bluetooth_connect',
  'bluetooth_scan',
] as const;

async function launch(who: Who, edition: Edition, os: System) {
  const { arrange, begin, ...setting } = PEOPLE[who];
  giveSize();
  const { app } = await startScreens({
    edition,
    os,
    photos: 60,
    ...setting,
    async before({ box: { controls } }) {
      for (const name of PERMISSIONS) await controls.setPermission({ name, status: 'authorized' });
      await arrange?.(controls, edition);
    },
  });
  // Past the hints and checks of a start. A set-up would have gone on meanwhile.
  if (setting.person !== ada) await app.advance(10_000);
  await begin?.(app);
  return app;
}

/** Tries the scenes that an edition has on this system. */
export function tryEveryScene(edition: Edition, os: System) {
  const scenes = (Object.keys(WAYS) as Scene[]).flatMap((scene) => {
    const ways = WAYS[scene];
    const way = typeof ways === 'string' ? undefined : ways[edition];
    return way && (way.os ?? os) === os ? [{ scene, ...way }] : [];
  });
  const wayTo = (scene: Scene) => scenes.find((each) => each.scene === scene);
  const firstScenes = scenes.filter(({ from }) => from in PEOPLE);

  test.each(firstScenes)('$scene and beyond, for $from', async ({ scene: first, from }) => {
    const app = await launch(from as Who, edition, os);
    const { pressBack, pressEscape } = app;
    const sceneOnShow = () => app.nav.getCurrentScene() as Scene;
    const place = () => `${sceneOnShow()} “${nameOf(visible('[role="heading"]')[0])}”`;
    const start = place();
    const places = new Map<Scene, string>();

    /** By the phone's back button, or else by a button of the page. */
    async function leave() {
      const scene = sceneOnShow();
      const before = place();
      const isLeft = () => place() !== before || app.phone.appState.get() !== 'active' || !!app.phone.alert.shown;
      if (os === 'android') {
        await pressBack();
        expect(isLeft(), `The back button leaves ${before}`).toBe(!(scene in WANTS_ANSWER));
      }
      if (isLeft()) return app.settle(() => app.phone.appState.set('active'));
      const names = pressable().map(nameOf);
      const out = WAYS_OUT.flatMap((way) => names.find((name) => way.test(name)) ?? [])[0];
      // What offers nothing is busy, and leads on by itself.
      await (out ? take(app, out) : app.advance(20_000));
      expect(isLeft(), `There is a way on from ${before}, which offers ${names.join(', ')}`).toBe(true);
      while (app.phone.alert.shown) await take(app, app.phone.alert.shown.buttons[0]?.text ?? '');
    }
    /** Goes back to the scene as it was first seen, or else to where the person began. */
    async function comeBack(scene: Scene) {
      const to = places.get(scene) ?? start;
      const passed = [place()];
      // A page that cannot be left may have gone on meanwhile.
      const isBack = () => [to, start].includes(place()) || (scene in WANTS_ANSWER && sceneOnShow() === scene);
      while (!isBack()) {
        const isTab = pressable().some((each) => each.role === 'tab');
        await (isTab && sceneOnShow() !== 'activity' ? take(app, 'Home') : leave());
        passed.push(place());
        expect(passed.length, `The way back from ${passed.join(', ')}`).toBeLessThan(9);
      }
    }
    async function goTo(scene: Scene) {
      if (places.has(scene)) await comeBack(scene);
      if (places.has(scene) && sceneOnShow() === scene) return;
      const way = wayTo(scene);
      if (way && !(way.from in PEOPLE)) await goTo(way.from as Scene);
      for (const step of way?.steps ?? []) await take(app, step);
      expect(sceneOnShow(), `${place()}, which offers ${pressable().map(nameOf).join(', ').slice(0, 300)}`).toBe(scene);
      places.set(scene, place());
    }
    async function visit(scene: Scene) {
      await goTo(scene);
      const presses = os === 'android' ? [pressBack, pressEscape] : [pressEscape];
      // Over the lock nobody sees a layer. Of two presses each begins on every other scene.
      if (scene !== 'passcodeVerify') await leaveLayers(app, os, places.size % 2 ? presses : presses.toReversed());
      for (const next of scenes) if (next.from === scene) await visit(next.scene);
      if (scenes.some(({ from: before }) => before === scene)) await goTo(scene);
      if (sceneOnShow() === scene) await leave();
    }
    await visit(first);
  });
}
