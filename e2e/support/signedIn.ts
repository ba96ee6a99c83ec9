import { buildRecord } from '../../scripts/shared/buildRecord.mjs';
import { applicant, neighbour, newcomer, owner, type Person, partner, stranger } from '../../simulator/family';
import { challengeOf } from '../../simulator/identity/authorization';
import { answeredPrompts, finishedBy, HINTED } from '../../src/app/testing/introduced';
import { EULA_VERSION, PRIVACY_STATEMENT_VERSION } from '../../src/config/legal';
import { privacyStatement as notAsked } from '../../src/store/state/app/agreements';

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

/** What else a browser has kept: slices of the state, and single values under their keys. */
export interface Kept {
  readonly slices?: Readonly<Record<string, unknown>>;
  readonly values?: Readonly<Record<string, string>>;
}

async function sessionOf(person: Person, address: string) {
  const { access_token: idToken, refresh_token: refreshToken } = await tokensOf(person, address);
  const headers = { Authorization: `Bearer ${idToken}` };
  const { data: devices } = await (await fetch(`${address}/cloud/device/v1/user/${person.id}`, { headers })).json();
  const user = { user_id: person.id, user_metadata: { first_name: person.firstName } };
  return { sessionId: 'test', currentDeviceID: '', devices, user, token: { idToken, refreshToken } };
}

/** The state is the plain record of earlier versions, as the key of a sealed one cannot be copied. The app seals it. */
function storage(address: string, { slices, values }: Required<Kept>) {
  const state = Object.entries(slices).map(([name, slice]) => [name, JSON.stringify(slice)]);
  const root = JSON.stringify(Object.fromEntries(state));
  const records = Object.entries({ root, ...values }).map(([key, value]) => ({ key, value }));
  const stores = [{ name: 'entries', autoIncrement: false, indexes: [], records }];
  const indexedDB = [{ name: 'sorelo-texts', version: 1, stores }];
  // The files, of which there are none, come after the records. Without them Playwright closes its page at once, and a busy
  // browser may drop what it has not committed yet.
  return { cookies: [], origins: [{ origin: address, localStorage: [], indexedDB, opfs: [] }] };
}

/** The sample people and these others are past the first run, the prompts and the hints. */
function introduced(...others: Person[]) {
  const ids = [owner, partner, neighbour, stranger, applicant, newcomer, ...others].map(({ id }) => id);
  return {
    slices: { finishedFtue: finishedBy(ids), engagements: answeredPrompts },
    values: { [HINTED]: JSON.stringify(ids) },
  };
}

/** A browser in which nobody is signed in, and whoever does so goes straight to the tabs. */
export const storageOfNobody = (address: string) => storage(address, introduced());

/** What a browser keeps of somebody who has signed in. The app fetches the person and their boxes anew. */
export async function storageOf(person: Person, address: string, { slices, values }: Kept = {}) {
  const privacyStatement = { ...notAsked, privacyStatementByUserId: { [person.id]: PRIVACY_STATEMENT_VERSION } };
  const past = introduced(person);
  const session = await sessionOf(person, address);
  // The app forgets the first run of somebody who has no box.
  const firstRun = session.devices.length === 0 && { finishedFtue: finishedBy([]) };
  return storage(address, {
    slices: { session, privacyStatement, ...past.slices, ...firstRun, ...slices },
    values: { EULAAgreed: EULA_VERSION, ...past.values, ...values },
  });
}
