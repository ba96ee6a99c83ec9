/*
 * Handles the USB drive of a box and the copy jobs that run on its content. Jobs advance when they
 * are asked to, so the controls that change the drive, the pace or a job's end call catchUp first;
 * otherwise time already passed would be counted under the new conditions. Drive, jobs and
 * settings share box.content, and driveOf is the common guard where a drive is needed.
 */
import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import type { Box } from '../../box/box';
import { addCopy, tellOfDrive } from '../../box/sdk/copies';
import type { Item } from '../../library/items';
import { addDrive } from '../../library/samples/household';
import { addTexts, homeOf, itemAt } from '../content/content';
import { control, field, optional, preset, WrongInput } from '../control';

function driveOf({ content }: Box): Item {
  if (!content.drive) throw new WrongInput('No drive is plugged in');
  return content.drive;
}

/** Jobs have no timer, so they do what is due before a control changes their world. */
function catchUp({ content }: Box) {
  for (const copy of content.copies) copy.catchUp();
}

/**
 * The original may be bytes or a string, which is read as the path of a file. An item without a
 * body hashes as zero bytes.
 */
async function hashOf({ body, takenAt }: Item) {
  const original = (await body?.original(takenAt)) ?? Buffer.alloc(0);
  const bytes = typeof original === 'string' ? await readFile(original) : original;
  return createHash('sha256').update(bytes).digest('hex');
}

export const driveControls = {
  setDrive: control({
    title: 'Plug a USB drive in or out',
    fields: { box: field.box, isPlugged: preset(field.flag('Plugged in')) },
    // An old drive is removed before a new one is added, so plugging in twice leaves one fresh
    // drive, which is not full. The members that the box admits are told only when a drive goes
    // in. The answer is its id, or undefined after unplugging.
    run: (world, { box, isPlugged }) => {
      const { content } = box;
      catchUp(box);
      if (content.drive) content.remove(content.drive);
      content.drive = isPlugged ? addDrive(content) : undefined;
      content.isDriveFull = false;
      const members = [...box.members.keys()].filter((id) => box.admits(id));
      if (isPlugged) tellOfDrive(world, box, 'USB_DETECTED', members);
      return content.drive?.id;
    },
  }),
  fillDrive: control({
    title: 'Fill the drive',
    about: 'With many files, or so that it takes no more.',
    fields: { box: field.box, files: optional(field.count('Files')), isFull: optional(field.flag('Full')) },
    // Leaving out isFull makes the drive accept files again. Without a drive this throws before
    // any file is added.
    run: (_, { box, files = 0, isFull = false }) => {
      catchUp(box);
      addTexts(box.content, driveOf(box), files);
      box.content.isDriveFull = isFull;
    },
  }),
  setCopies: control({
    title: 'Set how the box copies',
    about: 'What is left out stays.',
    fields: {
      box: field.box,
      pace: optional(field.count('Milliseconds for a file')),
      areKept: optional(field.flag('A finished copy stays listed')),
    },
    // The defaults read the present settings, so giving one leaves the other.
    run: (_, { box, pace = box.content.copyPace, areKept = box.content.areCopiesKept }) => {
      catchUp(box);
      Object.assign(box.content, { copyPace: pace, areCopiesKept: areKept });
    },
  }),
  runCopy: control({
    title: 'Start a copy from another phone',
    about: 'It runs until it is ended here. “mount” is an import from the network.',
    fields: { box: field.box, person: field.person(), from: field.choice('From', ['usb', 'mount']) },
    run: (_, { box, person, from }) => {
      // A USB copy needs a drive and throws without one; an import from the network has no sources
      // here.
      const order = { sources: from === 'usb' ? [driveOf(box)] : [], destination: homeOf(box, person) };
      addCopy(box.content, { ...order, ownerId: person.id, storageType: from, isHeld: true });
    },
  }),
  endCopy: control({
    title: 'End the running copy',
    fields: { box: field.box, status: field.choice('As', ['done', 'error', 'insufficientStorage']) },
    run: (_, { box, status }) => {
      catchUp(box);
      // Looked up after catching up, since a job may just have finished by itself. If several run,
      // the first in the list is ended.
      const copy = box.content.copies.find(({ isRunning }) => isRunning);
      if (!copy) throw new WrongInput('No copy is running');
      if (status === 'done') copy.work(0);
      else copy.end(status);
    },
  }),
  hashFiles: control({
    title: 'Show the SHA-256 of every file in a folder',
    about: 'By their paths from there.',
    fields: { box: field.box, person: field.person(), folder: optional(field.text('Folder (id or path)')) },
    run: async (_, { box, person, folder }) => {
      catchUp(box);
      const { tree } = box.content;
      const top = itemAt(box, person, folder);
      // Counts the names from the top folder up to the root, to be cut from each file's line.
      const depth = tree.lineOf(top).length;
      const hashes: Record<string, string> = {};
      for (const file of tree.within(top).filter(({ body }) => body)) {
        const names = tree.lineOf(file).map(({ name }) => name);
        // A line runs from the item upwards. With the top “Photos” in “Home” the depth is 2, so
        // a.txt, Trip, Photos, Home is cut to a.txt, Trip and reversed to “Trip/a.txt”.
        hashes[names.slice(0, -depth).reverse().join('/')] = await hashOf(file);
      }
      return hashes;
    },
  }),
};
