import { control, field, optional, WrongInput } from '../control';

export const faultControls = {
  addFault: control({
    title: 'Add a fault',
    about: 'It is met by every call whose path and query hold the text.',
    fields: {
      match: field.text('Text in the address'),
      method: optional(field.text('Method')),
      status: optional(field.count('Status')),
      body: optional(field.json('Body')),
      delayMs: optional(field.count('Delay in ms')),
      trickleMs: optional(field.count('Slow reply, in ms')),
      times: optional(field.count('Times')),
      isSilent: optional(field.flag('Silence')),
      isCut: optional(field.flag('Cut reply')),
      isPart: optional(field.flag('Part of a batch')),
    },
    run: ({ faults }, fault) => {
      const { status = 200 } = fault;
      if (status < 200 || status > 599) throw new WrongInput('A status lies between 200 and 599');
      faults.add(fault);
    },
  }),
  clearFaults: control({ title: 'Clear all faults', fields: {}, run: ({ faults }) => faults.clear() }),
  reset: control({
    title: 'Reset the world',
    about: 'The family and its box as they were at the start.',
    fields: {},
    run: (world) => world.reset(),
  }),
};
