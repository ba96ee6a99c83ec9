/*
 * Steers how a box gets onto a Wi-Fi and how the phone reaches it over Bluetooth. Three objects
 * share the work: the station of a box knows its networks and the one joined, its peripheral is
 * what a phone sees and reads, and the world's radio carries links, scans and faults. Phone
 * settings go into the phone record instead. Changes to a station show up in readPeripheral, which
 * reads the attempt and the joined network from it.
 */
import { adapterStates, radioOperations } from '../../phones/record';
import { characteristicNames, peripheralOf } from '../../wifi/peripheral';
import { mishaps } from '../../wifi/radio';
import { HOME_PASSWORD, stationOf, type WifiNetwork } from '../../wifi/station';
import { control, field, optional } from '../control';

const characteristic = field.choice('Characteristic', characteristicNames);

/**
 * Drops the fields left out, so that assigning the rest does not overwrite present values with
 * undefined. From a signal of -70 and an undefined isMute only the signal remains; false and 0
 * pass.
 */
const given = (values: object) => Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined));

export const wifiControls = {
  unpackBox: control({
    title: 'Unpack a ulo box',
    about: `It has no owner and no network yet. The password of the home Wi-Fi is “${HOME_PASSWORD}”.`,
    fields: {},
    // The box starts without photos, and entering undefined takes it off any network before its
    // codes are given.
    async run(world) {
      const box = await world.addBox({ photos: 0 });
      stationOf(world, box).enter(undefined);
      return { id: box.id, serialNumber: box.serialNumber };
    },
  }),
  setWifiNetworks: control({
    title: 'Change the networks that a box sees',
    about:
      'Each has a "name", "capabilities" and a "level", and may have a "password", a "frequency", "hasNoInternet" and "isHidden".',
    fields: { box: field.box, networks: field.json<readonly WifiNetwork[]>('Networks') },
    run(world, { box, networks }) {
      // The list is replaced as a whole, so networks to be kept must be given again.
      stationOf(world, box).networks = networks;
    },
  }),
  removeWifiNetwork: control({
    title: 'Take a network away',
    about: 'A box that is in it goes offline, and can then be reached only over Bluetooth.',
    fields: { box: field.box, name: field.text('Name') },
    run(world, { box, name }) {
      const station = stationOf(world, box);
      // Every network of that name goes, not just the first.
      station.networks = station.networks.filter((network) => network.name !== name);
      // Taking it off the list does not by itself end the membership, so the station leaves
      // explicitly, and only if this was the network it had joined.
      if (station.joined?.name === name) station.enter(undefined);
    },
  }),
  setBluetooth: control({
    title: 'Switch the phone’s Bluetooth',
    fields: { phone: field.phone, state: field.choice('State', adapterStates) },
    run({ phones, radio }, { phone, state }) {
      // The record has to change first: followAdapters gets no argument and so must find the new
      // state in place.
      phones.set({ bluetooth: state }, phone);
      radio.followAdapters();
    },
  }),
  setLocationServices: control({
    title: 'Switch the phone’s location services',
    fields: { phone: field.phone, areOn: field.flag('On') },
    run: ({ phones }, { phone, areOn }) => phones.set({ hasLocationServices: areOn }, phone),
  }),
  setPeripheral: control({
    title: 'Change the Bluetooth of a box',
    about: 'A mute box notifies nothing by itself.',
    fields: {
      box: field.box,
      signal: optional(field.json<number>('Signal in dBm')),
      isAdvertising: optional(field.flag('Can be found')),
      isNameless: optional(field.flag('Tells no name')),
      hasOldFirmware: optional(field.flag('Old firmware')),
      isMute: optional(field.flag('Mute')),
      service: optional(field.text('Service UUID')),
      omitted: optional(field.choice('Lacks', characteristicNames)),
    },
    // Leaving a field out keeps it, so a flag is switched off by giving false.
    run: (world, { box, ...changes }) => void Object.assign(peripheralOf(world, box), given(changes)),
  }),
  addRadioFault: control({
    title: 'Fail, hold or delay an operation',
    about: 'One that is held is never answered.',
    fields: {
      operation: field.choice('Operation', radioOperations),
      characteristic: optional(characteristic),
      mishap: field.choice('What happens', mishaps),
      delayMs: optional(field.count('Delay in ms')),
      after: optional(field.count('After so many')),
      times: optional(field.count('Times')),
    },
    // Each call appends one more fault and leaves the earlier ones. By default it strikes from the
    // first operation on and without an end; with after 2 and times 1 it lets two pass and hits
    // one.
    run: ({ radio }, { after = 0, times = Number.POSITIVE_INFINITY, ...fault }) =>
      void radio.faults.push({ ...fault, after, times }),
  }),
  endScan: control({
    title: 'End the scan early',
    fields: {},
    run: ({ radio }) => radio.endScans(),
  }),
  dropLink: control({
    title: 'Drop the connection',
    fields: { box: field.box },
    // This cuts the link alone; the box stays plugged in.
    run: ({ radio }, { box }) => radio.drop(box),
  }),
  notifyConnection: control({
    title: 'Let a box notify',
    about: 'Address, network, signal, cloud and error code. Without them it tells the truth.',
    fields: { box: field.box, fields: optional(field.json<readonly string[]>('Fields')) },
    run: (world, { box, fields }) => peripheralOf(world, box).notify(fields),
  }),
  scriptReads: control({
    title: 'Set what the next reads give',
    about: 'A list of fields for each, such as [["0010"], ["0010"]]. After them the box tells the truth again.',
    fields: { box: field.box, characteristic, answers: field.json<readonly (readonly string[])[]>('Answers') },
    run(world, { box, characteristic, answers }) {
      // Replaces the answers still waiting for this characteristic and leaves those of others. The
      // copy gives the script a list of its own, apart from the one that was passed in.
      peripheralOf(world, box).scripts[characteristic] = [...answers];
    },
  }),
  readPeripheral: control({
    title: 'Show what a box has received',
    fields: { box: field.box },
    // The joined name is undefined while the box is in no network. The link is asked of the radio,
    // since the peripheral's own fields read here do not tell it.
    run(world, { box }) {
      const { received, station } = peripheralOf(world, box);
      return {
        received,
        attempt: station.attempt,
        joined: station.joined?.name,
        isConnected: world.radio.isConnected(box),
      };
    },
  }),
};
