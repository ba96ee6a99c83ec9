/*
 * Governs boxes as a whole: power, addresses, members, hardware, trouble and content. Most of the
 * state sits on the box object and is changed in place, so the change holds from the next time it
 * is read. Unplugging also cuts the connections that stand, adding goes through the world, and
 * requests to join and new content are passed on to the cloud modules.
 */
import { memberships, ways } from '../../box/box';
import { askToJoin } from '../../cloud/joining';
import { registerContent } from '../../cloud/shares';
import { nameOf } from '../../family';
import { accessPointOf } from '../../wifi/accessPoint';
import { control, field, optional, WrongInput } from '../control';

const way = field.choice('Address', ways);

/** The control page offers only those who do not belong to the family's box. */
const outsider: ReturnType<typeof field.person> = {
  ...field.person(),
  // A person counts as belonging with any status in members. This narrows the choices offered, not
  // what run accepts, so askToJoin does its own check.
  choices: ({ box, people }) =>
    people.all.filter(({ id }) => !box.members.has(id)).map((person) => [person.id, nameOf(person)]),
};

export const boxControls = {
  unplug: control({
    title: 'Unplug',
    about: 'The box answers nobody, at any address.',
    fields: { box: field.box },
    // Clearing the flag does not close what is already open, so the Bluetooth link and the sockets
    // of the access point are dropped as well.
    run: (world, { box }) => {
      box.isPlugged = false;
      world.radio.drop(box);
      accessPointOf(world, box).drop();
    },
  }),
  plug: control({
    title: 'Plug in',
    fields: { box: field.box },
    // Only the flag returns. Connections cut by unplugging are not restored here.
    run: (_, { box }) => {
      box.isPlugged = true;
    },
  }),
  closeWay: control({
    title: 'Take an address away',
    about: 'The local name, the local address, the forwarded port or the relay.',
    fields: { box: field.box, way },
    // The ways form a set, so taking away one that is already gone changes nothing.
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
    // The move comes first, so that the answer is the new address.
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
    run: async (world, parts) => {
      const { id, network } = await world.addBox(parts);
      return { id, network };
    },
  }),
  setMember: control({
    title: 'Set a membership',
    fields: { box: field.box, person: field.person(), status: field.choice('Status', [...memberships, 'NONE']) },
    // The owner is refused whatever the status, even an unchanged one. NONE is not a status that
    // is stored: it removes the entry.
    run: (_, { box, person, status }) => {
      if (person.id === box.owner.id) throw new WrongInput('The owner of a box is always a member');
      if (status === 'NONE') box.members.delete(person.id);
      else box.members.set(person.id, status);
    },
  }),
  askToJoin: control({
    title: 'Ask to join',
    about: 'The owner is notified, and finds the request among the people of the box. Gives its id.',
    fields: {
      box: field.box,
      person: outsider,
      firstName: optional(field.text('First name')),
      lastName: optional(field.text('Last name')),
    },
    // Names left out default to those the person has. The person is updated before the request is
    // made, so the request is built from the new names. The check asks admits and not members, so
    // an entry that does not admit its person is no obstacle.
    run: (world, { box, person, firstName = person.firstName, lastName = person.lastName }) => {
      if (box.admits(person.id)) throw new WrongInput('This person is a member already');
      return askToJoin(world, box, world.people.update(person.id, { firstName, lastName }));
    },
  }),
  setHardware: control({
    title: 'Change the hardware',
    about: 'What is left out stays.',
    fields: {
      box: field.box,
      capacity: optional(field.count('Capacity in bytes')),
      used: optional(field.count('Used bytes')),
      diskMode: optional(field.choice('Drives', ['single', 'span', 'mirror'] as const)),
      hasWifi: optional(field.flag('Wi-Fi')),
      signal: optional(field.count('Its signal in percent')),
      frequency: optional(field.count('Its band in MHz')),
      firmware: optional(field.text('Firmware')),
      apiVersion: optional(field.text('API version')),
      restartTime: optional(field.count('A restart takes (ms)')),
    },
    run: (_, { box, capacity = box.storage.capacity, used = box.storage.used, signal, ...others }) => {
      // Storage is replaced as a pair; a part left out was filled from the present value by the
      // defaults above.
      box.storage = { capacity, used };
      // The form takes percent and the box a fraction, so 75 is stored as 0.75. Zero is written
      // too.
      if (signal !== undefined) box.signalLevel = signal / 100;
      // Object.assign would copy undefined over a good value, so the fields left out are filtered
      // away first.
      Object.assign(box, Object.fromEntries(Object.entries(others).filter(([, value]) => value !== undefined)));
    },
  }),
  reportTrouble: control({
    title: 'Migrate or recover',
    about: 'The box refuses every call with this reason, until it is given none.',
    fields: {
      box: field.box,
      key: field.choice('Reason', ['migrating', 'recovering', 'none'] as const),
      stepProgress: optional(field.count('Progress')),
    },
    run: (_, { box, key, stepProgress }) => {
      // The former trouble is replaced whole, so a progress left out does not survive from the
      // last call.
      box.trouble = key === 'none' ? undefined : { key, stepProgress };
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
    // The new content is made for the members that the box admits and keeps the id prefix of the
    // content it replaces. Registering follows the assignment because it is handed the box, which
    // must hold the new content by then.
    run: async (world, { box, ...seed }) => {
      box.content = await world.fill(
        [...box.members.keys()].filter((id) => box.admits(id)),
        { ...seed, idPrefix: box.content.idPrefix },
      );
      registerContent(world, box);
    },
  }),
};
