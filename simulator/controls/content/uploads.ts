/*
 * Steers how a box receives uploads and shows what arrived. Room and mishaps are written to the
 * reception state of the world, while the listing reads the tree of the box.
 */
import { mishaps, reception } from '../../box/sdk/bytes/upload';
import { control, field, optional } from '../control';
import { itemAt } from './content';

export const uploadControls = {
  setCapacity: control({
    title: 'Limit the room on a box',
    about: 'How many more bytes it takes. Without a number it takes all.',
    fields: { box: field.box, bytes: optional(field.count('Bytes')) },
    // The limit hangs on the content object, not on the box, so it does not carry over when the
    // content is replaced.
    run: (world, { box, bytes = Number.POSITIVE_INFINITY }) => void world.state(reception).room.set(box.content, bytes),
  }),
  spoilUploads: control({
    title: 'Spoil the next uploads',
    about: 'The line goes dead, the box stops reading, or a byte changes on the way.',
    fields: { how: field.choice('How', mishaps), times: optional(field.count('Times')) },
    // Adds to the mishaps still waiting, so two calls with 2 and 3 queue five.
    run: (world, { how, times = 1 }) => void world.state(reception).mishaps.push(...Array(times).fill(how)),
  }),
  readFolder: control({
    title: 'List the files of a folder',
    about: 'In the order in which they were made. What was uploaded has a hash.',
    fields: { box: field.box, person: field.person(), folder: optional(field.text('Folder (id or path)')) },
    // Ids are compared with their numbers as numbers, so one ending in 10 follows one ending in 9.
    // Folders have no body and are left out.
    run: (_, { box, person, folder }) =>
      box.content.tree
        .children(itemAt(box, person, folder))
        .sort((one, other) => one.id.localeCompare(other.id, 'en', { numeric: true }))
        .flatMap(({ id, name, body }) => (body ? { id, name, size: body.size, hash: body.hash } : [])),
  }),
};
