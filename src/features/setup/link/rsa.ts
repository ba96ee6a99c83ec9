// The Wi-Fi password reaches a box only under the box's own key.
import { randomBytes } from '@/platform/random';
import { bytesOf } from './formats';

/** Both in lower-case hexadecimal. */
export interface ZephPublicKey {
  readonly modulus: string;
  readonly publicExponent: string;
}

/** Three marks and at least eight random bytes. */
const LEAST_PADDING = 11;

const loadForge = async () => (await import('node-forge')).default;

/** Reads the Base64 body of a PEM key. It rejects what is no RSA key. */
export async function parsePublicKey(body: string): Promise<ZephPublicKey> {
  const { pki } = await loadForge();
  const { n, e } = pki.publicKeyFromPem(`-----BEGIN PUBLIC KEY-----${body}-----END PUBLIC KEY-----`);
  return { modulus: n.toString(16), publicExponent: e.toString(16) };
}

function nonZeroRandomBytes(count: number): number[] {
  const bytes: number[] = [];
  while (bytes.length < count) bytes.push(...[...randomBytes(count)].filter(Boolean));
  return bytes.slice(0, count);
}

/**
 * PKCS#1 v1.5 over UTF-8, as Base64. It rejects a text that is too long for the key. The padding is made here, because
 * on a phone the library has no good source of chance.
 */
export async function _encrypt(password: string, { modulus, publicExponent }: ZephPublicKey): Promise<string> {
  const { jsbn, pki, util } = await loadForge();
  const key = pki.setRsaPublicKey(new jsbn.BigInteger(modulus, 16), new jsbn.BigInteger(publicExponent, 16));
  const message = bytesOf(password);
  const room = Math.ceil(key.n.bitLength() / 8) - message.length;
  if (room < LEAST_PADDING) throw new Error('The password is too long for the key');
  const block = [0, 2, ...nonZeroRandomBytes(room - 3), 0, ...message];
  return util.encode64(key.encrypt(String.fromCharCode(...block), 'RAW'));
}
