/**
 * Turns bytes into base64 and back through a string with one character per byte, which is what
 * btoa and atob work on.
 */
const CHUNK = 0x8000; // more arguments than this overflow the stack of some browsers

export function toBase64(bytes: Uint8Array): string {
  let binary = '';
  for (let start = 0; start < bytes.length; start += CHUNK) {
    // 70,000 bytes take three rounds: 32,768, again 32,768, then 4,464.
    binary += String.fromCharCode(...bytes.subarray(start, start + CHUNK));
  }
  return btoa(binary);
}

export function fromBase64(text: string): Uint8Array<ArrayBuffer> {
  const binary = atob(text);
  const bytes = new Uint8Array(binary.length);
  for (let index = 0; index < bytes.length; index++) bytes[index] = binary.charCodeAt(index);
  return bytes;
}
