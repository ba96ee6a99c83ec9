/*
 * Plays a phone's permissions from values that the simulator holds. A request takes a prepared
 * answer and stores it as the status that later checks read.
 */
import { openSimulatedSettings, readPhone, writePhone } from '../simulatedPhone';
import type { PermissionName, PermissionStatus, Permissions } from './types';

function statusOf(name: PermissionName) {
  // A failure set here makes a request reject too, before it uses up an answer.
  if (readPhone('permissionFailures')?.[name]) throw new Error(`The phone cannot tell about "${name}"`);
  return readPhone('permissions')?.[name] ?? 'undetermined';
}

const set = (name: PermissionName, status: PermissionStatus) =>
  writePhone('permissions', { ...readPhone('permissions'), [name]: status });

/** A browser asks for nothing before it lets a person pick a file, so the simulator plays the phone. */
export const permissions: Permissions = {
  check: async (name) => statusOf(name),
  seesAllPhotos: async () => statusOf('photo') === 'authorized' && !readPhone('sharesOnlySomePhotos'),
  mayAddPhotos: async () => false,
  async request(name) {
    if (statusOf(name) === 'authorized' || statusOf(name) === 'restricted') return statusOf(name);
    // Each prepared answer serves once: after "denied" for the camera, the next request finds none
    // and gives "authorized".
    const { [name]: answer = 'authorized', ...later } = readPhone('permissionAnswers') ?? {};
    writePhone('permissionAnswers', later);
    set(name, answer);
    return answer;
  },
  async record(name, status) {
    if (status !== 'authorized') set(name, status);
  },
  openSettings: async () => openSimulatedSettings('app'),
};
