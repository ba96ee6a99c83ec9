import type { Fault } from '../simulator/http/faults';

async function control(url: string, name: string, body: object = {}): Promise<void> {
  const reply = await fetch(`${url}/simulator/${name}`, { method: 'POST', body: JSON.stringify(body) });
  if (!reply.ok) throw new Error(`The simulator refused "${name}": ${await reply.text()}`);
}

/** The library of the start, no faults, the box plugged in. Tokens that were expired or revoked stay so. */
export const resetSimulator = (url: string) => control(url, 'reset');

/** Gives the box a sample library of so many photos. */
export const seedPhotos = (url: string, photos: number) => control(url, 'seed', { photos });

/** Makes calls fail or wait: `{ match: 'filesSearch/mediaTime', status: 500, times: 1 }`. */
export const addFault = (url: string, fault: Fault) => control(url, 'fault', fault);

/** From now on the box answers nobody, until it is plugged in again. */
export const unplugBox = (url: string) => control(url, 'unplug');
export const plugBox = (url: string) => control(url, 'plug');

/** The next call finds its token expired; a refresh brings a new one. */
export const expireTokens = (url: string) => control(url, 'expire-tokens');

/** As `expireTokens`, but only a new sign-in helps. */
export const revokeTokens = (url: string) => control(url, 'revoke-tokens');
