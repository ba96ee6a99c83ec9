import { collector, receivers } from '../../collector';
import { control, field, optional } from '../control';

const receiver = field.choice('Service', receivers);

export const collectorControls = {
  readReceived: control({
    title: 'Show what has arrived',
    about: 'Each POST by itself, the earliest first.',
    fields: { receiver },
    run: (world, { receiver }) => world.state(collector).received[receiver],
  }),
  clearReceived: control({
    title: 'Forget what has arrived',
    fields: { receiver: optional(receiver) },
    run: (world, { receiver }) => {
      for (const name of receiver ? [receiver] : receivers) world.state(collector).received[name] = [];
    },
  }),
  breakReceiver: control({
    title: 'Break a service',
    about: 'It fails with 503, or holds every call without an answer, until the faults are cleared.',
    fields: { receiver, how: field.choice('How', ['fail', 'hold']) },
    run: ({ faults }, { receiver, how }) =>
      faults.add({ match: `/collector/${receiver}`, ...(how === 'fail' ? { status: 503 } : { isSilent: true }) }),
  }),
  withholdCollector: control({
    title: 'Withhold the log collector’s address',
    about: 'The app notices when it next asks the configuration service.',
    fields: { isWithheld: field.flag('Withheld') },
    run: (world, { isWithheld }) => {
      world.state(collector).isWithheld = isWithheld;
    },
  }),
  setMailAccount: control({
    title: 'Give or take the mail account',
    about: 'Without one the mail to support does not open.',
    fields: { phone: field.phone, hasMailAccount: field.flag('Has an account') },
    run: ({ phones }, { phone, hasMailAccount }) => phones.set({ hasMailAccount }, phone),
  }),
};
