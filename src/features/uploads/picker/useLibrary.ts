import { useEffect, useEffectEvent, useReducer, useState } from 'react';
import { isAndroid } from '@/config/checks';
import { onAppStateChange } from '@/platform/app-state';
import { permissions } from '@/platform/permissions';
import { photoLibrary } from '@/platform/photo-library';
import type { LibraryAlbum } from '@/platform/photo-library/types';
import { advance, type Picker, startPicker, wantsPage } from './model';

const IMAGES_PER_FETCH = 200;
const IMAGES_PER_FETCH_OF_ANDROID_ALBUM = 1000;

/**
 * The next page. On a return it is all that was on show: what has come in has pushed as much of it further down, so that
 * is read as well.
 */
async function readPage({ album, after, rows }: Picker) {
  const read = (from: string | undefined, first: number) =>
    photoLibrary.getPhotos({ albumId: album?.id, after: from, first });
  const pageSize = isAndroid && album?.title ? IMAGES_PER_FETCH_OF_ANDROID_ALBUM : IMAGES_PER_FETCH;
  if (after !== undefined) return read(after, pageSize);

  const shown = rows.flatMap(({ files }) => files);
  let page = await read(undefined, Math.max(pageSize, shown.length));
  while (page.hasMore) {
    const { assets } = page;
    const found = new Set(assets.map(({ id }) => id));
    const end = assets.at(-1)?.timeStamp ?? 0;
    // Whatever else is missing has been deleted.
    const pushedDown = shown.filter(({ id, timeStamp }) => timeStamp <= end && !found.has(id));
    if (pushedDown.length === 0) break;
    const next = await read(page.after, pushedDown.length);
    page = { ...next, assets: [...assets, ...next.assets] };
  }
  return page;
}

/** The picker's model, with the driver that fetches each page it wants. */
export function useLibrary() {
  const [picker, step] = useReducer(advance, undefined, startPicker);
  const { album, after } = picker;
  const isReading = wantsPage(picker);
  const read = useEffectEvent(() => readPage(picker));

  useEffect(() => {
    if (!isReading) return undefined;
    // The answer for an album that has been left must not land in the next.
    let isWanted = true;
    read().then(
      (page) => isWanted && step({ type: 'page', page }),
      (failure) => isWanted && step({ type: 'failure', error: failure?.message || String(failure) }),
    );
    return () => {
      isWanted = false;
    };
  }, [album, after, isReading]);

  // Somebody may have left the app to take the very photo that they are looking for.
  useEffect(() => onAppStateChange((state) => state === 'active' && step({ type: 'change' })), []);

  // Whoever shows the app only some of their photos can add others here: an iPhone offers that over the open picker.
  useEffect(() => {
    let isOpen = true;
    let stopListening = () => {};
    permissions.seesAllPhotos().then(
      (seesAll) => {
        if (!isOpen || seesAll) return;
        stopListening = photoLibrary.onChange((isOnlyEdit) => isOnlyEdit || step({ type: 'change' }));
      },
      () => {},
    );
    return () => {
      isOpen = false;
      stopListening();
    };
  }, []);

  return [picker, step] as const;
}

const checkIsAlbumNotCorrupted = ({ id, title }: LibraryAlbum) => !!id && !!title;

/** Undefined until they are read. Where that fails, the person stays with all photos. */
export function useAlbums() {
  const [albums, setAlbums] = useState<readonly LibraryAlbum[] | 'failed'>();
  useEffect(() => {
    photoLibrary.getAlbums().then(
      (all) => setAlbums(all.filter((album) => (isAndroid ? !album.isUndescribed : checkIsAlbumNotCorrupted(album)))),
      () => setAlbums('failed'),
    );
  }, []);
  return albums;
}
