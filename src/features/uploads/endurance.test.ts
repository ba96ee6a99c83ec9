// Many files of every kind through whatever happens on the way, by a seed. With `ITEMS=5000 SEED=2` it takes long.
import { createHash } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import type { Phone } from '@/app/testing/phone/phone';
import { SETTLED, startBackup } from '@/app/testing/starts/startBackup';
import type { BackupProgress } from '@/platform/transfers/types';
import { homeOf } from '../../../simulator/controls/content/content';
import { owner } from '../../../simulator/family';
import { bodyOf } from '../../../simulator/library/items';
import { type PhoneItem, phoneLibraryOf } from '../../../simulator/phones/library';

const ITEMS = Number(process.env.ITEMS ?? 40);
const SEED = Number(process.env.SEED ?? 1);
const MINUTE = 60_000;

/** Numbers below `sides`, the same ones for the same seed. */
function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

const hashOf = (text: string) => createHash('sha256').update(text).digest('hex');

/** How often each is among them. */
function countsOf(hashes: readonly string[]) {
  const counts = new Map<string, number>();
  for (const hash of hashes) counts.set(hash, (counts.get(hash) ?? 0) + 1);
  return (hash: string) => counts.get(hash) ?? 0;
}

const NAMES = [
  (at: number) => `IMG_${at}.jpg`,
  (at: number) => `VID_${at}.mp4`,
  (at: number) => `LIVE_${at}.jpg`,
  (at: number) => `CUT_${at}.mp4`,
  () => 'Screenshot.png',
  (at: number) => `${'Summer at the lake '.repeat(10)}${at}.jpg`,
  (at: number) => `${'👩‍👩‍👧‍👦'.repeat(8)}${at}.jpg`,
];
const nameOf = (at: number) => NAMES[at % NAMES.length]?.(at) ?? '';

/** The album of what lies at the top of the phone's storage, and its path. */
const TOP = ['top', '/storage/emulated/0'] as const;

function itemOf(at: number, text: string): PhoneItem {
  const name = nameOf(at);
  const body = {
    ...bodyOf(name.endsWith('mp4') ? 'video/mp4' : 'image/jpeg', Buffer.from(text)),
    picture: {} as never,
  };
  const albumId = name === 'Screenshot.png' ? TOP[0] : 'camera';
  return { id: hashOf(text), name, albumId, takenAt: Date.UTC(2026, 5, 1) - at * MINUTE, body };
}

const isLive = (uri: string) => uri.includes('LIVE_');
/** What the moving half of a live photo holds, whatever is done to the picture. */
const movingHalfOf = (uri: string) => `${uri.slice(uri.lastIndexOf('/') + 1)} moves`;

/** The library of an iPhone has live photos, and gives away only a copy of a video that was cut. */
function takeLibraryOfIPhone({ disk }: Phone) {
  vi.doMock(import('@/platform/photo-library'), async (original) => {
    const { photoLibrary } = await original();
    const put = (path: string, content: string | Buffer = '') => {
      disk.put(path, Buffer.from(content));
      return path;
    };
    return {
      photoLibrary: {
        ...photoLibrary,
        async fileOf(uri, placeFor) {
          const path = await photoLibrary.fileOf(uri);
          return placeFor && uri.includes('CUT_') ? put(placeFor('.mp4'), disk.stored.get(path)?.content) : path;
        },
        livePhotos: {
          has: async (uri) => isLive(uri),
          takeMovingHalf: async (uri, placeFor) => put(placeFor('.mov'), movingHalfOf(uri)),
        },
      },
    };
  });
}

test.each(['android', 'ios'] as const)(
  'on %s each file is on the box once and whole in the end, or still on the phone',
  async (os) => {
    const roll = dice(SEED);
    const originals = Array.from({ length: ITEMS }, (_, at) => `Item ${at}`);
    /** What the items hold after their edits. */
    const texts = [...originals];
    const halves = originals.flatMap((_, at) => (os === 'ios' && isLive(nameOf(at)) ? movingHalfOf(nameOf(at)) : []));
    const known = new Set([...originals, ...halves].map(hashOf));
    const items = () =>
      texts.map((text, at) => {
        const edited = { firstId: hashOf(originals[at] ?? ''), at: Date.now() };
        return { ...itemOf(at, text), ...(text !== originals[at] && { edited }) };
      });

    const { app, switchOn, progress, onBox, comeBack } = await startBackup({
      os,
      before({ box, phone }) {
        phoneLibraryOf(box.world).items = items();
        if (os === 'ios') takeLibraryOfIPhone(phone);
      },
    });
    const { box } = app.box.world;
    const { id: deviceId } = await app.controls.addBox({ name: 'Attic', photos: 0 });
    await app.dispatch(app.actions.settingsActions.onRefreshRequested());
    const boxes = [box, app.box.world.boxes.get(deviceId) ?? box];
    const inboxes = boxes.map((one) =>
      one.content.create({ name: 'Inbox', ownerId: owner.id, parentID: homeOf(one, owner).id }),
    );
    const uploads: { readonly hash: string; readonly isCamera: boolean; readonly to: number }[] = [];
    /** Those before this one may have been given up by a sign-out or a full box. */
    let sure = 0;

    async function upload(isCamera: boolean) {
      const text = `Upload ${uploads.length}`;
      const { newStagedPath } = await import('@/platform/transfers/staging');
      const uri = isCamera ? newStagedPath('shot.jpg') : `/library/${text}.pdf`;
      app.phone.disk.put(uri, Buffer.from(text));
      const to = roll(2);
      uploads.push({ hash: hashOf(text), isCamera, to });
      await app.dispatch(
        app.actions.imagePicker.onLibraryItemsSelected({
          selectedFolder: inboxes[to]?.id,
          ...(to > 0 && { isShared: true, deviceId }),
          items: [{ id: text, uri }],
          isCamera,
        }),
      );
    }

    const { controls } = app;
    const MISHAPS: (() => Promise<unknown>)[] = [
      () => {
        if (os === 'ios') takeLibraryOfIPhone(app.phone);
        return app.restart({ atOnce: true });
      },
      () => controls.spoilUploads({ how: 'cut', times: 1 + roll(4) }),
      () => controls.spoilUploads({ how: 'stall' }),
      () => controls.addFault({ match: 'resolveNameConflict', times: 1 + roll(2), isCut: true }),
      () => controls.addFault({ match: '/content', method: 'PUT', times: 1 + roll(3), isCut: true }),
      () => controls.addFault({ match: '/sdk/v2/files', times: 1 + roll(5), status: 502 }),
      () => controls.addFault({ match: '/sdk/v2/files', times: 1 + roll(2), isSilent: true }),
      async function loseNetwork() {
        await controls.setNetwork({ type: 'none' });
        await app.advance(roll(MINUTE));
        await controls.setNetwork({ type: 'wifi' });
      },
      async function fillBox() {
        const bytes = roll(100);
        // It may take less than it tells.
        await controls.setHardware({ capacity: 1e9, used: 1e9 - bytes - roll(2) * 100 });
        await controls.setCapacity({ bytes });
        await app.advance(roll(MINUTE));
        await controls.setHardware({ capacity: 1e9, used: 0 });
        await controls.setCapacity({});
        sure = uploads.length;
      },
      async function signOut() {
        await app.dispatch(app.actions.session.onLogout());
        await app.advance(SETTLED);
        sure = uploads.length;
        await app.signIn();
        await app.advance(SETTLED);
      },
      async function editItem() {
        const at = roll(ITEMS);
        texts[at] = `Item ${at}, edited at ${Date.now()}`;
        known.add(hashOf(texts[at]));
        phoneLibraryOf(app.box.world).items = items();
        await controls.setPhone({ changes: { libraryVersion: roll(1e9) } });
      },
    ];

    const hashes = () => onBox().map(({ hash = '' }) => hash);
    async function isBackedUp() {
      const answers: (BackupProgress | undefined)[] = [];
      progress().then((record) => answers.push(record));
      // After a sign-in the engine first sees to what the last session has left on a box that was silent.
      while (answers.length === 0) await app.advance(100);
      const { isCompleted, ImagesLeft, VideosLeft } = answers[0] ?? {};
      return !!isCompleted && !ImagesLeft && !VideosLeft;
    }
    const missing = (isMissing: (copies: number) => boolean) => {
      const copiesOf = countsOf(hashes());
      return [...texts, ...halves].filter((text) => isMissing(copiesOf(hashOf(text))));
    };
    await app.dispatch(app.actions.backupActions.onSetAutoBackupFolder('storage1', ...TOP));
    await switchOn();
    for (let round = 0; round < ITEMS / 4; round++) {
      await upload(roll(2) === 0);
      await MISHAPS[roll(MISHAPS.length)]?.();
      await app.advance(roll(10_000));
      if (await isBackedUp()) expect(missing((copies) => copies === 0)).toEqual([]);
    }

    await controls.clearFaults({});
    let waits = 60;
    do {
      await app.advance(MINUTE);
      await app.dispatch(app.actions.uploads.onRetryUploadsPushed());
      await comeBack();
    } while (waits-- > 0 && !((await isBackedUp()) && app.state.uploads.uploadFiles.isEmpty()));
    // A start without a network also fails to read the remote messages.
    app.takeErrors();

    expect(missing((copies) => copies !== 1)).toEqual([]);
    expect(hashes().filter((hash) => !known.has(hash))).toEqual([]);

    const arrived = boxes.flatMap(({ content }, at) => {
      const files = inboxes[at] ? content.tree.children(inboxes[at]) : [];
      return files.map(({ body }) => `${at} ${body?.hash}`);
    });
    const saved = app.phone.downloads.map(({ content }) => hashOf(`${content}`));
    const arrivalsOf = countsOf(arrived);
    const misplaced = uploads.filter(({ hash, isCamera, to }, at) => {
      const isSaved = saved.includes(hash) || !isCamera;
      const arrivals = arrivalsOf(`${to} ${hash}`);
      return arrivals !== 1 && (at >= sure || arrivals > 1 || !isSaved);
    });
    expect(misplaced).toEqual([]);
    expect(arrived.filter((file) => !uploads.some(({ hash, to }) => file === `${to} ${hash}`))).toEqual([]);
    expect([...app.phone.disk.stored.keys()].filter((path) => /±|Sending/.test(path))).toEqual([]);
  },
  ITEMS * 5000,
);
