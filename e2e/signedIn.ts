import { buildRecord } from '../scripts/shared/buildRecord.mjs';
import type { Person } from '../simulator/family';
import { challengeOf } from '../simulator/identity/authorization';
import { EULA_VERSION } from '../src/config/legal';

const CLIENT = buildRecord('crh').AUTH0_CLIENT_ID;

async function tokensOf({ email }: Person, address: string) {
  const post = (path: string, fields: Record<string, string>) => {
    const body = new URLSearchParams({ client_id: CLIENT, redirect_uri: address, ...fields });
    return fetch(`${address}/identity/${path}`, { method: 'POST', body, redirect: 'manual' });
  };
  const proof = { code_challenge: challengeOf('proof'), code_challenge_method: 'S256' };
  const back = await post('authorize', { email, response_type: 'code', scope: 'offline_access', ...proof });
  const code = new URL(back.headers.get('location') ?? '').searchParams.get('code') ?? '';
  return (await post('oauth/token', { grant_type: 'authorization_code', code, code_verifier: 'proof' })).json();
}

/**
 * What a browser keeps of somebody who has signed in, as the plain record of earlier versions: the key of a sealed one
 * cannot be copied. The app seals it, and fetches the person and their boxes itself.
 */
export async function storageOf(person: Person, address: string) {
  const { access_token: idToken, refresh_token: refreshToken } = await tokensOf(person, address);
  const session = { sessionId: 'test', currentDeviceID: '', devices: [], user: {}, token: { idToken, refreshToken } };
  const records = [
    { key: 'EULAAgreed', value: EULA_VERSION },
    { key: 'root', value: JSON.stringify({ session: JSON.stringify(session) }) },
  ];
  const stores = [{ name: 'entries', autoIncrement: false, indexes: [], records }];
  const indexedDB = [{ name: 'sorelo-texts', version: 1, stores }];
  return { cookies: [], origins: [{ origin: address, localStorage: [], indexedDB }] };
}
