import { AUTH0_AUDIENCE, AUTH0_CLIENT_ID, AUTH0_DOMAIN, AUTH0_SCOPE, DEFAULT_DEVICE_NAME } from '@/config/constants';
import { randomBytes, sha256 } from '@/platform/random';
import { redirectAddress, webLogin } from '@/platform/web-login';
import type { Credentials } from '@/store/state/app/session';
import type { UserRecord } from '@/store/state/app/users';
import { ACCEPT_JSON, ask, BOTH_JSON, toQueryString, url } from '../../http';
import { having, record, text } from '../../readers';

const TENANT = /^https?:\/\//.test(AUTH0_DOMAIN) ? AUTH0_DOMAIN : `https://${AUTH0_DOMAIN}`;

/** The identity provider's name for accounts that have a password. */
export const PASSWORD_CONNECTION = 'Username-Password-Authentication';

const tokenReply = record({ access_token: text }, { refresh_token: text });

const base64Url = (bytes: Uint8Array) =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');

const credentialsOf = (accessToken: string, refreshToken: string): Credentials => ({
  accessToken,
  refreshToken,
  id_token: accessToken,
  refresh_token: refreshToken,
});

const askForToken = (grant: Readonly<Record<string, string>>) =>
  ask('getRefreshedToken', `${TENANT}/oauth/token`, {
    method: 'POST',
    headers: ACCEPT_JSON,
    json: { client_id: AUTH0_CLIENT_ID, ...grant },
    shape: tokenReply,
  });

/** Opens the hosted sign-in page. Yields what trades its answer for tokens; null when the person closed the page. */
export async function authorize(
  language: string,
  webRedirectUrl?: string,
  screen_hint?: 'signup',
): Promise<(() => Promise<Credentials>) | null> {
  const redirect_uri = redirectAddress();
  const state = base64Url(randomBytes(24));
  const code_verifier = base64Url(randomBytes(48));
  const page = `${TENANT}/authorize?${toQueryString({
    response_type: 'code',
    client_id: AUTH0_CLIENT_ID,
    redirect_uri,
    state,
    code_challenge: base64Url(await sha256(code_verifier)),
    code_challenge_method: 'S256',
    audience: AUTH0_AUDIENCE,
    scope: AUTH0_SCOPE,
    // The phone's browser remembers who was here last, and would let whoever comes next in as them.
    prompt: 'login',
    ui_locales: language || 'en',
    webRedirectUrl,
    ...(screen_hint ? { screen_hint } : { app: DEFAULT_DEVICE_NAME }),
  })}`;

  const back = await webLogin(page, redirect_uri);
  if (!back) return null;
  const answer = new URL(back).searchParams;
  const code = answer.get('code');
  if (answer.get('state') !== state) throw new Error('a0.state.invalid');
  if (!code) throw new Error(answer.get('error') ?? 'The sign-in page sent no code');

  return async () => {
    const { access_token, refresh_token = '' } = await askForToken({
      grant_type: 'authorization_code',
      code,
      code_verifier,
      redirect_uri,
    });
    return credentialsOf(access_token, refresh_token);
  };
}

export async function refreshToken(refresh_token: string): Promise<Credentials> {
  const reply = await askForToken({ grant_type: 'refresh_token', refresh_token });
  return credentialsOf(reply.access_token, reply.refresh_token ?? refresh_token);
}

/** A reply that names nobody fails like any other that cannot be read: it says nothing about the person or the session. */
export const getUser = (auth: string, token: string, msgid: string) =>
  ask('getUser', `${auth}/userinfo`, { token, msgid, headers: BOTH_JSON, shape: having<UserRecord>('user_id') });

/** Has the identity provider send an e-mail with which the password can be changed. It answers with a sentence. */
export const resetPassword = (email: string) =>
  ask<string>('resetPasswordAuth0', `${TENANT}/dbconnections/change_password`, {
    method: 'POST',
    json: { client_id: AUTH0_CLIENT_ID, connection: PASSWORD_CONNECTION, email },
    replyType: 'text/plain',
  });

export const updateUserPassword = async (
  auth: string,
  token: string,
  { user_id = '' }: Partial<UserRecord>,
  password: string,
) =>
  ask<UserRecord>('updateUserPassword', url`${auth}/api/v2/users/auth0|${user_id}`, {
    method: 'POST',
    token,
    headers: ACCEPT_JSON,
    json: { password },
  });
