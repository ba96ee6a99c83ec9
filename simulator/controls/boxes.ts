/*
 * Changes a box as a whole: whether it answers, at which addresses, who belongs to it and which
 * photos it holds. Each control pairs its input fields with a run function, and the fields are
 * read first, so run gets a ready box or person instead of an id. Small changes are made straight
 * on the box object, while adding or filling a box goes through the world and has to be awaited.
 */
import { memberships, ways } from '../box/box';
import { control, field, optional, WrongInput } from './control';

const way = field.choice('Address', ways);

export const boxControls = {
  unplug: control({
    title: 'Unplug',
    about: 'The box answers nobody, at any address.',
    fields: { box: field.box },
    run: ({ radio }, { box }) => {
      box.isPlugged = false;
      radio.drop(box);
    },
  }),
  plug: control({
    title: 'Plug in',
    fields: { box: field.box },
    run: (_, { box }) => {
      box.isPlugged = true;
    },
  }),
  closeWay: control({
    title: 'Take an address away',
    about: 'The local name, the local address, the forwarded port or the relay.',
    fields: { box: field.box, way },
    // The void drops what delete returns, so the control has no result; taking away an address
    // that is already gone changes nothing.
    run: (_, { box, way }) => void box.openWays.delete(way),
  }),
  openWay: control({
    title: 'Give an address back',
    fields: { box: field.box, way },
    run: (_, { box, way }) => void box.openWays.add(way),
  }),
  moveWay: control({
    title: 'Change an address',
    about: 'The registry names the new one, and the old one leads nowhere.',
    fields: { box: field.box, way },
    run: (_, { box, way }) => {
      box.move(way);
      return box.addressOf(way);
    },
  }),
  addBox: control({
    title: 'Add a box',
    fields: {
      owner: field.person('Owner'),
      name: optional(field.text('Name')),
      model: optional(field.text('Model')),
      firmware: optional(field.text('Firmware')),
      photos: optional(field.count('Photos')),
    },
    // Only the id and the network go back, not the box itself, because a result has to survive
    // JSON.
    run: async (world, parts) => {
      const { id, network } = await world.addBox(parts);
      return { id, network };
    },
  }),
  setMember: control({
    title: 'Set a membership',
    fields: { box: field.box, person: field.person(), status: field.choice('Status', [...memberships, 'NONE']) },
    run: (_, { box, person, status }) => {
      // This stands before both branches, so the owner's entry can be neither removed nor given
      // another status here.
      if (person.id === box.owner.id) throw new WrongInput('The owner of a box is always a member');
      if (status === 'NONE') box.members.delete(person.id);
      else box.members.set(person.id, status);
    },
  }),
  seedPhotos: control({
    title: 'Fill with sample photos',
    about: 'They replace all that the box holds.',
    fields: {
      box: field.box,
      photos: field.count('Photos'),
      lastMonth: optional(field.count('Of them last month')),
      years: optional(field.count('Over years')),
    },
    run: async (world, { box, ...seed }) => {
      // Only members whom the box admits are passed on. The old content stays in place until the
      // new one is complete, and also if filling fails.
      box.content = await world.fill(
        [...box.members.keys()].filter((id) => box.admits(id)),
        seed,
      );
    },
  }),
};
