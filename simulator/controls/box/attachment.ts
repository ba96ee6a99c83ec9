/*
 * Creates boxes that nobody owns yet and sets how a box receives people who want to attach to it.
 * The same optional flags serve both the creation and later changes, and setStates writes them
 * onto the box. The remaining controls read codes, agreements and account data without changing
 * them here.
 */
import type { Box } from '../../box/box';
import { profileOf } from '../../cloud/accounts';
import { answersOf } from '../../cloud/agreements';
import { HOME_PASSWORD, stationOf } from '../../wifi/station';
import { control, field, optional, preset } from '../control';

/**
 * The keys double as property names of Box, because setStates copies by them. A new flag therefore
 * needs a property of the same name there.
 */
const states = {
  isAtHome: preset(optional(field.flag('On the home network'))),
  isSilent: optional(field.flag('Answers nothing')),
  isInvitationOnly: optional(field.flag('By invitation only')),
  isBlocked: optional(field.flag('Needs a firmware update first')),
};

function setStates(box: Box, given: { readonly [Name in keyof typeof states]?: boolean }) {
  // A flag given as false is written; only one left out falls back to the present value of the
  // box.
  for (const name of Object.keys(states) as (keyof typeof states)[]) box[name] = given[name] ?? box[name];
}

/**
 * Picks four fields by name so that the answer does not carry the whole box.
 */
const codesOf = ({ id, serialNumber, securityCode, localCode }: Box) => ({ id, serialNumber, securityCode, localCode });

export const attachmentControls = {
  addNewBox: control({
    title: 'Unpack a new box',
    about: `Nobody owns it yet. The app finds it on the home network, or on ulo over Bluetooth, and tells it from others by a code that then stands here too. A box that is elsewhere is found by its “securityCode”: crh asks for it where it finds no box, as in the café. The password of the home Wi-Fi is “${HOME_PASSWORD}”.`,
    fields: { name: optional(field.text('Name')), model: optional(field.text('Model')), ...states },
    // The name and model go into the making of the box, while the remaining fields are applied
    // once it exists.
    run: async (world, { name, model, ...given }) => {
      const box = await world.addBox({ name, model });
      setStates(box, given);
      // It gets its Wi-Fi over Bluetooth.
      if (world.edition.key === 'ulo') stationOf(world, box).enter(undefined);
      return codesOf(box);
    },
  }),
  setBoxState: control({
    title: 'Change how a box takes people',
    about: 'What is left out stays. For a box that is offline, unplug it or take its relay away.',
    fields: { box: field.box, ...states },
    run: (_, { box, ...given }) => setStates(box, given),
  }),
  readCodes: control({
    title: 'Show the codes of a box',
    fields: { box: field.box },
    run: (_, { box }) => codesOf(box),
  }),
  readAgreements: control({
    title: 'Show the agreements of a box',
    fields: { box: field.box },
    run: (world, { box }) => answersOf(world, box),
  }),
  readAccount: control({
    title: 'Show what an account holds',
    fields: { person: field.person() },
    run: (world, { person }): Readonly<Record<string, unknown>> => profileOf(world, person).user_metadata,
  }),
};
