/*
 * Shares items between people and boxes, and shows what the cloud knows of it. A share exists
 * twice: as a permission in the rights of the box and as an entry in the cloud's state, so
 * granting and taking away have to deal with both. Requests for access go through the cloud and
 * are told to the owner by a push message.
 */
import { pushTo } from '../../cloud/pushes';
import { grantAndRegister, linkOf, shares, withdraw } from '../../cloud/shares';
import { requestAccess } from '../../cloud/sharing';
import { isGroup } from '../../library/items';
import { userEntity } from '../../library/rights';
import { addNeighbours, addSampleShares, seedShares } from '../../world/neighbourhood';
import { control, field, optional, WrongInput } from '../control';
import { checkedRight, itemAt } from './content';

export const sharingControls = {
  addNeighbours: control({
    title: 'Add the neighbours',
    about: 'Somebody who waits to join the box, and a neighbour and a stranger with boxes of their own.',
    fields: { withShares: optional(field.flag('With sample shares')) },
    run: async (world, { withShares }) => {
      // The order matters: the first box is the neighbour's and the second the stranger's.
      const boxes = await addNeighbours(world);
      if (withShares) addSampleShares(world, boxes);
      return { neighboursBox: boxes[0].id, strangersBox: boxes[1].id };
    },
  }),
  shareItem: control({
    title: 'Share with somebody',
    about: 'A file, a folder or, by its id, an album. Without a right, the permission is taken away.',
    fields: {
      box: field.box,
      person: field.person(),
      item: field.text('Id or path'),
      receiver: field.person('With'),
      right: optional(field.text('Right (ReadFile_ReadFilePerms)')),
    },
    run: (world, { box, person, item, receiver, right }) => {
      // Groups are looked up by id alone, and anything else is treated as the id or path of an
      // item. From here on only the id counts, so albums and files take the same way.
      const { id: on } = box.content.groups.get(item) ?? itemAt(box, person, item);
      const entity = userEntity(receiver.id);
      if (right) return grantAndRegister(world, box, { on, entity, value: checkedRight(right), grantedBy: person.id });
      // Reached only without a right, where the receiver's permission on this very item is sought.
      // One held on a folder above it is not looked for.
      const permission = box.content.rights.on(on).find((held) => held.entity.id === receiver.id);
      if (!permission) throw new WrongInput(`"${item}" is not shared with ${receiver.email}`);
      // The permission goes from the box first and then from the cloud; with only one of the two
      // steps, their records would disagree.
      box.content.revoke(permission);
      withdraw(world, box, permission);
    },
  }),
  seedShares: control({
    title: 'Share a lot from other boxes',
    about: 'Folders, albums and photos. Gives the ids of the new boxes.',
    fields: { receiver: field.person('With'), shares: field.count('Shares'), boxes: optional(field.count('Boxes')) },
    // Both a missing number and 0 become one box.
    run: (world, { receiver, shares, boxes }) => seedShares(world, receiver, shares, boxes || 1),
  }),
  requestAccess: control({
    title: 'Ask for access',
    about: 'Gives the address at which the owner of the album or folder answers.',
    fields: { box: field.box, person: field.person('Who asks'), item: field.text('Album or folder id') },
    run: (world, { box, person, item }) => {
      const wanted = box.content.find(item);
      if (!wanted) throw new WrongInput(`There is no "${item}" on this box`);
      const accessPushLink = requestAccess(world, { deviceId: box.id, itemId: item, requestorId: person.id });
      // The group id is added only for an album; for a folder the key is absent altogether, not
      // undefined.
      const about = { deviceId: box.id, accessPushLink, ...(isGroup(wanted) && { fileGroupId: item }) };
      const data = { eventType: 'PRIVATE_SHARE_AUTHORIZATION_REQUEST', ...about };
      const owner = world.people.find(wanted.ownerId);
      // If the owner is not among the people of the world, no message is sent, but the request
      // stands and its link is still returned.
      if (owner) pushTo(world, owner, 'Request for access', data, `${person.email} asks to see ${wanted.name}`);
      return accessPushLink;
    },
  }),
  readShares: control({
    title: 'Show the shares',
    about: 'As the cloud keeps them, the oldest first.',
    fields: { box: field.box },
    // Each share is copied with its link added, so the entries in the cloud's state stay as they
    // are.
    run: (world, { box }) =>
      [...world.state(shares)]
        .filter(({ deviceId }) => deviceId === box.id)
        .map((share) => ({ ...share, url: linkOf(world, share) })),
  }),
};
