// Photos just taken of which no upload knows: the phone ended the app while its camera was open, or had no room to store
// the upload, or the photo library refused them at a sign-out. They exist nowhere else, so they go to that library.
import { bringBackPhoto } from '../camera';
import { everybodysJobs, jobsOf } from './jobs';
import { discardStaged, newPhotoPath, stagedCopy, stagedPhotos } from './staging';

/** A later one is about to become an upload. */
const launchedAt = Date.now();

/** `userId` is who is signed in. What they have dropped their own queue saves. */
export async function saveForgottenPhotos(userId?: string) {
  await bringBackPhoto(newPhotoPath).catch(() => {});
  const photos = (await stagedPhotos()).filter(({ created = 0 }) => created < launchedAt);
  if (photos.length === 0) return;
  const open = (await everybodysJobs()).filter(({ state }) => state === 'open');
  const own = userId ? await jobsOf(userId).all() : [];
  const held = [...open, ...own].map(({ file }) => stagedCopy(file.fileUri)?.path);
  for (const { path } of photos) if (!held.includes(path)) await discardStaged(path, { isToBeSaved: true });
}
