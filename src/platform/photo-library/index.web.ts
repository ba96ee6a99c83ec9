// A browser has no library. Its stand-in holds the files that the person has chosen, and then the simulator's photos.
import { downloadOwnFile } from '../browserDownloads';
import { chooseFiles, keepFile } from '../browserFileChooser';
import { files } from '../files';
import { onPhoneChange, simulatorAddress } from '../simulatedPhone';
import type { AssetPage, LibraryAlbum, PhotoLibrary, PickerAsset } from './types';

/** Each file has a folder of its own below this one, whose name tells when it was taken, its size and its kind. */
const CHOSEN = '/photos/chosen';
const FETCHED = '/photos/fetched';

const listeners = new Set<() => void>();

async function chosenAssets(): Promise<PickerAsset[]> {
  const folders = (await files.list(CHOSEN)).map(async ({ name: id, path }) => {
    const [time, size, kind] = id.split('_');
    const facts = {
      id,
      isVideo: kind === 'video',
      timeStamp: Number(time),
      modified: Number(time),
      size: Number(size),
    };
    return (await files.list(path)).map((file) => ({ ...facts, uri: file.path, fileName: file.name }));
  });
  return (await Promise.all(folders)).flat().sort((one, other) => other.timeStamp - one.timeStamp);
}

async function askSimulator<Answer>(path: string, without: Answer): Promise<Answer> {
  if (!simulatorAddress) return without;
  const reply = await fetch(`${simulatorAddress}/simulator/library/${path}`);
  if (!reply.ok) throw new Error(`The library has answered ${reply.status}`);
  return JSON.parse(await reply.text(), (key, value) => (key === 'uri' ? simulatorAddress + value : value));
}

/** A photo of the simulator is brought here only when it is wanted, as a library may hold tens of thousands. */
async function fetchOriginal(uri: string) {
  const [id, name = ''] = uri.split('/').slice(-2);
  const [path, wholeMark] = [`${FETCHED}/${id}/${decodeURIComponent(name)}`, `${FETCHED}/${id}.whole`];
  if (await files.exists(wholeMark)) return path;
  const status = await files.download(`${uri}?original`, path);
  if (status !== 200) throw new Error(`The library has answered ${status}`);
  await files.write(wholeMark, '');
  return path;
}

/** A file that is written a second time can no longer be read by whoever has opened it. */
const fetching = new Map<string, Promise<string>>();

export const photoLibrary: PhotoLibrary = {
  getAlbums: () => askSimulator<LibraryAlbum[]>('albums', []),
  async getPhotos({ albumId = '', after, first }) {
    const query = new URLSearchParams({ albumId, after: after ?? '0', first: String(first) });
    const [chosen, page] = await Promise.all([
      albumId || after ? [] : chosenAssets(),
      askSimulator<AssetPage>(`photos?${query}`, { assets: [], after: '0', hasMore: false }),
    ]);
    return { ...page, assets: [...chosen, ...page.assets] };
  },
  async folderOf(uri) {
    for (const { id, path, assetCount } of await photoLibrary.getAlbums()) {
      const { assets } = await photoLibrary.getPhotos({ albumId: id, first: assetCount });
      if (assets.some((asset) => asset.uri === uri)) return path;
    }
    return undefined;
  },
  async fileOf(uri) {
    if (!uri.startsWith('http')) return uri;
    const path = fetching.get(uri) ?? fetchOriginal(uri).finally(() => fetching.delete(uri));
    fetching.set(uri, path);
    return path;
  },
  onChange(listener) {
    listeners.add(listener);
    const stop = onPhoneChange('libraryVersion', () => listener());
    return () => {
      listeners.delete(listener);
      stop();
    };
  },
  async addChosenFiles() {
    const chosen = await chooseFiles({ accept: 'image/*,video/*', multiple: '' });
    try {
      for (const file of chosen) {
        const kind = file.type.startsWith('video') ? 'video' : 'photo';
        await keepFile(file, `${CHOSEN}/${file.lastModified}_${file.size}_${kind}_${crypto.randomUUID()}/${file.name}`);
      }
    } finally {
      if (chosen.length) for (const listener of [...listeners]) listener();
    }
  },
  saveToCameraRoll: downloadOwnFile,
  canEncodeHeic: async () => false,
};
