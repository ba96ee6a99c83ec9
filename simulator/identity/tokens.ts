import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import { link, mkdir, readFile, unlink, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Call } from '../http/call';

/** Access tokens open the box and the cloud; refresh tokens only buy new access tokens. */
export type Use = 'access' | 'refresh';

export interface Claims {
  readonly use: Use;
  /** The id of the account. */
  readonly sub: string;
  readonly email: string;
  readonly iss: string;
  readonly aud: string;
  /** In seconds since 1970, with their fraction. */
  readonly iat: number;
  readonly exp: number;
}

/** Seconds that a token lives. */
export const LIFETIMES: Readonly<Record<Use, number>> = { access: 24 * 3600, refresh: 365 * 24 * 3600 };

const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

function encode(value: unknown): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

/** The signing key rests in the data folder, so that a restart signs nobody out. */
export async function readKey(folder: string): Promise<Buffer> {
  const file = join(folder, 'signing-key');
  const draft = `${file}.${process.pid}`;
  await mkdir(folder, { recursive: true });
  await writeFile(draft, randomBytes(32), { mode: 0o600 });
  // A link appears at once and whole, or not at all when another simulator was first.
  await link(draft, file).catch((error) => {
    if (error.code !== 'EEXIST') throw error;
  });
  await unlink(draft);
  return readFile(file);
}

export class Tokens {
  readonly #key: Buffer;
  readonly #issuer: string;
  /** Tokens issued up to this moment are no longer taken. */
  readonly #voided: Record<Use, number> = { access: 0, refresh: 0 };

  constructor(key: Buffer, issuer: string) {
    this.#key = key;
    this.#issuer = issuer;
  }

  issue(use: Use, { sub, email, aud }: Pick<Claims, 'sub' | 'email' | 'aud'>): string {
    const iat = Math.max(Date.now(), this.#voided[use] + 1) / 1000;
    const claims: Claims = { use, sub, email, aud, iss: this.#issuer, iat, exp: Math.floor(iat) + LIFETIMES[use] };
    // With an id of its own a token differs from every other, also while a test's clock stands still.
    const content = `${HEADER}.${encode({ ...claims, jti: randomUUID() })}`;
    return `${content}.${this.#sign(content).toString('base64url')}`;
  }

  /** What a token says, or nothing when it is not to be trusted. */
  read(use: Use, token: string): Claims | undefined {
    const [header, payload = '', signature = '', ...more] = token.split('.');
    const expected = this.#sign(`${header}.${payload}`);
    const given = Buffer.from(signature, 'base64url');
    if (more.length > 0 || given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
    const claims: Claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
    const isVoid = Math.round(claims.iat * 1000) <= this.#voided[use];
    const isGood = claims.use === use && claims.exp > Date.now() / 1000 && !isVoid;
    return isGood ? claims : undefined;
  }

  /** Makes every token of a kind invalid that exists by now. */
  void(use: Use): void {
    this.#voided[use] = Math.max(Date.now(), this.#voided[use] + 1);
  }

  #sign(content: string): Buffer {
    return createHmac('sha256', this.#key).update(content).digest();
  }
}

export const bearer = ({ headers }: Call): string => /^Bearer (.+)$/i.exec(headers.authorization ?? '')?.[1] ?? '';
