/*
 * Makes, changes, deletes and lists the albums of a box as if another phone did it. Albums share
 * one map of groups with posts, so all lookups go through a filter that leaves posts out. Photos
 * are picked from the timeline of the library, and changes go through the methods of the content
 * instead of touching the group directly.
 */
import type { Box } from '../../box/box';
import type { Group } from '../../library/items';
import { control, field, optional, WrongInput } from '../control';

const albumsOf = ({ content }: Box) => [...content.groups.values()].filter(({ isPost }) => !isPost);

/**
 * Takes the first album in the order of the map whose id or name fits, so of two albums with the
 * same name the earlier one is found. The id of a post is refused like an unknown name.
 */
function findAlbum(box: Box, name: string): Group {
  const album = albumsOf(box).find((each) => each.id === name || each.name === name);
  if (!album) throw new WrongInput(`There is no album "${name}"`);
  return album;
}

const which = { box: field.box, album: field.text('Id or name') };

/** What another phone does to the albums of a box. */
export const albumControls = {
  addAlbum: control({
    title: 'Add an album',
    about: 'It holds the newest photos. Gives its id; of several, that of the last.',
    fields: {
      box: field.box,
      person: field.person(),
      name: field.text('Name'),
      photos: field.count('Photos'),
      albums: optional(field.count('So many albums, numbered')),
      cloudProvider: optional(field.text('Imported from (googlePhotos)')),
      hasNoCover: optional(field.flag('Without a cover')),
    },
    run: (_, { box: { content }, person, name, photos, albums = 1, cloudProvider, hasNoCover }) => {
      // With fewer photos in the timeline than asked for, all of them are taken. Every album made
      // in this call gets the same files.
      const files = content.tree.timeline.slice(0, photos);
      const made = Array.from({ length: albums }, (_, index) => {
        // A number is added only when there are several: three albums named "Trip" become "Trip
        // 1", "Trip 2" and "Trip 3", while a single one stays "Trip".
        const album = content.createGroup({
          ownerId: person.id,
          name: albums > 1 ? `${name} ${index + 1}` : name,
          cloudProvider,
        });
        for (const file of files) content.putIn(album, file);
        // Done after the photos are in, so the cover ends up empty whatever putting them in did to
        // it.
        if (hasNoCover) content.changeGroup(album, { coverId: undefined });
        return album.id;
      });
      return made.at(-1) as string;
    },
  }),
  changeAlbum: control({
    title: 'Change an album',
    fields: {
      ...which,
      name: optional(field.text('New name')),
      add: optional(field.count('Add so many photos')),
      remove: optional(field.count('Take out the first so many')),
    },
    run: (_, { box, album: named, name, add = 0, remove = 0 }) => {
      const [{ content }, album] = [box, findAlbum(box, named)];
      // Worked out before anything is taken out, so a photo removed in this call is not put back
      // by it. If the album holds photos 1 to 5 of the timeline, removing 2 and adding 2 leaves it
      // with 3 to 7.
      const others = content.tree.timeline.filter((file) => !album.files.has(file));
      for (const file of [...album.files.keys()].slice(0, remove)) content.takeOut(album, file);
      for (const file of others.slice(0, add)) content.putIn(album, file);
      content.changeGroup(album, { name: name ?? album.name });
    },
  }),
  deleteAlbum: control({
    title: 'Delete an album',
    fields: which,
    run: (_, { box, album }) => box.content.remove(findAlbum(box, album)),
  }),
  readAlbums: control({
    title: 'Show the albums',
    fields: { box: field.box },
    run: (_, { box }) =>
      albumsOf(box).map(({ id, name, description, coverId, files }) => ({
        id,
        name,
        description,
        coverId,
        fileIds: [...files.keys()].map((file) => file.id),
        sharedWith: box.content.rights.on(id).map(({ entity }) => entity),
      })),
  }),
};
