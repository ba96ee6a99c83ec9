/*
 * Adds comments and likes to an album, a post or a single file in one, and reads them back. Each
 * control first resolves its target to a talk, the object that holds the comments and loves. The
 * two that write alter that talk in place, then report the group as changed, and last send word of
 * it through the cloud.
 */
import type { Box } from '../../box/box';
import { tellOfTalk } from '../../cloud/pushes';
import { control, field, optional, WrongInput } from '../control';

/** Times travel in whole seconds, so comments that are to have an order lie so far apart. */
const SECOND = 1000;

const which = {
  box: field.box,
  group: field.text('Album or post: id or name'),
  file: optional(field.text('Id of a file in it')),
};

/**
 * Without a file id the group itself is the talk; with one, it is the value stored under that file
 * in the group's map. An unknown group and an unknown file both leave the talk undefined and end
 * in the same error. Posts are found here as well as albums.
 */
function findTalk({ content }: Box, name: string, fileId?: string) {
  const group = [...content.groups.values()].find((each) => each.id === name || each.name === name);
  const [file, talk] = fileId
    ? ([...(group?.files ?? [])].find(([{ id }]) => id === fileId) ?? [])
    : [undefined, group];
  if (!group || !talk) throw new WrongInput(`There is no "${fileId ?? name}"`);
  return { group, file, talk };
}

/** What people say of an album, a post or a file in one. */
export const commentControls = {
  addComments: control({
    title: 'Comment',
    fields: {
      ...which,
      person: field.person(),
      text: field.text('Text'),
      comments: optional(field.count('So many comments, numbered')),
    },
    run: (world, { box, group: name, file: fileId, person, text, comments = 1 }) => {
      const { group, file, talk } = findTalk(box, name, fileId);
      for (let number = 1; number <= comments; number++) {
        // Counts back from now, so the last comment is the newest: of three, the first lies two
        // seconds back, the second one second, and the third at the present.
        const cTime = Date.now() - (comments - number) * SECOND;
        const comment = { id: box.content.newId('comment'), ownerId: person.id, cTime, mTime: cTime };
        talk.comments.push({ ...comment, text: comments > 1 ? `${text} ${number}` : text });
      }
      box.content.changeGroup(group);
      // Sent once, with the text as it was given, however many numbered comments were added.
      tellOfTalk(world, { box, group, file, author: person, text });
    },
  }),
  addLikes: control({
    title: 'Like',
    fields: { ...which, person: field.person(), guests: optional(field.count('And so many new people')) },
    run: (world, { box, group: name, file: fileId, person, guests = 0 }) => {
      const { group, file, talk } = findTalk(box, name, fileId);
      talk.loves.add(person.id);
      // The numbering starts at 1 in each call, so a second call asks for the same guests again
      // instead of further ones.
      for (let number = 1; number <= guests; number++)
        talk.loves.add(world.people.ofEmail(`guest${number}@example.com`).id);
      box.content.changeGroup(group);
      tellOfTalk(world, { box, group, file, author: person });
    },
  }),
  readComments: control({
    title: 'Show the comments and likes',
    fields: which,
    run: (_, { box, group, file }) => {
      const { comments, loves } = findTalk(box, group, file).talk;
      return { comments: comments.map(({ text }) => text), likedBy: [...loves] };
    },
  }),
};
