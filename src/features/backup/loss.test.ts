import { expect, test, vi } from 'vitest';
import { SETTLED, startBackup } from '@/app/testing/starts/startBackup';
import { homeOf, itemAt } from '../../../simulator/controls/content/content';
import { owner } from '../../../simulator/family';

const DONE = { isCompleted: true, isScanning: false, ImagesLeft: 0, VideosLeft: 0 };
const TEN_MINUTES = 600_000;

/** A phone whose photos are backed up. */
async function startBackedUp(setting?: Parameters<typeof startBackup>[0]) {
  const backup = await startBackup(setting);
  const { app, switchOn, comeBack } = backup;
  await switchOn();
  const { box } = app.box.world;
  const { content } = box;
  const ownerId = owner.id;
  const parentID = homeOf(box, owner).id;
  const own = itemAt(box, owner, backup.folder);
  return {
    ...backup,
    content,
    own,
    files: content.tree.children(own),
    makeFolder: (name: string) => content.create({ name, ownerId, parentID }),
    async comeBackLater() {
      vi.setSystemTime(Date.now() + TEN_MINUTES);
      await comeBack();
      await app.advance(SETTLED);
    },
  };
}

type Started = Awaited<ReturnType<typeof startBackedUp>>;

test.each<[string, number, (started: Started) => unknown]>([
  ['the folder is deleted', 3, ({ content, own }) => content.remove(own)],
  [
    'the folder is in the trash, where its files still answer',
    3,
    ({ own }) => {
      own.isTrashed = true;
    },
  ],
  [
    'a photo is deleted, and another moved out',
    0,
    ({ content, files: [one, other], makeFolder }) => {
      if (one) content.remove(one);
      if (other) content.change(other, { parentID: makeFolder('Summer').id });
    },
  ],
  [
    'the folder is renamed and moved',
    0,
    ({ content, own, makeFolder }) => content.change(own, { name: 'Summer', parentID: makeFolder('Years').id }),
  ],
  [
    'the folder is deleted after two were moved out',
    1,
    ({ content, own, files, makeFolder }) => {
      const { id: parentID } = makeFolder('Summer');
      for (const file of files.slice(1)) content.change(file, { parentID });
      content.remove(own);
    },
  ],
  [
    'the folder is deleted after two were moved out, one to where it is closed, and the box fails to tell of the third at first',
    1,
    async ({ app, content, own, files: [third, ...moved], makeFolder }) => {
      const { id: parentID } = makeFolder('Summer');
      for (const file of moved) content.change(file, { parentID });
      content.remove(own);
      await app.controls.addFault({ match: `/files/${moved[0]?.id}`, status: 403, isPart: true });
      await app.controls.addFault({ match: `/files/${third?.id}`, status: 500, isPart: true, times: 1 });
    },
  ],
  [
    'a clean-up has copied two into the folder of another phone',
    1,
    ({ content, own, files, makeFolder }) => {
      const { id: parentID } = makeFolder('Acme Zero Camera Backup');
      for (const { name, ownerId, body } of files.slice(1)) content.create({ name, ownerId, body, parentID });
      content.remove(own);
    },
  ],
  [
    'another phone of that model has made the folder anew',
    3,
    ({ content, own, folder, makeFolder }) => {
      content.remove(own);
      makeFolder(folder);
    },
  ],
  [
    'the box does not find its disk for a moment',
    0,
    ({ app, own }) => app.controls.addFault({ match: `/files/${own.id}`, status: 404, times: 1 }),
  ],
  [
    'the folder is deleted after the box has not found its disk on two days',
    3,
    async ({ app, content, own, comeBack, comeBackLater }) => {
      await app.controls.addFault({ match: `/files/${own.id}`, status: 404, times: 2 });
      await comeBack();
      await comeBackLater();
      content.remove(own);
    },
  ],
  [
    'the box fails to tell at first',
    3,
    async ({ app, content, own, comeBack }) => {
      await app.controls.addFault({ match: `/files/${own.id}`, status: 500, times: 1 });
      content.remove(own);
      await comeBack();
    },
  ],
  [
    'the box always fails to tell',
    0,
    ({ app, own }) => app.controls.addFault({ match: `/files/${own.id}`, status: 500 }),
  ],
])('%s: of three photos %i are sent again', async (_, count, happen) => {
  const started = await startBackedUp();
  const { app, sends, progress, comeBack, comeBackLater } = started;
  await happen(started);
  await comeBack();
  expect([sends(), await progress()]).toMatchObject([3, count ? { isCompleted: false } : {}]);
  await comeBackLater();
  await app.restart();
  await comeBackLater();
  expect([sends(), await progress()]).toMatchObject([3 + count, DONE]);
});

test('pvo: what was moved from a computer, and has other ids since, is not sent again', async () => {
  const { app, folder, switchOn, comeBack, sends } = await startBackup({ edition: 'pvo' });
  const { box } = app.box.world;
  const { content } = box;
  const share = content.create({ name: 'Phones', ownerId: owner.id, parentID: homeOf(box, owner).id });
  await switchOn(share.id);
  const own = itemAt(box, owner, `Phones/${folder}`);
  content.remove(own);
  for (let look = 0; look < 3; look++) {
    await comeBack();
    await app.advance(SETTLED);
    vi.setSystemTime(Date.now() + TEN_MINUTES);
  }
  expect(sends()).toBe(3);
});

test('what a clean-up has put into the folder of another phone is sent again once that is deleted, too', async () => {
  const { content, own, files, makeFolder, comeBack, comeBackLater, sends } = await startBackedUp();
  const other = makeFolder('Acme Zero Camera Backup');
  for (const file of files) content.change(file, { parentID: other.id });
  for (const folder of [own, other]) {
    expect(sends()).toBe(3);
    content.remove(folder);
    await comeBack();
    await comeBackLater();
  }
  expect(sends()).toBe(6);
});

test('whoever closes the app while the box is asked for each photo does not have that begin anew', async () => {
  const { app, content, own, files, makeFolder, comeBack, comeBackLater, progress } = await startBackedUp({
    os: 'ios',
    onPhone: 12,
  });
  const { id: parentID } = makeFolder('Summer');
  for (const file of files) content.change(file, { parentID });
  content.remove(own);
  await comeBack();
  const questions = () => app.box.requests('/batch').length;
  const before = questions();
  await app.controls.addFault({ match: '/batch', delayMs: 1500 });
  await comeBackLater();
  expect(await progress()).toMatchObject({ isCompleted: false });
  await app.restart({ atOnce: true });
  await app.advance(30_000);
  expect(await progress()).toMatchObject(DONE);
  // One was under way.
  expect(questions() - before).toBe(files.length + 1);
});
