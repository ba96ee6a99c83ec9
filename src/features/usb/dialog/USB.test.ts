import { screen } from '@testing-library/react';
import { describe, expect, test, vi } from 'vitest';
import { startPushes } from '@/app/testing/starts/startPushes';
import { startUsb } from '@/app/testing/starts/startUsb';
import { t } from '@/i18n/t';
import { partner } from '../../../../simulator/family';
import { blocksOf, bytesConverter, type Facts, usbTitleKey } from './rules';

test.each([
  [null, '0 Byte'],
  [0, '0 Byte'],
  [999, '999.000 Bytes'],
  [1000, '1.000 KB'],
  [1e9 - 1, '1000.000 MB'],
  [2.5e9, '2.500 GB'],
  [2e15, '2000.000 TB'],
])('%s bytes are "%s"', (bytes, text) => expect(bytesConverter(bytes)).toBe(text));

const IDLE: Facts = {
  usbDeviceName: 'Stick',
  progress: null,
  storageType: null,
  isToDrive: false,
  isTaken: false,
  isStarting: false,
};

test.each<[Partial<Facts>, string[], string | undefined]>([
  [{}, ['choice'], 'usb-general.usb-title'],
  [{ offer: 'from' }, ['copyFrom'], 'usb-copy.open-title'],
  [{ offer: 'to' }, ['copyTo'], 'usb-export.copy-to-title'],
  [{ isStarting: true }, ['starting'], 'usb-copy.open-title'],
  [{ usbDeviceName: undefined }, ['noDrive'], 'usb-copy.no-device-title'],
  [{ connectionLost: true }, ['failed'], 'usb-copy.no-device-title'],
  [{ readError: 'export' }, ['failed'], 'usb-export.export-error-title'],
  [{ isTaken: true }, ['busyElsewhere'], 'usb-general.import-in-progress-title'],
  [{ progress: 'running', storageType: 'mount' }, ['busyElsewhere'], 'usb-general.import-in-progress-title'],
  [{ progress: 'running', isToDrive: true }, ['running'], 'usb-export.usb-copy-running-title'],
  [{ progress: 'aborting' }, ['cancelling'], 'usb-copy.canceling-title'],
  [{ progress: 'error' }, ['failed'], 'usb-general.error-title'],
  [{ progress: 'constructor' }, [], undefined],
])('the dialog for %j', (facts, blocks, title) => {
  expect([blocksOf({ ...IDLE, ...facts }), usbTitleKey({ ...IDLE, ...facts })]).toEqual([blocks, title]);
});

describe('from the menu', () => {
  async function openDialog() {
    const started = await startUsb({ screens: true });
    await started.app.advance(1000);
    for (const name of ['Menu', 'USB copy']) await started.app.press(name);
    return started;
  }

  test('a copy of the drive is cancelled, and another is seen to its end and leads to the photos', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    screen.getByText(/^Files copied to .*: 0$/);
    await app.press('Cancel copy');
    await app.advance(2000);
    screen.getByRole('dialog', { name: 'Copy canceled' });
    for (const name of ['OK', 'Menu', 'USB copy', 'Copy from drive', 'Copy all']) await app.press(name);
    await app.controls.endCopy({ status: 'done' });
    await app.advance(1000);
    await app.press('OK');
    await app.advance(500);
    expect([app.nav.getCurrentScene(), app.state.usb.status.status]).toEqual(['mediaView', null]);
  });

  test('copying everything asks first, and a full drive is named', async () => {
    const { app, starts } = await openDialog();
    await app.controls.fillDrive({ isFull: true });
    for (const name of ['Copy to drive', 'Copy all', 'Make changes', 'Copy all']) await app.press(name);
    expect(starts()).toEqual([]);
    await app.press('Copy now');
    await app.advance(1000);
    screen.getByRole('dialog', { name: 'USB drive is full' });
  });

  test('a drive that has run full while the app was closed is named, and not the box', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy to drive', 'Copy all', 'Copy now']) await app.press(name);
    await app.controls.endCopy({ status: 'insufficientStorage' });
    await app.restart({ atOnce: true });
    await app.advance(5000);
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    await app.advance(1000);
    screen.getByRole('dialog', { name: 'USB drive is full' });
  });

  test.each([
    ['Copy from drive', 'Copy all'],
    ['Copy to drive', 'Copy all', 'Copy now'],
  ])('after a moment without a network, "%s" is shown as far as it has come', async (...way) => {
    const { app, starts } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of way) await app.press(name);
    for (let times = 0; times < 2; times++) {
      await app.controls.setNetwork({ type: 'none' });
      await app.advance(3000);
      screen.getByText(/^We lost the connection to USB drive/);
      await app.controls.setNetwork({ type: 'wifi' });
      await app.advance(1000);
      screen.getByRole('button', { name: 'Cancel copy' });
    }
    await app.controls.endCopy({ status: 'done' });
    await app.advance(1000);
    screen.getByRole('dialog', { name: 'Copying complete' });
    expect(starts()).toHaveLength(1);

    for (const type of ['none', 'wifi'] as const) {
      await app.controls.setNetwork({ type });
      await app.advance(3000);
      screen.getByRole('dialog', { name: 'Copying complete' });
    }
  });

  test('a copy that runs on while the box is out of reach is not offered anew once the box is back', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    const loseBox = async (meanwhile = async () => {}) => {
      await app.controls.unplug({});
      await app.advance(5000);
      screen.getByText(/^We lost the connection to USB drive/);
      await meanwhile();
      await app.controls.addFault({ match: 'fileCopies', delayMs: 3000, times: 1 });
      await app.controls.plug({});
      for (let second = 0; second < 15; second++) {
        expect(screen.queryByRole('button', { name: 'Copy from drive' })).toBeNull();
        await app.advance(1000);
      }
    };
    await loseBox();
    screen.getByRole('button', { name: 'Cancel copy' });
    await loseBox(() => app.controls.endCopy({ status: 'done' }));
    screen.getByRole('dialog', { name: 'Copying complete' });
  });

  test('a copy is followed on although an answer is missed now and then, until the box is silent', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    for (let times = 0; times < 2; times++) {
      await app.controls.addFault({ match: 'fileCopies', status: 400, times: 2 });
      await app.advance(5000);
      screen.getByRole('button', { name: 'Cancel copy' });
    }
    await app.controls.addFault({ match: 'fileCopies', status: 400 });
    await app.advance(5000);
    screen.getByText(/^We lost the connection to USB drive/);
    await app.settle(() => app.phone.appState.set('background'));
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
    screen.getByText(/^We lost the connection to USB drive/);
  });

  test.each([
    ['later on', 1000],
    ['at once', 0],
  ])('a copy that ends %s, with the answer that tells so lost, is not offered again', async (_, runsFor) => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: runsFor && 60_000 });
    await app.press('Copy from drive');
    if (!runsFor) await app.controls.addFault({ match: 'fileCopies', isCut: true, times: 1 });
    await app.press('Copy all');
    if (runsFor) {
      await app.advance(runsFor);
      await app.controls.addFault({ match: 'fileCopies', isCut: true, times: 1 });
      await app.controls.endCopy({ status: 'done' });
    }
    await app.advance(5000);
    expect(screen.queryByRole('button', { name: 'Copy from drive' })).toBeNull();
    screen.getByText(/^We lost the connection to USB drive/);
  });

  test('the end of a copy that the opening dialog hears of stays on show', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all', 'Close']) await app.press(name);
    await app.controls.endCopy({ status: 'done' });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    await app.advance(3000);
    screen.getByRole('dialog', { name: 'Copying complete' });
  });

  test.each([
    ['after "Close"', ['Close']],
    ['after "Close" during its start', ['Close'], 6000],
    ['while the phone is put away', []],
  ])(
    '%s the box is not asked each second how far a copy has come, and its end is told',
    async (_, way, delayMs = 0) => {
      const { app, polls } = await openDialog();
      await app.controls.setCopies({ pace: 3_600_000 });
      await app.controls.addFault({ match: '/copy', delayMs, times: 1 });
      for (const name of ['Copy from drive', 'Copy all', ...way]) await app.press(name);
      if (!way.length) await app.settle(() => app.phone.appState.set('background'));
      await app.advance(20_000);
      const before = polls();
      await app.advance(60_000);
      expect(polls()).toBe(before);

      await app.controls.endCopy({ status: 'done' });
      await app.settle(() => app.phone.appState.set('active'));
      for (const name of way.length ? ['Menu', 'USB copy'] : []) await app.press(name);
      await app.advance(2000);
      screen.getByRole('dialog', { name: 'Copying complete' });
    },
  );

  test('the end of a copy is told to whoever comes back on a network that is slow to wake up', async () => {
    const { app } = await openDialog();
    await app.advance(60_000);
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.endCopy({ status: 'done' });
    vi.stubGlobal('fetch', async (...call: Parameters<typeof app.box.fetch>) => {
      const reply = await app.box.fetch(...call);
      if (String(call[0]).includes('/name/')) await new Promise((resolve) => setTimeout(resolve, 1500));
      return reply;
    });
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(4000);
    screen.getByRole('dialog', { name: 'Copying complete' });
  });

  test('so it is to whoever comes back after a night, and has meanwhile gone from the Wi-Fi to a mobile network', async () => {
    const { app } = await openDialog();
    await app.advance(60_000);
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.endCopy({ status: 'done' });
    vi.setSystemTime(Date.now() + 25 * 3_600_000);
    await app.controls.addFault({ match: '/oauth/token', delayMs: 500 });
    await app.controls.addFault({ match: 'fileCopies', delayMs: 400 });
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(50);
    await app.controls.setNetwork({ type: 'cellular' });
    await app.advance(8000);
    screen.getByRole('dialog', { name: 'Copying complete' });
  });

  test.each([
    ['a return to the app', []],
    ['an outage', ['none', 'wifi']],
  ] as const)('a copy is shown again by itself when the first seconds after %s carry nothing', async (_, networks) => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.addFault({ match: '/sdk/', isCut: true });
    await app.settle(() => app.phone.appState.set('active'));
    for (const type of networks) await app.controls.setNetwork({ type });
    await app.advance(4000);
    screen.getByText(/^We lost the connection to USB drive/);
    await app.controls.clearFaults();
    await app.advance(6000);
    screen.getByRole('button', { name: 'Cancel copy' });
  });

  test.each([
    ['runs', { status: 503 }, false, /^Copying from USB drive.*Cancel copy/i],
    ['has ended', { status: 503 }, true, /^Copying complete/],
    ['has ended with that answer', { isCut: true }, true, /lost the connection/],
  ])('a dialog whose first question gets no answer tells soon how it stands with a copy that %s', async (...how) => {
    const [, fault, hasEnded, text] = how;
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all', 'OK']) await app.press(name);
    await app.advance(60_000);
    if (hasEnded) await app.controls.endCopy({ status: 'done' });
    await app.controls.addFault({ match: 'fileCopies', times: 1, ...fault });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    expect([screen.getByRole('dialog').textContent, app.takeErrors().length]).toEqual([
      expect.stringContaining('lost the connection'),
      1,
    ]);
    await app.advance(10_000);
    expect(screen.getByRole('dialog').textContent).toMatch(text);
  });

  test.each([
    ['nobody has copied', []],
    ['was copied last month', ['Menu', 'USB copy', 'Copy from drive', 'Copy all', 'OK']],
  ])('a drive that %s is offered once the box answers', async (_, way) => {
    const { app } = await startUsb({ screens: true });
    await app.controls.setCopies({ pace: 0 });
    for (const name of way) await app.press(name);
    await app.restart();
    await app.controls.addFault({ match: 'fileCopies', status: 503, times: 1 });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    expect([screen.queryByText(/^We lost the connection/), app.takeErrors().length]).toEqual([expect.anything(), 1]);
    await app.advance(6000);
    screen.getByRole('button', { name: 'Copy from drive' });
  });

  test('the end of a copy is told although the box is not heard again after it', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all', 'OK']) await app.press(name);
    await app.controls.endCopy({ status: 'done' });
    await app.controls.addFault({ match: 'fileCopies', delayMs: 1, times: 1 });
    await app.controls.addFault({ match: 'fileCopies', status: 503 });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    await app.advance(1000);
    screen.getByRole('dialog', { name: 'Copying complete' });
    expect(app.takeErrors()).toHaveLength(1);
  });

  test.each([
    ['the box', false],
    ['the end of somebody else’s copy', true],
  ])('the menu stays open for whoever has closed a dialog that waited for %s', async (_, isTaken) => {
    const { app } = await startUsb({ screens: true });
    await app.controls.setCopies({ pace: 3_600_000 });
    await app.controls.runCopy({ from: 'usb', ...(isTaken && { person: partner.id }) });
    if (!isTaken) await app.controls.addFault({ match: 'fileCopies', status: 503, times: 1 });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    if (isTaken) await app.controls.endCopy({ status: 'done' });
    await app.controls.addFault({ match: 'fileCopies', delayMs: 4000 });
    await app.advance(6000);
    for (const name of ['OK', 'Menu']) await app.press(name);
    await app.advance(6000);
    screen.getByRole('button', { name: 'USB copy' });
    expect(app.takeErrors()).toHaveLength(isTaken ? 0 : 1);
  });

  test('a dialog that is left open does not ask a box that is off for its drives', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 3_600_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.controls.unplug({});
    await app.advance(20_000);
    screen.getByText(/^We lost the connection to USB drive/);
    const looks = () => app.box.requests('filesSearch/parents').length;
    const before = looks();
    await app.advance(60_000);
    expect(looks()).toBe(before);
  });

  test('who has copied one drive here, and the next from another phone, is not offered that one again', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 0 });
    for (const name of ['Copy from drive', 'Copy all', 'OK']) await app.press(name);
    await app.advance(1000);
    await app.controls.setDrive({ isPlugged: true });
    await app.controls.runCopy({ from: 'usb' });
    await app.controls.endCopy({ status: 'done' });
    for (const name of ['Menu', 'USB copy']) await app.press(name);
    screen.getByRole('dialog', { name: 'Copying complete' });
  });

  test.each([
    ['OK', false, false],
    ['Close', false, false],
    ['Close', true, false],
    ['Close', false, true],
  ])(
    'the end of a copy that was left with "%s" is not told of the next drive (after a restart: %s, a lost line: %s)',
    async (way, isLater, isLost) => {
      const { app } = await openDialog();
      await app.controls.setCopies({ pace: 60_000 });
      if (isLost) await app.controls.addFault({ match: 'fileCopies', method: 'GET', status: 502, times: 3 });
      for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
      await app.advance(3000);
      await app.press(way);
      if (isLater) await app.restart();
      await app.controls.endCopy({ status: 'done' });
      await app.advance(1000);
      await app.controls.setDrive({ isPlugged: true });
      for (const name of ['Menu', 'USB copy']) await app.press(name);
      screen.getByRole('button', { name: 'Copy from drive' });
    },
  );

  test.each([
    ['Copy from drive', 'Copy all'],
    ['Copy to drive', 'Copy all', 'Copy now'],
  ])('"%s" says when the box refuses to start, and can be tried again', async (...way) => {
    const { app } = await openDialog();
    await app.controls.addFault({ match: '/copy', status: 409, times: 1 });
    for (const name of way) await app.press(name);
    screen.getByText(/^The copy couldn’t start/);
    expect(screen.queryByText(/plugged in|lost the connection/)).toBeNull();
    for (const name of ['OK', 'Menu', 'USB copy', ...way]) await app.press(name);
    await app.advance(1000);
    screen.getByRole('button', { name: 'Cancel copy' });
  });

  test.each([
    ['Copy from drive', 'Copy all'],
    ['Copy to drive', 'Copy all', 'Copy now'],
  ])('another drive in place of the first is named before "%s" does anything', async (...way) => {
    const { app, drive, starts } = await openDialog();
    const other = await app.controls.setDrive({ isPlugged: true });
    for (const name of way) await app.press(name);
    expect([starts(), other === drive]).toEqual([[], false]);
    for (const name of way) await app.press(name);
    await app.advance(1000);
    screen.getByRole('button', { name: 'Cancel copy' });
    expect(JSON.stringify(starts())).toContain(other);
  });

  test.each([
    ['The choice', []],
    ['The list', ['Copy from drive', 'Choose files or folders']],
  ])('%s gives way on a return to the app that finds the drive pulled out', async (_, way) => {
    const { app } = await openDialog();
    for (const name of way) await app.press(name);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.setDrive({ isPlugged: false });
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(1000);
    screen.getByRole('dialog', { name: 'USB connection problem' });
  });

  test('a copy that is lost on a return to the app is not offered again once the drive is told of', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.settle(() => app.phone.appState.set('background'));
    await app.controls.addFault({ match: 'storageType', delayMs: 8000 });
    await app.controls.addFault({ match: 'fileCopies', status: 400 });
    await app.settle(() => app.phone.appState.set('active'));
    await app.advance(14_000);
    screen.getByText(/^We lost the connection to USB drive/);
  });

  test('a copy goes on in plain sight when the box refuses to cancel it, and not when only the answer is lost', async () => {
    const { app } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    for (const name of ['Copy from drive', 'Copy all']) await app.press(name);
    await app.controls.addFault({ match: '/fileCopies/', method: 'DELETE', status: 403, times: 1 });
    await app.press('Cancel copy');
    await app.advance(1000);
    screen.getByText('Something went wrong');
    await app.controls.addFault({ match: '/fileCopies/', method: 'DELETE', status: 502, times: 1 });
    await app.press('Cancel copy');
    await app.advance(3000);
    screen.getByRole('dialog', { name: 'Copy canceled' });
  });

  test.each([
    ['/copy', 'Copy from drive', 'Copy all'],
    ['limit=500', 'Copy to drive', 'Copy all', 'Copy now'],
  ])('a copy that is slow to start (%s) is not offered again', async (match, ...way) => {
    const { app, starts } = await openDialog();
    await app.controls.setCopies({ pace: 60_000 });
    await app.controls.addFault({ match, delayMs: 6000, times: 1 });
    for (const name of [...way, 'Close', 'Menu', 'USB copy']) await app.press(name);
    screen.getByRole('dialog', { name: 'Checking USB drive…' });
    await app.advance(6000);
    screen.getByRole('button', { name: 'Cancel copy' });
    expect(starts()).toHaveLength(1);
  });

  test('the dialog stays in front of a prompt, waits beneath what is urgent, and gives way to a page', async () => {
    const { app } = await openDialog();
    await app.press('Copy to drive');
    const sceneAfter = async (step: () => void) => {
      await app.settle(step);
      await app.advance(500);
      return app.nav.getCurrentScene();
    };
    const { navToSceneCb: open, pop, unlock } = app.nav;
    const seen = [];
    for (const step of [open.poorConnectionEducation, open.passcodeVerify, unlock, open.outOfSpace, pop])
      seen.push(await sceneAfter(step));
    expect(seen).toEqual(['USB', 'passcodeVerify', 'USB', 'outOfSpace', 'USB']);
    screen.getByRole('dialog', { name: 'Copy to USB drive' });
    expect(await sceneAfter(open.settings)).toBe('settings');
  });

  test('a drive that could not be listed can be tried again, and one that is too long goes on', async () => {
    const { app, drive } = await openDialog();
    await app.controls.fillDrive({ files: 150 });
    await app.controls.addFault({ match: `ids=${drive}`, status: 500, times: 1 });
    for (const name of ['Copy from drive', 'Choose files or folders']) await app.press(name);
    expect(screen.queryByText(t('file-explorer.empty-list-header'))).toBeNull();
    await app.press(t('zeph.retry'));
    screen.getByRole('checkbox', { name: 'Scans' });

    await app.controls.addFault({ match: 'pageToken=', status: 500, times: 1 });
    await app.dispatch(app.actions.usb.onLoadUsbFiles());
    await app.press(t('zeph.retry'));
    expect(app.state.usb.usbFiles.size).toBe(152);
  });

  test('the folder for a copy is picked from the top, wherever the picker of a move was swiped away', async () => {
    const { app } = await openDialog();
    const { onMoveFolderSelected, onMoveSingleFileSelected } = app.actions.files;
    await app.dispatch(onMoveSingleFileSelected({ itemId: await app.controls.findItem({ item: 'Music' }) }));
    await app.dispatch(onMoveFolderSelected(await app.controls.findItem({ item: 'Recipes' })));
    for (const name of ['Copy from drive', 'Choose files or folders']) await app.press(name);
    await app.press('Scans', 'checkbox');
    await app.press(t('copy-to'));
    expect(screen.getByText(/^Copy 1 item to/).textContent).not.toContain('Recipes');
  });

  test.each(['Copy from drive', 'Copy to drive'])('"%s" gives way to the dialog when the drive goes', async (way) => {
    const { app, usb } = await openDialog();
    for (const name of [way, 'Choose files or folders']) await app.press(name);
    await app.press(way === 'Copy to drive' ? 'Documents' : 'Scans', 'checkbox');
    const selected = () => app.state.usb.usbSelectedFiles.size + app.state.fileExplorer.selected.size;
    expect(selected()).toBe(1);
    await app.controls.setDrive({ isPlugged: false });
    await app.dispatch(usb.onOpened());
    await app.advance(500);
    screen.getByRole('dialog', { name: 'USB connection problem' });
    expect(selected()).toBe(0);
  });
});

test.each<[string, string[]]>([
  ['the drive', ['Copy from drive', 'Choose files or folders']],
  ['the box', ['Copy to drive', 'Choose files or folders']],
  ['the drive, past the choice of a folder', ['Copy from drive', 'Choose files or folders', 'Scans', t('copy-to')]],
])('choosing among the files of %s ends with that box, and not for want of a drive', async (_, way) => {
  const { app } = await startUsb({ screens: true });
  await app.controls.addBox({ name: 'Cabin' });
  for (const name of ['Menu', 'USB copy', ...way]) await app.press(name, name === 'Scans' ? 'checkbox' : 'button');
  // Another phone of the owner has erased it.
  app.box.world.box.members.clear();
  await app.dispatch(app.actions.settingsActions.onRefreshRequested());
  await app.advance(3000);
  expect([app.nav.getCurrentScene(), screen.queryAllByRole('dialog').length]).toEqual(['activity', 0]);
});

test('whoever waits for somebody else’s copy is offered their own once that has ended', async () => {
  const { app, polls } = await startUsb({ screens: true });
  await app.controls.setCopies({ pace: 60_000 });
  await app.controls.runCopy({ person: partner.id, from: 'usb' });
  for (const name of ['Menu', 'USB copy']) await app.press(name);
  await app.advance(11_000);
  screen.getByRole('dialog', { name: 'An import is already running' });
  const expectNoPolls = async () => {
    const before = polls();
    await app.advance(60_000);
    expect(polls()).toBe(before);
  };
  await app.controls.unplug({});
  await app.advance(20_000);
  await expectNoPolls();
  await app.controls.plug({});
  await app.settle(() => app.phone.appState.set('background'));
  await expectNoPolls();
  await app.controls.endCopy({ status: 'done' });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(10_000);
  screen.getByRole('button', { name: 'Copy from drive' });
});

test('the notice of an import from the network goes with its end', async () => {
  const { app } = await startUsb({ screens: true });
  await app.controls.runCopy({ from: 'mount' });
  for (const name of ['Menu', 'USB copy']) await app.press(name);
  await app.advance(1000);
  screen.getByRole('dialog', { name: 'An import is already running' });
  const notice = t('usb-copy.network-import-in-progress');
  screen.getByText(notice);
  await app.controls.endCopy({ status: 'done' });
  await app.advance(2000);
  screen.getByRole('dialog', { name: 'Copying complete' });
  expect(screen.queryByText(notice)).toBeNull();
});

test('the box tells of a drive and of the end of a copy, and the news of a drive that has gone is dropped', async () => {
  const { app, tapNewest } = await startPushes({ screens: true });
  const stored = () => app.state.notifications.list.map(({ payload }) => payload.additionalData?.eventType);
  await app.controls.setDrive({ isPlugged: true });
  await app.advance(500);
  expect(stored()).toEqual(['USB_DETECTED']);
  await app.controls.setDrive({ isPlugged: false });
  await app.settle(app.nav.drawerOpen);
  expect(stored()).toEqual([]);

  await app.controls.setDrive({ isPlugged: true });
  await app.controls.runCopy({ from: 'usb' });
  await app.controls.endCopy({ status: 'done' });
  await tapNewest();
  screen.getByRole('dialog', { name: 'Copying complete' });
});

test('the end of a copy on another box is not told of the drive in this one', async () => {
  const { app, tap } = await startPushes({ edition: 'crh', screens: true });
  await app.controls.setDrive({ isPlugged: true });
  await tap('USB_COPY_FINISHED', { deviceId: 'cabin' });
  for (const name of ['Menu', 'USB copy']) await app.press(name);
  screen.getByRole('button', { name: 'Copy from drive' });
});

test('the end of a copy is told to whoever taps its notification after a night', async () => {
  const { app, deviceId } = await startPushes({ screens: true });
  await app.controls.setDrive({ isPlugged: true });
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.runCopy({ from: 'usb' });
  await app.controls.endCopy({ status: 'done' });
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await app.controls.expireTokens();
  await app.controls.addFault({ match: '/oauth/token', delayMs: 3000, times: 1 });
  const data = { eventType: 'USB_EXPORT_FINISHED', deviceId };
  await app.controls.pushNotification({ title: 'Copied', data, isTapped: true });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(6000);
  screen.getByRole('dialog', { name: 'Copying complete' });
});

test.each([
  ['tells of its network', { type: 'none' }],
  ['has a line', { type: 'wifi' }],
] as const)('so it is told to whoever taps that notification a moment before the phone %s', async (_, network) => {
  const { app, deviceId } = await startPushes({ screens: true });
  await app.controls.setDrive({ isPlugged: true });
  await app.settle(() => app.phone.appState.set('background'));
  await app.controls.setNetwork(network);
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  const data = { eventType: 'USB_COPY_FINISHED', deviceId };
  await app.controls.pushNotification({ title: 'Copied', data, isTapped: true });
  await app.settle(() => app.phone.appState.set('active'));
  await app.advance(2500);
  vi.stubGlobal('fetch', app.box.fetch);
  await app.controls.setNetwork({ type: 'wifi' });
  await app.advance(2000);
  screen.getByRole('dialog', { name: 'Copying complete' });
  app.takeErrors(); // The cloud could not be asked for its own news.
});

test('over a slow line a tap on that news closes the menu at once, and asks the box for its drives once, under the name of the dialog', async () => {
  const { app, tap } = await startPushes({ screens: true });
  await app.controls.setDrive({ isPlugged: true });
  await app.settle(app.nav.drawerOpen);
  await app.controls.addFault({ match: 'filesSearch/parents', delayMs: 2000 });
  await tap('USB_DETECTED');
  expect(app.nav.getCurrentScene()).toBe('activity');
  await app.advance(2000);
  screen.getByRole('dialog', { name: 'USB drive' });
  expect(app.box.requests('files.storageType').at(-1)?.headers.msgid).toBe('USB_OPENED_usb');
});
