import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { type Setting, startApp, type TestApp } from '@/app/testing/startApp';
import type { SceneKey } from '@/config/sceneKeys';
import { ENGAGEMENTS, GET_DESKTOP_APP } from '@/store/types/app/engagements';
import { IMPORT } from '@/store/types/content/uploads';
import { answeredLongAgo } from '../../../simulator/phones/answers';

const FIVE_MINUTES = 300_000;
const IN_SEASON = new Date('2026-06-15T10:00:00Z');

/** The app's settings have arrived, and the box has told what it can do. */
async function start(setting: Setting = {}) {
  const app = await startApp({ showsPrompts: true, photos: 2, now: IN_SEASON, ...setting });
  await app.advance(11_000);
  return app;
}

/** Comes to a tab from another, and tells what is in front a little later. */
async function visit(app: TestApp, tab: SceneKey) {
  await app.settle(() => app.nav.navToScene(tab === 'activity' ? 'shareTab' : 'activity'));
  await app.settle(() => app.nav.navToScene(tab));
  await app.advance(1500);
  return app.nav.getCurrentScene();
}

test.each([true, false])('the sample family is asked again without its old answers only: %s', async (isAskedAgain) => {
  const texts: Readonly<Record<string, string>> = isAskedAgain ? {} : answeredLongAgo;
  const app = await start({
    screens: true,
    asksPrivacy: true,
    before: ({ phone }) => Object.entries(texts).map(([key, text]) => phone.storage.set(key, text)),
  });
  expect(!!screen.queryByText(/you accept our privacy statement/)).toBe(isAskedAgain);
  if (isAskedAgain) await app.press('Continue');
  expect((await visit(app, 'albumsTab')) === 'organizeAlbums').toBe(isAskedAgain);
  leap(FIVE_MINUTES);
  await app.settle(() => app.nav.navToScene('mediaView'));
  await app.settle(() => app.nav.drawerOpen());
  await app.advance(1500);
  expect(app.nav.getCurrentScene() === 'syncCloudStorage').toBe(isAskedAgain);
});

const leap = (ms: number) => vi.setSystemTime(Date.now() + ms);

test.each([
  ['ulo', ['photosTabFilterPhotos', 'stashwellService', 'holidayTheme']],
  ['crh', ['photosTabFilterPhotos', 'holidayTheme']],
  ['pvo', []],
] as const)('the photos of %s bring %j, one at a visit and once', async (edition, prompts) => {
  const app = await start({ edition, screens: true, before: ({ box }) => box.controls.leaveOwnerAlone({}) });
  for (const prompt of prompts) {
    expect(await visit(app, 'mediaView')).toBe(prompt);
    await app.press(/got it$|^maybe later$/i);
    expect(await visit(app, 'mediaView')).toBe('mediaView');
    leap(FIVE_MINUTES);
  }
  expect(await visit(app, 'mediaView')).toBe('mediaView');
});

test('nobody is asked to begin an album while they choose one for their photos', async () => {
  const app = await start();
  await app.dispatch(app.actions.media.onOpenAlbumsFromSelectMode('mediaView'));
  expect(await visit(app, 'albumsTab')).toBe('albumsTab');
  await app.dispatch(app.actions.media.onOpenAlbumsFromSelectMode(''));
  expect(await visit(app, 'albumsTab')).toBe('organizeAlbums');
});

test.each([
  ['8.2.0-100', 'mediaView'],
  ['8.3.0-100', 'photosTabFilterPhotos'],
])('with the firmware %s the photos lead to %s', async (firmware, scene) => {
  const app = await start({ before: ({ box }) => box.controls.setHardware({ firmware }) });
  expect(await visit(app, 'mediaView')).toBe(scene);
});

test('the pause begins with the answer and outlives a restart', async () => {
  const app = await start({ screens: true });
  await visit(app, 'albumsTab');
  leap(FIVE_MINUTES);
  await app.press(/^later$/i);
  await app.restart();
  await app.press('Menu');
  expect(app.nav.getCurrentScene()).toBe('DrawerOpen');

  await app.settle(app.nav.drawerClose);
  leap(FIVE_MINUTES);
  await app.press('Menu');
  expect(app.nav.getCurrentScene()).toBe('syncCloudStorage');
});

test('the feed of a family does not ask for a post while the person is writing a comment', async () => {
  const before: Setting['before'] = ({ box }) => box.controls.addPosts({});
  const app = await startApp({ edition: 'ulo', showsPrompts: true, photos: 2, screens: true, before });
  await app.settle(() => app.nav.navToScene('shareTab'));
  await app.advance(11_000);
  await app.controls.addFault({ match: '/user?limit', delayMs: 6000 });
  await app.settle(() => app.nav.navToScene('activity'));
  await app.settle(() => screen.getAllByTestId('description-text-input-a11y')[0]?.click());
  await app.advance(10_000);
  expect([app.nav.getCurrentScene(), !!screen.queryByTestId('interactions-view')]).toEqual(['activity', true]);
});

test.each([
  ['several', 'kinfoldPostMemory', () => {}],
  ['one', 'activity', ({ box }) => box.controls.leaveOwnerAlone({})],
  ['no answer', 'activity', ({ box }) => box.controls.addFault({ match: '/user', method: 'GET', status: 400 })],
] satisfies [string, SceneKey, Setting['before']][])(
  'the feed of a family of %s leads to %s',
  async (_, scene, arrange) => {
    const app = await startApp({ edition: 'ulo', showsPrompts: true, photos: 2 });
    await app.settle(() => app.nav.navToScene('shareTab'));
    await app.advance(11_000);
    await arrange(app);
    expect(await visit(app, 'activity')).toBe(scene);
  },
);

test('who looks at one photo of the feed after the other does not load the pictures of the whole family each time', async () => {
  const app = await startApp({ edition: 'ulo', photos: 2 });
  await app.advance(11_000);
  const asked = app.box.requests('user?userId').length;
  expect(await visit(app, 'activity')).toBe('activity');
  expect(app.box.requests('user?userId')).toHaveLength(asked);
});

test.each([
  ['before the phone is put away', '1300'],
  ['only then', '0'],
])(
  'an accepted prompt that opens %s is reported with its time on show, closes, and does what it offered',
  async (when, timeSpent) => {
    const app = await start({ screens: true, before: ({ box }) => box.controls.setConsent({ accepted: true }) });
    const steps = [() => visit(app, 'albumsTab'), () => app.settle(() => app.phone.appState.set('background'))];
    for (const step of when === 'only then' ? steps.reverse() : steps) await step();
    leap(8 * 3_600_000);
    await app.settle(() => app.phone.appState.set('active'));
    const from = app.told.length;
    await app.press(/^create album$/i);

    const order: unknown[] = [ENGAGEMENTS.OPENED, 'Navigation/BACK', IMPORT.CHOOSE_SOURCE_OVERFLOW_SHEET_SHOW];
    const types = app.told.slice(from).map(({ type }) => type);
    expect(types.filter((type) => order.includes(type))).toEqual(order);
    const events = (await app.controls.readReceived({ receiver: 'analytics' })).map(({ text }) => JSON.parse(text));
    expect(events.find(({ name }) => name === 'engagement_albums_tab_organize').attributes).toMatchObject({
      type: ENGAGEMENTS.OPENED,
      timeSpent,
    });
  },
);

test('offline, an accepted prompt counts as answered and says why nothing follows', async () => {
  const app = await start({
    screens: true,
    before: ({ box }) => box.controls.setPermission({ name: 'photo', status: 'authorized' }),
  });
  await app.controls.setNetwork({ type: 'none' });
  await app.settle(() => app.nav.navToScene('organizeAlbums', { fromHelpPage: true }));
  await app.press(/^create album$/i);
  expect(app.phone.alert.shown?.message).toMatch(/once you’re back online/);
  expect([app.nav.getCurrentScene(), app.state.engagements.albums.organizeAlbum]).toEqual(['activity', true]);
});

test.each([
  ['getDesktopApp', /^email link$/i, 1],
  ['amazonReview', 'Close', 0],
  ['forcedSignOut', /sign in again/, 0],
] as const)('%s closes without holding other prompts back', async (scene, button, mails) => {
  const app = await start({ screens: true });
  const { triggerRules } = app.state.engagements;
  await app.settle(() => app.nav.navToScene(scene));
  await app.press(button);
  expect([app.nav.getCurrentScene(), app.state.engagements.triggerRules]).toEqual(['activity', triggerRules]);
  expect(app.told.filter(({ type }) => type === GET_DESKTOP_APP.ON_SEND)).toHaveLength(mails);
  expect(screen.queryByRole('button', { name: button })).toBeNull();
});

test.each([
  ['ios', 'show', 'hide'],
  ['android', null, null],
] as const)('on %s the printing guide becomes %s, and is not due after a restart', async (os, due, later) => {
  const app = await start({ os });
  await app.dispatch(app.actions.engagements.onShowSprocketGuide());
  expect(app.state.engagements.printWithSprocket.sprocketGuide).toBe(due);
  await app.restart();
  await app.dispatch(app.actions.engagements.onShowSprocketGuide());
  expect(app.state.engagements.printWithSprocket.sprocketGuide).toBe(later);
});

test.each([
  ['organizeAlbums', 1],
  ['poorConnectionEducation', 1],
  ['getDesktopApp', 0],
  ['holidayTheme', 0],
  ['amazonReview', 0],
  ['forcedSignOut', 0],
] as const)('the back button closes %s', async (scene, answers) => {
  const app = await start({ screens: true });
  await app.settle(() => app.nav.navToScene(scene));
  await app.pressBack();
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.phone.appState.get()]).toEqual(['activity', 'active']);
  expect(app.told.filter(({ type }) => type === ENGAGEMENTS.CLOSED)).toHaveLength(answers);
});

test.each([
  ['syncCloudStorage', /^get started$/i, 'apps'],
  ['stashwellService', /^learn more$/i, 'apps'],
  ['poorConnectionEducation', /^fix now$/i, 'zephWifiTroubleshooting'],
] as const)('%s gives way to the page that it offers', async (scene, button, page) => {
  const app = await start({ edition: 'ulo', screens: true, before: ({ box }) => box.controls.leaveOwnerAlone({}) });
  await app.settle(() => app.nav.navToScene(scene));
  await app.press(button);
  await app.advance(1000);
  expect([app.nav.getCurrentScene(), app.state.apps.isListLoaded]).toEqual([page, page === 'apps']);
  await app.settle(() => app.nav.pop());
  expect(app.nav.getCurrentScene()).toBe('activity');
});
