// The browser keeps the files in the private file system of the page's origin.

export const namesOf = (path: string) => path.split('/').filter(Boolean);

export async function directoryAt(names: readonly string[], create = false) {
  let directory = await navigator.storage.getDirectory();
  for (const name of names) directory = await directory.getDirectoryHandle(name, { create });
  return directory;
}

export async function placeOf(path: string, create = false) {
  const names = namesOf(path);
  return { directory: await directoryAt(names.slice(0, -1), create), name: names.at(-1) ?? '' };
}

export async function fileAt(path: string, create = false) {
  const { directory, name } = await placeOf(path, create);
  return directory.getFileHandle(name, { create });
}
