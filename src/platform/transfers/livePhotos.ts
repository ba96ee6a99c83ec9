// A live photo is a picture and a short video. A box keeps both as one file with two contents, but how it takes the
// second is not known. All that is assumed stands here: the moving half goes as a file of its own beside the picture, with
// the picture's name and its own extension. Only the picture joins an album or a post.
import { files } from '../files';
import { photoLibrary } from '../photo-library';
import { unlessAborted } from '../unlessAborted';
import { hasStandIn, newCopyPath, whileSent } from './copies';
import type { Content, Job, Jobs } from './jobs';
import { type Attempt, deliver, fetched, readContent, removeUnfinished, unreadable } from './steps';

/** Whether the folder holds such a file already. */
type IsHeld = (content: Content, name: string, pictureId?: string) => Promise<boolean>;

/** The half's job lies within that of the picture, so that both are taken up, counted and cleared away as one. */
const within = (jobs: Jobs, pictureId: string): Jobs => ({
  ...jobs,
  async change(_, next) {
    const change = (picture?: Job) => picture && { ...picture, movingHalf: next(picture.movingHalf) };
    return (await jobs.change(pictureId, change))?.movingHalf;
  },
  // Nobody can play a copy that is gone after the send.
  noteSent: async () => {},
});

/** Removes a half that comes only when nobody waits for it any more. */
async function inTime(half: Promise<string>, signal: AbortSignal) {
  try {
    return await unlessAborted(signal, fetched(half), () => new Error('The upload was stopped'));
  } catch (failure) {
    half.then((path) => files.remove(path)).catch(() => {});
    throw failure;
  }
}

async function deliverMovingHalf(picture: Job, attempt: Attempt, isHeld?: IsHeld) {
  const { fileId, fileUri, folderId, name = '', timeStamp } = picture.file;
  const { livePhotos } = photoLibrary;
  if (picture.movingHalf?.state === 'done' || picture.isBackedUp || !livePhotos) return;
  if (!(await livePhotos.has(fileUri).catch(unreadable))) return;

  const path = await inTime(livePhotos.takeMovingHalf(fileUri, newCopyPath), attempt.signal);
  try {
    const stem = (picture.asked?.name ?? name).replace(/\.[^.]*$/, '');
    const file = {
      fileId,
      fileUri: path,
      folderId,
      name: stem + path.slice(path.lastIndexOf('.')),
      timeStamp: picture.asked?.cTime ?? timeStamp,
    };
    const { content } = await readContent(path, attempt.signal);
    if (await isHeld?.(content, file.name, picture.remoteId)) return;
    const jobs = within(attempt.jobs, fileId);
    const { deviceId, order } = picture;
    const half = await jobs.change(fileId, (known) => ({ deviceId, order, state: 'open', ...known, file, content }));
    if (half) await deliver(half, { ...attempt, jobs, placeInBackup: undefined });
  } finally {
    await files.remove(path);
  }
}

/** As `deliver`, of all that the phone's library calls one item. */
export async function deliverItem(job: Job, attempt: Attempt, isHeld?: IsHeld) {
  const { fileUri } = job.file;
  const noteSent: Jobs['noteSent'] = async (...sent) => {
    if (!hasStandIn(fileUri)) await attempt.jobs.noteSent(...sent);
  };
  return whileSent(fileUri, () =>
    deliver(job, { ...attempt, jobs: { ...attempt.jobs, noteSent } }, (picture) =>
      deliverMovingHalf(picture, attempt, isHeld),
    ),
  );
}

/** As `removeUnfinished`. */
export async function removeUnfinishedItem(job: Job, attempt: Attempt) {
  if (job.movingHalf) await removeUnfinished(job.movingHalf, attempt);
  await removeUnfinished(job, attempt);
}
