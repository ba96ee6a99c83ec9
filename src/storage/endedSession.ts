// Whose notifications the cloud still sends to this phone, from the sign-out until the cloud or the next person ends that.
import { vault } from '@/platform/vault';
import { inTurn } from './inTurn';

export interface EndedSession {
  /** This phone as the client service knows it. Nothing for somebody who was never registered on it. */
  readonly clientId?: string;
  /** Neither is kept once the cloud refuses them. */
  readonly idToken?: string;
  readonly refreshToken?: string;
}

const ENTRY = 'endedSession';
const ignore = () => {};

const read = (): Promise<EndedSession | null> =>
  vault
    .get(ENTRY)
    .then((text) => JSON.parse(text ?? 'null'))
    .catch(() => null);
const write = (ended: EndedSession) => vault.set(ENTRY, JSON.stringify(ended)).catch(ignore);
const remove = () => vault.remove(ENTRY).catch(ignore);

export const getEndedSession = () => inTurn(ENTRY, read);

/** Somebody who was never registered leaves in place what is left of the person before. */
export const keepEndedSession = (ended: EndedSession) =>
  inTurn(ENTRY, async () => {
    if (ended.clientId || !(await read())) await write(ended);
  });

export const forgetEndedSession = () => inTurn(ENTRY, remove);

/** Keeps only this of a session, if anything, unless a later one has ended since. */
export const reduceEndedSession = (ended: EndedSession, left?: EndedSession) =>
  inTurn(ENTRY, async () => {
    if (JSON.stringify(await read()) === JSON.stringify(ended)) await (left ? write(left) : remove());
  });
