import { createHash, randomUUID } from 'node:crypto';
import { profileOf } from '../cloud/accounts';
import { newcomer, owner, type Person } from '../family';
import { type Call, readFields } from '../http/call';
import { json, page, type Reply, redirect } from '../http/reply';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { type AuthorizationRequest, answerTo, challengeOf, faultOf, isOwnAddress, readRequest } from './authorization';
import { signInPage } from './signInPage';
import { bearer, LIFETIMES } from './tokens';

interface Grant extends AuthorizationRequest {
  readonly person: Person;
  readonly expires: number;
}

const CODE_LIFETIME = 10 * 60 * 1000;

const refused = (status: number, error: string, description: string) =>
  json({ error, error_description: description }, status);

const SHORTEST_PASSWORD = 8;

/** A digest of each password that a person has set. The sign-in page asks for none, but none may be set twice. */
const usedPasswords = () => new Set<string>();

/** The addresses to which an e-mail for a new password was sent, the earliest first. */
export const resetMails = (): string[] => [];

/** Signs people in for the app: an authorization code with a proof key, then tokens. */
export function identityRoutes(world: World): Routes {
  const { edition, url: server, tokens } = world;
  const grants = new Map<string, Grant>();

  const tokenAnswer = (person: Person, clientId: string, scope: string) => {
    const about = { sub: person.id, email: person.email, aud: clientId };
    return {
      access_token: tokens.issue('access', about),
      ...(scope.split(' ').includes('offline_access') && { refresh_token: tokens.issue('refresh', about) }),
      token_type: 'Bearer',
      expires_in: LIFETIMES.access,
      scope,
    };
  };

  /** The answer to a request that cannot lead to a sign-in. */
  const rejected = (fields: URLSearchParams): Reply | undefined => {
    const request = readRequest(fields);
    if (!isOwnAddress(request.redirectUri, server))
      return page('<p>This address may not receive a sign-in. It has to belong to the app.</p>', 400);
    const fault = faultOf(fields);
    return fault ? redirect(answerTo(request, { error: 'invalid_request', error_description: fault })) : undefined;
  };

  const letIn = (person: Person, request: AuthorizationRequest) => {
    const code = randomUUID();
    grants.set(code, { ...request, person, expires: Date.now() + CODE_LIFETIME });
    return redirect(answerTo(request, { code }));
  };

  /** A phone's browser remembers who was here last, and lets them in at once unless the app asks for the page. */
  const showSignIn = (call: Call) => {
    const { query } = call;
    const rejection = rejected(query);
    if (rejection) return rejection;
    const request = readRequest(query);
    const known = world.phones.calling(call)?.person;
    if (known && query.get('prompt') !== 'login') return letIn(known, request);
    const { email } = request.isSignUp ? newcomer : owner;
    return page(signInPage({ edition, request: query, email }));
  };

  const signIn = async (call: Call) => {
    const fields = new URLSearchParams(await call.text());
    const email = (fields.get('email') ?? '').trim();
    fields.delete('email');
    const rejection = rejected(fields);
    if (rejection) return rejection;
    if (!/^\S+@\S+$/.test(email))
      return page(signInPage({ edition, request: fields, email, problem: 'Enter an e-mail address' }), 400);
    return letIn(world.people.ofEmail(email), readRequest(fields));
  };

  const redeemCode = (fields: Readonly<Record<string, unknown>>) => {
    const grant = grants.get(String(fields.code));
    // A code is good for one try, so that nobody can guess at its verifier.
    grants.delete(String(fields.code));
    if (!grant || grant.expires < Date.now() || grant.clientId !== fields.client_id)
      return refused(403, 'invalid_grant', 'Invalid authorization code');
    if (grant.redirectUri !== fields.redirect_uri)
      return refused(403, 'invalid_grant', 'The redirect address differs from that of the sign-in');
    if (grant.challenge !== challengeOf(String(fields.code_verifier)))
      return refused(403, 'invalid_grant', 'Failed to verify code verifier');
    return json(tokenAnswer(grant.person, grant.clientId, grant.scope));
  };

  /** The refresh token stays the same, so the answer holds none. */
  const refresh = (fields: Readonly<Record<string, unknown>>) => {
    const claims = tokens.read('refresh', String(fields.refresh_token));
    if (!claims || claims.aud !== fields.client_id)
      return refused(403, 'invalid_grant', 'Unknown or invalid refresh token.');
    return json(tokenAnswer(world.people.find(claims.sub) ?? world.people.ofEmail(claims.email), claims.aud, 'openid'));
  };

  const giveTokens = async (call: Call) => {
    const fields = await readFields(call);
    if (fields.grant_type === 'authorization_code') return redeemCode(fields);
    if (fields.grant_type === 'refresh_token') return refresh(fields);
    return refused(400, 'unsupported_grant_type', 'Only codes and refresh tokens are exchanged here');
  };

  const profile = (person: Person) => ({ sub: person.id, email_verified: true, ...profileOf(world, person) });

  const changePassword = async (call: Call) => {
    const caller = world.callerOf(bearer(call));
    if (!caller) return refused(401, 'invalid_token', 'Sign in first');
    if (call.params.user !== `auth0|${caller.id}`)
      return refused(403, 'forbidden', 'This is the account of another person');
    const { password } = await readFields(call);
    if (typeof password !== 'string' || password.length < SHORTEST_PASSWORD || /password/i.test(password))
      return refused(400, 'invalid_password', 'PasswordDictionaryError');
    const digest = createHash('sha256').update(`${caller.id} ${password}`).digest('hex');
    if (world.state(usedPasswords).has(digest)) return refused(400, 'invalid_password', 'PasswordHistoryError');
    world.state(usedPasswords).add(digest);
    return json(profile(caller));
  };

  /** The answer is the same for every address, so that it does not tell who has an account. */
  const sendResetMail = async (call: Call) => {
    const { client_id, connection, email } = await readFields(call);
    if (!client_id || !connection || typeof email !== 'string' || !email)
      return refused(400, 'bad_request', 'A client, a connection and an e-mail address are needed');
    if (world.people.all.some((person) => person.email === email)) world.state(resetMails).push(email);
    return page('We have sent you an e-mail to reset your password.');
  };

  const showProfile = (call: Call) => {
    const caller = world.callerOf(bearer(call));
    return caller ? json(profile(caller)) : refused(401, 'invalid_token', 'Sign in first');
  };

  return {
    'GET /authorize': showSignIn,
    'POST /authorize': signIn,
    'POST /oauth/token': giveTokens,
    'POST /dbconnections/change_password': sendResetMail,
    'GET /userinfo': showProfile,
    'POST /api/v2/users/:user': changePassword,
  };
}
