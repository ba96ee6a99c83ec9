// The people around the family, and what they share with it.
import type { Box } from '../box/box';
import { grantAndRegister } from '../cloud/shares';
import { requestAccess } from '../cloud/sharing';
import { applicant, neighbour, owner, type Person, stranger } from '../family';
import { type Group, type Item, isGroup } from '../library/items';
import { userEntity } from '../library/rights';
import { pdf, text, tune } from '../library/samples/documents';
import { lay } from '../library/samples/household';
import type { World } from './world';

const TO_VIEW = 'ReadFile_ReadFilePerms';
const TO_EDIT = 'ReadFile_ReadFilePerms_WriteFileChildren';

/** On a box for offices the first network share, else the owner's root. */
const homeOf = ({ content, owner }: Box) => content.fileSystems[0]?.root ?? content.rootOf(owner.id);

/**
 * A target that was not found is passed over in silence. For a group `right` has no effect, since
 * groups get one fixed value.
 */
function share(world: World, box: Box, target: Item | Group | undefined, receiver: Person, right = TO_VIEW) {
  if (!target) return;
  const value = isGroup(target) ? 'FileGroupAll' : right;
  grantAndRegister(world, box, { on: target.id, entity: userEntity(receiver.id), value, grantedBy: box.owner.id });
}

function addAlbum({ content, owner }: Box, name: string, files: readonly Item[]) {
  const album = content.createGroup({ ownerId: owner.id, name });
  for (const file of files) content.putIn(album, file);
  return album;
}

/**
 * Names count from 1 and drawings from 0: `Party` with a count of 9 gives `Party 1.jpg` to `Party
 * 9.jpg`, drawn from 0 to 8.
 */
const photos = ({ content }: Box, scene: Parameters<Box['content']['drawn']>[0], name: string, count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, at) => [`${name} ${at + 1}.jpg`, content.drawn(scene, at)]));

/** Somebody who waits to join the family's box, and two people with boxes in other houses. */
export async function addNeighbours(world: World) {
  // The order of the three matters: the first becomes the waiting member, and the other two give
  // the boxes in the order of the returned pair.
  const [waiting, ...others] = [applicant, neighbour, stranger].map(({ email }) => world.people.ofEmail(email));
  world.box.members.set((waiting as Person).id, 'PENDING_APPROVAL');
  const boxes: Box[] = [];
  for (const person of others) {
    // Somebody who has a box already keeps it, and a new one is made only for a person without
    // any.
    const box = world.boxesOf(person)[0] ?? (await world.addBox({ owner: person, name: `${person.firstName}’s box` }));
    // Out of the house, the box is beyond the reach of the phones' Bluetooth. Not being at home
    // also keeps it from answering for the logs there.
    box.isInHouse = false;
    box.isAtHome = false;
    boxes.push(box);
  }
  return boxes as [neighbours: Box, strangers: Box];
}

/** Shares of every kind between the family and the neighbour. The stranger shares with the neighbour only. */
export function addSampleShares(world: World, [next, far]: readonly [Box, Box]) {
  const named = (box: Box, name: string) => box.content.tree.named(homeOf(box), name);
  const inside = (box: Box, name: string) => box.content.tree.children(named(box, name) as Item);

  // The files have to be laid out first, because the shares below find them by their names.
  lay(next.content, homeOf(next), neighbour.id, {
    'Street party': {
      ...photos(next, 'garden', 'Party', 9),
      'Who brings what.txt': text('Mira: cinnamon buns\nOskar: tables and chairs\n'),
      'Next year': {},
    },
    Allotment: {
      ...photos(next, 'meadow', 'Beds', 4),
      'Watering plan.pdf': pdf('Watering plan', 'Odd weeks: the Lindholms', 'Even weeks: Oskar'),
    },
    Lake: photos(next, 'lake', 'Lake', 14),
    'Choir practice.wav': tune(262, 330, 392, 330, 262),
    'Fence quote.pdf': pdf('A new fence', 'Twelve metres, painted white'),
    'Our apple tree.jpg': next.content.drawn('garden', 11),
  });
  share(world, next, named(next, 'Street party'), owner, TO_EDIT);
  for (const name of ['Allotment', 'Choir practice.wav', 'Fence quote.pdf', 'Our apple tree.jpg'])
    share(world, next, named(next, name), owner);
  // The folder itself is not shared, so the owner is given these photos through the album.
  share(world, next, addAlbum(next, 'A weekend at the lake', inside(next, 'Lake')), owner);

  lay(far.content, homeOf(far), stranger.id, { 'Rowing club': photos(far, 'lake', 'Regatta', 6) });
  share(world, far, named(far, 'Rowing club'), neighbour);

  const { box } = world;
  // The first group that is no post is shared with the neighbour, and the second is one that the
  // neighbour asks for. With fewer groups the steps concerned are left out.
  const [shared, wanted] = [...box.content.groups.values()].filter(({ isPost }) => !isPost);
  share(world, box, named(box, 'Recipes'), neighbour, TO_EDIT);
  share(world, box, named(box, 'Music'), neighbour);
  share(world, box, shared, neighbour);
  if (wanted) requestAccess(world, { deviceId: box.id, itemId: wanted.id, requestorId: neighbour.id });
}

/** Numbered folders, albums and photos in turn, dealt out over new boxes. Yields the ids of these. */
export async function seedShares(world: World, receiver: Person, count: number, boxCount: number) {
  const boxes: Box[] = [];
  while (boxes.length < boxCount) {
    const box = await world.addBox({ owner: world.people.ofEmail(`friend${world.boxes.size}@example.com`) });
    box.isInHouse = false;
    box.isAtHome = false;
    boxes.push(box);
  }
  // Shares go round the boxes in turn, so a count above 0 needs at least one box.
  for (let at = 0; at < count; at++) {
    const box = boxes[at % boxes.length] as Box;
    // Padding to the width of the count keeps names in order when sorted as text: of 120 shares
    // the first is `Share 001`.
    const name = `Share ${String(at + 1).padStart(String(count).length, '0')}`;
    const add = (name: string, folder: Item, body?: Item['body']) =>
      box.content.create({ name, body, parentID: folder.id, ownerId: box.owner.id });
    // The kind changes after each full round of the boxes. With two boxes, shares 0 and 1 are
    // folders, 2 and 3 albums, 4 and 5 single photos, and 6 is a folder again. Taking `at % 3`
    // instead would tie each of three boxes to one kind.
    const kind = Math.floor(at / boxes.length) % 3;
    const folder = kind === 0 ? add(name, homeOf(box)) : undefined;
    // A photo is made for each kind: it lies in the new folder if there is one, else directly in
    // the box's home, from where an album can take it up.
    const photo = add(`${name}.jpg`, folder ?? homeOf(box), box.content.drawn('garden', at % 12));
    // Just one thing is shared per turn: the folder, the album around the photo, or the photo
    // itself.
    share(world, box, folder ?? (kind === 1 ? addAlbum(box, name, [photo]) : photo), receiver, TO_EDIT);
  }
  return boxes.map(({ id }) => id);
}
