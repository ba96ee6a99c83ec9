/*
 * Adds, finds, changes and deletes files and folders on a box, and sets up its network shares.
 * Items are named by id or by path, and the helpers at the top turn such a name into an item or
 * throw WrongInput before anything is altered. Paths start at the home of the person, which
 * depends on whether the box has network shares. Most changes go through the content object; only
 * the bulk filling writes to the tree directly. Other groups of controls use the same helpers to
 * find their items.
 */
import type { Box } from '../../box/box';
import type { Person } from '../../family';
import type { Item } from '../../library/items';
import type { Library } from '../../library/library';
import { isRight, userEntity } from '../../library/rights';
import { text } from '../../library/samples/documents';
import { control, field, optional, WrongInput } from '../control';

/**
 * Only undefined counts as missing; any other value passes through with its type narrowed, so
 * lookups can be wrapped in place.
 */
function known<T>(thing: T | undefined, name: string): T {
  if (thing === undefined) throw new WrongInput(`There is no "${name}"`);
  return thing;
}

/** Where a person's items lie: in their own folder, or on a box with network shares in the first of them. */
export const homeOf = ({ content }: Box, person: Person): Item =>
  content.fileSystems[0]?.root ?? content.rootOf(person.id);

/** By its id, or by its path from there. */
export function itemAt(box: Box, person: Person, name = ''): Item {
  // An id wins over a path. Otherwise the name is walked step by step from the home folder, with
  // empty steps dropped: "/Trips//Rome" looks for "Trips" and then for "Rome" in it. A name
  // without any step gives the home folder itself. The error quotes the whole path, not the step
  // that failed.
  const { tree } = box.content;
  let item = tree.find(name);
  if (item) return item;
  item = homeOf(box, person);
  for (const step of name.split('/').filter(Boolean)) item = known(tree.named(item, step), name);
  return item;
}

/**
 * An item with a body is a file, and one without is a folder. When the name is left out, this
 * gives the home folder.
 */
function findFolder(box: Box, person: Person, name = ''): Item {
  const item = itemAt(box, person, name);
  if (item.body) throw new WrongInput(`"${name}" is no folder`);
  return item;
}

/**
 * The field offers a fixed list of names, but a box need not have each of these shares, so a valid
 * choice can still be refused here.
 */
const shareOf = ({ content }: Box, name: string) =>
  known(
    content.fileSystems.find((share) => share.name === name),
    name,
  );

export function checkedRight(value: string): string {
  if (!isRight(value)) throw new WrongInput(`"${value}" is no right`);
  return value;
}

/** Puts many small files into a folder, without a word in the change feed. */
export function addTexts({ tree }: Library, { id, ownerId, takenAt }: Item, count: number): void {
  // The files share 97 bodies of 8 to 776 bytes, so even a huge folder needs little memory. File
  // 98 has the same body as file 1.
  const bodies = Array.from({ length: 97 }, (_, index) => text('A line.\n'.repeat(index + 1)));
  // The times go back from that of the folder in whole minutes, in scattered order: 0 for the
  // first file, 7919 for the second, and 2944 for the fourteenth, where the remainder has wrapped.
  // The two numbers share no factor, so the first 100,003 files all get different times. The ids
  // are built from the folder's id and start at 1, so a folder should be filled only once.
  tree.add(
    Array.from({ length: count }, (_, index) => ({
      id: `${id}-${index + 1}`,
      name: `File ${index + 1}.txt`,
      parentID: id,
      ownerId,
      takenAt: takenAt - ((index * 7919) % 100_003) * 60_000,
      body: bodies[index % bodies.length],
    })),
  );
}

const who = { box: field.box, person: field.person() };
const which = { ...who, item: field.text('Id or path') };
const folder = optional(field.text('Folder (id or path)'));
const share = field.choice('Network share', ['Family', 'Archive', 'USB']);

/** What other phones and computers do to a box. All of it is told in the change feed, unless it says otherwise. */
export const contentControls = {
  addItem: control({
    title: 'Add a file or a folder',
    fields: {
      ...who,
      folder,
      kind: field.choice('Kind', ['photo', 'video', 'text', 'folder']),
      name: optional(field.text('Name')),
      takenAt: optional(field.text('Taken at (2024-07-14T18:22:05Z)')),
    },
    run: (_, { box, person, folder, kind, name, takenAt }) => {
      // Without a given time it is the present, cut to whole seconds. Date.parse gives NaN for
      // text it cannot read, which the next line refuses.
      const time = takenAt === undefined ? Math.floor(Date.now() / 1000) * 1000 : Date.parse(takenAt);
      if (Number.isNaN(time)) throw new WrongInput(`"${takenAt}" is no time`);
      // The length of the change feed picks the picture, so photos added after further changes are
      // drawn from another number.
      const photo = box.content.drawn('garden', box.content.changes.length);
      // All four rows are built before the kind picks one. The row of the folder has no body,
      // which is what marks it as a folder.
      const usual = {
        photo: { name: 'New photo.jpg', body: photo },
        video: { name: 'New video.mp4', body: box.content.recordings.video(photo, 12) },
        text: { name: 'New note.txt', body: text('Written on another phone.\n') },
        folder: { name: 'New folder' },
      }[kind];
      const parentID = findFolder(box, person, folder).id;
      const made = box.content.create({
        ...usual,
        name: name ?? usual.name,
        parentID,
        ownerId: person.id,
        takenAt: time,
      });
      return { id: made.id, name: made.name, parentID };
    },
  }),
  findItem: control({
    title: 'Tell the id of an item',
    about: 'A photo or video is also found by its name alone.',
    fields: which,
    // The timeline is searched by name first, so a photo with this name is preferred to an item
    // with this id or path.
    run: (_, { box, person, item }) =>
      (box.content.tree.timeline.find(({ name }) => name === item) ?? itemAt(box, person, item)).id,
  }),
  changeItem: control({
    title: 'Rename, move or describe',
    fields: { ...which, name: optional(field.text('New name')), folder, description: optional(field.text('Caption')) },
    run: (_, { box, person, ...given }) => {
      const { tree } = box.content;
      const item = itemAt(box, person, given.item);
      // Without a new folder the present parent is looked up by its id, so the item stays where it
      // is.
      const target = findFolder(box, person, given.folder ?? item.parentID);
      const { name = item.name, description = item.description } = given;
      // Refuses a name that another item in the target folder has, and a move of a folder into
      // itself or below itself. A free name falls back to the item and so passes, as does the
      // item's own present name.
      if ((tree.named(target, name) ?? item) !== item || tree.lineOf(target).includes(item))
        throw new WrongInput(`"${target.name}" cannot take "${name}"`);
      box.content.change(item, { name, description, parentID: target.id, mTime: Date.now() });
    },
  }),
  deleteItem: control({
    title: 'Delete',
    fields: { ...which, toTrash: optional(field.flag('To the trash')) },
    run: (_, { box, person, item, toTrash }) => {
      const doomed = itemAt(box, person, item);
      // Set before the removal, so that remove already sees whether the item goes to the trash.
      doomed.isTrashed = toTrash;
      box.content.remove(doomed);
    },
  }),
  fillFolder: control({
    title: 'Add a folder full of files',
    about: 'The change feed tells of the folder only.',
    fields: { ...who, name: field.text('Name'), files: field.count('Files') },
    run: (_, { box, person, name, files }) => {
      const { content } = box;
      // The folder has to exist first, because the files take their parent, owner and times from
      // it.
      const folder = content.create({ name, parentID: homeOf(box, person).id, ownerId: person.id });
      addTexts(content, folder, files);
      return folder.id;
    },
  }),
  setShareRight: control({
    title: 'Change the right on a network share',
    fields: { ...who, share, right: field.text('Right (FileAll)') },
    run: (_, { box, person, share, right }) =>
      void box.content.grant({
        on: shareOf(box, share).root.id,
        entity: userEntity(person.id),
        value: checkedRight(right),
      }),
  }),
  setShareScanning: control({
    title: 'Scan a network share',
    fields: { box: field.box, share, isScanning: field.flag('The first scan is running') },
    run: (_, { box, share, isScanning }) => {
      shareOf(box, share).isScanning = isScanning;
    },
  }),
  removeShares: control({
    title: 'Remove network shares',
    about: 'One of them, or all.',
    fields: { box: field.box, share: optional(share) },
    run: (_, { box, share }) => {
      const { content } = box;
      const doomed = share ? [shareOf(box, share)] : content.fileSystems;
      for (const { root } of doomed) content.remove(root);
      // Builds a new list instead of emptying the old one, which may be the very list in doomed.
      // Once no share is left, homeOf leads to the person's own folder again.
      content.fileSystems = content.fileSystems.filter((each) => !doomed.includes(each));
    },
  }),
};
