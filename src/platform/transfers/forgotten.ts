// Photos just taken of which no upload knows: the phone ended the app while its camera was open, or had no room to store
// the upload, or the photo library refused them at a sign-out. They exist nowhere else, so they go to that library.
import { bringBackPhoto } from '../camera';
import { jobsOf } from './jobs';
import { discardStaged, neededCopies, newPhotoPath, stagedCopy, stagedPhotos } from './staging';

/**
 * For the start, before anybody can take another photo, which is about to become an upload. `userId` is who is signed in.
 * What they have dropped their own queue saves.
 */
export async function saveForgottenPhotos(userId?: string) {
  const [left, broughtBack] = await Promise.all([stagedPhotos(), bringBackPhoto(newPhotoPath).catch(() => undefined)]);
  const paths = new Set(left.map(({ path }) => path));
  if (broughtBack) paths.add(broughtBack);
  if (paths.size === 0) return;
  const own = userId ? await jobsOf(userId).all() : [];
  const held = [...(await neededCopies()), ...own.map(({ file }) => stagedCopy(file.fileUri)?.path)];
  for (const path of paths) if (!held.includes(path)) await discardStaged(path, { isToBeSaved: true });
}
