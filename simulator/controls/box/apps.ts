/*
 * Shapes what the app finds on a box in the way of apps and cloud imports. The generation is
 * written onto the box itself, the install fate onto its apps, and the import status onto the
 * sources of one person on that box. Pace, notices and client mails belong to the world and so
 * hold for all boxes.
 */
import { apps, appsOn, paces } from '../../apps/apps';
import { clientMails } from '../../apps/catalogue';
import { providerKeys } from '../../apps/consent';
import { newSource, sourcesOf } from '../../apps/imports';
import { importNotices } from '../../remoteConfig';
import { control, field, optional, WrongInput } from '../control';

const provider = field.choice('Provider', providerKeys);

export const appControls = {
  setGeneration: control({
    title: 'Make the box older or newer',
    about: 'The maker lists the apps of the first; the second lists them itself; with Linux it also imports.',
    fields: { box: field.box, generation: field.choice('Generation', ['first', 'second', 'linux'] as const) },
    run(world, { box, generation }) {
      if (world.edition.key === 'pvo') throw new WrongInput('These boxes are all of the first generation');
      // One trailing 2 is removed before it is added again, so repeated calls do not pile them up:
      // a model “X2” turns into “X” for the first generation and stays “X2” for the others.
      box.model = `${box.model.replace(/2$/, '')}${generation === 'first' ? '' : '2'}`;
      // Second and Linux share the model suffix and differ just in these two versions.
      box.firmware = generation === 'linux' ? '8.3.0-112' : '8.2.0-140';
      box.apiVersion = generation === 'linux' ? '2.14.0-1645' : '2.14.0-1600';
    },
  }),
  setAppPace: control({
    title: 'Set the pace',
    fields: {
      app: optional(field.count('An install takes (ms)')),
      file: optional(field.count('An imported file takes (ms)')),
    },
    run(world, { app, file }) {
      const pace = world.state(paces);
      // A pace left out stays as it is. The one for files is raised to at least 1, so 0 is stored
      // as 1, while an install may take 0 ms.
      Object.assign(pace, { app: app ?? pace.app, file: Math.max(1, file ?? pace.file) });
    },
  }),
  setAppFate: control({
    title: 'Decide how an app fares',
    about: 'Without a reason its install succeeds. On a box with less than 200 MB free every install fails.',
    fields: {
      box: field.box,
      app: field.choice(
        'App',
        apps.map(({ id }) => id),
      ),
      failure: optional(field.text('Its install fails with')),
      pageStatus: optional(field.count('Its page answers with')),
    },
    run(world, { box, app, failure, pageStatus = 200 }) {
      // Both values are written each time: leaving out the failure clears an earlier one, and
      // leaving out the status sets it back to 200.
      for (const one of appsOn(world, box)) if (one.app.id === app) Object.assign(one, { failure, pageStatus });
    },
  }),
  setImport: control({
    title: 'Let an import stand so',
    about: 'The provider is connected if it is not yet.',
    fields: {
      box: field.box,
      person: field.person(),
      provider,
      status: optional(field.text('Status (in progress, complete, paused)')),
      error: optional(field.text('Error (errNetwork)')),
    },
    // A source that exists is kept apart from its stats; otherwise a new one is made and stored.
    // Without a status the stats are cleared, and an error given alone is dropped with them.
    run(world, { box, person, provider, status, error }) {
      const own = sourcesOf(world, box, person);
      const source = own.get(provider) ?? newSource(provider);
      own.set(provider, { ...source, stats: status === undefined ? undefined : { scanStatus: status, error } });
    },
  }),
  setImportNotice: control({
    title: 'Publish a notice about a provider',
    about: 'The app reads it after a sign-in. Without a text the notice is withdrawn.',
    fields: { provider, text: optional(field.text('Text')), isSuspended: optional(field.flag('Its switch is locked')) },
    run(world, { provider, text, isSuspended = false }) {
      const key = `social-and-cloud-import-${provider}`;
      const payload = { text: { description: { en: text } }, custom: { [`${key}-toggle-disable`]: isSuspended } };
      // The lock of the switch travels inside the payload, so it disappears together with the
      // notice when there is no text.
      world.state(importNotices)[`${key}-banner`] = text ? { payload } : undefined;
    },
  }),
  readClientMails: control({
    title: 'List the mails with the app for computers',
    fields: {},
    run: (world) => world.state(clientMails),
  }),
};
