import { fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Setting, TestApp } from '@/app/testing/startApp';
import { startApps } from '@/app/testing/starts/startApps';
import { owner } from '../../../simulator/family';

async function start(setting: Setting = {}) {
  const started = await startApps({ screens: true, ...setting });
  await started.app.press(/^Social and cloud import/);
  return started;
}

/** The person gives this answer on the provider's page. */
function answer({ phone, box }: TestApp, given: string) {
  phone.consentPage = async (page) => {
    const reply = await box.fetch(page, { method: 'POST', body: `answer=${given}` });
    return { type: 'success', url: reply.headers.get('location') ?? '' };
  };
}

const isOn = (name: string) => screen.getByRole('switch', { name }).getAttribute('aria-checked') === 'true';

test.each([
  ['Dropbox', 'android', 'com.example.crh.dropbox://open', 'state code redirectURI action storageID'],
  ['Google Photos', 'android', 'com.example.crh1://', 'redirectURI state code scope action storageID clientID'],
  [
    'Google Drive',
    'ios',
    'com.googleusercontent.apps.null://',
    'redirectURI state code scope action storageID clientID',
  ],
] as const)('%s is connected on %s, imports and is disconnected', async (name, os, link, order) => {
  const { app } = await start({ os });
  answer(app, 'allow');
  await app.press(name, 'switch');
  const query = new URLSearchParams(app.box.requests('/cloudFilesystems/add')[0]?.address.split('?')[1]);
  expect([[...query.keys()].join(' '), query.get('redirectURI')]).toEqual([order, link]);
  expect(query.get('code')).toMatch(/^4%2F/);
  expect(query.get('scope') ?? '').not.toContain('%');
  expect(screen.getByText('Import started')).toBeTruthy();
  await app.press('OK');
  await app.advance(5000);
  expect(screen.getByText('Importing files: 22')).toBeTruthy();

  await app.press(name, 'switch');
  await app.press('Cancel');
  expect(isOn(name)).toBe(true);

  await app.controls.addFault({ match: 'cloudFilesystems', method: 'DELETE', status: 408, times: 1 });
  await app.press(name, 'switch');
  await app.press('Disable');
  await app.press('Disable');
  expect([isOn(name), screen.queryByText('Disable import?')]).toEqual([false, null]);
});

test('a second import is turned on, and turned off, while the first is still on its way', async () => {
  const { app, opened } = await start();
  const names = ['Dropbox', 'Google Drive'];
  const pages: (() => void)[] = [];
  answer(app, 'allow');
  const consent = app.phone.consentPage;
  app.phone.consentPage = async (page) => {
    await new Promise<void>((close) => pages.push(close));
    return consent(page);
  };
  await app.controls.addFault({ match: 'cloudFilesystems/add', delayMs: 8000 });
  await app.settle(() => {
    for (const name of names) fireEvent.click(screen.getByRole('switch', { name }));
  });
  // A phone shows one page at a time.
  for (const at of [0, 1]) {
    expect(pages).toHaveLength(at + 1);
    await app.settle(() => pages[at]?.());
  }
  await app.advance(13_000);
  await app.press('OK');
  expect([names.map(isOn), opened]).toEqual([[true, true], []]);

  await app.controls.addFault({ match: 'cloudFilesystems', method: 'DELETE', delayMs: 3000 });
  for (const name of ['Disable', 'Cancel']) {
    if (name === 'Disable') await app.press('Dropbox', 'switch');
    await app.press(name);
  }
  await app.press('Google Drive', 'switch');
  await app.advance(3000);
  await app.press('Disable');
  await app.advance(8000);
  expect(names.map(isOn)).toEqual([false, false]);
});

test('however an authorization fails, the person is told and the switch goes back', async () => {
  const { app, opened } = await start();
  const ends = (type: 'cancel' | 'other') => () => (app.phone.consentPage = async () => ({ type }));
  const cases = [
    [ends('cancel'), 'Access to Dropbox'],
    [ends('other'), /^Something went wrong while adding/],
    [() => answer(app, 'deny'), /^Something went wrong while adding/],
    [() => answer(app, 'partly'), /^Dropbox couldn’t be added/],
  ] as const;
  for (const [arrange, text] of cases) {
    arrange();
    await app.press('Dropbox', 'switch');
    expect(screen.getByText(text)).toBeTruthy();
    await app.press('OK');
    expect(isOn('Dropbox')).toBe(false);
  }

  app.phone.consentPage = () => Promise.reject(new Error('No browser'));
  await app.press('Dropbox', 'switch');
  expect(opened).toEqual([expect.stringContaining('&max_age=&prompt=&redirect_uri=')]);
  await app.advance(5000);

  app.box.answer('/pkce', { id: 'state', codeChallenge: '' });
  await app.press('Dropbox', 'switch');
  expect([screen.getByText('Something went wrong'), opened]).toMatchObject([{}, { length: 1 }]);
});

test('what the person is told of an authorization stays when the phone loses its network for a moment', async () => {
  const { app } = await start();
  app.phone.consentPage = async () => ({ type: 'cancel' });
  await app.press('Dropbox', 'switch');
  for (const type of ['none', 'wifi'] as const) {
    await app.settle(() => app.phone.connection.set({ type }));
    await app.advance(3000);
  }
  expect(screen.getByText('Access to Dropbox')).toBeTruthy();
});

test('whoever turns an import on and leaves its page, while the box is slow, is not led to the provider', async () => {
  const { app } = await start();
  const pages: string[] = [];
  app.phone.consentPage = async (page) => {
    pages.push(page);
    return { type: 'cancel' };
  };
  await app.controls.addFault({ match: '/pkce', delayMs: 5000 });
  for (const isLeft of [true, false]) {
    await app.press('Dropbox', 'switch');
    if (isLeft) await app.press('Back');
    await app.advance(6000);
    expect(pages).toHaveLength(isLeft ? 0 : 1);
    if (isLeft) await app.press(/^Social and cloud import/);
  }
});

test('an account whose addition or removal got no reply is told as it stands on the box', async () => {
  const { app } = await start();
  answer(app, 'allow');
  await app.controls.addFault({ match: 'cloudFilesystems/add', isCut: true, times: 1 });
  await app.press('Dropbox', 'switch');
  expect(screen.getByText('Import started')).toBeTruthy();
  await app.press('OK');

  await app.controls.addFault({ match: 'cloudFilesystems', method: 'DELETE', isCut: true, times: 1 });
  await app.press('Dropbox', 'switch');
  await app.press('Disable');
  await app.advance(5000);
  expect([isOn('Dropbox'), screen.queryByText('Disable import?')]).toEqual([false, null]);
});

test('until the box has told which imports are on, no switch says that one is off', async () => {
  const { app, openPage } = await startApps({
    screens: true,
    before: ({ box: { controls } }) => controls.setImport({ provider: 'dropbox' }),
  });
  await app.settle(() => app.nav.pop());
  await app.controls.addFault({ match: 'cloudFilesystems', status: 500 });
  await openPage();
  await app.press(/^Social and cloud import/);
  expect(screen.queryAllByRole('switch')).toEqual([]);
  await app.controls.clearFaults();
  await app.advance(5000);
  expect([isOn('Dropbox'), isOn('Google Drive')]).toEqual([true, false]);
});

test('the box is asked every five seconds for both pages, and no longer once they are closed', async () => {
  const { app } = await start();
  const asked = async (ms: number) => {
    const before = app.box.requests('/cloudFilesystems').length;
    await app.advance(ms);
    return app.box.requests('/cloudFilesystems').length - before;
  };
  expect(await asked(15_000)).toBe(3);
  await app.press('Back');
  expect(await asked(10_000)).toBe(2);
  await app.press('Cancel');
  expect(await asked(15_000)).toBe(0);
});

test("a stopped import tells why, and the maker's notice marks the way and locks its switch", async () => {
  const { app } = await startApps({
    screens: true,
    async before({ box: { controls } }) {
      await controls.setImport({ provider: 'googleDrive', status: 'paused', error: 'errInsufficientStorage' });
      await controls.setImport({ provider: 'googlePhotos', status: 'dreaming' });
      await controls.setImport({ provider: 'dropbox' });
      await controls.setImportNotice({ provider: 'dropbox', text: 'Back on Monday', isSuspended: true });
    },
  });
  // The notices are the last thing that a sign-in asks for.
  await app.advance(11_000);
  const row = screen.getByRole('button', { name: /^Social and cloud import/ });
  expect(within(row).queryByTestId('breadcrumb')).not.toBeNull();
  await app.press(/^Social and cloud import/);
  expect(screen.getAllByText(owner.email).length).toBeGreaterThanOrEqual(3);
  expect(['Google Photos', 'Google Drive', 'Dropbox'].map(isOn)).toEqual([true, true, false]);
  expect(screen.getByText('Back on Monday')).toBeTruthy();
  expect(screen.queryByText(/^Importing/)).toBeNull();
  await app.press('Import error');
  expect(screen.getByText(/^There’s no space left/)).toBeTruthy();
  expect(app.state.sciPopUps.isSciProviderDisabled).toMatchObject({ showBreadcrumb: false, shown: true });
});

test.each([404, 500])('on the road, a box that refuses its list (%s) is asked every 5 s', async (status) => {
  const { app } = await start();
  await app.controls.setNetwork({ type: 'cellular' });
  expect(app.state.network.urlType).toBe('portForwardURL');
  await app.controls.addFault({ match: 'cloudFilesystems', status, delayMs: 100 });
  const count = () => app.box.requests('cloudFilesystems').length;
  const before = count();
  await app.advance(10_000);
  expect(count() - before).toBeLessThan(4);
});
