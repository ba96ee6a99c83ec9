// Not every box tells the app what changes on it, so the lists into which uploads go are read again as their files arrive.
import { delay } from 'typed-redux-saga';
import { getCurrentScene } from '@/navigation/nav';
import type { Carried } from '@/store/match';
import { memory } from '@/store/memory';
import { latest, untilReset } from '@/store/workflows/watch';
import { filesUploaded } from './state';

const PAUSE = 5000;

/** Hands over the albums and folders to which uploads have gone since the last time. Under the viewer a list would shift. */
export function whenFilled(show: (places: ReadonlySet<string>) => Generator) {
  const filled = memory(() => new Set<string>());
  function* follow({ payload }: Carried<typeof filesUploaded>) {
    for (const { fileGroupId, folderId } of payload) filled.current.add(fileGroupId || folderId);
    while (getCurrentScene() === 'fileSlider') yield* delay(PAUSE);
    yield* show(filled.current);
    // Only now: the next arrivals cut off what is still being read, and show it along with their own.
    filled.forget();
  }
  return latest(filesUploaded, untilReset(follow));
}
