// The photos on the phone, for the browser's stand-in. All browsers see the same ones.
import { readFile } from 'node:fs/promises';
import { json } from '../http/reply';
import type { Routes } from '../http/routes';
import { type SceneName, scenes } from '../library/drawing/picture';
import type { Body } from '../library/items';
import type { World } from '../world/world';

const DAY = 86_400_000;
const VIDEO_EVERY = 14;
const VIDEO_SECONDS = 8;
const SCENES = Object.keys(scenes) as SceneName[];

/** As on Android they are folders, one of them on a memory card. */
const ALBUMS = [
  { id: 'camera', title: 'Camera', path: '/storage/emulated/0/DCIM/Camera' },
  { id: 'messages', title: 'Messages', path: '/storage/emulated/0/Pictures/Messages' },
  { id: 'holidays', title: 'Holidays', path: '/storage/1A2B-3C4D/Pictures/Holidays' },
  // What lies in no folder. Only a test puts something there.
  { id: 'top', title: 'storage1', path: '/storage/emulated/0' },
] as const;

/** Of ten photos, by the place in `ALBUMS`. */
const ALBUM_OF = [0, 0, 0, 1, 0, 0, 2, 0, 0, 1];

export interface PhoneItem {
  /** Other bytes have another id, so that a browser may keep what it has fetched. */
  readonly id: string;
  readonly name: string;
  readonly albumId?: string;
  readonly takenAt: number;
  readonly body: Body;
  /** The library knows an edited photo by the id that it had before. */
  readonly edited?: { readonly firstId: string; readonly at: number };
  /** Its original cannot be read. */
  readonly isSpoiled?: boolean;
}

export interface Filling {
  readonly photos: number;
  readonly aDay?: number;
  readonly hasVideos?: boolean;
}

export function drawnItem(world: World, number: number, takenAt: number, isVideo = false): PhoneItem {
  const { drawn, recordings } = world.box.content;
  const photo = drawn(SCENES[number % SCENES.length] as SceneName, number);
  const stamp = new Date(takenAt).toISOString().slice(0, 19).replace(/[-:]/g, '').replace('T', '_');
  return {
    id: `${takenAt.toString(36)}-${number}${isVideo ? 'v' : ''}`,
    name: isVideo ? `VID_${stamp}.mp4` : `IMG_${stamp}.jpg`,
    albumId: ALBUMS[ALBUM_OF[number % ALBUM_OF.length] ?? 0]?.id,
    takenAt,
    body: isVideo ? recordings.video(photo, VIDEO_SECONDS) : photo,
  };
}

/** The newest first. Each day has the same number, those of today in its first hours. */
export function drawnItems(world: World, { photos, aDay = 7, hasVideos }: Filling): PhoneItem[] {
  const today = Math.floor(Date.now() / DAY) * DAY;
  return Array.from({ length: photos }, (_, number) => {
    const takenAt = today - Math.floor(number / aDay) * DAY + (aDay - (number % aDay)) * 1000;
    return drawnItem(world, number, takenAt, hasVideos && number % VIDEO_EVERY === VIDEO_EVERY - 1);
  });
}

interface PhoneLibrary {
  items?: readonly PhoneItem[];
  /** What the camera takes next. It is not among the items. */
  shot?: PhoneItem;
}

const createLibrary = (): PhoneLibrary => ({});
export const phoneLibraryOf = (world: World) => world.state(createLibrary);

export function itemsOf(world: World, albumId?: string | null) {
  const library = phoneLibraryOf(world);
  library.items ??= drawnItems(world, { photos: 60, hasVideos: true });
  return albumId ? library.items.filter((item) => item.albumId === albumId) : library.items;
}

export async function bytesOfItem({ body, takenAt }: PhoneItem): Promise<Buffer> {
  const original = await body.original(takenAt);
  return typeof original === 'string' ? readFile(original) : original;
}

/** Below the simulator's own address. */
export const uriOf = ({ id, name }: PhoneItem) => `/simulator/library/items/${id}/${encodeURIComponent(name)}`;

export function libraryRoutes(world: World): Routes {
  const assetOf = (item: PhoneItem) => ({
    id: item.edited?.firstId ?? item.id,
    uri: uriOf(item),
    fileName: item.name,
    isVideo: item.body.mimeType.startsWith('video'),
    timeStamp: item.takenAt,
    modified: item.edited?.at ?? item.takenAt,
    size: item.body.size,
    duration: item.body.duration && item.body.duration * 1000,
  });

  return {
    'GET /library/albums': () => {
      const albums = ALBUMS.map((album) => {
        const items = itemsOf(world, album.id);
        return { ...album, assetCount: items.length, previewAssets: items.slice(0, 1).map(assetOf) };
      });
      return json(albums.filter(({ assetCount }) => assetCount > 0));
    },
    'GET /library/photos': ({ query }) => {
      const items = itemsOf(world, query.get('albumId'));
      const start = Number(query.get('after'));
      const end = Math.min(items.length, start + Number(query.get('first')));
      return json({ assets: items.slice(start, end).map(assetOf), after: String(end), hasMore: end < items.length });
    },
    // The address alone is a picture, also of a video, as a phone shows one for the address of any asset.
    'GET /library/items/:id/:name': async ({ params, query }) => {
      const { shot } = phoneLibraryOf(world);
      const item = shot?.id === params.id ? shot : itemsOf(world).find(({ id }) => id === params.id);
      const picture = item?.body.picture;
      if (!item || !picture) return json({ message: 'The phone has no such photo' }, 404);
      if (query.has('original')) {
        if (item.isSpoiled) return json({ message: 'The file cannot be read' }, 500);
        const headers = { 'content-type': item.body.mimeType, 'cache-control': 'no-store' };
        return { status: 200, headers, body: await bytesOfItem(item) };
      }
      const headers = { 'content-type': 'image/jpeg', 'cache-control': 'max-age=3600' };
      return { status: 200, headers, body: await readFile(await picture.source()) };
    },
  };
}
