import type { CastCommand } from '../../../simulator/phones/record';
import { onPhoneEvent, readPhone, reportToPhone } from '../simulatedPhone';
import type { Casting, SystemButton } from './types';

const send = async (command: CastCommand) => reportToPhone('cast', command);

/** The simulator plays the television. */
export const casting: Casting = {
  getCastState: async () => readPhone('castState') ?? 'NoDevicesAvailable',
  getDevices: async () => readPhone('televisions') ?? [],
  getCastDevice: async () => (readPhone('castState') === 'Connected' ? readPhone('televisions')?.[0] : undefined),
  startSession: () => send({ name: 'connect' }),
  endSession: (stopsPlayback) => send({ name: 'disconnect', stopsPlayback }),
  castMedia: (media) => send({ name: 'load', media }),
  play: () => send({ name: 'play' }),
  pause: () => send({ name: 'pause' }),
  stop: () => send({ name: 'stop' }),
  listen: (listeners) => void onPhoneEvent('cast', ({ name, value }) => listeners[`on${name}`](value as never)),
};

export const SystemCastButton: SystemButton = undefined;
