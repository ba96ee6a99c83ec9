/*
 * Plays the part of the TV in a casting session: it refuses or ends sessions, reports playback and
 * shows what arrived.
 */
import { screenStates } from '../../television/television';
import { control, field, optional } from '../control';

export const televisionControls = {
  refuseCasting: control({
    title: 'Refuse new sessions',
    fields: { isRefused: field.flag('Refused') },
    run: ({ television }, { isRefused }) => {
      television.refusesSessions = isRefused;
    },
  }),
  dropCasting: control({
    title: 'End the session',
    fields: {},
    run: ({ television }) => television.drop(),
  }),
  readTv: control({
    title: 'Show what it was last sent',
    fields: {},
    // The two flags come after the spread, so they win over fields of the same name in lastSent.
    run: ({ television: { lastSent, programme } }) => ({
      ...lastSent,
      isOn: !!programme.media,
      isPaused: programme.isPaused,
    }),
  }),
  playOnTv: control({
    title: 'Report in place of its screen',
    about: 'While the page of the TV is open, it does this by itself.',
    fields: { state: field.choice('The video is', screenStates), position: optional(field.count('At second')) },
    // The report takes the serial of the programme at this moment, and second 0 if no position is
    // given.
    run: ({ television }, { state, position = 0 }) =>
      television.see({ serial: television.programme.serial, state, position }),
  }),
};
