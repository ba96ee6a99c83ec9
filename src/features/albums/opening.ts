import { navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { albums } from '@/store/actions/content/albums';
import { getSelectedAlbumId } from '@/store/selectors';
import type { FileGroupRecord } from '@/store/state/content/records';

/** Lets the press show before the page covers it. */
const OPENING_DELAY = 100;

let opening: ReturnType<typeof setTimeout> | undefined;

/** Shows an album's page and loads it. Of two quick presses the second counts. */
export function openAlbum(album: FileGroupRecord, meta?: Parameters<typeof albums.onOpenAlbum>[1], then?: () => void) {
  store.dispatch(albums.onOpenAlbum(album.id, meta));
  clearTimeout(opening);
  opening = setTimeout(() => {
    if (getSelectedAlbumId(store.getState()) === album.id) {
      navToScene('albumPage');
      store.dispatch(albums.onGetAlbumData(album));
      store.dispatch(albums.onMediaGetAlbumFiles(album));
    }
    then?.();
  }, OPENING_DELAY);
}
