// What a sign-out still needs when the app is closed before it is over. The stored session is gone by then.
import { vault } from '@/platform/vault';

export interface EndedSession {
  /** This phone as the client service knows it. */
  readonly clientId?: string;
  readonly idToken?: string;
  readonly refreshToken?: string;
}

const ENTRY = 'endedSession';
const ignore = () => {};

export const keepEndedSession = (ended: EndedSession) => vault.set(ENTRY, JSON.stringify(ended)).catch(ignore);
export const forgetEndedSession = () => vault.remove(ENTRY).catch(ignore);

export const getEndedSession = (): Promise<EndedSession | null> =>
  vault
    .get(ENTRY)
    .then((text) => JSON.parse(text ?? 'null'))
    .catch(() => null);
