// Photos just taken of which no upload knows: the phone ended the app while its camera was open, or had no room to store
// the upload. They exist nowhere else, so they go to the photo library.
import { bringBackPhoto } from '../camera';
import { everybodysJobs } from './jobs';
import { discardStaged, newPhotoPath, stagedCopy, stagedPhotos } from './staging';

/** A later one is about to become an upload. */
const launchedAt = Date.now();

export async function saveForgottenPhotos() {
  await bringBackPhoto(newPhotoPath).catch(() => {});
  const photos = (await stagedPhotos()).filter(({ created = 0 }) => created < launchedAt);
  if (photos.length === 0) return;
  const held = (await everybodysJobs()).map(({ file }) => stagedCopy(file.fileUri)?.path);
  for (const { path } of photos) if (!held.includes(path)) await discardStaged(path, { isToBeSaved: true });
}
