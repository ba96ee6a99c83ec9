import { API_VERSION } from '../../box/box';
import { changeMetadata } from '../../cloud/accounts';
import { invitedTo } from '../../cloud/registry';
import { whereabouts } from '../../cloud/routes';
import { updateOf, updateSteps } from '../../cloud/updates';
import { publishedApp } from '../../remoteConfig';
import { control, field, optional, WrongInput } from '../control';

/** The app takes it for too old to update by itself. */
const OLD_API_VERSION = '2.8.5';

const nextMajor = (firmware: string) => firmware.replace(/^\d+/, (major) => String(Number(major) + 1));

export const cloudControls = {
  setConsent: control({
    title: 'Answer product improvement',
    about: 'Without an answer, the person has not been asked yet.',
    fields: { person: field.person(), accepted: optional(field.flag('Accepted')) },
    run: (world, { person, accepted }) => void changeMetadata(world, person, { client_pip_accepted: accepted }),
  }),
  setRegion: control({
    title: 'Move to another country',
    about: 'By its English name, such as “Germany”. The app asks for it when it starts.',
    fields: { region: field.text('Country') },
    run: (world, { region }) => {
      world.state(whereabouts).region = region;
    },
  }),
  readInvitations: control({
    title: 'Show who is invited',
    fields: { box: field.box },
    run: (world, { box }) => invitedTo(world, box).map(({ email }) => email),
  }),
  offerAppVersion: control({
    title: 'Publish a version of the app',
    about: 'Three numbers with dots between.',
    fields: { version: field.text('Version') },
    run: (world, { version }) => {
      if (!/^\d+\.\d+\.\d+$/.test(version)) throw new WrongInput(`"${version}" is no version`);
      world.state(publishedApp).version = version;
    },
  }),
  offerFirmware: control({
    title: 'Publish a firmware',
    about:
      'The software of the box is out of date from now on. On ulo and crh the owner is told when they next open or reload the app. An enrolled box is sent the firmware at its next check for updates, and runs it once “Move an update on” says so. Without a version it is the next one.',
    fields: { box: field.box, version: optional(field.text('Version')) },
    run: (world, { box, version }) => {
      updateOf(world, box).offeredVersion = version ?? nextMajor(box.firmware);
      box.apiVersion = OLD_API_VERSION;
    },
  }),
  setUpdateStep: control({
    title: 'Move an update on',
    about: 'With “updateOk” the box runs the firmware that it was sent.',
    fields: {
      box: field.box,
      status: field.choice('Step', updateSteps),
      sentVersion: optional(field.text('Version that was sent')),
    },
    run: (world, { box, status, sentVersion }) => {
      const update = updateOf(world, box);
      update.status = status;
      update.sentVersion = sentVersion ?? update.sentVersion;
      const installed = status === 'updateOk' && (update.sentVersion ?? update.offeredVersion);
      if (installed) Object.assign(box, { firmware: installed, apiVersion: API_VERSION });
    },
  }),
};
