import { useEffect, useReducer, useState } from 'react';
import { isAndroid } from '@/config/checks';
import { onAppStateChange } from '@/platform/app-state';
import { permissions } from '@/platform/permissions';
import { photoLibrary } from '@/platform/photo-library';
import type { LibraryAlbum } from '@/platform/photo-library/types';
import { advance, startPicker } from './model';

const IMAGES_PER_FETCH = 200;
const IMAGES_PER_FETCH_OF_ANDROID_ALBUM = 1000;

/** The picker's model, with the driver that fetches each page it wants. */
export function useLibrary() {
  const [picker, step] = useReducer(advance, undefined, startPicker);
  const { album, after, fetching } = picker;
  const toReadAgain = after === undefined ? picker.rows.flatMap(({ files }) => files).length : 0;

  useEffect(() => {
    if (!fetching) return undefined;
    // The answer for an album that has been left must not land in the next.
    let isWanted = true;
    const pageSize = isAndroid && album?.title ? IMAGES_PER_FETCH_OF_ANDROID_ALBUM : IMAGES_PER_FETCH;
    photoLibrary.getPhotos({ albumId: album?.id, after, first: toReadAgain + pageSize }).then(
      (page) => isWanted && step({ type: 'page', page }),
      (error) => isWanted && step({ type: 'failure', error: error?.message || String(error) }),
    );
    return () => {
      isWanted = false;
    };
  }, [album, after, fetching, toReadAgain]);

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
