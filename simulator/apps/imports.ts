// The box's side of an import. No file arrives: only the count rises.
import { randomBytes, randomUUID } from 'node:crypto';
import type { Box } from '../box/box';
import { type BoxCall, type BoxRoutes, forMembers } from '../box/gate';
import { badParameter, done, found, refusal } from '../box/sdk/ask';
import type { Person } from '../family';
import { json } from '../http/reply';
import { challengeOf } from '../identity/authorization';
import type { World } from '../world/world';
import { listsItsApps, paces } from './apps';
import { grants, type Provider, providerKeys, providers } from './consent';

const FILES_IN_AN_ACCOUNT = 240;

interface Source {
  readonly id: string;
  readonly provider: Provider;
  readonly since: number;
  /** Stands in place of what the time would tell. */
  stats?: { readonly scanStatus: string; readonly error?: string };
}

const sources = () => new Map<string, Map<Provider, Source>>();
/** By the state that was handed out with the challenge of each. */
const verifiers = () => new Map<string, string>();

export function sourcesOf(world: World, box: Box, person: Person) {
  const [all, key] = [world.state(sources), `${box.id} ${person.id}`];
  const own = all.get(key) ?? new Map<Provider, Source>();
  all.set(key, own);
  return own;
}

export const newSource = (provider: Provider): Source => ({ id: randomUUID(), provider, since: Date.now() });

function canImport(box: Box) {
  const [major = 0, minor = 0] = box.firmware.split('.').map(Number);
  return listsItsApps(box) && (major > 8 || (major === 8 && minor >= 3));
}

/** That a box which cannot import answers without the list is assumed. */
function list({ world, box, caller }: BoxCall) {
  if (!canImport(box)) return json({});
  const cloudFilesystems = [...sourcesOf(world, box, caller).values()].map(({ id, provider, since, stats }) => {
    const filesCount = Math.min(FILES_IN_AN_ACCOUNT, Math.floor((Date.now() - since) / world.state(paces).file));
    const scanStatus = filesCount < FILES_IN_AN_ACCOUNT ? 'in progress' : 'complete';
    return { id, cloudProvider: provider, accountHolder: caller.email, stats: { filesCount, scanStatus, ...stats } };
  });
  return json({ cloudFilesystems });
}

function makeChallenge({ world }: BoxCall) {
  const [id, verifier] = [randomUUID(), randomBytes(32).toString('base64url')];
  world.state(verifiers).set(id, verifier);
  return json({ id, codeChallenge: challengeOf(verifier) });
}

/** Assumed: the code is decoded a second time, and the two refusals have these keys. */
function add({ world, box, caller, query }: BoxCall, provider: Provider) {
  if (!canImport(box)) throw refusal(404, 'notFound', 'This box cannot import');
  const verifier = world.state(verifiers).get(query.get('state') ?? '');
  if (!verifier) throw badParameter('state');
  if (query.has('error')) throw refusal(400, 'access_denied', 'The person has not agreed');

  const code = decodeURIComponent(query.get('code') ?? '');
  const grant = world.state(grants).get(code);
  world.state(grants).delete(code);
  if (grant?.provider !== provider || grant.challenge !== challengeOf(verifier)) throw badParameter('code');
  if (grant.redirectUri !== query.get('redirectURI')) throw badParameter('redirectURI');
  if (provider !== 'dropbox' && grant.clientId !== query.get('clientID')) throw badParameter('clientID');
  if (!grant.scope.split(' ').includes(providers[provider].scope))
    throw refusal(400, 'insufficientScopes', 'The files may not be read');
  sourcesOf(world, box, caller).set(provider, newSource(provider));
  return done;
}

function remove({ world, box, caller, params }: BoxCall) {
  const own = sourcesOf(world, box, caller);
  own.delete(
    found(
      [...own.values()].find(({ id }) => id === params.id),
      'source',
    ).provider,
  );
  return done;
}

const addRoutes = providerKeys.map((provider) => [
  `GET /sdk/v2/cloudFilesystems/add${providers[provider].name.replace(' ', '')}`,
  (call: BoxCall) => add(call, provider),
]);

export const importRoutes: BoxRoutes = forMembers({
  'GET /sdk/v1/pkce': makeChallenge,
  'GET /sdk/v2/cloudFilesystems': list,
  'DELETE /sdk/v2/cloudFilesystems/:id': remove,
  ...Object.fromEntries(addRoutes),
});
