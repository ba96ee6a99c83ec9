import { join, resolve } from 'node:path';
import { drawnPhotos } from '../drawn';
import type { Item } from '../items';
import { Library } from '../library';
import { ownItems } from '../own';
import { createPreviews } from '../previews';
import { userEntity } from '../rights';
import { addDocuments, addFileSystems, addMemories } from './household';
import { createRecordings } from './recordings';
import { type SampleSize, sampleItems } from './sample';

/** What a box begins with: a number of sample photos and the other things of a sample family, or nothing. */
export interface Seed extends Partial<SampleSize> {
  /** A folder of pictures on this computer, in place of the sample. */
  readonly folder?: string;
  /** Stands before the ids, so that no other box knows them. */
  readonly idPrefix?: string;
}

interface Wish extends Seed {
  /** Account ids: the owner's, then that of a second member who has photos too. */
  readonly people: readonly [string, ...string[]];
  /** Everything lies on network shares, as on a box for offices. */
  readonly hasShares: boolean;
}

/** Fills boxes. What is slow to make is kept in a folder, and shared by all of them. */
export function createStock(data: string) {
  const drawn = drawnPhotos(join(data, 'pictures'));
  const previews = createPreviews(join(data, 'previews'));
  const recordings = createRecordings(join(data, 'recordings'));

  return async ({ people, photos = 0, lastMonth, years, folder, idPrefix, hasShares }: Wish): Promise<Library> => {
    const library = new Library(previews, drawn, recordings, idPrefix);
    const [ownerId, partnerId] = people;
    const home = hasShares ? addFileSystems(library, people) : library.rootOf(ownerId);

    if (photos === 0 && !folder) return library;

    const photosOf = (id: string, viewerId?: string): Item => {
      const parentID = (hasShares ? home : library.rootOf(id)).id;
      const made = library.create({
        name: hasShares && id !== ownerId ? 'More photos' : 'Photos',
        ownerId: id,
        parentID,
      });
      if (viewerId && !hasShares)
        library.grant({ on: made.id, entity: userEntity(viewerId), value: 'ReadFile_ReadFilePerms', grantedBy: id });
      return made;
    };

    const ownersPhotos = photosOf(ownerId, partnerId);
    if (folder) library.tree.add(await ownItems(resolve(folder), ownersPhotos, join(data, 'indexes'), console.warn));
    else {
      const partnersPhotos = partnerId ? photosOf(partnerId, ownerId) : undefined;
      library.tree.add(sampleItems({ photos, lastMonth, years }, [ownersPhotos, partnersPhotos], library));
      addDocuments(library, home, people);
      if (!hasShares) addMemories(library, people);
    }
    library.changes.length = 0;
    return library;
  };
}

export type Stock = ReturnType<typeof createStock>;
