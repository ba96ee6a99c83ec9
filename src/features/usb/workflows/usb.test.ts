import { describe, expect, test } from 'vitest';
import { startUsb } from '@/app/testing/starts/startUsb';
import { partner } from '../../../../simulator/family';

describe('the drive', () => {
  test('is known after the sign-in, and forgotten when the menu finds it gone', async () => {
    const { app, drive } = await startUsb();
    expect(app.state.usb.opened).toMatchObject({ connectionLost: false, usbDevice: { id: drive, name: 'USB drive' } });
    await app.controls.setDrive({ isPlugged: false });
    await app.settle(() => app.nav.drawerOpen());
    expect(app.state.usb.opened.usbDevice).toBeNull();
  });

  test('is read again for a stored push about this box only', async () => {
    const { app } = await startUsb();
    const reads = () => app.box.requests('files.storageType').length;
    const before = reads();
    for (const deviceId of ['another', app.state.session.currentDeviceID ?? '']) {
      const payload = { additionalData: { eventType: 'USB_DETECTED', deviceId } };
      await app.dispatch(app.actions.notifications.onDataAsyncReceived([{ payload, userId: 'me' }]));
    }
    expect(reads()).toBe(before + 1);
  });

  test('is listed page by page, one request at a time, without hidden files', async () => {
    const { app, usb, drive } = await startUsb();
    await app.controls.addItem({ folder: drive, kind: 'text', name: '._junk' });
    await app.controls.fillDrive({ files: 150 });
    await app.dispatch(usb.onUsbPulFiles(drive));
    expect(app.state.usb.usbFiles.size).toBe(99);
    await app.controls.addFault({ match: 'pageToken=', delayMs: 200 });
    for (let times = 0; times < 3; times++) {
      await app.dispatch(usb.onLoadUsbFiles());
      await app.advance(150);
    }
    expect(app.state.usb.usbFiles.size).toBe(152);
    expect(app.box.requests(`ids=${drive}&`)).toHaveLength(2);
  });
});

describe('a copy', () => {
  test('of the whole drive sends no body, and is followed each second until it is done', async () => {
    const { app, usb, drive, job, starts, polls, isChecking } = await startUsb();
    await app.dispatch(usb.onCopy());
    expect(starts()).toEqual([[drive, null]]);
    await app.advance(1000);
    expect([job(), isChecking()]).toMatchObject([
      { status: 'running', filesCopied: 1, copyFromUsbInProgress: true },
      false,
    ]);
    await app.advance(2000);
    const count = polls();
    await app.advance(5000);
    expect([job().status, polls()]).toEqual(['done', count]);
    expect(await app.controls.hashFiles({ folder: 'USB drive' })).toEqual(
      await app.controls.hashFiles({ folder: drive }),
    );
  });

  test('of a selection names what the box needs, and no more', async () => {
    const { app, usb, drive, starts } = await startUsb();
    const { files, ui } = app.actions;
    await app.controls.setCopies({ pace: 0 });
    const [one, two] = [
      await app.controls.findItem({ item: 'Documents' }),
      await app.controls.findItem({ item: 'Music' }),
    ];
    const note = (await app.controls.addItem({ folder: drive, kind: 'text' })).id;
    const steps = [
      [files.onRowSelected(one), usb.onCopyToUsb()],
      [files.onRowSelected(two), usb.onCopyToUsb(), ui.onClearSelectedDetail()],
      [usb.onUSBFileSelected(note, false), usb.onCopySelectedFilesFromUsb()],
      [files.onMoveFolderSelected(two), usb.onCopySelectedFilesFromUsb()],
    ];
    for (const step of steps.flat()) await app.dispatch(step);
    expect(starts()).toEqual([
      [one, { destinationParentID: drive }],
      [one, { destinationParentID: drive, additionalSourceIDs: [one, two] }],
      [note, { additionalSourceIDs: [note] }],
      [note, { destinationParentID: two, additionalSourceIDs: [note] }],
    ]);
  });

  test('of everything takes the whole root, not only the page that is loaded', async () => {
    const { app, usb, drive } = await startUsb({
      async before({ box }) {
        for (let at = 0; at < 520; at++) await box.controls.addItem({ kind: 'text', name: `Note ${at}.txt` });
      },
    });
    await app.controls.setCopies({ pace: 0 });
    await app.dispatch(usb.onCopyAllToUsb());
    expect(app.state.usb.status).toMatchObject({ status: 'done', copyToUsbInProgress: true });
    expect(await app.controls.readFolder({ folder: drive })).toHaveLength((await app.controls.readFolder()).length + 1);
  });

  const EMPTY = { status: 200, body: { files: [], pageToken: '' } };
  test.each([
    ['an empty root', 'onCopyAllToUsb', { match: 'limit=500', ...EMPTY }, { readError: 'export' }, 0],
    ['a failed page of the root', 'onCopyAllToUsb', { match: 'limit=500', status: 400 }, { connectionLost: true }, 1],
    ['an empty drive', 'onCopy', { match: 'parents?ids=', ...EMPTY }, { readError: 'import' }, 0],
    ['a drive that is gone', 'onCopy', { match: 'files.storageType', ...EMPTY }, { connectionLost: true }, 0],
    ['a failed look for the drive', 'onCopy', { match: 'files.storageType', status: 400 }, { connectionLost: true }, 1],
    ['a refused start from the drive', 'onCopy', { match: '/copy', status: 403 }, { startError: 'import' }, 0],
    ['a refused start to the drive', 'onCopyAllToUsb', { match: '/copy', status: 403 }, { startError: 'export' }, 0],
  ] as const)('with %s is not followed, and the spinner ends', async (_, creator, fault, opened, errors) => {
    const { app, usb, polls, isChecking } = await startUsb();
    const before = polls();
    await app.controls.addFault(fault);
    await app.dispatch(usb[creator]());
    expect(app.state.usb.opened).toMatchObject(opened);
    expect([isChecking(), polls(), !!app.state.usb.usbCopyProcessStarted]).toEqual([false, before, false]);
    expect(app.takeErrors()).toHaveLength(errors);
  });

  test.each([
    ['and runs', 2000, 'running'],
    ['and is done at once', 0, 'done'],
  ])('whose start has lost its answer %s is followed', async (_, pace, status) => {
    const { app, usb, job } = await startUsb();
    await app.controls.setCopies({ pace: 0 });
    await app.dispatch(usb.onCopy());
    await app.advance(1000);
    await app.dispatch(usb.onClearCopyToUsbStatus(), usb.onOpened());
    await app.controls.setCopies({ pace });
    await app.controls.addFault({ match: '/copy', isCut: true, times: 1 });
    await app.dispatch(usb.onCopy());
    await app.advance(500);
    expect([job(), app.state.usb.opened.connectionLost]).toMatchObject([
      { status, copyFromUsbInProgress: true },
      false,
    ]);
  });

  test('whose start does not reach the box is not followed, though an earlier one is still listed', async () => {
    const { app, usb, job } = await startUsb();
    await app.controls.setCopies({ pace: 0, areKept: true });
    await app.dispatch(usb.onCopy());
    await app.advance(1000);
    await app.dispatch(usb.onClearCopyToUsbStatus(), usb.onOpened());
    await app.controls.addFault({ match: '/copy', isSilent: true, times: 1 });
    await app.dispatch(usb.onCopy());
    await app.advance(150_000);
    expect([app.state.usb.opened.connectionLost, job().copyFromUsbInProgress]).toEqual([true, false]);
  });

  test('that runs well is not told as lost when the look at the start of the app fails late', async () => {
    const { app, usb, job } = await startUsb();
    await app.controls.setCopies({ pace: 10_000 });
    await app.controls.addFault({ match: '/fileCopies', delayMs: 15_000, times: 1 });
    await app.restart();
    await app.dispatch(usb.onCopy());
    await app.advance(12_000);
    expect(app.takeErrors()).toHaveLength(1);
    expect([job().status, app.state.usb.opened.connectionLost]).toEqual(['running', false]);
  });

  test('is cancelled by its id, and never without one', async () => {
    const { app, usb, job } = await startUsb();
    const deletions = () => app.box.requests('/fileCopies/');
    await app.dispatch(usb.onCancel());
    expect(deletions()).toEqual([]);
    await app.dispatch(usb.onCopy());
    await app.advance(500);
    await app.dispatch(usb.onCancel());
    await app.advance(500);
    expect([job().status, deletions()[0]?.address.endsWith(job().copyId)]).toEqual(['aborting', true]);
    await app.advance(1000);
    expect(job().status).toBe('aborted');
  });

  test('ends in an error when the drive is pulled', async () => {
    const { app, usb, job } = await startUsb();
    await app.dispatch(usb.onCopy());
    await app.advance(1000);
    await app.controls.setDrive({ isPlugged: false });
    await app.advance(1000);
    expect(job()).toMatchObject({ status: 'error', filesCopied: 1 });
  });

  test.each(['the background', 'a sign-out', 'a failed read'] as const)('is no longer polled after %s', async (end) => {
    const { app, usb, polls } = await startUsb();
    await app.controls.runCopy({ from: 'usb' });
    // The second opening's poll replaces the first.
    await app.dispatch(usb.onOpened());
    await app.dispatch(usb.onOpened());
    if (end === 'a failed read') await app.controls.addFault({ match: 'fileCopies', status: 400 });
    else await app.dispatch(end === 'a sign-out' ? app.actions.session.onLogout() : usb.onUSBtoBackground());
    await app.advance(3000);
    const count = polls();
    await app.advance(5000);
    expect([polls(), !!app.state.usb.opened.connectionLost]).toEqual([count, end === 'a failed read']);
  });
});

describe('opening the dialog', () => {
  test('finds a job again after a restart, and tells once of one that ended meanwhile', async () => {
    const { app, usb, job, isChecking } = await startUsb();
    await app.controls.setCopies({ pace: 60_000 });
    await app.dispatch(usb.onCopyAllToUsb());
    await app.restart();
    await app.advance(1000);
    expect(job().status).toBeNull();
    await app.dispatch(usb.onOpened());
    expect(job()).toMatchObject({ status: 'running', copyToUsbInProgress: true });

    await app.dispatch(usb.onUSBtoBackground());
    await app.controls.endCopy({ status: 'done' });
    await app.dispatch(usb.onOpened());
    expect(job().status).toBe('done');
    await app.dispatch(usb.onBackToStart(true));
    await app.dispatch(usb.onOpened());
    expect([job().status, isChecking()]).toEqual([null, false]);
  });

  test('follows a new job although the end of an earlier one is still stored', async () => {
    const { app, usb, job } = await startUsb();
    await app.dispatch(usb.onFinishedByOther());
    await app.controls.runCopy({ from: 'usb' });
    await app.dispatch(usb.onOpened());
    expect(job()).toMatchObject({ status: 'running', copyId: expect.stringMatching(/^copy/) });
    await app.controls.endCopy({ status: 'error' });
    await app.advance(1000);
    expect(job().status).toBe('error');
  });

  test('tells of somebody else’s job', async () => {
    const { app, usb, job, isChecking } = await startUsb();
    await app.controls.runCopy({ person: partner.id, from: 'usb' });
    await app.dispatch(usb.onOpened());
    expect([job(), isChecking()]).toMatchObject([{ status: null, anotherUsbCopyInProgress: true }, false]);
  });

  test('ends its spinner with a running job and no drive, and when the status cannot be read', async () => {
    const { app, usb, isChecking } = await startUsb();
    await app.controls.setDrive({ isPlugged: false });
    await app.controls.runCopy({ from: 'mount' });
    await app.dispatch(usb.onOpened());
    expect([isChecking(), app.state.usb.opened.connectionLost]).toEqual([false, false]);
    await app.controls.addFault({ match: 'fileCopies', status: 400 });
    await app.dispatch(usb.onOpened());
    expect([isChecking(), app.state.usb.opened.connectionLost, app.takeErrors().length]).toEqual([false, true, 1]);
  });
});
