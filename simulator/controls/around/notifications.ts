import { randomUUID } from 'node:crypto';
import { clients } from '../../cloud/clients';
import { deliver, pushRequests } from '../../cloud/pushes';
import type { Phone } from '../../phones/phones';
import { NEW_PHONE } from '../../phones/record';
import type { World } from '../../world/world';
import { control, field, optional, WrongInput } from '../control';

const meant = ({ phones }: World, phone?: Phone) => (phone ? [phone] : phones.all);

const isAppInFocus = optional(field.flag('It came while the app was in front'));

export const notificationControls = {
  pushNotification: control({
    title: 'Push a notification',
    about: 'It reaches only phones on which the app has opted in. One that is tapped does not arrive first.',
    fields: {
      phone: field.phone,
      title: field.text('Title'),
      body: optional(field.text('Text')),
      data: optional(field.json<Record<string, unknown>>('Data')),
      isTapped: optional(field.flag('Tapped')),
      isAppInFocus,
    },
    run(world, { phone, title, body = '', data = {}, isTapped, isAppInFocus }) {
      const notification = { notificationID: randomUUID(), title, body, additionalData: data };
      for (const each of meant(world, phone).filter(({ record }) => record.push.isOptedIn)) {
        if (isTapped) each.set({ tap: { ...notification, isAppInFocus } });
        else deliver(each, notification);
      }
    },
  }),
  tapNotification: control({
    title: 'Tap the newest notification',
    about: 'The tap is held until the app listens.',
    fields: { phone: field.phone, isAppInFocus },
    run(world, { phone, isAppInFocus }) {
      const notified = meant(world, phone).filter(({ record }) => record.tray.length > 0);
      if (notified.length === 0) throw new WrongInput('There is no notification to tap');
      for (const each of notified) {
        const [newest, ...tray] = each.record.tray;
        if (newest) each.set({ tray, tap: { ...newest, isAppInFocus } });
      }
    },
  }),
  readTray: control({
    title: 'Show the notifications',
    about: 'The newest first.',
    fields: { phone: field.phone },
    run: (world, { phone }) => meant(world, phone).flatMap(({ record }) => record.tray),
  }),
  withholdPushIds: control({
    title: 'Withhold the push ids, or give them',
    about: 'The app reads them five seconds after its start.',
    fields: { phone: field.phone, areWithheld: field.flag('Withheld') },
    run({ phones }, { phone, areWithheld }) {
      const ids = areWithheld ? { id: undefined, token: undefined } : NEW_PHONE.push;
      const before = (phone ? [phone] : phones.all).map((each) => [each, each.record.push] as const);
      phones.set({ push: ids }, phone);
      for (const [each, push] of before) each.set({ push: { ...push, ...ids } });
    },
  }),
  readClients: control({
    title: 'Show the registered phones',
    about: 'Each with the person to whom it is bound.',
    fields: {},
    run: (world) => [...world.state(clients).values()],
  }),
  readPushRequests: control({
    title: 'Show what apps have asked the push service to send',
    fields: {},
    run: (world) => [...world.state(pushRequests)],
  }),
};
