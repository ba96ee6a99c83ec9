// For the browser's files: how a page hands something to the person.
import { fileAt } from './files/browserPaths';

/** A browser may still be asking where to save the file. */
const DOWNLOAD_TIME = 60_000;

export const follow = (link: { href: string; download?: string }) =>
  Object.assign(document.createElement('a'), link).click();

export function downloadBlob(content: Blob, name = '') {
  const href = URL.createObjectURL(content);
  follow({ href, download: name });
  setTimeout(() => URL.revokeObjectURL(href), DOWNLOAD_TIME);
}

/** Downloads one of the app's own files, which may be removed as soon as this has ended. */
export async function downloadOwnFile(path: string, name?: string) {
  const file = await (await fileAt(path)).getFile();
  // A copy, because the download reads it later. Without a type of its own no browser shows it as a page of the app.
  const copy = await new Response(file.stream(), { headers: { 'Content-Type': 'application/octet-stream' } }).blob();
  downloadBlob(copy, name);
}
