/*
 * Drives the explorer against a simulated phone and box, and checks what becomes of files that are
 * copied to the phone, either for its library or for another app. A test usually starts a new app
 * with start(), dispatches the actions that the screens use, and then reads the toasts, the
 * finished downloads and the copies still on the disk. Faults, delays and free room come from
 * app.controls, or from spies on the disk where a test needs exact progress reports. Waiting work
 * moves on only when app.advance moves the clock, so the order of dispatches and advances decides
 * what overlaps.
 */
import { screen } from '@testing-library/react';
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import type { Setting } from '@/app/testing/startApp';
import { startExplorer } from '@/app/testing/starts/startExplorer';
import { INSTALL_OFFICE_LINKS } from '@/config/constants';
import { loadAs } from '@/config/loadAs';
import { type TextKey, t } from '@/i18n/t';
import type { FileRecord } from '@/store/state/content/records';
import { ENGAGEMENTS } from '@/store/types/app/engagements';
import { temporaryName } from './saving';

/**
 * The setting is spread last, so a test can replace the 15 photos as well as add to them. Photo
 * and video are the first of each kind in the media list, and the casts rely on that list holding
 * both.
 */
async function start(setting?: Setting) {
  const { app, toasts, open, idOf } = await startExplorer({ photos: 15, ...setting });
  const media = app.state.media.files ?? [];
  return {
    app,
    toasts,
    open,
    idOf,
    ui: app.actions.ui,
    photo: media.find(({ video }) => !video) as FileRecord,
    video: media.find(({ video }) => video) as FileRecord,
    // Dispatches the save directly, and so skips the question for permission that
    // onSaveToCameraRollUtil puts before it.
    save: (file: FileRecord) => app.dispatch(app.actions.detailView.onSaveToCameraRoll(file)),
    // The pattern is tied to the start of the path, so only files under the two top directories
    // count as copies, and whatever else the disk stores is left out.
    copies: () => [...app.phone.disk.stored.keys()].filter((path) => /^\/(cache|Download)\//.test(path)),
    /** Nothing is left that would cover the screen, or keep the app from locking. */
    isOver: () => !app.state.ui.prepareToExport.inProgress && !app.state.ui.shareActionSheetVisible,
  };
}

describe('saving', () => {
  test('needs more room than twice the size and a margin, and leaves no copy', async () => {
    const { app, photo, save, toasts, copies } = await start();
    // The comparison is strict: twice the size plus the margin must be less than the free room.
    // Exactly this many bytes is therefore refused, and a single byte more is enough.
    const needed = 2 * (photo.size ?? 0) + 100_000;
    await app.controls.setFreeSpace({ bytes: needed });
    await save(photo);
    expect([toasts(), app.phone.downloads]).toEqual([[t('saving-to-camera-roll-error')], []]);

    await app.controls.setFreeSpace({ bytes: needed + 1 });
    await save(photo);
    expect(toasts().slice(1)).toEqual([t('saved-to-device')]);
    expect(app.phone.downloads.map(({ name, content }) => [name, content?.length])).toEqual([[photo.name, photo.size]]);
    expect(copies()).toEqual([]);
  });

  // Both faults must end in the generic message, not in the one about room, and the copy that was
  // begun must be gone as well.
  test.each([{ status: 404 }, { isCut: true }])('a download that meets %j is no success', async (fault) => {
    const { app, photo, save, toasts, copies } = await start();
    await app.controls.addFault({ match: '/content', ...fault });
    await save(photo);
    expect(toasts()).toEqual([t('saving-to-device'), t('saving-to-camera-roll-error-generic')]);
    expect([app.phone.downloads, copies()]).toEqual([[], []]);
  });

  // The two sizes lie on either side of SMALLEST_WITH_PROGRESS. One byte below it the download
  // gets no progress callback, so nothing can be told.
  test.each([
    [1_999_999, []],
    [2_000_000, ['3']],
  ])('a file of %d bytes tells its progress as %j', async (size, percents) => {
    const { app, photo, save, toasts } = await start();
    vi.spyOn(app.phone.disk.files, 'download').mockImplementation(async (_url, _path, options) => {
      // Of the three reports only the middle one is told. 50,000 does not exceed FIRST_PROGRESS,
      // 60,000 of 2,000,000 gives 3 percent, and 900,000 follows within the 30 seconds of
      // PROGRESS_INTERVAL.
      for (const received of [50_000, 60_000, 900_000]) options?.onProgress?.(received);
      // Never settles, so no closing toast can mix with the progress. The slice below drops the
      // toast that announces the save.
      return new Promise(() => {});
    });
    await save({ ...photo, size });
    expect(toasts().slice(1)).toEqual(percents.map((progress) => t('saving-to-camera-roll-progress', { progress })));
  });

  test('who leaves the app meanwhile reads on the return what has become of the file, and not how it went', async () => {
    const { app, photo, save, toasts } = await start({ screens: true });
    const minutes = (count: number) => new Promise((resolve) => setTimeout(resolve, count * 60_000));
    vi.spyOn(app.phone.disk.files, 'download').mockImplementation(async (_url, _path, options) => {
      // Four reports come a minute apart, which is longer than PROGRESS_INTERVAL. Only the check
      // for the background can keep them quiet, and the download ends after 240 of the 300 seconds
      // that the app is away.
      for (let received = 1_000_000; received < 5_000_000; received += 1_000_000) {
        await minutes(1);
        options?.onProgress?.(received);
      }
      return 200;
    });
    await save({ ...photo, size: 5_000_000 });
    // Gives the first toast time to leave the screen, so that the list read at the end holds only
    // what was told after it.
    await app.advance(5000);
    await app.settle(() => app.phone.appState.set('background'));
    await app.advance(300_000);
    await app.settle(() => app.phone.appState.set('active'));
    expect(toasts()).toEqual([t('saved-to-device')]);
    expect(screen.getByText(t('saved-to-device'))).toBeTruthy();
  });

  test.each<[number, TextKey[]]>([
    [200, ['saved-to-device']],
    [500, ['saved-to-device', 'saving-to-camera-roll-error-generic']],
  ])(
    'who saves one photo after the other, and the last with status %d, then reads only how they have ended',
    async (last, ends) => {
      const { app, photo, save, toasts } = await start({ screens: true });
      vi.spyOn(app.phone.disk.files, 'download').mockImplementation(async (_url, path, options) => {
        // 60,000 of 4,000,000 rounds to 2 percent, and each download keeps its own time of the
        // last report. All six therefore tell their progress, which must not still be queued
        // behind the endings.
        options?.onProgress?.(60_000);
        // A temporary name is five letters or digits, a dash and then the id, so this finds the
        // last file alone.
        return path.includes('-f') ? last : 200;
      });
      for (const id of ['a', 'b', 'c', 'd', 'e', 'f']) {
        await app.advance(2000);
        await save({ ...photo, id, size: 4_000_000 });
      }
      expect(toasts().slice(1)).toEqual(ends.map((end) => t(end)));
      // Nothing may trail behind: a late progress or a repeated ending would still show here.
      await app.advance(10_000);
      expect(toasts()).toEqual([]);
    },
  );

  test.each(['android', 'ios'] as const)(
    '%s: whoever comes back after the phone has ended the app during a save reads once that it failed, and can repeat it',
    async (os) => {
      const { app, photo, video, save, toasts, copies } = await start({ os });
      const { files } = app.phone.disk;
      // Only the first download hangs. The save after the restarts falls through to the disk's
      // real method, and can succeed.
      vi.spyOn(files, 'download').mockImplementationOnce(async (_url, path) => {
        // An iPhone brings the file only when it is whole.
        if (os === 'android') await files.write(path, 'half a film');
        return new Promise(() => {});
      });
      await save(video);
      // For the backup, which nobody sees.
      app.phone.appState.set('background');
      // Two starts in the background must neither tell the failure to nobody nor forget it. It has
      // to wait until the app is active.
      await app.restart();
      await app.restart();
      await app.settle(() => app.phone.appState.set('active'));
      expect([toasts(), copies()]).toEqual([[t('saving-to-camera-roll-error-generic')], []]);
      // One more start shows that the notice was used up when it was told.
      await app.restart();
      expect(toasts()).toEqual([]);
      await app.advance(5000);
      await save(photo);
      expect([copies(), app.phone.downloads.length]).toEqual([[], 1]);
    },
  );

  test.each([true, false])(
    'a film that is deleted while it is being saved goes once it is on the phone: %s',
    async (isSaved) => {
      const { app, video, save, idOf, toasts } = await start();
      // Spreading false adds nothing, so the film that is to be saved meets only the delay, and
      // the other one gets status 500 as well. The fault applies once, and does not touch later
      // requests.
      await app.controls.addFault({ match: '/content', delayMs: 3000, times: 1, ...(!isSaved && { status: 500 }) });
      await save(video);
      await app.dispatch(app.actions.files.onDeleteSelected(video.id, video.parentID));
      // The deletion has been asked for but must wait: the box still has the film while its bytes
      // are on the way.
      await expect(idOf(video.id)).resolves.toBeTruthy();
      await app.advance(5000);
      expect(app.phone.downloads).toHaveLength(isSaved ? 1 : 0);
      expect(toasts().includes(t('delete-single-error'))).toBe(!isSaved);
      // idOf rejects for an item that is gone, which is turned into false here. After a failed
      // save the film has to stay in the box, since the phone has no copy.
      expect(await idOf(video.id).then(Boolean, () => false)).toBe(!isSaved);
    },
  );

  test("a save that has failed stands in nobody's way, though its last progress is told only then", async () => {
    const { app, video, save, idOf } = await start();
    vi.spyOn(app.phone.disk.files, 'download').mockImplementation(async (_url, _path, options) => {
      // Reports one second after the download has already returned 500. Such a straggler must not
      // make the save count as running again, or the deletion would wait for something that never
      // ends.
      setTimeout(() => options?.onProgress?.(60_000), 1000);
      return 500;
    });
    // The size has to reach SMALLEST_WITH_PROGRESS, because a smaller file is downloaded without a
    // progress callback and the late report would do nothing.
    await save({ ...video, size: 3_000_000 });
    await app.advance(2000);
    await app.dispatch(app.actions.files.onDeleteSelected(video.id, video.parentID));
    await expect(idOf(video.id)).rejects.toThrow();
  });

  test('who asks again for a film that is on its way has it on the phone once', async () => {
    const { app, video, save, toasts } = await start({ screens: true });
    await app.controls.addFault({ match: '/content', delayMs: 30_000, times: 1 });
    await save(video);
    await app.advance(10_000);
    // The first toast has gone by now, so the one after the next save can only be the answer to
    // asking again.
    expect(toasts()).toEqual([]);
    await save(video);
    expect(toasts()).toEqual([t('saving-to-device')]);
    await app.advance(25_000);
    expect(app.phone.downloads).toHaveLength(1);
    // Once the first save has ended, the same film may be saved anew. The guard is for saves that
    // are still running, not for files that were saved before.
    await save(video);
    expect(app.phone.downloads).toHaveLength(2);
  });

  test('who asks twice while the phone still counts its free room has the film there once', async () => {
    const { app, video, save, toasts } = await start();
    // The third argument of setTimeout is handed to the callback, so this resolves with 1e12 bytes
    // after a second. Both saves are asked for before that, so the first must count as running
    // before the room is known.
    const count = () => new Promise<number>((resolve) => setTimeout(resolve, 1000, 1e12));
    vi.spyOn(app.phone.disk.files, 'freeSpace').mockImplementation(count);
    await save(video);
    await save(video);
    await app.advance(5000);
    expect([toasts()[0], app.phone.downloads.length]).toEqual([t('saving-to-device'), 1]);
  });

  test('a second film does not take the room that the first still needs', async () => {
    const { app, photo, video, save, toasts } = await start();
    // One file needs 2 * 2,000,000 + 100,000 = 4,100,000 bytes and fits. That leaves 900,000, so
    // the second is refused as soon as the room promised to the first is that much or more.
    await app.controls.setFreeSpace({ bytes: 5_000_000 });
    await app.controls.addFault({ match: '/content', delayMs: 3000 });
    const [first, second] = [photo, video].map((file) => ({ ...file, size: 2_000_000 })) as [FileRecord, FileRecord];
    await save(first);
    await save(second);
    expect(toasts()).toEqual([t('saving-to-device'), t('saving-to-camera-roll-error')]);
    // The delay of 3 seconds is over by then, and the first save must have given back the room it
    // had claimed.
    await app.advance(4000);
    await save(second);
    await app.advance(4000);
    expect(app.phone.downloads).toHaveLength(2);
  });

  test('a photo is saved beside a film that has all but arrived, though the phone would have no room for it anew', async () => {
    const { app, photo, video, save, toasts } = await start();
    const { files } = app.phone.disk;
    vi.spyOn(files, 'download').mockImplementationOnce(async (_url, _path, options) => {
      options?.onProgress?.(3_900_000);
      return new Promise(() => {});
    });
    await save({ ...video, size: 4_000_000 });
    // The film anew would need 8,100,000 bytes, more than there are. The photo needs 1,100,000,
    // which leaves 4,900,000 for the film's claim, so the 3,900,000 that have arrived must not be
    // counted again.
    await app.controls.setFreeSpace({ bytes: 6_000_000 });
    await save({ ...photo, size: 500_000 });
    expect([toasts().at(-1), app.phone.downloads.length]).toEqual([t('saved-to-device'), 1]);
  });

  test('the temporary name has a plain extension, and stays in its directory', () => {
    // The slash becomes an underscore, so the two dots are mere characters of a name and cannot
    // lead out of the directory. The extension is put in lower case and loses what follows the
    // question mark.
    expect(temporaryName({ id: '../a', extension: '.JPG?x=1' })).toMatch(/^[A-Za-z0-9]{5}-\.\._a\.jpg$/);
  });

  // Without a level the value stays undefined, which fitsIOS takes as infinitely high and refuses.
  const mp4 = (videoCodecLevel?: number, audioCodec = 'aac') => ({
    extension: '.mp4',
    video: { videoCodecLevel, audioCodec },
  });
  // Android goes by the extension alone, so level 51 passes there. On iOS it fails as .mp4 but
  // passes as QuickTime, where neither level nor sound is looked at.
  test.each([
    ['android', [{ extension: '.JPG' }, mp4(51)], [{ extension: '.mov' }, { extension: '.heic' }, {}]],
    [
      'ios',
      [mp4(42), { ...mp4(51), extension: '.mov', mimeType: 'video/quicktime' }, { extension: '.heic' }],
      [mp4(51), mp4(42, 'mp3'), mp4(), { extension: '.dng' }, { extension: '.mkv' }],
    ],
  ] as const)('the library of %s takes only what it can show', async (os, taken, refused) => {
    const phone = os === 'ios' ? { os, systemVersion: '18.1', model: 'iPhone 16', modelId: 'iPhone17,3' } : {};
    // The system is read into constants while the modules load, so the module has to be loaded
    // after the phone is set.
    const { getCanSaveToCameraRoll } = await loadAs({ phone }, () => import('./offers'));
    expect(await Promise.all(taken.map((file) => getCanSaveToCameraRoll(file)))).not.toContain(false);
    expect(await Promise.all(refused.map((file) => getCanSaveToCameraRoll(file)))).not.toContain(true);
  });
});

describe('opening in another app', () => {
  test.each(['android', 'ios'] as const)('%s hands over a copy under a safe name', async (os) => {
    const { app, ui, isOver, copies } = await start({ os });
    const { id } = await app.controls.addItem({ kind: 'text', name: 'Plan #2.old.txt' });
    // The item was added behind the app's back. Without a refresh the request would find no record
    // of it, and the copy would be named after the id.
    await app.dispatch(app.actions.files.onRefreshRequested(app.state.history.last('')));
    await app.dispatch(ui.onOpenLinkPressed(id));
    // The number sign must be encoded in the address, or the rest of the name would be read as a
    // fragment. In the file's own name it stays.
    expect(app.state.share.open.url).toMatch(/\/Plan_%232_old\.txt$/);
    expect(app.phone.downloads).toMatchObject([{ name: 'Plan_#2_old.txt', content: expect.any(Buffer) }]);
    expect([isOver(), copies()]).toEqual([true, []]);
  });

  test.each([
    ['opened', false, 'openFile'],
    ['sent', true, 'sendFile'],
  ] as const)('a photo that is to be %s is offered to the apps for that', async (_, isSendCopy, way) => {
    const { app, ui, photo, isOver } = await start();
    const { otherApps } = await import('@/platform/open-in');
    const offered = vi.spyOn(otherApps, way);
    // The flag goes along with the request: handOverCopy notes the finished copy in copiesToSend,
    // which tells sending from opening when the share sheet is reached.
    await app.dispatch(ui.onOpenLinkPressed(photo.id, photo.mimeType, false, { isSendCopy }));
    expect([offered.mock.calls.length, isOver()]).toEqual([1, true]);
  });

  test('the copy that Android keeps for the other app is not left to the next person', async () => {
    const { app, ui, photo, copies } = await start();
    const { otherApps } = await import('@/platform/open-in');
    // A phone leaves the file where it is, unlike the browser.
    vi.spyOn(otherApps, 'openFile').mockResolvedValue();
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    expect(copies()).toHaveLength(1);
    // The end of the session calls removeCopies without a limit of age, so even a copy made a
    // moment ago goes.
    await app.dispatch(app.actions.session.onLogout());
    expect(copies()).toEqual([]);
  });

  test('nor is it, or any picture, if the app is closed while the cloud is waited for', async () => {
    const { app, ui, photo, copies } = await start();
    const { otherApps } = await import('@/platform/open-in');
    vi.spyOn(otherApps, 'openFile').mockResolvedValue();
    await app.dispatch(app.actions.onesignal.onIdsAvailable({ userId: 'subscription', pushToken: 'token' }));
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    // With no answer from here, the logout cannot get as far as clearing, which the copy that is
    // still there confirms.
    await app.controls.addFault({ match: '/client/', isSilent: true });
    await app.dispatch(app.actions.session.onLogout());
    expect(copies()).toHaveLength(1);

    const clearPictures = vi.fn();
    // A mock set this way holds only for imports that come after it, so it must stand before the
    // restart.
    vi.doMock('@/components/pictures/loading/caches', () => ({ caches: [clearPictures] }));
    onTestFinished(() => vi.doUnmock('@/components/pictures/loading/caches'));
    await app.restart({ atOnce: true });
    expect([copies(), clearPictures.mock.calls.length]).toEqual([[], 1]);
  });

  test('what another app got yesterday takes no more room on the phone', async () => {
    const { app, ui, photo, copies } = await start();
    const { otherApps } = await import('@/platform/open-in');
    vi.spyOn(otherApps, 'openFile').mockResolvedValue();
    for (let day = 0; day < 3; day++) {
      await app.dispatch(ui.onOpenLinkPressed(photo.id));
      await app.dispatch(ui.onOpenLinkPressed(photo.id));
      // The second copy does not replace the first, and yesterday's two were removed before
      // today's were made. Otherwise the count would be 1 or grow to 4.
      expect(copies()).toHaveLength(2);
      // 25 hours are 90,000,000 milliseconds, just past the day of 86,400,000 after which a copy
      // counts as old.
      vi.setSystemTime(Date.now() + 25 * 3_600_000);
      await app.dispatch(app.actions.session.onRefreshToken());
      await app.advance(2000);
    }
    // No file is opened after the last jump in time, so the start itself has to remove the last
    // two copies.
    await app.restart();
    expect(copies()).toEqual([]);
  });

  test('the token that a video takes to another app lasts to its end', async () => {
    const { app, ui, video } = await start();
    const { idToken, expiresIn = 0 } = app.state.session.token ?? {};
    const tab = { document: document.implementation.createHTMLDocument() };
    vi.spyOn(window, 'open').mockReturnValue(tab as never);
    // expiresIn is a point in time in seconds. One second before it the token is still valid, but
    // not for the length of the video, so renewIfExpired has to fetch another.
    vi.setSystemTime((expiresIn - 1) * 1000);
    await app.dispatch(ui.onOpenLinkPressed(video.id));
    await app.advance(2000);
    const { src } = tab.document.querySelector('video') as HTMLVideoElement;
    expect(src).toContain('access_token=');
    expect(src).not.toContain(idToken);
  });

  test('a video streams in a blank tab, unless a copy is to be sent', async () => {
    const { app, ui, video, isOver } = await start();
    const tab = { document: document.implementation.createHTMLDocument() };
    vi.stubGlobal('open', () => tab);
    await app.dispatch(ui.onOpenLinkPressed(video.id));
    expect(tab.document.querySelector('video')?.src).toContain(`/files/${video.id}/content?access_token=`);
    // The video is handed over as an address, so the phone stores nothing. Sending needs a real
    // file, which is why the next request downloads one.
    expect([isOver(), app.phone.downloads]).toEqual([true, []]);

    await app.dispatch(ui.onOpenLinkPressed(video.id, video.mimeType, false, { isSendCopy: true }));
    expect(app.phone.downloads).toHaveLength(1);
  });

  test('without a player an alert names some; without an app for a file nothing is said', async () => {
    const { app, ui, photo, video, isOver } = await start();
    await app.controls.setOtherApps({ areInstalled: false });
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    expect([isOver(), app.phone.alert.shown]).toEqual([true, undefined]);
    await app.dispatch(ui.onOpenLinkPressed(video.id));
    expect([isOver(), app.phone.alert.shown?.message]).toEqual([true, expect.stringContaining('VLC Player')]);
  });

  test.each([
    ['is installed', true, true],
    ['is missing', false, false],
    ['is removed during the download', true, false],
  ])('a document goes to its office app, or the person to the store, when that %s', async (_, before, after) => {
    const { app, ui, isOver, open, idOf } = await start();
    const { otherApps } = await import('@/platform/open-in');
    const links = vi.spyOn(await import('@/components/links/openURL'), 'openURL').mockResolvedValue();
    // The hand-over is done before the other app opens, and waits for no return.
    const handed = vi.spyOn(otherApps, 'openInOfficeApp').mockReturnValue(new Promise(() => {}));
    // The first answer is for the check before the download, the later ones for the check at the
    // hand-over. An app that vanishes in between must lead to the store too.
    vi.spyOn(otherApps, 'hasOfficeApp').mockResolvedValueOnce(before).mockResolvedValue(after);
    await open('Dropbox');
    const id = await idOf('Dropbox/Club meeting.pptx');
    await app.dispatch(ui.onOpenLinkPressed(id, undefined, false, { in3rdPartyApp: true }));
    expect([isOver(), handed.mock.calls, links.mock.calls]).toEqual(
      after
        ? [true, [['powerpoint', expect.stringMatching(/meeting\.pptx$/)]], []]
        : [true, [], [[INSTALL_OFFICE_LINKS.powerpoint]]],
    );
  });

  test('a full phone gets one notice, and a refused download another, but not one that was given up', async () => {
    const { app, ui, photo, toasts, isOver } = await start();
    await app.controls.setFreeSpace({ bytes: 10 });
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    expect([isOver(), toasts(), app.phone.alert.shown]).toEqual([true, [t('storage-is-full')], undefined]);

    await app.controls.setFreeSpace({});
    // The fault is used up by one request, so the next part of the test begins with a box that
    // answers.
    await app.controls.addFault({ match: '/content', status: 500, times: 1 });
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    expect([isOver(), app.phone.downloads]).toEqual([true, []]);
    expect(toasts()).toEqual([t('storage-is-full'), t('something-went-wrong')]);

    await app.controls.addFault({ match: '/content', isSilent: true });
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    // Giving up makes the waiting copy return GIVEN_UP as a result instead of throwing it, so the
    // count of toasts stays at 2.
    await app.dispatch(ui.onCancelExport());
    expect([isOver(), toasts().length]).toEqual([true, 2]);
  });

  test.each([false, true])('a slow download is handed on, unless it was cancelled: %s', async (isCancelled) => {
    const { app, ui, photo, isOver } = await start();
    const { files } = app.phone.disk;
    vi.spyOn(files, 'download').mockImplementation(async (_url, path) => {
      // Takes a second longer than PATIENCE: at 5 seconds the preparation is marked as slow but
      // goes on, and at 6 the file arrives.
      await new Promise((resolve) => setTimeout(resolve, 6000));
      await files.write(path, 'photo');
      return 200;
    });
    await app.dispatch(ui.onOpenLinkPressed(photo.id));
    await app.advance(5000);
    expect(app.state.ui.prepareToExport).toEqual({ inProgress: true, timeOut: true });
    if (isCancelled) await app.dispatch(ui.onCancelExport());
    await app.advance(1000);
    // After a cancel the file still arrives, but handOverCopy asks again whether the preparation
    // is on and stops there.
    expect([isOver(), app.phone.downloads.length]).toEqual([true, isCancelled ? 0 : 1]);
  });

  test.each([false, true])(
    'a copy that arrives while the app is away opens on the return, past the lock: %s',
    async (hasPasscode) => {
      const { app, ui, photo, isOver } = await start({ screens: true });
      if (hasPasscode) await app.dispatch(app.actions.settingsActions.onPassCodeSet());
      await app.controls.addFault({ match: '/content', delayMs: 2000, times: 1 });
      await app.dispatch(ui.onOpenLinkPressed(photo.id));
      await app.settle(() => app.phone.appState.set('background'));
      // The copy arrives after 2 seconds, while the app is away, and untilUnlocked holds it back.
      await app.advance(3000);
      expect(app.phone.downloads).toHaveLength(0);
      await app.settle(() => app.phone.appState.set('active'));
      await app.advance(1000);
      expect(app.phone.downloads).toHaveLength(hasPasscode ? 0 : 1);
      // Also runs without a passcode, where the copy is already out, and must not bring a second
      // one.
      await app.settle(app.nav.unlock);
      await app.advance(1000);
      expect([isOver(), app.phone.downloads.length]).toEqual([true, 1]);
    },
  );

  test('a shared file that is not known ends the preparation', async () => {
    const { app, ui, isOver } = await start();
    // The empty network gives no address for a box, so prepare throws. openIn ends the preparation
    // first and then passes the error on, which is the one counted here.
    await app.dispatch(ui.onOpenLinkPressed('unknown', 'image/png', true, { selectedFile: { network: {} as never } }));
    expect([isOver(), app.takeErrors().length]).toEqual([true, 1]);
  });

  // The prompt comes instead of the download: a missing app leads to the offer to install it, and
  // on iOS a guide comes before the first print. Only the case without a prompt goes on to open
  // the photo.
  test.each([
    ['android', true, undefined],
    ['ios', true, ENGAGEMENTS.SHOW_SPROCKET_GUIDE],
    ['android', false, ENGAGEMENTS.SHOW_INSTALL_SPROCKET_APP],
  ] as const)('printing on %s, with the app installed: %s', async (os, areInstalled, prompt) => {
    const { app, ui, photo } = await start({ os });
    await app.controls.setOtherApps({ areInstalled });
    await app.dispatch(ui.onPrintFileWith(photo.id, photo.mimeType));
    expect(app.told.find(({ type }) => type.includes('SPROCKET'))?.type).toBe(prompt);
    expect(app.phone.downloads).toHaveLength(prompt ? 0 : 1);
  });
});
