// The morning after, with the registry or the box in trouble: the photos, or a page that tells the truth and a way on.
import { fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { settingsActions } from '@/store/actions/app/settings';
import { getCurrentDeviceID, getDevices, getMediaFiles, getSelectedDeviceConnectionStatus } from '@/store/selectors';
import type { Way } from '../../../simulator/box/box';
import { owner, partner } from '../../../simulator/family';
import { startApp, type TestApp } from '../testing/startApp';

const NIGHT = 25 * 3_600_000;
const LIST = '/device/v1/user/';
const EDITIONS = ['ulo', 'crh', 'pvo'] as const;

const PHOTOS = /^IMG_/;
const TRY_AGAIN = /^Try again/;
const OFFLINE = /offline$/;

type Spoil = (app: TestApp, box: string) => unknown;
const failing =
  (match: (box: string) => string, fault: object): Spoil =>
  (app, box) =>
    app.controls.addFault({ match: match(box), ...fault });
const toRegistry = () => LIST;
const toBox = (box: string) => `/box/${box}/`;

/** What is met at a start. A return still has the photos. */
const TROUBLES: readonly (readonly [name: string, spoil: Spoil, shown: RegExp])[] = [
  ['the registry refuses', failing(toRegistry, { status: 500 }), PHOTOS],
  ['the registry is silent', failing(toRegistry, { isSilent: true }), PHOTOS],
  ['the registry is gone', failing(toRegistry, { isCut: true }), PHOTOS],
  ['the box refuses', failing(toBox, { status: 403 }), TRY_AGAIN],
  ['the box is silent', failing(toBox, { isSilent: true }), TRY_AGAIN],
  ['the box is gone', (app, box) => app.controls.unplug({ box }), OFFLINE],
];

/** What the person has besides their own box. */
const OTHERS = {
  'no other box': () => {},
  'another that they wait for': async ({ controls }: TestApp) => {
    const { id } = await controls.addBox({ owner: partner.email });
    await controls.setMember({ box: id, person: owner.email, status: 'PENDING_APPROVAL' });
  },
  'another that is off': async ({ controls }: TestApp) => {
    const { id } = await controls.addBox({ owner: owner.email });
    await controls.unplug({ box: id });
  },
};

const cases = (['start', 'return'] as const).flatMap((way) =>
  TROUBLES.flatMap(([trouble, spoil, shown], row) =>
    (Object.keys(OTHERS) as (keyof typeof OTHERS)[])
      // A return asks nobody which boxes there are, so that one of them will do.
      .filter((_, column) => way === 'start' || column === row % 3)
      .map((other, column) => {
        const edition = EDITIONS[(row + column) % 3];
        return [`${edition}: a ${way} while ${trouble}, with ${other}`, { edition, way, other, spoil, shown }] as const;
      }),
  ),
);

test.each(cases)('%s', async (_, { edition, way, other, spoil, shown }) => {
  const box = `${edition}-box-0001`;
  const app = await startApp({
    edition,
    photos: 2,
    screens: true,
    before: (world) => world.box.controls.setPermission({ name: 'photo', status: 'authorized' }),
  });
  await app.press('Photos', 'tab');
  await OTHERS[other](app);
  await app.dispatch(settingsActions.onRefreshRequested());
  await app.advance(10_000);

  if (way === 'return') await app.settle(() => app.phone.appState.set('background'));
  vi.setSystemTime(Date.now() + NIGHT);
  await spoil(app, box);
  if (way === 'return') await app.settle(() => app.phone.appState.set('active'));
  else {
    await app.restart();
    await app.press('Photos', 'tab');
  }
  await app.advance(30_500);
  app.takeErrors(); // the maker's notices come from the cloud, too

  const isShown = (what: RegExp) =>
    [...screen.queryAllByRole('button', { name: what }), ...screen.queryAllByRole('heading', { name: what })].length >
    0;
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(isShown(shown) || (way === 'return' && isShown(PHOTOS))).toBe(true);
});

test('a box that has not answered either is found again once it does, also after a time without a network', async () => {
  const app = await startApp();
  app.box.faults.add({ match: LIST, status: 502 });
  await app.controls.unplug();
  await app.restart();
  await app.advance(6000);
  expect([app.select(getSelectedDeviceConnectionStatus), app.nav.getCurrentScene()]).toEqual([false, 'activity']);

  await app.controls.setNetwork({ type: 'none' });
  await app.advance(60_000);
  await app.controls.plug();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(15_000);
  app.takeErrors();
  expect([app.select(getSelectedDeviceConnectionStatus), app.state.appLaunched]).toEqual([true, expect.any(Number)]);
});

test('whoever opens the app that was started for the backup finds their photos, though the registry fails all the time', async () => {
  const app = await startApp({ photos: 2 });
  await app.controls.addFault({ match: LIST, status: 500 });
  await app.settle(() => app.phone.appState.set('background'));
  await app.restart();
  await app.advance(60_000);
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(30_000);
  app.takeErrors();
  expect(app.select(getMediaFiles)).toHaveLength(2);
});

test.each<[place: string, type: 'wifi' | 'cellular', closed: Way[]]>([
  ['at home, which is without the Internet', 'wifi', ['relay', 'forwarded']],
  ['on the way', 'cellular', ['forwarded']],
])('while the registry is gone, a start %s leads to the photos', async (_, type, closed) => {
  const app = await startApp({ photos: 2 });
  await app.controls.setNetwork({ type });
  for (const way of closed) await app.controls.closeWay({ way });
  await app.controls.addFault({ match: LIST, isCut: true });
  await app.restart();
  await app.advance(8000);
  expect(app.select(getMediaFiles)).toHaveLength(2);
});

test('a box is not called offline because everything answers late', async () => {
  const app = await startApp({ photos: 2 });
  await app.controls.addFault({ match: '', delayMs: 6000 });
  vi.setSystemTime(Date.now() + NIGHT);
  await app.restart();
  await app.advance(30_000);
  expect([app.select(getSelectedDeviceConnectionStatus), app.select(getMediaFiles)?.length]).toEqual([true, 2]);
});

test.each([
  ['ulo', 'Weekend in Copenhagen'],
  ['crh', 'Connection problems'],
  ['pvo', 'Connection problems'],
] as const)(
  '%s: whoever opens the app in a valley, where the phone has bars but gets no answer, is not told that the box is off',
  async (edition, shown) => {
    const app = await startApp({ edition, os: 'ios', screens: true });
    await app.advance(2000);
    await app.controls.addFault({ match: '', isSilent: true });
    await app.restart();
    await app.advance(30_000);
    expect(screen.queryByRole('heading', { name: OFFLINE })).toBeNull();
    expect(screen.getByText(shown)).toBeTruthy();

    await app.controls.clearFaults();
    await app.controls.unplug();
    await app.advance(90_000);
    app.takeErrors();
    expect(screen.getByRole('heading', { name: OFFLINE })).toBeTruthy();
  },
);

test.each([
  ['the same day', 0],
  ['the morning after', NIGHT],
])('in that valley an iPhone keeps the posts %s, and a conversation has the screen to itself', async (_, later) => {
  const app = await startApp({ edition: 'ulo', os: 'ios', screens: true });
  await app.advance(2000);
  await app.controls.addFault({ match: '', isSilent: true });
  vi.setSystemTime(Date.now() + later);
  await app.restart();
  await app.advance(31_000);
  await app.settle(() => screen.getAllByRole('button', { name: 'Comment' })[0]?.click());
  app.takeErrors();
  expect([screen.getByRole('button', { name: 'Done' }), screen.queryAllByRole('tab')]).toEqual([expect.anything(), []]);
});

async function choose(app: TestApp, edition: 'pvo' | 'crh', id: string) {
  await app.settle(() => (edition === 'pvo' ? app.nav.drawerOpen() : app.nav.navToScene('settings')));
  await app.advance(500);
  const name = app.select(getDevices).find(({ deviceId }) => deviceId === id)?.name ?? '';
  await app.settle(() => fireEvent.click(screen.getAllByText(name).at(-1) as HTMLElement));
  await app.advance(5000);
  expect(app.select(getCurrentDeviceID)).toBe(id);
  expect(screen.queryByText('Device offline')).toBeNull();
}

test.each(['pvo', 'crh'] as const)('%s: another box that is back can be chosen again', async (edition) => {
  const app = await startApp({ edition, screens: true });
  const { id } = await app.controls.addBox({ owner: owner.email });
  await app.controls.unplug({ box: id });
  await app.restart();
  await app.advance(15_000);
  await app.controls.plug({ box: id });
  await app.advance(60_000);
  await choose(app, edition, id);
});

test.each(['pvo', 'crh', 'ulo'] as const)(
  '%s: who waits before the list for another box to be back finds it there by pressing it',
  async (edition) => {
    const app = await startApp({ edition, screens: true });
    const { id } = await app.controls.addBox({ owner: owner.email, name: 'Cabin' });
    await app.controls.unplug({ box: id });
    await app.restart();
    await app.advance(15_000);
    await app.settle(() => (edition === 'pvo' ? app.nav.drawerOpen() : app.nav.navToScene('settings')));
    await app.advance(15_000);
    await app.controls.plug({ box: id });
    const press = async () => {
      await app.settle(() => fireEvent.click(screen.getAllByText('Cabin').at(-1) as HTMLElement));
      await app.advance(5000);
    };
    await press();
    const [refusal] = app.phone.alert.shown?.buttons ?? [];
    if (refusal) await app.settle(() => app.phone.alert.press(refusal.text));
    await press();
    expect(app.select(getCurrentDeviceID)).toBe(id);
  },
);

test.each(['pvo', 'crh'] as const)(
  '%s: at home, another box can be chosen while the cloud reaches neither',
  async (edition) => {
    const app = await startApp({ edition, screens: true });
    const { id } = await app.controls.addBox({ owner: owner.email });
    for (const box of [undefined, id])
      for (const way of ['relay', 'forwarded'] as const) await app.controls.closeWay({ box, way });
    await app.restart();
    await app.advance(15_000);
    await choose(app, edition, id);
  },
);

test.each([
  ['crh', 'mediaView', 'without a network'],
  ['ulo', 'activity', 'without a network'],
  ['ulo', 'activity', 'with a token that has run out'],
] as const)('%s: %s shows what the box has after a switch to it %s', async (edition, scene, trouble) => {
  const app = await startApp({ edition, photos: 2, screens: true });
  const { id } = await app.controls.addBox({ owner: owner.email, photos: 2 });
  await app.dispatch(settingsActions.onRefreshRequested());
  await app.advance(10_000);
  await app.settle(() => app.nav.navToScene(scene));
  if (trouble === 'without a network') await app.controls.setNetwork({ type: 'none' });
  else vi.setSystemTime(Date.now() + NIGHT);
  await app.controls.addFault({ match: '/oauth/token', delayMs: 5000 });
  await app.dispatch(settingsActions.switchDevice({ deviceId: id }));
  await app.advance(20_000);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(12_000);
  expect(app.nav.getCurrentScene()).toBe(scene);
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(screen.queryByText('Please try again')).toBeNull();
});
