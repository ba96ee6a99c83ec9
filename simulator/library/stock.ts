import { join, resolve } from 'node:path';
import { drawnPhotos } from './drawn';
import { addDocuments, addFileSystems, addMemories, user } from './household';
import type { Item } from './items';
import { Library } from './library';
import { ownItems } from './own';
import { createPreviews } from './previews';
import { type SampleSize, sampleItems } from './sample';

export interface Wish extends Partial<SampleSize> {
  /** Account ids: the owner's, then that of a second member who has photos too. */
  readonly people: readonly [string, ...string[]];
  /** A folder of pictures on this computer, in place of the sample family's things. */
  readonly folder?: string;
  /** Everything lies on network shares, as on a box for offices. */
  readonly hasShares?: boolean;
  readonly isEmpty?: boolean;
}

/** Fills boxes. What is slow to make is kept in a folder, and shared by all of them. */
export function createStock(data: string) {
  const drawn = drawnPhotos(join(data, 'pictures'));
  const previews = createPreviews(join(data, 'previews'));

  return async ({ people, photos = 600, lastMonth, folder, hasShares, isEmpty }: Wish): Promise<Library> => {
    const library = new Library(previews, drawn);
    if (isEmpty) return library;
    const [ownerId, partnerId] = people;
    const home = hasShares ? addFileSystems(library, people) : library.rootOf(ownerId);

    const photosOf = (id: string, viewerId?: string): Item => {
      const parentID = (hasShares ? home : library.rootOf(id)).id;
      const made = library.create({ name: hasShares && id !== ownerId ? 'More photos' : 'Photos', ownerId: id, parentID });
      if (viewerId && !hasShares)
        library.grant({ on: made.id, entity: user(viewerId), value: 'ReadFile_ReadFilePerms', grantedBy: id });
      return made;
    };

    const ownersPhotos = photosOf(ownerId, partnerId);
    if (folder) library.tree.add(await ownItems(resolve(folder), ownersPhotos, join(data, 'indexes'), console.warn));
    else {
      const partnersPhotos = partnerId ? photosOf(partnerId, ownerId) : undefined;
      library.tree.add(sampleItems({ photos, lastMonth }, [ownersPhotos, partnersPhotos], drawn));
      addDocuments(library, home, people);
      if (!hasShares) addMemories(library, people);
    }
    library.changes.length = 0;
    return library;
  };
}

export type Stock = ReturnType<typeof createStock>;
