import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { controlsAt } from './controls/remote';
import { owner } from './family';
import { challengeOf } from './identity/authorization';
import { type SimulatorOptions, startSimulator } from './main';

export interface TokenAnswer {
  readonly access_token: string;
  readonly refresh_token: string;
}

const VERIFIER = 'a-secret-that-only-the-app-knows-until-it-redeems-its-code';

/** What an app sends to begin a sign-in at a simulator. */
export const signInRequest = (url: string) => ({
  response_type: 'code',
  client_id: 'app',
  redirect_uri: `${url}/`,
  scope: 'openid offline_access',
  state: 'a state & more',
  code_challenge: challengeOf(VERIFIER),
  code_challenge_method: 'S256',
});

/** Presses "Continue" on the sign-in page and yields where that leads. */
export async function pressContinue(url: string, fields: Readonly<Record<string, string>>): Promise<Response> {
  return fetch(`${url}/identity/authorize`, { method: 'POST', body: new URLSearchParams(fields), redirect: 'manual' });
}

export const redeem = (url: string, fields: Readonly<Record<string, string>>): Promise<Response> =>
  fetch(`${url}/identity/oauth/token`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({
      grant_type: 'authorization_code',
      client_id: 'app',
      redirect_uri: `${url}/`,
      code_verifier: VERIFIER,
      ...fields,
    }),
  });

export async function signIn(url: string, email = owner.email): Promise<TokenAnswer> {
  const sent = await pressContinue(url, { ...signInRequest(url), email });
  const code = new URL(sent.headers.get('location') as string).searchParams.get('code') as string;
  return (await redeem(url, { code })).json() as Promise<TokenAnswer>;
}

/** A simulator with a data folder of its own, and a way to ask its box as the owner. */
export async function startForTest(options: SimulatorOptions = {}) {
  const data = options.data ?? (await mkdtemp(join(tmpdir(), 'simulator-')));
  const { url, close } = await startSimulator({ photos: 40, ...options, data });
  const { access_token: token } = await signIn(url);
  const headers = { authorization: `Bearer ${token}` };
  const box = `${url}/box/${options.edition ?? 'crh'}-box-0001/relay`;
  return {
    url,
    box,
    controls: controlsAt(url),
    data,
    token,
    headers,
    /** What the box answers to a path and query, which has to be a success. */
    ask: async (path: string, query: Readonly<Record<string, string | number>> = {}) => {
      const search = new URLSearchParams(Object.entries(query).map(([name, value]) => [name, String(value)]));
      const reply = await fetch(`${box}${path}?${search}`, { headers });
      if (!reply.ok) throw new Error(`${path}: ${reply.status} ${await reply.text()}`);
      // biome-ignore lint/suspicious/noExplicitAny: a test says itself what it expects of an answer
      return reply.json() as Promise<any>;
    },
    close: async () => {
      await close();
      if (!options.data) await rm(data, { recursive: true, force: true });
    },
  };
}

export type TestSimulator = Awaited<ReturnType<typeof startForTest>>;
