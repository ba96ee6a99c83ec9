/*
 * Controls the Wi-Fi that a box opens itself, the sockets on it and the logs it hands out. The
 * box's access point, found through accessPointOf, holds the sockets, the received frames and the
 * flags that these controls change or show. Logs live apart from it in the logArchives state, once
 * by box and once as the archives that were stored.
 */
import { createHash } from 'node:crypto';
import { accessPointOf } from '../../wifi/accessPoint';
import { logArchives, logsOf, packLogs } from '../../wifi/logs';
import { networkOf } from '../around/phones';
import { control, field, optional } from '../control';

const summaryOf = (bytes: Buffer) => ({ size: bytes.length, sha256: createHash('sha256').update(bytes).digest('hex') });

export const accessPointControls = {
  joinAccessPoint: control({
    title: 'Join the Wi-Fi of a box',
    about: 'No cloud answers there. “Change the network” leads back home.',
    fields: { phone: field.phone, box: field.box },
    run(world, { phone, box }) {
      // The phone joins by the name of the box's access point, from which networkOf derives the
      // address.
      world.phones.set({ network: networkOf('wifi', accessPointOf(world, box).name) }, phone);
    },
  }),
  setAccessPoint: control({
    title: 'Change the socket of a box',
    fields: {
      box: field.box,
      isRefusing: optional(field.flag('Refuses new sockets')),
      isSilent: optional(field.flag('Answers nothing')),
    },
    run(world, { box, isRefusing = false, isSilent = false }) {
      // A flag that is left out becomes false, so naming just the box brings back normal
      // behaviour.
      Object.assign(accessPointOf(world, box), { isRefusing, isSilent });
    },
  }),
  dropSocket: control({
    title: 'Close the socket',
    about: 'With the code 1006 the connection breaks. Only the app of a test hears of the code.',
    fields: { box: field.box, reason: optional(field.text('Reason')), code: optional(field.count('Code')) },
    run: (world, { box, reason, code }) => accessPointOf(world, box).drop(reason, code),
  }),
  sendFrame: control({
    title: 'Let a box send a frame',
    fields: { box: field.box, text: field.text('Text') },
    run(world, { box, text }) {
      // The sockets are the keys of lines, and each one open gets the text. With none open nothing
      // is sent or kept for later.
      for (const line of accessPointOf(world, box).lines.keys()) line.send(text);
    },
  }),
  readAccessPoint: control({
    title: 'Show the frames that a box has received',
    fields: { box: field.box },
    run(world, { box }) {
      const { frames, lines, station } = accessPointOf(world, box);
      // The frames are copied, so that those arriving later do not alter an answer already given.
      return { frames: [...frames], openSockets: lines.size, attempt: station.attempt };
    },
  }),
  setBoxLogs: control({
    title: 'Give a box new logs',
    about: 'Faults for “logs.sh” set the pace and status of their download, and those for “/storage” of their upload.',
    fields: { box: field.box, size: field.count('Size in bytes') },
    // The new archive replaces the former one of this box; void keeps the map that set returns out
    // of the answer.
    run: (world, { box, size }) => void world.state(logArchives).ofBoxes.set(box, packLogs(size)),
  }),
  readBoxLogs: control({
    title: 'Show the logs of a box',
    fields: { box: field.box },
    run: (world, { box }) => summaryOf(logsOf(world, box)),
  }),
  readStoredArchives: control({
    title: 'Show the logs that support has got',
    fields: {},
    run: (world) => [...world.state(logArchives).stored].map(([key, bytes]) => ({ key, ...summaryOf(bytes) })),
  }),
};
