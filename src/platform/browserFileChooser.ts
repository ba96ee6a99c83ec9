// For the browser's files: how the person hands something to a page.
import { fileAt, placeOf } from './files/browserPaths';

/** Opens the browser's chooser, as an input with these attributes would. A person who changes their mind gives none. */
export const chooseFiles = (attributes: Readonly<Record<string, string>>) =>
  new Promise<File[]>((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file' });
    for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value);
    input.addEventListener('change', () => resolve([...(input.files ?? [])]));
    input.addEventListener('cancel', () => resolve([]));
    input.click();
  });

/** Makes it one of the app's own files, which outlive the page. A copy that fails leaves no empty file behind. */
export async function keepFile(file: Blob, path: string) {
  const kept = await fileAt(path, true);
  try {
    await file.stream().pipeTo(await kept.createWritable());
  } catch (error) {
    const { directory, name } = await placeOf(path);
    await directory.removeEntry(name);
    throw error;
  }
}
