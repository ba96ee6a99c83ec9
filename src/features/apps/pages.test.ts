import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { TestApp } from '@/app/testing/startApp';
import { startApps } from '@/app/testing/starts/startApps';
import { t } from '@/i18n/t';
import { owner, partner } from '../../../simulator/family';

const isDisabled = (name: string) => screen.getByRole('button', { name }).getAttribute('aria-disabled') === 'true';

test('each person agrees to the terms once, past a sign-out', async () => {
  const { app, openPage } = await startApps({ screens: true, isFirstVisit: true });
  const areTermsShown = () => !!screen.queryByRole('button', { name: /agree/i });
  expect(screen.queryByText('Tunewell')).toBeNull();
  await app.press(/agree/i);
  expect(screen.getByText('Tunewell')).toBeTruthy();

  for (const [person, isAsked] of [
    [partner, true],
    [owner, false],
  ] as const) {
    await app.dispatch(app.actions.session.onLogout());
    await app.advance(2000);
    await app.signIn(person);
    await app.advance(2000);
    await openPage();
    expect([app.nav.getCurrentScene(), areTermsShown()]).toEqual(['apps', isAsked]);
  }
});

test('a page that is opened too early for its list asks again by itself', async () => {
  const { app, openPage } = await startApps({ screens: true });
  const listings = () => app.box.requests('/sdk/v1/apps?').length;
  await app.settle(() => app.nav.pop());
  await app.advance(5000);
  await app.settle(() => app.phone.connection.set({ type: 'none' }));
  await openPage();
  await app.advance(5000);
  expect(listings()).toBe(1);
  await app.settle(() => app.phone.connection.set({ type: 'wifi' }));
  await app.advance(10_000);
  expect(listings()).toBe(2);
});

test('a page that is opened without a network lists the apps of an older box afterwards, though that is off', async () => {
  const before = ({ box }: { box: TestApp['box'] }) =>
    box.controls.addFault({ match: '/applications/', status: 404, times: 1 });
  const { app, openPage } = await startApps({ screens: true, generation: 'first', before });
  await app.settle(() => app.nav.pop());
  await app.controls.unplug({});
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.advance(1000);
  await app.controls.setNetwork({ type: 'none' });
  await app.advance(5000);
  await openPage();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(30_000);
  screen.getByRole('button', { name: /^Tunewell/ });
});

test.each([
  ['first', '/applications/'],
  ['linux', '/sdk/v1/apps?'],
] as const)('a list of the generation "%s" that did not come can be asked for again', async (generation, match) => {
  const fault = { match, status: 404, times: 1 };
  const before = ({ box }: { box: TestApp['box'] }) => box.controls.addFault(fault);
  const { app } = await startApps({ screens: true, generation, before });
  await app.press(t('zeph.retry'));
  screen.getByRole('progressbar');
  await app.advance(5000);
  screen.getByRole('button', { name: /^Tunewell/ });
});

test('an install that was begun before a restart of the app is followed to its end', async () => {
  const { app, openPage } = await startApps({ screens: true, isFirstVisit: true });
  await app.press(/agree/i);
  await app.controls.setAppPace({ app: 20_000 });
  await app.press(/^Hearthboard/);
  await app.press('Enable');
  await app.restart();
  await openPage();
  await app.press(/^Hearthboard/);
  expect(isDisabled('ENABLING…')).toBe(true);
  await app.advance(30_000);
  screen.getByRole('button', { name: 'Disable' });
});

test.each(['page', 'card'])('whoever enables an app of a box that is off on its %s is told so', async (place) => {
  const { app } = await startApps({ screens: true, generation: 'first' });
  await app.controls.unplug({});
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(2000);
  if (place === 'page') await app.press(/^Hearthboard/);
  await app.press('Enable');
  expect(app.phone.alert.shown?.title).toBe('Can’t connect');
});

test('an older box shows the notice once, and a promotion that can do nothing by itself', async () => {
  const { app, opened } = await startApps({ screens: true, generation: 'first', isFirstVisit: true });
  await app.press(/agree/i);
  await app.press('OK');
  expect(screen.queryByText(/Some changes are coming/)).toBeNull();
  expect(screen.queryByText('Social and cloud import')).toBeNull();
  const promotion = screen.getByTitle('Lumiframe');
  expect(promotion.getAttribute('sandbox')).toBe('');
  expect(promotion.getAttribute('srcdoc')).toContain('<h1');
  expect(promotion.getAttribute('srcdoc')).not.toContain('<button');

  await app.press('Lumiframe');
  await app.press('help@lumiframe.example.com', 'link');
  expect(opened).toEqual(['mailto:help@lumiframe.example.com']);
  expect(screen.getByText('March 12, 2026')).toBeTruthy();

  // The app's page answers 502 at first, so the check that follows the install takes a second try.
  await app.press('Enable');
  await app.advance(5000);
  expect(isDisabled('Configure')).toBe(true);
  await app.advance(5000);
  expect(isDisabled('Configure')).toBe(false);
});

test('the page of an app tells what went wrong', async () => {
  const { app, opened } = await startApps({ screens: true });
  await app.controls.setAppFate({ app: 'tunewell', pageStatus: 404 });
  await app.press(/^Tunewell/);
  expect(screen.getByText(/^Tunewell service is currently unavailable/)).toBeTruthy();
  await app.press('OK');
  expect(isDisabled('Configure')).toBe(true);
  await app.press('Back');

  await app.press(/^Printleaf/);
  await app.press('Open website');
  expect(opened).toEqual(['https://printleaf.example.com/']);
  await app.press('Back');

  await app.press(/^Skydiary/);
  await app.press('Enable');
  await app.advance(6000);
  expect(screen.getByText('The app could not be unpacked.')).toBeTruthy();

  await app.controls.setHardware({ capacity: 1e9, used: 1e9 });
  for (const _attempt of [1, 2]) {
    await app.press('Enable');
    await app.advance(6000);
    expect(app.phone.alert.shown?.title).toBe('Not enough free space');
    await app.settle(() => app.phone.alert.press('OK'));
  }
});

test('records without icon, texts or date crash nothing', async () => {
  const data = [
    { appId: 'bare' },
    { appId: 'odd', title: 'Odd', iconUrl: 'x', updated: 'never', longDescription: 7 },
    null,
  ];
  const { app } = await startApps({
    screens: true,
    generation: 'first',
    before: ({ box }) => box.answer('/applications/', { data }),
  });
  expect(screen.getAllByRole('button', { name: /more detailed/ })).toHaveLength(2);
  await app.press('Odd');
  expect(screen.getByText('Information')).toBeTruthy();
  expect(screen.queryByText('Last update')).toBeNull();
});

test('offline a button only says why it does nothing, and the list gives way until the network is back', async () => {
  const { app } = await startApps({ screens: true });
  await app.press(/^Hearthboard/);
  await app.controls.setNetwork({ type: 'none' });
  await app.press('Enable');
  expect([app.phone.alert.shown?.title, app.box.requests('/apps/hearthboard')]).toEqual([t('no-internet'), []]);
  await app.settle(() => app.phone.alert.press('OK'));

  await app.press('Back');
  expect(screen.queryByText('Tunewell')).toBeNull();
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(5000);
  expect(screen.getByText('Tunewell')).toBeTruthy();
});

test.each([
  ['first', true],
  ['linux', false],
] as const)('with a box of the generation "%s" out of reach, the list stays: %s', async (generation, stays) => {
  const { app } = await startApps({ screens: true, generation });
  await app.controls.unplug({});
  await app.dispatch(app.actions.session.onUpdateDevicesStatus());
  await app.advance(1000);
  expect(!!screen.queryByText('Tunewell')).toBe(stays);
});

test('after a switch the page lists the apps of the new box, and none of the old one stays open', async () => {
  const { app } = await startApps({ screens: true });
  const { id: deviceId } = await app.controls.addBox({ name: 'Cabin' });
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.press(/^Tunewell/);
  await app.dispatch(app.actions.settingsActions.switchDevice({ deviceId }));
  await app.advance(6000);
  expect(app.nav.getCurrentScene()).toBe('apps');
  expect(screen.getByRole('button', { name: /^Tunewell/ })).toBeTruthy();
});
