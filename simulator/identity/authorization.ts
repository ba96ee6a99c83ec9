import { createHash } from 'node:crypto';
import { isSameServer } from '../http/origins';

/** What an app sends along when it asks for a sign-in. */
export interface AuthorizationRequest {
  readonly clientId: string;
  readonly redirectUri: string;
  readonly state: string;
  readonly scope: string;
  /** The SHA-256 of a secret that the app shows when it redeems the code. */
  readonly challenge: string;
  readonly isSignUp: boolean;
}

/** That of links into the app, and those that the editions have for themselves. */
const APP_SCHEMES = /^(sorelo|com\.example\.\w+):$/;

/** Codes go to the app alone: to pages of this server, or by its own schemes. */
export function isOwnAddress(address: string, server: string): boolean {
  if (!URL.canParse(address)) return false;
  return APP_SCHEMES.test(new URL(address).protocol) || isSameServer(address, server);
}

export const readRequest = (fields: URLSearchParams): AuthorizationRequest => ({
  clientId: fields.get('client_id') ?? '',
  redirectUri: fields.get('redirect_uri') ?? '',
  state: fields.get('state') ?? '',
  scope: fields.get('scope') ?? '',
  challenge: fields.get('code_challenge') ?? '',
  isSignUp: fields.get('screen_hint') === 'signup',
});

/** What is wrong with a request whose address may be trusted, as the app is told it. */
export function faultOf(fields: URLSearchParams): string | undefined {
  if (fields.get('response_type') !== 'code') return 'Only the response type "code" is supported';
  if (fields.get('code_challenge_method') !== 'S256' || !fields.get('code_challenge'))
    return 'A code challenge with the method S256 is needed';
  return undefined;
}

export function answerTo(
  { redirectUri, state }: AuthorizationRequest,
  result: Readonly<Record<string, string>>,
): string {
  const address = new URL(redirectUri);
  for (const [name, value] of Object.entries({ ...result, state })) if (value) address.searchParams.set(name, value);
  return address.href;
}

export const challengeOf = (verifier: string) => createHash('sha256').update(verifier).digest('base64url');
