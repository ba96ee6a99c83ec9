// The albums tab as a chooser: items that were picked on another screen go into the album that is pressed.
import { whenOnline } from '@/components/prompts/showAlert';
import { setSelectMode } from '@/features/files/selectMode';
import { getCurrentScene, navToScene } from '@/navigation/nav';
import { store } from '@/store/access';
import { actions } from '@/store/actions';
import * as select from '@/store/selectors';
import type { RootState } from '@/store/state';
import type { FileGroupRecord } from '@/store/state/content/records';
import type { LibraryItem } from '@/store/state/content/uploads';
import { openAlbum } from '../opening';
import { ADDING_TO_ALBUM } from '../workflows/editing';

const { albums, importItems, media } = actions;

interface Source {
  readonly getItems?: (state: RootState) => readonly (string | LibraryItem)[];
  /** The list whose select mode ends with the choice. */
  readonly list?: Parameters<typeof setSelectMode>[0];
  /** The items are still on the phone. */
  readonly isPhone?: boolean;
}

const getSharedByMe = (state: RootState) =>
  select.getIsSharedByMeTab(state) ? select.getSelectedMediaFiles(state) : [];

/** By the scene on which the items were picked. */
const SOURCES: Readonly<Record<string, Source | undefined>> = {
  fileExplorer: { list: 'files' },
  shareTab: { getItems: getSharedByMe, list: 'files' },
  mediaView: { list: 'photos' },
  mediaViewSelect: { list: 'photos' },
  imagePicker: { isPhone: true },
};

/** Gives the source and its items, and lets it leave its select mode. Nothing while the box is busy with an earlier press. */
function takeChoice() {
  const state = store.getState();
  const scene = select.getSelectAlbumMode(state);
  if (!scene || scene === ADDING_TO_ALBUM) return undefined;
  // The lists' own selections end without a network.
  const { getItems = select.getSelectedMediaFiles, list, isPhone } = SOURCES[scene] ?? {};
  if (list) setSelectMode(list, false);
  return { items: getItems(state), isPhone };
}

const setChoice = (value: '' | typeof ADDING_TO_ALBUM) => store.dispatch(media.onOpenAlbumsFromSelectMode(value));

/** Of an addition that is under way, only the wait ends. */
export function closeChoice() {
  if (select.getSelectAlbumMode(store.getState()) === ADDING_TO_ALBUM)
    store.dispatch(albums.onClearSelectedAlbumData());
  else if (!takeChoice()) return;
  store.dispatch(albums.onSaveSelectedFiles([]));
  setChoice('');
}

/** The items stay in the store, where the page that makes the album finds them. */
export function chooseNewAlbum() {
  const choice = takeChoice();
  if (!choice) return;
  store.dispatch(albums.onCreatingAlbumMode(true));
  setChoice('');
  navToScene(choice.isPhone ? 'albumPageCameraRoll' : 'albumPage');
}

/** Opens the album or, during a choice, adds the picked items to it. */
export function onPressAlbum(album: FileGroupRecord) {
  if (getCurrentScene() !== 'albumsTab') return;
  const state = store.getState();
  const meta = { breadcrumbs: 'albumsTab', deviceId: select.getCurrentDeviceID(state) } as const;
  if (!select.getSelectAlbumMode(state)) return openAlbum(album, meta);
  whenOnline(() => addTo(album, meta), 'offline-alert-universal', 'offline-toast-header');
}

function addTo(album: FileGroupRecord, meta: Parameters<typeof openAlbum>[1]) {
  const choice = takeChoice();
  if (!choice) return;
  store.dispatch(albums.onSaveSelectedFiles([]));
  setChoice(choice.items.length > 0 ? ADDING_TO_ALBUM : '');
  if (choice.items.length === 0) return;

  if (choice.isPhone) {
    store.dispatch(importItems.onAlbumOptimisticUpdate(choice.items as readonly LibraryItem[], album.id));
    openAlbum(album, meta, () => setChoice(''));
  } else {
    store.dispatch(albums.onOpenAlbum(album.id, meta));
    store.dispatch(albums.onAddFilesToExistingAlbum(choice.items as readonly string[], album));
  }
}
