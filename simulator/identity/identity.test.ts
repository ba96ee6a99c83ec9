// @vitest-environment node
import { mkdtemp } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { owner } from '../family';
import { pressContinue, redeem, signIn, signInRequest, startForTest, type TestSimulator } from '../testKit';

let simulator: TestSimulator;
let data: string;

beforeAll(async () => {
  data = await mkdtemp(join(tmpdir(), 'simulator-'));
  simulator = await startForTest({ data });
});
afterAll(() => simulator.close());

const userInfo = (url: string, token: string) =>
  fetch(`${url}/identity/userinfo`, { headers: { authorization: `Bearer ${token}` } });

test('a sign-in leads back to the app with its state, and to a session that outlives a restart', async () => {
  const { url } = simulator;
  const shown = await (await fetch(`${url}/identity/authorize?${new URLSearchParams(signInRequest(url))}`)).text();
  expect(shown).toContain(`value="${owner.email}"`);

  const sent = await pressContinue(url, { ...signInRequest(url), email: owner.email });
  const address = new URL(sent.headers.get('location') as string);
  expect([address.origin, address.searchParams.get('state')]).toEqual([url, 'a state & more']);

  const tokens = await (await redeem(url, { code: address.searchParams.get('code') as string })).json();
  await simulator.close();
  simulator = await startForTest({ data });
  expect(await (await userInfo(simulator.url, tokens.access_token)).json()).toMatchObject({
    user_id: owner.id,
    user_metadata: { first_name: 'Mira' },
  });
  const renewed = await redeem(simulator.url, { grant_type: 'refresh_token', refresh_token: tokens.refresh_token });
  expect((await userInfo(simulator.url, (await renewed.json()).access_token)).status).toBe(200);
});

test.each([
  ['another verifier', { code_verifier: 'guessed' }],
  ['another redirect address', { redirect_uri: 'sorelo://elsewhere' }],
  ['another client', { client_id: 'other' }],
])('a code is refused with %s, and lost with it', async (_, wrong) => {
  const { url } = simulator;
  const sent = await pressContinue(url, { ...signInRequest(url), email: owner.email });
  const code = new URL(sent.headers.get('location') as string).searchParams.get('code') as string;
  expect((await redeem(url, { code, ...wrong })).status).toBe(403);
  expect((await redeem(url, { code })).status).toBe(403);
});

test.each([
  ['https://evil.example/', 400],
  ['http://localhost:1/', 400],
  ['javascript:alert(1)', 400],
  ['sorelo://signed-in', 303],
])('a sign-in that would lead to %s is answered with %i', async (redirect_uri, status) => {
  const { url } = simulator;
  const sent = await pressContinue(url, { ...signInRequest(url), redirect_uri, email: owner.email });
  expect(sent.status).toBe(status);
});

test('only a refresh token renews a session, and only until it is revoked', async () => {
  const { url } = simulator;
  const { access_token, refresh_token } = await signIn(url);
  const refused = { error: 'invalid_grant', error_description: 'Unknown or invalid refresh token.' };
  const renew = (token: string) => redeem(url, { grant_type: 'refresh_token', refresh_token: token });

  expect(await (await renew(access_token)).json()).toEqual(refused);
  expect((await userInfo(url, refresh_token)).status).toBe(401);

  await simulator.controls.expireTokens();
  expect((await userInfo(url, access_token)).status).toBe(401);
  const { access_token: renewed } = await (await renew(refresh_token)).json();
  expect((await userInfo(url, renewed)).status).toBe(200);

  await simulator.controls.revokeTokens();
  const late = await renew(refresh_token);
  expect([late.status, await late.json()]).toEqual([403, refused]);
});
